/*
 * Keeps a black quad stretched over the window area, and a list of the stages on which shades that
 * still everything lie. The list changes before tellMoved turns the page and raises MOVED, so a
 * listener that asks liesOver gets the new answer.
 */
#include "ui/frames/StageShade.h"

#include <algorithm>
#include <vector>

#include "controls/TextInput.h"
#include "stage/Stage.h"

namespace korvadia {

static std::vector<const Stage*> shadedStages;  // once for each shade

bool StageShade::liesOver(const Stage& stage) { return std::ranges::count(shadedStages, &stage) > 0; }

StageShade::StageShade(double alpha, bool stillsAll) : Quad(1, 1, 0x000000), _stillsAll(stillsAll) {
    set_alpha(alpha);
    set_includeInLayout(false);
    fit();
    Stage::current().resized.add(this, &StageShade::fit);
}

void StageShade::onEnterStage() {
    Quad::onEnterStage();
    if (_stillsAll) shadedStages.push_back(get_stage());
    tellMoved();
    if (auto* const field = TextInput::get_focused()) field->clearFocus();  // the shade covers the field
}

void StageShade::onLeaveStage() {
    // Removes one entry, so a second shade on this stage still counts. It must run before the base
    // call, while get_stage still gives the stage entered.
    if (_stillsAll) shadedStages.erase(std::ranges::find(shadedStages, get_stage()));
    tellMoved();
    Quad::onLeaveStage();
}

void StageShade::tellMoved() {
    get_stage()->pageTurned();
    get_stage()->raise(MOVED);
}

void StageShade::fit() {
    const Rect area = Stage::current().get_windowArea();
    place(area.x, area.y);
    resize(area.width, area.height);
}

}  // namespace korvadia
