#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

// A paper with a tip for the game, which the clock chooses.
class GameTipWithBackground : public LayoutGroup {
public:
    GameTipWithBackground();

protected:
    void initialize() override;
};

}  // namespace korvadia
