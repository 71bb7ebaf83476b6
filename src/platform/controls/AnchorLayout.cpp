/*
 * Places views by anchors, which tie a view's sides or centre to the group or to another view, and
 * finds the group's size where none is given. One pass handles widths and a second one heights,
 * with the same code and a table of member pointers for the direction. A pass first solves each
 * item into edges that are still formulas of the group's size, then settles that size, and only
 * then places the views.
 */
#include "controls/AnchorLayout.h"

#include <algorithm>
#include <cmath>

#include "controls/Scroller.h"

namespace korvadia {

namespace {

// A position that depends on the group's size: fixed + share · size.
struct Edge {
    // An edge 20 before the group's end is {-20, 1}: in a group of 300 it lies at 280.
    double fixed = 0, share = 0;
    double at(double size) const { return fixed + share * size; }
    Edge operator+(double distance) const { return {fixed + distance, share}; }
    Edge operator+(Edge other) const { return {fixed + other.fixed, share + other.share}; }
    Edge operator-(Edge other) const { return {fixed - other.fixed, share - other.share}; }
    Edge half() const { return {fixed / 2, share / 2}; }
};

// The functions for one direction, so that the code for widths and heights is the same.
struct Direction {
    LayoutData::Side near, far, center;
    double (LayoutItem::*size)() const;
    void (LayoutItem::*fit)(std::optional<double>);
    double (DisplayObject::*get)() const;
    void (DisplayObject::*place)(double);
    std::optional<double> (LayoutData::*percent)() const;
    double (Scroller::*hidden)() const;
    double (Control::*wanted)() const;
    double (Control::*most)() const;
};
constexpr Direction ACROSS{LayoutData::LEFT,
                           LayoutData::RIGHT,
                           LayoutData::CENTER_X,
                           &LayoutItem::width,
                           &LayoutItem::fitWidth,
                           &DisplayObject::get_x,
                           &DisplayObject::set_x,
                           &LayoutData::get_percentWidth,
                           &Scroller::get_maxHorizontalScrollPosition,
                           &Control::get_explicitWidth,
                           &Control::get_maxWidth};
constexpr Direction DOWN{LayoutData::TOP,
                         LayoutData::BOTTOM,
                         LayoutData::CENTER_Y,
                         &LayoutItem::height,
                         &LayoutItem::fitHeight,
                         &DisplayObject::get_y,
                         &DisplayObject::set_y,
                         &LayoutData::get_percentHeight,
                         &Scroller::get_maxVerticalScrollPosition,
                         &Control::get_explicitHeight,
                         &Control::get_maxHeight};

// Serves for a single run, as the solved items stay marked as done. Items and direction are held
// by reference and must outlive it.
class AnchorPass {
public:
    AnchorPass(std::vector<LayoutItem>& items, const Direction& direction)
        : _items(items), _direction(direction), _placed(items.size()) {}

    // Places everything and gives back the group's size.
    double run(double wanted, double least, double most, double& content) {
        // NaN stands for a size that is still to be found.
        _isSizeKnown = !std::isnan(wanted);
        for (std::size_t i = 0; i < _items.size(); ++i) solve(i);
        // A maximum below the minimum gives way to it, as std::clamp requires ordered bounds: at
        // least 200 and at most 100 gives 200.
        const double size = _isSizeKnown ? wanted : std::clamp(smallest(), least, std::max(least, most));
        content = 0;
        for (std::size_t i = 0; i < _items.size(); ++i) {
            const Placed& placed = _placed[i];
            const double begin = placed.begin.at(size), end = placed.end.at(size);
            // Stretched items get their size only now that the group's is known. Edges that cross,
            // in a group too small for the offsets, give 0 instead of a negative size.
            if (placed.isStretched) (_items[i].*_direction.fit)(std::max(0.0, end - begin));
            (_items[i].view.*_direction.place)(begin);
            content = std::max(content, end);
        }
        return size;
    }

private:
    // The wanted size, own, stays 0 for a stretched item in a group of known size, where nothing
    // reads it.
    struct Placed {
        Edge begin, end;
        double own = 0;
        enum { OPEN, BUSY, DONE } state = OPEN;
        bool isStretched = false, hasNear = false, hasFar = false;
    };

    // Solves the items that this one is anchored to first, by recursion through anchored and find,
    // so the order of the views doesn't matter. An item that is busy or done returns at once,
    // which also ends a circle.
    void solve(std::size_t i) {
        Placed& placed = _placed[i];
        if (placed.state != Placed::OPEN) return;
        LayoutItem& item = _items[i];
        // the present place, which counts if views are anchored to each other in a circle
        placed.begin = placed.end = {(item.view.*_direction.get)()};
        placed.state = Placed::BUSY;

        const LayoutData* data = item.data();
        const auto near = data ? anchored(data->get(_direction.near), 1) : std::nullopt;
        const auto far = data ? anchored(data->get(_direction.far), -1) : std::nullopt;
        const auto center = data ? anchored(data->get(_direction.center), 0) : std::nullopt;
        const auto percent = data ? (data->*_direction.percent)() : std::nullopt;
        placed.hasNear = near.has_value();
        placed.hasFar = far.has_value();
        placed.isStretched = (near && far) || percent;
        // A stretched item is measured only if the group's size is open, since smallest() then
        // needs to know what it wants.
        if (!placed.isStretched || !_isSizeKnown) placed.own = ownSize(item, placed.isStretched);
        // A percentage becomes a share of the group: 50 is {0, 0.5}, which is 150 in a group of
        // 300.
        const Edge size = percent ? Edge{0, *percent / 100} : Edge{placed.own};
        // The near side goes before the far one, and both before the centre. With both sides tied
        // the edges come from them alone, and a percentage has no effect. Without any tie the item
        // begins where it is.
        if (near)
            placed.begin = *near;
        else if (far)
            placed.begin = *far - size;
        else if (center)
            placed.begin = *center - size.half();
        placed.end = near && far ? *far : placed.begin + size;
        placed.state = Placed::DONE;
    }

