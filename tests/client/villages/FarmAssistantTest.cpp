/*
 * Plays the farm assistant's pages as a player would: a test enters a practice world, opens the
 * overview, taps towns and villages and then checks texts, the warehouse, the map and the calls
 * made to the server. The amounts on the pages are sums over the ticked villages, so a tap on a
 * village is followed by the sum that must come out. takeCalls hands over the recorded calls and
 * clears them, which is why a test calls it just before the tap it counts from.
 */
#include "client/islandmap/MapTest.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "practice/Player.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/buttons/ActionRibbon.h"
#include "ui/notices/LoadingCircle.h"
#include "widgets/header/CitySelector.h"

namespace korvadia {

namespace {

class FarmAssistantStory : public MapTest {
protected:
    void openOverview() {
        open("FarmAssistantCitiesScreen");
        see("ready");
    }
    // Counting clears the recorded calls, so asking twice after the same tap would give 0 the
    // second time.
    long calls(const std::string& call) { return std::ranges::count(takeCalls(), call); }
    int wood() { return get<TownModel>().get_activeTown()->resources->get_wood(); }
    // The picture is found by the beginning that its states share and isn't checked for null, so
    // the map must be open with the village in view; goTo(home()) has to come first.
    bool isReadyOnMap(int id) { return !withPicture("farmtown_", id)->isLootedFarm; }
};

TEST_F(FarmAssistantStory, AllVillagesOfATownGiveAtOneTap) {
    settings.poseAs("notch");
    enterMap("classic");
    openOverview();
    see("3/5 ready");
    see("3 not conquered");
    tap("#town.Megara");
    // Village 14 gives 120, village 10 gives 40 and the third 60, in all 220; the taps below lead
    // through 100 and 60 back to 100.
    see("220");
    checkPicture();
    tap("#village.14");  // the village that gives most
    see("100");
    seeNo("220");
    tap("#village.10");
    see("60");
    tap("#village.10");
    see("100");
    const int before = wood();
    // The first claim is cut off and sent again, yet the town may gain the 100 only once.
    play("fault cut ApiFarmTownOverviews.claimLoadsMobile");
    takeCalls();
    tap("#claim");
    see("Retry");
    tap("Retry");
    seeNo("Retry");
    rest();
    EXPECT_FALSE(find<LoadingCircle>());
    EXPECT_EQ(calls("ApiFarmTownOverviews.claimLoadsMobile"), 1);
    EXPECT_NEAR(wood(), before + 100, 3);
    // see is content with a part of a text: this beginning fits 00:04:50 to 00:04:59, a rest of
    // five minutes that has just begun.
    see("00:04:5");                                               // both villages rest
    EXPECT_FALSE(find<ActionRibbon>()->button->get_isEnabled());  // no village is ticked
    play("back\n back\n rest");
    open("UIMapView");
    goTo(home());
    EXPECT_FALSE(isReadyOnMap(10));
    EXPECT_TRUE(isReadyOnMap(14));
}

TEST_F(FarmAssistantStory, WhileATownIsOpenNoneIsChosenInTheHeader) {
    enterMap("classic");
    openOverview();
    tap("#town.Astakos");
    see("Astakos");  // Megara is the active town, but the page is about Astakos
    tap("Loot");
    see("-2%");
    EXPECT_FALSE(find<CitySelector>()->get_isListEnabled());
}

TEST_F(FarmAssistantStory, AnAnsweredClaimLetsTheVillagesRestInTheListAndOnTheMap) {
    enterMap("classic");
    goTo(home());
    ASSERT_TRUE(isReadyOnMap(10));
    openOverview();
    tap("#town.Megara");
    see("220");
    // Unticked before the claim, so it must still be ready on the map when the other two rest.
    tap("#village.14");
    tap("#claim");
    see("00:04:5");
    play("back\n back\n rest");
    open("UIMapView");
    goTo(home());
    EXPECT_FALSE(isReadyOnMap(10));
    EXPECT_FALSE(isReadyOnMap(15));
    EXPECT_TRUE(isReadyOnMap(14));
}

TEST_F(FarmAssistantStory, VillagesRestOnAMapThatIsLoadedAfterTheClaim) {
    enterMap("classic");
    // The map's data is held back for 20 seconds, so the claim is made before the map knows these
    // villages; pass(20) below lets the data arrive.
    play("logout\n wait 1\n fault delay 20000 ApiMap.getDynamicDataForChunks\n enter");
    openOverview();
    tap("#town.Megara");
    see("220");
    tap("#claim");
    see("00:04:5");
    play("back\n back\n rest");
    open("UIMapView");
    pass(20);
    goTo(home());
    EXPECT_FALSE(isReadyOnMap(10));
}

TEST_F(FarmAssistantStory, TheNewsOfAClaimAreReadOnceAndLeaveTheOtherTicks) {
    enterMap("grown");
    openOverview();
    tap("#town.Olympia");
    see("35");
    tap("#village.13");  // this village rests
    takeCalls();
    tap("#claim");
    see("00:09:5");
    pass(3);
    EXPECT_EQ(calls("ApiFarmTownOverviews.getFarmTownsForTown"), 1);
    // The tick set by hand on village 13 must outlive the news of the claim, and one ticked
    // village is enough for the button.
    EXPECT_TRUE(find<ActionRibbon>()->button->get_isEnabled());
    // Contains compares whole texts, unlike see, so a countdown such as 00:09:35 can't be taken
    // for the amount.
    EXPECT_THAT(texts(), testing::Not(testing::Contains("35")));
    pass(602);
    EXPECT_THAT(texts(), testing::Contains("35")) << "villages that have rested are ticked again";
}

TEST_F(FarmAssistantStory, TheOverviewFollowsVillagesThatHaveRested) {
    enterMap("classic");
    openOverview();
    see("3/5 ready");
    pass(605);
    see("4/5 ready");
}

TEST_F(FarmAssistantStory, AFullWarehouseAndADayWithoutGoodsAreTold) {
    enterMap(R"({"advisors": {"captain": {"ends_in": 9000}},
        "records": {"villages": [{"town": 0, "number": 0, "level": 1, "loot": 493},
                                 {"town": 0, "number": 1, "level": 1}]},
        "towns": [{"name": "Home", "resources": {"wood": 99999}}, {"name": "Other"}]})");
    openOverview();
    tap("#town.Home");
    see("17");  // 10 from one village and the last 7 from the other
    takeCalls();
    tap("#claim");
    see("Collect reward anyway?");
    tap("No");
    rest();
    EXPECT_EQ(calls("ApiFarmTownOverviews.claimLoadsMobile"), 0);
    // Another town is active from here on. The question must still come, as it concerns the full
    // warehouse of Home.
    play("back\n back\n town 1");
    openOverview();
    tap("#town.Home");
    takeCalls();
    tap("#claim");
    tap("Yes");
    see("00:09:5");
    EXPECT_EQ(calls("ApiFarmTownOverviews.claimLoadsMobile"), 1);
}

TEST_F(FarmAssistantStory, AClassicVillageGivesWhatItHasLeftForTheDay) {
    enterMap(R"({"any_world": {"battlepoint_villages": false}, "newcomer": {"advisors": {"captain": {"ends_in": 9000}},
        "records": {"villages": [{"town": 0, "number": 0, "level": 1, "loot": 973},
                                 {"town": 0, "number": 1, "level": 1}]},
        "towns": [{"name": "Home"}]}})");
    openOverview();
    tap("#town.Home");
    see("40");
    tap("#claim");
    pass(302);
    // Each village gave 20 before. Village 10 now stands at 973 + 20 = 993 of 1000 and has 7 left;
    // with the 20 of village 11 that makes 27.
    tap("#village.10");
    see("7");
    tap("#village.11");
    see("27");
}

