/*
 * Tests what a player can do to a town short of an attack: spying, supporting, trading and casting
 * spells, from the tabs of the town's window or from the god's button in the header. A test
 * describes its world in JSON, opens a tab for a target, acts by taps and keys, and then checks
 * the texts, the controls and the records in the practice world. The active town is the one that
 * sends and the target comes with the navigation, so many tests change one of them while a choice
 * or an answer is pending. Faults are set before the action that they are to disturb.
 */
#include "messages/ViewStates.h"
#include "models/gods/AvailablePowerData.h"
#include "models/gods/GodsModel.h"
#include "models/gods/PowerSignalMap.h"
#include "models/map/TargetElementVO.h"
#include "models/town/TownModel.h"
#include "models/trade/TradesModel.h"
#include "practice/Town.h"
#include "screens/hud/HeaderButtons.h"
#include "server/time/HeartbeatSignal.h"
#include "support/GameTest.h"
#include "ui/choices/NumberField.h"
#include "ui/notices/LoadingCircle.h"
#include "ui/text/GlowTextFieldTextRenderer.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/resourcebars/TripleResourceBar.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class QuieterMeans : public GameTest {
protected:
    static constexpr int NEIGHBOUR = 2002;  // a settler's town on the player's island

    // The target carries only an id, so the same helper serves foreign towns and the player's own.
    void openTab(const char* tab, int town) {
        const auto way = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, tab);
        way->deeplinkData = make<TargetElementVO>(town);
        get<NavigationSignal>().dispatch(way);
        rest();
    }
    // Looks for a text that matches as a whole and climbs from it through the parents to the
    // nearest view of the wanted kind, so "Wood" leads to the tile that bears it. If several texts
    // match, the first one with such a parent counts. It throws when there is none, so callers may
    // use the reference unchecked.
    template <class View>
    View& viewOf(const std::string& text) {
        for (const auto& shown : script().visibleTexts())
            for (DisplayObject* view = shown.view; view && shown.text == text; view = view->get_parent())
                if (auto* const found = dynamic_cast<View*>(view)) return *found;
        throw std::runtime_error("nothing says " + text);
    }
    bool isEnabled(const std::string& button) { return viewOf<Button>(button).get_isEnabled(); }
    // Reads the renderer's raw text, where the color is written next to the words; the visible
    // text by which it is found lacks it.
    bool isRed(const std::string& text) {
        return viewOf<GlowTextFieldTextRenderer>(text).get_text().find("5959") != std::string::npos;
    }
    void tapTile(const std::string& title) {
        tap(&viewOf<AmountSelection>(title));
        rest();
    }
    // Selects the old number first, so that the digits replace it. The field may still correct
    // what was typed, so tests read the value afterwards.
    void enterNumber(const std::string& digits) {
        tap(find<NumberField>());
        key("control+a");
        type(digits);
    }
};

// Spies

TEST_F(QuieterMeans, ASpyGoesWithAllThatTheHideHolds) {
    // One coin less than the 1,000 that a spy needs, so neither the button nor the number field
    // may be offered.
    enter(R"({"towns": [{"buildings": {"hide": 2}, "hidden_iron": 999}]})");
    openTab("spy", NEIGHBOUR);
    see("You need at least 1,000 silver coins");
    see("999");
    EXPECT_FALSE(isEnabled("Spy"));
    EXPECT_FALSE(find<NumberField>());

    tap("Store silver");
    see("999/2000");
    rest();
    // 999 and 201 make the 1200 that are expected in the cave.
    enterNumber("201");
    tap("#store");
    see("1200/2000");

    openTab("spy", NEIGHBOUR);
    see("Travel time");
    // The field starts at half of the silver, here 600 of 1200.
    EXPECT_EQ(find<NumberField>()->get_text(), "600");
    // The second round matters because the field already holds 1200: typing 5000 is cut to the
    // same value, and the text has to be corrected even though the amount does not change.
    for (int times = 0; times < 2; ++times) {
        enterNumber("5000");
        EXPECT_EQ(find<NumberField>()->get_text(), "1200");
    }
    tap("Spy");
    seeNo("Travel time");
    rest();
    EXPECT_THAT(play("sounds"), HasSubstr("020001"));
    inWorld([&](practice::World& world) {
        ASSERT_EQ(world.table("movements").size(), 1);
        const practice::Record& spy = world.table("movements").begin()->second;
        EXPECT_EQ(practice::whole(spy, "iron"), 1200);
        EXPECT_EQ(practice::whole(spy, "target_town_id"), NEIGHBOUR);
    });
}

