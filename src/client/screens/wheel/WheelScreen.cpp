/*
 * Shows the wheel of one door with offers to buy a spin or a refill, and ties it to the models. A
 * swipe reaches onSpin, which asks the spots model for a spin; when that model reports a prize,
 * show tells the wheel where to land. After the landing the screen is refreshed and announce leads
 * on to the claim, at once or when nothing covers the stage any more. Purchases that cost gold go
 * through ask, which opens a dialog with the action to run. The screen itself only displays and
 * lays out, while the mediator works out costs and decides.
 */
#include "messages/ShowDialogSignal.h"
#include "models/inventory/RewardData.h"
#include "screens/wheel/PremiumHint.h"
#include "screens/wheel/RefillBanner.h"
#include "screens/wheel/WheelHappeningBaseScreen.h"
#include "screens/wheel/WheelUi.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/frames/StageShade.h"

namespace korvadia {

using Assets = WheelHappeningAssetConstants;

// The wheel behind a door of the calendar. The navigation carries the door's number.
class WheelScreen : public WheelHappeningBaseScreen {
public:
    WheelScreen() {
        _wheel = _page->add<WheelUi>();
        _wheel->anchor().centerX();
        _banner = _page->add<RefillBanner>();
        _banner->anchor().centerX().bottom(scaled(-60), _footer);
        _banner->on(RefillBanner::PRESSED, this, &WheelScreen::dismissHint);
        _swipeHint = _page->add<LayoutGroup>(column({.padding = scaled(10), .across = Align::stretch}));
        _swipeHint->set_background(ground("queue_title_bg"));
        _swipeHint->anchor().sides(scaled(40));
        _swipeHint->set_touchable(false);
        _swipeHint->add<Label>(_gettext(WheelTexts::current().swipeHint), "MULTILINE ALIGN_CENTER BEIGE_TEXT");
        _glow = _page->add<AssetLoadedImage>(Assets::getAssetName(Assets::UNLOCK_BUTTON_GLOW));
        _glow->set_touchable(false);
        _glow->set_alpha(0.5);
        _unlock = _page->add<Button>("calendarUnlockButton");
        _unlock->set_name("unlock");
        _unlock->anchor().centerX();
        _unlock->on(TRIGGERED, this, [this] {
            dismissHint();
            onUnlockClick.dispatch();
        });
        // The glow was added before the button so that it lies beneath it, but it can be tied to
        // the button's centre only now that the button exists.
        _glow->anchor().centerX(0, _unlock).centerY(0, _unlock);
        _pulse = make<Tween>(_glow, 1.3);
        _pulse->fade(1);
        _pulse->repeatCount = 0;
        _pulse->reverse = true;
    }

    int get_spotNumber() const { return get_deeplinkData().isNone() ? 0 : get_deeplinkData().as<int>(); }
    WheelUi& get_wheel() const { return *_wheel; }
    Signal<> onUnlockClick;

    void show(const CalendarSpotVo& door, const WheelCollectionModel& shards, int refillCosts, bool isFirstSpin) {
        _footer->set_numberOfShards(shards.get_shardsCollected());
        _wheel->show(door, shards);
        _wheel->set_isLocked(!door.canSpin());
        _unlock->set_label(std::to_string(door.priceForSpin));
        _banner->set_refillCosts(refillCosts);
        _swipeHint->set_visible(isFirstSpin && door.canSpin());
        // A refill is offered when a prize has been collected and the next spin is for sale, or
        // when all slots are collected. So with no prize collected a player who can buy a spin
        // sees only the unlock button, with two collected he sees both offers, and with the last
        // one collected he sees the refill in any case.
        const int collected = door.countCollected();
        showOffers(door.canBuySpin(),
                   (collected > 0 && door.canBuySpin()) || collected == CalendarSpotVo::NUM_OF_SLOTS);
    }
    void hideOffers() {
        _swipeHint->set_visible(false);
        showOffers(false, false);
    }

private:
    static constexpr int OVERHANG = -23;      // how far the wheel may reach over the header's edge
    static constexpr int UNLOCK_BELOW = 218;  // how far the unlock button stands below the wheel's upper edge

