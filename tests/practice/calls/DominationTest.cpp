/*
 * Starts the last stand of the player's alliance in a world that began 130 days ago and has
 * reached the era of domination.
 */
#include "practice/calls/EveryCall.h"
#include "practice/features/alliance/Alliances.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfDomination) {
    change([&](World& world, Record& player) {
        changeAlliance(world, player, 1, {"leader"});
        world.settings()["end_game"] = "domination";
        world.settings()["started_at"] = world.now() - 130 * day;
        world.add("domination_markers", {{"town_id", town}});
    });
    EXPECT_EQ(ask("ApiDominationStatus.read")["status"]["era"].text(), "domination");
    ask("ApiAllianceStatusDominations.startLastStandMode");
    // A time above zero shows that the call before it has really started the last stand.
    EXPECT_GT(ask("ApiAllianceStatusDominations.read").at(0)["last_stand_started_at_timestamp"].number(0), 0);
}

}  // namespace
}  // namespace korvadia::practice
