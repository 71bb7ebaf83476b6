#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "playtest/PracticeGame.h"

namespace korvadia {

// How a screen is seen that needs more than its row. The build calls every function in visits/ that is named and
// written like this:
//     void visitReports(Visits& visits) {
//         visits.push_back({.name = "ReportScreen", .world = "war", .go = [](PracticeGame& game) { … }});
//     }
struct Visit {
    std::string name;     // of the row's view. With a dot it is one more look at it: "ReportListScreen.empty"
    std::string world;    // none: each of the tour's own
    std::string changes;  // laid over that world
    std::function<void(PracticeGame&)> go;  // none: the bare way of its row
    std::string way;                        // or lines of a script, where taps lead there
    std::string then;                       // lines of a script, once it is there
    std::string back;                       // lines that lead to town or map, where the back key does not
};

// A visit has not found what it came for. That fails the script, and is no error of the game.
struct Miss : std::runtime_error {
    using runtime_error::runtime_error;
};

using Visits = std::vector<Visit>;
Visits allVisits();  // the build writes this function

}  // namespace korvadia
