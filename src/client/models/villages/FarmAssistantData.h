#pragma once

#include "core/JsonValue.h"
#include "models/cities/CityInfoVo.h"
#include "models/map/BaseTileElement.h"
#include "models/villages/DataFarmtowns.h"
#include "models/villages/FarmTownVo.h"

namespace korvadia {

struct FarmAssistantUpdateDataVo;

// What the captain tells of the player's towns and their villages, and what he is to claim there.

struct FarmAssistantCityInfoVo : CityInfoVo {
    bool selected = false;    // it claims together with those of other islands
    bool selectable = false;  // a village of its island is ready
    bool isMultiSelection = false;
};

struct FarmAssistantIslandHeaderDataVo : Counted {
    int id = 0;
    int conqueredFarmtowns = 0, lootableFarmtowns = 0;
    int allFarmtowns = 0;  // set by whoever shows them
};

// The player's towns on an island. Where a village is ready, the first is chosen.
struct FarmAssistantIslandData : Counted {
    static constexpr int FARMTOWN_COUNT_ON_ISLAND_REGULAR = 8, FARMTOWN_COUNT_ON_ISLAND_BATTLEPOINT_VILLAGES = 6;
    static constexpr int NONE = -1;
    static constexpr const char* CITIES_SCREEN = "PREMIUM_FARMASSISTANT_BASE_SCREEN";  // lists them, in two holders

    static Ref<FarmAssistantIslandData> parse(Json raw);
    void select(int townId);  // in place of the one before; NONE: no town

    Ref<FarmAssistantIslandHeaderDataVo> header = make<FarmAssistantIslandHeaderDataVo>();
    std::vector<Ref<FarmAssistantCityInfoVo>> children;
    int selectedCity = NONE;
};
using FarmAssistantIslands = std::vector<Ref<FarmAssistantIslandData>>;

// The towns that are to claim together, as the data of a navigation.
struct FarmAssistantSelectionVo : Counted {
    explicit FarmAssistantSelectionVo(const FarmAssistantIslands& islands);

    std::vector<Ref<FarmAssistantCityInfoVo>> cities;  // one of an island
};

// The villages on the island of one town. Those that are ready are ticked.
struct FarmAssistantFarmTownsDataVo : Counted {
    static Ref<FarmAssistantFarmTownsDataVo> parse(Json raw, double serverTimeMs);
    void take(const FarmAssistantUpdateDataVo& update);
    void keepChoices(const FarmAssistantFarmTownsDataVo& before);  // of the player, until a claim

    bool hasBootyResearched = false, hasDiplomacyResearched = false;
    bool isForcedLoyaltyActive = false;
    int resourceCap = 0;
    std::vector<Ref<FarmTownVo>> farmTowns;  // those in revolt first, then the player's
    int townId = 0;

    // Set by whoever shows them.
    Ref<CityInfoVo> city;
    DataFarmtowns::Options claimData;
    bool hasMoods = false;     // they are classic villages
    bool isElsewhere = false;  // the active town is another
};

struct FarmAssistantClaimDataVo : Counted {
    static constexpr std::string_view DEMAND = "normal", LOOT = "double";

    std::string claimType{DEMAND};
    // For one town.
    int claimingCityId = 0;
    std::vector<int> farmTownIds;
    int timeOption = 0;
    std::vector<Ref<BaseTileElement>> claimInfo;  // the villages as the map knows them
    // For several, each on an island of its own.
    std::vector<int> towns;
    int timeOptionBase = 0, timeOptionBooty = 0;  // the second where booty is researched
};

// What a claim has changed. Villages that it has passed over are missing.
struct FarmAssistantUpdateDataVo : Counted {
    static Ref<FarmAssistantUpdateDataVo> parse(Json raw, double serverTimeMs);

    Ref<ResourcesVo> updatedCityResources;
    std::vector<Ref<FarmTownVo>> farmTownsToUpdate;
};

// What the villages of a town would bring now.
struct FarmAssistantFarmtownResourcesVO : Counted {
    int getAmount() const;  // of each resource, for whichever of the chosen times the town may use

    int town_id = 0;
    JsonValue loads_data;             // by the option: its "time" and "resources"
    std::vector<int> selected_times;  // without booty, with booty
    Ref<FarmAssistantCityInfoVo> city_info;
};

class FarmAssistantFarmtownResourcesUpdateSignal
    : public Signal<const std::vector<Ref<FarmAssistantFarmtownResourcesVO>>&> {};

}  // namespace korvadia
