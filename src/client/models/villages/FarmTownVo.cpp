/*
 * Builds a village from one row of a list, turning resource names into texture ids ("wood" gives
 * "phoenician_wood") and leaving position, selection and goods left at their defaults for the list
 * to fill.
 */
#include "models/villages/FarmTownVo.h"

namespace korvadia {

Ref<FarmTownVo> FarmTownVo::parse(Json raw) {
    auto village = make<FarmTownVo>();
    village->id = raw["id"].integer();
    village->name = raw["name"].text();
    village->level = raw["stage"].integer();
    village->youPayTextureId = "phoenician_" + raw["demand"].text();
    village->youGetTextureId = "phoenician_" + raw["offer"].text();
    village->ratio = raw["ratio"].number();
    village->moodPercentage = raw["mood"].integer();
    village->lootableAtUTC = raw["loot"].integer();
    village->relationIndicator = raw["rel"].integer();
    return village;
}

}  // namespace korvadia
