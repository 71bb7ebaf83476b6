#pragma once

#include <map>

#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

struct BuildingOrder;

// A town's buildings have changed. Carries the town's id.
class BuildingUpdateSignal : public Signal<int> {};

// The levels of a town's buildings, by their ids.
struct BuildingLevels : Counted {
    static Ref<BuildingLevels> parse(Json raw);
    int of(std::string_view buildingType) const;  // 0 if the town doesn't have the building

    std::map<std::string, int, std::less<>> levels;
};

class BuildingsModel : public BaseUpdatableModel<BuildingLevels> {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;

    Ref<BuildingLevels> getBuildingsForTown(int townId) const { return get(townId); }
    int getBuildingLevelFor(int townId, std::string_view buildingType) const;
    bool hasBuildingWithMinLevelInOneOfHisTowns(std::string_view buildingType, int minBuildingLevel) const;
    // Looks at the levels that the town will have after its running orders.
    bool hasBuildingMissingDependenciesInTown(std::string_view buildingId, int townId,
                                              const std::vector<Ref<BuildingOrder>>& runningOrders) const;

    BuildingUpdateSignal& get_updateSignal() { return *_buildingUpdated; }

private:
    Inject<BuildingUpdateSignal> _buildingUpdated;
};

}  // namespace korvadia
