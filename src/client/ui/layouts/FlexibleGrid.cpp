/*
 * Lays out a table whose cells are the grid's own children, stored column after column. Settings
 * made through Cells are written straight into the styles of the chosen cells. When the grid
 * draws, it first lets each cell crop, measure and place its element, then pushes the cells apart
 * by their finished sizes, and at last takes its own size from the last column and row.
 */
#include "ui/layouts/FlexibleGrid.h"

#include "controls/TextRenderer.h"
#include "foundation/CtraceHelper.h"
#include "foundation/texts/StringCropper.h"

namespace korvadia {

namespace {

// A negative most means no upper limit, and least wins over most. With least 40 and most 120, a
// content of 150 gives 120 and one of 10 gives 40; with least 40 and most 30 the result is 40.
double cellExtent(double content, double least, double most) {
    return std::max(least, most < 0 ? content : std::min(most, content));
}

std::string placeOfCell(int x, int y) { return std::to_string(x) + "," + std::to_string(y); }

}  // namespace

void FlexibleGridCell::childLayoutChanged(DisplayObject&) {
    // Cropping and placing in draw change the child too. Without this guard the cell would mark
    // itself for layout again while it is being laid out.
    if (!_isPlacing) invalidate(LAYOUT);
}

void FlexibleGridCell::draw() {
    const While placing(_isPlacing);
    DisplayObject* const element = get_onlyChild();
    const Point padding{_style.paddingLeft + _style.paddingRight, _style.paddingTop + _style.paddingBottom};
    // The room is what the paddings leave: a greatest width of 120 with 10 on both sides leaves
    // 100. Paddings wider than the cell leave 0, not a negative room.
    if (auto* const text = dynamic_cast<TextRenderer*>(element))
        crop(*text, _style.maxCellWidth < 0 ? INFINITY : std::max(0.0, _style.maxCellWidth - padding.x));
    const Point needed = padding + (element ? Point{LayoutItem(*element).width(), element->get_height()} : Point());
    takeSize(cellExtent(needed.x, _style.minCellWidth, _style.maxCellWidth),
             cellExtent(needed.y, _style.minCellHeight, _style.maxCellHeight));
    if (!element) return;
    // The needed size already holds the paddings, so the difference is spare room alone.
    // Truncating keeps the shift whole: 22.5 becomes 22.
    element->place(_style.paddingLeft + std::trunc(alignedBy(_style.alignment.across, get_width() - needed.x)),
                   _style.paddingTop + std::trunc(alignedBy(_style.alignment.down, get_height() - needed.y)));
}

// Begins with the whole text each time, as there may be more room than before.
void FlexibleGridCell::crop(TextRenderer& text, double room) {
    if (text.get_wordWrap()) {
        // Wrapped text is limited in width instead of cropped. Without a limit its present
        // greatest width stays.
        if (std::isfinite(room)) text.set_maxWidth(room);
        return;
    }
    // A text that differs from the one last shown was set from outside and becomes the new whole
    // text. If "Barracks" was cut to "Barr", the next pass starts from "Barracks" again. The
    // format is handled in the same way.
    if (text.get_text() != _shownText) _wholeText = text.get_text();
    if (text.get_textFormat() != _shownFormat) _wholeFormat = text.get_textFormat();
    text.set_text(_wholeText);
    text.set_textFormat(_wholeFormat);
    if (_wholeFormat)
        StringCropper::crop(text, room, {_style.stringCropMinLettersToKeep, _style.stringCropMaxFontSizeReduction});
    _shownText = text.get_text();
    _shownFormat = text.get_textFormat();
}

FlexibleGrid::Cells& FlexibleGrid::Cells::setPadding(GridCellPadding side, double amount) {
    // The order must match the enum GridCellPadding, whose value serves as the index.
    constexpr double GridCellStyle::* paddings[]{&GridCellStyle::paddingTop, &GridCellStyle::paddingRight,
                                                 &GridCellStyle::paddingBottom, &GridCellStyle::paddingLeft};
    return set(paddings[side], amount);
}

FlexibleGrid::FlexibleGrid(int dimensionX, int dimensionY, bool justifiedHorizontal, bool justifiedVertical,
                           bool overwriteElements)
    : _justifiedHorizontal(justifiedHorizontal),
      _justifiedVertical(justifiedVertical),
      _overwriteElements(overwriteElements) {
    reset(dimensionX, dimensionY);
}

void FlexibleGrid::reset(int dimensionX, int dimensionY, bool resetGlobalParameters) {
    // Checked before anything is removed, so a refused reset leaves the old cells in place.
    if (dimensionX < 0 || dimensionY < 0)
        throw FlexibleGridError(NEGATIVE_DIMENSION_ERROR + placeOfCell(dimensionX, dimensionY));
    removeChildren(true);
    if (resetGlobalParameters)
        _global = {.stringCropMinLettersToKeep = _global.stringCropMinLettersToKeep,
                   .stringCropMaxFontSizeReduction = _global.stringCropMaxFontSizeReduction};
    _columns = dimensionX;
    _rows = dimensionY;
    // Each cell gets a copy of the global style. The order in which cells are added is the one
    // getCellAt counts by.
    for (int i = 0; i < _columns * _rows; ++i) add<FlexibleGridCell>()->_style = _global;
    invalidate(DATA);
}

// Cells

FlexibleGridCell* FlexibleGrid::getCellAt(int xIndex, int yIndex) const {
    // Both indices need the check: with 4 rows, (0, 4) would otherwise give child 4, which is cell
    // (1, 0). A valid (2, 1) is child 9.
    if (xIndex < 0 || xIndex >= _columns || yIndex < 0 || yIndex >= _rows)
        throw FlexibleGridError(DIMENSIONS_OUT_OF_BOUNDS_ERROR + placeOfCell(xIndex, yIndex));
    return static_cast<FlexibleGridCell*>(childAt(xIndex * _rows + yIndex));
}

std::vector<FlexibleGridCell*> FlexibleGrid::getColumnAt(int xIndex) const {
    if (xIndex < 0 || xIndex >= _columns)
        throw FlexibleGridError(DIMENSIONS_OUT_OF_BOUNDS_ERROR + std::to_string(xIndex));
    std::vector<FlexibleGridCell*> cells;
    for (int y = 0; y < _rows; ++y) cells.push_back(getCellAt(xIndex, y));
    return cells;
}

void FlexibleGrid::setElementAt(Ref<DisplayObject> element, int xIndex, int yIndex) {
    FlexibleGridCell& cell = *getCellAt(xIndex, yIndex);
    // Without leave to overwrite, a filled cell cannot be emptied with null either.
    if (cell.get_onlyChild() && !_overwriteElements) return CtraceHelper::addTrace(WARNING_OVERWRITE_NOT_ALLOWED);
    // Must come before the removal, which would dispose the very element being set.
    if (element == cell.get_onlyChild()) return;
    cell.removeChildren(true);
    // Forgets the old element's text. Otherwise a new text equal to the one last shown would be
    // replaced by the old whole text.
    cell._wholeText = cell._shownText = {};
    cell._wholeFormat = cell._shownFormat = nullptr;
    if (element) cell.addChild(std::move(element));
    cell.invalidate(DATA);
    invalidate(DATA);
}

FlexibleGrid::Cells FlexibleGrid::select(const std::vector<FlexibleGridCell*>& cells) {
    Cells selected;
    for (auto* cell : cells) {
        // These are plain pointers into the cells, so a Cells object must not outlive a reset.
        selected._styles.push_back(&cell->_style);
        cell->invalidate(STYLES);
    }
    invalidate(SIZE);
    return selected;
}

FlexibleGrid::Cells FlexibleGrid::global() {
    std::vector<FlexibleGridCell*> cells;
    for (auto& cell : ownChildren()) cells.push_back(static_cast<FlexibleGridCell*>(cell.get()));
    Cells all = select(cells);
    // Cells made by a later reset inherit these settings if it keeps the global parameters; the
    // cropping limits carry over either way.
    all._styles.push_back(&_global);
    return all;
}

// Layout

void FlexibleGrid::childLayoutChanged(DisplayObject&) {
    if (!_isPlacing) invalidate(LAYOUT);
}

void FlexibleGrid::draw() {
    if (numChildren() == 0) return takeSize(0, 0);
    const While placing(_isPlacing);
    // The cells need their final sizes first, as each position is computed from its neighbour's
    // size.
    for (auto& cell : ownChildren()) static_cast<Control&>(*cell).validate();
    layoutHorizontal();
    layoutVertical();
    takeSize(getRightmostXForColumn(_columns - 1), getLowermostYForRow(_rows - 1));
}

void FlexibleGrid::layoutHorizontal() {
    // Goes from left to right, since each column builds on the one before. If column 0 is 50 and
    // 80 wide in two rows, column 1 starts at 80 in both when justified, otherwise at 50 and 80.
    for (int x = 1; x < _columns; ++x) {
        const double edge = getRightmostXForColumn(x - 1);
        for (int y = 0; y < _rows; ++y) {
            const auto& before = *getCellAt(x - 1, y);
            getCellAt(x, y)->set_x(_justifiedHorizontal ? edge : before.get_x() + before.get_width());
        }
    }
}

void FlexibleGrid::layoutVertical() {
    for (int y = 1; y < _rows; ++y) {
        const double edge = getLowermostYForRow(y - 1);
        for (int x = 0; x < _columns; ++x) {
            const auto& above = *getCellAt(x, y - 1);
            getCellAt(x, y)->set_y(_justifiedVertical ? edge : above.get_y() + above.get_height());
        }
    }
}

double FlexibleGrid::getRightmostXForColumn(int xIndex) const {
    int edge = 0;
    // A column outside the grid gives 0 here, while getLowermostYForRow throws for such a row as
    // soon as there is a column.
    if (xIndex >= 0 && xIndex < _columns)
        for (auto* cell : getColumnAt(xIndex)) edge = std::max(edge, cell->get_rightEdgePosition());
    return edge;
}

double FlexibleGrid::getLowermostYForRow(int yIndex) const {
    int edge = 0;
    for (int x = 0; x < _columns; ++x) edge = std::max(edge, getCellAt(x, yIndex)->get_bottomEdgePosition());
    return edge;
}

}  // namespace korvadia
