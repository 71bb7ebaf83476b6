/*
 * Drives the scrolling containers with fingers, wheel and direct calls and checks where their
 * content comes to rest. A shared fixture enters the game and shows an empty group, to which each
 * test adds its container; a second fixture puts a zoomable picture there and counts taps and
 * finished zooms. Positions are compared in view or content coordinates, and completion signals
 * are counted, because they must come even when a move changes nothing.
 */
#include "stage/Touch.h"
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/scroll/ContentScrollContainer.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/scroll/SwipeablePageContainer.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

class ScrollingTest : public GameTest {
protected:
    ScrollingTest() {
        enter();
        paper = show<LayoutGroup>();
    }
    Player& player() { return script().player; }

    LayoutGroup* paper;
};

class ZoomTest : public ScrollingTest {
protected:
    // The view shows the middle of a picture of 2000 x 2000, where a button is.
    ZoomTest() {
        // The button covers 800 to 1200 both ways, so its middle is the middle of the picture. At
        // zoom 1 the view's own middle, (300, 400), shows that point, and gestures made there
        // begin on the button.
        const auto picture = make<Container>();
        picture->add<Quad>(2000, 2000, 0x2b4a57);
        auto* const button = picture->add<Button>("invisibleButton");
        button->place(800, 800);
        button->resize(400, 400);
        // Gestures that start on the button must leave this count alone; a plain tap raises it.
        button->on(TRIGGERED, this, [this] { ++taps; });
        area = make<ZoomableScrollContainer>(picture, 2000, 2000, 600, 800);
        area->set_minZoom(0.7);
        area->set_startPosition({1000, 1000});
        area->onZoomCompleteSignal.add(this, [this] { ++zooms; });
        // Keeps the flag of the latest change, so it tells whether the last movement was a zoom.
        area->onChange.add(this, [this](Point, double, bool isZooming) { wasZooming = isZooming; });
        paper->addChild(area);
        rest();
    }
    // The distance is taken in content units and multiplied by the zoom, which makes the tolerance
    // one pixel of the view. At zoom 0.7 a miss of 1.4 units is 0.98 pixels and still passes.
    void expectAt(Point local, Point content) {
        EXPECT_LT((area->contentAt(local) - content).length() * area->get_currentZoom(), 1);
    }

    Ref<ZoomableScrollContainer> area;
    int taps = 0, zooms = 0;
    bool wasZooming = false;
};

TEST_F(ZoomTest, PinchAndWheelKeepTheirPointAndStopAtBothLimits) {
    // The point lies 40 right of and 50 below the view's middle, hence (1040, 1050) at zoom 1. It
    // stays the reference for all steps, so small drifts would add up and show.
    const Point at{340, 450}, under = area->contentAt(at);
    EXPECT_EQ(under, Point(1040, 1050));
    // Each gesture must end at the given zoom, report one completion and leave the same content
    // under the same point.
    const auto step = [&](auto gesture, double zoom) {
        const int before = zooms;
        gesture();
        pass(0.5);
        EXPECT_NEAR(area->get_currentZoom(), zoom, 0.02);
        EXPECT_TRUE(wasZooming);
        EXPECT_EQ(zooms, before + 1);
        expectAt(at, under);
    };
    step([&] { player().pinch(at, 1.5); }, 1.5);
    // 1.5 times 2 would be 3, but the upper limit holds it at 1.75; the next pinch would give 0.35
    // and stops at 0.7.
    step([&] { player().pinch(at, 2); }, 1.75);
    step([&] { player().pinch(at, 0.2); }, 0.7);
    // Two notches multiply the zoom by 1.2 each, so 0.7 becomes about 1.01. Nine notches would
    // pass either limit.
    step([&] { player().wheel(at, 2); }, 0.7 * 1.44);
    step([&] { player().wheel(at, 9); }, 1.75);
    step([&] { player().wheel(at, -9); }, 0.7);
    EXPECT_EQ(taps, 0);
}

