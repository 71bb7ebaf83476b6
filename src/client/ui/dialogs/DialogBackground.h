#pragma once

#include "controls/Control.h"

namespace korvadia {

// A paper panel with ornaments above and below.
class DialogBackground : public Control {
protected:
    void initialize() override;
    void draw() override;

private:
    DisplayObject *_background = nullptr, *_backgroundFrame = nullptr;
    DisplayObject *_ornamentTop = nullptr, *_ornamentBottom = nullptr;
};

}  // namespace korvadia
