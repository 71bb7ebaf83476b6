/*
 * Reads a wonder from the server's record and computes how many resources a stage costs.
 */
#include "models/wonders/Wonder.h"

namespace korvadia {

Ref<Wonder> Wonder::parse(Json raw) {
    auto wonder = make<Wonder>();
    wonder->id = raw["id"].integer();
    wonder->type = raw["wonder_type"].text();
    wonder->islandX = raw["island_x"].integer();
    wonder->islandY = raw["island_y"].integer();
    wonder->allianceId = raw["alliance_id"].integer();
    wonder->expansionStage = raw["expansion_stage"].integer();
    wonder->createdAt = raw["created_at"].number();
    wonder->stageStartedAt = raw["stage_started_at"].number();
    wonder->stageCompletedAt = raw["stage_completed_at"].number();
    // The amounts lie in the same record as the other fields, so the whole record is passed on.
    wonder->resources = ResourcesVo::parse(raw);
    return wonder;
}

double Wonder::resourcesForStageAfter(int stage, double worldSpeed) {
    // The power is rounded before it is multiplied: stage 3 gives 4.913, which becomes 5, and so
    // 1,000,000 at world speed 1.
    return roundNearest(std::pow(1.7, stage)) * 200'000 * worldSpeed;
}

}  // namespace korvadia
