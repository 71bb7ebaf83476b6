/*
 * Visits the conquest screen in three ways: by its icon, by a town's id and by a public id.
 */
#include "messages/NavigationObject.h"
#include "models/town/ShowConquestDetailsSignal.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitConquest(Visits& visits) {
    constexpr int ghostTown = 816;
    visits.push_back({.name = "ConquestScreen", .world = "war", .way = "tap #ConquestIconUI"});
    visits.push_back({.name = "ConquestScreen.own", .world = "war", .go = [](PracticeGame& game) {
                          game.get<ShowConquestDetailsSignal>().dispatch(ghostTown);
                      }});
    // The id "c1" must be the same in the records and in the signal, which asks for the takeover
    // by it.
    visits.push_back(
        {.name = "ConquestScreen.shared",
         .world = "war",
         .changes = R"({"records": {"takeovers": [{"public_id": "c1"}]}})",
         .go = [](PracticeGame& game) { game.get<ShowConquestDetailByPublicIdSignal>().dispatch("c1", {}); }});
}

}  // namespace korvadia
