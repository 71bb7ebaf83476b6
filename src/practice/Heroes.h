#pragma once

#include "practice/World.h"

// The table "heroes" has {"player_id", "type", "level", "experience_points", "home_town_id", "cured_at",
// "town_arrival_at"}; one who marches with an army names his "target_town_id" or "target_name". A cure and a journey
// end by themselves.

namespace korvadia::practice {

inline bool isWithArmy(const Record& hero) { return whole(hero, "target_town_id") || hero.contains("target_name"); }
void tellHero(World& world, const Record& hero);

}  // namespace korvadia::practice
