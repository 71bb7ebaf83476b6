/*
 * Places views one after another in a row or a column and fits their sizes along and across it.
 * layout() builds a Pass, which measures the items widths first, and then places them by the
 * measured lengths. For a virtual list the views are a slice beginning at items.first, so their
 * lengths go into _sizes, and positions and total length are read back from there. The methods
 * that measure or scroll a virtual list use the same _sizes without a view, so it has to follow
 * the data through itemsChanged().
 */
#include "controls/LinearLayout.h"

#include <algorithm>
#include <cmath>

#include "controls/ListBase.h"

namespace korvadia {

// Rows and columns differ only in what "along" and "across" mean.
struct LinearLayout::Pass {
    const Style& style;
    const bool isRow;
    std::vector<LayoutItem> items;
    // One entry per item, in the same order. layout() sums and places by these, so a fit along the
    // layout has to store its result here.
    std::vector<double> lengths;
    // what the items may take together where the group's height is limited, without gaps and paddings
    double most = INFINITY;

    double along(const LayoutItem& item) const { return isRow ? item.width() : item.height(); }
    double across(const LayoutItem& item) const { return isRow ? item.height() : item.width(); }
    void fitAlong(LayoutItem& item, std::optional<double> size) { isRow ? item.fitWidth(size) : item.fitHeight(size); }
    void fitAcross(LayoutItem& item, std::optional<double> size) { isRow ? item.fitHeight(size) : item.fitWidth(size); }
    std::optional<double> percentAlong(const LayoutItem& item) const { return percent(item, isRow); }
    std::optional<double> percentAcross(const LayoutItem& item) const { return percent(item, !isRow); }
    static std::optional<double> percent(const LayoutItem& item, bool isWidth) {
        const auto* data = item.data();
        if (!data) return std::nullopt;
        return isWidth ? data->get_percentWidth() : data->get_percentHeight();
    }

    // Fits the items into this length, without gaps and paddings. NOT_SET: each item keeps its own length.
    void fitLengths(double room) {
        if (style.isDistributed && !items.empty()) return distribute(room);
        double shares = 0, taken = 0;
        for (std::size_t i = 0; i < items.size(); ++i) {
            const auto share = std::isnan(room) ? std::nullopt : percentAlong(items[i]);
            if (share) {
                shares += *share;
                continue;
            }
            taken += lengths[i] = ownLength(items[i]);
        }
        if (most < INFINITY) limitLists(taken - most);
        if (shares == 0) return;
        // Percentages share what the other items leave. With 300 of room and 100 taken, 50 and 50
        // get 100 each; 100 and 100 are scaled down to 100 each; a single 50 gets 100 and leaves
        // 100 free.
        const double unit = std::max(0.0, room - taken) / std::max(100.0, shares);
        for (std::size_t i = 0; i < items.size(); ++i)
            if (const auto share = percentAlong(items[i])) fitAlong(items[i], lengths[i] = *share * unit);
    }

    // The length that an item wants. A list is not asked to grow for that: it would make more rows, and forget where it
    // was scrolled to.
    double ownLength(LayoutItem& item) {
        // The list tells its full height without being resized: 300 high with 200 left to scroll,
        // it wants 500, or its maximum if that is less.
        if (const auto* const list = freeList(item); list && list->get_maxVerticalScrollPosition() > 0)
            return std::min(item.height() + list->get_maxVerticalScrollPosition(), list->get_maxHeight());
        fitAlong(item, std::nullopt);
        return along(item);
    }
    const ListBase* freeList(const LayoutItem& item) const {
        const auto* const list = most < INFINITY ? dynamic_cast<const ListBase*>(&item.view) : nullptr;
        return list && std::isnan(list->get_explicitHeight()) ? list : nullptr;
    }
    // Takes the excess from the lists in order, the first giving up all it has before the next is
    // touched: an excess of 150 turns lists of 100 and 200 into 0 and 150. With a negative excess
    // they keep the length they want.
    void limitLists(double excess) {
        for (std::size_t i = 0; i < items.size(); ++i) {
            if (!freeList(items[i])) continue;
            const double own = lengths[i];
            lengths[i] = std::clamp(own - excess, 0.0, own);
            excess -= own - lengths[i];
            fitAlong(items[i], lengths[i] < own ? std::optional(lengths[i]) : std::nullopt);
        }
    }

