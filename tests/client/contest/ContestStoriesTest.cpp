/*
 * Plays whole stories of the contest through the client's screens and checks the outcome in the
 * practice server's world: gold, training points and the calls that arrived. The shared steps
 * bring the player to the athlete's page, fill in the question about units and confirm purchases.
 * Faults are set before the tap that sends the call, time moves by pass, and the record of calls
 * is emptied before a count so that earlier traffic does not blur it.
 */
#include "messages/LogoutSignals.h"
#include "practice/Town.h"
#include "screens/contest/KorvathlonScreen.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/choices/NumberField.h"
#include "ui/notices/LoadingCircle.h"

namespace korvadia {
namespace {

using practice::part;
using practice::Record;
using practice::whole;
using practice::World;

// Stories in the worlds of contest.json.
class ContestStory : public GameTest {
protected:
    // Enters the world without the welcome and the help. The parameters change the world's events and the athlete.
    void enterContest(const std::string& events, const std::string& athlete = "") {
        // Both parameters are pasted into the JSON as they are. The events follow an entry and
        // must begin with a comma, while the athlete's fields stand alone in their braces and must
        // not.
        enter("contest", R"({"worlds": {"de1": {"benefits": {"2": null)" + events +
                             R"(}, "players": {"1001": {"hints": {"korvathlon_tutorial_mobile": true}, "athlete": {)" +
                             athlete + "}}}}}}");
        tapIcon();
    }
    void tapIcon() {
        tap("#HappeningIconUi");
        see("your athlete is at level");
        rest();
    }
    // Leaves the question open with the number typed in, so the caller still has to tap Train or
    // Cancel. The field starts at 1, and control+a selects that so that typing replaces it. Each
    // unit is worth 2 points.
    void train(int people) {
        tap("#addUnits");
        see("Select units");
        EXPECT_TRUE(shows("don't come back"));
        EXPECT_EQ(find<NumberField>()->get_number(), 1);
        tap(find<NumberField>());
        key("control+a");
        type(std::to_string(people));
        see("Training points: " + std::to_string(2 * people));
    }
    void scrollDown() { play("rest\n throw 320,850 320,300\n rest"); }
    void scrollUp() { play("rest\n throw 320,400 320,900\n rest"); }
    // Waits until the question has gone, so that the next step does not meet it again.
    void confirm(const std::string& question) {
        see(question);
        tap("OK");
        seeNo(question);
        rest();
    }
    // Counting empties the record. A second count sees only later calls, and calls of other kinds
    // made before this one are lost to it.
    long calls(const std::string& call) {
        const auto all = takeCalls();
        return std::ranges::count(all, call);
    }
    // Returns a copy taken inside inWorld, so changes to it do not reach the server's world.
    Record player() {
        Record copy;
        inWorld([&](World& world) { copy = *world.find("players", 1001); });
        return copy;
    }
    std::int64_t gold() { return whole(player(), "gold"); }
};

TEST_F(ContestStory, AnAthleteTrainsLearnsAndWinsLaurels) {
    settings.poseAs("notch");
    enter("contest");
    see("The ball is in the air, Leonidas!");
    back();
    tap("#HappeningIconUi");
    see("How the contest works");
    rest();
    back();
    see("50 / 100");

    train(50);
    see("Duration: 00:25:00");
    tap("Train");
    // The last digit is left out, so anything from 00:24:50 to 00:24:59 will do and a few seconds
    // spent on the way do not matter.
    see("00:24:5");
    tap("Unlock slot 100");
    confirm("for 100 gold?");
    tap("Unlock slot 200");
    confirm("for 200 gold?");
    seeNo("Unlock slot");

    tap("Skills");
    see("You can spend 2 skill points.");
    tap("#spend.0");
    see("You can spend 1 skill point.");
    tap("#spend.1");
    see("You can spend 0 skill points.");
    see("your athlete is at level 2");
    checkPicture();

    tap("Contest");
    scrollDown();
    tap("#participate");
    see("145 points");
    see("250.5 points");
    see("14");
    tap("OK");
    see("Next free attempt in 00:59:5");
    tap("Compete 50");
    confirm("for 50 gold?");
    tap("OK");
    rest();
    EXPECT_EQ(gold(), 1000 - 100 - 200 - 50);
    // An hour brings the next free attempt. The calls are emptied afterwards, so that the count
    // below shows a doAttempt and not the bought one.
    pass(3600);
    seeNo("Next free attempt");
    takeCalls();
    tap("#participate");
    see("152 points");
    EXPECT_EQ(calls("ApiKorvathlonAthlete.doAttempt"), 1);
    tap("OK");
    rest();

    // Reads the points from the server's world, not from what the client shows.
    const auto points = [&] { return whole(player().at("athlete").as_object(), "training_points"); };
    const auto before = points();
    tap("Training");
    scrollDown();
    tap("Boost 100");
    confirm("for 100 gold?");
    see("The boost runs for:");
    scrollUp();
    train(50);
    tap("Train");
    see("00:24:5");
    pass(1500);
    // 50 units bring 100 points and the boost adds a fifth, which makes 120. The 1500 seconds are
    // the training's 25 minutes.
    EXPECT_EQ(points(), before + 120);
    // Together with the 1500 seconds before, this makes the full hour after which the boost is
    // gone.
    pass(2100);
    seeNo("The boost runs for:");
    see("Boost 100");
}

TEST_F(ContestStory, WhatATrainingHasBroughtCountsInEveryTab) {
    settings.poseAs("notch");
    // 290 points are 2 skill points with 90 over. 5 units add 10 and so complete the third, while
    // the Skills tab is already open.
    enterContest("", R"("training_points": 290)");
    train(5);
    tap("Train");
    see("00:02:2");
    tap("Skills");
    see("You can spend 2 skill points.");
    pass(155);
    see("You can spend 3 skill points.");

    // With the athlete's record withheld from the news, the client has to ask for it. The 100
    // points of 50 units lift 300 to 400, and exactly one read must be enough.
    servers().add({.kind = practice::Fault::Withhold, .record = "KorvathlonAthlete"});
    tap("Training");
    train(50);
    tap("Train");
    tap("Skills");
    takeCalls();
    pass(1505);
    see("You can spend 4 skill points.");
    EXPECT_EQ(calls("ApiKorvathlonAthlete.read"), 1);
}

TEST_F(ContestStory, LostAndRefusedOrdersCostNothingMore) {
    enterContest("", R"("next_free_participation_in": 3000)");
    tap("Contest");
    scrollDown();
    // The order reaches the server but the connection fails. One call and one price of 50 are
    // counted even after Retry, so Retry must not send the purchase a second time.
    play("fault cut ApiKorvathlonAthlete.buyAttempt");
    takeCalls();
    tap("Compete 50");
    see("for 50 gold?");
    tap("OK");
    see("Retry");
    tap("Retry");
    seeNo("Retry");
    rest();
    EXPECT_EQ(calls("ApiKorvathlonAthlete.buyAttempt"), 1);
    EXPECT_EQ(gold(), 950);
    EXPECT_FALSE(find<LoadingCircle>());
    seeNo("Your last order may");

    tap("Training");
    play("fault refuse ApiKorvathlonAthlete.startTraining");
    train(20);
    tap("Train");
    rest();
    EXPECT_FALSE(find<LoadingCircle>());
    train(320);  // all chosen units are still in the town
    tap("Cancel");
}

TEST_F(ContestStory, AQuestionClosesWhenItsTownOrItsPriceChanges) {
    settings.poseAs("notch");
    enterContest("");
    tap("#addUnits");
    see("Select units");
    // The units on offer belong to the town that was open, so the question must close with the
    // change of town.
    play("town 1");
    seeNo("Select units");
    tap("#addUnits");  // this town has only ships, which can't train the athlete
    rest();
    EXPECT_FALSE(shows("Select units"));
    tap("Unlock slot 100");
    see("for 100 gold?");
    // News of a slot bought elsewhere moves the price from 100 to 200. A question left open would
    // ask for a price that no longer holds.
    get<KorvathlonAthleteModel>().update(JsonValue::parse(R"({"id": 1, "extra_slot_count": 1})"));
    seeNo("for 100 gold?");
    see("Unlock slot 200");
}

TEST_F(ContestStory, BackFromTheGoldShopLeadsToTheOpenTab) {
    // 4 gold do not cover the 50 for an attempt, so the tap leads to the offer to buy gold. Coming
    // back must show the Contest tab again.
    enter("contest", R"({"worlds": {"de1": {"benefits": {"2": null}, "players": {"1001": {"gold": 4,
        "hints": {"korvathlon_tutorial_mobile": true}, "athlete": {"next_free_participation_in": 3000}}}}}})");
    tapIcon();
    tap("Contest");
    scrollDown();
    tap("Compete 50");
    tap("Buy gold now!");
    rest();
    back();
    see("Your best result");
}

