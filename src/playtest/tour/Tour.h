#pragma once

#include <iosfwd>
#include <map>

#include "playtest/Places.h"

namespace korvadia {

// Opens every place on one device, checks and saves its pictures, and goes back. What is held may not go on growing
// from round to round.
struct Tour {
    static inline const std::vector<std::string> WORLDS{"empire", "classic"};

    // What is seen in one game. A logout would hide what the others leave behind, so those with a way back of their
    // own are seen apart.
    struct Route {
        std::string world, changes;
        bool hasOwnWayBack;
        auto operator<=>(const Route&) const = default;
    };
    std::map<Route, std::vector<Place>> routes() const;
    bool run(std::ostream& out) const;  // false: it has told what is wrong

    PracticeGameSettings device;
    std::string folder;
    std::string only;                          // what the names contain
    std::vector<std::string> worlds = WORLDS;  // where a place is seen that names none
    int part = 0, parts = 1;                   // for those that run side by side
};

}  // namespace korvadia
