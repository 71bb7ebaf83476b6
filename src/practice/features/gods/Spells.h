#pragma once

#include <vector>

#include "practice/World.h"
#include "practice/rules/Buildings.h"

// What lies on a town is a row of the table "casted_powers". A world's file may lay any power, and one without an end
// stays for ever:
//     {"power_id": "happiness", "town": 0, "end_in": 600, "extended": 2, "configuration": {"percent": 50}}
// How far a player's capped powers have come stands in the table "capped_powers_progresses":
//     {"casted_power_id": "land_battle_strategy_rare", "progress": 740, "limit": 2000}
namespace korvadia::practice {

Record configurationOf(std::string_view power, Record written);  // with its usual values where none are written
std::int64_t amountIn(const Record& configuration);              // of all its levels
Record castedRecord(Record power);                               // as the client knows it

std::vector<Record*> powersOn(World& world, Id town);
Record* powerOn(World& world, Id town, std::string_view power);  // or null

// What spells do while they last, and with them all powers that promise the same in the same words.
std::vector<Record> valuesOf(World& world, Id town, std::string_view spell);
double percentOf(World& world, Id town, std::string_view spell);             // 0 without any
double productionPercent(World& world, Id town, std::string_view building);  // 100 without any
Cost cheapened(World& world, Id town, std::string_view spell, const Cost& cost);
double bloodlustOf(World& world, Id player);  // in per cent

Record& layPower(World& world, Record& town, Record power);
void tellPower(World& world, const Record& power);  // to the town's owner
void endPower(World& world, Id power);

}  // namespace korvadia::practice
