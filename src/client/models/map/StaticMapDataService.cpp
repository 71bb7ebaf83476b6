/*
 * Brings a world's map into StaticMapDataModel, from files on the device if the stored version is
 * recent enough, and otherwise by downloading the tiles and then the islands. begin() makes the
 * map that is to be filled, and later steps compare theirs with _data to notice that another has
 * taken its place. readAhead() can start reading the device early; loadDataForWorld() then picks
 * up the result or waits for it. A load ends in finish(), which hands over the map and dispatches
 * loadSuccessSignal, or in fail(), which dispatches an error with a retry.
 */
#include "models/map/StaticMapDataService.h"

#include <stdexcept>

#include "core/Gzip.h"
#include "core/Loop.h"
#include "device/Http.h"
#include "foundation/CtraceHelper.h"
#include "foundation/device/FileHelper.h"
#include "messages/ErrorSignals.h"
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
constexpr const char* STORED_ISLANDS = "_islands.amf";  // the islands' records, as the server sent them

// Unpacks a file of the map. An answer that is empty or a web page isn't packed, and so is no map.
std::string unpacked(std::string file) {
    if (!isGzip(file)) throw GzipError("The map's file is not packed");
    return unpack(std::move(file), LARGEST_ANSWER);
}

}  // namespace

StaticMapDataService::StaticMapDataService() = default;
StaticMapDataService::~StaticMapDataService() = default;

// Forgets what was being loaded for another world.
void StaticMapDataService::stop() {
    _data = nullptr;
    _running = nullptr;
    _loadedTiles.clear();
    _stored = Stored::untouched;
    _isAwaited = false;
    _waiting.end();
}

File StaticMapDataService::file(const char* postfix) const {
    return {File::Storage, std::string(MapConstants::MAP_FILE_PATH) + _data->worldID + postfix};
}

std::string StaticMapDataService::address(const char* postfix) const {
    return _gameWorld->get_staticMapDataUrl() + _data->worldID + postfix;
}

void StaticMapDataService::begin(const std::string& worldID) {
    stop();
    _data = make<StaticMapDataVO>();
    _data->worldID = worldID;
}

// Reads without asking for the version. If loadDataForWorld() later finds the files out of date,
// its begin() drops what was read.
void StaticMapDataService::readAhead(const std::string& worldID) {
    const auto held = _model->getStaticData();
    if (held && held->worldID == worldID) return;
    begin(worldID);
    readFromDevice();
}

void StaticMapDataService::loadDataForWorld(const std::string& worldID, bool forceReload) {
    const bool isUpToDate = !forceReload && _model->isMapFileUpToDate(worldID);
    const auto held = _model->getStaticData();
    if (isUpToDate && held && held->worldID == worldID) return loadSuccessSignal.dispatch();
    // _data can be used here, as _stored leaves "untouched" only after begin() has made a map.
    const bool isAhead = isUpToDate && _stored != Stored::untouched && _data->worldID == worldID;
    if (!isAhead) begin(worldID);
    if (!isUpToDate) return reloadFromServer();
    _waiting.begin();
    _activityLog->dispatch("Load local file: " + file(TILES).path);
    // Set before the reading starts, as onRead() hands on only a map that is awaited. If an early
    // read is still under way, nothing more happens here and onRead() carries on.
    _isAwaited = true;
    if (!isAhead)
        readFromDevice();
    else if (_stored == Stored::read)
        takeStored();
}

void StaticMapDataService::readFromDevice() {
    _stored = Stored::underWay;
    // The background work has a plain pointer to the map, while the callable holds a Ref to it, so
    // the map outlives a stop() in the meantime. The paths are made beforehand, as file() reads
    // _data, which may change.
    const auto work = [map = _data.get(), &files = Files::current(), tiles = file(TILES),
                       islands = file(STORED_ISLANDS)] {
        // A missing or damaged file isn't reported: tileInfos then stays empty, and takeStored()
        // turns to the server.
        try {
            map->setIslands(unpacked(files.readRaw(islands)));
            map->setTiles(unpacked(files.readRaw(tiles)));  // the tiles last, as they mark the map as complete
        } catch (const std::exception&) {
        }
    };
    Loop::current().background(work, [read = Callable<>(this, &StaticMapDataService::onRead, _data)] { read(); });
}

void StaticMapDataService::onRead(Ref<StaticMapDataVO> map) {
    // The load was stopped or begun anew during the reading, so nobody needs this result.
    if (map != _data) return;
    _stored = Stored::read;
    if (_isAwaited) takeStored();
}

