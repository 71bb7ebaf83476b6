/*
 * Carries one login attempt through two stages, the master login and then the login to a world.
 * _attempt holds the credentials on their way, and _current those of the player in a world. Both
 * stages answer through the signals connected in postConstruct, so that has to run before the
 * first login. A failed master login ends the attempt, while a failed world login keeps it for
 * another choice.
 */
#include "models/account/LoginManager.h"

#include <utility>

#include "foundation/CtraceHelper.h"
#include "messages/LogErrorSignals.h"
#include "models/account/MarketModel.h"
#include "models/account/MasterLoginModel.h"
#include "models/account/WorldLoginModel.h"
#include "models/account/WorldLoginSequencer.h"

namespace korvadia {

void LoginManager::postConstruct() {
    _masterLogin->loginSuccessSignal.add(this, &LoginManager::onMasterLoginSuccess);
    _masterLogin->loginFailSignal.add(this, &LoginManager::onMasterLoginFail);
    _sequencer->loginSuccessSignal.add(this, &LoginManager::onWorldLoginSuccess);
    _sequencer->loginFailSignal.add(this, &LoginManager::onWorldLoginFail);
}

// Has to succeed before the master login is called: a refused login leaves the running attempt as
// it is.
bool LoginManager::begin(Ref<Credentials> attempt) {
    if (_attempt) {
        loginPreventedSignal.dispatch();
        return false;
    }
    _attempt = std::move(attempt);
    return true;
}

Ref<Credentials> LoginManager::newAttempt(const std::string& playerName) const {
    auto credentials = make<Credentials>();
    credentials->playerName = playerName;
    credentials->marketId = _market->get_currentMarket().id;
    return credentials;
}

bool LoginManager::login(const std::string& playerName, const std::string& password) {
    if (!begin(newAttempt(playerName))) return false;
    _masterLogin->login(_attempt, password);
    return true;
}

bool LoginManager::registerPlayer(const RegisterIntentData& intentData) {
    if (!begin(newAttempt(intentData.userName))) return false;
    _masterLogin->newRegistration(_attempt, intentData);
    return true;
}

bool LoginManager::newDirectPlayer() {
    if (!begin(newAttempt())) return false;
    _masterLogin->newDirectPlayer(_attempt);
    return true;
}

bool LoginManager::autoLogin(Ref<Credentials> credentials) {
    if (!begin(credentials)) return false;
    // Follows begin, so that a refused login can't change the market while another attempt is
    // running.
    _market->setMarketById(credentials->marketId);
    _masterLogin->autoLogin(credentials);
    return true;
}

void LoginManager::onMasterLoginSuccess() {
    // The attempt may have been given up before this answer came.
    if (!_attempt) return;
    // Checked first, so that a stored world id can't lead on into a world. The attempt stays, and
    // blocks new logins until it is dropped, as by logout.
    if (_masterLogin->get_isAccountDeleted())
        accountDeleted.dispatch(_attempt->playerName);
    else if (!_attempt->worldId.empty())
        loginToWorld(std::string(_attempt->worldId));
    else
        worldRequiredSignal.dispatch();
}

void LoginManager::onMasterLoginFail() {
    // Cleared before the signal, so that a listener can begin a new login at once.
    _attempt = _current = nullptr;
    loginFailSignal.dispatch();
}

// A world's id begins with its market's id. For any other id the player has to choose a world.
bool LoginManager::chooseWorld(const std::string& worldId) {
    if (!_attempt) return false;
    // With the market id "ab", the world "ab12" passes and "cd12" doesn't. The empty id needs its
    // own test because it would pass if the market id were empty too.
    if (worldId.empty() || !worldId.starts_with(_attempt->marketId)) {
        _activityLog->dispatch(
            CtraceHelper::addFailure("The world \"" + worldId + "\" can't be entered",
                                     "Its id doesn't begin with that of its market, \"" + _attempt->marketId + '"'));
        worldRequiredSignal.dispatch();
        return false;
    }
    _attempt->worldId = worldId;
    return true;
}

void LoginManager::loginToWorld(const std::string& worldId) {
    if (chooseWorld(worldId)) _sequencer->loginToWorld(_attempt);
}

void LoginManager::loginToNewWorld(const std::string& worldId) {
    if (chooseWorld(worldId)) _sequencer->loginToNewWorld(_attempt);
}

void LoginManager::onWorldLoginSuccess() {
    // Done before the signal, so that its listeners find the current credentials set and no
    // attempt under way.
    _current = std::exchange(_attempt, nullptr);
    loginSuccessSignal.dispatch();
}

void LoginManager::onWorldLoginFail() {
    if (_attempt) worldRequiredSignal.dispatch();
}

void LoginManager::renewSession() {
    if (!_attempt) return;
    // With the id still set, onMasterLoginSuccess would go straight to that world instead of
    // asking for a choice. begin isn't used here, as it would refuse while this attempt exists.
    _attempt->worldId.clear();
    _masterLogin->autoLogin(_attempt);
}

void LoginManager::giveUp() {
    _attempt = _current = nullptr;
    _masterLogin->giveUp();
}

void LoginManager::logout() {
    _worldLogin->logout();
    _masterLogin->logout();
    // Dropped last, so that the credentials can still be read while both logouts run.
    _attempt = _current = nullptr;
}

}  // namespace korvadia
