#pragma once

#include "controls/Layout.h"

namespace korvadia {

// Items in a grid of equal tiles, each as large as the largest item unless a size is given.
//     list->set_layout(tiles({.gap = 10, .columns = 4}));
class TileLayout : public Layout {
public:
    struct Style {
        Length gap;
        std::optional<double> rowGap;  // as the gap if not given
        Insets padding;
        std::optional<Point> tile;
        int columns = 0, rows = 0;  // 0: as many as fit
        bool isSquare = false;
        bool isDownward = false;     // fills columns from top to bottom, then goes to the right
        bool isPaged = false;        // pages as large as the group, side by side; 1 column and 1 row: a tile a page
        Align align = Align::start;  // where the grid stands in a wider room
        Align alignDown = Align::start;
        Align inTile = Align::center;  // where an item stands in its tile
        bool operator==(const Style&) const = default;
    };

    explicit TileLayout(const Style& style) : _style(style) {}

    LayoutResult layout(const LayoutItems& items, const LayoutBounds& bounds) override;

    bool isHorizontal() const override { return _style.isDownward || _style.isPaged; }
    bool canBeVirtual() const override { return true; }
    void set_isVirtual(bool isVirtual) override { _isVirtual = isVirtual; }
    bool get_isVirtual() const override { return _isVirtual; }
    Point get_typicalItem() const override { return _typicalItem; }
    void set_typicalItem(Point size) override { _typicalItem = size; }
    LayoutResult measure(int count, const LayoutBounds& bounds) override;
    IndexRange visibleIndices(int count, const Rect& view) const override;
    Point scrollPositionFor(int index, int count, const Rect& view) const override;

private:
    double rowGap() const { return _style.rowGap.value_or(_style.gap); }
    Rect placeOf(int index) const;

    Style _style;
    bool _isVirtual = false;
    Point _typicalItem;

    // What the last pass has found.
    struct Grid {
        Point tile, origin;
        int columns = 1, rows = 1;  // of a page
        double pageWidth = 0;
    };
    Grid _grid;
};

Ref<TileLayout> tiles(const TileLayout::Style& style = {});

// Places items of any width in lines, which break where there is no more room.
class FlowLayout : public Layout {
public:
    struct Style {
        Length gap;
        std::optional<double> lineGap;  // as the gap if not given
        Insets padding;
        Align align = Align::start;    // of the lines
        Align inLine = Align::center;  // where an item stands that is lower than its line
        bool operator==(const Style&) const = default;
    };

    explicit FlowLayout(const Style& style) : _style(style) {}

    LayoutResult layout(const LayoutItems& items, const LayoutBounds& bounds) override;

private:
    Style _style;
};

Ref<FlowLayout> flow(const FlowLayout::Style& style = {});

}  // namespace korvadia
