/*
 * Checks the order of work within a stage's frame, how often frames come, and when the picture is
 * drawn. The fixture listens to the frame and validate signals and puts an animation on the clock
 * and a quad on the stage; each of the four appends its word to one shared string, from which a
 * test reads the sequence. A test either steps the stage by hand, in seconds, or starts it and
 * advances the loop, in milliseconds. Counters of ticks, clock time and drawn frames then tell
 * work that was done from work that was saved.
 */
#include <string>

#include "stage/StageFixture.h"
#include "stage/Tween.h"

namespace korvadia {
namespace {

struct Frames : StageFixture, Listener {
    struct Motion : Animated {
        explicit Motion(Frames& frames) : frames(frames) {}
        void advance(double seconds) override {
            frames.order += "clock ";
            frames.seconds += seconds;
        }
        Frames& frames;
    };
    struct Drawn : Quad {
        explicit Drawn(Frames& frames) : Quad(10, 10), frames(frames) {}
        void draw(Painter&) override { frames.order += "draw "; }
        Frames& frames;
    };

    Frames() {
        stage.onFrame.add(this, &Frames::onFrame);
        stage.validate.add(this, &Frames::onValidate);
        stage.clock().add(motion);
        view = stage.add<Drawn>(*this);
    }
    void onFrame(double) {
        order += "frame ";
        ++ticks;
    }
    void onValidate() { order += "validate "; }

    Ref<Motion> motion = make<Motion>(*this);
    Drawn* view;
    std::string order;
    // Sum of the time that the clock has handed to the motion, to be compared with the time that
    // passed on the loop.
    double seconds = 0;
    int ticks = 0;
};

TEST_F(Frames, ComeInOrder) {
    stage.step(0.1);
    EXPECT_EQ(order, "clock frame validate draw ");
}

TEST_F(Frames, AreManyUntilTheLastMovementEndsOrDies) {
    const auto ticksInASecond = [&] {
        // The first 200 ms let a change of rate take effect, and let short tweens end, before the
        // count begins.
        loop.advance(200);
        ticks = 0;
        loop.advance(1000);
        return ticks;
    };
    const auto play = [&](DisplayObject* moved, double seconds, int repeatCount = 1) {
        const auto tween = make<Tween>(moved, seconds);
        tween->repeatCount = repeatCount;
        stage.clock().add(tween);
        return tween;
    };
    stage.start();
    // This tween, the delayed call and the fixture's own motion together must leave the rate at
    // about 12 ticks a second.
    play(view, 1, 0);
    stage.clock().delay(100, {});
    EXPECT_NEAR(ticksInASecond(), 12, 1);

    auto mortal = make<Quad>(1, 1);
    // Ends within the 200 ms before the count, so the 60 ticks come from the lasting tween alone.
    play(view, 0.1);
    const auto lasting = play(mortal.get(), 100);
    EXPECT_NEAR(ticksInASecond(), 60, 1);
    lasting->pause();
    EXPECT_NEAR(ticksInASecond(), 12, 1);
    lasting->play();
    EXPECT_NEAR(ticksInASecond(), 60, 1);
    // The tween was given a plain pointer, so this drops the quad's reference. The rate must fall
    // although the tween is still held here and has most of its 100 seconds left.
    mortal = nullptr;
    EXPECT_NEAR(ticksInASecond(), 12, 1);
}

TEST_F(Frames, AMovementThatBeginsBetweenSlowTicksDoesNotJump) {
    stage.start();
    // At 12 ticks a second they lie about 83 ms apart, so 1070 ms is between two of them. The
    // tween moves one pixel a millisecond: 20 ms allow 20 pixels, while time counted from the last
    // slow tick would carry the quad further.
    loop.advance(1070);
    const auto tween = make<Tween>(view, 1.0);
    tween->move(1000, 0);
    stage.clock().add(tween);
    loop.advance(20);
    EXPECT_GT(view->get_x(), 0);
    EXPECT_LE(view->get_x(), 20);
}

TEST_F(Frames, DrawChangesBetweenTicksWithoutTellingTheClock) {
    stage.start();
    loop.advance(1020);
    order = {};
    view->set_x(20);
    // 17 ms is one frame at 60 a second. The change is drawn in it, but neither the clock nor the
    // frame listeners hear of it.
    loop.advance(17);
    EXPECT_EQ(order, "validate draw ");
}

TEST_F(Frames, RestWhileNothingMoves) {
    stage.start();
    // Both the motion and the listener have to go, as either of them alone keeps the ticks coming;
    // the end of this test shows that for the listener.
    stage.clock().remove(motion.get());
    stage.onFrame.remove(this, &Frames::onFrame);
    loop.advance(1000);
    order = {};
    loop.advance(60000);
    EXPECT_EQ(order, "");

    stage.clock().add(motion);
    const double before = seconds;
    loop.advance(1000);  // the time of the rest doesn't count
    // The tolerance is a little more than one slow tick of 1/12 s.
    EXPECT_NEAR(seconds - before, 1, 0.09);
    stage.clock().remove(motion.get());
    loop.advance(1000);
    stage.onFrame.add(this, &Frames::onFrame);
    loop.advance(1000);
    EXPECT_NEAR(ticks, 12, 1);
}

TEST_F(Frames, StandStillWhileStopped) {
    stage.start();
    loop.advance(1000);
    stage.stop();
    const double before = seconds;
    const int drawn = stage.get_drawnFrames();
    // A change made while stopped waits, and costs a single drawing after the restart.
    view->set_x(20);
    loop.advance(60000);
    EXPECT_EQ(stage.get_drawnFrames(), drawn);
    stage.start();
    loop.advance(1000);
    EXPECT_NEAR(seconds - before, 1, 0.09);
    EXPECT_EQ(stage.get_drawnFrames(), drawn + 1);
}

TEST_F(Frames, ShowAStillPageAgainWhenThePlayerIsBack) {
    stage.start();
    loop.advance(1000);
    const int drawn = stage.get_drawnFrames();
    loop.advance(1000);
    EXPECT_EQ(stage.get_drawnFrames(), drawn);
    stage.stop();
    // Nothing has changed on the page, yet the restart must draw it once more, and just once.
    stage.start();
    loop.advance(1000);
    EXPECT_EQ(stage.get_drawnFrames(), drawn + 1);
}

// A quad that fails in the middle of a frame.
struct Faulty : Quad {
    Faulty() : Quad(1, 1) {}
    void draw(Painter&) override { throw std::runtime_error("torn"); }
};

TEST_F(Frames, GoOnAfterAnError) {
    struct : Listener {
        void hear(std::exception_ptr) { ++errors; }
        int errors = 0;
    } ear;
    // The struct has no name, so decltype is the way to name its method.
    loop.uncaughtError.add(&ear, &decltype(ear)::hear);
    stage.start();
    auto* faulty = stage.add<Faulty>();
    loop.advance(100);
    EXPECT_GT(ear.errors, 0);
    faulty->removeFromParent();
    // Cleared so that a "draw" found below comes from a frame after the failing quad has left.
    order = {};
    loop.advance(100);
    EXPECT_NE(order.find("draw"), std::string::npos);
}

}  // namespace
}  // namespace korvadia
