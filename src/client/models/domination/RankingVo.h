#pragma once

#include <string>

#include "core/Ref.h"

namespace korvadia {

// An alliance in the ranking of an end game. The ranking for Olympus counts temples in place of cities, and seconds in
// place of per cent.
struct RankingVo : Counted {
    bool isSameAs(const RankingVo& other) const {
        return allianceId ? allianceId == other.allianceId : rank == other.rank;
    }

    int rank = 0;
    int allianceId = 0;
    std::string allianceName;
    std::string allianceLink;
    int validCitiesAmount = 0;
    double dominationPercentage = 0;
    bool isInLastStand = false;
    bool isOddRow = false;
    bool isInvalidAlliance = false;
    double creationTimestampInSec = 0;
};

}  // namespace korvadia
