#include "controls/Density.h"

#include <algorithm>

#include "stage/Stage.h"

namespace korvadia {

double pixelsPerInch() {
    const Stage& stage = Stage::current();
    return std::min(stage.get_stageWidth(), stage.get_stageHeight()) / 2.6;  // as wide as a phone
}

}  // namespace korvadia
