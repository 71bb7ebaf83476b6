/*
 * Shows the bandits' camp in two of its states: resting after a victory, and holding a reward that
 * the player hasn't dealt with yet. Each screen only displays data and raises events, while its
 * mediator reads the camp from the model, fills the view on each update and passes the player's
 * choice back. The resting screen also watches the clock and hands over to another screen when the
 * rest ends. The reward screen closes the windows when there is no reward to show.
 */
#include "models/town/CheckResourceOverflow.h"
#include "models/villages/AttackSpotSwitchStateCommand.h"
#include "screens/villages/BanditsCampScreen.h"
#include "server/time/HeartbeatModel.h"
#include "ui/bars/CountdownBars.h"
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"
#include "ui/frames/Scale3TiledImageContainer.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "widgets/powers/PowerInfoDisplay.h"

namespace korvadia {

// The camp after a victory: the next defenders, and the time until they can be attacked.
class BanditsCampOnCooldownScreen : public BaseBanditsCampScreen {
public:
    BanditsCampOnCooldownScreen() {
        _defenders = addUnits(_gettext("Defending units"), UnitList::BACKGROUND_RED_BANNER);
        _reward = addReward(_gettext("Defeat all bandits to gain battle points and the following reward:"));
        // The countdown is built as a hint in the fixed bottom column, but only its bar is kept,
        // since nothing else in it changes later.
        _countdown = _bottom->add<CampCountdown>()->bar;
    }

    void set_attackSpotData(const AttackSpotData& camp) {
        _defenders->set_unitsList(camp.unitsCollection->units);
        _reward->set_powerData(camp.reward);
        // The bar needs both values: the finish time tells when it ends, the total duration how
        // much of it has passed.
        _countdown->set_finishTime(toInt(camp.cooldownFinishedAt));
        _countdown->set_totalDuration(camp.cooldownDurationInSec);
    }

private:
    // A hint whose picture carries a progress bar along its lower edge. It can put the bar there
    // because CampHint leaves _plate open to derived types.
    struct CampCountdown : CampHint {
        CampCountdown()
            : CampHint("attack_spot_inactive",
                       _gettext("You have to wait until the time is up before you can start your next attack.")) {
            bar = _plate->add<ProgressBarWithHeartbeat>("NewUiProgressBarBlue");
            bar->set_isAscending(true);
            bar->set_height(scaled(35));
            bar->anchor().sides(scaled(4)).bottom(scaled(4));
        }
        ProgressBarWithHeartbeat* bar;
    };

    UnitList* _defenders;
    PowerInfoDisplay* _reward;
    ProgressBarWithHeartbeat* _countdown;
};

class BanditsCampOnCooldownScreenMediator : public BanditsCampMediator<BanditsCampOnCooldownScreen> {
    void onRegister() override {
        // Attached before the base registers, because the base shows the camp at once and that can
        // already dispatch _openForState. The camp is fetched anew on each beat and may be
        // missing, in which case the beat does nothing.
        _clock->beatPerSecond->add(this, [this] {
            if (const auto camp = camps->get_attackSpotData()) openNextIfRested(*camp);
        });
        BanditsCampMediator::onRegister();
    }

    void show(const Ref<AttackSpotData>& camp) override {
        // Either hands over to the next screen or fills this one, so a camp that has finished
        // resting isn't drawn here as if it still were.
        if (!openNextIfRested(*camp)) _view->set_attackSpotData(*camp);
    }

    // The end of the camp's rest comes with no news, so the screen checks it by itself.
    bool openNextIfRested(const AttackSpotData& camp) {
        // Judged by server time, not by the device's clock. Any state other than ON_COOLDOWN
        // counts as rested, so this method needn't know which screen comes next.
        const bool isResting = camp.getState(_clock->get_currentServertimeInSec()) == AttackSpotData::ON_COOLDOWN;
        if (!isResting) _openForState->dispatch();
        return !isResting;
    }

    Inject<AttackSpotIconSignal> _openForState;
    Inject<HeartbeatModel> _clock;
};

// The reward of a victory, with buttons to use it, keep it or throw it away.
class BanditsCampRewardAvailableScreen : public BaseBanditsCampScreen {
public:
    // Carries the reward itself, so the mediator can look at its resources before claiming. The
    // other two events need no data.
    static constexpr EventId<Ref<StashablePower>> COLLECT_REWARD_BUTTON_TRIGGERED{"COLLECT_REWARD_BUTTON_TRIGGERED"};
    static constexpr EventId<> STASH_REWARD_BUTTON_TRIGGERED{"STASH_REWARD_BUTTON_TRIGGERED"};
    static constexpr EventId<> TRASH_REWARD_BUTTON_TRIGGERED{"TRASH_REWARD_BUTTON_TRIGGERED"};

