#pragma once

#include "widgets/events/TownFigure.h"

namespace korvadia {

// The mermaid who waves from the water.
class MermaidMapAnimationUi : public TownFigure {
public:
    MermaidMapAnimationUi() { set_name("mermaid"); }

protected:
    void appear() override { showClip("mermaid_", 12, 1); }
};

}  // namespace korvadia
