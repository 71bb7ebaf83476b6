/*
 * Adds ticks and paging to the list. Ticks are flags in the items: they are written there, and
 * updateItemAt() then makes the rows read them. For a paged collection the list listens to the
 * signals around a page put in front, remembers the topmost item before and scrolls back to it
 * after.
 */
#include "ui/lists/BaseList.h"

#include "ui/Kit.h"
#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

void BaseList::set_dataProvider(Ref<ListCollection> dataProvider) {
    // The old collection may live on elsewhere, so this list has to stop listening to it.
    if (const auto old = as<InfiniteListCollection>(get_dataProvider())) {
        old->prepending.remove(this, &BaseList::onPrepending);
        old->prepended.remove(this, &BaseList::onPrepended);
    }
    if (const auto pages = as<InfiniteListCollection>(dataProvider)) {
        pages->prepending.add(this, &BaseList::onPrepending);
        pages->prepended.add(this, &BaseList::onPrepended);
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

void BaseList::set_itemsAreEditable(bool areEditable) {
    set_selectedIndex(-1);
    setInAllItems(&AbstractItemRendererVO::editable, areEditable);
}

void BaseList::setInAllItems(bool AbstractItemRendererVO::* flag, bool value) {
    for (int index = 0; index < countRows(); ++index) {
        const auto item = as<AbstractItemRendererVO>(get_dataProvider()->peekItemAt(index));
        if (!item) continue;
        (*item).*flag = value;
        get_dataProvider()->updateItemAt(index);
    }
}

// Asks the items, not the rows, so ticked items outside the view are found too, in list order.
std::vector<Ref<AbstractItemRendererVO>> BaseList::get_selectedBaseItems() const {
    std::vector<Ref<AbstractItemRendererVO>> ticked;
    for (int index = 0; index < countRows(); ++index)
        if (const auto item = as<AbstractItemRendererVO>(get_dataProvider()->peekItemAt(index)); item && item->selected)
            ticked.push_back(item);
    return ticked;
}

void BaseList::itemRenewed(const Counted& old, Counted& now) {
    const auto* const before = dynamic_cast<const AbstractItemRendererVO*>(&old);
    auto* const after = dynamic_cast<AbstractItemRendererVO*>(&now);
    if (!before || !after) return;
    // Ticks and check boxes outlast the renewal of an item; a flag that the new item sets itself
    // is kept as well.
    after->selected |= before->selected;
    after->editable |= before->editable;
}

// A page in front

void BaseList::onPrepending() {
    const int index = firstInView(1);  // the entry "More..." stays in front
    if (index < 0) return;
    _topItem = get_dataProvider()->peekItemAt(index);
    _topItemInView = placeInView(index);
}

void BaseList::onPrepended() {
    // The item is looked up again because its index has moved: with 25 new items in front, index 3
    // becomes 28, or 27 if "More..." has gone.
    const int index = get_dataProvider()->getItemIndex(std::exchange(_topItem, nullptr).get());
    if (index >= 0) returnToPlace(index, _topItemInView);
}

}  // namespace korvadia