TEST_F(QuieterMeans, TheChosenSilverOutlivesTheDayButNotAChangeOfTown) {
    enter(R"({"towns": [{"hidden_iron": 5200}, {"hidden_iron": 3000}]})");
    openTab("spy", NEIGHBOUR);
    see("Travel time");
    enterNumber("1200");
    // Changes the silver in the world and then lets midnight pass, which makes the page read it
    // again. The town is captured when the lambda is made, so later calls still change that town.
    // "none" means that there is no number field.
    const auto amountAfterMidnight = [&, town = get<TownModel>().get_activeTownId()](int silver) {
        inWorld([&](practice::World& world) { (*world.find("towns", town))["hidden_iron"] = silver; });
        game().inTurn([&] { get<LocalMidnightSignal>().dispatch(); });
        rest();
        const auto* const amount = find<NumberField>();
        return amount ? amount->get_text() : "none";
    };
    // The choice of 1200 stays while the cave holds enough, is cut to 1100, and is lost at 999,
    // where no spy can go. With 5200 again the field therefore starts afresh at half, 2600.
    EXPECT_EQ(amountAfterMidnight(5200), "1200");
    EXPECT_EQ(amountAfterMidnight(1100), "1100");
    EXPECT_EQ(amountAfterMidnight(999), "none");
    EXPECT_EQ(amountAfterMidnight(5200), "2600");
    // The second town has 3000, so its own half is offered and nothing of the first town's choice.
    play("town 1\n rest");
    EXPECT_EQ(find<NumberField>()->get_text(), "1500");
}

TEST_F(QuieterMeans, TheLateSilverOfAnEarlierTownIsNotShown) {
    enter(R"({"towns": [{"hidden_iron": 1000}, {"hidden_iron": 77}]})");
    openTab("spy", NEIGHBOUR);
    see("Travel time");
    EXPECT_TRUE(isEnabled("Spy"));
    // Both changes come before the first delayed answer, so the one about the town with 77 silver
    // arrives when the first town is active again.
    play("fault delay 2000 ApiTownInfo.getEspionage\n town 1\n town 0");
    // Looks every tenth of a second for 3 seconds, longer than the delay, so even a short flash of
    // the wrong hint is caught.
    for (int step = 0; step < 30; ++step) {
        pass(0.1);
        EXPECT_FALSE(shows("You need at least"));
    }
    EXPECT_FALSE(find<LoadingCircle>());
    // Shows that the hint does appear for this town, so its absence above means something.
    play("town 1");
    see("You need at least");
}

TEST_F(QuieterMeans, TheEndButtonsChooseTheSilverAndARefusedSpyIsSilent) {
    enter(R"({"towns": [{"buildings": {"hide": 2}, "hidden_iron": 1500}]})");
    openTab("spy", NEIGHBOUR);
    tap(&viewOf<Button>("1"));
    EXPECT_EQ(find<NumberField>()->get_text(), "1");
    tap(&viewOf<Button>("1500"));
    EXPECT_EQ(find<NumberField>()->get_text(), "1500");

    const int home = get<TownModel>().get_activeTownId();
    // Takes one coin away without telling the client: the page still offers 1500, and only the
    // server can refuse.
    inWorld([&](practice::World& world) { (*world.find("towns", home))["hidden_iron"] = 1499; });
    tap("Spy");
    see("There is not enough silver in the cave.");
    EXPECT_THAT(play("sounds"), Not(HasSubstr("020001")));
}

