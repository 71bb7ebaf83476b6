#pragma once

#include <vector>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

class Control;

// The controls that have to be drawn anew before the next frame, parents first.
class ValidationQueue : public Listener {
public:
    static ValidationQueue& instance();

    void add(Control& control);
    void remove(Control& control);

    Signal<const Control&> updated;  // each one that was marked, hidden or shown
    Signal<> settled;                // all are up to date; what is marked now still belongs to this frame

private:
    void run();
    Ref<Control> next();

    std::vector<std::vector<Control*>> _byDepth;
    int _count = 0;
};

}  // namespace korvadia
