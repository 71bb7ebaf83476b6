#pragma once

#include "practice/Record.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {

// Counts by unit id, {"sword": 40, "big_transporter": 2}. A hero counts 1 under his type.
using Troops = Record;

const UnitRule* fighterRule(std::string_view id);  // of a unit or a hero
Troops troopsIn(const Record& record, std::string_view key);
Troops troopsAmong(const Record& record);  // those of its members that are counts of troops above 0
Troops operator+(Troops troops, const Troops& more);
Troops operator-(Troops troops, const Troops& fewer);

bool hasShips(const Troops& troops);
bool hasLandTroops(const Troops& troops);
std::string heroAmong(const Troops& troops);  // his type, if there is one
Troops withoutHero(Troops troops);
Record withHeroByType(Record chosen);  // clients choose him as {"heroes": "atalanta"}
std::int64_t peopleOf(const Troops& troops);
std::int64_t loadOf(const Troops& troops);  // the booty that they can carry
bool fitOnTheirShips(const Troops& troops, bool hasBerths);

struct Odds {
    int wall = 0;
    bool isNight = false;
    double morale = 100, luck = 0;          // in per cent
    int boosts = 0;                         // strategies and spells, less those that are cast against the attack
    double bloodlust = 0, vanity = 0;       // in per cent: what the attackers gain, what the defenders lose
    Record attackersDrill, defendersDrill;  // fight as if there were so many more of them: {"sword": 8}
};

struct Outcome {
    bool isWon = false;           // by the attacker
    Troops attackers, defenders;  // who are left
};

Outcome fight(const Troops& attackers, const Troops& defenders, const Odds& odds = {});

// As reports tell of a side. Nobody is an empty list, as an empty object means that they are unknown.
json::value asReported(const Troops& troops);
Record roundsOf(const Troops& before, const Troops& left);
const char* dotOf(bool isWon, const Troops& lost);
Record battleRecord(const Troops& attackers, const Troops& defenders, const Outcome& outcome, const Odds& odds);

}  // namespace korvadia::practice
