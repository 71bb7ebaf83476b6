/*
 * Registers visits to the screens for units, research and culture, nearly all in the world "grown"
 * as it stands. Where a visit only has to look at a screen from a certain town, its script chooses
 * the town and rests. Details are reached from their list by a tap on a row.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitUnits(Visits& visits) {
    const auto inGrown = [&](const char* name, std::string then) {
        visits.push_back({.name = name, .world = "grown", .then = std::move(then)});
    };
    // These share one script and are told apart by name alone.
    for (const char* name : {"BarracksUnitsScreen.grown", "BarracksOrderQueueScreen.grown",
                             "HarbourOrderQueueScreen.grown", "AcademyScreen.grown", "AcademyOrderQueueScreen.grown",
                             "AcademyResearchQueueOverlayScreen.grown", "AgoraCultureScreen.celebrating",
                             "AgoraDefenseScreen.guests", "AgoraOutsideScreen.abroad", "AgoraBlessedScreen"})
        inGrown(name, "town 0\n rest");
    // The block on instant buying lasts another 600 seconds, so it still holds when the visit
    // begins.
    visits.push_back(
        {.name = "BarracksOrderQueueScreen.blocked",
         .world = "grown",
         .changes =
             R"({"records": {"feature_blocks": [{"town": 0, "feature_type": "instant_buy", "ends_in": 600}]}})"});
    inGrown("AgoraOutsideScreen.dialog", "town 0\n rest\n tap #sendHome\n rest");

    // Opens a unit's details by a tap on its row.
    const auto detail = [&](const char* name, const std::string& list, const std::string& row) {
        // `row` is the id of an element, not its visible text, as the `#` shows. For the first
        // call the script is "town 0\n open BarracksUnitsScreen\n tap #sword".
        visits.push_back({.name = name, .world = "grown", .way = "town 0\n open " + list + "\n tap #" + row});
    };
    detail("BarracksUnitsDetailScreen", "BarracksUnitsScreen", "sword");
    detail("BarracksUnitsDetailScreen.locked", "BarracksUnitsScreen", "hoplite");
    detail("HarbourUnitsDetailScreen", "HarbourUnitsScreen", "big_transporter");
    detail("AcademyDetailScreen", "AcademyScreen", "slinger");
    detail("AcademyDetailScreen.open", "AcademyScreen", "booty");

    // These leave the game in town 4, so their way back first returns to town 0 and only then
    // leaves the screen.
    for (const char* name : {"BarracksUnitsScreen.missing", "AcademyScreen.missing", "AgoraCultureScreen.chained",
                             "AgoraBlessedScreen.elsewhere"})
        visits.push_back(
            {.name = name, .world = "grown", .then = "town 4\n rest", .back = "town 0\n rest\n back\n rest"});
}

}  // namespace korvadia
