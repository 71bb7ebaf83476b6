/*
 * Checks how the island map asks for its chunks, keeps them fresh and merges them with news from
 * elsewhere in the client. Most tests enter the map, change a model, signal or the practice world,
 * let time pass, and then compare the requests sent or the pictures and names on the map.
 * chunkRequests hands over the requests since it was last called, one string for each, so a bare
 * call discards what came before. The first two tests need no game and work on a tile element and
 * the tile map directly.
 */
#include "MapTest.h"

#include "models/account/GuestAccount.h"
#include "models/alliance/AllianceModel.h"
#include "models/map/IslandInfoModel.h"
#include "models/map/MapExtraInfoModel.h"
#include "models/map/PlayerCitySkins.h"
#include "models/player/PlayerModel.h"
#include "models/reports/ReportModel.h"
#include "practice/features/alliance/Alliances.h"
#include "screens/map/PlayerCitySkinScreen.h"

namespace korvadia {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using MapData = MapTest;

TEST(MapElements, AVillageRecoversFromWhatWasReceivedHoweverOftenItIsAsked) {
    struct {
        double mood, ratio, hours, speed;
        // In 10 hours at speed 1 the mood gains 11 and the ratio 0.2, or 0.3 with an office: 40
        // becomes 51, and 1 becomes 1.2 or 1.3. The other rows check the limits: mood ends at 100,
        // the ratio at 1.25 or, with an office, 1.35. The limit holds even when no time has
        // passed, as 1.3 falls to 1.25 at 0 hours, and absurd values must also end within range.
        bool hasOffice;
        double laterMood, laterRatio;
    } cases[] = {{40, 1, 10, 1, false, 51, 1.2},          {40, 1, 10, 1, true, 51, 1.3},
                 {95, 1.24, 100, 2, true, 100, 1.35},     {60, 1.3, 0, 1, false, 60, 1.25},
                 {1e300, 1e300, 10, 1, false, 100, 1.25}, {-1e300, -1e300, 10, 1, false, 15, 0.2}};
    for (const auto& one : cases) {
        BaseTileElement village({.receivedMood = one.mood, .receivedTradeRatio = one.ratio});
        // The second call gets the same age and must give the same result. Were it to build on the
        // first one's outcome, 40 would go to 51 and then on to 62.
        for (int tap = 0; tap < 2; ++tap) village.updateFarmTownData(int(one.hours * 3600), one.speed, one.hasOffice);
        EXPECT_EQ(village.farmTownMood, one.laterMood);
        EXPECT_EQ(village.farmTownTradeRatio, one.laterRatio);
    }
}

TEST(MapElements, AChunkReplacesOnlyItsOwnPartOfATile) {
    // A tile can receive elements from several chunks. Here chunk 0/0 gives ids 1 and 2 and chunk
    // 1/0 gives id 3; an empty answer for 0/0 must take away only its own two.
    TileMap tiles;
    tiles.replace({20, 3}, {0, 0}, {{.id = 1}, {.id = 2}});
    tiles.replace({20, 3}, {1, 0}, {{.id = 3}});
    tiles.replace({20, 3}, {0, 0}, {});
    ASSERT_EQ(tiles.at({20, 3}).size(), 1u);
    EXPECT_EQ(tiles.at({20, 3})[0].id, 3);
}

TEST_F(MapData, AsksForEachChunkOnceTheShownOnesFirstAndForNoneInFlight) {
    enterMap();
    open("TownOverview");
    chunkRequests();
    auto& model = get<DynamicMapDataModel>();
    model.onVisibleChunksChange({0, 0}, {0, 0});
    // In detail zoom the neighbours are loaded too: 5/5 to 6/5 becomes x 4 to 7 and y 4 to 6,
    // which is 12 chunks. At the corner 0/0 only 4 remain, since negative ones are left out.
    model.onVisibleChunksChange({5, 5}, {6, 5});
    // This chunk and its neighbours are covered by the call before, so it must add nothing to the
    // requests.
    model.onVisibleChunksChange({5, 5}, {5, 5});
    model.set_isMapInDetailZoom(false);
    model.set_requestData(false);
    // Never asked for: requests are held back, and the view has moved on before they are allowed
    // again.
    model.onVisibleChunksChange({30, 30}, {30, 30});
    model.onVisibleChunksChange({49, 9}, {50, 9});
    int parsed = 0;
    get<DynamicMapdataUpdatedSignal>().add(this, [&] { ++parsed; });
    pass(1);
    // The shown chunks 6/5 and 5/5 stand before their neighbours. Both answers arrive, but with
    // requestData off none of them is parsed.
    EXPECT_THAT(chunkRequests(), ElementsAre("0/0 0/1 1/0 1/1", "6/5 5/5 4/4 4/5 4/6 5/4 5/6 6/4 6/6 7/4 7/5 7/6"));
    EXPECT_EQ(parsed, 0);

    model.set_requestData(true);
    pass(0.5);
    EXPECT_THAT(chunkRequests(), ElementsAre("49/9"));
    // Parsing is spread over time, with one signal for each chunk. After half a second about 6 are
    // done, and in the end 4 + 12 + 1 = 17.
    EXPECT_NEAR(parsed, 6, 1);
    rest();
    EXPECT_EQ(parsed, 17);
    // The listener holds a reference to the local counter, so it has to go before the counter
    // does.
    get<DynamicMapdataUpdatedSignal>().remove(this);
}

TEST_F(MapData, WhatIsInSightComesFirst) {
    enterMap("classic");
    auto& model = get<DynamicMapDataModel>();
    // A copy, because the reset below throws away the model's own record.
    const MapElementRecord village = *model.findVillage(10);
    const Coordinates chunk = chunkOf(tileAt({village.xAbsolute, village.yAbsolute}));
    model.reset();
    model.onVisibleChunksChange({0, 0}, {2, 2});
    // Reported last, behind the block around 0/0 to 2/2, yet it is what the player now sees.
    model.onVisibleChunksChange(chunk, chunk);
    model.set_requestData(false);
    pass(1);
    EXPECT_FALSE(model.findVillage(10));
    model.set_requestData(true);
    // Too short to work through all waiting chunks, at the pace of about 6 in half a second
    // measured above. The village is found only if its chunk is parsed ahead of the others.
    pass(0.1);
    EXPECT_TRUE(model.findVillage(10));
}

TEST_F(MapData, ShownChunksAreLoadedAnewWithAgeAndAtTheServersWord) {
    enterMap();
    chunkRequests();
    // Chunks grow old somewhere between 470 and 485 seconds; other waits in these tests are chosen
    // around that span.
    pass(470);
    EXPECT_THAT(chunkRequests(), IsEmpty());
    pass(15);
    const auto shown = chunkRequests();
    ASSERT_EQ(shown.size(), 1u);

    // Leaves a message for the owner of the active town, makes the client call the server so that
    // it learns of it, and returns the chunk requests that follow.
    const auto requestsAfter = [&](const char* subject, const std::string& params) {
        inWorld([&](practice::World& world) {
            const auto player = practice::whole(*world.find("towns", get<TownModel>().get_activeTownId()), "player_id");
            world.tell(player, {{"type", "systemmessage"}, {"subject", subject}, {"param_str", params}});
        });
        get<TownModel>().loadTownActivitiesData();
        pass(2);
        return chunkRequests();
    };
    // The messages name the place in different ways: as chunk_x, as chunks_x or as an absolute
    // position. Each must lead to the same request as the ageing did, while a place out of sight
    // leads to none.
    EXPECT_EQ(requestsAfter("farmConquered", R"({"chunk_x": [25], "chunk_y": [24]})"), shown);
    EXPECT_EQ(requestsAfter("conquestInfo", R"({"won": false, "chunks_x": [25], "chunks_y": [24]})"), shown);
    EXPECT_EQ(requestsAfter("conquestInfo", R"({"abs_x": 64100, "abs_y": 62000})"), shown);
    EXPECT_THAT(requestsAfter("conquestInfo", R"({"abs_x": 100, "abs_y": 100})"), IsEmpty());
    const std::string known = std::to_string(get<TownModel>().get_activeTownId());
    EXPECT_EQ(requestsAfter("uninhabitedPlaceColonized", R"({"abs_x": 64100, "abs_y": 62000, "id": )" + known + "}"),
              shown)
        << "the town's record came first";

    // All hundred marks are set within one turn, so they can be gathered into one request.
    game().inTurn([&] {
        for (int i = 0; i < 100; ++i) get<DynamicMapDataModel>().markPositionForUpdate(64100, 62000);
    });
    pass(1);
    EXPECT_EQ(chunkRequests(), shown) << "one request for all that an answer tells of";

    // 600 seconds exceed the age limit, but nothing is asked in the background; the overdue
    // request goes out on return.
    play("background\n wait 600");
    EXPECT_THAT(chunkRequests(), IsEmpty());
    play("foreground\n wait 1");
    EXPECT_EQ(chunkRequests(), shown);

    servers().add({.kind = practice::Fault::Cut, .call = "ApiMap.getDynamicDataForChunks"});
    pass(485);
    // The first request is cut off and the second is the client's own repeat.
    EXPECT_THAT(chunkRequests(), ElementsAre(shown[0], shown[0]));
    EXPECT_FALSE(shows("Retry"));  // the player hasn't asked for these chunks, so their failure isn't shown
}

TEST_F(MapData, AGuestSeesHisNewNameOnHisTown) {
    enterMap("{}");
    // The name contains markup on purpose: it must appear letter by letter and not be taken as
    // formatting.
    get<SetGuestPlayerNameSignal>().dispatch("<b>Brasidas");
    pass(2);
    tapElement(withPicture("town_conquered"));
    see("<b>Brasidas");
}

TEST_F(MapData, AllOwnTownsNameTheAllianceThatThePlayerIsIn) {
    enterMap();
    // With the player's record held back, the names on the map have to follow the alliance model
    // alone.
    play("fault withhold Player");
    auto& alliance = get<AllianceModel>();
    // Collects the names of both towns in a set, so a single entry means that they agree. If only
    // one town were renamed, there would be two.
    const auto named = [&] {
        std::set<std::string> names;
        for (const char* town : {"town 1", "town 0"}) {
            play(town);
            rest();
            names.insert(withPicture("town_conquered", get<TownModel>().get_activeTownId())->allianceName);
        }
        return names;
    };
    EXPECT_THAT(named(), ElementsAre("League of Delos"));
    alliance.leaveAlliance();
    pass(1);
    EXPECT_THAT(named(), ElementsAre(""));
    alliance.createAlliance("Myrmidons");
    pass(1);
    EXPECT_THAT(named(), ElementsAre("Myrmidons"));

    play("fault none");
    // The change happens on the server only; the client hears of it through the fetch below.
    inWorld([&](practice::World& world) {
        practice::changeAlliance(world, *world.find("players", get<PlayerModel>().playerId), 0);
    });
    game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
    pass(1);
    EXPECT_THAT(named(), ElementsAre("")) << "the player was expelled";
}

TEST_F(MapData, ALateAnswerDoesNotBringBackAnOldName) {
    enterMap("{}");
    const auto name = [&] { return withPicture("town_conquered")->playerName; };
    // The long pause makes the chunks old, so the return to the foreground asks for them, and that
    // answer takes 6 seconds. The name changes after 1.5 seconds, and the first check comes at
    // 3.5, before the answer.
    play("background\n wait 600\n fault delay 6000 ApiMap.getDynamicDataForChunks\n foreground\n wait 1.5");
    get<SetGuestPlayerNameSignal>().dispatch("Brasidas");
    pass(2);
    EXPECT_EQ(name(), "Brasidas");
    // By now 13.5 seconds have passed and the delayed answer has arrived; it was asked for before
    // the change and must not undo it.
    pass(10);
    EXPECT_EQ(name(), "Brasidas");
}

TEST_F(MapData, WhatChangesWhileAnAnswerIsOnItsWayIsAskedForAgain) {
    enterMap();
    open("TownOverview");
    auto& model = get<DynamicMapDataModel>();
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 1000, .call = "ApiMap.getDynamicDataForChunks"});
    model.onVisibleChunksChange({5, 5}, {5, 5});
    model.onVisibleChunksChange({0, 0}, {0, 0});
    // Marked while its answer is still under way. That answer may be older than the change, so its
    // arrival must not clear the mark.
    model.markLoadedChunkForUpdate({{5, 5}});
    pass(2);
    chunkRequests();
    model.onVisibleChunksChange({5, 5}, {5, 5});
    model.checkDynamicDataRefresh();
    pass(1);
    // Just the marked chunk: its neighbours came with the first answer and are still fresh.
    EXPECT_THAT(chunkRequests(), ElementsAre("5/5"));
}