TEST_F(QuieterMeans, WhatIsChosenStaysWhileThePlayerLooksElsewhereButNotOnceTheWindowWasClosed) {
    enter(R"({"towns": [{"buildings": {"market": 2}, "resources": {"wood": 700}, "units": {"sword": 30},
                         "hidden_iron": 5200}]})");
    // Chooses 12 swords, 60 wood and 1200 silver, one on each tab. Each tab has to keep its own
    // amount while the others and the gold shop are visited.
    openTab("support", NEIGHBOUR);
    tap(find<AmountSelection>());
    rest();
    enterNumber("12");
    tap("Trade");
    rest();
    tapTile("Wood");
    enterNumber("60");
    tap("Espionage");
    rest();
    enterNumber("1200");
    get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
    rest();
    back();
    EXPECT_EQ(find<NumberField>()->get_text(), "1200");
    tap("Trade");
    rest();
    EXPECT_EQ(viewOf<AmountSelection>("Wood").get_value(), 60);
    tap("Support");
    rest();
    EXPECT_EQ(find<AmountSelection>()->get_value(), 12);
    get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
    openTab("support", NEIGHBOUR + 1);
    EXPECT_EQ(find<AmountSelection>()->get_value(), 0) << "the troops were chosen for another town";

    // Closing the window ends the choice, while covering it with another screen does not.
    get<NavigationSignal>().to(ViewStates::CLOSE_ALL_OVERLAYS);
    rest();
    openTab("support", NEIGHBOUR);
    EXPECT_EQ(find<AmountSelection>()->get_value(), 0);
}

TEST_F(QuieterMeans, WhatMayHaveBeenSentIsNotChosenOnceMore) {
    enter(R"({"towns": [{"units": {"sword": 30}}]})");
    openTab("support", NEIGHBOUR);
    tap(find<AmountSelection>());
    rest();
    enterNumber("12");
    key("return");
    // The units leave although the answer is lost: of the 30 swords 18 remain. The client cannot
    // know this yet, so its old choice of 12 must not be offered again.
    play("rest\n fault cut ApiTownInfo.sendUnits\n tap #action\n until \"Retry\"\n rest\n fault cut\n tap \"Cancel\"");
    play("until \"Retry\"\n rest\n fault cut\n fault cut\n fault cut\n tap \"Cancel\"\n rest");
    get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
    // Ends the faults and gives the client time to read the true stock while the gold shop covers
    // the page.
    play("wait 2\n fault none\n wait 60");
    back();
    see("18");
    EXPECT_EQ(find<AmountSelection>()->get_value(), 0);
}

// Goods

TEST_F(QuieterMeans, GoodsThatArriveWhileTheTabIsOpenCanBeSentOn) {
    // The 300 stone arrive 30 seconds after the start and join the 50 in stock. The check allows 5
    // more or less than 350, as the town may produce a little meanwhile.
    enter(R"({"towns": [{"buildings": {"market": 4, "storage": 10}, "resources": {"stone": 50}}, {}],
              "records": {"trades": [{"origin_town": 1, "destination_town": 0, "arrival_in": 30, "stone": 300}]}})");
    openTab("sendResources", NEIGHBOUR);
    see("0/1600");
    pass(40);
    rest();
    tapTile("Stone");
    EXPECT_NEAR(viewOf<AmountSelection>("Stone").get_value(), 350, 5);

    // Tab goes from stone to silver and on to wood, and shift+tab twice leads back to stone. There
    // 300 replaces the earlier 200, so coming back selects the old number.
    play("type 200\n key tab\n type 40\n key tab\n key shift+tab\n key shift+tab\n type 300\n rest");
    EXPECT_EQ(viewOf<AmountSelection>("Stone").get_value(), 300);
    EXPECT_EQ(viewOf<AmountSelection>("Silver").get_value(), 40);
    EXPECT_EQ(viewOf<AmountSelection>("Wood").get_value(), 0) << "the focus has only passed this field";
}

TEST_F(QuieterMeans, MerchantsThatComeBackCanTakeMoreAndThePlayerGoesOnTyping) {
    enter(R"({"towns": [{"buildings": {"market": 2, "storage": 10}, "resources": {"wood": 2000, "iron": 2000}}, {}],
              "records": {"trades": [{"origin_town": 0, "destination_town": 1, "arrival_in": 30, "stone": 700}]}})");
    openTab("sendResources", NEIGHBOUR);
    see("700/800");
    tapTile("Wood");
    enterNumber("60");
    tapTile("Silver");
    enterNumber("2");
    // The merchants come back in the middle of typing. The "50" below has to continue the "2" to
    // 250, so the field must keep both its text and its focus.
    pass(35);
    see("0/800");
    type("50");
    EXPECT_EQ(viewOf<AmountSelection>("Silver").get_value(), 250);
    EXPECT_EQ(viewOf<AmountSelection>("Wood").get_value(), 60);
    // Of the 800 that the merchants can carry, 60 are taken by the wood, which leaves 740 for
    // silver.
    EXPECT_EQ(find<AmountFooter>()->get_maxAmount(), 740);
}