TEST_F(ContestStory, HastyTapsCostOnce) {
    settings.poseAs("notch");
    // With the hints for slots and attempts already set, a purchase goes out without a question,
    // so nothing but the client's own guard stops the second tap.
    enter("contest", R"({"worlds": {"de1": {"benefits": {"2": null}, "players": {"1001": {
        "hints": {"korvathlon_tutorial_mobile": true, "korvathlon_extra_attempt": true, "korvathlon_buy_slot": true},
        "athlete": {"next_free_participation_in": 3000}}}}}})");
    tapIcon();
    play("twice \"Unlock slot 100\"");
    see("Unlock slot 200");
    rest();
    // A second purchase would have taken another 200 and left 700.
    EXPECT_EQ(gold(), 900);
    tap("Skills");
    play("twice #spend.0");
    see("You can spend 1 skill point.");
    rest();
    tap("Contest");
    play("twice #participate");
    see("The judges have decided");
    rest();
    EXPECT_EQ(gold(), 850);
}

TEST_F(ContestStory, WhoeverLeavesBeforeItsDataComeIsLeftAlone) {
    enterContest("");
    back();
    // The reply comes after the player has gone back. It must neither cover the other screen nor
    // leave a loading circle behind, and the same holds after a logout below.
    play("fault delay 6000 ApiKorvathlon.read");
    tap("#HappeningIconUi");
    play("back");
    open("StorageScreen");
    pass(10);
    see("Warehouse details");
    EXPECT_FALSE(find<LoadingCircle>());
    back();
    play("fault delay 6000 ApiKorvathlon.read");
    tap("#HappeningIconUi");
    pass(1);
    play("logout");
    pass(10);
    EXPECT_FALSE(find<LoadingCircle>());
}

