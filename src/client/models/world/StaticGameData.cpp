/*
 * Passes the initial data on to each static table and clears the same tables on reset. A table
 * that is added to one list belongs in the other as well, or data of the last world could remain.
 */
#include "models/world/StaticGameData.h"

#include "models/academy/DataResearches.h"
#include "models/buildings/DataBuildings.h"
#include "models/gods/DataGods.h"
#include "models/gods/DataPowers.h"
#include "models/units/DataUnits.h"
#include "models/world/DataWonders.h"

namespace korvadia {

void StaticGameData::initialize(Json initialData) {
    DataBuildings::setWorld(initialData);
    DataResearches::setWorld(initialData);
    DataUnits::setWorld(initialData);
    DataPowers::setWorld(initialData);
    DataGods::setWorld(initialData);
    DataWonders::setWorld(initialData);
}

void StaticGameData::reset() {
    DataBuildings::reset();
    DataResearches::reset();
    DataUnits::reset();
    DataPowers::reset();
    DataGods::reset();
    DataWonders::reset();
}

// Kept apart from StaticGameData because the flag comes with a different section of the initial
// data.
void HeroWorldLook::initialize(Json initialData) { DataBuildings::isHeroWorld = initialData["is_hero_world"].flag(); }

}  // namespace korvadia
