#pragma once

#include <vector>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

class Control;

// Brings all marked controls up to date before the next frame, parents first.
class ValidationQueue : public Listener {
public:
    static ValidationQueue& instance();

    void add(Control& control);
    void remove(Control& control);

    Signal<const Control&> updated;  // carries each control that was marked, hidden or shown
    Signal<> settled;  // all controls are up to date; whoever marks one now still has it drawn in this frame

private:
    void run();
    Ref<Control> next();

    std::vector<std::vector<Control*>> _byDepth;
    int _count = 0;
};

}  // namespace korvadia
