/*
 * Fills a new world with made-up players and their towns, and gives such a town its details later.
 * `settleOthers` deals out towns island by island and writes little more than a name, a place and
 * points for each. `furnish` then derives buildings, stock and troops from the points, and marks
 * the town with "counted_at" so that this happens just once. All chance comes from generators
 * seeded by the world's settings, so the same settings give the same draws.
 */
#include "practice/Settlers.h"

#include <iterator>
#include <random>

#include "practice/Sayings.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/map/Map.h"
#include "practice/rules/Battle.h"

namespace korvadia::practice {
namespace {

constexpr const char* names[] = {"Thaleia",  "Damon", "Iris",   "Lysander", "Phoebe", "Nikias",
                                 "Melitta",  "Kleon", "Xanthe", "Arion",    "Daphne", "Timon",
                                 "Kalliope", "Doros", "Rhea",   "Pelagon",  "Zoe",    "Alexis",
                                 "Galateia", "Simon", "Chloe",  "Hermon",   "Leda",   "Philon"};
// The name of a settler's town has a beginning and an ending. All are the same in German and English.
constexpr const char* beginnings[] = {"Kalamo", "Elaio",  "Kedro", "Litho",  "Argyro", "Laro",  "Thymo",  "Phoko",
                                      "Chalko", "Melito", "Kroko", "Daphno", "Anemo",  "Pityo", "Mekono", "Erodio"};
constexpr const char* endings[] = {"limen",  "polis", "kolpos", "petra",  "pylai",   "krene",
                                   "pedion", "rhion", "kome",   "lophos", "teichos", "drymos"};

// What settlers say in their profiles; empty: nothing.
constexpr const char* introductions[] = {
    "I trade fairly, and I forget nothing.",
    "",
    "[b]No ships after dark.[/b]\nWho comes by day is my guest.",
    "",
    "Looking for an island with good marble. Write to me!",
    "Once a fisherman, now the owner of [i]rather[/i] many boats.",
    "",
};

// `number` counts settlers from 0, and the texts repeat after seven of them. Settler 9 gets text 2
// and, as 9 is divisible by 3, an image; settler 7 gets text 0 and none.
void introduce(World& world, Record& settler, int number) {
    settler["profile"] = saidIn(world, introductions[number % std::size(introductions)]);
    settler["image"] = number % 3 == 0;
}

// Raises all buildings alike, until they are worth that many points.
Record buildingsWorth(std::int64_t points) {
    // This record has no "points", so `pointsOf` adds up its buildings at each step. Levels are
    // rounded up: a maximum of 25 gives level 1 at 1 percent and level 3 at 10 percent. The loop
    // ends at the first step that reaches the goal, or with everything at its maximum.
    Record town;
    for (int percent = 1; percent <= 100 && pointsOf(town) < std::max<std::int64_t>(1, points); ++percent)
        for (const BuildingRule& rule : buildingRules())
            if (rule.spot == Spot::Town) setLevel(town, rule.id, (rule.maxLevel * percent + 99) / 100);
    return part(town, "buildings");
}

// Makes a town so weak that a dozen soldiers can loot it.
void weaken(Record& town) {
    // 5000 points become 200. The wall is written as 0 explicitly, because `furnish` fills in only
    // missing buildings and would otherwise raise one.
    town["points"] = 100 + whole(town, "points") / 50;
    town["buildings"] = {{"wall", 0}};
    town.erase("protection_ends_at");
}

}  // namespace

Record& furnish(World& world, Record& town) {
    // "counted_at" means that the town has its details already. Without this check a second call
    // would set the garrison back to its first strength, whatever had happened to it since.
    if (!town.contains("points") || town.contains("counted_at")) return town;
    const std::int64_t points = whole(town, "points");
    for (const auto& [building, level] : buildingsWorth(points)) part(town, "buildings").emplace(building, level);
    // Half of the warehouse's capacity. The buildings must be in place before this line, as the
    // capacity depends on the level of "storage".
    const std::int64_t stock = storedIn(world, town) / 2;
    town.emplace("resources", asRecord({stock, stock, stock}));
    town.emplace("hidden_iron", points / 5);
    town["counted_at"] = world.now();

    // 5000 points give 100, 50 and 5 of these units; below 1000 points there are no biremes. They
    // go into the table "units" and then leave the town's record, so that they are kept in one
    // place.
    town.emplace("units", Record{{"sword", points / 50}, {"archer", points / 100}, {"bireme", points / 1000}});
    for (const auto& [unit, count] : troopsAmong(part(town, "units"))) garrison(world, town)[unit] = count;
    town.erase("units");
    return town;
}

void settleOthers(World& world, int towns) {
    constexpr int townsOnAnIsland = 5;  // the other places stay free for new players
    std::mt19937 random(unsigned(whole(world.settings(), "seed", 1)));
    const auto below = [&](std::size_t limit) { return random() % limit; };
    const auto any = [&](const auto& all) { return std::string(all[below(std::size(all))]); };

    // A second generator for skins, ghosts and protection. Its draws don't shift those of
    // `random`, which decides names, points and the number of towns.
    std::mt19937 looks(unsigned(whole(world.settings(), "seed", 1)) + 1);

    foundUsualAlliances(world);
    Id player = 0;
    int settlers = 0;
    // `left` counts the towns that the present settler still gets, this one included. If 3 is
    // drawn, the next three rounds see 3, 2 and 1, and the round after them makes a new settler.
    for (int i = 0, left = 0; i < towns; ++i, --left) {
        if (left == 0) {
            left = 1 + int(below(6));
            player = world.newId();
            const std::string name = any(names) + " " + std::to_string(player);
            Record& settler = world.add("players", {{"id", player}, {"name", name}});
            introduce(world, settler, settlers);
            enlist(world, settler, settlers++);
            if (looks() % 3 == 0) settler["city_skin"] = citySkins[looks() % std::size(citySkins)];
        }
        // a separate step, as compilers differ in the order in which they would draw the two parts
        const std::string ending = any(endings);
        // Town 7 is on island 2 at place 2, as both the division and the remainder count from 0.
        // Points range from 100 to 9099.
        Record town{{"name", any(beginnings) + ending},
                    {"points", 100 + below(9000)},
                    {"island_id", 1 + i / townsOnAnIsland},
                    {"place", i % townsOnAnIsland}};
        const bool isGhost = left > 1 && looks() % 9 == 0;  // a settler always keeps at least one town
        if (!isGhost && looks() % 9 == 0) town["protection_ends_at"] = world.now() + 7 * day;
        // Comes after the protection is set, since `weaken` has to remove it again. With
        // "weak_islands" at 2 this concerns the first ten towns.
        if (whole(town, "island_id") <= whole(world.settings(), "weak_islands")) weaken(town);
        world.settle(std::move(town), isGhost ? 0 : player);
    }
}

}  // namespace korvadia::practice
