#include "models/map/TileMap.h"

namespace korvadia {

std::span<const TileMap::Entry> TileMap::at(Coordinates tile) const {
    const auto found = _tiles.find(tile);
    return found == _tiles.end() ? std::span<const Entry>() : found->second;
}

void TileMap::replace(Coordinates tile, Coordinates chunk, std::vector<MapElementRecord> records) {
    auto& entries = _tiles[tile];
    std::erase_if(entries, [&](const Entry& entry) { return entry.chunk == chunk; });
    for (auto& record : records) entries.push_back({std::move(record), chunk});
    if (entries.empty()) _tiles.erase(tile);
}

MapElementRecord* TileMap::findVillage(Coordinates tile, int id) {
    const auto found = _tiles.find(tile);
    if (found == _tiles.end()) return nullptr;
    for (Entry& entry : found->second)
        if (entry.itemType == entry.FARMTOWN && entry.id == id) return &entry;
    return nullptr;
}

}  // namespace korvadia
