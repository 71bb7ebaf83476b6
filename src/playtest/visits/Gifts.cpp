/*
 * Queues looks at the gifts screen, each of which sets the gift by JSON changes and may tap the
 * screen afterwards.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitGifts(Visits& visits) {
    const auto look = [&](std::string name, const char* world, std::string gift, std::string then = {}) {
        visits.push_back({.name = "GiftsScreen." + name,
                          .world = world,
                          .changes = R"({"gift": {)" + gift + "}}",
                          .then = std::move(then)});
    };
    look("gold", "two-towns", R"("level": 3)");
    look("bonus", "two-towns", R"("level": 7)");
    look("back", "two-towns", R"("level": 2)", "tap #turn");
    look("box", "classic", R"("level": 3)");
    look("boxBack", "classic", R"("level": 3)", "tap #turn");

    // Left open after "power_id": so that each look can add the power and the brace that closes
    // the reward. The helper then closes the gift and the root.
    const std::string opened = R"("level": 3, "reward": {"configuration": {}, "power_id": )";
    look("opened", "classic", opened + R"("favor_boost"})");
    look("dialog", "classic", opened + R"("favor_boost"})", "tap #reward");
    look("bagOfGold", "classic", opened + R"("instant_gold"})", "tap #reward");
}

}  // namespace korvadia
