/*
 * Plays the academy and the agora as a player would, against a practice server whose world the
 * test describes. A test enters a world by name or JSON, opens screens and taps by calls or by
 * short scripts in play(), and lets time pass in seconds. It then checks the texts, the gold or
 * the number of calls sent. Faults and changes to the world are put in place before the step that
 * should meet them. The last test feeds a battle result to its parser without any screen.
 */
#include "UnitsFixture.h"
#include "messages/ViewStates.h"
#include "models/agora/AgoraSignalMap.h"
#include "models/agora/Simulation.h"
#include "models/premium/PremiumModel.h"
#include "practice/Town.h"
#include "practice/World.h"
#include "practice/features/war/Troops.h"
#include "practice/servers/Faults.h"
#include "ui/choices/NumberField.h"
#include "ui/forms/FormCheck.h"

namespace korvadia {

namespace {

// Both add nothing to InABuilding; they give the two groups of tests their own names.
class Academy : public InABuilding {};
class Agora : public InABuilding {};

// The slinger is already researched, which leaves 16 of 20 research points. The archer takes 6
// more, hence the 10 / 20 in the first test.
constexpr const char* YOUNG_ACADEMY = R"({"newcomer": {"gold": 500, "towns": [
    {"buildings": {"academy": 5, "barracks": 4, "storage": 15}, "researches": {"slinger": true},
     "resources": {"wood": 2000, "stone": 2000, "iron": 2000}}]}, "worlds": {"de1": {"instant_buy": false}}})";

TEST_F(Academy, APlayerResearchesHalvesCelebratesAndResets) {
    enter(YOUNG_ACADEMY);
    open("BarracksUnitsScreen");
    see("Research: Archer");
    open("AcademyScreen");
    see("16 / 20");
    play("tap #archer\n rest");
    tap("Research");
    seeNo("Research costs:");
    open("AcademyScreen");
    seeAll({"10 / 20", "%"});
    tap("Research queue");
    seeAll({"Archer", "Halve"});
    open("AcademyResearchQueueOverlayScreen");
    seeAll({"Research (1)", "Archer"});
    // The price is read from the model because it serves twice: as the text of the button to tap
    // and as the amount that must be missing from the 500 gold.
    const std::string price = std::to_string(get<PremiumModel>().finishResearchOrderCost);
    tap(price);
    tap("OK");
    rest();
    EXPECT_EQ(gold(), 500 - std::stoi(price));
    // The order has been halved, so 610 seconds are enough to end it. The tests that leave it
    // whole let 1300 pass.
    pass(610);
    see("No research in progress");
    open("BarracksUnitsScreen");
    EXPECT_FALSE(shows("Research: Archer"));

    play("open AcademyScreen\n tap #archer");
    see("Insufficient culture points available.");
    // A reset costs a culture point and the player has none yet, so a party has to be held first.
    EXPECT_FALSE(isEnabled("Reset"));
    open("AgoraCultureScreen");
    tap("#organize.party");
    see("5h 59m");
    // The party would last almost six hours. Its end is moved to one second from now, and the two
    // seconds that follow bring the point.
    inWorld(
        [](practice::World& world) { world.table("celebrations").begin()->second["finished_at"] = world.now() + 1; });
    pass(2);
    play("open AcademyScreen\n tap #archer");
    see("You currently have 1 culture point.");
    rest();
    tap("Reset");
    tap("OK");
    seeNo("Reimbursement");
    open("AcademyScreen");
    // The reset returns the 6 points of the archer.
    see("16 / 20");
}

TEST_F(Academy, ShowsThatItWaitsForItsFirstAnswer) {
    enter(YOUNG_ACADEMY);
    // The answer takes 3 seconds and only one passes before the first look, so the page is caught
    // waiting. The see() after it lasts until the answer is there.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 3000, .call = "ApiMobileAcademy.getData"});
    get<NavigationSignal>().to(ViewStates::BUILDING_ACADEMY), pass(1);
    EXPECT_TRUE(isKeptWaiting());
    see("16 / 20");
    EXPECT_FALSE(isKeptWaiting());
}

