/*
 * Passes a change between foreground and background on to everything that has to rest or wake:
 * animations, background calls, navigation, sound, the maintenance manager, the heartbeat and the
 * map. It also opens or closes the measured time session, and reports when that can't be stored.
 */
#include "shell/AppActivity.h"

#include "foundation/AnimationManager.h"
#include "foundation/device/DeviceStorageHelper.h"
#include "messages/AError.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "models/account/WorldLoginModel.h"
#include "models/map/DynamicMapDataModel.h"
#include "models/sound/SoundModel.h"
#include "models/store/PaymentService.h"
#include "navigation/ViewstateManager.h"
#include "server/api/BackgroundCalls.h"
#include "server/api/ServerMaintenanceManager.h"
#include "server/errors/AppActivityLogModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void ManageAppActivityCommand::execute(bool active) {
    AnimationManager::setApplicationState(active);
    _activityLog->dispatch(active ? "App-foreground" : "App-background");
    _background->set_isResting(!active);  // before the screen that has waited asks for its data
    _viewManager->set_isNavigationEnabled(active);
    _sound->toggleAllSoundAndMusic(active);
    trackTime(active);
    _maintenance->set_isResting(!active);
    _heartbeat->set_isResting(!active);
    // Runs in both directions, so the resting flag must be set first. It keeps this call from
    // starting the beat in the background.
    if (_worldLogin->get_isAuthenticated()) _heartbeat->startHeartbeat();
    if (active) _payment->requestPendingPurchases();
    active ? _map->startRefreshHandling() : _map->stopRefreshHandling();
}

void ManageAppActivityCommand::trackTime(bool active) {
    if (active) return DeviceStorageHelper::startTimeSession();
    // Stores the new result and gets the one before, so only the first failure in a row is
    // reported. With failure, failure, success, failure, the first and the fourth are told. The
    // flag is static and so outlasts the single command object.
    const bool isToldAlready = std::exchange(_isStorageFull, !DeviceStorageHelper::endTimeSession());
    if (!_isStorageFull || isToldAlready) return;
    auto error = make<AError>();
    error->copytextKey = "ERROR_DEVICE_STORAGE";
    _errorSignal->dispatch(error);
    _logErrorSignals->logMessage("The time in the app could not be kept");
}

}  // namespace korvadia
