#pragma once

#include "messages/DialogData.h"
#include "models/units/Units.h"

namespace korvadia {

// Tells the strengths of a bandits' unit, and which unit fights it best.
struct CounterInfoDialogData : DialogData {
    explicit CounterInfoDialogData(std::string_view defenderId);
    Ref<LayoutableDialog> createDialog() const override;

    static std::string_view getCounterUnitId(std::string_view defenderId);  // empty: no such unit is known

    Ref<UnitGroundVO> defender;
};

}  // namespace korvadia