TEST_F(Academy, OffersAnotherTryWhenItCouldNotBeRead) {
    enter("grown");
    // Set before the page opens, because opening it makes the call. The retry then succeeds.
    play("fault refuse ApiMobileAcademy.getData");
    open("AcademyScreen");
    see("This page could not be loaded.");
    shot("refused-academy");
    pass(5);
    tap("Retry");
    seeNo("This page could not be loaded.");
    see("Slinger");
}

TEST_F(Academy, ACancelGivesBackHalf) {
    enter(YOUNG_ACADEMY);
    play("open AcademyScreen\n tap #archer\n rest");
    tap("Research");
    seeNo("Research costs:");
    open("AcademyOrderQueueScreen");
    tap("#OrderRow.cancel");
    // Half of the price of 350, 150 and 250.
    seeExactly({"175", "75", "125"});
    tap("OK");
    see("No research in progress at the moment.");
    EXPECT_FALSE(isKeptWaiting());
}

TEST_F(Academy, WhoWaitsForTheWoodCanResearchWhenItIsThere) {
    // The wood is just short of the archer's 350, and the lumber mill makes up the missing 5 while
    // the page stays open.
    enter(R"({"towns": [{"buildings": {"academy": 5, "storage": 15, "lumber": 30},
                         "resources": {"wood": 345, "stone": 2000, "iron": 2000}}]})");
    play("open AcademyScreen\n tap #archer");
    see("Insufficient resources available.");
    EXPECT_FALSE(isEnabled("Research"));
    // Empties the record of calls, so that the count below covers only the 120 seconds of waiting.
    // One or two reads are allowed; a page that asked again at every tick would fail.
    takeCalls();
    pass(120);
    EXPECT_THAT(timesCalled("ApiMobileAcademy.getData"), testing::AnyOf(1, 2));
    EXPECT_FALSE(shows("Insufficient resources available."));
    tap("Research");
    seeNo("Research costs:");
}

TEST_F(Academy, WhoWaitsForRoomInTheQueueIsNoLongerToldThatItIsFull) {
    enter(R"({"towns": [{"buildings": {"academy": 12, "storage": 20},
                         "resources": {"wood": 5000, "stone": 5000, "iron": 5000}}]})");
    // Two orders fill the queue, so the third research finds no room.
    for (const std::string research : {"archer", "slinger"})
        play("open AcademyScreen\n tap #" + research + "\n rest\n tap \"Research\"\n gone \"Research costs:\"");
    play("open AcademyScreen\n tap #hoplite");
    see("The research queue is full.");
    // Goes on minute by minute until the first order has ended, for at most an hour. The
    // expectations after the loop fail if the button never came back.
    for (int minute = 0; minute < 60 && !isEnabled("Research"); ++minute) pass(60);
    EXPECT_TRUE(isEnabled("Research"));
    EXPECT_FALSE(shows("The research queue is full."));
}

TEST_F(Academy, NobodyIsAskedWhenAResearchEndsAndAnAnswerIsLost) {
    enter(YOUNG_ACADEMY);
    play("open AcademyScreen\n tap #archer\n rest\n tap \"Research\"\n gone \"Research costs:\"\n open AcademyScreen");
    // The fault is added once the page is loaded, so it hits the read that follows the end of the
    // research. The player did not ask for that read and must not be bothered with its failure.
    servers().add({.kind = practice::Fault::Cut, .call = "ApiMobileAcademy.getData"});
    pass(1300);
    EXPECT_FALSE(shows("Retry"));
}

TEST_F(Academy, ThePageOfAResearchFollowsItsEnd) {
    enter(YOUNG_ACADEMY);
    play("open AcademyScreen\n tap #archer\n rest\n tap \"Research\"\n gone \"Research costs:\"");
    play("open AcademyScreen\n tap #archer");
    // The page of the research itself stays open over the end of the order and has to change
    // without being opened again.
    see("Being researched");
    pass(1300);
    see("Reimbursement");
}

