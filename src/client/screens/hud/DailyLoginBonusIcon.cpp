/*
 * Shows a button to the daily gift while one is available. The availability signal alone turns it
 * on, and a tap opens the gifts. Local midnight and the logout from a world are handled too, so
 * the button follows the day and the world.
 */
#include "messages/ViewStates.h"
#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "models/gifts/LoginBonusFacade.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

// A button to today's gift. It is visible until the gift has been taken.
class DailyLoginBonusIcon : public Button {
public:
    DailyLoginBonusIcon() {
        set_skin(make<AssetLoadedImage>("dailybonus_icon"));
        set_skin(ButtonState::down, make<AssetLoadedImage>("dailybonus_icon_pressed"));
        anchor().top(OverlayFrameOffsets::getTopOfSideIcons()).right(0);
        // Hidden until the first signal tells whether there is a gift.
        setActivationState(false);
    }
    void setActivationState(bool isActive) { set_visible(isActive); }
};

class DailyLoginBonusIconMediator : public Mediator {
    void onRegister() override {
        _available->add(this, [this](bool isAvailable) { _view->setActivationState(isAvailable); });
        // A new day can bring a new gift. The icon isn't changed here but waits for the
        // availability signal.
        _midnight->add(this, [this] { _gifts->read(); });
        _view->on(TRIGGERED, this, [this] { _navigate->to(ViewStates::GIFTS); });
        // What was available in the world just left says nothing about the next one.
        _resets->registerForWorldLogoutReset(this, &DailyLoginBonusIconMediator::hide);
    }
    void hide() { _view->setActivationState(false); }

    Inject<DailyLoginBonusAvailableSignal> _available;
    Inject<DailyLoginBonusIcon> _view;
    Inject<LocalMidnightSignal> _midnight;
    Inject<LoginBonusFacade> _gifts;
    Inject<NavigationSignal> _navigate;
    Inject<ResetManager> _resets;
};

void wireDailyLoginBonusIcon(Wiring& wiring) {
    wiring.hud<DailyLoginBonusIcon, DailyLoginBonusIconMediator>(HudPlace::DAILY_LOGIN_ICON);
}

}  // namespace korvadia
