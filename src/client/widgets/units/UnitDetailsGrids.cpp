/*
 * Builds a table with one row per value and draws a plate and two lines to its size. New rows only
 * mark the data as invalid; the next draw fills the cells, applies the column widths and then
 * measures the grid, as the plate and the lines depend on its size. The row height is fixed at
 * construction and also limits the icons. Without word wrap it is the exact height of a row,
 * otherwise the least.
 */
#include "widgets/units/UnitDetailsGrids.h"

#include <stdexcept>

#include "ui/captions/ImageWithText.h"
#include "ui/layouts/FlexibleGrid.h"

namespace korvadia {

namespace {

// A value with its icon. The icon has a column of its own, and is no higher than the row.
Ref<ImageWithText> detailValue(const std::string& icon, int designWidth, double rowHeight, const std::string& value,
                               Color color) {
    const int column = static_cast<int>(designWidth * KorvaDeviceCapabilities::dpiClassificationScale);
    // The gap makes up for a smaller icon, so that the values of a column start at the same x.
    // With a column of 40 and rows of 33.3, the side is min(40, 32) = 32 and the gap 8.
    const int side = std::min(column, static_cast<int>(rowHeight) - 1);
    auto cell = make<ImageWithText>(icon, value, TextFormatPool::getCalibriDefaultText(TextAlign::left, color));
    cell->set_fixImageWidth(side);
    cell->set_gap(column - side);
    return cell;
}

}  // namespace

BaseUnitDetailsGrid::BaseUnitDetailsGrid(int rowCount, int columnCount, bool wordWrap, double rowDesignHeight)
    : _rowCount(rowCount),
      _columnCount(columnCount),
      _wordWrap(wordWrap),
      _rowHeight(rowDesignHeight * KorvaDeviceCapabilities::totalScale),
      _grid(add<FlexibleGrid>(0, 0)) {
    if (columnCount != 2 && columnCount != 3)
        throw std::invalid_argument("UnitDetailsGrid currently only supports two or three columns!");
}

void BaseUnitDetailsGrid::setUnitDetailItems(std::vector<UnitDetailsVO> rows) {
    // The row count decided the row height in some subclasses and sizes the grid in fillGrid, so
    // another number of rows is refused before anything is changed.
    if (std::ssize(rows) != _rowCount)
        throw std::invalid_argument("unitDetailItems must have length == " + std::to_string(_rowCount) +
                                    "! Tried setting length " + std::to_string(rows.size()));
    _rows = std::move(rows);
    invalidate(DATA);
}

void BaseUnitDetailsGrid::setBoundaries(int first, int second, int third) {
    std::vector widths{first, second};
    // With two columns a third width is dropped, so setGridProperties has no width for a column
    // that the grid lacks.
    if (third > 0 && _columnCount == 3) widths.push_back(third);
    change(_columnWidths, std::move(widths));
}

void BaseUnitDetailsGrid::fillGrid() {
    constexpr Color GREEN = 0x62AB04;
    _grid->reset(_columnCount, _rowCount);
    for (int y = 0; auto& row : _rows) {
        _grid->setElementAt(detailValue(row.textureId, 40, _rowHeight, row.value, TextFormatPool::BEIGE), 0, y);
        // A row without a next value leaves its middle cell empty; its title still goes to the
        // last column, so the titles stay in line.
        if (_columnCount == 3 && row.nextLevelValue)
            _grid->setElementAt(detailValue("arrow_green", 20, _rowHeight, *row.nextLevelValue, GREEN), 1, y);
        auto title = glowText(TextFormatPool::getCalibriDefaultText(), row.title);
        title->set_wordWrap(_wordWrap);
        _grid->setElementAt(title, _columnCount - 1, y++);
    }
}

void BaseUnitDetailsGrid::setGridProperties() {
    _grid->global().set_alignment(ALIGN_MIDDLE_LEFT).set_minCellHeight(_rowHeight);
    for (int x = 0; const int width : _columnWidths) {
        _grid->atColumn(x).set_cellWidth(width).setPadding(PADDING_RIGHT, x == _columnCount - 1 ? scaled(10) : 0);
        ++x;
    }
    // Least and greatest height are now equal, which fixes the rows. With word wrap there is no
    // upper limit, and a long title can make its row higher.
    if (!_wordWrap) _grid->global().set_maxCellHeight(_rowHeight);
}

void BaseUnitDetailsGrid::draw() {
    if (isInvalid(DATA)) {
        fillGrid();
        setGridProperties();
    }
    _grid->validate();
    _grid->place(scaled(8), scaled(15));
    const double width = _grid->get_width() + scaled(10);
    _background->set_y(_topLine->get_height());
    // The grid starts at scaled(15), so this leaves a margin below it. At a scale of 1, a grid 200
    // high ends at 215 and the line lies at 200 + 10 - 5 + 20 = 225.
    _bottomLine->set_y(_grid->get_height() + scaled(10) - 5 + scaled(20));
    _background->resize(width, _bottomLine->get_y() - _background->get_y());
    for (auto* line : {_topLine, _bottomLine}) line->set_width(width);
    takeSize(width, _bottomLine->get_bottomEdgePosition() + scaled(5));
}

}  // namespace korvadia
