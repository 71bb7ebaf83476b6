/*
 * Checks when a loading sign blocks input and when it can be seen, which are two different
 * moments. show() blocks at once but lets the sign appear only after the given delay, and hide()
 * ends both. Time passes only through pass(), in frames of a hundredth of a second. Once the sign
 * or the flame is hidden, the stage clock must come to rest.
 */
#include "client/ui/ThemeFixture.h"
#include "stage/Image.h"
#include "ui/effects/AnimatedFlameShell.h"
#include "ui/notices/LoadingUI.h"

namespace korvadia {
namespace {

class WaitingSign : public ThemeFixture {
protected:
    // The point lies inside the 100 by 100 button, so a hit on neither the button nor the stage
    // means that the sign has caught it.
    bool isBlocking() { return stage.hitTest({50, 50}) != &stage && stage.hitTest({50, 50}) != button; }
    bool isSeen() const { return sign->get_alpha() > 0; }
    void pass(double seconds) {
        for (int i = 0; i < seconds * 100; ++i) frame(0.01);
    }

    // Added before the sign, so that the sign lies above it and can block it.
    Quad* button = stage.add<Quad>(100, 100);
    LoadingUI* sign = stage.add<LoadingUI>();
};

TEST_F(WaitingSign, ABriefWaitIsNeverSeen) {
    EXPECT_FALSE(isBlocking());
    sign->show(0.4);
    EXPECT_TRUE(isBlocking());
    pass(0.35);
    sign->hide();
    // Watches a full second after hide(), well past the 0.4 at which a forgotten timer would still
    // bring the sign up.
    for (int i = 0; i < 50; ++i) {
        EXPECT_FALSE(isSeen());
        pass(0.02);
    }
    EXPECT_FALSE(isBlocking());
}

TEST_F(WaitingSign, ComesWhenTheFirstRequestWantsIt) {
    sign->show(0.4);
    pass(0.1);
    // The longer delay must not postpone the first: at 0.35 nothing is seen, at 0.45 the 0.4 has
    // passed.
    sign->show(5);
    pass(0.25);
    EXPECT_FALSE(isSeen());
    pass(0.1);
    EXPECT_TRUE(isSeen());
}

TEST_F(WaitingSign, ATapShowsIt) {
    sign->show(5);
    pass(0.1);
    // Aimed at the button but caught by the sign, which then appears long before its 5 seconds are
    // over.
    tap(*button);
    pass(0.05);
    EXPECT_TRUE(isSeen());
}

TEST_F(WaitingSign, StaysWhenTheNextWaitBeginsWhileItFades) {
    sign->show(0);
    pass(1);
    sign->hide();
    pass(0.1);
    // The fade is still running here; if it went on, alpha would not be back at 1.
    sign->show(0.4);
    pass(1);
    EXPECT_EQ(sign->get_alpha(), 1);
    EXPECT_TRUE(isBlocking());
    sign->hide();
    pass(0.5);
    EXPECT_FALSE(isSeen() || isBlocking());
    EXPECT_TRUE(stage.clock().isResting()) << "a hidden loading circle does not turn";
}

TEST_F(WaitingSign, AFireThatIsShownAgainBurnsOn) {
    auto* const fire = stage.add<AnimatedFlameShell>();
    fire->show();
    pass(1);
    fire->hide();
    // No frame runs between hide() and show(), so the fade must be called off before it has begun.
    fire->show();
    pass(1);
    EXPECT_EQ(fire->get_alpha(), 1);
    fire->hide();
    pass(1);
    EXPECT_FALSE(fire->get_visible());
    EXPECT_TRUE(stage.clock().isResting());
    fire->removeFromParent(true);
}

}  // namespace
}  // namespace korvadia
