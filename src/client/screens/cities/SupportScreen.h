#pragma once

#include "screens/cities/UnitSelectionScreen.h"

namespace korvadia {

class SupportScreen : public UnitSelectionScreen {
public:
    static constexpr EventId<JsonValue> SUPPORT_LAUNCHED{"supportLaunched"};  // bubbles, with the request

private:
    void initializeComponents() override;
    void onBottomButtonTriggered() override;
};

}  // namespace korvadia
