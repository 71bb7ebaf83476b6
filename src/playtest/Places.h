#pragma once

#include "foundation/ScreenTable.h"
#include "playtest/Sight.h"
#include "playtest/Visit.h"

namespace korvadia {

// A screen that can be opened: its row and its visit in one.
struct Place : Visit {
    std::string view;  // the name of its class

    bool isIn(const PracticeGameSettings& settings) const;  // this is its world
};

std::string plainNameOf(const std::type_info& view);  // also of a class that is local to its file

// Of the game that runs: one for each row and each further visit. Rows that share a view are told apart by their ids:
// "Placeholder.agora".
std::vector<Place> allPlaces();
std::vector<Place> placesIn(PracticeGame& game);  // those of its world
Place placeNamed(const std::string& name);

// The views in sight that have a row, each with its first.
std::vector<std::pair<const ScreenRow*, DisplayObject*>> screensIn(const Sight& sight);

}  // namespace korvadia
