/*
 * Plays the island map as a player would and checks what it draws, where taps lead, when it asks
 * for data and when it redraws. Most cases enter a world, zoom to a level where the wanted
 * pictures exist, keep an element and then tap it. What happened is read from the ring menu, from
 * the last navigation or from the recorded calls. Elements are shared references, so one that was
 * found at a far zoom can still be used after the map has moved or new data has replaced it.
 */
#include "MapTest.h"

#include "messages/SoundNames.h"
#include "models/map/JumpToCoordinatesSignal.h"
#include "models/map/MapNavigationTarget.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "practice/features/camp/Camp.h"
#include "practice/features/quests/IslandQuests.h"
#include "screens/map/AttackSpotIcon.h"
#include "screens/map/StaticDataDecoder.h"
#include "stage/Stage.h"
#include "stage/Touch.h"

namespace korvadia {

namespace {

using testing::Contains;
using testing::ElementsAre;

struct MapView : MapTest {
    // Visits four places around the active town, each 1100 to the side and 1500 up or down, and
    // calls look at each one after the map has come to rest. The zoom stays at 0.3 afterwards, so
    // callers that want to tap must zoom in again.
    void lookAround(const std::function<void()>& look) {
        zoomTo(0.3);
        for (const Point way : {Point(-1, -1), {1, -1}, {-1, 1}, {1, 1}}) {
            goTo(home() + Point(way.x * 1100, way.y * 1500));
            look();
        }
    }
    void expectNear(std::initializer_list<const char*> pictures) {
        std::set<std::string> near;
        lookAround([&] {
            for (const Element& element : elements()) near.insert(element->textureName);
        });
        // The names are prefixes, so "reservation_" or "rock" stands for any picture of that
        // family.
        for (const char* picture : pictures) EXPECT_THAT(near, Contains(testing::StartsWith(picture)));
    }
};

TEST(MapNumbers, ZoomAndThrowSpeedFollowTheScreen) {
    // The expected numbers agree with width / 400, rounded to one decimal, for the start and width
    // / 250 for the maximum, both held at 3. A width of 750 gives 1.875, so 1.9, and a maximum of
    // exactly 3; 1440 would give 3.6 and is held at 3.
    for (auto [width, start, max] :
         {std::tuple{320, 0.8, 1.28}, {750, 1.9, 3}, {1080, 2.7, 3}, {1440, 3, 3}, {100, 0.3, 0.4}}) {
        EXPECT_DOUBLE_EQ(UIMapView::ZoomLevels::forWidth(width).start, start);
        EXPECT_DOUBLE_EQ(UIMapView::ZoomLevels::forWidth(width).max, max);
    }
    for (auto [zoom, speed] : {std::pair{0.4, 1}, {0.75, 8}, {1.2, 15}})
        EXPECT_EQ(UIMapView::throwSpeedAt(zoom), speed);
}

TEST(MapNumbers, ATileTellsItsPictureAndItsIsland) {
    BaseTileElement slice, rock;
    StaticDataDecoder::fillBaseTileElementVO(slice, 4355, 10, 20);
    EXPECT_EQ(std::tuple(slice.textureName, slice.yAbsolute, slice.batchXID, slice.batchYID),
              std::tuple("island3_slice_04", 2624, 6, 20));
    StaticDataDecoder::fillBaseTileElementVO(rock, 341, 45, 61);
    EXPECT_EQ(std::tuple(rock.textureName, rock.isIsland), std::tuple("rock5", false));
    for (const unsigned value : {0u, 61u, 63u, 64u}) EXPECT_FALSE(StaticDataDecoder::isLand(value));
}

TEST_F(MapView, APlayerPicksHisOtherTownThenAnEnemyAndZoomsOut) {
    settings.poseAs("android");
    // The screen must be set before enterMap, because the start zoom depends on its width: 1080
    // gives the 2.7 that is expected below.
    settings.width = 1080, settings.height = 1920, settings.dpi = 440;
    enterMap();
    EXPECT_DOUBLE_EQ(scroller().get_currentZoom(), 2.7);
    // This is the block of three by three chunks around 25/24, with the middle one first and the
    // neighbours column by column.
    EXPECT_EQ(chunkRequests().at(0), "25/24 24/23 24/24 24/25 25/23 25/25 26/23 26/24 26/25");
    EXPECT_LT((middle() - home()).length(), 1);
    tapElement(withPicture("town_conquered", get<TownModel>().get_activeTownId()));
    EXPECT_THAT(actions(), ElementsAre("city", "info", "castSpell", "citySkin"));
    // The middle of the 1080 by 1920 screen, where goTo has just put the town; a tap there closes
    // the open ring.
    tap(Point(540, 960));
    rest();
    EXPECT_FALSE(find<RingMenu>());

    zoomTo(0.71);
    const auto other = get<TownModel>().get_townList()[1];
    tapElement(withPicture("town_conquered", other->id));
    tap("Select city");
    rest();
    EXPECT_EQ(get<TownModel>().get_activeTown(), other);
    const DisplayObject* wreath = map().get_viewport()->childNamed("townHighlight");
    // home() is worked out anew here, so it already means the town that was just selected. The
    // wreath has to have moved there too, with its fixed offset of 35 and 28.
    EXPECT_EQ(Point(wreath->get_x(), wreath->get_y()), home() + Point(35, 28));

    // The enemy is looked up while much of the world is in view, and the reference is kept for the
    // tap at close zoom.
    zoomTo(0.3);
    const Element enemy = withPicture("town_enemy");
    zoomTo(2.7);
    // Empties the record, so that the sound found below can come just from the tap on the enemy.
    game().takeSounds();
    tapElement(enemy);
    EXPECT_THAT(game().takeSounds(), Contains(testing::HasSubstr(SoundNames::RING_MENU_CITY_HOSTILE)));
    EXPECT_THAT(actions(), ElementsAre("info", "attack", "support", "sendResources", "spy", "castSpell"));
    see(enemy->playerName);
    shot("map-ring-phone");
    tap("Attack");
    const auto way = as<NavigationVO>(asked);
    EXPECT_EQ(way->viewstateId, ViewStates::CITY_DETAIL);
    EXPECT_EQ(way->get_topmostViewstackItem(), "attack");
    EXPECT_EQ(way->deeplinkData.object<TargetElementVO>()->id, enemy->id);
    rest();
    back();

    // At 0.65 the town markers are half faded in, and at 0.59 they are the one layer still visible
    // among those checked.
    zoomTo(0.65);
    EXPECT_NEAR(layer(BaseTileElement::TOWN_MARKERS_CONTAINER_NAME).get_alpha(), 0.5, 1e-6);
    zoomTo(0.59);
    // The first two children are left out of the check; from the third on, each must be hidden
    // unless it is the marker layer.
    for (int i = 2; i < map().get_viewport()->numChildren(); ++i) {
        const DisplayObject* one = map().get_viewport()->childAt(i);
        EXPECT_EQ(one->get_hasVisibleArea(), one == &layer(BaseTileElement::TOWN_MARKERS_CONTAINER_NAME)) << i;
    }
    // The same enemy that opened a ring at 2.7 opens none when tapped at 0.59.
    tapElement(enemy);
    EXPECT_FALSE(find<RingMenu>());
}

TEST_F(MapView, AGrownWorldHasEveryKindOfTownNearThePlayer) {
    enterMap("empire");
    expectNear({"town_conquered",
                "town_alliance",
                "town_partner",
                "town_enemy",
                "town_ghost",
                "town_unconquered",
                "town_marker_enemy",
                "town_shield",
                "town_smoke",
                "town_fire_high",
                "town_fire_low",
                "reservation_",
                "farmtown_conquered",
                "farmtown_locked",
                "farmtown_ready_to_claim",
                "farmtown_ready_to_upgrade",
                "free_town_place",
                "specialtown",
                "island_info",
                "map_asset_mobile_small_temple",
                "domination_area_marker",
                "rock"});
}

TEST_F(MapView, AClassicWorldHasBlessingsWondersAndVillagesWithARing) {
    enterMap("classic");
    expectNear({"town_blessing", "farmtown_unconquered", "farmtown_revolt", "map_wonder_", "wonder_building_spot"});
    goTo(home());
    zoomTo(0.7);

    tapElement(withPicture("farmtown_conquered", 10));
    EXPECT_THAT(actions(), ElementsAre("demandResources", "lootResources", "demandUnits", "trade", "expansion"));
    see("Elaia");
    see("1 : 1.25");
    // A tap at the left edge, away from the ring, closes it before the next village is tapped.
    tap(Point(5, 400));
    rest();
    tapElement(withPicture("farmtown_unconquered", 13));
    tap("Attack");
    EXPECT_EQ(asked->get_viewstateId(), ViewStates::CONQUER_FARMTOWN);
    back();
    Element site;  // a site that belongs to nobody
    lookAround([&] {
        // Keeps the first match, since the later places may show the site again or not at all. The
        // id picks out one certain site, as others may have the same picture.
        if (!site) site = withPicture("wonder_building_spot", 923);
    });
    zoomTo(0.7);
    tapElement(site);
    EXPECT_EQ(asked->get_viewstateId(), ViewStates::WONDERS);
}

TEST_F(MapView, TapsLeadWhereTheirElementsBelong) {
    enterMap();
    zoomTo(0.7);
    // The three elements are looked up before the first tap, because each tap moves the map away
    // from the start.
    const Element sign = withPicture("island_info", 1), quest = withPicture("specialtown"),
                  village = withPicture("farmtown_locked", 14);

    tapElement(sign);
    EXPECT_EQ(asked->get_viewstateId(), ViewStates::ISLAND_INFO);
    EXPECT_EQ(as<NavigationVO>(asked)->deeplinkData.object<TargetElementVO>()->islandId, 1);
    back();
    tapElement(quest);
    EXPECT_EQ(as<NavigationVO>(asked)->deeplinkData.object<MapPointVo>()->x, quest->xAbsolute);
    back();
    tapElement(village);
    // A locked village leads to a chain of navigations and not to a single one, so its target is
    // read through the chain.
    EXPECT_EQ(as<NavigationChain>(asked)->targetAs<BattlepointVillageNavigationTarget>()->selectedFarmTownId, 14);
    back();

    // The camp is an icon of its own in the viewport and no map image, so tapElement can't reach
    // it.
    const auto* camp = &map().get_viewport()->get_attackSpotIcon();
    goTo({camp->get_x(), camp->get_y()});
    tap(camp);
    EXPECT_THAT(asked->get_viewstateId(), testing::EndsWith("BanditsCamp_attackable"));
    rest();
    back();

    // Opens the temple's ring by name, without looking for a temple on the map first.
    open("RingMenu.temple");
    rest();
    EXPECT_THAT(actions(),
                ElementsAre("temple", "attack", "support", "portal_attack_olympus", "portal_support_olympus"));
    see("League of Delos");
    tap("Attack");
    see("Sparta → Temple of Zeus");
    back();
    open("RingMenu.temple");
    tap("Portal support");
    see("Sparta → Olympus");
}

TEST_F(MapView, ATapSurvivesNewDataAndADragIsNone) {
    enterMap();
    const int id = get<TownModel>().get_activeTownId();
    const Point place = onStage(withPicture("town_conquered", id));
    // Begins on the town but moves 60 to the side before it ends, which must count as scrolling
    // and not as a tap.
    script().player.drag(place, place + Point(60, 0));
    rest();
    EXPECT_FALSE(find<RingMenu>());

    const Element before = withPicture("town_conquered", id), neighbour = withPicture("town_alliance");
    const Point finger = onStage(before);
    // The finger stays down while the new data arrive, so the element under it is exchanged
    // between the two halves of one tap.
    stage().touch(0, TouchPhase::began, finger, 0);
    inWorld([&](practice::World& world) { (*world.find("players", before->playerId))["name"] = "Brasidas"; });
    get<DynamicMapDataModel>().updateVisibleChunks();
    pass(1);
    // The renamed player's town gets a new element, while the unchanged neighbour keeps its old
    // one. The tap must still reach the town, and the ring must show the new name.
    EXPECT_NE(withPicture("town_conquered", id), before);
    EXPECT_EQ(withPicture("town_alliance", neighbour->id), neighbour);
    stage().touch(0, TouchPhase::ended, finger, 1000);
    see("Brasidas");
}

TEST_F(MapView, TheRingIsForTheTappedTown) {
    enterMap();
    zoomTo(0.7);
    const Element town = withPicture("town_alliance"), neighbour = withPicture("town_conquered");
    ASSERT_TRUE(town && neighbour);
    // Puts the town off the centre, so that tapping it has to set the map in motion.
    goTo({town->xAbsolute + 100, town->yAbsolute + 100});
    const Point finger = onStage(town);
    // The same touch is first cancelled and then ended properly. Just the ended one may start the
    // map moving, so isScrolling is expected to be false and then true.
    for (const auto end : {TouchPhase::cancelled, TouchPhase::ended}) {
        stage().touch(0, TouchPhase::began, finger, 0);
        stage().touch(0, end, finger, 50);
        pass(0.1);
        EXPECT_EQ(script().player.look().find<ZoomableScrollContainer>()->isScrolling(), end == TouchPhase::ended);
    }

    // The map moves away from under the finger, and the ring menu opens while the map is still visible.
    std::vector<int> tapped;
    // The listener is added after the accepted tap, so the list holds just what the touches during
    // the movement trigger.
    map().onMapElementTriggeredSignal.add(this, [&](const BaseTileElement& element) { tapped.push_back(element.id); });
    script().player.touch({finger}, 0.05);
    pass(0.2);
    // The neighbour's place is worked out again for each touch, because the map is moving. None of
    // the five touches may replace the town that was tapped first.
    for (int time = 0; time < 5; ++time) script().player.touch({onStage(neighbour)}, 0.05);
    EXPECT_THAT(tapped, testing::IsEmpty());
    rest();
    EXPECT_EQ(find<RingMenu>()->targetElement->id, town->id);
}

TEST_F(MapView, TheRingCountsWhatThePlayerHasJustBuilt) {
    enterMap();
    const auto town = get<TownModel>().get_activeTown();
    const Element onMap = withPicture("town_conquered", town->id);
    inWorld([&](practice::World& world) {
        practice::Record& record = *world.find("towns", town->id);
        practice::setLevel(record, "main", practice::levelOf(record, "main") + 1);
        practice::tellTown(world, record);
    });
    game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
    // The element on the map still has the old points. Were both numbers equal, the check of the
    // ring below would prove nothing.
    ASSERT_NE(town->points, onMap->points);
    tapElement(onMap);
    see(std::to_string(town->points) + " points");
}

TEST_F(MapView, TheRingKeepsAwayWhenThePlayerHasMovedOn) {
    enterMap();
    const Element neighbour = withPicture("town_alliance");
    ASSERT_TRUE(neighbour);
    auto& towns = get<TownModel>();
    const auto changeTown = [&] { towns.set_activeTown(towns.getNextTownInList()); };
    // Four ways to move on before the ring has opened: another town, a jump to the active town, a
    // drag of the map, and another screen. The last one leaves the map, hence the back() after the
    // loop.
    const std::function<void()> ways[] = {changeTown, [&] { get<JumpToActiveCitySignal>().dispatch(); },
                                          [&] { script().player.drag({300, 700}, {300, 300}); },
                                          [&] { get<NavigationSignal>().to(ViewStates::INVENTORY); }};
    for (const auto& moveOn : ways) {
        // The trigger is sent directly, without a touch. The player moves on 0.1 seconds later,
        // and the 2 seconds after that give a late ring time to show up wrongly.
        map().onMapElementTriggeredSignal.dispatch(*neighbour);
        pass(0.1);
        moveOn();
        pass(2);
        // The difference of the addresses is the index of the way, 0 to 3, and tells which one
        // failed.
        EXPECT_FALSE(find<RingMenu>()) << &moveOn - ways;
    }
    back();

    tapElement(neighbour);
    ASSERT_TRUE(find<RingMenu>());
    // A ring that is already open must close too when the active town changes.
    changeTown();
    rest();
    EXPECT_FALSE(find<RingMenu>());
}

TEST_F(MapView, ATapFromAfarGoesToTheTown) {
    enterMap("war");
    zoomTo(0.35);
    const Element town = map().getElementOnStageByTypeAndId(BaseTileElement::TOWN, 811);
    ASSERT_TRUE(town);
    // The town is left 300 and 200 away from the centre, so the tap has to move the map as well as
    // zoom it.
    goTo({town->xAbsolute + 300, town->yAbsolute + 200});
    tap(map().get_viewport()->toStage({town->xAbsolute, town->yAbsolute}));
    rest();
    // The menu object may still exist, as long as it is hidden.
    EXPECT_FALSE(find<RingMenu>() && find<RingMenu>()->get_visible());
    // The flight starts at 0.35 and must end above 0.9, with the town less than 100 from the
    // centre.
    EXPECT_GT(scroller().get_currentZoom(), 0.9);
    EXPECT_LT(
        (scroller().contentAt(scroller().localBounds().center()) - Point(town->xAbsolute, town->yAbsolute)).length(),
        100);

    zoomTo(0.35);
    const Point place = map().get_viewport()->toStage({town->xAbsolute, town->yAbsolute});
    tap(place);
    // The wheel turns while the flight is still under way. A flight that went on would pass 0.9,
    // as above, so staying below 0.7 shows that it stopped.
    play("wheel 320,480 -1\n rest");
    EXPECT_LT(scroller().get_currentZoom(), 0.7) << "a turn of the wheel interrupts the flight to the town";
}

TEST_F(MapView, AVillageOfAnotherIslandHasNoRing) {
    enterMap("classic");
    zoomTo(0.7);
    // A copy is changed, so the element on the map keeps its island. The same village, unchanged,
    // opens a ring in the test of the classic world.
    const Element village = withPicture("farmtown_conquered", 10)->clone();
    ++village->islandId;
    map().onMapElementTriggeredSignal.dispatch(*village);
    rest();
    EXPECT_FALSE(find<RingMenu>());
}

TEST_F(MapView, NothingIsAskedForInFullFlight) {
    enterMap();
    // Throws away the requests that entering the map has caused.
    chunkRequests();
    // The target is 30'000 away, far enough for the map to be still in flight after 0.2 seconds.
    // The request has to follow once it has come to rest.
    map().moveCenterTo(home().x + 30'000, home().y);
    pass(0.2);
    EXPECT_THAT(chunkRequests(), testing::IsEmpty());
    rest();
    EXPECT_THAT(chunkRequests(), testing::Not(testing::IsEmpty()));
}

TEST_F(MapView, PlacesThatShareAnIdAreToldApart) {
    enterMap();
    Ref<TileMap> tiles;
    // Catches the map's own tile data, so that the test can change them in place. The load that
    // follows must send the signal before tiles is used.
    get<DynamicMapdataUpdatedSignal>().addOnce(this, [&](const Ref<TileMap>& all) { tiles = all; });
    const Coordinates at = get<TownModel>().get_activeTown()->coords;
    get<DynamicMapDataModel>().loadDataForPosition(at);
    // Neither record sets an id, so the two differ just in place and number. They lie 60 above and
    // 60 below the town, which puts 120 between them.
    const MapElementRecord north{.itemType = "free", .xAbsolute = at.x, .yAbsolute = at.y - 60, .numberOnIsland = 1},
        south{.itemType = "free", .xAbsolute = at.x, .yAbsolute = at.y + 60, .numberOnIsland = 2};
    tiles->replace(tileAt(at), {}, {north, south});
    map().forceDynamicDataRefresh();
    rest();
    // This element is not the one on the map; it serves to give tapElement the southern position.
    // The navigation must then carry number 2.
    tapElement(make<BaseTileElement>(south));
    EXPECT_EQ(as<NavigationVO>(asked)->deeplinkData.object<TargetElementVO>()->numberOnIsland, 2);
}

TEST_F(MapView, StartsAtAFarPlaceWithTheArrowAndZoomsRoundThePointer) {
    settings.width = 1600, settings.height = 900, settings.dpi = 96;
    enterMap();
    // Leaves the map first, so that the navigation has to bring it up again with a target of its
    // own.
    open("TownOverview");
    get<NavigationSignal>().dispatch(MapNavigationTarget::chain({20'000, 30'000}));
    ASSERT_TRUE(script().player.await([&] { return find<UIMapView>() && map().get_viewport(); }));
    EXPECT_LT((middle() - Point(20'000, 30'000)).length(), 1);
    EXPECT_EQ(scroller().boundsIn(nullptr), stage().get_windowArea());
    const DisplayObject* arrow = map().get_viewport()->childNamed("positionArrow");
    EXPECT_TRUE(arrow->get_visible());
    // Both places are 10 away from the target, one on each side: the arrow stays for 19'990 and
    // goes for 20'010.
    map().hideArrowAtCoordinates({19'990, 30'000});
    EXPECT_TRUE(arrow->get_visible());
    map().hideArrowAtCoordinates({20'010, 30'000});
    EXPECT_FALSE(arrow->get_visible());

    rest();
    // The stage can start to the right of the window's edge, so a pointer at -200 is still over
    // the map. The map point under it is kept, to be compared after zooming.
    const Point pointer{-200, 600}, under = map().get_viewport()->toLocal(pointer);
    const double zoom = scroller().get_currentZoom();
    script().player.wheel(pointer, -3);
    EXPECT_LT(scroller().get_currentZoom(), zoom);
    EXPECT_LT((map().get_viewport()->toStage(under) - pointer).length(), 1);
}

TEST_F(MapView, WithoutItsFirstChunksItShowsTheIslandsAndTheTownsLater) {
    enterMap();
    // A refusal happens once and the towns must be there soon after; the connection is cut eight
    // times, so that round gets 60 seconds. The fault is added before enter(), as it has to meet
    // the first request for chunks.
    for (const bool isRefused : {true, false}) {
        play("logout\n wait 1");
        servers().add({.kind = isRefused ? practice::Fault::Refuse : practice::Fault::Cut,
                       .times = isRefused ? 1 : 8,
                       .call = "ApiMap.getDynamicDataForChunks"});
        enter();
        // The islands need no answer from the server, but the towns do.
        EXPECT_TRUE(withPicture("island_info"));
        EXPECT_FALSE(withPicture("town_conquered"));

        pass(isRefused ? 2 : 60);
        rest();
        EXPECT_TRUE(withPicture("town_conquered"));
    }
}

TEST_F(MapView, FollowsSettingsQuestsAndTheEndOfSmoke) {
    enterMap();
    zoomTo(0.7);
    ASSERT_TRUE(withPicture("town_shield"));
    get<PlayerSettingsModel>().saveMapSettings(MapSettingsData::TOWN_SHIELDS, false);
    get<PlayerSettingsModel>().saveMapSettings(MapSettingsData::FIRE, false);
    pass(0.1);
    EXPECT_FALSE(withPicture("town_shield"));
    EXPECT_FALSE(withPicture("town_fire"));

    inWorld([](practice::World& world) {
        // Dropping a quest changes the table, so the loop takes the first entry anew each time and
        // doesn't iterate.
        while (!world.table("island_quests").empty())
            dropIslandQuest(world, world.table("island_quests").begin()->first);
        // The attacks end in 5 seconds: after 2 the smoke must still be there, and after 7 or more
        // it must be gone.
        for (auto& [id, attack] : world.table("recent_attacks")) attack["finished_at"] = world.now() + 5;
    });
    get<TownModel>().loadTownActivitiesData();
    pass(2);
    EXPECT_FALSE(withPicture("specialtown"));
    EXPECT_TRUE(withPicture("town_smoke"));
    pass(5);
    get<TownModel>().loadTownActivitiesData();
    pass(1);
    EXPECT_FALSE(withPicture("town_smoke"));
}

TEST_F(MapView, MovesByItselfOnlyWhereItIsSeen) {
    enterMap("{}");
    const auto framesInTwoSeconds = [&] {
        rest();
        const int before = stage().get_drawnFrames();
        pass(2);
        return stage().get_drawnFrames() - before;
    };
    // About 24 frames in 2 seconds are 12 a second, the pace of the map's own animation.
    EXPECT_NEAR(framesInTwoSeconds(), 24, 2);
    // The inventory covers the map, so nothing may be drawn although the map still exists.
    get<NavigationSignal>().to(ViewStates::INVENTORY);
    EXPECT_EQ(framesInTwoSeconds(), 0);
    back();

    auto& camp = map().get_viewport()->get_attackSpotIcon();
    goTo({camp.get_x(), camp.get_y()});
    EXPECT_TRUE(camp.get_isGlowing());
    EXPECT_NEAR(framesInTwoSeconds(), 24, 2);
    // The camp is too small at 0.5 to be animated, so drawing stops even with the camp in view.
    zoomTo(0.5);
    EXPECT_EQ(framesInTwoSeconds(), 0);
    zoomTo(1.6);

    inWorld([](practice::World& world) {
        // The player is found through the owner of the last town in the table.
        practice::Record& player =
            *world.find("players", practice::whole(world.table("towns").rbegin()->second, "player_id"));
        practice::part(player, "camp")["cooldown_at"] = world.now() + 600;
        tellCamp(world, player);
    });
    get<TownModel>().loadTownActivitiesData();
    // 600 seconds are ten minutes, so the countdown soon reads 00:09:59; the shortened text fits
    // each value from 00:09:50 on.
    see("00:09:5");
    EXPECT_FALSE(camp.get_isGlowing());
    shot("map-camp");
    // The countdown goes on, but with the camp out of sight it must not cause any drawing.
    goTo(home() + Point(3000, 0));
    EXPECT_EQ(framesInTwoSeconds(), 0);
}

}  // namespace

}  // namespace korvadia
