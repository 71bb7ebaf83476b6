#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>

#include "core/Json.h"
#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

struct IslandInfo {
    int id = 0;
    int type = 0;
    int value = 0;                 // 0 to 15
    int centerX = 0, centerY = 0;  // map pixels
};

// The part of a world's map that never changes: the tiles and islands.
struct StaticMapDataVO : Counted {
    static constexpr int BYTES_PER_TILE = 6;

    void setTiles(std::string tiles);
    void setIslands(std::string_view records);         // throws a std::runtime_error if the records aren't complete
    std::uint32_t getTile(int column, int row) const;  // the first 4 of the tile's bytes
    // Finds an island by the tile with its centre; null if no island's centre lies there.
    const IslandInfo* getIsland(int column, int row) const;

    std::string worldID;
    std::string tileInfos;
    int tilesPerRowAndColumn = 0;

private:
    std::unordered_map<std::uint32_t, IslandInfo> _islands;
};

// Keeps the unchanging map of the player's world, and knows whether the device has its latest version.
class StaticMapDataModel : public Listener {
public:
    void initialize(Json initialData);  // reads "map_mtime"

    bool isMapFileUpToDate(const std::string& worldId) const;
    void storeMapVersionToFile(const std::string& worldId) const;

    void setStaticData(Ref<StaticMapDataVO> data) { _staticData = std::move(data); }
    const Ref<StaticMapDataVO>& getStaticData() const { return _staticData; }
    void disposeLoadedData() { _staticData = nullptr; }
    void reset() { disposeLoadedData(); }

private:
    std::string _serverVersion;
    Ref<StaticMapDataVO> _staticData;
};

}  // namespace korvadia
