/*
 * Holds one flag for the whole program, false at first.
 */
#pragma once

namespace korvadia {

struct DataBuildings {
    static inline bool isHeroWorld = false;
};

}  // namespace korvadia
