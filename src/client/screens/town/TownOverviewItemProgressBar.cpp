/*
 * Shows how far an order has come and lets the player finish it at once. The mediator of a bar
 * works out the order's state at each heartbeat, when a newer record arrives and when a premium
 * request goes out or fails, and hands it to the bar, which redraws its texts, button and layout.
 * A tap on the button travels back as an event, and the mediator passes the purchase to the order
 * rules. The layer around the bars asks each one for its current size and then spreads them so
 * that none overlap.
 */
#include "screens/town/TownOverviewItemProgressBar.h"

#include "foundation/TouchHelper.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringHelper.h"
#include "models/buildings/DataBuildings.h"
#include "models/premium/PremiumRequestSignals.h"
#include "models/town/TownOverviewModel.h"
#include "models/units/DataUnits.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

namespace {

// In design pixels.
constexpr int TOTAL_WIDTH = 220, IMAGE_SIZE = 54, BAR_HEIGHT = 36, BUTTON_BORDER_ADJUSTMENT = 2;

constexpr double SETTLING_TIME = 500;  // ms after a move in which a finger may still aim at what was there before

Markup numberOf(const Ref<IOrder>& order) {
    if (const auto units = as<UnitOrderQueueItem>(order)) return std::to_string(units->itemsLeft);
    const auto construction = as<BuildingOrderQueueItem>(order);
    if (!construction) return {};
    const std::string level = std::to_string(construction->levelTo);
    return construction->get_isTornDown() ? StringHelper::toFontColorBrightRed(level)
                                          : StringHelper::toFontColorGreenUpgrade(level);
}

// Names the building whose selection brings up the button. Units that aren't naval count for the
// barracks, and an order that is neither construction nor units falls through to the academy.
std::string_view buildingOf(const Ref<IOrder>& order) {
    if (const auto construction = as<BuildingOrderQueueItem>(order)) return construction->get_buildingId();
    if (const auto units = as<UnitOrderQueueItem>(order))
        return units->unitType == DataUnits::TYPE_NAVAL ? DataBuildings::DOCKS : DataBuildings::BARRACKS;
    return DataBuildings::ACADEMY;
}

}  // namespace

TownOverviewItemProgressBar::TownOverviewItemProgressBar(Ref<IOrder> order) {
    const auto construction = as<BuildingOrderQueueItem>(order);
    const bool isDemolition = construction && construction->get_isTornDown();

    _tile->resize(scaled(IMAGE_SIZE), scaled(IMAGE_SIZE));
    _tile->set_touchable(false);
    _tile->set_background(ground("progressbar_background"));
    _icon = _tile->add<ImageWithBorder>(construction ? "hammer_icon" : order->get_textureId());
    _icon->set_gap(0);
    _icon->set_squareLength(scaled(IMAGE_SIZE));
    _number = _tile->add<Label>("", "CALIBRI WHITE_TEXT SMALL_TEXT BOLD BLACK_GLOW LARGE_GLOW ALIGN_RIGHT");
    _number->anchor().right(scaled(4)).bottom(0);
    if (construction) {
        auto* const arrow = _tile->add<AssetLoadedImage>(isDemolition ? "red_arrow" : "green_arrow");
        arrow->resize(arrow->get_width() * 0.7, arrow->get_height() * 0.7);
        arrow->anchor().left(scaled(5)).bottom(scaled(6));
    }

    _progress = add<ProgressBarWithText>(false, !construction  ? "townOverviewProgressBarBlue"
                                                : isDemolition ? "townOverviewProgressBarRed"
                                                               : "townOverviewProgressBarGreen");
    _progress->set_maximum(100);
    _progress->set_touchable(false);

    _free->set_label(_gettext("Free"));
    _free->set_name(std::string(GuideViewNames::INSTANT_BUY_BUTTON));
    _buttons->on(TOUCH, this, [](const Touches&, Event& event) { event.stop(); });
    // Comes last, since the icon above still reads `order`, which is moved away here.
    set_order(std::move(order));
}

// Runs in the initialisers of `_gold` and `_free`, so `_buttons` has to be declared before them.
KorvaButton* TownOverviewItemProgressBar::addBuyButton(const char* style) {
    auto* const button = _buttons->add<KorvaButton>(std::string(style) + " REDUCED_PADDING");
    button->on(TRIGGERED, this, [this] { raise(INSTANT_BUY_EVENT); });
    return button;
}

