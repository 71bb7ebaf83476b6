#pragma once

#include <cstdint>

#include "core/Ref.h"

namespace korvadia {

class MapAtlases;
class QuadBatch;
struct BaseTileElement;

// Reads the values of the tiles file. The lowest six bits are the island's type, the next six the slice of its picture,
// and a bit above them means that the slice lies half a tile lower.
struct StaticDataDecoder {
    static bool isRock(int type) { return type > 16 && type < 37; }
    static bool isLand(std::uint32_t tileData);

    static void fillBaseTileElementVO(BaseTileElement& element, std::uint32_t tileData, int tileX, int tileY);
    static Ref<QuadBatch> getIslandBatch(int type, const MapAtlases& atlases);  // the picture of the whole island
};

}  // namespace korvadia