TEST_F(MapData, ALogoutEndsWhatWasUnderWayAndTheNextLoginAsksAnew) {
    enterMap();
    // Three things are left unfinished at logout: a delayed request, a tap on a town and parsing
    // that is switched off. None may reach into the next session.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 3000, .call = "ApiMap.getDynamicDataForChunks"});
    get<ReloadVisibleChunksSignal>().dispatch();
    map().onMapElementTriggeredSignal.dispatch(*withPicture("town_conquered"));
    get<DynamicMapDataModel>().set_requestData(false);
    play("logout\n wait 1");
    chunkRequests();
    // Longer than the age at which shown chunks are loaded again, so a timer left running would
    // give itself away.
    play("background\n wait 1\n foreground\n wait 500");
    EXPECT_THAT(chunkRequests(), IsEmpty());

    enter();
    rest();
    EXPECT_THAT(chunkRequests().at(0), testing::StartsWith("25/24 24/23"));
    // Chunks must be parsed again although requestData was off at logout, and the tap from before
    // may not open its menu.
    EXPECT_TRUE(withPicture("town_conquered"));
    EXPECT_FALSE(find<RingMenu>());
}

TEST_F(MapData, ALostVillageIsLockedAgain) {
    enterMap();
    zoomTo(0.7);
    auto& relations = get<FarmtownRelationsModel>();
    // 9000 is the id of the relation and 14 that of the village; the deletion below names only the
    // relation, so the model has to know which village it belonged to.
    relations.update(JsonValue::parse(R"({"id": 9000, "farm_town_id": 14, "relation_status": 1})"));
    pass(0.1);
    EXPECT_TRUE(withPicture("farmtown_conquered", 14));
    relations.deleteModel(JsonValue::parse(R"({"deleted_id": 9000})"));
    pass(0.1);
    EXPECT_TRUE(withPicture("farmtown_locked", 14));
}

