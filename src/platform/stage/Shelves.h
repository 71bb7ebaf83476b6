#pragma once

#include <optional>
#include <vector>

namespace korvadia {

// Finds room for rectangles in a large one. They lie on shelves: rows for similar heights, each with its free
// stretches.
class Shelves {
public:
    struct Place {
        int x = 0, y = 0;
    };

    Shelves(int width, int height) : _width(width), _shelves{{0, height, {{0, width}}}} {}

    std::optional<Place> take(int width, int height);
    void giveBack(Place place, int width);
    bool isEmpty() const { return _shelves.size() == 1 && isFree(_shelves.front()); }

private:
    struct Stretch {
        int x, width;
    };
    struct Shelf {
        int y, height;
        std::vector<Stretch> free;  // from left to right, never touching
    };
    bool isFree(const Shelf& shelf) const { return shelf.free.size() == 1 && shelf.free[0].width == _width; }
    void mergeWithNext(std::size_t shelf);

    int _width;
    std::vector<Shelf> _shelves;  // from top to bottom, without gaps
};

}  // namespace korvadia
