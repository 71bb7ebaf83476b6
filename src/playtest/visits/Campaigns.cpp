#include "playtest/Visit.h"

namespace korvadia {

void visitCampaigns(Visits& visits) {
    visits.push_back({.name = "CrmInterstitialPopUpScreen",
                      .world = "offers",
                      .way = "open AcademyScreen",
                      .back = "tap #close\n rest\n back\n rest"});
}

}  // namespace korvadia
