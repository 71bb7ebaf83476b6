/*
 * Checks how text is laid out and drawn: wrapping, markup, text in both directions, carets,
 * missing signs and glow. The fixture builds layouts from one shared format, as plain text or as
 * markup, and turns them into bitmaps where pixels are to be compared. Positions count UTF-16 code
 * units, so a sign such as U+1F3DB takes two. A replacement of a Fontconfig function counts the
 * searches for fonts in the whole program.
 */
#include "stage/TextLayout.h"

#include <dlfcn.h>
#include <gtest/gtest.h>

#include "stage/TextDrawing.h"
#include "support/TestFonts.h"

static int fontsAsked = 0;

// Replaces the library's function, to count how often a font is searched.
extern "C" FcPattern* FcFontMatch(FcConfig* config, FcPattern* pattern, FcResult* result) {
    // RTLD_NEXT finds the definition after this one in the search order, which is the library's
    // own; calling FcFontMatch by name would end up here again. The static keeps the address after
    // the first call.
    static const auto original = reinterpret_cast<decltype(&FcFontMatch)>(dlsym(RTLD_NEXT, "FcFontMatch"));
    ++fontsAsked;
    return original(config, pattern, result);
}

namespace korvadia {
namespace {

struct TextLayoutTest : testing::Test {
    TextLayoutTest() {
        addTestFonts();
        format->font = "Calibri";
        format->size = 20;
    }
    // A room of 0 sets no limit: it also switches off the last flag, so lines end only at breaks
    // in the text.
    Ref<const TextLayout> plain(const std::string& text, double room = 0) {
        return TextLayout::of({text, format, room, false, true, room > 0});
    }
    Ref<const TextLayout> html(const std::string& text, double room = 0) {
        return TextLayout::of({text, format, room, true, true, room > 0});
    }
    static TextDrawing drawn(const Ref<const TextLayout>& text, const TextGlow& glow = {}) {
        TextDrawing drawing;
        drawing.draw(*text, glow);
        return drawing;
    }
    Ref<TextFormat> format = make<TextFormat>();
};

const std::string longText = "The council of the island meets when the moon is full. Τhe harbour is closed until then.";

TEST_F(TextLayoutTest, WrapsToTheRoomAndMeasuresExactly) {
    const auto line = plain(longText);
    EXPECT_EQ(line->get_lines().size(), 1u);
    for (double room : {60, 133, 200, 301}) {
        const auto wrapped = plain(longText, room);
        EXPECT_LE(wrapped->get_width(), room);
        EXPECT_EQ(wrapped->get_height(), line->get_height() * wrapped->get_lines().size());
        // A text with exactly the room that it needs must not be broken in another way.
        const auto again = plain(longText, wrapped->get_width());
        EXPECT_EQ(again->get_lines().size(), wrapped->get_lines().size()) << room;
    }
    // With the exact width of the single line, rounding must not push the last word down.
    EXPECT_EQ(plain(longText, line->get_width())->get_lines().size(), 1u);
}

TEST_F(TextLayoutTest, CountsTheLeadingAfterEveryLine) {
    const double height = plain("a\nb\nc")->get_height();
    format = make<TextFormat>(*format);
    format->leading = -3;
    // Three lines at -3 each: the last line counts as well, though nothing follows it.
    EXPECT_EQ(plain("a\nb\nc")->get_height(), height - 9);
}

TEST_F(TextLayoutTest, AlignsWithinItsRoom) {
    const struct {
        TextAlign align;
        double share;
    } cases[] = {{TextAlign::left, 0}, {TextAlign::center, 0.5}, {TextAlign::right, 1}};
    for (auto& [align, share] : cases) {
        // A layout refers to the format it was given, so a new setting goes into a copy and not
        // into the shared object.
        format = make<TextFormat>(*format);
        format->align = align;
        const auto line = plain("Athens", 200)->get_lines()[0];
        EXPECT_NEAR(line.x, (200 - line.width) * share, 0.5);
    }
}

TEST_F(TextLayoutTest, ReadsMarkupWhateverStateItIsIn) {
    // Broken markup must still give a text. Unknown tags and entities stay as written, a tag cut
    // off by the end disappears, crossed tags do no harm, and each invalid byte becomes U+FFFD.
    const struct {
        const char *markup, *text;
    } cases[] = {
        {"a<b>b</b><i>c</i><br>d<br/>e\nf<BR />g", "abc\nd\ne\nf\ng"},
        {"<font color='#FF0000' size=\"30\">big</font> <a href='town,5'>Sparta</a>", "big Sparta"},
        {"<a href=\"x\"><font color='red'>crossed</a></font>", "crossed"},
        {"1 < 2 & 3 > 2 &amp; &lt;b&gt; &#8734;&nope;", "1 < 2 & 3 > 2 & <b> \u221e&nope;"},
        {"<Hero> and <bob> <3 </i></b>", "<Hero> and <bob> <3 "},
        {"cut <font color='#FF", "cut "},
        {"<font color='#FF0000>no end</font>", "no end"},
        {"<", "<"},
        {"", ""},
        {"\xff\xfe", "\ufffd\ufffd"},
    };
    for (auto& [markup, text] : cases) EXPECT_EQ(html(markup)->get_text(), text);
    EXPECT_EQ(plain("<b>a</b>&amp;")->get_text(), "<b>a</b>&amp;");
}

TEST_F(TextLayoutTest, TellsTheFormatOfARange) {
    const auto text = html("See <a href='town,5'>Sp<font color='#123456'>ar</font>ta</a>, <b>now</b>");
    // The end is exclusive: "Sparta" takes the positions 4 to 9, and the coloured "ar" 6 and 7.
    const auto link = text->formatOf(4, 10);
    EXPECT_EQ(link->url, "town,5");
    EXPECT_EQ(text->formatOf(6, 8)->color, 0x123456u);
    EXPECT_EQ(text->formatOf(6, 8)->url, "town,5");
    // This range begins before the link, so it has no link as a whole.
    EXPECT_EQ(text->formatOf(2, 6)->url, "");
    EXPECT_TRUE(text->formatOf(12, 15)->bold);
    // Where no markup applies, the result is the very format that was passed in.
    EXPECT_EQ(text->formatOf(0, 3), format);
}

TEST_F(TextLayoutTest, FindsEveryCharacterInItsBox) {
    const auto text =
        html("Wall \U0001f3db <b>of</b> שלום לכם Athens مرحبا, wrapped <font size='30'>twice</font>.", 150);
    ASSERT_GT(text->get_lines().size(), 2u);
    int boxes = 0;
    for (int i = 0; i < 60; ++i) {
        const auto box = text->characterBox(i);
        // Positions without a box, or with hardly any width, can't be found by a point, so they
        // are left out.
        if (!box || box->width < 0.5 || i == 6) continue;  // 6 is the second half of a character
        ++boxes;
        EXPECT_EQ(text->characterAt(box->center()), i);
    }
    // Makes sure that the skipping above hasn't left too little to check.
    EXPECT_GT(boxes, 40);
    EXPECT_EQ(text->characterAt({-5, 5}), -1);
    EXPECT_EQ(text->characterAt({5, 1000}), -1);
    EXPECT_FALSE(text->characterBox(1000));
    // Position 1 is the line break, which has no box.
    EXPECT_FALSE(plain("a\nb")->characterBox(1));
}

TEST_F(TextLayoutTest, MarksPlacesWithoutTakingRoom) {
    // U+E001 is a private-use character that serves as a marker. Position 1 is the marker in one
    // text and the b in the other, and both must start at the same x.
    const auto bare = plain("ab"), marked = plain("a\ue001b");
    EXPECT_EQ(marked->get_width(), bare->get_width());
    EXPECT_NEAR(marked->characterBox(1)->x, bare->characterBox(1)->x, 0.01);
    EXPECT_EQ(drawn(marked).bitmap.pixels, drawn(bare).bitmap.pixels);
}

TEST_F(TextLayoutTest, SelectsInBothDirections) {
    const auto text = plain("ab שלום cd");  // the Hebrew word runs from right to left
    EXPECT_EQ(text->rangeBoxes(0, 10).size(), 1u);
    // The range holds "b", the space and the first two Hebrew letters. Those two stand at the
    // right end of their word, away from the "b", so the selection falls into two boxes, while the
    // whole text needs one.
    const auto boxes = text->rangeBoxes(1, 5);
    ASSERT_EQ(boxes.size(), 2u);
    double selected = 0, letters = 0;
    for (auto& box : boxes) selected += box.width;
    for (int i = 1; i < 5; ++i) letters += text->characterBox(i)->width;
    EXPECT_NEAR(selected, letters, 0.1);
}

TEST_F(TextLayoutTest, PlacesTheCaretBetweenCharacters) {
    // the temple has two code units, and the accent is a sign of its own
    const std::string word = "a\U0001f3dbe\u0301z";
    const auto text = plain(word);
    std::vector<int> forth, back, right;
    // Each step starts from the position that the last one returned. The stops are 1, 3, 5 and 6:
    // 2 lies within the temple, and 4 between the e and its accent.
    for (int i = 0; forth.size() < 4; forth.push_back(i)) i = text->caretBeside(i, CaretStep::forth);
    for (int i = 6; back.size() < 4; back.push_back(i)) i = text->caretBeside(i, CaretStep::back);
    for (int i = 0; right.size() < 4; right.push_back(i)) i = text->caretBeside(i, CaretStep::right);
    EXPECT_EQ(forth, (std::vector{1, 3, 5, 6}));
    EXPECT_EQ(right, forth);
    EXPECT_EQ(back, (std::vector{5, 3, 1, 0}));
    // At either end of the text the caret stays where it is.
    EXPECT_EQ(text->caretBeside(6, CaretStep::forth), 6);
    EXPECT_EQ(text->caretBeside(0, CaretStep::left), 0);

    const auto wrapped = plain(longText, 150);
    for (int i = 0; i < 80; ++i) {
        const Rect caret = wrapped->caretBox(i);
        // Aims slightly inside the caret's box, as a point on its edge could belong to the
        // neighbouring line or character.
        EXPECT_EQ(wrapped->caretAt({caret.x + 0.1, caret.y + 1}), i);
    }
    const auto& first = wrapped->get_lines()[0];
    // A touch far to the right picks the end of the first line. The position after it belongs to
    // the second line, so the caret would jump down if that were chosen.
    EXPECT_LT(wrapped->caretBox(wrapped->caretAt({1000, 1})).y, first.ascent) << "stays on the line that was touched";
}

TEST_F(TextLayoutTest, TakesMissingSignsFromOtherFonts) {
    const auto pixels = [&](const std::string& text) { return drawn(plain(text)).bitmap.pixels; };
    // If neither sign were found in another font, both could be drawn as the same empty box.
    EXPECT_NE(pixels("►"), pixels("⚓"));
    format = make<TextFormat>(*format);
    format->font = "Trajan";
    // In this font small letters are drawn as capitals. Signs from substitute fonts have to
    // follow, Greek without its accents and Cyrillic too.
    EXPECT_EQ(pixels("Τείχος Άρης Сенат"), pixels("ΤΕΙΧΟΣ ΑΡΗΣ СЕНАТ"));
}

TEST_F(TextLayoutTest, LooksForNoFontWhereNoneHasTheSign) {
    std::string signs;
    // signs that no font has
    for (int sign = 0x50000; sign < 0x50400; ++sign) signs += "&#" + std::to_string(sign) + ";";
    // Read just before the layout, since the counter is shared by the whole program and other
    // tests add to it.
    const int before = fontsAsked;
    html(signs);
    EXPECT_EQ(fontsAsked, before);
}

TEST_F(TextLayoutTest, ShowsNoMoreLinesThanItCanBreakInTime) {
    for (const char* lineBreak : {"\n", "\r", "\u2029"}) {
        std::string text;
        while (text.size() < 30000) text += "a" + std::string(lineBreak);
        // "a" and a break take two bytes, or four with U+2029, so the text asks for at least 7500
        // lines. The layout must stop well before that.
        EXPECT_LT(plain(text, 600)->get_lines().size(), 3000u);
    }
}

TEST_F(TextLayoutTest, ShowsWhatTurnsATextRoundAsItIsWritten) {
    const auto pixels = [&](const std::string& text) { return drawn(plain(text, 300)).bitmap.pixels; };
    const auto kyniska = pixels("Kyniska has joined");
    // Characters that begin an embedding, an override or an isolate. They must not change how the
    // name after them is drawn, neither in plain text nor in markup.
    for (const char* sign : {"\u202a", "\u202b", "\u202d", "\u202e", "\u2066", "\u2067", "\u2068"}) {
        EXPECT_EQ(pixels(sign + std::string("Kyniska has joined")), kyniska);
        EXPECT_EQ(drawn(html(sign + std::string("Kyniska has joined"), 300)).bitmap.pixels, kyniska);
    }
    // 8238 is U+202E, the right-to-left override. It exists only once the reference has been
    // decoded, so looking through the raw markup would miss it.
    EXPECT_EQ(drawn(html("&#8238;Kyniska has joined", 300)).bitmap.pixels, kyniska);
}

TEST_F(TextLayoutTest, DrawsTheGlowUnderAndAroundTheLetters) {
    const auto text = plain("I");
    const auto bare = drawn(text, {0xff0000, 0}), glowing = drawn(text, {0xff0000, 3});
    // A glow of 3 adds 3 pixels on each side, so the bitmap starts 3 further left and is 6 wider.
    EXPECT_EQ(glowing.x, bare.x - 3);
    EXPECT_EQ(glowing.bitmap.width, bare.bitmap.width + 6);
    const auto pixel = [](const TextDrawing& drawing, int x, int y) {
        // x and y are in the text's coordinates. Each drawing subtracts its own origin, so the
        // same point can be looked up in bitmaps of different size.
        return &drawing.bitmap.pixels[4 * ((y - drawing.y) * drawing.bitmap.width + x - drawing.x)];
    };
    const int y = bare.y + bare.bitmap.height / 2, x = bare.x + bare.bitmap.width / 2;
    EXPECT_LT(pixel(glowing, x, y)[0], 60) << "the letter stays black";
    const auto* beside = pixel(glowing, bare.x - 1, y);
    EXPECT_GT(beside[3], 100);
    EXPECT_GT(pixel(glowing, x, bare.y - 1)[3], 60);
    EXPECT_GT(pixel(glowing, x, bare.y + bare.bitmap.height)[3], 60);
    // Colours are stored multiplied by their alpha, so pure red has a red byte equal to its alpha
    // byte.
    EXPECT_EQ(beside[0], beside[3]);
    EXPECT_EQ(beside[1], 0);
}

}  // namespace
}  // namespace korvadia
