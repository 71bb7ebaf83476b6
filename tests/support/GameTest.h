#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <source_location>
#include <sstream>

#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "practice/World.h"

namespace korvadia {

// The whole game in English, played as a player does, so that a test is only its story:
//     enter(R"({"towns": [{"buildings": {"storage": 6}}]})");
//     open("StorageScreen");
//     see("Warehouse capacity at level 7");
// A step that fails ends the test, and tells its line, the texts on show and where the picture is. Every complaint of
// the client or the practice world that is not expected fails it too.
class GameTest : public testing::Test, public Listener {
protected:
    using Line = std::source_location;

    GameTest();
    ~GameTest() override;

    // May be changed until the first step: language, device, `wire` for rows of the test's own.
    PracticeGameSettings settings;

    // A world by its name or as JSON, and changes to it: see WorldFile. Later on, without them: into the same again.
    void enter(const std::string& world = {}, const std::string& changes = {}, Line line = Line::current());
    void open(const std::string& screen, Line line = Line::current()) { play("open " + screen, line); }
    // A view of the test's own, on paper and above the HUD, in place of the last. A group is as large as the stage.
    template <class View, class... Values>
    View* show(Values&&... values) {
        const auto view = make<View>(std::forward<Values>(values)...);
        showView(view);
        return view.get();
    }

    // Both wait for it.
    void see(const std::string& text, Line line = Line::current()) { step("until", text, line); }
    void seeNo(const std::string& text, Line line = Line::current()) { step("gone", text, line); }
    bool shows(const std::string& text) { return script().isShown(text); }
    std::vector<std::string> texts();  // the lowest first
    template <class View>
    View* find() {  // the topmost that is visible, or none
        return script().player.look().find<View>();
    }

    void tap(const std::string& text, Line line = Line::current());  // or "#name"
    void tap(Point place);
    void tap(const DisplayObject* view);  // in its middle
    void type(const std::string& text, Line line = Line::current()) { step("type", text, line); }
    void key(const std::string& name, Line line = Line::current()) { play("key " + name, line); }
    void back() { play("back\n rest"); }
    void leaveGuide();  // for good, while he points somewhere
    void pass(double seconds) { game().pass(seconds); }
    void rest() { script().player.rest(); }
    void checkPicture() { script().player.checkPicture(); }
    void shot(const std::string& name);  // checks the picture, and saves it in build/pictures
    std::string play(const std::string& lines, Line line = Line::current());  // of a Script; gives what they print

    template <class T>
    T& get() {
        if (!game().hasStarted()) script().player.await([&] { return game().hasStarted(); });
        return game().get<T>();
    }
    void inWorld(const std::function<void(practice::World&)>& work);  // the first of the market
    std::vector<std::string> takeCalls();                             // "ApiTown.setTownName"
    void expectComplaint(const std::string& part) { _expected.push_back(part); }

    PracticeGame& game();  // starts at the first call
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
