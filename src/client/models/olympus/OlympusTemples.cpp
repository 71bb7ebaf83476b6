/*
 * Keeps the temples in step with the server's records and answers questions about them by town id,
 * island and size. Changes come in through update() and deleteModel(), which also mark the
 * affected map chunks, while parseData() turns raw data into a TempleVO. The lookup by island uses
 * its own index, _byIsland, which points to the records and so must be emptied whenever they
 * change. The questions by size share getTemplesOfSize(), and the static functions work from their
 * arguments alone.
 */
#include "models/olympus/OlympusTemples.h"

#include <algorithm>

#include "foundation/texts/StringHelper.h"
#include "foundation/texts/Underscore.h"
#include "messages/LinkHeaderVO.h"
#include "models/map/DynamicMapDataModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

static Coordinates chunkOf(const TempleVO& temple) { return {temple.chunks_x, temple.chunks_y}; }

Ref<TempleVO> OlympusTemples::parseData(Json raw) {
    // A parsed record may replace an older one, and the index would still lead to the old one if
    // it stayed filled.
    _byIsland.clear();
    return TempleVO::parse(raw);
}

void OlympusTemples::update(Json record) {
    const int id = record["id"].integer();
    // Fetched before the base class handles the record, as the chunk that the temple leaves is
    // needed afterwards.
    const auto before = getTempleById(id);
    BaseUpdatableCollection::update(record);
    const auto now = getTempleById(id);
    // A change of owner or protection alone doesn't touch the map; only a new temple or different
    // coords get past this line.
    if (!now || (before && before->coords == now->coords)) return;
    // A moved temple marks its old and its new chunk. A new temple has no old one and names its
    // own chunk twice.
    _map->markLoadedChunkForUpdate({chunkOf(before ? *before : *now), chunkOf(*now)});
}

void OlympusTemples::deleteModel(Json deletion) {
    // Must come before the removal, which would leave no way to find the chunk. For an unknown id
    // it is null, and no chunk is marked.
    const auto gone = getTempleById(deletion["deleted_id"].integer());
    _byIsland.clear();
    BaseUpdatableCollection::deleteModel(deletion);
    if (gone) _map->markLoadedChunkForUpdate({chunkOf(*gone)});
}

void OlympusTemples::reset() {
    _byIsland.clear();
    BaseUpdatableCollection::reset();
}

Ref<TempleVO> OlympusTemples::getTempleAtPosition(int islandX, int islandY) const {
    // Built on the first question after a change. If two temples shared an island, emplace would
    // keep the first.
    if (_byIsland.empty())
        for (TempleVO& temple : records()) _byIsland.emplace(Island{temple.island_x, temple.island_y}, &temple);
    const auto found = _byIsland.find({islandX, islandY});
    return found == _byIsland.end() ? nullptr : found->second;
}

Ref<TempleVO> OlympusTemples::getOlympus() const {
    const auto temples = getTemplesOfSize(TempleVO::OLYMPUS);
    return temples.empty() ? nullptr : temples.front();
}

bool OlympusTemples::isProtected(int townId) const {
    const auto temple = get(townId);
    // The protection is over in the very second it ends: with an end of 100 and a server time of
    // 100 this is false.
    return temple && temple->temple_protection_ends > _heartbeat->get_currentServertimeInSec();
}

std::vector<Ref<TempleVO>> OlympusTemples::getTemplesOfSize(std::string_view size) const {
    std::vector<Ref<TempleVO>> temples;
    for (TempleVO& temple : records())
        if (size.empty() || temple.temple_size == size) temples.push_back(&temple);
    return temples;
}

std::vector<std::string> OlympusTemples::getOceanIdsForTemples(std::string_view size) const {
    std::vector<std::string> oceans;
    for (const auto& temple : getTemplesOfSize(size)) {
        const std::string ocean = getOceanId(temple->island_x, temple->island_y);
        // Keeps each ocean once, in the order in which the temples first name it.
        if (std::ranges::count(oceans, ocean) == 0) oceans.push_back(ocean);
    }
    return oceans;
}

int OlympusTemples::getAmountOfConqueredTemples(std::string_view size) const {
    return int(
        std::ranges::count_if(getTemplesOfSize(size), [](const auto& temple) { return temple->alliance_id != 0; }));
}

std::map<int, std::string> OlympusTemples::getAlliancesForTemples(std::string_view size) const {
    std::map<int, std::string> alliances;
    for (const auto& temple : getTemplesOfSize(size)) alliances[temple->alliance_id] = temple->alliance_name;
    return alliances;
}

int OlympusTemples::getMapOffsetForTemple(std::string_view size) {
    if (size == TempleVO::OLYMPUS) return MAP_OFFSET_X_OLYMPUS;
    // Any size other than small and Olympus counts as large here.
    return size == TempleVO::SMALL ? 0 : MAP_OFFSET_X_LARGE_TEMPLES;
}

std::string OlympusTemples::getOceanId(int islandX, int islandY) {
    // The first digit of each coordinate makes the id: island 512, 487 lies in ocean "54".
    return {std::to_string(islandX).front(), std::to_string(islandY).front()};
}

std::string OlympusTemples::getTextureNameForTemple(std::string_view size, const std::string& god) {
    if (size == TempleVO::OLYMPUS) return "map_asset_mobile_olympus";
    return (size == TempleVO::SMALL ? "map_asset_mobile_small_temple_" : "map_asset_mobile_large_temples_") +
           (god.empty() ? "zeus" : god);  // no picture shows a temple without a god
}

std::vector<Ref<LinkHeaderVO>> OlympusTemples::getTempleLinkData(const TempleVO& temple, bool isTempleLinkEnabled) {
    using Link = LinkHeaderVO;
    constexpr const char* y = " Y:\u2060";  // the joiner prevents a line break before the number
    const std::string place = "X:" + std::to_string(temple.island_x) + y + std::to_string(temple.island_y);
    const std::string ocean = _gettext("Ocean: %1s", getOceanId(temple.island_x, temple.island_y));
    return {
        make<Link>(Link::TEMPLE_TRIGGERED, temple.id, "", StringHelper::toBold(temple.get_name()), isTempleLinkEnabled),
        make<Link>(Link::ISLAND_TRIGGERED, temple.id, ocean, place),
        temple.alliance_name.empty() ? make<Link>(Link::ALLIANCE_TRIGGERED, 0, _gettext("Olympus"), "", false, false)
                                     : make<Link>(Link::ALLIANCE_TRIGGERED, temple.alliance_id, _gettext("Alliance:"),
                                                  temple.alliance_name, true, false)};
}

}  // namespace korvadia
