#pragma once

#include <string>

namespace korvadia {

// A place on the island map.
struct Coordinates {
    int x = 0;
    int y = 0;

    bool operator==(const Coordinates&) const = default;
};

}  // namespace korvadia
