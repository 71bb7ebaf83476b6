/*
 * Shows two pages for the mermaid: a welcome, and an overlay where the player accepts her gift.
 * The welcome's mediator only stores that event's end time. In the overlay the button's event
 * reaches the mediator, which takes the reward from the model and sends its resources, with a
 * callback that claims it, to the overflow check. The overlay closes when the use of a reward is
 * reported as successful, or when the model no longer shows the mermaid.
 */
#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/ViewStates.h"
#include "models/happenings/MermaidModel.h"
#include "models/inventory/RewardsModel.h"
#include "models/quests/QuestSignals.h"
#include "models/town/CheckResourceOverflow.h"
#include "ui/Kit.h"
#include "ui/text/TitleWithOrnamentalLine.h"
#include "widgets/events/BaseInterstitialScreen.h"
#include "widgets/powers/PowerInfoDisplay.h"

namespace korvadia {

// The overlay derives from this class and replaces only the screen text, so a new title or picture
// here changes both pages.
class MermaidWelcomeScreen : public BaseInterstitialScreen {
protected:
    const IInterstitialTexts& getEventTexts() const override {
        // clang-format off
        static constexpr IInterstitialTexts texts{_id("The Mermaid's Gift"),
            _id("Have you heard the singing, %1s?<br/><br/>A mermaid has come to the shore of your city, with a gift from the bottom of the sea. Tap on her before she dives again!")};
        // clang-format on
        return texts;
    }
    // The texts are compile-time constants, so the name is translated here, at the call.
    std::string getTitle() const override { return _gettext(getEventTexts().eventName); }
    std::string getImageTextureName() const override { return "welcome_mermaid"; }
};

class MermaidWelcomeScreenMediator : public BaseInterstitialScreenMediator {
    // Saves the end of the mermaid's stay, not the moment at which the page was seen.
    void onRegister() override { _seen->saveEventTimestamp("MERMAID_WELCOME", _mermaid->get_endsAtMs()); }

    Inject<MermaidModel> _mermaid;
    Inject<PersistentStorageEventHelper> _seen;
};

// The mermaid's gift, and the button that takes it.
class MermaidOverlayScreen : public MermaidWelcomeScreen {
public:
    static constexpr EventId<> SPELL_CASTED{"SPELL_CASTED"};  // bubbles

    MermaidOverlayScreen() {
        // The parts stand close together, so that the button is visible at once.
        _scrollContainer->set_layout(
            column({.gap = scaled(16), .padding = {scaled(12), scaled(50)}, .across = Align::center}));
        auto* const title = _scrollContainer->add<TitleWithOrnamentalLine>("HEADER_TEXT");
        title->set_text(_ngettext("Your reward", "Your rewards", 1));
        title->set_isOrnamentPointingUp(true);
        title->set_topPadding(scaled(10));
        title->anchor().percentWidth(100);
        _rewardBanner = _scrollContainer->add<PowerInfoDisplay>();
        // The banner only informs; the gift is taken with the button below.
        _rewardBanner->set_touchable(false);
        _rewardBanner->anchor().percentWidth(100);
        _collectRewardButton = _scrollContainer->add<KorvaButton>(_gettext("Accept gift"),
                                                                  KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        _collectRewardButton->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        _collectRewardButton->set_customTriggered(SPELL_CASTED);
    }

    // A null reward is allowed: the banner is hidden and the button disabled, while the page stays
    // open. A later update of the model can bring both back.
    void setPower(const Ref<StashablePower>& reward) {
        setShown(*_rewardBanner, reward != nullptr);
        if (reward) _rewardBanner->set_powerData(reward);
        _collectRewardButton->set_isEnabled(reward != nullptr);
    }

private:
    Markup getScreenText() const override {
        return Markup(
            _gettext("The mermaid smiles at you and holds out her hand. What she brings works in the city that you "
                     "rule right now."));
    }

    PowerInfoDisplay* _rewardBanner;
    KorvaButton* _collectRewardButton;
};

class MermaidOverlayScreenMediator : public BaseInterstitialScreenMediator {
    void onRegister() override {
        _view->on(MermaidOverlayScreen::SPELL_CASTED, this, &MermaidOverlayScreenMediator::castSpell);
        _rewards->add(RewardsSignalMap::ON_USE_REWARD_SUCCESS, this, &MermaidOverlayScreenMediator::close);
        _mermaid->get_updateSignal().add(this, &MermaidOverlayScreenMediator::showReward);
        // The update signal reports only later changes, so the reward that is already there is
        // shown at once.
        _view->setPower(_mermaid->get_reward());
    }

    // The mermaid leaves when the gift has been taken. This closes the page even if the answer to the order was lost.
    void showReward() { _mermaid->get_isVisible() ? _view->setPower(_mermaid->get_reward()) : close(); }

    void close() {
        // The successful use and the model's update can both lead here for the same gift.
        // Listening ends first, so that the second does not send another CLOSE_ALL_OVERLAYS, which
        // could hit a page opened since.
        stopListening();
        _navigate->to(ViewStates::CLOSE_ALL_OVERLAYS);
    }

    void castSpell() {
        // Read at the tap, and without a reward the tap does nothing. The claim captures this
        // reward, so it still means the same gift if the model changes before the claim is run.
        const auto reward = _mermaid->get_reward();
        if (!reward) return;
        const Callable<> claim(this, [this, reward] {
            RewardData data(reward);
            data.eventId = "mermaid";
            _model->useReward(data);
        });
        // The claim is not run here but handed over with the resources of the power, so the reward
        // is used only when the receiver of the signal calls it.
        _overflow->dispatch(make<CheckResourceOverflowData>(reward->power->get_resources(), claim));
    }

    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<MermaidModel> _mermaid;
    Inject<MermaidOverlayScreen> _view;
    Inject<NavigationSignal> _navigate;
    Inject<RewardsModel> _model;
    Inject<RewardsSignalMap> _rewards;
};

void wireMermaidScreens(Wiring& wiring) {
    wiring.screen<MermaidWelcomeScreen, MermaidWelcomeScreenMediator>(ViewStates::MERMAID_WELCOME);
    wiring.screen<MermaidOverlayScreen, MermaidOverlayScreenMediator>(ViewStates::MERMAID_HAPPENING);
}

}  // namespace korvadia
