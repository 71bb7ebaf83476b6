/*
 * Runs controls on an offscreen window under a clock that the test moves by hand. A test puts
 * controls on the stage, sends touches or keys, calls frame to pass time and lay things out, and
 * then checks the result. Diary writes down the events it hears, so a test can compare their
 * order.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "controls/Control.h"
#include "core/Loop.h"
#include "stage/Image.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "support/OffscreenWindow.h"

namespace korvadia {

struct DeskWindow : OffscreenWindow {
    using OffscreenWindow::OffscreenWindow;
    void startText(const Rect&) override { isEntering = true; }
    void stopText() override { isEntering = false; }
    std::string clipboard() const override { return copied; }
    void set_clipboard(const std::string& text) override { copied = text; }
    void type(std::string text) { this->text.dispatch({std::move(text)}); }
    KeyEvent press(int code, Modifiers modifiers = {}) {
        KeyEvent event{code, true, false, modifiers};
        keyDown.dispatch(event);
        KeyEvent up{code, false, false, modifiers};
        keyUp.dispatch(up);
        return up;
    }
    std::string copied;
    bool isEntering = false;
};

// A stage of 600 x 600. The test steps its frames and moves its fingers.
struct ControlsFixture : testing::Test {
    ControlsFixture() { loop.drive(0); }

    // The loop's clock moves first, in milliseconds, then the stage steps. With 0 no time passes,
    // but pending layout is still done.
    void frame(double seconds = 0) {
        loop.advance(seconds * 1000);
        stage.step(seconds);
    }
    void touch(TouchPhase phase, double x, double y, int id = 1) { stage.touch(id, phase, {x, y}, loop.processTime()); }
    void tap(double x, double y) {
        touch(TouchPhase::began, x, y);
        touch(TouchPhase::ended, x, y);
    }
    // Drags a finger to a place, one step in each frame, and leaves it down.
    void drag(Point from, Point to, int steps = 5) {
        // From y 250 to 50 in five steps, the moves go to 210, 170, 130, 90 and 50, with a frame
        // before each.
        touch(TouchPhase::began, from.x, from.y);
        for (int i = 1; i <= steps; ++i) {
            frame(0.016);
            const Point at = from + (to - from) * (double(i) / steps);
            touch(TouchPhase::moved, at.x, at.y);
        }
    }
    void release(double x, double y) { touch(TouchPhase::ended, x, y); }

    Loop loop;
    DeskWindow window{600, 600};
    // Built on the window, so it has to be declared after it.
    Stage stage{window};
};

// Notes all events in their order.
struct Diary : Listener {
    void write(std::string_view what) { lines.emplace_back(what); }
    void onEvent(Event& event) { write(event.type); }
    void onButton(Ref<Counted>, Event& event) { write(event.type); }
    // Empties the list, so the next check sees only what came later.
    std::vector<std::string> take() { return std::exchange(lines, {}); }
    std::vector<std::string> lines;
};

}  // namespace korvadia
