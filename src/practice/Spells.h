#pragma once

#include <vector>

#include "practice/World.h"

// What lies on a town is a row of the table "casted_powers". A world's file may lay any power, and one without an end
// stays for ever:
//     {"power_id": "happiness", "town": 0, "end_in": 600, "extended": 2, "configuration": {"percent": 50}}
namespace korvadia::practice {

std::vector<Record*> powersOn(World& world, Id town);
Record* powerOn(World& world, Id town, std::string_view power);  // or null
double productionPercent(World& world, Id town);                 // 100, but for happiness and pest

Record& layPower(World& world, Record& town, Record power);
void tellPower(World& world, const Record& power);  // to the town's owner
void endPower(World& world, Id power);

}  // namespace korvadia::practice
