#pragma once

#include "practice/World.h"

// A player's record holds his favor as {"favor": {"zeus": 120}, "fury": 50, "favor_counted_at": …}. With
// "zeus_spark": true the gods keep more, and so they do by the levels of that artifact (EndGames.h). A world's settings
// may name its gods: {"gods": ["zeus", "hera"]}.
namespace korvadia::practice {

constexpr int favorOfSparkLevel = 3;

bool isOffered(World& world, std::string_view god);
bool worships(World& world, Id player, std::string_view god);  // in any of his towns

double favorOf(World& world, Record& player, std::string_view god);
void spendFavor(World& world, Record& player, std::string_view god, int favor);  // refuses when there is not enough
void addFavor(World& world, Record& player, std::string_view god, std::int64_t favor);  // up to the most that he keeps
void addFury(World& world, Record& player, std::int64_t fury);                          // or takes it, when negative

// What the client knows of it. Comes before every change of the worshipped gods, too.
Record godsRecord(World& world, Record& player);
void tellGods(World& world, Record& player);

// His favor and his towns. Comes before and after every change of what all of them yield.
void tellYields(World& world, Record& player);

}  // namespace korvadia::practice
