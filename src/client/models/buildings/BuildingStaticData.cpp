/*
 * Counts the ascending stage levels reached: with {1, 8, 16}, level 9 gives stage 2.
 */
#include "models/buildings/BuildingStaticData.h"

namespace korvadia {

int BuildingStaticData::getImageStage(int level) const {
    int stage = 0;
    for (const int first : dataHolderImageLevels) {
        if (first > level) break;
        ++stage;
    }
    return stage;
}

}  // namespace korvadia
