#pragma once

#include "ui/dialogs/FlexibleDialog.h"

namespace korvadia {

// A dialog with a further text below its buttons.
class CasualWorldDialog : public FlexibleDialog {
protected:
    void addComponents() override;
};

}  // namespace korvadia
