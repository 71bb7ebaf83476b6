#pragma once

#include <functional>

#include "core/Timer.h"
#include "widgets/holder/ListScreen.h"

namespace korvadia {

class Touches;

// A tab whose rows come and go by themselves.
class ActivityListScreen : public ListScreen<> {
protected:
    explicit ActivityListScreen(std::string emptyText);

    // The list stays scrolled as it is. `isSame` says whether two records are about one thing.
    template <class Item, class IsSame>
    void showItems(const std::vector<Ref<Item>>& items, IsSame isSame) {
        const ListCollection& shown = *_list->get_dataProvider();
        bool haveMoved = shown.get_length() > int(items.size());
        for (int index = 0; index < shown.get_length() && !haveMoved; ++index)
            haveMoved = !std::invoke(isSame, *as<Item>(shown.getItemAt(index)), *items[index]);
        replaceItems({items.begin(), items.end()}, haveMoved);
    }
    template <class Item>
    void showItems(const std::vector<Ref<Item>>& items) {  // for rows without a button
        replaceItems({items.begin(), items.end()}, false);
    }

    // False: the rows have moved under the finger, which may have aimed at another.
    bool isTapMeant() const { return !_haveRowsMoved; }

    Label* const _copyTextRenderer;

private:
    static constexpr int SETTLING_TIME = 500;  // ms in which a finger may still aim at what was there before

    void replaceItems(const std::vector<Ref<Counted>>& items, bool haveMoved);
    void onListTouched(const Touches& touches);

    bool _haveRowsMoved = false;
    Timer _settling;
};

}  // namespace korvadia
