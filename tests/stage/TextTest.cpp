/*
 * Checks how a text on the stage is drawn, measured, shared and cut, mostly by comparing whole
 * pictures read back from the stage. The fixture puts one text there; a test changes it, takes a
 * picture and compares that with an earlier one. A log written by the drawing callback shows
 * whether a text was drawn anew or left alone. The last test needs no stage and checks how long
 * markup is split into pieces.
 */
#include "stage/Text.h"

#include <gmock/gmock.h>
#include <sys/resource.h>

#include <cstring>

#include "stage/StageFixture.h"
#include "stage/TextLayout.h"
#include "stage/TextPicture.h"
#include "support/TestFonts.h"

namespace korvadia {
namespace {

struct Inscription : Text {
    using Text::Text;
    void onTextDrawn(bool restored) override { log += restored ? "restored " : "drawn "; }
    std::string log;
};

struct TextTest : StageFixture {
    TextTest() {
        addTestFonts();
        format->font = "Calibri";
        format->size = 30;
        format->color = 0xffffff;
        text = stage.add<Inscription>("Ill", format);
        text->place(10, 10);
    }
    // Steps the stage before reading, so that changes made since the last picture are in this one.
    std::vector<Color> picture() {
        stage.step(0);
        return stage.readPixels();
    }
    Ref<TextFormat> format = make<TextFormat>();
    Inscription* text;
};

TEST_F(TextTest, IsDrawnAgainOnlyWhenItHasChanged) {
    stage.step(0);
    text->set_text("Ill");
    text->set_glow({});
    text->place(12, 12);
    stage.step(0);
    EXPECT_EQ(text->log, "drawn ");
    text->set_glow({0xff0000, 3});
    text->validate();
    text->validate();
    // The copy has equal values but is a new object, and counts as a change. With the first
    // drawing and the one for the glow, this makes three; the second validate() finds nothing to
    // do.
    text->set_format(make<TextFormat>(*format));
    stage.step(0);
    EXPECT_EQ(text->log, "drawn drawn drawn ");
    const int frames = stage.get_drawnFrames();
    stage.step(0);
    EXPECT_EQ(stage.get_drawnFrames(), frames);
}

TEST_F(TextTest, ComesBackAfterALostContext) {
    text->set_glow({0xff0000, 3});
    const auto before = picture();
    // A blank stage would also come back equal, so the picture must first be shown to hold more
    // than one colour.
    EXPECT_NE(before, std::vector(before.size(), before[0]));
    window.loseContext();
    EXPECT_EQ(picture(), before);
    EXPECT_EQ(text->log, "drawn restored ");
}

TEST_F(TextTest, StandsSharpOnWholePixels) {
    const auto before = picture();
    // Both coordinates round to 10, where the text already stands, so nothing may change until
    // snapping is turned off.
    text->place(10.3, 9.8);
    EXPECT_EQ(picture(), before);
    text->set_snapToPixels(false);
    EXPECT_NE(picture(), before);
}

TEST_F(TextTest, OnlyItsBeginningIsBold) {
    text->set_markup(Markup::written("<b>Ill Ill</b>"));
    const auto bold = picture();
    // The letters stay the same and only the reach of the bold tag differs, so equal pictures
    // would mean that the first style was used for the whole text.
    text->set_markup(Markup::written("<b>Ill</b> Ill"));
    EXPECT_NE(picture(), bold);
}

// An enlarged text must look like a text of twice the size, not like an enlarged picture.
TEST_F(TextTest, StaysSharpWhenEnlarged) {
    format = make<TextFormat>(*format);
    format->size = 20;
    text->set_format(format);
    text->set_scale(2);
    const auto enlarged = picture();
    auto large = make<TextFormat>(*format);
    large->size = 40;
    text->set_scale(1);
    text->set_format(large);
    const auto expected = picture();
    int different = 0;
    for (std::size_t i = 0; i < expected.size(); ++i) {
        const int one = enlarged[i] & 0xff, other = expected[i] & 0xff;
        // Edges may differ a little: a pixel counts only if its lowest colour byte is off by more
        // than 40.
        different += std::abs(one - other) > 40;
    }
    EXPECT_LT(different, 20);
}

TEST_F(TextTest, MeasuresOtherTextsWithoutShowingThem) {
    const auto before = picture();
    const double width = text->get_textWidth();
    auto small = make<TextFormat>(*format);
    small->size = 15;
    EXPECT_GT(text->measure("Illyria").x, width);
    // Size 15 is half of the fixture's 30, so the width must halve too, give or take a pixel of
    // rounding.
    EXPECT_NEAR(text->measure("Ill", small).x, width / 2, 1);
    EXPECT_EQ(text->get_textWidth(), width);
    EXPECT_EQ(picture(), before);
}

TEST_F(TextTest, EqualTextsShareTheirPicture) {
    const TextLook look{"Hill", format};
    const auto layout = TextLayout::of(look);
    EXPECT_EQ(TextLayout::of(look), layout);
    const auto picture = TextPicture::of(*layout, {0, 3}, 1);
    EXPECT_EQ(TextPicture::of(*layout, {0, 3}, 1), picture);
    // The glow is part of what identifies a picture: one that differs only in its size, 4 instead
    // of 3, must not be shared.
    EXPECT_NE(TextPicture::of(*layout, {0, 4}, 1), picture);
}

std::string repeated(std::string_view part, int times) {
    std::string text;
    while (times-- > 0) text += part;
    return text;
}

TEST_F(TextTest, ALongTextLooksTheSameWhereverItIsScrolledTo) {
    text->set_text(repeated("Illyria gjpq\n", 300));
    text->set_glow({0xff0000, 3});
    const double line = text->get_textHeight() / text->get_lineCount();
    // Starting two lines down leaves text above the stage as well as below it, as at the later
    // positions. All moves are whole lines, so each must show the same picture.
    text->set_y(-2 * line);
    const auto top = picture();
    EXPECT_NE(top, std::vector(top.size(), top[0]));
    // Goes line by line at first, then far down and back up. At 280 there are still 20 of the 300
    // lines left to fill the stage.
    for (const int lines : {18, 19, 20, 21, 22, 23, 24, 25, 280, 3}) {
        text->set_y(-lines * line);
        EXPECT_TRUE(picture() == top) << lines;
    }
    window.loseContext();
    EXPECT_TRUE(picture() == top);
}

TEST_F(TextTest, CostsNoMoreThanWhatCanBeSeenOfIt) {
    const auto memory = [] {
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        // On Linux ru_maxrss counts kilobytes, so the shift gives megabytes. It is a peak that
        // never falls, so the limit below holds for all cases together.
        return usage.ru_maxrss >> 10;
    };
    // The first drawing's own memory is spent before the measurement starts.
    picture();
    const long before = memory();
    text->set_wrapWidth(1000);
    for (const bool wraps : {true, false})
        for (const char* part : {"W", "Wide ", "Wide Wide Wide Wide Wide Wide Wide Wide Wide Wide Wide\n", "\u0301",
                                 "<font size='200'>W</font>\n"}) {
            text->set_wordWrap(wraps);
            // Each case is about 200,000 bytes long, whatever its part: 40,000 times the five
            // bytes of "Wide ", for example, or 100,000 accents piled on one letter.
            text->set_markup(Markup::written("Ill" + repeated(part, 200'000 / std::strlen(part))));
            const auto shown = picture();
            EXPECT_NE(shown, std::vector(shown.size(), shown[0])) << part;
            ASSERT_LT(memory() - before, 300) << "MB for " << part;
            EXPECT_LE(text->get_plainText().size(), 1u << 16);
        }
    text->set_wordWrap(true);
    // 13 bytes times 2000 make 26,000, well below the 65,536 allowed above, so nothing may be cut
    // off.
    text->set_text(repeated("A long tale. ", 2000));
    EXPECT_EQ(text->get_plainText().size(), text->get_text().size()) << "a text of this length is shown whole";
}

TEST(LongTextSplitterTest, CutsAtBreaksAndBlanksOutsideOfLinks) {
    const auto pieces = [](std::string_view markup) {
        std::vector<std::string> pieces;
        for (const Markup& piece : LongTextSplitter::split(markup, 5)) pieces.push_back(piece.get_source());
        return pieces;
    };
    using testing::ElementsAre;
    EXPECT_THAT(pieces(""), ElementsAre());
    EXPECT_THAT(pieces("short"), ElementsAre("short"));
    // The break at the cut is swallowed, with \r\n as one; the second \n belongs to the next
    // piece.
    EXPECT_THAT(pieces("one two\r\n\nthree"), ElementsAre("one two", "\nthree"));
    EXPECT_THAT(pieces("one two three four"), ElementsAre("one two", "three four"));
    // The limit counts characters, not bytes: the first word has four letters but more than five
    // bytes, and still the cut comes only at the second blank.
    EXPECT_THAT(pieces("Ζεύς καὶ Ἥρα<br>ἀεί"), ElementsAre("Ζεύς καὶ", "Ἥρα<br>ἀεί"));
    // Without a blank, the cut comes at twice the limit: three entities, each counted as one
    // character, and seven letters make 10.
    EXPECT_THAT(pieces("&lt;&amp;&gt;abcdefghijkl"), ElementsAre("&lt;&amp;&gt;abcdefg", "hijkl"));
    // Tags still open at a cut are opened again in the next piece, in the same order, so that its
    // style goes on.
    EXPECT_THAT(pieces("<b>bold <font color=\"#ff0000\">red\nstill</font></b> thin"),
                ElementsAre("<b>bold <font color=\"#ff0000\">red", "<b><font color=\"#ff0000\">still</font></b> thin"));
    // No blank inside the link is used, though the text there runs far past the limit.
    EXPECT_THAT(pieces("to <a href=\"a,1\">a town by the sea</a> and on"),
                ElementsAre("to <a href=\"a,1\">a town by the sea</a>", "and on"));
}

}  // namespace
}  // namespace korvadia
