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
    DataBuildings::initialData = JsonValue(initialData["data_buildings"]);
    DataResearches::setWorld(initialData);
    DataUnits::setWorld(initialData);
    if (initialData["feature_flags"]["wonders_active"].flag())
        DataWonders::initialData = JsonValue(initialData["data_wonders"]);
}

void StaticGameData::reset() {
    DataBuildings::reset();
    DataResearches::reset();
    DataUnits::reset();
    DataWonders::reset();
}

}  // namespace korvadia
