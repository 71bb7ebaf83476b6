#pragma once

#include "practice/World.h"

// Goods on their way, and the travelling merchant.
namespace korvadia::practice {

// Adds a row to the table "trades" and tells both sides: {"origin_town_id", "destination_town_id", "started_at",
// "arrival_at", "wood", "stone", "iron", "gold"}. An end is a town, unless its "…_town_type" says "game_farm_town" (the
// id is a village's then) or "premium_exchange". What comes from a village may say what was "paid" for it.
Record& sendTrade(World& world, Record trade);
Record endTrade(World& world, Id trade);                          // nobody gets its goods; gives its row
void handOverTrades(World& world, const Record& town, Id loser);  // once the town has its new owner
std::int64_t tradeCapacityOf(const Record& town);
// Less the goods that its traders are on their way with: those that left it, and what it has paid to villages.
std::int64_t freeTradeCapacity(World& world, const Record& town);

void moveMerchant(World& world, Record& player, Id town);  // 0: he is on his way

}  // namespace korvadia::practice
