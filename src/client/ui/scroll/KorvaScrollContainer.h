#pragma once

#include "controls/ScrollContainer.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

// A scroll area with a gradient at each edge beyond which there is more.
class KorvaScrollContainer : public ScrollContainer {
public:
    using ScrollContainer::ScrollContainer;

    void set_gradients(Ref<ScrollerGradients> gradients) { ScrollerGradients::lay(gradients, *this, _gradients); }

    // Scrolls until the child's right and lower edges, plus the offsets, lie at those of the view. SCROLL_COMPLETE
    // follows, at once if there is nothing to scroll.
    void scrollToChildPosition(DisplayObject& child, double hOffset = 0, double vOffset = 0, double seconds = 0.5);
    bool willScroll(double horizontalPosition, double verticalPosition) const;
    bool get_isLayouted() const { return get_content().get_height() > 0; }

private:
    Ref<ScrollerGradients> _gradients;
};

}  // namespace korvadia
