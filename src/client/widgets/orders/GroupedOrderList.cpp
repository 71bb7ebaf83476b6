/*
 * Sets up the rows around the orders of a grouped list: a title row above a group and a button row
 * below it. The list registers both row classes by kind and leaves the class of the order rows
 * open.
 */
#include "widgets/orders/GroupedOrderList.h"

#include "ui/WidgetTools.h"

namespace korvadia {

OverlayGroupedListHeaderItemRenderer::OverlayGroupedListHeaderItemRenderer()
    : AbstractItemRenderer(column({.padding = {scaled(30), 0, 0, 0}, .across = Align::center})) {
    _plate->set_background(ground("queue_title_bg"));
}

void OverlayGroupedListHeaderItemRenderer::show(const GroupTitleVo& group) {
    _title->set_text(group.title);
    // Only the plate goes; the row's own top padding remains as the gap between groups.
    setShown(*_plate, !group.title.empty());
}

OverlayGroupedListFooterItemRenderer::OverlayGroupedListFooterItemRenderer()
    : AbstractItemRenderer(column({.padding = {scaled(30), 0}, .across = Align::center})) {
    _button->set_width(scaled(KorvaButton::BIG_WIDTH));
    _button->on(TRIGGERED, this, [this] { onButtonTriggeredHandler(); });
}

GroupedOrderList::GroupedOrderList() {
    set_layout(column({.gap = scaled(12), .across = Align::stretch}));
    set_isSelectable(false);
    set_rowClass<OverlayGroupedListHeaderItemRenderer>(RowKind::header);
    set_rowClass<OverlayGroupedListFooterItemRenderer>(RowKind::footer);
}

}  // namespace korvadia
