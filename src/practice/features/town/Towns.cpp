/*
 * Answers the requests about a town itself: its name, its production, farm, storage, cave and
 * wall, and an overview of what all the player's towns are busy with. Most handlers only read the
 * town and work out their numbers on the spot. Renaming, calling the militia and storing silver
 * change it, and then tell the player through tellTown(). The militia is the one thing with a life
 * of its own: callMilitia() adds a row of units and a row with its end, and the timer in townDues
 * later has dismissMilitia() remove both.
 */
#include "practice/Town.h"

#include <algorithm>
#include <ranges>

#include "core/Text.h"
#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/market/Trades.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// Three hours, or 10800 seconds, before World::lasting() fits them to the world.
constexpr Seconds militiaTime = 3 * 3600;
// Militia for each level of the farm, without and with the research "diplomacy".
constexpr int militiaOfFarmLevel = 10, militiaWithDiplomacy = 15;

json::value activitiesOfTowns(const Visit& visit) {
    // Collects the towns that have at least one order in a table. An empty `kind` takes every
    // order, which the building orders need as they are not told apart by kind here.
    const auto townsIn = [&](const char* table, std::string_view kind) {
        std::vector<Id> busy;
        for (const json::value& order : recordsOf(visit.world, table, visit.playerId()))
            if (kind.empty() || text(order.get_object(), "kind") == kind)
                busy.push_back(whole(order.get_object(), "town_id"));
        // unique() drops only equal neighbours, so the ids must be sorted first: 7, 3, 7 becomes
        // 3, 7, 7 and then 3, 7.
        std::ranges::sort(busy);
        busy.erase(std::ranges::unique(busy).begin(), busy.end());
        return json::value_from(busy);
    };
    Record incoming, outgoing;
    // Towns without any movement are left out, so a missing id means zero. The ids are turned into
    // text because they serve as keys of a JSON object.
    for (const Id town : visit.world.townsOf(visit.playerId())) {
        if (const auto count = incomingAttacks(visit.world, town)) incoming[std::to_string(town)] = count;
        if (const auto count = outgoingAttacks(visit.world, town)) outgoing[std::to_string(town)] = count;
    }
    return {{"buildings_activity", townsIn("building_orders", "")},
            {"ground_units_in_queue", townsIn("unit_orders", "ground")},
            {"naval_units_in_queue", townsIn("unit_orders", "naval")},
            {"incoming_attacks", incoming},
            {"outgoing_troops", outgoing}};
}

json::value renameTown(const Visit& visit) {
    const std::string name = text(visit.params, "town_name");
    constexpr std::size_t longest = 20;
    // Refuses an empty name as well as one of nothing but spaces, since the search finds no other
    // character in either.
    if (name.find_first_not_of(' ') == name.npos) throw Refusal("Your city needs a name.");
    if (textLength(name) > longest) throw Refusal("This name is too long.");
    // Stored before the three calls below, so that what they send about the town, its heroes and
    // its trades can have the new name.
    visit.town()["name"] = name;
    tellTown(visit.world, visit.town());
    tellHeroesOf(visit.world, whole(visit.town(), "id"));
    tellTradesOf(visit.world, visit.town());
    return {{"town_name", name}};
}

json::value levelOfBuilding(const Visit& visit) {
    return {{"level", levelOf(visit.town(), text(visit.params, "building_type"))}};
}

// Lists the production of every level from 1 to the highest, not just the current one. `building`
// must be one that has a rule, as its rule is used unchecked; the three callers pass fixed names.
json::value productionByLevel(const Visit& visit, const char* building) {
    Record normal, premium;
    for (int level = 1; level <= buildingRule(building)->maxLevel; ++level) {
        const double production = minedAt(visit.world, level);
        normal[std::to_string(level)] = std::to_string(int(production));
        // The bonus is applied to the exact production and only the result is cut to a whole
        // number, so it can be higher than the bonus on the number shown as normal.
        premium[std::to_string(level)] = std::to_string(int(production * MERCHANTS_YIELD));
    }
    return {
        {"current_level", levelOf(visit.town(), building)}, {"production", normal}, {"production_premium", premium}};
}

json::value lumberData(const Visit& visit) { return productionByLevel(visit, "lumber"); }
json::value stonerData(const Visit& visit) { return productionByLevel(visit, "stoner"); }
json::value ironerData(const Visit& visit) { return productionByLevel(visit, "ironer"); }

// Farm levels above 25 add nothing: a farm of level 30 gives 25 * 10 = 250 militia, or 25 * 15 =
// 375 with diplomacy.
int militiaOf(Record& town) {
    const bool isDiplomatic = flag(part(town, "researches"), "diplomacy");
    return (isDiplomatic ? militiaWithDiplomacy : militiaOfFarmLevel) * std::min(25, levelOf(town, "farm"));
}

