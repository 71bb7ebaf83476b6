#pragma once

#include <string>

namespace korvadia {

// A place on the island map.
struct Coordinates {
    int x = 0;
    int y = 0;

    static Coordinates difference(const Coordinates& a, const Coordinates& b) { return {a.x - b.x, a.y - b.y}; }
    std::string get_coordinateKey() const { return std::to_string(x) + "/" + std::to_string(y); }
    bool operator==(const Coordinates&) const = default;
};

}  // namespace korvadia