TEST_F(ZoomTest, APinchLastsWhileOneFingerRestsAndTheLastFingerPansOn) {
    const auto touch = [&](int id, TouchPhase phase, Point at) {
        stage().touch(id, phase, at, game().loop.processTime());
    };
    touch(1, TouchPhase::began, {200, 400});
    touch(2, TouchPhase::began, {400, 400});
    // The fingers start 200 apart and end 300 apart, which is a zoom of 1.5. The resting finger
    // keeps its content, (900, 1000).
    for (const double x : {450, 500}) touch(2, TouchPhase::moved, {x, 400});
    EXPECT_DOUBLE_EQ(area->get_currentZoom(), 1.5);
    expectAt({200, 400}, {900, 1000});
    EXPECT_EQ(zooms, 0);
    touch(2, TouchPhase::ended, {500, 400});
    // The finger goes down by 130 in all, yet the content follows by 100, from 400 to 500: the
    // first 30 only begin the pan.
    for (const double y : {430, 530}) touch(1, TouchPhase::moved, {200, y});
    expectAt({200, 500}, {900, 1000});
    touch(1, TouchPhase::ended, {200, 530});
    // The zoom counts as complete when the last finger lifts, not when the second one does.
    EXPECT_EQ(zooms, 1);
    EXPECT_EQ(taps, 0);
}

TEST_F(ZoomTest, AThrowFromTheButtonTriggersNothingAndIsSmoothToItsEnd) {
    tap(Point(300, 400));
    EXPECT_EQ(taps, 1);
    player().drag({300, 400}, {280, 330}, true);
    // This short tween ends while the throw still runs; its end must not calm the frame rate too
    // early.
    stage().clock().add(make<Tween>(paper, 0.1));
    int frames = 0;
    // The bound of 300 frames, five seconds, keeps a throw that never ends from hanging the test.
    for (; area->isScrolling() && frames < 300; ++frames) {
        ASSERT_EQ(stage().get_frameRate(), Stage::BRISK_RATE);
        pass(1.0 / 60);
    }
    EXPECT_GT(frames, 20);
    EXPECT_EQ(stage().get_frameRate(), Stage::CALM_RATE);
    EXPECT_EQ(taps, 1);
}

TEST_F(ZoomTest, KeepsWithinItsContentAndItsMiddleAtAnotherSize) {
    int arrivals = 0;
    area->onScrollCompleteSignal.add(this, [&] { ++arrivals; });
    area->resize(400, 400);
    rest();
    expectAt({200, 200}, {1000, 1000});

    area->setFixedZoomAroundPoint(1.6, {});
    // The target lies far outside, so the view stops at 2000 - 400 / 1.6 = 1750. The second round
    // moves nothing but must still report its arrival.
    for (int i = 0; i < 2; ++i) {
        area->moveTargetPointToPosition(5000, 5000);
        rest();
    }
    EXPECT_EQ(arrivals, 2);
    EXPECT_EQ(area->get_currentScrollPosition(), Point(1750, 1750));

    // The lower limit is 0.7 until now, so it is lowered first. At 0.1 the picture measures 200 in
    // a view of 400: it is centred, with a scroll position of zero.
    area->set_minZoom(0.1);
    area->setFixedZoomAroundPoint(0.1, {});
    expectAt({200, 200}, {1000, 1000});
    EXPECT_EQ(area->get_currentScrollPosition(), Point());
}

