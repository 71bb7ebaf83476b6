/*
 * Derives the course of the temple contest from the age of the world and tells the client about
 * it. The table of stages decides which stage the world is in, which temples are added, and how
 * strong their guards and powers are. olympusData sends a player the full state and notes in the
 * player's record what was sent; watchOlympus later compares the present state with these notes
 * and sends the differences. Both first call keepContestUp, so that changes that are due come
 * before the report. Combat and other code can ask templePercent for the bonus that an alliance
 * draws from its temples.
 */
#include <algorithm>
#include <utility>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Sayings.h"
#include "practice/Town.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/map/Map.h"
#include "practice/features/olympus/Stages.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Gods.h"

namespace korvadia::practice {
namespace {

// The rows must stay in the order of their days. stageOf takes the last one that has begun,
// nextStageAt the first that hasn't, raiseTemples treats the first row as the small temples, and
// nextJumpAt takes the row with index 2 for Olympus.
constexpr struct StageRule {
    const char* name;
    const char* key;  // the key of the stage's beginning in the client's record
    int day;          // the day of the world on which the stage begins
    // Compared with "temple_size" by stageFor, and written there by raiseTemples.
    const char* size;
    // The number up to which raiseTemples fills the world. For small temples it is also an index
    // limit for `sanctuaries`, which has exactly 40 names, so a higher number needs more names.
    std::size_t temples;
    // The number of archers in a temple without an alliance; furnishTemple adds twice as many
    // swords.
    int guards;
    // How many entries of `templePowers` a temple of this size gets. Olympus gets none.
    std::size_t powers;
} stageRules[] = {
    {"small_temple_stage", "olympus_small_ocean_temple_stage_timestamp", 90, "small", 40, 12, 1},
    {"large_temple_stage", "olympus_large_ocean_temple_stage_timestamp", 120, "large", 16, 120, 2},
    {"olympus_stage", "olympus_olympus_stage_timestamp", 150, "olympus", 1, 1200, 0},
};
// The first small temples, those with index 0 to 3 in raiseTemples, get a portal in addition to
// their power.
constexpr int portals = 4;
// raiseTemples goes around this list by the temple's index, so the order decides which temple gets
// which power.
constexpr const char* templePowers[] = {"unit_attack_boost_alliance",  "resource_boost_alliance",
                                        "unit_defense_boost_alliance", "attack_boost_alliance",
                                        "unit_order_boost_alliance",   "unit_movement_boost_alliance"};

// Small temples are named after places in Greece.
constexpr const char* sanctuaries[] = {
    "Dodona",  "Argos",     "Didyma",    "Lindos",   "Sounion", "Delphi",  "Amyklai",  "Paphos",
    "Nemea",   "Samos",     "Isthmia",   "Priene",   "Klaros",  "Brauron", "Eryx",     "Kythera",
    "Lykaion", "Perachora", "Tainaron",  "Tegea",    "Delos",   "Ephesos", "Oropos",   "Akrokorinth",
    "Aigina",  "Olous",     "Kalaureia", "Pergamon", "Bassai",  "Kalydon", "Halos",    "Knidos",
    "Stratos", "Kroton",    "Onchestos", "Syrakus",  "Ptoion",  "Lousoi",  "Amphissa", "Idalion"};

// A stage begins when its number of days has fully passed since the start: the small temples open
// at started_at plus 90 times the length of a day. The first `day` is the member of the row, the
// second the length of a day.
Seconds beginningOf(World& world, const StageRule& stage) {
    return whole(world.settings(), "started_at") + stage.day * day;
}

// Returns the row of the table itself, not a copy, so that raiseTemples can compare addresses. A
// temple without a size counts as small. A written size must be one of the three in the table, as
// the result of the search is dereferenced at once.
const StageRule& stageFor(const Record& temple) {
    return *std::ranges::find(stageRules, text(temple, "temple_size", "small"), &StageRule::size);
}

std::string nameOfAlliance(World& world, Id id) {
    const Record* alliance = world.find("alliances", id);
    return alliance ? text(*alliance, "name") : "";
}

// Both the full state and the later comparison use this record. Its times are fixed moments rather
// than remaining seconds, so it stays equal from one look to the next until something really
// happens.
Record olympusRecord(World& world) {
    const Id winner = whole(world.settings(), "winning_alliance_id");
    // The conversion to double keeps the fraction: 90 minutes are 5400 seconds, which gives 1.5
    // hours where whole numbers would give 1.
    Record status{{"olympus_stage", stageOf(world)},     {"olympus_hold_days", holdTime / day},
                  {"olympus_jump_days", jumpTime / day}, {"next_jump_at", nextJumpAt(world)},
                  {"portal_temple_amount", portals},     {"portal_temple_travel_hours", double(portalTime()) / 3600},
                  {"winning_alliance_id", winner},       {"winning_alliance_name", nameOfAlliance(world, winner)}};
    for (const StageRule& stage : stageRules) status[stage.key] = beginningOf(world, stage);
    return status;
}

Record templeRecord(World& world, Record& row) {
    // Furnishing comes first, as the island and the name that are read below may be filled in by
    // it. This is why the row isn't const.
    const Record& temple = furnishTemple(world, row);
    const Island& island = world.sea().island(whole(temple, "island_id"));
    const MapPoint corner{island.column * MapPoint::tile, island.row * MapPoint::tile};
    const std::string god = text(temple, "god", "zeus"), size = text(temple, "temple_size", "small");
    const json::value* buff = temple.if_contains("buff");
    // "island_xy" packs both coordinates into one number: column 3 and row 7 give 3 * side + 7. A
    // temple without an alliance has the id 0 and an empty alliance name.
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

// The test for 0 matters: without it, a player without an alliance would match rows that have no
// alliance either.
bool areHis(const Record& ofAlliance, const Record& player) {
    return whole(player, "alliance_id") != 0 && whole(ofAlliance, "alliance_id") == whole(player, "alliance_id");
}

// The powers from the temples of the player's alliance. A portal doesn't count as a power.
Table alliancePowersOf(World& world, const Record& player) {
    // The client needs one id per power, though a temple can have several. Temple 5 numbers its
    // powers from 5 * 16 + 1 = 81, temple 6 from 97, so sixteen powers fit before the ranges meet.
    constexpr Id idsOfTemple = 16;
    Table powers;
    const Id alliance = whole(player, "alliance_id");
    for (const auto& [templeId, temple] : world.table("temples")) {
        if (!alliance || whole(temple, "alliance_id") != alliance) continue;
        const std::string size = text(temple, "temple_size", "small");
        const json::value* buffs = temple.if_contains("buff");
        if (size == "olympus" || !buffs || !buffs->is_object()) continue;
        for (Id id = templeId * idsOfTemple; const auto& [kind, values] : buffs->get_object()) {
            // Entries that are skipped here take no id, as the id is raised only afterwards.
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

// The alliance's troops on their way to temples, by temple.
Table templeCommandsOf(World& world, const Record& player) {
    Table all;
    // The first count for a temple creates its row with both counts at 0, so the client gets both
    // keys even if there are only attacks or only supports.
    const auto add = [&](Id temple, const char* kind, std::int64_t count) {
        Record& commands = all[temple];
        if (commands.empty())
            commands = {{"id", temple}, {"temple_id", temple}, {"count_attacks", 0}, {"count_supports", 0}};
        commands[kind] = whole(commands, kind) + count;
    };
    for (const auto& [id, written] : world.table("temple_commands"))
        for (const char* kind : {"count_attacks", "count_supports"})
            if (areHis(written, player)) add(whole(written, "temple_id"), kind, whole(written, kind));
    const Id alliance = whole(player, "alliance_id");
    // Movements of the world add one apiece to the counts written above, whatever their size.
    // Troops on their way home no longer count, and targets that aren't temples are left out.
    for (const auto& [id, movement] : world.table("movements"))
        if (const Id temple = whole(movement, "target_town_id");
            alliance && !flag(movement, "returning") && world.find("temples", temple) &&
            allianceFrom(world, whole(movement, "origin_town_id")) == alliance)
            add(temple, isAttack(movement) ? "count_attacks" : "count_supports", 1);
    return all;
}

// Tells the player all rows that have changed since the last time, and returns those that are gone.
Record tellChanges(const Visit& visit, const char* subject, const char* known, const Table& table) {
    // Without notes from olympusData there is nothing to compare with, so nothing is sent.
    if (!visit.player.contains(known)) return {};
    const Record now = byId(table);
    // The new state replaces the notes, and `gone` starts as the old state. The loop strikes out
    // whatever still exists. With 1 and 2 known and 2 and 3 present, 3 is sent, 2 is sent if it
    // differs, and 1 is returned.
    Record gone = std::exchange(part(visit.player, known), now);
    for (const auto& [id, record] : now) {
        if (!gone.contains(id) || gone.at(id) != record)
            visit.world.changed(visit.playerId(), subject, idOf(id), record.get_object());
        gone.erase(id);
    }
    return gone;
}

void olympusData(const Visit& visit, Record& data) {
    World& world = visit.world;
    // Set before the check, so that a world with another end game also sends this list, empty.
    data["casted_alliance_powers"] = json::array();
    if (endGameOf(world) != "olympus") return;
    keepContestUp(world);
    json::array temples;
    for (auto& [id, temple] : world.table("temples")) temples.push_back(templeRecord(world, temple));
    data["temples"] = std::move(temples);
    // Sends a table as a list and notes the same rows by id, which is what tellChanges compares
    // with later. A list already under the key is replaced.
    const auto give = [&](const char* key, const char* known, const Table& table) {
        json::array& records = data[key].emplace_array();
        for (const auto& [id, record] : table) records.push_back(record);
        visit.player[known] = byId(table);
    };
    give("casted_alliance_powers", "known_alliance_powers", alliancePowersOf(world, visit.player));
    give("temple_commands", "known_temple_commands", templeCommandsOf(world, visit.player));
    data["olympus_status"] = olympusRecord(world);
    // The status is a single record. It gets the id 1 here and in watchOlympus, so that the two
    // can be compared as tables.
    visit.player["known_olympus"] = byId({{1, olympusRecord(world)}});
}

// Sends what has changed since the player's notes were last written. The status keeps its one row,
// so what tellChanges returns for it needs no handling, while vanished powers and commands have to
// be reported separately.
void watchOlympus(const Visit& visit) {
    World& world = visit.world;
    if (endGameOf(world) != "olympus") return;
    keepContestUp(world);
    tellChanges(visit, "OlympusStatus", "known_olympus", {{1, olympusRecord(world)}});
    for (const auto& [id, power] :
         tellChanges(visit, "CastedAlliancePowers", "known_alliance_powers", alliancePowersOf(world, visit.player)))
        world.gone(visit.playerId(), "CastedAlliancePowers", idOf(id));
    // The client doesn't redraw its list after deletions, so empty rows are sent in their place.
    for (const auto& [id, commands] :
         tellChanges(visit, "AllianceCommands", "known_temple_commands", templeCommandsOf(world, visit.player)))
        world.changed(visit.playerId(), "AllianceCommands", idOf(id),
                      {{"id", idOf(id)}, {"temple_id", idOf(id)}, {"count_attacks", 0}, {"count_supports", 0}});
}

json::value readOlympus(const Visit& visit) {
    if (endGameOf(visit.world) != "olympus") throw Refusal("This world has no Olympus.");
    return olympusRecord(visit.world);
}

// The shape lists the same keys that olympusRecord fills, so the two have to change together.
const Call<Visit> olympusCalls[] = {
    {"ApiOlympus.read", "",
     "olympus_stage:text, olympus_small_ocean_temple_stage_timestamp:number, "
     "olympus_large_ocean_temple_stage_timestamp:number, olympus_olympus_stage_timestamp:number, "
     "olympus_hold_days:number, olympus_jump_days:number, next_jump_at:number, portal_temple_amount:number, "
     "portal_temple_travel_hours:number, winning_alliance_id:int, winning_alliance_name:text",
     readOlympus},
};

// Written commands with an "arrival_at" are removed at that time. Those without one are never due
// and stay.
const Due olympusDues[] = {{"temple_commands",
                            [](const Record& commands) { return whole(commands, "arrival_at", Due::never); },
                            [](World& world, Id id) { world.table("temple_commands").erase(id); }}};

}  // namespace

// Adds the percentages of matching powers instead of multiplying them: two small temples with 2
// and a large one with 10 give 14. The kind of unit must match too, so a bonus for one kind isn't
// found unless that kind is named. The result is 0 for an unknown player and in a world with
// another end game.
double templePercent(World& world, Id player, std::string_view power, std::string_view unit) {
    double percent = 0;
    const Record* const member = endGameOf(world) == "olympus" ? world.find("players", player) : nullptr;
    if (!member) return percent;
    for (const auto& [id, record] : alliancePowersOf(world, *member)) {
        const Record& configuration = record.at("configuration").as_object();
        if (text(record, "power_id") == power && text(configuration, "type") == unit)
            percent += number(configuration, "percent");
    }
    return percent;
}

// A name in the record wins, then "Olympus" by size, then a name made from the god. A god without
// a rule appears under the plain id.
std::string nameOfTemple(const Record& temple) {
    const std::string god = text(temple, "god", "zeus");
    const auto rule = std::ranges::find(godRules(), god, &GodRule::id);
    const std::string usual = "Temple of " + (rule == godRules().end() ? god : rule->name);
    return text(temple, "name", text(temple, "temple_size") == "olympus" ? "Olympus" : usual);
}

// Later rows overwrite earlier ones, so on day 130 both 90 and 120 have passed and the result is
// "large_temple_stage". A winner outweighs the calendar.
std::string stageOf(World& world) {
    std::string name = "pre_temple_stage";
    for (const StageRule& stage : stageRules)
        if (beginningOf(world, stage) <= world.now()) name = stage.name;
    return whole(world.settings(), "winning_alliance_id") ? "post_temple_stage" : name;
}

Seconds beginningOf(World& world, const Record& temple) { return beginningOf(world, stageFor(temple)); }

// A stage that begins at this very second counts as begun, as in stageOf, so the result lies
// strictly in the future.
Seconds nextStageAt(World& world) {
    for (const StageRule& stage : stageRules)
        if (beginningOf(world, stage) > world.now()) return beginningOf(world, stage);
    return Due::never;
}

// Jumps are counted from the beginning of the last stage. After 7 days of standing, 7 % 3 leaves 1
// day, so the next jump is in 2 days. At the moment of a jump the result is the one after it, 3
// days later.
Seconds nextJumpAt(World& world) {
    const Seconds standing = world.now() - beginningOf(world, stageRules[2]);
    return standing < 0 ? 0 : world.now() + jumpTime - standing % jumpTime;
}

// Adds the temples that are still missing. The small ones exist from the first day on.
void raiseTemples(World& world) {
    for (const StageRule& stage : stageRules) {
        const bool isSmall = &stage == stageRules;
        if (!isSmall && beginningOf(world, stage) > world.now()) continue;
        const auto isOfStage = [&](const auto& row) { return &stageFor(row.second) == &stage; };
        // Counting starts at the number of temples already there, so repeated calls add nothing.
        // Temples from the world's file count as well: with four small ones there, the first new
        // one has index 4, is named Sounion and gets no portal.
        for (auto i = std::size_t(std::ranges::count_if(world.table("temples"), isOfStage)); i < stage.temples; ++i) {
            Record buff;
            // Neighbouring temples get different powers. The large temple with index 5 gets entry
            // 5 and then, as 6 % 6 is 0, entry 0, each with 10 percent.
            for (std::size_t n = 0; n < stage.powers; ++n)
                buff[templePowers[(i + n) % std::size(templePowers)]] = {{"percent", isSmall ? 2 : 10}};
            // The record stays empty, as isOpenPortal asks only whether the key exists.
            if (isSmall && i < portals) buff["portal"] = Record();
            Record& temple =
                world.add("temples",
                          {{"temple_size", stage.size}, {"god", godRules()[i % godRules().size()].id}, {"buff", buff}});
            // Large temples and Olympus get no name here; furnishTemple gives them one.
            if (isSmall) temple["name"] = sanctuaries[i];
        }
    }
}

// Can be called as often as needed: emplace leaves a present size or name alone, and "guarded"
// lets the garrison be set up only once, so guards that have fallen don't come back with the next
// look at the temple.
Record& furnishTemple(World& world, Record& temple) {
    islandOfLandmark(world, temple);
    temple.emplace("temple_size", "small");
    temple.emplace("name", saidIn(world, nameOfTemple(temple)));
    if (temple.contains("guarded")) return temple;
    // Noted before the alliance is checked, so a temple that belongs to an alliance when it is
    // first furnished doesn't get guards here later on.
    temple["guarded"] = true;
    if (whole(temple, "alliance_id")) return temple;
    Record& guards = garrison(world, temple);
    // A small temple has strength 12 and gets 24 swords and 12 archers, Olympus 2400 and 1200.
    const int strength = stageFor(temple).guards;
    guards["sword"] = 2 * strength;
    guards["archer"] = strength;
    return temple;
}

bool isTemple(const Record& place) { return place.contains("temple_size"); }

// Players whose record has no "logged_in_at" are left out.
void tellTemple(World& world, Record& temple) {
    for (const auto& [id, player] : world.table("players"))
        if (player.contains("logged_in_at"))
            world.changed(id, "Temples", whole(temple, "id"), templeRecord(world, temple));
}

extern const Feature olympusFeature{
    .calls = olympusCalls, .dues = olympusDues, .initialData = olympusData, .keepUp = watchOlympus};

}  // namespace korvadia::practice
