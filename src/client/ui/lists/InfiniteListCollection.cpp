#include "ui/lists/InfiniteListCollection.h"

#include <cmath>

#include "core/Number.h"

namespace korvadia {

int InfiniteListCollection::offsetOf(int page) const {
    return boundedInt(_entryOffset.value_or(0) + double(page) * _itemsPerPage);
}

int InfiniteListCollection::askFor(LoadingDirection direction) {
    _loadingDirection = direction;
    return direction == LoadingDirection::previous ? getPrevPageOffset() : getNextPageOffset();
}

void InfiniteListCollection::addPage(const Items& items, std::optional<int> offset) {
    if (items.empty()) return;
    if (get_length() == 0)
        addFirstPage(items);
    else if (offset == getPrevPageOffset())
        addLaterPage(items, LoadingDirection::previous);
    else if (offset == getNextPageOffset())
        addLaterPage(items, LoadingDirection::next);
    else if (!offset && _loadingDirection)
        addLaterPage(items, *_loadingDirection);
}

void InfiniteListCollection::addFirstPage(const Items& items) {
    _firstPage = _lastPage = 0;
    numberPages();
    insert(items, 0);
    if (_prevLoadingVO->entryPageIndex > 1) addItemAt(_prevLoadingVO, 0);
    if (_nextLoadingVO->entryPageIndex < _nextLoadingVO->totalPages) addItem(_nextLoadingVO);
}

void InfiniteListCollection::addLaterPage(const Items& items, LoadingDirection direction) {
    const bool isInFront = direction == LoadingDirection::previous;
    const int entry = getItemIndex((isInFront ? _prevLoadingVO : _nextLoadingVO).get());
    if (entry < 0) return;
    _loadingDirection.reset();
    isInFront ? --_firstPage : ++_lastPage;
    numberPages();
    if (isInFront) prepending.dispatch();
    insert(items, entry + isInFront);
    if (getNextPageOffset() >= _elementsTotal) drop(_nextLoadingVO);
    if (getPrevPageOffset() < 0) drop(_prevLoadingVO);
    if (isInFront) prepended.dispatch();
}

void InfiniteListCollection::insert(const Items& items, int index) {
    for (auto& item : items) addItemAt(item, index++);
}

void InfiniteListCollection::numberPages() {
    const double entryPage = std::floor(double(_entryOffset.value_or(0)) / _itemsPerPage + 0.5) + 1;
    for (auto& entry : {_prevLoadingVO, _nextLoadingVO}) {
        entry->totalPages = boundedInt(std::ceil(double(_elementsTotal) / _itemsPerPage));
        entry->entryPageIndex = boundedInt(entryPage);
        entry->prevPageIndex = boundedInt(entryPage + _firstPage - 1);
        entry->nextPageIndex = boundedInt(entryPage + _lastPage + 1);
    }
}

// A list that has all but run out offers no more.
Ref<Counted> InfiniteListCollection::removeItemAt(int index) {
    auto item = ListCollection::removeItemAt(index);
    if (get_length() <= 2) removeLoadingVOs();
    return item;
}

void InfiniteListCollection::removeItem(const Counted* item) {
    ListCollection::removeItem(item);
    if (get_length() <= 2) removeLoadingVOs();
}

void InfiniteListCollection::removeLoadingVOs() {
    drop(_nextLoadingVO);
    drop(_prevLoadingVO);
}

void InfiniteListCollection::drop(const Entry& entry) {
    if (const int index = getItemIndex(entry.get()); index >= 0) ListCollection::removeItemAt(index);
}

}  // namespace korvadia
