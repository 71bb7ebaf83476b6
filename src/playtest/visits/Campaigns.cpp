/*
 * Visits the offer that pops up over the academy, and leaves by its close button before going
 * back.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitCampaigns(Visits& visits) {
    // There are several offers, as each is only shown once.
    std::string offers;
    // Joins nine entries, 11 to 19, with a comma before each but the first, as JSON allows none at
    // the end.
    for (int id = 11; id < 20; ++id)
        offers += (offers.empty() ? "\"" : ", \"") + std::to_string(id) +
                  R"(": {"content_display_points": ["enter_academy"], "start_in": -60, "end_in": 86400})";
    visits.push_back({.name = "CrmInterstitialPopUpScreen",
                      .world = "offers",
                      .changes = R"({"worlds": {"de1": {"campaigns": {)" + offers + "}}}}",
                      .way = "open AcademyScreen",
                      .back = "tap #close\n rest\n back\n rest"});
}

}  // namespace korvadia
