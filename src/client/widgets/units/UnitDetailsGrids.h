#pragma once

#include "models/units/UnitDetailsVO.h"
#include "ui/Kit.h"

namespace korvadia {

class FlexibleGrid;

// The values of a unit as a table on a dark plate: each with its icon and its title. With three columns, the value at
// the next level stands between.
class BaseUnitDetailsGrid : public Control {
public:
    void setUnitDetailItems(std::vector<UnitDetailsVO> rows);  // as many rows as the grid was made for
    void setBoundaries(int first, int second, int third = 0);  // sets the widths of the columns

protected:
    BaseUnitDetailsGrid(int rowCount, int columnCount, bool wordWrap, double rowDesignHeight);

    void draw() override;
    DisplayObject* _background = add<AssetLoadedScale9Image>("resources_background");
    DisplayObject* _topLine = add<AssetLoadedScale3Image>("line_1");
    DisplayObject* _bottomLine = add<AssetLoadedScale3Image>("line_1");

private:
    void fillGrid();
    void setGridProperties();

    const int _rowCount, _columnCount;
    const bool _wordWrap;
    const double _rowHeight;
    std::vector<UnitDetailsVO> _rows;
    std::vector<int> _columnWidths;
    FlexibleGrid* _grid;
};

class UnitDetailsGrid : public BaseUnitDetailsGrid {
public:
    explicit UnitDetailsGrid(int rowCount, int columnCount = 2, bool wordWrap = false)
        : BaseUnitDetailsGrid(rowCount, columnCount, wordWrap, 200.0 / rowCount) {}
};

// Stands above another grid, so it has no line at its foot.
class UnitTypeDetailsGrid : public BaseUnitDetailsGrid {
public:
    explicit UnitTypeDetailsGrid(int rowCount, int columnCount = 2)
        : BaseUnitDetailsGrid(rowCount, columnCount, false, 100.0 / 3) {
        _bottomLine->set_visible(false);
    }
};

// For ships.
class SmallUnitDetailsGrid : public BaseUnitDetailsGrid {
public:
    static constexpr int ROW_COUNT = 4, COLUMN_COUNT = 2;

    SmallUnitDetailsGrid() : BaseUnitDetailsGrid(ROW_COUNT, COLUMN_COUNT, false, 100.0 / 3) {}
};

}  // namespace korvadia
