// Attacks on villages that don't belong to the player, or that revolt.

#include <algorithm>
#include <ranges>

#include "practice/Town.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/villages/Village.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// A village that is taken back after a revolt starts again with this mood, whatever it was before.
constexpr int farmersPerVillage = 10, contentAfterRevolt = 50;

// The defenders of a village. They grow with the number of villages that the player would have after the victory.
struct Resistance {
    // With no other village there are 10 swordsmen and no wall. With three others there are 40
    // swordsmen and a wall of 2. The wall starts at the third village and can't go below 0.
    Resistance(World& world, Id player, Id village) {
        const std::int64_t others = villagesOf(world, player, village);
        troops["sword"] = farmersPerVillage * (others + 1);
        wall = std::max(0, int(others) - 1);
    }

    // Both the forecast for the client and the real battle use this, so they can't drift apart. It
    // changes neither the defenders nor the attack.
    Outcome against(World& world, const Record& attack) const {
        Odds odds{.wall = wall};
        addZeal(world, attack, odds);
        return fight(troopsIn(attack, "units"), troops, odds);
    }

    Troops troops;
    int wall;
};

// The town's units, swordsmen first, as the client's guide points there.
Troops landTroops(const Record& group) {
    Troops some;
    for (const UnitRule& unit : unitRules())
        if (unit.kind == UnitKind::Ground && whole(group, unit.id) > 0) some[unit.id] = whole(group, unit.id);
    return some;
}

// Counts people, not units, in groups that now stand in a town on the island. The home town
// decides whose they are, so the player's support in a neighbour's town counts and foreign support
// in the player's town doesn't. Troops on the way aren't in this table.
std::int64_t strengthOn(World& world, Id island, Id player) {
    std::int64_t people = 0;
    for (const auto& [id, group] : world.table("units")) {
        const Record* place = world.find("towns", whole(group, "current_town_id"));
        if (place && whole(*place, "island_id") == island && ownerOf(world, whole(group, "home_town_id")) == player)
            people += peopleOf(landTroops(group));
    }
    return people;
}

// The fewest swordsmen of this town who would win.
std::int64_t swordsmenAgainst(World& world, Id town, const Resistance& resistance) {
    constexpr std::int64_t enough = 1'000'000;
    const auto lose = [&](std::int64_t count) {
        // The trial attack has just the origin town and the units; the town is there for bonuses
        // that depend on it.
        return !resistance.against(world, {{"origin_town_id", town}, {"units", {{"sword", count}}}}).isWon;
    };
    return *std::ranges::partition_point(std::views::iota(std::int64_t(1), enough), lose);
}

// The key differs because the client expects "sum" for defenders and "sum_in_town" for its own
// units.
json::array listed(const Troops& troops, const char* key) {
    json::array units;
    for (const auto& [id, count] : troops) units.push_back(Record{{"id", id}, {key, count}});
    return units;
}

json::value attackInfo(const Visit& visit) {
    World& world = visit.world;
    const Village village = villageNamed(visit);
    const Resistance resistance(world, visit.playerId(), village.id);
    return {{"farm_town_name", village.name()},
            {"relation_status", statusOf(village.relation)},
            {"hint", "The more soldiers you send, the more come home."},
            {"unit_strength_for_next_step", swordsmenAgainst(world, whole(visit.town(), "id"), resistance)},
            {"sum_unit_strength_on_island", strengthOn(world, village.island.id, visit.playerId())},
            {"farm_town_resistance", listed(resistance.troops, "sum")},
            {"units_in_active_town", listed(landTroops(garrison(world, visit.town())), "sum_in_town")},
            {"resistance_buildings", {{"wall", resistance.wall}}}};
}

// A village in revolt may be attacked by its own player, since only status 1 is refused. The
// village's id and name are stored with the movement, because attackVillage reads them from there
// on arrival.
json::value sendAgainstVillage(const Visit& visit) {
    const Village village = villageNearby(visit);
    if (statusOf(village.relation) == 1) throw Refusal("This village is yours already.");
    const Record& units = visit.params.at("params").as_object();
    // An entry of 0 passes even for ships or unknown units, so the client may send its whole list.
    for (const auto& [id, count] : units)
        if (const UnitRule* unit = unitRule(id); whole(units, id) && (!unit || unit->kind != UnitKind::Ground))
            throw Refusal("Only land units can attack a village.");
    sendTroops(visit.world, visit.town(),
               {{"type", "attack"},
                {"target_kind", "village"},
                {"target_name", village.name()},
                {"village_id", village.id},
                {"island_id", village.island.id},
                {"place", village.island.townPlaces + village.number},
                {"units", units}});
    return nullptr;
}

