#pragma once

#include <string>

#include "core/Inject.h"
#include "core/Signal.h"
#include "messages/AError.h"

namespace korvadia {

class APIService;
class AppActivityLogSignal;
class FailedOrders;
class GameWorldModel;
class LogErrorSignals;
class NavigationSignal;
class ReLoginSignal;
class TownLostSignal;
class WebView;
class WorldLogoutSignal;
struct Event;

// The notice that shows the player an error. It lies above everything else, which can't be touched meanwhile. Its
// buttons send their targets by ErrorNotificationRespondSignal.
class ErrorDisplay {
public:
    virtual ~ErrorDisplay() = default;
    virtual void show(const AError& error) = 0;  // replaces the error on show
    virtual void close() = 0;
};

// Shows one error at a time and does what its buttons promise. A more important error replaces the one on show; any
// other that comes meanwhile is dropped.
class ErrorManager : public Listener {
public:
    // Errors that come before this call are not shown.
    void ini(ErrorDisplay& display, WebView& webView);

    void handleError(Ref<AError> error);
    void handleOkButtonRequests();
    void handleCancelButtonRequests();
    void handleCallbackButtonRequests();
    void reset() { closeErrorUi(); }  // no notice stays when the player leaves the world
    bool get_isShowing() const { return bool(_currentError); }

private:
    void act(AError& error);     // does what the error's OK button promises
    Ref<AError> closeErrorUi();  // returns the error that was on show
    void logFailedApiCallRetry();
    void onWebViewError(const std::string& text, Event& event);

    Inject<APIService> _apiService;
    Inject<AppActivityLogSignal> _activityLog;
    Inject<FailedOrders> _failedOrders;
    Inject<GameWorldModel> _gameWorld;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<NavigationSignal> _navigate;
    Inject<ReLoginSignal> _reLogin;
    Inject<TownLostSignal> _townLost;
    Inject<WorldLogoutSignal> _worldLogout;

    ErrorDisplay* _display = nullptr;
    Ref<AError> _currentError;
};

}  // namespace korvadia
