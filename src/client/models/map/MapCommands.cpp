/*
 * Ties signals to commands that hand the signal's values on to a model. A command keeps no state
 * but its injected model, so the work and its rules lie in the model's methods.
 */
#include "foundation/Wiring.h"
#include "models/map/DynamicMapDataModel.h"
#include "models/map/MapExtraInfoModel.h"
#include "models/reports/ReportModel.h"

namespace korvadia {

struct ReloadVisibleChunksCommand : Command {
    void execute() { map->updateVisibleChunks(); }

    Inject<DynamicMapDataModel> map;
};

struct UpdateFarmTownInDynamicMapDataCommand : Command {
    void execute(const std::vector<Ref<BaseTileElement>>& villages, int cooldown) {
        // Changes the villages in the data already loaded, so no chunk has to be requested for a
        // claim. The cooldown is in seconds.
        map->updateFarmtownsDisplay(villages, cooldown);
    }

    Inject<DynamicMapDataModel> map;
};

// The smoke over a town goes with the report of the attack.
struct ReportsDeletedCommand : Command {
    void execute(const std::vector<int>& reportIds) { attacks->removeEntriesByReportIds(reportIds); }

    Inject<MapExtraInfoModel> attacks;
};

void wireMapCommands(Wiring& wiring) {
    wiring.command<ReloadVisibleChunksSignal, ReloadVisibleChunksCommand>();
    wiring.command<UpdateFarmTownInDynamicMapDataSignal, UpdateFarmTownInDynamicMapDataCommand>();
    wiring.command<ReportsDeletedSignal, ReportsDeletedCommand>();
}

}  // namespace korvadia
