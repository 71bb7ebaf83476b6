#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

// A paper with something worth knowing, another one each time.
class GameTipWithBackground : public LayoutGroup {
public:
    GameTipWithBackground();

protected:
    void initialize() override;
};

}  // namespace korvadia
