/*
 * Plays recruiting through the screens as a player would, with practice servers behind them whose
 * world and faults the tests set. Most tests enter a world given as JSON or by name, open a
 * screen, tap and type, and then check texts, models or the log of server calls. A count of calls
 * covers what came since the log was last taken, so the tests empty it just before the step they
 * measure. The tests with refused, late or lost answers check that gold and orders are not spent
 * twice. The hero, voyage and favor tests give fixed inputs to UnitsHelper instead.
 */
#include "UnitsFixture.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/academy/BuildingAcademyModel.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/gods/DataPowers.h"
#include "models/gods/GodsModel.h"
#include "models/gods/Power.h"
#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/StaticHeroData.h"
#include "models/premium/PremiumModel.h"
#include "models/units/DataUnits.h"
#include "models/units/RecruitmentModels.h"
#include "models/units/UnitOrderModel.h"
#include "server/time/HeartbeatModel.h"
#include "ui/choices/NumberField.h"
#include "ui/lists/BaseList.h"
#include "widgets/orders/OrderRow.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

class Recruiting : public InABuilding {};

// Wood sets the limit of 21 swordsmen. Each costs 50 wood, 40 stone and 30 iron, so 1060 wood pays
// for 21 with 10 left over, while 3000 stone would pay for 75 and 3000 iron for 100. The 77
// swordsmen in the second town and the bare third town matter to the test of late lists.
constexpr const char* MEANS_FOR_21 = R"({"gold": 500, "towns": [
    {"buildings": {"barracks": 4, "docks": 1, "storage": 15, "farm": 20}, "resources": {"wood": 1060, "stone": 3000, "iron": 3000}},
    {"buildings": {"barracks": 1}, "units": {"sword": 77}}, {}]})";

TEST_F(Recruiting, APlayerTrainsTenSeesThreeArriveAndCancelsTheRest) {
    enter(MEANS_FOR_21);
    const int before = atHome("sword");
    open("BarracksUnitsScreen");
    see("+ 21 Max.");
    tap("#sword");
    rest();
    // The preset is half of the maximum, rounded up: 21 / 2 gives 11.
    EXPECT_EQ(find<NumberField>()->get_text(), "11");
    tap(find<NumberField>());
    // A number above the maximum is cut down to it during typing, before any return key.
    type("99");
    EXPECT_EQ(find<NumberField>()->get_text(), "21");
    key("control+a");
    type("10");
    key("control+a");
    key("backspace");
    key("return");
    EXPECT_EQ(find<NumberField>()->get_text(), "10") << "the field was left empty";
    seeExactly({"500", "400", "300", "10"});
    tap("Train");
    seeNo("Unit details");
    rest();
    EXPECT_FALSE(isKeptWaiting());

    open("BarracksUnitsScreen");
    tap("#sword");
    rest();
    tap(find<NumberField>());
    type("2");
    // One swordsman takes 75 seconds here, so 235 seconds bring the third but not the fourth. The
    // unconfirmed 2 and the focus must survive the refreshes that these arrivals cause.
    pass(3 * 75 + 10);
    EXPECT_EQ(find<NumberField>()->get_text(), "2");
    EXPECT_TRUE(find<NumberField>()->hasFocus());
    EXPECT_EQ(get<UnitsGroundModel>().get_units().at(0)->count, before + 3);

    key("return");
    tapBackArrow();
    tap("Recruitments");
    seeExactly({"7"});
    tap("#OrderRow.cancel");
    // Half of the price comes back for the seven still to be trained: 7 * 50 / 2 = 175 wood, 7 *
    // 40 / 2 = 140 stone and 7 * 30 / 2 = 105 iron.
    seeExactly({"175", "140", "105"});
    // Copied before the refund, because stocks() hands out the live object and not a snapshot.
    const int wood = stocks().get_wood();
    tap("OK");
    see("No recruitment in progress");
    EXPECT_NEAR(stocks().get_wood(), wood + 175, 1);
    EXPECT_FALSE(isKeptWaiting());
}

