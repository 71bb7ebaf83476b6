/*
 * Checks the way of a translation from the bytes of an MO file to the text on the screen: parsing
 * the catalogue, choosing the plural form, cutting the context and filling the places. Small
 * catalogues are built in memory by moFile, and real ones are compared with the answers of the
 * system's gettext. Broken catalogues and rules must end in an exception or a plain default, so
 * that the player sees the source text at worst.
 */
#include <gtest/gtest.h>
#include <libintl.h>

#include <clocale>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "device/DesktopFiles.h"
#include "foundation/texts/Gettext.h"
#include "foundation/texts/GettextHelper.h"
#include "foundation/texts/Sprintf.h"
#include "foundation/texts/StringHelper.h"
#include "foundation/texts/Underscore.h"
#include "support/PlayerFiles.h"

namespace korvadia {
namespace {

// Binary mode keeps the bytes as they are. A file that can't be opened gives an empty string.
std::string bytesOf(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// Writes the texts as an MO file.
std::string moFile(std::vector<std::pair<std::string, std::string>> texts, bool bigEndian = false) {
    std::string file;
    // The lowest byte comes first unless bigEndian is set: 28 is written as 1C 00 00 00 or as 00
    // 00 00 1C.
    const auto word = [&](std::uint32_t value) {
        for (int i = 0; i < 4; ++i) file.push_back(static_cast<char>(value >> 8 * (bigEndian ? 3 - i : i)));
    };
    const auto count = static_cast<std::uint32_t>(texts.size());
    // The seven words of the header take 28 bytes: the mark of the format, revision 0, the count,
    // the places of the two tables and an empty hash table. A table has 8 bytes for a text, so
    // with two texts the tables start at 28 and 44 and the texts at 60.
    for (const std::uint32_t value : {0x950412DEu, 0u, count, 28u, 28 + 8 * count, 0u, 0u}) word(value);
    std::uint32_t at = 28 + 16 * count;
    std::string all;
    // The length leaves out the closing NUL, but the next position has to step over it. NULs
    // inside a text, which part its plural forms, do count.
    const auto entry = [&](const std::string& text) {
        word(static_cast<std::uint32_t>(text.size()));
        word(at);
        at += static_cast<std::uint32_t>(text.size()) + 1;
        all += text + '\0';
    };
    // The originals' table comes before the translations', as the header says. Nothing is sorted
    // here, and the format wants the originals in ascending order, so callers list them that way.
    for (auto& text : texts) entry(text.first);
    for (auto& text : texts) entry(text.second);
    return file + all;
}

// Compares the client's reader with the system's, for catalogues that other programs have made.
class ForeignCatalog : public testing::TestWithParam<const char*> {
protected:
    void SetUp() override {
        const std::string language = GetParam();
        const std::string path = "/usr/share/locale/" + language + "/LC_MESSAGES/apt.mo";
        if (!std::filesystem::exists(path)) GTEST_SKIP() << "this machine has no " << path;
        _bytes = bytesOf(path);
        std::filesystem::create_directory_symlink("/usr/lib/locale/C.utf8", _player.folder + "/any");
        // LOCPATH has to be set before setlocale, which looks there for the locale "any". It is a
        // link to C.utf8, so the machine needs no locale for the language under test, only the
        // catalogue.
        setenv("LOCPATH", _player.folder.c_str(), 1);
        ASSERT_TRUE(std::setlocale(LC_ALL, "any"));  // under the name "C" the system might ignore LANGUAGE
        setenv("LANGUAGE", language.c_str(), 1);
        bindtextdomain("apt", "/usr/share/locale");
        // Without this the system might convert its answers to another encoding, and they would
        // differ from the bytes in the file.
        bind_textdomain_codeset("apt", "UTF-8");
    }
    // Environment and locale belong to the process, and later tests expect them as they were.
    void TearDown() override {
        unsetenv("LANGUAGE");
        unsetenv("LOCPATH");
        std::setlocale(LC_ALL, "C");
    }
    const PlayerFiles _player;
    std::string _bytes;
};

TEST_P(ForeignCatalog, AnswersAsTheSystemDoes) {
    const Catalog catalog = MOParser::parse(_bytes);
    // An empty catalogue would pass the loop below without a single comparison.
    ASSERT_GT(catalog.strings.size(), 100u);
    for (const auto& [id, forms] : catalog.strings) EXPECT_EQ(forms.front(), dgettext("apt", id.c_str()));

    // The Arabic catalogue has no plural text, so a catalogue of the test's own checks the rule.
    const auto folder = std::filesystem::path(_player.folder) / GetParam() / "LC_MESSAGES";
    std::filesystem::create_directories(folder);
    // The text of each form is its own number, so the system's answer is the index it has chosen.
    // The lengths are given because the strings hold NULs: six digits and five NULs make 11. In
    // "\0001" the escape takes three digits, so the 1 is text.
    const auto rule = moFile({{"", catalog.strings.at("").front()},
                              {std::string("town\0towns", 10), std::string("0\0001\0002\0003\0004\0005", 11)}});
    std::ofstream(folder / "rule.mo", std::ios::binary) << rule;
    bindtextdomain("rule", _player.folder.c_str());

    const PluralForms plural(catalog.pluralForms);
    // Going to 200 passes one hundred, so rules that look at the last two digits are tried on both
    // sides of it.
    for (int count = 0; count <= 200; ++count)
        EXPECT_EQ(std::to_string(plural.indexFor(count)), dngettext("rule", "town", "towns", count)) << count;
}

INSTANTIATE_TEST_SUITE_P(Apt, ForeignCatalog, testing::Values("de", "pl", "el", "ar", "ru"));

const std::string header = "Project: Korvadia\nPlural-Forms: nplurals=2; plural=(n != 1);\n";

TEST(MOParser, ReadsEitherByteOrderAndRefusesBrokenFiles) {
    const auto little = moFile({{"", header}, {"Town", "Stadt"}});
    EXPECT_EQ(MOParser::parse(little).strings.at("Town").front(), "Stadt");
    EXPECT_EQ(MOParser::parse(moFile({{"", header}, {"Town", "Stadt"}}, true)).strings,
              MOParser::parse(little).strings);

    // A catalogue without any text lacks even the header's entry and is refused.
    EXPECT_THROW(MOParser::parse(moFile({})), std::runtime_error);
    auto newer = little;
    // Byte 4 is the lowest byte of the revision in a little-endian file, which makes it revision
    // 1.
    newer[4] = 1;
    EXPECT_THROW(MOParser::parse(newer), std::runtime_error);
    // The shortest cut tried here takes two bytes. The last byte is only the closing NUL of the
    // last text, so a file that lacks nothing else is left out.
    for (std::size_t size = 0; size + 1 < little.size(); ++size)
        EXPECT_THROW(MOParser::parse(little.substr(0, size)), std::runtime_error) << size;
}

TEST(Gettext, CutsTheContextAndChoosesTheForm) {
    const std::string twoForms("%s Tag\0%s Tage", 14);
    const Gettext german(MOParser::parse(moFile({{"", header},
                                                 {std::string("%s day\0%s days", 14), twoForms},
                                                 {"%s ship", "%s Schiff"},
                                                 {"days|d", "Tage|T"}})));
    EXPECT_EQ(german.gettext("days|d"), "T");
    // The context is cut from the source text too when there is no translation, or the player
    // would read "hours|h".
    EXPECT_EQ(german.gettext("hours|h"), "h");
    EXPECT_EQ(german.gettext("12h format|On %1s at %2s"), "On %1s at %2s");
    // A bar between two places is part of the text and stays.
    EXPECT_EQ(german.gettext("%1s|%2s"), "%1s|%2s");
    EXPECT_EQ(german.ngettext("%s day", "%s days", 1), "1 Tag");
    EXPECT_EQ(german.ngettext("%s day", "%s days", 0), "0 Tage");
    // The rule asks for form 1, which the entry lacks, so the English plural is used rather than
    // the wrong German form.
    EXPECT_EQ(german.ngettext("%s ship", "%s ships", 2), "2 ships");  // this text has only one form
    // Only %s takes the count. The numbered places are left for the later call that fills them.
    EXPECT_EQ(german.ngettext("%1s (%s point)", "%1s (%s points)", 4), "%1s (4 points)");
}

TEST(GettextHelper, OpensTheCatalogOfALanguageOrNone) {
    const PlayerFiles player;
    const DesktopFiles files(player.folder, player.folder + "/storage");
    const auto write = [&](const std::string& locale, const std::string& catalog) {
        const auto folder = player.folder + "/lang/" + locale + "/LC_MESSAGES";
        std::filesystem::create_directories(folder);
        std::ofstream(folder + "/lang.mo", std::ios::binary) << catalog;
    };
    write("de_DE", moFile({{"", header}, {"Town", "Stadt"}}));
    write("fr_FR", "<html>");
    GettextHelper::initializeGettext("de_DE");
    EXPECT_EQ(_gettext("Town"), "Stadt");
    for (const char* unreadable : {"fr_FR", "xx_XX"}) {
        // German is loaded anew before each failure, so a catalogue that wrongly stayed in use
        // would show as "Stadt".
        GettextHelper::initializeGettext("de_DE");
        GettextHelper::initializeGettext(unreadable);
        EXPECT_EQ(_gettext("Town"), "Town");
    }
}

TEST(PluralForms, ReadsWhatHeadersHold) {
    // A rule that is missing or can't be read to its end gives the default, n != 1, and a division
    // by zero gives form 0. In the long rule && binds tighter than ||: 0 fails the first part but
    // meets n==0 and gets form 1, and 5 meets neither and gets form 2.
    const struct {
        const char* header;
        std::vector<int> forms;  // the forms for 0, 1, 2 and so on
    } cases[] = {
        {"", {1, 0, 1, 1}},
        {"nplurals=2; plural=n>1", {0, 0, 1, 1}},
        {"nplurals=2; plural=(n > 1);\n", {0, 0, 1, 1}},
        {"nplurals=2; plural=(n / 0);", {0, 0, 0}},
        {"nplurals=3; plural=!(n-1)?0:n%10>=2&&n<5||n==0?1:2;", {1, 0, 1, 1, 1, 2}},
        {"nplurals=2; plural=(n != ;", {1, 0, 1}},
        {"nplurals=2; plural=n!=1 and so on;", {1, 0, 1}},
    };
    for (const auto& [header, forms] : cases)
        for (std::size_t count = 0; count < forms.size(); ++count)
            EXPECT_EQ(PluralForms(header).indexFor(static_cast<int>(count)), forms[count]) << header << count;
    // Nesting this deep has to end in the default rule instead of using up the stack.
    EXPECT_TRUE(PluralForms("plural=" + std::string(100'000, '(')).isDefault());
    EXPECT_TRUE(PluralForms("plural=" + std::string(100'000, '!')).isDefault());
}

// Values that are put in aren't searched again, so the %2s inside "100%2s" survives. A place
// without a value stays as written, and %10s isn't taken for %1 with something after it.
TEST(Sprintf, FillsEachPlaceOnce) {
    EXPECT_EQ(Sprintf::sprintf("%1s/%2s ready", {3, 5}), "3/5 ready");
    EXPECT_EQ(Sprintf::sprintf("%1s/%2s ready", {3}), "3/%2s ready");
    EXPECT_EQ(Sprintf::sprintf("%1s attacks %2s", {"100%2s", "Leonidas"}), "100%2s attacks Leonidas");
    EXPECT_EQ(Sprintf::sprintf("%10s %1s % %s %", {0.5}), "%10s 0.5 % %s %");
}

TEST(Markup, ShowsWhatAPlayerHasWrittenAsItStands) {
    const std::string name = "<i>Tom & Jerry's &amp;";
    // Plain strings are escaped when they are put in or appended, while Markup such as the result
    // of toBold keeps its tags. This gives four runs: the bold name, " took 5 from ", the bold
    // name again, and the line break with the plain name.
    const Markup text = _markup("<b>%1s</b> took %2s from %3s", name, 5, StringHelper::toBold(name)) + "\n" + name;
    const StyledText shown = readMarkup(text.get_source(), make<TextFormat>());
    EXPECT_EQ(shown.text, name + " took 5 from " + name + "\n" + name);
    ASSERT_EQ(shown.runs.size(), 4);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(shown.runs[i].format->bold, i % 2 == 0);
    // Markup can't slip into a plain string or become an ordinary value, so its tags can't end up
    // as visible text that way.
    static_assert(!std::convertible_to<Markup, std::string> && !std::constructible_from<TextValue, Markup>);
}

}  // namespace
}  // namespace korvadia
