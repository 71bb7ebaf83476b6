/*
 * Checks the controls that show or pick a number: how a slider limits and rounds its value, who
 * gets a drag when the slider lies in a scroller, how long a progress bar's fill is, and when page
 * dots tell a change. Touches come from the fixture and events go to the diary, which each take()
 * empties. The expected values follow from the pixel sizes set here.
 */
#include "controls/ControlsFixture.h"
#include "controls/PageDots.h"
#include "controls/ProgressBar.h"
#include "controls/ScrollContainer.h"
#include "controls/Slider.h"

namespace korvadia {

using testing::ElementsAre;
using testing::IsEmpty;

struct SliderTest : ControlsFixture {
    Slider* addSlider(Container& parent) {
        auto* slider = parent.add<Slider>();
        slider->set_track(make<Quad>(10, 10));
        slider->set_thumb(make<Quad>(20, 20));
        // A thumb of 20 in a width of 220 travels 200 pixels, so with a range of 0 to 100 one unit
        // is 2 pixels and value v has the thumb's centre at 10 + 2v.
        slider->set_width(220);
        for (const auto id : {CHANGE, BEGIN_INTERACTION, END_INTERACTION}) slider->on(id, &diary, &Diary::onEvent);
        return slider;
    }
    Diary diary;
};

TEST_F(SliderTest, KeepsItsValueWithinTheRangeAndOnSteps) {
    auto* slider = addSlider(stage);
    slider->setRange(5, 100);
    slider->set_step(10);
    // Steps count from the minimum: 5, 15, 25 and so on. 12 lies 0.7 steps above 5 and goes to 15,
    // and 97 goes back to 95. The maximum of 100 can be reached although it is on no step.
    for (const auto& [given, kept] : {std::pair{-3., 5.}, {12., 15.}, {34.9, 35.}, {1000., 100.}, {97., 95.}}) {
        slider->set_value(given);
        EXPECT_EQ(slider->get_value(), kept) << given;
    }
    diary.take();
    slider->set_value(95);
    EXPECT_THAT(diary.take(), IsEmpty());
    slider->set_maximum(50);
    EXPECT_EQ(slider->get_value(), 50);
    EXPECT_THAT(diary.take(), ElementsAre("change"));

    Slider early;
    early.set_value(7);
    early.setRange(0, 10);
    EXPECT_EQ(early.get_value(), 7);
}

TEST_F(SliderTest, IsDraggedAlongAndLetsAScrollerHaveTheRest) {
    auto* scroller = stage.add<ScrollContainer>();
    scroller->resize(600, 300);
    scroller->add<Quad>(600, 1000);
    auto* slider = addSlider(*scroller);
    slider->setRange(0, 100);
    slider->set_step(1);
    frame();
    diary.take();

    // The finger goes 100 pixels along the track, which is 50 units; the 4 pixels across it do not
    // matter.
    drag({10, 10}, {110, 14}, 4);
    EXPECT_EQ(slider->get_value(), 50);
    release(110, 14);
    auto story = diary.take();
    EXPECT_EQ(story.front(), "beginInteraction");
    EXPECT_EQ(story.back(), "endInteraction");
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 0);

    // The tap brings the thumb's centre to 50, so the value is (50 - 10) / 2 = 20.
    tap(50, 10);
    EXPECT_EQ(slider->get_value(), 20);
    diary.take();
    // The touch lands where the value would be 85, but goes up. The slider must wait for the
    // direction before it changes or tells anything.
    drag({180, 15}, {182, -60}, 4);
    release(182, -60);
    EXPECT_EQ(slider->get_value(), 20) << "the player scrolled";
    EXPECT_THAT(diary.take(), IsEmpty());
    EXPECT_GT(scroller->get_verticalScrollPosition(), 0);
}

// A quick finger covers the distance for a drag in both directions at once.
TEST_F(SliderTest, AFlickMovesWhatLiesAlongItsWay) {
    auto* scroller = stage.add<ScrollContainer>();
    scroller->resize(600, 300);
    scroller->add<Quad>(600, 1000);
    auto* slider = addSlider(*scroller);
    slider->setRange(0, 100);
    // The finger starts on the thumb at 50. The ways are 40 by 50, 30 by 50 and 40 by 35, so the
    // last alone is longer along the track.
    for (const auto& [to, isAlong] :
         {std::pair{Point{150, -40}, false}, {Point{80, -40}, false}, {Point{150, -25}, true}}) {
        slider->set_value(50);
        scroller->set_verticalScrollPosition(0);
        frame();
        drag({110, 10}, to, 1);
        release(to.x, to.y);
        // Lets a throw run out, so that it cannot move the scroller after the next round has reset
        // it.
        frame(2);
        EXPECT_EQ(slider->get_value() != 50, isAlong) << to.x;
        EXPECT_EQ(scroller->get_verticalScrollPosition() == 0, isAlong) << to.x;
    }
}

TEST_F(SliderTest, AProgressBarNeverShortensItsFillBelowItsPicture) {
    auto* bar = stage.add<ProgressBar>();
    const auto fill = make<Quad>(20, 10);
    bar->set_fill(fill);
    bar->set_padding({0, 5});
    bar->resize(230, 10);
    struct Case {
        double minimum, maximum, value, length;
    };
    // Padding leaves 220, and the fill is at least its own 20: the length is 20 + 200 * share. 50
    // of 200 gives 70; values outside the range count as its nearer end.
    for (const Case& test :
         {Case{0, 1, 0.5, 120}, Case{0, 1, 0, 20}, Case{10, 20, 99, 220}, Case{10, 20, -5, 20}, Case{0, 200, 50, 70}}) {
        bar->set_minimum(test.minimum);
        bar->set_maximum(test.maximum);
        bar->set_value(test.value);
        frame();
        EXPECT_EQ(fill->get_width(), test.length);
        EXPECT_TRUE(fill->get_visible());
    }
    // Minimum and maximum are now both 200. Such a range has no share to show, so the fill is
    // hidden.
    bar->set_minimum(200);
    frame();
    EXPECT_FALSE(fill->get_visible());
}

TEST_F(SliderTest, PageDotsTellTapsOnly) {
    auto* dots = stage.add<PageDots>();
    dots->set_pageCount(3);
    dots->on(CHANGE, &diary, &Diary::onEvent);
    frame();
    EXPECT_EQ(dots->get_width(), 46);
    dots->set_selectedIndex(1);
    frame();
    // Setting the index from code tells no change; the tap below does.
    EXPECT_THAT(diary.take(), IsEmpty());
    tap(44, 5);
    EXPECT_EQ(dots->get_selectedIndex(), 2);
    EXPECT_THAT(diary.take(), ElementsAre("change"));
    frame();
    EXPECT_EQ(dots->numChildren(), 3);
}

TEST_F(SliderTest, TheValueMayComeBeforeTheRangeAlsoWhileItIsShown) {
    auto* shown = stage.add<Slider>();
    shown->setRange(0, 10);
    frame();
    shown->set_value(80);
    // No frame runs between the two setters, so the 80 must outlast a maximum of 10 until the new
    // one arrives.
    shown->set_maximum(100);
    EXPECT_EQ(shown->get_value(), 80);
}

}  // namespace korvadia
