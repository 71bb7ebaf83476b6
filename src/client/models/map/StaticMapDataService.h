#pragma once

#include <string>

#include "core/Inject.h"
#include "core/Ref.h"
#include "core/Signal.h"
#include "device/Files.h"
#include "server/api/Waiting.h"

namespace korvadia {

class AError;
class AppActivityLogSignal;
class ErrorSignal;
class GameWorldModel;
class HttpExchange;
class LogErrorSignals;
class NetworkConnectivityModel;
class StaticMapDataModel;
struct HttpResponse;
struct StaticMapDataVO;

// Loads the unchanging map of a world: from the device, or from the world's host if that has a newer one.
class StaticMapDataService : public Listener {
public:
    StaticMapDataService();
    ~StaticMapDataService() override;

    // reads the device's files while the world's data are still being loaded
    void readAhead(const std::string& worldID);
    void loadDataForWorld(const std::string& worldID, bool forceReload = false);
    void loadRemoteData();
    void reset() { stop(); }

    Signal<> loadSuccessSignal;

private:
    File file(const char* postfix) const;
    std::string address(const char* postfix) const;
    void begin(const std::string& worldID);
    void readFromDevice();
    void onRead(Ref<StaticMapDataVO> map);
    void takeStored();
    void reloadFromServer();

    void download(const char* postfix, void (StaticMapDataService::*onLoaded)(const HttpResponse&));
    void onTilesLoaded(const HttpResponse& response);
    void onIslandsLoaded(const HttpResponse& response);
    void store(const char* postfix, const std::string& bytes, Callable<bool> ended);
    void onTilesStored(bool isWritten, Ref<StaticMapDataVO> map, std::string islands);
    void onIslandsStored(bool isWritten, Ref<StaticMapDataVO> map);
    bool isLoaded(const char* postfix, const HttpResponse& response);
    void fail(const char* postfix, const std::string& cause, void (StaticMapDataService::*retry)());
    void fail(Ref<AError> error);
    void finish();
    void stop();

    Ref<StaticMapDataVO> _data;
    // how far the device's files have been read
    enum class Stored { untouched, underWay, read } _stored = Stored::untouched;
    bool _isAwaited = false;  // the player waits for the map
    Ref<HttpExchange> _running;
    std::string _loadedTiles;  // the packed tiles
    Waiting _waiting;

    Inject<AppActivityLogSignal> _activityLog;
    Inject<ErrorSignal> _errorSignal;
    Inject<GameWorldModel> _gameWorld;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<NetworkConnectivityModel> _network;
    Inject<StaticMapDataModel> _model;
};

}  // namespace korvadia
