/*
 * Logs the player in to the master server by password, by stored hash, as a newly registered
 * player or as a guest. Each start puts its credentials into _attempt, and the handlers compare
 * them with it, so that a later attempt or giveUp() makes an old answer count for nothing. A
 * success fills _attempt and the session's key before loginSuccessSignal; a refusal or a lost
 * answer ends in fail(), which drops both. Checking the registration form and requesting a
 * password run beside this and leave _attempt alone.
 */
#include "models/account/MasterLoginModel.h"

#include "core/JsonValue.h"
#include "core/Text.h"
#include "foundation/CtraceHelper.h"
#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "models/account/CredentialManagers.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"

namespace korvadia {

namespace {

constexpr std::string_view NORMAL_LOGIN = "auth_type_normal";
constexpr std::string_view AUTO_LOGIN = "auth_type_by_hash";

// The form data holds the password once, so it is also sent as its own confirmation. Checking the
// form and registering both use this object, so the server judges the same values each time.
JsonValue intentOf(const RegisterIntentData& data) {
    return JsonValue::object()
        .set("name", data.userName)
        .set("password", data.password)
        .set("password_confirmation", data.password)
        .set("email", data.email)
        .set("terms_accepted", true)
        .set("captcha", "");
}

ApiRequest registration(const char* method, const RegisterIntentData& data) {
    return ApiRequest("ApiMasterPlayerRegistration", method)
        .with("intent_validator", "Default")
        .with("intent", intentOf(data));
}

RegisterIntentData::Errors errorsOf(Json list) {
    if (!list) return {};
    std::vector<std::string> messages;
    for (const Json message : list.items()) messages.push_back(message.text());
    return messages;
}

// These are functions and not constants, so that the text is looked up at each use, in the
// language that is set by then.
std::string loginError() { return _gettext("Error logging in. Please check your internet connection and try again."); }
std::string creationError() { return _gettext("Unable to create new player. Please try again."); }

}  // namespace

// Binds the current _attempt to both handlers. For an answer, onAnswer() does the comparison; a
// failure handler is called directly and must compare the attempt itself.
void MasterLoginModel::send(ApiRequest request, AnswerHandler handle, FailureHandler handleFailure) {
    askMaster(request.onSuccess(this, &MasterLoginModel::onAnswer, _attempt, handle)
                  .onFailure(this, handleFailure, _attempt));
}

// Every request of this class passes through here, so that _waiting covers it and giveUp() can end
// the wait.
void MasterLoginModel::askMaster(ApiRequest& request) {
    _waiting.ask([&] { apiService->doApiCall(request.toMaster().withoutNotifications()); });
}

// Ignores the answer if the attempt was given up meanwhile.
void MasterLoginModel::onAnswer(Json result, Ref<Credentials> attempt, AnswerHandler handle) {
    if (attempt == _attempt) (this->*handle)(result);
}

void MasterLoginModel::login(Ref<Credentials> credentials, const std::string& password) {
    // Without credentials, a name or a password, nothing is sent, and an attempt or session that
    // exists stays as it is.
    if (!credentials || credentials->playerName.empty() || password.empty()) return loginFailSignal.dispatch();
    _attempt = credentials;
    askMaster(ApiRequest("ApiMasterAuthentication", "login")
                  .with("player_name", credentials->playerName)
                  .with("password", password)
                  .with("auth_type", NORMAL_LOGIN)
                  .with("distinct_session_id_needed", "true")
                  .with("clean_logout", "true")
                  .hideFailureToast()
                  .fromLoginForm()
                  .onSuccess(this, &MasterLoginModel::onPasswordLogin, credentials, password)
                  .onFailure(this, &MasterLoginModel::onFail, credentials));
}

void MasterLoginModel::autoLogin(Ref<Credentials> credentials) {
    if (!credentials || credentials->playerName.empty() || credentials->passwordHash.empty())
        return loginFailSignal.dispatch();
    _attempt = credentials;
    _names = credentials->namesInDoubt;
    // The known name goes to the end because the names are tried from the back. With the names in
    // doubt "Ann" and "Bea" and the player name "Cid", the order is Cid, Bea, Ann.
    _names.push_back(credentials->playerName);
    loginByHash();
}

void MasterLoginModel::loginByHash() {
    send(ApiRequest("ApiMasterAuthentication", "login")
             .with("player_name", _names.back())
             .with("password_hash", _attempt->passwordHash)
             .with("auth_type", AUTO_LOGIN)
             .with("distinct_session_id_needed", "true"),
         &MasterLoginModel::onHashLogin);
}

void MasterLoginModel::newRegistration(Ref<Credentials> credentials, const RegisterIntentData& intentData) {
    _attempt = credentials;
    // takeAccount() doesn't read a name from the answer, so the chosen one is set here. For a
    // guest, onGuest() takes it from the answer.
    _attempt->playerName = intentData.userName;
    send(registration("registerAndLoginToBestWorld", intentData), &MasterLoginModel::onRegistration,
         &MasterLoginModel::onRegistrationFail);
}

void MasterLoginModel::newDirectPlayer(Ref<Credentials> credentials) {
    _attempt = credentials;
    send(ApiRequest("ApiMasterPlayerRegistration", "registerAndLoginGuest"), &MasterLoginModel::onGuest);
}

// Keyboards add a blank to a word that they complete. So a refused name is tried again without the blanks at its ends.
void MasterLoginModel::onPasswordLogin(Json result, Ref<Credentials> attempt, const std::string& password) {
    if (attempt != _attempt) return;
    if (!result["success"].flag()) {
        const std::string name = trimmed(attempt->playerName);
        // This also ends the retries. If "Ann " is refused, "Ann" is tried; if that is refused
        // too, trimming changes nothing more and the refusal is reported. An empty answer is no
        // refusal of the name and isn't tried again.
        if (!result || name.empty() || name == attempt->playerName) return onRefused(result, loginError());
        attempt->playerName = name;
        return login(attempt, password);
    }
    _attempt->passwordHash = result["passwordhash"].text();
    _attempt->hasPassword = true;
    onLogin(result);
}

// If the server refuses stored credentials, they are of no use any more and are deleted. Before that, each name that
// may have become the player's is tried. It may also have become somebody else's, which his id tells.
void MasterLoginModel::onHashLogin(Json result) {
    // Must be a copy: std::erase() below moves the elements of _names while it compares them with
    // this value.
    const std::string name = _names.back();
    const bool isKnown = name == _attempt->playerName;
    if (result["success"].flag() && (isKnown || result["player_id"].integer() == _attempt->playerId)) {
        if (!isKnown) _attempt->takeName(name);
        return onLogin(result);
    }
    // Removes each copy of the name, so that one refusal is enough. From "Ann", "Bea", "Bea", only
    // "Ann" is left after Bea was refused.
    std::erase(_names, name);
    // An empty answer is no refusal. It ends the attempt, but skips the other names and both steps
    // that react to refused credentials, so what is stored can be used for a later try.
    if (result && !_names.empty()) return loginByHash();
    const auto stored = _autoLoginCredentials->get_storedCredentials();
    // Compared first, so that credentials which were stored for another login than the refused one
    // are kept.
    if (result && stored && stored->isSameLogin(*_attempt)) _autoLoginCredentials->clearStoredCredentials();
    if (result) _directPlayCredentials->onRefused(*_attempt);
    onRefused(result, loginError());
}

// The common end of the logins by password and by hash. The id, the key and the deletion mark are
// set before the signal, as its listeners can read them at once. A deleted account still counts as
// logged in.
void MasterLoginModel::onLogin(Json result) {
    _attempt->playerId = result["player_id"].integer();
    _session->masterKey = result["sessionid"].text();
    _isAccountDeleted = result["is_deleted"].flag();
    _directPlayCredentials->onLogin(*_attempt);
    loginSuccessSignal.dispatch();
}

void MasterLoginModel::onRegistration(Json result) {
    if (takeAccount(result, "passwordhash")) loginSuccessSignal.dispatch();
}

void MasterLoginModel::onGuest(Json result) {
    if (!takeAccount(result, "password_hash")) return;
    _attempt->playerName = result["nickname"].text();
    // The name is set before this, as it is part of what is stored. If storing fails, the player
    // gets an error, but he is logged in all the same.
    if (!_directPlayCredentials->storeCredentials(*_attempt)) errorSignal->dispatch(make<GuestNotStoredError>());
    loginSuccessSignal.dispatch();
}

// Both kinds of new account answer with the same data, but the hash is under "passwordhash" for a
// registration and under "password_hash" for a guest. On false, onRefused() has already reported
// the failure, so the caller just returns.
bool MasterLoginModel::takeAccount(Json result, std::string_view hashKey) {
    if (result["status"].text() != "login") {
        onRefused(result, creationError());
        return false;
    }
    _session->masterKey = result["master_session_id"].text();
    _attempt->playerId = result["player_id"].integer();
    _attempt->passwordHash = result[hashKey].text();
    _attempt->worldId = result["world_id"].text();
    return true;
}

void MasterLoginModel::validateRegisterForm(Ref<RegisterIntentData> formData) {
    askMaster(registration("validateIntent", *formData)
                  .onSuccess(this, &MasterLoginModel::onValidation, formData)
                  .onFailure(this, &MasterLoginModel::onValidationFailed, formData));
}

void MasterLoginModel::onValidation(Json result, Ref<RegisterIntentData> formData) {
    formData->userNameErrors = errorsOf(result["username"]);
    formData->emailErrors = errorsOf(result["email"]);
    formData->passwordErrors = errorsOf(result["password"]);
    validationResultSignal.dispatch(formData);
}

void MasterLoginModel::onValidationFailed(AError&, Ref<RegisterIntentData> formData) {
    // The fields haven't been judged, but a result without an error would look like an accepted
    // form. So the name field gets a general message.
    formData->userNameErrors.emplace({creationError()});
    validationResultSignal.dispatch(formData);
}

void MasterLoginModel::requestPassword(const std::string& playerName, const std::string& email) {
    // Each request keeps its own number. If the requests 1 and 2 are under way, only the answer to
    // 2 is reported. giveUp() raises the number as well, which silences both.
    const int number = ++_passwordRequest;
    const auto onSent = [this, number] {
        if (number == _passwordRequest) requestPasswordSuccessSignal.dispatch();
    };
    const auto onFailed = [this, number](AError& error) {
        if (number == _passwordRequest) onPasswordRequestFailed(error);
    };
    askMaster(ApiRequest("ApiPlayer", "requestPassword")
                  .with("username", playerName)
                  .with("email", email)
                  .fromLoginForm()
                  .onSuccess(this, onSent)
                  .onFailure(this, onFailed));
}

void MasterLoginModel::onPasswordRequestFailed(AError& error) {
    error.is<APIError>() ? _toast->dispatch(loginError(), true) : onApiRequestFail(error);
}

void MasterLoginModel::onFail(AError& error, Ref<Credentials> attempt) {
    if (attempt != _attempt) return;
    if (error.is<APIError>())
        _toast->dispatch(loginError(), true);
    else if (error.is<APIResultError>() || error.is<VersionOutdatedError>() || error.is<ServerMaintenanceError>())
        errorSignal->dispatch(&error);
    // Runs for each error of the current attempt, also for one that neither branch above has
    // shown.
    fail();
}

void MasterLoginModel::onRegistrationFail(AError& error, Ref<Credentials> attempt) {
    if (attempt != _attempt) return;
    // The player has already seen why the server refused. If only the answer was lost, he can log in.
    if (!error.is<APIResultError>()) _toast->dispatch(error.is<APIError>() ? loginError() : creationError(), true);
    fail();
}

// Shows the server's message or, without one, the text in otherwise. The second case is also
// recorded, as the player then sees only a general text.
void MasterLoginModel::onRefused(Json result, const std::string& otherwise) {
    if (!result["message"])
        CtraceHelper::addFailure("The login has failed", "The server's answer has neither success nor a message");
    _toast->dispatch(result["message"].text(otherwise), true);
    fail();
}

void MasterLoginModel::fail() {
    // Before the signal, so that its listeners no longer see the player as authenticated, and a
    // new attempt that one of them starts isn't wiped afterwards.
    dropSession();
    loginFailSignal.dispatch();
}

void MasterLoginModel::dropSession() {
    _attempt = nullptr;
    _session->masterKey.clear();
    _isAccountDeleted = false;
}

// Unlike dropSession(), this keeps the session's key, so a login that has already succeeded stays
// valid.
void MasterLoginModel::giveUp() {
    _attempt = nullptr;
    ++_passwordRequest;
    _waiting.end();
}

void MasterLoginModel::logout() {
    _autoLoginCredentials->clearStoredCredentials();
    dropSession();
}

}  // namespace korvadia
