#pragma once

#include "models/units/UnitsCollection.h"
#include "ui/Kit.h"

namespace korvadia {

// A group of troops that stands in a town or a temple. Guests can be sent home.
class DefendingUnits : public LayoutGroup {
public:
    static constexpr EventId<Ref<SupportUnitsCollection>> SEND_BACK_UNITS{"sendBackUnits"};  // bubbles

    explicit DefendingUnits(const Ref<SupportUnitsCollection>& group);
};

}  // namespace korvadia
