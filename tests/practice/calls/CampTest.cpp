/*
 * Attacks the bandits' camp three times, once for each way to deal with its reward, after asking
 * for runtimes and a simulated fight.
 */
#include "practice/Town.h"
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheBanditsCamp) {
    change([&](World& world, Record&) { garrison(world, *world.find("towns", town))["slinger"] = 40; });
    ask("ApiPlayerAttackSpot.getUnitRuntimes");
    ask("ApiSimulator.simulate", {{"attack_strategy", "regular"},
                                  {"mods", {{"att", {{"luck", 30}}}}},
                                  {"units", {{"att", {{"slinger", 40}}}, {"def", {{"sword", 8}, {"archer", 4}}}}}});
    for (const char* take : {"useReward", "stashReward", "trashReward"}) {
        ask("ApiPlayerAttackSpot.attack", {{"slinger", 30}, {"sword", 0}});
        pass(day);
        ask(std::string("ApiPlayerAttackSpot.") + take);
        // Empties the player's camp record, so that the next attack doesn't start from what this
        // round has left there.
        change([](World&, Record& player) { part(player, "camp") = Record(); });
    }
}

}  // namespace
}  // namespace korvadia::practice
