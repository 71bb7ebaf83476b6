/*
 * Opens a contest that runs for four days, reads its models and then gives the athlete orders,
 * from training to attempts.
 */
#include "practice/Town.h"
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheContest) {
    change([&](World& world, Record& player) {
        // The gold, the training points and the swords are there before the first order, because
        // the orders draw on them.
        player["gold"] = 1000;
        player["athlete"] = {{"training_points", 100}};
        garrison(world, *world.find("towns", town))["sword"] = 5;
        world.add("benefits", {{"benefit_type", "largeicon"},
                               {"starts_at", world.now()},
                               {"ends_at", world.now() + 4 * day},
                               {"params", {{"type", "korvathlon"}, {"skin", "korvathlon_summer"}}}});
    });
    // The empty text gives "ApiKorvathlon.read", the next one "ApiKorvathlonRankings.read".
    for (const char* model : {"", "Rankings", "Discipline", "Athlete"})
        ask("ApiKorvathlon" + std::string(model) + ".read");
    ask("ApiKorvathlonAthlete.startTraining", {{"unit_type", "sword"}, {"amount", 5}});
    // No time passes after startTraining, so its single order must still be waiting.
    EXPECT_EQ(ask("ApiKorvathlonAthlete.getTrainingOrders").size(), 1u);
    ask("ApiKorvathlonAthlete.updateSkills", {{"skill", "third_skill_points"}});
    for (const char* order : {"resetSkills", "buySlot", "buyBonus", "doAttempt", "buyAttempt"})
        ask("ApiKorvathlonAthlete." + std::string(order));
}

}  // namespace
}  // namespace korvadia::practice
