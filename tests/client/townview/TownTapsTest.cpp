/*
 * Checks where taps, drags, pinches, the wheel and the guide lead in the town view. Points are
 * mostly derived from the pictures of the buildings and brought into view first, then touched on
 * the stage. The outcome is read from the texts of the building menu or from the navigation that
 * the fixture records. Taking the recorded ways also opens the town again, so one test can follow
 * many of them in turn.
 */
#include "client/townview/TownViewFixture.h"
#include "models/buildings/DataBuildings.h"
#include "models/buildings/TownWall.h"
#include "models/quests/QuestSignals.h"
#include "ui/guidance/GuidanceSignals.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

TEST_F(TownView, ATouchThatTheSystemTakesAwayIsNoTap) {
    enterTown("grown");
    select("storage");
    const Point main = bringIntoView(middleOf("main"));
    stage().touch(1, TouchPhase::began, main, 0);
    // The cancelled touch must neither select the building under it nor drop the earlier
    // selection.
    stage().touch(1, TouchPhase::cancelled, main, 50);
    rest();
    EXPECT_THAT(menu(), Contains("Warehouse"));
}

TEST_F(TownView, EveryBuildingTakesTheTapsOnItsPicture) {
    enterTown("grown");
    // A factor of 0 would leave no picture at all unless the container limited its zoom, so the
    // two factors test its smallest and its largest zoom.
    for (const double factor : {0.0, 10.0})
        for (int town = 0; town < 5; ++town) {
            changeTown(town);
            zoom().multiplyZoomFactorAroundPoint(factor, {});
            for (auto* building : inTown<TownOverviewBuildingUi>()) {
                const std::string id = building->get_buildingType();
                const auto group = building->get_buildingData().buildingGroup;
                // The wall is skipped here because it is tapped piece by piece below. Buildings
                // without a group are skipped as well.
                if (id == "wall" || id == "place_blessing" || group == DataBuildings::NO_GROUP) continue;
                select(id);
                EXPECT_THAT(menu(), Contains(building->get_buildingName())) << id << " in town " << town;
            }
            for (std::size_t i = 1; town == 0 && i < std::size(town_wall::COURSE); ++i) {
                const auto a = town_wall::COURSE[i - 1], b = town_wall::COURSE[i];
                // Without this, the menu left by the tap on the last piece would already meet the
                // expectation.
                deselect();
                // Aims at the middle of the piece between two corners, raised by half the height
                // of the wall. With corners at y 600 and 640 and a height of 40 this gives 600,
                // which is 20 above the line between them.
                tapAt({(a.x + b.x) / 2, (a.y + b.y - town_wall::HEIGHT) / 2});
                EXPECT_THAT(menu(), Contains("City wall")) << "before corner " << i;
            }
            deselect();
        }
}

TEST_F(TownView, TheTownMovesUntilTheChosenBuildingsOrdersAreInSight) {
    enterTown("grown");
    const Point middle = bringIntoView(middleOf("barracks"));
    // Scrolls on until the barracks lie 130 from the left edge. If their middle is at 600, the
    // position grows by 470.
    zoom().set_horizontalScrollPosition(zoom().get_horizontalScrollPosition() + middle.x - 130);
    pass(0.1);
    tap(Point(130, middle.y));
    rest();
    // Counts the bars that show a buy button and lie clear of the left and top edges of the stage.
    const auto offers = [&] {
        int all = 0;
        for (auto* const bar : inTown<TownOverviewItemProgressBar>()) {
            const Rect box = bar->boundsIn(nullptr);
            all += bar->get_isInstantBuyButtonShown() && box.x > 100 && box.y > 200;
        }
        return all;
    };
    EXPECT_EQ(offers(), 2);

    select("academy");
    // The stage becomes narrow and then wide, and after both changes the one offer of the academy
    // must be in sight without a new tap.
    play("resize 600x900\n rest\n resize 2400x900\n rest");
    EXPECT_EQ(offers(), 1);
}

