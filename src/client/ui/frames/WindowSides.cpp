/*
 * Builds two dimmed strips at the window's outer edges, each with a gold line on its inner side,
 * and sets their width at each drawing.
 */
#include "ui/frames/WindowSides.h"

#include "ui/Kit.h"

namespace korvadia {

static constexpr Color EDGE_GOLD = 0xE2B04A;

WindowSides::WindowSides() : _left(addSide()), _right(addSide()) {
    _left->anchor().left(0);
    _left->add<Quad>(scaled(2), 1, EDGE_GOLD)->anchor().top(0).bottom(0).right(0);
    _right->anchor().right(0);
    _right->add<Quad>(scaled(2), 1, EDGE_GOLD)->anchor().top(0).bottom(0).left(0);
}

LayoutGroup* WindowSides::addSide() {
    auto* const side = add<LayoutGroup>(make<AnchorLayout>());
    side->anchor().top(0).bottom(0);
    auto* const shade = side->add<Quad>(1, 1, 0x000000);
    shade->set_alpha(0.4);
    shade->anchor().fill();
    return side;
}

void WindowSides::draw() {
    // The group's x is minus the room beside the stage: -120.5 gives strips of 121, rounded up to
    // leave no slit. At 0 both are hidden.
    const double width = std::ceil(-get_x());
    for (auto* side : {_left, _right}) {
        side->set_visible(width > 0);
        side->set_width(width);
    }
    WindowGroup::draw();
}

}  // namespace korvadia
