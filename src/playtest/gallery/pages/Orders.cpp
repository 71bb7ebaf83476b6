/*
 * Shows rows of the building queue and of the troop queue with times taken relative to the server
 * clock. A helper gives each order its start and end, so one page can show running and waiting
 * orders side by side.
 */
#include "models/town/Orders.h"

#include "playtest/gallery/GalleryPage.h"
#include "server/time/HeartbeatModel.h"
#include "widgets/orders/GroupedOrderList.h"
#include "widgets/orders/OrderListItemRenderer.h"
#include "widgets/orders/OverlayListItemRenderer.h"

namespace korvadia {

namespace {

// Gives an order a duration of ten minutes, of which `age` seconds have passed.
template <class Order>
Ref<Order> timed(Ref<Order> order, int now, int age) {
    // With an age of 200 the order ends in 400 seconds. A negative age puts the start in the
    // future: -400 starts in 400 seconds and ends in 1000.
    order->createdAtUTC = now - age;
    order->completedAtUTC = now - age + 600;
    return order;
}

Ref<BaseOrderQueueItem> construction(const char* building, bool isTearDown, int now, int age) {
    const auto order = make<BuildingOrder>();
    order->itemType = building;
    order->isTearDown = isTearDown;
    const auto item = make<BuildingOrderQueueItem>(timed(order, now, age), 12);
    // Only an order that has not started yet can be cancelled.
    item->set_cancelable(age < 0);
    return item;
}

}  // namespace

void showOrderRows(GalleryPage& page) {
    const int now = page.injector.get<HeartbeatModel>().get_currentServertimeInSec();
    auto* tab = page.darkPart("In a tab", column({.across = Align::stretch}));
    // The three orders follow each other without a gap: the first ends at 400 seconds from now,
    // the second runs from 400 to 1000, and the tearing down of the wall starts at 1000.
    tab->add<BuildingOrderListItemRenderer>(true)->set_data(construction("lumber", false, now, 200));
    tab->add<BuildingOrderListItemRenderer>(true)->set_data(construction("theater", false, now, -400));
    tab->add<BuildingOrderListItemRenderer>(false)->set_data(construction("wall", true, now, -1000));

    auto* overlay = page.part("In the overlay frame", column({.gap = scaled(12), .across = Align::stretch}));
    const auto units = timed(make<UnitOrderQueueItem>(), now, 450);
    units->itemType = "sword";
    units->itemsLeft = 12;
    units->set_cancelable(true);
    overlay->add<OverlayGroupedListHeaderItemRenderer>()->set_data(make<GroupTitleVo>("Kaserne"));
    // Both rows share one item with 150 seconds left, so any difference between them comes from
    // the flag.
    overlay->add<TroopsGroupedListItemRenderer>(true)->set_data(units);
    overlay->add<TroopsGroupedListItemRenderer>(false)->set_data(units);
    overlay->add<OverlayGroupedListFooterItemRenderer>()->set_data(make<GroupFooterVo>("Zur Kaserne", ""));
}

}  // namespace korvadia
