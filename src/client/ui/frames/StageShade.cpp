#include "ui/frames/StageShade.h"

#include "stage/Stage.h"

namespace korvadia {

StageShade::StageShade(double alpha) : Quad(1, 1, 0x000000) {
    set_alpha(alpha);
    fit();
    Stage::current().resized.add(this, &StageShade::fit);
}

void StageShade::fit() { resize(Stage::current().get_stageWidth(), Stage::current().get_stageHeight()); }

}  // namespace korvadia
