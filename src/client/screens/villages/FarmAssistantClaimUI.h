#pragma once

#include "models/villages/FarmAssistantData.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/buttons/ActionRibbon.h"

namespace korvadia {

class Figure;
class ToggleGroup;

// The choice of the time for which villages are claimed. At first the shortest is selected.
class ClaimTimes : public LayoutGroup {
public:
    static constexpr EventId<> SELECTION_CHANGED{"selection_changed"};

    ClaimTimes() : LayoutGroup(flow({.gap = scaled(14), .align = Align::center})) {}

    void set_claimData(const DataFarmtowns::Options& options);  // equal options keep the selection
    Ref<ClaimData> get_selected() const;                        // null: there are no options
    int get_selectedTime() const { return get_selected() ? get_selected()->timeInSeconds : 0; }

private:
    DataFarmtowns::Options _options;
    Ref<ToggleGroup> _group;
};

// An amount of each resource.
class ResourceFigures : public LayoutGroup {
public:
    ResourceFigures();
    // `isTooMuch`: the amount doesn't fit into the warehouse
    void show(std::size_t resource, int amount, bool isTooMuch = false);

private:
    Figure* _figures[std::size(Resource::ALL)];
};

// What the ticked villages yield together, and the button to claim it. Looting yields twice as much, and costs twice
// the mood.
class FarmAssistantClaimUI : public LayoutGroup, public IHeartbeatClient {
public:
    static constexpr EventId<Ref<ClaimData>> CLAIM{"demandFarmtowns"};

    explicit FarmAssistantClaimUI(bool isLootUI);

    void set_villages(Ref<FarmAssistantFarmTownsDataVo> villages);
    void update();                                // call it when other villages are ticked
    int getAmount(const ClaimData& claim) const;  // of each resource
    void onHeartbeat(double serverTimeMs) override;

private:
    const int _times;
    Ref<FarmAssistantFarmTownsDataVo> _villages;
    double _serverTimeMs = 0;
    ClaimTimes* _options = add<ClaimTimes>();
    ResourceFigures* _amounts = add<ResourceFigures>();
    Label* _mood = add<Label>("", "BEIGE_TEXT");
    ActionRibbon* _ribbon;
};

}  // namespace korvadia
