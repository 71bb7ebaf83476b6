#pragma once

#include "ui/dialogs/FlexibleDialog.h"

namespace korvadia {

// Shows amounts of resources, and asks a question about them.
class ResourcesDialog : public FlexibleDialog {
protected:
    void addComponents() override;
};

}  // namespace korvadia
