/*
 * Registers visits to player profiles and ranking lists. A profile is opened through the navigator
 * with the id of a player of the world "empire", while the lists and the player's own profile need
 * no function.
 */
#include "models/links/ViewstateNavigator.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitRankings(Visits& visits) {
    // The ids belong to players of "empire" and have to change with that world.
    constexpr int OF_FIVE_TOWNS = 946, OF_SIX_TOWNS = 947, LONELY = 945;
    const auto profile = [&](const char* name, int playerId) {
        visits.push_back({.name = name, .world = "empire", .go = [=](PracticeGame& game) {
                              game.get<ViewstateNavigator>().openPlayerProfileScreen(playerId);
                          }});
    };
    // This visit and the next open the same player and differ only in name.
    profile("PlayerProfileHolder", OF_FIVE_TOWNS);
    profile("PlayerProfileScreen", OF_FIVE_TOWNS);
    profile("PlayerProfileScreen.grown", OF_SIX_TOWNS);
    profile("PlayerProfileScreen.lonely", LONELY);
    // Opens the visit ".grown" by its name, so the two names must change together.
    visits.push_back({.name = "PlayerProfileListDetailScreen",
                      .world = "empire",
                      .way = "open PlayerProfileScreen.grown\n tap #towns"});
    visits.push_back({.name = "PlayerOwnProfileInfoScreen", .world = "empire"});
    visits.push_back({.name = "PlayerOwnProfileInfoScreen.edited", .world = "empire", .then = "tap #editBar.1\n rest"});
    for (const std::string name : {"PlayerRankingScreen", "AttackersRankingScreen", "AlliancesRankingScreen"})
        visits.push_back({.name = name, .world = "empire"});
    // The only one here that takes the world "classic".
    visits.push_back({.name = "WorldWondersRankingScreen", .world = "classic"});
}

}  // namespace korvadia
