/*
 * Plays whole stories in and around the villages, on the island map and on the pages that a
 * village opens, for worlds with battle points and for classic ones. Tests act as the player
 * through taps, and through inWorld they alter the practice server behind the client's back. The
 * client learns of such a change only with news or a fresh request, and several tests hold that
 * news back or delay it with a fault, to see what the client does with outdated data. takeCalls
 * clears the recorded calls, so it marks where counting begins.
 */
#include "client/islandmap/MapTest.h"
#include "models/player/PlayerModel.h"
#include "models/units/UnitsModel.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "models/villages/BattlepointsModel.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/villages/Villages.h"
#include "ui/choices/NumberField.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/notices/LoadingCircle.h"
#include "ui/sliders/KorvaSlider.h"
#include "widgets/amounts/AmountSelection.h"

namespace korvadia {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class VillageStory : public MapTest {
protected:
    // The picture's name stands for the village's state, so a tap also checks that state. Zoom and
    // goTo bring the village into view first, and the map has to be the open screen.
    void tapVillage(const std::string& picture, int id) {
        zoomTo(0.7);
        goTo(home());
        tapElement(withPicture(picture, id));
    }
    void tapGuided(std::string_view name) { tap("#" + std::string(name)); }
    int wood() { return get<TownModel>().get_activeTown()->resources->get_wood(); }
    // A hymn to Aphrodite begins, or ends now (0 seconds). The client hears of it with the next news.
    void sing(int seconds) {
        // The town's id is read here, on the client's side, and goes into the lambda as a copy.
        inWorld([=, id = get<TownModel>().get_activeTownId()](practice::World& world) {
            // A running hymn is ended before a new one is laid, so sing replaces it and two never
            // overlap; with 0 seconds it ends here.
            if (practice::Record* hymn = practice::powerOn(world, id, "hymn_to_aphrodite"))
                practice::endPower(world, practice::whole(*hymn, "id"));
            if (seconds > 0)
                practice::layPower(world, *world.find("towns", id),
                                   {{"power_id", "hymn_to_aphrodite"}, {"end_at", world.now() + seconds}});
        });
    }
    void fetchNews() {
        game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
        rest();
    }
    // Expects the page to be open and no hymn to be running. The hymn lasts 30 seconds and
    // pass(32) outlives it, after which the page has to return to the usual amount without being
    // opened anew. Whole texts are compared, so 10 isn't found in 100.
    void expectMoreDuringAHymn(const std::string& usual, const std::string& more) {
        using testing::AllOf, testing::Contains, testing::Not;
        rest();
        EXPECT_THAT(texts(), Contains(usual));
        sing(30);
        fetchNews();
        EXPECT_THAT(texts(), AllOf(Contains(more), Not(Contains(usual))));
        pass(32);
        EXPECT_THAT(texts(), AllOf(Contains(usual), Not(Contains(more))));
    }
    int points() { return get<BattlepointsModel>().get_battlepointsForActivePlayer(); }
    bool hasCalled(const std::string& call) {
        // The calls are kept in a variable because taking them clears the list: find and end must
        // speak of the same one. A second question sees only later calls.
        const auto calls = takeCalls();
        return std::ranges::find(calls, call) != calls.end();
    }
};

TEST_F(VillageStory, ARuinIsBuiltGivesByTheTownsWarehouseAndIsRaised) {
    settings.poseAs("notch");
    enterMap(R"({"battle_points": 15, "towns": [
        {"name": "Small", "buildings": {"storage": 1, "main": 1}, "resources": {"wood": 0, "stone": 0, "iron": 0}},
        {"name": "Full", "buildings": {"storage": 15}, "resources": {"wood": 99999, "stone": 99999, "iron": 99999}}]})");
    play("town 0");
    tapVillage("farmtown_locked", 10);
    see("5 / 15");
    // The first unlock is cut off and tried again. The points must fall by 5 just once, from 15 to
    // 10, which is then exactly the price of the next village.
    play("fault cut ApiFarmTownPlayerRelation.unlock");
    tapGuided(GuideViewNames::BATTLEPOINT_VILLAGE_BUILD_BUTTON);
    see("Retry");
    tap("Retry");
    see("Current level: 1");
    EXPECT_EQ(points(), 10);
    back();
    tapVillage("farmtown_locked", 11);
    see("10 / 10");
    back();

    tapVillage("farmtown_conquered", 10);
    see("500/500");
    see("Requires warehouse level 5.");
    const int before = wood();
    tap("#option1");
    // Option 1 gives 10, taken from the 500 of the day, and begins a rest of ten minutes.
    see("490/500");
    see("00:09:5");
    EXPECT_EQ(wood(), before + 10);
    checkPicture();
    // The warehouse of the active town decides which options are open: Small has level 1, Full has
    // level 15.
    play("town 1");
    seeNo("Requires warehouse");
    back();
    goTo(home());
    EXPECT_TRUE(withPicture("farmtown_conquered", 10));
    // A village that can be claimed carries this picture in addition to the conquered one, so a
    // resting village is told by its absence.
    EXPECT_FALSE(withPicture("farmtown_ready_to_claim", 10));
    pass(600);
    EXPECT_TRUE(withPicture("farmtown_ready_to_claim", 10));

    tapVillage("farmtown_conquered", 10);
    takeCalls();
    // Full has 99999 wood, so the goods would be lost; after No the claim must not be sent.
    tap("#option2");
    see("Waste resources?");
    tap("No");
    rest();
    EXPECT_FALSE(hasCalled("ApiFarmTownPlayerRelation.claim"));

    tap("#BattlepointVillageUpgradeScreen");
    see("10 / 10");
    // The upgrade costs all 10 points and takes two hours, which pass(7200) lets go by.
    tap("#upgrade");
    see("01:59:5");
    EXPECT_EQ(points(), 0);
    checkPicture();
    pass(7200);
    see("Current level: 2");
}

