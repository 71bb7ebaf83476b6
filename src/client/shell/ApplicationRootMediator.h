#pragma once

#include <exception>

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class APIService;
class AppActivitySignal;
class ErrorSignal;
class LogErrorSignals;
class LoginCompleteSignal;
class ResetManager;
class TutorialUiRegistry;

// Catches what nobody else has caught, and knows whether the player has the game before him, and may touch it.
class ApplicationRootMediator : public Mediator {
public:
    void onRegister() override;
    void injected(ResetManager& resets);

private:
    void onUncaughtError(std::exception_ptr event);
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
};

}  // namespace korvadia
