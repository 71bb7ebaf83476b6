/*
 * Checks that the game catches up after answers were lost or came while it was in the background,
 * and that its stocks stay right when the server's clock goes back. A test first brings about the
 * disturbance, then ends it and looks at the calls or at the world's own numbers.
 */
#include <atomic>

#include "client/units/UnitsFixture.h"
#include "core/Loop.h"
#include "practice/Town.h"

namespace korvadia {
namespace {

using practice::Fault;

class AfterAnOutage : public InABuilding {
protected:
    static constexpr const char* READ_MAP = "ApiMap.getDynamicDataForChunks";
};

TEST_F(AfterAnOutage, AllIslandsThatThePlayerHasSeenGetTheirTownsAtOnce) {
    enter("empire");
    open("UIMapView");
    // A thousand losses outlast the twelve throws across the map, so the areas passed on the way
    // stay without their data.
    servers().add({.kind = Fault::Lose, .times = 1000});
    for (int look = 0; look < 12; ++look) play("throw 600,800 100,200\n wait 3");
    servers().clearFaults();
    takeCalls();
    // A single fetch has to be followed by more than five map reads within two seconds, so what
    // was missed is asked for together and not bit by bit.
    game().inTurn([&] { get<TriggerFetchNotificationSignal>().dispatch(); });
    pass(2);
    EXPECT_GT(timesCalled(READ_MAP), 5);
}

TEST_F(AfterAnOutage, APlayerWhoLeftTheGameDuringTheLoginSoonSeesTheMap) {
    see("New player");
    servers().add({.kind = Fault::Delay, .milliseconds = 3000, .call = "ApiGameLogin.getInitialGameData"});
    tap("New player");
    // The player leaves one second into an answer that takes three, so it falls into the minute in
    // the background. The map has to be read within half a second after the return.
    play("wait 1\n background\n wait 60\n foreground\n wait 0.5");
    EXPECT_THAT(takeCalls(), testing::Contains(READ_MAP));
}

TEST_F(AfterAnOutage, PaidCostsAreSeenThoughTheServersClockWasSetBack) {
    static std::atomic<int> setBack;  // static, as the servers outlive the test's local variables
    settings.practice.clock = [] { return Loop::current().wallTime() - setBack; };
    enter("two-towns");
    play("town 0");
    const int town = get<TownModel>().get_activeTownId();
    for (const int hours : {0, 1}) {
        // The second round puts the server's clock back by 3,600,000 milliseconds, one hour, so
        // its times lie before those the game already knows.
        setBack = hours * 3'600'000;
        play("open BuildingConstructionScreen\n tap \"Upgrade\"\n rest");
        inWorld([&](practice::World& world) {
            practice::Record& row = world.table("towns").at(town);
            // Brings the row up to the world's present time, without which the comparison would
            // use an old stock.
            practice::countResources(world, row);
            EXPECT_NEAR(stocks().get_wood(), practice::number(practice::part(row, "resources"), "wood"), 2) << hours;
        });
    }
}

}  // namespace
}  // namespace korvadia
