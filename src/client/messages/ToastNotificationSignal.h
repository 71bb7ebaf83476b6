#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// Shows a short message, already translated, for some milliseconds.
class ToastNotificationSignal : public Signal<const std::string&, bool, int> {
public:
    static constexpr int TOAST_DISPLAY_TIME_MS = 2500;

    void dispatch(const std::string& text, bool isError = false, int displayTimeInMs = TOAST_DISPLAY_TIME_MS) {
        Signal::dispatch(text, isError, displayTimeInMs);
    }
};

}  // namespace korvadia
