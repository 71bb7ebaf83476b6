/*
 * Gives the player's alliance a temple in a world that is 160 days old, then sends its guests home
 * and new troops to it. The temple's id is read once at the start and is the target of all calls
 * after the two rankings and overviews.
 */
#include "practice/Town.h"
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfOlympus) {
    ask("ApiOlympus.read");
    ask("ApiOlympusRanking.read");

    const json::value temple = firstOf("temples");
    json::value guests;
    // The parameter me is the player's record and hides the fixture's me, which is the id.
    change([&](World& world, Record& me) {
        world.settings()["started_at"] = world.now() - 160 * day;
        me["alliance_id"] = 1;
        // emplace sets the alliance only if the temple has no such key yet.
        world.find("temples", temple.as_int64())->emplace("alliance_id", 1);
        Record& troops = garrison(world, *world.find("towns", town));
        for (const char* unit : {"sword", "big_transporter"}) troops[unit] = 50;
        // Ten swords of the town stand in the temple. The first call home takes 3 of them, which
        // leaves 7 for the second.
        guests = world.add("units", {{"home_town_id", town}, {"current_town_id", temple}, {"sword", 10}})["id"];
    });
    ask("ApiTempleInfo.read", {{"target_id", temple}});
    ask("ApiTempleInfo.sendBackPart", {{"units_id", guests}, {"params", {{"sword", 3}}}, {"target_id", temple}});
    ask("ApiTempleInfo.sendBack", {{"support_id", guests}, {"target_id", temple}});

    const Record troops{{"sword", 10}, {"big_transporter", 1}};
    ask("ApiTempleInfo.getDetailedAttackInfoWithResearches", {{"target_id", temple}});
    ask("ApiTempleInfo.sendUnits", {{"params", troops}, {"sending_type", "support"}, {"target_id", temple}});
    // The attack goes through the same call as the support but has more parameters, among them the
    // temple's id under two names.
    ask("ApiTempleInfo.sendUnits", {{"params", troops},
                                    {"sending_type", "portal_attack_olympus"},
                                    {"attacking_strategies", json::array()},
                                    {"isTargetInSameAlliance", false},
                                    {"target_id", temple},
                                    {"id", temple}});
}

}  // namespace
}  // namespace korvadia::practice
