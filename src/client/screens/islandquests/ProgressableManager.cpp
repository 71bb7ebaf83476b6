/*
 * Fills and switches the two cards of an island quest. ProgressableManager::show picks the sides
 * on offer, works out the state of each and hands both to the matching card, which sets its
 * reward, texts and buttons from them. In the other direction, a card's buttons bubble events: the
 * turn button's event is handled by the manager, which swaps the cards, while the decision is left
 * to listeners further up.
 */
#include "screens/islandquests/ProgressableManager.h"

#include <algorithm>

#include "models/inventory/StashablePower.h"
#include "stage/Stage.h"
#include "ui/WidgetTools.h"
#include "widgets/powers/PowerIcon.h"

namespace korvadia {

// The card of one side

// Also gives coins, which count as no power reward because they can't be kept for later.
static Ref<PowerReward> rewardOf(const IslandQuestProgressable& side) {
    if (const auto reward = side.get_powerReward()) return reward;
    // The first entry that is a power reward and really has a power wins. With coins alone the
    // result is null, and the card hides its reward row.
    for (const auto& any : side.rewardList)
        if (const auto reward = as<PowerReward>(any); reward && reward->power) return reward;
    return nullptr;
}

BaseProgressableChoice::BaseProgressableChoice(bool isGood) : SideCard(isGood) {
    _reward = _sheet->add<LayoutGroup>(row({.gap = scaled(16), .along = Align::center, .across = Align::center}));
    _rewardIcon = _reward->add<PowerIcon>();
    _rewardName = _reward->add<Label>("", "BOLD MULTILINE");
    _taken = _sheet->add<LayoutGroup>(row({.gap = scaled(10), .along = Align::center, .across = Align::center}));
    _taken->add<AssetLoadedImage>("checkbox_02");
    _taken->add<Label>(_gettext("You have made your decision."), "BOLD");
    auto* const buttons = _sheet->add<LayoutGroup>(row({.gap = scaled(16), .across = Align::center}));
    _action = buttons->add<ButtonWithLabelCropper>(
        "", isGood ? ButtonWithLabelCropper::DEFAULT_BLUE : ButtonWithLabelCropper::DEFAULT_RED);
    _action->set_name("decide");
    _action->set_height(scaled(KorvaButton::BIG_HEIGHT));
    _action->anchor().percentWidth(100);
    // Reads _side when the button is triggered, not when the handler is made, so the event carries
    // the side that was set last.
    _action->on(TRIGGERED, this, [this] { bubble(ProgressableManager::PROGRESSABLE_TRIGGERED, _side); });
    _turn = buttons->add<Button>("rotationButton");
    _turn->set_name("otherSide");
    _turn->on(TRIGGERED, this, [this] { bubble(CHOICE_CHANGED); });
}

void BaseProgressableChoice::set_progressableData(const Ref<IslandQuestProgressable>& side, const State& state) {
    _side = side;
    SideCard::show(side, state.isEffectActiveOnCurrentCity);
    const auto reward = rewardOf(*side);
    setShown(*_reward, reward != nullptr);
    if (reward) {
        _rewardIcon->set_powerData(make<StashablePower>(reward->power));
        _rewardName->set_text(reward->power->get_name());
    }
    _taken->set_visible(side->state == QuestState::RUNNING);  // the button below keeps its place
    const bool isSatisfied = side->state == QuestState::SATISFIED;
    // The same button first chooses the side and later collects its reward. Either way it sends
    // the same event, so listeners have to look at the side's state.
    _action->set_label(isSatisfied ? _gettext("Collect reward") : side->get_buttonLabel());
    _action->set_isEnabled(state.isDecisionEnabled);
    setShown(*_turn, !state.otherProgressableDisabled);
}

// The good and the evil side

ProgressableManager::ProgressableManager() : LayoutGroup(column({.across = Align::stretch})) {
    _good = add<BaseProgressableChoice>(true);
    _evil = add<BaseProgressableChoice>(false);
    turnTo(*_good);
    on(BaseProgressableChoice::CHOICE_CHANGED, this, [this] {
        // Exactly one card is visible at a time, so the good card's visibility is enough to tell
        // which one comes next.
        turnTo(_good->get_visible() ? *_evil : *_good);
        Stage::current().pageTurned();
    });
}

BaseProgressableChoice& ProgressableManager::choiceOf(const IslandQuestProgressable& side) const {
    return side.side == side.SIDE_GOOD ? *_good : *_evil;
}

void ProgressableManager::turnTo(BaseProgressableChoice& shown) {
    setShown(*_good, &shown == _good);
    setShown(*_evil, &shown == _evil);
}

// Sides that are neither chosen nor viable are dropped. If none is left, both cards keep their old
// data.
void ProgressableManager::show(const Sides& sides, int activeIslandId, const std::vector<Ref<Power>>& activePowers) {
    const auto isChosen = [](const Ref<IslandQuestProgressable>& side) {
        return side->state == QuestState::RUNNING || side->state == QuestState::SATISFIED;
    };
    Sides offered;
    for (const auto& side : sides)
        if (isChosen(side)) {
            // A chosen side replaces whatever was collected before it. For the states VIABLE,
            // RUNNING the list is first the viable side and then just the running one.
            offered = {side};
            break;
        } else if (side->state == QuestState::VIABLE) {
            offered.push_back(side);
        }
    for (const auto& side : offered) {
        const bool isSatisfied = side->state == QuestState::SATISFIED;
        const std::string effect = side->configuration["effect"]["id"].text();
        const bool isActive =
            std::ranges::any_of(activePowers, [&](const auto& power) { return power->powerType == effect; });
        // A satisfied side can be decided from any island, others only on their own: a viable side
        // of island 7 is disabled while island 9 is active. A satisfied side is also never shown
        // with an active effect. A single offer hides the turn button.
        choiceOf(*side).set_progressableData(
            side, {isSatisfied || activeIslandId == side->islandId, !isSatisfied && isActive, offered.size() == 1});
    }
    // With two offers the card that the player is looking at stays in front.
    if (offered.size() == 1) turnTo(choiceOf(*offered.front()));
}

}  // namespace korvadia
