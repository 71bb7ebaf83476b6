#include "messages/ViewStates.h"
#include "models/town/TownModel.h"
#include "playtest/Visit.h"

namespace korvadia {

// Each town of "grown", with the menu of what stands in the middle of the stage.
void visitTown(Visits& visits) {
    int place = 0;
    for (const std::string name : {"athens", "thebes", "delphi", "rhodes", "ithaca"}) {
        const auto go = [place = place++](PracticeGame& game) {
            game.get<ChangeActiveTownSignal>().dispatch(game.get<TownModel>().get_townList().at(place));
            game.get<NavigationSignal>().to(ViewStates::CITY);
        };
        visits.push_back({.name = "TownOverview." + name, .world = "grown", .go = go, .then = "tap #storage\n wait 1"});
    }
}

}  // namespace korvadia
