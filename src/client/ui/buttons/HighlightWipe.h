#pragma once

#include "controls/Control.h"

namespace korvadia {

// A light that crosses a button's face every few seconds, while the button is on the stage.
class HighlightWipe : public Control {
public:
    HighlightWipe() { set_touchable(false); }

protected:
    using Control::draw;
    void draw(Painter& painter) override;
    void onEnterStage() override;
    void onLeaveStage() override;

private:
    double get_progress() const { return _progress; }
    void set_progress(double progress);

    double _progress = 0;  // at 0 and at 1 the light is beside the face
};

}  // namespace korvadia
