/*
 * Declares the object that leads from credentials to a playable world, and the signal for the
 * moment when this is done. A caller starts one of the two logins and then waits for
 * loginSuccessSignal or loginFailSignal, while the private handlers pass control from stage to
 * stage.
 */
#pragma once

#include <string>

#include "core/Inject.h"
#include "core/Signal.h"
#include "server/Credentials.h"

namespace korvadia {

class AutoLoginCredentialManager;
class DirectPlayCredentialManager;
class GameDataInitializer;
class HeartbeatModel;
class PlayerModel;
class PlayerSettingsModel;
class QuestModel;
class SoundModel;
class StaticMapDataService;
class WorldLoginModel;

// The player is in a world, and all models are filled.
class LoginCompleteSignal : public Signal<> {};

// Takes the player into a world step by step: the login, the data, the map.
class WorldLoginSequencer : public Listener {
public:
    void loginToWorld(Ref<Credentials> credentials);
    void loginToNewWorld(Ref<Credentials> credentials);

    // Sent just before LoginCompleteSignal, when the map has loaded.
    Signal<> loginSuccessSignal;
    // Can be sent while loginToWorld or loginToNewWorld is still running, if the credentials lack
    // a world id, so listeners must be added before the call.
    Signal<> loginFailSignal;

private:
    bool begin(Ref<Credentials> credentials);
    void onTransferConfirmed(const std::string& casualWorldId);
    void onWorldLoginSuccess();
    void onWorldLoginFail();
    void stopListeningToWorldLogin();
    void onGameDataInitializeSuccess();
    void onGameDataInitializeFail();
    void stopListeningToInitializer();
    void onStaticMapDataLoadSuccess();

    // Kept for the whole chain, as the handlers take no credentials of their own; a confirmed
    // transfer changes the worldId in it.
    Ref<Credentials> _credentials;

    Inject<AutoLoginCredentialManager> _autoLoginCredentials;
    Inject<DirectPlayCredentialManager> _directPlayCredentials;
    Inject<GameDataInitializer> _initializer;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LoginCompleteSignal> _loginComplete;
    Inject<PlayerModel> _player;
    Inject<PlayerSettingsModel> _settings;
    Inject<QuestModel> _quests;
    Inject<SoundModel> _sound;
    Inject<StaticMapDataService> _mapService;
    Inject<WorldLoginModel> _worldLogin;
};

}  // namespace korvadia
