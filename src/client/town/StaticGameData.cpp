/*
 * Hands the world's initial data to the four static tables and empties them again when the player
 * logs out of the world. The tables outlive the session, so a new one has to be entered in both
 * initialize and reset.
 */
#include "town/StaticGameData.h"

#include "shell/ResetManager.h"
#include "town/DataBuildings.h"
#include "town/DataResearches.h"
#include "town/DataUnits.h"
#include "town/DataWonders.h"

namespace korvadia {

void StaticGameData::injected(ResetManager& resets) {
    resets.registerForWorldLogoutReset(this, &StaticGameData::reset);
}

void StaticGameData::initialize(Json initialData) {
    DataBuildings::setWorld(initialData);
    DataResearches::setWorld(initialData);
    DataUnits::setWorld(initialData);
    DataWonders::setWorld(initialData);
}

void StaticGameData::reset() {
    DataBuildings::reset();
    DataResearches::reset();
    DataUnits::reset();
    DataWonders::reset();
}

}  // namespace korvadia