TEST_F(MapData, AClaimedVillageIsReadyAgainWhenItsCooldownEnds) {
    enterMap("classic");
    zoomTo(0.7);
    const Element village = withPicture("farmtown_conquered", 10);
    ASSERT_TRUE(withPicture("farmtown_ready_to_claim", 10));

    // Carries only id and position. The level 2 and mood 100 checked below must survive, so the
    // signal may not replace the whole record.
    const auto claimed = make<BaseTileElement>(
        MapElementRecord{.id = 10, .xAbsolute = village->xAbsolute, .yAbsolute = village->yAbsolute});
    get<UpdateFarmTownInDynamicMapDataSignal>().dispatch({claimed}, 30);
    get<DynamicMapDataModel>().markMultiplePositionsForUpdate({{0, 0}});
    // One second before the cooldown of 30 ends; the next wait brings it to 32.
    pass(29);
    EXPECT_FALSE(withPicture("farmtown_ready_to_claim", 10));
    const Element resting = withPicture("farmtown_conquered", 10);
    EXPECT_EQ(std::tuple(resting->farmTownLevel, resting->farmTownMood), std::tuple(2, 100));
    pass(3);
    EXPECT_TRUE(withPicture("farmtown_ready_to_claim", 10));
    EXPECT_EQ(withPicture("farmtown_conquered", 10)->moodLastUpdatedAt, resting->moodLastUpdatedAt);

    FarmTownDetailDataVo details;
    details.level = 3, details.mood = 70;
    get<DynamicMapDataModel>().updateFarmTown(*TargetElementVO::fromBaseTileElement(*village), details);
    pass(0.1);
    const Element grown = withPicture("farmtown_conquered", 10);
    EXPECT_EQ(std::tuple(grown->farmTownLevel, grown->farmTownMood, grown->farmTownTradeRatio),
              std::tuple(3, 70, 1.25));
    // New details renew the time of the mood but leave that of the ratio, so each value keeps
    // ageing from its own last update.
    EXPECT_GT(grown->moodLastUpdatedAt, resting->moodLastUpdatedAt);
    EXPECT_EQ(grown->ratioLastUpdatedAt, village->ratioLastUpdatedAt);

    // This cooldown runs out while another screen is open. No expectation follows; the steps only
    // have to run through.
    get<UpdateFarmTownInDynamicMapDataSignal>().dispatch({claimed}, 5);
    pass(0.1);
    open("TownOverview");
    pass(10);
}

