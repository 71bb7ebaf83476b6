#pragma once

#include <vector>

#include "practice/World.h"
#include "practice/rules/Buildings.h"
#include "practice/rules/Gods.h"

// A power that lies on a town is a row of the table "casted_powers". A world's file may write any power; without an end
// it stays for ever:
//     {"power_id": "happiness", "town": 0, "end_in": 600, "extended": 2, "configuration": {"percent": 50}}
// The progress of a player's capped powers is in the table "capped_powers_progresses":
//     {"casted_power_id": "land_battle_strategy_rare", "progress": 740, "limit": 2000}
namespace korvadia::practice {

Record configurationOf(std::string_view power, Record written);  // fills in the usual values
std::int64_t amountIn(const Record& configuration);              // the amount of all levels together
Record castedRecord(Record power);                               // as the client gets it

std::vector<Record*> powersOn(World& world, Id town);
Record* powerOn(World& world, Id town, std::string_view power);  // null: it isn't on the town

// The effects of a lasting spell. Other powers with the same effect text count, too.
std::vector<Record> valuesOf(World& world, Id town, std::string_view spell);
double percentOf(World& world, Id town, std::string_view spell);             // 0 without such a spell
double productionPercent(World& world, Id town, std::string_view building);  // 100 is the usual production
Cost cheapened(World& world, Id town, std::string_view spell, const Cost& cost);
double bloodlustOf(World& world, Id player);  // in per cent

void payForSpell(World& world, Record& player, const PowerRule& spell);  // refuses if there isn't enough favor
Record& layPower(World& world, Record& town, Record power);
void tellPower(World& world, const Record& power);  // tells the town's owner
void endPower(World& world, Id power);
// Whether the power has lent the town room in which people live by now. Then it stays, beyond its end.
bool isRoomNeeded(World& world, Record& power);

}  // namespace korvadia::practice
