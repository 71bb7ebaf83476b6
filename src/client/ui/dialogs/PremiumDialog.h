#pragma once

#include "ui/dialogs/FlexibleDialog.h"

namespace korvadia {

class FormCheck;

// Has a box that stops the question for good.
class PremiumDialog : public FlexibleDialog {
protected:
    void addComponents() override;

private:
    void onChange();

    FormCheck* _checkbox = nullptr;
};

}  // namespace korvadia
