/*
 * Checks on a themed stage how the game's buttons fit their labels, turn taps into events, and get
 * icons and skins. The tests read results off the finished button and its children, since the
 * theme and the layout do the work. The label helpers measure the text renderer inside a button,
 * and taps are sent through the stage at the middle of a view. A frame has to run after a change
 * of width or state before the label is measured.
 */
#include "assets/AssetLoadedImage.h"
#include "client/ui/ThemeFixture.h"
#include "controls/ToggleButton.h"
#include "foundation/texts/StringCropper.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/buttons/KorvaButtonWithBgAndSubtitle.h"

namespace korvadia {
namespace {

using testing::EndsWith;

class GameButton : public ThemeFixture {
protected:
    // The width is set before the frame, so the label has already been fitted to it when the
    // reference is returned.
    KorvaButton& button(const std::string& label, double width) {
        auto* const button = stage.add<KorvaButton>(label, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(width);
        frame();
        return *button;
    }
    // The size of the displayed letters.
    static double labelSize(KorvaButton& button) { return label(button).get_textFormat()->size; }
    // Searches the direct children and takes the first text it meets. A button without one throws,
    // so the test fails with a message instead of reading through a null pointer.
    static TextRenderer& label(KorvaButton& button) {
        for (int i = 0; i < button.numChildren(); ++i)
            if (auto* text = dynamic_cast<TextRenderer*>(button.childAt(i))) return *text;
        throw std::logic_error("There is no label");
    }
    // Both edges are checked in the button's own coordinates: a label that is centred but too wide
    // would start at a negative x.
    static bool fits(KorvaButton& button) {
        return label(button).get_x() >= 0 && label(button).get_x() + label(button).get_width() <= button.get_width();
    }
};

TEST_F(GameButton, LabelsFitFirstSmallerThenCut) {
    const std::string long_ = "Unterstützungstruppen zurückschicken";
    // A short word at width 200 gives the usual size, against which the narrower buttons are
    // measured.
    auto& short_ = button("Senden", 200);
    const double usual = labelSize(short_);

    auto& smaller = button("Fertigstellen", 180);
    EXPECT_EQ(smaller.get_label(), "Fertigstellen");
    EXPECT_LT(labelSize(smaller), usual);
    EXPECT_TRUE(fits(smaller));

    // Cropping is the second resort: at the same width of 180 this text is first brought down to
    // the minimum size and then cut, so get_label() returns the shortened text.
    auto& cut = button(long_, 180);
    EXPECT_THAT(cut.get_label(), EndsWith(StringCropper::APPENDIX));
    EXPECT_EQ(labelSize(cut), cut.get_minimumTextSize());
    EXPECT_TRUE(fits(cut));

    cut.set_isEnabled(false);
    frame();
    EXPECT_EQ(labelSize(cut), cut.get_minimumTextSize()) << "a change of state keeps the size";
    // Widening brings back the whole text at the usual size, so the button must keep the full
    // label as well as the cropped one.
    cut.set_width(900);
    frame();
    EXPECT_EQ(cut.get_label(), long_);
    EXPECT_EQ(labelSize(cut), usual);
}

TEST_F(GameButton, ATapBecomesTheEventThatItsScreenWants) {
    static constexpr EventId<int> BOUGHT{"bought"};
    struct Screen : Listener {
        void onBought(int price) { paid += price; }
        void onTriggered() { ++triggered; }
        int paid = 0, triggered = 0;
    } screen;
    // The screen listens on the stage, not on the button, so the 30 only arrives if the event
    // travels up from the button.
    stage.on(BOUGHT, &screen, &Screen::onBought);
    auto& buy = button("Kaufen", 150);
    buy.set_customTriggered(BOUGHT, 30);
    tap(buy);
    EXPECT_EQ(screen.paid, 30);

    // A button with a custom event must not have a TRIGGERED listener too. Adding the listener
    // passes, but the tap throws before either handler runs: paid stays 30 and triggered stays 0.
    buy.on(TRIGGERED, &screen, &Screen::onTriggered);
    EXPECT_THROW(tap(buy), std::logic_error);
    EXPECT_EQ(screen.paid, 30);
    EXPECT_EQ(screen.triggered, 0);
}

TEST_F(GameButton, TheWordBelowBelongsToTheButton) {
    auto* const button = stage.add<KorvaButtonWithBgAndSubtitle>("ICON_PLUS");
    button->set_subtitleText("Publish");
    frame();
    int taps = 0;
    Listener ear;
    button->on(TRIGGERED, &ear, [&] { ++taps; });
    // The touch lands on the last child rather than on the middle of the button, and still has to
    // count as exactly one tap.
    tap(*button->childAt(button->numChildren() - 1));
    EXPECT_EQ(taps, 1);
}

TEST_F(GameButton, ShowsItsOtherIconAndComesBack) {
    auto* const button = stage.add<KorvaButton>("ICON_PLUS SECONDARY_STATE_ICON_MINUS");
    const auto icon = [&] { return dynamic_cast<AssetLoadedImage&>(*button->get_icon()).get_textureName(); };
    EXPECT_EQ(icon(), "ICON_PLUS");
    button->set_isInSecondaryState(true);
    EXPECT_EQ(icon(), "SECONDARY_STATE_ICON_MINUS");
    button->set_isInSecondaryState(false);
    EXPECT_EQ(icon(), "ICON_PLUS");

    // Here the state is set before the button joins the stage. It must survive until the icons are
    // there, and the way back to the first icon must still work.
    auto early = make<KorvaButton>("ICON_PLUS SECONDARY_STATE_ICON_MINUS");
    early->set_isInSecondaryState(true);
    stage.addChild(early);
    EXPECT_EQ(dynamic_cast<AssetLoadedImage&>(*early->get_icon()).get_textureName(), "SECONDARY_STATE_ICON_MINUS");
    early->set_isInSecondaryState(false);
    EXPECT_EQ(dynamic_cast<AssetLoadedImage&>(*early->get_icon()).get_textureName(), "ICON_PLUS");
}

TEST_F(GameButton, APlainButtonKeepsItsOwnSkinAndSmallButtonsHaveTheirSigns) {
    // The skin is set before the button joins the stage, where the theme could replace it.
    // Comparing the pointers means that an equal copy would fail as well.
    for (const Ref<Button>& plain : {make<Button>(), Ref<Button>(make<ToggleButton>())}) {
        const auto skin = make<Quad>(10, 10);
        plain->set_skin(skin);
        stage.addChild(plain);
        frame();
        EXPECT_EQ(plain->get_skin(), skin.get());
    }
    for (const char* style : {"cancel-button", "button-confirm"}) {
        auto* const small = stage.add<Button>(style);
        frame();
        EXPECT_NE(small->get_icon(), nullptr) << style;
    }
}

}  // namespace
}  // namespace korvadia