constexpr const char* RESEARCH = "ApiMobileAcademy.researchAndReturnData";

TEST_F(Academy, AResearchIsOrderedOnceAndNeitherARefusalNorALogoutBlocksIt) {
    enter(YOUNG_ACADEMY);
    play("open AcademyScreen\n tap #archer\n rest");
    // The first order is refused and its answer is late as well, so the player has logged out
    // before it comes. After the next login a plain refusal follows. Neither may leave the page
    // waiting or the button blocked, and then two quick taps must send one order.
    refuse(RESEARCH);
    delay(RESEARCH);
    tap("Research");
    play("logout\n wait 10");
    enter();
    play("open AcademyScreen\n tap #archer\n rest");
    refuse(RESEARCH);
    tap("Research");
    EXPECT_FALSE(isKeptWaiting());
    pass(10);
    EXPECT_EQ(callsOfTwo(RESEARCH, "tap \"Research\""), 1);
    EXPECT_FALSE(isKeptWaiting());
}

TEST_F(Academy, ATownThatIsBeingConqueredSendsNothing) {
    enter(YOUNG_ACADEMY);
    play("open AcademyScreen\n tap #archer");
    expectConquestStops("Research");
    // Now the research is really ordered, because the queue shows the two buttons of the loop only
    // when it holds an order.
    play("tap \"Research\"\n rest");
    for (const char* button : {"Halve", "#OrderRow.cancel"}) {
        open("AcademyOrderQueueScreen");
        expectConquestStops(button);
    }
}

TEST_F(Academy, WithTooLittleGoldTheShopIsOfferedAndNothingIsSent) {
    // The second argument changes the world of the first: 1 gold instead of 500.
    enter(YOUNG_ACADEMY, R"({"newcomer": {"gold": 1}})");
    play("open AcademyScreen\n tap #archer\n rest\n tap \"Research\"\n rest\n open AcademyOrderQueueScreen");
    // The second round shows that closing the shop leaves the button usable. The count after the
    // loop covers both rounds.
    for (int time = 0; time < 2; ++time) {
        tap("Halve");
        see("Replenish gold supply");
        back();
        EXPECT_FALSE(isKeptWaiting());
    }
    EXPECT_EQ(timesCalled("ApiMobileAcademy.finishForGoldAndReturnOrders"), 0);
}

TEST_F(Academy, TheDetailTellsWhatIsMissing) {
    // The hoplite lacks the academy level, the points and the resources all at once, and the page
    // must name all three instead of stopping at the first.
    enter(R"({"towns": [{"buildings": {"academy": 1}, "resources": {"wood": 10, "stone": 10, "iron": 10}}]})");
    play("open AcademyScreen\n tap #hoplite");
    seeAll({"Academy level 4 is required.", "Insufficient research points available.",
            "Insufficient resources available."});
    tapBackArrow();
    tap("#slinger");
    see("Insufficient resources available.");
    EXPECT_FALSE(isEnabled("Research"));
}

// Argos is town 0 and Pylos town 1. Pylos has 30 hoplites standing in Argos; Argos has 10
// swordsmen and 2 transporters in Pylos and 5 swordsmen at home. The tests below count with these
// numbers.
constexpr const char* TROOPS_ABROAD = R"({"newcomer": {"gold": 60, "towns": [
    {"name": "Argos", "buildings": {"academy": 5}, "researches": {"berth": true}, "units": {"sword": 5}}, {"name": "Pylos"}],
    "records": {"units": [{"home_town": 1, "current_town": 0, "hoplite": 30},
                          {"home_town": 0, "current_town": 1, "sword": 10, "small_transporter": 2}]}},
    "worlds": {"de1": {"casual_world": true}}})";

