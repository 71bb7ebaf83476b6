#pragma once

#include <string_view>
#include <vector>

// Where towns, villages and all else stand on an island. The art keeps land under them, and its trees away.
namespace korvadia::practice::island_places {

inline constexpr int count = 16, tile = 128;
inline constexpr int townWidth = 70, townHeight = 56;

// The top left corner of a town's picture, from that of the island.
struct Place {
    int x, y;
};

// rows: the island's tiles from the top, # for land, with one sign between two rows.
inline Place at(std::string_view rows, int number) {
    const int stride = int(rows.find_first_not_of(".#")) + 1;
    std::vector<int> land;
    for (int i = 0; i < int(rows.size()); ++i)
        if (rows[std::size_t(i)] == '#') land.push_back(i);
    const int chosen = land[std::size_t(number) * land.size() / count % land.size()];
    // a step away from the sea, and a little out of line
    const auto isLand = [&](int i) { return i >= 0 && i < int(rows.size()) && rows[std::size_t(i)] == '#'; };
    const auto aside = [&](int next, int salt) {
        return 16 * (isLand(chosen + next) - isLand(chosen - next)) + (number * salt % 5 - 2) * 5;
    };
    return {chosen % stride * tile + (tile - townWidth) / 2 + aside(1, 2),
            chosen / stride * tile + 28 + aside(stride, 3)};
}

}  // namespace korvadia::practice::island_places
