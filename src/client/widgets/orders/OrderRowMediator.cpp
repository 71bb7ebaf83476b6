/*
 * Keeps order rows supplied with their state and halving price. A new order in the row, the
 * heartbeat and both purchase signals lead to the same update, which works everything out again
 * from the row's current order.
 */
#include "widgets/orders/OrderRowMediator.h"

#include "models/premium/InstantBuyModel.h"
#include "models/premium/PremiumModel.h"
#include "models/premium/PremiumRequestSignals.h"
#include "server/time/HeartbeatSignal.h"
#include "widgets/orders/OrderListItemRenderer.h"
#include "widgets/orders/OverlayListItemRenderer.h"

namespace korvadia {

namespace {

int halvingPriceOf(const BaseOrderQueueItem& order, const PremiumModel& prices) {
    const auto category = OrderRules::getInstantBuyCategory(order);
    if (category == InstantBuyModel::UNIT_RECRUITMENT) return prices.unitOrderBuildTimeReductionCost;
    // Any category besides units and research gets the price for buildings.
    return category == InstantBuyModel::RESEARCH ? prices.finishResearchOrderCost : prices.finishBuildingOrderCost;
}

}  // namespace

void OrderRowMediator::onRegister() {
    _row->on(OrderRow::DATA_UPDATED, this, &OrderRowMediator::onUpdate);
    _heartbeat->add(this, &OrderRowMediator::onUpdate);
    _purchaseSent->add(this, &OrderRowMediator::onUpdate);
    _purchaseFailed->add(this, &OrderRowMediator::onUpdate);
    // The row may have received its order before this mediator listened, so the first update does
    // not wait for an event.
    onUpdate();
}

void OrderRowMediator::onUpdate() {
    const auto order = _row->get_order();
    // A row without an order keeps its last state.
    if (!order) return;
    _row->set_state(_rules->stateOf(*order));
    _row->set_halfBuildTimeCost(halvingPriceOf(*order, *_premium));
}

// Each row class has its own entry, even one derived from another listed here. The last argument
// is the base type under which the mediator has the row injected.
void wireOrderRows(Wiring& wiring) {
    wiring.mediator<OrderListItemRenderer, OrderRowMediator, OrderRow>();
    wiring.mediator<BuildingOrderListItemRenderer, OrderRowMediator, OrderRow>();
    wiring.mediator<OverlayListItemRenderer, OrderRowMediator, OrderRow>();
    wiring.mediator<TroopsGroupedListItemRenderer, OrderRowMediator, OrderRow>();
}

}  // namespace korvadia
