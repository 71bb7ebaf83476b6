#pragma once

#include <string>
#include <vector>

#include "server/Credentials.h"
#include "server/Session.h"
#include "server/api/Waiting.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class ApiRequest;
class AutoLoginCredentialManager;
class DirectPlayCredentialManager;
class ToastNotificationSignal;

// The player's account, and his session with the market's master server. The server's answers are written into the
// credentials object with which the login was started.
class MasterLoginModel : public BaseModel {
public:
    void login(Ref<Credentials> credentials, const std::string& password);
    void autoLogin(Ref<Credentials> credentials);  // with the stored hash
    void newRegistration(Ref<Credentials> credentials, const RegisterIntentData& intentData);
    void newDirectPlayer(Ref<Credentials> credentials);  // a guest, named by the server
    void validateRegisterForm(Ref<RegisterIntentData> formData);
    void requestPassword(const std::string& playerName, const std::string& email);
    void giveUp();  // ignores the answers that are still to come
    void logout();  // also deletes the stored credentials

    const std::string& get_sessionId() const { return _session->masterKey; }
    bool get_isAuthenticated() const { return !_session->masterKey.empty(); }
    bool get_isAccountDeleted() const { return _isAccountDeleted; }

    Signal<> loginSuccessSignal;
    Signal<> loginFailSignal;
    Signal<> requestPasswordSuccessSignal;
    Signal<Ref<RegisterIntentData>> validationResultSignal;

private:
    using AnswerHandler = void (MasterLoginModel::*)(Json);
    using FailureHandler = void (MasterLoginModel::*)(AError&, Ref<Credentials>);
    void send(ApiRequest request, AnswerHandler handle, FailureHandler handleFailure = &MasterLoginModel::onFail);
    void askMaster(ApiRequest& request);
    void onAnswer(Json result, Ref<Credentials> attempt, AnswerHandler handle);
    void onPasswordLogin(Json result, Ref<Credentials> attempt, const std::string& password);
    void loginByHash();
    void onHashLogin(Json result);
    void onLogin(Json result);
    void onRegistration(Json result);
    void onGuest(Json result);
    bool takeAccount(Json result, std::string_view hashKey);
    void onValidation(Json result, Ref<RegisterIntentData> formData);
    void onValidationFailed(AError& error, Ref<RegisterIntentData> formData);
    void onPasswordRequestFailed(AError& error);

    void onFail(AError& error, Ref<Credentials> attempt);
    void onRegistrationFail(AError& error, Ref<Credentials> attempt);
    void onRefused(Json result, const std::string& otherwise);
    void dropSession();
    void fail();

    Ref<Credentials> _attempt;
    std::vector<std::string> _names;  // still to be tried with the hash, from the last to the first
    int _passwordRequest = 0;         // the number of the latest request: only its answer counts
    bool _isAccountDeleted = false;
    Waiting _waiting;

    Inject<AutoLoginCredentialManager> _autoLoginCredentials;
    Inject<DirectPlayCredentialManager> _directPlayCredentials;
    Inject<Session> _session;
    Inject<ToastNotificationSignal> _toast;
};

}  // namespace korvadia
