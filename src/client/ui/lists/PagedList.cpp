#include "ui/lists/PagedList.h"

#include "ui/lists/InfiniteListCollection.h"
#include "ui/text/Label.h"

namespace korvadia {

void PagedList::showFirstPage(const ListPage& page) {
    const auto pages = make<InfiniteListCollection>();
    pages->set_itemsPerPage(_itemsPerPage);
    if (!page.items.empty()) pages->addPage(page);  // none: nothing goes on, however long the whole list is
    set_dataProvider(pages);
    const auto own = get_selectedBaseItems();
    moveTo(page.sought ? page.sought.get() : own.empty() ? nullptr : own.front().get());
    raise(ITEMS_CHANGED);
}

void PagedList::showPage(const ListPage& page) {
    const auto pages = as<InfiniteListCollection>(get_dataProvider());
    if (!pages) return;
    pages->addPage(page);
    raise(ITEMS_CHANGED);
}

void PagedList::endPages(int total) {
    if (const auto pages = as<InfiniteListCollection>(get_dataProvider())) pages->endAt(total);
}

namespace {

void validateFromTop(DisplayObject* view) {
    if (!view) return;
    validateFromTop(view->get_parent());
    if (auto* const control = dynamic_cast<Control*>(view)) control->validate();
}

}  // namespace

void PagedList::moveTo(const Counted* item) {
    const int index = get_dataProvider()->getItemIndex(item);
    if (index < 0 || !get_stage()) return;
    validateFromTop(get_parent());  // a first page may come before the list has its height
    scrollToIndex(index, 0);
    if (const auto* const row = rowAt(index)) returnToPlace(index, (get_height() - row->get_height()) / 2);
}

}  // namespace korvadia
