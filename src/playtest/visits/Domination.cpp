/*
 * Queues the visits to the domination screens, each an entry that carries a name, the world
 * "domination" and JSON changes to it. One helper names a screen and leaves out the way to it; the
 * other writes the way as steps that start at the tab screen and tap on from there.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitDomination(Visits& visits) {
    // Each text sets just the fields its look needs, and a null states outright that there are no
    // last stands.
    const std::string early = R"({"worlds": {"de1": {"started_in": -8000000, "last_stands": null}}})";
    const std::string below = R"({"worlds": {"de1": {"domination_goal": 70, "last_stands": null}}})";
    const std::string fighting = R"({"worlds": {"de1": {"last_stands": {
        "1": {"started_in": -86400, "finished_in": 518400, "has_begun": true}}}}})";
    const std::string over = R"({"worlds": {"de1": {"last_stands": null, "winning_alliance_id": 1,
                                                    "shutdown_in": 1209600}}})";
    const std::string alone = R"({"newcomer": {"alliance_id": null, "alliance_rights": null}})";

    const auto visit = [&](const std::string& name, const std::string& changes = {}) {
        visits.push_back({.name = name, .world = "domination", .changes = changes});
    };
    visit("DominationTabScreen");
    visit("DominationInfoScreen");
    visit("DominationInfoScreen.early", early);
    visit("DominationInfoScreen.over", over);
    visit("DominationInfoScreen.alone", alone);
    visit("DominationWikiScreen");

    // The look goes into the name but not into the tap, so "DominationAllianceScreen" with
    // ".below" is listed as DominationAllianceScreen.below and still taps
    // #DominationAllianceScreen.
    const auto tab = [&](const std::string& screen, const std::string& look = {}, const std::string& changes = {}) {
        visits.push_back({.name = screen + look,
                          .world = "domination",
                          .changes = changes,
                          .way = "open DominationTabScreen\n tap #" + screen});
    };
    tab("DominationAllianceScreen");
    tab("DominationAllianceScreen", ".below", below);
    tab("DominationAllianceScreen", ".fighting", fighting);
    tab("DominationRankingScreen");
}

}  // namespace korvadia
