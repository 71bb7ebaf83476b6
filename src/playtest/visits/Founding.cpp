/*
 * Queues visits to the screens for founding a town, all of them opened by a navigation that
 * carries a free place as its target.
 */
#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "playtest/Visit.h"

namespace korvadia {

namespace {

// Returns a function for a later run, so the screen name has to be a string literal or live as
// long as the visits. The target is made anew on each run: island 9, place 6.
auto toFreePlace(const char* screen) {
    return [=](PracticeGame& game) {
        const auto place = make<TargetElementVO>(0, 9);
        place->numberOnIsland = 6;
        const auto navigation = NavigationVO::getNavVo(ViewStates::FOUND_CITY, screen);
        navigation->deeplinkData = place;
        game.get<NavigationSignal>().dispatch(navigation);
    };
}

}  // namespace

void visitFounding(Visits& visits) {
    visits.push_back({.name = "FoundCityHolder", .go = toFreePlace("FOUND_CITY")});
    visits.push_back({.name = "FoundCityScreen", .world = "war", .go = toFreePlace("FOUND_CITY")});
    // Goes the same way as the visit before it and then taps #found, which brings up the prompt.
    visits.push_back({.name = "FoundCityScreen.prompt",
                      .world = "war",
                      .go = toFreePlace("FOUND_CITY"),
                      .then = "tap #found\n rest"});
    for (const char* detail : {"IslandInformationDetailScreen", "ConqueringInformationDetailScreen"})
        visits.push_back({.name = detail, .go = toFreePlace(detail)});
}

}  // namespace korvadia
