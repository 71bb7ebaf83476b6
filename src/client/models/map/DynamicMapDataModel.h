#pragma once

#include <deque>

#include "core/Timer.h"
#include "models/map/EnterFrameManager.h"
#include "models/map/MapSignals.h"
#include "models/map/TileMap.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class GameWorldModel;
class HeartbeatModel;
struct TargetElementVO;

// What changes on the map: towns, villages, wonders. It is loaded in chunks round what the view shows, and kept until
// the logout. Positions are map pixels.
class DynamicMapDataModel : public BaseModel {
public:
    using Chunks = std::vector<Coordinates>;

    void reset();

    // What the view tells.
    void loadDataForPosition(Coordinates position);
    void onVisibleChunksChange(Coordinates min, Coordinates max);
    void onVisibleTilesChange(Coordinates min, Coordinates max) { _tileRange = {min, max}; }
    void set_requestData(bool requestData);  // off while the map flies
    void set_isMapInDetailZoom(bool isDetail) { _surroundingChunksCircledWidth = isDetail ? 1 : 0; }
    void checkDynamicDataRefresh();  // it has come to rest

    void startRefreshHandling();
    void stopRefreshHandling() { _refreshTimer.stop(); }

    // Something has changed there. A marked chunk is loaded anew as soon as it is shown.
    void markChunksForUpdate(Json chunkX, Json chunkY);
    void markPositionForUpdate(int absX, int absY) { markMultiplePositionsForUpdate({{absX, absY}}); }
    void markMultiplePositionsForUpdate(const std::vector<Coordinates>& positions);
    void markLoadedChunkForUpdate(const Chunks& chunks);
    void markAllForUpdate();
    void updateVisibleChunks() { markLoadedChunkForUpdate(_visibleChunks); }
    // These at once.
    void updateChunkData(const Chunks& chunks);
    void updateDynamicDataForReservation(const Chunks& chunks) { updateChunkData(chunks); }

    // Villages change without a reload.
    void updateFarmtownsWithRunningClaimCooldowns(Ref<LootedFarmtowns> lootedFarmtowns);
    void updateFarmtownsDisplay(const std::vector<Ref<BaseTileElement>>& farmTowns, int claimTimeToAdd = 0);
    void updateFarmTown(const TargetElementVO& targetFarmTown, const FarmTownDetailDataVo& updatedData);
    const MapElementRecord* findVillage(int id) const { return _dynamicMapData->findVillage(id); }  // if it is loaded

private:
    struct ChunkInfoVO {
        static constexpr double WAITING = -1, OUTDATED = 1;

        double timestamp = WAITING;  // of its data, in the server's seconds
        bool hasData = false, hasFailed = false;
        int answered = 0, marked = 0;  // the latest question with an answer, and the latest put before a change
    };
    struct Claim {
        int lootableAt = 0;
        int question = 0;  // the latest put before it: an answer to that may not know of the claim
    };

    void loadRange();
    Chunks getChunksToLoad();
    void onReceiveData(Json result, const Chunks& asked, int question);
    void onRequestFailed(AError& error, const Chunks& asked);
    void noteFailures(const Chunks& asked);
    void tell();  // what has come so far
    void startParsing();
    void parseNext();
    void refreshVisibleChunksAndResetRefreshDelay();

    MapElementRecord* rewriteVillage(Coordinates tile, int id, int level, std::optional<double> mood,
                                     std::optional<double> tradeRatio);
    void onFarmTownLootFinished() { updateFarmtownsWithRunningClaimCooldowns(_farmtownsWithRunningClaimCooldowns); }

    Ref<TileMap> _dynamicMapData = make<TileMap>();
    ByCoordinates<ChunkInfoVO> _loadedChunks;  // all that were asked for
    MapRange _chunkRange, _tileRange;
    Chunks _visibleChunks;
    int _surroundingChunksCircledWidth = 1;
    bool _requestData = true;
    int _questions = 0;
    std::deque<MapChunkVo> _parsingStack;
    std::unordered_map<int, Claim> _claims;  // his last of each village
    const Ref<EnterFrameManager> _enterFrame =
        make<EnterFrameManager>(5, Callable<>(this, &DynamicMapDataModel::parseNext));
    Timer _patience{this, &DynamicMapDataModel::tell};
    Timer _refreshTimer{this, &DynamicMapDataModel::refreshVisibleChunksAndResetRefreshDelay};

    Ref<LootedFarmtowns> _farmtownsWithRunningClaimCooldowns;
    Timer _farmtownLootTimer{this, &DynamicMapDataModel::onFarmTownLootFinished};

    Inject<DynamicMapdataUpdatedSignal> _updateComplete;
    Inject<GameWorldModel> _gameWorld;
    Inject<HeartbeatModel> _heartbeat;
    Inject<UpdateMapdataForVisibleTilesSignal> _updateVisibleTiles;
};

}  // namespace korvadia
