#include "assets/AssetLoadedMovieclip.h"
#include "messages/ViewStates.h"
#include "models/academy/ResearchesModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/buildings/TownWall.h"
#include "models/premium/InstantBuyModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/QuestSignals.h"
#include "models/town/TownModel.h"
#include "models/units/UnitOrderModel.h"
#include "practice/Town.h"
#include "screens/town/ActivityButtonFrame.h"
#include "screens/town/BuildingOverlayMenu.h"
#include "screens/town/TownOverview.h"
#include "screens/town/TownOverviewCelebrationItem.h"
#include "screens/town/TownOverviewItemProgressBar.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"
#include "stage/Stage.h"
#include "stage/Text.h"
#include "support/BareWorld.h"
#include "support/GameTest.h"
#include "ui/guidance/GuidanceSignals.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;
using testing::UnorderedElementsAre;
using Words = std::vector<std::string>;

class TownView : public GameTest {
protected:
    void enterTown(const std::string& world, const std::string& changes = {}) {
        enter(world, changes);
        open("TownOverview");
        rest();
        get<NavigationSignal>().add(this, [this](Ref<INavigationObject> way) { ways.push_back(nameOf(way)); });
    }
    void changeTown(int place) {
        game().inTurn([&] { get<ChangeActiveTownSignal>().dispatch(get<TownModel>().get_townList().at(place)); });
        rest();
    }
    void changeRecordOfTown(const std::function<void(practice::Record&)>& work) {
        const int id = get<TownModel>().get_activeTownId();
        inWorld([&](practice::World& world) {
            work(*world.find("towns", id));
            practice::tellTown(world, *world.find("towns", id));
        });
        get<DoDummyFetchSignal>().dispatch();
        rest();
    }

    template <class View>
    std::vector<View*> all(const DisplayObject* within = nullptr) {
        std::vector<View*> found;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (thing.as<View>() && (!within || isIn(thing.view, within))) found.push_back(thing.as<View>());
        return found;
    }
    Words textsOf(const DisplayObject* view) {
        Words words;
        if (view)
            for (const auto* text : all<Text>(view))
                if (!text->get_plainText().empty()) words.push_back(text->get_plainText());
        return words;
    }
    Words menu() { return textsOf(find<BuildingOverlayMenu>()); }

    // What is out of sight is among them too.
    template <class View>
    std::vector<View*> inTown(DisplayObject* view = nullptr) {
        std::vector<View*> found;
        if (!view) view = find<TownOverview>();
        if (!view->get_visible()) return found;
        if (auto* const wanted = dynamic_cast<View*>(view)) found.push_back(wanted);
        for (auto* child : childrenOf(*view)) std::ranges::copy(inTown<View>(child), back_inserter(found));
        return found;
    }
    TownOverviewBuildingUi* sprite(std::string_view id) {
        for (auto* building : inTown<TownOverviewBuildingUi>())
            if (building->get_buildingType() == id) return building;
        return nullptr;
    }
    template <class Picture = AssetLoadedImage>
    Words picturesOf(DisplayObject* view) {
        Words names;
        for (const auto* picture : inTown<Picture>(view)) names.push_back(picture->get_textureName());
        return names;
    }
    Words barOf(std::string_view id) {
        bringIntoView(sprite(id)->get_buildingData().buildingInfoPosition);
        for (auto* bar : inTown<TownOverviewItemProgressBar>())
            if (const auto order = as<BuildingOrderQueueItem>(bar->get_order()); order && order->get_buildingId() == id)
                return textsOf(bar);
        return {};
    }

    KorvaButton* buyButton() { return inTown<KorvaButton>().at(0); }

