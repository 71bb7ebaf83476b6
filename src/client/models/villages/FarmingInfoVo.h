#pragma once

#include <limits>
#include <string>
#include <vector>

#include "models/map/BaseTileElement.h"
#include "models/units/Units.h"

namespace korvadia {

// What the player can claim from his classic village: resources, by demanding or looting, or units.
struct Loot : Counted {
    std::string get_textureId() const { return unit ? unit->textureId : "res_pile"; }
    std::string get_formattedTime() const;  // "1:30:00"

    std::string type;  // LOOT, DEMAND or DEMAND_UNIT of FarmingInfoVo
    int timeInSeconds = 0;
    int resourcesAmount = 0;  // of each resource, or the number of units
    int satisfactionReduction = 0;
    Ref<UnitGroundVO> unit;
};

// A village, and what can be claimed from it in one of the three ways.
struct FarmingInfoVo : Counted {
    static constexpr std::string_view LOOT = "LOOT", DEMAND = "DEMAND", DEMAND_UNIT = "DEMAND_UNIT";

    explicit FarmingInfoVo(std::string_view claimType) : claimType(claimType) {}
    void parseData(Json raw);

    bool get_isLootClaim() const { return claimType == LOOT; }
    bool get_isUnitClaim() const { return claimType == DEMAND_UNIT; }
    std::string get_headerTextureId() const { return get_isLootClaim() ? "pillage" : "demand"; }

    const std::string claimType;
    Ref<BaseTileElement> tileData = make<BaseTileElement>();  // only the id and the place are set
    std::string farmTownName;
    int farmTownId = 0;
    int mood = 0;
    // not a number if the village is ready
    double claimCooldownTimestampInMs = std::numeric_limits<double>::quiet_NaN();
    int lootCap = 0;               // per day
    double lootValue = 0;          // today
    int extensionLevel = 0;        // only set for units
    std::vector<Ref<Loot>> loots;  // the smallest comes first

private:
    Ref<Loot> parseLoot(const std::string& key, Json option, Json satisfactionReduction) const;
};

}  // namespace korvadia
