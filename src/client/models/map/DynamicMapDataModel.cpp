/*
 * Keeps the changing data of the map, chunk by chunk, and loads more as the view moves. Answers
 * wait in _parsingStack; parseNext takes one chunk from it, writes its tiles into _dynamicMapData
 * and tells the listeners. _loadedChunks remembers each chunk's age, failure and last answered
 * request. Requests are numbered by _questions, and these numbers decide whether an answer, a mark
 * or a player's claim is the later news. A timer asks for the visible chunks again when the oldest
 * of them is due. Nothing is requested or parsed while _requestData is false.
 */
#include "models/map/DynamicMapDataModel.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "models/map/TargetElementVO.h"
#include "server/GameWorldModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

namespace {

constexpr double REFRESH_PERIOD = 8 * 60'000;  // ms
// ms to wait after the end of a cooldown, so that the server agrees that it has ended
constexpr double AFTER_COOLDOWN = 1500;
constexpr double LONGEST_WAIT = 5000;  // ms for the first answer, before the map opens without towns

}  // namespace

void DynamicMapDataModel::reset() {
    _enterFrame->stop();
    _refreshTimer.stop();
    _farmtownLootTimer.stop();
    _patience.stop();
    _beforeNextTry.reset();
    // A new map instead of an emptied one: whoever still holds the old map doesn't see it change.
    _dynamicMapData = make<TileMap>();
    _loadedChunks.clear();
    _parsingStack.clear();
    _claims.clear();
    _visibleChunks.clear();
    _chunkRange = _tileRange = {};
    _surroundingChunksCircledWidth = 1;
    _requestData = true;
    _farmtownsWithRunningClaimCooldowns = nullptr;
}

// Loading

void DynamicMapDataModel::loadDataForPosition(Coordinates position) {
    // The chunk is both corners of the range. With a ring of 1, up to nine chunks are requested,
    // fewer at the edge of the world.
    const Coordinates chunk = chunkOf(tileAt(position));
    _patience.start(LONGEST_WAIT);
    onVisibleChunksChange(chunk, chunk);
}

void DynamicMapDataModel::onVisibleChunksChange(Coordinates min, Coordinates max) {
    // The range is kept even while requests are off, so that set_requestData can load it later.
    _chunkRange = {min, max};
    if (_requestData) loadRange();
}

void DynamicMapDataModel::set_requestData(bool requestData) {
    // Stores the new value and goes on only if it differs from the old one.
    if (std::exchange(_requestData, requestData) == requestData) return;
    if (!requestData) return _enterFrame->stop();
    // A default range means that no view has been reported yet. Data that arrived during the pause
    // is parsed in either case.
    if (_chunkRange != MapRange()) loadRange();
    startParsing();
}

void DynamicMapDataModel::loadRange() {
    const Chunks chunks = getChunksToLoad();
    // With nothing to load no answer will come, so the listeners are told at once.
    if (chunks.empty()) tell();
    updateChunkData(chunks);
}

// The visible chunks come first, then the ring round them.
DynamicMapDataModel::Chunks DynamicMapDataModel::getChunksToLoad() {
    const auto [min, max] = _chunkRange;
    // Chunks run from 0 to the size minus 1. A view at chunk 0 with a ring of 1 starts at 0, not
    // at -1.
    const int ring = _surroundingChunksCircledWidth, last = static_cast<int>(_gameWorld->get_chunkSize()) - 1;
    Chunks wanted;
    _visibleChunks.clear();
    for (int x = std::max(0, min.x - ring); x <= std::min(last, max.x + ring); ++x)
        for (int y = std::max(0, min.y - ring); y <= std::min(last, max.y + ring); ++y) {
            const Coordinates chunk{x, y};
            const bool isShown = _chunkRange.contains(chunk);
            if (isShown) _visibleChunks.push_back(chunk);
            // try_emplace checks and registers in one step, so a chunk is wanted only once, even
            // while its answer is still on the way. Visible chunks are put in front: a ring chunk
            // A, then visible B and C, give C, B, A.
            if (_loadedChunks.try_emplace(chunk).second) wanted.insert(isShown ? wanted.begin() : wanted.end(), chunk);
        }
    return wanted;
}