TEST_F(MapData, SpoiledChunksHarmNothingAndTheNextGoodOnesMendThem) {
    enterMap();
    zoomTo(0.7);
    // Each seed spoils an answer in its own repeatable way, so a failure can be traced to its
    // number.
    for (unsigned seed = 1; seed <= 25; ++seed) {
        servers().add({.kind = practice::Fault::Spoil, .call = "ApiMap.getDynamicDataForChunks", .seed = seed});
        get<ReloadVisibleChunksSignal>().dispatch();
        pass(0.6);
    }
    get<ReloadVisibleChunksSignal>().dispatch();
    rest();
    EXPECT_TRUE(withPicture("town_conquered", get<TownModel>().get_activeTownId()));
}

TEST_F(MapData, SmokeGoesWithItsReport) {
    enterMap();
    zoomTo(0.7);
    const auto remove = [&](const std::vector<int>& ids) {
        ReportModel::Reports gone;
        for (const int id : ids) gone.push_back(make<ReportData>(JsonValue::object().set("id", id)));
        get<ReportsDeletedSignal>().dispatch(gone);
    };
    // The smoke belongs to report 931, so deleting another one leaves it, and it must be found
    // when it isn't first in the list.
    remove({1});
    pass(0.1);
    EXPECT_TRUE(withPicture("town_smoke"));
    remove({1, 931});
    pass(0.1);
    EXPECT_FALSE(withPicture("town_smoke"));
}

