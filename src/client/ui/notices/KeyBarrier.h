#pragma once

#include <set>

#include "core/Signal.h"

namespace korvadia {

struct KeyEvent;

// While it is up, nobody hears of a key, and no field has the focus when it goes up. A key that was pressed meanwhile
// is not heard when it is let go, either.
class KeyBarrier : public Listener {
public:
    void raise();
    void lower();
    bool isUp() const { return _isUp; }

private:
    void onKeyDown(KeyEvent& event);
    void onKeyUp(KeyEvent& event);

    bool _isUp = false;
    std::set<int> _pressed;
};

}  // namespace korvadia