TEST_F(TownView, ADoubleTapEntersAndBuysNothing) {
    enterTown("grown");
    // The index is the place of the town in the player's list. Each pair holds the building to tap
    // and the name that nameOf() gives to the way it opens. The last town shows the other
    // outcomes: its academy leads to the information screen, and its two special sites to the
    // choice of a building.
    const std::vector<std::pair<const char*, const char*>> waysByTown[] = {
        {{"academy", "academy"},
         {"barracks", "barracks"},
         {"docks", "harbour"},
         {"farm", "building_farm"},
         {"hide", "hide"},
         {"ironer", "building_mine"},
         {"lumber", "building_lumber"},
         {"main", "SenateTechTreeScreen"},
         {"market", "MarketPlaceTabScreen"},
         {"place", "AgoraTabScreen"},
         {"statue", "building_statue"},
         {"stoner", "building_quarry"},
         {"storage", "building_storage"},
         {"temple", "building_temple"},
         {"theater", "building_theater"}},
        {{"thermal", "building_thermal"}, {"tower", "building_tower"}},
        {{"library", "building_library"}, {"oracle", "building_oracle"}},
        {{"lighthouse", "building_lighthouse"}, {"trade_office", "building_trade_office"}},
        {{"academy", "BuildingInfoScreen academy"},
         {"theater", "building_special_left"},
         {"tower", "building_special_right"}}};

    // A double tap at the point where the timber camp's gold button appears.
    doubleTap(bringIntoView(sprite("lumber")->get_buildingData().buildingInfoPosition + Point(20, 35)));
    // The first tap makes the gold button appear under the finger, and the second one must still
    // count for the building.
    EXPECT_THAT(takeWays(), ElementsAre("building_lumber"));
    doubleTap(bringIntoView({700, 592}));
    EXPECT_THAT(takeWays(), ElementsAre("building_wall"));
    // A single tap is enough for the trader, which opens its screen without a menu.
    select("trader");
    EXPECT_THAT(takeWays(), ElementsAre("harbourphoenicianTraderScreen"));
    doubleTap(bringIntoView(middleOf("ship")));
    EXPECT_THAT(takeWays(), IsEmpty());
    for (int town = 0; town < 5; ++town) {
        changeTown(town);
        for (const auto& [id, way] : waysByTown[town]) {
            doubleTap(bringIntoView(middleOf(id)));
            EXPECT_THAT(takeWays(), ElementsAre(way));
            // After the return to the town, no selection from the first tap may be left.
            EXPECT_THAT(menu(), IsEmpty());
        }
    }
    // The calls are taken only here, so this covers all the double taps above.
    EXPECT_THAT(takeCalls(), Not(Contains(HasSubstr("buyInstant"))));
}

TEST_F(TownView, TheMenuOffersWhatFitsAndFollowsTheTown) {
    enterTown("grown");
    select("main");
    EXPECT_THAT(menu(), ElementsAre("Senate", "Level 25", "Info", "Demolish", "Enter"));
    for (const auto& [button, way] : {std::pair{"Info", "BuildingInfoScreen main"},
                                      {"Demolish", "BuildingConstructionScreen main"},
                                      {"Enter", "SenateTechTreeScreen"}}) {
        tap(button);
        EXPECT_THAT(takeWays(), ElementsAre(way));
    }
    select("place");
    EXPECT_THAT(menu(), ElementsAre("Agora", "Level 1", "Info", "Enter"));
    // A second tap on the selected building closes its menu.
    select("place");
    EXPECT_THAT(menu(), IsEmpty());

    select("theater");
    back();
    EXPECT_THAT(menu(), IsEmpty());
    EXPECT_TRUE(find<TownOverview>()) << "only the next step leaves the town";

    select("theater");
    // The selection stays with the site, not with the building. The theater of the first town
    // becomes the lighthouse here, and in the next town the same site is still empty.
    changeTown(3);
    EXPECT_THAT(menu(), Contains("Lighthouse"));
    EXPECT_EQ(get<TownOverviewModel>().get_selectedBuildingId(), "lighthouse");
    changeTown(4);
    EXPECT_THAT(menu(), ElementsAre("Construction site", "Not built", "Build"));
    tap("Build");
    EXPECT_THAT(takeWays(), ElementsAre("building_special_left"));
    select("docks");
    EXPECT_THAT(menu(), ElementsAre("Harbor", "Not built", "Info", "Build"));

    for (const auto& [button, way] : {std::pair{"#building", "SenateOrderQueueOverlayScreen"},
                                      {"#recruitment", "TroopsRecruitmentQueueOverlayScreen"},
                                      {"#research", "AcademyResearchQueueScreen"}}) {
        // The last town is active when the loop starts, so the first has to be chosen before its
        // buttons can be tapped.
        changeTown(0);
        tap(button);
        EXPECT_THAT(takeWays(), ElementsAre(way));
    }
    EXPECT_THAT(takeCalls(), Contains("ApiMobileAcademy.getData"));
}

