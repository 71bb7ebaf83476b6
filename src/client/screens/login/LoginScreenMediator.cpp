/*
 * Connects the login view with LoginFlow in both directions. Events that bubble up in the view are
 * handed to methods of the flow, and the flow's stepSignal leads back to showStep, which picks the
 * view method for the current step. The window's keys pass through here too: Tab and Return can go
 * to the shown form, and the back key is answered according to the step and to open dialogs. The
 * one state kept here is a timer that covers the first moments of the world list.
 */
#include "controls/TextInput.h"
#include "device/Window.h"
#include "messages/ChangeLanguageSignal.h"
#include "messages/LoadingUISignal.h"
#include "messages/ShowDialogSignal.h"
#include "models/account/LoginFlow.h"
#include "screens/login/ForgotPasswordUi.h"
#include "screens/login/FrameWithShader.h"
#include "screens/login/LoginFrame.h"
#include "screens/login/LoginScreen.h"
#include "screens/login/MarketListUi.h"
#include "screens/login/RegisterFrame.h"
#include "screens/login/StartFrame.h"
#include "screens/login/WorldListUi.h"
#include "screens/login/WorldSettingsDialog.h"
#include "ui/frames/OrnamentedPaperFrame.h"

namespace korvadia {

class LoginScreenMediator : public Mediator {
public:
    void onRegister() override;

private:
    using Step = LoginFlow::Step;

    void listenToView();
    void showStep();
    void showMarket() { _view->set_selectedMarket(_market->get_currentMarket()); }
    void onKeyDown(KeyEvent& event);
    void onKeyUp(KeyEvent& event);
    void goBack();
    void askToQuit();