    ZoomableScrollContainer& zoom() { return *find<ZoomableScrollContainer>(); }
    Point bringIntoView(Point design) {
        const DisplayObject& town = *sprite("main")->get_parent();
        const Point point = design * KorvaDeviceCapabilities::totalScale;
        const Point content = zoom().contentAt(zoom().toLocal(town.toStage(point)));
        zoom().moveTargetPointToPosition(content.x, content.y, ZoomableScrollContainer::POSITION_CENTER, false);
        pass(0.02);
        return town.toStage(point);
    }
    // Of what is painted, not of the room that the pictures were given.
    Point middleOf(std::string_view id) {
        std::optional<Rect> painted;
        for (auto* picture : inTown<AssetLoadedImage>(sprite(id))) {
            if (picture->get_textureName() == "building_highlight") continue;
            const Rect box = picture->boundsIn(sprite(id)->get_parent()), part = picture->get_texture()->get_cover();
            const Rect own{box.x + part.x * box.width, box.y + part.y * box.height, part.width * box.width,
                           part.height * box.height};
            painted = painted ? painted->united(own) : own;
        }
        return painted->center() * (1 / KorvaDeviceCapabilities::totalScale);
    }
    void tapAt(Point design) {
        tap(bringIntoView(design));
        pass(0.4);
    }
    void select(std::string_view id) { tapAt(middleOf(id)); }
    void deselect() { tapAt({900, 900}); }
    void doubleTap(Point onStage) {
        script().player.touch({onStage}, 0.03);
        pass(0.15);
        script().player.touch({onStage}, 0.03);
        rest();
    }

    static std::string nameOf(const Ref<INavigationObject>& way) {
        if (const auto holder = as<NavigationVO>(way))
            return holder->viewstateId.substr(holder->viewstateId.rfind('.') + 1) + holder->get_topmostViewstackItem();
        const auto chain = as<NavigationChain>(way);
        const std::string building = chain->targetAs<SelectedBuildingNavigationTarget>()->selectedBuildingId;
        return chain->get_finalTarget()->targetId + (building.empty() ? "" : " " + building);
    }
    // Where he was led; he is back in the town afterwards.
    Words takeWays() {
        rest();
        const Words taken = ways;
        open("TownOverview");
        rest();
        ways.clear();
        return taken;
    }
    int framesIn(double seconds) {
        const int before = stage().get_drawnFrames();
        pass(seconds);
        return stage().get_drawnFrames() - before;
    }

    Words ways;
};

TEST_F(TownView, OrdersCountDownAndAreBoughtAtOnce) {
    enterTown("two-towns");
    EXPECT_FALSE(find<ActivityButtonFrame>());
    auto& orders = get<BuildingOrderModel>();
    for (const char* building : {"lumber", "stoner"}) orders.build(building, true);
    pass(0.05);
    EXPECT_THAT(barOf("lumber"), ElementsAre("7", "00:09:30"));
    EXPECT_THAT(picturesOf(sprite("lumber")), ElementsAre("lumber_1_c"));
    EXPECT_THAT(picturesOf(sprite("stoner")), Contains("stoner_1_1")) << "it waits";
    pass(20);
    EXPECT_THAT(barOf("stoner"), ElementsAre("6", "00:16:56"));
    EXPECT_THAT(textsOf(find<ActivityButtonFrame>()), ElementsAre("2"));

    select("stoner");
    EXPECT_THAT(menu(), ElementsAre("Quarry", "Level 5", "Info", "Upgrade", "Enter"));
    EXPECT_THAT(barOf("stoner"), UnorderedElementsAre("6", "00:16:56", "5"));
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiBuildingOrder.buyInstant"});
    for (const int gold : {500, 495}) {
        game().takeSounds();
        tap(buyButton());
        see("complete construction for 5 gold?");
        tap("OK");
        rest();
        EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), gold);
    }
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr("started 005008")).Times(1));
    EXPECT_THAT(menu(), Contains("Level 6"));
    EXPECT_THAT(barOf("stoner"), IsEmpty());

    select("lumber");
    ASSERT_TRUE(script().player.await([&] { return barOf("lumber").at(2) == "00:05:01"; }, 600));
    EXPECT_THAT(barOf("lumber"), Contains("5"));
    pass(1);
    tap("Free");
    rest();
    EXPECT_THAT(menu(), Contains("Level 7"));
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 495);
    EXPECT_FALSE(find<ActivityButtonFrame>());

    tap("Map");
    tap("City");
    rest();
    EXPECT_THAT(menu(), IsEmpty());
    EXPECT_EQ(get<TownOverviewModel>().get_selectedBuildingId(), TownOverviewModel::NO_BUILDING_SELECTED);
    EXPECT_THAT(picturesOf(find<TownOverview>()), Not(Contains("building_highlight")));
}

