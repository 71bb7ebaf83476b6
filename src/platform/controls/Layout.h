#pragma once

#include <algorithm>
#include <limits>
#include <optional>
#include <span>

#include "controls/Control.h"

namespace korvadia {

enum class Align { start, center, end, stretch };

// How far an item moves when there is `room` more than it needs.
inline double alignedBy(Align align, double room) {
    return align == Align::center ? room / 2 : align == Align::end ? room : 0;
}

// A length in pixels, from any kind of number.
struct Length {
    constexpr Length() = default;
    template <class T>
        requires std::is_arithmetic_v<T>
    constexpr Length(T pixels) : pixels(static_cast<double>(pixels)) {}
    constexpr operator double() const { return pixels; }
    double pixels = 0;
};

// Room at the four sides.
struct Insets {
    double top = 0, right = 0, bottom = 0, left = 0;
    constexpr Insets() = default;
    template <class T>
        requires std::is_arithmetic_v<T>
    constexpr Insets(T all) : Insets(all, all) {}
    constexpr Insets(Length vertical, Length horizontal) : Insets(vertical, horizontal, vertical, horizontal) {}
    constexpr Insets(Length top, Length right, Length bottom, Length left)
        : top(top), right(right), bottom(bottom), left(left) {}
    bool operator==(const Insets&) const = default;
};

// The room that a group has for its items. NOT_SET: as much as the items need, between the least and the greatest size.
struct LayoutBounds {
    double width = NOT_SET, height = NOT_SET;
    double minWidth = 0, minHeight = 0;
    double maxWidth = std::numeric_limits<double>::infinity(), maxHeight = maxWidth;

    // The group's size if its content is so large.
    double widthFor(double content) const { return fitted(width, content, minWidth, maxWidth); }
    double heightFor(double content) const { return fitted(height, content, minHeight, maxHeight); }
    static double fitted(double wanted, double content, double least, double most) {
        return wanted == wanted ? wanted : std::max(least, std::min(most, content));
    }
};

// The result of a layout: how far the items reach, and the size that the group takes.
struct LayoutResult {
    double contentWidth = 0, contentHeight = 0;
    double width = 0, height = 0;
};

// The items of a pass, in display order. Of a long list only some exist, from `first` on.
struct LayoutItems {
    std::span<DisplayObject* const> views;
    int first = 0;
    int count = static_cast<int>(views.size());  // of all items, also those without a view
};

struct IndexRange {
    int begin = 0, end = 0;
    bool operator==(const IndexRange&) const = default;
};

// Places the items of a group. Nothing is rounded. In a long list, positions of items that were never in view are
// estimated from a typical item.
class Layout : public Counted, public Listener {
public:
    virtual LayoutResult layout(const LayoutItems& items, const LayoutBounds& bounds) = 0;

    Signal<> changed;  // a setting of the layout has changed

    virtual bool isHorizontal() const { return false; }    // whether more items make the group wider, not higher
    virtual bool stretchesItems() const { return false; }  // across

    // Only for lists. A virtual layout needs only the rows in view; for any other, the list makes all rows.
    virtual bool canBeVirtual() const { return false; }
    virtual void set_isVirtual(bool) {}
    virtual bool get_isVirtual() const { return false; }
    virtual Point get_typicalItem() const { return {}; }
    virtual void set_typicalItem(Point size) { (void)size; }
    virtual void itemsChanged(int index, int removed, int added) { (void)index, (void)removed, (void)added; }
    virtual LayoutResult measure(int count, const LayoutBounds& bounds) {
        (void)count, (void)bounds;
        return {};
    }
    virtual IndexRange visibleIndices(int count, const Rect& view) const {
        (void)view;
        return {0, count};
    }
    virtual bool needsLayoutOnScroll() const { return get_isVirtual(); }
    // The nearest scroll position at which this item is in view.
    virtual Point scrollPositionFor(int index, int count, const Rect& view) const {
        (void)index, (void)count;
        return {view.x, view.y};
    }
};

// A view in a layout, control or not. A control is brought up to date before its size is read.
class LayoutItem {
public:
    explicit LayoutItem(DisplayObject& view) : view(view), _control(dynamic_cast<Control*>(&view)) {}

    double width() const { return upToDate().get_width(); }
    double height() const { return upToDate().get_height(); }
    // Gives the view this size until the next layout. Empty: the view's own size.
    void fitWidth(std::optional<double> width);
    void fitHeight(std::optional<double> height);
    void fit(double width, double height) {  // also brings the view up to date
        fitWidth(width);
        fitHeight(height);
        upToDate();
    }
    const LayoutData* data() const { return view.get_layoutData().get(); }

    DisplayObject& view;

private:
    DisplayObject& upToDate() const {
        if (_control) _control->validate();
        return view;
    }
    Control* _control;
};

}  // namespace korvadia