    void showOffers(bool isSpinForSale, bool isRefillForSale) {
        for (DisplayObject* const view : {static_cast<DisplayObject*>(_unlock), static_cast<DisplayObject*>(_glow)})
            view->set_visible(isSpinForSale);
        _banner->set_visible(isRefillForSale);
        _pulse->set_paused(!isSpinForSale);
        // The arrows point at both offers, so the hint waits until both are shown. The pointer
        // keeps a second hint from being made while one is open, and the store is read last, when
        // all else speaks for a hint.
        if (!isSpinForSale || !isRefillForSale || _hint || !PremiumHint::isDue()) return;
        auto hint = make<PremiumHint>();
        _hint = hint.get();
        _hint->anchor().fill().top(scaled(OVERHANG));
        // The hint removes itself when dismissed, so the plain pointer must be cleared, or
        // dismissHint and the layout would use it afterwards.
        _hint->dismissedSignal.add(this, [this] { _hint = nullptr; });
        // At the banner's index the hint covers the wheel and the footer but stays below the
        // banner and the unlock button. Both offers thus remain bright and can still be pressed.
        _page->addChildAt(hint, _page->childIndex(_banner));
        // The new hint has no room yet; the next refreshLayout sets it.
        invalidate(SIZE);
    }
    void dismissHint() {
        if (_hint) _hint->dismiss();
    }

    void initializeComponents() override {
        WheelHappeningBaseScreen::initializeComponents();
        // The clock drives the pulse from here until cleanup takes it off again; showOffers merely
        // pauses it.
        Stage::current().clock().add(_pulse);
    }
    void refreshLayout() override {
        WheelHappeningBaseScreen::refreshLayout();
        // The positions of the footer and the banner must be settled before placeWheel reads them.
        _page->validate();
        placeWheel();
        // The swipe hint stands right below the wheel, but moves up over it if it would come
        // closer than this to the footer.
        const double lowest = _footer->get_y() - _swipeHint->get_height() - scaled(10);
        _swipeHint->set_y(std::min<double>(_wheel->get_bottomEdgePosition(), lowest));
        // The hint lays itself out in its own coordinates, so its position on the page is taken
        // off both edges.
        if (_hint)
            _hint->set_room(_unlock->get_bottomEdgePosition() - _hint->get_y(), _banner->get_y() - _hint->get_y());
    }
    // Places the wheel in the middle between the header and the shards, but not over the banner.
    void placeWheel() {
        // At scale 1, with the footer at 700, the banner at 560 and a wheel 500 high, the middle
        // would be 100, but the banner allows only 60. With the banner at 450 the result would be
        // -50, which is held at the overhang of -23; the wheel then does reach over the banner.
        const double height = _wheel->get_height();
        const double wanted = std::min((_footer->get_y() - height) / 2, _banner->get_y() - height);
        const double top = std::max<double>(std::round(wanted), scaled(OVERHANG));
        _wheel->anchor().top(top);
        _unlock->anchor().top(top + scaled(UNLOCK_BELOW));
        // The new anchors take effect here, because refreshLayout goes on to read the lower edges
        // of the wheel and the button.
        _page->validate();
    }
    void cleanup() override { Stage::current().clock().remove(_pulse.get()); }

    WheelUi* _wheel;
    RefillBanner* _banner;
    Button* _unlock;
    AssetLoadedImage* _glow;
    LayoutGroup* _swipeHint;
    PremiumHint* _hint = nullptr;
    Ref<Tween> _pulse;  // the glow's pulse while the glow is visible
};

class WheelScreenMediator : public WheelHappeningMediator<WheelScreen> {
    using Self = WheelScreenMediator;

    void onRegister() override {
        WheelUi& wheel = _view->get_wheel();
        wheel.spinSignal.add(this, &Self::onSpin);
        wheel.landedSignal.add(this, &Self::onLanded);
        wheel.onWheelClick.add(this, &Self::claim);
        _view->onUnlockClick.add(this, &Self::onUnlock);
        _view->on(RefillBanner::PRESSED, this, &Self::onRefill);
        _costs->get_updateSignal().add(this, &Self::show);
        _errors->add(this, &Self::onNothingWon);
        Stage::current().on(StageShade::MOVED, this, &Self::announce);
        // The base comes last: it calls show and loads data, and by then the listeners above must
        // be in place.
        WheelHappeningMediator::onRegister();
    }

    Ref<CalendarSpotVo> get_door() const { return _spots->getSpot(_view->get_spotNumber()); }
    int get_refillCost() const {
        if (_costs->get_isFreeRefillPowerActive() && !get_door()->isFreeRefillAlreadyUsed) return 0;
        // The factor 1.0 makes the product a double, so it can't overflow as an integer before
        // boundedInt turns it into one. A base cost of 150 with a modifier of 2 gives 300.
        return boundedInt(1.0 * _costs->get_refillCostModifier() * _collection->get_refillBaseCost());
    }

    // While the wheel spins, changes wait: they are shown when the wheel has stopped.
    void show() override {
        const auto door = get_door();
        if (_view->get_wheel().isSpinning()) {
            // An update without a prize is passed over while the wheel spins. Nothing is lost by
            // that, since onLanded and onNothingWon both call show again.
            if (const auto won = door->get_collectableSlot()) _view->get_wheel().land(won->position);
            return;
        }
        // This looks at all doors, so the swipe hint is gone for good once one of them has been
        // spun.
        const bool isFirstSpin =
            std::ranges::none_of(_spots->get_spots(), [](const auto& spot) { return spot->hasBeenSpun(); });
        _view->show(*door, *_collection, get_refillCost(), isFirstSpin);
    }