TEST_F(TownView, ATapThatSentNothingLeavesTheButtonEnabled) {
    enterTown("grown", R"({"gold": 1})");
    select("lumber");
    tap(buyButton());
    tap("Buy gold now!");
    takeWays();
    EXPECT_TRUE(buyButton()->get_isEnabled());

    get<TownModel>().get_activeTown()->isBeingConquered = true;
    takeCalls();
    tap(buyButton());
    rest();
    back();
    EXPECT_THAT(takeCalls(), Not(Contains("ApiBuildingOrder.buyInstant")));
    EXPECT_TRUE(buyButton()->get_isEnabled());

    get<InstantBuyModel>().reset();
    pass(1);
    EXPECT_THAT(all<KorvaButton>(find<TownOverview>()), IsEmpty()) << "an unknown price is not free";
}

TEST_F(TownView, APurchaseWhoseAnswerIsLostShowsAllTheSame) {
    enterTown("grown");
    select("lumber");
    const int price = std::stoi(buyButton()->get_label());
    servers().add({.kind = practice::Fault::Cut, .call = "ApiBuildingOrder.buyInstant"});
    tap(buyButton());
    tap("OK");
    see("Retry");
    tap("Cancel");
    rest();
    EXPECT_THAT(barOf("lumber"), IsEmpty());
    EXPECT_THAT(menu(), Contains("Level 31"));
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 2000 - price);
}

TEST_F(TownView, APurchaseUnderWayAtTheLogoutHoldsUpNoLaterOne) {
    enterTown("grown");
    for (const char* building : {"lumber", "academy", "docks"}) {
        select(building);
        servers().add({.kind = practice::Fault::Refuse});
        servers().add({.kind = practice::Fault::Delay, .milliseconds = 3000});
        tap(buyButton());
        tap("OK");
        pass(0.5);
        EXPECT_FALSE(buyButton()->get_isEnabled()) << building;
        play("logout\n wait 5");
        EXPECT_FALSE(find<BuildingOverlayMenu>() || find<ActivityButtonFrame>());
        enter();
        open("TownOverview");
        rest();
        select(building);
        EXPECT_TRUE(buyButton()->get_isEnabled()) << building;
    }
}

TEST_F(TownView, AnImminentAttackBlocksTheRecruitsOfItsTownAlone) {
    enterTown("grown");
    const int now = get<HeartbeatModel>().get_currentServertimeInSec(), here = get<TownModel>().get_activeTownId();
    const auto block = [&](int town, int from, int until) {
        inWorld([&](practice::World& world) {
            world.changed(get<PlayerModel>().playerId, "FeatureBlock", town,
                          {{"id", town},
                           {"feature_type", "instant_buy"},
                           {"town_id", town},
                           {"blocked_from", now + from},
                           {"blocked_until", now + until}});
        });
    };
    block(here, 10, 30);
    block(here + 1, -10, 100);
    get<DoDummyFetchSignal>().dispatch();
    select("docks");
    EXPECT_TRUE(buyButton()->get_isEnabled());
    pass(12);
    EXPECT_FALSE(buyButton()->get_isEnabled());
    select("academy");
    EXPECT_TRUE(buyButton()->get_isEnabled());
    select("docks");
    pass(20);
    EXPECT_TRUE(buyButton()->get_isEnabled());
}

