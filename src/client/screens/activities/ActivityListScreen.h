#pragma once

#include "widgets/holder/ListScreen.h"

namespace korvadia {

// A tab whose rows come and go by themselves.
class ActivityListScreen : public ListScreen<> {
protected:
    explicit ActivityListScreen(std::string emptyText);

    // The list stays scrolled as it is.
    template <class Item>
    void showItems(const std::vector<Ref<Item>>& items) {
        replaceItems({items.begin(), items.end()});
    }

    Label* const _copyTextRenderer;

private:
    void replaceItems(const std::vector<Ref<Counted>>& items);
};

}  // namespace korvadia
