/*
 * Builds a hero from a server record; his state is then worked out from the stored times on
 * demand.
 */
#include "models/heroes/PlayerHeroData.h"

namespace korvadia {

Ref<PlayerHeroData> PlayerHeroData::parse(Json raw) {
    auto hero = make<PlayerHeroData>();
    hero->id = raw["id"].integer();
    hero->playerId = raw["player_id"].integer();
    hero->heroType = raw["type"].text();
    hero->_assignmentType = raw["assignment_type"].text();
    hero->experiencePoints = raw["experience_points"].integer();
    hero->level = raw["level"].integer();
    hero->homeTownId = raw["home_town_id"].integer();
    // Kept in seconds, but compared in milliseconds: with 1000 here, he is injured up to and
    // including 1,000,000 ms, and the cure counts as news until just before 1,600,000 ms.
    hero->curedAtInSeconds = raw["cured_at"].integer();
    hero->townArrivalAtSecs = raw["town_arrival_at"].integer();
    hero->originTownId = raw["origin_town_id"].integer();
    hero->originTownName = raw["origin_town_name"].text();
    hero->targetTownName = raw["target_town_name"].text();
    return hero;
}

}  // namespace korvadia
