/*
 * Declares the unit selection for support, whose launch is announced by an event that carries the
 * chosen units.
 */
#pragma once

#include "models/cities/MovementModels.h"
#include "screens/cities/UnitSelectionScreen.h"

namespace korvadia {

class SupportScreen : public UnitSelectionScreen {
public:
    static constexpr EventId<SendUnitsVo> SUPPORT_LAUNCHED{"supportLaunched"};  // bubbles

private:
    void initializeComponents() override;
    void onBottomButtonTriggered() override;
};

}  // namespace korvadia
