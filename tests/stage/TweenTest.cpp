/*
 * Checks animations that run on a clock: delayed calls, tweens that move values to a goal, easing
 * curves, and timelines that combine tweens. A ship serves as the target; its numbers are animated
 * and its log collects the callbacks. Nothing moves until a test advances the clock, so each
 * moment is exact and the expected values can be worked out by hand.
 */
#include "stage/Tween.h"

#include <gtest/gtest.h>

#include <string>

#include "stage/Image.h"

namespace korvadia {
namespace {

struct Ship : Listener {
    double get_x() const { return x; }
    void set_x(double value) { x = value; }
    void tell(std::string word) {
        log += word + " ";
        // With tween set, this also notes whether the tween had already left the clock when the
        // callback came.
        if (tween && !clock.contains(tween)) log += "ashore ";
    }
    void halt() {
        log += "halt ";
        // Called from a delayed call, this removes animations while the clock is advancing.
        clock.removeAll(this);
    }

    double x = 0, speed = 5;
    int crew = 10;
    std::string log;
    AnimationClock clock;
    const Animated* tween = nullptr;
};

TEST(AnimationClock, HoldsEachAnimationOnceAndCallsInTime) {
    Ship ship;
    ship.clock.delay(0, {&ship, &Ship::tell, std::string("now")});
    const auto late = ship.clock.delay(0.5, {&ship, &Ship::tell, std::string("late")});
    // The call is already on the clock; adding it again must not make it run twice as fast or come
    // twice.
    ship.clock.add(late);
    // Even a delay of 0 waits for the next advance.
    EXPECT_EQ(ship.log, "");
    ship.clock.advance(0.3);
    EXPECT_EQ(ship.log, "now ");
    EXPECT_DOUBLE_EQ(late->get_elapsed(), 0.3);
    EXPECT_DOUBLE_EQ(late->get_total(), 0.5);
    ship.clock.advance(0.3);
    ship.clock.advance(0.3);
    EXPECT_EQ(ship.log, "now late ");
    EXPECT_TRUE(ship.clock.isResting());
}

TEST(AnimationClock, CancelledCallsNeverCome) {
    Ship ship, other;
    const auto one = ship.clock.delay(1, {&other, &Ship::tell, std::string("one")});
    ship.clock.delay(1, {&ship, &Ship::halt});
    ship.clock.remove(one.get());
    ship.clock.advance(2);
    EXPECT_EQ(ship.log, "halt ");
    EXPECT_EQ(other.log, "");
}

TEST(Tween, ReachesItsGoalExactlyAndIsOffTheClockThen) {
    Ship ship;
    auto tween = make<Tween>(&ship, 0.3, ease::exponentialOut);
    // Covers the three ways to name a value: a getter with its setter, a double, and an int.
    tween->to(&Ship::get_x, &Ship::set_x, 0.1)->to(&Ship::speed, -7)->to(&Ship::crew, 3);
    tween->onComplete = {&ship, &Ship::tell, std::string("there")};
    ship.tween = tween.get();
    ship.clock.add(tween);
    ship.clock.add(tween);
    for (int i = 0; i < 3; ++i) ship.clock.advance(0.1);  // 0.1 + 0.1 + 0.1 is a little more than 0.3
    // Compared exactly: at the end the goal itself must be set, not a result of rounded steps.
    EXPECT_EQ(ship.x, 0.1);
    EXPECT_EQ(ship.speed, -7);
    EXPECT_EQ(ship.crew, 3);
    // "ashore" shows that the tween is taken off the clock before onComplete, so a callback can
    // already rely on its being gone.
    EXPECT_EQ(ship.log, "there ashore ");
}

TEST(Tween, TakesItsStartAfterTheDelaySoThatOneFollowsAnother) {
    Ship ship;
    ship.x = 1;
    auto shrink = make<Tween>(&ship, 0.2), vanish = make<Tween>(&ship, 0.1);
    shrink->to(&Ship::x, 0.6)->delay = 0.1;
    vanish->to(&Ship::x, 0)->delay = 0.3;
    vanish->onUpdate = {&ship, &Ship::tell, std::string("step")};
    // Added first on purpose: it must read its start when its own delay ends, and find the 0.6
    // that shrink leaves at 0.3 seconds, not the 1 of now.
    ship.clock.add(vanish);
    ship.clock.add(shrink);
    const double expected[] = {1, 1, 1, 0.9, 0.8, 0.7, 0.6, 0.3};
    for (int i = 1; i < 8; ++i) {
        ship.clock.advance(0.05);
        EXPECT_NEAR(ship.x, expected[i], 1e-9) << i;
        // onUpdate stays silent during the delay; the first call comes at 0.35 seconds, in step 7.
        EXPECT_EQ(ship.log.empty(), i < 7);
    }
    ship.clock.advance(0.05);
    EXPECT_EQ(ship.x, 0);
}

TEST(Tween, RepeatsBackAndForthWithPauses) {
    Ship ship;
    auto tween = make<Tween>(&ship, 1.0);
    tween->to(&Ship::x, 10);
    tween->repeatCount = 3;
    tween->repeatDelay = 0.5;
    tween->reverse = true;
    tween->onStart = {&ship, &Ship::tell, std::string("start")};
    tween->onRepeat = {&ship, &Ship::tell, std::string("again")};
    tween->onComplete = {&ship, &Ship::tell, std::string("end")};
    ship.clock.add(tween);
    // In steps of half a second: up to 10, a pause, down to 0, a pause, and up again. repeatCount
    // counts all runs, so 3 gives two repeats.
    const double expected[] = {5, 10, 10, 5, 0, 0, 5, 10, 10};
    for (double x : expected) {
        ship.clock.advance(0.5);
        EXPECT_NEAR(ship.x, x, 1e-4);
    }
    EXPECT_EQ(ship.log, "start again again end ");
}

TEST(Tween, ARemovedTweenLeavesValuesAndTellsNothing) {
    Ship ship;
    for (double goal : {10, 20}) {
        auto tween = make<Tween>(&ship, 1.0);
        tween->to(&Ship::x, goal)->onComplete = {&ship, &Ship::tell, std::string("end")};
        ship.clock.add(tween);
    }
    // The halt falls in the middle of both tweens, which then neither move the ship further nor
    // report an end.
    ship.clock.delay(0.5, {&ship, &Ship::halt});
    ship.clock.advance(0.5);
    const double x = ship.x;
    EXPECT_FALSE(ship.clock.containsTarget(&ship));
    ship.clock.advance(1);
    EXPECT_EQ(ship.x, x);
    EXPECT_EQ(ship.log, "halt ");
}

TEST(Tween, OutlivesItsTarget) {
    Ship ship;
    auto passing = std::make_unique<Ship>();
    auto once = make<Tween>(passing.get(), 1.0), always = make<Tween>(passing.get(), 1.0);
    once->to(&Ship::x, 1)->onComplete = {&ship, &Ship::tell, std::string("end")};
    // A repeatCount of 0 means without end.
    always->to(&Ship::speed, 1)->repeatCount = 0;
    ship.clock.add(once);
    ship.clock.add(always);
    ship.clock.advance(0.5);
    passing.reset();
    ship.clock.advance(0.2);
    // Without its target an endless tween would never finish, so it is dropped from the clock. The
    // other runs out its second and still calls onComplete, whose own target is alive.
    EXPECT_FALSE(ship.clock.contains(always.get()));
    ship.clock.advance(0.5);
    EXPECT_EQ(ship.log, "end ");
}

TEST(Tween, MovesSmoothlyThroughGivenPoints) {
    const auto icon = make<Quad>(10, 10);
    icon->place(100, 100);
    const std::vector<Point> points{{40, 60}, {80, 10}, {20, 0}};
    std::vector<double> nearest(3, 1000);
    AnimationClock clock;
    auto flight = make<Tween>(icon.get(), 1.0);
    flight->along(points);
    clock.add(flight);
    Point before{100, 100};
    for (int i = 0; i < 100; ++i) {
        clock.advance(0.01);
        const Point now{icon->get_x(), icon->get_y()};
        // The straight distances between the points add up to about 197, or 2 for each of the 100
        // steps; 4 leaves room for curves and changes of speed.
        EXPECT_LT((now - before).length(), 4) << "no jump at " << i;
        for (int k = 0; k < 3; ++k) nearest[k] = std::min(nearest[k], (now - points[k]).length());
        before = now;
    }
    for (double distance : nearest) EXPECT_LT(distance, 1.5);
    // The last point must be met exactly, the ones on the way only within 1.5.
    EXPECT_EQ(before, points[2]);
}

TEST(Ease, RunsFromZeroToOne) {
    const struct {
        Ease ease;
        double quarter, half;
    } cases[] = {{ease::linear, 0.25, 0.5},
                 {ease::quadraticIn, 0.0625, 0.25},
                 {ease::quadraticOut, 0.4375, 0.75},
                 {ease::quadraticInOut, 0.125, 0.5},
                 {ease::cubicOut, 0.578125, 0.875},
                 {ease::exponentialOut, 0.823223, 0.96875},
                 {ease::exponentialInOut, 0.015625, 0.5},
                 {ease::bounceOut, 0.472656, 0.765625},
                 {ease::backOut, 0.817410, 1.087698}};
    for (auto& [ease, quarter, half] : cases) {
        EXPECT_NEAR(ease(0), 0, 1e-12);
        EXPECT_NEAR(ease(0.25), quarter, 1e-6);
        EXPECT_NEAR(ease(0.5), half, 1e-6);
        // The formula 1 - 2^(-10t) gives only 0.99902 at the end, so the exponential curves have
        // to reach 1 by other means.
        EXPECT_NEAR(ease(1), 1, 1e-12);
    }
    // Dividing by such a small time gives the slope at the start, which the values at a quarter
    // and a half do not fix.
    EXPECT_NEAR(ease::backOut(1e-7) / 1e-7, 4.70158, 1e-4);
}

// A spark that rises for two seconds, and fades in the last half second.
struct SparkTest : testing::Test {
    SparkTest() {
        spark.x = 100;
        auto rise = make<Tween>(&spark, 2.0), fade = make<Tween>(&spark, 0.5);
        rise->to(&Ship::x, 0);
        fade->to(&Ship::speed, 0);
        // Inserted before the tween that starts earlier: the moment counts, not the order of the
        // calls.
        timeline->insert(1.5, fade);
        timeline->insert(0, rise);
        timeline->onComplete = {&spark, &Ship::tell, std::string("end")};
        spark.clock.add(timeline);
    }
    // The time is counted from the previous call, so the steps of a test add up.
    void expect(double after, double x, double speed) {
        spark.clock.advance(after);
        EXPECT_NEAR(spark.x, x, 1e-3);
        EXPECT_NEAR(spark.speed, speed, 1e-3);
    }
    Ship spark;
    Ref<Timeline> timeline = make<Timeline>();
};

TEST_F(SparkTest, RunsItsTweensAtTheirMomentsAndEndsOnce) {
    expect(1, 50, 5);
    // At 1.75 seconds an eighth of the rise is left, 12.5, and half of the fade, 2.5.
    expect(0.75, 12.5, 2.5);
    expect(0.25, 0, 0);
    expect(1, 0, 0);
    EXPECT_EQ(spark.log, "end ");
}

TEST_F(SparkTest, JumpsBackAtEveryRepeat) {
    timeline->repeatCount = 0;
    expect(1.75, 12.5, 2.5);
    // 2.25 seconds is a quarter of a second into the second run: the speed is back at 5, though
    // the fade had nearly ended.
    expect(0.5, 87.5, 5);
    expect(1.5, 12.5, 2.5);
    timeline->pause();
    expect(5, 12.5, 2.5);
    EXPECT_TRUE(spark.clock.isResting());
    timeline->play();
    // Goes on from 1.75 to 1.875, where a quarter of the fade is left: 1.25.
    expect(0.125, 6.25, 1.25);
    timeline->stop();
    expect(5, 6.25, 1.25);
    timeline->play();
    // stop() leaves the values as they are, but play() then begins anew, unlike after pause().
    expect(0.5, 75, 5);
}

TEST_F(SparkTest, PlaysBackwardsEveryOtherRun) {
    timeline->repeatCount = 0;
    timeline->reverse = true;
    expect(1.75, 12.5, 2.5);
    // 0.25 seconds into the backward run is the same position as 0.25 before its end, so the
    // values are unchanged.
    expect(0.5, 12.5, 2.5);
    expect(0.75, 50, 5);
    // Five seconds in all: the third run goes forward again and is at its middle.
    expect(2, 50, 5);
}

}  // namespace
}  // namespace korvadia