TEST_F(Agora, OneTapSendsAGuestHome) {
    enter(TROOPS_ABROAD);
    open("AgoraDefenseScreen");
    seeAll({"All troops", "Own troops", "Troops from Pylos"});
    tap("Send home");
    seeNo("Troops from Pylos");
    EXPECT_FALSE(shows("30"));
    // The troops of Argos in Pylos must still be there: only the guests of the open town were sent
    // away.
    play("town 1");
    see("Troops from Argos");
}

TEST_F(Agora, FollowsTroopsThatArriveWhileItIsOpen) {
    enter(TROOPS_ABROAD);
    // Home and goal are places in the list of towns. Seen from Argos, troops from Pylos arrive on
    // the defense page and its own troops in Pylos on the outside page.
    const struct {
        const char* page;
        int home, goal;
    } arrivals[] = {{"AgoraDefenseScreen", 1, 0}, {"AgoraOutsideScreen", 0, 1}};
    for (const auto& arrival : arrivals) {
        open(arrival.page);
        rest();
        const auto id = [&](int place) { return get<TownModel>().get_townList().at(place)->id; };
        // The world knows towns by id, so the places are translated first and the finished ids are
        // captured. 777 is a number that the starting troops do not contain.
        inWorld([home = id(arrival.home), goal = id(arrival.goal)](practice::World& world) {
            practice::station(world, home, goal, {{"archer", 777}});
        });
        // The troops arrive while the app is in the background, so the open page has to catch up.
        play("background\n wait 70\n foreground");
        see("777");
    }
}

TEST_F(Agora, FourSoldiersAreCalledHomeAtTheSecondTry) {
    enter(TROOPS_ABROAD);
    open("AgoraOutsideScreen");
    tap("Send home");
    rest();
    tap(all<FormCheck>().back());
    // With everything chosen, 10 soldiers stand against room for 32, which is 16 in each of the
    // two transporters. Leaving the page drops the choice, hence 0 / 0 when it opens again.
    see("10 / 32");
    back();
    tap("Send home");
    see("0 / 0");
    rest();
    tap(all<NumberField>().front());
    key("control+a");
    type("4");
    key("return");
    refuse("ApiUnits.sendBackPart");
    tap("Send home");
    pass(10);
    // The refusal must not lose the choice: 4 soldiers and no ship are still entered, so the
    // second tap can send them unchanged.
    see("4 / 0");
    tap("Send home");
    seeNo("Select all units");
    seeExactly({"6", "2"});
    // Of the 10 abroad 6 are left, but the 4 are still on their way and do not count at home.
    // After the hour they do: 5 + 4 = 9.
    EXPECT_EQ(atHome("sword"), 5);
    pass(3600);
    open("AgoraDefenseScreen");
    EXPECT_EQ(atHome("sword"), 9);
}

TEST_F(Agora, UnitsThatHaveLeftCannotBeSentHome) {
    enter(TROOPS_ABROAD);
    play("open AgoraOutsideScreen\n tap #sendHome\n rest");
    tap(all<NumberField>().front());
    play("key control+a\n type 8\n key return");
    // Takes soldiers away behind the player's back: 8 are chosen, but 6 remain. The group is found
    // by its transporters, which no other group has, and tellUnits() lets the game know of the
    // change.
    inWorld([](practice::World& world) {
        for (auto& [id, group] : world.table("units"))
            if (group.contains("small_transporter")) {
                group["sword"] = 6;
                practice::tellUnits(world, group);
            }
    });
    pass(70);
    see("6 / 0");  // as many of the chosen ones as are left
    tap("#send");
    seeNo("Select all units");
    // All 6 soldiers have left, so only the 2 transporters remain abroad.
    seeExactly({"2"});
}

