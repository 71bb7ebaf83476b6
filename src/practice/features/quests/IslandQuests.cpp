#include "practice/IslandQuests.h"

#include <algorithm>

#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

struct SideRule {
    const char* deed;
    const char* challenge;
    const char* configuration;
    const char* reward;  // a power
};

// A quest that is not among them takes the rules of the first.
constexpr struct IslandQuestRule {
    std::string_view id;
    const char* name;
    SideRule sides[2];
} islandQuestRules[] = {
    {"Crusade",
     "Crusade",
     {{"Win them back with gifts.", "spend_resources", R"({"resources": {"wood": 300, "stone": 300, "iron": 300}})",
       "favor_boost"},
      {"Drive them out of the city.", "attack_npc", R"({"units": {"sword": 10, "slinger": 5}})", "resource_boost"}}},
    {"TheLonePilgrim",
     "The lone pilgrim",
     {{"Let him rest until he has recovered.", "wait_time", R"({"time_to_wait": 3600})", "population_boost"},
      {"Take his banner, and bear his curse.", "bear_effect", R"({"time_to_wait": 1800})", "unit_training_boost"}}},
    {"TheDesperateVillage",
     "The desperate village",
     {{"Send troops to guard the village.", "collect_units", R"({"count_to_rally": 20})", "resource_boost"},
      {"Lure the bandits to your own walls.", "provoke_attack", R"({"units": {"sword": 15}})", "favor_boost"}}},
};

constexpr const char* sideNames[] = {"good", "evil"};

Id sideId(Id quest, int side) { return 2 * quest + side; }

const Island& islandOfQuest(World& world, const Record& quest) {
    const Record* town = world.find("towns", whole(quest, "town_id"));
    return world.sea().island(town ? whole(*town, "island_id") : 1);
}

Record placeRecord(const Island& island) {
    const MapPoint place = Archipelago::place(island, Archipelago::quest);
    return {{"island_id", island.id},
            {"absolute_coordinates", {{"abs_x", place.x}, {"abs_y", place.y}}},
            {"chunks", {{"cx", json::array{place.chunkX()}}, {"cy", json::array{place.chunkY()}}}}};
}

Record sideRecord(World& world, const Record& quest, int side) {
    const auto* rule = std::ranges::find(islandQuestRules, text(quest, "quest"), &IslandQuestRule::id);
    if (rule == std::end(islandQuestRules)) rule = islandQuestRules;
    const SideRule& own = rule->sides[side];
    Record configuration = recordFrom(own.configuration);
    configuration["town_id"] = whole(quest, "id");  // the quest stands on the map like a town
    configuration["cf"] = 1;
    const Record reward{{"type", "power"}, {"data", {{own.reward, 1}}}, {"configuration", {{"cf_on", "level"}}}};
    return {{"id", sideId(whole(quest, "id"), side)},
            {"progressable_id", text(quest, "quest") + (side ? "EvilIslandQuest" : "GoodIslandQuest")},
            {"state", text(quest, sideNames[side], "viable")},
            {"read", flag(quest, "read")},
            {"is_island_quest", true},
            {"configuration", configuration},
            {"progress", Record()},
            {"static_data",
             {{"name", rule->name},
              {"description", own.deed},
              {"side", sideNames[side]},
              {"challenge_type", own.challenge},
              {"rewards", json::array{reward}}}},
            {"dynamic_data", placeRecord(islandOfQuest(world, quest))}};
}

void islandQuestsData(const Visit& visit, Record& data) {
    Record states;
    json::array& sides = list(data, "progressables");
    for (const auto& [id, quest] : visit.world.table("island_quests")) {
        if (whole(quest, "player_id") != visit.playerId()) continue;
        for (const int side : {0, 1}) sides.push_back(sideRecord(visit.world, quest, side));
        const std::string good = text(quest, "good", "viable");
        states[text(quest, "quest")] = {{"island_id", islandOfQuest(visit.world, quest).id},
                                        {"state", good == "aborted" ? text(quest, "evil", "viable") : good}};
    }
    data["island_quests"] = std::move(states);
}

}  // namespace

void tellIslandQuest(World& world, const Record& quest) {
    for (const int side : {0, 1})
        world.changed(whole(quest, "player_id"), "IslandQuest", sideId(whole(quest, "id"), side),
                      sideRecord(world, quest, side));
}

void dropIslandQuest(World& world, Id id) {
    const Id player = whole(*world.find("island_quests", id), "player_id");
    world.table("island_quests").erase(id);
    for (const int side : {0, 1}) world.gone(player, "IslandQuest", sideId(id, side));
}

extern const Feature islandQuestFeature{.initialData = islandQuestsData};

}  // namespace korvadia::practice
