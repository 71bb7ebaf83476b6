#pragma once

#include <cstdint>
#include <vector>

#include "stage/Geometry.h"

namespace korvadia {

// Tells where a frame differs from the last one, by a sum for each small cell of all that is drawn over it.
class FrameChanges {
public:
    static std::uint64_t mixed(std::uint64_t sum, std::uint64_t more) {
        sum = (sum ^ more) * 0x9e3779b97f4a7c15;
        return sum ^ sum >> 29;
    }

    void begin(int width, int height, std::uint64_t background);
    void add(const Rect& pixels, std::uint64_t look);  // the lowest first
    bool end();                                        // false: so much has changed that all is best drawn anew
    const std::vector<Rect>& get_areas() const { return _areas; }  // they may overlap
    void forget() { _last.clear(); }

private:
    int _columns = 0, _rows = 0;
    Rect _all;
    double _filled = 0;  // pixels, as often as they are drawn
    std::vector<std::uint64_t> _cells, _last;
    std::vector<Rect> _areas;
};

}  // namespace korvadia
