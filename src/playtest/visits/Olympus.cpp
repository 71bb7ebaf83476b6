/*
 * Registers visits to the screens of Olympus and its temples. Some set the age of the world
 * through JSON changes, others send a signal or a navigation with the id of a temple of the world
 * "war", and the rest need only a name or a short script. The functions find their models and
 * signals when the visit runs, not while the list is built.
 */
#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "models/olympus/OlympusSignals.h"
#include "models/olympus/OlympusTempleInfoModel.h"
#include "playtest/Player.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitOlympus(Visits& visits) {
    // The age in days becomes a start in the past, counted in seconds: 20 days give 20 * 86400 =
    // 1728000, and the minus sign already stands in the text before the number. `more` lands right
    // behind that number inside the world's object, so it must be empty or begin with a comma.
    const auto stage = [&](const char* name, int daysOfWorld, const std::string& more = {}) {
        visits.push_back(
            {.name = name,
             .world = "two-towns",
             .changes = R"({"worlds": {"de1": {"started_in": -)" + std::to_string(daysOfWorld * 86400) + more + "}}}"});
    };
    stage("OlympusInfoScreen.early", 20);
    stage("OlympusSmallTempleScreen.early", 20);
    stage("OlympusLargeTempleScreen.awaited", 100);
    stage("OlympusMainTempleScreen.awaited", 130);
    // The leading comma continues the object that `stage` has begun.
    stage("OlympusInfoScreen.won", 160, R"(, "winning_alliance_id": 1, "alliances": {"1": {"name": "Argonauten"}})");

    const auto temple = [&](const char* name, int id) {
        visits.push_back({.name = name, .world = "war", .go = [=](PracticeGame& game) {
                              game.get<OlympusTempleInfoOpenSignal>().dispatch(id, true);
                          }});
    };
    // These must match the ids of temples in the world "war", as nothing here checks them.
    constexpr int HELD = 851, PROTECTED = 852, BESIEGED = 855, IN_REVOLT = 856;
    temple("OlympusTempleInfoScreen", HELD);
    temple("OlympusTempleInfoScreen.protected", PROTECTED);
    temple("OlympusTempleInfoScreen.besieged", BESIEGED);
    temple("OlympusTempleInfoScreen.inRevolt", IN_REVOLT);
    // Starts from the visit to the held temple, which is registered under that name above.
    visits.push_back({.name = "OlympusTempleInfoDefenseScreen",
                      .world = "war",
                      .way = "open OlympusTempleInfoScreen\n tap #OlympusTempleInfoDefenseScreen"});
    for (const char* screen : {"OlympusTabScreen", "OlympusInfoScreen", "OlympusSmallTempleScreen",
                               "OlympusLargeTempleScreen", "OlympusMainTempleScreen", "OlympusRankingScreen"})
        visits.push_back({.name = screen, .world = "empire"});

    visits.push_back({.name = "TempleDetailScreenHolder", .world = "war", .go = [=](PracticeGame& game) {
                          const auto way =
                              NavigationVO::getNavVo(ViewStates::OLYMPUS_TEMPLE_DETAIL, "portal_support_olympus");
                          // The target has to be in place before the dispatch, which hands the
                          // navigation on.
                          way->deeplinkData = make<TargetElementVO>(HELD);
                          game.get<NavigationSignal>().dispatch(way);
                      }});
    visits.push_back({.name = "CommandDetailViewHolder", .world = "war", .go = [=](PracticeGame& game) {
                          auto& temple = game.get<OlympusTempleInfoModel>();
                          // Reading the temple doesn't give the movements back. They turn up in
                          // the model, so the next step waits for them.
                          game.inTurn([&] { temple.read(HELD, {}); });
                          // Without this wait `front()` below could be called on an empty list,
                          // which is undefined. A temple that nobody travels to ends in a Miss.
                          if (!Player(game).await([&] { return !temple.movements.empty(); }))
                              throw Miss("nobody is on his way to the temple");
                          game.get<NavigationSignal>().to(ViewStates::COMMAND_DETAIL, temple.movements.front());
                      }});
    visits.push_back(
        {.name = "FilterTemplePopupScreen", .world = "empire", .way = "open OlympusSmallTempleScreen\n tap #filter"});
}

}  // namespace korvadia
