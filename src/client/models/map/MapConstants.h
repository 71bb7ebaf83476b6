#pragma once

#include <array>
#include <string>
#include <string_view>

#include "foundation/Coordinates.h"

namespace korvadia {

// A type of island. The centre is given in map pixels from the top left corner of the island's block of tiles.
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

    static const std::array<IslandType, 61> ISLANDS;  // by the server's number for the type; 0 means no island

    // Returns map pixels. Odd columns of tiles lie lower.
    static Coordinates centreOfIsland(int islandX, int islandY, int islandType);
};

}  // namespace korvadia
