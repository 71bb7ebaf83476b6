#pragma once

#include <string>

#include "core/Inject.h"
#include "core/Timer.h"
#include "models/account/World.h"

namespace korvadia {

class AutoLoginCredentialManager;
class DirectPlayCredentialManager;
class LoginManager;
class MarketModel;
class MasterLoginModel;
class ShowDialogSignal;
class WorldListModel;
struct LoginNavigationTarget;
struct Market;

// Leads the player from the start of the login to the choice of his world. The login screen shows the current step.
class LoginFlow : public Listener {
public:
    enum class Step {
        start,                 // play as a guest, log in or register
        loginCredentialInput,  // name and password
        registerForm,
        loader,  // while a login is under way
        playerWorldSelection,
        marketSelection,
        forgotPassword,
        accountDeleted,
    };

    void enter(const LoginNavigationTarget& target);
    void login(const std::string& playerName, const std::string& password);
    void playAsNewGuest();
    void playAsStoredGuest();
    void showLogin();
    void showStart() { show(Step::start); }
    void showRegister() { show(Step::registerForm); }
    void awaitRegistration(const std::string& playerName) { begin(false, playerName); }
    void showMarketSelection() { show(Step::marketSelection); }
    void showForgotPassword() { show(Step::forgotPassword); }
    void requestPassword(const std::string& playerName, const std::string& email);
    void chooseMarket(const Market& market);
    void chooseWorld(const World& world);
    void close();  // closes a panel, and goes back to the step before it

    Step get_step() const { return _step; }
    const std::string& get_playerName() const { return _lastPlayerNameAttempted; }
    const WorldListModel::Worlds& get_worlds() const;
    bool get_hasStoredGuest() const;
    void postConstruct();

    Signal<> stepSignal;  // also raised when the same step is shown again

private:
    void show(Step step);
    void begin(bool isAutomatic, const std::string& playerName);
    void onLoginFail();
    void onWorldRequired();
    void onWorldsUpdated();
    void askForWorldsAgain();
    void loadWorldsAgain();
    void onAccountDeleted(const std::string& playerName);

    Step _step = Step::start;
    Step _previousStep = Step::start;  // never the loader
    std::string _lastPlayerNameAttempted;
    bool _hasLeftWorld = false;
    bool _awaitsWorlds = false;
    Timer _askLater{this, &LoginFlow::askForWorldsAgain};
    bool _wasDirectPlayAttempted = false;  // then a failure leads back to the start, not to the form

    Inject<AutoLoginCredentialManager> _autoLoginCredentials;
    Inject<DirectPlayCredentialManager> _directPlayCredentials;
    Inject<LoginManager> _loginManager;
    Inject<MarketModel> _market;
    Inject<MasterLoginModel> _masterLogin;
    Inject<ShowDialogSignal> _showDialog;
    Inject<WorldListModel> _worldList;
};

}  // namespace korvadia