TEST_F(ContestStory, WithoutItsDataNothingCostsGold) {
    // The untold records are missing on entry and the reads take 20 seconds, so the page opens
    // without prices. Until the data come, the gold button must be disabled.
    enter("contest", R"({"worlds": {"de1": {"untold": ["Korvathlon", "KorvathlonAthlete", "KorvathlonRanking"],
                         "benefits": {"2": null}, "players": {"1001": {"hints": {"korvathlon_tutorial_mobile": true}}}}}})");
    play("fault delay 20000 ApiKorvathlon.read\n fault delay 20000 ApiKorvathlonAthlete.read");
    tap("#HappeningIconUi");
    see("Great Ball Games");
    EXPECT_FALSE(find<GoldButton>()->get_isEnabled());
    pass(30);
    scrollDown();
    tap("Unlock slot 100");
    see("for 100 gold?");
    EXPECT_EQ(gold(), 1000);
}

// The disciplines take four hours. The first is nearly over, and the server names its end a minute late.
TEST_F(ContestStory, TheNextDisciplineComesByItselfAndTheLastOneEndsIt) {
    // 3500 seconds gone and 10900 to go make up the four hours. After 110 seconds the first
    // discipline is over, but its end is not yet named; after 170 the late minute has passed too.
    enterContest(R"(, "1": {"starts_in": -3500, "ends_in": 10900, "late": 60})");
    see("Long throw");
    takeCalls();
    pass(110);
    tap("Skills");  // the player goes on while the client waits for the next discipline
    see("You can spend 2 skill points.");
    // this call was not made for the player, so its failure must not be shown
    play("fault cut ApiKorvathlonAthlete.read");
    pass(60);
    see("High throw");
    const auto all = takeCalls();
    for (const char* model : {"", "Athlete", "Rankings"}) {
        const auto reads = std::ranges::count(all, "ApiKorvathlon" + std::string(model) + ".read");
        // The client has to ask again while it waits, but the upper bound keeps it from flooding
        // the server.
        EXPECT_GE(reads, 2);
        EXPECT_LE(reads, 8);
    }

    // 170 seconds have already passed, so this stops about 60 before the end, and the next 120
    // lead across it.
    pass(10900 - 170 - 60);
    see("Piggyback game");
    pass(120);
    seeNo("Piggyback game");
    EXPECT_FALSE(shows("Great Ball Games"));
}

