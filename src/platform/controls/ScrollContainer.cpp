/*
 * Builds a scroller around one view port that holds its children, and finds the shortest scroll
 * that brings a child into view.
 */
#include "controls/ScrollContainer.h"

namespace korvadia {

ScrollContainer::ScrollContainer(Ref<Layout> layout, std::string styleName) : Scroller(std::move(styleName)) {
    auto content = make<ViewPort>(std::move(layout));
    _content = content.get();
    set_viewPort(std::move(content));
}

void ScrollContainer::removeChild(DisplayObject* child, bool dispose) {
    if (child && child->get_parent() == this)
        Container::removeChild(child, dispose);
    else
        _content->removeChild(child, dispose);
}

void ScrollContainer::scrollToChild(DisplayObject& child, std::optional<double> seconds) {
    validate();
    const Rect box = child.boundsIn(_content), view = get_view();
    // A view from 100 to 150 and a child from 160 to 180 give min(160, max(100, 130)) = 130.
    scrollToPosition(std::min(box.x, std::max(view.x, box.right() - view.width)),
                     std::min(box.y, std::max(view.y, box.bottom() - view.height)), seconds);
}

}  // namespace korvadia
