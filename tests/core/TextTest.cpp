#include "core/Text.h"

#include <gtest/gtest.h>

#include <cmath>
#include <iterator>

#include "core/Number.h"
#include "core/Pattern.h"

namespace korvadia {
namespace {

TEST(Number, CutsAndWrapsToInt) {
    const struct {
        double number;
        int integer;
    } cases[] = {{-2.7, -2},
                 {2147483647.9, 2147483647},
                 {2147483648.0, -2147483648},
                 {-2147483649.0, 2147483647},
                 {4294967297.5, 1},
                 {1e300, 0},
                 {NAN, 0},
                 {-INFINITY, 0}};
    for (auto& [number, integer] : cases) EXPECT_EQ(toInt(number), integer) << number;
    EXPECT_EQ(boundedInt(3e9), 2147483647);
    EXPECT_EQ(boundedInt(-INFINITY), -2147483648);
    EXPECT_EQ(boundedInt(NAN), 0);
    EXPECT_EQ(toUint(-1), 4294967295u);
}

TEST(Number, DifferencesAndDivisionsStayWithinAnInt) {
    EXPECT_EQ(difference(3, 5), -2);
    EXPECT_EQ(difference(-2147483648, 1), -2147483648);
    EXPECT_EQ(difference(2147483647, -1), 2147483647);
    EXPECT_EQ(divideUp(60, 60), 1);
    EXPECT_EQ(divideUp(61, 60), 2);
    EXPECT_EQ(divideUp(-61, 60), -1);
    EXPECT_EQ(divideUp(2147483647, 0.5), 2147483647);
    EXPECT_EQ(divideUp(5, 0), 0);
}

TEST(Number, HasThreeRoundings) {
    const double numbers[][4] = {{-2.5, -2, -2, -2}, {-2.7, -2, -2, -3}, {2.5, 3, 2, 3}, {2.1, 3, 2, 2}};
    for (auto& [number, up, cut, nearest] : numbers) {
        EXPECT_EQ(roundUp(number), up);
        EXPECT_EQ(cutFraction(number), cut);
        EXPECT_EQ(roundNearest(number), nearest);
    }
}

TEST(Number, IsReadFromTextAndWrittenAsShortAsPossible) {
    const std::pair<double, const char*> written[] = {{50, "50"},
                                                      {33.25, "33.25"},
                                                      {0.5, "0.5"},
                                                      {1700000000000, "1700000000000"},
                                                      {0.1 + 0.2, "0.30000000000000004"},
                                                      {1e20, "100000000000000000000"},
                                                      {1e-7, "1e-07"},
                                                      {-1.5, "-1.5"},
                                                      {-INFINITY, "-Infinity"},
                                                      {NAN, "NaN"}};
    for (auto& [number, text] : written) EXPECT_EQ(toText(number), text);

    const std::pair<const char*, double> read[] = {
        {" 12.5\n", 12.5}, {"+3", 3}, {".5", 0.5}, {"-1e3", -1000}, {"1e999", INFINITY}};
    for (auto& [text, number] : read) EXPECT_EQ(toNumber(text), number) << text;
    for (const char* text : {"", " ", "-", "12 towns", "nan", "inf", "--1", "1,5"}) {
        EXPECT_TRUE(std::isnan(toNumber(text))) << text;
        EXPECT_EQ(toInt(text), 0) << text;
    }
    EXPECT_EQ(toLeadingInteger(" 12.7 towns"), 12);
    EXPECT_TRUE(std::isnan(toLeadingInteger("towns 12")));
}

// The letter "𐍈" has two code units.
TEST(Text, CountsCodeUnitsAndNeverCutsACharacter) {
    const std::string text = "aω𐍈z";
    EXPECT_EQ(textLength(text), 5u);
    EXPECT_EQ(textPosition(text, "z"), 4u);
    EXPECT_EQ(textPosition(text, "a", 1), notFound);
    const struct {
        std::size_t from, length;
        const char* part;
    } cases[] = {{0, 2, "aω"}, {0, 3, "aω"}, {1, 3, "ω𐍈"}, {2, notFound, "𐍈z"}, {3, 2, "z"}, {3, 1, ""}, {9, 1, ""}};
    for (auto& [from, length, part] : cases) EXPECT_EQ(textPart(text, from, length), part) << from << " " << length;
    EXPECT_EQ(textLength("\xFF\xCF"), 2u);  // broken bytes count, too
}

TEST(Text, ComparesByCodeUnit) {
    const char* const ascending[] = {"", "Z", "a", "ab", "ä", "ω", "𐍈", "\uE000", "\uFF5E"};
    for (auto a = std::begin(ascending); a != std::end(ascending); ++a)
        for (auto b = std::begin(ascending); b != std::end(ascending); ++b)
            EXPECT_EQ(compareTexts(*a, *b) < 0, a < b) << *a << " " << *b;
    EXPECT_EQ(lowerCase("ΚΌΡΒΑ Äß"), "κόρβα äß");
}

TEST(Text, TrimsAndReplaces) {
    EXPECT_EQ(trimmed(" \n a b\u00A0 "), "a b");
    EXPECT_EQ(trimmed(" "), "");
    EXPECT_EQ(replaceAll("%s %s", "%s", "%s!"), "%s! %s!");
}

TEST(Pattern, FindsWithOrWithoutLetterCaseFirstOrAll) {
    const std::string text = "[town]Θήβα[/town] [TOWN]7[/TOWN]";
    const char* const town = "\\[town\\](.*?)\\[/town\\]";
    EXPECT_EQ(Pattern(town).replace(text, "<$1$>"), "<Θήβα$> [TOWN]7[/TOWN]");
    EXPECT_EQ(Pattern(town, true).replace(text, "$1$1"), "ΘήβαΘήβα 77");
    EXPECT_EQ(Pattern(town, true).replace(text, "", 1), " [TOWN]7[/TOWN]");
    EXPECT_EQ(Pattern(town, true).matches(text)[1][1], "7");
    EXPECT_EQ(Pattern("x*").replace("axb", "-"), "-a--b-");
    EXPECT_FALSE(Pattern("(a+)+$").isIn(std::string(1000, 'a') + "b"));  // a naive search would take for ever here
    EXPECT_THROW(Pattern("(town"), std::invalid_argument);
}

TEST(Text, ReadsAndWritesBase64) {
    const std::pair<std::string, const char*> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {{"\0\xFF\x10\xFF", 4}, "AP8Q/w=="}};
    for (auto& [bytes, text] : cases) {
        EXPECT_EQ(toBase64(bytes), text);
        EXPECT_EQ(fromBase64(text), bytes);
    }
    EXPECT_EQ(fromBase64("Zm8"), "fo");
    EXPECT_EQ(fromBase64("Zm9v\nZm9v"), "foo");
}

}  // namespace
}  // namespace korvadia
