#pragma once

#include "practice/World.h"

// A player's record has the favor as {"favor": {"zeus": 120}, "fury": 50, "favor_counted_at": …}. With "zeus_spark":
// true each god keeps more favor, and each level of the artifact of that name (EndGames.h) raises the limit further. A
// world's settings may name its gods: {"gods": ["zeus", "hera"]}.
namespace korvadia::practice {

constexpr int favorOfSparkLevel = 3;

bool isOffered(World& world, std::string_view god);
bool worships(World& world, Id player, std::string_view god);  // in any of the player's towns
std::string godOf(World& world, Id player);                    // of the player's first town that has one
std::string poorestGod(World& world, Record& player);          // of the player's gods, the one with the least favor

double favorOf(World& world, Record& player, std::string_view god);
void spendFavor(World& world, Record& player, std::string_view god, int favor);         // refuses if there isn't enough
void addFavor(World& world, Record& player, std::string_view god, std::int64_t favor);  // favor above the limit is lost
bool hasMostFury(const Record& player);
void addFury(World& world, Record& player, std::int64_t fury);  // a negative number takes fury away

// Brings the favor up to date, and gives the client's record of it. Call it before every change of the worshipped gods,
// too.
Record godsRecord(World& world, Record& player);
void tellGods(World& world, Record& player);

// Tells the player the present favor and stocks of all towns. Call it before and after everything that changes the
// yield of all of them.
void tellYields(World& world, Record& player);

}  // namespace korvadia::practice
