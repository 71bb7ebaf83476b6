#pragma once

#include "widgets/units/UnitGrid.h"

namespace korvadia {

// Units to look at, on paper.
class UnitContainer : public UnitGrid {
public:
    UnitContainer();

    void updateData(const std::optional<Units>& units);  // empty: the player can't see the units
};

}  // namespace korvadia
