#pragma once

#include "ui/dialogs/FlexibleDialog.h"

namespace korvadia {

class FormCheck;

// A question before gold is spent, with a check box that stops such questions for good.
class PremiumDialog : public FlexibleDialog {
protected:
    void addComponents() override;

private:
    void onChange();

    FormCheck* _checkbox = nullptr;
};

}  // namespace korvadia