    void onSpin() {
        // The offers belong to the state before the spin, so they go at once; the next full show
        // brings back those that apply.
        _view->hideOffers();
        _spots->spin(*get_door());
    }
    void onNothingWon() {
        // The wheel must stop first, because show does no more than look for a prize while it
        // spins.
        _view->get_wheel().stop();
        show();
    }
    void onLanded() {
        show();
        // The flag is set before announce, which tests it. If something covers the stage it stays
        // set, and StageShade::MOVED calls announce again.
        _hasLanded = true;
        announce();
    }
    // If the help or a dialog is open, the news wait until it is closed.
    void announce() {
        // The order of the tests matters: while the stage is covered the flag isn't touched. The
        // exchange then uses it up, so a landing is announced once, however often the shade moves.
        if (StageShade::liesOver(Stage::current()) || !std::exchange(_hasLanded, false)) return;
        // If the collection has something to announce, the claim isn't opened here; a click on the
        // wheel still leads to it.
        if (!_collection->announce()) claim();
    }
    void claim() {
        const auto door = get_door();
        // The wheel can be clicked in other states too, and then this does nothing.
        if (door->state == CalendarSpotVo::STATUS_COLLECT_REWARD && door->get_collectableSlot())
            _navigation->to(ViewStates::CLAIM_REWARD, make<RewardData>(door->get_collectableSlot()));
    }

    void onUnlock() {
        const int price = get_door()->priceForSpin;
        ask(GoldSpending::ADVENT_BUY_SPIN, WheelTexts::current().premiumSpinHeadline,
            WheelTexts::premiumSpinConfirmation(price), price, &Self::unlock,
            [this, price] { return get_door()->canBuySpin() && get_door()->priceForSpin == price; });
    }
    void unlock() {
        get_door()->confirmSpotRespin();
        show();
    }

    void onRefill() {
        const int cost = get_refillCost();
        // A free refill needs no confirmation, so it skips the dialog.
        if (cost == 0) return refill();
        ask(GoldSpending::ADVENT_BUY_REFILL, WheelTexts::current().refillConfirmationHeadline,
            WheelTexts::premiumRefillConfirmation(cost), cost, &Self::refill,
            [this, cost, collected = get_door()->countCollected()] {
                // The number of collected prizes is compared too, as the wheel may have changed
                // while the price stayed the same.
                return get_refillCost() == cost && get_door()->countCollected() == collected;
            });
    }
    void refill() { _spots->refillWheel(*get_door(), get_refillCost()); }

    // Here buy is a method of this mediator, bound to it as the dialog's action. With isDue the
    // caller supplies the test of whether the question still matches the models.
    void ask(const char* spending, std::string_view headline, std::string text, int gold, void (Self::*buy)(),
             std::function<bool()> isDue) {
        const auto question =
            make<PremiumDialogData>(spending, _gettext(headline), std::move(text), Callable<>(this, buy));
        question->goldAmount = gold;
        question->isDue = std::move(isDue);
        _showDialog->dispatch(question);
    }

    bool _hasLanded = false;  // whether the wheel has stopped, and the player wasn't told the prize yet
    Inject<ShowDialogSignal> _showDialog;
    Inject<WheelHappeningCostModifierModel> _costs;
    Inject<WheelHappeningErrorSignal> _errors;
};

// The look of the unlock button: a golden lock with its price.
static void setUnlockLook(Theme& theme) {
    // The name must match the one that WheelScreen gives its unlock button, or the button won't
    // get this look.
    theme.set<Button>("calendarUnlockButton", [](Button& button) {
        button.set_skin(make<AssetLoadedImage>(Assets::getAssetName(Assets::UNLOCK_BUTTON)));
        button.set_skin(ButtonState::down, make<AssetLoadedImage>(Assets::getAssetName(Assets::UNLOCK_BUTTON_PRESSED)));
        button.set_labelFactory([] { return make<Label>("", "BOLD BLACK_TEXT MEDIUM_TEXT NO_GLOW"); });
        button.set_labelOffset({0, scaled(44)});
    });
}

void wireWheelScreen(Wiring& wiring) {
    wiring.looks(setUnlockLook);
    SingleScreenHolder::enter<WheelScreen, WheelScreenMediator>(
        wiring, ViewStates::WHEEL_SCREEN, "com.dravenholt.korvadia.mvcs.view.subscreens.happenings.wheel.WheelScreen");
}

}  // namespace korvadia