TEST_F(QuieterMeans, GoodsFillTheFreeCapacityAndArrive) {
    // The 300 stone take a place in the merchants' load for the whole test, as they need 90000
    // seconds to arrive.
    enter(R"({"towns": [{"buildings": {"market": 2}, "resources": {"wood": 700, "stone": 50, "iron": 300}},
                        {"buildings": {"storage": 10}, "resources": {"wood": 0, "stone": 0, "iron": 0}}],
              "records": {"trades": [{"origin_town": 0, "destination_town": 1, "arrival_in": 90000, "stone": 300}]}})");
    const int second = get<TownModel>().get_townList().at(1)->id;
    openTab("sendResources", second);
    see("300/800");
    play("wheel 320,600 -20\n rest");
    EXPECT_EQ(viewOf<TripleResourceBar>("/ 5587").getResourceBar("stone").get_offset(), 300) << "on their way";
    play("wheel 320,600 20\n rest");
    tapTile("Wood");
    // The merchants set the limit here and not the stock: 800 less the 300 on their way leaves 500
    // of the 700 wood.
    EXPECT_EQ(viewOf<AmountSelection>("Wood").get_value(), 500);
    enterNumber("400");
    tapTile("Silver");
    // With 400 wood chosen only 100 of the 300 silver still fit.
    EXPECT_EQ(find<AmountFooter>()->get_maxAmount(), 100);
    tap(find<AmountFooter>()->get_confirmButtonGuidanceRectangle().center());
    rest();

    takeCalls();
    tap("Send resources");
    see("800/800");
    rest();
    // Sending has to refresh the trading page exactly once; the record was emptied just before for
    // this count.
    EXPECT_THAT(takeCalls(), Contains("ApiTownInfo.getTrading").Times(1));
    EXPECT_EQ(viewOf<AmountSelection>("Wood").get_value(), 0);
    EXPECT_THAT(play("sounds"), HasSubstr("014009"));
    EXPECT_EQ(get<TownModel>().get_activeTown()->resources->get_iron(), 200);
    const auto trades = get<TradesModel>().getTradesForTown(second);
    ASSERT_EQ(trades.size(), 2);
    double way = 0;
    // The first trade is the one just sent, as the other one arrives much later. Its remaining way
    // is measured by the world's clock, by which the waiting below is done.
    inWorld([&](practice::World& world) { way = double(trades[0]->arrivalAtInSec - world.now()); });

    back();
    pass(way + 5);
    EXPECT_EQ(get<TradesModel>().getTradesForTown(second).size(), 1);
    play("town 1");
    // A margin of 20 leaves room for what the town produces during the voyage.
    EXPECT_NEAR(get<TownModel>().get_activeTown()->resources->get_wood(), 400, 20);
    EXPECT_NEAR(get<TownModel>().get_activeTown()->resources->get_iron(), 100, 20);
}

TEST_F(QuieterMeans, AnEmptyTownOfThePlayerShowsItsRoomForGoods) {
    enter(R"({"towns": [{"buildings": {"market": 2}},
                        {"buildings": {"storage": 10}, "resources": {"wood": 0, "stone": 0, "iron": 0}}]})");
    servers().add({.kind = practice::Fault::Lean});
    openTab("sendResources", get<TownModel>().get_townList().at(1)->id);
    play("wheel 320,600 -20\n rest");
    // The target holds none of the three goods, yet its bars still have to show the room of 5587.
    see("/ 5587");
}

TEST_F(QuieterMeans, GoodsNeedAMarketThatReachesTheTarget) {
    // Each town stands for one case: the first shares the target's island, the second has no
    // market, and the last two lie on another island, where level 5 is enough and level 4 is not.
    enter(R"({"towns": [{"buildings": {"market": 4}}, {}, {"buildings": {"market": 5}, "island_id": 2, "place": 6},
                        {"buildings": {"market": 4}, "island_id": 2, "place": 7}]})");
    openTab("sendResources", NEIGHBOUR);
    see("0/1600");
    play("wheel 320,600 -20\n rest");
    // The target belongs to someone else, so its stock stays hidden.
    EXPECT_FALSE(shows("Available resources"));
    play("wheel 320,600 20\n rest");
    tapTile("Stone");
    EXPECT_EQ(viewOf<AmountSelection>("Stone").get_value(), 500) << "all of the stock";

    play("town 1");
    see("You need a marketplace");
    rest();
    EXPECT_FALSE(isEnabled("Send resources"));
    EXPECT_FALSE(shows("Capacity"));
    play("town 3");
    see("You need a level 5 marketplace");
    play("town 2");
    see("0/2000");
    rest();
    // The 500 stone were chosen in the first town and must not be carried over to this one.
    EXPECT_EQ(viewOf<AmountSelection>("Stone").get_value(), 0);

    tap("Send resources");
    see("You have not chosen any resources.");
    rest();
    EXPECT_FALSE(find<LoadingCircle>());
}

