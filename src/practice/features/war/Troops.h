#pragma once

#include <vector>

#include "practice/World.h"
#include "practice/rules/Battle.h"

// Where the troops of a town are, but for those on their way.
namespace korvadia::practice {

// Troops march to towns and temples alike, which share their ids.
Record* townOrTemple(World& world, Id id);
Id ownerOf(World& world, Id town);       // 0 for a ghost town, and for none
Id allianceFrom(World& world, Id town);  // its owner's; 0 for none

// The rows of the table "units" that stand in a town: its own, its militia and its guests.
std::vector<Record*> groupsIn(World& world, Id town);
Troops troopsInTown(World& world, Id town);  // all of them together
Troops troopsOf(World& world, Id home);      // wherever they are, on their way and at a siege too

// They join those of their home who stand there already. Both owners are told.
void station(World& world, Id home, Id town, const Troops& troops);
void withdraw(World& world, Record& group, const Troops& troops);  // a group of guests ends with its last man
void dissolve(World& world, Id group);

Record* heroOf(World& world, Id home, const Troops& troops);  // the record of the one among them, if he has one
// The hero who lives there, is at home and in good health; else null.
Record* heroAtHome(World& world, Id town);
Record levelsOf(const Record* hero);  // as reports tell it

}  // namespace korvadia::practice
