#pragma once

#include <functional>

#include "core/Signal.h"

namespace korvadia {

struct KeyEvent;

// Lets the return key stand for the main button of a dialog that has opened. Not at once: whoever presses the key twice
// meant the page before.
class ReturnKey : public Listener {
public:
    // returns false if there is no such answer
    explicit ReturnKey(std::function<bool()> confirm) : _confirm(std::move(confirm)) {}

    void listen();
    void ignore();

private:
    void onKeyDown(KeyEvent& event);

    const std::function<bool()> _confirm;
    double _shownAt = 0;
};

}  // namespace korvadia
