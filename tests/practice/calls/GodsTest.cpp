/*
 * Changes the town's god, casts a power on the town and extends it with gold.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheGods) {
    ask("ApiBuildingTemple.changeGod", {{"god_id", "athena"}});
    // Sets the favor after the change of god and before the cast that needs it.
    change([](World&, Record& player) { player["favor"] = Record{{"athena", 130}}; });
    ask("ApiTownInfo.getCastablePowers", {{"target_id", neighbour}});
    ask("ApiTownInfo.cast", {{"target_id", town}, {"power_id", "town_protection"}});
    ask("ApiPremium.extendPowerWithGold", {{"power_id", "town_protection"}});
}

}  // namespace
}  // namespace korvadia::practice
