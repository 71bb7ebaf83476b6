/*
 * Drives scroll containers with touches, wheel turns and calls from code, then compares the
 * position reached and the order of the events told. The fixture puts 1000 pixels of content into
 * a 200 pixel view, so positions run from 0 to 800 unless a test changes the content. Events
 * collect in the diary, and each reading through story() empties it, so an expectation covers what
 * happened since the last reading. Time passes through frame() alone, which lets a test stop in
 * the middle of a throw.
 */
#include "controls/Button.h"
#include "controls/ControlsFixture.h"
#include "controls/ScrollContainer.h"

namespace korvadia {

using testing::ElementsAre;
using testing::IsEmpty;

struct ScrollerTest : ControlsFixture {
    // The listeners are added after the first frame, so nothing told during the first layout gets
    // into the diary.
    ScrollerTest() {
        scroller = stage.add<ScrollContainer>();
        scroller->resize(200, 200);
        content = scroller->add<Quad>(200, 1000);
        frame();
        scroller->on(BEGIN_INTERACTION, &diary, &Diary::onEvent);
        scroller->on(Scroller::SCROLL_START, &diary, &Diary::onEvent);
        scroller->on(Scroller::SCROLL, &diary, &Diary::onEvent);
        scroller->on(END_INTERACTION, &diary, &Diary::onEvent);
        scroller->on(Scroller::SCROLL_COMPLETE, &diary, &Diary::onEvent);
    }
    // The events in their order, without repetitions.
    std::vector<std::string> story() {
        // A drag or throw tells "scroll" many times. std::unique drops equal neighbours only, so
        // the order of different events survives.
        auto lines = diary.take();
        lines.erase(std::unique(lines.begin(), lines.end()), lines.end());
        return lines;
    }
    void frames(int count) {
        for (int i = 0; i < count; ++i) frame(0.016);
    }

    Diary diary;
    ScrollContainer* scroller;
    Quad* content;
};

TEST_F(ScrollerTest, ADragAndItsThrowTellTheirStoryInOrder) {
    drag({100, 150}, {100, 50});
    EXPECT_THAT(story(), ElementsAre("beginInteraction", "scrollStart", "scroll"));
    release(100, 50);
    EXPECT_THAT(story(), ElementsAre("endInteraction"));
    const double before = scroller->get_verticalScrollPosition();
    // 200 frames of 0.016 make 3.2 seconds, enough for the throw to run out and tell its end.
    frames(200);
    EXPECT_GT(scroller->get_verticalScrollPosition(), before + 100);
    EXPECT_THAT(story(), ElementsAre("scroll", "scrollComplete"));
}

TEST_F(ScrollerTest, AFingerThatHeldStillThrowsNothing) {
    drag({100, 150}, {100, 50});
    const double held = scroller->get_verticalScrollPosition();
    // The finger rests for 0.16 seconds before it lifts, so its earlier speed must no longer
    // count.
    frames(10);
    release(100, 50);
    frames(20);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), held);
}

TEST_F(ScrollerTest, ATouchThatStopsAThrowCompletesItWhenItLifts) {
    drag({100, 150}, {100, 50});
    release(100, 50);
    frames(3);
    diary.take();
    touch(TouchPhase::began, 100, 100);
    const double stopped = scroller->get_verticalScrollPosition();
    frames(10);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), stopped);
    // Stopping the throw tells nothing yet: its scrollStart stays open while the finger is down,
    // and the scrollComplete follows when it lifts.
    EXPECT_THAT(story(), IsEmpty());
    touch(TouchPhase::ended, 100, 100);
    EXPECT_THAT(story(), ElementsAre("scrollComplete"));
}

TEST_F(ScrollerTest, EveryStartIsCompletedOnce) {
    // Leaves the scroller in the middle of a throw with an empty diary, so that what follows shows
    // just the end of that throw.
    const auto beginThrow = [this] {
        drag({100, 150}, {100, 50});
        release(100, 50);
        frames(2);
        diary.take();
    };
    beginThrow();
    scroller->stopScrolling();
    frames(5);
    EXPECT_THAT(story(), ElementsAre("scrollComplete"));

    beginThrow();
    scroller->set_verticalScrollPolicy(Scroller::Policy::off);
    frames(5);
    EXPECT_THAT(story(), ElementsAre("scrollComplete"));
    // With the policy off, a drag in that direction must neither scroll nor tell of an
    // interaction.
    drag({100, 150}, {100, 50});
    release(100, 50);
    EXPECT_THAT(story(), IsEmpty());
    scroller->set_verticalScrollPolicy(Scroller::Policy::automatic);

    drag({100, 50}, {100, 100});
    diary.take();
    // Stopping during a drag closes both open pairs, the interaction first. The finger is still
    // down, and its later release must not close them again.
    scroller->stopScrolling();
    EXPECT_THAT(story(), ElementsAre("endInteraction", "scrollComplete"));
    release(100, 100);
    frames(5);
    EXPECT_THAT(story(), IsEmpty());
}