TEST_F(QuieterMeans, ACutAnswerLeavesNoSpinnerAndSendsOnce) {
    enter(R"({"towns": [{"buildings": {"market": 1}}]})");
    openTab("sendResources", NEIGHBOUR);
    tapTile("Wood");
    tap(find<AmountFooter>()->get_confirmButtonGuidanceRectangle().center());
    play("rest\n fault cut ApiTownInfo.trade");
    tap("Send resources");
    pass(5);
    EXPECT_FALSE(find<LoadingCircle>());
    // Exactly one trade shows that the call was carried out in spite of the lost answer and that
    // it was not sent again.
    inWorld([&](practice::World& world) { EXPECT_EQ(world.table("trades").size(), 1); });
}

// Spells

TEST_F(QuieterMeans, ASpellIsCastFromTheHeaderWithExactlyItsFavor) {
    // The favor is exactly the price of the spell, so a single cast turns 50/50 into 50/0.
    enter(R"({"favor": {"zeus": 50}, "towns": [{"god": "zeus", "buildings": {"temple": 1, "farm": 5}}]})");
    // The button is kept to be compared with the one that shows "0" at the end: it has to be the
    // same object with a new number, not a replacement.
    const auto* const header = &viewOf<GodHeaderButton>("50");
    tap(header);
    see("50/50");
    see("Select spell");
    see("Population: 6");
    EXPECT_FALSE(isRed("50/50"));
    EXPECT_THAT(play("sounds"), HasSubstr("007020"));

    tap("Cast");
    see("50/0");
    see("To cast this divine power, you need 50 favor with Zeus.");
    EXPECT_TRUE(isRed("50/0"));
    EXPECT_FALSE(isEnabled("Cast"));
    inWorld([&](practice::World& world) {
        const int town = get<TownModel>().get_activeTownId();
        // The cast has put 2 riders into the town, which matches the population of 6 if a rider
        // takes 3.
        EXPECT_EQ(practice::whole(practice::garrison(world, *world.find("towns", town)), "rider"), 2);
    });
    EXPECT_FALSE(shows("#bolt")) << "no player strikes an own town";
    back();
    EXPECT_EQ(&viewOf<GodHeaderButton>("0"), header);
}

TEST_F(QuieterMeans, TheHeadersSpellIsForTheActiveTownThoughItCouldNotBeReadAtFirst) {
    // The two towns are alike, so only the riders at the end tell which of them the spell has
    // reached.
    enter(R"({"favor": {"zeus": 50}, "towns": [{"god": "zeus", "buildings": {"temple": 1, "farm": 5}},
                                               {"god": "zeus", "buildings": {"temple": 1, "farm": 5}}]})");
    play("town 0\n tap #GodHeaderButton\n rest\n fault cut ApiTownInfo.getCastablePowers\n town 1");
    // The first question is cancelled, so the page itself has to offer the second try, and still
    // for the town chosen last.
    play("until \"Retry\"\n tap \"Cancel\"\n rest\n tap \"Retry\"\n rest\n tap \"Cast\"\n until \"50/0\"");
    inWorld([town = get<TownModel>().get_activeTownId()](practice::World& world) {
        EXPECT_EQ(practice::whole(practice::garrison(world, *world.find("towns", town)), "rider"), 2);
    });
}

TEST_F(QuieterMeans, WhoWaitsForFavorCanCastWhenItIsThere) {
    enter(R"({"favor": {"zeus": 49}, "towns": [{"god": "zeus", "buildings": {"temple": 20, "farm": 5}}]})");
    tap(&viewOf<GodHeaderButton>("49"));
    see("50/49");
    // Stops at the first minute in which the button works, so the favor has not yet grown beyond
    // 50. The limit of 30 keeps a failing test from running on.
    for (int minute = 0; minute < 30 && !isEnabled("Cast"); ++minute) pass(60);
    see("50/50");
    tap("Cast");
    see("50/0");
}

