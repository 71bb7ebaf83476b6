/*
 * Keeps the recent attacks on towns and picks those that the map shows as icons. Changes to single
 * records and removals by report raise the update signal after the data has changed, so listeners
 * read the new state.
 */
#include "models/map/MapExtraInfoModel.h"

#include <algorithm>

#include "models/player/DeviceSettingsData.h"

namespace korvadia {

Ref<MapExtraInfo> MapExtraInfo::parse(Json raw) {
    auto attack = make<MapExtraInfo>();
    attack->parseData(raw);
    attack->reportId = raw["report_id"].integer();
    // Records of another type give null, as this model holds attacks only.
    return attack->iconType == "attack" ? attack : nullptr;
}

void MapExtraInfoModel::initialize(Json initialData) {
    reset();
    BaseUpdatableModel::initialize(initialData["map_extra_infos"]["recent_attacks"]);
}

void MapExtraInfoModel::update(Json record) {
    store(record);
    _updateSignal.dispatch();
}

void MapExtraInfoModel::removeEntriesByReportIds(const std::vector<int>& reportIds) {
    std::erase_if(_data, [&](const auto& entry) {
        return std::ranges::count(reportIds, static_cast<MapExtraInfo&>(*entry.second).reportId) > 0;
    });
    // Raised even if no entry matched.
    _updateSignal.dispatch();
}

std::map<int, Ref<IMapIconData>> MapExtraInfoModel::getCurrentTownStates(int currentTimeInSec,
                                                                         const MapSettingsData& mapSettings) const {
    // A town gets one icon: with two running attacks, the later one in the records' order replaces
    // the other.
    return iconsByTown(records(), currentTimeInSec, mapSettings);
}

}  // namespace korvadia
