#pragma once

#include "ui/lists/BaseList.h"
#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

// A list that comes page by page, with "More..." where it goes on. Its rows are `PagedRow`s, and a Pager fills it.
class PagedList : public BaseList {
public:
    // A page has come, or items have gone. True: what he has ticked stays.
    static constexpr EventId<bool> ITEMS_CHANGED{"itemsChanged"};

    PagedList() { set_isSelectable(false); }

    void set_itemsPerPage(int count) { _itemsPerPage = count; }

    // In place of what is there. It opens at the item that was sought, or at one that is selected: the player's own.
    void showFirstPage(const ListPage& page);
    void showPage(const ListPage& page);
    // All that have come are read once more, from this offset on. Each page gives the offset of the next, until they
    // take the place of the old ones. The player stays where he is.
    int beginAgain();
    std::optional<int> showAgain(const ListPage& page);
    // All pages that have come, as they are now, out of so many items: the player stays where he is.
    template <class T>
    void refreshPages(const std::vector<Ref<T>>& items, int total) {
        refresh(items);
        endPages(total);
    }
    template <class T>
    void remove(const std::vector<Ref<T>>& items) {  // the server has deleted them
        for (auto& item : items) get_dataProvider()->removeItem(item.get());
        raise(ITEMS_CHANGED, false);
    }

private:
    Ref<InfiniteListCollection> collect(const ListPage& firstPage) const;
    void endPages(int total);
    void moveTo(const Counted* item);

    int _itemsPerPage = 25;
    Ref<InfiniteListCollection> _again;
};

}  // namespace korvadia
