#include "models/account/GuestAccount.h"

#include "foundation/device/DeviceStorageHelper.h"
#include "messages/ErrorSignals.h"
#include "models/account/CredentialManagers.h"
#include "models/map/MapSignals.h"
#include "models/player/PlayerModel.h"
#include "models/quests/DataQuests.h"
#include "models/quests/QuestModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"

namespace korvadia {

void GuestAccountCommand::send(std::string_view quest, ApiRequest request) {
    stay();
    _answered->add(this, [this, request](const ApiCall& call) {
        // After a large update of the server, the first answer counts as failed. But without what it says, the guest
        // couldn't log in again.
        const bool isUpdate = call.errorData && call.errorData->is<ReloginUserError>();
        if (isUpdate && call.mayBeCarriedOut() && call.apiRequest.isSameAs(request))
            onAnswer(call.responseData.get_result());
    });
    _apiService->doApiCall(request.onlyOnce()
                               .safeToRepeat()
                               .provenBy([quest, &quests = *_quests] { return !quests.isQuestRunning(quest); })
                               .onSuccess(this, &GuestAccountCommand::onAnswer)
                               .onFailure(this, &GuestAccountCommand::onFailed));
}

void GuestAccountCommand::onAnswer(Json result) {
    leave();
    if (!result) return onMadeUnheard();
    result["success"].flag() ? keep(result) : onRefused(result["error"].text());
}

void GuestAccountCommand::keep(Json result) {
    const auto credentials = _player->get_playerCredentials();
    if (!credentials) return;  // the player has left the world meanwhile
    onChanged(result);
    if (!store(*credentials)) _errorSignal->dispatch(make<GuestNotStoredError>());
}

bool GuestAccountCommand::store(const Credentials& credentials) {
    _autoLoginCredentials->storeCredentials(credentials);
    return _directPlayCredentials->storeCredentials(credentials);
}

// The command stays: even when the guest has given up, later news may prove that the server has made the change.
void GuestAccountCommand::onFailed(AError& error) {
    if (!error.is<APIResultError>()) _errorSignal->dispatch(&error);  // a refusal has been shown as a toast
}

void SetGuestPlayerNameCommand::execute(const std::string& name) {
    _name = name;
    // stored before the order goes out, as the game may end before the answer comes
    const auto credentials = _player->get_playerCredentials();
    credentials->namesInDoubt.push_back(name);
    store(*credentials);
    send(DataQuests::SET_NAME_DP_QUEST, ApiRequest("ApiPlayerGuest", "setName").with("name", name));
}

void SetGuestPlayerNameCommand::onMadeUnheard() { keep({}); }

void SetGuestPlayerNameCommand::onRefused(const std::string& error) { _error->dispatch(error); }

void SetGuestPlayerNameCommand::onChanged(Json result) {
    DeviceStorageHelper::saveRegisterQuestShownTime();
    const auto credentials = _player->get_playerCredentials();
    const std::string before = std::exchange(credentials->playerName, _name);
    result ? credentials->namesInDoubt.clear() : credentials->namesInDoubt.push_back(before);
    _reloadMap->dispatch();
}

void SetGuestEmailPasswordCommand::execute(const GuestEmailPassword& form) {
    _form = form;
    const auto credentials = _player->get_playerCredentials();
    _oldHash = credentials->passwordHash;
    credentials->hasPassword = true;
    store(*credentials);  // before the answer, as with a name
    _given->add(this, [this] { _isCorrected = true; });
    _error->add(this, [this] { _isCorrected = false; });
    _answered->add(this, &SetGuestEmailPasswordCommand::lookWhetherMade);
    send(DataQuests::REGISTER_DP_QUEST, request());
}

ApiRequest SetGuestEmailPasswordCommand::request() const {
    return ApiRequest("ApiPlayerGuest", "setEmailAndPassword")
        .with("email", _form.email)
        .with("password", _form.password);
}

// If the server has refused to send the news, a later answer may still bring them, and show that the change was made.
void SetGuestEmailPasswordCommand::lookWhetherMade() {
    const bool isRegistered = !_quests->isQuestRunning(DataQuests::REGISTER_DP_QUEST);
    if (_isInDoubt && isRegistered && !_apiService->get_isOrderUnderWay()) onMadeUnheard();
}

// If the player has corrected the form, the new form is on its way: the old one counts only if the new one is refused.
void SetGuestEmailPasswordCommand::onMadeUnheard() {
    stay();
    _isInDoubt = false;
    _isCorrected ? _error->addOnce(this, &SetGuestEmailPasswordCommand::askForHash) : askForHash();
}

// Sends the form again, as only the server's answer brings the new hash.
void SetGuestEmailPasswordCommand::askForHash() {
    const auto credentials = _player->get_playerCredentials();
    if (!credentials || credentials->passwordHash != _oldHash) return leave();
    _apiService->doApiCall(request().inBackground().onSuccess(this, &SetGuestEmailPasswordCommand::onAnswer));
}

void SetGuestEmailPasswordCommand::onFailed(AError& error) {
    const bool isRegistered = !_quests->isQuestRunning(DataQuests::REGISTER_DP_QUEST);
    if (isRegistered && error.is<APIError>()) return askForHash();
    _isInDoubt |= error.is<APIError>();
    if (error.is<APIResultError>()) onRefused({});
    GuestAccountCommand::onFailed(error);
}

void SetGuestEmailPasswordCommand::onRefused(const std::string& error) { _error->dispatch(error); }

void SetGuestEmailPasswordCommand::onChanged(Json result) {
    _player->get_playerCredentials()->passwordHash = result["password_hash"].text();
}

}  // namespace korvadia
