/*
 * Checks which object a touch goes to, and what its listeners hear of it. Two quads overlap on the
 * stage, the upper one over the left half only, so the x of a point decides which is meant. Some
 * tests hand touches straight to the stage, where they are told at once; others send pointer
 * events through the window, and these are heard only once the loop advances.
 */
#include "stage/StageFixture.h"

namespace korvadia {
namespace {

// Notes how often it was called and what the latest call told: ended and moving are set anew each
// time, while heard adds up until a test resets it.
struct Hand : Listener {
    void hear(const Touches& touches, Event& event) {
        ++heard;
        ended = touches.on(*static_cast<DisplayObject*>(event.current), TouchPhase::ended) != nullptr;
        moving = 0;
        for (auto& touch : touches.all()) moving += touch.phase == TouchPhase::moved;
    }
    int heard = 0, moving = 0;
    bool ended = false;
};

struct Touching : StageFixture {
    Quad* below = stage.add<Quad>(100, 80);
    // Added second, so it lies on top; it covers x from 0 to 50 of the 100 below.
    Quad* above = stage.add<Quad>(50, 80);
    Hand hand;
};

TEST_F(Touching, GoesToTheTopmostThatTakesTouches) {
    const Point left{10, 10}, right{70, 10};
    EXPECT_EQ(stage.hitTest(left), above);
    EXPECT_EQ(stage.hitTest(right), below);
    above->set_alpha(0);
    // Being fully transparent does not keep an object from being touched; being invisible or
    // untouchable does.
    EXPECT_EQ(stage.hitTest(left), above);
    above->set_touchable(false);
    EXPECT_EQ(stage.hitTest(left), below);
    // With false, the search also finds objects that take no touches.
    EXPECT_EQ(stage.hitTest(left, false), above);
    above->set_touchable(true);
    above->set_visible(false);
    EXPECT_EQ(stage.hitTest(left), below);
    EXPECT_EQ(stage.localBounds(), (Rect{0, 0, 100, 80}));
}

TEST_F(Touching, PassesWhatHasNoSize) {
    for (const double size : {0.0, -30.0}) {
        stage.add<Quad>(size, 80.0, 0xff0000)->set_x(40);
        stage.add<Quad>(10, 80, 0xff0000)->set_width(size);
    }
    EXPECT_EQ(stage.hitTest({5, 5}), above);
    // Both points would give a wrong answer away: a quad of -30 drawn mirrored at 40 would cover
    // 10 to 40, and one whose width of 0 was ignored would cover 0 to 10.
    EXPECT_EQ(stage.hitTest({30, 5}), above);
    EXPECT_EQ(pixel(30, 5), 0xffffffu);
    EXPECT_EQ(pixel(5, 5), 0xffffffu);
}

TEST_F(Touching, BelongsToItsObjectUntilItEnds) {
    above->on(DisplayObject::TOUCH, &hand, &Hand::hear);
    stage.touch(0, TouchPhase::began, {10, 10}, 1);
    // 90 is outside the upper quad, yet it goes on hearing of the touch that began on it.
    stage.touch(0, TouchPhase::moved, {90, 10}, 2);
    stage.touch(0, TouchPhase::ended, {90, 10}, 3);
    EXPECT_EQ(hand.heard, 3);
    EXPECT_TRUE(hand.ended);
    // After the end, a move without a new beginning reaches nobody.
    stage.touch(0, TouchPhase::moved, {10, 10}, 4);
    EXPECT_EQ(hand.heard, 3);
}

TEST_F(Touching, ForgetsAnObjectThatLeaves) {
    // Holds the quad while it has no parent, so that it can be added again.
    const Ref<DisplayObject> kept = above;
    above->on(DisplayObject::TOUCH, &hand, &Hand::hear);
    stage.touch(0, TouchPhase::began, {10, 10}, 1);
    above->removeFromParent();
    stage.addChild(kept);
    // Though the quad is back in place, its touch was dropped when it left, so only the beginning
    // was heard.
    stage.touch(0, TouchPhase::ended, {10, 10}, 2);
    EXPECT_EQ(hand.heard, 1);
}

TEST_F(Touching, TellsOfFingersThatMoveTogetherAtOnce) {
    below->on(DisplayObject::TOUCH, &hand, &Hand::hear);
    auto send = [&](int id, PointerEvent::Phase phase, float x) {
        window.pointer.dispatch({id, phase, x, 10, loop.processTime(), {}});
    };
    send(1, PointerEvent::Began, 60);
    send(2, PointerEvent::Began, 80);
    loop.advance(100);
    hand.heard = 0;
    send(1, PointerEvent::Moved, 62);
    send(2, PointerEvent::Moved, 82);
    send(1, PointerEvent::Moved, 64);
    loop.advance(100);
    // Three moves before one advance become a single event, in which both fingers count as moved.
    EXPECT_EQ(hand.heard, 1);
    EXPECT_EQ(hand.moving, 2);
}

TEST_F(Touching, MovesASecondFingerWithTheControlKey) {
    below->on(DisplayObject::TOUCH, &hand, &Hand::hear);
    const auto send = [&](PointerEvent::Phase phase, float x) {
        window.pointer.dispatch({0, phase, x, 10, loop.processTime(), {false, true}});
        loop.advance(100);
    };
    // The second finger may stand over the left half; with the upper quad out of the way, the
    // lower one takes both.
    above->set_touchable(false);
    send(PointerEvent::Began, 60);
    hand.heard = 0;
    send(PointerEvent::Moved, 70);
    EXPECT_EQ(hand.heard, 1);
    EXPECT_EQ(hand.moving, 2);
    send(PointerEvent::Ended, 70);
    EXPECT_TRUE(hand.ended);
}

// On a wide window, points beside the stage can be touched, too.
TEST_F(Touching, WhatTheSystemTakesAwayIsNeverEnded) {
    struct : Listener {
        void hear(const Touches& touches) { phases.push_back(touches.all()[0].phase); }
        std::vector<TouchPhase> phases;
    } heard;
    below->on(DisplayObject::TOUCH, &heard, &decltype(heard)::hear);
    for (int i = 0; i < 2; ++i)
        for (const auto phase : {PointerEvent::Began, PointerEvent::Cancelled})
            window.pointer.dispatch({3, phase, 60, 10, 0, {}});
    loop.advance(100);
    using enum TouchPhase;
    // Unlike moves, beginnings and cancellations are not merged, even if all arrive before one
    // advance: each is told in order, and no ended takes the place of a cancellation.
    EXPECT_EQ(heard.phases, (std::vector{began, cancelled, began, cancelled}));
}

}  // namespace
}  // namespace korvadia
