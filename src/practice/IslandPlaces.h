#pragma once

#include <cstdlib>
#include <string_view>
#include <vector>

// The places of towns, villages and everything else on an island. The pictures of the islands have land without trees
// there.
namespace korvadia::practice::island_places {

inline constexpr int count = 16, tile = 128;
inline constexpr int townWidth = 70, townHeight = 56;

// The top left corner of a town's picture, measured from the corner of the island's picture.
struct Place {
    int x, y;
};

// The middle of an inhabited island, where the client draws the island's sign.
inline Place signOf(int type) {
    constexpr Place centres[] = {{512, 320}, {508, 272}, {512, 256}, {384, 192}, {512, 316}, {448, 288}, {320, 288},
                                 {384, 256}, {448, 288}, {448, 288}, {512, 320}, {448, 223}, {448, 213}, {448, 288},
                                 {448, 288}, {448, 352}, {448, 160}, {433, 248}, {448, 288}, {448, 288}};
    return type >= 1 && type <= 10 ? centres[type - 1] : type >= 37 && type <= 46 ? centres[type - 27] : Place{};
}

// Every point where a town could stand, at this distance along each row of tiles.
inline std::vector<Place> spotsOn(std::string_view rows, Place sign, int apart) {
    const int stride = int(rows.find_first_not_of(".#")) + 1;
    const auto isLand = [&](int i) { return i >= 0 && i < int(rows.size()) && rows[std::size_t(i)] == '#'; };
    std::vector<Place> spots;
    for (int row = 0; row * stride < int(rows.size()); ++row)
        for (int x = tile / 2; x < stride * tile; x += apart) {
            const auto tileAt = [&](int at) { return row * stride + at / tile; };
            if (!isLand(tileAt(x - 56)) || !isLand(tileAt(x + 56))) continue;
            // moves the town away from the sea, and a little out of line
            const auto aside = [&](int next, int salt) {
                return 16 * (isLand(tileAt(x) + next) - isLand(tileAt(x) - next)) + (tileAt(x) * salt % 5 - 2) * 5;
            };
            const Place middle{x + (apart == tile ? aside(1, 2) : 0), row * tile + 56 + aside(stride, 3)};
            if (std::abs(middle.x - sign.x) > 60 || std::abs(middle.y - sign.y) > 54)
                spots.push_back({middle.x - townWidth / 2, middle.y - townHeight / 2});
        }
    return spots;
}

// `rows` are the island's tiles from the top, # for land, with one other sign between two rows.
inline std::vector<Place> of(std::string_view rows, int type) {
    std::vector<Place> spots = spotsOn(rows, signOf(type), tile), places;
    if (spots.size() < count) spots = spotsOn(rows, signOf(type), 80);
    for (std::size_t number = 0; number < count; ++number) places.push_back(spots[number * spots.size() / count]);
    return places;
}

}  // namespace korvadia::practice::island_places
