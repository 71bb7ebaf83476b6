#pragma once

#include <vector>

#include "practice/World.h"
#include "practice/rules/Battle.h"

// Troops that stand in towns and temples. Movements.h has those on their way.
namespace korvadia::practice {

// Finds a town or a temple. Troops go to both, and their ids differ.
Record* townOrTemple(World& world, Id id);
Id ownerOf(World& world, Id town);       // 0: a ghost town, or no town at all
Id allianceFrom(World& world, Id town);  // the alliance of the town's owner; 0: none

// The rows of the table "units" for a town: its own units, its militia and its guests.
std::vector<Record*> groupsIn(World& world, Id town);
Troops troopsInTown(World& world, Id town);  // the sum of all groups
Troops troopsOf(World& world, Id home);      // the home's units everywhere, also on their way and at a siege

// Adds the units to those of the same home in this town. Tells both owners.
void station(World& world, Id home, Id town, const Troops& troops);
void withdraw(World& world, Record& group, const Troops& troops);  // removes a group of guests if nobody is left
void dissolve(World& world, Id group);

Record* heroOf(World& world, Id home, const Troops& troops);  // the hero among the troops; null: none
// The hero who lives in the town, if the hero is there and healthy; otherwise null.
Record* heroAtHome(World& world, Id town);
Record levelsOf(const Record* hero);  // as reports have them

}  // namespace korvadia::practice
