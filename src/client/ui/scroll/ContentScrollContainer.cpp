/*
 * Builds a scroll area without horizontal scrolling and lays shades and lines over its edges. The
 * setters for top and bottom only note what is wanted, and draw() applies it; the left and right
 * shades switch at once. Both ways of scrolling to the end validate first, so that they work with
 * the current extent of the content.
 */
#include "ui/scroll/ContentScrollContainer.h"

#include "ui/Kit.h"

namespace korvadia {

ContentScrollContainer::ContentScrollContainer(Ref<Layout> layout)
    : ScrollContainer(std::move(layout)),
      _topGradient(addOrnament(make<AssetLoadedImage>("subscreen_list_gradient_top"))),
      _bottomGradient(addOrnament(make<AssetLoadedImage>("subscreen_list_gradient_bottom"))),
      _leftGradient(addOrnament(make<AssetLoadedImage>("subscreen_list_gradient_left"))),
      _rightGradient(addOrnament(make<AssetLoadedImage>("subscreen_list_gradient_right"))),
      _topLine(addOrnament(make<AssetLoadedScale3Image>("subscreen_h_line"))),
      _bottomLine(addOrnament(make<AssetLoadedScale3Image>("subscreen_h_line"))) {
    set_horizontalScrollPolicy(Policy::off);
    set_isPaddingInside(true);
    set_showHorizontalGradients(false);
    _bottomLine->allow(Flaw::cut);
}

DisplayObject* ContentScrollContainer::addOrnament(Ref<DisplayObject> ornament) {
    // Lets touches through to the content beneath.
    ornament->set_touchable(false);
    addRawChild(ornament);
    return ornament.get();
}

void ContentScrollContainer::set_showVerticalGradients(bool shows) {
    set_showTopGradient(shows);
    set_showBottomGradient(shows);
}

void ContentScrollContainer::set_showHorizontalGradients(bool shows) {
    set_showLeftGradient(shows);
    set_showRightGradient(shows);
}

// Measures the children again, as a child that has only moved tells nobody.
void ContentScrollContainer::validate() {
    if (!get_layout()) get_content().invalidate(LAYOUT);
    get_content().validate();
    ScrollContainer::validate();
}

void ContentScrollContainer::draw() {
    ScrollContainer::draw();
    if (isInvalid(SIZE)) placeOrnaments();
    _topGradient->set_visible(_showsTop);
    _topLine->set_visible(_showsTop);
    // The shade has two switches, so it can also show without the line.
    _bottomGradient->set_visible(_showsBottom || _showsJustBottom);
    _bottomLine->set_visible(_showsBottom);
}

void ContentScrollContainer::placeOrnaments() {
    const double width = get_width(), height = get_height();
    for (auto* part : {_topGradient, _bottomGradient, _topLine, _bottomLine}) part->set_width(width);
    for (auto* gradient : {_leftGradient, _rightGradient}) gradient->set_height(height);
    _bottomGradient->set_y(std::ceil(height - _bottomGradient->get_height()));
    _rightGradient->set_x(std::trunc(width - _rightGradient->get_width()));
    // Only the line's last pixel lies inside: a height of 3 gives -2.
    _topLine->set_y(1 - _topLine->get_height());
    // Needs the shade's position from above, and puts the line just outside the lower edge.
    _bottomLine->set_y(_bottomGradient->get_bottomEdgePosition());
}

void ContentScrollContainer::scrollDownToTheMax(double seconds) {
    validate();
    // A maximum of 500 with a padding of 30 and a scaled 20 gives 450. A maximum of 40 would give
    // -10, and becomes 0.
    const double goal = std::max(0.0, get_maxVerticalScrollPosition() - get_padding().bottom - scaled(20));
    if (goal == get_verticalScrollPosition())
        raise(SCROLL_COMPLETE);
    else
        scrollToPosition(NOT_SET, goal, seconds);
}

void ContentScrollContainer::scrollCompletlyDown() {
    validate();
    set_verticalScrollPosition(get_maxVerticalScrollPosition());
}

}  // namespace korvadia
