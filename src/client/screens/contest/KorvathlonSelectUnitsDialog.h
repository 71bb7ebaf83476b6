#pragma once

#include "messages/DialogData.h"

namespace korvadia {

// Lets the player choose units of the active town for the training. `unitType` and `amount` hold the choice when the
// callback runs.
struct KorvathlonSelectUnitsDialogData : DialogData {
    KorvathlonSelectUnitsDialogData();
    Ref<LayoutableDialog> createDialog() const override;

    std::string unitType;
    int amount = 0;
};

}  // namespace korvadia
