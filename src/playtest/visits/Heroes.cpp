/*
 * Queues visits to the hero screens. The plain looks take the heroes that the world "empire" has,
 * and the special ones mostly start from "two-towns" and add heroes, offers or coins by JSON
 * changes. Detail screens are reached by tapping a hero in a list, so that hero must exist in the
 * world or in the changes.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitHeroes(Visits& visits) {
    for (const char* screen :  // only where there are heroes: a world like "classic" has no way to these screens
         {"HeroesHolder", "HeroOverviewScreen", "RecruitingScreen", "CouncilScreen", "CoinExchangeScreen"})
        visits.push_back({.name = screen, .world = "empire"});
    const auto look = [&](std::string name, std::string changes, std::string then = {}) {
        visits.push_back({.name = name, .world = "two-towns", .changes = changes, .then = then});
    };
    // Takes the heroes as objects parted by commas and adds the list and the braces around them,
    // so one call can give a single hero or all five.
    const auto heroes = [](const std::string& records) { return R"({"records": {"heroes": [)" + records + "]}}"; };
    look("HeroOverviewScreen.none", "{}");
    look("HeroOverviewScreen.attacking", heroes(R"({"type": "atalanta", "home_town": 0, "target_town": 1})"));
    look("RecruitingScreen.one", R"({"hero_offer": {"hero_of_war": "leonidas", "changes_in": 600}})");
    // Differs from the look before it by the missing hero_of_war, which leaves an offer that has a
    // time but no hero.
    look("RecruitingScreen.none", R"({"hero_offer": {"changes_in": 600}})");
    look("RecruitingScreen.all", heroes(R"({"type": "atalanta"}, {"type": "anysia"}, {"type": "odysseus"},
                                          {"type": "leonidas"}, {"type": "helena"})"));
    look("CoinExchangeScreen.chosen", R"({"coins_of_war": 60, "coins_of_wisdom": 5})", "tap #more");

    // The way is the same for each name and taps #atalanta; just the world and the changes make
    // the looks differ. That is why the highest look has to bring its own atalanta.
    const auto hero = [&](std::string name, std::string world, std::string changes) {
        visits.push_back(
            {.name = name, .world = world, .changes = changes, .way = "open HeroOverviewScreen\n tap #atalanta"});
    };
    hero("HeroOverviewDetailScreen", "empire", "{}");
    hero("HeroOverviewDetailScreen.highest", "two-towns",
         heroes(R"({"type": "atalanta", "level": 20, "experience_points": 9500, "home_town": 0})"));
    hero("HeroOverviewDetailScreen.halve", "alarm", "{}");
    visits.push_back({.name = "CouncilDetailScreen", .world = "empire", .way = "open CouncilScreen\n tap #anysia"});
}

}  // namespace korvadia