TEST_F(Agora, ASecondTapOrdersNothingWhileTheFirstIsOnItsWay) {
    enter(TROOPS_ABROAD);
    play("open AgoraOutsideScreen\n tap #sendHome\n rest");
    tap(all<NumberField>().front());
    play("key control+a\n type 4\n key return");
    // The same script is run twice and one call may result. The celebration and the blessing below
    // have to keep the same rule.
    EXPECT_EQ(callsOfTwo("ApiUnits.sendBackPart", "tap \"Send home\""), 1);
    seeExactly({"6", "2"});
    open("AgoraCultureScreen");
    EXPECT_EQ(callsOfTwo("ApiBuildingPlace.startCelebrationExpressive", "tap #organize.games\n tap \"OK\""), 1);
    play("tap \"Blessing\"\n town 1");
    scrollDown();
    EXPECT_EQ(callsOfTwo("ApiCasualWorldsBlessedTown.setBlessedTown", "tap \"Change blessed city\""), 1);
}

TEST_F(Agora, AfterALostConnectionTroopsCanBeSentHomeAgain) {
    enter(TROOPS_ABROAD);
    // The second round fails if the lost connection of the first has left the button locked.
    for (int time = 0; time < 2; ++time) {
        play("open AgoraOutsideScreen\n tap #sendHome\n rest");
        tap(all<NumberField>().front());
        play("key control+a\n type 4\n key return");
        servers().add({.kind = practice::Fault::Cut, .call = "ApiUnits.sendBackPart"});
        takeCalls();
        tap("Send home");
        see("Retry");
        EXPECT_FALSE(isKeptWaiting());
        tap("Cancel");
        // The tap has made one call, and cancelling instead of retrying must not send another.
        EXPECT_EQ(timesCalled("ApiUnits.sendBackPart"), 1);
        back();
        open("AgoraCultureScreen");
    }
}

TEST_F(Agora, LateTroopsOfAnotherTownAreDropped) {
    enter(TROOPS_ABROAD);
    open("AgoraDefenseScreen");
    int told = 0;
    get<AgoraSignalMap>().add(AgoraSignalMap::DEFENSE_UNITS_LOADED, this, [&] { ++told; });
    // Both changes of town happen within one turn: away to Pylos and straight back to Argos. The
    // answer for Pylos is then out of date, so the listener may hear of loaded troops only once.
    game().inTurn([&] {
        for (const int place : {1, 0}) get<TownModel>().set_activeTown(get<TownModel>().get_townList()[place]);
    });
    EXPECT_FALSE(isKeptWaiting());
    EXPECT_EQ(told, 1);
    see("Troops from Pylos");
}

TEST_F(Agora, NobodyAndStrangersAreNotSentHome) {
    enter(TROOPS_ABROAD);
    open("AgoraOutsideScreen");
    tap("Send home");
    rest();
    // Nothing has been chosen yet, so this tap may only bring the message.
    tap("Send home");
    see("You have not chosen any units.");
    pass(10);
    inWorld([](practice::World& world) {
        for (auto& [id, group] : world.table("units"))
            if (group.contains("small_transporter")) {
                // The group gets another home in the world, but the game is not told. The page
                // still offers the units, and the refusal has to come from the server.
                group["home_town_id"] = 1;
                group["current_town_id"] = 2;
            }
    });
    tap(all<FormCheck>().back());
    tap("Send home");
    see("These troops do not obey you.");
}

TEST_F(Agora, TheGamesAskForTheirGoldAndThePlaysForATheater) {
    enter(TROOPS_ABROAD);
    open("AgoraCultureScreen");
    see("Culture level 2");
    tap("#organize.games");
    see("Olympic Games for 50 gold?");
    tap("OK");
    see("5h 59m");
    // The games cost 50 of the 60 gold.
    EXPECT_EQ(gold(), 10);
    play("town 1");
    // A celebration belongs to one town, so the time left in Argos must not show in Pylos, which
    // also lacks the buildings for the others.
    seeNo("5h 59m");
    scrollDown();
    see("You need the academy at level 10.");
    see("Requires the theater.");
}

TEST_F(Agora, AFestivalThatEndsBringsItsPoint) {
    // Nothing is ordered here: the festival is already running when the player enters.
    enter("grown");
    open("AgoraCultureScreen");
    see("0 / 3");
    pass(7300);
    see("1 / 3");
}

