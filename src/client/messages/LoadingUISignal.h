#pragma once

#include "core/Callable.h"

namespace korvadia {

// Shows the loading indicator after so many seconds, or hides it. The indicator takes every touch, also before it is
// seen. Nobody dispatches this by hand: whoever waits has a `Waiting`.
class LoadingUISignal : public Signal<bool, double>, public Listener {
public:
    static constexpr double STANDARD_DELAY = 0.4;

    bool get_isShown() const { return _waits > 0; }
    // Shows the indicator until the returned function is called.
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
