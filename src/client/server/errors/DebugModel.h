#pragma once

#include <map>
#include <string>

#include "core/Inject.h"
#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

class AError;
class APIService;
class ErrorSignal;
class LogErrorSignals;
class ToastNotificationSignal;
struct Session;

// What developers can try out in the running game.
class DebugModel : public Listener {
public:
    void sendSentryTestError();
    void showErrorPopup(const std::string& errorLabel);  // "AError", "NetworkError" and so on
    void showDeviceInfo();
    void speedupCommands();  // brings the active town's commands to their end

private:
    void dummyFunction();

    Inject<APIService> _apiService;
    Inject<ErrorSignal> _errorSignal;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<ToastNotificationSignal> _toastSignal;
    Inject<Session> _session;

    std::map<std::string, Ref<AError>> _errorMap;
};

}  // namespace korvadia
