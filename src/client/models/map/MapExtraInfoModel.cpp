#include "models/map/MapExtraInfoModel.h"

#include <algorithm>

#include "models/player/DeviceSettingsData.h"

namespace korvadia {

Ref<MapExtraInfo> MapExtraInfo::parse(Json raw) {
    auto attack = make<MapExtraInfo>();
    attack->iconType = raw["type"].text();
    attack->reportId = raw["report_id"].integer();
    attack->targetTownId = raw["target_town_id"].integer();
    attack->startedAtInSec = raw["started_at"].integer();
    attack->finishedAtInSec = raw["finished_at"].integer();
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
    _updateSignal.dispatch();
}

MapIcons MapExtraInfoModel::getCurrentTownStates(int currentTimeInSec, const MapSettingsData& mapSettings) const {
    MapIcons icons;
    for (MapExtraInfo& attack : records())
        if (attack.finishedAtInSec > currentTimeInSec && mapSettings.isShowingType(attack.iconType))
            icons[attack.targetTownId] = &attack;
    return icons;
}

}  // namespace korvadia
