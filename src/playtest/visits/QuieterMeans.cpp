/*
 * Registers visits to the tabs for sending resources, spying and casting spells, and to the screen
 * of a single spell. They share one set of changes to the world "two-towns", in which the player's
 * towns differ in god, buildings and hidden iron. A tab is opened for a target town, and the
 * script then chooses the town from which it is seen.
 */
#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "models/town/TownModel.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitQuieterMeans(Visits& visits) {
    // OWN isn't an id but a mark for the player's second town, whose real id is known only when
    // the game runs. NEIGHBOUR is used as an id as it is.
    constexpr int OWN = 0, NEIGHBOUR = 2002;
    // The entries count from zero, like the towns in the scripts. Town 0 is given a temple, a
    // market and a hide with 123456 iron, town 1 a temple and 999 iron, and the empty entry sets
    // nothing for town 2.
    constexpr const char* towns = R"({"favor": {"zeus": 120, "ares": 300}, "fury": 240, "towns": [
        {"god": "zeus", "hidden_iron": 123456, "buildings": {"temple": 1, "market": 6, "hide": 10}},
        {"god": "ares", "hidden_iron": 999, "buildings": {"temple": 1}}, {}],
        "records": {"trades": [{"origin_town": 0, "destination_town": 1, "arrival_in": 90000, "wood": 150}]}})";

    // Opens a tab about a neighbour's town or the player's second town, seen from one of the player's towns.
    const auto tab = [&](const char* name, const char* id, int target, int from, std::string then = {}) {
        const auto go = [=](PracticeGame& game) {
            const auto way = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, id);
            // Zero leads to the town at index 1, any other number is taken as the id itself.
            way->deeplinkData = make<TargetElementVO>(target ? target : game.get<TownModel>().get_townList().at(1)->id);
            game.get<NavigationSignal>().dispatch(way);
        };
        // With `from` 0 and "tap #stone\n rest" the script reads "town 0\n rest\n tap #stone\n
        // rest". Without further steps it ends after the first rest.
        visits.push_back({.name = name,
                          .world = "two-towns",
                          .changes = towns,
                          .go = go,
                          .then = "town " + std::to_string(from) + "\n rest\n" + then});
    };
    tab("CitySendResourcesScreen.own", "sendResources", OWN, 0);
    tab("CitySendResourcesScreen.choosing", "sendResources", NEIGHBOUR, 0, "tap #stone\n rest");
    tab("CitySendResourcesScreen.marketless", "sendResources", NEIGHBOUR, 2);
    tab("SpyScreen.rich", "spy", NEIGHBOUR, 0);
    tab("SpyScreen.poor", "spy", NEIGHBOUR, 1);
    tab("CastSpellScreen.lacking", "castSpell", NEIGHBOUR, 0);
    tab("CastSpellScreen.templeless", "castSpell", OWN, 2);
    // Changes to town 1, whose god is Ares, before it taps his powers.
    visits.push_back({.name = "CastSpellSingleScreen.fury",
                      .world = "two-towns",
                      .changes = towns,
                      .then = "town 1\n rest\n tap #ares_sacrifice\n rest\n tap #ares_army\n rest"});
    visits.push_back(
        {.name = "CastSpellSingleScreen.godless", .world = "two-towns", .changes = R"({"towns": [{"god": null}]})"});
}

}  // namespace korvadia