void DynamicMapDataModel::updateChunkData(const Chunks& chunks) {
    if (chunks.empty()) return;
    JsonValue list = JsonValue::array();
    for (const Coordinates& chunk : chunks) {
        list.append(JsonValue::object().set("x", chunk.x).set("y", chunk.y));
        // Cleared when asking, not when answered, so that askForFailed doesn't request the chunk
        // again in the meantime.
        if (const auto known = _loadedChunks.find(chunk); known != _loadedChunks.end()) known->second.hasFailed = false;
    }
    apiService->doApiCall(ApiRequest("ApiMap", "getDynamicDataForChunks")
                              .withParameters(list)
                              .inBackground()
                              .onSuccess(this, &DynamicMapDataModel::onReceiveData, chunks, ++_questions)
                              .onFailure(this, &DynamicMapDataModel::onRequestFailed, chunks));
}

// Ignores chunks for which a later request was answered first, as can happen on a slow line.
void DynamicMapDataModel::onReceiveData(Json result, const Chunks& asked, int question) {
    for (const Json raw : result["data"].items()) {
        MapChunkVo data = MapChunkVo::parse(raw);
        const auto known = _loadedChunks.find(data.chunk);
        // Also skips chunks that are no longer registered, as after a reset.
        if (known == _loadedChunks.end() || question < known->second.answered) continue;
        ChunkInfoVO& info = known->second;
        // A mark set after the request was sent outlives its answer, which may describe the time
        // before. With a mark at 7, the answer to request 7 stays outdated, and only that to
        // request 8 brings a valid timestamp.
        info.timestamp = question > info.marked ? raw["timestamp"].number(0) : ChunkInfoVO::OUTDATED;
        info.hasData = true, info.hasFailed = false, info.answered = question;
        _parsingStack.push_back(std::move(data));
    }
    startParsing();
    // An answer may leave out chunks that were asked for. Those still without data count as
    // failed.
    noteFailures(asked);
    _beforeNextTry.shorten();
}

void DynamicMapDataModel::onRequestFailed(AError& error, const Chunks& asked) {
    noteFailures(asked);
    if (error.is<APIResultError>()) _beforeNextTry.start();
    onApiRequestFail(error);
}

// Chunks that could not be loaded are requested again when the map has come to rest, and after a refusal also by
// themselves.
void DynamicMapDataModel::noteFailures(const Chunks& asked) {
    // A chunk with older data keeps it and doesn't count as failed.
    for (const Coordinates& chunk : asked)
        if (const auto known = _loadedChunks.find(chunk); known != _loadedChunks.end())
            known->second.hasFailed = !known->second.hasData;
    // If chunks are waiting, parseNext tells the listeners once it has written one.
    if (_parsingStack.empty()) tell();
}

void DynamicMapDataModel::tell() { _updateComplete->dispatch(_dynamicMapData); }

void DynamicMapDataModel::startParsing() {
    if (_requestData && !_parsingStack.empty()) _enterFrame->start();
}

// Visible chunks come first.
void DynamicMapDataModel::parseNext() {
    // Needs a stack that isn't empty. That holds because startParsing checks it and the frame
    // event is stopped with the last chunk.
    auto next = std::ranges::find_if(_parsingStack, [&](auto& data) { return _chunkRange.contains(data.chunk); });
    if (next == _parsingStack.end()) next = _parsingStack.begin();
    // The data is moved out before erasing, as that makes the iterator invalid.
    MapChunkVo data = std::move(*next);
    _parsingStack.erase(next);
    if (_parsingStack.empty()) _enterFrame->stop();

    // A claim carries the number of the last request sent before it. If the claim has 6 and the
    // data answers request 6, the server was asked before the claim, so the claim's time wins.
    // Data from request 7 keeps its own time.
    const int question = _loadedChunks[data.chunk].answered;
    std::vector<Coordinates> shown;
    for (auto& [tile, records] : data.tiles) {
        for (MapElementRecord& record : records)
            if (const auto claim = _claims.find(record.id);
                claim != _claims.end() && claim->second.question >= question)
                record.lootableAt = claim->second.lootableAt;
        _dynamicMapData->replace(tile, data.chunk, std::move(records));
        // Only tiles in view are reported for drawing, but the map gets them all.
        if (_tileRange.contains(tile)) shown.push_back(tile);
    }
    if (!shown.empty()) _updateVisibleTiles->dispatch(shown);
    tell();
}

