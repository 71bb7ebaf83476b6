#pragma once

#include "practice/Record.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {

// Numbers of units by their ids, {"sword": 40, "big_transporter": 2}. A hero has the type as id and the number 1.
using Troops = Record;

const UnitRule* fighterRule(std::string_view id);  // for a unit or a hero
Troops troopsIn(const Record& record, std::string_view key);
Troops troopsAmong(const Record& record);  // the members that are numbers of units, above 0
Troops operator+(Troops troops, const Troops& more);
Troops operator-(Troops troops, const Troops& fewer);

bool hasShips(const Troops& troops);
bool hasLandTroops(const Troops& troops);
std::string heroAmong(const Troops& troops);  // the hero's type; empty: none
Troops withoutHero(Troops troops);
Record withHeroByType(Record chosen);  // clients send the hero as {"heroes": "atalanta"}
std::int64_t peopleOf(const Troops& troops);
std::int64_t loadOf(const Troops& troops);  // how much booty the troops can carry
bool fitOnTheirShips(const Troops& troops, bool hasBerths);
Troops emptyShipsAmong(const Troops& troops, bool hasBerths);  // the transport ships that the others don't need

struct Odds {
    int wall = 0;
    bool isNight = false;
    bool isByLand = false;             // the attackers come from the same island, so they do not sink with their ships
    double morale = 100, luck = 0;     // in per cent
    int boosts = 0;                    // the number of strategies and spells for the attack, less the spells against it
    double bloodlust = 0, vanity = 0;  // in per cent: what the attackers gain, and what the defenders lose
    Record attackersDrill, defendersDrill;  // additional units that count in the fight, but don't exist: {"sword": 8}
};

struct Outcome {
    bool isWon = false;           // by the attacker
    Troops attackers, defenders;  // the survivors
};

Outcome fight(const Troops& attackers, const Troops& defenders, const Odds& odds);

// The units of one side in a report. If there are none, that is an empty list: an empty object means that they are
// unknown.
json::value asReported(const Troops& troops);
Record roundsOf(const Troops& before, const Troops& left);
const char* dotOf(bool isWon, const Troops& lost);
Record battleRecord(const Troops& attackers, const Troops& defenders, const Outcome& outcome, const Odds& odds);

}  // namespace korvadia::practice
