// Sends a colony ship to a free place. Arrivals.cpp has what happens there.

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Researches.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

// The free place that the call names, as the goal of a movement.
Record freePlace(const Visit& visit) {
    // The range tests stand before the use of island(island), so a wrong id is refused and never
    // looked up. Islands count from 1, places from 0: with 20 townPlaces the places 0 to 19 pass.
    World& world = visit.world;
    const Id island = whole(visit.params, "island_id"), place = whole(visit.params, "target_number_on_island");
    if (island < 1 || island > Id(world.sea().islands().size()) || place < 0 ||
        place >= world.sea().island(island).townPlaces)
        throw Refusal("No city can be founded there.");
    for (const Id town : world.townsOn(island))
        if (whole(world.get("towns", town), "place") == place) throw Refusal("This place has been taken.");
    // Has the same two members that placeOf reads from a town, so tilesBetween can measure the way
    // to a place without a town.
    return {{"island_id", island}, {"place", place}};
}

// Points the player still lacks for one more town. With no free slot one level is missing; with -1
// free slots, two are, so a player at level 3 is measured against level 5. Zero if a slot is free.
std::int64_t missingCulturePoints(World& world, const Record& player) {
    const std::int64_t missingLevels = 1 - freeCitySlots(world, player);
    if (missingLevels <= 0) return 0;
    return culturePointsFor(player, cultureLevelOf(player) + missingLevels) - whole(player, "culture_points");
}

// The data for the choice of an escort. No ship is slower than a colony ship, so the escort never delays it.
json::value colonizationData(const Visit& visit) {
    // freePlace may refuse here too, so the client gets no data for a taken place.
    World& world = visit.world;
    const double tiles = tilesBetween(world, visit.town(), freePlace(visit));
    json::array units;
    for (const auto& [unit, count] : troopsAmong(garrison(world, visit.town())))
        units.push_back({{"id", unit}, {"count", count}});
    // The duration is that of one colony ship alone, from this town.
    return {{"needed_culture_points", missingCulturePoints(world, visit.player)},
            {"duration", travelTime(world, whole(visit.town(), "id"), tiles, {{"colonize_ship", 1}})},
            {"foundation_duration", foundingTime(world, visit.playerId())},
            {"units", units}};
}

json::value sendColonyShip(const Visit& visit) {
    Record voyage = freePlace(visit);
    // Looks at the ships from all towns of the player, not just this one. Ships of other players
    // to the same place are no obstacle.
    for (const auto& [id, ship] : visit.world.table("movements"))
        if (text(ship, "type") == "colonization" && senderOf(visit.world, ship) == visit.playerId() &&
            whole(ship, "island_id") == whole(voyage, "island_id") && whole(ship, "place") == whole(voyage, "place"))
            throw Refusal("Your colony ship is already on its way there.");
    const Record& units = visit.params.at("params").as_object();
    if (whole(units, "colonize_ship") != 1) throw Refusal("It takes exactly one colony ship to found a city.");
    // The voyage gets no target_town_id, which is why goalOf falls back on the record itself.
    voyage["type"] = "colonization";
    voyage["target_name"] = visit.realm.spoken(visit.world.id(), "Uninhabited place");
    voyage["units"] = units;
    // Here the remaining conditions are checked: the units must be at home, fit on the ships, and
    // the culture level must allow another town.
    sendTroops(visit.world, visit.town(), std::move(voyage));
    return nullptr;
}

// The conditions for a colony ship.
void foundingData(const Visit&, Record& data) {
    // Both conditions come from the rules: the docks from the ship, the academy from the ship's
    // research. The ship and its research must be in the tables, as neither lookup is tested.
    const UnitRule& ship = *unitRule("colonize_ship");
    const auto research = std::ranges::find(researchRules(), ship.research, &ResearchRule::id);
    data["data_colonization_requirements"] = {{"docks", ship.level}, {"academy", research->academy}};
}

// Each row has the call's name, the shape of its parameters, the shape of its answer and the
// function that carries it out.
const Call<Visit> foundingCalls[] = {
    {"ApiUninhabitedPlaceInfo.getColonizationDataByIslandId", "island_id:int, target_number_on_island:int",
     "needed_culture_points:int, duration:number, foundation_duration:int, units[](id:text, count:int)",
     colonizationData},
    {"ApiUninhabitedPlaceInfo.sendColonizerByIslandId",
     "params{}:int, island_id:int, target_number_on_island:int",
     "",
     sendColonyShip,
     {.confirmation = "The colony ship is on its way."}},
};

}  // namespace

extern const Feature foundingFeature{.calls = foundingCalls, .initialData = foundingData};

}  // namespace korvadia::practice
