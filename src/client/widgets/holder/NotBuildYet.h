#pragma once

#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// Stands in a holder for a screen that has no row.
class NotBuildYet : public BaseSingleScreen {};

// Stands for a holder that has none.
class NotBuildYetHolder : public BaseScreenHolder {
protected:
    void preinitialize() override;
};

}  // namespace korvadia
