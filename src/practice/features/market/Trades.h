#pragma once

#include "practice/World.h"

// Trades under way, the offers on the market, and the Phoenician merchant. A world's file may write "offers":
//     {"town": 0, "offer": 500, "offer_type": "wood", "demand": 1000, "demand_type": "stone",
//      "max_delivery_time": 7200, "visibility": 0, "created_in": -600}
// "visibility" is 0 for all players, 1 for the owner's alliance, 2 for its partners, too, 3 for all but enemies.
namespace korvadia::practice {

// Adds a row to the table "trades", and tells both sides: {"origin_town_id", "destination_town_id", "started_at",
// "arrival_at", "wood", "stone", "iron", "gold"}. Start and goal are towns, unless "…_town_type" says "game_farm_town"
// (then the id is a village's) or "premium_exchange". Goods from a village may say what was "paid" for them. Without a
// "started_at" the trade can't be called back.
Record& sendTrade(World& world, Record trade);
Record endTrade(World& world, Id trade);              // removes the trade's row and returns it; nobody gets the goods
void tellTradesOf(World& world, const Record& town);  // those that come from the town or go there
// Call it when the town has its new owner. What the loser has sent there from other towns turns round.
void handOverTrades(World& world, const Record& town, Id loser);
std::int64_t takeGoldUnderWay(World& world, Id player);  // gives the gold that trades are bringing to the player
// Call it before a player's towns vanish. Goods from there still reach other players, and gifts to the player turn
// round.
void leaveTrades(World& world, Id player);
double tradersHaste(World& world, const Record& town);  // how many times as fast as usual the town's traders are
Seconds tradersTime(World& world, const Record& from, const Record& to);

constexpr int capacityPerLevel = 400, capacityWithOffice = 600;
std::int64_t tradeCapacityOf(const Record& town);
// The capacity without the traders who are on their way, what was paid to villages, and what is offered on the market.
std::int64_t freeTradeCapacity(World& world, const Record& town);

void withdrawOffer(World& world, Id offer);  // the goods or the gold that nobody has bought go back to its owner

// Settlers offer again what the market no longer has of their usual offers, but no more than `most` of them at once.
void offerAsSettlers(World& world, int most = 40);
// the stock of the gold exchange in the town's ocean: {"wood", …}
Record& exchangeOf(World& world, const Record& town);

// The table "merchants" has one row for each player. In a town it is {"town": 0, "departure_in": 600, "goods":
// {"resources": […], "units": […]}}, with goods such as {"name": "wood", "amount": 500, "cost": {"iron": 1.5}}; at sea
// it is {"next_town": 0, "arrival_in": 600}.
void moveMerchant(World& world, const Record& player, Id town);  // 0: the merchant sails to the next town

}  // namespace korvadia::practice
