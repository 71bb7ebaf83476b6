#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

// Spans the whole window, so that its children can be anchored at the window's edges. The stage lies in the window's
// middle, at the top. The group's parent must stand at the stage's origin.
class WindowGroup : public LayoutGroup {
public:
    WindowGroup();

protected:
    void onEnterStage() override;

private:
    void fit();
};

// The HUD over town and map. Town and map add their own buttons to it: `Inject<ControlLayer>`.
class ControlLayer : public WindowGroup {};

}  // namespace korvadia
