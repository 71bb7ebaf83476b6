/*
 * Registers the signals and models of the map's data, and ties signals from elsewhere to commands
 * that act on those models. Two of the models are also entered in the UpdatableModelHolder under a
 * name. The commands only pass values on: three of them change or mark the loaded map, and one
 * removes attacks.
 */
#include "foundation/Wiring.h"
#include "messages/ErrorSignals.h"
#include "models/map/DynamicMapDataModel.h"
#include "models/map/IslandInfoModel.h"
#include "models/map/MapExtraInfoModel.h"
#include "models/map/PlayerCitySkins.h"
#include "models/reports/ReportModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

struct ReloadVisibleChunksCommand : Command {
    void execute() { map->updateVisibleChunks(); }

    Inject<DynamicMapDataModel> map;
};

// Runs after a failed order, as nobody knows what the order has changed on the map.
struct ReadMapAgainCommand : Command {
    // Only marks the chunks. Each is loaded again when it becomes visible, so a failed order
    // doesn't request the whole known map at once.
    void execute() { map->markAllForUpdate(); }

    Inject<DynamicMapDataModel> map;
};

struct UpdateFarmTownInDynamicMapDataCommand : Command {
    void execute(const std::vector<Ref<BaseTileElement>>& villages, int cooldown) {
        // The loaded villages are changed in place with the cooldown in seconds, without a new
        // request.
        map->updateFarmtownsDisplay(villages, cooldown);
    }

    Inject<DynamicMapDataModel> map;
};

// The smoke over a town disappears when the player deletes the report of the attack.
struct ReportsDeletedCommand : Command {
    void execute(const ReportModel::Reports& deleted) {
        // The signal carries whole reports, but the attacks are matched by report id, so the ids
        // are collected first.
        std::vector<int> ids;
        for (const auto& report : deleted) ids.push_back(as<ReportData>(report)->id);
        attacks->removeEntriesByReportIds(ids);
    }

    Inject<MapExtraInfoModel> attacks;
};

void wireMapData(Wiring& wiring) {
    wiring.signal<DynamicMapdataUpdatedSignal>();
    wiring.signal<IslandInfoDataSignal>();
    wiring.signal<MoveMapToCenterSignal>();
    wiring.signal<PlayerCitySkinChangedSignal>();
    wiring.signal<SetupRingMenuSignal>();
    wiring.signal<ShowRingMenuSignal>();
    wiring.signal<UpdateMapdataForVisibleTilesSignal>();
    wiring.model<DynamicMapDataModel>();
    wiring.model<IslandInfoModel>();
    wiring.model<MapExtraInfoModel>();
    wiring.model<PlayerCitySkins>();
    // These two take single records through their update methods. The map's chunks and the island
    // data are requested by their own models instead, so those models aren't entered here.
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("MapExtraInfo", classOf<MapExtraInfoModel>);
        models.add("PlayerCitySkin", classOf<PlayerCitySkins>);
    });
    wiring.command<ReadAgainSignal, ReadMapAgainCommand>();
    wiring.command<ReloadVisibleChunksSignal, ReloadVisibleChunksCommand>();
    wiring.command<UpdateFarmTownInDynamicMapDataSignal, UpdateFarmTownInDynamicMapDataCommand>();
    wiring.command<ReportsDeletedSignal, ReportsDeletedCommand>();
}

}  // namespace korvadia