    BanditsCampRewardAvailableScreen() {
        _challenge->set_text(_gettext("Challenge completed"));
        addBanner();
        _reward = addReward(_gettext("You successfully defeated all units. Here is your reward:"));
        // Use gets its event only in updateRewardDisplay, as that event carries the current
        // reward. Store and Discard have fixed events, set here once.
        _use = addButton(_gettext("Use"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        _store = addButton(_gettext("Store"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        _store->set_customTriggered(STASH_REWARD_BUTTON_TRIGGERED);
        _discard = addButton(_gettext("Discard"), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
        _discard->set_customTriggered(TRASH_REWARD_BUTTON_TRIGGERED);
    }

    void updateRewardDisplay(const Ref<StashablePower>& reward) {
        _reward->set_powerData(reward);
        _use->set_customTriggered(COLLECT_REWARD_BUTTON_TRIGGERED, reward);
        // A reward that can't be stashed leaves Use as the only choice: Store and Discard are
        // hidden together. As this runs on each update, they come back for a reward that can be
        // stashed.
        for (auto* const button : {_store, _discard}) setShown(*button, reward->power->isStashable);
    }

protected:
    void initialize() override {
        BaseBanditsCampScreen::initialize();
        registerForGuidance(*this, GuideViewNames::BANDITSCAMP_REWARD_AVAILABLE_SCREEN);
        registerForGuidance(*_reward, GuideViewNames::ATTACK_SPOT_SUBJECT);
        registerForGuidance(*_use, GuideViewNames::ATTACK_SPOT_COLLECT_BUTTON);
    }

private:
    void addBanner() {
        auto* const banner = _scrollContainer->add<LayoutGroup>(make<AnchorLayout>());
        auto* const ribbon = banner->add<Scale3TiledImageContainer>();
        // The ribbon is inset by 40 on each side and the text by 90, which leaves 50 at either end
        // of the ribbon free of text. The text is centred on the ribbon, so both stay aligned when
        // a long translation wraps.
        ribbon->anchor().top(0).sides(scaled(40)).bottom(0);
        banner->add<Label>(_gettext("Congratulations!"), "YELLOW_TEXT TRAJAN ALIGN_CENTER MULTILINE NO_GLOW")
            ->anchor()
            .sides(scaled(90))
            .centerY(0, ribbon);
    }

    KorvaButton* addButton(const std::string& label, const char* style) {
        return _scrollContainer->add<KorvaButtonWithDisabledStateTouchHandler>(label, style);
    }

    PowerInfoDisplay* _reward;
    KorvaButton *_use, *_store, *_discard;
};

class BanditsCampRewardAvailableScreenMediator : public BanditsCampMediator<BanditsCampRewardAvailableScreen> {
    using Screen = BanditsCampRewardAvailableScreen;

    void onRegister() override {
        _view->on(Screen::COLLECT_REWARD_BUTTON_TRIGGERED, this, &BanditsCampRewardAvailableScreenMediator::onCollect);
        _view->on(Screen::STASH_REWARD_BUTTON_TRIGGERED, this, [this] { camps->stashReward(); });
        _view->on(Screen::TRASH_REWARD_BUTTON_TRIGGERED, this, [this] { camps->trashReward(); });
        // Comes last because the base shows the camp immediately; by then the buttons' events
        // already have their handlers.
        BanditsCampMediator::onRegister();
    }

    void setChallengeText(const AttackSpotData&) override {}  // the title says that the challenge is completed

    void show(const Ref<AttackSpotData>& camp) override {
        // Both conditions are needed, as the flag alone doesn't prove that there is a reward
        // object, and updateRewardDisplay dereferences it. Once an update reports that the reward
        // is no longer available, the screen closes by this path.
        if (camp->isRewardAvailable && camp->reward)
            _view->updateRewardDisplay(camp->reward);
        else
            closeAllWindows();
    }

    // Doesn't claim directly. The reward's resources go to the overflow check together with a
    // callback, and the claim is made only when that callback runs.
    void onCollect(const Ref<StashablePower>& reward) {
        _overflow->dispatch(make<CheckResourceOverflowData>(reward->power->get_resources(),
                                                            Callable<>(this, [this] { camps->claimReward(); })));
    }

    Inject<CheckResourceOverflowSignal> _overflow;
};

void wireBanditsCampScreens(Wiring& wiring) {
    wiring.screen<BanditsCampOnCooldownScreen, BanditsCampOnCooldownScreenMediator>(ViewStates::OVERLAY_FRAME /
                                                                                    "BanditsCamp_onCooldown");
    wiring.screen<BanditsCampRewardAvailableScreen, BanditsCampRewardAvailableScreenMediator>(
        ViewStates::OVERLAY_FRAME / "BanditsCamp_rewardAvailable");
}

}  // namespace korvadia
