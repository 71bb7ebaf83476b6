/*
 * Runs a world login as a chain of signal handlers around one `_credentials`: enter the world,
 * load its data, then load its map. Each stage adds its listeners before it starts the work and
 * removes them when the answer comes, so that a later login does not run a handler twice. A failed
 * login or data load ends the chain with loginFailSignal.
 */
#include "models/account/WorldLoginSequencer.h"

#include "foundation/device/EncryptedLocalStoreService.h"
#include "models/account/CredentialManagers.h"
#include "models/account/GameDataInitializer.h"
#include "models/account/WorldLoginModel.h"
#include "models/map/StaticMapDataService.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/quests/QuestModel.h"
#include "models/sound/SoundModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

// Without credentials or a world id, the fail signal goes out before this returns and no listener
// has been added, so the caller must not start the login on false.
bool WorldLoginSequencer::begin(Ref<Credentials> credentials) {
    if (!credentials || credentials->worldId.empty()) {
        loginFailSignal.dispatch();
        return false;
    }
    _credentials = credentials;
    _worldLogin->loginSuccessSignal.add(this, &WorldLoginSequencer::onWorldLoginSuccess);
    _worldLogin->loginFailSignal.add(this, &WorldLoginSequencer::onWorldLoginFail);
    _worldLogin->transferConfirmedSignal.add(this, &WorldLoginSequencer::onTransferConfirmed);
    return true;
}

void WorldLoginSequencer::loginToWorld(Ref<Credentials> credentials) {
    if (begin(credentials)) _worldLogin->loginToWorld(credentials->worldId);
}

void WorldLoginSequencer::loginToNewWorld(Ref<Credentials> credentials) {
    if (begin(credentials)) _worldLogin->loginToNewWorld(credentials->worldId);
}

// The success and fail listeners stay on, so the second login continues the same chain. The
// exchange stores the new id and hands back the old one: with "a1" stored and "b2" confirmed, the
// call becomes loginToNewWorld("b2", "a1"), and the later steps work with "b2".
void WorldLoginSequencer::onTransferConfirmed(const std::string& casualWorldId) {
    _worldLogin->transferConfirmedSignal.remove(this, &WorldLoginSequencer::onTransferConfirmed);
    const std::string origin = std::exchange(_credentials->worldId, casualWorldId);
    _worldLogin->loginToNewWorld(_credentials->worldId, origin);
}

void WorldLoginSequencer::stopListeningToWorldLogin() {
    _worldLogin->loginSuccessSignal.remove(this, &WorldLoginSequencer::onWorldLoginSuccess);
    _worldLogin->loginFailSignal.remove(this, &WorldLoginSequencer::onWorldLoginFail);
    _worldLogin->transferConfirmedSignal.remove(this, &WorldLoginSequencer::onTransferConfirmed);
}

void WorldLoginSequencer::onWorldLoginSuccess() {
    stopListeningToWorldLogin();
    _directPlayCredentials->onEntered(*_credentials);
    _autoLoginCredentials->storeCredentials(*_credentials);
    _heartbeat->setLocalServerTimeOffset(0);  // until the world's data tell the offset
    EncryptedLocalStoreService::setProperty("LOGIN", "LOGIN");
    _quests->set_playerCredentials(*_credentials);
    _initializer->successSignal.add(this, &WorldLoginSequencer::onGameDataInitializeSuccess);
    _initializer->failSignal.add(this, &WorldLoginSequencer::onGameDataInitializeFail);
    // Called before the data load starts; onGameDataInitializeSuccess asks for the map of the same
    // world once the data are in.
    _mapService->readAhead(_credentials->worldId);
    _initializer->loadWorldData();
}

void WorldLoginSequencer::onWorldLoginFail() {
    stopListeningToWorldLogin();
    loginFailSignal.dispatch();
}

void WorldLoginSequencer::stopListeningToInitializer() {
    _initializer->successSignal.remove(this, &WorldLoginSequencer::onGameDataInitializeSuccess);
    _initializer->failSignal.remove(this, &WorldLoginSequencer::onGameDataInitializeFail);
}

void WorldLoginSequencer::onGameDataInitializeSuccess() {
    stopListeningToInitializer();
    _sound->set_enableMusic(_settings->get_playerSettings().musicEnabled);
    _mapService->loadSuccessSignal.add(this, &WorldLoginSequencer::onStaticMapDataLoadSuccess);
    _mapService->loadDataForWorld(_credentials->worldId);
}

void WorldLoginSequencer::onGameDataInitializeFail() {
    stopListeningToInitializer();
    // Unlike in onWorldLoginFail, the world has already been entered here, so the player is logged
    // out of it before the failure is told.
    _worldLogin->logout();
    loginFailSignal.dispatch();
}

void WorldLoginSequencer::onStaticMapDataLoadSuccess() {
    _mapService->loadSuccessSignal.remove(this, &WorldLoginSequencer::onStaticMapDataLoadSuccess);
    // Set before both signals, so that their listeners already find the credentials in
    // PlayerModel.
    _player->set_playerCredentials(_credentials);
    loginSuccessSignal.dispatch();
    _loginComplete->dispatch();
}

}  // namespace korvadia
