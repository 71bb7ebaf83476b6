#pragma once

#include <utility>

#include "messages/NavigationObject.h"
#include "ui/lists/PagedList.h"

namespace korvadia {

// On the way back to a list: the pages that it had when the player left it for one of its items.
struct LeftList : NavigationTarget {
    static Ref<NavigationChain> wayBack(const NavigationPath& path, const PagedList& list) {
        const auto left = make<LeftList>();
        left->rows = list.get_dataProvider();
        return make<NavigationChain>(path, left);
    }
    // Gives the list its old pages. Call it before the list's Pager starts, which reads the pages again.
    static void reopen(PagedList& list, const NavigationChain& way) {
        const auto left = std::exchange(way.targetAs<LeftList>()->rows, nullptr);  // the next tab has other rows
        if (!left) return;
        list.set_dataProvider(left);
        list.raise(PagedList::ITEMS_CHANGED, false);
    }

    Ref<ListCollection> rows;
};

}  // namespace korvadia
