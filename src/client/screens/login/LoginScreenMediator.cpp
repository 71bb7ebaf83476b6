#include "device/Window.h"
#include "foundation/Wiring.h"
#include "messages/LogoutSignals.h"
#include "models/account/LoginFlow.h"
#include "screens/login/LoginForms.h"
#include "screens/login/LoginScreen.h"
#include "ui/frames/OrnamentedPaperFrame.h"

namespace korvadia {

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

using Step = LoginFlow::Step;

void LoginScreenMediator::onRegister() {
    _view->on(StartForm::PLAY, this, &LoginScreenMediator::onPlay);
    _view->on(StartForm::LOGIN, this, &LoginScreenMediator::onLogin);
    _view->on(LoginForm::SUBMIT, this, &LoginScreenMediator::onSubmit);
    _view->on(WorldListForm::CHOOSE, this, &LoginScreenMediator::onChoose);
    _view->on(AccountDeletedForm::RESTORE, this, &LoginScreenMediator::onRestore);
    _view->on(OrnamentedPaperFrame::BACK_BUTTON_TRIGGERED, this, &LoginScreenMediator::onBack);
    _restored->add(this, &LoginScreenMediator::onRestored);
    Window::current().keyUp.add(this, &LoginScreenMediator::onKeyUp, 1);
    _flow->stepSignal.add(this, &LoginScreenMediator::onStep);
    _view->once(LoginScreen::NAVIGATE, &*_flow, &LoginFlow::enter);
}

void LoginScreenMediator::onStep() {
    switch (_flow->get_step()) {
        case Step::start:
            return _view->showForm(make<StartForm>(_flow->get_hasStoredGuest()), false);
        case Step::loginCredentialInput:
            return _view->showForm(make<LoginForm>(_flow->get_playerName()), true);
        case Step::loader:
            return _view->showForm(nullptr, false);
        case Step::playerWorldSelection:
            return _view->showForm(make<WorldListForm>(_flow->get_worlds()), true);
        case Step::accountDeleted:
            return _view->showForm(make<AccountDeletedForm>(_flow->get_playerName()), true);
    }
}

void LoginScreenMediator::onPlay() {
    if (_flow->get_hasStoredGuest())
        _flow->playAsStoredGuest();
    else
        _flow->playAsNewGuest();
}

void LoginScreenMediator::onLogin() { _flow->showLogin(); }

void LoginScreenMediator::onSubmit(const std::string& playerName, const std::string& password) {
    _flow->login(playerName, password);
}

void LoginScreenMediator::onChoose(Ref<World> world) { _flow->chooseWorld(*world); }

void LoginScreenMediator::onRestore() { _requestRestore->dispatch(); }

void LoginScreenMediator::onRestored(bool isRestored) {
    if (isRestored) _flow->showLogin();
}

void LoginScreenMediator::onBack() {
    if (_flow->get_step() == Step::playerWorldSelection)
        _flow->close();
    else
        _flow->showStart();
}

void LoginScreenMediator::onKeyUp(KeyEvent& event) {
    if (event.code != Key::Back || event.isDefaultPrevented) return;
    event.preventDefault();
    event.stopAtOnce();
    const Step step = _flow->get_step();
    if (step != Step::start && step != Step::loader) onBack();
}

void wireLoginScreen(Wiring& wiring) { wiring.screen<LoginScreen, LoginScreenMediator>(ViewStates::LOGIN); }

}  // namespace korvadia
