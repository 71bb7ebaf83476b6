/*
 * Feeds made-up SDL events to an SdlWindow and compares what its listeners hear, in order, with
 * the expected strings. The fixture's callbacks turn every signal into text and append it to one
 * list. push() puts an event into SDL's queue, and take() turns the loop once and empties the
 * list, so a test alternates between the two. The key tests also swap the process-wide device
 * profile and put it back afterwards. The test of the closing signal runs in a child process,
 * because it ends the program.
 */
#include <SDL.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>

#include "device/DeviceProfile.h"
#include "device/SdlWindow.h"

namespace korvadia {

using testing::ElementsAre;

namespace {

// The order of the members matters: the sleeper takes the loop and the window takes both, so they
// are built in this order and destroyed in reverse.
struct WindowTest : testing::Test, Listener {
    Loop loop;
    Sleeper sleeper{loop};
    SdlWindow window{loop, sleeper, {"Test", 300, 400}};
    std::vector<std::string> heard;

    void say(const std::string& text) { heard.push_back(text); }
    void onActivated() { say("active"); }
    void onDeactivated() { say("inactive"); }
    // The size is read from the window itself, so the text also proves that the window knows its
    // new size by the time it tells its listeners.
    void onResized() { say(std::to_string(window.width()) + "x" + std::to_string(window.height())); }
    void onClosing() { say("closing"); }
    void onPointer(const PointerEvent& event) {
        // The phase is used as an index, so these words have to stay in the order of the
        // enumeration.
        constexpr const char* PHASES[]{"began", "moved", "ended", "cancelled", "hovered"};
        // The cast drops the decimals; otherwise to_string would write 5.000000 for 5.
        const auto place = std::to_string(int(event.x)) + "," + std::to_string(int(event.y));
        say(std::to_string(event.id) + " " + PHASES[event.phase] + " " + place);
    }

    // SDL copies the event into its queue, so the parameter may end with this call. Event watches
    // run within the call, before the loop turns.
    void push(SDL_Event event) { SDL_PushEvent(&event); }
    void pushKey(SDL_Keycode key, bool isDown) {
        SDL_Event event{};
        event.type = isDown ? SDL_KEYDOWN : SDL_KEYUP;
        event.key.keysym.sym = key;
        push(event);
    }
    void pushMouse(unsigned type, int x, int y, bool isHeld = false) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = x;
            event.motion.y = y;
            // A motion event carries a mask of the buttons held, while a button event names the
            // one that changed.
            event.motion.state = isHeld ? SDL_BUTTON_LMASK : 0;
        } else {
            event.button.x = x;
            event.button.y = y;
            event.button.button = SDL_BUTTON_LEFT;
        }
        push(event);
    }
    std::vector<std::string> take() {
        loop.turn(0);
        // Leaves the list empty, so the next take() holds only what was heard since this one.
        return std::exchange(heard, {});
    }
};

}  // namespace

TEST(ProgramWindow, IsClosedByWhoeverEndsTheProgram) {
    // This style starts the test binary anew for the child instead of going on in a fork, so the
    // child inherits no threads or SDL state from earlier tests.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto run = [] {
        Loop loop;
        Sleeper sleeper(loop);
        SdlWindow window(loop, sleeper, {.width = 300, .height = 400, .takesSignals = true});
        Listener player;
        // Code 7 shows that the closing listener ran. A SIGTERM that nobody handles would kill the
        // child, which ExitedWithCode does not accept.
        window.closing.add(&player, [] { std::exit(7); });
        // Raised from a task, so the signal arrives when the window exists and the loop is
        // running.
        loop.post([] { std::raise(SIGTERM); });
        loop.run();
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(7), "");
}

TEST_F(WindowTest, TellsItsSizeAtTheStartAndAfterAChange) {
    window.resized.add(this, &WindowTest::onResized);
    // The first size comes without any call of resize().
    EXPECT_THAT(take(), ElementsAre("300x400"));
    window.resize(640, 960);
    EXPECT_THAT(take(), ElementsAre("640x960"));

    using Clear = void (*)(unsigned);
    using SetColor = void (*)(float, float, float, float);
    using Read = void (*)(int, int, int, int, unsigned, unsigned, void*);
    const auto find = [](const char* name) { return SDL_GL_GetProcAddress(name); };
    reinterpret_cast<SetColor>(find("glClearColor"))(1, 0, 0, 1);
    reinterpret_cast<Clear>(find("glClear"))(0x4000);
    unsigned char corner[4] = {};
    // The last pixel of 640 by 960 is 639, 959. It reads as red only if the drawing surface has
    // grown with the window. The array starts as zeros, so a read that does nothing fails too.
    reinterpret_cast<Read>(find("glReadPixels"))(639, 959, 1, 1, 0x1908, 0x1401, corner);
    EXPECT_THAT(corner, ElementsAre(255, 0, 0, 255));
    // Comes after the reading, as the contents of the back buffer are undefined once it is
    // swapped.
    window.swap();
}

