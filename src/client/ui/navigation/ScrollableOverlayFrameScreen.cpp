/*
 * Fills an overlay screen with one container that scrolls vertically, and can end the paper below
 * its content. Each time the container is measured, the lowest edge of its parts decides the
 * paper's height.
 */
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

ScrollableOverlayFrameScreen::ScrollableOverlayFrameScreen()
    : BaseOverlayFrameScreen(make<AnchorLayout>()), _scrollContainer(add<KorvaScrollContainer>()) {
    _scrollContainer->anchor().fill();
    _scrollContainer->set_horizontalScrollPolicy(Scroller::Policy::off);
    _scrollContainer->set_gradients(make<SimpleScrollerGradients>());
}

void ScrollableOverlayFrameScreen::fitPaper() {
    _scrollContainer->on(Scroller::MEASURED, this, [this] {
        // Parts that end at 200 and 700 give 700. Those outside the layout do not count, and with
        // nothing to measure the paper stays as it is.
        int bottom = 0;
        for (int i = 0; i < _scrollContainer->numChildren(); ++i) {
            const DisplayObject& part = *_scrollContainer->childAt(i);
            if (part.get_includeInLayout()) bottom = std::max(bottom, part.get_bottomEdgePosition());
        }
        if (bottom > 0) endPaperBelow(bottom);
    });
}

void ScrollableOverlayFrameScreen::set_isScrollingEnabled(bool isEnabled) {
    const auto policy = isEnabled ? Scroller::Policy::automatic : Scroller::Policy::off;
    _scrollContainer->set_horizontalScrollPolicy(policy);
    _scrollContainer->set_verticalScrollPolicy(policy);
}

EventSource& ScrollableOverlayFrameScreen::sourceOf(std::string_view type) {
    // Only these two events come from the container; all others keep the screen as their source.
    if (type == Scroller::SCROLL_START.name || type == Scroller::SCROLL_COMPLETE.name) return *_scrollContainer;
    return *this;
}

}  // namespace korvadia