// Refreshing

void DynamicMapDataModel::checkDynamicDataRefresh() {
    askForFailed();
    startRefreshHandling();
}

void DynamicMapDataModel::askForFailed() {
    Chunks failed;
    for (const auto& [chunk, info] : _loadedChunks)
        if (info.hasFailed) failed.push_back(chunk);
    updateChunkData(failed);
}

void DynamicMapDataModel::startRefreshHandling() {
    // A chunk loaded 100 seconds ago is due in 480,000 - 100,000 = 380,000 ms, and the earliest
    // due chunk sets the timer. Timestamps are in seconds, the server time here in ms. Chunks with
    // no timestamp above 0 don't shorten the wait.
    double delay = REFRESH_PERIOD;
    for (const Coordinates& chunk : _visibleChunks)
        if (const double loadedAt = _loadedChunks[chunk].timestamp; loadedAt > 0)
            delay = std::min(delay, std::trunc(loadedAt) * 1000 + REFRESH_PERIOD - _heartbeat->get_currentServertime());
    _refreshTimer.start(delay < 1000 ? 0 : delay);  // 0: once for all that this turn marks
}

void DynamicMapDataModel::refreshVisibleChunksAndResetRefreshDelay() {
    updateChunkData(_visibleChunks);
    // Starts with the full period, as the answers that will bring new timestamps are still on the
    // way.
    _refreshTimer.start(REFRESH_PERIOD);
}

void DynamicMapDataModel::markChunksForUpdate(Json chunkX, Json chunkY) {
    Chunks chunks;
    // The two lists belong together by index: the first x goes with the first y.
    for (std::size_t i = 0; i < chunkX.size(); ++i) chunks.push_back({chunkX.at(i).integer(), chunkY.at(i).integer()});
    markLoadedChunkForUpdate(chunks);
}

void DynamicMapDataModel::markMultiplePositionsForUpdate(const std::vector<Coordinates>& positions) {
    // Positions in the same chunk yield it more than once, which does no harm, as marking it again
    // changes nothing.
    Chunks chunks;
    for (const Coordinates& position : positions) chunks.push_back(chunkOf(tileAt(position)));
    markLoadedChunkForUpdate(chunks);
}

void DynamicMapDataModel::markAllForUpdate() {
    Chunks all;
    for (const auto& [chunk, info] : _loadedChunks) all.push_back(chunk);
    markLoadedChunkForUpdate(all);
}

void DynamicMapDataModel::markLoadedChunkForUpdate(const Chunks& chunks) {
    bool isAnyKnown = false;
    for (const Coordinates& chunk : chunks)
        if (const auto known = _loadedChunks.find(chunk); known != _loadedChunks.end()) {
            known->second.timestamp = ChunkInfoVO::OUTDATED;
            // The number of the latest request, so that answers to requests already sent can't
            // lift the mark. Chunks that were never requested are skipped, since they will be
            // loaded fresh anyway.
            known->second.marked = _questions;
            isAnyKnown = true;
        }
    if (isAnyKnown) startRefreshHandling();
}

// Villages

