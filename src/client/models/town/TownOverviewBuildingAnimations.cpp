/*
 * Works out from the fields, which have to be filled in beforehand, whether a building's picture
 * moves. Production buildings follow the stocks, while others follow orders, favor or
 * celebrations; a type that isAnimated doesn't name stands still.
 */
#include "models/town/TownOverviewBuildingAnimations.h"

#include "models/buildings/DataBuildings.h"

namespace korvadia {

bool TownOverviewBuildingAnimations::isAnimated(std::string_view type) const {
    using Id = DataBuildings;
    // Work stops at a full storage: with room for 1000, a stock of 999 is animated and one of 1000
    // isn't.
    if (type == Id::LUMBER) return town && town->resources->get_wood() < town->storage;
    if (type == Id::STONER) return town && town->resources->get_stone() < town->storage;
    if (type == Id::IRONER) return town && town->resources->get_iron() < town->storage;
    if (type == Id::FARM) return !isUnderConstruction(type);
    if (type == Id::DOCKS) return true;  // the animation is in the bay, and always runs
    if (type == Id::MAIN) return !buildingOrders.empty();
    if (type == Id::BARRACKS) return areGroundUnitOrdersRunning;
    if (type == Id::ACADEMY) return areResearchOrdersRunning;
    if (type == Id::TEMPLE) return god && !god->isEmpty() && !god->hasMaxFavorReached();
    if (type == Id::PLACE) return isCelebrating(Celebration::PARTY);
    if (type == Id::PLACE_BLESSING) return isBlessedTown;
    if (type == Id::THEATER) return isCelebrating(Celebration::THEATER);
    return false;
}

bool TownOverviewBuildingAnimations::isUnderConstruction(std::string_view buildingType) const {
    return std::ranges::any_of(buildingOrders, [&](auto& order) { return order->itemType == buildingType; });
}

Ref<Celebration> TownOverviewBuildingAnimations::getCelebration(std::string_view celebrationType) const {
    for (const auto& celebration : celebrations)
        if (celebration->celebrationType == celebrationType) return celebration;
    return nullptr;
}

bool TownOverviewBuildingAnimations::isCelebrating(std::string_view celebrationType) const {
    const auto celebration = getCelebration(celebrationType);
    // completedAtUTC is compared in seconds, so the milliseconds are divided by 1000. Until a time
    // is set it is NaN, which makes the comparison false, and no celebration counts as running.
    return celebration && celebration->completedAtUTC > currentServerTimeMillis / 1000;
}

}  // namespace korvadia
