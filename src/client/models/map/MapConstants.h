#pragma once

#include <array>
#include <string>
#include <string_view>

#include "foundation/Coordinates.h"

namespace korvadia {

// A kind of island: where its centre lies, in map pixels from the corner of its block of tiles.
struct IslandType {
    int centerX = 0;
    int centerY = 0;
    std::string image;  // the file name of its whole picture
};

struct MapConstants {
    static constexpr std::string_view MAP_FILE_PATH = "data/map/";
    static constexpr int TILE_DIMENSION = 128;  // map pixels
    static constexpr int CHUNK_WIDTH_IN_TILES = 20;
    static constexpr int CHUNK_HEIGHT_IN_TILES = 20;

    static const std::array<IslandType, 61> ISLANDS;  // by the number that the server gives; 0 is none

    // In map pixels. Odd columns lie lower.
    static Coordinates centreOfIsland(int islandX, int islandY, int islandType);
};

}  // namespace korvadia
