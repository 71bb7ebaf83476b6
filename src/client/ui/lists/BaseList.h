#pragma once

#include "ui/lists/GameList.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// The game's list. Its items can be ticked, and pages can be added in front without a jump.
class BaseList : public GameList<List> {
public:
    // The player has tapped "More...": carries the offset of the page that he wants, and bubbles.
    static constexpr EventId<int> LOAD_NEW_LIST_ELEMENTS{"onLoadNextElements"};

    using GameList::GameList;

    void set_dataProvider(Ref<ListCollection> dataProvider) override;
    void set_touchable(bool touchable) override;  // and whether rows can be selected
    void updateListElements();                    // every row reads its item again

    // Ticks all items that can be ticked, or none.
    void set_itemsAreSelected(bool areSelected) { setInAllItems(&AbstractItemRendererVO::selected, areSelected); }
    void set_itemsAreEditable(bool areEditable);
    std::vector<Ref<AbstractItemRendererVO>> get_selectedBaseItems() const;

protected:
    void itemRenewed(const Counted& old, Counted& now) override;

private:
    void setInAllItems(bool AbstractItemRendererVO::* flag, bool value);
    void onPrepending();
    void onPrepended();

    Ref<Counted> _topItem;  // while a page is put in front
    double _topItemInView = 0;
};

}  // namespace korvadia