TEST_F(Recruiting, AnAmountIsThereAgainAfterALookElsewhere) {
    enter("two-towns");
    // Opens the page of a unit and reads the amount it proposes. The row of that unit must be on
    // the screen.
    const auto amountOf = [&](const char* unit) {
        tap(std::string("#") + unit);
        rest();
        return find<NumberField>()->get_text();
    };
    open("BarracksUnitsScreen");
    const std::string preset = amountOf("sword");
    // If the preset were 1 as well, the later checks could not tell a kept choice from a fresh
    // page.
    EXPECT_NE(preset, "1");
    tap(find<NumberField>());
    type("1");
    key("return");
    tapBackArrow();
    tap("Recruitments");
    tap("Units");
    rest();
    amountOf("slinger");
    tap(find<NumberField>());
    type("2");
    key("return");
    get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
    rest();
    back();
    EXPECT_EQ(amountOf("sword"), "1");
    tapBackArrow();
    EXPECT_EQ(amountOf("slinger"), "2");
    play("town 1\n rest");
    EXPECT_NE(amountOf("sword"), "1") << "a choice holds for one town";
    play("town 0\n rest");
    // Returning to the first town does not revive the 1, so it is the change of town that drops
    // the choices.
    EXPECT_EQ(amountOf("sword"), preset);
}

TEST_F(Recruiting, TheMaximumGrowsWithTheStocks) {
    enter(R"({"towns": [{"buildings": {"barracks": 1, "storage": 15, "farm": 5, "lumber": 30},
                         "resources": {"wood": 45, "stone": 2000, "iron": 2000}}]})");
    open("BarracksUnitsScreen");
    see("Insufficient resources");
    takeCalls();
    // The 45 wood at the start is 5 short of one swordsman. Once 110 is reached, two can be paid
    // for (110 / 50 = 2). The limit of 60 rounds turns a standstill of the stocks into a failed
    // check instead of an endless loop.
    for (int minute = 0; minute < 60 && stocks().get_wood() < 110; ++minute) pass(60);
    see("+ 2 Max.");
    // The log was emptied before the wait, so this bounds the requests made while the wood was
    // growing.
    EXPECT_LE(timesCalled("ApiUnitOrders.getData"), 4);
}

TEST_F(Recruiting, PricesFollowTheSpellsOnTheTownAndItsResearches) {
    enter(R"({"towns": [{"buildings": {"barracks": 1, "storage": 25, "farm": 20},
                         "resources": {"wood": 9000, "stone": 9000, "iron": 9000}}],
              "records": {"research_orders": [
                  {"town": 0, "research_type": "archer", "created_in": 0, "to_be_completed_in": 200}]}})");
    open("BarracksUnitsScreen");
    see("Research: Archer");
    tap("#sword");
    rest();
    tap(find<NumberField>());
    type("10");
    key("return");
    seeExactly({"500", "400", "300"});
    takeCalls();
    // The spell takes a tenth off, as from 500 to 450 wood, and causes one new request. When its
    // 60 seconds are over, the old prices return with one more request, and the chosen 10 stays in
    // the field.
    castOnActiveTown("spartan_training", 60);
    EXPECT_EQ(timesCalled("ApiUnitOrders.getData"), 1);
    seeExactly({"450", "360", "270"});
    pass(62);
    seeExactly({"500", "400", "300"});
    EXPECT_EQ(timesCalled("ApiUnitOrders.getData"), 1);
    EXPECT_EQ(find<NumberField>()->get_text(), "10");
    tapBackArrow();
    // Together with the 62 seconds above this makes 202, just past the 200 that the research
    // needs.
    pass(140);
    seeNo("Research: Archer");
}

TEST_F(Recruiting, ListAndPageGiveTheSameReason) {
    // The resources are plentiful and 400 swordsmen crowd a small farm, so population is the one
    // reason that either screen may give.
    enter(R"({"towns": [{"buildings": {"barracks": 1, "storage": 25, "farm": 1}, "units": {"sword": 400},
                         "resources": {"wood": 9000, "stone": 9000, "iron": 9000}}]})");
    open("BarracksUnitsScreen");
    see("Not enough free population.");
    tap("#sword");
    rest();
    see("Not enough free population.");
    seeNo("Insufficient resources");
}

TEST_F(Recruiting, AMaximumThatThePeopleSetIsNotAskedFor) {
    enter(R"({"towns": [{"buildings": {"barracks": 1, "storage": 25, "farm": 3},
                         "resources": {"wood": 9000, "stone": 9000, "iron": 9000}}]})");
    open("BarracksUnitsScreen");
    // Stocks of 9000 would pay for 180 swordsmen, so the free population is the lower limit here
    // and is the maximum itself.
    see("+ " + std::to_string(stocks().population) + " Max.");
    pass(20);
    // The log is not emptied before this, so the one call is the loading of the list, and the
    // growing stocks added none in 20 seconds.
    EXPECT_EQ(timesCalled("ApiUnitOrders.getData"), 1);
}

