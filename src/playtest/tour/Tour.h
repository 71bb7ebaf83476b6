#pragma once

#include <iosfwd>
#include <map>

#include "playtest/Places.h"

namespace korvadia {

// Opens every place on one device, checks and saves its pictures, and goes back. It also checks for leaks: the number
// of views, timers and so on must not grow from round to round.
struct Tour {
    static inline const std::vector<std::string> WORLDS{"empire", "classic"};

    // The places that are visited in one game. Places that need a way back of their own get a separate game, as a
    // logout would hide what other places leave behind.
    struct Route {
        std::string world, changes;
        bool hasOwnWayBack;
        auto operator<=>(const Route&) const = default;
    };
    std::map<Route, std::vector<Place>> routes() const;
    bool run(std::ostream& out) const;  // false: something was wrong, and `out` says what

    PracticeGameSettings device;
    std::string folder;
    std::string only;                          // visits only places whose names contain this
    std::vector<std::string> worlds = WORLDS;  // where a place is visited that names no world
    int part = 0, parts = 1;                   // for tours that run side by side: which part this is, and of how many
};

}  // namespace korvadia
