/*
 * Shows a shop offer as a button in the side bar and decides when it is visible and where it
 * stands. The mediator stores whether the event's and the gift's icons are out, and `refresh`
 * works out everything else from these two flags and the current offer. Changes of login, event or
 * gift go through `refreshAll`, which can also ask the side bar to glow. Offer updates, purchases
 * and the minute signal call `refresh` alone, so the countdown moves on without a new glow each
 * minute.
 */
#include "foundation/SideBarIconPaddings.h"
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/account/WorldLoginSequencer.h"
#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "models/happenings/ILargeIconHappening.h"
#include "models/store/CrmIconModel.h"
#include "models/store/PaymentSignals.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "widgets/sidebar/ButtonWithCountdown.h"
#include "widgets/sidebar/SideBarIconMediator.h"

namespace korvadia {

// A button to the shop, visible while the player has an offer there.
class ShopCashOfferIconUi : public ButtonWithCountdown {
public:
    ShopCashOfferIconUi() {
        set_iconTextureData(make<IconTextureVo>("cash_offer_icon"));
        set_countdownVisibility(true);
        // Hidden from the start, until `refresh` has found an offer.
        set_visible(false);
    }
};

// The icon fits below the event's icon or the gift's, but not below both.
class ShopCashOfferIconMediator : public SideBarIconMediator<ShopCashOfferIconUi> {
    using Self = ShopCashOfferIconMediator;

    void onRegister() override {
        SideBarIconMediator::onRegister();
        _view->on(TRIGGERED, this, [this] { _navigate->to(ViewStates::BUY_GOLD_VIEW); });
        _loginComplete->add(this, &Self::refreshAll);
        _eventToggled->add(this, [this](bool isShown) {
            _isEventShown = isShown;
            refreshAll();
        });
        _giftAvailable->add(this, [this](bool isAvailable) {
            _isGiftShown = isAvailable;
            refreshAll();
        });
        _offers->get_updateSignal().add(this, &Self::refresh);
        _purchased->add(this, &Self::refresh);  // the offer was for the first purchase only
        _minute->add(this, &Self::refresh);
        // At world logout the button is hidden directly, without asking the offers again.
        _resets->registerForWorldLogoutReset(this, &Self::hide);
    }

    void refreshAll() {
        refresh();
        // Runs after `refresh`, which has just settled the visibility tested here. An event's icon
        // alone is enough for the glow signal, even if this button stays hidden.
        if (_view->get_visible() || _isEventShown) _sideBar->dispatch(SideBarIconSignalMap::PLAY_GLOW_ANIMATION);
    }

    void refresh() {
        const auto offer = _offers->getBonus();
        if (!offer || (_isEventShown && _isGiftShown)) return hide();
        using Paddings = SideBarIconPaddings;
        // At most one of the two flags is true from here on, so the order of these tests doesn't
        // matter.
        if (_isGiftShown)
            _view->standBelow("DailyLoginBonusIcon", Paddings::PADDING_BETWEEN_SIDEBAR_ICONS_WITHOUT_COUNTDOWN);
        else if (_isEventShown)
            _view->standBelow("HappeningIconUi", Paddings::PADDING_BETWEEN_SIDEBAR_ICONS);
        else
            _view->standAlone();
        // The time left is counted from the server's time: an end at 900000 and a server time of
        // 780000 pass on 120000 ms, two minutes.
        _view->updateCountdown(
            DateUtils::getDurationWithoutSeconds(offer->endsAtMs - _heartbeat->get_currentServertime()));
        _view->set_visible(true);
    }

    void hide() {
        _view->set_visible(false);
        _view->stopGlow();
    }

    // The last values the signals brought. They are kept because `refresh` also runs for signals
    // that don't carry them.
    bool _isEventShown = false, _isGiftShown = false;
    Inject<CrmIconModel> _offers;
    Inject<DailyLoginBonusAvailableSignal> _giftAvailable;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LoginCompleteSignal> _loginComplete;
    Inject<NavigationSignal> _navigate;
    Inject<PurchaseSuccessSignal> _purchased;
    Inject<ResetManager> _resets;
    Inject<ToggleEventIconSignal> _eventToggled;
};

void wireShopCashOfferIcon(Wiring& wiring) {
    wiring.hud<ShopCashOfferIconUi, ShopCashOfferIconMediator>(HudPlace::CASH_OFFER_ICON);
}

}  // namespace korvadia
