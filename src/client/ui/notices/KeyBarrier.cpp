#include "ui/notices/KeyBarrier.h"

#include "controls/TextInput.h"
#include "device/Window.h"

namespace korvadia {

KeyBarrier::KeyBarrier() {
    if (auto* const field = TextInput::get_focused()) field->clearFocus();
    constexpr int BEFORE_ALL = 1000;
    Window::current().keyDown.add(this, &KeyBarrier::onKey, BEFORE_ALL);
    Window::current().keyUp.add(this, &KeyBarrier::onKey, BEFORE_ALL);
}

void KeyBarrier::onKey(KeyEvent& event) {
    if (event.code == Key::Back) event.preventDefault();
    event.stopAtOnce();
}

}  // namespace korvadia
