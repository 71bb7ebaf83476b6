/*
 * Shows a queue as a list of order rows or, when it is empty, as a text in the same container. The
 * list's collection is made once and then changed in place by showOrders.
 */
#include "widgets/orders/BaseOrderQueueScreen.h"

#include "controls/List.h"
#include "ui/WidgetTools.h"
#include "widgets/orders/OrderListItemRenderer.h"

namespace korvadia {

BaseOrderQueueScreen::BaseOrderQueueScreen(std::string noItemsInTheQueue)
    : _list(_contentContainer->add<List>()),
      _copyTextRenderer(
          _contentContainer->add<Label>(std::move(noItemsInTheQueue), "TRAJAN MULTILINE ALIGN_CENTER YELLOW_TEXT")) {
    _list->set_isSelectable(false);
    // The lambda puts off the virtual call until a row is made, so a subclass's factory and the
    // current instant-buy mode count then.
    _list->set_rowFactory([this] { return listItemRendererFactory(); });
    _list->set_dataProvider(make<ListCollection>());
    _copyTextRenderer->set_visible(false);
}

Ref<OrderRow> BaseOrderQueueScreen::listItemRendererFactory() const {
    // The row keeps this mode as a constant, so a later change of the flag does not reach it.
    return make<OrderListItemRenderer>(_isInstantBuyActive);
}

void BaseOrderQueueScreen::set_orders(const std::vector<Ref<BaseOrderQueueItem>>& orders) {
    showOrders(*_list->get_dataProvider(), orders);
    _list->set_visible(!orders.empty());
    _copyTextRenderer->set_visible(orders.empty());
}

void BaseOrderQueueScreen::refreshLayout() {
    BaseScreen::refreshLayout();
    _copyTextRenderer->place(scaled(30), scaled(20));
    _copyTextRenderer->set_width(_visibleRect.width);
    _list->resize(_contentContainer->get_width(), _contentContainer->get_height());
}

}  // namespace korvadia