TEST_F(VillageStory, WhatAVillageGaveYesterdayDoesNotCountToday) {
    enterMap();
    const auto village = BattlepointVillageNavigationTarget::chain(13);
    get<NavigationSignal>().dispatch(village);
    see("0/500");
    see("Ready in:");
    back();
    // Within this hour the day's count begins anew, so the village goes from 0 to the full 500.
    pass(3600);  // to a quarter past eleven in the evening
    get<NavigationSignal>().dispatch(village);
    see("500/500");
    seeNo("Ready in:");
}

TEST_F(VillageStory, AVillageOfBattlePointsLendsUnitsAndTradesAsFarAsTheTownCan) {
    settings.poseAs("notch");
    enterMap(R"({"records": {"villages": [{"town": 0, "number": 0, "level": 1}]}, "towns": [
        {"buildings": {"farm": 1, "market": 1}, "resources": {"wood": 0, "stone": 450, "iron": 0}, "units": {}},
        {"buildings": {"farm": 5}}]})");
    get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(10));
    tap("Units");
    see("Requires farm level 5.");
    tap("#option1");
    see("00:09:5");
    EXPECT_EQ(get<UnitsModel>().getUnitsOfTownInTown(get<TownModel>().get_activeTownId())->at("sword"), 2);

    tap("Trade");
    // The slider starts at the most that can be traded: 400 stone at 1.25 make 500 wood, though
    // the town holds 450 stone.
    see("500");
    find<KorvaSlider>()->set_currentValue(150);
    // 150 x 1.25 = 187.5, and the fraction is cut off.
    see("187");
    const int before = wood();
    tap("#trade");
    see("250 / 400");
    see("1 : 1.2");
    // Needed beside the line above, as see would also find 1 : 1.2 inside 1 : 1.25.
    seeNo("1 : 1.25");
    EXPECT_EQ(find<KorvaSlider>()->get_currentValue(), 150) << "a trade does not raise the chosen amount";
    find<KorvaSlider>()->set_currentValue(120);
    pass(5);  // the toast would take the tap
    tap("Units");
    // Waits until the other tab is really shown; without this the way back could come before the
    // page has changed.
    see("Requires farm level 5.");
    tap("Trade");
    see("250 / 400");
    EXPECT_EQ(find<KorvaSlider>()->get_currentValue(), 120) << "the player has only looked at another tab";
    // The merchants need 900 seconds; only then do the wood and their full capacity of 400 come
    // back.
    pass(905);
    EXPECT_GE(wood(), before + 187);
    see("400 / 400");
    EXPECT_EQ(find<KorvaSlider>()->get_currentValue(), 120) << "the merchants' return does not raise the chosen amount";
    play("town 1");
    see("Requires a marketplace in your city.");
}

