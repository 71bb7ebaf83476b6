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
    int column = 0, row = 0;  // of the top left tile
    bool inhabited = false, isRock = false;
    int townPlaces = 0, villages = 0;  // the first places are for towns, the next for villages

    int sea() const { return column / 100 * 10 + row / 100; }
    MapPoint corner() const { return {column * MapPoint::tile, row * MapPoint::tile + column % 2 * 64}; }
};

// The sea with its islands, the same for the same seed. Inhabited islands come first, from the middle outwards.
class Archipelago {
public:
    static constexpr int side = 1000;                            // in tiles
    static constexpr int bandits = 14, quest = 15, places = 16;  // of an inhabited island

    explicit Archipelago(unsigned seed, bool hasBandits = true);  // more villages stand where there are none

    const std::vector<Island>& islands() const { return _islands; }
    const Island& island(Id id) const { return _islands.at(std::size_t(id - 1)); }
    static MapPoint place(const Island& island, int number);
    static Id village(const Island& island, int number) { return island.id * 10 + number; }
    static const char* villageName(Id village) {
        constexpr const char* names[] = {"Elaia", "Aigai", "Sykea", "Kalamos", "Zeia", "Melissa", "Thisbe", "Orneai"};
        return names[std::size_t(village % 10) % std::size(names)];
    }

    struct Tile {
        int column, row, slice;  // slice: which part of an island's picture, or which rock
    };

    // The two map files as devices download them.
    std::string tilesFile() const;
    std::string islandsFile() const;

private:
    std::vector<Tile> rocksAtSea() const;

    std::vector<Island> _islands;
};

}  // namespace korvadia::practice
