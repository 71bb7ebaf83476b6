#pragma once

#include <set>
#include <tuple>

#include "core/Command.h"
#include "models/buildings/BuildingBuildData.h"
#include "models/town/ShortfallWatch.h"
#include "models/town/TownUpdateData.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class ApiRequest;
class BuildingOrderModel;
class BuildingsModel;
class TownModel;

ApiRequest askForBuildData();  // of the active town; the answer brings them as news

// What can be built in the player's towns, as far as it was requested from the server.
class BuildingBuildDataModel : public BaseUpdatableModel<BuildingBuildData> {
public:
    void initialize(Json) override {}  // these data only come with changes

    Ref<BuildingBuildData> getBuildingBuildDataForTown(int townId) const { return get(townId); }
    Ref<BuildingData> getBuildingBuildDataForTownForSpecificBuilding(int townId, std::string_view buildingId) const;
    void forceUpdate();       // reads the active town's data again
    void updateIfOutdated();  // the same, but only if the data are missing, or don't match the town's levels and stocks
    void updateAfterNews() { _afterNews.start(0); }  // the same, once for all changes of an answer

    void postConstruct();
    void reset() override;

private:
    // the town, building, level, and whether the price is reduced
    using Price = std::tuple<int, std::string, int, bool>;
    std::set<Price> findCoveredShortfalls() const;
    void onStocksGrown() { _shortfalls.set_covered(findCoveredShortfalls()); }

    Timer _afterNews{this, &BuildingBuildDataModel::forceUpdate};
    ShortfallWatch<Price> _shortfalls{{this, &BuildingBuildDataModel::forceUpdate}};

    Inject<BuildingsModel> _buildings;
    Inject<BuildingOrderModel> _orders;
    Inject<TownModel> _towns;
};

// Commands that ask for the active town's data again when something has changed on which they depend.
class UpdateBuildingBuildDataCommand : public Command {
protected:
    bool concernsActiveTown(const BaseUpdateData& update) const;

    Inject<BuildingBuildDataModel> _buildData;
    Inject<TownModel> _towns;
};

class UpdateBuildingBuildDataOnBuildingUpdateCommand : public UpdateBuildingBuildDataCommand {
public:
    void execute(int townId);

private:
    Inject<BuildingsModel> _buildings;
};

class UpdateBuildingBuildDataOnTownUpdateCommand : public UpdateBuildingBuildDataCommand {
public:
    void execute(const TownUpdateData& update);
};

class UpdateBuildingBuildDataOnResearchUpdateCommand : public UpdateBuildingBuildDataCommand {
public:
    void execute(const ResearchUpdateData& update);
};

class UpdateBuildingBuildDataOnPremiumUpdateCommand : public UpdateBuildingBuildDataCommand {
public:
    void execute(const std::string& advisorType);
};

}  // namespace korvadia