TEST_F(VillageStory, NobodyPaysForAHymnThatIsOverOrForARatioThatHasFallen) {
    settings.poseAs("notch");
    enterMap(R"({"records": {"villages": [{"town": 0, "number": 0, "level": 1}]}, "towns": [
        {"buildings": {"market": 1}, "resources": {"wood": 0, "stone": 450, "iron": 0}}]})");
    get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(10));
    tap("Trade");
    see("1 : 1.25");
    find<KorvaSlider>()->set_currentValue(150);
    // The first hymn runs out by itself, which the check at the start of the next round confirms;
    // the second is still running when the loop ends.
    for (const int seconds : {30, 3600}) {
        EXPECT_FALSE(shows("Hymn to Aphrodite"));
        sing(seconds);
        fetchNews();
        // A hymn adds a fifth: 20% of 187 is 37.4, shown as 37.
        see("Hymn to Aphrodite: + 37");
        if (seconds == 30) pass(32);
    }
    // The hymn ends in the world, but no news is fetched, so the page still promises the extra
    // wood when the trade is tapped. The client has to notice before it sends the trade.
    sing(0);
    takeCalls();
    tap("#trade");
    see("This has changed in the meantime.");
    seeNo("Hymn to Aphrodite");
    EXPECT_FALSE(hasCalled("ApiFarmTownPlayerRelation.trade"));
    pass(5);  // the toast would take the tap

    // Without news of the relation the page keeps the ratio 1.25 while the world has 1.2. The
    // first tap may only bring the page up to date; the next one trades and lowers the ratio to
    // 1.15.
    play("fault withhold FarmTownPlayerRelation");
    inWorld([&](practice::World& world) {
        practice::relationWith(world, get<PlayerModel>().playerId, 10)["trade_ratio"] = 1.2;
    });
    tap("#trade");
    see("This has changed in the meantime.");
    see("1 : 1.2");
    EXPECT_FALSE(hasCalled("ApiFarmTownPlayerRelation.trade"));
    pass(5);
    tap("#trade");
    see("1 : 1.15");
}

TEST_F(VillageStory, OpenPagesFollowTheHymnToTheVillagesOfBattlePoints) {
    enterMap(R"({"advisors": {"captain": {"ends_in": 9000}}, "records": {"villages": [
        {"town": 0, "number": 0, "level": 1}]}, "towns": [{"name": "Home"}]})");
    get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(10));
    // Three pages follow, each with a whole hymn from beginning to end; one that ran on would
    // spoil the next page's usual amount.
    expectMoreDuringAHymn("10", "12");
    open("FarmAssistantCitiesScreen");
    tap("#town.Home");
    expectMoreDuringAHymn("10", "12");
    back();
    tap("#selectAll");
    tap("Collect all");
    expectMoreDuringAHymn("10", "12");
}

TEST_F(VillageStory, OpenPagesFollowTheHymnToClassicVillages) {
    enterMap("classic");
    tapVillage("farmtown_conquered", 10);
    tap("Demand");
    expectMoreDuringAHymn("100", "120");
    open("FarmAssistantCitiesScreen");
    tap("#town.Megara");
    // The sum of three villages grows by a fifth as well: 220 x 1.2 = 264.
    expectMoreDuringAHymn("220", "264");
}

TEST_F(VillageStory, TheVillagesOfANewIslandAreAskedForOnce) {
    enterMap();
    // The news won't bring the new island's relations, so the client has to ask for them itself.
    play("fault withhold FarmTownPlayerRelation");
    inWorld([&](practice::World& world) {
        // Two towns on the same island arrive with one piece of news, and a single read must be
        // enough for both.
        for (const int place : {8, 7}) {
            practice::Record& town =
                practice::foundTown(world, get<PlayerModel>().playerId, {{"island_id", 3}, {"place", place}});
            practice::tellTown(world, town);
        }
    });
    game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
    // Drops the fetch itself, so that only the calls that follow from its news are left.
    takeCalls();
    pass(2);
    EXPECT_THAT(takeCalls(), ElementsAre("ApiFarmTownPlayerRelations.read"));
    get<TownModel>().set_activeTown(get<TownModel>().get_townList().back());
    tapVillage("farmtown_locked", 30);
    see("Build");
}

// The second town lies on another island and has no market, so switching to it makes the villages
// of the first unreachable and shows what a town without merchants is told.
constexpr const char* TWO_ISLANDS = R"({"any_world": {"battlepoint_villages": false},
    "records": {"villages": [{"town": 0, "number": 0, "level": 1}]},
    "towns": [{"name": "Home", "buildings": {"storage": 10, "market": 3}, "units": {"sword": 30},
               "resources": {"wood": 2000, "stone": 2000, "iron": 2000}},
              {"name": "Afar", "island_id": 2, "place": 5, "buildings": {"storage": 5}}]})";
