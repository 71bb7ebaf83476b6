#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <source_location>
#include <sstream>

#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "practice/World.h"

namespace korvadia {

// The whole game in English. A test plays it like a player, so it reads like a story:
//     enter(R"({"towns": [{"buildings": {"storage": 6}}]})");
//     open("StorageScreen");
//     see("Warehouse capacity at level 7");
// A step that fails ends the test. It reports its line, the visible texts and the path of the picture. Each unexpected
// complaint of the client or the practice world makes the test fail, too.
class GameTest : public testing::Test, public Listener {
protected:
    using Line = std::source_location;

    GameTest();
    ~GameTest() override;

    // Change these before the first step: the language, the device, or `wire` for rows of the test's own.
    PracticeGameSettings settings;

    // Enters a world. It is given by its name or as JSON, with changes: see WorldFile. Later, without parameters,
    // enters the same world again.
    void enter(const std::string& world = {}, const std::string& changes = {}, Line line = Line::current());
    void open(const std::string& screen, Line line = Line::current()) { play("open " + screen, line); }
    // Shows a view of the test's own, on paper above the HUD. It replaces the last one. A group is as large as the
    // stage.
    template <class View, class... Values>
    View* show(Values&&... values) {
        const auto view = make<View>(std::forward<Values>(values)...);
        showView(view);
        return view.get();
    }

    // These two steps wait until the text has come or gone.
    void see(const std::string& text, Line line = Line::current()) { step("until", text, line); }
    void seeNo(const std::string& text, Line line = Line::current()) { step("gone", text, line); }
    bool shows(const std::string& text) { return script().isShown(text); }
    std::vector<std::string> texts();  // the visible texts, from the lowest to the topmost
    template <class View>
    View* find() {  // gives the topmost visible view of this type; null: none
        return script().player.look().find<View>();
    }

    void tap(const std::string& text, Line line = Line::current());  // `text` may also be "#name"
    void tap(Point place);
    void tap(const DisplayObject* view);  // taps the view's middle
    void type(const std::string& text, Line line = Line::current()) { step("type", text, line); }
    void key(const std::string& name, Line line = Line::current()) { play("key " + name, line); }
    void back() { play("back\n rest"); }
    void leaveGuide();  // ends the guide for good; call it while the guide points at something
    void pass(double seconds) { game().pass(seconds); }
    void rest() { script().player.rest(); }
    void checkPicture() { script().player.checkPicture(); }
    void shot(const std::string& name);  // checks the picture, and saves it in build/pictures
    // runs lines of a Script, and returns what they print
    std::string play(const std::string& lines, Line line = Line::current());

    template <class T>
    T& get() {
        if (!game().hasStarted()) script().player.await([&] { return game().hasStarted(); });
        return game().get<T>();
    }
    void inWorld(const std::function<void(practice::World&)>& work);  // in the first world of the market
    std::vector<std::string> takeCalls();                             // such as "ApiTown.setTownName"
    void expectComplaint(const std::string& part) { _expected.push_back(part); }

    PracticeGame& game();  // the first call starts the game
    Script& script();
    practice::Servers& servers() { return game().servers; }
    Stage& stage() { return game().get_stage(); }

private:
    void step(const std::string& command, const std::string& text, Line line);
    void showView(Ref<DisplayObject> view);

    std::vector<std::string> _expected;
    std::ostringstream _said;
    std::unique_ptr<PracticeGame> _game;
    std::unique_ptr<Script> _script;
    WeakView _shown;
};

}  // namespace korvadia
