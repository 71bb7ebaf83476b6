/*
 * Decodes a world's tiles and islands from their binary records, and compares the map's version on
 * the device with the server's. Tiles stay as raw bytes and are decoded one at a time when asked
 * for, while islands are decoded at once into a table keyed by the tile of their centre.
 * initialize() has to come before the version checks, as it brings the server's version.
 */
#include "models/map/StaticMapDataModel.h"

#include <cmath>
#include <stdexcept>

#include "core/Text.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "models/map/MapConstants.h"

namespace korvadia {

namespace {

constexpr std::string_view MAP_VERSION_FILE_NAME_POSTFIX = "_map_version";

std::string versionKey(const std::string& worldId) { return worldId + std::string(MAP_VERSION_FILE_NAME_POSTFIX); }

// Takes the highest byte first, so 01 02 03 04 becomes 0x01020304.
std::uint32_t readWord(std::string_view bytes) {
    std::uint32_t word = 0;
    for (const unsigned char byte : bytes.substr(0, 4)) word = word << 8 | byte;
    return word;
}

// Column 2, row 3 gives 131075. The row has to lie between 0 and 65535, or it would run into the
// column's bits.
std::uint32_t tileKey(int column, int row) { return static_cast<std::uint32_t>(column) << 16 | row; }

}  // namespace

void StaticMapDataVO::setTiles(std::string tiles) {
    if (tiles.size() < BYTES_PER_TILE) throw std::runtime_error("The map has no tiles");
    tileInfos = std::move(tiles);
    // The map is taken to be square: 6,000,000 bytes are 1,000,000 tiles, and so 1000 in each row
    // and column.
    tilesPerRowAndColumn = static_cast<int>(std::sqrt(static_cast<double>(tileInfos.size()) / BYTES_PER_TILE));
}

void StaticMapDataVO::setIslands(std::string_view records) {
    constexpr std::size_t RECORD = 8;
    if (records.size() % RECORD != 0) throw std::runtime_error("The map's islands end in the middle of one");
    _islands.clear();
    _islands.reserve(records.size() / RECORD);
    for (; !records.empty(); records.remove_prefix(RECORD)) {
        const std::uint32_t packed = readWord(records.substr(4));
        // From the top, 8 bits are the type, 10 are x, 10 are y and 4 are the value: 0x037D1F27 is
        // type 3 at x 500, y 498 with value 7.
        const int type = packed >> 24, x = packed >> 14 & 1023, y = packed >> 4 & 1023, value = packed & 15;
        if (type >= static_cast<int>(MapConstants::ISLANDS.size())) continue;
        const auto [centerX, centerY] = MapConstants::centreOfIsland(x, y, type);
        _islands.insert_or_assign(
            tileKey(centerX / MapConstants::TILE_DIMENSION, centerY / MapConstants::TILE_DIMENSION),
            IslandInfo{static_cast<int>(readWord(records)), type, value, centerX, centerY});
    }
}

std::uint32_t StaticMapDataVO::getTile(int column, int row) const {
    // Tiles lie row by row, so in a map 1000 wide, column 2 of row 1 starts at byte 6012. A column
    // beyond the row's end would read a tile of the next row.
    return readWord(
        std::string_view(tileInfos).substr(BYTES_PER_TILE * (std::size_t(row) * tilesPerRowAndColumn + column)));
}

const IslandInfo* StaticMapDataVO::getIsland(int column, int row) const {
    const auto found = _islands.find(tileKey(column, row));
    return found == _islands.end() ? nullptr : &found->second;
}

void StaticMapDataModel::initialize(Json initialData) { _serverVersion = initialData["map_mtime"].text(); }

bool StaticMapDataModel::isMapFileUpToDate(const std::string& worldId) const {
    const auto version = EncryptedLocalStoreService::getProperty(versionKey(worldId));
    // Without a stored version the map has to be loaded; an equal or later one will do.
    return version && compareTexts(*version, _serverVersion) >= 0;
}

void StaticMapDataModel::storeMapVersionToFile(const std::string& worldId) const {
    if (!_serverVersion.empty() && EncryptedLocalStoreService::getProperty(versionKey(worldId)) != _serverVersion)
        EncryptedLocalStoreService::setProperty(versionKey(worldId), _serverVersion);
}

}  // namespace korvadia
