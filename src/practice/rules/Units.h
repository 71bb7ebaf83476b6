#pragma once

#include <span>
#include <string_view>

#include "practice/rules/Buildings.h"

namespace korvadia::practice {

enum class UnitKind { Militia, Ground, Naval };

struct UnitRule {
    const char* id;
    const char* name;  // the plural
    UnitKind kind;
    const char* god;       // null: human
    const char* research;  // null: it needs no research
    int level;             // the level of barracks or harbor, or of the temple for mythical units
    Cost cost;
    int favor;
    int population;
    int seconds;  // to train one unit
    int speed;
    int attack;
    const char* attackType;      // only for ground units
    int blunt, sharp, distance;  // the defence against each kind of attack; ships only have the first
    int carries;                 // the booty that it can carry, or the room of a transport ship
    const char* ability = nullptr;
    const char* passive = "";
};

std::span<const UnitRule> unitRules();
const UnitRule* unitRule(std::string_view id);
const char* descriptionOf(const UnitRule& unit);

}  // namespace korvadia::practice
