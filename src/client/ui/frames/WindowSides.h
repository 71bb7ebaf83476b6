#pragma once

#include "ui/frames/WindowGroup.h"

namespace korvadia {

// Dims what a wide window shows left and right of the stage, and gives the stage an edge there.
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
