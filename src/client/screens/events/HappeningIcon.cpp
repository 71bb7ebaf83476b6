/*
 * Puts a button for the running event on the HUD, with a countdown when the end is near, and leads
 * to the event on a tap. The mediator refreshes picture and time when the model reports a change,
 * at each minute and when the icon is toggled. A tap only dispatches a signal; the command wired
 * to it asks the model for the event again and navigates to its target.
 */
#include "core/Command.h"
#include "foundation/SideBarIconPaddings.h"
#include "foundation/dates/DateUtils.h"
#include "messages/NavigationObject.h"
#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "models/gifts/LoginBonusFacade.h"
#include "models/happenings/HappeningModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "widgets/sidebar/ButtonWithCountdown.h"
#include "widgets/sidebar/SideBarIconMediator.h"

namespace korvadia {

// A button to the event that is running.
class HappeningIconUi : public ButtonWithCountdown {
public:
    // Hidden until ToggleEventIconSignal asks for the icon.
    HappeningIconUi() { set_visible(false); }

    void updateIconPosition(bool loginBonusIconVisible) {
        constexpr int padding = SideBarIconPaddings::PADDING_BETWEEN_SIDEBAR_ICONS;
        loginBonusIconVisible ? standBelow("DailyLoginBonusIcon", padding) : standAlone(padding);
    }
};

class HappeningIconUIMediator : public SideBarIconMediator<HappeningIconUi> {
    // In milliseconds, like the remaining time: 48 hours are 172,800,000.
    static constexpr double MAX_COUNTDOWN_DISPLAY_DURATION = 48 * 3600 * 1000;

    void onRegister() override {
        SideBarIconMediator::onRegister();
        _view->on(TRIGGERED, this, [this] { _clicked->dispatch(); });
        _toggled->add(this, [this](bool isShown) {
            // Refreshed before it is shown, so that the icon does not appear with an old picture
            // or time.
            refresh();
            _view->set_visible(isShown);
            glow();
        });
        _giftAvailable->add(this, [this](bool isAvailable) { _view->updateIconPosition(isAvailable); });
        _happenings->get_updateSignal().add(this, &HappeningIconUIMediator::refresh);
        _minute->add(this, &HappeningIconUIMediator::refresh);
        // The signal above tells only of later changes, so the first position is taken from the
        // present state.
        _view->updateIconPosition(_gifts->get_isGiftAvailable());
    }

    void refresh() {
        const auto event = _happenings->get_activeHappening();
        if (!event) return;
        const auto pictures = event->get_iconTextureVo();
        // The minute's beat comes here too, so the picture is handed over only when its name has
        // changed.
        if (pictures && pictures->get_textureName() != _picture) {
            _picture = pictures->get_textureName();
            _view->set_iconTextureData(pictures);
        }
        // After the end the remaining time can be negative. Only the text is limited to 0; the
        // comparison below uses the raw value, so the countdown stays visible at zero. With 50
        // hours left it is hidden, with 47 it is shown if the event has an icon timer.
        const double remaining = event->getRemainingTime(_heartbeat->get_currentServertime());
        _view->updateCountdown(DateUtils::getDurationWithoutSeconds(std::max(remaining, 0.0)));
        _view->set_countdownVisibility(event->hasIconTimer() && remaining < MAX_COUNTDOWN_DISPLAY_DURATION);
    }

    std::string _picture;
    Inject<DailyLoginBonusAvailableSignal> _giftAvailable;
    Inject<HappeningIconClickedSignal> _clicked;
    Inject<HappeningModel> _happenings;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LoginBonusFacade> _gifts;
    Inject<ToggleEventIconSignal> _toggled;
};

class HappeningIconClickedCommand : public Command {
public:
    void execute() {
        // The event can be gone by the time of the tap, and then nothing happens.
        if (const auto event = _happenings->get_activeHappening())
            _navigate->dispatch(event->get_happeningNatigationTarget());
    }

private:
    Inject<HappeningModel> _happenings;
    Inject<NavigationSignal> _navigate;
};

void wireHappeningIcon(Wiring& wiring) {
    wiring.hud<HappeningIconUi, HappeningIconUIMediator>(HudPlace::HAPPENING_ICON);
    wiring.command<HappeningIconClickedSignal, HappeningIconClickedCommand>();
}

}  // namespace korvadia