    // While it runs, the back key and a tap on a new world are ignored: the player meant them for the page before.
    Timer _worldsAreNew;
    Inject<ChangeLanguageSignal> _changeLanguage;
    Inject<HideDialogSignal> _hideDialog;
    Inject<LoginFlow> _flow;
    Inject<LoginScreen> _view;
    Inject<MarketModel> _market;
    // Asked in onKeyDown whether a wait is being displayed, so that Return can't submit a form in
    // the meantime.
    Inject<LoadingUISignal> _waits;
    Inject<ShowDialogSignal> _showDialog;
};

void LoginScreenMediator::onRegister() {
    // These are the listeners' priorities. The key handlers have to run ahead of the others,
    // because stopAtOnce can't take back an event that a listener has already had.
    constexpr int BEFORE_NAVIGATION = 1, BEFORE_FIELDS = 101;
    Window::current().keyUp.add(this, &LoginScreenMediator::onKeyUp, BEFORE_NAVIGATION);
    Window::current().keyDown.add(this, &LoginScreenMediator::onKeyDown, BEFORE_FIELDS);
    _flow->stepSignal.add(this, &LoginScreenMediator::showStep);
    _market->updateSignal.add(this, &LoginScreenMediator::showMarket);
    _changeLanguage->add(this, [this] { _view->onChangeLanguage(); });
    listenToView();
    // The signal reports later changes, so the market that is already current has to be shown by
    // hand.
    showMarket();
}

void LoginScreenMediator::listenToView() {
    LoginFlow* const flow = &*_flow;
    // Registered with once, so a second NAVIGATE doesn't enter the flow again.
    _view->once(LoginScreen::NAVIGATE, flow, &LoginFlow::enter);
    _view->on(LoginScreen::MARKETS_BUTTON_TRIGGERED, flow, &LoginFlow::showMarketSelection);
    // The back button on the paper leads to the start, while closing a panel is left to
    // LoginFlow::close. goBack makes the same distinction for the back key.
    _view->on(OrnamentedPaperFrame::BACK_BUTTON_TRIGGERED, flow, &LoginFlow::showStart);
    _view->on(FrameWithShader::CLOSE, flow, &LoginFlow::close);
    _view->on(StartFrame::NEW_DIRECT_PLAY, flow, &LoginFlow::playAsNewGuest);
    _view->on(StartFrame::LOGIN_DIRECT_PLAY, flow, &LoginFlow::playAsStoredGuest);
    _view->on(StartFrame::SHOW_LOGIN, flow, &LoginFlow::showLogin);
    _view->on(StartFrame::SHOW_REGISTER, flow, &LoginFlow::showRegister);
    _view->on(RegisterFrame::REGISTRATION_SUBMITTED, flow, &LoginFlow::awaitRegistration);
    _view->on(LoginFrame::FORGOT_PASSWORD_BUTTON_TRIGGERED, flow, &LoginFlow::showForgotPassword);
    _view->on(ForgotPasswordUi::FORGOT_PASSWORD_REQUEST, flow, &LoginFlow::requestPassword);
    _view->on(MarketListUi::MARKET_SELECTED, flow, &LoginFlow::chooseMarket);
    _view->on(LoginFrame::LOGIN_BUTTON_TRIGGERED, this,
              [this](const LoginFormData& form) { _flow->login(form.playerName, form.password); });
    _view->on(WorldListUi::PLAYED_WORLD_SELECTED, this, [this](Ref<World> world) { _flow->chooseWorld(*world); });
    _view->on(WorldListUi::AVAILABLE_WORLD_SELECTED, this, [this](Ref<World> world) {
        // The timer is started by showStep. A world that the player already plays on is let
        // through above without this check.
        if (!_worldsAreNew.isRunning()) _flow->chooseWorld(*world);
    });
    _view->on(WorldListUi::SHOW_WORLD_SETTINGS_DATA, this,
              [this](Ref<World> world) { _showDialog->dispatch(make<WorldSettingsDialogData>(world)); });
}

void LoginScreenMediator::showStep() {
    // The step is read from the flow, as the signal doesn't carry it. There is no default case: a
    // step added to LoginFlow without a case here would leave the view as it was.
    switch (_flow->get_step()) {
        case Step::start:
            return _view->showStart();
        case Step::loginCredentialInput:
            return _view->showLogin(_flow->get_playerName());
        case Step::registerForm:
            return _view->showRegister();
        case Step::loader:
            return _view->showLoader();
        case Step::playerWorldSelection:
            // Starts again with each signal for this step, even if the panel is already open and
            // stays as it is.
            _worldsAreNew.start(1000);
            return _view->showPlayedWorldSelection(_flow->get_worlds());
        case Step::marketSelection:
            return _view->showMarketSelection();
        case Step::forgotPassword:
            return _view->showForgotPassword();
        case Step::accountDeleted:
            return _view->showAccountDeleted(_flow->get_playerName());
    }
}

// Handles Tab and Return. A focused field reacts to them by itself, unless the event is stopped here.
void LoginScreenMediator::onKeyDown(KeyEvent& event) {
    AccountForm* const form = _view->get_form();
    if (!form || (event.code != Key::Tab && event.code != Key::Return)) return;
    // A held Return counts once, so one long press can't submit repeatedly. A held Tab may repeat.
    const bool isHeld = event.code == Key::Return && event.isRepeated;
    // Stopping the event here also keeps it from a focused field, which would otherwise react
    // behind the dialog or the wait.
    if (_waits->get_isShown() || isHeld || LayoutableDialog::isAnyOpen()) return event.stopAtOnce();
    if (TextInput::get_focused() || KorvaDeviceCapabilities::get_isDeviceEnvironment()) return;
    event.stopAtOnce();
    form->takeKey(event.code);
}

void LoginScreenMediator::onKeyUp(KeyEvent& event) {
    // If the default is already prevented, another listener has used this key press.
    if (event.code != Key::Back || event.isDefaultPrevented) return;
    event.preventDefault();
    event.stopAtOnce();
    goBack();
}

// The order of the checks matters. An open dialog is closed before the timer is looked at, so the
// back key can close a dialog even while the world list is new. The forms return to the start, and
// the steps that remain, such as the market selection, are closed by the flow.
void LoginScreenMediator::goBack() {
    const Step step = _flow->get_step();
    // a dialog that is open in this step asks how to go on, so the back key must not close it
    if (step == Step::loader) return;
    if (LayoutableDialog::isAnyOpen()) return _hideDialog->dispatch();
    if (step == Step::playerWorldSelection && _worldsAreNew.isRunning()) return;
    if (step == Step::start) return askToQuit();
    if (step == Step::loginCredentialInput || step == Step::registerForm) return _flow->showStart();
    _flow->close();
}

void LoginScreenMediator::askToQuit() {
    // The window's closing signal is dispatched from the callable given to the dialog, not by the
    // back key itself.
    _showDialog->dispatch(make<DialogData>(_gettext("Quit app"), _gettext("Are you sure you want to quit the app?"),
                                           Callable<>(this, [] { Window::current().closing.dispatch(); })));
}

void wireLoginScreen(Wiring& wiring) { wiring.screen<LoginScreen, LoginScreenMediator>(ViewStates::LOGIN); }

}  // namespace korvadia
