#pragma once

#include <optional>

#include "controls/ListCollection.h"
#include "ui/lists/LoadingDirection.h"

namespace korvadia {

// The entry "More...", which stands for the pages before or after those that were read.
struct AbstractItemRendererLoadingVO : Counted {
    explicit AbstractItemRendererLoadingVO(LoadingDirection loadType) : loadType(loadType) {}
    LoadingDirection loadType;
};

// Some rows of a long list, as the server has sent them, with the offset of the first row and the length of the whole
// list.
struct ListPage {
    ListPage() = default;
    template <class T>
    ListPage(const std::vector<Ref<T>>& items, int offset, int total)
        : items(items.begin(), items.end()), offset(offset), total(total), isSame(areSame<T>) {}

    std::vector<Ref<Counted>> items;
    int offset = 0, total = 0;
    int span = 0;         // how many of the server's rows the page covers, if some of them can't be shown
    Ref<Counted> sought;  // in a first page: the item that was searched for
    SameItems isSame = areSame<Counted>;
};

// The items of a list that is read page by page, with an entry "More..." at each end where the list goes on. The first
// page may begin anywhere.
class InfiniteListCollection : public ListCollection {
public:
    static constexpr int ITEMS_PER_PAGE = 25;

    void set_itemsPerPage(int count) { _itemsPerPage = std::max(1, count); }
    void set_elementsTotal(int total) { _elementsTotal = total; }
    void set_entryOffset(int offset) { _entryOffset = _entryOffset.value_or(offset); }  // only the first call counts

    // The offset to ask the server for. It moves on when that page has been added.
    int askFor(LoadingDirection direction);
    int getPrevPageOffset() const { return std::max(0, _begin - _itemsPerPage); }
    int getNextPageOffset() const { return _end; }

    // Puts a later page where its offset belongs or, without an offset, at the end for which a page was last asked.
    // Pages and single items that the list has already are dropped.
    template <class T>
    void addItems(const std::vector<Ref<T>>& items, std::optional<int> offset = {}) {
        addPage({items.begin(), items.end()}, offset, areSame<T>);
    }
    void addPage(const ListPage& page);
    // `endAt` sets the length of the whole list. `standAs` replaces the items by those of the same pages, read again.
    void endAt(int total);
    void standAs(const InfiniteListCollection& pages);
    int get_begin() const { return _begin; }      // in the server's list
    std::vector<Ref<Counted>> get_items() const;  // without the entries "More..."

    // For an item that the server has deleted: the offsets of all later items move up.
    Ref<Counted> removeItemAt(int index) override;
    void removeAll() override;  // the next page counts as the first

    Signal<> prepending, prepended;  // before and after a page is put in front

private:
    using Items = std::vector<Ref<Counted>>;

    void addPage(Items items, std::optional<int> offset, SameItems isSame, int span = 0);
    std::optional<LoadingDirection> directionOf(std::optional<int> offset) const;
    bool isThere(const Counted& item, SameItems isSame) const;
    void showEntries();
    void showEntry(const Ref<Counted>& entry, bool isShown, int index);

    const Ref<Counted> _prevLoadingVO = make<AbstractItemRendererLoadingVO>(LoadingDirection::previous);
    const Ref<Counted> _nextLoadingVO = make<AbstractItemRendererLoadingVO>(LoadingDirection::next);
    std::optional<LoadingDirection> _loadingDirection;  // none: no page is awaited
    int _itemsPerPage = ITEMS_PER_PAGE;
    int _elementsTotal = 0;
    std::optional<int> _entryOffset;
    int _begin = 0, _end = 0;  // of what has come, in the server's list
    bool _hasBegun = false;
};

}  // namespace korvadia