    // The size that an item wants. A scroller is not asked to grow for that: it would forget where it was scrolled to.
    double ownSize(LayoutItem& item, bool isStretched) const {
        if (const auto* const scroller = isStretched ? dynamic_cast<Scroller*>(&item.view) : nullptr) {
            const double seen = (item.*_direction.size)(), hidden = (scroller->*_direction.hidden)();
            const bool isFree = std::isnan((scroller->*_direction.wanted)());
            // A list that shows 200 and hides 300 wants 500, unless its maximum is lower.
            if (hidden > 0 && isFree) return std::min(seen + hidden, (scroller->*_direction.most)());
        }
        (item.*_direction.fit)(std::nullopt);
        return (item.*_direction.size)();
    }

    // The line to which an anchor ties the item's side. toward: 1 the near side, -1 the far one, 0 the centre.
    std::optional<Edge> anchored(const LayoutData::Anchor& anchor, int toward) {
        if (!anchor.offset) return std::nullopt;
        // Offsets point inwards from the side they belong to, so the far one is turned round.
        const double distance = toward < 0 ? -*anchor.offset : *anchor.offset;
        const DisplayObject* const to = anchor.to.get();
        // Without a view the group itself is meant: an offset of 10 at the far side gives {-10,
        // 1}.
        if (!to) return Edge{distance, toward > 0 ? 0 : toward < 0 ? 1 : 0.5};
        const Placed sibling = find(*to);
        // The near side is tied to the sibling's end, the far side to its beginning, so the offset
        // is the gap between neighbours: after a sibling that ends at 80, an offset of 10 begins
        // at 90.
        if (toward > 0) return sibling.end + distance;
        if (toward < 0) return sibling.begin + distance;
        return (sibling.begin + sibling.end).half() + distance;
    }

    // Finds the place of an anchor's view, also of one in another container.
    Placed find(const DisplayObject& view) {
        for (std::size_t i = 0; i < _items.size(); ++i)
            if (&_items[i].view == &view) {
                solve(i);
                return _placed[i];
            }
        // A view that isn't among the items counts with its present place and size, as edges that
        // don't depend on the group.
        Placed placed;
        placed.begin = {(view.*_direction.get)()};
        placed.end = placed.begin + (LayoutItem(const_cast<DisplayObject&>(view)).*_direction.size)();
        return placed;
    }

    // The smallest size of the group in which every item has its own size and keeps its anchors.
    double smallest() const {
        double size = 0;
        // Solves fixed + share · size ≥ needed for the size. An item 10 from both sides that wants
        // 100 has the room {-20, 1}, so the group needs 120. A room that doesn't grow with the
        // group asks for nothing.
        const auto atLeast = [&](Edge room, double needed) {
            if (room.share > 1e-9) size = std::max(size, (needed - room.fixed) / room.share);
        };
        for (const Placed& placed : _placed) {
            if (placed.hasNear && placed.hasFar) atLeast(placed.end - placed.begin, placed.own);
            // The item must not end behind the group: beginning at 10 with a size of 80, it leaves
            // {-90, 1}, which must not be negative, so the group needs 90.
            if (!placed.hasFar) atLeast(Edge{0, 1} - placed.end, 0);
            // Nor may it begin before 0: a centred item of 80 begins at {-40, 0.5}, so the group
            // needs 80.
            if (!placed.hasNear) atLeast(placed.begin, 0);
        }
        return size;
    }

    std::vector<LayoutItem>& _items;
    const Direction& _direction;
    // Must not grow after the constructor, as solve holds a reference into it while it recurses.
    std::vector<Placed> _placed;
    bool _isSizeKnown = false;
};

}  // namespace

LayoutResult AnchorLayout::layout(const LayoutItems& items, const LayoutBounds& bounds) {
    std::vector<LayoutItem> all;
    all.reserve(items.views.size());
    for (auto* view : items.views) all.emplace_back(*view);
    LayoutResult result;
    // Widths first: the height of a text depends on its width.
    result.width = AnchorPass(all, ACROSS).run(bounds.width, bounds.minWidth, bounds.maxWidth, result.contentWidth);
    result.height = AnchorPass(all, DOWN).run(bounds.height, bounds.minHeight, bounds.maxHeight, result.contentHeight);
    return result;
}

}  // namespace korvadia
