#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Canvas.h"

namespace korvadia::art {

// A picture without its empty border, and where it lies on its page.
struct Region {
    std::string name;
    Canvas canvas;
    int left = 0, top = 0, width = 0, height = 0;  // the part that is kept
    int x = 0, y = 0;
    bool whole = false;  // stretched and tiled pictures keep their borders
    bool frame = false;  // frames of clips go first: all of one clip must share a page
};

struct Page {
    int width = 0, height = 0;
    std::vector<Region> regions;
};

void trim(Region& region);

// Places the regions on as few pages as they need, the smallest that will do.
std::vector<Page> pack(std::vector<Region> regions, int largest);

// What compression changes in the visible pixels, summed up.
struct Errors {
    double squares = 0, count = 0;

    void add(const Errors& other) { squares += other.squares, count += other.count; }
    double decibels() const;
};

struct Packed {
    std::vector<std::uint8_t> file;
    Errors s3tc, etc2;
};
Packed compress(const Page& page);

}  // namespace korvadia::art
