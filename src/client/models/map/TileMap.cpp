/*
 * Turns the server's chunks into records by tile and keeps them in a table. Each stored record
 * remembers its chunk, so a new answer replaces only what the same chunk brought before. Lookups
 * give out pointers and spans into the table, which may dangle once replace() has changed that
 * tile.
 */
#include "models/map/TileMap.h"

#include "core/Number.h"

namespace korvadia {

MapChunkVo MapChunkVo::parse(Json raw) {
    MapChunkVo data{{raw["x"].integer(), raw["y"].integer()}, {}};
    for (const auto& [row, columns] : raw["tiles"].members())
        for (const auto& [column, tile] : columns.members()) {
            std::vector<MapElementRecord> records;
            for (const Json record : tile["e"].items()) records.push_back(MapElementRecord::parse(record));
            // The outer key is the row and the inner one the column, so "3" and then "7" is x 7, y
            // 3. A tile without elements is listed too, as replace() needs it to clear the chunk's
            // old records.
            data.tiles.emplace_back(Coordinates{toInt(column), toInt(row)}, std::move(records));
        }
    return data;
}

std::span<const TileMap::Entry> TileMap::at(Coordinates tile) const {
    const auto found = _tiles.find(tile);
    return found == _tiles.end() ? std::span<const Entry>() : found->second;
}

void TileMap::replace(Coordinates tile, Coordinates chunk, std::vector<MapElementRecord> records) {
    auto& entries = _tiles[tile];
    std::erase_if(entries, [&](const Entry& entry) { return entry.chunk == chunk; });
    for (auto& record : records) entries.push_back({std::move(record), chunk});
    // Tiles without records don't stay in the table.
    if (entries.empty()) _tiles.erase(tile);
}

MapElementRecord* TileMap::findVillage(Coordinates tile, int id) {
    const auto found = _tiles.find(tile);
    if (found == _tiles.end()) return nullptr;
    for (Entry& entry : found->second)
        if (entry.itemType == entry.FARMTOWN && entry.id == id) return &entry;
    return nullptr;
}

const MapElementRecord* TileMap::findVillage(int id) const {
    for (const auto& [tile, entries] : _tiles)
        for (const Entry& entry : entries)
            if (entry.itemType == entry.FARMTOWN && entry.id == id) return &entry;
    return nullptr;
}

}  // namespace korvadia
