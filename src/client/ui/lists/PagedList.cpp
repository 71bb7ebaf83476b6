#include "ui/lists/PagedList.h"

#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

void PagedList::showFirstPage(const ListPage& page) {
    const auto pages = make<InfiniteListCollection>();
    pages->set_itemsPerPage(_itemsPerPage);
    if (!page.items.empty()) pages->addPage(page);  // none: nothing goes on, however long the whole list is
    set_dataProvider(pages);
    showOwnRow();
    raise(ITEMS_CHANGED);
}

void PagedList::showPage(const ListPage& page) {
    const auto pages = as<InfiniteListCollection>(get_dataProvider());
    if (!pages) return;
    pages->addPage(page);
    raise(ITEMS_CHANGED);
}

void PagedList::offerFirstPage() {
    const auto pages = make<InfiniteListCollection>();
    pages->addItem(make<AbstractItemRendererLoadingVO>(LoadingDirection::next));
    set_dataProvider(pages);
}

void PagedList::showOwnRow() {
    const auto own = get_selectedBaseItems();
    if (own.empty() || !get_stage()) return;
    const int index = get_dataProvider()->getItemIndex(own.front().get());
    scrollToIndex(index, 0);
    if (const auto* const row = rowAt(index)) returnToPlace(index, (get_height() - row->get_height()) / 2);
}

}  // namespace korvadia
