#include "ui/lists/BaseList.h"

#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

void BaseList::set_dataProvider(Ref<ListCollection> dataProvider) {
    if (const auto old = as<InfiniteListCollection>(get_dataProvider())) {
        old->prepending.remove(this, &BaseList::notePlace);
        old->prepended.remove(this, &BaseList::returnToPlace);
    }
    if (const auto pages = as<InfiniteListCollection>(dataProvider)) {
        pages->prepending.add(this, &BaseList::notePlace);
        pages->prepended.add(this, &BaseList::returnToPlace);
    }
    List::set_dataProvider(std::move(dataProvider));
}

void BaseList::set_touchable(bool touchable) {
    List::set_touchable(touchable);
    set_isSelectable(touchable);
}

void BaseList::updateListElements() {
    for (int index = 0; index < countRows(); ++index) get_dataProvider()->updateItemAt(index);
}

// Ticks

void BaseList::set_itemsAreSelected(bool areSelected) {
    _itemsAreSelected = areSelected;
    setInAllItems(&AbstractItemRendererVO::selected, areSelected);
}

void BaseList::set_itemsAreEditable(bool areEditable) {
    set_selectedIndex(-1);
    setInAllItems(&AbstractItemRendererVO::editable, areEditable);
}

void BaseList::setInAllItems(bool AbstractItemRendererVO::*flag, bool value) {
    for (int index = 0; index < countRows(); ++index) {
        const auto item = as<AbstractItemRendererVO>(get_dataProvider()->peekItemAt(index));
        if (!item) continue;
        (*item).*flag = value;
        get_dataProvider()->updateItemAt(index);
    }
}

std::vector<Ref<AbstractItemRendererVO>> BaseList::get_selectedBaseItems() const {
    std::vector<Ref<AbstractItemRendererVO>> ticked;
    for (int index = 0; index < countRows(); ++index)
        if (const auto item = as<AbstractItemRendererVO>(get_dataProvider()->peekItemAt(index)); item && item->selected)
            ticked.push_back(item);
    return ticked;
}

// Keeping the place

void BaseList::notePlace() {
    if (!get_stage()) return;
    validate();
    const int first = get_layout()->visibleIndices(countRows(), get_view()).begin;
    const int index = std::max(1, first);  // the entry "More..." stays in front
    if (index >= countRows()) return;
    _topItem = get_dataProvider()->peekItemAt(index);
    _topItemInView = topOf(index) - get_view().y;
}

// The rows that come into view may be of another height than was estimated.
void BaseList::returnToPlace() {
    const int index = get_dataProvider()->getItemIndex(std::exchange(_topItem, nullptr).get());
    if (index < 0) return;
    for (int pass = 0; pass < 5; ++pass) {
        invalidate(LAYOUT);
        validate();
        const double by = topOf(index) - _topItemInView - get_view().y;
        if (by == 0) return;
        shiftContent(0, by);
    }
}

double BaseList::topOf(int index) const {
    if (const auto* const row = rowAt(index)) return row->get_y();
    return get_layout()->scrollPositionFor(index, countRows(), {0, INFINITY, 0, 0}).y;
}

}  // namespace korvadia
