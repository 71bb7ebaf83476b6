/*
 * Tests the checks that a practice game makes on its own picture, and the steps by which a test
 * sees and taps. The first test runs a table of small scenes: each is built on a new paper, the
 * picture is checked, and the complaints taken must be the one expected or none. The other tests
 * cover what counts as visible, what can be tapped and what a failing step reports.
 */
#include "controls/ScreenNavigator.h"
#include "controls/ScrollContainer.h"
#include "controls/TextInput.h"
#include "foundation/texts/StringCropper.h"
#include "messages/LoadingUISignal.h"
#include "messages/SoundSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "models/town/TownModel.h"
#include "support/GameTest.h"
#include "ui/Kit.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The throw leaves label null, so draw() would go through a null pointer. A component whose
// initialize() has failed must therefore not be drawn.
struct HalfBuilt : LayoutGroup {
    void initialize() override {
        throw std::runtime_error("no olives");
        label = add<Label>("Never");
    }
    void draw() override { label->set_text("Drawn"); }
    Label* label = nullptr;
};
// Registered without a mediator, which is what its row in the table needs.
struct UnwiredScreen : Screen {};

Label* labelAt(Container& paper, Point place, const std::string& text = "Hellas") {
    auto* const label = paper.add<Label>(text);
    label->place(place.x, place.y);
    return label;
}
Label* paleLabel(Container& paper) {
    auto* const label = labelAt(paper, {});
    label->set_alpha(0.4);
    return label;
}
// With no font size reduction allowed, text wider than 60 has to be cut instead of made smaller.
void crop(Label* label) { StringCropper::crop(*label, 60, {.maxFontSizeReduction = 0}); }
// The pane lies over the button and is almost invisible at an alpha of 0.01, but still takes the
// touch. The player would see a button that doesn't react.
Button* buttonUnderPane(Container& paper) {
    auto* const button = paper.add<KorvaButton>("Go", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    paper.add<Quad>(300, 300)->set_alpha(0.01);
    return button;
}
// The window shows just x from 0 to 30, so a label at 0 is cut through and one at 50 lies wholly
// outside.
Container& clipped(Container& paper) {
    auto* const window = paper.add<Container>();
    window->set_clip(Rect{0, 0, 30, 100});
    return *window;
}

// A row of the table. The complaint need only be a part of the text, but it must be the single one
// that the scene brings forth.
struct Mistake {
    const char* complaint;  // null: it is no mistake
    std::function<void(Container& paper, PracticeGame& game)> make;
};

// Rows with null mark where a rule ends. Labels at y 50 and 54 overlap, those at 50 and 72 don't.
// A Quad laid between two labels hides the lower one, so nothing is left to overlap. "banana"
// contains "nan", and "3 < 4 > 2" looks a little like a tag, but neither is raw text. A flaw that
// is allowed, or faint text on a disabled label, passes too.
const Mistake MISTAKES[]{
    {"Uncaught error: no olives", [](auto& paper, auto&) { paper.template add<HalfBuilt>(); }},
    {"Unknown picture: \"olive\"", [](Container& paper, auto&) { paper.add<AssetLoadedImage>("olive"); }},
    {"Unknown sound: lyre", [](auto&, PracticeGame& game) { game.get<SoundSignal>().dispatch({"lyre"}); }},
    {"\"plain-button\" of Button", [](Container& paper, auto&) { paper.add<Button>("plain-button"); }},
    {"token: \"BOLT\"", [](Container& paper, auto&) { paper.add<Label>("Zeus", "TRAJAN BOLT"); }},
    {nullptr, [](Container& paper, auto&) { paper.add<Label>("Zeus", "CALIBRI SINGLELINE BOLD RED_TEXT"); }},
    {"Style given too late", [](Container& paper, auto&) { paper.add<Label>("Zeus")->addStyle("BOLD"); }},
    {"Unknown property: \"hue\"", [](Container& paper, auto&) { paper.add<Label>()->setProperty("hue", 1); }},
    {"Screen without a mediator",
     [](Container& paper, auto&) {
         auto* const navigator = paper.add<ScreenNavigator>();
         navigator->addScreen<UnwiredScreen>("unwired");
         navigator->showScreen("unwired");
     }},

    {"overlaps \"Hellas\"", [](auto& paper, auto&) { labelAt(paper, {50, 50}), labelAt(paper, {70, 54}, "Persia"); }},
    {nullptr, [](auto& paper, auto&) { labelAt(paper, {50, 50}), labelAt(paper, {50, 72}, "Persia"); }},
    {nullptr, [](auto& paper, auto&) { labelAt(paper, {50, 50}), labelAt(paper, {51, 51})->allow(Flaw::overlap); }},
    {nullptr,
     [](Container& paper, auto&) { labelAt(paper, {50, 50}), paper.add<Quad>(200, 200), labelAt(paper, {70, 54}); }},

    {"is cut off", [](auto& paper, auto&) { labelAt(paper, {610, 50}); }},
    {"is cut off", [](auto& paper, auto&) { labelAt(clipped(paper), {0, 50}); }},
    {nullptr,
     [](Container& paper, auto&) {
         // Three towns don't fit into a height of 42, but what a scrolling list cuts off can be
         // scrolled to and is no flaw.
         auto* const list = paper.add<ScrollContainer>(column(0));
         list->resize(200, 42);
         for (const char* town : {"Athens", "Sparta", "Thebes"}) list->add<Label>(town);
     }},

    {"is cropped from \"Your 12 ships\"",
     [](Container& paper, auto&) { crop(paper.add<Label>(_gettext(std::string("Your %1s ships"), 12))); }},
    {nullptr, [](Container& paper, auto&) { crop(paper.add<Label>("Leonidas of Sparta")); }},

    {"raw \"%1s\"", [](auto& paper, auto&) { labelAt(paper, {}, "Level %1s"); }},
    {"raw \"<b>\"", [](auto& paper, auto&) { labelAt(paper, {}, "<b>Bold"); }},
    {"raw \"nan\"", [](auto& paper, auto&) { labelAt(paper, {}, "-nan wood"); }},
    {"raw \"null\"", [](auto& paper, auto&) { labelAt(paper, {}, "From null"); }},
    {nullptr, [](auto& paper, auto&) { labelAt(paper, {}, "20% sooner than a banana, 3 < 4 > 2"); }},
    {nullptr, [](auto& paper, auto&) { labelAt(paper, {}, "<b>Bold")->allow(Flaw::rawText); }},

    {"contrast of only 1.", [](Container& paper, auto&) { paper.add<Label>("Gold on paper", "YELLOW_TEXT NO_GLOW"); }},
    {"contrast of only 2.", [](auto& paper, auto&) { paleLabel(paper); }},
    {nullptr, [](auto& paper, auto&) { paleLabel(paper)->set_isEnabled(false); }},
    {nullptr, [](auto& paper, auto&) { paleLabel(paper)->allow(Flaw::faint); }},
    {"contrast of only 1.00",
     [](Container& paper, auto&) {
         paper.add<Quad>(300, 60, 0xffffff);
         paper.add<Label>("White on white", "WHITE_TEXT NO_GLOW");
     }},
    {nullptr,
     [](Container& paper, auto&) {
         // The Quad is added after the label and so lies over it. Text that can't be seen has no
         // contrast to judge.
         paper.add<Label>("Covered", "WHITE_TEXT NO_GLOW");
         paper.add<Quad>(300, 60, 0xffffff);
     }},
    {nullptr,
     [](Container& paper, auto&) {
         paper.add<Quad>(300, 60, 0x3a2a24);
         paper.add<Label>("Nearly covered", "WHITE_TEXT NO_GLOW");
         // At 0.98 the cover lets a trace of the text through, which must still count as covered.
         paper.add<Quad>(300, 60, 0xffffff)->set_alpha(0.98);
     }},
    {nullptr,
     [](Container& paper, auto&) {
         auto* const ground = paper.add<Quad>(300, 1, 0x3a2a24);
         auto* const label = paper.add<Label>("Mostly covered", "WHITE_TEXT NO_GLOW");
         // The label has to be laid out before its height can be used below.
         label->validate();
         // The ground is added first to lie behind the label, and gets its height once that is
         // known. For a label 50 high, the ground reaches down to 34 and the cover to 31, so white
         // on dark shows in a strip of 3 and the rest stands on the paper. So little left of the
         // text is not judged.
         ground->set_height(label->get_height() * 0.68);
         paper.add<Quad>(300, label->get_height() * 0.62, 0x3a2a24);
     }},
    {"contrast of only 1.",
     [](Container& paper, auto&) {
         // The dark patch lies behind the text from x 130 to 190. The words beside it are readable
         // on the paper, and must not make up for the one that isn't.
         paper.add<Quad>(60, 60, 0x3a2a24)->place(130, 0);
         labelAt(paper, {}, "One word lies in the dark");
     }},

    {"can't be hit in its middle", [](auto& paper, auto&) { buttonUnderPane(paper); }},
    {nullptr, [](auto& paper, auto&) { buttonUnderPane(paper)->set_isEnabled(false); }},
    {nullptr, [](Container& paper, auto&) { buttonUnderPane(paper), paper.add<Quad>(300, 300); }},
    {nullptr,
     [](Container& paper, PracticeGame& game) {
         paper.add<KorvaButton>("Go", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)->place(20, 380);
         game.get<ToastNotificationSignal>().dispatch("Done", false);
     }},

    {"loading indicator", [](auto&, PracticeGame& game) { game.get<LoadingUISignal>().show(0); }},
};

class ComplaintTest : public GameTest {};

TEST_F(ComplaintTest, EachMistakeFindsItself) {
    enter();
    for (auto& mistake : MISTAKES) {
        // The row's index comes from its distance to the start of the table, since rows with null
        // have no text to be known by.
        SCOPED_TRACE("row " + std::to_string(&mistake - MISTAKES));
        auto* const paper = show<LayoutGroup>();
        // Made within a turn of the game, so that an exception like that of HalfBuilt ends as a
        // complaint and not as a failure of this test.
        game().inTurn([&] { mistake.make(*paper, game()); });
        // The complaints must be taken after this in every row: one left over would count against
        // the next row.
        checkPicture();
        if (mistake.complaint)
            EXPECT_THAT(game().takeComplaints(), ElementsAre(HasSubstr(mistake.complaint)));
        else
            EXPECT_THAT(game().takeComplaints(), IsEmpty());
        // A mistake may have ended in the error dialog. Logging in again gives the next row a
        // running game.
        if (shows("An unexpected error")) play("tap \"Log in again\"\n wait 1\n rest");
    }
}

TEST_F(ComplaintTest, WhatThePlayerWroteMayLookRaw) {
    enter();
    auto* const paper = show<LayoutGroup>(column(10));
    auto* const field = paper->add<TextInput>();
    field->set_width(300);
    tap(field);
    // The word is pasted as a player would do it, so the game can know it as his. In the table,
    // "From null" is a flaw because nobody wrote it.
    play("paste \"null\"");
    paper->add<Label>("Hail, " + field->get_text());
    see("Hail, null");
    checkPicture();
}

TEST_F(ComplaintTest, APlayerSeesNothingThatIsCovered) {
    enter();
    auto* const paper = show<LayoutGroup>();
    labelAt(*paper, {50, 50});
    labelAt(clipped(*paper), {50, 50}, "Persia");
    // "Persia" starts at x 50 in a window that ends at 30, so it isn't among the texts.
    EXPECT_THAT(texts(), ElementsAre("Hellas"));
    auto* const cover = paper->add<Quad>(300, 300);
    EXPECT_FALSE(shows("Hellas"));
    cover->set_alpha(0.5);
    EXPECT_TRUE(shows("Hellas"));
    // The stage's cover hides the label by itself; the Quad on the paper lets it through at 0.5.
    stage().set_cover(make<Quad>(640, 960));
    EXPECT_FALSE(shows("Hellas"));
}

TEST_F(ComplaintTest, WhatIsOutOfSightCannotBeTapped) {
    enter();
    auto* const ground = show<LayoutGroup>();
    ground->add<Quad>(640, 960);
    auto* const house = ground->add<Quad>(50, 50);
    house->set_name("house");
    // This tap has to succeed, so that the later failure can be due to the place alone: at x -500
    // a house 50 wide ends at -450.
    tap("#house");
    house->set_x(-500);
    EXPECT_THAT([&] { tap("#house"); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr("nothing named house")));
}

TEST_F(ComplaintTest, AFingerOnAWordTapsTheButtonThatReachesToIt) {
    enter();
    tap("Quests");
    see("There are no active quests at the moment.");
}

TEST_F(ComplaintTest, AStepThatFailsTellsWhatWasThere) {
    enter();
    labelAt(*show<LayoutGroup>(), {50, 50});
    // The message must give the calling line's file, the text looked for, the texts on show and
    // the picture saved.
    EXPECT_THAT([&] { tap("Persia"); }, testing::ThrowsMessage<std::runtime_error>(testing::AllOf(
                                            HasSubstr("ComplaintTest.cpp:"), HasSubstr("\"Persia\" is not to be seen"),
                                            HasSubstr("on show: \"Hellas\""), HasSubstr("failed.png"))));
}

TEST_F(ComplaintTest, EntersAsTheWorldsPlayerInAnyMarket) {
    // The second JSON is laid over the first: it changes the towns of player 7, while his account
    // and name stay as they were.
    enter(R"({"accounts": {"7": {"name": "Leonidas", "password": "molon labe"}},
              "worlds": {"de2": {"players": {"7": {"name": "Leonidas", "towns": [{"name": "Sparta"}]}}}}})",
          R"({"worlds": {"de2": {"players": {"7": {"towns": [{"name": "Pylos"}]}}}}})");
    EXPECT_EQ(get<TownModel>().get_activeTown()->name, "Pylos");
    // Logging out must not bring back Sparta; the world keeps the towns laid over it.
    play("logout\n wait 1\n enter");
    EXPECT_EQ(get<TownModel>().get_activeTown()->name, "Pylos");
}

}  // namespace
}  // namespace korvadia
