#pragma once

#include "ui/Kit.h"
#include "ui/forms/FormCheck.h"

namespace korvadia {

class SelectAllUnitsCheckbox : public FormCheck {
public:
    // Ticked or not, by a tap or by code. Bubbles.
    static constexpr EventId<bool> CHECKBOX_TRIGGERED{
        "com.dravenholt.korvadia.mvcs.view.general.elements.CHECKBOX_TRIGGERED"};

    SelectAllUnitsCheckbox() : FormCheck(_gettext("Select all units"), "") {
        on(CHANGE, this, [this] { bubble(CHECKBOX_TRIGGERED, get_isSelected()); });
    }
};

}  // namespace korvadia
