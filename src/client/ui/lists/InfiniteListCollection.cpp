#include "ui/lists/InfiniteListCollection.h"

#include <algorithm>

#include "core/Number.h"

namespace korvadia {

int InfiniteListCollection::askFor(LoadingDirection direction) const {
    return direction == LoadingDirection::previous ? getPrevPageOffset() : getNextPageOffset();
}

void InfiniteListCollection::addPage(ListPage page) {
    auto& items = page.items;
    _elementsTotal = page.total;
    if (!std::exchange(_hasBegun, true)) _begin = _end = page.offset = std::max(0, page.offset);
    const bool isInFront = page.offset != getNextPageOffset();
    if (isInFront) {
        if (_begin == 0 || page.offset != getPrevPageOffset()) return;
        const int begin = getPrevPageOffset();
        items.resize(std::min<std::size_t>(items.size(), _begin - begin));  // the first page began within this one
        _begin = begin;
        prepending.dispatch();
    } else {
        _end = boundedInt(double(_end) + std::max<std::size_t>(items.size(), _itemsPerPage));
    }
    int index = isInFront ? 1 : get_length() - contains(_nextLoadingVO.get());
    for (auto& item : items)
        if (!isThere(*item, page.isSame)) addItemAt(std::move(item), index++);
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
    if (!isEntry) --_end, --_elementsTotal;
    return ListCollection::removeItemAt(index);
}

void InfiniteListCollection::removeAll() {
    _hasBegun = false;
    ListCollection::removeAll();
}

}  // namespace korvadia
