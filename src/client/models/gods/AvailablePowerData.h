#pragma once

#include <map>
#include <vector>

#include "models/gods/God.h"
#include "models/gods/Power.h"

namespace korvadia {

class GodsModel;

// The powers that the player can cast on a town, and what they would cost now.
struct AvailablePowerData : Counted {
    struct FuryCost {
        int cost = 0, percentage = 0;
    };

    void parseData(Json raw, const GodsModel& gods);  // leaves out powers that this world doesn't have
    void useOnlyPowersForOtherTowns();
    int get_availablePowerAmount() const { return static_cast<int>(powers.size()); }
    Ref<Power> getPower(std::string_view powerType) const;  // null if it can't be cast

    int targetCityId = 0;
    std::vector<Ref<Power>> powers;               // sorted by their `sortIndex`
    std::map<std::string, FuryCost> furyDataMap;  // only for powers that cost fury
    Favors favorMap;
};

struct CastPowerDataVo {
    int targetCityId = 0;
    std::string powerType;
};

}  // namespace korvadia