// The server knows nothing of these celebrations, so it never ends them.
TEST_F(TownView, TheGuidedQuestIsAskedAboutOnceForEachEnd) {
    enterTown("two-towns");
    const auto pollsAfterAnEnd = [&] {
        const auto party = make<Celebration>();
        party->completedAtUTC = get<HeartbeatModel>().get_currentServertimeInSec() + 2;
        find<TownOverview>()->set_celebrations({party});
        takeCalls();
        pass(25);
        return std::ranges::count(takeCalls(), "ApiNotifications.mobileDummyFetch");
    };
    EXPECT_EQ(pollsAfterAnEnd(), 0);
    get<QuestModel>().update(JsonValue::parse(R"({"progressable_id": "StartTutorialQuest", "state": "running"})"));
    ASSERT_TRUE(get<QuestModel>().get_isTutorialGuidanceActive());
    EXPECT_EQ(pollsAfterAnEnd(), 5);
    EXPECT_EQ(pollsAfterAnEnd(), 5);
}

TEST_F(TownView, WhatEndedInTheBackgroundIsGoneAfterwards) {
    enterTown("grown", R"({"records": {"building_orders": [{"to_be_completed_in": 100}]}})");
    select("lumber");
    play("background\n wait 200\n foreground\n wait 3\n rest");
    EXPECT_THAT(barOf("lumber"), IsEmpty());
    EXPECT_THAT(menu(), Contains("Level 31"));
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
    select("main");
    EXPECT_THAT(menu(), Contains("Level 1"));
}

TEST_F(TownView, OrdersOfUnknownThingsAndTimesDoNoHarm) {
    enterTown("two-towns");
    const auto order = [&](const std::string& members) {
        return JsonValue::parse(R"({"created_at": -2147483647, "to_be_completed_at": 2147483647, "town_id": )" +
                                std::to_string(get<TownModel>().get_activeTownId()) + ", " + members + "}");
    };
    get<BuildingOrderModel>().update(order(R"("id": 1, "building_type": "pyramid")"));
    get<BuildingOrderModel>().update(order(R"("id": 2, "building_type": "wall", "tear_down": true)"));
    get<ResearchOrderModel>().update(order(R"("id": 3, "research_type": "gunpowder")"));
    get<UnitOrderModel>().update(order(R"("id": 4, "unit_type": "dragon", "kind": "ground", "units_left": -1)"));
    get<UnitOrderModel>().update(order(R"("id": 5, "unit_type": null, "kind": "flying")"));
    pass(2);
    EXPECT_EQ(inTown<TownOverviewItemProgressBar>().size(), 3u);
    select("storage");
    EXPECT_THAT(menu(), Contains("Warehouse"));
}

TEST_F(TownView, ATouchThatTheSystemTakesAwayIsNoTap) {
    enterTown("grown");
    select("storage");
    const Point main = bringIntoView(middleOf("main"));
    stage().touch(1, TouchPhase::began, main, 0);
    stage().touch(1, TouchPhase::cancelled, main, 50);
    rest();
    EXPECT_THAT(menu(), Contains("Warehouse"));
}

TEST_F(TownView, EveryBuildingTakesTheTapsOnItsPicture) {
    enterTown("grown");
    for (const double factor : {0.0, 10.0})
        for (int town = 0; town < 5; ++town) {
            changeTown(town);
            zoom().multiplyZoomFactorAroundPoint(factor, {});
            for (auto* building : inTown<TownOverviewBuildingUi>()) {
                const std::string id = building->get_buildingType();
                const auto group = building->get_buildingData().buildingGroup;
                if (id == "wall" || id == "place_blessing" || group == DataBuildings::NO_GROUP) continue;
                select(id);
                EXPECT_THAT(menu(), Contains(building->get_buildingName())) << id << " in town " << town;
            }
            for (std::size_t i = 1; town == 0 && i < std::size(town_wall::COURSE); ++i) {
                const auto a = town_wall::COURSE[i - 1], b = town_wall::COURSE[i];
                deselect();
                tapAt({(a.x + b.x) / 2, (a.y + b.y - town_wall::HEIGHT) / 2});
                EXPECT_THAT(menu(), Contains("City Wall")) << "before corner " << i;
            }
            deselect();
        }
}

