#pragma once

#include <cstdint>
#include <vector>

#include "stage/Geometry.h"

namespace korvadia {

// Finds the areas in which a frame differs from the last one: it compares, for each small cell, a checksum of all that
// is drawn over that cell.
class FrameChanges {
public:
    static std::uint64_t mixed(std::uint64_t sum, std::uint64_t more) {
        sum = (sum ^ more) * 0x9e3779b97f4a7c15;
        return sum ^ sum >> 29;
    }

    void begin(int width, int height, std::uint64_t background);
    void add(const Rect& pixels, std::uint64_t look);  // called in the order of drawing
    bool end();  // false: drawing everything is cheaper, or no last frame is known
    const std::vector<Rect>& get_areas() const { return _areas; }  // they may overlap
    void forget() { _last.clear(); }

private:
    int _columns = 0, _rows = 0;
    Rect _all;
    double _filled = 0;  // pixels that the frame draws; a pixel counts each time
    std::vector<std::uint64_t> _cells, _last;
    std::vector<Rect> _areas;
};

}  // namespace korvadia
