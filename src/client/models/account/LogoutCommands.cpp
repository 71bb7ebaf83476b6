/*
 * Takes the player out of a world and decides how he goes on, and also serves two smaller account
 * requests. leaveWorld() keeps the credentials, resets the world's state and, for a soft logout,
 * waits for the server's answer, its failure or the timer. These all end in onWorldLeft(), which
 * hands over to the subclass's onBaseLogoutComplete(). There, credentials for the next login are
 * stored before showLogin() opens the login screen.
 */
#include "models/account/LogoutCommands.h"

#include "core/CommandMap.h"
#include "foundation/ResetManager.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "models/account/CredentialManagers.h"
#include "models/account/LoginCompletion.h"
#include "models/account/LoginManager.h"
#include "models/account/LoginNavigationTarget.h"
#include "models/account/MarketModel.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/api/JsonHttpService.h"
#include "server/errors/Errors.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void BaseLogoutCommand::leaveWorld(bool isSoftLogoutRequired) {
    // Fetched before the reset and the logout, as the subclasses use them only afterwards. They
    // may be null, so a subclass must check them.
    _credentials = _loginManager->get_latestCredentials();
    _preLogout->dispatch();
    _navigate->dispatch(make<NavigationChain>(ViewStates::LOADING));
    _heartbeat->stopHeartbeat();
    // A reset that throws is only logged, so that the logout goes on and the player isn't left on
    // the loading screen.
    try {
        _resetManager->executeWorldLogoutReset();
    } catch (const std::exception& error) {
        _logErrorSignals->logError(error);
    }
    _commands->mapOnce<InitialViewInitializedSignal, InitialViewInitializedCommand>();
    // ReLoginCommand takes this way: the server isn't told, and _loginManager->logout() isn't
    // called either.
    if (!isSoftLogoutRequired) return onBaseLogoutComplete();
    stay();
    _patience.start(LONGEST_WAIT);
    _apiService->doApiCall(ApiRequest("ApiGameAuthentication", "softLogoutFromGameWorld")
                               .withoutNotifications()
                               .onSuccess(this, &BaseLogoutCommand::onWorldLeft)
                               .onFailure(this, &BaseLogoutCommand::onWorldLeft));
}

void BaseLogoutCommand::onServerSilent() {
    _http->onLogout();  // a late answer would be taken for one of the next world's server
    onWorldLeft();
}

// Also runs if the server couldn't be told; then the session ends there by itself. The subclass comes after logout():
// it stores what the next login needs, and logout() would delete that.
void BaseLogoutCommand::onWorldLeft() {
    // Stopped first, or the timer could run all this a second time after the answer has come.
    _patience.stop();
    leave();
    _loginManager->logout();
    onBaseLogoutComplete();
}

void BaseLogoutCommand::showLogin(bool performAutologin, bool redirectToWorldSelection) {
    _navigate->dispatch(LoginNavigationTarget::chain(performAutologin, redirectToWorldSelection));
}

void ReLoginCommand::onBaseLogoutComplete() {
    if (_credentials) _autoLoginCredentials->storeCredentials(*_credentials);
    showLogin(true);
}

void WorldLogoutCommand::onBaseLogoutComplete() {
    const auto guest = _credentials ? _directPlayCredentials->guestFor(*_credentials) : nullptr;
    // A guest with a single world has no list to choose from, so nothing is stored and the plain
    // login screen opens.
    if (guest && !guest->hasSeveralWorlds) return showLogin();
    if (_credentials) _autoLoginCredentials->storeCredentials(*_credentials);
    showLogin(false, true);
}

void SwitchWorldCommand::execute(const std::string& worldId) {
    _worldId = worldId;
    leaveWorld();
}

void SwitchWorldCommand::onBaseLogoutComplete() {
    if (_credentials) {
        // Set before storing, so that the autologin enters the chosen world and not the one just
        // left.
        _credentials->worldId = _worldId;
        _autoLoginCredentials->storeCredentials(*_credentials);
    }
    showLogin(true);
}

void SwitchUserCommand::execute(const Ref<PushNotificationData>& push) {
    _push = push;
    leaveWorld();
}

void SwitchUserCommand::onBaseLogoutComplete() {
    const auto guest = _directPlayCredentials->get_storedCredentials();
    // The login runs by itself only if the stored guest is valid and is the one whom the push is
    // for. Otherwise the player gets the plain login screen.
    const bool isMeant = guest && guest->isValid() && _push->isSamePlayerAndWorldLike(*guest);
    if (isMeant) _autoLoginCredentials->storeCredentials(*guest);
    showLogin(isMeant);
}

void RequestAccountRestoreCommand::execute() {
    stay();
    _masterKey = _session->masterKey;
    _apiService->doApiCall(ApiRequest("ApiMasterDeletion", "restore")
                               .toMaster()
                               .fromLoginForm()
                               .onSuccess(this, &RequestAccountRestoreCommand::onRestored)
                               .onFailure(this, &RequestAccountRestoreCommand::onFailed));
}

void RequestAccountRestoreCommand::onRestored() { end(true); }

// A refusal has been shown as a toast, and after a lost answer the player can ask again.
void RequestAccountRestoreCommand::onFailed(AError& error) {
    if (!end(false)) return;
    if (error.is<ReloginUserError>())
        _loginManager->renewSession();
    else if (!error.is<APIError>() && !error.is<APIResultError>())
        _errorSignal->dispatch(&error);
}

bool RequestAccountRestoreCommand::end(bool isRestored) {
    leave();
    // The key from the start of the request shows whether the same session is still on. A logout
    // empties it, so a late answer is then dropped without a signal.
    if (_masterKey != _session->masterKey) return false;
    _restored->dispatch(isRestored);
    return true;
}

void RequestMarketChangeCommand::execute(const std::string& marketId) { _market->setMarketById(marketId); }

}  // namespace korvadia
