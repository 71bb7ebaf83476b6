#pragma once

#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// All that a classic village of the player has to offer. Its tabs take the village from the navigation's
// `TargetElementVO`.
class FarmTownsHolder : public BaseScreenHolder {
public:
    bool hasCaptain = false;  // before it is shown

protected:
    void preinitialize() override;
    void initialize() override;
};

}  // namespace korvadia
