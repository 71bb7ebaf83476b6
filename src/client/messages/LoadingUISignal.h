#pragma once

#include "core/Callable.h"

namespace korvadia {

// Whether the loading indicator is on show (from so many seconds on). It takes every touch. Who waits has a `Waiting`;
// nobody dispatches this himself.
class LoadingUISignal : public Signal<bool, double>, public Listener {
public:
    static constexpr double STANDARD_DELAY = 0.4;

    bool get_isShown() const { return _waits > 0; }
    // Until what it gives is called.
    Callable<> show(double delay) {
        ++_waits;
        dispatch(true, delay);
        return {this, &LoadingUISignal::hide};
    }

private:
    void hide() {
        if (--_waits == 0) dispatch(false, STANDARD_DELAY);
    }

    int _waits = 0;
};

}  // namespace korvadia
