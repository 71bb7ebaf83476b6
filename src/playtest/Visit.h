#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "playtest/PracticeGame.h"

namespace korvadia {

// Tells how to reach a screen, if its row isn't enough for that. The build calls every function in visits/ that is
// named and written like this:
//     void visitReports(Visits& visits) {
//         visits.push_back({.name = "ReportScreen", .world = "war", .go = [](PracticeGame& game) { … }});
//     }
struct Visit {
    // the name of the row's view; with a dot it is a further look at that view: "ReportListScreen.empty"
    std::string name;
    std::string world;                      // the world to play; empty: each of the tour's worlds
    std::string changes;                    // changes to that world
    std::function<void(PracticeGame&)> go;  // opens the screen; empty: the row's own way
    std::string way;                        // or a script that leads there by taps
    std::string then;                       // a script to run when the screen is open
    std::string back;                       // a script that leads back to town or map, if the back key doesn't
};

// Thrown when a visit can't find what it needs in the world. It fails the script, but isn't an error of the game.
struct Miss : std::runtime_error {
    using runtime_error::runtime_error;
};

using Visits = std::vector<Visit>;
Visits allVisits();  // the build writes this function

}  // namespace korvadia