TEST_F(TownView, ADoubleTapEntersAndBuysNothing) {
    enterTown("grown");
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

    // Where the timber camp's gold button comes up.
    doubleTap(bringIntoView(sprite("lumber")->get_buildingData().buildingInfoPosition + Point(20, 35)));
    EXPECT_THAT(takeWays(), ElementsAre("building_lumber"));
    doubleTap(bringIntoView({700, 592}));
    EXPECT_THAT(takeWays(), ElementsAre("building_wall"));
    select("trader");
    EXPECT_THAT(takeWays(), ElementsAre("harbourphoenicianTraderScreen"));
    doubleTap(bringIntoView(middleOf("ship")));
    EXPECT_THAT(takeWays(), IsEmpty());
    for (int town = 0; town < 5; ++town) {
        changeTown(town);
        for (const auto& [id, way] : waysByTown[town]) {
            doubleTap(bringIntoView(middleOf(id)));
            EXPECT_THAT(takeWays(), ElementsAre(way));
            EXPECT_THAT(menu(), IsEmpty());
        }
    }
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
    select("place");
    EXPECT_THAT(menu(), IsEmpty());

    select("theater");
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
    select("barracks");
    changeTown(1);  // its queue is full
    EXPECT_THAT(pictures(),
                testing::Each(testing::Not(testing::AnyOf(HasSubstr("arrow"), "building_menu_button_lit"))));
}

TEST_F(TownView, ABarWaitsAtZeroUntilTheServerEndsItsOrder) {
    enterTown("grown", R"({"records": {"building_orders": [{"to_be_completed_in": 10}]}})");
    select("lumber");
    EXPECT_EQ(get<TutorialUiRegistry>().getComponentByName(GuideViewNames::INSTANT_BUY_BUTTON), buyButton());
    servers().add({.kind = practice::Fault::Refuse, .times = 1000});
    pass(12);
    EXPECT_THAT(barOf("lumber"), Contains("00:00:00"));
    EXPECT_FALSE(buyButton()->get_isEnabled());
    servers().clearFaults();
    pass(10);
    EXPECT_THAT(barOf("lumber"), IsEmpty());
}

TEST_F(TownView, TheStatueShowsTheGodOfItsTown) {
    enterTown("grown");
    EXPECT_THAT(picturesOf(sprite("statue")), ElementsAre("statue_athena"));
    changeRecordOfTown([](auto& town) { town["god"] = "zeus"; });
    EXPECT_THAT(picturesOf(sprite("statue")), ElementsAre("statue_zeus"));
    select("statue");
    EXPECT_THAT(menu(), Contains("Level 1"));
    changeRecordOfTown([](auto& town) { town.erase("god"); });
    EXPECT_THAT(picturesOf(sprite("statue")), Contains("statue_construction"));
    EXPECT_THAT(menu(), IsSupersetOf({"Level 1", "Enter"}));
}

TEST_F(TownView, AnOrderedSpecialBuildingRisesOnItsSpotWhileItWaits) {
    enterTown(R"({"towns": [{"buildings": {"main": 24, "farm": 30, "storage": 30},
                                      "resources": {"wood": 9000, "stone": 9000, "iron": 9000}}]})");
    for (const char* building : {"lumber", "lighthouse"}) get<BuildingOrderModel>().build(building, true);
    rest();
    ASSERT_FALSE(sprite("theater"));
    EXPECT_THAT(picturesOf(sprite("lighthouse")), ElementsAre("lighthouse_1_c"));
    select("lighthouse");
    EXPECT_THAT(menu(), ElementsAre("Lighthouse", "Not built", "Info", "Build"));
}