TEST_F(Recruiting, AGrowingMaximumDisturbsNeitherATouchNorTyping) {
    enter(R"({"any_world": {"speed": 100}, "newcomer": {"towns": [
        {"buildings": {"barracks": 1, "storage": 25, "farm": 30, "lumber": 12, "stoner": 12, "ironer": 12},
         "resources": {"wood": 400, "stone": 400, "iron": 400}}]}})");
    open("BarracksUnitsScreen");
    const Point row = script().player.placeOfName("sword");
    takeCalls();
    // The finger stays down long enough for the list to be requested anew beneath it. The details
    // must still open on release, so a refresh may not replace the touched row in a way that loses
    // the tap.
    script().player.touch({row}, 30);
    EXPECT_GT(timesCalled("ApiUnitOrders.getData"), 0);
    see("Unit details");

    rest();
    tap(find<NumberField>());
    key("backspace");
    // The comma makes both calls the loop body: each digit comes after a wait of 30 seconds, so
    // refreshes fall between the keystrokes. A refresh that rewrote the field would spoil the 12.
    for (const char* digit : {"1", "2"}) pass(30), type(digit);
    EXPECT_GT(timesCalled("ApiUnitOrders.getData"), 1);
    EXPECT_EQ(find<NumberField>()->get_text(), "12");
}

TEST_F(Recruiting, AFinishedUnitLeavesTheListWhereItIs) {
    enter("grown");
    open("BarracksUnitsScreen");
    // A position other than the top is needed, since a list that was rebuilt would be likely to
    // start at 0 again.
    find<BaseList>()->set_verticalScrollPosition(300);
    takeCalls();
    pass(310);
    EXPECT_THAT(takeCalls(), testing::Contains("ApiUnitOrders.getData"));
    EXPECT_EQ(find<BaseList>()->get_verticalScrollPosition(), 300);
}

TEST_F(Recruiting, ARefusedPurchaseCostsNothingAndTheSecondWorks) {
    enter(MEANS_FOR_21);
    play("open HarbourUnitsScreen\n tap #big_transporter\n rest");
    tap("Train");
    rest();
    open("HarbourOrderQueueScreen");
    // Taps the button with the gold icon and confirms. The wait for the answer must be over at the
    // end, whether the purchase was refused or carried out.
    const auto buy = [&] {
        for (auto* button : all<Button>())
            if (button->hasStyle("ICON_GOLD")) tap(button);
        tap("OK");
        rest();
        EXPECT_FALSE(isKeptWaiting());
    };
    // The fault is used up by one call, so the second purchase goes through without any clearing.
    refuse("ApiUnitOrder.buyInstant");
    buy();
    EXPECT_EQ(gold(), 500);
    pass(10);
    buy();
    see("No recruitment in progress");
    EXPECT_LT(gold(), 500);
    EXPECT_EQ(get<UnitsNavalModel>().get_units().at(0)->count, 2);
}

// With instant_buy off the queue offers Halve, which the tests below tap. In the other worlds they
// look for the button with the gold icon.
constexpr const char* HALVING_WORLD =
    R"({"worlds": {"de1": {"instant_buy": false}}, "newcomer": {"gold": 500, "towns": [
    {"buildings": {"barracks": 4, "storage": 15, "farm": 20}, "resources": {"wood": 3000, "stone": 3000, "iron": 3000}}]}})";
// Types no amount, so the order has the preset size. Played twice, it leaves two orders in the
// queue.
constexpr const char* TRAIN_SWORDSMEN = "open BarracksUnitsScreen\n tap #sword\n rest\n tap \"Train\"\n rest";
constexpr const char* HALVE = "ApiUnitOrders.finishForGoldAndReturnOrders";

