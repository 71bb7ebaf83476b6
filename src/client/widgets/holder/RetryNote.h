#pragma once

#include "ui/Kit.h"

namespace korvadia {

// Stands in a page whose first load has failed, and has it read again.
class RetryNote : public LayoutGroup {
public:
    RetryNote();

    Signal<> retrySignal;
};

}  // namespace korvadia