TEST_F(WindowTest, ThePointerHoversTouchesAndIsCancelledWithTheFocus) {
    window.pointer.add(this, &WindowTest::onPointer);
    // The same kind of event is a hover without a held button and a move with one.
    pushMouse(SDL_MOUSEMOTION, 5, 6);
    pushMouse(SDL_MOUSEBUTTONDOWN, 5, 6);
    pushMouse(SDL_MOUSEMOTION, 7, 8, true);
    pushMouse(SDL_MOUSEBUTTONUP, 7, 8);
    EXPECT_THAT(take(), ElementsAre("0 hovered 5,6", "0 began 5,6", "0 moved 7,8", "0 ended 7,8"));

    pushMouse(SDL_MOUSEBUTTONDOWN, 1, 2);
    SDL_Event away{};
    away.type = SDL_WINDOWEVENT;
    away.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    push(away);
    // The release after the lost focus must stay unheard, as the touch has been cancelled already,
    // at its last place.
    pushMouse(SDL_MOUSEBUTTONUP, 1, 2);
    EXPECT_THAT(take(), ElementsAre("0 began 1,2", "0 cancelled 1,2"));
}

TEST_F(WindowTest, ListenersHearOfTheBackgroundBeforeTheSystemSuspendsTheApp) {
    window.activated.add(this, &WindowTest::onActivated);
    window.deactivated.add(this, &WindowTest::onDeactivated);
    EXPECT_TRUE(window.isActive());
    SDL_Event event{};
    event.type = SDL_APP_WILLENTERBACKGROUND;
    push(event);
    EXPECT_THAT(heard, ElementsAre("inactive"));  // at once, without a turn of the loop
    EXPECT_FALSE(window.isActive());
    event.type = SDL_APP_DIDENTERFOREGROUND;
    push(event);
    // The check above has only looked at the list, so "inactive" is still in it.
    EXPECT_THAT(take(), ElementsAre("inactive", "active"));
}

TEST_F(WindowTest, ListenersHearOfALostContextBeforeWaitingTasksUseIt) {
    window.contextLost.add(this, [this] { say("lost"); });
    // Posted before the event is pushed, and still it has to run after the listener.
    loop.post([this] { say("upload"); });
    SDL_Event event{};
    event.type = SDL_RENDER_DEVICE_RESET;
    push(event);
    EXPECT_THAT(take(), ElementsAre("lost", "upload"));
}

namespace {

struct KeyTest : WindowTest {
    // A copy taken before the test body runs; current() gives a reference through which the tests
    // replace the profile.
    DeviceProfile before = DeviceProfile::current();
    ~KeyTest() override { DeviceProfile::current() = before; }

    void onLow(KeyEvent&) { say("low"); }
    void onFirst(KeyEvent& event) {
        say("first");
        event.preventDefault();
    }
    // Changes the list of listeners while an event is going through it.
    void onSecond(KeyEvent&) {
        say("second");
        window.keyUp.add(this, &KeyTest::onLate);
        window.keyUp.remove(this, &KeyTest::onLow);
    }
    void onLate(KeyEvent&) { say("late"); }
    void onStopping(KeyEvent& event) {
        say("stopping");
        event.stopAtOnce();
    }
};

}  // namespace

TEST_F(KeyTest, GoesByPriorityThenOrderUntilStopped) {
    window.keyUp.add(this, &KeyTest::onLow);
    window.keyUp.add(this, &KeyTest::onFirst, 1);
    window.keyUp.add(this, &KeyTest::onSecond, 1);
    // Adding a listener again changes nothing: "first" is heard once. onLow is removed before its
    // turn comes, and onLate, added during the event, waits for the next one.
    window.keyUp.add(this, &KeyTest::onFirst, 1);
    pushKey(SDLK_ESCAPE, false);
    EXPECT_THAT(take(), ElementsAre("first", "second"));
    pushKey(SDLK_ESCAPE, false);
    EXPECT_THAT(take(), ElementsAre("first", "second", "late"));
    // Priority 2 goes before 1, and stopAtOnce() keeps the event from everybody after it.
    window.keyUp.add(this, &KeyTest::onStopping, 2);
    pushKey(SDLK_ESCAPE, false);
    EXPECT_THAT(take(), ElementsAre("stopping"));
}

TEST_F(KeyTest, TheBackKeyClosesOnlyAnAndroidAppAndOnlyWhenNobodyPreventsIt) {
    window.closing.add(this, &WindowTest::onClosing);
    const auto press = [&] {
        pushKey(SDLK_ESCAPE, true);
        pushKey(SDLK_ESCAPE, false);
        return take();
    };
    DeviceProfile::current() = DeviceProfile::posing("desktop", 640, 960, 96);
    EXPECT_THAT(press(), ElementsAre());
    DeviceProfile::current() = DeviceProfile::posing("android", 640, 960, 320);
    EXPECT_THAT(press(), ElementsAre("closing"));
    window.keyUp.add(this, &KeyTest::onFirst);
    EXPECT_THAT(press(), ElementsAre("first"));
    window.keyUp.remove(this, &KeyTest::onFirst);
    // Preventing the press is enough, although the release follows unhindered.
    window.keyDown.add(this, &KeyTest::onFirst);
    EXPECT_THAT(press(), ElementsAre("first"));
}

TEST_F(WindowTest, OpensOnlyAddressesOfTheWebAndTheStores) {
    EXPECT_TRUE(window.openAddress("https://example.org/?a=b"));
    // None of these has a web scheme: a local file, what a command line would take for an option,
    // a script, nothing at all and a bare path.
    for (const char* url : {"file:///etc/passwd", "-x", "javascript:alert(1)", "", "/bin/sh"})
        EXPECT_FALSE(window.openAddress(url)) << url;
}

}  // namespace korvadia
