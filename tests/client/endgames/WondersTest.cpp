/*
 * Builds wonders through the client: founding one on a free site, sending goods, starting the next
 * level and shortening the work with favor. The checks set the screens against the wonder's record
 * in the simulated world and against the calls that were sent. Much turns on carrying out an order
 * just once, so tests cut the connection, tap Retry or tap again and then count. Amounts depend on
 * the traders of the active town, who are free again after the waits of 3700 seconds.
 */
#include "../cities/TownDetailTest.h"
#include "models/wonders/WondersModel.h"
#include "practice/World.h"
#include "practice/features/map/Map.h"
#include "widgets/amounts/AmountFooter.h"

namespace korvadia {
namespace {

using practice::Fault;
using practice::whole;

class Wonders : public TownDetailTest {
protected:
    enum { STATUE = 922, LIGHTHOUSE = 923, FREE_SITE = 926, MAUSOLEUM = 927 };

    // Copies the record out of the world, so call again to see later changes; the id must exist.
    practice::Record wonder(practice::Id id) {
        practice::Record found;
        inWorld([&](practice::World& world) { found = *world.find("wonders", id); });
        return found;
    }
    // Closes a screen that is still open first, so the site is opened anew and shows its present
    // state.
    void openSite(practice::Id id) {
        if (find<BaseScreenHolder>()) back();
        // the map passes the place of a wonder in this form
        const auto place = make<TargetElementVO>(int(id), int(whole(wonder(id), "island_id")));
        game().inTurn([&] { get<NavigationSignal>().to(ViewStates::WONDERS, place); });
        rest();
    }
    void go(const std::string& text) {
        tap(text);
        rest();
    }
};

TEST_F(Wonders, GoodsAreSentOnce) {
    enter("wonders");
    open("AllianceWonderListScreen");
    see("Hanging Gardens of Babylon");
    go("Colossus of Rhodes");
    see("31000");
    go("#wood");
    back();
    servers().add({.kind = Fault::Cut, .call = "ApiWonders.sendResources"});
    go("Send resources");
    go("Retry");
    EXPECT_FALSE(script().player.isKeptWaiting());
    see("+4000");
    play("wheel 320,600 -60\n rest");
    // All 4000 that the town's traders can carry are under way, so none are left.
    see("0 / 4000");
    EXPECT_EQ(sent("ApiWonders.sendResources").size(), 1u);

    // the player hasn't asked for these reads, so their failure brings no question
    for (const auto kind : {Fault::Cut, Fault::Refuse}) {
        // Empties the list of calls, so that the count below covers this fault alone.
        takeCalls();
        servers().add({.kind = kind, .call = "ApiWonders.getData"});
        pass(65);
        EXPECT_TRUE(shows("0 / 4000"));
        EXPECT_FALSE(shows("Retry") || shows("The gods are against it."));
        // A cut read is tried once more, which makes two calls; a refusal is an answer, and the
        // client leaves it at one.
        EXPECT_EQ(std::ranges::count(takeCalls(), "ApiWonders.getData"), kind == Fault::Cut ? 2 : 1);
    }

    play("town 1\n rest");
    see("2000 / 2000");
    // Long enough for the goods to arrive and the traders to come home: 31000 + 4000 = 35000.
    pass(3700);
    play("town 0\n rest");
    see("4000 / 4000");
    play("wheel 320,600 60\n rest");
    see("35000");

    go("#wood");
    play("town 1\n rest");
    EXPECT_FALSE(find<AmountFooter>());  // the footer had the first town's limit
    play("town 0\n rest");
    go("#wood");
    find<AmountFooter>()->setCurrentValueNoAmountSelectionUpdate(100);
    find<AmountFooter>()->updateAmountSelection();
    back();
    go("Send resources");
    see("+100");
    // the chosen resources are on their way already, so this tap sends nothing
    play("try tap \"Send resources\"\n rest");
    EXPECT_EQ(sent("ApiWonders.sendResources").size(), 1u);
}

TEST_F(Wonders, AreFoundedOnTheMapAndGetNoMoreThanTradersCarry) {
    // Wonder 921 is taken out, for the alliance may not have a second Colossus of Rhodes. The 500
    // wood on their way to 922 bind a part of the traders.
    enterMap("wonders", R"({"newcomer": {
        "towns": [{"buildings": {"market": 5}}],
        "records": {"wonder_gifts": [{"wonder_id": 922, "origin_town": 0, "arrival_in": 90, "wood": 500}]}},
        "worlds": {"de1": {"wonders": {"921": null}}}})");
    practice::MapPoint site;
    inWorld([&](practice::World& world) {
        site = practice::islandOfLandmark(world, *world.find("wonders", FREE_SITE)).corner();
    });
    goTo(Point(site.x, site.y));
    tapElement(withPicture("wonder_building_spot", FREE_SITE));
    go("Choose wonder");
    go("Colossus of Rhodes");
    go("Cancel");
    go("Colossus of Rhodes");
    go("OK");
    see("80000");
    see("40000");
    back();
    EXPECT_TRUE(withPicture("map_wonder_colossus_of_rhodes", FREE_SITE));