void DynamicMapDataModel::updateFarmtownsWithRunningClaimCooldowns(Ref<LootedFarmtowns> lootedFarmtowns) {
    _farmtownsWithRunningClaimCooldowns = lootedFarmtowns;
    // Stopped before the check for null, so passing null ends the waiting.
    _farmtownLootTimer.stop();
    if (!lootedFarmtowns) return;

    const int now = toInt(_heartbeat->get_currentServertime() / 1000);
    double earliestEnd = INFINITY;
    std::vector<Coordinates> ended;
    // Removes the ended ones from the shared object itself, so its other holders see that, too.
    std::erase_if(lootedFarmtowns->byId, [&](const auto& entry) {
        const BaseTileElement& village = *entry.second;
        if (village.lootableAt < now)
            ended.push_back(tileAt({village.xAbsolute, village.yAbsolute}));
        else
            earliestEnd = std::min<double>(earliestEnd, village.lootableAt);
        return village.lootableAt < now;
    });
    // A cooldown that ends in this very second isn't over yet: with end and now both at 1000 the
    // timer runs 1500 ms, and the next check finds it ended.
    if (!lootedFarmtowns->byId.empty()) _farmtownLootTimer.start((earliestEnd - now) * 1000 + AFTER_COOLDOWN);
    if (!ended.empty()) _updateVisibleTiles->dispatch(ended);
}

void DynamicMapDataModel::updateFarmtownsDisplay(const std::vector<Ref<BaseTileElement>>& farmTowns,
                                                 int claimTimeToAdd) {
    std::vector<Coordinates> tiles;
    for (const auto& village : farmTowns) {
        const Coordinates tile = tileAt({village->xAbsolute, village->yAbsolute});
        const int lootableAt = boundedInt(_heartbeat->get_currentServertime() / 1000 + claimTimeToAdd);
        // Noted even if the village isn't loaded, so that parseNext can apply it when older data
        // arrives later. At second 1000 with 300 to add, the village is lootable at 1300.
        if (claimTimeToAdd > 0) _claims[village->id] = {lootableAt, _questions};
        // The values shown at this moment become the new received ones, from which recovery goes
        // on.
        auto* const record = rewriteVillage(tile, village->id, village->farmTownLevel, village->farmTownMood,
                                            village->farmTownTradeRatio);
        if (!record) continue;
        if (claimTimeToAdd > 0) record->lootableAt = lootableAt;
        tiles.push_back(tile);
    }
    _updateVisibleTiles->dispatch(tiles);
}

void DynamicMapDataModel::updateFarmTown(const TargetElementVO& targetFarmTown,
                                         const FarmTownDetailDataVo& updatedData) {
    const Coordinates tile = tileAt({targetFarmTown.xCoord, targetFarmTown.yCoord});
    std::vector<Coordinates> tiles;
    // A village that isn't loaded gives no tile, and then the signal goes out with an empty list.
    if (rewriteVillage(tile, targetFarmTown.id, updatedData.level, updatedData.mood, updatedData.tradeData.tradeRatio))
        tiles.push_back(tile);
    _updateVisibleTiles->dispatch(tiles);
}

// Writes new values into a village. Mood and trade ratio recover with time, so only a value that is given begins anew.
// Null if the village isn't loaded.
MapElementRecord* DynamicMapDataModel::rewriteVillage(Coordinates tile, int id, int level, std::optional<double> mood,
                                                      std::optional<double> tradeRatio) {
    MapElementRecord* const record = _dynamicMapData->findVillage(tile, id);
    if (!record) return nullptr;
    // A level of 0 or less means that none was given, so the old one stays.
    if (level > 0) record->farmTownLevel = level;
    const int now = toInt(_heartbeat->get_currentServertime() / 1000);
    // Value and moment must change together. If a mood of 40 has grown to 43 in 3 hours and 43
    // were stored with the old moment, those 3 hours would count twice and give 46.
    if (mood && std::isfinite(*mood)) record->receivedMood = mood, record->moodLastUpdatedAt = now;
    if (tradeRatio && std::isfinite(*tradeRatio))
        record->receivedTradeRatio = tradeRatio, record->ratioLastUpdatedAt = now;
    return record;
}

}  // namespace korvadia
