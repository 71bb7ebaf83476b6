/*
 * Asks what the active town needs to settle a free place, and sends the colonists there. Both
 * requests name the place by its island and its number on it, through one helper. Answers are
 * passed on as signals: the parsed data for getInfo(), the place for colonise().
 */
#include "models/founding/FoundCityModel.h"

#include <algorithm>

#include "foundation/Wiring.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitsHelper.h"
#include "models/units/UnitsModel.h"

namespace korvadia {

namespace {

ApiRequest requestForPlace(const char* method, int islandId, int numberOnIsland) {
    return ApiRequest("ApiUninhabitedPlaceInfo", method)
        .with("island_id", islandId)
        .with("target_number_on_island", numberOnIsland);
}

}  // namespace

Ref<FoundCityData> FoundCityData::parse(Json raw) {
    auto data = make<FoundCityData>();
    data->neededCulturePoints = raw["needed_culture_points"].integer();
    data->duration = raw["duration"].number();
    data->foundationDuration = raw["foundation_duration"].integer();
    for (const Json offered : raw["units"].items()) {
        const auto unit = DataUnits::getUnitByID(offered["id"].text());
        // Skips units whose ID DataUnits doesn't know, so the list holds no null entries and the
        // loops over it need no check.
        if (!unit) continue;
        unit->total = offered["count"].integer();
        data->units.push_back(unit);
    }
    std::ranges::stable_sort(data->units, AUnitVo::sortBySortIndex);
    return data;
}

// The ship must be there in number: an entry with a total of 0 doesn't count.
bool FoundCityData::get_hasColonyShip() const {
    return std::ranges::any_of(units,
                               [](auto& unit) { return unit->id == DataUnits::COLONIZE_SHIP && unit->total > 0; });
}

void FoundCityModel::getInfo(int islandId, int numberOnIsland) {
    askForTown(requestForPlace("getColonizationDataByIslandId", islandId, numberOnIsland),
               {this, [this](Json result) {
                    _signals->dispatch(FoundCitySignalMap::ON_DATA_LOADED, FoundCityData::parse(result));
                }});
}

void FoundCityModel::colonise(const UnitCounts& units, int islandId, int numberOnIsland) {
    // The proof rests on how often these units have been sent, which is asked of UnitsModel while
    // the order is being built.
    order(requestForPlace("sendColonizerByIslandId", islandId, numberOnIsland)
              .with("params", UnitsHelper::convertUnitCountsToParamsObject(units))
              .provenBy(_units->howOftenSent(units)),
          {this, [=, this](bool isCurrent, Json) {
               // The place is captured by value, as the answer comes after colonise() has
               // returned. Without isCurrent the success isn't announced.
               if (isCurrent)
                   _signals->dispatch(FoundCitySignalMap::ON_COLONISATION_REQUEST_SUCCESS, islandId, numberOnIsland);
           }});
}

void wireFounding(Wiring& wiring) {
    wiring.signal<FoundCitySignalMap>();
    wiring.model<FoundCityModel>();
}

}  // namespace korvadia
