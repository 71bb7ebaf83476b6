#pragma once

#include "ui/Kit.h"

namespace korvadia {

// Stands in a page whose first load has failed, and has it read again.
class RetryNote : public LayoutGroup {
public:
    explicit RetryNote(const std::string& colour = "YELLOW_TEXT");

    Signal<> retrySignal;
};

}  // namespace korvadia
