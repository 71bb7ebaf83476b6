/*
 * Sets the numbers behind the heroes' progress, cure and journeys, and declares the row of a hero
 * with the two ways to read the table.
 */
#pragma once

#include <span>

#include "practice/Record.h"

namespace korvadia::practice {

constexpr int bootyOfHero = 100, priceOfHero = 50;
constexpr Seconds cureTime = 7200, journeyToTown = 1800, leastToHalve = 600;

constexpr int highestLevel = 20;
// The step from level n to the next is 50 * n: level 1 needs 0, level 2 50, level 3 150 and level
// 20 9500.
constexpr std::int64_t experienceFor(std::int64_t level) { return 25 * level * (level - 1); }
constexpr double firstSkill = 0.1, skillPerLevel = 0.01;
constexpr double strengthPerLevel = 0.1;  // by this share of its first value each level raises attack and defense

struct HeroRule {
    const char* id;
    const char* name;
    const char* category;
    const char* skill;
    const char* description;
    const char* attackType;
    int attack, hack, pierce, distance, speed;
    bool isExclusive = false;
};

std::span<const HeroRule> heroRules();
const HeroRule* heroRule(std::string_view id);

}  // namespace korvadia::practice
