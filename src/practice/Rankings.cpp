/*
 * Ranks players and alliances by a merit, and looks up points and places in the result. The world
 * hands out each ranking by a name, and gets a function that can make it. These build on each
 * other: an alliance's points are summed up from the ranking of players, and the ranking of one
 * sea is filtered from that of all seas.
 */
#include "practice/Rankings.h"

#include <algorithm>
#include <set>

#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/rules/Battle.h"

namespace korvadia::practice {
namespace {

// People in the units killed on one side, "att_kills" or "def_kills". Where the town has no such
// record the result is 0.
std::int64_t killed(const Record& town, std::string_view side) {
    const json::value* battles = town.if_contains("battles");
    const json::value* kills = battles && battles->is_object() ? battles->get_object().if_contains(side) : nullptr;
    return kills && kills->is_object() ? peopleOf(troopsAmong(kills->get_object())) : 0;
}

// Goes through the player's towns once and sums up everything, then picks what the merit asks for.
// Towns with a "points" value add a third of it to attacks and a fifth to defence: 900 points give
// 300 and 180. The division comes after the sum, so two such towns of 50 points give 33 attacks,
// not 16 twice.
std::int64_t pointsBy(World& world, Id player, Merit merit) {
    std::int64_t points = 0, expected = 0, attacks = 0, defence = 0;
    for (const Id id : world.townsOf(player)) {
        const Record& town = world.get("towns", id);
        points += pointsOf(town);
        if (town.contains("points")) expected += pointsOf(town);
        attacks += killed(town, "att_kills");
        defence += killed(town, "def_kills");
    }
    attacks += expected / 3;
    defence += expected / 5;
    switch (merit) {
        case Merit::Points:
            return points;
        case Merit::Attacks:
            return attacks;
        case Merit::Defence:
            return defence;
        case Merit::Fights:
            return attacks + defence;
        case Merit::Towns:
            return std::int64_t(world.townsOf(player).size());
        case Merit::Members:
            break;
    }
    // For Members each player counts as 1, so that the sum over an alliance is the number of its
    // members.
    return 1;
}

Ranking ranked(const std::map<Id, std::int64_t>& points) {
    Ranking ranking;
    for (const auto& [id, sum] : points) ranking.push_back({id, sum});
    // The map yields ascending ids, and the stable sort keeps them so among equal points: ids 3, 5
    // and 8 with 10, 20 and 10 points become 5, 3, 8. A plain sort could mix up the equal ones.
    std::ranges::stable_sort(ranking, std::greater(), &Standing::points);
    return ranking;
}

std::set<Id> ownersIn(World& world, int sea) {
    std::set<Id> owners;
    for (const Island& island : world.sea().islands())
        if (island.sea() == sea)
            for (const Id town : world.townsOn(island.id)) owners.insert(whole(world.get("towns", town), "player_id"));
    return owners;
}

std::set<Id> alliancesIn(World& world, int sea) {
    std::set<Id> alliances;
    // An owner that isn't in the table of players is passed over. A player without an alliance
    // adds the id 0.
    for (const Id owner : ownersIn(world, sea))
        if (const Record* player = world.find("players", owner)) alliances.insert(whole(*player, "alliance_id"));
    return alliances;
}

// Keeps the order of the full ranking, so the result needs no sorting.
Ranking among(const Ranking& all, const std::set<Id>& wanted) {
    Ranking some;
    std::ranges::copy_if(all, std::back_inserter(some), [&](const Standing& one) { return wanted.contains(one.id); });
    return some;
}

// The name has to differ for each ranking: players by Points in all seas are "players0 -1".
std::string nameOf(const char* who, Merit merit, int sea) {
    return who + std::to_string(int(merit)) + " " + std::to_string(sea);
}

}  // namespace

const Ranking& playersByMerit(World& world, Merit merit, int sea) {
    return world.ranking(nameOf("players", merit, sea), [&] {
        // The inner call leaves out the sea and so asks for all seas, which ends the recursion
        // after one step.
        if (sea != allSeas) return among(playersByMerit(world, merit), ownersIn(world, sea));
        std::map<Id, std::int64_t> points;
        for (const auto& [id, player] : world.table("players")) points[id] = pointsBy(world, id, merit);
        return ranked(points);
    });
}

const Ranking& alliancesByMerit(World& world, Merit merit, int sea) {
    return world.ranking(nameOf("alliances", merit, sea), [&] {
        if (sea != allSeas) return among(alliancesByMerit(world, merit), alliancesIn(world, sea));
        std::map<Id, std::int64_t> points;
        // Alliances start at 0, so that one without members is still in the ranking.
        for (const auto& [id, alliance] : world.table("alliances")) points[id] = 0;
        for (const Standing& player : playersByMerit(world, merit))
            if (const Record* alliance = allianceOf(world, world.get("players", player.id)))
                points[whole(*alliance, "id")] += player.points;
        return ranked(points);
    });
}

std::int64_t pointsIn(const Ranking& ranking, Id id) {
    const auto found = std::ranges::find(ranking, id, &Standing::id);
    return found == ranking.end() ? 0 : found->points;
}

// Equal points don't share a rank: 20, 10 and 10 points have the ranks 1, 2 and 3.
std::int64_t rankIn(const Ranking& ranking, Id id) {
    const auto found = std::ranges::find(ranking, id, &Standing::id);
    return found == ranking.end() ? 0 : found - ranking.begin() + 1;
}

}  // namespace korvadia::practice
