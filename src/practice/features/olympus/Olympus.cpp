#include "practice/Olympus.h"

#include <algorithm>
#include <utility>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Map.h"
#include "practice/Spells.h"
#include "practice/Town.h"
#include "practice/rules/Battle.h"
#include "practice/rules/Gods.h"

namespace korvadia::practice {
namespace {

constexpr struct StageRule {
    const char* name;
    const char* key;  // of its beginning
    int day;          // of the world
    const char* size;
    std::size_t temples;
} stageRules[] = {
    {"small_temple_stage", "olympus_small_ocean_temple_stage_timestamp", 90, "small", 40},
    {"large_temple_stage", "olympus_large_ocean_temple_stage_timestamp", 120, "large", 16},
    {"olympus_stage", "olympus_olympus_stage_timestamp", 150, "olympus", 1},
};
constexpr int jumpDays = 3, portals = 4;

// Small temples are called after the places where they might stand.
constexpr const char* sanctuaries[] = {
    "Dodona",  "Argos",     "Didyma",    "Lindos",   "Sounion", "Delphi",  "Amyklai",  "Paphos",
    "Nemea",   "Samos",     "Isthmia",   "Priene",   "Klaros",  "Brauron", "Eryx",     "Kythera",
    "Lykaion", "Perachora", "Tainaron",  "Tegea",    "Delos",   "Ephesos", "Thebes",   "Akrokorinth",
    "Aigina",  "Olous",     "Kalaureia", "Pergamon", "Bassai",  "Kalydon", "Halos",    "Knidos",
    "Stratos", "Kroton",    "Onchestos", "Syrakuse", "Ptoion",  "Lousoi",  "Amphissa", "Idalion"};

Seconds beginningOf(World& world, const StageRule& stage) {
    return whole(world.settings(), "started_at") + stage.day * day;
}

// The world is won when its settings name a "winning_alliance_id".
std::string stageOf(World& world) {
    std::string name = "pre_temple_stage";
    for (const StageRule& stage : stageRules)
        if (beginningOf(world, stage) <= world.now()) name = stage.name;
    return whole(world.settings(), "winning_alliance_id") ? "post_temple_stage" : name;
}

std::string nameOfAlliance(World& world, Id id) {
    const Record* alliance = world.find("alliances", id);
    return alliance ? text(*alliance, "name") : "";
}

Record olympusRecord(World& world) {
    const Id winner = whole(world.settings(), "winning_alliance_id");
    const Seconds standing = world.now() - beginningOf(world, stageRules[2]), jump = jumpDays * day;
    Record status{
        {"olympus_stage", stageOf(world)}, {"olympus_hold_days", 5},
        {"olympus_jump_days", jumpDays},   {"next_jump_at", standing < 0 ? 0 : world.now() + jump - standing % jump},
        {"portal_temple_amount", portals}, {"portal_temple_travel_hours", 1.5},
        {"winning_alliance_id", winner},   {"winning_alliance_name", nameOfAlliance(world, winner)}};
    for (const StageRule& stage : stageRules) status[stage.key] = beginningOf(world, stage);
    return status;
}

// Those of a stage that are missing. Small ones stand from the first day.
void raiseTemples(World& world) {
    for (const StageRule& stage : stageRules) {
        const bool isSmall = &stage == stageRules;
        if (!isSmall && beginningOf(world, stage) > world.now()) continue;
        const auto isOfStage = [&](const auto& row) { return text(row.second, "temple_size", "small") == stage.size; };
        for (std::size_t i = std::size_t(std::ranges::count_if(world.table("temples"), isOfStage)); i < stage.temples;
             ++i) {
            Record buff{{i % 2 ? "resource_boost_alliance" : "unit_attack_boost_alliance", {{"percent", 2}}}};
            if (isSmall && i < portals) buff["portal"] = Record();
            Record& temple =
                world.add("temples",
                          {{"temple_size", stage.size}, {"god", godRules()[i % godRules().size()].id}, {"buff", buff}});
            if (isSmall) temple["name"] = sanctuaries[i];
        }
    }
}

Record templeRecord(World& world, Record& row) {
    const Record& temple = furnishTemple(world, row);
    const Island& island = world.sea().island(whole(temple, "island_id"));
    const MapPoint corner{island.column * MapPoint::tile, island.row * MapPoint::tile};
    const std::string god = text(temple, "god", "zeus"), size = text(temple, "temple_size", "small");
    const json::value* buff = temple.if_contains("buff");
    return {{"id", whole(temple, "id")},
            {"number_on_island", 0},
            {"island_x", island.column},
            {"island_y", island.row},
            {"island_xy", island.column * Archipelago::side + island.row},
            {"chunks_x", corner.chunkX()},
            {"chunks_y", corner.chunkY()},
            {"god", god},
            {"name", nameOfTemple(temple)},
            {"temple_size", size},
            {"alliance_id", whole(temple, "alliance_id")},
            {"alliance_name", nameOfAlliance(world, whole(temple, "alliance_id"))},
            {"temple_protection_ends", whole(temple, "protection_ends_at")},
            {"buff", buff ? *buff : json::value()}};
}

Record templeCommandsRecord(const Record& commands) {
    Record record;
    for (const char* key : {"id", "temple_id", "count_attacks", "count_supports"}) record[key] = whole(commands, key);
    return record;
}

bool areHis(const Record& ofAlliance, const Record& player) {
    return whole(player, "alliance_id") != 0 && whole(ofAlliance, "alliance_id") == whole(player, "alliance_id");
}

// Each buff of a temple that his alliance holds; a portal is no power.
Table alliancePowersOf(World& world, const Record& player) {
    constexpr Id idsOfTemple = 16;
    Table powers;
    for (const auto& [templeId, temple] : world.table("temples")) {
        const std::string size = text(temple, "temple_size", "small");
        const json::value* buffs = temple.if_contains("buff");
        if (!areHis(temple, player) || size == "olympus" || !buffs || !buffs->is_object()) continue;
        for (Id id = templeId * idsOfTemple; const auto& [kind, values] : buffs->get_object()) {
            if (!powerRule(kind) || !values.is_object()) continue;
            const Record configuration = configurationOf(kind, values.get_object());
            ++id;
            powers[id] = {
                {"id", id},          {"power_id", kind}, {"origin", size},    {"configuration", configuration},
                {"end_at", nullptr}, {"extended", 0},    {"stashable", false}};
        }
    }
    return powers;
}

// They come and go with temples, and with his alliance.
void watchAlliancePowers(const Visit& visit) {
    if (!visit.player.contains("known_alliance_powers")) return;
    const Record powers = byId(alliancePowersOf(visit.world, visit.player));
    const Record known = std::exchange(part(visit.player, "known_alliance_powers"), powers);
    for (const auto& [id, power] : known)
        if (!powers.contains(id)) visit.world.gone(visit.playerId(), "CastedAlliancePowers", idOf(id));
    for (const auto& [id, power] : powers)
        if (!known.contains(id) || known.at(id) != power)
            visit.world.changed(visit.playerId(), "CastedAlliancePowers", idOf(id), power.get_object());
}

// The last troops have arrived. The row stays, as a deletion would redraw nothing.
void endTempleCommands(World& world, Id id) {
    Record& commands = *world.find("temple_commands", id);
    for (const char* key : {"count_attacks", "count_supports", "arrival_at"}) commands.erase(key);
    tellTempleCommands(world, commands);
}

void olympusData(const Visit& visit, Record& data) {
    World& world = visit.world;
    data["casted_alliance_powers"] = json::array();
    if (endGameOf(world) != "olympus") return;
    raiseTemples(world);
    json::array temples, movements;
    for (auto& [id, temple] : world.table("temples")) temples.push_back(templeRecord(world, temple));
    for (const auto& [id, commands] : world.table("temple_commands"))
        if (areHis(commands, visit.player)) movements.push_back(templeCommandsRecord(commands));
    const Table powers = alliancePowersOf(world, visit.player);
    for (const auto& [id, power] : powers) list(data, "casted_alliance_powers").push_back(power);
    visit.player["known_alliance_powers"] = byId(powers);
    data["olympus_status"] = olympusRecord(world);
    data["temples"] = std::move(temples);
    data["temple_commands"] = std::move(movements);
    visit.player["known_olympus_stage"] = stageOf(world);
}

void watchOlympus(const Visit& visit) {
    World& world = visit.world;
    watchAlliancePowers(visit);
    const std::string stage = stageOf(world);
    if (text(visit.player, "known_olympus_stage", stage) == stage) return;
    visit.player["known_olympus_stage"] = stage;
    raiseTemples(world);
    world.changed(visit.playerId(), "OlympusStatus", 1, olympusRecord(world));
    for (auto& [id, temple] : world.table("temples"))
        world.changed(visit.playerId(), "Temples", id, templeRecord(world, temple));
}

json::value readOlympus(const Visit& visit) {
    if (endGameOf(visit.world) != "olympus") throw Refusal("This world has no Olympus.");
    return olympusRecord(visit.world);
}

const Call<Visit> olympusCalls[] = {
    {"ApiOlympus.read", "",
     "olympus_stage:text, olympus_small_ocean_temple_stage_timestamp:number, "
     "olympus_large_ocean_temple_stage_timestamp:number, olympus_olympus_stage_timestamp:number, "
     "olympus_hold_days:number, olympus_jump_days:number, next_jump_at:number, portal_temple_amount:number, "
     "portal_temple_travel_hours:number, winning_alliance_id:int, winning_alliance_name:text",
     readOlympus},
};

Seconds lastArrivalOf(const Record& commands) {
    return commands.contains("arrival_at") ? whole(commands, "arrival_at") : Due::never;
}

const Due olympusDues[] = {{"temple_commands", lastArrivalOf, endTempleCommands}};

}  // namespace

std::string nameOfTemple(const Record& temple) {
    const std::string god = text(temple, "god", "zeus");
    const auto rule = std::ranges::find(godRules(), god, &GodRule::id);
    const std::string usual = "Temple of " + (rule == godRules().end() ? god : rule->name);
    return text(temple, "name", text(temple, "temple_size") == "olympus" ? "Olympus" : usual);
}

Record& furnishTemple(World& world, Record& temple) {
    islandOfLandmark(world, temple);
    temple.emplace("name", nameOfTemple(temple));
    if (temple.contains("guarded")) return temple;
    temple["guarded"] = true;
    if (whole(temple, "alliance_id")) return temple;
    const std::string size = text(temple, "temple_size", "small");
    const int strength = size == "small" ? 1 : size == "large" ? 10 : 100;
    Record& guards = garrison(world, temple);
    guards = guards + Troops{{"sword", 24 * strength}, {"archer", 12 * strength}};
    return temple;
}

void tellTemple(World& world, Record& temple) {
    for (const auto& [id, player] : world.table("players"))
        if (player.contains("logged_in_at"))
            world.changed(id, "Temples", whole(temple, "id"), templeRecord(world, temple));
}

void tellTempleCommands(World& world, const Record& commands) {
    for (const auto& [id, player] : world.table("players"))
        if (player.contains("logged_in_at") && areHis(commands, player))
            world.changed(id, "AllianceCommands", whole(commands, "id"), templeCommandsRecord(commands));
}

extern const Feature olympusFeature{
    .calls = olympusCalls, .dues = olympusDues, .initialData = olympusData, .keepUp = watchOlympus};

}  // namespace korvadia::practice
