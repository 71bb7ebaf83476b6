#pragma once

#include <set>
#include <tuple>

#include "core/Command.h"
#include "models/buildings/BuildingBuildData.h"
#include "models/town/ShortfallWatch.h"
#include "models/town/TownUpdateData.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class BuildingsModel;
class TownModel;

// What each building may do next, as far as it was asked for.
class BuildingBuildDataModel : public BaseUpdatableModel<BuildingBuildData> {
public:
    void initialize(Json) override {}  // comes with changes only

    Ref<BuildingBuildData> getBuildingBuildDataForTown(int townId) const { return get(townId); }
    Ref<BuildingData> getBuildingBuildDataForTownForSpecificBuilding(int townId, std::string_view buildingId) const;
    void forceUpdate();                              // of the active town
    void updateIfOutdated();                         // its data are missing, or speak of other levels or smaller stocks
    void updateAfterNews() { _afterNews.start(0); }  // once for all the changes that an answer brings

    void postConstruct();
    void reset() override;

private:
    using Price = std::tuple<int, std::string, int, bool>;  // of a town's building at a level; reduced or not
    std::set<Price> findCoveredShortfalls() const;
    void onStocksGrown() { _shortfalls.set_covered(findCoveredShortfalls()); }

    Timer _afterNews{this, &BuildingBuildDataModel::forceUpdate};
    ShortfallWatch<Price> _shortfalls{{this, &BuildingBuildDataModel::forceUpdate}};

    Inject<BuildingsModel> _buildings;
    Inject<TownModel> _towns;
};

// Each asks for new data of the active town when something has changed on which they depend.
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
