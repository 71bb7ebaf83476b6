#pragma once

#include "models/gods/Power.h"
#include "screens/islandquests/DescriptionLayouts.h"

namespace korvadia {

class PowerIcon;

// A card for one side of a quest: what it asks and brings, the button to take it up, and another one that turns to the
// other side.
class BaseProgressableChoice : public SideCard {
public:
    static constexpr EventId<> CHOICE_CHANGED{"choiceChanged"};  // bubbles

    explicit BaseProgressableChoice(bool isGood);

    struct State {
        bool isDecisionEnabled, isEffectActiveOnCurrentCity, otherProgressableDisabled;
    };
    void set_progressableData(const Ref<IslandQuestProgressable>& side, const State& state);

private:
    Ref<IslandQuestProgressable> _side;
    LayoutGroup *_reward, *_taken;
    PowerIcon* _rewardIcon;
    Label* _rewardName;
    Button *_action, *_turn;
};

// Shows the good or the evil side of an open quest, or only the side that the player has chosen.
class ProgressableManager : public LayoutGroup {
public:
    static constexpr EventId<Ref<IslandQuestProgressable>> PROGRESSABLE_TRIGGERED{"progressableChosen"};  // bubbles

    using Sides = std::vector<Ref<IslandQuestProgressable>>;

    ProgressableManager();

    void show(const Sides& sides, int activeIslandId, const std::vector<Ref<Power>>& activePowers);

private:
    BaseProgressableChoice& choiceOf(const IslandQuestProgressable& side) const;
    void turnTo(BaseProgressableChoice& shown);

    BaseProgressableChoice *_good, *_evil;
};

}  // namespace korvadia
