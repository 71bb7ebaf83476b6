/*
 * Turns the packed number of a map tile into the position, texture and container of its element,
 * and puts whole islands together from their slices. Single tiles and whole islands share the same
 * helpers for block size, atlas and slice name, so both find the same pictures. Callers check
 * `isLand` first, because the helpers use the type as an index without a test.
 */
#include "screens/map/StaticDataDecoder.h"

#include "models/map/BaseTileElement.h"
#include "models/map/MapConstants.h"
#include "screens/map/MapAtlases.h"
#include "stage/Image.h"
#include "stage/QuadBatch.h"

namespace korvadia {

namespace {

// The table below has no entries for rocks: type 16 uses entry 15, and type 37 uses entry 37 - 21
// = 16. Types must therefore be 1 to 16 or 37 to 60.
struct Block {
    int columns, rows;
};

// The size of an island's picture in tiles. Tiles with only sea have no slice.
Block blockOf(int type) {
    // clang-format off
    constexpr Block blocks[] = {
        {9, 5}, {8, 4}, {9, 5}, {7, 4}, {9, 5}, {8, 5}, {6, 5}, {7, 5}, {8, 5}, {8, 5},  // 1 to 10
        {5, 3}, {4, 3}, {6, 4}, {4, 3}, {5, 3}, {6, 4},                                  // 11 to 16
        {9, 5}, {8, 4}, {8, 4}, {8, 5}, {8, 5}, {8, 5}, {8, 4}, {8, 4}, {8, 5}, {7, 5},  // 37 to 46
        {6, 4}, {5, 3}, {7, 3}, {5, 5}, {5, 3}, {7, 3}, {6, 3},                          // 47 to 53
        {5, 4}, {5, 3}, {6, 4}, {5, 4}, {6, 4}, {5, 4}, {6, 4}};                         // 54 to 60
    // clang-format on
    return blocks[type <= 16 ? type - 1 : type - 21];
}

std::string_view atlasOfIsland(int type) {
    return type <= 10 || (type >= 37 && type <= 40) || type == 60 ? MapAtlases::ISLANDS_1 : MapAtlases::ISLANDS_2;
}

// The file ending is cut off and the slice gets at least two digits: "a.png" with slice 7 gives
// "a_slice_07".
std::string sliceName(int type, int slice) {
    const std::string& image = MapConstants::ISLANDS[type].image;
    return image.substr(0, image.find('.')) + (slice < 10 ? "_slice_0" : "_slice_") + std::to_string(slice);
}

}  // namespace

bool StaticDataDecoder::isLand(std::uint32_t tileData) {
    // Type 0 is no land, and the upper limit keeps the type within the ISLANDS table.
    return (tileData & 63) != 0 && (tileData & 63) < MapConstants::ISLANDS.size();
}

void StaticDataDecoder::fillBaseTileElementVO(BaseTileElement& element, std::uint32_t tileData, int tileX, int tileY) {
    constexpr int tile = MapConstants::TILE_DIMENSION;
    // For example, 4741 is 4096 + 10 * 64 + 5: type 5, slice 10, and the bit for the lower
    // position is set.
    const int type = tileData & 63, slice = tileData >> 6 & 63;
    element.isOdd = tileData >> 12 != 0;
    element.xAbsolute = tileX * tile;
    element.yAbsolute = tileY * tile + (element.isOdd ? tile / 2 : 0);

    // Rocks are single pictures, so they leave before the island's batch fields are set. `blockOf`
    // has no entry for them either.
    if (isRock(type)) {
        element.containerName = element.ROCK_CONTAINER_NAME;
        element.textureAtlasId = MapAtlases::ROCKS;
        element.textureName = "rock" + std::to_string(slice);
        element.isHDPI = true;
        return;
    }
    element.containerName = element.BG_CONTAINER_NAME;
    element.textureAtlasId = atlasOfIsland(type);
    element.textureName = sliceName(type, slice);
    element.isIsland = true;
    element.batchType = type;
    // Steps back from the slice to the island's top left tile, so all its slices get the same
    // batch position. Slice 10 of type 5, nine columns wide, is in column 1 and row 1: tile (20,
    // 30) gives (19, 29).
    element.batchXID = tileX - slice % blockOf(type).columns;
    element.batchYID = tileY - slice / blockOf(type).columns;
}

Ref<QuadBatch> StaticDataDecoder::getIslandBatch(int type, const MapAtlases& atlases) {
    const auto [columns, rows] = blockOf(type);
    const auto batch = make<QuadBatch>();
    // Slice numbers run row by row, and those without a texture are skipped. Positions count from
    // the island's top left corner, without the half tile of odd islands.
    for (int slice = 0; slice < columns * rows; ++slice)
        if (const auto texture = atlases.texture(atlasOfIsland(type), sliceName(type, slice))) {
            const auto image = make<Image>(texture);
            image->place(slice % columns * MapConstants::TILE_DIMENSION,
                         slice / columns * MapConstants::TILE_DIMENSION);
            batch->addImage(*image);
        }
    return batch;
}

}  // namespace korvadia