json::value farmData(const Visit& visit) {
    const Population people = populationOf(visit.world, visit.town());
    // The rows are keyed by the town's id, so a town has one militia at most, and a null pointer
    // means that none serves.
    const Record* militia = visit.world.find("militias", whole(visit.town(), "id"));
    // Worked out from the farm as it is now. "fill_militia" shows it at any time, "militia_to_go"
    // only while a militia serves; neither reads the units themselves.
    const int strength = militiaOf(visit.town());
    return {{"current_population", people.used},
            {"current_max_population", people.max},
            {"militia_per_farm_level_default", militiaOfFarmLevel},
            {"militia_per_farm_level_with_research", militiaWithDiplomacy},
            {"militia_bonus_research_name", "Diplomacy"},
            {"militia_time", visit.world.lasting(militiaTime)},
            {"next_militia_available", militia ? whole(*militia, "until") : 0},
            {"militia_to_go", militia ? strength : 0},
            {"fill_militia", strength}};
}

// The units are added first because the militia's row has to remember their id, by which
// dismissMilitia() finds them again.
json::value callMilitia(const Visit& visit) {
    const Id town = whole(visit.town(), "id");
    if (visit.world.find("militias", town)) throw Refusal("Your militia serves already.");
    const Seconds until = visit.world.now() + visit.world.lasting(militiaTime);
    const Record& units = visit.world.add(
        "units", {{"home_town_id", town}, {"current_town_id", town}, {"militia", militiaOf(visit.town())}});
    // Counts the stock before the militia's row exists. dismissMilitia() likewise counts before it
    // removes the row, so each count sees the "militias" table as it was up to that moment. Keep
    // this order in both places.
    countResources(visit.world, visit.town());
    visit.world.add("militias", {{"id", town}, {"until", until}, {"units_id", whole(units, "id")}});
    tellUnits(visit.world, units);
    tellTown(visit.world, visit.town());
    return farmData(visit);
}

// Called by the timer with the id of the row, which is also the town's id. Both rows go even if
// the town no longer exists; only the counting and the messages are skipped then.
void dismissMilitia(World& world, Id town) {
    // Has to be read before the row is erased, as nothing else here leads to the units.
    const Id units = whole(world.table("militias").at(town), "units_id");
    Record* const home = world.find("towns", town);
    if (home) countResources(world, *home);
    world.table("militias").erase(town);
    world.table("units").erase(units);
    if (!home) return;
    world.gone(whole(*home, "player_id"), "Units", units);
    tellTown(world, *home);
}

json::value storageData(const Visit& visit) {
    Record& town = visit.town();
    const int level = levelOf(town, "storage");
    // 0 stands for "no next level", and the volumes of the next level are then 0 as well.
    const int next = level < buildingRule("storage")->maxLevel ? level + 1 : 0;
    const Record resources = countResources(visit.world, town);
    const Record production = townRecord(visit.world, town)["production"].as_object();
    // A tenth of what the storage holds is protected: 800 of 8000.
    const auto protectedAt = [&](int storage) { return storedAt(visit.world, town, storage) / 10; };

    Record result{{"current_level", level},
                  {"current_storage_volume", storedAt(visit.world, town, level)},
                  {"current_hide_volume", protectedAt(level)},
                  {"next_level", next},
                  {"next_storage_volume", next ? storedAt(visit.world, town, next) : 0},
                  {"next_hide_volume", next ? protectedAt(next) : 0}};
    Record stored;
    for (const auto& [resource, amount] : resources) {
        const std::int64_t held = whole(resources, resource);
        // The amount shown is whole, but the time is reckoned from the exact amount with its
        // fraction.
        const double missing = double(storedAt(visit.world, town, level)) - number(resources, resource);
        // Seconds until the storage is full: 500 missing at 100 an hour take 500 * 3600 / 100 =
        // 18000. The lower bound of 1 avoids a division by zero when nothing is produced.
        const Seconds left = Seconds(missing * 3600 / std::max(1.0, number(production, resource)));
        stored[resource] = held;
        // Two numbers for each resource: the seconds left and the moment at which the storage is
        // full.
        result[std::string(resource) + "_times"] = json::array{left, visit.world.now() + left};
    }
    result["resources"] = stored;
    return result;
}

// The town's last five reports of spies, the newest first.
json::array spyReportsOf(World& world, const Record& town) {
    json::array reports;
    // Walks from the highest id down, which is the newest first as long as ids are given out in
    // rising order.
    for (const auto& [id, report] : world.table("reports") | std::views::reverse)
        if (reports.size() < 5 && text(report, "type") == "espionage" && whole(report, "town_id") == whole(town, "id"))
            reports.push_back({{"id", id},
                               {"status", text(report, "status", "new")},
                               {"subject", text(report, "subject")},
                               {"timestamp", whole(report, "created_at")},
                               {"type", "espionage"}});
    return reports;
}

json::value hideData(const Visit& visit) {
    const std::int64_t stored = whole(visit.town(), "hidden_iron");
    // A negative room means that the cave has no limit.
    const std::int64_t room = hideOf(levelOf(visit.town(), "hide"));
    const std::int64_t silver = whole(countResources(visit.world, visit.town()), "iron");
    return {{"iron_stored", stored},
            {"max_hide_storage", room},
            {"max_iron_to_store", room < 0 ? silver : std::min(silver, room - stored)},
            {"last_espionage_reports", spyReportsOf(visit.world, visit.town())}};
}

