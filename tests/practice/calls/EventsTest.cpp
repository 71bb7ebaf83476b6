/*
 * Starts a mission of the gate event, lets an hour pass and claims its reward, then the event's
 * end reward.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheGate) {
    change([&](World& world, Record& player) {
        // A start at 0 lies far in the past, so the event is already running.
        world.add("events", {{"type", "gate"}, {"starts_at", 0}, {"ends_at", world.now() + 100'000}});
        part(player, "gate") = {{"stones", 5}, {"chance_stone", 99}};
    });
    ask("ApiSpawnMissions.startMission", {{"mission_id", 1}});
    pass(3600);
    ask("ApiSpawnMissions.claimMissionReward", {{"mission_id", 1}});
    ask("ApiSpawn.claimEndReward");
}

}  // namespace
}  // namespace korvadia::practice
