/*
 * Checks how codes in square brackets become links and blocks, and how they shrink to plain words
 * in a profile. shownFor reads the markup made by transform back into one string, so a table of
 * cases can compare targets, labels and marks at a glance.
 */
#include "stage/Markup.h"
#include "support/GameTest.h"
#include "ui/richtext/BBCodeTransformHelper.h"

namespace korvadia {

namespace {

using Codes = BBCodeTransformHelper;

// The displayed text, with "{target|label}" for links and blocks, and "*" for the list marks.
std::string shownFor(const Markup& markup) {
    std::string shown;
    int begin = 0;
    const StyledText styled = readMarkup(markup.get_source(), make<TextFormat>());
    for (const auto& run : styled.runs) {
        const std::string part = styled.text.substr(begin, run.end - begin);
        shown += run.format->url.empty() ? part : "{" + run.format->url + "|" + part + "}";
        begin = run.end;
    }
    std::string readable;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        // A list mark is one character of three bytes beginning with EE, such as EE 80 94 for
        // U+E014; it becomes one star and its other two bytes are skipped. Characters beginning
        // with E2 are dropped whole.
        if (shown[i] == '\xEE')
            readable += '*', i += 2;
        else if (shown[i] == '\xE2')
            i += 2;
        else if (shown.compare(i, 2, "\u00A0") == 0)
            readable += ' ', ++i;
        else
            readable += shown[i];
    }
    return readable;
}

class CodesTest : public GameTest {};

TEST_F(CodesTest, BecomeLinksAndBlocksAndEverythingElseStaysText) {
    enter();
    const std::string player = "de.dravenholt.korvadia.view.player_profile,";
    // Malformed codes stay as they were typed, and list marks or tags written by a player must not
    // take effect.
    const struct {
        std::string_view text;
        std::string ofPlayer, ofGame = {};  // the result for a player's text and for one of the game, if these differ
    } cases[] = {
        {"Hi [player=Ajax]7[/player]!\nBye", "Hi *{" + player + "7|Ajax}!\nBye"},
        {"[player=<b>A]x[/b> \"q\"]7[/player]", "*{" + player + "7|<b>A]x[/b> \"q\"}"},
        {"[player=no end [player=Ajax]7[/player]", "[player=no end *{" + player + "7|Ajax}"},
        {"[ally=Old League]0[/ally]", "*Old League"},
        {"[map=There]12,34[/map] [map=x]12[/map]", "{UIMapView,12,34|There} [map=x]12[/map]"},
        {"see [report]a-1[/report] and", "see \n*{report_overlay,a-1| }*\n and"},
        {"[report]a-1\n[/report]", "[report]a-1\n[/report]"},
        {"[town]12[/town] [player]Ajax[/player] [foo=a]1[/foo]",
         "[town]12[/town] [player]Ajax[/player] [foo=a]1[/foo]"},
        {"\uE014<a href=\"1\">x</a>\uE01F", "<a href=\"1\">x</a>"},
        {"[invitation]5[/invitation]", "[invitation]5[/invitation]", "*{5| }*"},
        {"[score=Ajax]120[/score]", "[score=Ajax]120[/score]", "*{120,Ajax| }*"},
        {"[url=Go]https://a.b/?c=d&e[/url]", "[url=Go]https://a.b/?c=d&e[/url]",
         "{external_link,https://a.b/?c=d&e|Go}"},
        {"[url=Go]javascript:x[/url]", "[url=Go]javascript:x[/url]"},
    };
    for (const auto& it : cases) {
        EXPECT_EQ(shownFor(Codes::transform(it.text)), it.ofPlayer);
        // An empty ofGame stands for the same result as for a player.
        EXPECT_EQ(shownFor(Codes::transform(it.text, true)), it.ofGame.empty() ? it.ofPlayer : it.ofGame);
    }
}

TEST_F(CodesTest, LeaveTheirLabelOrValueInAProfile) {
    // A code with a label leaves the label, brackets included; one without leaves its value.
    EXPECT_EQ(Codes::cleanProfileText(" [b]We [i]are[/i][/b] [town=New [A]]12[/town],\n[player]Ajax[/player]\uE013 "),
              "We are New [A],\nAjax");
    EXPECT_EQ(Codes::cleanProfileText("[b][/b]"), "");
    // A closing code that nothing has opened is ordinary text.
    EXPECT_EQ(Codes::cleanProfileText("2 [ 3 ] [/b]"), "2 [ 3 ] [/b]");
}

}  // namespace

}  // namespace korvadia
