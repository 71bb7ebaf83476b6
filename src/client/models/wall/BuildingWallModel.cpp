/*
 * Asks for the wall data of a town, sorts the answer into four lists of units and dispatches them
 * together in one WallDataVo.
 */
#include "models/wall/BuildingWallModel.h"

#include <algorithm>

#include "models/units/DataUnits.h"

namespace korvadia {

namespace {

WallDataVo::Units unitsOf(Json countsById) {
    WallDataVo::Units units;
    for (const auto& [id, count] : countsById.members()) {
        // A unit with a count of 0 isn't even looked up, and an id for which no unit is found is
        // left out.
        const auto unit = count.number() > 0 ? DataUnits::getUnitByID(id) : nullptr;
        if (!unit) continue;
        unit->total = count.integer();
        units.push_back(unit);
    }
    std::sort(units.begin(), units.end(), AUnitVo::sortBySortIndex);
    return units;
}

}  // namespace

// The header only declares AUnitVo, so the constructor and destructor, which handle the references
// to it, are defined here.
WallDataVo::WallDataVo() = default;
WallDataVo::~WallDataVo() = default;

Ref<WallDataVo> WallDataVo::parse(Json raw) {
    const Json counts = raw["all_losses_and_kills"];
    auto wall = make<WallDataVo>();
    // Level 0 means that there is no wall.
    wall->activeCityHasWall = raw["current_level"].number() > 0;
    wall->defenseLosses = unitsOf(counts["def_losses"]);
    wall->defenseDefeats = unitsOf(counts["def_kills"]);
    wall->offenseLosses = unitsOf(counts["att_losses"]);
    wall->offenseDefeats = unitsOf(counts["att_kills"]);
    return wall;
}

void BuildingWallModel::getWallData() {
    askForTown(ApiRequest("ApiBuildingWall", "getData"), {this, &BuildingWallModel::onWallData});
}

void BuildingWallModel::onWallData(Json result) { _wallData->dispatch(WallDataVo::parse(result)); }

}  // namespace korvadia
