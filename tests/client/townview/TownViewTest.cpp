/*
 * Drives the town screen in a simulated game and checks what the player would see: names of
 * pictures, entries of the building menu, progress bars, frames drawn and single pixels. A test
 * sets what it needs in settings, calls enterTown() with the name or the JSON of a world, then
 * selects, zooms or leaves and looks again. Changes to the world go through changeTown() and
 * changeRecordOfTown(), after which the open screen has to follow without being entered anew.
 */
#include "assets/AssetLoadedMovieclip.h"
#include "client/townview/TownViewFixture.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingOrderModel.h"
#include "screens/town/ActivityButtonFrame.h"
#include "screens/town/TownOverviewCelebrationItem.h"
#include "support/BareWorld.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;
using testing::UnorderedElementsAre;

TEST_F(TownView, WhatEndedInTheBackgroundIsGoneAfterwards) {
    enterTown("grown", R"({"records": {"building_orders": [{"to_be_completed_in": 100}]}})");
    select("lumber");
    // The wait of 200 is longer than the 100 the order still needs, so the order ends while the
    // game is in the background and its bar has to go without the town having seen the end.
    play("background\n wait 200\n foreground\n wait 3\n rest");
    EXPECT_THAT(barOf("lumber"), IsEmpty());
    EXPECT_THAT(menu(), Contains("Level 31"));
    // A living town draws about twelve frames a second, as the 115 to 131 frames in ten seconds of
    // a later test show. A town still paused after the return would fall far below 11.
    EXPECT_GE(framesIn(1), 11);
}

TEST_F(TownView, AnotherWorldShowsNothingOfTheFormer) {
    enterTown("grown");
    select("lumber");
    open("StorageScreen");
    switchToABareWorld(game());
    open("TownOverview");
    rest();
    EXPECT_THAT(menu(), IsEmpty());
    EXPECT_THAT(inTown<TownOverviewItemProgressBar>(), IsEmpty());
    EXPECT_THAT(inTown<TownOverviewCelebrationItem>(), IsEmpty());
    EXPECT_FALSE(sprite("trader") || sprite("ship") || sprite("statue") || find<ActivityButtonFrame>());
    // An empty menu could also mean a dead one, so a building of the new world is selected to show
    // that the menu still works.
    select("main");
    EXPECT_THAT(menu(), Contains("Level 1"));
}

TEST_F(TownView, NoTownShowsABuildingOfAnother) {
    settings.world = "grown";
    servers().add({practice::Fault::Lean});
    enterTown({});
    EXPECT_THAT(picturesOf(sprite("theater")), ElementsAre("theater_1"));
    changeTown(4);
    // A town without a special building shows special1_0 on that spot, and the empty spot still
    // answers to the name "theater". A theater_1 left here would come from the first town.
    EXPECT_THAT(picturesOf(sprite("theater")), ElementsAre("special1_0"));
    EXPECT_THAT(picturesOf(sprite("market")), ElementsAre("market_0"));
    select("market");
    EXPECT_THAT(menu(), Contains("Not built"));
}

TEST_F(TownView, TheStatueShowsTheGodOfItsTown) {
    enterTown("grown");
    EXPECT_THAT(picturesOf(sprite("statue")), ElementsAre("statue_athena"));
    changeRecordOfTown([](auto& town) { town["god"] = "zeus"; });
    EXPECT_THAT(picturesOf(sprite("statue")), ElementsAre("statue_zeus"));
    select("statue");
    EXPECT_THAT(menu(), Contains("Level 1"));
    // The menu opened above stays open during this change, so the last check also shows that
    // losing the god alters the picture but not the level or the way in.
    changeRecordOfTown([](auto& town) { town.erase("god"); });
    EXPECT_THAT(picturesOf(sprite("statue")), Contains("statue_construction"));
    EXPECT_THAT(menu(), IsSupersetOf({"Level 1", "Enter"}));
}

