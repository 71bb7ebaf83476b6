/*
 * Fetches a world's data with one request and passes the answer to the models in a fixed order.
 * Values that many classes read statically are set first, then the models are filled, and only
 * then do the signals tell that the world is ready. A failure ends in failSignal, except that a
 * change of town is answered with one more request. What was set statically is cleared again when
 * the player leaves the world.
 */
#include "account/GameDataInitializer.h"

#include "account/WorldLoginModel.h"
#include "dialogs/ToastNotificationSignal.h"
#include "foundation/DeviceStorageHelper.h"
#include "foundation/Underscore.h"
#include "map/StaticMapDataModel.h"
#include "player/PlayerModel.h"
#include "server/APIService.h"
#include "server/ApiRequest.h"
#include "server/AppActivityLogModel.h"
#include "server/ErrorLogModel.h"
#include "server/Errors.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "server/HeartbeatModel.h"
#include "server/StaticModelHolder.h"
#include "server/UpdatableModelHolder.h"
#include "shell/ResetManager.h"
#include "town/DataBuildings.h"
#include "town/DataResearches.h"
#include "town/DataUnits.h"
#include "town/DataWonders.h"

namespace korvadia {

void GameDataInitializer::injected(ResetManager& resets) {
    resets.registerForWorldLogoutReset(this, &GameDataInitializer::resetStaticData);
}

void GameDataInitializer::loadWorldData(bool isRetryAttempt) {
    // The flag travels with the failure handler and comes back as wasRetryAttempt, so no field has
    // to remember it.
    _apiService->doApiCall(ApiRequest("ApiGameLogin", "getInitialGameData")
                               .withVersion(29)
                               .withoutNotifications()
                               .onSuccess(this, &GameDataInitializer::onInitialGameDataSuccess)
                               .onFailure(this, &GameDataInitializer::onInitialGameDataFail, isRetryAttempt));
}

// The order matters: models read the static data, the features and the world's values while they are filled.
void GameDataInitializer::onInitialGameDataSuccess(Json data) {
    // An empty answer counts as a failure, and no model is touched.
    if (!data) return failSignal.dispatch();
    setInitialTownId(data);
    if (data.has("feature_flags")) initStaticData(data);
    _errorLog->initialize(data);
    _appActivityLog->initialize(data);
    if (data["server_gmt_offset"]) _heartbeat->initialize(data);
    _features->initialize(data);
    _staticMapData->initialize(data);
    _gameWorld->initialize(data);
    _updatableModels->initialize(data);
    _staticModels->initialize(data);
    _player->initialize(data);
    // Tells all who wait for filled models, before successSignal tells those who follow this one
    // loading.
    _initialized->dispatch();
    successSignal.dispatch();
}

// The town that was open on this device, while it is still the player's; else the one that the server has named.
void GameDataInitializer::setInitialTownId(Json data) {
    const int townId = DeviceStorageHelper::get_currentTownId();
    // If the stored town is not among the player's towns, nothing is set, and the value given to
    // WorldLoginModel::enter() stays.
    if (data["towns"].has(std::to_string(townId))) _worldLogin->set_initialTownId(townId);
}

void GameDataInitializer::initStaticData(Json data) {
    const Json features = data["feature_flags"];
    DataBuildings::initialData = JsonValue(data["data_buildings"]);
    DataResearches::setWorld(data);
    DataUnits::setWorld(data);
    // In a world without active wonders the data is left alone, so it stays as the last reset left
    // it.
    if (features["wonders_active"].flag()) DataWonders::initialData = JsonValue(data["data_wonders"]);
    _gameWorld->hasWorldShutdownStarted = data["world_shutdown_started"].flag();
    _gameWorld->daysLeftUntilShutdown = data["days_left_until_shutdown"].integer();
}

// These values are static and outlive the session; without the reset, the next world could read
// those of the last one.
void GameDataInitializer::resetStaticData() {
    DataBuildings::reset();
    DataUnits::reset();
    DataWonders::reset();
    DataResearches::reset();
}

void GameDataInitializer::onInitialGameDataFail(AError& error, bool wasRetryAttempt) {
    // the server has named another town: it is asked for by now
    if (error.is<SwitchTownError>() && !wasRetryAttempt) return loadWorldData(true);
    if (error.is<APIError>()) _toast->dispatch(_gettext("Error loading world. Please try again."), true);
    if (error.is<APIResultError>()) _toast->dispatch(error.copytextKey, true);
    failSignal.dispatch();
}

}  // namespace korvadia
