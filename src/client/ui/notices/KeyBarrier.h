#pragma once

#include "core/Signal.h"

namespace korvadia {

struct KeyEvent;

// As long as it lives, nobody hears of a key, and no field has the focus when it begins.
class KeyBarrier : public Listener {
public:
    KeyBarrier();

private:
    void onKey(KeyEvent& event);
};

}  // namespace korvadia
