#include "server/errors/DebugModel.h"

#include "messages/LogErrorSignals.h"
#include "messages/ToastNotificationSignal.h"

namespace korvadia {

void DebugModel::sendSentryTestError() {
    _logErrorSignals->logMessage("Test Sentry error");
    _toastSignal->dispatch("A test error was sent to Sentry.");
}

}  // namespace korvadia
