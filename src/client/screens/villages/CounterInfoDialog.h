#pragma once

#include "messages/DialogData.h"
#include "models/units/Units.h"

namespace korvadia {

// Tells what a unit of the bandits is good at, and what fights it best.
struct CounterInfoDialogData : DialogData {
    explicit CounterInfoDialogData(std::string_view defenderId);
    Ref<LayoutableDialog> createDialog() const override;

    static std::string_view getCounterUnitId(std::string_view defenderId);  // empty: none is known

    Ref<UnitGroundVO> defender;
};

}  // namespace korvadia
