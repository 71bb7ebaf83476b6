#pragma once

#include "controls/List.h"
#include "ui/lists/ListItems.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

class Label;

// The game's list: with gradients, items that can be ticked, and pages that come in front without a jump.
class BaseList : public List {
public:
    // Bubbles, when the player taps "More...": the offset of the page that he wants.
    static constexpr EventId<int> LOAD_NEW_LIST_ELEMENTS{"onLoadNextElements"};

    using List::List;

    void set_dataProvider(Ref<ListCollection> dataProvider) override;
    void set_touchable(bool touchable) override;  // and whether rows can be selected
    // Stands there while the list has items, but none; before they have come there is nothing.
    void set_emptyText(const std::string& text, const std::string& styleName = {});
    std::string get_emptyText() const;
    void set_gradients(Ref<ScrollerGradients> gradients) { ScrollerGradients::lay(gradients, *this, _gradients); }

    void updateListElements();  // every row reads its item again

    // Of all items that can be ticked.
    bool get_itemsAreSelected() const { return _itemsAreSelected; }
    void set_itemsAreSelected(bool areSelected);
    void set_itemsAreEditable(bool areEditable);
    std::vector<Ref<AbstractItemRendererVO>> get_selectedBaseItems() const;

protected:
    void draw() override;
    void itemRenewed(const Counted& old, Counted& now) override;

private:
    void setInAllItems(bool AbstractItemRendererVO::*flag, bool value);
    void onPrepending();
    void onPrepended();
    void placeEmptyText();

    Ref<ScrollerGradients> _gradients;
    Ref<Label> _emptyText;
    Ref<Counted> _topItem;  // while a page is put in front
    double _topItemInView = 0;
    bool _itemsAreSelected = false;
};

}  // namespace korvadia