TEST_F(ScrollingTest, GradientsShowWhereThereIsMoreFromTheFirstLayoutOn) {
    auto* const area = paper->add<KorvaScrollContainer>(column());
    const auto gradients = make<SimpleScrollerGradients>();
    area->set_gradients(gradients);
    area->resize(300, 200);
    auto* const first = area->add<Quad>(100, 300);
    auto* const last = area->add<Quad>(100, 300);
    int completions = 0;
    area->on(Scroller::SCROLL_COMPLETE, this, [&] { ++completions; });
    const auto shown = [&] {
        rest();
        std::string edges;
        // The edge's value picks its letter from "bltr", so the values must run from 0 to 3 in the
        // order of this list.
        for (const auto edge : {Gradient::BOTTOM, Gradient::LEFT, Gradient::TOP, Gradient::RIGHT})
            if (gradients->isShownAt(edge)) edges += "bltr"[edge];
        return edges;
    };
    EXPECT_EQ(shown(), "b");
    EXPECT_EQ(gradients->localBounds(), Rect(0, 0, 300, 200));
    area->scrollToChildPosition(*first);
    EXPECT_EQ(shown(), "bt");
    // The second scroll goes where the view already is and still completes, which makes three
    // completions with the one before.
    for (int i = 0; i < 2; ++i) {
        area->scrollToChildPosition(*last, 0, 50);
        EXPECT_EQ(shown(), "t");
    }
    EXPECT_EQ(completions, 3);
    // What remains is 100 high in a view of 200, so no edge has more to show.
    last->removeFromParent();
    first->set_height(100);
    area->get_content().invalidate();
    EXPECT_EQ(shown(), "");
}

TEST_F(ScrollingTest, ContentCountsFromItsOriginWithItsPadding) {
    auto* const area = paper->add<ContentScrollContainer>();
    area->resize(300, 200);
    area->set_padding({30, 0, 40, 0});
    auto* const child = area->add<Quad>(100, 100);
    int completions = 0;
    area->on(Scroller::SCROLL_COMPLETE, this, [&] { ++completions; });
    // The child and both paddings take 170 of 200, so nothing scrolls, yet completion is reported.
    area->scrollDownToTheMax();
    EXPECT_FALSE(area->get_scrolls());
    EXPECT_EQ(completions, 1);

    child->set_y(9000);
    area->scrollDownToTheMax();
    // The content ends at 9000 + 100 + 30 + 40 = 9170, and less the view's 200 that is 8970, the
    // true end. This method stops 60 short of it, the next one does not.
    EXPECT_EQ(area->get_verticalScrollPosition(), 8970 - 40 - 20);
    area->scrollCompletlyDown();
    EXPECT_EQ(area->get_verticalScrollPosition(), 8970);
    area->set_verticalScrollPosition(8940);
    rest();
    // The child's top is at 9000 + 30 - 8940 = 90, so it reaches down to 190 and covers the point.
    EXPECT_EQ(stage().hitTest({50, 180}), child);  // a point within the padding
}

TEST_F(ScrollingTest, PagesAreASwipeOrADotApart) {
    auto* const pages = paper->add<SwipeablePageContainer>(KorvaPageIndicator::OVERLAY_STYLE);
    pages->resize(640, 400);
    std::vector<int> chosen;
    // Listens on the parent, so the event has to rise from the container to be heard.
    paper->on(SwipeablePageContainer::SWIPEABLE_PAGE_INDICATOR_CHANGED, this,
              [&](int page) { chosen.push_back(page); });
    pages->addPage(make<Label>("Zeus"));
    rest();
    EXPECT_FALSE(find<KorvaPageIndicator>());
    for (const char* god : {"Hera", "Athena"}) pages->addPage(make<Label>(god));
    rest();
    auto* const dots = find<KorvaPageIndicator>();
    ASSERT_TRUE(dots);
    EXPECT_NEAR(dots->boundsIn(nullptr).center().x, 320, 1);

    player().drag({500, 200}, {300, 200}, true);
    rest();
    EXPECT_EQ(pages->get_relativePageIndex(), 1);
    EXPECT_EQ(dots->get_selectedIndex(), 1);
    tap(dots->toStage({dots->get_width() - 5, dots->get_height() / 2}));
    // The width changes right after the tap, so the page must still end flush at 0 with the new
    // width.
    pages->set_width(400);
    rest();
    pages->scrollToPage(2);
    rest();
    // Just the tap on the dots is announced; the swipe and scrollToPage() are not.
    EXPECT_THAT(chosen, ElementsAre(2));
    EXPECT_EQ(pages->getPageAtIndex(2)->boundsIn(nullptr).x, 0);

    pages->clearPages();
    pages->addPage(make<Label>("Ares"));
    see("Ares");
}

}  // namespace

}  // namespace korvadia
