#pragma once

#include "practice/World.h"

// Goods on their way, what the market offers, and the travelling merchant. A world's file may write "offers":
//     {"town": 0, "offer": 500, "offer_type": "wood", "demand": 1000, "demand_type": "stone", "max_delivery_time":
//     7200,
//      "visibility": 0, "created_in": -600}
// "visibility" is 0 for all players, 1 for his alliance, 2 for its partners too, 3 for all but enemies.
namespace korvadia::practice {

// Adds a row to the table "trades" and tells both sides: {"origin_town_id", "destination_town_id", "started_at",
// "arrival_at", "wood", "stone", "iron", "gold"}. An end is a town, unless its "…_town_type" says "game_farm_town" (the
// id is a village's then) or "premium_exchange". What comes from a village may say what was "paid" for it. Without a
// "started_at" nobody can call it back.
Record& sendTrade(World& world, Record trade);
Record endTrade(World& world, Id trade);                          // nobody gets its goods; gives its row
void handOverTrades(World& world, const Record& town, Id loser);  // once the town has its new owner
Seconds tradersTime(World& world, const Record& from, const Record& to);

constexpr int capacityPerLevel = 400, capacityWithOffice = 600;
std::int64_t tradeCapacityOf(const Record& town);
// Less what its traders are on their way with, what it has paid to villages, and what it offers on the market.
std::int64_t freeTradeCapacity(World& world, const Record& town);

void offerAsSettlers(World& world);                    // in a new world
Record& exchangeOf(World& world, const Record& town);  // what the gold exchange of its ocean has: {"wood", …}

// Each player has one row of "merchants": {"town": 0, "departure_in": 600, "goods": {"resources": […], "units": […]}},
// with goods such as {"name": "wood", "amount": 500, "cost": {"iron": 1.5}}, or {"next_town": 0, "arrival_in": 600}.
void moveMerchant(World& world, const Record& player, Id town);  // 0: he sets sail

}  // namespace korvadia::practice
