#pragma once

#include <deque>

#include "core/Timer.h"
#include "models/map/EnterFrameManager.h"
#include "models/map/MapSignals.h"
#include "models/map/TileMap.h"
#include "server/sync/BaseModel.h"
#include "server/time/DoublingPause.h"

namespace korvadia {

class GameWorldModel;
class HeartbeatModel;
struct TargetElementVO;

// The part of the map that changes: towns, villages, wonders. It is loaded in chunks round the visible part, and kept
// until the logout. Positions are map pixels.
class DynamicMapDataModel : public BaseModel {
public:
    using Chunks = std::vector<Coordinates>;

    void reset();

    // The map's view calls these.
    void loadDataForPosition(Coordinates position);
    void onVisibleChunksChange(Coordinates min, Coordinates max);
    void onVisibleTilesChange(Coordinates min, Coordinates max) { _tileRange = {min, max}; }
    void set_requestData(bool requestData);  // false while the map moves fast
    void set_isMapInDetailZoom(bool isDetail) { _surroundingChunksCircledWidth = isDetail ? 1 : 0; }
    void checkDynamicDataRefresh();  // call this when the map has come to rest

    void startRefreshHandling();
    void stopRefreshHandling() { _refreshTimer.stop(); }

    // For places where something has changed. A marked chunk is loaded again as soon as it is visible.
    void markChunksForUpdate(Json chunkX, Json chunkY);
    void markPositionForUpdate(int absX, int absY) { markMultiplePositionsForUpdate({{absX, absY}}); }
    void markMultiplePositionsForUpdate(const std::vector<Coordinates>& positions);
    void markLoadedChunkForUpdate(const Chunks& chunks);
    void markAllForUpdate();
    void updateVisibleChunks() { markLoadedChunkForUpdate(_visibleChunks); }
    // These load chunks at once.
    void updateChunkData(const Chunks& chunks);
    void updateDynamicDataForReservation(const Chunks& chunks) { updateChunkData(chunks); }

    // These change villages without loading them again.
    void updateFarmtownsWithRunningClaimCooldowns(Ref<LootedFarmtowns> lootedFarmtowns);
    void updateFarmtownsDisplay(const std::vector<Ref<BaseTileElement>>& farmTowns, int claimTimeToAdd = 0);
    void updateFarmTown(const TargetElementVO& targetFarmTown, const FarmTownDetailDataVo& updatedData);
    // null if the village isn't loaded
    const MapElementRecord* findVillage(int id) const { return _dynamicMapData->findVillage(id); }

private:
    struct ChunkInfoVO {
        static constexpr double WAITING = -1, OUTDATED = 1;

        double timestamp = WAITING;  // the time of the chunk's data, in the server's seconds
        bool hasData = false, hasFailed = false;
        // the numbers of the latest request that was answered, and of the latest request before a change
        int answered = 0, marked = 0;
    };
    struct Claim {
        int lootableAt = 0;
        int question = 0;  // the latest request before the claim: its answer may not know of the claim yet
    };

    void loadRange();
    Chunks getChunksToLoad();
    void onReceiveData(Json result, const Chunks& asked, int question);
    void onRequestFailed(AError& error, const Chunks& asked);
    void noteFailures(const Chunks& asked);
    void askForFailed();
    void tell();  // tells the view what has come so far
    void startParsing();
    void parseNext();
    void refreshVisibleChunksAndResetRefreshDelay();

    MapElementRecord* rewriteVillage(Coordinates tile, int id, int level, std::optional<double> mood,
                                     std::optional<double> tradeRatio);
    void onFarmTownLootFinished() { updateFarmtownsWithRunningClaimCooldowns(_farmtownsWithRunningClaimCooldowns); }

    Ref<TileMap> _dynamicMapData = make<TileMap>();
    ByCoordinates<ChunkInfoVO> _loadedChunks;  // all chunks that were requested
    MapRange _chunkRange, _tileRange;
    Chunks _visibleChunks;
    int _surroundingChunksCircledWidth = 1;
    bool _requestData = true;
    int _questions = 0;
    std::deque<MapChunkVo> _parsingStack;
    std::unordered_map<int, Claim> _claims;  // the player's last claim, by village
    const Ref<EnterFrameManager> _enterFrame =
        make<EnterFrameManager>(5, Callable<>(this, &DynamicMapDataModel::parseNext));
    Timer _patience{this, &DynamicMapDataModel::tell};
    DoublingPause _beforeNextTry{this, &DynamicMapDataModel::askForFailed};
    Timer _refreshTimer{this, &DynamicMapDataModel::refreshVisibleChunksAndResetRefreshDelay};

    Ref<LootedFarmtowns> _farmtownsWithRunningClaimCooldowns;
    Timer _farmtownLootTimer{this, &DynamicMapDataModel::onFarmTownLootFinished};

    Inject<DynamicMapdataUpdatedSignal> _updateComplete;
    Inject<GameWorldModel> _gameWorld;
    Inject<HeartbeatModel> _heartbeat;
    Inject<UpdateMapdataForVisibleTilesSignal> _updateVisibleTiles;
};

}  // namespace korvadia