TEST_F(TownView, AnOrderedSpecialBuildingRisesOnItsSpotWhileItWaits) {
    enterTown(R"({"towns": [{"buildings": {"main": 24, "farm": 30, "storage": 30},
                                      "resources": {"wood": 9000, "stone": 9000, "iron": 9000}}]})");
    // The order of the two matters: the lumber order comes first, so the lighthouse is the one
    // that waits.
    for (const char* building : {"lumber", "lighthouse"}) get<BuildingOrderModel>().build(building, true);
    rest();
    // The empty spot goes by the name "theater", so this sprite must be gone once the lighthouse
    // has taken the place.
    ASSERT_FALSE(sprite("theater"));
    EXPECT_THAT(picturesOf(sprite("lighthouse")), ElementsAre("lighthouse_1_c"));
    select("lighthouse");
    EXPECT_THAT(menu(), ElementsAre("Lighthouse", "Not built", "Info", "Build"));
}

TEST_F(TownView, PeopleWorkAndCelebrateAsLongAsThereIsReason) {
    // The fourth celebration alone is given an end, after 60. The pass(70) below carries the town
    // beyond it, so theater_ani_ disappears while the other three items remain.
    enterTown("grown", R"({"records": {"celebrations": [{}, {}, {}, {"finished_in": 60}]}})");
    const auto clips = [&] { return picturesOf<AssetLoadedMovieclip>(find<TownOverview>()); };
    EXPECT_THAT(clips(), IsSupersetOf({"theater_ani_", "place_ani_1_", "bless_ani_", "academy_ani_", "barracks_ani_1_",
                                       "lumber_ani_", "farm_ani_", "temple_ani_1_", "main_ani_3_1_"}));
    EXPECT_THAT(clips(), Not(Contains("market_ani_")));
    pass(70);
    EXPECT_THAT(clips(), testing::AllOf(Contains("place_ani_1_"), Not(Contains("theater_ani_"))));
    EXPECT_EQ(inTown<TownOverviewCelebrationItem>().size(), 3u);
    changeRecordOfTown([](auto& town) { practice::part(town, "resources")["wood"] = 1e6; });
    EXPECT_THAT(clips(), Not(Contains("lumber_ani_")));

    changeTown(4);
    // This match is exact, unlike the supersets above, so a clip carried over from the first town
    // would fail it.
    EXPECT_THAT(clips(), UnorderedElementsAre("farm_ani_", "mill_ani_", "dolphins_ani_", "boat_ani_"));
    EXPECT_FALSE(sprite("trader") || sprite("ship"));
    EXPECT_THAT(inTown<TownOverviewItemProgressBar>(), IsEmpty());
}

// Nothing behind the town may be visible, neither between its pictures nor beyond them.
class TownEdges : public TownView, public testing::WithParamInterface<Point> {};

TEST_P(TownEdges, NeitherSeamNorVoidShowsHoweverFarItIsPulled) {
    constexpr Color BEHIND = 0xff00ff;
    settings.width = toInt(GetParam().x);
    settings.height = toInt(GetParam().y);
    enterTown("grown");
    const auto behind = make<Quad>(9000, 9000, BEHIND);
    behind->place(-4000, -4000);
    // At index 0 the quad lies behind every picture of the town, so a pixel in its colour can only
    // be seen through a gap.
    find<TownOverview>()->addChildAt(behind, 0);
    const Point from = stage().get_windowArea().center();
    for (const double factor : {1.0, 1.137, 10.0})
        for (const double way : {-9000, 9000}) {
            // The factor multiplies the present zoom and is applied once for each direction: 1.137
            // comes in twice, about 1.29 in all unless a limit stops it. Uneven factors put the
            // edges of pictures between pixels, where seams would show.
            zoom().multiplyZoomFactorAroundPoint(factor, {});
            stage().touch(1, TouchPhase::began, from, 0);
            for (const double part : {0.1, 1.0}) stage().touch(1, TouchPhase::moved, from + Point(way, way) * part, 0);
            // The pixels are read while the finger is still down, when the town is held as far
            // over its edge as it goes. After the touch has ended it may have settled back.
            pass(0.1);
            EXPECT_EQ(std::ranges::count(stage().readPixels(), BEHIND), 0) << zoom().get_currentZoom() << " " << way;
            stage().touch(1, TouchPhase::ended, from, 1000);
            rest();
        }
    script().player.resize({1500, 500});
    rest();
    EXPECT_EQ(std::ranges::count(stage().readPixels(), BEHIND), 0);
}
INSTANTIATE_TEST_SUITE_P(Windows, TownEdges, testing::Values(Point(333, 517), Point(1920, 1080)));

