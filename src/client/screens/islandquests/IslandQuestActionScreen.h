/*
 * Declares the page on which the player meets the challenge of a chosen side. It owns no rules of
 * its own about amounts or obstacles but asks the action layout, which it creates with the first
 * side.
 */
#pragma once

#include "screens/islandquests/ActionLayouts.h"
#include "widgets/holder/ActionScreen.h"

namespace korvadia {

// The challenge of the chosen side of an island quest.
class IslandQuestActionScreen : public ActionDetailScreen {
public:
    static constexpr const char* SCREEN_ID = "IslandQuestActionScreen";

    IslandQuestActionScreen();

    const Ref<IslandQuestProgressable>& get_progressable() const { return _progressable; }
    void set_progressable(const Ref<IslandQuestProgressable>& side);
    void setProperty(std::string_view name, const Value& value) override;
    // These setters pass on what the challenge's layout needs.
    void set_unitList(const std::vector<Ref<AUnitVo>>& units);
    void set_unitRuntimes(const UnitCounts& secondsByUnit);
    void set_resourceData(Ref<ResourcesVo> resources);
    void set_townName(const std::string& name);
    void clearChoice();
    // Both choice methods need a side to have been set, as they use the layout without a null
    // check.
    ChallengeInput get_choice() const { return _actionLayout->get_dynamicData(); }
    void set_choice(const ChallengeInput& choice) { _actionLayout->choose(choice); }

    Signal<Ref<IslandQuestProgressable>, const ChallengeInput&> challengeProgressableSignal;

private:
    bool isSatisfied() const { return _progressable->state == QuestState::SATISFIED; }
    void judge();
    void followOpenTile();
    void onTileTriggered(Ref<Counted>, Event& event);
    void onBottomButtonTriggered() override;

    Ref<IslandQuestProgressable> _progressable;
    // Null until set_progressable gets its first side, then kept for the life of the screen.
    BaseProgressableActionLayout* _actionLayout = nullptr;
    // The reference keeps the tile object alive, so it can still be asked whether it was disposed.
    Ref<AmountSelection> _openTile;
};

}  // namespace korvadia
