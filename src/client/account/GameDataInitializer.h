#pragma once

#include "server/BaseModel.h"

namespace korvadia {

class AppActivityLogModel;
class ErrorLogModel;
class FeatureModel;
class GameWorldModel;
class HeartbeatModel;
class PlayerModel;
class ResetManager;
class StaticMapDataModel;
class StaticModelHolder;
class ToastNotificationSignal;
class UpdatableModelHolder;
class WorldLoginModel;

// Every model has been filled with the new world's data.
class GameDataInitializedSignal : public Signal<> {};

// Loads all that a world tells at the entry, and hands it to whoever keeps a part of it.
class GameDataInitializer : public Listener {
public:
    void loadWorldData(bool isRetryAttempt = false);
    void injected(ResetManager& resets);

    Signal<> successSignal;
    Signal<> failSignal;

private:
    void onInitialGameDataSuccess(Json data);
    void onInitialGameDataFail(AError& error, bool wasRetryAttempt);
    void setInitialTownId(Json data);
    void initStaticData(Json data);
    void resetStaticData();

    Inject<APIService> _apiService;
    Inject<AppActivityLogModel> _appActivityLog;
    Inject<ErrorLogModel> _errorLog;
    Inject<FeatureModel> _features;
    Inject<GameDataInitializedSignal> _initialized;
    Inject<GameWorldModel> _gameWorld;
    Inject<HeartbeatModel> _heartbeat;
    Inject<PlayerModel> _player;
    Inject<StaticMapDataModel> _staticMapData;
    Inject<StaticModelHolder> _staticModels;
    Inject<ToastNotificationSignal> _toast;
    Inject<UpdatableModelHolder> _updatableModels;
    Inject<WorldLoginModel> _worldLogin;
};

}  // namespace korvadia