TEST_F(ContestStory, TheEndIsToldOnceAndDisturbsNobodyBefore) {
    // The contest ends at 400 and event 3 starts at 600. At 500 the player is still in the
    // warehouse, and the message comes only after event 3 has begun.
    enterContest(R"(, "1": {"starts_in": -14000, "ends_in": 400}, "3": {"starts_in": 600, "ends_in": 9000})");
    see("Piggyback game");
    back();
    open("StorageScreen");
    pass(500);
    see("Warehouse details");
    back();
    pass(200);
    see("The last ball has been caught");
    checkPicture();
    back();
    // Event 3 is still running here, so a message that was not remembered as told would come up
    // again.
    pass(300);
    EXPECT_FALSE(shows("The last ball"));
}

TEST_F(ContestStory, TheEndIsAlsoToldToWhoeverComesAfterIt) {
    // The contest itself is gone and event 3 began 600 seconds ago, so the end is told on entry. A
    // new login must not repeat it.
    enter("contest", R"({"worlds": {"de1": {"benefits": {"1": null, "2": null, "3": {"starts_in": -600}}}}})");
    see("The last ball has been caught");
    see("Great Ball Games");
    back();
    play("logout");
    enter();
    pass(130);
    EXPECT_FALSE(shows("The last ball"));
}

TEST_F(ContestStory, TheSenateDecidesWhoTakesPartAndEachWorldHasItsOwnWords) {
    enter("contest");
    get<SwitchWorldSignal>().dispatch("en3");
    see("Lechaion");
    pass(70);
    // No icon appears here until the main building is raised to level 3 below. The wait gives the
    // event time to start, so that its absence means something.
    EXPECT_THROW(script().player.placeOfName("HappeningIconUi"), std::runtime_error);
    EXPECT_FALSE(shows("Put on a warm cloak"));
    servers().visit("en3", [](World& world) {
        Record& town = *world.find("towns", world.townsOf(1001).front());
        part(town, "buildings")["main"] = 3;
        practice::tellBuildings(world, town);
    });
    get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
    pass(70);
    see("Put on a warm cloak, Leonidas!");
    back();
    tapIcon();
    see("Torch race");
    see("Winter Games");
    checkPicture();

    // This world shows its own season and disciplines, and its boost is already running.
    get<SwitchWorldSignal>().dispatch("en2");
    see("Kleonai");
    tapIcon();
    see("Summer Games");
    see("Javelin throw");
    scrollDown();
    see("The boost runs for:");
    checkPicture();
}

}  // namespace
}  // namespace korvadia