TEST_F(Recruiting, NoWayThroughHalvingLeavesThePlayerWaitingOrBlocksTheNext) {
    enter(HALVING_WORLD);
    play(TRAIN_SWORDSMEN);
    open("BarracksOrderQueueScreen");
    // Looks at the first order of the active town and measures against the server time. An empty
    // queue makes at(0) throw.
    const auto secondsLeft = [&] {
        const auto orders = get<UnitOrderModel>().getUnitOrdersForTown(get<TownModel>().get_activeTownId());
        return orders.at(0)->completedAtUTC - get<HeartbeatModel>().get_currentServertimeInSec();
    };
    const auto halve = [&](const std::string& answer) {
        tap("Halve");
        tap(answer);
        EXPECT_FALSE(isKeptWaiting());
    };
    halve("Cancel");
    refuse(HALVE);
    halve("OK");
    pass(10);
    EXPECT_EQ(gold(), 500);
    // Taken after the cancelled and the refused attempt, neither of which may have changed the
    // order or the gold.
    const int before = secondsLeft();

    servers().add({.kind = practice::Fault::Cut, .call = HALVE});  // the order is carried out, but its answer is lost
    halve("OK");
    // Declines the offer to retry. The screen is then opened again to show the order as the
    // servers have it.
    tap("Cancel");
    open("BarracksOrderQueueScreen");
    EXPECT_EQ(callsOfTwo(HALVE, "tap \"Halve\"\n tap \"OK\""), 1);
    // Two halvings took effect, the one with the lost answer and the one just made, so 800 seconds
    // would become 400 and then 200. The tolerance covers the time that runs meanwhile, more than
    // 20 seconds of it inside callsOfTwo.
    EXPECT_NEAR(secondsLeft(), before / 4, 30);
    // The halving whose answer was lost is paid for too, as it was carried out; the cancelled and
    // the refused one cost nothing.
    EXPECT_EQ(gold(), 500 - 2 * get<PremiumModel>().unitOrderBuildTimeReductionCost);
}

TEST_F(Recruiting, ATownThatIsBeingConqueredSendsNothing) {
    enter(HALVING_WORLD);
    play(TRAIN_SWORDSMEN);
    play("open BarracksUnitsScreen\n tap #sword");
    expectConquestStops("Train");
    back();  // back to the list
    back();
    // The screen is opened anew for each button, so the second check does not depend on what the
    // first left behind.
    for (const char* button : {"Halve", "#OrderRow.cancel"}) {
        open("BarracksOrderQueueScreen");
        expectConquestStops(button);
    }
}

TEST_F(Recruiting, ADoubleTapTrainsOnce) {
    enter(MEANS_FOR_21);
    play("open BarracksUnitsScreen\n tap #sword\n rest");
    // The place is noted while the button is there, because the later hit tests need it after the
    // page has gone.
    const Point train = script().player.placeOfText("Train");
    script().player.tapTwice(train);
    // A hit on the stage itself means that no view takes the touch. That holds during the change
    // of screens, so the second tap cannot reach what appears under the finger.
    EXPECT_EQ(stage().hitTest(train), &stage()) << "the town under the finger takes no tap yet";
    rest();
    EXPECT_NE(stage().hitTest(train), &stage());
    EXPECT_EQ(timesCalled("ApiUnitOrders.build"), 1);
}

TEST_F(Recruiting, ARetryAfterALostAnswerTrainsNothingAgain) {
    enter(MEANS_FOR_21);
    play("open BarracksUnitsScreen\n tap #sword\n fault cut ApiUnitOrders.build");
    play("tap \"Train\"\n until \"Retry\"\n tap \"Retry\"\n rest");
    EXPECT_FALSE(isKeptWaiting());
    // One build call in the log and one row in the queue show together that the retry did not
    // order again.
    EXPECT_EQ(timesCalled("ApiUnitOrders.build"), 1);
    open("BarracksOrderQueueScreen");
    EXPECT_THAT(all<OrderRow>(), testing::SizeIs(1));
}

TEST_F(Recruiting, ALateCancelTakesNoSecondOrderWithIt) {
    // The second order is there to be hit by mistake: once the first is cancelled, a repeated tap
    // could land on the row that remains.
    enter(HALVING_WORLD);
    play(TRAIN_SWORDSMEN);
    play(TRAIN_SWORDSMEN);
    open("BarracksOrderQueueScreen");
    EXPECT_EQ(callsOfTwo("ApiUnitOrders.cancelAndReturnOrders", "tap #OrderRow.cancel\n tap \"OK\""), 1);
}

