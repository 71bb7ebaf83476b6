/*
 * Listens for the return key from listen() to ignore() and passes it to the dialog's confirm
 * function.
 */
#include "ui/dialogs/ReturnKey.h"

#include "core/Loop.h"
#include "device/Window.h"

namespace korvadia {

void ReturnKey::listen() {
    _shownAt = Loop::current().processTime();
    Window::current().keyDown.add(this, &ReturnKey::onKeyDown);
}

void ReturnKey::ignore() { Window::current().keyDown.remove(this, &ReturnKey::onKeyDown); }

void ReturnKey::onKeyDown(KeyEvent& event) {
    const bool isSeen = Loop::current().processTime() - _shownAt >= 500;
    // _confirm() comes last, so it runs only if the other tests hold. With _shownAt at 2000, a key
    // at 2400 is passed over and one at 2500 counts. The event is stopped only if the dialog took
    // it.
    if (event.code == Key::Return && !event.isRepeated && isSeen && _confirm()) event.stopAtOnce();
}

}  // namespace korvadia
