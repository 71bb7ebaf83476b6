/*
 * Arranges the children of a control and derives its size from them. A new layout, a changed
 * setting or a change among the children only marks the group as invalid, and draw() then does the
 * placing in one go. During that work _isPlacing is set, so that the moves and sizes it gives to
 * children do not invalidate the group again.
 */
#include "controls/LayoutGroup.h"

namespace korvadia {

LayoutGroup::LayoutGroup(Ref<Layout> layout, std::string styleName) : Control(std::move(styleName)) {
    // Goes through the setter so that the group also listens to its first layout.
    set_layout(std::move(layout));
}

void LayoutGroup::set_layout(Ref<Layout> layout) {
    if (_layout == layout) return;
    // The old layout may live on elsewhere, and its changes must no longer invalidate this group.
    if (_layout) _layout->changed.remove(this, &LayoutGroup::onLayoutChanged);
    _layout = std::move(layout);
    if (_layout) _layout->changed.add(this, &LayoutGroup::onLayoutChanged);
    invalidate(LAYOUT);
}

void LayoutGroup::set_background(Ref<DisplayObject> background) {
    if (_background == background) return;
    if (_background) _background->removeFromParent(true);
    _background = std::move(background);
    if (!_background) return;
    // Left out of the items, the background does not add to the size that it is meant to fill. As
    // child 0 it lies behind the others.
    _background->set_includeInLayout(false);
    addChildAt(_background, 0);
}

void LayoutGroup::onChildrenChanged() {
    if (!_isPlacing) invalidate(LAYOUT);
}

void LayoutGroup::childLayoutChanged(DisplayObject&) {
    if (!_isPlacing) invalidate(LAYOUT);
}

LayoutBounds LayoutGroup::get_bounds() const {
    return {get_givenWidth(), get_givenHeight(), get_minWidth(), get_minHeight(), get_maxWidth(), get_maxHeight()};
}

void LayoutGroup::draw() {
    if (isInvalid(LAYOUT | SIZE)) placeChildren();
}

void LayoutGroup::placeChildren() {
    const While placing(_isPlacing);
    const LayoutResult result = place();
    takeSize(result.width, result.height);
    // Comes last, because the size to fill is known only after takeSize().
    if (_background) LayoutItem(*_background).fit(get_width(), get_height());
}

LayoutResult LayoutGroup::place() {
    std::vector<DisplayObject*> views;
    views.reserve(ownChildren().size());
    for (auto& child : ownChildren())
        if (child->get_includeInLayout()) views.push_back(child.get());
    if (_layout) return _layout->layout({views}, get_bounds());

    LayoutResult result;
    // Without a layout the children stay where they are, and the group reaches to the furthest
    // right and bottom edges. Children at x 10 and 40 with widths 50 and 30 give a content width
    // of 70.
    for (auto* view : views) {
        const LayoutItem item(*view);
        result.contentWidth = std::max(result.contentWidth, view->get_x() + item.width());
        result.contentHeight = std::max(result.contentHeight, view->get_y() + item.height());
    }
    // A given width wins over the content; otherwise the content is kept between the least and
    // greatest width, so 70 becomes 100 if the least is 100.
    result.width = get_bounds().widthFor(result.contentWidth);
    result.height = get_bounds().heightFor(result.contentHeight);
    return result;
}

DisplayObject* LayoutGroup::hitTest(Point local, bool forTouch) {
    DisplayObject* const hit = Control::hitTest(local, forTouch);
    // A touch on an empty spot passes through to what lies behind, unless the group itself listens
    // for touches. Hits on children, and tests that are not for a touch, are returned unchanged.
    return hit == this && forTouch && !hasListener(TOUCH.name) ? nullptr : hit;
}

}  // namespace korvadia
