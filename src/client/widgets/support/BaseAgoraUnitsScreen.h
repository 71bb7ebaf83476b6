#pragma once

#include "models/units/UnitsCollection.h"
#include "ui/Kit.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

namespace korvadia {

// Groups of troops that stand in a town or a temple. Without any, a text says so.
class BaseAgoraUnitsScreen : public ScrollableOverlayFrameScreen {
public:
    void set_units(const std::vector<Ref<SupportUnitsCollection>>& groups);

protected:
    BaseAgoraUnitsScreen(std::string noUnitText, int designGap);

private:
    Label* _noUnits;
};

}  // namespace korvadia
