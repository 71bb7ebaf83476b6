/*
 * Fills list rows with their items and keeps their marks, check boxes and "More..." displays in
 * step with them. PlainRow::draw() sets the order: read the item, show it, run the update hooks,
 * then lay out; the derived rows extend readItem() and draw() and call the base version inside. A
 * tick lives in the item's `selected` flag, and `_selected` is the row's copy of it. Both a tap on
 * the check box and a selection by the list end in MultiSelectRow::mark(), which writes the item
 * and tells the listeners.
 */
#include "ui/lists/AbstractItemRenderer.h"

#include "ui/Kit.h"
#include "ui/forms/FormCheck.h"
#include "ui/lists/BaseList.h"
#include "ui/lists/InfiniteListCollection.h"
#include "ui/lists/LoadingDisplay.h"

namespace korvadia {

void PlainRow::set_isSelected(bool isSelected) {
    // A repeated call with the same state must not overwrite a mark that came from the item.
    if (isSelected != _isSelected) _selected = isSelected;
    TapRow::set_isSelected(isSelected);
}

double PlainRow::getDefaultWidth() const { return _owner ? _owner->get_width() : get_width(); }
double PlainRow::getDefaultHeight() const { return std::trunc(100 * KorvaDeviceCapabilities::totalScale); }

void PlainRow::draw() {
    const bool hasNewItem = isInvalid(DATA) && _data;
    // readItem() can change `_selected` without invalidating SELECTED, so the old value is kept
    // for comparison.
    const bool wasSelected = _selected;
    if (hasNewItem) {
        readItem();
        const While placing(_isPlacing);
        showItem();
    }
    if (isInvalid(SELECTED) || _selected != wasSelected) updateSelection();
    if (isInvalid(INVALIDATION_FLAG_EDITABLE)) updateEditable();
    if (isInvalid(STATE)) updateState();
    if (!hasNewItem && !isInvalid(SIZE | LAYOUT)) return;
    const While placing(_isPlacing);
    updateLayout();
}

void PlainRow::readItem() {
    const auto* const marked = item<AbstractItemRendererVO>();
    _selected = _isSelected || (marked && marked->selected);
}

bool PlainRow::isAwaited() const {
    const auto* const waiting = item<ILoadingData>();
    if (!waiting || !waiting->isLoading) return false;
    // The returned item is not needed; the call is there to have a failed page asked for again.
    if (const auto* const list = dynamic_cast<List*>(_owner)) list->get_dataProvider()->getItemAt(get_index());
    return true;
}

void PlainRow::updateLayout() {
    if (_layout)
        placeChildren();
    else
        takeSize(getDefaultWidth(), getDefaultHeight());
}

// One of several

SingleSelectRow::SingleSelectRow(Ref<Layout> layout)
    : PlainRow(std::move(layout)), _highlight(add<AssetLoadedScale3Image>("list_gradient")) {
    _highlight->set_includeInLayout(false);
}

void SingleSelectRow::draw() {
    PlainRow::draw();
    const While placing(_isPlacing);
    _highlight->set_visible(isLit());
    _highlight->resize(get_width(), get_height());
}

// Several of several

MultiSelectRow::MultiSelectRow(Ref<Layout> layout) : SingleSelectRow(std::move(layout)), _checkbox(add<FormCheck>()) {
    _checkbox->anchor().left(scaled(PADDING_LEFT)).centerY();
    _checkbox->set_visible(false);
    _checkbox->set_includeInLayout(false);
    _checkbox->on(CHANGE, this, [this] { mark(_checkbox->get_isSelected()); });
}

void MultiSelectRow::set_isSelected(bool isSelected) {
    // Once the list has given the row another item that is not read yet, a change of selection no
    // longer concerns the item on show and must not be written to it.
    const bool isChange = isSelected != _isSelected && _data == _shownItem;
    SingleSelectRow::set_isSelected(isSelected);
    if (isChange && _isSelected == isSelected) mark(isSelected);
}

// Writes to the item on show, not to `_data`, which may already be the next one. The check box is
// set silently, as its CHANGE event would lead back here.
void MultiSelectRow::mark(bool isMarked) {
    const auto marked = as<AbstractItemRendererVO>(_shownItem);
    if (!marked) return;
    marked->selected = isMarked;
    change(_selected, isMarked, SELECTED);
    _checkbox->setSelectedWithoutChangeDispatchTo(isMarked);
    bubble(CHECKBOX_CHANGED, marked);
}

void MultiSelectRow::readItem() {
    // True if the row reads the same item once more, false if it has been given another.
    const bool isSameItem = std::exchange(_shownItem, _data) == _data;
    const auto* const marked = item<AbstractItemRendererVO>();
    _selected = marked ? marked->selected : _isSelected;
    set_isEditable(marked && marked->editable);
    _checkbox->set_visible(get_isEditable());
    _checkbox->set_includeInLayout(get_isEditable());
    // The flag of the item on show was changed from outside, for instance by
    // BaseList::set_itemsAreSelected(): the box is still clear, the item says true, so mark(true)
    // also sends CHECKBOX_CHANGED. For another item the box is just set, without an event.
    if (isSameItem && _checkbox->get_isSelected() != _selected) mark(_selected);
    _checkbox->setSelectedWithoutChangeDispatchTo(_selected);
}

void MultiSelectRow::draw() {
    SingleSelectRow::draw();
    if (!_layout)
        _checkbox->place(scaled(PADDING_LEFT), std::trunc((get_height() - LayoutItem(*_checkbox).height()) / 2));
}

// Pages

void PagedRow::readItem() {
    // Comes first because it makes the hidden parts visible again, the check box among them; the
    // readItem() below then decides whether this item shows the box.
    removeLoadingDisplay();
    MultiSelectRow::readItem();
    if (item<AbstractItemRendererLoadingVO>()) addLoadingDisplay();
}

void PagedRow::addLoadingDisplay() {
    _loadingDisplay = add(_loadingDisplayClass ? _loadingDisplayClass() : make<LoadingDisplay>());
    _loadingDisplay->set_includeInLayout(false);
    _loadingDisplay->set_loadType(item<AbstractItemRendererLoadingVO>()->loadType);
    _loadingDisplay->on(TRIGGERED, this, &PagedRow::onLoadingDisplayTriggered);
}

void PagedRow::removeLoadingDisplay() {
    if (!_loadingDisplay) return;
    std::exchange(_loadingDisplay, nullptr)->removeFromParent(true);
    for (auto& part : std::exchange(_hiddenParts, {})) part->set_visible(true);
}

// Hides the row's parts, also those that were shown again since the last call.
void PagedRow::hideParts() {
    for (auto& part : ownChildren()) {
        // Parts that are invisible for reasons of their own are not recorded, so
        // removeLoadingDisplay() won't bring them up.
        if (part == _loadingDisplay || !part->get_visible()) continue;
        part->set_visible(false);
        _hiddenParts.push_back(part);
    }
}

void PagedRow::draw() {
    MultiSelectRow::draw();
    if (!_loadingDisplay) return;
    const While placing(_isPlacing);
    hideParts();
    takeSize(get_width(), scaled(LoadingDisplay::HEIGHT));  // the hidden parts don't count
    _loadingDisplay->resize(get_width(), get_height());
}

void PagedRow::onLoadingDisplayTriggered() {
    const auto* const list = dynamic_cast<List*>(_owner);
    const auto pages = list ? as<InfiniteListCollection>(list->get_dataProvider()) : nullptr;
    const auto* const entry = item<AbstractItemRendererLoadingVO>();
    // askFor() also remembers the direction, so that a page that arrives without an offset is
    // added at the right end.
    if (pages && entry) bubble(BaseList::LOAD_NEW_LIST_ELEMENTS, pages->askFor(entry->loadType));
}

}  // namespace korvadia
