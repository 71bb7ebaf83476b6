/*
 * Keeps the players' relations to villages in the "villages" table and tells the client about
 * them. The client gets them at the start through villagesData, those of further islands through
 * tellOfNewIslands, and single ones through tellRelation after a change. Mood, ratio and loot move
 * on without writes, as they are computed on reading from a stored value and its moment. The end
 * of an upgrade does write, so it has a due.
 */
#include "practice/features/villages/Villages.h"

#include <algorithm>
#include <set>
#include <utility>

#include "core/Number.h"
#include "practice/Kind.h"
#include "practice/features/villages/Village.h"

namespace korvadia::practice {
namespace {

const Island& islandOfTown(World& world, Id town) {
    return world.sea().island(whole(world.get("towns", town), "island_id"));
}

Id villageOf(World& world, const Record& relation) {
    // A relation names its village by id, or by a town and a number on that town's island. If that
    // town no longer exists, the answer is 0, which can't be mistaken for a village, since their
    // ids start at 10.
    if (relation.contains("village_id")) return whole(relation, "village_id");
    if (!world.find("towns", whole(relation, "town_id"))) return 0;
    return Archipelago::village(islandOfTown(world, whole(relation, "town_id")), int(whole(relation, "number")));
}

// Mood, ratio and loot count from now, if the relation doesn't say since when.
Record& dated(const World& world, Record& relation) {
    // emplace leaves a moment that is already there as it is, so a second call doesn't restart the
    // clock.
    for (const char* moment : {"mood_at", "ratio_at", "loot_at"}) relation.emplace(moment, world.now());
    return relation;
}

double hoursSince(const World& world, const Record& relation, const char* moment) {
    return double(world.now() - whole(relation, moment, world.now())) / 3600;
}

Record relationRecord(World& world, Id village, const Record& relation) {
    const std::int64_t level = whole(relation, "level");
    return {{"id", village},
            {"farm_town_id", village},
            {"trade_ratio", offerOf(world, relation)},
            {"lootcap_reset_at", nextMidnight(world.now())},
            {"lootable_at", whole(relation, "lootable_at")},
            {"relation_status", statusOf(relation)},
            {"loot", lootOf(world, relation)},
            {"expansion_stage", level},
            {"expansion_at", whole(relation, "expansion_at")},
            {"upgrade_cost", upgradeCost(world, relation)},
            {"upgrade_time", upgradeTime(world, relation)}};
}

Record battlePointsRecord(const Record& player) {
    const Id id = whole(player, "id");
    return {{"id", id}, {"player_id", id}, {"spendable_points", whole(player, "battle_points")}};
}

std::set<Id> islandsOf(World& world, Id player) {
    std::set<Id> islands;
    for (const Id town : world.townsOf(player)) islands.insert(islandOfTown(world, town).id);
    return islands;
}

json::array villageRecords(const Island& island) {
    json::array villages;
    for (int number = 0; number < island.villages; ++number) villages.push_back(villageRecord(island, number));
    return villages;
}

void villagesData(const Visit& visit, Record& data) {
    World& world = visit.world;
    json::array& villages = list(data, "farm_towns");
    for (const Id island : islandsOf(world, visit.playerId()))
        for (json::value& village : villageRecords(world.sea().island(island))) villages.push_back(std::move(village));
    data["data_farmtowns"] = has(world, "battlepoint_villages") ? battlePointRules() : classicRules();
    data["farm_town_player_relations"] = relationRecords(world, visit.playerId());
    data["player_killpoints"] = battlePointsRecord(visit.player);
}

// When a player gets a town on another island, this tells the client about the villages there.
void tellOfNewIslands(const Visit& visit) {
    World& world = visit.world;
    const std::set<Id> islands = islandsOf(world, visit.playerId());
    // Stores the present islands and takes out the old list in one step. The list is replaced, not
    // extended, so an island that was missing in one run is told again when it comes back.
    const json::array told =
        std::exchange(list(visit.player, "islands_told"), json::array(islands.begin(), islands.end()));
    for (const Id island : islands) {
        if (std::ranges::count(told, json::value(island))) continue;
        std::map<Id, Record> known = relationsOf(world, visit.playerId());
        for (json::value& village : villageRecords(world.sea().island(island))) {
            const Id id = whole(village.get_object(), "id");
            world.changed(visit.playerId(), "UpdatableFarmtowns", id, std::move(village.get_object()));
            // For a village without a relation, known[id] makes an empty record, which reads as
            // not owned.
            world.changed(visit.playerId(), "FarmTownPlayerRelation", id, relationRecord(world, id, known[id]));
        }
    }
}

Seconds upgradeEnd(const Record& relation) {
    return whole(relation, "expansion_at") ? whole(relation, "expansion_at") : Due::never;
}

void finishUpgrade(World& world, Id id) {
    Record& relation = world.get("villages", id);
    relation["level"] = whole(relation, "level") + 1;
    // With this time gone, upgradeEnd answers never, so the same upgrade can't end twice.
    relation.erase("expansion_at");
    tellRelation(world, relation);
}

const Due villageDues[] = {{"villages", upgradeEnd, finishUpgrade}};

}  // namespace

json::array relationRecords(World& world, Id player) {
    // with those on islands where the player has no town any more, as they count for the price of the next one
    std::map<Id, Record> known = relationsOf(world, player);
    // Adds empty relations for villages that the player has none with; emplace keeps those already
    // known.
    for (const Id island : islandsOf(world, player))
        for (const json::value& village : villageRecords(world.sea().island(island)))
            known.emplace(whole(village.get_object(), "id"), Record());
    json::array relations;
    for (const auto& [id, relation] : known) relations.push_back(relationRecord(world, id, relation));
    return relations;
}

Record& relationWith(World& world, Id player, Id village) {
    // Compares through villageOf, since a relation may name its village by a town. If there is
    // none, a new one without a level is added, which counts as not owned. The result refers to
    // the table, so writes to it stay.
    for (auto& [id, relation] : world.table("villages"))
        if (whole(relation, "player_id") == player && villageOf(world, relation) == village)
            return dated(world, relation);
    return dated(world, world.add("villages", {{"player_id", player}, {"village_id", village}}));
}

std::map<Id, Record> relationsOf(World& world, Id player) {
    std::map<Id, Record> relations;
    // The map holds copies, so a change to its relations doesn't reach the table.
    for (auto& [id, relation] : world.table("villages"))
        if (whole(relation, "player_id") == player) relations[villageOf(world, relation)] = dated(world, relation);
    return relations;
}

Record villageRecord(const Island& island, int number) {
    constexpr const char* goods[] = {"wood", "stone", "iron"};
    // The goods form a ring: village 2 offers iron and wants wood, village 4 offers stone and
    // wants iron.
    return {{"id", Archipelago::village(island, number)},
            {"name", Archipelago::villageName(Archipelago::village(island, number))},
            {"island_x", island.column},
            {"island_y", island.row},
            {"resource_offer", goods[number % 3]},
            {"resource_demand", goods[(number + 1) % 3]}};
}

void tellRelation(World& world, const Record& relation) {
    const Id village = villageOf(world, relation);
    world.changed(whole(relation, "player_id"), "FarmTownPlayerRelation", village,
                  relationRecord(world, village, relation));
}

// 0 is not owned, 1 is owned, 2 is in revolt. The level is tested first, so a revolt mark has no
// effect at level 0.
int statusOf(const Record& relation) { return whole(relation, "level") < 1 ? 0 : flag(relation, "revolt") ? 2 : 1; }

double moodOf(const World& world, const Record& relation) {
    const double mood = number(relation, "mood", 100);
    const double hours = hoursSince(world, relation, "mood_at");
    // A low mood recovers faster: at speed 1 by 1.5 points an hour from 0, and by 1 from 50, so 50
    // becomes 60 after ten hours. The pace depends on the stored mood, not on the one reached
    // meanwhile.
    return std::min(100.0, roundNearest(mood + cutFraction(hours * (1.5 - mood * 0.01) * world.speed())));
}

double tradeRatioOf(const World& world, const Record& relation) {
    const double hours = hoursSince(world, relation, "ratio_at");
    // Recovers 0.02 an hour at speed 1, up to 1.25: a ratio of 1.2 is 1.24 after two hours and
    // 1.25 after three.
    const double ratio = number(relation, "trade_ratio", bestRatio) + hours * 0.02 * world.speed();
    return roundNearest(std::min(bestRatio, ratio) * 100) / 100;
}

std::int64_t lootOf(const World& world, const Record& relation) {
    // Loot counts until the midnight after it was taken, so the daily maximum is free again
    // without a job that resets it.
    return nextMidnight(whole(relation, "loot_at", world.now())) > world.now() ? whole(relation, "loot") : 0;
}

void tellBattlePoints(World& world, const Record& player) {
    world.changed(whole(player, "id"), "PlayerKillpoints", whole(player, "id"), battlePointsRecord(player));
}

void addBattlePoints(World& world, Record& player, std::int64_t points) {
    if (points == 0) return;
    player["battle_points"] = whole(player, "battle_points") + points;
    tellBattlePoints(world, player);
}

void spendBattlePoints(World& world, Record& player, std::int64_t points) {
    // Tested before the change, so spending can't push the points below zero: a price of 40 is
    // refused at 10 points.
    if (whole(player, "battle_points") < points) throw Refusal("You do not have enough battle points.");
    addBattlePoints(world, player, -points);
}

extern const Feature villageFeature{.dues = villageDues, .initialData = villagesData, .keepUp = tellOfNewIslands};

}  // namespace korvadia::practice
