#pragma once

#include "models/quests/IslandQuestsModel.h"
#include "screens/islandquests/DescriptionLayouts.h"

namespace korvadia {

class AmountSelection;
class ResourceAmounts;
class TravelTimes;
class UnitSelectionContainer;

// The progress of a challenge, and below it the inputs for what the player gives. A challenge of time has no inputs.
class BaseProgressableActionLayout : public LayoutGroup {
public:
    static constexpr EventId<> CHOICE_CHANGED{"BASE_PROGRESSABLE_ACTION_LAYOUT.LAYOUT_VALIDITY_CHANGED"};  // bubbles

    explicit BaseProgressableActionLayout(const Ref<IslandQuestProgressable>& side);

    // Keeps the player's choice as far as it is still available and wanted.
    virtual void set_progressable(const Ref<IslandQuestProgressable>& side);
    // the reason why the player can't complete the challenge yet; empty: there is none
    virtual std::string obstacle() const;
    virtual ChallengeInput get_dynamicData() const { return {}; }
    virtual void choose(const ChallengeInput&) {}                         // as far as it is available
    virtual int getMaxAmount(const AmountSelection&) const { return 0; }  // for one of the layout's tiles

protected:
    Ref<IslandQuestProgressable> _side;
    BaseProgressableDescriptionLayout* _description = nullptr;
    LayoutGroup* _input;  // only shown while the challenge is running

private:
    SideCard* _card;
};

// Units of the active town, with the time of their way.
class UnitsActionLayout : public BaseProgressableActionLayout {
public:
    explicit UnitsActionLayout(const Ref<IslandQuestProgressable>& side);

    // keeps the player's choice as far as the units are still there
    void set_unitList(const std::vector<Ref<AUnitVo>>& units);
    void set_unitRuntimes(UnitCounts secondsByUnit);

    void set_progressable(const Ref<IslandQuestProgressable>& side) override;
    std::string obstacle() const override;
    ChallengeInput get_dynamicData() const override;
    void choose(const ChallengeInput& choice) override;
    int getMaxAmount(const AmountSelection& tile) const override;

private:
    void onChoice();

    UnitSelectionContainer* _ownUnits;
    TravelTimes* _times;
    UnitCounts _unitRuntimes;
};
using AttackNpcActionLayout = UnitsActionLayout;
using CollectUnitsActionLayout = UnitsActionLayout;

class SpendResourcesActionLayout : public BaseProgressableActionLayout {
public:
    explicit SpendResourcesActionLayout(const Ref<IslandQuestProgressable>& side);

    void set_currentlyAvailableResources(Ref<ResourcesVo> resources);

    void set_progressable(const Ref<IslandQuestProgressable>& side) override;
    std::string obstacle() const override;
    ChallengeInput get_dynamicData() const override;
    void choose(const ChallengeInput& choice) override;
    int getMaxAmount(const AmountSelection& tile) const override;

private:
    int mostOf(std::string_view type) const;
    void limitChoice();
    void onChoice();

    ResourceAmounts* _amounts;
    Ref<ResourcesVo> _available = make<ResourcesVo>();
};

// Says which town the provoked enemies will attack.
class ProvokeAttackActionLayout : public BaseProgressableActionLayout {
public:
    explicit ProvokeAttackActionLayout(const Ref<IslandQuestProgressable>& side);

    void set_townName(const std::string& name) { _town->set_text(_gettext("Target: %1s", name)); }

private:
    Label* _town;
};

}  // namespace korvadia