TEST_F(TownView, TheTownRestsUnderAnOverlayAndFollowsThePlayer) {
    enterTown("grown");
    pass(3);
    EXPECT_THAT(framesIn(10), testing::AllOf(testing::Ge(115), testing::Le(131)));
    int activations = 0;
    // The listener is added after the town was entered, so it counts just the return from the
    // ranking page.
    get<TownOverviewActivationSignal>().add(this, [&] { ++activations; });
    // Empties the record of sounds, so that the next call returns what opening the page has
    // caused.
    game().takeSounds();
    get<NavigationSignal>().to(ViewStates::RANKING);
    rest();
    EXPECT_THAT(game().takeSounds(), Contains(testing::ContainsRegex("^(paused|stopped)")));
    changeTown(4);
    pass(3);
    EXPECT_LE(framesIn(10), 1) << "a stock may grow";
    EXPECT_EQ(sprite("main")->get_building().get_level(), 1) << "a wide window shows the town beside the page";
    back();
    EXPECT_EQ(activations, 1);

    // At ten times the zoom the window shows a small part of the town. An animation outside it
    // must not cost frames.
    zoom().multiplyZoomFactorAroundPoint(10, {});
    bringIntoView({300, 600});
    EXPECT_LE(framesIn(10), 1) << "the farm is out of sight";
}

TEST_F(TownView, AtFirstNoOrderLiesUnderTheQuests) {
    enterTown("grown");
    const auto* const quests = get<TutorialUiRegistry>().getComponentByName(GuideViewNames::SIDE_BAR_QUEST_ICON);
    for (const auto* const bar : inTown<TownOverviewItemProgressBar>())
        EXPECT_TRUE(bar->boundsIn(nullptr).intersected(quests->boundsIn(nullptr)).isEmpty());
}

// At the window's edge the game's own buttons would cover the building's bars.
TEST_F(TownView, AfterTheWayBackABuildingStandsInTheMiddle) {
    enterTown("two-towns");
    select("storage");
    const Point place = middleOf("storage") * KorvaDeviceCapabilities::totalScale;
    const auto onStage = [&] { return sprite("storage")->get_parent()->toStage(place); };
    const Point corner = zoom().contentAt(zoom().toLocal(onStage()));
    // The target lies 20 left of the storage and goes to the top left corner, which leaves the
    // building close to the window's left edge.
    zoom().moveTargetPointToPosition(corner.x - 20, corner.y, ZoomableScrollContainer::POSITION_TOP_LEFT, false);
    zoom().set_verticalScrollPosition(zoom().get_verticalScrollPosition() - 150);  // clear of the quests' icon
    rest();
    const double before = onStage().x;
    // If the storage did not start well to the left, finding it in the middle at the end would
    // prove nothing.
    ASSERT_LT(before, stage().get_stageWidth() / 4);
    get<NavigationSignal>().to(ViewStates::RANKING);
    rest();
    back();
    rest();
    EXPECT_NEAR(onStage().x, before, 1)
        << "back from a page that is no building, the town stays where the player left it";
    // This time the way leads into the building itself, so coming back has to centre it, within 50
    // of the middle.
    doubleTap(onStage());
    EXPECT_THAT(ways, Contains("building_storage"));
    back();
    rest();
    EXPECT_NEAR(onStage().x, stage().get_stageWidth() / 2, 50);
}

}  // namespace
}  // namespace korvadia
