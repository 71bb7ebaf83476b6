/*
 * Places items in a grid of equal tiles or in lines that break. For tiles, `measure` works out the
 * grid from the number of items and the room and keeps it in `_grid`; placing, finding visible
 * items and scrolling all read it, so they go by the last measured pass. The flowing layout keeps
 * nothing between passes: it first gathers the lines, then places their items once the width is
 * known.
 */
#include "controls/TileLayout.h"

#include <algorithm>
#include <cmath>

namespace korvadia {

LayoutResult TileLayout::measure(int count, const LayoutBounds& wanted) {
    LayoutBounds bounds = wanted;
    // Without a set width the least width serves as the width of a page. Only the copy changes, as
    // the test at the end must still see that no width was wanted.
    if (_style.isPaged && std::isnan(bounds.width) && bounds.minWidth > 0) bounds.width = bounds.minWidth;
    const Insets& pad = _style.padding;
    const double padX = pad.left + pad.right, padY = pad.top + pad.bottom;
    const double roomX = (std::isnan(bounds.width) ? bounds.maxWidth : bounds.width) - padX;
    const double roomY = (std::isnan(bounds.height) ? bounds.maxHeight : bounds.height) - padY;
    Point tile = _style.tile.value_or(_typicalItem);
    if (_style.isSquare) tile.x = tile.y = std::max(tile.x, tile.y);

    // n tiles take n * size + (n - 1) * gap, so n is at most (room + gap) / (size + gap): a room
    // of 320 with tiles of 100 and a gap of 10 gives 330 / 110 = 3. The tiny addend keeps a
    // rounding error from making that 2. At least one tile is assumed even where none fits, and
    // endless room gives as many as there are items.
    const auto fitting = [count](double room, double size, double gap) {
        const double most = std::max(1, count);
        return static_cast<int>(
            size + gap <= 0 ? most : std::clamp(std::floor((room + gap + 1e-6) / (size + gap)), 1.0, most));
    };
    int columns = _style.columns ? _style.columns : fitting(roomX, tile.x, _style.gap);
    int rows = _style.rows ? _style.rows : fitting(roomY, tile.y, rowGap());
    // Rounds up: 10 items in 4 columns need (10 + 3) / 4 = 3 rows. Pages keep both numbers, since
    // further items go to the next page.
    if (!_style.isPaged) {
        if (_style.isDownward)
            columns = (std::max(1, count) + rows - 1) / rows;
        else
            rows = (std::max(1, count) + columns - 1) / columns;
    }
    const Point used{columns * (tile.x + _style.gap) - _style.gap, rows * (tile.y + rowGap()) - rowGap()};

    LayoutResult result;
    result.contentWidth = padX + used.x;
    result.contentHeight = padY + used.y;
    result.width = bounds.widthFor(result.contentWidth);
    result.height = bounds.heightFor(result.contentHeight);
    // The width stored here is that of one page, so this has to come before the result's width may
    // grow to that of all pages.
    _grid = {tile, {pad.left, pad.top}, columns, rows, result.width};
    // A grid larger than its room has negative spare room. It then stays at the padding instead of
    // moving out past the start.
    const double spareX = result.width - result.contentWidth, spareY = result.height - result.contentHeight;
    _grid.origin.x += alignedBy(_style.align, std::max(0.0, spareX));
    _grid.origin.y += alignedBy(_style.alignDown, std::max(0.0, spareY));
    if (_style.isPaged) {
        // 10 items on pages of 2 by 2 make (10 + 3) / 4 = 3 pages. No items still make one page.
        result.contentWidth = result.width * ((std::max(1, count) + columns * rows - 1) / (columns * rows));
        if (std::isnan(wanted.width)) result.width = result.contentWidth;
    }
    return result;
}

Rect TileLayout::placeOf(int index) const {
    const int perPage = _grid.columns * _grid.rows;
    const int page = _style.isPaged ? index / perPage : 0;
    const int at = index - page * perPage;
    const int column = _style.isDownward ? at / _grid.rows : at % _grid.columns;
    const int line = _style.isDownward ? at % _grid.rows : at / _grid.columns;
    return {page * _grid.pageWidth + _grid.origin.x + column * (_grid.tile.x + _style.gap),
            _grid.origin.y + line * (_grid.tile.y + rowGap()), _grid.tile.x, _grid.tile.y};
}

LayoutResult TileLayout::layout(const LayoutItems& items, const LayoutBounds& bounds) {
    std::vector<LayoutItem> all;
    all.reserve(items.views.size());
    for (auto* view : items.views) all.emplace_back(*view);
    // Largest width and largest height may come from different items. A virtual layout keeps the
    // typical size it was given, as the views at hand may be only some of the items.
    if (!_isVirtual && !_style.tile) {
        _typicalItem = {};
        for (auto& item : all) {
            item.fitWidth(std::nullopt);
            item.fitHeight(std::nullopt);
            _typicalItem = {std::max(_typicalItem.x, item.width()), std::max(_typicalItem.y, item.height())};
        }
    }
    const LayoutResult result = measure(items.count, bounds);
    for (std::size_t i = 0; i < all.size(); ++i) {
        // The grid is measured for the full count, and the views start at `first` within it.
        const Rect place = placeOf(items.first + i);
        LayoutItem& item = all[i];
        // otherwise the item gets back its own size, which an earlier layout may have changed
        const bool fills = _style.inTile == Align::stretch;
        item.fitWidth(fills ? std::optional(place.width) : std::nullopt);
        item.fitHeight(fills ? std::optional(place.height) : std::nullopt);
        // Negative for an item larger than its tile: one of 120 centred in 100 starts 10 before
        // the tile and ends 10 after it.
        const double spareX = place.width - item.width(), spareY = place.height - item.height();
        const double part = _style.inTile == Align::center ? 0.5 : _style.inTile == Align::end ? 1 : 0;
        item.view.place(place.x + part * spareX, place.y + part * spareY);
    }
    return result;
}

IndexRange TileLayout::visibleIndices(int count, const Rect& view) const {
    if (!_isVirtual) return {0, count};
    const int perPage = _grid.columns * _grid.rows;
    // Clamped while still a double, so a view far outside the content can't overflow the int.
    const auto within = [count](double index) { return static_cast<int>(std::clamp(index, 0.0, double(count))); };
    if (_style.isPaged) {
        const double width = std::max(1.0, _grid.pageWidth > 0 ? _grid.pageWidth : view.width);  // not yet laid out
        return {within(std::floor(view.x / width) * perPage), within(std::ceil(view.right() / width) * perPage)};
    }
    const bool down = _style.isDownward;
    const double size = std::max(1.0, down ? _grid.tile.x + _style.gap : _grid.tile.y + rowGap());
    const double origin = down ? _grid.origin.x : _grid.origin.y;
    const double begin = ((down ? view.x : view.y) - origin) / size,
                 end = ((down ? view.right() : view.bottom()) - origin) / size;
    const int perLine = down ? _grid.rows : _grid.columns;
    return {within(std::floor(begin) * perLine), within(std::ceil(end) * perLine)};
}

Point TileLayout::scrollPositionFor(int index, int, const Rect& view) const {
    const Rect place = placeOf(index);
    if (_style.isPaged) return {std::floor(place.x / std::max(1.0, _grid.pageWidth)) * _grid.pageWidth, view.y};
    // Moves as little as it can: a tile in full view changes nothing. A tile from 330 to 430
    // scrolls a view of height 300 from 0 to 130, and one from 500 back to 330. If the tile is
    // larger than the view, its start wins.
    return {std::min(place.x, std::max(view.x, place.right() - view.width)),
            std::min(place.y, std::max(view.y, place.bottom() - view.height))};
}

Ref<TileLayout> tiles(const TileLayout::Style& style) { return make<TileLayout>(style); }

LayoutResult FlowLayout::layout(const LayoutItems& items, const LayoutBounds& bounds) {
    const Insets& pad = _style.padding;
    const double room = (std::isnan(bounds.width) ? bounds.maxWidth : bounds.width) - pad.left - pad.right;
    struct Line {
        std::size_t begin, end;
        double width, height;
    };
    // Lines refer to items by index, because this vector may move its elements while it grows.
    std::vector<LayoutItem> all;
    std::vector<Line> lines;
    double widest = 0;
    for (auto* view : items.views) {
        LayoutItem& item = all.emplace_back(*view);
        item.fitWidth(std::nullopt);
        // Only an item too wide for a whole line is narrowed; its height is read after that, as it
        // may depend on the width.
        if (item.width() > room) item.fitWidth(room);
        const double width = item.width(), height = item.height();
        // In a room of 300 with a gap of 10, widths of 120 and 120 make 250; a further 80 would
        // make 340 and starts a new line.
        if (lines.empty() || lines.back().width + _style.gap + width > room) {
            lines.push_back({all.size() - 1, all.size(), width, height});
        } else {
            lines.back() = {lines.back().begin, all.size(), lines.back().width + _style.gap + width,
                            std::max(lines.back().height, height)};
        }
        widest = std::max(widest, lines.back().width);
    }

    LayoutResult result;
    result.contentWidth = pad.left + widest + pad.right;
    result.width = bounds.widthFor(result.contentWidth);
    double y = pad.top;
    for (const Line& line : lines) {
        // Lines are aligned within the final width, which may exceed the widest line, so this
        // needs a second pass.
        const double spare = result.width - pad.left - pad.right - line.width;
        double x = pad.left + (_style.align == Align::center ? spare / 2 : _style.align == Align::end ? spare : 0);
        for (std::size_t i = line.begin; i < line.end; ++i) {
            const double lower = line.height - all[i].height();
            const double part = _style.inLine == Align::center ? 0.5 : _style.inLine == Align::end ? 1 : 0;
            all[i].view.place(x, y + part * lower);
            x += all[i].width() + _style.gap;
        }
        // The last line adds no gap, so the content ends with its height and the bottom padding.
        y += line.height + (&line == &lines.back() ? 0 : _style.lineGap.value_or(_style.gap));
    }
    result.contentHeight = y + pad.bottom;
    result.height = bounds.heightFor(result.contentHeight);
    return result;
}

Ref<FlowLayout> flow(const FlowLayout::Style& style) { return make<FlowLayout>(style); }

}  // namespace korvadia
