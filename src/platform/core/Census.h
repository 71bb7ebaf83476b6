#pragma once

namespace korvadia {

// How many of them exist at the moment: a number that only grows is a leak.
struct Census {
    static inline int views = 0, mediators = 0, listeners = 0;
};

}  // namespace korvadia
