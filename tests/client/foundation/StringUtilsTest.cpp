/*
 * Covers small helpers for texts, comparison and resets: checking addresses, shortening, rounding,
 * wrapping matches, comparing JSON loosely and running reset functions at logout. Numbers take
 * their decimal sign from the current catalogue, which is static, so the test that installs one
 * has to remove it again. The reset test follows a single run through failing, repeated, vanished
 * and removed functions.
 */
#include "foundation/texts/StringUtils.h"

#include <gtest/gtest.h>

#include <cmath>

#include "core/JsonValue.h"
#include "core/Pattern.h"
#include "foundation/ObjectUtils.h"
#include "foundation/ResetManager.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/MOParser.h"
#include "foundation/texts/StringHelper.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {
namespace {

TEST(StringUtils, KnowsAnEmailAddress) {
    // The last part of the address may have 2 to 63 letters: 63 pass here, and the "a" put before
    // them below makes 64, which fails.
    const std::string longest(63, 'a');
    for (const std::string good : {"a@b.de", "Leonidas.1%+x@mail-er.sparta.gr", "x@y.museum"})
        EXPECT_TRUE(StringUtils::isEmail(good)) << good;
    EXPECT_TRUE(StringUtils::isEmail("x@y." + longest));
    for (const std::string bad :
         {"", "a@b", "a@b.c", "a@b.c1", "a b@c.de", "a@b@c.de", "@b.de", "a@.de", "a@b.de\n", "ä@b.de"})
        EXPECT_FALSE(StringUtils::isEmail(bad)) << bad;
    EXPECT_FALSE(StringUtils::isEmail("x@y.a" + longest));
}

TEST(StringUtils, ShortensAndRounds) {
    // The limit of truncate counts characters, not bytes, and leaves out the dots. The first 6
    // characters of "Hello world" end in a space, which is dropped before them. Rounding leaves no
    // trailing zeros, so 2.004 becomes 2.00 and then "2". The ratio puts the 1 at the smaller
    // side: 1 / 0.3 gives "3.33:1".
    const struct {
        std::string text;
        const char* expected;
    } cases[] = {
        {StringUtils::truncate("Hello world", 6), "Hello..."},
        {StringUtils::truncate("Hello", 5), "Hello"},
        {StringUtils::truncate("ααααα", 4), "αααα..."},
        {StringUtils::toRoundedString(2, 2), "2"},
        {StringUtils::toRoundedString(2.004, 2), "2"},
        {StringUtils::toRoundedString(1.5, 2), "1.5"},
        {StringUtils::toRoundedString(0.3333, 2), "0.33"},
        {StringUtils::toRoundedString(100.001, 1), "100"},
        {StringUtils::formatRatioWithVariablePositionOfOne(0.3), "3.33:1"},
        {StringUtils::formatRatioWithVariablePositionOfOne(1), "1:1"},
        {StringUtils::formatRatioWithVariablePositionOfOne(NAN), "- : -"},
        {StringUtils::formatRatioWithOneAlwaysOnLeftSide(1.5), "1 :1.5"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(StringUtils, NumbersHaveTheDecimalSignOfTheLanguage) {
    Underscore::init({{{"decimal sign|.", {","}}}, ""});
    EXPECT_EQ(StringUtils::toRoundedString(1.5, 2), "1,5");
    // Only numbers get the comma. The point in "v1.0" is part of a string and stays.
    EXPECT_EQ(_gettext("%1s of %2s: %3s", 2.5, 12, "v1.0"), "2,5 of 12: v1.0");
    EXPECT_EQ(_ngettext("%1s of %s ton: %2s", "%1s of %s tons: %2s", 3, 2.5, "wood"), "2,5 of 3 tons: wood");
    EXPECT_EQ(DateUtils::getDecimalDurationWithLabels(5400), "1,5h");
    // Later tests expect the decimal point, so the catalogue is emptied again.
    Underscore::init({});
}

TEST(StringHelper, WrapsWhatAPatternFinds) {
    const Pattern number("\\d+");
    // The text put before a match is taken literally, so "$1" isn't a reference to a group. The
    // two-byte letter in front doesn't shift the matches.
    EXPECT_EQ(StringHelper::wrapSubstringsWith("ω 12 of 300.", number, "$1<", ">").get_source(),
              "ω $1<12> of $1<300>.");
    // The last argument limits how many matches are wrapped, so 300 stays bare.
    EXPECT_EQ(StringHelper::wrapSubstringsWith("12 of 300", number, "<", ">", 1).get_source(), "<12> of 300");
}

TEST(ObjectUtils, ComparesWhatTheServerSent) {
    // The order of keys doesn't matter, an array equals an object with its indexes as keys, and
    // "1", 1 and true match. A missing key counts as null, and null equals an empty object, but 0
    // doesn't equal null.
    const struct {
        const char *a, *b;
        bool areEqual;
    } cases[] = {
        {R"({"x":1,"y":[1,2]})", R"({"y":[1,2],"x":1})", true},
        {R"({"x":1,"y":2})", R"({"x":1})", false},
        {R"({"x":1})", R"({"x":1,"y":2})", false},
        {R"([1,"2",true])", R"({"0":"1","1":2,"2":1})", true},
        {"\"a\"", "\"b\"", false},
        {"0", "null", false},
        {"{}", "null", true},
        {R"({"x":null})", "{}", true},
    };
    for (const auto& [a, b, areEqual] : cases)
        EXPECT_EQ(ObjectUtils::areEqual(JsonValue::parse(a), JsonValue::parse(b)), areEqual) << a << b;
}

TEST(ResetManager, RunsEachFunctionOnceWhateverTheOthersDo) {
    struct Model : Listener {
        explicit Model(std::string name, std::string& told) : name(std::move(name)), told(told) {}
        void reset() { told += name; }
        void fail() {
            told += name;
            throw std::runtime_error(name);
        }
        // Removes another model's function while the manager is still running through its list.
        void dismiss() { resets->removeFromWorldLogoutReset(other, &Model::reset); }
        std::string name;
        std::string& told;
        ResetManager* resets = nullptr;
        Model* other = nullptr;
    };
    std::string told;
    ResetManager resets;
    // With nothing registered a logout does nothing.
    resets.executeWorldLogoutReset();
    Model a("a", told), b("b", told), c("c", told);
    resets.registerForWorldLogoutReset(&a, &Model::fail);
    resets.registerForWorldLogoutReset(&b, &Model::reset);
    resets.registerForWorldLogoutReset(&b, &Model::reset);
    {
        Model passing("x", told);
        // The model is destroyed before the first logout. Its "x" must not appear, so the manager
        // may not call listeners that are gone.
        resets.registerForWorldLogoutReset(&passing, &Model::reset);
    }
    resets.registerForWorldLogoutReset(&c, &Model::dismiss);
    // Both pointers have to be set before the logout, since dismiss uses them unchecked.
    c.resets = &resets;
    c.other = &a;
    resets.registerForWorldLogoutReset(&a, &Model::reset);
    for (int logout = 0; logout < 2; ++logout) {
        told.clear();
        // In order: a fails and writes "a", b runs once although registered twice, x is gone, and
        // c removes the reset of a before its turn. The exception comes out only after the others
        // have run. The second round gives the same, so registrations last beyond a logout.
        EXPECT_THROW(resets.executeWorldLogoutReset(), std::runtime_error);
        EXPECT_EQ(told, "ab");
    }
}

}  // namespace
}  // namespace korvadia
