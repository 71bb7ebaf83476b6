#pragma once

#include "messages/DialogData.h"

namespace korvadia {

// Explains the gold exchange. It can only be closed.
struct PremiumExchangeRulesDialogData : DialogData {
    explicit PremiumExchangeRulesDialogData(std::string tradeDuration);
    Ref<LayoutableDialog> createDialog() const override;

    const std::string tradeDuration;
};

}  // namespace korvadia