TEST_F(QuieterMeans, AGodWithNothingForAForeignTownLeavesNoBlankPage) {
    enter(R"({"towns": [{"god": "athena", "buildings": {"temple": 1}}]})");
    openTab("castSpell", NEIGHBOUR);
    see("None of your spells can be cast on this city.");
    EXPECT_FALSE(shows("Temple"));
}

TEST_F(QuieterMeans, AForeignTownIsOfferedOnlyWhatMayHitIt) {
    // Zeus has 199 favor where 200 are needed, so the spell is shown but cannot be cast.
    enter(R"({"favor": {"zeus": 199, "hera": 500},
              "towns": [{"god": "zeus", "buildings": {"temple": 1}}, {"god": "hera", "buildings": {"temple": 1}}]})");
    openTab("castSpell", NEIGHBOUR);
    see("200/199");
    EXPECT_FALSE(isEnabled("Cast"));
    EXPECT_THAT(play("tree"),
                testing::AllOf(HasSubstr("bolt"), Not(HasSubstr("wedding")), Not(HasSubstr("fair_wind"))));
}

TEST_F(QuieterMeans, FuryIsPartOfThePriceAndAPassiveSpellHasNoButton) {
    enter(R"({"favor": {"ares": 400}, "towns": [{"god": "ares", "buildings": {"temple": 1, "farm": 5}}]})");
    tap("#GodHeaderButton");
    see("60/400");
    EXPECT_FALSE(shows("of current fury"));
    play("rest\n tap #ares_army\n rest");
    EXPECT_THAT(texts(), Contains("25% of current fury"));
    play("tap #ares_sacrifice\n rest");
    tap("Cast");
    // The sacrifice takes 60 of the 400 favor and raises the fury.
    see("60/340");
    seeNo("The spell has been cast.");
    play("rest\n tap #ares_army");
    // The amount in brackets appears only now that there is fury to take it from: 25 is a quarter
    // of about 100.
    see("25% of current fury (25 fury)");
    play("tap #bloodlust\n rest");
    EXPECT_THAT(texts(), Not(Contains("Cast")));
}

TEST_F(QuieterMeans, TheSpellInTheMiddleIsCastAlsoWhileTheShelfGlides) {
    enter(R"({"favor": {"hera": 400}, "towns": [{"god": "hera", "buildings": {"temple": 1}}]})");
    tap("#GodHeaderButton");
    see("30/400");
    // Notes where the button is while the shelf is still at rest, so that the touch below need not
    // look for it during the movement.
    const Point cast = script().player.placeOfText("Cast");
    std::vector<Point> way;
    for (int x = 400; x > 330; x -= 6) way.emplace_back(x, 300);
    script().player.dragAlong(way, true);
    // The finger has been lifted and the shelf is still gliding when the button is touched.
    pass(0.7);
    takeCalls();
    script().player.touch({cast}, 0.05);
    EXPECT_THAT(play("calls"), HasSubstr("happiness"));
}

TEST_F(QuieterMeans, TheHintAndTheTargetFollowTheActiveTown) {
    enter(R"({"favor": {"hera": 100},
              "towns": [{"god": "hera", "buildings": {"temple": 1}}, {"buildings": {"temple": 1, "storage": 9}}, {}]})");
    tap("#GodHeaderButton");
    see("30/100");
    // This town has no temple, but the first one worships Hera, so its spells are still offered
    // here.
    play("town 2");
    see("You need to build a temple in this city to worship a god.");
    see("Spells from other cities");
    play("town 1");
    see("You are not worshiping a god in this city yet.");
    rest();
    tap("Cast");
    see("30/70");
    // The wood goes to the active town, although the god whose favor pays is worshiped in another
    // one.
    EXPECT_EQ(get<TownModel>().get_activeTown()->resources->get_wood(), 800);
}

TEST_F(QuieterMeans, WithoutAGodTheWayLeadsToTheTemple) {
    enter(R"({"towns": [{}, {"buildings": {"temple": 1}}]})");
    tap("#GodHeaderButton");
    see("to worship a god and be able to cast spells.");
    // No town worships a god yet, so there are no other cities whose spells could be offered.
    EXPECT_FALSE(shows("Spells from other cities"));
    EXPECT_THAT(texts(), Not(Contains("Cast")));
    rest();
    tap("Build");
    pass(2);
    EXPECT_THAT(play("tree"), HasSubstr("BuildingConstructionScreen"));

    play("back\n rest\n town 1\n rest\n tap #GodHeaderButton");
    see("You need to select a god before you can cast a spell.");
    rest();
    tap("Temple");
    see("Artifacts");
}

