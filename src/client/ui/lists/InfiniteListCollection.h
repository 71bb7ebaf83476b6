#pragma once

#include <optional>

#include "controls/ListCollection.h"
#include "ui/lists/LoadingDirection.h"

namespace korvadia {

// Stands for the pages before or after those that have come.
struct AbstractItemRendererLoadingVO : Counted {
    explicit AbstractItemRendererLoadingVO(LoadingDirection loadType) : loadType(loadType) {}

    LoadingDirection loadType;
    int totalPages = 0;
    int entryPageIndex = 0;                    // pages count from 1
    int prevPageIndex = 0, nextPageIndex = 0;  // what a tap would bring
};

// The items of a list that comes page by page, with an entry "More..." at each end that goes on. Its owner sets the
// page size, the total and the first page's offset, and adds each page that comes.
class InfiniteListCollection : public ListCollection {
public:
    static constexpr int ITEMS_PER_PAGE = 25;

    void set_itemsPerPage(int count) { _itemsPerPage = std::max(1, count); }
    void set_elementsTotal(int total) { _elementsTotal = total; }
    void set_entryOffset(int offset) { _entryOffset = _entryOffset.value_or(offset); }  // only the first one counts

    // The offset to ask the server for. It moves on when its page has been added.
    int askFor(LoadingDirection direction);
    int getPrevPageOffset() const { return offsetOf(_firstPage - 1); }
    int getNextPageOffset() const { return offsetOf(_lastPage + 1); }

    // A later page goes where its offset belongs; without one, to the end that was asked for last. One that is there
    // already is dropped.
    template <class T>
    void addItems(const std::vector<Ref<T>>& items, std::optional<int> offset = {}) {
        addPage({items.begin(), items.end()}, offset);
    }

    Ref<Counted> removeItemAt(int index) override;
    void removeItem(const Counted* item) override;
    void removeLoadingVOs();

    Signal<> prepending, prepended;  // before and after a page is put in front

private:
    using Items = std::vector<Ref<Counted>>;
    using Entry = Ref<AbstractItemRendererLoadingVO>;

    void addPage(const Items& items, std::optional<int> offset);
    void addFirstPage(const Items& items);
    void addLaterPage(const Items& items, LoadingDirection direction);
    void insert(const Items& items, int index);
    void drop(const Entry& entry);
    void numberPages();
    int offsetOf(int page) const;

    Entry _prevLoadingVO = make<AbstractItemRendererLoadingVO>(LoadingDirection::previous);
    Entry _nextLoadingVO = make<AbstractItemRendererLoadingVO>(LoadingDirection::next);
    std::optional<LoadingDirection> _loadingDirection;  // none: no page is awaited
    std::optional<int> _entryOffset;
    int _itemsPerPage = ITEMS_PER_PAGE;
    int _elementsTotal = 0;
    int _firstPage = 0, _lastPage = 0;  // of those that have come, counted from the one that came first
};

}  // namespace korvadia
