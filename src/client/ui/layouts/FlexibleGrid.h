#pragma once

#include <stdexcept>

#include "controls/Layout.h"
#include "stage/TextFormat.h"

namespace korvadia {

class TextRenderer;

// The place of an element in its cell.
struct GridCellAlignment {
    Align down = Align::start, across = Align::start;
    bool operator==(const GridCellAlignment&) const = default;
};
inline constexpr GridCellAlignment ALIGN_TOP_LEFT{Align::start, Align::start},
    ALIGN_TOP_CENTER{Align::start, Align::center}, ALIGN_TOP_RIGHT{Align::start, Align::end},
    ALIGN_MIDDLE_LEFT{Align::center, Align::start}, ALIGN_MIDDLE_CENTER{Align::center, Align::center},
    ALIGN_MIDDLE_RIGHT{Align::center, Align::end}, ALIGN_BOTTOM_LEFT{Align::end, Align::start},
    ALIGN_BOTTOM_CENTER{Align::end, Align::center}, ALIGN_BOTTOM_RIGHT{Align::end, Align::end};

enum GridCellPadding { PADDING_TOP, PADDING_RIGHT, PADDING_BOTTOM, PADDING_LEFT };

// Sizes count the paddings. A greatest size of -1 is none.
struct GridCellStyle {
    GridCellAlignment alignment;
    double minCellWidth = 0, minCellHeight = 0, maxCellWidth = -1, maxCellHeight = -1;
    double paddingTop = 0, paddingRight = 0, paddingBottom = 0, paddingLeft = 0;
    int stringCropMinLettersToKeep = 0, stringCropMaxFontSizeReduction = 4;
};

struct FlexibleGridError : std::logic_error {
    using logic_error::logic_error;
};

// Shows one element. A text that is too wide for it is cropped.
class FlexibleGridCell : public Control {
public:
    DisplayObject* get_onlyChild() const { return numChildren() ? childAt(0) : nullptr; }
    const GridCellStyle& get_style() const { return _style; }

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

// A table that is as large as its cells. Later settings replace earlier ones, so go from the whole to the single cell:
//     grid->global().setPadding(PADDING_TOP, scaled(4));
//     grid->atColumn(1).set_cellWidth(scaled(120)).set_alignment(ALIGN_MIDDLE_RIGHT);
class FlexibleGrid : public Control {
public:
    static constexpr const char* NEGATIVE_DIMENSION_ERROR = "FlexibleGrid cannot be created with negative dimensions: ";
    static constexpr const char* DIMENSIONS_OUT_OF_BOUNDS_ERROR =
        "Trying to access coordinates, which are out of bounds: ";
    static constexpr const char* WARNING_OVERWRITE_NOT_ALLOWED =
        "WARNING. Overwriting elements is not permitted in this FlexibleGrid.";

    // Sets something for several cells. Use it within one statement only.
    class Cells {
    public:
        Cells& set_alignment(GridCellAlignment alignment) { return set(&GridCellStyle::alignment, alignment); }
        Cells& set_minCellWidth(double width) { return set(&GridCellStyle::minCellWidth, width); }
        Cells& set_maxCellWidth(double width) { return set(&GridCellStyle::maxCellWidth, width); }
        Cells& set_cellWidth(double width) { return set_minCellWidth(width).set_maxCellWidth(width); }
        Cells& set_minCellHeight(double height) { return set(&GridCellStyle::minCellHeight, height); }
        Cells& set_maxCellHeight(double height) { return set(&GridCellStyle::maxCellHeight, height); }
        Cells& setPadding(GridCellPadding side, double amount);
        Cells& set_stringCropMinLettersToKeep(int letters) {
            return set(&GridCellStyle::stringCropMinLettersToKeep, letters);
        }
        Cells& set_stringCropMaxFontSizeReduction(int steps) {
            return set(&GridCellStyle::stringCropMaxFontSizeReduction, steps);
        }

    private:
        friend class FlexibleGrid;
        template <class T>
        Cells& set(T GridCellStyle::* setting, T value) {
            for (auto* style : _styles) style->*setting = value;
            return *this;
        }
        std::vector<GridCellStyle*> _styles;
    };

    // Justified: the cells of a column, or of a row, line up. Otherwise each cell follows directly on the one before.
    FlexibleGrid(int dimensionX, int dimensionY, bool justifiedHorizontal = true, bool justifiedVertical = true,
                 bool overwriteElements = true);

    int getDimensionX() const { return _columns; }
    int getDimensionY() const { return _columns ? _rows : 0; }
    // Replaces all cells by empty ones. The limits for cropping stay in any case.
    void reset(int dimensionX, int dimensionY, bool resetGlobalParameters = true);

    void setElementAt(Ref<DisplayObject> element, int xIndex, int yIndex);  // disposes the old element
    DisplayObject* getElementAt(int xIndex, int yIndex) const { return getCellAt(xIndex, yIndex)->get_onlyChild(); }
    FlexibleGridCell* getCellAt(int xIndex, int yIndex) const;
    std::vector<FlexibleGridCell*> getColumnAt(int xIndex) const;

    Cells global();  // all cells, also those that `reset` will make
    Cells atColumn(int xIndex) { return select(getColumnAt(xIndex)); }
    Cells at(int xIndex, int yIndex) { return select({getCellAt(xIndex, yIndex)}); }

    void set_justifiedHorizontal(bool isJustified) { change(_justifiedHorizontal, isJustified); }
    void set_justifiedVertical(bool isJustified) { change(_justifiedVertical, isJustified); }

    double getRightmostXForColumn(int xIndex) const;
    double getLowermostYForRow(int yIndex) const;

protected:
    void draw() override;
    void childLayoutChanged(DisplayObject&) override;

private:
    Cells select(const std::vector<FlexibleGridCell*>& cells);
    void layoutHorizontal();
    void layoutVertical();

    GridCellStyle _global;
    int _columns = 0, _rows = 0;
    bool _justifiedHorizontal, _justifiedVertical, _overwriteElements;
    bool _isPlacing = false;
};

}  // namespace korvadia