TEST_F(TownView, PeopleWorkAndCelebrateAsLongAsThereIsReason) {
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
    EXPECT_THAT(clips(), UnorderedElementsAre("farm_ani_", "mill_ani_", "dolphins_ani_", "boat_ani_"));
    EXPECT_FALSE(sprite("trader") || sprite("ship"));
    EXPECT_THAT(inTown<TownOverviewItemProgressBar>(), IsEmpty());
}

TEST_F(TownView, DragsAndPinchesSelectNothingAndAHeldFingerShowsTheNames) {
    enterTown("grown");
    const Point warehouse = bringIntoView(middleOf("storage"));
    script().player.drag(warehouse, warehouse + Point(80, 0));
    script().player.pinch(bringIntoView(middleOf("storage")) + Point(50, 0), 2);
    rest();
    EXPECT_GT(zoom().get_currentZoom(), 1.7);
    EXPECT_THAT(menu(), IsEmpty());
    EXPECT_THAT(ways, IsEmpty());

    const Point at = bringIntoView(middleOf("storage"));
    stage().touch(1, TouchPhase::began, at, 0);
    pass(0.15);
    EXPECT_FALSE(shows("Warehouse"));
    pass(0.1);
    EXPECT_TRUE(shows("Warehouse"));
    stage().touch(1, TouchPhase::ended, at, 250);
    rest();
    EXPECT_THAT(textsOf(find<TownOverview>()), Not(Contains("Warehouse")));
}

// What lies behind the town must not show, between its pictures or beyond them.
class TownEdges : public TownView, public testing::WithParamInterface<Point> {};

TEST_P(TownEdges, NeitherSeamNorVoidShowsHoweverFarItIsPulled) {
    constexpr Color BEHIND = 0xff00ff;
    settings.width = toInt(GetParam().x);
    settings.height = toInt(GetParam().y);
    enterTown("grown");
    const auto behind = make<Quad>(9000, 9000, BEHIND);
    behind->place(-4000, -4000);
    find<TownOverview>()->addChildAt(behind, 0);
    const Point from = stage().get_windowArea().center();
    for (const double factor : {1.0, 1.137, 10.0})
        for (const double way : {-9000, 9000}) {
            zoom().multiplyZoomFactorAroundPoint(factor, {});
            stage().touch(1, TouchPhase::began, from, 0);
            for (const double part : {0.1, 1.0}) stage().touch(1, TouchPhase::moved, from + Point(way, way) * part, 0);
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

TEST_F(TownView, TheWheelZoomsOverABarToo) {
    enterTown("grown");
    select("lumber");
    const double before = zoom().get_currentZoom();
    script().player.wheel(buyButton()->boundsIn(nullptr).center(), 2);
    rest();
    EXPECT_GT(zoom().get_currentZoom(), before);
}

TEST_F(TownView, NoBarHidesAnother) {
    std::string orders;
    for (const char* building : {"barracks", "wall", "stoner", "hide", "lumber", "docks", "statue"})
        orders += std::string(orders.empty() ? "" : ",") + R"({"town": 0, "building_type": ")" + building +
                  R"(", "tear_down": true, "created_in": 0, "to_be_completed_in": 900, "wood": 0, "stone": 0, "iron": 0,
                     "building_time": 900, "cancel_refund": {"wood": 0, "stone": 0, "iron": 0}})";
    enterTown("grown", R"({"records": {"building_orders": [)" + orders + "]}}");
    for (const char* building : {"barracks", "hide", "docks"}) {
        select(building);
        const auto bars = inTown<TownOverviewItemProgressBar>();
        ASSERT_EQ(bars.size(), 10u);
        for (auto* one : bars)
            for (auto* other : bars)
                EXPECT_TRUE(one == other || one->boundsIn(nullptr).intersected(other->boundsIn(nullptr)).isEmpty());
    }
}

