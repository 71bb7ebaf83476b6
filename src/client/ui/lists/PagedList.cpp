/*
 * Keeps the pages of a list in an InfiniteListCollection and tells listeners when its items
 * change. A first page makes a new collection, and a following page joins the one in use. Pages
 * that are read again gather in _again, unseen, until they cover what was there before, and then
 * take over in one step. Without such a collection the following and repeated pages are ignored.
 */
#include "ui/lists/PagedList.h"

#include "ui/text/Label.h"

namespace korvadia {

Ref<InfiniteListCollection> PagedList::collect(const ListPage& firstPage) const {
    const auto pages = make<InfiniteListCollection>();
    pages->set_itemsPerPage(_itemsPerPage);
    if (!firstPage.items.empty()) pages->addPage(firstPage);  // none: nothing goes on, however long the whole list is
    return pages;
}

void PagedList::showFirstPage(const ListPage& page) {
    set_dataProvider(collect(page));
    const auto own = get_selectedBaseItems();
    moveTo(page.sought ? page.sought.get() : own.empty() ? nullptr : own.front().get());
    raise(ITEMS_CHANGED, false);
}

void PagedList::showPage(const ListPage& page) {
    const auto pages = as<InfiniteListCollection>(get_dataProvider());
    if (!pages) return;
    pages->addPage(page);
    raise(ITEMS_CHANGED, true);
}

// Drops what an unfinished rereading has gathered, so that its pages do not mix with the new ones.
int PagedList::beginAgain() {
    _again = nullptr;
    const auto pages = as<InfiniteListCollection>(get_dataProvider());
    return pages ? pages->get_begin() : 0;
}

std::optional<int> PagedList::showAgain(const ListPage& page) {
    const auto pages = as<InfiniteListCollection>(get_dataProvider());
    if (!pages) return {};
    // The list has become shorter than the place where the old pages began, so this steps back a
    // page at a time: from offset 60 with 25 per page to 35, 10 and 0. At 0 an empty page is
    // accepted.
    const bool endsBefore = !_again && page.items.empty() && page.offset > 0;
    if (endsBefore) return std::max(0, page.offset - _itemsPerPage);
    _again ? _again->addPage(page) : void(_again = collect(page));
    const int next = _again->getNextPageOffset();
    // Goes on until the old pages are covered or the list ends. With a total of 60 and old pages
    // up to 75, a next offset of 50 is asked for and 75 is not. An empty page ends the reading
    // too, or the same offset could come back endlessly.
    if (!page.items.empty() && next < std::min(page.total, pages->getNextPageOffset())) return next;
    refreshItems(_again->get_items(), page.isSame);
    pages->standAs(*std::exchange(_again, nullptr));
    raise(ITEMS_CHANGED, true);
    return {};
}

void PagedList::endPages(int total) {
    if (const auto pages = as<InfiniteListCollection>(get_dataProvider())) pages->endAt(total);
}

namespace {

// Goes up to the root first and validates on the way back, so a parent has its size before its
// children are laid out.
void validateFromTop(DisplayObject* view) {
    if (!view) return;
    validateFromTop(view->get_parent());
    if (auto* const control = dynamic_cast<Control*>(view)) control->validate();
}

}  // namespace

void PagedList::moveTo(const Counted* item) {
    const int index = get_dataProvider()->getItemIndex(item);
    if (index < 0 || !get_stage()) return;
    validateFromTop(get_parent());  // a first page may arrive before the list has its height
    scrollToIndex(index, 0);
    // The height of the row is known only once scrolling has made it. In a list 400 high, a row of
    // 60 is put at (400 - 60) / 2 = 170.
    if (const auto* const row = rowAt(index)) returnToPlace(index, (get_height() - row->get_height()) / 2);
    const bool isAtEnd = get_verticalScrollPosition() >= get_maxVerticalScrollPosition();
    // so that the first row in view is whole
    if (const int first = firstInView(); first >= 0 && !isAtEnd) returnToPlace(first, 0);
}

}  // namespace korvadia
