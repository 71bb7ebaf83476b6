#include "ui/frames/StageShade.h"

#include "controls/TextInput.h"
#include "stage/Stage.h"

namespace korvadia {

StageShade::StageShade(double alpha) : Quad(1, 1, 0x000000) {
    set_alpha(alpha);
    set_includeInLayout(false);
    fit();
    Stage::current().resized.add(this, &StageShade::fit);
}

void StageShade::onEnterStage() {
    Quad::onEnterStage();
    get_stage()->pageTurned();
    if (auto* const field = TextInput::get_focused()) field->clearFocus();  // it can't be seen any longer
}

void StageShade::onLeaveStage() {
    get_stage()->pageTurned();
    Quad::onLeaveStage();
}

void StageShade::fit() {
    const Rect area = Stage::current().get_windowArea();
    place(area.x, area.y);
    resize(area.width, area.height);
}

}  // namespace korvadia
