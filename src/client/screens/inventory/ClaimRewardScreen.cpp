/*
 * Shows one reward and lets the player use, store or discard it. The screen takes the reward from
 * its navigation data and raises an event that carries it; the mediator asks for confirmation
 * where needed and hands the order to claim. Sending an order doesn't close the screen: that waits
 * for a success signal, or for a fresh read of the data while the outcome is in doubt.
 */
#include "messages/DialogData.h"
#include "messages/ErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/inventory/InventoryItems.h"
#include "models/inventory/RewardsModel.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/town/CheckResourceOverflow.h"
#include "stage/Stage.h"
#include "ui/BaseMediator.h"
#include "widgets/holder/SingleScreenHolder.h"
#include "widgets/powers/PowerIcon.h"
#include "widgets/rewards/RewardScreen.h"

namespace korvadia {

// Asks whether to use, store or discard the `RewardData` in its navigation.
class ClaimRewardScreen : public RewardScreen {
public:
    static constexpr std::string_view SCREEN_ID =
        "com.dravenholt.korvadia.mvcs.view.subscreens.inventory.screens.RewardScreen";
    static constexpr EventId<Ref<RewardData>> ON_USE_BUTTON_TRIGGERED{
        "com.dravenholt.korvadia.signal.ON_USE_BUTTON_TRIGGERED"};
    static constexpr EventId<Ref<RewardData>> ON_STORE_BUTTON_TRIGGERED{
        "com.dravenholt.korvadia.signal.ON_STORE_BUTTON_TRIGGERED"};
    static constexpr EventId<Ref<RewardData>> ON_DELETE_BUTTON_TRIGGERED{
        "com.dravenholt.korvadia.signal.ON_DELETE_BUTTON_TRIGGERED"};

private:
    void initializeComponents() override {
        RewardScreen::initializeComponents();
        onChangeHeaderTitleSignal.dispatch(_gettext("Reward"));
        // The reward travels with the navigation; refreshData takes it back out of _data.
        set_data(get_deeplinkData());
    }

    void refreshData() override {
        const auto reward = _data.object<RewardData>();
        if (!reward) return;  // the screen was opened without a reward
        const IStashable& item = *reward->item;
        _centerIcon->add<AssetLoadedImage>(item.get_textureId());
        PowerIcon::addLevel(*_centerIcon, item.get_level());
        _centerIcon->set_visible(true);
        _centerIconGlow->set_visible(true);
        pulse();

        _ribbonText->set_text(item.get_name());
        auto* const text = _parts->add<Label>("", "BEIGE_TEXT MULTILINE ALIGN_CENTER");
        text->set_markup(item.get_descriptionAndEffects());
        text->anchor().percentWidth(100);
        // addButton sets the default width, so the wider one is applied afterwards to the button
        // it returns.
        addButton(*_parts, _gettext("Use reward"), KorvaButton::STYLE_NAME_LIST_BROAD_BORDERED_POSITIVE_BLUE_BUTTON,
                  ON_USE_BUTTON_TRIGGERED)
            ->set_width(scaled(KorvaButton::BIG_WIDTH));
        auto* const others = _parts->add<LayoutGroup>(row(scaled(20)));
        addButton(*others, _gettext("Store"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON,
                  ON_STORE_BUTTON_TRIGGERED);
        addButton(*others, _gettext("Discard"), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON,
                  ON_DELETE_BUTTON_TRIGGERED);
    }

    // The reward is looked up at the press and not when the button is built, so the event carries
    // what _data holds by then.
    KorvaButton* addButton(LayoutGroup& group, std::string label, const char* style, EventId<Ref<RewardData>> event) {
        auto* const button = group.add<KorvaButton>(std::move(label), style);
        button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        button->on(TRIGGERED, this, [this, event] { raise(event, _data.object<RewardData>()); });
        return button;
    }

    // Fades the glow in over 1.3 seconds and back again, over and over, until cleanup takes the
    // tween off the clock.
    void pulse() {
        _pulse = make<Tween>(_centerIconGlow, 1.3);
        _pulse->fade(1);
        _pulse->repeatCount = 0;
        _pulse->reverse = true;
        Stage::current().clock().add(_pulse);
    }
    // The tween has to leave the clock before the base class takes the screen down, or it would go
    // on changing the glow. Without a reward pulse never ran, and _pulse is still null here.
    void cleanup() override {
        Stage::current().clock().remove(_pulse.get());
        RewardScreen::cleanup();
    }

    Ref<Tween> _pulse;
};

// Sends the player's choice. For the reward of an island quest there are separate calls.
class ClaimRewardScreenMediator : public BaseMediator<ClaimRewardScreen> {
    using Reward = Ref<RewardData>;

