/*
 * Lets a test play the game through a script of commands, or by touching and showing views
 * directly. The game and the script are created when first needed, so a test can still change the
 * settings until then. Commands go through the script, whose output is collected in one stream.
 * When the test ends, the complaints that the game has gathered are compared with those the test
 * expected, and a difference in either direction fails the test.
 */
#include "support/GameTest.h"

#include "controls/LayoutGroup.h"
#include "foundation/texts/MOParser.h"
#include "foundation/texts/Underscore.h"
#include "shell/ApplicationRoot.h"
#include "stage/Image.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

namespace {

const std::string PICTURES = KORVADIA_SOURCE "/build/pictures";

}  // namespace

GameTest::GameTest() {
    settings.language = "en";
    settings.assets = KORVADIA_SOURCE "/build/assets";
}

// An expected part removes all complaints that contain it, and must remove at least one. If two
// parts fit only the same complaint, the second finds nothing left and fails. What remains at the
// end was not expected.
GameTest::~GameTest() {
    auto complaints = _game ? _game->takeComplaints() : std::vector<std::string>();
    for (auto& part : _expected)
        if (!std::erase_if(complaints, [&](auto& complaint) { return complaint.find(part) != std::string::npos; }))
            ADD_FAILURE() << "No complaint says: " << part;
    if (!complaints.empty()) ADD_FAILURE() << "Complaints:\n" << report(complaints);
    Underscore::init({});  // the next test may run without a game, and so without a language of its own
}

// The settings are handed over here, at the first call. Changing them later doesn't reach the game
// through this method.
PracticeGame& GameTest::game() {
    if (!_game) _game = std::make_unique<PracticeGame>(settings);
    return *_game;
}

Script& GameTest::script() {
    if (_script) return *_script;
    const auto& test = *testing::UnitTest::GetInstance()->current_test_info();
    // The folder is named after the suite and the test, so that tests don't overwrite each other's
    // pictures.
    _script = std::make_unique<Script>(game(), _said, PICTURES + "/" + test.test_suite_name() + "." + test.name());
    return *_script;
}

// Returns only what these lines have said, as the stream is emptied first. An error is thrown
// again with the place of the caller in front, because the script itself can't know which line of
// the test it came from.
std::string GameTest::play(const std::string& lines, Line line) {
    _said.str("");
    try {
        script().runAll(lines);
    } catch (const std::exception& error) {
        throw std::runtime_error(std::string(line.file_name()) + ":" + std::to_string(line.line()) + ": " +
                                 error.what());
    }
    return _said.str();
}

void GameTest::leaveGuide() {
    tap(Point(5, stage().get_stageHeight() / 2));
    play("tap \"Skip tutorial\"\n tap \"OK\"\n rest");
}

void GameTest::step(const std::string& command, const std::string& text, Line line) {
    play(command + " " + Script::quoted(text), line);
}

void GameTest::enter(const std::string& world, const std::string& changes, Line line) {
    if (!world.empty() || !changes.empty()) {
        // The game takes its world from the settings when it is created, so a world given
        // afterwards would silently be ignored.
        if (_game) throw std::logic_error("The world is given before the game starts");
        settings.world = world;
        settings.changes = changes;
    }
    play("enter", line);
}

void GameTest::showView(Ref<DisplayObject> view) {
    // Only one view is shown at a time: the sheet of the last one goes, together with the view on
    // it.
    if (auto* last = _shown.get()) last->removeFromParent(true);
    auto* const paper = get<ApplicationRoot>().ringMenuContainer->add<LayoutGroup>();
    _shown = paper;
    paper->set_background(ground("new_dialog_bg"));
    paper->resize(stage().get_stageWidth(), stage().get_stageHeight());
    // a sheet that takes all touches
    paper->add<Quad>(stage().get_stageWidth(), stage().get_stageHeight())->set_alpha(0.01);
    // Only layout groups are stretched to the whole sheet. Other views keep their own size.
    if (dynamic_cast<LayoutGroup*>(view.get())) view->resize(paper->get_width(), paper->get_height());
    get<DeactivateUisSignal>().dispatch();  // town and map rest, as under another screen
    game().inTurn([&] { paper->addChild(view); });
    rest();
}

std::vector<std::string> GameTest::texts() {
    std::vector<std::string> all;
    for (auto& text : script().visibleTexts()) all.push_back(text.text);
    return all;
}

void GameTest::tap(const std::string& text, Line line) {
    // A text that starts with # is passed on as it is, and other texts are quoted. Quoting a #
    // would hand the script a plain text instead.
    text.starts_with('#') ? void(play("tap " + text, line)) : step("tap", text, line);
}

void GameTest::tap(Point place) { script().player.tap({place}); }

void GameTest::tap(const DisplayObject* view) {
    if (!view) throw std::runtime_error("There is nothing to tap");
    // The player catches up before the view is measured, so that the tap goes to where the view is
    // by then.
    script().player.catchUp();
    tap(view->boundsIn(nullptr).center());
}

void GameTest::shot(const std::string& name) {
    checkPicture();
    script().saveFrame("../" + name + ".png");
}

void GameTest::inWorld(const std::function<void(practice::World&)>& work) {
    // The world's name is the language and a 1, so "en1" with the default settings.
    servers().visit(settings.language + "1", work);
}

std::vector<std::string> GameTest::takeCalls() {
    std::vector<std::string> names;
    for (auto& call : servers().takeCalls()) names.push_back(call.name);
    return names;
}

}  // namespace korvadia
