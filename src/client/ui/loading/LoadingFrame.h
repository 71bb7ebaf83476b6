#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class AnimatedFlameShell;
class ProgressBarWithText;

// The lower part of the loading screen: the emblem with its fire, a tip and the progress.
class LoadingFrame : public LayoutGroup {
public:
    LoadingFrame();

    void updateLoadingBar(double value);
    void dispose() override;

protected:
    void initialize() override;

private:
    ProgressBarWithText* _loadingBar = nullptr;
    AnimatedFlameShell* _flameShell = nullptr;
};

}  // namespace korvadia