    openSite(FREE_SITE);
    go("#wood");
    // The traders carry 2000, and 500 of that is still on the road: 1500 are left to send.
    see("1500");
    back();
    servers().add({.kind = Fault::Cut, .call = "ApiWonders.sendResources"});
    go("Send resources");
    go("Retry");
    see("+1500");
    EXPECT_EQ(sent("ApiWonders.sendResources").size(), 1u);
    pass(3700);
    EXPECT_EQ(practice::whole(wonder(FREE_SITE), "wood"), 1500);
    EXPECT_FALSE(shows("+1500"));  // the number has vanished with the arrival
    play("wheel 320,600 -60\n rest");
    see("2000 / 2000");
}

TEST_F(Wonders, GrowWithTheHelpOfTheGods) {
    enter("wonders");
    open("AllianceWonderListScreen");
    go("Lighthouse of Alexandria");
    // Reads the world at each call, so before - end() gives the seconds saved: about 1080 for 400
    // favor.
    const auto end = [&] { return whole(wonder(LIGHTHOUSE), "stage_completed_at"); };
    const auto before = end();
    go("400 favor");
    EXPECT_NEAR(double(before - end()), 1080, 5);
    see("does not grant you enough favor");
    pass(3 * 3600);
    see("Resources needed for level 6");
    open("UIMapView");
    see("The wonder of League of Delos has reached level 5.");
    back();
    open("AllianceWonderListScreen");
    go("Statue of Zeus at Olympia");
    go("Build level 3");
    see("Until level 3");
    back();
    see("Level 2");
    pass(3 * 3600 + 5);
    open("UIMapView");
    see("The wonder of League of Delos has reached level 3.");
    EXPECT_EQ(sent("ApiWonders.startNextBuildingPhase").size(), 1u);
}

TEST_F(Wonders, TakeNoFavorForATapThatWasMeantToBuild) {
    enter("wonders");
    openSite(STATUE);
    // Kept from before the change, as the button for favor then takes the very place where the
    // player was about to tap.
    const Point action = script().player.placeOfText("Build level 3");
    inWorld([](practice::World& world) {  // another leader is faster
        practice::Record& statue = *world.find("wonders", STATUE);
        statue["stage_started_at"] = world.now();
        statue["stage_completed_at"] = world.now() + 7200;
    });
    const int island = int(whole(wonder(STATUE), "island_id"));
    game().inTurn([&] { get<WondersModel>().getAllData(island); });
    ASSERT_TRUE(script().player.await([&] { return shows("400 favor"); }));
    // Drops the read made above, so that an empty list proves that the tap sent nothing.
    takeCalls();
    // Comes at once after the button has changed and must be ignored; after rest() the same button
    // works.
    script().player.touch({action}, 0.05);
    rest();
    EXPECT_THAT(takeCalls(), testing::IsEmpty());
    go("400 favor");
    EXPECT_THAT(takeCalls(), testing::Contains("ApiWonders.decreaseBuildTimeWithFavor"));
}

TEST_F(Wonders, AreFoundedByLeadersAlone) {
    enter("wonders");
    openSite(FREE_SITE);
    go("Choose wonder");
    play("try tap \"Colossus of Rhodes\"\n rest");  // the alliance has a colossus already, so this tap does nothing
    EXPECT_FALSE(shows("Start construction?"));
    go("Mausoleum of Halicarnassus");
    see("Start construction?");
    go("Cancel");
    EXPECT_FALSE(wonder(FREE_SITE).contains("wonder_type"));
    go("Mausoleum of Halicarnassus");
    go("OK");
    see("Resources needed for level 1");
    see("80000");

    openSite(MAUSOLEUM);
    see("Alliance: Bronze Shields");
    EXPECT_FALSE(shows("Send resources"));

    inWorld([](practice::World& world) {
        for (auto& [id, player] : world.table("players")) player.erase("alliance_rights");
    });
    openSite(STATUE);
    see("Only founders and leaders of the alliance can do this.");
    play("try tap \"Build level 3\"\n rest");
    EXPECT_FALSE(wonder(STATUE).contains("stage_completed_at"));
}

TEST_F(Wonders, WaitForTheirAge) {
    // 8000000 seconds are about 93 days, hence three months of six.
    enter("wonders", R"({"worlds": {"de1": {"started_in": -8000000, "age_of_wonder_started_in": null}}})");
    openSite(FREE_SITE);
    see("3 of 6 months");
    // The age has begun a minute ago, but building has to wait for the grace period to end.
    inWorld([](practice::World& world) { world.settings()["age_of_wonder_started_at"] = world.now() - 60; });
    openSite(FREE_SITE);
    see("Until the end of the grace period");
    EXPECT_FALSE(shows("Choose wonder"));
}

}  // namespace
}  // namespace korvadia
