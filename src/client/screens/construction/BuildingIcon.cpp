/*
 * Draws a tech tree medallion and places its state sign, level, waiting-order badge and progress
 * bar around it. The setters store plain values, from which draw() works out the sign, alpha,
 * texts and positions anew on every pass. The progress bar is the exception: set_activeOrder()
 * builds or removes it at once, and draw() just keeps room for it below the medallion.
 */
#include "screens/construction/BuildingIcon.h"

#include "ui/WidgetTools.h"
#include "ui/bars/CountdownBars.h"

namespace korvadia {

namespace {

// get_state() picks the row by its number, so the rows must follow the order of State: locked is 2
// and gives the lock at alpha 0.35.
constexpr struct {
    const char* sign;
    double alpha;
} BUILDING_STATE_LOOKS[] = {{"green_arrow", 1}, {"", 0.6}, {"FV_lock_small", 0.35}, {"toast_notifications_check", 1}};

constexpr int ICON_SIGN_SIDE = 40, ICON_BAR_WIDTH = 124, ICON_BAR_HEIGHT = 30;

void centreOn(DisplayObject& view, Point middle) {
    const LayoutItem item(view);
    view.place(std::round(middle.x - item.width() / 2), std::round(middle.y - item.height() / 2));
}

}  // namespace

BuildingIcon::BuildingIcon(const std::string& buildingIconName, int side)
    : _side(side), _medallion(add<AssetLoadedImage>(buildingIconName)) {
    _medallion->resize(side, side);
    _levelPlate->resize(scaled(ICON_SIGN_SIDE), scaled(ICON_SIGN_SIDE));
}

// The first match wins: a building at its highest level shows as highest even if dependencies are
// missing, and a locked one stays locked however large the stocks are.
BuildingIcon::State BuildingIcon::get_state() const {
    if (_isMaxLevel) return State::highest;
    if (_hasMissingDependencies) return State::locked;
    return _hasSufficientResources ? State::orderable : State::unaffordable;
}

void BuildingIcon::set_activeOrder(Ref<BuildingOrder> order) {
    if (!change(_activeOrder, std::move(order))) return;
    // The old bar goes even when another order follows, and the exchange clears _bar first, so
    // that it never points to a removed bar.
    if (_bar) std::exchange(_bar, nullptr)->removeFromParent(true);
    if (!_activeOrder) return;
    _bar =
        add<ProgressBarWithHeartbeat>(_activeOrder->isTearDown ? "techTreeProgressBarRed" : "techTreeProgressBarGreen");
    _bar->set_isAscending(true);
    _bar->set_finishTime(_activeOrder->completedAtUTC);
    _bar->set_totalDuration(_activeOrder->get_completeOrderTimeInSeconds());
    _bar->resize(scaled(ICON_BAR_WIDTH), scaled(ICON_BAR_HEIGHT));
    _bar->place(centredIn(_side, _bar->get_width()), _side + scaled(2));
}

void BuildingIcon::draw() {
    showState();
    showWaitingOrders();
    // The plate is 40 wide and its centre lies 4 inside the right edge, so it juts out by 16,
    // while its bottom meets the medallion's.
    const Point corner{_side - scaled(4), _side - scaled(ICON_SIGN_SIDE) / 2};
    _levelText->set_text(std::to_string(_level));
    centreOn(*_levelPlate, corner);
    centreOn(*_levelText, corner);
    takeSize(_side, _side + scaled(ICON_BAR_HEIGHT + 6));
}

void BuildingIcon::showState() {
    const auto& look = BUILDING_STATE_LOOKS[static_cast<int>(get_state())];
    _medallion->set_alpha(look.alpha);
    _medallion->set_color(_isPressed ? 0xB8B8B8 : 0xFFFFFF);
    _medallion->set_y(_isPressed ? scaled(2) : 0);
    showPicture(*_sign, look.sign);
    centreOn(*_sign, {_side - scaled(4), scaled(16)});
}

void BuildingIcon::showWaitingOrders() {
    // The badge is built at the first positive count and from then on just hidden or shown.
    const int count = get_waitingOrders();
    if (_waiting) _waiting->set_visible(count > 0);
    if (count <= 0) return;
    if (!_waiting) {
        _waiting = add<LayoutGroup>(row({.padding = {scaled(4), scaled(10)}, .across = Align::center}));
        _waiting->set_background(ground("queue_title_bg"));
        _waiting->add<AssetLoadedImage>("hammer_icon")->resize(scaled(24), scaled(24));
        _waitingText = _waiting->add<Label>("", "BOLD YELLOW_TEXT NO_GLOW SIZE_20_TEXT");
    }
    _waitingText->set_text(std::to_string(count));
    centreOn(*_waiting, {scaled(10), scaled(16)});
}

}  // namespace korvadia
