/*
 * Declares a mediator with onRegister() as its only public method of its own; its handlers are
 * private. It reaches the view, the login flow and the two signals for restoring an account
 * through injected members, whose classes are only declared ahead here.
 */
#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class AccountRestoredSignal;
class LoginFlow;
class LoginScreen;
class RequestAccountRestoreSignal;
struct KeyEvent;
struct World;

class LoginScreenMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onStep();
    void onPlay();
    void onLogin();
    void onSubmit(const std::string& playerName, const std::string& password);
    void onChoose(Ref<World> world);
    void onRestore();
    void onRestored(bool isRestored);
    void onBack();
    void onKeyUp(KeyEvent& event);

    Inject<AccountRestoredSignal> _restored;
    Inject<LoginFlow> _flow;
    Inject<LoginScreen> _view;
    Inject<RequestAccountRestoreSignal> _requestRestore;
};

}  // namespace korvadia
