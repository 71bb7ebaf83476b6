/*
 * Follows the war for the temples from the map to the end of the world. The helpers change the
 * simulated world, ask the client for the news, wait for the notice and close it, so hold() works
 * where a conquest is announced to the player. The second test runs on one clock: the jump comes
 * after 120 seconds, and victory once the alliance has held Olympus for five days in all.
 */
#include "../islandmap/MapTest.h"
#include "models/olympus/OlympusTemples.h"
#include "models/town/ShowConquestDetailsSignal.h"
#include "practice/features/map/Map.h"
#include "practice/features/olympus/Olympus.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {
namespace {

class TempleWar : public MapTest {
protected:
    void hearNews() {
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        pass(2);
    }
    void hearOf(const char* turn) {
        hearNews();
        see(turn);
        EXPECT_FALSE(script().player.isKeptWaiting());
        back();
    }
    void hold(int alliance) {
        inWorld([&](practice::World& world) { practice::takeTemple(world, *practice::olympusOf(world), alliance); });
        hearOf("Olympus has been conquered");
    }
    // Looks the temple up anew on each call; copy what must outlive an update, as the tests do
    // with coords.
    const TempleVO& olympus() { return *get<OlympusTemples>().getOlympus(); }
};

TEST_F(TempleWar, CommandsConquestsAndReportsNameATemple) {
    enum { DIDYMA = 853, LINDOS };
    enterMap("war");
    play("open ActivitiesMovementScreen\n tap \"Delphi\"\n rest");
    game().inTurn([&] { get<ShowConquestDetailsSignal>().dispatch(LINDOS); });
    rest();
    see("Lindos");
    see("Bronze Shields");  // this alliance holds the temple

    const int home = get<TownModel>().get_activeTownId();
    inWorld([&](practice::World& world) {
        world.add("movements", {{"type", "attack"},
                                {"origin_town_id", home},
                                {"target_town_id", int(DIDYMA)},
                                {"arrival_at", world.now() + 60},
                                {"units", {{"slinger", 300}}}});
    });
    pass(61);
    hearNews();
    play("open ReportsScreen\n tap \"Didyma\"\n rest");
    see("Didyma");
}

TEST_F(TempleWar, OlympusMovesUntilAnAllianceHasWonTheWorld) {
    // Olympus will jump for the first time in two minutes. The player's alliance has held it for five days but ten
    // minutes.
    enterMap("two-towns", R"({"alliance_id": 1, "worlds": {"de1": {"started_in": -13219080,
        "alliances": {"1": {"name": "Delos"}}, "olympus_holders": {"7": {"alliance_id": 1, "seconds_held": 431400}}}}})");
    hold(1);
    const Coordinates before = olympus().coords;
    Coordinates next;
    inWorld([&](practice::World& world) {
        // Asked before the jump, this yields the rock that Olympus will take, so the new place is
        // known in advance.
        const auto rock = practice::freeRock(world, practice::whole(*practice::olympusOf(world), "island_id"));
        next = MapConstants::centreOfIsland(world.sea().island(rock).column, world.sea().island(rock).row, 0);
    });
    for (const Coordinates& place : {next, before}) goTo({place.x, place.y});  // the map knows both places
    EXPECT_TRUE(withPicture("map_asset_mobile_olympus"));
    pass(120);
    hearOf("Olympus has moved");
    EXPECT_EQ(olympus().coords, next);
    EXPECT_EQ(olympus().alliance_name, "");
    EXPECT_NEAR(middle().x, olympus().coords.x, 2);  // the map has moved to Olympus's new place
    EXPECT_TRUE(withPicture("map_asset_mobile_olympus"));
    goTo({before.x, before.y});
    EXPECT_FALSE(withPicture("map_asset_mobile_olympus")) << "its former place is a free rock";

    open("OlympusRankingScreen");
    // 431400 seconds are 4:23:50:00, and the hold of nearly two minutes before the jump brings
    // them past 4:23:51:00.
    see("4:23:51:");
    // 70 seconds would change the minutes if the time still ran.
    pass(70);
    see("4:23:51:");  // the time no longer counts up

    back();
    hold(1);
    // At 4:23:51 no more than nine minutes are missing to five days, so ten are enough.
    pass(600);
    hearOf("The temples are closed");
    see("This world has been won");
    open("OlympusInfoScreen");
    see("Congratulations, Delos!");
    see("All players in the alliance will receive");
    seeNo("conquer and hold Olympus");
    seeNo("Next Olympus jump:");
}

}  // namespace
}  // namespace korvadia
