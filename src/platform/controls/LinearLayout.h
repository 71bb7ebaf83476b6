#pragma once

#include "controls/Layout.h"
#include "controls/RowSizes.h"

namespace korvadia {

// Items side by side, or one below the other:
//     bar->set_layout(row({.gap = 10, .across = Align::center}));
class LinearLayout : public Layout {
public:
    struct Style {
        Length gap;
        std::optional<double> firstGap;  // between the first two
        Insets padding;
        Align along = Align::start;   // where the items stand when there is more room than they need
        Align across = Align::start;  // stretch: all as wide as the column, or as high as the row
        bool isDistributed = false;   // all items get the same length, and together fill the row
        bool operator==(const Style&) const = default;
    };

    LinearLayout(bool isRow, const Style& style) : _isRow(isRow), _style(style) {}

    const Style& get_style() const { return _style; }
    void set_style(const Style& style);
    void set_gap(double gap);
    void set_padding(const Insets& padding);

    LayoutResult layout(const LayoutItems& items, const LayoutBounds& bounds) override;

    bool isHorizontal() const override { return _isRow; }
    bool stretchesItems() const override { return _style.across == Align::stretch; }
    bool canBeVirtual() const override { return true; }
    void set_isVirtual(bool isVirtual) override { _isVirtual = isVirtual; }
    bool get_isVirtual() const override { return _isVirtual; }
    Point get_typicalItem() const override { return _typicalItem; }
    void set_typicalItem(Point size) override;
    void itemsChanged(int index, int removed, int added) override { _sizes.splice(index, removed, added); }
    LayoutResult measure(int count, const LayoutBounds& bounds) override;
    IndexRange visibleIndices(int count, const Rect& view) const override;
    Point scrollPositionFor(int index, int count, const Rect& view) const override;

private:
    struct Pass;
    double positionOf(int index) const;  // in a virtual list
    double lengthOf(int count) const;
    double gapsBefore(int index) const;

    bool _isRow;
    bool _isVirtual = false;
    Style _style;
    Point _typicalItem;
    RowSizes _sizes;
};

Ref<LinearLayout> row(const LinearLayout::Style& style);
Ref<LinearLayout> column(const LinearLayout::Style& style);
Ref<LinearLayout> row(double gap = 0);
Ref<LinearLayout> column(double gap = 0);

}  // namespace korvadia
