#pragma once

#include "practice/World.h"

// The table "alliances" has {"name", "partners", "enemies"}, the last two as lists of ids. A member's record names his
// "alliance_id" and lists his "alliance_rights".

namespace korvadia::practice {

constexpr Id usualAlliances = 4;         // their ids count from 1
void foundUsualAlliances(World& world);  // those that the world lacks

Record* allianceOf(World& world, const Record& player);
std::vector<Id> membersOf(World& world, Id alliance);
std::int64_t pointsOfAlliance(World& world, Id alliance);
bool areAllied(World& world, const Record& player, Id other);    // in one alliance; nobody is with himself
void changeAlliance(World& world, Record& player, Id alliance);  // 0: he is out. He has no rights there yet

}  // namespace korvadia::practice
