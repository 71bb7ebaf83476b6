#pragma once

#include "ui/lists/BaseList.h"
#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

// A list that is read page by page, with "More..." where it goes on. Its rows are `PagedRow`s, and a Pager fills it.
class PagedList : public BaseList {
public:
    // A page was added, or items were removed. True: what the player has ticked stays.
    static constexpr EventId<bool> ITEMS_CHANGED{"itemsChanged"};

    PagedList() { set_isSelectable(false); }

    void set_itemsPerPage(int count) { _itemsPerPage = count; }

    // Replaces the list. It opens at the item that was searched for, or at a selected one, such as the player's own.
    void showFirstPage(const ListPage& page);
    void showPage(const ListPage& page);
    // Begins to read all pages again, and gives the first offset to ask for. Each page then gives the next offset. When
    // all have arrived, they replace the old ones, and the list stays where the player has scrolled it.
    int beginAgain();
    std::optional<int> showAgain(const ListPage& page);
    // Replaces the items of all pages, which were read again, and the length of the whole list. The list stays where
    // the player has scrolled it.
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