// Mixes random actions of a player and of the code.
TEST_F(ScrollerTest, StartsAndCompletesAlternate) {
    unsigned random = 3;
    // A linear congruential generator with a fixed seed, so each run takes the same steps. The
    // unsigned product wraps, and the shift leaves 16 bits, so the int is not negative and the
    // result lies in 0 to below - 1.
    const auto next = [&](int below) { return int((random = random * 1103515245 + 12345) >> 16) % below; };
    bool isDown = false;
    for (int step = 0; step < 2000; ++step) {
        // From -20 to 239, so the finger also goes beyond both edges of the 200 pixel view.
        const double y = next(260) - 20;
        switch (next(12)) {
            case 0:
                scroller->stopScrolling();
                break;
            case 1:
                scroller->set_verticalScrollPolicy(Scroller::Policy(next(3)));
                break;
            case 2:
                // Targets from -100 to 1099 lie partly outside the range, and a duration of 0
                // mixes jumps with animations.
                scroller->scrollToPosition(NOT_SET, next(1200) - 100, next(3) * 0.1);
                break;
            case 3:
                scroller->set_verticalScrollPosition(next(1200) - 100);
                break;
            case 4:
                // Heights from 100 to 1099 include content shorter than the view, which leaves
                // nothing to scroll.
                content->set_height(100 + next(1000)), scroller->get_content().invalidate();
                break;
            case 5:
            case 6:
                // isDown turns with each touch, so a finger is put down only after the last one
                // has lifted.
                touch(isDown ? TouchPhase::ended : TouchPhase::began, 100, y), isDown = !isDown;
                break;
            case 7:
                if (next(8) == 0) {
                    // This reference holds the scroller while it has no parent, as the fixture's
                    // own pointer is a plain one.
                    const Ref<ScrollContainer> kept = scroller;
                    kept->removeFromParent();
                    stage.addChild(kept);
                }
                break;
            default:
                isDown ? touch(TouchPhase::moved, 100, y) : frame(0.016);
        }
        if (next(2)) frame(0.016);
    }
    // A finger left down would keep its interaction open, so it lifts before the scroller gets
    // time to come to rest.
    if (isDown) touch(TouchPhase::ended, 100, 100);
    frames(200);
    EXPECT_FALSE(scroller->isScrolling());

    std::string begun, told;
    for (auto& line : diary.take()) {
        if (line == "scroll") continue;
        const bool isDrag = line.ends_with("Interaction");
        const bool isBegin = line == "beginInteraction" || line == "scrollStart";
        // Each string holds the open beginning of its pair, or nothing. A beginning needs it empty
        // and an end needs it filled: after "beginInteraction" and "scrollStart" both are filled,
        // and "endInteraction" clears begun alone.
        auto& open = isDrag ? begun : told;
        ASSERT_EQ(open.empty(), isBegin) << line << " after " << open;
        open = isBegin ? line : "";
    }
    EXPECT_EQ(begun + told, "");
}

TEST_F(ScrollerTest, CodeSetsAPositionAtOnceAndThePassLimitsIt) {
    scroller->set_verticalScrollPosition(5000);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 5000);
    EXPECT_THAT(story(), ElementsAre("scroll"));
    // 5000 exceeds the old limit of 800 and the new one of 2000 - 200 = 1800. The position is cut
    // down in the frame, after the content has its new height.
    content->set_height(2000);
    scroller->get_content().invalidate(Control::LAYOUT);
    frame();
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 1800);

    scroller->scrollToPosition(NOT_SET, 100, 0);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 100);
    diary.take();
    scroller->scrollToPosition(NOT_SET, 9999, 0.2);
    EXPECT_THAT(story(), ElementsAre("scrollStart"));
    // 0.32 seconds outlast the animation of 0.2, which ends at the limit and not at 9999.
    frames(20);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 1800);
    EXPECT_THAT(story(), ElementsAre("scroll", "scrollComplete"));
    // The position is already 1800, so there is no movement to tell of.
    scroller->scrollToPosition(NOT_SET, 1800);
    EXPECT_THAT(story(), IsEmpty());
}

TEST_F(ScrollerTest, ContentComesBackFromBeyondItsEnd) {
    drag({100, 50}, {100, 180});
    EXPECT_LT(scroller->get_verticalScrollPosition(), -10);
    // The finger moved 130 pixels, and beyond the end the content follows it by less than that.
    EXPECT_GT(scroller->get_verticalScrollPosition(), -130);
    release(100, 180);
    frames(100);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 0);
    EXPECT_FALSE(scroller->isScrolling());
}

