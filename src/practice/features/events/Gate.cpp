
/*
 * Runs the missions behind the gate and the closing of the gate. startMission takes troops from a
 * town and adds a row to "spawn_runs"; when its time is up, comeBack decides on loss and stone and
 * marks the row as finished; claimMission then pays through endRun, which removes the row. A
 * player has at most one row, so a waiting reward blocks the next mission. Six stones let
 * closeGate hand out the final powers, after which a finished or returning mission is paid without
 * a claim.
 */
#include "practice/Feature.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "practice/features/events/Events.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/war/Troops.h"

// The gate, which six stones close. A player's "gate" is {"stones": 5, "chance_stone": 80, "chance_die": 30}: the
// number of stones, and the added chances of all missions since the last stone and since the last loss. The player's
// present mission, which is running or has its reward ready, is a row of "spawn_runs":
//     {"mission_id": 1, "origin_town": 0, "units": {"sword": 20}, "end_in": 600}
namespace korvadia::practice {
namespace {

constexpr int stonesOfGate = 6, powersOfEnd = 3;
constexpr const char* powerOfEnd = "longterm_resource_boost";
constexpr Seconds hour = 3600;

struct Mission {
    const char* units;
    int resources;  // of each resource
    int favor;
    Seconds seconds;
    int stone, death;  // the chances of a stone and of a loss, in per cent
};
// A mission's id is its place in this table plus 1, and stored rows keep that id. Reordering the
// entries would therefore change the missions already under way.
constexpr Mission missions[] = {
    {R"({"sword": 20})", 500, 20, hour / 2, 20, 5},
    {R"({"sword": 40, "slinger": 20})", 1000, 40, hour, 30, 10},
    {R"({"slinger": 60, "archer": 40})", 2000, 80, 2 * hour, 45, 15},
    {R"({"archer": 80, "hoplite": 50})", 4000, 140, 4 * hour, 60, 25},
    {R"({"sword": 80, "archer": 40, "hoplite": 120, "rider": 30})", 7000, 220, 8 * hour, 80, 40},
};

const Mission& missionOf(const Record& record) {
    const std::int64_t id = whole(record, "mission_id");
    // Valid ids run from 1 to the table's size. This check keeps the index below within the table.
    if (id < 1 || id > std::ssize(missions)) throw Refusal("There is no such mission.");
    return missions[id - 1];
}

Record* runOf(World& world, Id player) {
    for (auto& [id, run] : world.table("spawn_runs"))
        if (whole(run, "player_id") == player) return &run;
    return nullptr;
}

// Indexes the table without a check, so callers pass an id that missionOf has accepted or that
// comes from the loop in gateData.
Record missionRecord(World& world, Id player, Id id) {
    const Mission& mission = missions[id - 1];
    const Record* found = runOf(world, player);
    // If the player's run belongs to another mission, or there is none, an empty record stands in:
    // town and end are then 0 and both flags false.
    const Record run = found && whole(*found, "mission_id") == id ? *found : Record();
    Record record{{"mission_id", id},
                  {"needed_units", recordFrom(mission.units)},
                  {"resources_amount", mission.resources},
                  {"favor", mission.favor},
                  {"cooldown", world.lasting(mission.seconds)},
                  {"chance_stone", mission.stone},
                  {"chance_die", mission.death},
                  {"town_id", whole(run, "origin_town_id")},
                  {"end_at", whole(run, "end_at")},
                  {"is_finished", flag(run, "is_finished")},
                  {"got_stone", flag(run, "got_stone")}};
    if (const json::value* returned = run.if_contains("returned_units")) record["returned_units"] = *returned;
    return record;
}

void tellMission(World& world, Id player, Id id) {
    world.changed(player, "SpawnMission", id, missionRecord(world, player, id));
}

Record gateRecord(const Record& event, Record& player) {
    const Record& gate = part(player, "gate");
    return {{"start_date", whole(event, "starts_at")},
            {"end_date", whole(event, "ends_at")},
            {"stones", whole(gate, "stones")},
            {"event_finished", flag(gate, "is_closed")},
            {"end_rewards", json::array(powersOfEnd, Record{{"power_id", powerOfEnd}})}};
}

void tellGate(World& world, Record& player) {
    const Id id = whole(player, "id");
    if (const Record* event = eventOf(world, "gate")) world.changed(id, "Spawn", id, gateRecord(*event, player));
}

// The event is shared by the whole world, but "is_closed" belongs to the player, so the gate can
// be closed for one and open for another.
bool isOpen(World& world, Record& player) {
    const Record* event = eventOf(world, "gate");
    return event && isRunning(world, *event) && !flag(part(player, "gate"), "is_closed");
}

void endRun(World& world, Record& town, Record& player) {
    // A copy, since the row is erased two steps later while its mission id is still needed.
    const Record run = *runOf(world, whole(player, "id"));
    const Mission& mission = missionOf(run);
    world.table("spawn_runs").erase(whole(run, "id"));
    receive(world, town, {mission.resources, mission.resources, mission.resources});
    tellTown(world, town);
    std::string god = text(town, "god");
    // The favor goes to the town's god, or to the one that poorestGod names if the town has none.
    // If that is empty too, the favor is not paid.
    if (god.empty()) god = poorestGod(world, player);
    if (!god.empty()) addFavor(world, player, god, mission.favor);
    // Sent after the row is gone, so that the mission is shown as free again.
    tellMission(world, whole(player, "id"), whole(run, "mission_id"));
}

// Adds a mission's chance to the sum. It comes true each time that the sum reaches 100.
bool comesTrue(Record& gate, const char* sum, int chance) {
    // The sum stays between 0 and 99 and the surplus is kept: 80 and a chance of 30 make 110,
    // which comes true and leaves 10. Chances below 100 thus come true after a predictable number
    // of missions.
    const std::int64_t now = whole(gate, sum) + chance;
    gate[sum] = now % 100;
    return now >= 100;
}

// Runs when a mission's time is up. The immediate payment comes last, because endRun erases the
// row that "run" refers to.
void comeBack(World& world, Id id) {
    Record& run = world.get("spawn_runs", id);
    Record& player = world.get("players", whole(run, "player_id"));
    Record& gate = part(player, "gate");
    const Mission& mission = missionOf(run);
    const Troops troops = troopsIn(run, "units");
    // Loss and stone are decided separately, so a mission that loses its troops can still bring a
    // stone.
    const bool isLost = comesTrue(gate, "chance_die", mission.death);
    // With six stones the second half is skipped, so the sum for stones no longer moves.
    const bool hasStone = whole(gate, "stones") < stonesOfGate && comesTrue(gate, "chance_stone", mission.stone);
    run.erase("units");
    run["is_finished"] = true;
    run["got_stone"] = hasStone;
    run["returned_units"] = isLost ? Troops() : troops;

    const Id home = whole(run, "origin_town_id");
    // The town may have changed hands meanwhile. Then it is null: no troops are stationed, and the
    // finished row remains for a claim from another town.
    Record* town = ownerOf(world, home) == whole(player, "id") ? world.find("towns", home) : nullptr;
    if (town && !isLost) station(world, home, home, troops);
    if (town) tellTown(world, *town);
    tellMission(world, whole(player, "id"), whole(run, "mission_id"));
    if (hasStone) gate["stones"] = whole(gate, "stones") + 1, tellGate(world, player);
    // the player can't collect a reward from a closed gate, so it is handed over now
    if (town && flag(gate, "is_closed")) endRun(world, *town, player);
}

json::value startMission(const Visit& visit) {
    World& world = visit.world;
    const Mission& mission = missionOf(visit.params);
    if (!isOpen(world, visit.player)) throw Refusal("The gate is closed.");
    if (const Record* run = runOf(world, visit.playerId()))
        throw Refusal(flag(*run, "is_finished") ? "The reward of the last mission waits."
                                                : "Your troops are behind the gate already.");
    const Troops troops = recordFrom(mission.units);
    Record& here = garrison(world, visit.town());
    // All units are compared before any are withdrawn, so a refusal leaves the garrison as it was.
    for (const auto& [unit, count] : troops)
        if (whole(here, unit) < count.to_number<std::int64_t>()) throw Refusal("You do not have these troops here.");
    withdraw(world, here, troops);
    // "end_at" uses the same world.lasting as the "cooldown" shown to the player, which keeps the
    // two in step.
    world.add("spawn_runs", {{"player_id", visit.playerId()},
                             {"mission_id", whole(visit.params, "mission_id")},
                             {"origin_town_id", whole(visit.town(), "id")},
                             {"units", troops},
                             {"end_at", world.now() + world.lasting(mission.seconds)}});
    tellMission(world, visit.playerId(), whole(visit.params, "mission_id"));
    return nullptr;
}

json::value claimMission(const Visit& visit) {
    const Record* run = runOf(visit.world, visit.playerId());
    // The mission must be finished and be the one named. An open gate is not required, so a reward
    // can still be collected after the event's end. It goes to the visited town, not to the one
    // that sent the troops.
    if (!run || !flag(*run, "is_finished") || whole(*run, "mission_id") != whole(visit.params, "mission_id"))
        throw Refusal("No reward of this mission waits.");
    endRun(visit.world, visit.town(), visit.player);
    return nullptr;
}

json::value closeGate(const Visit& visit) {
    Record& gate = part(visit.player, "gate");
    if (flag(gate, "is_closed")) throw Refusal("The gate is closed.");
    if (whole(gate, "stones") < stonesOfGate) throw Refusal("Only six stones close the gate.");
    for (int count = 0; count < powersOfEnd; ++count)
        storePower(visit.world, visit.playerId(), {{"power_id", powerOfEnd}}, Inventory::Extended);
    // Set before tellGate, which reads the flag for "event_finished".
    gate["is_closed"] = true;
    tellGate(visit.world, visit.player);
    // A finished reward is paid at once, as it could not be collected afterwards. A mission still
    // running is left alone, and comeBack pays it on its return.
    if (const Record* run = runOf(visit.world, visit.playerId()); run && flag(*run, "is_finished"))
        endRun(visit.world, visit.town(), visit.player);
    return nullptr;
}

// Tells the player when the gate has opened or closed.
void watchGate(const Visit& visit) {
    const bool isOpenNow = isOpen(visit.world, visit.player);
    // "sees_gate" remembers the last state told, so a notice goes out once per change and not at
    // each visit.
    if (flag(visit.player, "sees_gate") == isOpenNow) return;
    visit.player["sees_gate"] = isOpenNow;
    tellGate(visit.world, visit.player);
}

void gateData(const Visit& visit, Record& data) {
    const Record* event = eventOf(visit.world, "gate");
    // Without a gate event there is no "spawn" entry. An event that is over or still to come is
    // sent all the same, with its dates.
    if (!event) return;
    watchGate(visit);
    json::array records;
    for (Id id = 1; id <= std::ssize(missions); ++id)
        records.push_back(missionRecord(visit.world, visit.playerId(), id));
    part(data, "event_data")["spawn"] = {{"general", gateRecord(*event, visit.player)},
                                         {"spawn_skin", text(*event, "skin", "hades")},
                                         {"missions", std::move(records)}};
}

const Call<Visit> gateCalls[] = {
    {"ApiSpawn.claimEndReward", "", "", closeGate},
    {"ApiSpawnMissions.startMission", "mission_id:int", "", startMission},
    {"ApiSpawnMissions.claimMissionReward", "mission_id:int", "", claimMission},
};

// A finished row stays until its reward is paid, so it must report Due::never; otherwise comeBack
// would be due again for troops already returned.
const Due gateDues[] = {{"spawn_runs",
                         [](const Record& run) { return flag(run, "is_finished") ? Due::never : whole(run, "end_at"); },
                         comeBack}};

}  // namespace

extern const Feature gateFeature{.calls = gateCalls, .dues = gateDues, .initialData = gateData, .keepUp = watchGate};

}  // namespace korvadia::practice
