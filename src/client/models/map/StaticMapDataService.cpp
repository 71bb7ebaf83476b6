#include "models/map/StaticMapDataService.h"

#include <stdexcept>

#include "core/Gzip.h"
#include "device/Http.h"
#include "messages/ErrorSignals.h"
#include "messages/LoadingUISignal.h"
#include "messages/LogErrorSignals.h"
#include "models/map/MapConstants.h"
#include "models/map/StaticMapDataModel.h"
#include "server/GameWorldModel.h"
#include "server/api/NetworkConnectivityModel.h"
#include "server/errors/Errors.h"

namespace korvadia {

namespace {

constexpr const char* TILES = "_tiles.bin.gz";
constexpr const char* ISLANDS = "_islands.bin.gz";
constexpr const char* STORED_ISLANDS = "_islands.amf";  // the records as they came

}  // namespace

StaticMapDataService::StaticMapDataService() = default;
StaticMapDataService::~StaticMapDataService() = default;

// What was under way for another world means nothing any more.
void StaticMapDataService::stop() {
    _data = nullptr;
    _running = nullptr;
    _loadedTiles.clear();
}

File StaticMapDataService::file(const char* postfix) const {
    return {File::Storage, std::string(MapConstants::MAP_FILE_PATH) + _data->worldID + postfix};
}

void StaticMapDataService::loadDataForWorld(const std::string& worldID, bool forceReload) {
    const bool isUpToDate = !forceReload && _model->isMapFileUpToDate(worldID);
    const auto held = _model->getStaticData();
    if (isUpToDate && held && held->worldID == worldID) return loadSuccessSignal.dispatch();
    stop();
    _data = make<StaticMapDataVO>();
    _data->worldID = worldID;
    if (isUpToDate && Files::current().exists(file(TILES)) && Files::current().exists(file(STORED_ISLANDS)))
        loadFromDevice();
    else
        reloadFromServer();
}

void StaticMapDataService::loadFromDevice() {
    _activityLog->dispatch("Load local file: " + file(TILES).path);
    Files::current().readLater(file(TILES), {this, &StaticMapDataService::onTilesRead},
                               {this, &StaticMapDataService::reloadFromServer});
}

void StaticMapDataService::onTilesRead(std::string& tiles) {
    if (!_data) return;
    _data->setTiles(std::move(tiles));
    Files::current().readLater(file(STORED_ISLANDS), {this, &StaticMapDataService::onIslandsRead},
                               {this, &StaticMapDataService::reloadFromServer});
}

void StaticMapDataService::onIslandsRead(std::string& islands) {
    if (!_data) return;
    try {
        _data->setIslands(islands);
    } catch (const std::runtime_error&) {
        return reloadFromServer();
    }
    finish();
}

void StaticMapDataService::reloadFromServer() {
    if (!_data) return;
    for (const auto* postfix : {TILES, STORED_ISLANDS}) try {
            Files::current().remove(file(postfix));
        } catch (const FileError& error) {
            _logErrorSignals->logError(error);  // it will be replaced
        }
    loadRemoteData();
}

void StaticMapDataService::loadRemoteData() {
    if (!_data) return;
    _loader->dispatch(true);
    if (!_network->get_connectedToTheInternet())
        return _errorSignal->dispatch(make<NetworkError>(Callable<>(this, &StaticMapDataService::loadRemoteData)));
    download(TILES, &StaticMapDataService::onTilesLoaded);
}

void StaticMapDataService::download(const char* postfix, void (StaticMapDataService::*onLoaded)(const HttpResponse&)) {
    HttpRequest request;
    request.url = _gameWorld->get_staticMapDataUrl() + _data->worldID + postfix;
    _running = Http::current().send(request, {this, onLoaded});
}

void StaticMapDataService::onTilesLoaded(const HttpResponse& response) {
    if (!isLoaded(response)) return;
    _loadedTiles = response.body;
    download(ISLANDS, &StaticMapDataService::onIslandsLoaded);
}

void StaticMapDataService::onIslandsLoaded(const HttpResponse& response) {
    if (!isLoaded(response)) return;
    try {
        _data->setTiles(unpack(_loadedTiles));
        _data->setIslands(unpack(response.body));
        Files::current().write(file(TILES), _loadedTiles);
        Files::current().write(file(STORED_ISLANDS), response.body);
    } catch (const std::runtime_error&) {
        return _errorSignal->dispatch(
            make<LoadRemoteMapDataError>(Callable<>(this, &StaticMapDataService::reloadFromServer)));
    }
    _model->storeMapVersionToFile(_data->worldID);  // last: both files are there
    finish();
}

bool StaticMapDataService::isLoaded(const HttpResponse& response) {
    if (response.isWhole() && response.status == 200) return true;
    _errorSignal->dispatch(make<LoadRemoteMapDataError>(Callable<>(this, &StaticMapDataService::loadRemoteData)));
    return false;
}

void StaticMapDataService::finish() {
    _running = nullptr;
    _loadedTiles.clear();
    _model->setStaticData(_data);
    loadSuccessSignal.dispatch();
}

}  // namespace korvadia
