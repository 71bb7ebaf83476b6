/*
 * Reads the map and an island and changes the city's skin, then handles reservations and the
 * blessed town in a casual world.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheMap) {
    ask("ApiMap.getDynamicDataForChunks", {{"0", {{"x", 25}, {"y", 25}}}, {"1", {{"x", 25}, {"y", 24}}}});
    ask("ApiIslandInfo.getInfo", {{"island_id", 1}});
    ask("ApiPlayerCitySkins.activate", {{"skin_id", "olympus"}});
}

TEST_F(EveryCall, OfReservationsAndBlessings) {
    change([](World& world, Record& player) {
        world.settings()["casual_world"] = true;
        player["alliance_id"] = 1;
        // Has a known id, so that the calls to assign and delete can name it. The reservation
        // added below gets an id that the test doesn't read.
        world.add("reservations", {{"id", 9}, {"town_id", 2005}, {"alliance_id", 1}});
    });
    ask("ApiTownInfo.getInfo", {{"target_id", 2005}});
    ask("ApiTownReservation.addTownReservation", {{"town_id", neighbour}, {"player_id", me}});
    ask("ApiTownReservation.assignPlayerToReservation", {{"player_id", me}, {"reservation_id", 9}});
    ask("ApiTownReservation.deleteTownReservation", {{"reservation_id", 9}});
    ask("ApiCasualWorldsBlessedTown.setBlessedTown", {{"town_id", town}});
    ask("ApiCasualWorldsBlessedTown.read");
}

}  // namespace
}  // namespace korvadia::practice
