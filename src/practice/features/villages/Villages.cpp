#include "practice/Villages.h"

#include <set>

#include "practice/Feature.h"
#include "practice/Kind.h"

namespace korvadia::practice {
namespace {

const Island& islandOfTown(World& world, Id town) {
    return world.sea().island(whole(*world.find("towns", town), "island_id"));
}

Id villageOf(World& world, const Record& relation) {
    if (relation.contains("village_id")) return whole(relation, "village_id");
    if (!world.find("towns", whole(relation, "town_id"))) return 0;
    return Archipelago::village(islandOfTown(world, whole(relation, "town_id")), int(whole(relation, "number")));
}

Record relationRecord(const World& world, Id village, const Record& relation) {
    const std::int64_t level = whole(relation, "level");
    return {{"id", village},
            {"farm_town_id", village},
            {"trade_ratio", number(relation, "trade_ratio", 1.25)},
            {"lootcap_reset_at", nextMidnight(world.now())},
            {"lootable_at", whole(relation, "lootable_at")},
            {"relation_status", level > 0 ? 1 : 0},
            {"loot", whole(relation, "loot")},
            {"expansion_stage", level},
            {"expansion_at", whole(relation, "expansion_at")},
            {"upgrade_cost", 5 * (level + 1)},
            {"upgrade_time", world.lasting(3600 * (level + 1))}};
}

Record battlePointsRecord(const Record& player) {
    const Id id = whole(player, "id");
    return {{"id", id}, {"player_id", id}, {"spendable_points", whole(player, "battle_points")}};
}

// The bandits camp on the island of his first town, and grow with each defeat.
Record campRecord(World& world, Record& player) {
    const std::vector<Id> towns = world.townsOf(whole(player, "id"));
    const Island& home = towns.empty() ? world.sea().island(1) : islandOfTown(world, towns.front());
    const MapPoint place = Archipelago::place(home, Archipelago::bandits);
    const Record& camp = part(player, "camp");
    const std::int64_t level = whole(camp, "level");
    Record record{{"id", whole(player, "id")},
                  {"level", level},
                  {"cooldown_at", whole(camp, "cooldown_at")},
                  {"cooldown_duration", world.lasting(3600)},
                  {"reward_available", camp.contains("reward")},
                  {"absolute_coordinates", {{"abs_x", place.x}, {"abs_y", place.y}}},
                  {"units", {{"sword", 8 * (level + 1)}, {"archer", 4 * (level + 1)}}},
                  {"island_id", home.id},
                  {"battle_points", 2 * (level + 1)}};
    if (const json::value* reward = camp.if_contains("reward"))
        (record["reward"] = *reward).as_object().emplace("stashable", true);
    return record;
}

void villagesData(const Visit& visit, Record& data) {
    World& world = visit.world;
    std::map<Id, Record> known = relationsOf(world, visit.playerId());
    std::set<Id> islands;
    for (const Id town : world.townsOf(visit.playerId())) islands.insert(islandOfTown(world, town).id);

    json::array villages, relations;
    for (const Id id : islands)
        for (int number = 0; number < Archipelago::villagePlaces; ++number) {
            const Island& island = world.sea().island(id);
            const Id village = Archipelago::village(island, number);
            villages.push_back(villageRecord(island, number));
            relations.push_back(relationRecord(world, village, known[village]));
        }
    data["farm_towns"] = std::move(villages);
    data["farm_town_player_relations"] = std::move(relations);
    data["player_killpoints"] = battlePointsRecord(visit.player);
    if (has(world, "battlepoint_villages")) data["attack_spot"] = campRecord(world, visit.player);
}

Seconds upgradeEnd(const Record& relation) {
    return whole(relation, "expansion_at") ? whole(relation, "expansion_at") : Due::never;
}

void finishUpgrade(World& world, Id id) {
    Record& relation = *world.find("villages", id);
    relation["level"] = whole(relation, "level") + 1;
    relation.erase("expansion_at");
    tellRelation(world, relation);
}

const Due villageDues[] = {{"villages", upgradeEnd, finishUpgrade}};

}  // namespace

Record& relationWith(World& world, Id player, Id village) {
    for (auto& [id, relation] : world.table("villages"))
        if (whole(relation, "player_id") == player && villageOf(world, relation) == village) return relation;
    return world.add("villages", {{"player_id", player}, {"village_id", village}});
}

std::map<Id, Record> relationsOf(World& world, Id player) {
    std::map<Id, Record> relations;
    for (const auto& [id, relation] : world.table("villages"))
        if (whole(relation, "player_id") == player) relations[villageOf(world, relation)] = relation;
    return relations;
}

Record villageRecord(const Island& island, int number) {
    constexpr const char* goods[] = {"wood", "stone", "iron"};
    return {{"id", Archipelago::village(island, number)},
            {"name", Archipelago::villageNames[number]},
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

void tellBattlePoints(World& world, const Record& player) {
    world.changed(whole(player, "id"), "PlayerKillpoints", whole(player, "id"), battlePointsRecord(player));
}

void tellCamp(World& world, Record& player) {
    world.changed(whole(player, "id"), "PlayerAttackSpot", whole(player, "id"), campRecord(world, player));
}

extern const Feature villageFeature{.dues = villageDues, .initialData = villagesData};

}  // namespace korvadia::practice
