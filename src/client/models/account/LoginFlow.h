#pragma once

#include <string>

#include "core/Inject.h"
#include "models/account/World.h"

namespace korvadia {

class AutoLoginCredentialManager;
class DirectPlayCredentialManager;
class LoadingUISignal;
class LoginManager;
class WorldListModel;
struct LoginNavigationTarget;

// Leads the player from the start of the login to the choice of his world. The login screen shows the step that it is
// at.
class LoginFlow : public Listener {
public:
    enum class Step {
        start,                 // play as a guest, log in or register
        loginCredentialInput,  // name and password
        loader,                // an attempt is under way
        playerWorldSelection,
        accountDeleted,
    };

    void enter(const LoginNavigationTarget& target);
    void login(const std::string& playerName, const std::string& password);
    void playAsNewGuest();
    void playAsStoredGuest();
    void showLogin();
    void showStart() { show(Step::start); }
    void chooseWorld(const World& world);
    void close();  // the choice of a world, or the notice of a deleted account

    Step get_step() const { return _step; }
    const std::string& get_playerName() const { return _lastPlayerNameAttempted; }
    const WorldListModel::Worlds& get_worlds() const;
    bool get_hasStoredGuest() const;
    void postConstruct();

    Signal<> stepSignal;  // also when the same step is shown anew

private:
    void show(Step step);
    void begin(bool isAutomatic, const std::string& playerName);
    void onLoginFail();
    void onWorldRequired();
    void onWorldsUpdated();
    void onAccountDeleted(const std::string& playerName);

    Step _step = Step::start;
    Step _previousStep = Step::start;  // never the loader
    std::string _lastPlayerNameAttempted;
    bool _wasDirectPlayAttempted = false;  // a failure leads back to the start instead of to the form

    Inject<AutoLoginCredentialManager> _autoLoginCredentials;
    Inject<DirectPlayCredentialManager> _directPlayCredentials;
    Inject<LoadingUISignal> _loader;
    Inject<LoginManager> _loginManager;
    Inject<WorldListModel> _worldList;
};

}  // namespace korvadia
