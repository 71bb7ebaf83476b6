#pragma once

#include <cstdint>

#include "core/Ref.h"

namespace korvadia {

class MapAtlases;
class QuadBatch;
struct BaseTileElement;

// Reads the tiles file's values: an island's type in the lowest six bits, the slice in the next six, and above them
// whether it lies half a tile lower.
struct StaticDataDecoder {
    static bool isRock(int type) { return type > 16 && type < 37; }
    static bool isLand(std::uint32_t tileData);

    static void fillBaseTileElementVO(BaseTileElement& element, std::uint32_t tileData, int tileX, int tileY);
    static Ref<QuadBatch> getIslandBatch(int type, const MapAtlases& atlases);  // the whole island
};

}  // namespace korvadia
