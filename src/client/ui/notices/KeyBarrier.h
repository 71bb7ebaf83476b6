#pragma once

#include <set>

#include "core/Signal.h"

namespace korvadia {

struct KeyEvent;

// While the barrier is up, nobody hears of a key, and no field has the focus. If a key was pressed meanwhile, its
// release is not heard either.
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
