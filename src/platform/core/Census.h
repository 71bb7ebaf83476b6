#pragma once

namespace korvadia {

// How many views and mediators exist at the moment, and how many handlers are subscribed. A number that only grows is a
// leak.
struct Census {
    static inline int views = 0, mediators = 0, listeners = 0;
};

}  // namespace korvadia
