// The bandits on the island of a player's first town. Each victory brings a prize, and then the next bandits are
// stronger.

#include "practice/features/camp/Camp.h"

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Powers.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/features/war/Skirmish.h"
#include "practice/rules/Gods.h"

namespace korvadia::practice {
namespace {

// Levels count from 0, so there are ten strengths of camp. The number appears again in the
// fixedData of campFeature, and prizeOf relies on it for its index, so change them together.
constexpr std::int64_t highestLevel = 9;
constexpr Seconds campRest = 3600;
constexpr double campLuck = 30;  // the luck with which the client also simulates the fight

// A kind of unit joins at level "from" with perLevel units, and as many again are added with each
// further level.
constexpr struct {
    const char* unit;
    std::int64_t from, perLevel;
} bandits[] = {{"sword", 0, 8},   {"archer", 0, 4}, {"slinger", 1, 4},
               {"hoplite", 2, 4}, {"rider", 3, 2},  {"chariot", 4, 1}};

std::int64_t levelOfCamp(const Record& camp) { return std::min(whole(camp, "level"), highestLevel); }

Troops banditsIn(const Record& camp) {
    // Survivors of a lost attack take precedence over the computed strength. A victory replaces
    // the whole camp, which removes them, so the next level starts with full numbers.
    if (camp.contains("units")) return troopsIn(camp, "units");
    Troops troops;
    // At level 2 this gives 8 * 3 = 24 swords, 4 * 3 = 12 archers, 4 * 2 = 8 slingers and 4
    // hoplites. For kinds that join later it gives zero or less, here 0 riders and -1 chariots,
    // which is why the result goes through troopsAmong.
    for (const auto& [unit, from, perLevel] : bandits) troops[unit] = perLevel * (levelOfCamp(camp) - from + 1);
    return troopsAmong(troops);
}

// From 2 points at level 0 up to 20 at level 9, on top of the points for fallen bandits.
std::int64_t pointsForVictory(const Record& camp) { return 2 * (levelOfCamp(camp) + 1); }

// The prizes alternate between goods, a spell and units.
Record prizeOf(const Record& camp) {
    constexpr const char* spells[] = {"happiness", "fertility_improvement", "natures_gift"};
    const std::int64_t level = levelOfCamp(camp);
    // Levels 0, 3, 6 and 9 bring 200, 800, 1400 and 2000 goods; levels 1, 4 and 7 the three spells
    // in order; levels 2, 5 and 8 bring 6, 12 and 18 slingers. Level 10 would read past the end of
    // spells, since 10 / 3 is 3.
    if (level % 3 == 0) return {{"power_id", "instant_resources"}, {"configuration", {{"amount", 200 * (level + 1)}}}};
    if (level % 3 == 1) return {{"power_id", spells[level / 3]}};
    return {{"power_id", "instant_unit_package"},
            {"configuration", {{"amount", 2 * (level + 1)}, {"type", "slinger"}}}};
}

// The prize must name a power that has a rule, because the pointer is followed without a test.
bool isStashable(const Record& prize) { return powerRule(text(prize, "power_id"))->deed != SpellDeed::Units; }

bool isAttackable(const World& world, const Record& camp) {
    // A prize that hasn't been taken keeps the camp closed even after the rest is over. At the
    // very second of cooldown_at the camp is open again.
    return !camp.contains("reward") && whole(camp, "cooldown_at") <= world.now();
}

const Island& islandOfCamp(World& world, Id player) {
    const std::vector<Id> towns = world.townsOf(player);
    // A player without towns is given island 1, so that a record can still be built.
    return world.sea().island(towns.empty() ? 1 : whole(world.get("towns", towns.front()), "island_id"));
}

Record campRecord(World& world, Record& player) {
    const Island& island = islandOfCamp(world, whole(player, "id"));
    const MapPoint place = Archipelago::place(island, Archipelago::bandits);
    Record& camp = part(player, "camp");
    // Shows the waiting prize, or else the one that the present level would bring. After a victory
    // at level 3 the record says level 4 but still holds the 800 goods; once they are taken, it
    // shows the spell of level 4. The copy keeps the work on the prize below out of the player's
    // state.
    Record prize = camp.contains("reward") ? part(camp, "reward") : prizeOf(camp);
    const std::string power = text(prize, "power_id");
    return {{"id", whole(player, "id")},
            {"level", levelOfCamp(camp)},
            {"cooldown_at", whole(camp, "cooldown_at")},
            {"cooldown_duration", world.lasting(campRest)},
            {"reward_available", camp.contains("reward")},
            {"reward",
             {{"power_id", power},
              {"configuration", configurationOf(power, part(prize, "configuration"))},
              {"stashable", isStashable(prize)}}},
            {"absolute_coordinates", {{"abs_x", place.x}, {"abs_y", place.y}}},
            {"units", banditsIn(camp)},
            {"island_id", island.id},
            {"battle_points", pointsForVictory(camp)}};
}

void campData(const Visit& visit, Record& data) {
    // In a world without this feature the key is simply left out, whereas campOf refuses the call.
    if (has(visit.world, "battlepoint_villages")) data["attack_spot"] = campRecord(visit.world, visit.player);
}

Record& campOf(const Visit& visit) {
    if (!has(visit.world, "battlepoint_villages")) throw Refusal("This world has no bandits.");
    return part(visit.player, "camp");
}

json::value sendAgainstCamp(const Visit& visit) {
    World& world = visit.world;
    const Island& island = islandOfCamp(world, visit.playerId());
    // Checked again in attackCamp, because another attack can beat the camp while these troops are
    // on their way.
    if (!isAttackable(world, campOf(visit))) throw Refusal("The bandit camp is deserted at the moment.");
    if (whole(visit.town(), "island_id") != island.id) throw Refusal("The bandit camp lies on another island.");
    Record units = withHeroByType(visit.params);
    // Counts of 0 are let through, so a client may list ships that it doesn't send. Catapults need
    // their own test because they are ground units, and names without a unit rule aren't judged
    // here.
    for (const auto& [id, count] : units)
        if (const UnitRule* unit = unitRule(id);
            unit && whole(units, id) > 0 && (unit->kind != UnitKind::Ground || id == "catapult"))
            throw Refusal("Neither ships nor catapults can attack the bandits.");
    sendTroops(world, visit.town(),
               {{"type", "attack"},
                {"target_kind", "camp"},
                {"target_name", visit.realm.spoken(world.id(), "Bandit camp")},
                {"island_id", island.id},
                {"place", Archipelago::bandits},
                {"units", std::move(units)}});
    return nullptr;
}

json::value wayTimes(const Visit& visit) {
    const Id island = islandOfCamp(visit.world, visit.playerId()).id;
    return landTimes(visit.world, visit.town(), {{"island_id", island}, {"place", Archipelago::bandits}});
}

enum class Prize { Use, Store, Discard };
template <Prize choice>
json::value takePrize(const Visit& visit) {
    Record& camp = campOf(visit);
    if (!camp.contains("reward")) throw Refusal("You have taken this prize already.");
    const Record& prize = part(camp, "reward");
    if (choice == Prize::Store && !isStashable(prize)) throw Refusal("Troops can't be stored.");
    // The prize is used or stored before it is erased, since it refers into the camp; if either
    // step throws, the prize is still there. Erasing it also lifts the block in isAttackable.
    if (choice == Prize::Use) usePower(visit.world, visit.town(), prize);
    if (choice == Prize::Store) storePower(visit.world, visit.playerId(), prize);
    camp.erase("reward");
    tellCamp(visit.world, visit.player);
    return nullptr;
}

// The three prize calls take no parameters: the choice is fixed by the template argument.
const Call<Visit> campCalls[] = {
    {"ApiPlayerAttackSpot.attack",
     "heroes?:text, {}:int",
     "",
     sendAgainstCamp,
     {.confirmation = "The attack is on its way."}},
    {"ApiPlayerAttackSpot.getUnitRuntimes", "", "{}:int", wayTimes},
    {"ApiPlayerAttackSpot.useReward", "", "", takePrize<Prize::Use>},
    {"ApiPlayerAttackSpot.stashReward", "", "", takePrize<Prize::Store>},
    {"ApiPlayerAttackSpot.trashReward", "", "", takePrize<Prize::Discard>},
};

}  // namespace

void tellCamp(World& world, Record& player) {
    world.changed(whole(player, "id"), "PlayerAttackSpot", whole(player, "id"), campRecord(world, player));
}

void attackCamp(World& world, Id id) {
    Record& attack = world.table("movements").at(id);
    Record& home = world.get("towns", whole(attack, "origin_town_id"));
    Record* const player = world.find("players", whole(home, "player_id"));
    // the camp was beaten before these troops arrived
    if (!player || !isAttackable(world, part(*player, "camp"))) return void(turnRound(world, id));

    Record& camp = part(*player, "camp");
    // Copies from before the fight: the camp is overwritten below, but endSkirmish still needs to
    // know who stood there.
    const Troops attackers = troopsIn(attack, "units"), defenders = banditsIn(camp);
    Odds odds{.luck = campLuck};
    addZeal(world, attack, odds);
    const Outcome outcome = fight(attackers, defenders, odds);
    // Fallen bandits earn points by their people even if the attack fails; the victory's points
    // are added when no defender is left.
    std::int64_t points = peopleOf(defenders - outcome.defenders);
    if (outcome.defenders.empty()) {
        points += pointsForVictory(camp);
        // The right side is built in full before the assignment, so the level, points and prize
        // come from the beaten camp. A victory at level 9 stays at level 9 and brings its prize
        // again.
        camp = {{"level", std::min(levelOfCamp(camp) + 1, highestLevel)},
                {"cooldown_at", world.now() + world.lasting(campRest)},
                {"reward", prizeOf(camp)}};
    } else {
        camp["units"] = outcome.defenders;
    }
    tellCamp(world, *player);
    endSkirmish(world, {.attack = id,
                        .defenders = defenders,
                        .outcome = outcome,
                        .odds = odds,
                        .points = points,
                        .does = "attacks the bandits",
                        .where = "Bandit camp",
                        .raw = {{"defender_town_is_attack_spot", true}}});
}

extern const Feature campFeature{
    .calls = campCalls, .initialData = campData, .fixedData = R"({"attack_spot_max_level": 9})"};

}  // namespace korvadia::practice
