/*
 * Centres icon and text over a plate with anchors of its own, so the plate's edges don't move the
 * content.
 */
#include "ui/boxes/FrameWithIconAndText.h"

namespace korvadia {

FrameWithIconAndText::FrameWithIconAndText(int outsidePadding, int insidePadding) : LayoutGroup(make<AnchorLayout>()) {
    _frame->resize(1, 1);
    // left(0) has to follow fill(), which sets that side too.
    _frame->anchor().fill(scaled(outsidePadding)).left(0);
    auto* inside = add<LayoutGroup>(row({.padding = scaled(insidePadding)}));
    inside->anchor().center();
    _content = inside->add<IconWithText>();
    _content->set_gap(5);
}

}  // namespace korvadia
