/*
 * Queues visits to the screens of the events that run in the world "events". Collected items are
 * shown by dispatching a navigation that carries the amounts, while JSON changes put the matching
 * event and skin under way. The gate is visited once per skin in four states, and its help page by
 * page. All JSON is joined from fragments, so each helper closes the braces that its own text has
 * opened.
 */
#include "foundation/device/EncryptedLocalStoreService.h"
#include "messages/ViewStates.h"
#include "models/happenings/CollectedItems.h"
#include "playtest/Visit.h"
#include "widgets/events/BaseInfoScreen.h"

namespace korvadia {

void visitEvents(Visits& visits) {
    // Puts one benefit under way, begun at -60 and ending at 90000. The last piece closes the
    // string and six levels, from params out to the root.
    const auto during = [](const std::string& type, const std::string& skin) {
        return R"({"worlds": {"de1": {"benefits": {"1": {"benefit_type": "largeicon", "starts_in": -60, "ends_in": 90000,
                   "params": {"type": ")" +
               type + R"(", "skin": ")" + skin + "\"}}}}}}";
    };
    visits.push_back({.name = "TurnOverTokenWelcomeScreen.assassins",
                      .world = "events",
                      .changes = during("turnovertokens", "turn_over_tokens_assassins")});
    // The visit is named after the last part of the navigation path, and the type also serves as
    // the skin. The path and the amounts are copied into the function, which makes new
    // CollectedItems on each run. In {{2, 5}, {7, 1}} key 2 has the amount 5 and key 7 the amount
    // 1.
    const auto find = [&](const NavigationPath& screen, const char* type, std::map<int, int> amounts) {
        visits.push_back({.name = std::string(screen.back()),
                          .world = "events",
                          .changes = during(type, type),
                          .go = [=](PracticeGame& game) {
                              const auto found = make<CollectedItems>();
                              found->amounts = amounts;
                              game.get<NavigationSignal>().dispatch(
                                  make<NavigationChain>(screen, make<ItemsCollectedNavigationTarget>(found)));
                          }});
    };
    find(ViewStates::INGREDIENTS_COLLECTED_SCREEN, "easter", {{2, 5}, {7, 1}});
    find(ViewStates::UNITS_COLLECTED_SCREEN, "missions", {{1, 1}, {2, 2}, {3, 3}, {4, 1}, {5, 2}, {6, 3}});
    find(ViewStates::GRID_DROPPABLE_COLLECTED_SCREEN, "gridevent", {{1, 12}});
    find(ViewStates::ROTA_DROPPABLE_COLLECTED_SCREEN, "rota", {{1, 3}});
    visits.push_back({.name = "MermaidOverlayScreen", .world = "events"});

    const std::string gate = "SpawnOverlayScreen";
    const auto goToGate = [](PracticeGame& game) {
        // otherwise the first visit would open the help
        EncryptedLocalStoreService::setProperty("SPAWN_INFO", "SPAWN_INFO");
        game.get<NavigationSignal>().to(ViewStates::SPAWN_HAPPENING);
    };
    for (const std::string skin : {"hades", "hydra"}) {
        // Takes the player's fields without the braces around them, so an empty text gives
        // "newcomer": {} and changes nothing about the player.
        const auto see = [&](const std::string& state, const std::string& player) {
            visits.push_back({.name = gate + "." + skin + "." + state,
                              .world = "events",
                              .changes = R"({"newcomer": {)" + player +
                                         R"(}, "worlds": {"de1": {"events": {"2": {"skin": ")" + skin + "\"}}}}}",
                              .go = goToGate});
        };
        // Left open on purpose after "origin_town": 1 and its comma. Whoever appends to it adds
        // more fields and then }]} to close the run, the list and the records.
        const std::string run = R"("records": {"spawn_runs": [{"mission_id": 2, "origin_town": 1, )";
        see("missions", "");
        see("running", run + R"("units": {"sword": 40, "slinger": 20}, "end_in": 3000}]})");
        see("reward", run + R"("is_finished": true, "got_stone": true}]})");
        see("stones", R"("gate": {"stones": 6})");
        // Pages count from 0 in the navigation but from 1 in the name: page 0 of the skin hades is
        // SpawnInfoScreen.hades.1. The number is captured by value, since the loop variable is
        // gone when the visit runs.
        for (int page = 0; page < 6; ++page)
            visits.push_back({.name = "SpawnInfoScreen." + skin + "." + std::to_string(page + 1),
                              .world = "events",
                              .changes = R"({"worlds": {"de1": {"events": {"2": {"skin": ")" + skin + "\"}}}}}",
                              .go = [page](PracticeGame& game) {
                                  game.get<NavigationSignal>().dispatch(make<NavigationChain>(
                                      ViewStates::SPAWN_INFO_POPUP, make<InfoPageNavigationTarget>(page)));
                              }});
    }
}

}  // namespace korvadia
