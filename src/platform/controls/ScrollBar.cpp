/*
 * Shows which part of a content is in view, as a thumb along an optional track. `show` stores
 * where the view begins and how much it covers, both as fractions of the content, and `draw` turns
 * them into a place and a length. `draw` needs a thumb, so `initialize` makes one if none was set.
 */
#include "controls/ScrollBar.h"

#include <algorithm>

#include "controls/Layout.h"
#include "stage/Image.h"

namespace korvadia {

ScrollBar::ScrollBar(bool isVertical) : _isVertical(isVertical) { set_touchable(false); }

void ScrollBar::initialize() {
    if (_thumb) return;
    auto thumb = make<Quad>(6, 6, 0x1e1512);
    thumb->set_alpha(0.5);
    set_thumb(thumb);
}

void ScrollBar::setPart(Ref<DisplayObject>& part, Ref<DisplayObject> view) {
    if (part == view) return;
    if (part) part->removeFromParent(true);
    part = std::move(view);
    // The track goes to the bottom, the thumb on top of it.
    if (part) addChildAt(part, &part == &_track ? 0 : numChildren());
    invalidate(SKIN);
}

void ScrollBar::show(double begin, double part) {
    change(_begin, begin, LAYOUT);
    change(_part, part, LAYOUT);
}

// When the content is pulled beyond an end, the thumb gets shorter there.
void ScrollBar::draw() {
    const double breadth = _isVertical ? _thumb->get_width() : _thumb->get_height();
    takeSize(_isVertical ? breadth : 0, _isVertical ? 0 : breadth);
    const double room = _isVertical ? get_height() : get_width();
    const double length = std::min(room, std::max(_minThumbLength, room * _part));
    // `_begin` runs from 0 to 1 - `_part`. In a room of 200, a part of 0.25 gives a length of 50,
    // and a begin of 0.75 puts the thumb at 150, its end.
    const double at = _part < 1 ? (room - length) * _begin / (1 - _part) : 0;
    const double from = std::clamp(at, 0.0, std::max(0.0, room - _minThumbLength / 2));
    // Pulled to a begin of -0.1, that thumb would span -20 to 30 and is cut to 0 to 30. Half the
    // least length remains if the room allows it.
    const double to = std::clamp(at + length, std::min(room, _minThumbLength / 2), room);
    LayoutItem thumb(*_thumb);
    _isVertical ? thumb.fitHeight(to - from) : thumb.fitWidth(to - from);
    _thumb->place(_isVertical ? 0 : from, _isVertical ? from : 0);
    if (!_track) return;
    LayoutItem track(*_track);
    track.fitWidth(get_width());
    track.fitHeight(get_height());
}

}  // namespace korvadia
