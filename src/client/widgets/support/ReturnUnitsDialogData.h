#pragma once

#include "messages/DialogData.h"
#include "models/units/UnitsCollection.h"

namespace korvadia {

// Lets the player choose who of a group goes home.
struct ReturnUnitsDialogData : DialogData {
    explicit ReturnUnitsDialogData(Ref<SupportUnitsCollection> unitsCollection, bool isTemple = false)
        : unitsCollection(std::move(unitsCollection)), isTemple(isTemple) {}

    Ref<LayoutableDialog> createDialog() const override;

    Ref<SupportUnitsCollection> unitsCollection;  // the `count` of its units is the choice
    bool isTemple;
};

}  // namespace korvadia
