#include "messages/ViewStates.h"
#include "playtest/PracticeGame.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitUnits(Visits& visits) {
    const auto inGrown = [&](const char* name, std::string then = {}) {
        visits.push_back({.name = name, .world = "grown", .then = std::move(then)});
    };
    for (const char* name : {"BarracksUnitsScreen.grown", "BarracksOrderQueueScreen.grown", "HarbourOrderQueueScreen.grown",
                             "AcademyScreen.grown", "AcademyOrderQueueScreen.grown", "AcademyResearchQueueOverlayScreen.grown",
                             "AgoraCultureScreen.celebrating", "AgoraDefenseScreen.guests", "AgoraOutsideScreen.abroad", "AgoraBlessedScreen"})
        inGrown(name);
    for (const char* name : {"BarracksUnitsScreen.missing", "AcademyScreen.missing", "AgoraCultureScreen.chained", "AgoraBlessedScreen.elsewhere"})
        inGrown(name, "town 4\n rest");
    visits.push_back({.name = "BarracksOrderQueueScreen.blocked", .world = "grown",
        .changes = R"({"records": {"feature_blocks": [{"town": 0, "feature_type": "instant_buy", "ends_in": 600}]}})"});
    inGrown("AgoraOutsideScreen.dialog", "tap #sendHome\n rest");

    // A detail is reached by a tap on its row.
    const auto detail = [&](const char* name, std::string_view holder, const std::string& row) {
        visits.push_back({.name = name, .world = "grown", .go = [=](PracticeGame& game) {
            game.get<NavigationSignal>().to(holder);
        }, .then = "tap #" + row + "\n rest"});
    };
    detail("BarracksUnitsDetailScreen", ViewStates::BUILDING_BARRACKS, "sword");
    detail("BarracksUnitsDetailScreen.locked", ViewStates::BUILDING_BARRACKS, "hoplite");
    detail("HarbourUnitsDetailScreen", ViewStates::BUILDING_HARBOUR, "big_transporter");
    detail("AcademyDetailScreen", ViewStates::BUILDING_ACADEMY, "slinger");
    detail("AcademyDetailScreen.open", ViewStates::BUILDING_ACADEMY, "town_guard");
}

}  // namespace korvadia
