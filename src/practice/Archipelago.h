#pragma once

#include <iterator>
#include <string>
#include <vector>

#include "practice/Record.h"

namespace korvadia::practice {

struct MapPoint {
    static constexpr int tile = 128, chunk = 20 * tile;
    int chunkX() const { return x / chunk; }
    int chunkY() const { return y / chunk; }

    int x = 0, y = 0;
};

struct Island {
    Id id = 0;
    int type = 0;
    int column = 0, row = 0;  // the island's top left tile
    bool inhabited = false, isRock = false;
    int townPlaces = 0, villages = 0;  // of an island's places, the first are for towns and the next for villages

    int sea() const { return column / 100 * 10 + row / 100; }
    MapPoint corner() const { return {column * MapPoint::tile, row * MapPoint::tile + column % 2 * 64}; }
};

// The sea with its islands. The same seed gives the same sea. Inhabited islands come first, from the middle outwards.
class Archipelago {
public:
    static constexpr int side = 1000;  // the sea's width and height, in tiles
    // the numbers of these places on an inhabited island, and how many places it has
    static constexpr int bandits = 14, quest = 15, places = 16;

    explicit Archipelago(unsigned seed, bool hasBandits = true);  // worlds without bandits have more villages

    const std::vector<Island>& islands() const { return _islands; }
    const Island& island(Id id) const;  // throws if there is none
    static MapPoint place(const Island& island, int number);
    static Id village(const Island& island, int number) { return island.id * 10 + number; }
    static const char* villageName(Id village) {
        constexpr const char* names[] = {"Elaia", "Aigai", "Sykea", "Kalamos", "Zeia", "Melissa", "Thisbe", "Orneai"};
        return names[std::size_t(village % 10) % std::size(names)];
    }

    struct Tile {
        int column, row, slice;  // slice: the part of an island's picture, or the rock's kind
    };

    // The contents of the two map files that devices download.
    std::string tilesFile() const;
    std::string islandsFile() const;

private:
    std::vector<Tile> rocksAtSea() const;

    std::vector<Island> _islands;
};

}  // namespace korvadia::practice
