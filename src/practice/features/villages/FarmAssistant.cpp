// The captain's calls, which claim from many villages at once.

#include <algorithm>

#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/villages/Village.h"

namespace korvadia::practice {
namespace {

// The same visit for another town of the player.
Visit inTown(const Visit& visit, Id id) {
    // An unknown town and another player's town get the same refusal. find gives null for the
    // first, so the owner may be read only after that test.
    Record* town = visit.world.find("towns", id);
    if (!town || whole(*town, "player_id") != visit.playerId()) throw Refusal("This city is not yours.");
    // Works on a copy, so the caller's visit keeps its own town and one call can go through
    // several towns.
    Visit there = visit;
    there.ownTown = town;
    return there;
}

// The handlers below call this before they read a parameter or touch a village, so a refusal
// leaves nothing half done.
void checkCaptain(const Visit& visit) {
    if (!hasAdvisor(visit.world, visit.player, "captain")) throw Refusal("You need the captain for this overview.");
}

// Lists the villages on the town's island, also those the player doesn't own. villageOf goes
// through relationWith, which adds a record for a village without one, so even a plain listing can
// write to the "villages" table.
std::vector<Village> villagesBeside(const Visit& visit) {
    const Island& island = visit.world.sea().island(whole(visit.town(), "island_id"));
    std::vector<Village> villages;
    for (int number = 0; number < island.villages; ++number)
        villages.push_back(villageOf(visit, Archipelago::village(island, number)));
    return villages;
}

// Keeps villages with status 1, which are owned and not in revolt, if their rest ends now or
// earlier. Goods aren't looked at here: a village that has given its daily maximum still counts as
// ready, and the callers deal with that.
std::vector<Village> readyVillages(const Visit& visit) {
    std::vector<Village> villages;
    for (const Village& village : villagesBeside(visit))
        if (statusOf(village.relation) == 1 && whole(village.relation, "lootable_at") <= visit.world.now())
            villages.push_back(village);
    return villages;
}

Record stocksOf(const Visit& visit) { return asRecord(costIn(countResources(visit.world, visit.town()))); }

json::value listIslands(const Visit& visit) {
    checkCaptain(visit);
    Record islands;
    for (const Id id : visit.world.townsOf(visit.playerId())) {
        const Visit there = inTown(visit, id);
        Record& town = there.town();
        Record& island = part(islands, std::to_string(whole(town, "island_id")));
        // Only the first town on an island finds the entry empty and counts the villages. Two
        // towns on island 7 give one entry "7" with two cities, counted once.
        if (island.empty()) {
            // A village in revolt has status 2 and still counts as conquered. With five conquered
            // villages, of which one revolts, one rests and one has nothing left,
            // lootable_farmtowns is 2.
            const auto isHis = [](const Village& village) { return statusOf(village.relation) > 0; };
            const auto hasGoods = [&](const Village& village) { return goodsLeft(visit.world, village) > 0; };
            island = {{"island_id", town["island_id"]},
                      {"conquered_farm_town_count", std::ranges::count_if(villagesBeside(there), isHis)},
                      {"lootable_farmtowns", std::ranges::count_if(readyVillages(there), hasGoods)}};
        }
        Record resources = stocksOf(there);
        resources["population"] = populationOf(visit.world, town).free();
        // Comes after the assignment to island above, which replaces the whole record and would
        // drop cities added before.
        list(island, "cities")
            .push_back(Record{{"id", id},
                              {"city_name", text(town, "name")},
                              {"points", pointsOf(town)},
                              {"resources", std::move(resources)},
                              {"resource_cap", storedIn(visit.world, town)}});
    }
    return {{"islands", std::move(islands)}};
}

json::value listVillages(const Visit& visit) {
    checkCaptain(visit);
    const Visit there = inTown(visit, whole(visit.params, "city_id"));
    json::array villages;
    for (const Village& village : villagesBeside(there)) {
        const MapPoint place = village.place();
        villages.push_back(Record{{"farmtown_id", village.id},
                                  {"farmtown_x_absolute", place.x},
                                  {"farmtown_y_absolute", place.y},
                                  {"loot_time", whole(village.relation, "lootable_at")},
                                  {"name", village.name()},
                                  {"mood", std::int64_t(moodOf(visit.world, village.relation))},
                                  {"rel", statusOf(village.relation)},
                                  {"stage", village.level()}});
    }
    return {{"city_has_booty", flag(part(there.town(), "researches"), "booty")},
            {"city_resource_cap", storedIn(visit.world, there.town())},
            {"forced_loyalty_active", flag(visit.world.settings(), "forced_loyalty")},
            {"farmtowns", std::move(villages)}};
}

json::value previewTowns(const Visit& visit) {
    checkCaptain(visit);
    Record towns;
    for (const json::value& id : visit.params.at("town_ids").as_array()) {
        const Visit there = inTown(visit, id.as_int64());
        Record loads;
        for (const Village& village : readyVillages(there))
            for (std::size_t option = 0; const Offer& offer : offersOf(there, village)) {
                // The key is the option's place in the village's offers, so the villages of a town
                // must list the same rests in the same order for the sums to fit.
                Record& load = part(loads, std::to_string(option++));
                load["time"] = offer.rest;
                // A village adds no more than it has left today: for an offer of 20 goods,
                // villages with 15 and 100 left add 15 + 20 = 35.
                load["resources"] = whole(load, "resources") +
                                    std::clamp<std::int64_t>(goodsLeft(visit.world, village), 0, offer.goods);
            }
        towns[std::to_string(id.as_int64())] = {{"loads_data", std::move(loads)}};
    }
    return towns;
}

// Claims from all these villages. Leaves out those that have nothing left for today, or no offer for this time.
Record claimFrom(const Visit& visit, const std::vector<Village>& villages, Seconds rest, bool isLooting = false) {
    Record handled;
    for (const Village& village : villages) {
        const std::vector<Offer> offers = offersOf(visit, village);
        const auto offer = std::ranges::find(offers, rest, &Offer::rest);
        // collectGoods refuses a village with nothing left. Without this test, one such village
        // would break off the claim after others had already given their goods.
        if (offer == offers.end() || goodsLeft(visit.world, village) <= 0) continue;
        collectGoods(visit, village, *offer, isLooting);
        // Read after collectGoods, through the reference in village.relation, so the answer has
        // the new mood and rest, and status 2 if the looting started a revolt.
        handled[std::to_string(village.id)] = {{"satisfaction", std::int64_t(moodOf(visit.world, village.relation))},
                                               {"relation_status", statusOf(village.relation)},
                                               {"expansion_stage", village.level()},
                                               {"lootable_at", whole(village.relation, "lootable_at")}};
    }
    return handled;
}

json::value claimInTown(const Visit& visit) {
    checkCaptain(visit);
    const Visit there = inTown(visit, whole(visit.params, "town_id"));
    const json::array& chosen = visit.params.at("farm_town_ids").as_array();
    std::vector<Village> villages;
    // Chosen villages that rest, revolt or lie elsewhere drop out silently: if 101 and 102 are
    // chosen and 102 still rests, only 101 is claimed from.
    for (const Village& village : readyVillages(there))
        if (std::ranges::count(chosen, json::value(village.id))) villages.push_back(village);
    const bool isLooting = text(visit.params, "claim_factor") == "double";
    if (isLooting && has(visit.world, "battlepoint_villages")) throw Refusal("This world has other villages.");
    Record handled = claimFrom(there, villages, whole(visit.params, "time_option"), isLooting);
    // If no chosen village was ready, the call isn't refused: the client gets an empty
    // handled_farms.
    if (handled.empty() && !villages.empty()) throw Refusal("The villages have nothing left for today.");
    return {{"handled_farms", std::move(handled)}, {"resources", stocksOf(there)}};
}

json::value claimInTowns(const Visit& visit) {
    checkCaptain(visit);
    Record handled;
    std::vector<Visit> towns;
    // Resolves the towns before the first claim, so one foreign town refuses the call while no
    // goods have moved yet.
    for (const json::value& id : visit.params.at("towns").as_array()) towns.push_back(inTown(visit, id.as_int64()));
    bool lacksRoom = false;
    for (const Visit& there : towns) {
        // Looked up anew for each town. If two towns share an island, the first town's claim puts
        // the villages to rest, and the second finds them no longer ready.
        const std::vector<Village> villages = readyVillages(there);
        // A full town is passed over, so that the others still get their goods. The refusal below
        // comes only if no town got anything.
        if (!villages.empty() && isFull(visit.world, there.town())) {
            lacksRoom = true;
            continue;
        }
        const bool hasBooty = flag(part(there.town(), "researches"), "booty");
        const Seconds rest = whole(visit.params, hasBooty ? "time_option_booty" : "time_option_base");
        for (auto& [village, told] : claimFrom(there, villages, rest)) handled[village] = told;
    }
    if (handled.empty() && lacksRoom) throw Refusal("Your warehouses are full.");
    // Shows the stocks of the first town in the list, or of the visit's own town if the list is
    // empty.
    return {{"handled_farms", std::move(handled)}, {"resources", stocksOf(towns.empty() ? visit : towns.front())}};
}

constexpr const char* massClaimAnswer =
    "handled_farms?{}(satisfaction:number, relation_status:int, expansion_stage:int, lootable_at:int), "
    "resources(wood:int, stone:int, iron:int)";

const Call<Visit> assistantCalls[] = {
    {"ApiFarmTownOverviews.getDataForIslands", "",
     "islands{}(island_id:int, conquered_farm_town_count:int, lootable_farmtowns:int, cities[](id:int, city_name:text, "
     "points:int, resources(wood:int, stone:int, iron:int, population:int), resource_cap:int))",
     listIslands},
    {"ApiFarmTownOverviews.getFarmTownsForTown", "city_id:int",
     "city_has_booty:bool, city_resource_cap:int, forced_loyalty_active:bool, farmtowns[](farmtown_id:int, "
     "farmtown_x_absolute:int, farmtown_y_absolute:int, loot_time:int, name:text, mood:int, rel:int, stage:int)",
     listVillages},
    {"ApiFarmTownOverviews.getFarmTownsFromMultipleTowns", "town_ids[]:int", "{}.loads_data{}(time:int, resources:int)",
     previewTowns},
    {"ApiFarmTownOverviews.claimLoadsMobile",
     "town_id:int, farm_town_ids[]:int, claim_factor:text=normal|double, time_option:int", massClaimAnswer,
     claimInTown},
    {"ApiFarmTownOverviews.claimLoadsMultipleMobile",
     "towns[]:int, claim_factor:text=normal, time_option_base:int, time_option_booty:int", massClaimAnswer,
     claimInTowns},
};

}  // namespace

extern const Feature assistantFeature{.calls = assistantCalls};

}  // namespace korvadia::practice