TEST_F(Agora, AndAcademyAreReadOnceHoweverMuchHasEnded) {
    // Orders end in both towns at the same moments: the researches after 60 seconds, the festivals
    // after 300. The first wait of 240 covers the researches and the second, which reaches past
    // 480, the festivals. Two endings at once must still cause a single read.
    enter("two-towns", R"({"records": {
        "research_orders": [{"town": 0, "research_type": "archer", "created_in": 0, "to_be_completed_in": 60},
                            {"town": 1, "research_type": "slinger", "created_in": 0, "to_be_completed_in": 60}],
        "celebrations": [{"town": 0, "celebration_type": "party", "finished_in": 300},
                         {"town": 1, "celebration_type": "party", "finished_in": 300}]}})");
    for (const auto& [page, call] : {std::pair{"AcademyScreen", "ApiMobileAcademy.getData"},
                                     {"AgoraCultureScreen", "ApiBuildingPlace.getCulture"}}) {
        open(page);
        rest();
        takeCalls();
        pass(240);
        EXPECT_EQ(timesCalled(call), 1) << page;
    }
}

TEST_F(Agora, AFestivalWaitsForItsPrice) {
    // The party costs 600 wood, so 5 are missing at first and the lumber mill delivers them within
    // the two minutes.
    enter(R"({"towns": [{"buildings": {"academy": 5, "storage": 15, "lumber": 30},
                         "resources": {"wood": 595, "stone": 2000, "iron": 2000}}]})");
    open("AgoraCultureScreen");
    EXPECT_FALSE(isEnabled("Organize"));
    pass(120);
    EXPECT_TRUE(isEnabled("Organize"));
    tap("#organize.party");
    see("5h 59m");
}

TEST_F(Agora, AFestivalCostsLessWhileASpellLiesOnTheTown) {
    enter("two-towns", R"({"towns": [{"buildings": {"academy": 5}}, {"buildings": {"academy": 5}}]})");
    open("AgoraCultureScreen");
    seeExactly({"600"});
    // The spell takes a tenth off the 600, for 60 seconds and in this town only. Pylos keeps the
    // full price, and Argos returns to it after 62 seconds.
    castOnActiveTown("charitable_festival", 60);
    seeExactly({"540"});
    play("town 1");
    seeExactly({"600"});
    play("town 0");
    seeExactly({"540"});
    pass(62);
    seeExactly({"600"});
}

TEST_F(Agora, AMovedBlessingIsLocked) {
    enter(TROOPS_ABROAD);
    open("AgoraCultureScreen");
    tap("Blessing");
    play("town 1");
    scrollDown();
    seeAll({"move the blessing away from Argos?", "wait 7 days"});
    tap("Change blessed city");
    // After the move the button is locked in Argos too, although the blessing now lies on the
    // other town: the wait holds for the player, not for one town.
    seeNo("Change blessed city");
    play("town 0");
    scrollDown();
    see("you can change the blessed city again.");
    EXPECT_FALSE(isEnabled("Change blessed city"));
}

TEST_F(Agora, ASimulationKnowsATotalLoss) {
    enter();
    Simulation fight;
    fight.parseResult(JsonValue::parse(
        R"({"att_losses": {"sword": 5, "archer": 0}, "att_survives": {"sword": 0}, "def_survives": {"rider": 1}})"));
    // The archer with 0 losses gets no entry, so only the 5 swordsmen are listed. None of them
    // survive, which makes the loss total whatever is left of the defense.
    ASSERT_EQ(fight.attackLosses.size(), 1u);
    EXPECT_EQ(fight.attackLosses[0]->total, 5);
    EXPECT_TRUE(fight.get_isAttackTotalLoss());
    // An empty result must clear the one before it, and a fight without losses is no total loss.
    fight.parseResult(JsonValue::object());
    EXPECT_FALSE(fight.get_isAttackTotalLoss());
}

}  // namespace

}  // namespace korvadia