json::value storeIron(const Visit& visit) {
    const std::int64_t amount = whole(visit.params, "iron_to_store");
    // Takes the limit from the same answer that the player sees, so the two cannot differ. Zero
    // and negative amounts are refused too, as they would otherwise move silver back out of the
    // cave.
    if (amount < 1 || amount > whole(hideData(visit).as_object(), "max_iron_to_store"))
        throw Refusal("That much silver does not fit into the cave.");
    // The three amounts are wood, stone and iron, the last being what players know as silver.
    // Paying comes first, so if pay() throws, nothing has been added to the cave.
    pay(visit.world, visit.town(), {0, 0, amount});
    visit.town()["hidden_iron"] = whole(visit.town(), "hidden_iron") + amount;
    tellTown(visit.world, visit.town());
    return nullptr;
}

// A town's "battles" are four counts of units, each by the units' ids.
json::value wallData(const Visit& visit) {
    Record& battles = part(visit.town(), "battles");
    // The results are dropped on purpose: the calls make sure that all four counts are in the
    // answer, even for a town that has never fought.
    for (const char* count : {"def_losses", "def_kills", "att_losses", "att_kills"}) part(battles, count);
    return {{"current_level", levelOf(visit.town(), "wall")}, {"all_losses_and_kills", battles}};
}

void townsData(const Visit& visit, Record& data) {
    // Adds to the "towns" in `data` instead of replacing them, with each town under its id as
    // text.
    Record& towns = part(data, "towns");
    for (const Id town : visit.world.townsOf(visit.playerId()))
        towns[std::to_string(town)] = townRecord(visit.world, visit.world.get("towns", town));
}

constexpr const char* productionAnswer = "current_level:int, production{}:text, production_premium{}:text";
// Shared by farmData() and callMilitia(), which ends by returning farmData().
constexpr const char* farmAnswer =
    "current_population:int, current_max_population:int, militia_per_farm_level_default:int, "
    "militia_per_farm_level_with_research:int, militia_bonus_research_name:prose, militia_time:int, "
    "next_militia_available:int, militia_to_go:int, fill_militia:int";

// Each entry has the request's name, its parameters, the shape of its answer and its handler. The
// shapes repeat the fields that the handlers build, so change both together.
const Call<Visit> townCalls[] = {
    {"ApiOverviews.getTownListActivities", "",
     "buildings_activity[]:int, ground_units_in_queue[]:int, naval_units_in_queue[]:int, incoming_attacks{}:int, "
     "outgoing_troops{}:int",
     activitiesOfTowns},
    {"ApiTown.setTownName", "town_name:text", "town_name:text", renameTown},
    {"ApiTown.getBuildingLevelByType",
     "building_type:text=theater|thermal|library|lighthouse|tower|statue|oracle|trade_office", "level:int",
     levelOfBuilding},
    {"ApiBuildingLumber.getDataWithMaxLevel", "", productionAnswer, lumberData},
    {"ApiBuildingStoner.getDataWithMaxLevel", "", productionAnswer, stonerData},
    {"ApiBuildingIroner.getDataWithMaxLevel", "", productionAnswer, ironerData},
    {"ApiBuildingFarm.getData", "", farmAnswer, farmData},
    {"ApiBuildingFarm.requestMilitiaAndReturnData", "", farmAnswer, callMilitia},
    {"ApiBuildingStorage.read", "",
     "current_level:int, current_storage_volume:int, current_hide_volume:int, next_level:int, next_storage_volume:int, "
     "next_hide_volume:int, resources.wood:int, resources.stone:int, resources.iron:int, wood_times[]:int, "
     "stone_times[]:int, iron_times[]:int",
     storageData},
    {"ApiBuildingHide.getData", "",
     "iron_stored:int, max_hide_storage:int, max_iron_to_store:int, last_espionage_reports[].id:int, "
     "last_espionage_reports[].status:text, last_espionage_reports[].subject:prose, "
     "last_espionage_reports[].timestamp:int, last_espionage_reports[].type:text",
     hideData},
    {"ApiBuildingHide.storeIron", "iron_to_store:int", "", storeIron},
    {"ApiBuildingWall.getData", "",
     "current_level:int, all_losses_and_kills.def_losses{}:int, all_losses_and_kills.def_kills{}:int, "
     "all_losses_and_kills.att_losses{}:int, all_losses_and_kills.att_kills{}:int",
     wallData},
};
// The lambda reads from a row when it falls due, here the end that callMilitia() stored.
constexpr Due townDues[] = {
    {"militias", [](const Record& militia) { return whole(militia, "until"); }, dismissMilitia}};

}  // namespace

extern const Feature townFeature{.calls = townCalls, .dues = townDues, .initialData = townsData};

}  // namespace korvadia::practice
