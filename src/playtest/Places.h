#pragma once

#include "foundation/ScreenTable.h"
#include "playtest/Sight.h"
#include "playtest/Visit.h"

namespace korvadia {

// A screen that can be opened, with what its row and its visit say.
struct Place : Visit {
    std::string view;  // the name of the view's class

    bool isIn(const PracticeGameSettings& settings) const;  // whether the settings name this place's world
};

std::string plainNameOf(const std::type_info& view);  // also for a class that is local to its file

// The places of the running game: one for each row, and one for each further visit. If rows share a view, the names end
// in their ids: "Placeholder.agora".
std::vector<Place> allPlaces();
std::vector<Place> placesIn(PracticeGame& game);  // only the places in this game's world
Place placeNamed(const std::string& name);

// The visible views that have a row, each with the first of its rows.
std::vector<std::pair<const ScreenRow*, DisplayObject*>> screensIn(const Sight& sight);

}  // namespace korvadia
