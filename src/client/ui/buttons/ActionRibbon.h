#pragma once

#include "ui/Kit.h"

namespace korvadia {

// The one button of a dark screen, on a banderole as wide as the ribbon is made.
class ActionRibbon : public LayoutGroup {
public:
    explicit ActionRibbon(std::string label = {});

    DisplayObject* const banderole;
    KorvaButton* const button;
};

}  // namespace korvadia
