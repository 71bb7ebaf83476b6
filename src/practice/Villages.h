#pragma once

#include "practice/World.h"

// A player's villages, his bandits' camp and his battle points.
namespace korvadia::practice {

// His row of the table "villages": {"player_id", "village_id", "level", "lootable_at", "loot", "expansion_at"}. A
// village without a row, or of level 0, is locked. A file may name it by "town" and its "number" on that island.
// Without battle-point villages a row may also have "mood", "trade_ratio" and "revolt".
Record& relationWith(World& world, Id player, Id village);
std::map<Id, Record> relationsOf(World& world, Id player);  // by village
Record villageRecord(const Island& island, int number);
void tellRelation(World& world, const Record& relation);

// From his record: "battle_points", and "camp": {"level", "cooldown_at", "reward": {"power_id", "configuration"}}.
void tellBattlePoints(World& world, const Record& player);
void tellCamp(World& world, Record& player);

}  // namespace korvadia::practice
