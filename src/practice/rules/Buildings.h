#pragma once

#include <span>
#include <string_view>

#include "practice/Record.h"

namespace korvadia::practice {

struct Cost {
    std::int64_t wood = 0, stone = 0, iron = 0;
    bool operator==(const Cost&) const = default;
};

enum class Spot { Town, Left, Right };  // one special building stands on each of the two spots

struct BuildingRule {
    struct Need {
        const char* building = nullptr;
        int level = 0;
    };

    const char* id;
    const char* name;
    int maxLevel;
    Need needs[2];
    Cost first;      // of the first level
    double growth;   // the cost of level n is n to this power as much
    int seconds;     // of the first level
    int population;  // of each level
    int points;      // of the first level
    Spot spot;
    const char* description;
};

std::span<const BuildingRule> buildingRules();
const BuildingRule* buildingRule(std::string_view id);

Cost costOf(const BuildingRule& rule, int level);
Cost reduced(const Cost& cost);   // for gold
Cost refunded(const Cost& cost);  // of units and researches
Cost refundedUpgrade(const Cost& cost);
Seconds buildingTime(const BuildingRule& rule, int level, int senate);

// What a level is worth.
int productionOf(int level);  // an hour
int storageOf(int level);
int populationOf(int farm);
int pointsOf(const BuildingRule& rule, int level);  // all levels up to this one
int hideOf(int level);                              // below 0 there is no limit

Record asRecord(const Cost& cost);
Cost costIn(const Record& record);

}  // namespace korvadia::practice
