/*
 * Builds quads that fade away from one edge and shows each while content lies beyond its edge. lay
 * puts a set into a scroller and ties follow to its scrolling and measuring; follow copies the
 * scroller's size and decides for each edge, and the subclass turns the answer into visibility.
 */
#include "ui/scroll/ScrollerGradients.h"

#include "controls/Scroller.h"
#include "ui/Kit.h"

namespace korvadia {

Gradient::Gradient(double width, double height, double alpha, Color color, Edge edge) : Quad(width, height, color) {
    // Odd corners are on the right, and corners 2 and 3 are at the bottom. For BOTTOM, 2 and 3 get
    // the alpha while 0 and 1 get 0.
    for (int corner = 0; corner < 4; ++corner) {
        const bool isAtEdge = edge == (corner % 2 ? RIGHT : LEFT) || edge == (corner / 2 ? BOTTOM : TOP);
        set_cornerAlpha(corner, isAtEdge ? alpha : 0);
    }
    set_touchable(false);
}

ScrollerGradients::ScrollerGradients() : LayoutGroup(make<AnchorLayout>()) { set_touchable(false); }

void ScrollerGradients::lay(Ref<ScrollerGradients> gradients, Scroller& scroller, Ref<ScrollerGradients>& present) {
    // Laying the same set again would otherwise remove it just before it is added.
    if (gradients == present) return;
    if (present) present->removeFromParent(true);
    present = gradients;
    if (!gradients) return;
    scroller.addRawChild(gradients);
    const auto follow = [&self = *gradients, &scroller] { self.follow(scroller); };
    scroller.on(Scroller::SCROLL, gradients.get(), follow);
    scroller.on(Scroller::MEASURED, gradients.get(), follow);
    follow();
}

void ScrollerGradients::follow(const Scroller& scroller) {
    resize(scroller.get_width(), scroller.get_height());
    const bool scrollsDown = scroller.get_verticalScrollPolicy() != Scroller::Policy::off;
    const bool scrollsAcross = scroller.get_horizontalScrollPolicy() != Scroller::Policy::off;
    const double x = scroller.get_horizontalScrollPosition(), y = scroller.get_verticalScrollPosition();
    set_gradientVisible(Gradient::TOP, scrollsDown && y > 0);
    // With a maximum of 300, only the lower gradient shows at 0, both at 100 and only the upper at
    // 300.
    set_gradientVisible(Gradient::BOTTOM, scrollsDown && y < scroller.get_maxVerticalScrollPosition());
    set_gradientVisible(Gradient::LEFT, scrollsAcross && x > 0);
    set_gradientVisible(Gradient::RIGHT, scrollsAcross && x < scroller.get_maxHorizontalScrollPosition());
}

SimpleScrollerGradients::SimpleScrollerGradients() : SimpleScrollerGradients(scaled(40), 0.5, 0x9C6F2E) {}

SimpleScrollerGradients::SimpleScrollerGradients(int size, double alpha, Color color) {
    const auto addAt = [&](Gradient::Edge edge) -> LayoutData& {
        return add<Gradient>(size, size, alpha, color, edge)->anchor().fill();
    };
    // The calls must keep the order of the enum Edge, because childAt(edge) uses its value as the
    // child index. Clearing the side opposite the edge lets the gradient keep its own size in that
    // direction.
    addAt(Gradient::BOTTOM).top({});
    addAt(Gradient::LEFT).right({});
    addAt(Gradient::TOP).bottom({});
    addAt(Gradient::RIGHT).left({});
}

}  // namespace korvadia
