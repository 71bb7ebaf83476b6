#pragma once

#include <optional>

#include "core/JsonValue.h"
#include "models/cities/CityInfoVo.h"
#include "models/map/BaseTileElement.h"
#include "models/villages/DataFarmtowns.h"
#include "models/villages/FarmTownVo.h"

namespace korvadia {

struct FarmAssistantUpdateDataVo;

// The captain's data about the player's towns and their villages, and the claims that he is to make there.

struct FarmAssistantCityInfoVo : CityInfoVo {
    bool selected = false;    // the town claims together with selected towns of other islands
    bool selectable = false;  // a village on the town's island is ready
    bool isMultiSelection = false;
};

struct FarmAssistantIslandHeaderDataVo : Counted {
    int id = 0;
    int conqueredFarmtowns = 0, lootableFarmtowns = 0;
    int allFarmtowns = 0;  // set by the screen
};

// The player's towns on an island. If a village there is ready, the first town is selected.
struct FarmAssistantIslandData : Counted {
    static constexpr int FARMTOWN_COUNT_ON_ISLAND_REGULAR = 8, FARMTOWN_COUNT_ON_ISLAND_BATTLEPOINT_VILLAGES = 6;
    static constexpr int NONE = -1;
    // the screen that lists these towns; two screens with tabs contain it
    static constexpr const char* CITIES_SCREEN = "PREMIUM_FARMASSISTANT_BASE_SCREEN";

    static Ref<FarmAssistantIslandData> parse(Json raw);
    void select(int townId);  // selects this town only; NONE: no town
    // On the same island the player keeps what he has selected. While its villages rest, no town is selected.
    void keepChoice(const FarmAssistantIslandData& before);

    Ref<FarmAssistantIslandHeaderDataVo> header = make<FarmAssistantIslandHeaderDataVo>();
    std::vector<Ref<FarmAssistantCityInfoVo>> children;
    std::optional<int> selectedCity;  // what was selected last, if the villages have been ready since the first look
};
using FarmAssistantIslands = std::vector<Ref<FarmAssistantIslandData>>;

// The towns that are to claim together, as the data for a navigation.
struct FarmAssistantSelectionVo : Counted {
    explicit FarmAssistantSelectionVo(const FarmAssistantIslands& islands);

    std::vector<Ref<FarmAssistantCityInfoVo>> cities;  // one town of each island
};

// The villages on the island of one town. Villages that are ready are selected.
struct FarmAssistantFarmTownsDataVo : Counted {
    static Ref<FarmAssistantFarmTownsDataVo> parse(Json raw, double serverTimeMs);
    void take(const FarmAssistantUpdateDataVo& update);
    // keeps what the player has selected, until he claims
    void keepChoices(const FarmAssistantFarmTownsDataVo& before);

    bool hasBootyResearched = false, hasDiplomacyResearched = false;
    bool isForcedLoyaltyActive = false;
    int resourceCap = 0;
    std::vector<Ref<FarmTownVo>> farmTowns;  // villages in revolt come first, then the player's other villages
    int townId = 0;

    // The screen sets the following.
    Ref<CityInfoVo> city;
    DataFarmtowns::Options claimData;
    double hymnPercent = 0;    // what a hymn to Aphrodite adds, unless the options already contain it
    bool hasMoods = false;     // classic villages have moods
    bool isElsewhere = false;  // another town is active
};

struct FarmAssistantClaimDataVo : Counted {
    static constexpr std::string_view DEMAND = "normal", LOOT = "double";

    std::string claimType{DEMAND};
    // For a claim by one town:
    int claimingCityId = 0;
    std::vector<int> farmTownIds;
    int timeOption = 0;
    int goods = 0;                                // what the claim will bring of each resource
    std::vector<Ref<BaseTileElement>> claimInfo;  // the villages' elements on the map
    // For a claim by several towns, each on another island:
    std::vector<int> towns;
    int timeOptionBase = 0, timeOptionBooty = 0;  // the second is for towns that have researched booty
};

// What a claim has changed. Villages from which nothing was claimed are missing.
struct FarmAssistantUpdateDataVo : Counted {
    static Ref<FarmAssistantUpdateDataVo> parse(Json raw, double serverTimeMs);

    Ref<ResourcesVo> updatedCityResources;
    std::vector<Ref<FarmTownVo>> farmTownsToUpdate;
};

// What a claim from the villages of a town would bring now.
struct FarmAssistantFarmtownResourcesVO : Counted {
    int getAmount() const;  // of each resource, for the selected time that the town can use

    int town_id = 0;
    JsonValue loads_data;             // by option: its "time" and "resources"
    std::vector<int> selected_times;  // the selected times for towns without and with booty
    Ref<FarmAssistantCityInfoVo> city_info;
};

class FarmAssistantFarmtownResourcesUpdateSignal
    : public Signal<const std::vector<Ref<FarmAssistantFarmtownResourcesVO>>&> {};

}  // namespace korvadia
