#pragma once

#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// The window of a classic village that the player holds. Its tabs find the village in the navigation's
// `TargetElementVO`.
class FarmTownsHolder : public BaseScreenHolder {
public:
    bool hasCaptain = false;  // set it before the window is shown

protected:
    void preinitialize() override;
    void initialize() override;
};

}  // namespace korvadia
