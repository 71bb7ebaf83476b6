#pragma once

#include "stage/Tween.h"
#include "ui/Kit.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class AnimatedFlameShell;

// "Congratulations!" over what the player has won, in the glow of a bowl of fire on a ribbon. A subclass shows the
// icon, and adds to `_parts` what stands below.
class RewardScreen : public BaseSingleScreen {
protected:
    explicit RewardScreen(bool showTopGradient = false);

    void initializeComponents() override;
    void cleanup() override;

    // The icon and its glow are hidden at first.
    LayoutGroup* _centerIcon = nullptr;
    DisplayObject* _centerIconGlow = nullptr;
    Label* _ribbonText = nullptr;
    LayoutGroup* _parts = nullptr;  // a column

private:
    AnimatedFlameShell* _flame = nullptr;
};

}  // namespace korvadia
