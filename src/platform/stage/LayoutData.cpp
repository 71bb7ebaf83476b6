/*
 * Stores how a view wants to be placed and carries each change up to its parent. LayoutData
 * dispatches its signal, the view that listens raises LAYOUT_DATA_CHANGE, and then the parent's
 * childLayoutChanged() runs. Setting an equal value ends before any of this.
 */
#include "stage/LayoutData.h"

#include "stage/Container.h"

namespace korvadia {

WeakView::WeakView(DisplayObject* view) {
    if (!view) return;
    // A reference into the view: a Life made here is found again by later WeakViews, and they all
    // turn null together.
    auto& life = view->_life.life;
    if (!life) life = make<Life>();
    life->view = view;
    _life = life;
}

DisplayObject* WeakView::get() const { return _life ? _life->view : nullptr; }

LayoutData& LayoutData::set(Side side, std::optional<double> offset, DisplayObject* to) {
    Anchor anchor{offset, to};
    if (_anchors[side] == anchor) return *this;
    _anchors[side] = std::move(anchor);
    changed.dispatch();
    return *this;
}

LayoutData& LayoutData::set(std::optional<double>& percent, std::optional<double> value) {
    if (percent == value) return *this;
    percent = value;
    changed.dispatch();
    return *this;
}

void DisplayObject::set_layoutData(Ref<LayoutData> data) {
    if (_layoutData == data) return;
    // Without this, changes in the old data would still reach this view.
    if (_layoutData) _layoutData->changed.remove(this, &DisplayObject::layoutDataChanged);
    _layoutData = std::move(data);
    if (_layoutData) _layoutData->changed.add(this, &DisplayObject::layoutDataChanged);
    layoutDataChanged();
}

LayoutData& DisplayObject::anchor() {
    if (!_layoutData) set_layoutData(make<LayoutData>());
    return *_layoutData;
}

void DisplayObject::set_includeInLayout(bool include) {
    if (_includeInLayout == include) return;
    _includeInLayout = include;
    layoutDataChanged();
}

void DisplayObject::layoutDataChanged() {
    raise(LAYOUT_DATA_CHANGE);
    layoutChanged();
}

void DisplayObject::layoutChanged() {
    if (_parent) _parent->childLayoutChanged(*this);
}

}  // namespace korvadia