void StaticMapDataService::takeStored() {
    // A result is taken only once; a later loadDataForWorld() has to read the files again.
    _stored = Stored::untouched;
    _isAwaited = false;
    if (_data->tileInfos.empty())
        reloadFromServer();
    else
        finish();
}

void StaticMapDataService::reloadFromServer() {
    if (!_data) return;
    // Each file has its own try, so a failure with the tiles doesn't keep the islands from being
    // removed.
    for (const auto* postfix : {TILES, STORED_ISLANDS}) try {
            Files::current().remove(file(postfix));
        } catch (const FileError& error) {
            _logErrorSignals->logError(error);  // the file stays, but will be replaced
        }
    // "Retry" asks the server anyway, as nobody may have told that it can be reached again
    if (!_network->get_connectedToTheInternet())
        return fail(make<NetworkError>(Callable<>(this, &StaticMapDataService::loadRemoteData)));
    loadRemoteData();
}

void StaticMapDataService::loadRemoteData() {
    // A retry may come after stop(), when there is no world to load. Otherwise it starts with the
    // tiles again, even if only the islands had failed.
    if (!_data) return;
    _waiting.begin();
    download(TILES, &StaticMapDataService::onTilesLoaded);
}

void StaticMapDataService::download(const char* postfix, void (StaticMapDataService::*onLoaded)(const HttpResponse&)) {
    _running = Http::current().send({.url = address(postfix), .isForFile = true}, {this, onLoaded});
}

void StaticMapDataService::onTilesLoaded(const HttpResponse& response) {
    if (!isLoaded(TILES, response)) return;
    // Kept packed, as the device stores the bytes as they came. They are unpacked once the islands
    // have arrived too.
    _loadedTiles = response.body;
    download(ISLANDS, &StaticMapDataService::onIslandsLoaded);
}

void StaticMapDataService::onIslandsLoaded(const HttpResponse& response) {
    if (!isLoaded(ISLANDS, response)) return;
    // Tells which file was being unpacked, so that a failure is reported with the right address.
    const char* read = TILES;
    try {
        _data->setTiles(unpacked(_loadedTiles));
        read = ISLANDS;
        _data->setIslands(unpacked(response.body));
    } catch (const std::runtime_error& error) {
        return fail(read, error.what(), &StaticMapDataService::reloadFromServer);
    }
    // Has to come before finish(), which empties _loadedTiles. The islands and then the version
    // follow in the callbacks, each only if the step before was written and _data is still this
    // map.
    store(TILES, _loadedTiles, {this, &StaticMapDataService::onTilesStored, _data, response.body});
    finish();
}

// If a file can't be stored, it is loaded again the next time.
void StaticMapDataService::store(const char* postfix, const std::string& bytes, Callable<bool> ended) {
    try {
        FileHelper::writeBytesToFile(bytes, file(postfix).path, std::move(ended));
    } catch (const FileError& error) {
        _logErrorSignals->logError(error);
    }
}

void StaticMapDataService::onTilesStored(bool isWritten, Ref<StaticMapDataVO> map, std::string islands) {
    if (isWritten && map == _data) store(STORED_ISLANDS, islands, {this, &StaticMapDataService::onIslandsStored, map});
}

void StaticMapDataService::onIslandsStored(bool isWritten, Ref<StaticMapDataVO> map) {
    if (isWritten && map == _data) _model->storeMapVersionToFile(map->worldID);  // last, as now both files are stored
}

bool StaticMapDataService::isLoaded(const char* postfix, const HttpResponse& response) {
    // An empty text means success. Any other fault is already reported here, so the callers just
    // return.
    const std::string fault = response.fault();
    if (!fault.empty()) fail(postfix, fault, &StaticMapDataService::loadRemoteData);
    return fault.empty();
}

void StaticMapDataService::fail(const char* postfix, const std::string& cause, void (StaticMapDataService::*retry)()) {
    _activityLog->dispatch(CtraceHelper::addFailure(address(postfix), cause));
    fail(make<LoadRemoteMapDataError>(Callable<>(this, retry)));
}

void StaticMapDataService::fail(Ref<AError> error) {
    _waiting.end();
    _errorSignal->dispatch(std::move(error));
}

void StaticMapDataService::finish() {
    _running = nullptr;
    _loadedTiles.clear();
    // _data stays set afterwards, as the callbacks of the storing still compare their map with it.
    _model->setStaticData(_data);
    _waiting.end();
    loadSuccessSignal.dispatch();
}

}  // namespace korvadia
