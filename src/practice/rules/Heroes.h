#pragma once

#include <span>

#include "practice/Record.h"

namespace korvadia::practice {

constexpr int bootyOfHero = 100;
constexpr Seconds cureTime = 7200;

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

}  // namespace korvadia::practice
