/*
 * Tests the project's own scripts by running them in a shell on a throwaway project. Each test
 * writes a few sources or translations, runs a script through run() and compares what it printed.
 * The fixture copies the scripts from the source tree, so the tests see their present state, and
 * deletes the folder afterwards.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

// Runs the checks of the sources on a small project with mistakes.
class Checks : public testing::Test {
protected:
    Checks() {
        for (const char* folder : {"src/platform", "src/client/ui", "src/practice", "src/playtest", "lang", "tools"})
            fs::create_directories(project / folder);
        for (const char* file : {"tools/floors", "tools/setup.sh", "lang/texts", "lang/de_DE.po"})
            fs::copy(fs::path(KORVADIA_SOURCE) / file, project / file);
    }
    ~Checks() override { fs::remove_all(project); }

    // Replaces the whole file, makes its folder if needed and ends the text with a line break.
    void write(const fs::path& file, const std::string& text) {
        fs::create_directories((project / file).parent_path());
        std::ofstream(project / file) << text << "\n";
    }
    // Writes a catalogue with a header and a single entry, so a second call for the same file
    // replaces the first translation. Quotation marks in the texts must come escaped for the PO
    // format.
    void translate(const std::string& file, const std::string& english, const std::string& german) {
        write("lang/de_DE/" + file, "msgid \"\"\nmsgstr \"Content-Type: text/plain; charset=UTF-8\\n\"\n\nmsgid \"" +
                                        english + "\"\nmsgstr \"" + german + "\"");
    }
    // What the check prints if it fails; otherwise "passed".
    std::string run(const std::string& command) {
        // The parentheses keep a `cd` within the command from moving the file `said`, which is
        // opened in the project's folder. Errors go there, too.
        if (std::system(("cd '" + project.string() + "' && (" + command + ") >said 2>&1").c_str()) == 0)
            return "passed";
        std::ifstream said(project / "said");
        return {std::istreambuf_iterator<char>(said), {}};
    }

    // The process id keeps test processes that run at the same time out of each other's folders.
    const fs::path project = fs::temp_directory_path() / ("korvadia-checks-" + std::to_string(getpid()));
};

TEST_F(Checks, FloorsNameTheIncludeThatPointsUp) {
    // The file lies below src, the include carries its own quotes or brackets, and the verdict is
    // a part of the expected output.
    const struct {
        const char *file, *include, *verdict;
    } cases[]{
        {"client/screens/farm/A.h", "\"models/town/B.h\"", "passed"},
        {"client/screens/farm/A.h", "\"screens/farm/B.h\"", "passed"},
        {"client/models/farm/A.h", "\"models/town/B.h\"", "passed"},
        {"client/ui/A.h", "<sys/file.h>", "passed"},
        {"client/ui/A.h", "\"models/town/B.h\"", "src/client/ui/A.h:1: models/town/B.h stands on a higher floor"},
        {"client/ui/A.h", "<models/town/B.h>", "higher floor"},
        {"client/ui/A.h", "\"src/client/models/town/B.h\"", "from its floor on"},
        {"client/screens/farm/A.h", "\"../wall/B.h\"", "from its floor on"},
        {"client/screens/farm/A.h", "\"screens/wall/B.h\"", "another feature"},
        {"client/shell/A.h", "\"practice/B.h\"", "higher floor"},
        {"client/misc/A.h", "\"core/B.h\"", "no floor"},
        {"platform/stage/A.h", "\"controls/B.h\"", "higher floor"},
        {"practice/A.h", "\"models/town/B.h\"", "not for the practice world"},
    };
    for (auto& [file, include, verdict] : cases) {
        write(fs::path("src") / file, std::string("#include ") + include);
        EXPECT_THAT(run("tools/floors"), HasSubstr(verdict)) << include << " in " << file;
        // Without this, the mistake of one case would still be reported in the next ones.
        fs::remove(project / "src" / file);
    }
}

TEST_F(Checks, TextsNeedGermanWithTheSamePlaceholders) {
    write("src/client/ui/A.cpp", R"(auto a = _gettext("%1s figs");)");
    translate("ui.po", "Olives", "Oliven");
    // The only translation so far is for another text, so the figs have none.
    EXPECT_EQ(run("lang/texts check"), "no German: \"%1s figs\"\n");
    // The German text and the flaw it must be reported for; null means that it passes. The last
    // one shows that "Sie" is allowed at the start of a sentence, where it can mean "they".
    const std::pair<const char*, const char*> cases[]{
        {"%2s Feigen", "other placeholders"},        {"%1s Feigen ...", "three dots in place of one sign"},
        {"%1s Feigen, 5 %", "a blank before %"},     {"%1s \\\"Feigen\\\"", "a straight quotation mark"},
        {"Hier haben Sie %1s Feigen", "not \"du\""}, {"%1s Feigen. Sie sind reif …", nullptr},
    };
    for (auto& [german, flaw] : cases) {
        translate("ui.po", "%1s figs", german);
        EXPECT_EQ(run("lang/texts check"), flaw ? std::string(flaw) + ": \"%1s figs\"\n" : "passed");
    }
    // The last case left a correct translation in ui.po, so this one is the second for the same
    // text.
    translate("widgets.po", "%1s figs", "%1s frische Feigen");
    EXPECT_EQ(run("lang/texts check"), "two translations: \"%1s figs\"\n");
}

TEST_F(Checks, NewTextsEnterTheirFoldersFileAndOldOnesLeave) {
    // Figs are used in both folders, olives and grapes in one each, and wine in none.
    write("src/client/ui/A.cpp", R"(auto a = _gettext("Figs") + _gettext("Olives");)");
    write("src/client/widgets/B.cpp", R"(auto b = _gettext("Figs") + _gettext("Grapes");)");
    translate("ui.po", "Olives", "Oliven");
    translate("widgets.po", "Wine", "Wein");
    // Without `check`, the script rewrites the catalogues: the old translation stays, and the new
    // texts appear in the files of their folders.
    EXPECT_EQ(run("lang/texts && cd lang/de_DE && grep Oliven ui.po && grep Figs ui.po && grep Grapes widgets.po"),
              "passed");
    // The `!` turns the result round: the command passes if grep finds neither text.
    EXPECT_EQ(run("! grep -E 'Figs|Wine' lang/de_DE/widgets.po"), "passed") << "Figs stand in the other file";
}

TEST_F(Checks, TextsThatTwoBranchesAddedAreOne) {
    translate("screens-farm.po", "Figs", "Feigen");
    translate("screens-wall.po", "Figs", "Obst");
    // msgfmt refuses a catalogue that defines a text twice, so its success shows that the two
    // entries became one.
    ASSERT_EQ(run("lang/texts join all.po && msgfmt all.po"), "passed");
    EXPECT_EQ(run("grep Feigen all.po && ! grep Obst all.po"), "passed");
}

TEST_F(Checks, WhatIsUnpackedDuringOrAfterABuildIsBuiltOnceHoweverOldItIs) {
    // The rule appends the content of `figs` to `made`, which thus logs each run. It then moves
    // figs.new over `figs`, which imitates a file that is unpacked during the build; `|| true`
    // lets later runs succeed when there is no figs.new.
    write("CMakePresets.json", R"({"version": 4, "configurePresets":
        [{"name": "quick", "generator": "Ninja", "binaryDir": "${sourceDir}/build/quick"}]})");
    write("CMakeLists.txt", R"(cmake_minimum_required(VERSION 3.25)
        project(basket NONE)
        set(figs ${CMAKE_SOURCE_DIR}/figs)
        add_custom_command(OUTPUT made DEPENDS figs COMMAND cat ${figs} >>made && mv ${figs}.new ${figs} || true)
        add_custom_target(basket DEPENDS made))");
    write("figs", "dry");
    write("figs.new", "fresh");
    // build() is a function of setup.sh, and `source` needs bash, which std::system() doesn't
    // promise.
    const std::string build = "bash -c 'source tools/setup.sh; build quick basket'";
    // The first build logs "dry" and swaps the file, so the second has to log "fresh".
    ASSERT_EQ(run(build + "; " + build), "passed");
    // Dated yesterday, `figs` is older than `made`, so comparing times alone would skip it. The
    // last build finds nothing new and must not log "ripe" again.
    ASSERT_EQ(run("sleep 0.1; echo ripe >figs; touch -d yesterday figs; " + build + "; sleep 0.1; " + build), "passed");
    EXPECT_EQ(run("printf 'dry\\nfresh\\nripe\\n' | cmp - build/quick/made"), "passed");
}

}  // namespace
