#pragma once

#include "practice/World.h"

// A player's villages and battle points.
namespace korvadia::practice {

// The player's row of the table "villages": {"player_id", "village_id", "level", "lootable_at", "loot",
// "expansion_at"}. A village without a row, or with level 0, is locked. A file may name the village by a "town" and its
// "number" on that island. In worlds without battle-point villages a row may also have "mood", "revolt" and the
// "resources" given for the next level. With the world's setting "forced_loyalty" claims cost no mood. "mood",
// "trade_ratio" and "loot" are as they were at "mood_at", "ratio_at" and "loot_at"; without such a moment they are the
// present ones.
Record& relationWith(World& world, Id player, Id village);
std::map<Id, Record> relationsOf(World& world, Id player);  // by the village's id
Record villageRecord(const Island& island, int number);
void tellRelation(World& world, const Record& relation);

int statusOf(const Record& relation);                       // 0: not conquered, 1: the player's, 2: in revolt
double moodOf(const World& world, const Record& relation);  // mood and trade ratio recover as the client calculates it
double tradeRatioOf(const World& world, const Record& relation);
std::int64_t lootOf(const World& world, const Record& relation);  // what the player has taken today

void attackVillage(World& world, Id movement);  // call it when the movement has reached the village

void tellBattlePoints(World& world, const Record& player);  // the "battle_points" of the player's record
void addBattlePoints(World& world, Record& player, std::int64_t points);
void spendBattlePoints(World& world, Record& player, std::int64_t points);  // refuses if there aren't enough

}  // namespace korvadia::practice
