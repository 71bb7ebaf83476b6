#pragma once

#include <map>
#include <span>
#include <unordered_map>
#include <vector>

#include "foundation/Coordinates.h"
#include "models/map/BaseTileElement.h"
#include "models/map/MapConstants.h"

namespace korvadia {

inline Coordinates tileAt(Coordinates pixel) {
    return {pixel.x / MapConstants::TILE_DIMENSION, pixel.y / MapConstants::TILE_DIMENSION};
}
inline Coordinates chunkOf(Coordinates tile) {
    return {tile.x / MapConstants::CHUNK_WIDTH_IN_TILES, tile.y / MapConstants::CHUNK_HEIGHT_IN_TILES};
}

// A range of tiles or chunks, including `min` and `max`. A new range is empty.
struct MapRange {
    bool contains(Coordinates at) const { return at.x >= min.x && at.x <= max.x && at.y >= min.y && at.y <= max.y; }
    bool operator==(const MapRange&) const = default;

    Coordinates min, max{-1, -1};
};

struct CoordinatesHash {
    std::size_t operator()(Coordinates at) const { return std::size_t(at.x) * 65599 + std::size_t(at.y); }
};
template <class T>
using ByCoordinates = std::unordered_map<Coordinates, T, CoordinatesHash>;

// The data of one chunk from one answer.
struct MapChunkVo {
    static MapChunkVo parse(Json raw);

    Coordinates chunk;
    std::vector<std::pair<Coordinates, std::vector<MapElementRecord>>> tiles;
};

// The server's data of the map, tile by tile. DynamicMapDataModel writes them, the map's view reads them.
class TileMap : public Counted {
public:
    struct Entry : MapElementRecord {
        Coordinates chunk;  // the chunk with which the record came, as several chunks can have records for one tile
    };

    std::span<const Entry> at(Coordinates tile) const;
    // Replaces the records that the same chunk has brought for the tile before.
    void replace(Coordinates tile, Coordinates chunk, std::vector<MapElementRecord> records);
    MapElementRecord* findVillage(Coordinates tile, int id);
    const MapElementRecord* findVillage(int id) const;  // on any tile

private:
    ByCoordinates<std::vector<Entry>> _tiles;
};

// The visible villages that have a running cooldown, by id. The map's view adds them, and the model removes them when
// their cooldown has ended.
struct LootedFarmtowns : Counted {
    std::map<int, Ref<BaseTileElement>> byId;
};

}  // namespace korvadia
