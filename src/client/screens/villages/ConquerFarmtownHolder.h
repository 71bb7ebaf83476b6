#pragma once

#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// The window of a village that the player hasn't conquered, or that revolts.
class ConquerFarmtownHolder : public BaseScreenHolder {
protected:
    void preinitialize() override;
    void initialize() override;
};

}  // namespace korvadia
