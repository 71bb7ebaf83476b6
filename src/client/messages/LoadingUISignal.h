#pragma once

#include "core/Signal.h"

namespace korvadia {

// Shows (true) or hides the loading indicator, which takes every touch. The last request wins.
class LoadingUISignal : public Signal<bool, double> {
public:
    static constexpr double STANDARD_DELAY = 0.4;  // seconds until it becomes visible

    void dispatch(bool isShown, double showingDelay = STANDARD_DELAY) { Signal::dispatch(isShown, showingDelay); }
};

}  // namespace korvadia
