/*
 * Fetches a world's initial data with one API call and hands them on in a fixed order: the town to
 * open, the receivers, then the signals. The outcome is told through successSignal or failSignal.
 * A SwitchTownError leads to a single second call, whose outcome then counts.
 */
#include "models/account/GameDataInitializer.h"

#include "foundation/CtraceHelper.h"
#include "foundation/device/DeviceStorageHelper.h"
#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "models/account/WorldLoginModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"
#include "server/sync/InitialDataReceivers.h"

namespace korvadia {

void GameDataInitializer::loadWorldData(bool isRetryAttempt) {
    _apiService->doApiCall(ApiRequest("ApiGameLogin", "getInitialGameData")
                               .withVersion(29)
                               .withoutNotifications()
                               .onSuccess(this, &GameDataInitializer::onInitialGameDataSuccess)
                               .onFailure(this, &GameDataInitializer::onInitialGameDataFail, isRetryAttempt));
}

void GameDataInitializer::onInitialGameDataSuccess(Json data) {
    if (!data) {
        CtraceHelper::addFailure("The world can't be entered", "getInitialGameData has brought no result");
        return failSignal.dispatch();
    }
    // Comes before the receivers, so that the town is set by the time they and the listeners of
    // _initialized run.
    setInitialTownId(data);
    Question::apart([&] {
        _receivers->initialize(data);
        _initialized->dispatch();
    });
    successSignal.dispatch();
}

// Opens the town that was last open on this device if it is still the player's, or else the one that the server names.
void GameDataInitializer::setInitialTownId(Json data) {
    const int townId = DeviceStorageHelper::get_currentTownId();
    // 0 means that no town is stored. With 1234 stored, that town is set only if the towns have
    // the key "1234"; otherwise the model's value stays.
    if (townId != 0 && data["towns"].has(std::to_string(townId))) _worldLogin->set_initialTownId(townId);
}

// The request carries the flag, so there are two calls at most: only the first SwitchTownError
// loads again, and it returns without raising failSignal.
void GameDataInitializer::onInitialGameDataFail(AError& error, bool wasRetryAttempt) {
    // the server has named another town, which this second try asks for
    if (error.is<SwitchTownError>() && !wasRetryAttempt) return loadWorldData(true);
    // These checks don't exclude one another, and failSignal follows even if none applies.
    if (error.is<APIError>()) _toast->dispatch(_gettext("Error loading world. Please try again."), true);
    if (error.is<APIResultError>()) _toast->dispatch(error.copytextKey, true);
    if (error.is<ServerMaintenanceError>()) _errorSignal->dispatch(&error);
    failSignal.dispatch();
}

}  // namespace korvadia