TEST_F(FarmAssistantStory, WithoutTheCaptainHisPagesSayWhatHeWouldDo) {
    const std::string description = "The captain gives you access";
    const auto reenter = [&](const std::string& way) {
        // The captain is hired for 60 seconds before the new login, so the client starts with him,
        // and pass(80) outlives him while the page is open.
        inWorld([](practice::World& world) {
            for (auto& [id, player] : world.table("players")) hireAdvisor(world, player, "captain", 60);
        });
        play("logout\n enter");
        openOverview();
        if (!way.empty()) play(way), rest();
        EXPECT_FALSE(shows(description));
        takeCalls();
        pass(80);
        see(description);
        EXPECT_EQ(calls("ApiFarmTownOverviews.getDataForIslands"), 0);
    };
    enterMap(R"({"records": {"villages": [{"town": 0, "number": 0, "level": 1}]}, "towns": [{"name": "Home"}]})");
    reenter("");
    reenter("tap #town.Home");
    reenter("tap #selectAll\n tap \"Collect all\"");
}

TEST_F(FarmAssistantStory, ThePagesOfACaptainWhoseTimeIsExtendedByItselfStay) {
    enterMap(R"({"gold": 100, "settings": {"general_settings": {"extend_premium_captain": true}},
        "advisors": {"captain": {"ends_in": 60}}, "towns": [{"name": "Home"}]})");
    openOverview();
    tap("#town.Home");
    // The fetch is answered 6 seconds late, so the client's clock can pass the captain's end
    // before it hears that 100 gold have extended his time.
    play("fault delay 6000 ApiNotifications.mobileDummyFetch");
    pass(90);
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 0);
    EXPECT_TRUE(find<ActionRibbon>());
}

