#pragma once

#include <stdexcept>

#include "controls/Layout.h"
#include "stage/TextFormat.h"

namespace korvadia {

class TextRenderer;

// Where an element stands in its cell.
struct GridCellAlignment {
    Align down = Align::start, across = Align::start;
    bool operator==(const GridCellAlignment&) const = default;
};

enum GridCellPadding { PADDING_TOP, PADDING_RIGHT, PADDING_BOTTOM, PADDING_LEFT };

// Sizes count the paddings. A greatest size of -1 is none.
struct GridCellStyle {
    GridCellAlignment alignment;
    double minCellWidth = 0, minCellHeight = 0, maxCellWidth = -1, maxCellHeight = -1;
    double paddingTop = 0, paddingRight = 0, paddingBottom = 0, paddingLeft = 0;
};

struct FlexibleGridError : std::logic_error {
    using logic_error::logic_error;
};

// Shows one element. A text that is too wide for it is cropped.
class FlexibleGridCell : public Control {
public:
    DisplayObject* get_onlyChild() const { return numChildren() ? childAt(0) : nullptr; }

protected:
    void draw() override;
    void childLayoutChanged(DisplayObject&) override;

private:
    friend class FlexibleGrid;
    void crop(TextRenderer& text, double room);

    GridCellStyle _style;
    std::string _wholeText, _shownText;
    Ref<const TextFormat> _wholeFormat, _shownFormat;
    bool _isPlacing = false;
};

// A table that is as large as its cells. What is set last holds, so go from the whole to the single cell:
//     grid->global().setPadding(PADDING_TOP, scaled(4));
//     grid->atColumn(1).set_cellWidth(scaled(120)).set_alignment({Align::center, Align::end});
class FlexibleGrid : public Control {
public:
    static constexpr const char* NEGATIVE_DIMENSION_ERROR = "FlexibleGrid cannot be created with negative dimensions: ";
    static constexpr const char* DIMENSIONS_OUT_OF_BOUNDS_ERROR =
        "Trying to access coordinates, which are out of bounds: ";

    // Some cells, for the length of one statement.
    class Cells {
    public:
        Cells& set_alignment(GridCellAlignment alignment) { return set(&GridCellStyle::alignment, alignment); }
        Cells& set_minCellWidth(double width) { return set(&GridCellStyle::minCellWidth, width); }
        Cells& set_maxCellWidth(double width) { return set(&GridCellStyle::maxCellWidth, width); }
        Cells& set_cellWidth(double width) { return set_minCellWidth(width).set_maxCellWidth(width); }
        Cells& set_minCellHeight(double height) { return set(&GridCellStyle::minCellHeight, height); }
        Cells& set_maxCellHeight(double height) { return set(&GridCellStyle::maxCellHeight, height); }
        Cells& setPadding(GridCellPadding side, double amount);

    private:
        friend class FlexibleGrid;
        template <class T>
        Cells& set(T GridCellStyle::*setting, T value) {
            for (auto* style : _styles) style->*setting = value;
            return *this;
        }
        std::vector<GridCellStyle*> _styles;
    };

    FlexibleGrid(int dimensionX, int dimensionY) { reset(dimensionX, dimensionY); }

    void reset(int dimensionX, int dimensionY);  // empty cells, without settings, in place of all

    void setElementAt(Ref<DisplayObject> element, int xIndex, int yIndex);  // one that was there is disposed
    FlexibleGridCell* getCellAt(int xIndex, int yIndex) const;
    std::vector<FlexibleGridCell*> getColumnAt(int xIndex) const;

    Cells global();  // all
    Cells atRow(int yIndex);
    Cells atColumn(int xIndex) { return select(getColumnAt(xIndex)); }

    double getRightmostXForColumn(int xIndex) const;
    double getLowermostYForRow(int yIndex) const;

protected:
    void draw() override;
    void childLayoutChanged(DisplayObject&) override;

private:
    Cells select(const std::vector<FlexibleGridCell*>& cells);
    void layoutHorizontal();
    void layoutVertical();

    int _columns = 0, _rows = 0;
    bool _isPlacing = false;
};

}  // namespace korvadia
