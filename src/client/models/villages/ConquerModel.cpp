/*
 * Fetches what is needed to attack a village and sends the attack. `updateData` returns nothing:
 * its answer is parsed into a new record and goes out through the signal map. `attackFarmTown`
 * reports its success the same way, after a sound.
 */
#include "models/villages/ConquerModel.h"

#include "messages/SoundSignal.h"
#include "models/buildings/DataBuildings.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitsHelper.h"
#include "models/units/UnitsModel.h"

namespace korvadia {

// Leaves out units that this world doesn't have.
static FarmTownConquerData::Units unitsOf(Json list, std::string_view totalKey) {
    // The lists name their totals differently, "sum" for the defenders and "sum_in_town" for the
    // active town, so the caller passes the key.
    FarmTownConquerData::Units units;
    for (const Json raw : list.items())
        if (const auto unit = DataUnits::getUnitByID(raw["id"].text())) {
            unit->total = raw[totalKey].integer();
            units.push_back(unit);
        }
    return units;
}

Ref<FarmTownConquerData> FarmTownConquerData::parse(Json raw) {
    auto data = make<FarmTownConquerData>();
    data->targetName = raw["farm_town_name"].text();
    data->isRevolting = raw["relation_status"].integer() == 2;
    data->gameTip = raw["hint"].text();
    data->requiredUnitStrength = raw["unit_strength_for_next_step"].integer();
    data->currentUnitStrengthOnIsland = raw["sum_unit_strength_on_island"].integer();
    data->defendingElements = unitsOf(raw["farm_town_resistance"], "sum");
    data->attackingUnits = unitsOf(raw["units_in_active_town"], "sum_in_town");
    data->wallLevel = raw["resistance_buildings"]["wall"].integer();
    // Without a wall, the defenders are just the units.
    if (data->wallLevel <= 0) return data;

    // The wall joins the defenders as a plain record with a picture and its level as the total, so
    // a level of 5 looks like 5 units. It has no unit id and is added last.
    const auto wall = make<AUnitVo>();
    wall->textureId = DataBuildings::getById("wall")->iconTextureId;
    wall->total = data->wallLevel;
    data->defendingElements.push_back(wall);
    return data;
}

void ConquerModel::updateData(int targetId) {
    const auto onConquerDataLoaded = [this](Json result) {
        _signals->dispatch(FarmTownsSignalMap::ON_CONQUER_DATA, FarmTownConquerData::parse(result));
    };
    askForTown(ApiRequest("ApiFarmTownInfo", "getAttackWithTownUnits").with("target_id", targetId),
               {this, onConquerDataLoaded});
}

void ConquerModel::attackFarmTown(int targetId, const FarmTownConquerData::Units& units) {
    const auto onAttackFarmSuccess = [this] {
        _sound->dispatch({SoundNames::ATTACK_CITY_FARMTOWN_GROUND});
        _signals->dispatch(FarmTownsSignalMap::ON_CONQUER_ATTACK_STARTED);
    };
    // The request and its proof both use each unit's `count`, not the `total` that `parse` fills
    // in, so the caller must set `count` first.
    order(ApiRequest("ApiFarmTownInfo", "sendUnits")
              .with("target_id", targetId)
              .with("params", UnitsHelper::convertUnitVectorToParamsObject(units))
              .provenBy(_units->howOftenSent(UnitsHelper::getCounts(units))),
          {this, onAttackFarmSuccess});
}

}  // namespace korvadia
