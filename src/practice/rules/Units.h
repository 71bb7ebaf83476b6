#pragma once

#include <span>
#include <string_view>

#include "practice/rules/Buildings.h"

namespace korvadia::practice {

enum class UnitKind { Militia, Ground, Naval };

struct UnitRule {
    const char* id;
    const char* name;  // of several
    UnitKind kind;
    const char* god;       // null: human
    const char* research;  // null: none needed
    int level;             // of the barracks or the harbor; of the temple for mythical units
    Cost cost;
    int favor;
    int population;
    int seconds;  // to train one
    int speed;
    int attack;
    const char* attackType;      // of ground units
    int blunt, sharp, distance;  // defence of ground units; the first one is that of ships
    int carries;                 // booty, or passengers of a ship
    const char* ability = nullptr;
    const char* passive = "";
};

std::span<const UnitRule> unitRules();
const UnitRule* unitRule(std::string_view id);
const char* descriptionOf(const UnitRule& unit);

}  // namespace korvadia::practice
