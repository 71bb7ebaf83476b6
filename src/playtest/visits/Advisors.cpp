/*
 * Adds three visits to the advisor screen: plain, after a tap on #turn, and in the classic world
 * with a quest among the records.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitAdvisors(Visits& visits) {
    const std::string screen = "AdvisorOverlayScreen";
    visits.push_back({.name = screen});
    visits.push_back({.name = screen + ".back", .then = "tap #turn\n rest"});
    visits.push_back({.name = screen + ".trial",
                      .world = "classic",
                      .changes = R"({"records": {"quests": [{"quest": "PremiumCuratorQuest"}]}})"});
}

}  // namespace korvadia