    void onRegister() override {
        // Use and discard ask the player first, while store sends its order at once, as it neither
        // spends nor destroys the reward.
        _view->on(ClaimRewardScreen::ON_USE_BUTTON_TRIGGERED, this, &ClaimRewardScreenMediator::onUse);
        _view->on(ClaimRewardScreen::ON_STORE_BUTTON_TRIGGERED, this,
                  [this](Reward reward) { claim(reward, "stash", &RewardsModel::store); });
        _view->on(ClaimRewardScreen::ON_DELETE_BUTTON_TRIGGERED, this, &ClaimRewardScreenMediator::onDiscard);
        for (const auto success : {RewardsSignalMap::ON_USE_REWARD_SUCCESS, RewardsSignalMap::ON_STASH_REWARD_SUCCESS,
                                   RewardsSignalMap::ON_TRASH_REWARD_SUCCESS})
            _signals->add(success, this, &ClaimRewardScreenMediator::leave);
        // Clears a doubt left from an earlier claim, which would otherwise close this screen at
        // the next read.
        _rewards->isInDoubt = false;
        _readAgain->add(this, [this] {
            if (_rewards->isInDoubt) leave();  // the page before this one shows whether the reward is still offered
        });
        // An island quest's reward leads to the map instead of back, and so doesn't pass through
        // leave.
        _signals->add(RewardsSignalMap::ON_ISLAND_REWARD_CLAIM_SUCCESS, this,
                      [this] { _navigation->to(ViewStates::MAP); });
    }

    void leave() {
        _rewards->isInDoubt = false;
        // A success signal and a fresh read can both arrive for one claim. The first call finds
        // false and navigates; a second finds true and does nothing, so the player isn't taken
        // back two pages.
        if (!std::exchange(_hasLeft, true)) _navigation->to(ViewStates::BACK);
    }

    void onUse(Reward reward) {
        // The reward is bound to the callback, so the answer applies to the one that was on screen
        // when the button was pressed.
        _showDialog->dispatch(make<DialogData>(_gettext("Use item"),
                                               _gettext("Would you like to use this item in your active city?"),
                                               Callable<>(this, &ClaimRewardScreenMediator::use, reward)));
    }
    void onDiscard(Reward reward) {
        _showDialog->dispatch(make<DialogData>(
            _gettext("Delete item"), _gettext("Are you sure you want to delete this item?"),
            Callable<>(this, [this](Reward reward) { claim(reward, "trash", &RewardsModel::trash); }, reward)));
    }

    // Warns first if the town can't hold the whole reward, as the rest would be lost.
    void use(Reward reward) {
        // An item without a power has no resources to check, so null is passed on in their place.
        const auto power = powerOf(reward->item);
        // The order is handed over as a callback, so it is sent when the check lets it through and
        // not from here.
        _overflow->dispatch(make<CheckResourceOverflowData>(
            power ? power->get_resources() : nullptr,
            Callable<>(this, [this](Reward reward) { claim(reward, "use", &RewardsModel::useReward); }, reward)));
    }

    // The two parameters name the same choice for two receivers: island quests take the word,
    // RewardsModel the method. Callers have to keep them in step, as "stash" with store, "trash"
    // with trash and "use" with useReward. The one that doesn't apply is ignored.
    void claim(const Reward& reward, std::string_view action, void (RewardsModel::*order)(const RewardData&)) {
        if (reward->isIslandQuestReward())
            _islandQuests->claimReward(*reward, action);
        else
            ((*_rewards).*order)(*reward);
    }

    // Set by the first leave and not reset, so one mediator goes back at most once.
    bool _hasLeft = false;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<IslandQuestsModel> _islandQuests;
    Inject<NavigationSignal> _navigation;
    Inject<ReadAgainSignal> _readAgain;
    Inject<RewardsModel> _rewards;
    Inject<RewardsSignalMap> _signals;
    Inject<ShowDialogSignal> _showDialog;
};

void wireClaimRewardScreen(Wiring& wiring) {
    SingleScreenHolder::enter<ClaimRewardScreen, ClaimRewardScreenMediator>(wiring, ViewStates::CLAIM_REWARD,
                                                                            ClaimRewardScreen::SCREEN_ID);
}

}  // namespace korvadia
