/*
 * Registers visits to the screen on which a reward is claimed. The power is written as JSON,
 * turned into an item and then a reward during the visit, and handed over with the navigation.
 */
#include "messages/ViewStates.h"
#include "models/gods/DataPowers.h"
#include "models/inventory/RewardData.h"
#include "models/inventory/StashablePower.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitRewards(Visits& visits) {
    // Only the pointer is kept until the visit runs, so `power` must be a literal or live as long.
    const auto claim = [&](std::string name, const char* power) {
        visits.push_back({.name = name, .world = "empire", .go = [power](PracticeGame& game) {
                              const auto data = JsonValue::parse(power);
                              // The `power_id` chooses the kind of power, and the whole object
                              // goes along to supply its configuration.
                              const auto item =
                                  make<StashablePower>(DataPowers::getNewInstance(data["power_id"].text(), data));
                              game.get<NavigationSignal>().to(ViewStates::CLAIM_REWARD, make<RewardData>(item));
                          }});
    };
    claim("ClaimRewardScreen", R"({"id": 1, "power_id": "resource_boost", "configuration": {}})");
    // The same power as in the next visit, at level 3 instead of 12.
    claim("ClaimRewardScreen.level", R"({"id": 1, "power_id": "instant_resources", "configuration": {"level": 3}})");
    claim("ClaimRewardScreen.highLevel",
          R"({"id": 1, "power_id": "instant_resources", "configuration": {"level": 12}})");
}

}  // namespace korvadia
