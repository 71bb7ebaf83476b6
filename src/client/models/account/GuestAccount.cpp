#include "models/account/GuestAccount.h"

#include "foundation/device/DeviceStorageHelper.h"
#include "messages/ErrorSignals.h"
#include "messages/LoadingUISignal.h"
#include "models/account/CredentialManagers.h"
#include "models/map/MapSignals.h"
#include "models/player/PlayerModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void GuestAccountCommand::send(ApiRequest request) {
    stay();
    _apiService->doApiCall(
        request.onSuccess(this, &GuestAccountCommand::onAnswer).onFailure(this, &GuestAccountCommand::onFailed));
}

void GuestAccountCommand::onAnswer(Json result) {
    leave();
    _loader->dispatch(false);
    if (!result["success"].flag()) return onRefused(result["error"].text());
    const auto credentials = _player->get_playerCredentials();
    if (!credentials) return;  // the player has left the world meanwhile
    onChanged(result);
    if (!_directPlayCredentials->storeCredentials(*credentials)) _errorSignal->dispatch(make<GuestNotStoredError>());
    _autoLoginCredentials->storeCredentials(*credentials);
}

void GuestAccountCommand::onFailed(AError& error) {
    leave();
    _errorSignal->dispatch(&error);
}

void SetGuestPlayerNameCommand::execute(const std::string& name) {
    _name = name;
    send(ApiRequest("ApiPlayerGuest", "setName").with("name", name));
}

void SetGuestPlayerNameCommand::onRefused(const std::string& error) { _error->dispatch(error); }

void SetGuestPlayerNameCommand::onChanged(Json) {
    DeviceStorageHelper::saveRegisterQuestShownTime();
    _player->get_playerCredentials()->playerName = _name;
    _reloadMap->dispatch();
}

void SetGuestEmailPasswordCommand::execute(const GuestEmailPassword& form) {
    send(ApiRequest("ApiPlayerGuest", "setEmailAndPassword").with("email", form.email).with("password", form.password));
}

void SetGuestEmailPasswordCommand::onRefused(const std::string& error) { _error->dispatch(error); }

void SetGuestEmailPasswordCommand::onChanged(Json result) {
    _player->get_playerCredentials()->passwordHash = result["password_hash"].text();
}

}  // namespace korvadia
