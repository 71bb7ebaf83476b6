#pragma once

#include <functional>

#include "core/Signal.h"

namespace korvadia {

struct KeyEvent;

// Answers what has come up, in place of its main button. Not at once: who has pressed it twice meant what was there
// before.
class ReturnKey : public Listener {
public:
    explicit ReturnKey(std::function<bool()> confirm) : _confirm(std::move(confirm)) {}  // false: it has no answer

    void listen();
    void ignore();

private:
    void onKeyDown(KeyEvent& event);

    const std::function<bool()> _confirm;
    double _shownAt = 0;
};

}  // namespace korvadia
