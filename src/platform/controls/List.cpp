/*
 * Connects rows to a collection: the collection's signals arrive here and become row changes of
 * the base class. refreshItems() does not swap the collection but edits the shown one step by
 * step, so rows found again nearby can keep their views, and then restores selection and scroll
 * place. A swap in set_dataProvider() starts again at the top with nothing selected.
 */
#include "controls/List.h"

#include <algorithm>

namespace korvadia {

void List::set_dataProvider(Ref<ListCollection> dataProvider) {
    if (_dataProvider == dataProvider) return;
    // Must come before the scrolling to the top, while the rows still stand where the player saw
    // them.
    noteWhatIsSeen();
    if (_dataProvider) {
        _dataProvider->itemAdded.remove(this, &List::onAdded);
        _dataProvider->itemRemoved.remove(this, &List::onRemoved);
        _dataProvider->itemReplaced.remove(this, &List::rowUpdated);
        _dataProvider->itemUpdated.remove(this, &List::rowUpdated);
        _dataProvider->reset.remove(this, &List::onReset);
    }
    _dataProvider = std::move(dataProvider);
    if (_dataProvider) {
        _dataProvider->itemAdded.add(this, &List::onAdded);
        _dataProvider->itemRemoved.add(this, &List::onRemoved);
        _dataProvider->itemReplaced.add(this, &List::rowUpdated);
        _dataProvider->itemUpdated.add(this, &List::rowUpdated);
        _dataProvider->reset.add(this, &List::onReset);
    }
    set_horizontalScrollPosition(0);
    set_verticalScrollPosition(0);
    invalidate(LAYOUT);
    onReset();
}

// Reading anew

void List::refreshItems(const Items& items, SameItems isSame) {
    if (!_dataProvider) return set_dataProvider(make<ListCollection>(items));
    const auto findAgain = [&](const Counted* old) {
        const auto found = std::ranges::find_if(items, [&](auto& now) { return old && isSame(*old, *now); });
        return found == items.end() ? -1 : static_cast<int>(found - items.begin());
    };
    const Ref<Counted> selected = get_selectedItem();
    int still = -1;
    double place = 0;
    // Looks for the first row in view whose item still exists. At the top no row is held, so new
    // first rows come into sight.
    for (int index = get_verticalScrollPosition() > 0 ? firstInView() : -1; still < 0 && rowAt(index); ++index) {
        still = findAgain(_dataProvider->peekItemAt(index).get());
        place = placeInView(index);
    }
    {
        // Keeps selectionChanged() quiet while the selected row may be removed and added again; a
        // real loss is reported at the end.
        const While refreshing(_isRefreshing);
        replaceItems(items, isSame);
        selectRow(findAgain(selected.get()));
    }
    if (still >= 0) returnToPlace(still, place);
    if (selected && get_selectedRow() < 0) selectionChanged();
}

// Before each step the rows above index are already final. From A B C to B D: A is removed, B
// updated, D added before C, and C cut from the end.
void List::replaceItems(const Items& items, SameItems isSame) {
    ListCollection& shown = *_dataProvider;
    const int count = static_cast<int>(items.size());
    for (int index = 0; index < count; ++index) {
        const int end = std::min(shown.get_length(), index + NEAR);
        int old = index;
        while (old < end && !isSame(*shown.peekItemAt(old), *items[index])) ++old;
        if (old == end) {
            shown.addItemAt(items[index], index);
            continue;
        }
        for (; old > index; --old) shown.removeItemAt(index);
        const Ref<Counted> before = shown.peekItemAt(index);
        if (before == items[index]) {
            // The same object may have changed inside, so its row is told to read it again.
            shown.updateItemAt(index);
        } else {
            itemRenewed(*before, *items[index]);
            shown.setItemAt(items[index], index);
        }
    }
    while (shown.get_length() > count) shown.removeItemAt(shown.get_length() - 1);
}

void List::selectionChanged() {
    if (!_isRefreshing) ListBase::selectionChanged();
}

void List::onReset() {
    rowsReplaced();
    selectRow(-1);
}

void List::set_rowFactory(Factory<ItemRenderer> factory) {
    if (change(_rowFactory, std::move(factory), DATA)) rowsReplaced();
}

Ref<Counted> List::get_selectedItem() const {
    return get_selectedRow() < 0 ? nullptr : _dataProvider->getItemAt(get_selectedRow());
}

}  // namespace korvadia
