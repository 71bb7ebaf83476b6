#pragma once

#include "ui/dialogs/FlexibleDialog.h"

namespace korvadia {

// Says more below its buttons.
class CasualWorldDialog : public FlexibleDialog {
protected:
    void addComponents() override;
};

}  // namespace korvadia