constexpr const char* ELSEWHERE = "Your farming village is not on the same island as your active city.";

TEST_F(VillageStory, ALateAnswerDoesNotEndACooldown) {
    enterMap("classic");
    tapVillage("farmtown_conquered", 10);
    tap("Demand");
    see("Next demand: Ready");
    // The map asks for its chunks before the claim, but the answer comes 4 seconds later and still
    // shows the village as ready. Taken at its word, it would end the cooldown that has just
    // begun.
    play("fault delay 4000 ApiMap.getDynamicDataForChunks");
    get<ReloadVisibleChunksSignal>().dispatch();
    tapGuided(GuideViewNames::FARMTOWN_DEMAND_SCREEN_DEMAND_BUTTON);
    pass(8);
    EXPECT_TRUE(withPicture("farmtown_conquered", 10));
    EXPECT_FALSE(withPicture("farmtown_ready_to_claim", 10));

    inWorld([&](practice::World& world) {
        practice::relationWith(world, get<PlayerModel>().playerId, 10)["lootable_at"] = 0;
    });
    get<ReloadVisibleChunksSignal>().dispatch();
    pass(2);
    EXPECT_TRUE(withPicture("farmtown_ready_to_claim", 10)) << "chunks that were asked for after the claim count";
}

TEST_F(VillageStory, AVillageIsConqueredAskedForGoodsAndDrivenToRevolt) {
    enterMap(TWO_ISLANDS);
    tapVillage("farmtown_unconquered", 11);
    tap("Attack");
    see("21 / 21");
    recruit("slinger", 12);
    play("wheel 320,600 -20\n rest");
    see("12");
    tapGuided(GuideViewNames::CONQUER_FARMTOWN_SWORDMAN_SELECTION);
    tapGuided(GuideViewNames::CONQUER_FARMTOWN_AMOUNT_FOOTER_CONFIRM_BUTTON);
    // The troops aren't chosen again after the visit to the other tab, so the choice has to
    // outlive it for the attack to start.
    tap("Info");
    rest();
    tap("Attack");
    rest();
    checkPicture();
    tapGuided(GuideViewNames::CONQUER_FARMTOWN_ATTACK_BUTTON);
    rest();
    EXPECT_TRUE(find<UIMapView>());
    pass(7200);
    // Of the 30 swordsmen 13 are gone after the fight.
    EXPECT_EQ(get<UnitsModel>().getUnitsOfTownInTown(get<TownModel>().get_activeTownId())->at("sword"), 17);

    tapVillage("farmtown_conquered", 11);
    tap("Demand");
    see("Next demand: Ready");
    checkPicture();
    const int before = wood();
    tapGuided(GuideViewNames::FARMTOWN_DEMAND_SCREEN_DEMAND_BUTTON);
    rest();
    ASSERT_TRUE(find<UIMapView>());
    EXPECT_NEAR(wood(), before + 20, 5);
    EXPECT_FALSE(withPicture("farmtown_ready_to_claim", 11));

    tapVillage("farmtown_conquered", 10);
    tap("Demand");
    // Unlike the claim before, which led back to the map, this one is cut off and repeated, and
    // the page stays open with the new countdown.
    play("fault cut ApiMobileFarmTownInfo.claimLoad");
    tapGuided(GuideViewNames::FARMTOWN_DEMAND_SCREEN_DEMAND_BUTTON);
    see("Retry");
    tap("Retry");
    see("Next demand: 00:04:5");
    back();
    pass(2);
    EXPECT_TRUE(withPicture("farmtown_conquered", 10));
    EXPECT_FALSE(withPicture("farmtown_ready_to_claim", 10));
    // Lets the rest of five minutes end, so that the village can be looted below.
    pass(300);

    // The mood is set in the world directly, close enough to a revolt that one looting brings it
    // about. The client knows nothing of it until the chunks are updated.
    inWorld([&](practice::World& world) {
        auto& relation = practice::relationWith(world, get<PlayerModel>().playerId, 10);
        relation["mood"] = 21;
        relation.erase("mood_at");
    });
    get<DynamicMapDataModel>().updateVisibleChunks();
    pass(2);
    tapVillage("farmtown_conquered", 10);
    tap("Loot");
    see("Mood 21%");
    tap("#option1");
    rest();
    pass(2);
    tapVillage("farmtown_revolt", 10);
    // A village in revolt offers only what a fight needs; trade and goods are gone from its menu.
    EXPECT_THAT(actions(), ElementsAre("conquer_attack", "conquer_info"));
    tap("Attack");
    see("There is a revolt");
    back();

    tapVillage("farmtown_conquered", 11);
    for (const char* tab : {"Trade", "Demand", "Loot"}) {
        play("fault refuse");
        tap(tab);
        see("This page could not be loaded.");
        // The notice has to vanish before the next round, otherwise it could be mistaken for that
        // round's own.
        seeNo("The gods are against it.");
    }
    play("town 1");
    seeNo("This page could not be loaded.");
    play("town 0");
    tap("Upgrade");
    see("Current level: 1");
    play("town 1");
    // The upgrade page is open at the start. Each round checks the page shown and then taps the
    // next, so the empty name at the end stands for the last page, after which nothing is tapped.
    for (const char* next : {"Loot", "Units", "Demand", "Trade", ""}) {
        see(ELSEWHERE);
        takeCalls();
        // The button may be missing on some pages, so the tap is only tried; either way no call
        // may go out.
        play("try tap #action\n rest");
        EXPECT_THAT(takeCalls(), IsEmpty());
        if (*next) tap(next);
    }
}

