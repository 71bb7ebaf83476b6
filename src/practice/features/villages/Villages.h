#pragma once

#include "practice/World.h"

// A player's villages and his battle points.
namespace korvadia::practice {

// His row of the table "villages": {"player_id", "village_id", "level", "lootable_at", "loot", "expansion_at"}. A
// village without a row, or of level 0, is locked. A file may name it by "town" and its "number" on that island.
// Without battle-point villages a row may also have "mood", "revolt" and the "resources" given for its next level.
// No claim costs mood where the settings of the world say "forced_loyalty".
// "mood", "trade_ratio" and "loot" were so at "mood_at", "ratio_at" and "loot_at"; one without a moment begins now.
Record& relationWith(World& world, Id player, Id village);
std::map<Id, Record> relationsOf(World& world, Id player);  // by village
Record villageRecord(const Island& island, int number);
void tellRelation(World& world, const Record& relation);

int statusOf(const Record& relation);                             // 0: not his, 1: his, 2: in revolt
double moodOf(const World& world, const Record& relation);        // it recovers by the same formula as on the map,
double tradeRatioOf(const World& world, const Record& relation);  // and so does the ratio
std::int64_t lootOf(const World& world, const Record& relation);  // of today

void attackVillage(World& world, Id movement);  // which has arrived there

void tellBattlePoints(World& world, const Record& player);  // the "battle_points" of his record
void addBattlePoints(World& world, Record& player, std::int64_t points);
void spendBattlePoints(World& world, Record& player, std::int64_t points);  // refuses when there are not enough

}  // namespace korvadia::practice