// Status 2 is a revolt: the mood is reset and the revolt removed, but the level stays. Otherwise
// the village is new to the player and starts at level 1. The relation is told after the change so
// that the client gets the new state.
void submit(World& world, Record& relation, const MapPoint& place) {
    if (statusOf(relation) == 2) {
        relation["mood"] = contentAfterRevolt;
        relation["mood_at"] = world.now();
        relation.erase("revolt");
    } else {
        relation["level"] = 1;
    }
    tellRelation(world, relation);
    world.tell(whole(relation, "player_id"),
               {{"type", "systemmessage"},
                {"subject", "farmConquered"},
                {"param_str", json::serialize(Record{{"chunk_x", json::array{place.chunkX()}},
                                                     {"chunk_y", json::array{place.chunkY()}}})}});
}

const Call<Visit> conquestCallsOfVillages[] = {
    {"ApiFarmTownInfo.getAttackWithTownUnits", "target_id:int",
     "farm_town_name:text, relation_status:int, hint:prose, unit_strength_for_next_step:int, "
     "sum_unit_strength_on_island:int, farm_town_resistance[](id:text, sum:int), units_in_active_town[](id:text, "
     "sum_in_town:int), resistance_buildings?.wall:int",
     attackInfo},
    {"ApiFarmTownInfo.sendUnits",
     "target_id:int, params{}:int",
     "",
     sendAgainstVillage,
     {.confirmation = "The attack is on its way."}},
};

}  // namespace

// Runs when the attack arrives. The fight is worked out first, then the report is sent whether it
// was won or lost, then a victory changes the village, and at the end the troops leave. The
// movement supplies the data for these steps, so it has to last until leaveBattle.
void attackVillage(World& world, Id id) {
    Record& attack = world.table("movements").at(id);
    Record& home = world.get("towns", whole(attack, "origin_town_id"));
    const Id player = whole(home, "player_id"), village = whole(attack, "village_id");
    Record& relation = relationWith(world, player, village);
    if (statusOf(relation) == 1) return void(turnRound(world, id));  // another army has conquered the village meanwhile

    // The defenders are counted on arrival, so they may be more than the forecast showed if the
    // player has gained villages meanwhile.
    const Resistance resistance(world, player, village);
    const Troops attackers = troopsIn(attack, "units");
    const Outcome outcome = resistance.against(world, attack);
    Record raw = rawReport(world, "farm_town_attack", home, {{"id", village}, {"name", text(attack, "target_name")}});
    raw["attacker_units_before_fight"] = attackers;
    raw["defender_units_before_fight"] = asReported(resistance.troops);
    // The wall has the same value before and after, as the fight doesn't damage it.
    raw["result"] = {{"att_units", roundsOf(attackers, outcome.attackers)},
                     {"def_units", roundsOf(resistance.troops, outcome.defenders)},
                     {"wall_old", resistance.wall},
                     {"wall_new", resistance.wall}};
    // The units before the fight less those in the outcome are the losses, which the dot in the
    // report is based on.
    const Record& report =
        sendReport(world, {{"player_id", player},
                           {"type", "farm_town_attack"},
                           {"subject", subjectOf(home, "attacks the village", {{"name", attack["target_name"]}})},
                           {"fight_result_dot", dotOf(outcome.isWon, attackers - outcome.attackers)},
                           {"raw_report", std::move(raw)}});
    if (outcome.isWon) submit(world, relation, placeOf(world, attack));

    // The report's id is put on the movement before the troops leave the battle, while the record
    // is still known to be there.
    attack["report_id"] = whole(report, "id");
    leaveBattle(world, id, outcome.attackers, attackers - outcome.attackers);
    tellTown(world, home);
}

extern const Feature villageConquestFeature{.calls = conquestCallsOfVillages};

}  // namespace korvadia::practice
