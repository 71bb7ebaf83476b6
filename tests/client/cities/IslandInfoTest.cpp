/*
 * Checks which island the island page shows, how it copes with late, cut and refused answers, and
 * where its links lead. Answers come from the practice server, with faults where a test needs
 * them, or are put in directly by tell(). openIsland() also starts to record navigation, so a test
 * opens the page first, taps something and then reads the last way from the shared field.
 */
#include "controls/List.h"
#include "core/JsonValue.h"
#include "messages/ViewStates.h"
#include "models/links/ViewstateNavigator.h"
#include "models/map/IslandInfoModel.h"
#include "models/map/TargetElementVO.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "support/GameTest.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

struct AnIsland : GameTest {
    void openIsland(int id) {
        get<ViewstateNavigator>().openIslandInfoScreen(id);
        rest();
        // Listens only once the page is open, so the way to the page itself is not recorded.
        get<NavigationSignal>().add(this, [this](Ref<INavigationObject> way) { asked = way; });
    }
    void tell(const char* answer) {
        // The island's number is 42 whichever island was opened, so the checks after a tell() go
        // by names and lists and not by the number.
        get<IslandInfoDataSignal>().dispatch(IslandInfoVo::parse(JsonValue::parse(answer), 42));
        rest();
    }
    void toTab(const std::string& label) {
        tap(label);
        rest();
    }
    // Reads the list's data and not the visible texts, so rows that are scrolled out of sight
    // count as well.
    std::vector<std::string> listed() {
        rest();
        std::vector<std::string> names;
        const auto& towns = find<List>()->get_dataProvider();
        for (int i = 0; i < towns->get_length(); ++i) names.push_back(as<IslandInfoTownVo>(towns->getItemAt(i))->name);
        return names;
    }
    Value askedData() { return as<NavigationVO>(asked)->deeplinkData; }

    Ref<INavigationObject> asked;  // the last navigation that was asked for
};

TEST_F(AnIsland, LooksTheSameWhenItsAnswerIsLate) {
    enter("two-towns");
    play("open IslandInfoDataScreen");
    const double inTime = script().player.placeOfText("Ocean:").x;
    // The answer is 1.5 seconds late and the wait is 2, so the text is measured after a layout
    // that first had to do without it.
    play("back\n rest\n fault delay 1500\n open IslandInfoDataScreen\n wait 2\n rest");
    EXPECT_EQ(script().player.placeOfText("Ocean:").x, inTime);
}

TEST_F(AnIsland, IsOfferedOnceMoreToWhoeverGaveUpReadingIt) {
    enter("two-towns");
    play("fault cut ApiIslandInfo.getInfo");
    openIsland(12);
    see("ISLAND INFO");
    tap("Cancel");
    see("This page could not be loaded.");
    tap("Retry");
    see("Island: 12");
}

TEST_F(AnIsland, StaysWhenTheAnswerAboutAnEarlierIslandComes) {
    enter("two-towns");
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 8000, .call = "ApiIslandInfo.getInfo"});
    openIsland(12);
    play("town 1");
    see("Island: 1");
    // Longer than the delay of 8 seconds, so the answer about island 12 has arrived before the
    // last check.
    pass(10);
    EXPECT_FALSE(shows("Island: 12"));
}

TEST_F(AnIsland, FollowsTheActiveTownAndShowsAWonderOnlyWhereThereIsOne) {
    enter("two-towns");
    openIsland(12);
    see("Island: 12");
    see("Available slots: 3");
    play("town 1");
    see("Island: 1");
    seeNo("Island: 12");
    // Leaving the page and coming back must not bring up island 12, with which it was first
    // opened.
    get<ViewstateNavigator>().openTownProfileScreen(2002);
    rest();
    back();
    see("Island: 1");
    seeNo("Island: 12");
    play("fault refuse ApiIslandInfo.getInfo\n town 0\n rest");
    EXPECT_TRUE(shows("Island: 1")) << "the page keeps the last island";

    // The alliance's name contains a tag, which has to appear as plain text: the tap below looks
    // for it letter by letter.
    const char* const withWonder = R"({"wonders": {"display_wonder": true, "wonder_type": "colossus_of_rhodes",
        "wonder_name": "Colossus", "expansion_stage": 4, "alliance_id": 3, "alliance_name": "<i>Shields"}})";
    tell(withWonder);
    see("Level: 4");
    // The names are still in the answer, but display_wonder alone decides whether they are shown.
    tell(R"({"wonders": {"display_wonder": false, "wonder_name": "Colossus", "alliance_name": "<i>Shields"}})");
    EXPECT_FALSE(shows("Colossus") || shows("Shields"));
    tell(withWonder);
    tap("<i>Shields");
    EXPECT_EQ(asked->get_viewstateId(), ViewStates::ALLIANCE_PROFILE);
    EXPECT_EQ(askedData().as<int>(), 3);
}

