#pragma once

namespace korvadia {

struct TownVo;

// Orders of the town list: names as people sort them, the greatest first by points and population. Below 0: a comes
// first.
struct TownVoComparator {
    static int compareTownsByName(const TownVo& a, const TownVo& b);
    static int comparePointsThenName(const TownVo& a, const TownVo& b);
    static int comparePopulationThenName(const TownVo& a, const TownVo& b);
};

}  // namespace korvadia
