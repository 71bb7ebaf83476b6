#pragma once

namespace korvadia {

struct TownVo;

// Comparisons for the list of towns. Names are sorted as people do it; by points or population, the greatest comes
// first. A negative result means that `a` comes before `b`.
struct TownVoComparator {
    static int compareTownsByName(const TownVo& a, const TownVo& b);
    static int comparePointsThenName(const TownVo& a, const TownVo& b);
    static int comparePopulationThenName(const TownVo& a, const TownVo& b);
};

}  // namespace korvadia
