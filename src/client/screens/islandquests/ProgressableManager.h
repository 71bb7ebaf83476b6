#pragma once

#include "models/gods/Power.h"
#include "screens/islandquests/DescriptionLayouts.h"

namespace korvadia {

class PowerIcon;

// A card for one side of an island quest: its task and reward, a button to choose the side, and a button that turns to
// the other side.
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

// Shows the good or the evil side of an open quest; once the player has chosen a side, only that one.
class ProgressableManager : public LayoutGroup {
public:
    static constexpr EventId<Ref<IslandQuestProgressable>> PROGRESSABLE_TRIGGERED{"progressableChosen"};  // bubbles

    using Sides = std::vector<Ref<IslandQuestProgressable>>;

    ProgressableManager();

    bool isEvilShown() const { return _evil->get_visible(); }
    void turnTo(bool isEvil) { turnTo(isEvil ? *_evil : *_good); }
    void show(const Sides& sides, int activeIslandId, const std::vector<Ref<Power>>& activePowers);

private:
    BaseProgressableChoice& choiceOf(const IslandQuestProgressable& side) const;
    void turnTo(BaseProgressableChoice& shown);

    BaseProgressableChoice *_good, *_evil;
};

}  // namespace korvadia
