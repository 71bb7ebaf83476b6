/*
 * Turns the server's answer about a siege into plain values. ConquestDataVo::parseData reads both
 * players and the siege itself, sorts the besieging units, and hands each of the two towns to its
 * own object.
 */
#include "models/conquest/ConquestDataVo.h"

#include <algorithm>

#include "models/units/DataUnits.h"

namespace korvadia {

// Member names are unit ids and their values are counts, so a member "x" with 5 becomes one unit
// with a total of 5.
static std::vector<Ref<AUnitVo>> parseBesiegers(Json counts) {
    std::vector<Ref<AUnitVo>> units;
    for (const auto& [id, count] : counts.members()) {
        const auto unit = make<AUnitVo>();
        unit->id = id;
        unit->total = count.integer();
        unit->textureId = DataUnits::getTextureId(id);
        units.push_back(unit);
    }
    // The sort is stable, so units with an equal index keep the order they had in the JSON.
    std::ranges::stable_sort(units, {}, [](const auto& unit) { return DataUnits::getSortIndex(unit->id); });
    return units;
}

void ConquerorTownVo::parseData(Json town) {
    id = town["id"].integer();
    name = town["name"].text();
}

void ConquestDataVo::parseData(Json conquest) {
    const Json conqueror = conquest["conqueror"], defender = conquest["defender"];
    conquerorId = conqueror["id"].integer();
    conquerorName = conqueror["name"].text();
    conquerorAllianceId = conqueror["alliance_id"].integer();
    conquerorAllianceName = conqueror["alliance_name"].text();
    defenderId = defender["id"].integer();
    defenderName = defender["name"].text();
    defenderAllianceId = defender["alliance_id"].integer();
    defenderAllianceName = defender["alliance_name"].text();

    // Is 0 when the siege has already ended, which BaseConquestCommand checks before it opens the
    // screen.
    conquerorUnitsId = conquest["conqueror_units_id"].integer();
    conquestFinishedAt = conquest["conquest_finished_at"].number(0);
    conquerorUnits = parseBesiegers(conquest["conqueror_units"]);
    movements = JsonValue(conquest["format_movements"]);
    publicId = conquest["public_id"].text();
    conquerorTown.parseData(conquest["conqueror_town"]);
    town->set_data(conquest["town"]);
}

}  // namespace korvadia
