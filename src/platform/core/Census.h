#pragma once

namespace korvadia {

// How many there are at the moment, for those who look for leaks.
struct Census {
    static inline int views = 0, mediators = 0, listeners = 0;
};

}  // namespace korvadia
