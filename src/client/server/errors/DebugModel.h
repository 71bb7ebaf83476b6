#pragma once

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class LogErrorSignals;
class ToastNotificationSignal;

// What developers try out.
class DebugModel : public Listener {
public:
    void sendSentryTestError();

private:
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<ToastNotificationSignal> _toastSignal;
};

}  // namespace korvadia
