#pragma once

#include "models/villages/FarmAssistantData.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/buttons/ActionRibbon.h"

namespace korvadia {

class Figure;
class ToggleGroup;

// The times for which villages can be claimed. The shortest is chosen at first.
class ClaimTimes : public LayoutGroup {
public:
    static constexpr EventId<> SELECTION_CHANGED{"selection_changed"};

    ClaimTimes() : LayoutGroup(flow({.gap = scaled(14), .align = Align::center})) {}

    void set_claimData(const DataFarmtowns::Options& options);  // the same ones keep the choice
    Ref<ClaimData> get_selected() const;                        // none: there are no options
    int get_selectedTime() const { return get_selected() ? get_selected()->timeInSeconds : 0; }

private:
    DataFarmtowns::Options _options;
    Ref<ToggleGroup> _group;
};

// An amount of each resource.
class ResourceFigures : public LayoutGroup {
public:
    ResourceFigures();
    void show(std::size_t resource, int amount, bool isTooMuch = false);  // for the store

private:
    Figure* _figures[std::size(Resource::ALL)];
};

// What the ticked villages bring together, and the button for it. Looting brings twice as much, and costs twice the
// mood.
class FarmAssistantClaimUI : public LayoutGroup, public IHeartbeatClient {
public:
    static constexpr EventId<Ref<ClaimData>> CLAIM{"demandFarmtowns"};

    explicit FarmAssistantClaimUI(bool isLootUI);

    void set_villages(Ref<FarmAssistantFarmTownsDataVo> villages);
    void update();  // others are ticked
    void onHeartbeat(double serverTimeMs) override;

private:
    int getAmount(const ClaimData& claim) const;

    const int _times;
    Ref<FarmAssistantFarmTownsDataVo> _villages;
    double _serverTimeMs = 0;
    ClaimTimes* _options = add<ClaimTimes>();
    ResourceFigures* _amounts = add<ResourceFigures>();
    Label* _mood = add<Label>("", "BEIGE_TEXT");
    ActionRibbon* _ribbon;
};

}  // namespace korvadia