// Trades stone for wood, of which the warehouse is full.
struct FullWarehouse : VillageStory {
    // world is put into the JSON as it is and must be true or false. The hymn lasts two hours,
    // longer than the tests need, so it raises the amounts they expect.
    void enterFull(const std::string& world, int wood = 99999) {
        settings.poseAs("notch");
        enterMap(R"({"any_world": {"battlepoint_villages": )" + world + R"(},
            "records": {"villages": [{"town": 0, "number": 0, "level": 3}],
                "casted_powers": [{"town": 0, "power_id": "hymn_to_aphrodite", "end_in": 7200}]},
            "towns": [{"buildings": {"market": 1}, "resources": {"wood": )" +
                 std::to_string(wood) + R"(, "stone": 450, "iron": 0}}]})");
    }
    // Goes through both answers: No must send nothing, Yes must send the call. hasCalled clears
    // the list in between, so the second check can't be met by an earlier call.
    void expectQuestion(const std::string& button, const std::string& loss, const std::string& call,
                        const std::string& question = "Continue trade anyway?") {
        takeCalls();
        tap(button);
        see(question);
        see(loss);
        tap("No");
        rest();
        EXPECT_FALSE(hasCalled(call));
        tap(button);
        tap("Yes");
        rest();
        EXPECT_TRUE(hasCalled(call));
    }
};

TEST_F(FullWarehouse, AVillageOfBattlePointsAsksBeforeATradeIsWasted) {
    enterFull("true");
    get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(10));
    tap("Trade");
    rest();
    // The whole delivery would be lost: 400 x 1.25 = 500, and the hymn makes it 600.
    expectQuestion("#trade", "600", "ApiFarmTownPlayerRelation.trade");
}

TEST_F(FullWarehouse, HasNoRoomForASecondTradeThatFollowsTheFirst) {
    enterFull("true", 20900);
    get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(10));
    tap("Trade");
    rest();
    // The first trade brings 187 + 37 = 224 wood and passes without a question. While it is on its
    // way the stock hasn't grown, so the goods under way have to be counted too, or the second
    // trade would find room that is already spoken for.
    find<KorvaSlider>()->set_currentValue(150);
    tap("#trade");
    see("250 / 400");
    pass(5);  // the toast would take the tap
    tap("#trade");
    see("Waste resources?");
}

TEST_F(FullWarehouse, AClassicVillageAsksBeforeATradeOrADemandIsWasted) {
    enterFull("false");
    tapVillage("farmtown_conquered", 10);
    tap("Trade");
    tap("#pay"), rest(), tap(find<NumberField>()), type("150");
    tapGuided(GuideViewNames::CONQUER_FARMTOWN_AMOUNT_FOOTER_CONFIRM_BUTTON);
    rest();
    // Classic villages round 150 x 1.25 = 187.5 up to 188, where those of battle points cut it to
    // 187, and the hymn adds nothing to this trade.
    expectQuestion("#action", "188", "ApiFarmTownInfo.trade");
    tap("Demand");
    // 60 and a fifth for the hymn make 72.
    expectQuestion("0:05:00", "72", "ApiMobileFarmTownInfo.claimLoad", "Collect reward anyway?");

    pass(300);
    tapVillage("farmtown_conquered", 10);
    tap("Units");
    takeCalls();
    tap("#option1");
    rest();
    EXPECT_TRUE(hasCalled("ApiMobileFarmTownInfo.claimUnits")) << "troops need no room in the warehouse";
}

