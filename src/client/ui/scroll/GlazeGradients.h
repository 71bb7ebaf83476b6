#pragma once

#include "ui/Kit.h"
#include "ui/scroll/ScrollerGradients.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

// For a holder's dark paper, on which the usual brown would shine.
class GlazeGradients : public SimpleScrollerGradients {
public:
    GlazeGradients() : SimpleScrollerGradients(scaled(32), 0.75, TextFormatPool::SHADE) {}
};

}  // namespace korvadia
