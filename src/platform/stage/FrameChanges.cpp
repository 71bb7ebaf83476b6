/*
 * Finds what has changed between two frames by comparing checksums of cells of 16 by 16 pixels. A
 * frame calls begin(), then add() for each thing drawn, then end(), which gathers differing cells
 * into areas or advises to draw everything.
 */
#include "stage/FrameChanges.h"

#include <utility>

namespace korvadia {

namespace {

constexpr int cellSize = 16;
constexpr double worthAnArea = 3000;  // pixels: a smaller area isn't worth draw calls of its own
constexpr std::size_t mostAreas = 32;

int cellsFor(double pixels) { return int(std::ceil(pixels / cellSize)); }

double sizeOf(const Rect& area) { return area.width * area.height; }

void join(std::vector<Rect>& areas, const Rect& run) {
    // Two cells of 16 by 16 whose left edges are 100 apart have a common box of 116 * 16 = 1856
    // pixels. That is less than 256 + 256 + 3000, so they become one area.
    for (Rect& area : areas)
        if (const Rect both = area.united(run); sizeOf(both) <= sizeOf(area) + sizeOf(run) + worthAnArea)
            return void(area = both);
    areas.push_back(run);
}

}  // namespace

void FrameChanges::begin(int width, int height, std::uint64_t background) {
    // After a change of size, the old cells no longer match the new ones by index.
    if (const Rect all{0, 0, width, height}; std::exchange(_all, all) != all) forget();
    _columns = cellsFor(width);
    _rows = cellsFor(height);
    _filled = 0;
    _cells.assign(std::size_t(_columns) * _rows, background);
}

void FrameChanges::add(const Rect& pixels, std::uint64_t look) {
    const Rect seen = _all.intersected(pixels);
    if (seen.isEmpty()) return;
    _filled += sizeOf(seen);
    // Touched cells count whole: pixels 20 to 40 give left = 1 and right = 3, that is, cells 1 and
    // 2.
    const int left = int(seen.x) / cellSize, right = std::min(_columns, cellsFor(seen.right()));
    const int top = int(seen.y) / cellSize, bottom = std::min(_rows, cellsFor(seen.bottom()));
    for (int row = top; row < bottom; ++row)
        for (int cell = row * _columns + left; cell < row * _columns + right; ++cell)
            _cells[cell] = mixed(_cells[cell], look);
}

bool FrameChanges::end() {
    // From here on _last holds this frame and _cells the one before, which is empty after
    // forget().
    std::swap(_cells, _last);
    if (_cells.empty()) return false;
    _areas.clear();
    for (int row = 0; row < _rows; ++row)
        for (int column = 0; column < _columns; ++column) {
            const int from = column;
            while (column < _columns && _cells[row * _columns + column] != _last[row * _columns + column]) ++column;
            if (column == from) continue;
            join(_areas, _all.intersected({from * cellSize, row * cellSize, (column - from) * cellSize, cellSize}));
            if (_areas.size() > mostAreas) return false;
        }
    double changed = 0;
    for (const Rect& area : _areas) changed += sizeOf(area);
    // an area costs its background, too, while a whole frame gets it for nothing
    return 2 * changed <= std::min(sizeOf(_all), _filled);
}

}  // namespace korvadia
