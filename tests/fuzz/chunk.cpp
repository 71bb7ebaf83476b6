/*
 * Parses arbitrary JSON as a chunk of the map, puts its tiles into a TileMap and opens each
 * element as a tap would, where JsonError is an accepted answer.
 */
#include <cmath>
#include <cstdint>
#include <cstdlib>

#include "core/JsonValue.h"
#include "models/map/TileMap.h"

using namespace korvadia;

// Reads what a tap on the element would show.
static void lookAt(const MapElementRecord& record) {
    BaseTileElement element(record);
    // A fixed time keeps the run repeatable: the same input gives the same result.
    element.updateFarmTownData(1'800'000'000, 2, true);
    const auto village = as<FarmTownDetailDataVo>(element.get_typeDependentMapElementData());
    // isfinite also refuses NaN, which would slip through a comparison of ranges.
    if (village && (village->mood < 0 || village->mood > 100 || !std::isfinite(*village->tradeData.tradeRatio)))
        std::abort();
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    try {
        const auto value = JsonValue::parse({reinterpret_cast<const char*>(data), size});
        const auto [chunk, tiles] = MapChunkVo::parse(value);
        TileMap map;
        for (const auto& [tile, records] : tiles) {
            map.replace(tile, chunk, records);
            if (map.at(tile).size() != records.size()) std::abort();
            for (const MapElementRecord& record : map.at(tile)) lookAt(record);
        }
    } catch (const JsonError&) {
    }
    return 0;
}