void TownOverviewItemProgressBar::set_order(Ref<IOrder> order) {
    _order = std::move(order);
    raise(ORDER_DATA_UPDATED_EVENT);
}

void TownOverviewItemProgressBar::set_state(const OrderState& state) {
    _state = state;
    // The number comes from the order and not from the state, so the order must be up to date
    // before this call.
    _number->set_markup(numberOf(_order));
    _progress->set_value(state.percent);
    _progress->set_text(DateUtils::convertSecondsToFormattedString(state.secondsLeft));
    invalidate(DATA);
}

void TownOverviewItemProgressBar::draw() {
    const bool wasShown = std::exchange(_isInstantBuyLayoutActive, get_isInstantBuyButtonShown());
    refreshButtons();
    if (isFirstPass() || wasShown != _isInstantBuyLayoutActive) placeParts();
    if (_isInstantBuyLayoutActive && !wasShown) {
        // A button present from the first pass needs no such pause: the layer's `moveTo` from the
        // origin to the bar's place starts the settling time instead.
        if (!isFirstPass()) letSecondTapThrough();
        registerForGuidance(*this, GuideViewNames::TOWN_OVERVIEW_PROGRESS_BAR);
    }
    if (isInvalid(DATA) && _state.secondsLeft <= 0) bubble(COMPLETE, _order);
}

// The button has come up under the finger that selected the building, perhaps in the middle of a double tap.
void TownOverviewItemProgressBar::letSecondTapThrough() {
    _buttons->set_touchable(false);
    _secondTap.start(ATouchHelper::DOUBLE_TAP_TIMEOUT);
}

void TownOverviewItemProgressBar::moveTo(double x, double y) {
    const bool isMove = Point(get_x(), get_y()) != Point(x, y);
    // During the pause for a second tap the buttons are untouchable, and no settling starts, as it
    // would swallow the very tap that is to pass.
    if (isMove && _isInstantBuyLayoutActive && _buttons->get_touchable()) _settling.start(SETTLING_TIME);
    place(x, y);
}

// A bar that is new or has moved takes all taps for a moment, and drops them.
DisplayObject* TownOverviewItemProgressBar::hitTest(Point local, bool forTouch) {
    DisplayObject* const hit = Control::hitTest(local, forTouch);
    // Returning the container in place of the button keeps the button from triggering, and the
    // container's own TOUCH listener ends the event. Misses stay misses, and hit tests that aren't
    // for touch see the real target.
    return hit && forTouch && _settling.isRunning() ? _buttons : hit;
}

void TownOverviewItemProgressBar::refreshButtons() {
    _buttons->set_visible(_isInstantBuyLayoutActive);
    // Beyond this point a price is present, since `draw` makes the layout active just when it
    // finds one. A price of 0 counts as present and gives the free button, 1 the gold one.
    if (!_isInstantBuyLayoutActive) return;
    _gold->set_label(std::to_string(*_state.price));
    _gold->set_visible(*_state.price > 0);
    _free->set_visible(*_state.price <= 0);
    for (auto* button : {_gold, _free}) button->set_isEnabled(_state.canBeBought());
}

// The icon stands beside the time. If there is a button, it takes that place, and the time stands above.
void TownOverviewItemProgressBar::placeParts() {
    const int width = scaled(TOTAL_WIDTH), icon = scaled(IMAGE_SIZE), bar = scaled(BAR_HEIGHT),
              border = scaled(BUTTON_BORDER_ADJUSTMENT);
    // In design pixels: with a button the time is 36 high on top, the tile starts at 36, the
    // button is 162 by 50 at (56, 38), and the whole is 90 high. Without one the time gets 220 -
    // 54 = 166 beside the tile, and the height is 54.
    const int top = _isInstantBuyLayoutActive ? bar : 0, left = _isInstantBuyLayoutActive ? 0 : icon;
    _tile->place(0, top);
    _progress->place(left, _isInstantBuyLayoutActive ? 0 : centredIn(icon, bar));
    _progress->resize(width - left, bar);
    _buttons->place(icon + border, top + border);
    for (auto* button : {_gold, _free}) {
        button->set_minHeight(0);
        button->resize(width - icon - 2 * border, icon - 2 * border);
    }
    takeSize(width, top + icon);
}

