/*
 * Keeps keys from everybody else by listening on the window with a high priority and stopping the
 * events.
 */
#include "ui/notices/KeyBarrier.h"

#include "controls/TextInput.h"
#include "device/Window.h"

namespace korvadia {

namespace {

constexpr int BEFORE_ALL = 1000;

void swallow(KeyEvent& event) {
    if (event.code == Key::Back) event.preventDefault();
    event.stopAtOnce();
}

}  // namespace

void KeyBarrier::raise() {
    _isUp = true;
    if (auto* const field = TextInput::get_focused()) field->clearFocus();
    Window::current().keyDown.add(this, &KeyBarrier::onKeyDown, BEFORE_ALL);
    Window::current().keyUp.add(this, &KeyBarrier::onKeyUp, BEFORE_ALL);
}

// The listener for releases stays on, because a key pressed behind the barrier may be let go only
// after it is lowered.
void KeyBarrier::lower() {
    _isUp = false;
    Window::current().keyDown.remove(this, &KeyBarrier::onKeyDown);
}

void KeyBarrier::onKeyDown(KeyEvent& event) {
    _pressed.insert(event.code);
    swallow(event);
}

void KeyBarrier::onKeyUp(KeyEvent& event) {
    // The erase comes first, so that the key is forgotten even while the barrier is up.
    if (_pressed.erase(event.code) != 0 || _isUp) swallow(event);
}

}  // namespace korvadia
