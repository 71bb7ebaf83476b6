#pragma once

#include <map>
#include <vector>

#include "models/gods/God.h"
#include "models/gods/Power.h"

namespace korvadia {

class GodsModel;

// What the player can cast on one town, and what it would cost him now.
struct AvailablePowerData : Counted {
    struct FuryCost {
        int cost = 0, percentage = 0;
    };

    void parseData(Json raw, const GodsModel& gods);  // leaves out the powers that this world does not have
    void useOnlyPowersForOtherTowns();
    int get_availablePowerAmount() const { return static_cast<int>(powers.size()); }
    Ref<Power> getPower(std::string_view powerType) const;  // or none

    int targetCityId = 0;
    std::vector<Ref<Power>> powers;               // by their sort index
    std::map<std::string, FuryCost> furyDataMap;  // of those that cost any
    Favors favorMap;
};

struct CastPowerDataVo {
    int targetCityId = 0;
    std::string powerType;
};

}  // namespace korvadia
