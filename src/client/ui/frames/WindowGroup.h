#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

// Spans the whole window, so that what is anchored in it hangs on the window's edges. The stage lies in its middle, at
// the top. Its parent stands at the stage's origin.
class WindowGroup : public LayoutGroup {
public:
    WindowGroup();

protected:
    void onEnterStage() override;

private:
    void fit();
};

// The HUD over town and map. Those two add their own buttons to it: `Inject<ControlLayer>`.
class ControlLayer : public WindowGroup {};

}  // namespace korvadia
