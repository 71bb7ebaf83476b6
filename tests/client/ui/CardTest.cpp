/*
 * Checks a card that turns over when a button inside one of its contents sends REVOLVE. Both
 * contents hold such a button at a different x, so a test can start the turn by a tap, let the
 * animation run in steps, and then ask which side is visible and where its button lies.
 */
#include "client/ui/ThemeFixture.h"
#include "ui/frames/RevolvableCard.h"

namespace korvadia {
namespace {

struct Card : ThemeFixture {
    struct Side : LayoutGroup {
        KorvaButton* flip = add<KorvaButton>();
        explicit Side(double x) {
            flip->set_x(x);
            flip->resize(40, 40);
            flip->set_customTriggered(RevolvableCard::REVOLVE);
        }
    };
    Card() {
        card->set_frontContent(front);
        card->set_backContent(back);
        card->set_horizontalPadding(10);
        card->resize(300, 200);
        frame();
    }
    // These members are set up after ThemeFixture has built the stage and its themes but before
    // the constructor's body, which hands the sides to the card.
    RevolvableCard* card = stage.add<RevolvableCard>();
    Ref<Side> front = make<Side>(0), back = make<Side>(100);
};

TEST_F(Card, TurnsOverWhenAContentAsksForItAndItsBackReadsFromTheLeft) {
    tap(*front->flip);
    // A second tap during the turn must be ignored; otherwise the card would end on its front
    // again.
    tap(*front->flip);
    frame(0.1);
    EXPECT_TRUE(front->get_visible());
    frame(0.2);
    EXPECT_TRUE(back->get_visible());
    EXPECT_FALSE(front->get_visible());
    // The contents change places in mid-turn, but the current side changes only at the end: at 0.3
    // seconds the back is visible and the side is still the front, at 0.5 it is the back.
    EXPECT_EQ(card->get_currentSide(), RevolvableCard::SIDE_FRONT);
    frame(0.2);
    EXPECT_EQ(card->get_currentSide(), RevolvableCard::SIDE_BACK);
    EXPECT_NEAR(back->flip->toStage({0, 0}).x, scaled(10) + 100, 0.01);
    // The right corner has to lie 40 further right than the left one. On a mirrored back it would
    // lie to the left.
    EXPECT_NEAR(back->flip->toStage({40, 0}).x, scaled(10) + 140, 0.01);

    tap(*back->flip);
    frame(0.5);
    EXPECT_EQ(card->get_currentSide(), RevolvableCard::SIDE_FRONT);
    EXPECT_TRUE(front->get_visible());
    EXPECT_FALSE(back->get_visible());
}

TEST_F(Card, AContentThatIsReplacedTakesTheSideThatIsShown) {
    tap(*front->flip);
    frame(0.5);
    auto other = make<Side>(50);
    // The back is showing at this moment, so the new content must become visible without another
    // turn.
    card->set_backContent(other);
    frame();
    EXPECT_TRUE(other->get_visible());
    tap(*other->flip);
    frame(0.5);
    EXPECT_TRUE(front->get_visible());
    EXPECT_FALSE(other->get_visible());
}

}  // namespace
}  // namespace korvadia