TEST_F(Recruiting, ARetryOfACancelWhoseAnswerWasLostTakesNoSecondOrder) {
    enter(HALVING_WORLD);
    play(TRAIN_SWORDSMEN);
    play(TRAIN_SWORDSMEN);
    play("open BarracksOrderQueueScreen\n fault cut ApiUnitOrders.cancelAndReturnOrders");
    play("tap #OrderRow.cancel\n tap \"OK\"\n until \"Retry\"\n tap \"Retry\"");
    EXPECT_FALSE(isKeptWaiting());
    // Of two orders one is left. A retry that cancelled whatever stood first in the queue would
    // leave none.
    EXPECT_THAT(all<OrderRow>(), testing::SizeIs(1));
}

TEST_F(Recruiting, TheRetryOfAHalvingTakesNoGoldAgain) {
    enter(HALVING_WORLD);
    play(TRAIN_SWORDSMEN);
    open("BarracksOrderQueueScreen");
    servers().add({.kind = practice::Fault::Cut, .call = HALVE});
    play("tap \"Halve\"\n tap \"OK\"\n until \"Retry\"\n tap \"Retry\"");
    EXPECT_FALSE(isKeptWaiting());
    EXPECT_EQ(gold(), 500 - get<PremiumModel>().unitOrderBuildTimeReductionCost);
}

TEST_F(Recruiting, AnOrderThatIsBeingBoughtCannotBeBoughtAgain) {
    enter(MEANS_FOR_21);
    play(TRAIN_SWORDSMEN);
    open("BarracksOrderQueueScreen");
    const auto buttons = all<Button>();
    const auto price = std::ranges::find_if(buttons, [](auto* button) { return button->hasStyle("ICON_GOLD"); });
    // The iterator is dereferenced below, so the test has to stop here if no button was found.
    ASSERT_NE(price, buttons.end());
    delay("ApiUnitOrder.buyInstant");
    tap(*price);
    tap("OK");
    // One second lies well within the delay of 8 seconds, so the purchase is still unanswered when
    // the button is checked.
    pass(1);
    EXPECT_FALSE((*price)->get_isEnabled());
}

TEST_F(Recruiting, AHeroGrowsInAllButSpeedAndBooty) {
    StaticHeroData hero;
    hero.attack = 100, hero.speed = 7, hero.bootyCapacity = 8;
    hero.baseDefenseHack = 200, hero.baseDefensePierce = 300, hero.baseDefenseRanged = 400;
    // Each level adds a tenth to attack and defense, so level 2 turns 100 into 120 and level 3
    // into 130. The percentage is 0.1 + 2 * 0.01 = 12% at level 2. Speed 7 and booty 8 stay as
    // they are.
    hero.descriptionArgs = JsonValue::parse(R"({"1": {"value": 0.1, "level_mod": 0.01}})");
    HeroesMetaModelData meta;
    meta.maxLevel = 3;
    meta.experienceLimits = {{1, 0}, {2, 10}, {3, 20}};
    // Writes a row as "value>next", or as the bare value when there is no next level, so one
    // string checks order and numbers.
    const auto read = [](const UnitsHelper::Details& rows) {
        std::string all;
        for (const auto& row : rows) all += row.value + (row.nextLevelValue ? ">" + *row.nextLevelValue : "") + " ";
        return all;
    };
    PlayerHeroData own;
    own.level = 2;
    EXPECT_EQ(read(UnitsHelper::getDetailsForLevelingHero(hero, own, meta)),
              "120>130 7 8 240>260 360>390 480>520 12%>13% ");
    own.level = 3;
    // At the highest level the next value repeats the present one instead of running past the
    // limit.
    EXPECT_THAT(read(UnitsHelper::getDetailsForLevelingHero(hero, own, meta)), testing::StartsWith("130>130 "));
    EXPECT_EQ(read(UnitsHelper::getDetailsForMaxLevelHero(hero, meta)), "130 7 8 260 390 520 13% ");
}

TEST_F(Recruiting, ALateListOfAnotherTownIsDropped) {
    enter(MEANS_FOR_21);
    open("BarracksUnitsScreen");
    std::vector<int> told;
    get<UnitsApiSignalMap>().add(UnitsApiSignalMap::GET_DATA_COMPLETE_GROUND, this,
                                 [&](std::vector<Ref<AUnitVo>> units) { told.push_back(units.at(0)->count); });
    // Both changes happen in one turn, so the town at place 2 is left before its list can arrive.
    // Just the 77 swordsmen of the town at place 1 may be announced.
    game().inTurn([&] {
        for (const int place : {2, 1}) get<TownModel>().set_activeTown(get<TownModel>().get_townList()[place]);
    });
    rest();
    EXPECT_THAT(told, ElementsAre(77));
    play("town 2");
    see("Barracks (not available)");
}