TEST_F(MapData, AnIslandTellsOfItsTownsVillagesAndWonder) {
    enterMap("classic");
    goTo(home() - Point(2200, 1200));
    ASSERT_TRUE(withPicture("map_wonder_"));
    std::vector<Ref<IslandInfoVo>> islands;
    get<IslandInfoDataSignal>().add(this, [&](Ref<IslandInfoVo> island) { islands.push_back(island); });
    // Both are asked for before either answer is awaited; the checks rely on the answers coming in
    // the same order.
    get<IslandInfoModel>().getIslandInfoData(1);
    get<IslandInfoModel>().getIslandInfoData(withPicture("map_wonder_")->islandId);
    pass(1);

    ASSERT_EQ(islands.size(), 2u);
    EXPECT_EQ(islands[0]->uninhabitedPlaceCount, 1);
    EXPECT_EQ(islands[0]->towns.back()->name, "Megara");
    const FarmTownVo& first = *islands[0]->farmtowns.back();
    EXPECT_EQ(std::tuple(first.id, first.islandId, first.level, first.get_isConquered()), std::tuple(10, 1, 2, true));
    EXPECT_FALSE(islands[0]->wonder);
    EXPECT_EQ(islands[1]->wonder->translatedName, "Colossus of Rhodes");
}

TEST_F(MapData, AChosenSkinShowsAtOnceAndARefusedOneGoesBack) {
    enterMap();
    const int id = get<TownModel>().get_activeTownId();
    const Ref<UIMapView> view = &map();
    const auto picture = [&] { return view->getElementOnStageByTypeAndId("town", id)->textureName; };
    open("PlayerCitySkinScreen");
    tap("Select");
    rest();
    EXPECT_EQ(get<PlayerCitySkins>().get_activeSkinId(), "olympus");
    EXPECT_EQ(picture(), "town_conquered_olympus");
    shot("map-skins");

    // the client believes that the player owns this skin
    get<PlayerCitySkins>().update(JsonValue::parse(R"({"id": "ten_anniversary", "available": true})"));
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 500, .call = "ApiPlayerCitySkins.activate"});
    game().inTurn([&] { find<PlayerCitySkinScreen>()->skinChosen.dispatch("ten_anniversary"); });
    // The refusal takes 500 milliseconds, so at 200 the picture can only come from the client's
    // own early change.
    pass(0.2);
    EXPECT_EQ(picture(), "town_conquered_ten_anniversary");
    see("You do not own this skin.");
    EXPECT_EQ(picture(), "town_conquered_olympus");

    // Losing the skin in use must bring back the plain picture without a new choice by the player.
    get<PlayerCitySkins>().deleteModel(JsonValue::parse(R"({"deleted_id": "olympus"})"));
    pass(0.1);
    EXPECT_EQ(picture(), "town_conquered");
}

}  // namespace

}  // namespace korvadia
