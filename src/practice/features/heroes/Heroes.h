#pragma once

#include "practice/World.h"
#include "practice/rules/Heroes.h"

// The table "heroes" has {"player_id", "type", "level", "experience_points", "home_town_id", "cured_at",
// "town_arrival_at"}; one who marches with an army names his "target_town_id" or "target_name". A cure and a journey
// end by themselves.

namespace korvadia::practice {

inline bool isWithArmy(const Record& hero) { return whole(hero, "target_town_id") || hero.contains("target_name"); }
std::vector<Record*> heroesOf(World& world, Id player);
void tellHero(World& world, const Record& hero);
void payForHero(World& world, Record& player, const HeroRule& hero, std::int64_t coins);  // in his kind of coins

// What his skill gives, in per cent; 0 without a hero of this type. It serves his home from his assignment on, wherever
// he is: the client reckons so.
double skillOf(const Record* hero, std::string_view type);
double skillIn(World& world, Id town, std::string_view type);
Seconds hastened(Seconds time, double percent);

}  // namespace korvadia::practice
