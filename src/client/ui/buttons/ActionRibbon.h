#pragma once

#include "ui/Kit.h"

namespace korvadia {

// The main button of a dark screen, on a ribbon from edge to edge.
class ActionRibbon : public LayoutGroup {
public:
    explicit ActionRibbon(std::string label = {});

    DisplayObject* const banderole;
    KorvaButton* const button;
};

}  // namespace korvadia