TEST_F(QuieterMeans, TheShelfWaitsForATownSpellAndThePriceIsTheNewestLists) {
    enter(R"({"towns": [{"god": "hera", "buildings": {"temple": 1}}]})");
    openTab("castSpell", NEIGHBOUR);
    // Puts a list of powers in directly, without asking the server. It names favor for Zeus only,
    // which matters for the powers of other gods.
    const auto offer = [&](const std::string& powers) {
        const auto list = make<AvailablePowerData>();
        list->parseData(JsonValue::parse(R"({"favors": {"zeus": 90}, "available_powers": [)" + powers + "]}"),
                        get<GodsModel>());
        get<PowerSignalMap>().dispatch(PowerSignalMap::ON_POWERS_LOADED, list);
        rest();
    };
    offer(R"({"id": "fair_wind"})");
    // A list without any spell for a town must not bring up the button.
    EXPECT_THAT(texts(), Not(Contains("Cast")));
    offer(R"({"id": "earthquake", "favor": 5})");
    EXPECT_TRUE(isRed("5/0")) << "the answer tells no favor of this power's god";
    offer(R"({"id": "bolt", "favor": 1}, {"id": "earthquake", "favor": 0})");
    // The newest list lowers the price from 5 to 0, so the spell can be cast even without favor.
    see("0/0");
    EXPECT_TRUE(isEnabled("Cast"));
    EXPECT_THAT(play("tree"), Not(HasSubstr("bolt")));
}

TEST_F(QuieterMeans, ATabThatIsLeftBeforeItsAnswerLeavesNoSpinner) {
    enter();
    for (const auto& [tab, call] :
         {std::pair{"sendResources", "getTrading"}, {"spy", "getEspionage"}, {"castSpell", "getCastablePowers"}}) {
        play(std::string("fault delay 4000 ApiTownInfo.") + call);
        // Written out here because openTab() would rest before the spinner can be looked at.
        const auto way = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, tab);
        way->deeplinkData = make<TargetElementVO>(NEIGHBOUR);
        get<NavigationSignal>().dispatch(way);
        pass(2);
        EXPECT_TRUE(find<LoadingCircle>()) << tab;
        get<NavigationSignal>().to(ViewStates::CLOSE_ALL_OVERLAYS);
        // Together with the 2 seconds before, 6 have passed, so the answer delayed by 4 arrives
        // after the window was closed.
        pass(4);
        EXPECT_FALSE(find<LoadingCircle>()) << tab;
    }
}

TEST_F(QuieterMeans, TheListOfPowersIsSortedPricedAndWithoutStrangers) {
    enter(R"({"fury": 25, "towns": [{"god": "ares"}]})");
    AvailablePowerData offer;
    offer.parseData(JsonValue::parse(R"({"favors": {"ares": 7.9}, "available_powers": [
        {"id": "bloodlust", "passive": true, "is_upgradable": true, "fury_percentage_cost": 10, "god_id": "ares"},
        {"id": "no_such_power"}, {"id": "bolt", "favor": 3, "fury_percentage_cost": 10, "god_id": "zeus"}]})"),
                    get<GodsModel>());
    // Stops the test before the two entries are read if the unknown power was not dropped.
    ASSERT_EQ(offer.get_availablePowerAmount(), 2);
    EXPECT_EQ(offer.powers[0]->favor, 3);
    EXPECT_FALSE(offer.powers[0]->get_configuration());
    // Only the power that is marked as upgradable gets a configuration with a level.
    EXPECT_TRUE(offer.powers[1]->get_configuration().has("level"));
    // A tenth of 25 fury is 2.5, which becomes 3. The bolt has the same percentage in the answer
    // but costs no fury, as it belongs to Zeus.
    EXPECT_EQ(offer.furyDataMap.at("bloodlust").cost, 3);
    EXPECT_EQ(offer.furyDataMap.at("bolt").cost, 0);
    // Favor is cut to whole numbers, so 7.9 counts as 7 and cannot pay a price of 8.
    EXPECT_EQ(offer.favorMap.getFavorForGod("ares"), 7);
}

}  // namespace
}  // namespace korvadia