TEST_F(TownView, TheMenuShowsWhatCanBeOrderedAndWhatIs) {
    enterTown("grown");
    const auto pictures = [&] { return picturesOf(find<BuildingOverlayMenu>()); };
    select("barracks");
    EXPECT_THAT(pictures(), IsSupersetOf({"red_arrow", "building_menu_button_lit"}));
    select("lumber");
    EXPECT_THAT(pictures(), Contains("green_arrow"));
    // The barracks are selected before the change of town, so the open menu itself has to lose the
    // arrow and the lit button.
    select("barracks");
    changeTown(1);  // the queue of this town is full
    EXPECT_THAT(pictures(),
                testing::Each(testing::Not(testing::AnyOf(HasSubstr("arrow"), "building_menu_button_lit"))));
}

TEST_F(TownView, DragsAndPinchesSelectNothingAndAHeldFingerShowsTheNames) {
    enterTown("grown");
    const Point warehouse = bringIntoView(middleOf("storage"));
    script().player.drag(warehouse, warehouse + Point(80, 0));
    script().player.pinch(bringIntoView(middleOf("storage")) + Point(50, 0), 2);
    rest();
    EXPECT_GT(zoom().get_currentZoom(), 1.7);
    EXPECT_THAT(menu(), IsEmpty());
    // Read directly, because takeWays() would navigate on its own by opening the town again.
    EXPECT_THAT(ways, IsEmpty());

    const Point at = bringIntoView(middleOf("storage"));
    stage().touch(1, TouchPhase::began, at, 0);
    // The names appear after a hold between 0.15 and 0.25 seconds. The touch ends with the time
    // stamp 250, which matches the two waits.
    pass(0.15);
    EXPECT_FALSE(shows("Warehouse"));
    pass(0.1);
    EXPECT_TRUE(shows("Warehouse"));
    stage().touch(1, TouchPhase::ended, at, 250);
    rest();
    EXPECT_THAT(textsOf(find<TownOverview>()), Not(Contains("Warehouse")));
}

TEST_F(TownView, TheWheelZoomsOverABarToo) {
    enterTown("grown");
    select("lumber");
    const double before = zoom().get_currentZoom();
    // The pointer is over the buy button, which must let the wheel through to the town.
    script().player.wheel(buyButton()->boundsIn(nullptr).center(), 2);
    rest();
    EXPECT_GT(zoom().get_currentZoom(), before);
}

TEST_F(TownView, TheGuideLeadsToABuildingAndOnToItsMenu) {
    enterTown("two-towns");
    auto& town = *find<TownOverview>();
    int locks = 0;
    get<QuestSignalMap>().add(QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION, this, [&] { ++locks; });
    // The player can't scroll from here on, but the guide still has to move the town to its
    // building.
    town.disableScrolling();
    town.set_currentTutorialBuildingType("farm");
    town.scrollToTutorialBuilding();
    rest();
    EXPECT_EQ(locks, 1);

    // The rectangle is set only while the guide points at a building, so the town must have come
    // to rest on the farm before it is dereferenced.
    const Rect farm = *town.get_highlightRectangle();
    GuideProperties pointing;
    pointing.target = farm;
    pointing.arrowDir = GuideProperties::BOTTOM;
    get<SetQuestPositionSignal>().dispatch(pointing);  // ends the lock of the screen
    pass(0.1);
    script().player.drag(farm.center(), farm.center() + Point(200, 0));
    script().player.wheel(farm.center(), 2);
    pass(0.4);
    // Neither the drag nor the wheel may move the farm away from the place that the arrow points
    // to.
    EXPECT_EQ(town.get_highlightRectangle(), farm);
    tap(farm.center());
    ASSERT_TRUE(script().player.await([&] { return find<BuildingOverlayMenu>(); }));
    // Read as soon as the menu exists, while the bounds of the button are compared only 0.4
    // seconds later. The rectangle must therefore name the final place of the button from the
    // beginning.
    const Rect button = *find<BuildingOverlayMenu>()->get_highlightRectangle();
    EXPECT_TRUE(town.isBuildingSelected("farm"));
    // The guide has moved on to the menu, so the town no longer offers a rectangle of its own.
    EXPECT_FALSE(town.get_highlightRectangle());
    pass(0.4);
    const auto* const known =
        get<TutorialUiRegistry>().getComponentByName(GuideViewNames::BUILDING_MENU_CONSTRUCTION_BUTTON);
    ASSERT_TRUE(known);
    EXPECT_EQ(known->boundsIn(nullptr), button);
}

}  // namespace
}  // namespace korvadia
