#pragma once

#include "foundation/Coordinates.h"
#include "models/town/ResourcesVo.h"
#include "models/town/TownUpdateData.h"

namespace korvadia {

// One of the player's own towns.
struct TownVo : Counted {
    static constexpr std::string_view TYPE_FARMTOWN = "game_farm_town";

    void set_data(Json record);  // takes the server's record; the activities stay
    // Which properties set_data() would change.
    TownUpdateData getTownUpdateData(Json record) const;
    static int getPopulationFromData(Json population);
    Ref<TownVo> clone() const;

    bool get_hasFullWoodStorage() const { return resources->get_wood() == storage; }
    bool get_hasFullStoneStorage() const { return resources->get_stone() == storage; }
    bool get_hasFullIronStorage() const { return resources->get_iron() == storage; }
    bool get_hasFullPopulation() const { return resources->population <= 0; }

    int id = 0;
    std::string name;
    int points = 0;
    Ref<ResourcesVo> resources = make<ResourcesVo>();  // `population` is the free population
    Ref<ResourcesVo> productionPerHour = make<ResourcesVo>();
    int storage = 0;                                                       // for each of wood, stone and iron
    double resourcesUpdatedAt = std::numeric_limits<double>::quiet_NaN();  // server time, ms
    bool isBeingConquered = false;
    int islandId = 0, islandX = 0, islandY = 0;
    int seaId = 0;
    Coordinates coords;
    std::string resourceRare, resourcePlenty;
    std::string godType;  // empty if the town worships no god
    int availableTradeCapacity = 0;
    int maximumTradeCapacity = 0;

    // TownModel sets these
    bool buildingsInProgress = false;
    bool infantryInProgress = false;
    bool navyInProgress = false;
    int incomingAttacks = 0;
    int outgoingAttacks = 0;
    bool isIslandQuestAvailable = false;
};

}  // namespace korvadia
