/*
 * Checks that the debug view sets its text right below its button, is wide enough for it, and
 * sends its event once for one tap.
 */
#include "client/ui/ThemeFixture.h"
#include "shell/SentryDebugUi.h"

namespace korvadia {
namespace {

struct SentryDebugTest : ThemeFixture {
    struct Ear : Listener {
        void hear() { ++heard; }
        int heard = 0;
    } ear;
};

TEST_F(SentryDebugTest, ItsButtonAsksForAReport) {
    auto* view = stage.add<SentryDebugUi>();
    stage.on(SentryDebugUi::SENTRY_TEST_BUTTON_TRIGGERED, &ear, &Ear::hear);
    frame();
    // The children are found by their order: the button first, then the text.
    const DisplayObject& button = *view->childAt(0);
    const DisplayObject& text = *view->childAt(1);
    EXPECT_EQ(text.get_y(), button.get_y() + button.get_height());
    EXPECT_GE(view->get_width(), text.get_width());
    tap(*view->childAt(0));
    EXPECT_EQ(ear.heard, 1);
}

}  // namespace
}  // namespace korvadia
