#pragma once

#include <optional>
#include <vector>

#include "models/map/TownReservationData.h"
#include "models/reports/ReportData.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

// The public data of a town.
struct CityInfoVo : Counted {
    // The town's relation to the player. His own towns count as CONQUERED.
    static constexpr std::string_view CONQUERED = "conquered", ENEMY = "enemy", PARTNER = "partner",
                                      ALLIANCE = "alliance", GHOST = "ghost", UNCONQUERED = "unconquered";

    explicit CityInfoVo(Json data = {}) { parseData(data); }
    void parseData(Json data);
    void parseAttackLogs(Json data);
    void parseReservationData(Json data);

    int townId = 0;
    std::string name;
    int points = 0;
    int absolutePosX = 0, absolutePosY = 0;
    int islandPosX = 0, islandPosY = 0;
    int islandId = 0, oceanId = 0;

    int playerId = 0;
    std::string owner;
    int ownerRank = 0, playerPoints = 0;
    int allianceId = 0;
    std::string allianceName;
    int alliancePoints = 0;

    std::vector<Ref<ReportData>> attackLog;  // the player's own attacks on the town
    std::optional<TownReservationData> reservationData;
    std::string relationshipStatus;
    bool hasAdvisor = false;  // the player has the curator, who keeps the attack log

    Ref<ResourcesVo> resources;  // these two are set only in lists of the player's own towns
    int resourceCap = 0;
};

}  // namespace korvadia
