#include "playtest/Visit.h"

namespace korvadia {

void visitAdvisors(Visits& visits) {
    const std::string screen = "AdvisorOverlayScreen";
    visits.push_back({.name = screen});
    visits.push_back({.name = screen + ".back", .then = "tap #turn\n rest"});
    visits.push_back({.name = screen + ".trial",
                      .changes = R"({"records": {"quests": [{"quest": "PremiumTraderQuest"}]}})",
                      .then = "drag 500,500 100,500\n rest"});
}

}  // namespace korvadia
