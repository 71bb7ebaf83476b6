#pragma once

#include <map>
#include <string>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

// Smoke or fire that the map shows over a town for a time.
struct IMapIconData : Counted {
    void parseData(Json raw) {
        infoKey = raw["id"].integer();
        iconType = raw["type"].text();
        targetTownId = raw["target_town_id"].integer();
        startedAtInSec = raw["started_at"].integer();
        finishedAtInSec = raw["finished_at"].integer();
    }

    int infoKey = 0;
    std::string iconType;
    int targetTownId = 0;
    int startedAtInSec = 0;
    int finishedAtInSec = 0;
};

// The records that have not ended, and that the player wants to see on the map.
std::map<int, Ref<IMapIconData>> iconsByTown(auto&& records, int currentTimeInSec, const auto& settings) {
    std::map<int, Ref<IMapIconData>> icons;
    for (IMapIconData& icon : records)
        if (icon.finishedAtInSec > currentTimeInSec && settings.isShowingType(icon.iconType))
            icons[icon.targetTownId] = &icon;
    return icons;
}

}  // namespace korvadia
