/*
 * Counts drawn frames to check that the town and the map stop being redrawn while a pop-up covers
 * them, and move again once it has gone.
 */
#include "stage/Stage.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

class RestTest : public GameTest {
protected:
    int framesDrawnIn(double seconds) {
        const int before = stage().get_drawnFrames();
        pass(seconds);
        return stage().get_drawnFrames() - before;
    }
};

TEST_F(RestTest, TownAndMapStandStillUnderAPopup) {
    enter("empire");
    for (const std::string view : {"TownOverview", "UIMapView"}) {
        SCOPED_TRACE(view);
        open(view);
        pass(8);  // until all toasts have gone
        // Proves that the view does move by itself; otherwise the low count under the pop-up would
        // mean nothing.
        EXPECT_GT(framesDrawnIn(4), 20);
        open("RateAppScreen");
        pass(3);
        EXPECT_LE(framesDrawnIn(4), 4);  // only the stocks change the picture
        tap("Remind me later");
        pass(2);
        EXPECT_GT(framesDrawnIn(4), 20);
    }
}

}  // namespace
}  // namespace korvadia
