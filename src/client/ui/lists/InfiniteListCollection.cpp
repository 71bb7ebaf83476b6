/*
 * Keeps a window, from `_begin` to `_end`, of the rows that have been read from a longer server
 * list, and grows it at either end. askFor() names the offset to request, addPage() finds the end
 * where the answer belongs, moves that border and inserts the items, and showEntries() then adds
 * or removes the "More..." entries. The borders count the server's rows, so they can differ from
 * the number of items held.
 */
#include "ui/lists/InfiniteListCollection.h"

#include <algorithm>

#include "core/Number.h"

namespace korvadia {

int InfiniteListCollection::askFor(LoadingDirection direction) {
    _loadingDirection = direction;
    return direction == LoadingDirection::previous ? getPrevPageOffset() : getNextPageOffset();
}

void InfiniteListCollection::addPage(const ListPage& page) {
    _elementsTotal = page.total;
    if (!_hasBegun) _entryOffset = page.offset;
    addPage(page.items, page.offset, page.isSame, page.span);
}

void InfiniteListCollection::addPage(Items items, std::optional<int> offset, SameItems isSame, int span) {
    const bool isFirst = !std::exchange(_hasBegun, true);
    // The first page sets both borders. An entry offset wins over the page's own, and a negative
    // one counts as 0.
    if (isFirst) _begin = _end = std::max(0, _entryOffset.value_or(offset.value_or(0)));
    const auto direction = isFirst ? LoadingDirection::next : directionOf(offset);
    if (!direction) return;
    _loadingDirection.reset();
    const bool isInFront = direction == LoadingDirection::previous;
    if (isInFront) {
        // With 25 per page, a window beginning at 40 moves to 15 and takes up to 25 items; one
        // beginning at 10 moves to 0 and keeps only the first 10.
        const int begin = getPrevPageOffset();
        // the first page began in the middle of this one
        items.resize(std::min<std::size_t>(items.size(), _begin - begin));
        _begin = begin;
        prepending.dispatch();
    } else {
        // Moves on by a full page even if fewer items came: 20 items at 25 per page still add 25.
        // The sum is made in double so that it can't overflow.
        _end = boundedInt(double(_end) + std::max({int(items.size()), _itemsPerPage, span}));
    }
    // New items go between the "More..." entries: behind the one at index 0, or before the one at
    // the end.
    int index = isInFront ? 1 : get_length() - contains(_nextLoadingVO.get());
    for (auto& item : items)
        if (!isThere(*item, isSame)) addItemAt(std::move(item), index++);
    showEntries();
    if (isInFront) prepended.dispatch();
}

void InfiniteListCollection::endAt(int total) {
    _hasBegun = true;
    _begin = 0;
    _end = get_length() - contains(_nextLoadingVO.get());
    _elementsTotal = total;
    showEntries();
}

void InfiniteListCollection::standAs(const InfiniteListCollection& pages) {
    _begin = pages._begin;
    _end = pages._end;
    _elementsTotal = pages._elementsTotal;
    showEntries();
}

std::vector<Ref<Counted>> InfiniteListCollection::get_items() const {
    std::vector<Ref<Counted>> items;
    for (int index = 0; index < get_length(); ++index) items.push_back(peekItemAt(index));
    std::erase_if(items, [](auto& item) { return as<AbstractItemRendererLoadingVO>(item); });
    return items;
}

// For a window from 50 to 75 and 25 per page, offset 75 is next and 25 is previous. Any other
// offset gives none, and the page is dropped; without an offset the last request decides.
std::optional<LoadingDirection> InfiniteListCollection::directionOf(std::optional<int> offset) const {
    if (offset == getNextPageOffset()) return LoadingDirection::next;
    if (_begin > 0 && offset == getPrevPageOffset()) return LoadingDirection::previous;
    return offset ? std::nullopt : _loadingDirection;
}

bool InfiniteListCollection::isThere(const Counted& item, SameItems isSame) const {
    for (int index = 0; index < get_length(); ++index)
        if (isSame(*peekItemAt(index), item)) return true;
    return false;
}

void InfiniteListCollection::showEntries() {
    showEntry(_prevLoadingVO, _begin > 0, 0);
    showEntry(_nextLoadingVO, _end < _elementsTotal, get_length());
}

void InfiniteListCollection::showEntry(const Ref<Counted>& entry, bool isShown, int index) {
    const int at = getItemIndex(entry.get());
    if (isShown && at < 0) addItemAt(entry, index);
    if (!isShown && at >= 0) ListCollection::removeItemAt(at);
}

Ref<Counted> InfiniteListCollection::removeItemAt(int index) {
    const bool isEntry = as<AbstractItemRendererLoadingVO>(peekItemAt(index)) != nullptr;
    // The server's list has become shorter too: a window of 0 to 25 out of 60 becomes 0 to 24 out
    // of 59, so the next page is asked for at 24.
    if (!isEntry) --_end, --_elementsTotal;
    return ListCollection::removeItemAt(index);
}

void InfiniteListCollection::removeAll() {
    _hasBegun = false;
    ListCollection::removeAll();
}

}  // namespace korvadia
