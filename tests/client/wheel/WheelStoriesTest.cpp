/*
 * Plays visits to a prize wheel behind calendar doors and compares the screen with what the
 * practice world has recorded. The fixture's helpers form the usual path: enter the calendar, open
 * a door, agree to a price, swipe, store the prize. Several tests upset this path by cutting,
 * refusing, delaying or withholding server answers, or by leaving while the wheel turns. They
 * check that gold goes once and that a won prize can still be taken.
 */
#include <numbers>

#include "messages/LogoutSignals.h"
#include "models/wheel/CalendarModel.h"
#include "models/wheel/WheelHappeningModels.h"
#include "practice/Town.h"
#include "screens/wheel/WheelUi.h"
#include "server/sync/NotificationPollingService.h"
#include "support/GameTest.h"
#include "ui/notices/LoadingCircle.h"

namespace korvadia {
namespace {

using practice::text;
using practice::whole;
using practice::World;

constexpr double TURN = 2 * std::numbers::pi;

// Stories in the worlds of wheel.json.
class WheelStory : public GameTest {
protected:
    void enterCalendar(const std::string& changes = "") {
        enter("wheel", changes);
        see("The kingfisher broods");
        rest();
        tap("Calendar");
        rest();
    }
    void openDoor(int number) {
        tap("#door." + std::to_string(number));
        see("%");
        rest();
    }

