#pragma once

#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// The placeholder for a holder's screen that has no row.
class NotBuildYet : public BaseSingleScreen {};

// The placeholder for a holder that has no row.
class NotBuildYetHolder : public BaseScreenHolder {
protected:
    void preinitialize() override;
};

}  // namespace korvadia
