/*
 * Checks the shared text formats and the looks that the theme gives to texts. The pool hands out
 * formats sized for the device scale, and texts take them as their own until a setter changes
 * something. The tests therefore watch two things: that the right numbers come out, and that a
 * change to one text does not reach a format that others use.
 */
#include "client/ui/ThemeFixture.h"
#include "ui/text/Label.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {
namespace {

using Pool = TextFormatPool;
using Glow = GlowTextFieldTextRenderer;
using Styled = Label;

class GameText : public ThemeFixture {
protected:
    // The scale is static, so it applies to every format fetched after this call until it is set
    // again.
    static void scaleBy(double scale) { KorvaDeviceCapabilities::totalScale = scale; }
};

TEST_F(GameText, FormatsAreSharedAndFitTheDevice) {
    EXPECT_EQ(Pool::getDefaultText(), Pool::getDefaultText());
    EXPECT_NE(Pool::getDefaultText(), Pool::getDefaultText(TextAlign::center));
    // Recolouring a format leads to the same result as asking the pool for that colour directly.
    EXPECT_EQ(Pool::getTextformatCopyWithAnOtherColor(*Pool::getSmallerText(), Pool::WHITE),
              Pool::getSmallerText(TextAlign::left, Pool::WHITE));

    const struct {
        double scale;
        // A function instead of a finished format, because the format must be fetched after the
        // scale of its row is set. The lambdas are needed where a function has default arguments,
        // which a call through a pointer cannot fill in.
        PooledTextFormat (*format)();
        double size, leading;
    } cases[] = {
        {0.75, [] { return Pool::getDefaultText(); }, 15, 0},
        {0.75, [] { return Pool::getCalibriDefaultText(); }, 17, -1},
        {1.5, [] { return Pool::getCalibriDefaultText(); }, 34, -3},
        {0.5, Pool::getUnscaledSmallCalibriBoldText, 15, 0},
        {1.25, Pool::getUnscaledSmallCalibriBoldText, 22, 0},
        {1, Pool::getNewTabBarTextformat, 16, -5},
        {2, Pool::getNewTabBarTextformat, 32, -8},
        {2, Pool::getNewTabBarDownTextformat, 30, -10},
        {1.5, [] { return Pool::getTextformatCopyWithAnOtherFontSize(*Pool::getDefaultText(), 14); }, 14, 0},
    };
    // The numbers do not all grow in step. From scale 1 to 2 the tab bar's size doubles from 16 to
    // 32, but its leading goes from -5 to -8. A size that is asked for by number is not scaled: 14
    // stays 14 at 1.5.
    for (auto& [scale, format, size, leading] : cases) {
        scaleBy(scale);
        EXPECT_EQ(format()->size, size) << "at " << scale;
        EXPECT_EQ(format()->leading, leading) << "at " << scale;
    }
}

TEST_F(GameText, AStyleKeepsItsOwnFormat) {
    const std::string style = "a style of this test";
    EXPECT_FALSE(Pool::hasThemeFormat(style));
    // The stored format has the same properties as the default one and must still be an entry of
    // its own.
    const auto kept = Pool::storeThemeFormat(style, *Pool::getDefaultText());
    EXPECT_EQ(Pool::getThemeFormat(style), kept);
    EXPECT_NE(kept, Pool::getDefaultText());
}

TEST_F(GameText, AChangeOfAFormatKeepsSomeOfItsProperties) {
    auto* const text = stage.add<Glow>("Sparta");
    text->set_textFormat(Pool::getCalibriDefaultText(TextAlign::center));
    frame();
    // The leading of this format is -2, so leaving it out after the last line makes the text 2
    // taller than its field reports.
    EXPECT_EQ(text->get_height(), text->get_textField().get_textHeight() + 2)
        << "the height leaves out the leading after the text";

    // The two setters differ: set_bold() keeps the alignment and the leading, while
    // set_fontColor() keeps the bold type but puts the alignment back to left and the leading to
    // 0.
    text->set_bold(true);
    EXPECT_EQ(text->get_textFormat()->align, TextAlign::center);
    EXPECT_EQ(text->get_textFormat()->leading, -2);
    text->set_fontColor(0xFF0000);
    EXPECT_TRUE(text->get_textFormat()->bold);
    EXPECT_EQ(text->get_textFormat()->align, TextAlign::left);
    EXPECT_EQ(text->get_textFormat()->leading, 0);
    EXPECT_FALSE(Pool::getCalibriDefaultText(TextAlign::center)->bold) << "other texts share this format";

    auto* const bare = stage.add<Glow>("no format yet");
    bare->set_align(TextAlign::right);
    EXPECT_EQ(bare->get_textFormat()->align, TextAlign::right);
}

TEST_F(GameText, LooksComeFromTokensAndNames) {
    // Puts the text on the stage first, since the theme dresses it there, then collects what can
    // be seen of it. Index 0 is the font and index 6 tells whether there is a glow.
    const auto look = [&](Ref<Glow> text) {
        stage.addChild(text);
        const auto& format = *text->get_textFormat();
        return std::tuple(format.font, format.size, format.color, format.bold, format.align, text->get_wordWrap(),
                          text->get_glow().blur > 0);
    };
    auto tokenByToken = make<Styled>("");
    for (const char* token : {"ALIGN_CENTER", "MULTILINE", "SMALL_TEXT"}) tokenByToken->addStyle(token);
    EXPECT_EQ(look(tokenByToken),
              look(make<Styled>("", Styled::MULTILINE_CENTERED_STYLE + std::string(" SMALL_TEXT"))));

    const auto usual = look(make<Styled>(""));
    // An initializer's name works for one class of text only: a Label ignores this one, a Glow
    // gets its font from it.
    EXPECT_EQ(look(make<Styled>("", "singlelineTrajanInitializer")), usual) << "a name of another class";
    EXPECT_EQ(std::get<0>(look(make<Glow>("", "singlelineTrajanInitializer"))), "Trajan");
    EXPECT_FALSE(std::get<6>(usual)) << "black on paper";
    EXPECT_TRUE(std::get<6>(look(make<Styled>("", "YELLOW_TEXT"))));
    EXPECT_FALSE(std::get<6>(look(make<Styled>("", "YELLOW_TEXT NO_GLOW"))));

    auto owned = make<Glow>("");
    // The format is set before the text joins the stage, so the theme finds it there and has to
    // leave it alone.
    owned->set_textFormat(Pool::getToastText());
    look(owned);
    EXPECT_EQ(owned->get_textFormat(), Pool::getToastText()) << "the owner's format stays";
}

}  // namespace
}  // namespace korvadia
