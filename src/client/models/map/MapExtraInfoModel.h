#pragma once

#include <map>
#include <vector>

#include "models/map/IMapIconData.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

struct MapSettingsData;

// A recent attack on a town.
struct MapExtraInfo : IMapIconData {
    static Ref<MapExtraInfo> parse(Json raw);  // null if the record isn't an attack

    int reportId = 0;
};

class MapExtraInfoModel : public BaseUpdatableModel<MapExtraInfo> {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;

    void removeEntriesByReportIds(const std::vector<int>& reportIds);
    std::map<int, Ref<IMapIconData>> getCurrentTownStates(int currentTimeInSec,
                                                          const MapSettingsData& mapSettings) const;
};

}  // namespace korvadia
