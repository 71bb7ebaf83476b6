#include "models/account/LoginFlow.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/account/CredentialManagers.h"
#include "models/account/LoginManager.h"
#include "models/account/LoginNavigationTarget.h"
#include "models/account/MarketModel.h"
#include "models/account/MasterLoginModel.h"

namespace korvadia {

void LoginFlow::postConstruct() {
    _loginManager->loginFailSignal.add(this, &LoginFlow::onLoginFail);
    _loginManager->worldRequiredSignal.add(this, &LoginFlow::onWorldRequired);
    _loginManager->accountDeleted.add(this, &LoginFlow::onAccountDeleted);
    _masterLogin->requestPasswordSuccessSignal.add(this, &LoginFlow::close);
    _worldList->updateWorldsSignal.add(this, &LoginFlow::onWorldsUpdated);
}

void LoginFlow::show(Step step) {
    const bool isNewBeginning = step == Step::start || step == Step::loginCredentialInput;
    if (isNewBeginning) {
        _loginManager->giveUp();
        _worldList->giveUp();
    }
    if (_step != Step::loader && _step != step) _previousStep = _step;
    if (step == Step::playerWorldSelection) {
        const auto player = _loginManager->get_latestCredentials();
        const auto guest = player ? _directPlayCredentials->guestFor(*player) : nullptr;
        _previousStep = guest ? Step::start : Step::loginCredentialInput;  // a guest has no password to type
        if (guest) {  // a world may have let the guest in though its answer was lost
            guest->hasSeveralWorlds =
                std::ranges::count(get_worlds(), true, [](auto& world) { return world->isPlayingOn; }) > 1;
            _directPlayCredentials->storeCredentials(*guest);
        }
    }
    _step = step;
    _awaitsWorlds = false;
    _askLater.stop();
    stepSignal.dispatch();
}

void LoginFlow::begin(bool isAutomatic, const std::string& playerName) {
    _wasDirectPlayAttempted = isAutomatic;
    _lastPlayerNameAttempted = playerName;
    show(Step::loader);
}

void LoginFlow::enter(const LoginNavigationTarget& target) {
    _step = Step::start;  // nothing leads back to the steps of the last login
    const bool isAutomatic = target.shouldPerformAutologin || target.shouldRedirectToWorldSelection;
    if (!isAutomatic || !_autoLoginCredentials->get_hasValidStoredCredentials()) return showStart();
    const auto credentials = _autoLoginCredentials->get_storedCredentials();
    _hasLeftWorld = !target.shouldPerformAutologin;
    if (_hasLeftWorld) credentials->worldId.clear();
    begin(target.shouldPerformAutologin || _wasDirectPlayAttempted, credentials->playerName);
    _loginManager->autoLogin(credentials);
}

void LoginFlow::login(const std::string& playerName, const std::string& password) {
    _wasDirectPlayAttempted = false;
    _lastPlayerNameAttempted = playerName;
    _loginManager->login(playerName, password);
}

// If another window of the game has stored a guest meanwhile, that guest plays: a new one would replace his
// credentials.
void LoginFlow::playAsNewGuest() {
    if (get_hasStoredGuest()) return playAsStoredGuest();
    begin(true, "");
    _loginManager->newDirectPlayer();
}

void LoginFlow::playAsStoredGuest() {
    if (!get_hasStoredGuest()) return;
    const auto guest = _directPlayCredentials->get_storedCredentials();
    begin(true, guest->hasPassword ? guest->playerName : "");
    _loginManager->autoLogin(guest);
}

bool LoginFlow::get_hasStoredGuest() const { return _directPlayCredentials->get_hasPlayableGuest(); }

// If a login has failed on its way, its credentials are still stored. They are tried once more before the player has to
// type: to enter the world, or to list the worlds if he has left it. That doesn't apply to guests, who have "Play" for
// it, nor after a change of market, as the player then means another account.
void LoginFlow::showLogin() {
    const auto stored = _autoLoginCredentials->get_storedCredentials();
    const auto guest = _directPlayCredentials->get_storedCredentials();
    if (stored) _lastPlayerNameAttempted = stored->playerName;
    const bool isMeant = stored && stored->isValid() && stored->marketId == _market->get_currentMarket().id;
    if (!isMeant || (guest && guest->isSameLogin(*stored))) return show(Step::loginCredentialInput);
    if (_hasLeftWorld) stored->worldId.clear();
    begin(false, stored->playerName);
    _loginManager->autoLogin(stored);
}

void LoginFlow::requestPassword(const std::string& playerName, const std::string& email) {
    if (playerName.empty() || email.empty()) return;
    _masterLogin->requestPassword(playerName, email);
}

void LoginFlow::chooseMarket(const Market& market) {
    _market->set_currentMarket(market);
    close();
}

void LoginFlow::chooseWorld(const World& world) {
    show(Step::loader);
    if (world.isPlayingOn)
        _loginManager->loginToWorld(world.id);
    else
        _loginManager->loginToNewWorld(world.id);
}

// Closing a panel of the account logs out, which deletes the stored credentials. So this happens only on the account's
// own steps, and not because an earlier attempt has left a session.
void LoginFlow::close() {
    const bool isOfAccount = _step == Step::playerWorldSelection || _step == Step::accountDeleted;
    if (isOfAccount && _masterLogin->get_isAuthenticated()) _loginManager->logout();
    show(_previousStep);
}

void LoginFlow::onLoginFail() { show(_wasDirectPlayAttempted ? Step::start : Step::loginCredentialInput); }

void LoginFlow::onWorldRequired() {
    _awaitsWorlds = true;
    _worldList->loadWorlds();
}

const WorldListModel::Worlds& LoginFlow::get_worlds() const {
    static const WorldListModel::Worlds none;
    const auto* worlds = _worldList->get_worldList();
    return worlds ? *worlds : none;
}

void LoginFlow::onWorldsUpdated() {
    // the player has gone back, and waits for no worlds
    if (!_awaitsWorlds || !_loginManager->get_isUnderWay()) return;
    if (_worldList->get_worldList())
        show(Step::playerWorldSelection);
    else
        askForWorldsAgain();
}

void LoginFlow::askForWorldsAgain() {
    show(Step::loader);
    auto question = make<DialogData>(_gettext("Error"),
                                     _gettext("An error occurred while loading the data. Would you like to try again?"),
                                     Callable<>(this, &LoginFlow::loadWorldsAgain));
    question->confirmText = _gettext("Retry");
    question->cancelCallback = Callable<>(this, &LoginFlow::onLoginFail);
    _showDialog->dispatch(question);
    if (!question->callback) _askLater.start(500);  // another dialog is open, so this one wasn't shown
}

void LoginFlow::loadWorldsAgain() {
    if (_masterLogin->get_isAuthenticated()) return onWorldRequired();
    _loginManager->renewSession();
}

void LoginFlow::onAccountDeleted(const std::string& playerName) {
    _lastPlayerNameAttempted = playerName;
    show(Step::accountDeleted);
}

}  // namespace korvadia