TEST_F(AnIsland, SortsItsTownsAndLeadsToThem) {
    // Two towns have 100 points each, so sorting by points needs the name to settle the tie. Gamma
    // has no player and is the "Abandoned city" that is tapped later.
    const char* const threeTowns = R"({"town_list": [{"id": 2002, "name": "beta", "points": 100, "player": "Iris"},
        {"id": 2003, "name": "gamma", "points": 300}, {"id": 2005, "name": "Alpha", "points": 100, "player": "Iris"}]})";
    enter("two-towns");
    openIsland(1);
    tell(threeTowns);
    toTab("Cities");
    EXPECT_THAT(listed(), ElementsAre("Alpha", "beta", "gamma"));
    // The second tap on the same heading must not turn the order round.
    for (int taps = 0; taps < 2; ++taps) {
        tap("#points");
        EXPECT_THAT(listed(), ElementsAre("gamma", "Alpha", "beta"));
    }
    // An empty list hides the sorting, but the chosen order has to survive it.
    tell("{}");
    see("There are no cities on this island yet.");
    EXPECT_FALSE(shows("Sort by"));
    tell(threeTowns);
    EXPECT_THAT(listed(), ElementsAre("gamma", "Alpha", "beta")) << "the player's order of towns";
    tap("Abandoned city");
    EXPECT_EQ(asked->get_viewstateId(), ViewStates::CITY_DETAIL);
    EXPECT_EQ(askedData().object<TargetElementVO>()->id, 2003);
    rest();
    back();
    tell(threeTowns);
    EXPECT_THAT(listed(), ElementsAre("gamma", "Alpha", "beta"));
}

TEST_F(AnIsland, AClassicVillageTellsItsMoodAndOpensByItsOwner) {
    enter("classic");
    for (const auto& [village, screen] :
         {std::pair{"Melissa", ViewStates::FARMTOWN}, {"Kalamos", ViewStates::CONQUER_FARMTOWN}}) {
        // The page is opened anew for each village, as the tap on the first one has led away from
        // it.
        openIsland(1);
        toTab("Cities");
        toTab("Farming villages");
        EXPECT_TRUE(shows("Mood: 100%"));
        tap(village);
        EXPECT_EQ(asked->get_viewstateId(), screen);
        EXPECT_EQ(askedData().object<TargetElementVO>()->islandId, 1);
        rest();
    }
}

TEST_F(AnIsland, AVillageOfBattlePointsOpensItsUpgradeEvenWhileItIsLocked) {
    enter("empire");
    openIsland(1);
    toTab("Cities");
    toTab("Farming villages");
    EXPECT_FALSE(shows("Mood"));
    EXPECT_TRUE(shows("Level 0")) << "a ruin";
    tap("Melissa");
    // The way is a chain here; the village's id is carried by its last target.
    EXPECT_EQ(as<BattlepointVillageNavigationTarget>(as<NavigationChain>(asked)->get_finalTarget())->selectedFarmTownId,
              15);
    rest();
    play("tap \"Activate the captain\"\n rest");
    see("Rule the seas!");
    back();
    see("Available battle points:");
    back();
    see("Level 0");
}

TEST_F(AnIsland, WithoutAnOwnTownLetsNoVillageOpen) {
    enter("empire", R"({"records": {"villages": [{"village_id": 120, "level": 2}]}})");
    openIsland(12);
    toTab("Cities");
    toTab("Farming villages");
    for (const char* village : {"Level 0", "Level 2"}) {  // the second one is left from a lost town
        // Forgets the previous way, so that an old navigation cannot be taken for one caused by
        // this tap.
        asked = nullptr;
        tap(village);
        see("You need a city on this island.");
        EXPECT_FALSE(asked) << village;
    }
}

}  // namespace

}  // namespace korvadia
