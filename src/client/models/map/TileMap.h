#pragma once

#include <cstdint>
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

// Tiles or chunks, both ends included. A new one holds none.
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

// What one answer tells of one chunk.
struct MapChunkVo {
    static MapChunkVo parse(Json raw);

    Coordinates chunk;
    std::vector<std::pair<Coordinates, std::vector<MapElementRecord>>> tiles;
};

// What the server has told of the map, tile by tile. The model writes it, the view reads it.
class TileMap : public Counted {
public:
    struct Entry : MapElementRecord {
        Coordinates chunk;  // that brought it: several may tell of one tile
    };

    std::span<const Entry> at(Coordinates tile) const;
    // In place of what this chunk has told of the tile before.
    void replace(Coordinates tile, Coordinates chunk, std::vector<MapElementRecord> records);
    MapElementRecord* findVillage(Coordinates tile, int id);
    const MapElementRecord* findVillage(int id) const;  // anywhere

private:
    ByCoordinates<std::vector<Entry>> _tiles;
};

// The villages on show whose cooldown runs, by id. The view adds them; the model takes them out when it has ended.
struct LootedFarmtowns : Counted {
    std::map<int, Ref<BaseTileElement>> byId;
};

}  // namespace korvadia
