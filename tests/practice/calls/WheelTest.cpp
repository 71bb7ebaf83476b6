/*
 * Sends the calls for the wheel: with a running benefit in the world, it reads the spots, spins,
 * throws the reward away and refills.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheWheel) {
    change([&](World& world, Record& player) {
        player["gold"] = 50;
        world.add("benefits", {{"benefit_type", "largeicon"},
                               {"starts_at", world.now()},
                               {"ends_at", world.now() + day},
                               {"params", {{"type", "nwot"}, {"skin", "nwot"}}}});
    });
    EXPECT_EQ(ask("ApiMobileAdvent.read")["advent_spots"].size(), 1u);
    ask("ApiAdventSpot.spin", {{"spot_number", 1}, {"estimated_costs", 0}});
    json::value won;
    // The spin's reward is taken from the table's first row, so this must follow the spin and
    // precede the trash call.
    change([&](World& world, Record&) { won = world.table("rewards").begin()->second.at("reward_id"); });
    ask("ApiRewardItem.trash", {{"reward_id", won}});
    ask("ApiAdventSpot.refill", {{"spot_number", 1}, {"estimated_costs", 50}});
}

}  // namespace
}  // namespace korvadia::practice