TEST_F(TownView, ItRestsUnderAnOverlayAndCatchesUpAfterwards) {
    enterTown("grown");
    pass(3);
    EXPECT_THAT(framesIn(10), testing::AllOf(testing::Ge(115), testing::Le(131)));
    int activations = 0;
    get<TownOverviewActivationSignal>().add(this, [&] { ++activations; });
    game().takeSounds();
    get<NavigationSignal>().to(ViewStates::RANKING);
    rest();
    EXPECT_THAT(game().takeSounds(), Contains(testing::ContainsRegex("^(paused|stopped)")));
    changeTown(4);
    pass(3);
    EXPECT_LE(framesIn(10), 1) << "a stock may grow";
    back();
    EXPECT_EQ(activations, 1);
    EXPECT_EQ(sprite("main")->get_building().get_level(), 1);

    zoom().multiplyZoomFactorAroundPoint(10, {});
    bringIntoView({300, 600});
    EXPECT_LE(framesIn(10), 1) << "the farm is out of sight";
}

// At the edge the game's own buttons would lie over its bars.
TEST_F(TownView, BackFromABuildingItStandsInTheMiddle) {
    enterTown("two-towns");
    select("storage");
    const Point place = middleOf("storage") * KorvaDeviceCapabilities::totalScale;
    const auto onStage = [&] { return sprite("storage")->get_parent()->toStage(place); };
    const Point corner = zoom().contentAt(zoom().toLocal(onStage()));
    zoom().moveTargetPointToPosition(corner.x, corner.y, ZoomableScrollContainer::POSITION_TOP_LEFT, false);
    rest();
    const double before = onStage().x;
    ASSERT_LT(before, stage().get_stageWidth() / 4);
    get<NavigationSignal>().to(ViewStates::RANKING);
    rest();
    back();
    rest();
    EXPECT_NEAR(onStage().x, before, 1) << "he was in no building, and has left the town as he wants to see it";
    doubleTap(onStage());
    EXPECT_THAT(ways, Contains("building_storage"));
    back();
    rest();
    EXPECT_NEAR(onStage().x, stage().get_stageWidth() / 2, 50);
}

TEST_F(TownView, TheGuideLeadsToABuildingAndOnToItsMenu) {
    enterTown("two-towns");
    auto& town = *find<TownOverview>();
    int locks = 0;
    get<QuestSignalMap>().add(QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION, this, [&] { ++locks; });
    town.disableScrolling();
    town.set_currentTutorialBuildingType("farm");
    town.scrollToTutorialBuilding();
    rest();
    EXPECT_EQ(locks, 1);

    const Rect farm = *town.get_highlightRectangle();
    GuideProperties pointing;
    pointing.target = farm;
    pointing.arrowDir = GuideProperties::BOTTOM;
    get<SetQuestPositionSignal>().dispatch(pointing);  // this ends the lock
    pass(0.1);
    script().player.drag(farm.center(), farm.center() + Point(200, 0));
    script().player.wheel(farm.center(), 2);
    pass(0.4);
    EXPECT_EQ(town.get_highlightRectangle(), farm);
    tap(farm.center());
    ASSERT_TRUE(script().player.await([&] { return find<BuildingOverlayMenu>(); }));
    const Rect button = *find<BuildingOverlayMenu>()->get_highlightRectangle();
    EXPECT_TRUE(town.isBuildingSelected("farm"));
    EXPECT_FALSE(town.get_highlightRectangle());
    pass(0.4);
    const auto* const known =
        get<TutorialUiRegistry>().getComponentByName(GuideViewNames::BUILDING_MENU_CONSTRUCTION_BUTTON);
    ASSERT_TRUE(known);
    EXPECT_EQ(known->boundsIn(nullptr), button);
}

}  // namespace
}  // namespace korvadia
