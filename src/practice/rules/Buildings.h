#pragma once

#include <span>
#include <string_view>

#include "practice/Record.h"

namespace korvadia::practice {

struct Cost {
    std::int64_t wood = 0, stone = 0, iron = 0;
    bool operator==(const Cost&) const = default;
};

enum class Spot { Town, Left, Right };  // the special buildings stand on Left and Right, one on each

struct BuildingRule {
    struct Need {
        const char* building = nullptr;
        int level = 0;
    };

    const char* id;
    const char* name;
    int maxLevel;
    Need needs[2];
    Cost first;      // the first level's cost
    double growth;   // the cost of level n is the first level's times n to this power
    int seconds;     // for the first level
    int population;  // for each level
    int points;      // for the first level
    Spot spot;
    const char* description;
};

std::span<const BuildingRule> buildingRules();
const BuildingRule* buildingRule(std::string_view id);

Cost costOf(const BuildingRule& rule, int level);
Cost reduced(const Cost& cost);           // the price if the player also pays gold
Cost withArchitecture(const Cost& cost);  // the price after the research of architecture
Cost refunded(const Cost& cost);          // for cancelled units and researches
Cost refundedUpgrade(const Cost& cost);
Seconds buildingTime(const BuildingRule& rule, int level, int senate);

// The values of a level.
int productionOf(int level);  // per hour
int storageOf(int level);
int populationOf(int farm);
int pointsOf(const BuildingRule& rule, int level);  // the sum of all levels up to this one
int hideOf(int level);                              // a negative number means no limit

Record asRecord(const Cost& cost);
Cost costIn(const Record& record);

}  // namespace korvadia::practice