TEST_F(ScrollerTest, PagesSnapAndTheIndexIsRightDuringTheDrag) {
    auto* pages = stage.add<ScrollContainer>(row());
    pages->resize(200, 200);
    pages->place(0, 300);
    for (int i = 0; i < 4; ++i) pages->add<Quad>(200, 200);
    pages->set_snapsToPages(true);
    frame();

    // 140 of 200 pixels is past the middle of the page, so the index changes while the finger is
    // still down.
    drag({180, 400}, {40, 400}, 20);
    EXPECT_EQ(pages->get_horizontalPageIndex(), 1);
    // The pause takes the speed out of the drag, so the release settles on the nearest page.
    frames(10);
    touch(TouchPhase::moved, 39, 400);
    release(39, 400);
    frames(60);
    EXPECT_EQ(pages->get_horizontalScrollPosition(), 200);

    // 40 pixels are far from half a page; here the speed turns it.
    drag({180, 400}, {140, 400}, 2);  // a quick flick
    release(140, 400);
    frames(60);
    EXPECT_EQ(pages->get_horizontalPageIndex(), 2);
    pages->scrollToPageIndex(0, 0, 0.1);
    frames(20);
    EXPECT_EQ(pages->get_horizontalScrollPosition(), 0);

    window.wheel.dispatch({100, 400, 0, -1});
    // Both turns of the wheel together must move one page, from 0 to 200, and not two.
    window.wheel.dispatch({100, 400, 0, -0.25});  // in the same turn
    frames(20);
    EXPECT_EQ(pages->get_horizontalScrollPosition(), 200);
}

TEST_F(ScrollerTest, TheInnerScrollerTakesTheDragInItsDirection) {
    auto* strip = scroller->add<ScrollContainer>(row());
    strip->resize(200, 100);
    strip->add<Quad>(1000, 100);
    frame();
    drag({150, 50}, {50, 50});
    release(50, 50);
    EXPECT_GT(strip->get_horizontalScrollPosition(), 50);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 0);
    // The strip's throw must be over before the next touch, which would otherwise land on a moving
    // strip.
    frames(200);
    drag({100, 90}, {100, 20});
    release(100, 20);
    EXPECT_GT(scroller->get_verticalScrollPosition(), 30);
}

TEST_F(ScrollerTest, AFlickScrollsInItsMainDirectionAndIsNoTap) {
    auto* strip = scroller->add<ScrollContainer>(row());
    strip->resize(200, 100);
    auto* button = strip->add<Button>();
    button->resize(1000, 100);
    button->on(TRIGGERED, &diary, &Diary::onButton);
    frame();
    // The way is 30 across and 40 down the content, so the outer scroller takes it although the
    // finger began on the strip.
    drag({150, 90}, {120, 50}, 1);
    release(120, 50);
    frames(200);
    EXPECT_EQ(strip->get_horizontalScrollPosition(), 0);
    EXPECT_GT(scroller->get_verticalScrollPosition(), 30);

    // The first flick carried the strip away with the content; it must be back at the top for the
    // next touch to hit it.
    scroller->scrollToPosition(0, 0, 0);
    strip->set_horizontalScrollPolicy(Scroller::Policy::off);
    frame();
    diary.take();
    // Now 40 across and 30 along the other axis: the main direction cannot scroll, yet the touch
    // moved too far to trigger the button.
    drag({150, 90}, {110, 60}, 1);
    release(110, 60);
    EXPECT_THAT(story(), IsEmpty());
}

TEST_F(ScrollerTest, TheWheelScrollsWhatLiesUnderIt) {
    window.wheel.dispatch({100, 100, 0, -2});
    frames(20);
    const double position = scroller->get_verticalScrollPosition();
    // Two notches at 24 pixels each.
    EXPECT_EQ(position, 48);
    window.wheel.dispatch({400, 400, 0, -2});
    frames(20);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), position);
}

TEST_F(ScrollerTest, RawChildrenStayAndOthersScroll) {
    auto fixed = make<Quad>(10, 10);
    scroller->addRawChild(fixed);
    // A raw child is left out of the count, which covers the scrolled content alone.
    EXPECT_EQ(scroller->numChildren(), 1);
    scroller->set_verticalScrollPosition(100);
    EXPECT_EQ(fixed->toStage({0, 0}).y, 0);
    EXPECT_EQ(content->toStage({0, 0}).y, -100);
    content->removeFromParent();
    frame();
    EXPECT_EQ(scroller->get_maxVerticalScrollPosition(), 0);
}

}  // namespace korvadia
