#pragma once

#include <exception>

#include "core/Event.h"
#include "core/Inject.h"
#include "core/JsonValue.h"
#include "core/Mediator.h"

namespace korvadia {

class APIService;
class AppActivitySignal;
class ErrorSignal;
class LogErrorSignals;
class LoginCompleteSignal;
class ResetManager;
class TutorialUiRegistry;
class UnaskedSignal;

// Any view may report an error by this event, which bubbles to the root. Carries the error and details, an object of
// texts.
inline constexpr EventId<const std::exception&, const JsonValue&> LOG_ERROR_EVENT{"log_error_event"};

// Reports errors that nobody else has caught, and knows whether the game is in front of the player and may be touched.
class ApplicationRootMediator : public Mediator {
public:
    void onRegister() override;
    void injected(ResetManager& resets);

private:
    void onUncaughtError(std::exception_ptr event);
    void onLogErrorEvent(const std::exception& error, const JsonValue& extra);
    void onOrdersChanged();
    void onActivate();
    void onDeactivate();
    void onLoginComplete() { _isLoggedIn = true; }
    void onWorldLogout() { _isLoggedIn = false; }

    bool _isLoggedIn = false;

    Inject<APIService> _api;
    Inject<AppActivitySignal> _appActivity;
    Inject<ErrorSignal> _errorSignal;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<LoginCompleteSignal> _loginComplete;
    Inject<TutorialUiRegistry> _guidanceRegistry;
    Inject<UnaskedSignal> _unasked;
};

}  // namespace korvadia
