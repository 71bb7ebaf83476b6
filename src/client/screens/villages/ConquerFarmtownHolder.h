#pragma once

#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// A village that is not the player's, or no longer does as he says.
class ConquerFarmtownHolder : public BaseScreenHolder {
protected:
    void preinitialize() override;
    void initialize() override;
};

}  // namespace korvadia
