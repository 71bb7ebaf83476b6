#pragma once

#include "ui/dialogs/FlexibleDialogData.h"

namespace korvadia {

// Explains the gold exchange. It can only be closed.
struct PremiumExchangeRulesDialogData : FlexibleDialogData {
    explicit PremiumExchangeRulesDialogData(std::string tradeDuration);
    Ref<LayoutableDialog> createDialog() const override;

    const std::string tradeDuration;
};

}  // namespace korvadia