TEST_F(VillageStory, AVillageTradesIsRaisedByGiftsAndRefusesWhatThePlayerLacks) {
    settings.poseAs("notch");
    enterMap(TWO_ISLANDS);
    // Relations don't come with the news in this story, so new ratios and levels have to reach the
    // client by other ways.
    play("fault withhold FarmTownPlayerRelation");
    const auto confirm = [&] { tapGuided(GuideViewNames::CONQUER_FARMTOWN_AMOUNT_FOOTER_CONFIRM_BUTTON); };
    tapVillage("farmtown_conquered", 10);
    see("1 : 1.25");
    tap("Trade");
    see("You pay");
    tap("#pay");
    rest();
    tap(find<NumberField>());
    type("150");
    see("188");
    confirm();
    rest();
    // Going to another tab and back must keep the amount that was entered: 188 has to be there
    // again.
    tap("Demand");
    rest();
    tap("Trade");
    see("188");
    checkPicture();
    const int before = wood();
    tap("#action");
    seeNo("1 :1.25");
    back();
    tapVillage("farmtown_conquered", 10);
    see("1 : 1.2");
    EXPECT_FALSE(shows("1 : 1.25"));
    tap("Trade");
    tap("#pay"), rest(), tap(find<NumberField>()), type("120");
    // Should the page load again when the merchants return, that request is cut off; no Retry may
    // then cover the field in which the player has typed 120.
    servers().add({.kind = practice::Fault::Cut, .call = "ApiFarmTownInfo.getTrading"});
    pass(910);
    EXPECT_GE(wood(), before + 188);
    ASSERT_TRUE(find<NumberField>()) << "the merchants' return does not interrupt the player";
    EXPECT_EQ(find<NumberField>()->get_number(), 120);
    EXPECT_FALSE(shows("Retry"));
    // The answer takes 4 seconds and only 2 have passed, so the page must show that it is loading;
    // pass(3) lets it finish.
    play("town 1\n rest\n fault delay 4000 ApiFarmTownInfo.getTrading\n town 0\n wait 2");
    EXPECT_TRUE(find<LoadingCircle>());
    pass(3);

    open("IslandInfoFarmtownsScreen");
    tap("Elaia");
    see("0/1000");
    // Takes each resource with the amount that the footer proposes and confirms it; rest lets the
    // footer open and close before the next tap.
    const auto choose = [&](std::initializer_list<const char*> resources) {
        for (const char* resource : resources) {
            tap(resource);
            rest();
            confirm();
            rest();
        }
    };
    choose({"#iron"});
    // A change of town drops the chosen gifts, since they would have come from the other town's
    // stock.
    play("town 1\n rest\n town 0\n rest");
    EXPECT_EQ(find<AmountSelection>()->get_value(), 0);
    choose({"#wood", "#stone", "#iron"});
    checkPicture();
    // A change of tab, in contrast, keeps them: the action below sends all three without a new
    // choice and reaches 900.
    tap("Loot");
    rest();
    tap("Upgrade");
    rest();
    tap("#action");
    see("900/1000");
    choose({"#wood"});
    // A refused gift must not cost anything, so the wood may not be below the stock noted before
    // the tap.
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiFarmTownInfo.sendResources"});
    const int stock = wood();
    tap("#action");
    rest();
    EXPECT_GE(wood(), stock);
    choose({"#wood"});
    tap("#action");
    // The gift that fills the 1000 raises the level, and the count begins again at 0 of 2000.
    see("0/2000");
    see("Current level: 2");
    open("UIMapView");
    rest();
    EXPECT_EQ(withPicture("farmtown_conquered", 10)->farmTownLevel, 2);

    // This village is on the second island. With Afar active the missing market is the obstacle;
    // Home has a market but lies on another island, so the reason has to change with the town.
    inWorld(
        [&](practice::World& world) { practice::relationWith(world, get<PlayerModel>().playerId, 20)["level"] = 1; });
    play("town 1\n rest");
    get<DynamicMapDataModel>().updateVisibleChunks();
    pass(2);
    tapVillage("farmtown_conquered", 20);
    tap("Trade");
    see("Your active city doesn't have a marketplace");
    play("town 0");
    see(ELSEWHERE);
    seeNo("Your active city doesn't have a marketplace");
}

}  // namespace

}  // namespace korvadia