TEST_F(Recruiting, AnAttackBlocksThePurchase) {
    enter("grown", R"({"records": {"feature_blocks": [{"town": 0, "feature_type": "instant_buy", "ends_in": 600}]}})");
    open("HarbourOrderQueueScreen");
    see("An attack is imminent.");
}

TEST_F(Recruiting, ACancelGivesBackHalfOfTheFavor) {
    enter(
        R"({"favor": {"zeus": 100}, "towns": [{"god": "zeus", "buildings": {"barracks": 1, "temple": 1, "farm": 10}}]})");
    open("BarracksUnitsScreen");
    // A position far beyond the content brings the end of the list into view, where the row must
    // be before it can be tapped.
    find<BaseList>()->set_verticalScrollPosition(1e4);
    play("rest\n tap #godsent");
    seeExactly({"60"});
    tap("Train");
    rest();
    play("open BarracksOrderQueueScreen\n tap #OrderRow.cancel");
    tap("OK");
    see("No recruitment in progress");
    // The order costs 60 of the 100 favor and the cancel returns 30: 100 - 60 + 30 = 70.
    EXPECT_EQ(get<GodsModel>().getFavorFor("zeus"), 70);
}

TEST_F(Recruiting, NoListOutlastsItsWorld) {
    enter("grown");
    // Each of the three screens fills one of the models that kept() looks at. Without the first
    // check, models that were empty from the start would pass the second.
    for (const char* screen : {"BarracksUnitsScreen", "AcademyScreen", "AgoraOutsideScreen"}) open(screen);
    const auto kept = [&] {
        return std::vector{!get<UnitsGroundModel>().get_units().empty(),
                           get<BuildingAcademyModel>().get_availableResearchPoints() > 0,
                           !get<BuildingAgoraModel>().get_outsideUnits().empty()};
    };
    EXPECT_THAT(kept(), testing::Each(true));
    play("logout");
    EXPECT_THAT(kept(), testing::Each(false));
}

TEST_F(Recruiting, SirensShortenAVoyage) {
    const auto siren = make<UnitNavalVo>();
    siren->id = "siren";
    // The expected values fit a fixed part of 900 at speed 1 and a gain of 2 percent per siren on
    // the rest: 900 + 60 / 1.2 = 950 for ten sirens. Sixty sirens merely double the pace, 900 +
    // 2700 / 2 = 2250. At speed 20 the fixed part works out at 60: 60 + 3540 / 1.2 = 3010.
    const struct {
        int base, sirens, speed, duration;
    } cases[]{{960, 10, 1, 950}, {3600, 60, 1, 2250}, {3600, 10, 20, 3010},
              {1000, 1, 1, 998}, {500, 1, 1, 900},    {500, 0, 1, 500}};
    for (const auto& [base, sirens, speed, duration] : cases) {
        siren->count = sirens;
        EXPECT_EQ(UnitsHelper::getTravelDuration(base, {siren}, speed, true), duration);
        // Without the last argument the sirens do not count and the base comes back unchanged.
        EXPECT_EQ(UnitsHelper::getTravelDuration(base, {siren}, speed), base);
    }
}

TEST_F(Recruiting, TemplesAndAHeroLowerTheFavor) {
    enter();
    std::vector<Ref<Power>> powers;
    for (const char* record : {R"({"configuration": {"percent": 10}})", R"({"configuration": {"percent": 5.5}})"})
        powers.push_back(
            DataPowers::getNewInstance("mythical_unit_favor_cost_boost_alliance", JsonValue::parse(record)));
    ASSERT_TRUE(powers[0]);
    const auto hero = make<PlayerHeroData>();
    hero->heroType = "anysia";
    hero->level = 3;
    // The two boosts add up to 15.5, which is reported as 15 without a hero. This hero at level 3
    // raises the result to 28.
    EXPECT_EQ(UnitsHelper::getFavorCostModifier(powers, hero.get()), 28);
    EXPECT_EQ(UnitsHelper::getFavorCostModifier(powers, nullptr), 15);
}

}  // namespace

}  // namespace korvadia
