#pragma once

#include "practice/World.h"

// A player's record holds his favor as {"favor": {"zeus": 120}, "favor_counted_at": …}.
namespace korvadia::practice {

double favorOf(World& world, Record& player, std::string_view god);
void spendFavor(World& world, Record& player, std::string_view god, int favor);  // refuses when there is not enough

// What the client knows of it. Comes before every change of the worshipped gods, too.
Record godsRecord(World& world, Record& player);
void tellGods(World& world, Record& player);

}  // namespace korvadia::practice
