#pragma once

#include "practice/World.h"
#include "practice/rules/Heroes.h"

// The table "heroes" has {"player_id", "type", "level", "experience_points", "home_town_id", "cured_at",
// "town_arrival_at"}. A hero who marches with an army also has a "target_town_id" or a "target_name". Cures and
// journeys end by themselves.

namespace korvadia::practice {

inline bool isWithArmy(const Record& hero) { return whole(hero, "target_town_id") || hero.contains("target_name"); }
std::vector<Record*> heroesOf(World& world, Id player);
void tellHero(World& world, const Record& hero);
void tellHeroesOf(World& world, Id town);  // those who live there or march there
// in the kind of coins that this hero costs
void payForHero(World& world, Record& player, const HeroRule& hero, std::int64_t coins);

// The effect of the hero's skill in per cent; 0 if there is no hero of this type. As in the client's calculations, the
// skill helps the hero's home from the assignment on, wherever the hero is.
double skillOf(const Record* hero, std::string_view type);
double skillIn(World& world, Id town, std::string_view type);
Seconds hastened(Seconds time, double percent);

}  // namespace korvadia::practice
