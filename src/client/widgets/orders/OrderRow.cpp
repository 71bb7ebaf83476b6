/*
 * Holds what the rows of all queues share: following the order they show, turning button taps into
 * bubbling events, and the rules for halving and for the hint on a blocked purchase. showOrders
 * brings a list's collection in line with new orders by id.
 */
#include "widgets/orders/OrderRow.h"

#include "controls/ListCollection.h"

namespace korvadia {

void OrderRow::set_data(Ref<Counted> order) {
    // The listener must leave the old order before the base class replaces it, since get_order
    // returns the new one afterwards.
    if (const auto old = get_order()) old->onChange.remove(this);
    AbstractItemRenderer::set_data(std::move(order));
    if (!get_order()) return;
    get_order()->onChange.add(this, [this] { invalidate(DATA); });
    // Raised last, so that a listener already reads the new order; an emptied row raises nothing.
    raise(DATA_UPDATED);
}

void OrderRow::connect(Button& cancel, Button& gold, Button& free) {
    cancel.set_name("OrderRow.cancel");
    gold.set_name("OrderRow.gold");
    cancel.on(TRIGGERED, this, &OrderRow::cancelButtonOnReleaseHandler);
    gold.on(TRIGGERED, this, &OrderRow::onGoldButtonTriggered);
    free.on(TRIGGERED, this, &OrderRow::onGoldButtonTriggered);
}

bool OrderRow::canBeHalved() const {
    const auto* units = item<UnitOrderQueueItem>();
    return units ? units->isAbleToSpeedUpOrder(_state.secondsLeft) : _state.secondsLeft > 0;
}

std::string OrderRow::get_blockedHint() const {
    const std::string reason = item<BuildingOrderQueueItem>() ? "" : _gettext("An attack is imminent.") + "\n";
    return reason + _gettext("Instant completion is not possible.");
}

void OrderRow::cancelButtonOnReleaseHandler() {
    const auto units = as<UnitOrderQueueItem>(get_order());
    // Orders other than units carry an empty string.
    bubble(CANCEL, units ? units->unitType : std::string());
}

void OrderRow::onGoldButtonTriggered() {
    const auto order = get_order();
    if (!order) return;
    if (!_isInstantBuyActive)
        bubble(SPEEDUP, order->orderId);
    else if (_state.price)
        bubble(INSTANT_BUY, InstantBuyOrderVo{order->orderId, *_state.price});
}

// Drops vanished orders first, then walks the new ones. Shown 1, 2, 3 and new 1, 3, 4: 2 goes, 1
// and 3 are replaced in place, 4 is appended. If 1, 2 becomes 2, 1, a 2 is inserted in front and
// the leftover one is cut off at the end.
void showOrders(ListCollection& shown, const std::vector<Ref<BaseOrderQueueItem>>& orders) {
    const auto idAt = [&](int index) { return as<BaseOrderQueueItem>(shown.getItemAt(index))->orderId; };
    // Runs backwards, so a removal does not shift the items still to be checked.
    for (int index = shown.get_length(); index-- > 0;)
        if (std::ranges::none_of(orders, [&](auto& order) { return order->orderId == idAt(index); }))
            shown.removeItemAt(index);

    int index = 0;
    for (const auto& order : orders) {
        if (index < shown.get_length() && idAt(index) == order->orderId)
            shown.setItemAt(order, index++);
        else
            shown.addItemAt(order, index++);
    }
    while (shown.get_length() > index) shown.removeItemAt(index);
}

}  // namespace korvadia
