#pragma once

#include "ui/frames/WindowGroup.h"

namespace korvadia {

// Dims the parts of a wide window left and right of the stage, and draws the stage's edges.
class WindowSides : public WindowGroup {
public:
    WindowSides();

protected:
    void draw() override;

private:
    LayoutGroup* addSide();

    LayoutGroup *_left, *_right;
};

}  // namespace korvadia
