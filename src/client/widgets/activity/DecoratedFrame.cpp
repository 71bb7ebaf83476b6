/*
 * Lays out the visible buttons from top to bottom between two decorations, and does so again
 * whenever a button begins or ends a slide. Subclasses add their buttons through addButton(), and
 * the order of the calls is the order on the screen.
 */
#include "widgets/activity/DecoratedFrame.h"

#include "ui/WidgetTools.h"
#include "widgets/activity/ActivityButtonUi.h"

namespace korvadia {

DecoratedFrame::DecoratedFrame(std::string_view side)
    : _side(side), _top(addDecoration("button_frame_deco_top")), _bottom(addDecoration("button_frame_deco_bottom")) {
    anchor().bottom(scaled(170));
    side == RIGHT ? anchor().right(0) : anchor().left(0);
    for (const auto moment : {ActivityButtonUi::ANIMATION_STARTED, ActivityButtonUi::ANIMATION_FINISHED})
        on(moment, this, [this] { invalidate(LAYOUT); });
}

DisplayObject* DecoratedFrame::addDecoration(const char* picture) {
    auto* const decoration = add<Container>();
    auto* const palmette = decoration->add<AssetLoadedImage>(picture);
    palmette->set_x(-scaled(16));
    // cut off at both ends: at the window's edge, and where the buttons' edges curve
    decoration->set_clip(Rect{0, 0, scaled(68), palmette->get_height()});
    decoration->set_touchable(false);
    // Mirrored around its origin, the decoration extends to the left, so draw() puts it at the
    // right end of the frame.
    if (_side == RIGHT) decoration->set_scaleX(-1);
    return decoration;
}

ActivityButtonUi* DecoratedFrame::addButton(std::string activityType) {
    auto* const button = _buttons.emplace_back(add<ActivityButtonUi>(_side));
    button->set_activityType(std::move(activityType));
    return button;
}

void DecoratedFrame::draw() {
    const double first = _top->get_height() - scaled(14);
    double y = first, width = 0;
    for (auto* button : _buttons) {
        // Hidden buttons count towards the width, which thus stays the same when they come and go.
        width = std::max(width, button->get_width());
        if (!button->get_visible()) continue;
        button->set_y(y);
        // Neighbours overlap by 10 scaled units: at a scale of 1, buttons 80 high stand 70 apart.
        y += button->get_height() - scaled(10);
    }
    const double edge = _side == RIGHT ? width : 0;
    _top->set_x(edge);
    _bottom->place(edge, y - scaled(10));
    takeSize(width, _bottom->get_y() + _bottom->get_height());
    // Only a visible button moves y on, so an unchanged y means there is none.
    set_visible(y > first);
}

}  // namespace korvadia