    // A given room of 300 makes three items 100 each. Without one the largest decides: 40, 70 and
    // 55 all become 70.
    void distribute(double room) {
        double each = room / items.size();
        if (std::isnan(room)) {
            each = 0;
            for (auto& item : items) {
                fitAlong(item, std::nullopt);
                each = std::max(each, along(item));
            }
        }
        for (std::size_t i = 0; i < items.size(); ++i) fitAlong(items[i], lengths[i] = each);
    }

    // Gives back the room across, which is the largest item's when none is given.
    double fitBreadths(double room, double least, double most) {
        const bool isOpen = std::isnan(room);
        if (isOpen) {
            room = 0;
            for (auto& item : items) {
                fitAcross(item, std::nullopt);
                room = std::max(room, across(item));
            }
            room = LayoutBounds::fitted(NOT_SET, room, least, most);
        }
        // A percentage goes before stretching and counts at most 100. With open room the other
        // items have their own breadth from the loop above, so they are fitted here only when the
        // room was given.
        for (auto& item : items) {
            const auto share = percentAcross(item);
            if (share)
                fitAcross(item, room * std::min(100.0, *share) / 100);
            else if (style.across == Align::stretch)
                fitAcross(item, room);
            else if (!isOpen)
                fitAcross(item, std::nullopt);
        }
        return room;
    }
};

void LinearLayout::set_style(const Style& style) {
    if (_style == style) return;
    _style = style;
    changed.dispatch();
}

void LinearLayout::set_gap(double gap) {
    Style style = _style;
    style.gap = gap;
    set_style(style);
}

void LinearLayout::set_padding(const Insets& padding) {
    Style style = _style;
    style.padding = padding;
    set_style(style);
}

LayoutResult LinearLayout::layout(const LayoutItems& items, const LayoutBounds& bounds) {
    Pass pass{_style, _isRow, {}, std::vector<double>(items.views.size())};
    pass.items.reserve(items.views.size());
    for (auto* view : items.views) pass.items.emplace_back(*view);

    const Insets& pad = _style.padding;
    const double padAcross = _isRow ? pad.top + pad.bottom : pad.left + pad.right;
    const double padBefore = _isRow ? pad.left : pad.top, padAfter = _isRow ? pad.right : pad.bottom;
    const double wanted = _isRow ? bounds.width : bounds.height;
    // Counts the gaps of the whole list, not just those between the views at hand. For no items
    // this asks for gapsBefore(-1), which is 0.
    const double gaps = gapsBefore(items.count - 1);

    // Lists are shortened only in a plain column whose height is open. If maxHeight is infinite,
    // most is too, and freeList() finds none.
    if (!_isRow && !_isVirtual && std::isnan(wanted)) pass.most = bounds.maxHeight - padBefore - padAfter - gaps;

    const auto fitLengths = [&] { pass.fitLengths(_isVirtual ? NOT_SET : wanted - padBefore - padAfter - gaps); };
    const auto fitBreadths = [&] {
        return padAcross + pass.fitBreadths((_isRow ? bounds.height : bounds.width) - padAcross,
                                            (_isRow ? bounds.minHeight : bounds.minWidth) - padAcross,
                                            (_isRow ? bounds.maxHeight : bounds.maxWidth) - padAcross);
    };
    // Widths first: the height of a text depends on its width.
    if (_isRow) fitLengths();
    const double breadth = fitBreadths();
    if (!_isRow) fitLengths();

    double content = padBefore + padAfter + gaps;
    if (_isVirtual) {
        // The measured lengths must be stored before lengthOf() and positionOf() read them, else
        // size and places would come from the former values.
        for (std::size_t i = 0; i < pass.items.size(); ++i) _sizes.set(items.first + i, pass.lengths[i]);
        content = lengthOf(items.count);
    } else {
        for (const double length : pass.lengths) content += length;
    }
    const double length = _isRow ? bounds.widthFor(content) : bounds.heightFor(content);

    double at = _isVirtual ? positionOf(items.first) : padBefore;
    // Content longer than the group is not aligned: it starts at the padding and runs over the
    // end.
    if (content < length) at += alignedBy(_style.along, length - content);
    for (std::size_t i = 0; i < pass.items.size(); ++i) {
        const double spare = breadth - padAcross - pass.across(pass.items[i]);
        const double side = (_isRow ? pad.top : pad.left) + alignedBy(_style.across, spare);
        pass.items[i].view.place(_isRow ? at : side, _isRow ? side : at);
        // The difference is the gap behind this item. With firstGap 20 and gap 10 it is 20 after
        // item 0, and 30 - 20 = 10 after item 1. Counting from items.first keeps firstGap out of a
        // slice that begins further down.
        at += pass.lengths[i] + gapsBefore(items.first + int(i) + 1) - gapsBefore(items.first + int(i));
    }
    return _isRow ? LayoutResult{content, breadth, length, breadth} : LayoutResult{breadth, content, breadth, length};
}

void LinearLayout::set_typicalItem(Point size) {
    _typicalItem = size;
    _sizes.set_typical(_isRow ? size.x : size.y);
}

double LinearLayout::gapsBefore(int index) const {
    return index < 1 ? 0 : _style.firstGap.value_or(_style.gap) + (index - 1) * _style.gap;
}

double LinearLayout::positionOf(int index) const {
    return (_isRow ? _style.padding.left : _style.padding.top) + _sizes.before(index) + gapsBefore(index);
}

double LinearLayout::lengthOf(int count) const {
    const Insets& pad = _style.padding;
    return (_isRow ? pad.left + pad.right : pad.top + pad.bottom) + _sizes.before(count) + gapsBefore(count - 1);
}

// No view is measured here: the length comes from _sizes and the breadth from the typical item, so
// set_typicalItem() has to come first.
LayoutResult LinearLayout::measure(int count, const LayoutBounds& bounds) {
    const Insets& pad = _style.padding;
    LayoutResult result;
    result.contentWidth = _isRow ? lengthOf(count) : pad.left + pad.right + _typicalItem.x;
    result.contentHeight = _isRow ? pad.top + pad.bottom + _typicalItem.y : lengthOf(count);
    result.width = bounds.widthFor(result.contentWidth);
    result.height = bounds.heightFor(result.contentHeight);
    return result;
}

// Two binary searches, which work because positions do not fall as the index rises. With rows of
// 100, no gaps or padding, and a view from 150 to 350, row 1 is the first to end after 150 and row
// 4 the first to begin at 350 or later, so {1, 4} means rows 1 to 3.
IndexRange LinearLayout::visibleIndices(int count, const Rect& view) const {
    if (!_isVirtual) return {0, count};
    const double from = _isRow ? view.x : view.y, to = from + (_isRow ? view.width : view.height);
    const auto firstBeyond = [&](auto&& isBeyond) {
        int begin = 0, end = count;
        while (begin < end) {
            const int middle = (begin + end) / 2;
            if (isBeyond(middle))
                end = middle;
            else
                begin = middle + 1;
        }
        return begin;
    };
    const int begin = firstBeyond([&](int index) { return positionOf(index) + _sizes.of(index) > from; });
    const int end = firstBeyond([&](int index) { return positionOf(index) >= to; });
    return {begin, std::max(begin, end)};
}

// The shortest move that shows the row. A view of 300 at 0 goes to 150 for a row from 400 to 450.
// For a row longer than the view, from 400 to 800, the outer min wins and its beginning is shown.
Point LinearLayout::scrollPositionFor(int index, int, const Rect& view) const {
    const double begin = positionOf(index), end = begin + _sizes.of(index);
    double at = _isRow ? view.x : view.y;
    at = std::min(begin, std::max(at, end - (_isRow ? view.width : view.height)));
    return _isRow ? Point{at, view.y} : Point{view.x, at};
}

Ref<LinearLayout> row(const LinearLayout::Style& style) { return make<LinearLayout>(true, style); }
Ref<LinearLayout> column(const LinearLayout::Style& style) { return make<LinearLayout>(false, style); }
Ref<LinearLayout> row(double gap) { return row(LinearLayout::Style{.gap = gap}); }
Ref<LinearLayout> column(double gap) { return column(LinearLayout::Style{.gap = gap}); }

}  // namespace korvadia