    // Turns the wheel clockwise at this speed, in radians a second.
    void swipe(double speed) {
        const Point middle = find<WheelUi>()->toStage({scaled(290), scaled(294.5)});
        std::vector<Point> way;
        // Thirteen points, 0.02 s of turning apart, make an arc of speed * 0.24 radians: a speed
        // of 3 gives 0.72. A negative speed runs the arc the other way.
        for (int step = 0; step <= 12; ++step) {
            const double angle = 0.5 + speed * 0.02 * step;
            way.push_back(middle + Point{std::cos(angle), std::sin(angle)} * scaled(130));
        }
        script().player.dragAlong(way, true);
    }
    // The angle between the top and the middle of this slot.
    double slantOf(int position) {
        // Slots are a sixth of a turn wide, so the middle of slot 0 lies 30 degrees past the
        // wheel's zero. The remainder folds the sum into -pi to pi, so whole turns drop out.
        return std::remainder(find<WheelUi>()->get_wheelRotation() + (position + 0.5) * TURN / 6, TURN);
    }
    void confirm(const std::string& question) {
        see(question);
        tap("OK");
        seeNo(question);
        rest();
    }
    void storePrize() {
        see("Use reward");
        rest();
        tap("Store");
        seeNo("Use reward");
        rest();
    }
    std::vector<std::string> chances() {
        std::vector<std::string> all;
        for (const auto& text : texts())
            if (text.ends_with("%")) all.push_back(text);
        return all;
    }
    // Counts within what takeCalls() hands over; a test calls it bare beforehand to leave out
    // earlier calls.
    long calls(const std::string& call) { return std::ranges::count(takeCalls(), call); }
    int shards() {
        return static_cast<int>(std::ranges::count_if(script().player.look().get_things(), [](auto& thing) {
            const auto* const image = thing.template as<AssetLoadedImage>();
            return image && image->get_textureName().starts_with("footer_shard");
        }));
    }
    // Read from the server's record, not from the screen, so it tells when the payment really
    // happened.
    std::int64_t gold() {
        std::int64_t gold = 0;
        inWorld([&](World& world) { gold = whole(*world.find("players", 1001), "gold"); });
        return gold;
    }
};

TEST_F(WheelStory, TheFifthShardBringsTheHero) {
    settings.poseAs("notch");
    enterCalendar();
    checkPicture();
    back();
    tap("#HappeningIconUi");
    openDoor(5);

    takeCalls();
    const double before = find<WheelUi>()->get_wheelRotation();
    // Too slow to set off a spin: the wheel just follows the finger. The count after the swipe at
    // 4 covers both swipes and finds one call.
    swipe(3);
    EXPECT_NEAR(find<WheelUi>()->get_wheelRotation() - before, 3 * 0.24, 0.01);
    swipe(4);
    EXPECT_EQ(calls("ApiAdventSpot.spin"), 1);
    pass(3);
    EXPECT_TRUE(find<WheelUi>()->isSpinning());
    while (find<WheelUi>()->get_collectableDistance() == 181 || !find<WheelUi>()->get_collectableDistance()) pass(0.1);
    EXPECT_NEAR(slantOf(0), 0, 0.001);
    storePrize();
    // After the win the first figure stands at 0%. The others add up to 98, so don't expect 100.
    EXPECT_THAT(chances(), testing::ElementsAre("0%", "35%", "28%", "19%", "9%", "7%"));

    tap("#unlock");
    confirm("for 50 gold?");
    // Agreeing to the price costs nothing yet; the 50 gold go with the swipe, here a backward one.
    EXPECT_EQ(gold(), 1000);
    swipe(-5);
    EXPECT_EQ(gold(), 950);
    pass(3);
    // The fifth shard is added when the hero's message is closed, not when it appears.
    EXPECT_EQ(shards(), 4);
    see("Atalanta");
    rest();
    checkPicture();
    tap("Continue");
    rest();
    EXPECT_EQ(shards(), 5);
    checkPicture();
    tap("#prize");
    storePrize();
    inWorld([](World& world) {
        EXPECT_TRUE(std::ranges::any_of(world.table("heroes"),
                                        [](auto& hero) { return text(hero.second, "type") == "atalanta"; }));
    });
}

TEST_F(WheelStory, ABeginnerIsToldHowToTurnIt) {
    enterCalendar(R"({"worlds": {"de1": {"players": {"1001": {"wheel": null, "records": null}}}}})");
    openDoor(5);
    see("quick swipe");
    shot("wheel-swipe");
    swipe(4);
    EXPECT_FALSE(shows("quick swipe"));
    storePrize();
    tap("#unlock");
    confirm("for 50 gold?");
    EXPECT_FALSE(shows("quick swipe")) << "the hint is shown only until the first swipe";
}

TEST_F(WheelStory, WhoeverLeavesItWhileItTurnsHearsOfTheHeroInHisTown) {
    enterCalendar();
    openDoor(5);
    swipe(4);
    storePrize();
    tap("#unlock");
    confirm("for 50 gold?");
    swipe(-5);
    play("fault none");
    EXPECT_TRUE(find<WheelUi>()->isSpinning());
    back();
    back();
    see("Atalanta");
    rest();
    tap("Continue");
    pass(3);
    EXPECT_FALSE(shows("Atalanta"));
}

TEST_F(WheelStory, NothingIsPaidTwiceAndNoPrizeIsLost) {
    enterCalendar(R"({"worlds": {"de1": {"players": {"1001": {"wheel": {"shards": 0}}}}}})");
    openDoor(3);
    // A reference into the model's own record, so writing to it changes the price under the open
    // question: at 60 the question goes away, and back at 50 it is asked afresh.
    int& price = get<WheelHappeningSpotsModel>().getSpot(3)->priceForSpin;
    tap("#unlock");
    see("for 50 gold?");
    price = 60;
    seeNo("for 50 gold?");
    price = 50;
    tap("#unlock");
    confirm("for 50 gold?");
    price = 40;  // the player has agreed to this
    // Reading the doors again drops the agreement, so the unlocking must be confirmed once more at
    // 50.
    get<CalendarModel>().loadData();
    rest();
    tap("#unlock");
    confirm("for 50 gold?");
    play("fault cut ApiAdventSpot.spin");
    swipe(4);
    see("Retry");
    EXPECT_FALSE(find<WheelUi>()->isSpinning());
    tap("Retry");
    seeNo("Retry");
    rest();
    EXPECT_FALSE(find<LoadingCircle>());
    EXPECT_EQ(gold(), 950);
    seeNo("Your last order may");
    tap("#prize");
    storePrize();

    back();
    openDoor(5);
    play("fault refuse ApiAdventSpot.spin");
    swipe(4);
    rest();
    EXPECT_FALSE(find<WheelUi>()->isSpinning());
    swipe(4);
    pass(2);
    EXPECT_TRUE(find<WheelUi>()->isSpinning());
    back();
    // Time for the wheel to stop after its screen was left. The reward does not pop up over the
    // calendar; it waits behind #prize.
    pass(20);
    EXPECT_FALSE(shows("Use reward"));
    openDoor(5);
    tap("#prize");
    storePrize();

    pass(24 * 3600);
    tap("#info");
    see("1/6");
    rest();
    play("follow\n rest");
    tap("#shards");
    see("5/6");
    rest();
    back();
    seeNo("5/6");
    back();
    play("try tap #door.7\n rest");
    openDoor(6);
    play("fault delay 3000 ApiMobileAdvent.read");
    get<CalendarModel>().loadData();  // this answer is older than the spin, but arrives after it
    swipe(4);
    EXPECT_TRUE(find<WheelUi>()->isSpinning());
    tap("#info");
    // Even with 20 s to come to rest, the reward holds back while the info is open.
    pass(20);
    EXPECT_FALSE(shows("Use reward"));
    play("follow");
    storePrize();
}

TEST_F(WheelStory, ATakenPrizeUnlocksItThoughTheNewsDoNotTellOfIt) {
    enterCalendar();
    play("fault delay 3000 ApiMobileAdvent.read");
    openDoor(2);
    inWorld([](World& world) { practice::part(*world.find("players", 1001), "wheel")["free_refill"] = true; });
    servers().add({.kind = practice::Fault::Withhold, .call = "ApiAdventSpot.spin", .record = "AdventSpot"});
    tap("#prize");
    see("Use reward");
    pass(4);  // the doors are told once more while the player makes up his mind
    // With the next reading of the doors held up for 10 s, the lock has to change through the
    // taking itself, not through fresh news.
    play("fault delay 10000 ApiMobileAdvent.read");
    storePrize();
    play("try tap #prize\n rest");
    EXPECT_FALSE(shows("Use reward")) << "it was taken already";
    see("Free");
    back();

    play("fault delay 10000 ApiMobileAdvent.read");
    openDoor(2);
    tap("#unlock");
    confirm("for 50 gold?");
    pass(12);
    swipe(4);
    storePrize();
    EXPECT_EQ(gold(), 950);
}

TEST_F(WheelStory, TheDoorsAreReadWhenTheEventBeginsOrElseWhenTheCalendarOpens) {
    enter("wheel", R"({"worlds": {"de1": {"benefits": {"1": {"starts_in": 60}}}}})");
    // Two refusals cover the reading at the event's start and the one when the calendar opens; the
    // one after Retry gets through.
    servers().add({.kind = practice::Fault::Refuse, .times = 2, .call = "ApiMobileAdvent.read"});
    pass(120);
    see("The kingfisher broods");
    rest();
    EXPECT_EQ(calls("ApiMobileAdvent.read"), 1);
    tap("Calendar");
    pass(5);
    tap("Retry");
    openDoor(1);
}

TEST_F(WheelStory, EachWorldHasItsOwnSkinAndPrices) {
    enterCalendar();
    openDoor(1);
    tap("#refill");
    see("for 150 gold?");
    inWorld([](World& world) {
        // This changes the server's world; the fetch dispatched next brings it to the client,
        // which drops the question at 150 and then asks for 100.
        world.changed(1001, "AdventCostModifier", 1, {{"id", 1}, {"subtype", "refill"}, {"modifier", 2}});
    });
    get<DoDummyFetchSignal>().dispatch();
    seeNo("for 150 gold?");
    tap("#refill");
    see("for 100 gold?");
    tap("Cancel");
    rest();

    get<SwitchWorldSignal>().dispatch("en2");
    see("The cicadas sing");
    rest();
    checkPicture();
    tap("Calendar");
    see("Summer of Chronos");
    rest();
    back();
    open("TownOverview");
    see("The cicadas fall silent");
    rest();
    checkPicture();
    tap("Calendar");
    openDoor(1);
    takeCalls();
    // In this world the first refill is free and goes out without a question; the next costs 50.
    tap("Free");
    see("29%");
    EXPECT_EQ(calls("ApiAdventSpot.refill"), 1);
    tap("#unlock");
    confirm("for 50 gold?");
    swipe(6);
    storePrize();
    tap("#refill");
    see("for 50 gold?");
    tap("Cancel");
    rest();
    back();
    back();
    open("UIMapView");
    rest();
    EXPECT_FALSE(shows("The cicadas"));
}

}  // namespace
}  // namespace korvadia