TEST_F(FarmAssistantStory, TradersAreSlowerWithoutTheCaptain) {
    enterMap(R"({"advisors": {"captain": {"ends_in": 60}}, "records": {"villages": [
        {"town": 0, "number": 0, "level": 1}]}, "towns": [{"buildings": {"market": 1}}]})");
    get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(10));
    tap("Trade");
    // The way takes 900 seconds; with the captain it is 900 / 1.3 = 692 seconds, which is 11m 32s.
    see("11m 32s");
    pass(75);
    see("15m 00s");
}

TEST_F(FarmAssistantStory, TheTownsThatAreTickedStayWhenADayBeginsAndOnTheWayBack) {
    settings.poseAs("notch");
    enterMap("grown");
    openOverview();
    tap("#selectAll");
    rest();
    tap("#town.Tegea");  // in place of Olympia, on the same island
    tap("#town.Samos");
    game().inTurn([&] { get<LocalMidnightSignal>().dispatch(); });
    rest();
    // The second round checks that the ticks are still there after the way back.
    for (int times = 0; times < 2; ++times) {
        tap("Collect all");
        see("Select the time frames below");
        rest();
        EXPECT_THAT(texts(), testing::Contains("Tegea"));
        EXPECT_FALSE(shows("Samos"));
        back();
    }
}

TEST_F(FarmAssistantStory, VillagesOfManyIslandsGiveAtOneTap) {
    settings.poseAs("notch");
    enterMap("grown");
    openOverview();
    tap("#selectAll");
    rest();
    checkPicture();
    // Both islands lose their ticked town, so nothing is left to collect; the same two taps tick
    // them again further down.
    tap("#town.Olympia");
    tap("#town.Samos");
    tap("Collect all");
    see("No valid farming villages selected.");
    seeNo("No valid farming villages selected.");

    tap("#town.Olympia");
    tap("#town.Samos");
    tap("Collect all");
    see("Select the time frames below");
    see("35");
    see("25");
    checkPicture();
    tap("#time.1800");
    seeNo("35");
    takeCalls();
    tap("#collect");
    see("0/3 ready");
    see("0/2 ready");
    // One call has to serve both islands, with their three and two villages.
    EXPECT_EQ(calls("ApiFarmTownOverviews.claimLoadsMultipleMobile"), 1);
    EXPECT_TRUE(shows("Collect all")) << "the towns can still be ticked";
}

}  // namespace
}  // namespace korvadia