std::optional<Rect> TownOverviewItemProgressBar::get_highlightRectangle() const {
    return _free->isVisibleOnStage() && _free->get_isEnabled() ? std::optional(boundsIn(nullptr)) : std::nullopt;
}

void TownProgressLayer::draw() {
    const While placing(_isPlacing);
    std::vector<TownOverviewItemProgressBar*> bars;
    // The cast is unchecked, so nothing but progress bars may be added to this layer.
    for (const auto& child : ownChildren()) bars.push_back(static_cast<TownOverviewItemProgressBar*>(child.get()));
    std::ranges::stable_sort(bars, {}, [](auto* bar) { return bar->wantedPlace.y; });

    std::vector<Rect> taken;
    for (auto* bar : bars) {
        // Brings the size up to date before it is read: 54 or 90 design pixels high, depending on
        // the button.
        bar->validate();
        // Takes half the icon's height and not half the bar's, so that a bar that gains a button
        // grows downwards and keeps its corner.
        const Point corner = bar->wantedPlace - Point(bar->get_width(), scaled(IMAGE_SIZE)) * 0.5;
        Rect room{std::round(corner.x), std::round(corner.y), bar->get_width(), bar->get_height()};
        const auto isInTheWay = [&](const Rect& other) { return !room.intersected(other).isEmpty(); };
        // A move down may run into a bar checked before, so the search starts over after each one.
        // It ends because `y` just grows: unscaled, a room at 200 that meets a bar from 173 to 227
        // goes to 229.
        for (auto other = taken.begin(); (other = std::ranges::find_if(taken, isInTheWay)) != taken.end();)
            room.y = other->bottom() + scaled(BUTTON_BORDER_ADJUSTMENT);
        bar->moveTo(room.x, room.y);
        taken.push_back(room);
    }
}

class TownOverviewItemProgressBarMediator : public Mediator {
    using Bar = TownOverviewItemProgressBar;

    void onRegister() override {
        constexpr auto show = &TownOverviewItemProgressBarMediator::showState;
        _view->on(Bar::ORDER_DATA_UPDATED_EVENT, this, show);
        _heartbeat->add(this, show);
        _requestSent->add(this, show);
        _requestFailed->add(this, show);
        // The event raised in the bar's constructor came before these listeners, so the first
        // state is set by hand.
        showState();

        _view->on(Bar::INSTANT_BUY_EVENT, this, &TownOverviewItemProgressBarMediator::onInstantBuy);
        _overview->selectedBuildingIdUpdatedSignal.add(
            this, &TownOverviewItemProgressBarMediator::onSelectedBuildingIdUpdated);
        // The signal reports changes, so a bar made for a building that is already selected has to
        // ask here.
        onSelectedBuildingIdUpdated(_overview->get_selectedBuildingId());
    }

    void showState() {
        // Counts units down first, so that both the state and the number on the tile are read from
        // the updated order.
        if (const auto units = as<UnitOrderQueueItem>(_view->get_order()))
            units->countDown(_serverTime->get_currentServertime());
        _view->set_state(state());
    }

    // An order that waits in the queue also counts down to its end here, not to its beginning.
    OrderState state() const {
        const auto& order = *_view->get_order();
        OrderState state = _rules->stateOf(order);
        // Just the seconds are replaced; percentage and price stay as the rules gave them.
        if (state.isWaiting)
            state.secondsLeft = difference(order.completedAtUTC, _serverTime->get_currentServertimeInSec());
        return state;
    }

    void onSelectedBuildingIdUpdated(const std::string& id) {
        _view->set_isInstantBuyVisible(id == buildingOf(_view->get_order()));
    }

    void onInstantBuy() {
        if (_view->get_state().canBeBought()) _rules->instantBuy(*_view->get_order(), *_view->get_state().price);
    }

    Inject<Bar> _view;
    Inject<HeartbeatModel> _serverTime;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<OrderRules> _rules;
    Inject<PremiumRequestFailedSignal> _requestFailed;
    Inject<PremiumRequestSentSignal> _requestSent;
    Inject<TownOverviewModel> _overview;
};

void wireTownOverviewItemProgressBar(Wiring& wiring) {
    wiring.mediator<TownOverviewItemProgressBar, TownOverviewItemProgressBarMediator>();
}

}  // namespace korvadia
