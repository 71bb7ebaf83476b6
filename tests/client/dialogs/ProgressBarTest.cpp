/*
 * Measures progress bars on the stage after a frame: how wide they become for a caption, when
 * their fill is visible and how a second fill lies against the main one. A bar without a given
 * width follows its caption, while one in a stretching column follows the column. Values and
 * captions take effect in the layout, so a frame() comes before each measurement.
 */
#include "client/ui/ThemeFixture.h"
#include "controls/LayoutGroup.h"
#include "stage/Image.h"
#include "ui/bars/DualColorProgressBarWithText.h"
#include "ui/bars/ProgressBarWithIconAndText.h"

namespace korvadia {
namespace {

class CaptionedBar : public ThemeFixture {};

TEST_F(CaptionedBar, GrowsWithItsCaptionAndNeverShrinks) {
    auto* const bar = stage.add<ProgressBarWithText>();
    bar->set_text("Laden ...");
    frame();
    const double first = bar->get_width();
    bar->set_text("Die Spieldaten werden geladen ...");
    frame();
    const double wide = bar->get_width();
    EXPECT_GT(wide, first);
    // This caption needs less room than the one before, yet the bar keeps the greatest width it
    // has reached, so it doesn't jump about while captions change.
    bar->set_text(" ");
    frame();
    EXPECT_EQ(bar->get_width(), wide);
}

TEST_F(CaptionedBar, KeepsTheWidthOfItsColumn) {
    auto* const parts = stage.add<LayoutGroup>(column({.across = Align::stretch}));
    parts->set_width(300);
    auto* const bar = parts->add<ProgressBarWithText>();
    // Short, too long and very short captions in turn: here the 300 of the column wins over both
    // growing and keeping.
    for (const char* caption : {"Laden ...", "Die Spieldaten werden geladen und die Bilder ausgepackt ...", "12"}) {
        bar->set_text(caption);
        frame();
        EXPECT_EQ(bar->get_width(), 300) << caption;
    }
    parts->set_width(400);
    frame();
    EXPECT_EQ(bar->get_width(), 400);
}

TEST_F(CaptionedBar, AnEmptyBarShowsNoFill) {
    auto* const bar = stage.add<ProgressBarWithText>();
    bar->set_width(150);
    frame();
    EXPECT_FALSE(bar->get_fill()->get_visible());
    // One hundredth is enough to show the fill; before that, no value has been set.
    bar->set_value(0.01);
    frame();
    EXPECT_TRUE(bar->get_fill()->get_visible());
}

TEST_F(CaptionedBar, ShowsHowMuchIsTooMuch) {
    auto* const bar = stage.add<DualColorProgressBarWithText>(false, "DUAL_COLOR_PROGRESS_BAR_BLUE_GREEN");
    auto second = make<Quad>(16, 16);
    bar->set_secondFillSkin(second);
    bar->set_maximum(150);
    bar->set_value(120);
    // Both fills start at the same left edge. With 100 against 120 of 150 the second is the
    // shorter one, and it lies behind the main fill.
    bar->set_secondFillValue(100);
    bar->set_width(150);
    frame();
    const auto& main = *bar->get_fill();
    EXPECT_EQ(second->get_x(), main.get_x());
    EXPECT_LT(second->get_width(), main.get_width());
    EXPECT_LT(bar->childIndex(second.get()), bar->childIndex(&main));

    // Now the second value is measured back from the end of the main fill: 20 ends where the 120
    // ends, and it must lie in front to be seen.
    bar->set_isSecondFillShowingNegativeProgress(true);
    bar->set_secondFillValue(20);
    frame();
    // The right edges are sums of floating point numbers, so they are compared with a tiny
    // tolerance.
    EXPECT_NEAR(second->get_x() + second->get_width(), main.get_x() + main.get_width(), 1e-9);
    EXPECT_GT(bar->childIndex(second.get()), bar->childIndex(&main));
}

TEST_F(CaptionedBar, KeepsRoomForItsIcon) {
    auto* const bar = stage.add<ProgressBarWithIconAndText>(false, "PROGRESS_BAR_WITH_ICON_AND_TEXT");
    bar->set_iconTextureName("clock");
    bar->set_text("12:00:00");
    frame();
    // Goes over all children, so neither icon nor text may stick out on either side.
    for (int i = 0; i < bar->numChildren(); ++i) {
        const auto& part = *bar->childAt(i);
        EXPECT_GE(part.get_x(), 0);
        EXPECT_LE(part.get_x() + part.get_width(), bar->get_width());
    }
}

}  // namespace
}  // namespace korvadia
