/*
 * Carries goods between towns as rows of the table "trades". A player's call takes the goods from
 * the sender's stock and adds a row; at its arrival time a due removes the row and credits the
 * goal, or sends the row home if the goal has come under siege. A row doesn't store its owners,
 * who are looked up through its towns at each use, so a change of owner or the end of a town needs
 * the functions further down that adjust the rows. Free capacity isn't stored either, but counted
 * from what is under way or on offer.
 */
#include "practice/features/market/Trades.h"

#include <set>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

constexpr int marketForOtherIslands = 5;
const std::string tradeEnds[] = {"origin", "destination"};

std::string typeAt(const Record& trade, const std::string& end) { return text(trade, end + "_town_type", "game_town"); }

// Null stands for a village, the gold exchange or a town that is no longer in the table. The
// callers use it to tell such trades from those between two towns.
Record* townAt(World& world, const Record& trade, const std::string& end) {
    return typeAt(trade, end) == "game_town" ? world.find("towns", whole(trade, end + "_town_id")) : nullptr;
}

double bulkOf(const Record& goods) { return number(goods, "wood") + number(goods, "stone") + number(goods, "iron"); }

// The town whose traders carry the goods: the start, or the goal if the goods come from a village or the gold exchange.
Record* carrierOf(World& world, const Record& trade) {
    Record* const origin = townAt(world, trade, "origin");
    return origin ? origin : townAt(world, trade, "destination");
}

// As this is a set, a trade between two towns of one player gives one entry. The player is then
// told once, and leaveTrades() can see from the size whether two players are involved.
std::set<Id> tradersOf(World& world, const Record& trade) {
    std::set<Id> players;
    for (const std::string& end : tradeEnds)
        if (const Record* town = townAt(world, trade, end)) players.insert(whole(*town, "player_id"));
    return players;
}

// Compares addresses and not ids, so the town has to be the very row of the table "towns"; a copy
// would match nothing. The same holds for goodsBoundFor() and freeTradeCapacity().
bool concernsTown(World& world, const Record& trade, const Record& town) {
    return townAt(world, trade, "origin") == &town || townAt(world, trade, "destination") == &town;
}

// The limit itself is already too late: goods sent at 1000 can be called back before 1000 +
// cancelTime, but not at that moment. endOfRecall() names the same moment, so the record sent then
// says that recall is over.
bool canBeCalledBack(World& world, const Record& trade) {
    return townAt(world, trade, "origin") && townAt(world, trade, "destination") &&
           world.now() < whole(trade, "started_at") + cancelTime;
}

Record tradeRecord(World& world, const Record& trade) {
    Record record;
    for (const char* key : {"id", "arrival_at", "wood", "stone", "iron", "gold"}) record[key] = whole(trade, key);
    for (const std::string& end : tradeEnds) {
        const Id id = whole(trade, end + "_town_id");
        const Record* town = townAt(world, trade, end);
        record[end + "_town_id"] = id;
        record[end + "_town_type"] = typeAt(trade, end);
        // A town that has vanished has its name in the row itself, where leaveTrades() has put it.
        record[end + "_town_name"] = text(town ? *town : trade, town ? "name" : end + "_town_name");
        record[end + "_farm_town_name"] = typeAt(trade, end) == "game_farm_town" ? Archipelago::villageName(id) : "";
    }
    record["cancelable"] = canBeCalledBack(world, trade);
    return record;
}

void tellTrade(World& world, const Record& trade) {
    for (const Id player : tradersOf(world, trade))
        world.changed(player, "Trade", whole(trade, "id"), tradeRecord(world, trade));
}

void tradesData(const Visit& visit, Record& data) {
    json::array trades;
    for (const auto& [id, trade] : visit.world.table("trades"))
        if (tradersOf(visit.world, trade).contains(visit.playerId())) trades.push_back(tradeRecord(visit.world, trade));
    data["trades"] = std::move(trades);
}

void reportTrade(World& world, const Record* origin, const Record& town) {
    Record* const owner = world.find("players", whole(town, "player_id"));
    // Goods from a village or from the owner's own towns make no report. That includes goods that
    // come home, since turnBack() puts the same town at both ends.
    if (!origin || !owner || whole(*origin, "player_id") == whole(*owner, "id") || !wants(*owner, "trade")) return;
    sendReport(world, {{"player_id", whole(*owner, "id")},
                       {"type", "trade"},
                       {"subject", "Goods have arrived in " + text(town, "name")}});
}

// The goods go home to the town from which they come. That takes as long as they were on their way.
void turnBack(World& world, Record& trade) {
    trade["destination_town_id"] = whole(trade, "origin_town_id");
    // The arrival is now plus the time already spent: sent at 1000 and turned at 1300, the goods
    // are home at 1600. Without a start time the default makes the arrival now.
    trade["arrival_at"] = 2 * world.now() - whole(trade, "started_at", world.now());
    // Has to follow the line above, which reads it. Without a start time isShutOut() lets the
    // goods into their own town even during a siege, and endOfRecall() plans nothing more for
    // them.
    trade.erase("started_at");
}

// Tells a trade that may no longer concern this player.
void tellChangedTrade(World& world, const Record& trade, Id player) {
    if (!tradersOf(world, trade).contains(player)) world.gone(player, "Trade", whole(trade, "id"));
    tellTrade(world, trade);
}

// Whether the goods were sent to a city, and not paid for, and a siege has begun there since.
bool isShutOut(World& world, const Record& trade) {
    const Record* const goal = townAt(world, trade, "destination");
    return goal && townAt(world, trade, "origin") && trade.contains("started_at") && siegeOf(world, whole(*goal, "id"));
}

void deliverTrade(World& world, Id id) {
    if (Record& gift = world.table("trades").at(id); isShutOut(world, gift)) {
        // Read before turnBack() overwrites the goal, or the receiver wouldn't learn that the
        // goods are no longer coming.
        const Id receiver = ownerOf(world, whole(gift, "destination_town_id"));
        // The row stays in the table with its new arrival time, so the same due delivers it at
        // home.
        turnBack(world, gift);
        return tellChangedTrade(world, gift, receiver);
    }
    const Record trade = endTrade(world, id);
    if (Record* town = townAt(world, trade, "destination")) {
        receive(world, *town, costIn(trade));
        tellTown(world, *town);
        if (Record* owner = world.find("players", whole(*town, "player_id")))
            spendGold(world, *owner, -int(whole(trade, "gold")));
        reportTrade(world, townAt(world, trade, "origin"), *town);
    }
}

// The goods that are on their way to the town, as far as the player may know of them.
Cost goodsBoundFor(const Visit& visit, const Record& town) {
    Cost sum;
    for (const auto& [id, trade] : visit.world.table("trades")) {
        if (townAt(visit.world, trade, "destination") != &town) continue;
        if (!tradersOf(visit.world, trade).contains(visit.playerId())) continue;
        const Cost goods = costIn(trade);
        sum = {sum.wood + goods.wood, sum.stone + goods.stone, sum.iron + goods.iron};
    }
    return sum;
}

json::value tradingData(const Visit& visit) {
    Record& target = targetTown(visit.world, whole(visit.params, "target_id"));
    const int market = levelOf(visit.town(), "market");
    Record data{{"needed_market_level_to_trade_with_another_island", marketForOtherIslands},
                {"available_capacity", freeTradeCapacity(visit.world, visit.town())},
                {"max_capacity", tradeCapacityOf(visit.town())},
                {"market_level", market},
                {"same_island", whole(target, "island_id") == whole(visit.town(), "island_id")},
                {"duration", tradersTime(visit.world, visit.town(), target)},
                {"storage_volume", storedIn(visit.world, target)},
                {"incoming_resources", asRecord(goodsBoundFor(visit, target))}};
    if (whole(target, "player_id") == visit.playerId())
        data["resources"] = asRecord(costIn(countResources(visit.world, target)));
    return data;
}

json::value sendGoods(const Visit& visit) {
    Record& town = visit.town();
    const Record& target = targetTown(visit.world, whole(visit.params, "target_id"));
    const Cost goods = costIn(visit.params);
    checkSending(visit.world, town, whole(target, "id"));
    checkGift(visit.world, target);
    if (whole(target, "island_id") != whole(town, "island_id") && levelOf(town, "market") < marketForOtherIslands)
        throw Refusal("Your marketplace is too small to trade with other islands.");
    // The smallest amount is tested because a sum can hide a negative one: 500 wood and -200 stone
    // have a bulk of 300, which could pass the check of capacity below.
    if (goods == Cost() || std::min({goods.wood, goods.stone, goods.iron}) < 0)
        throw Refusal("You have not chosen any resources.");
    if (bulkOf(visit.params) > double(freeTradeCapacity(visit.world, town)))
        throw Refusal("Your traders cannot carry that much.");
    pay(visit.world, town, goods);

    Record trade = asRecord(goods);
    trade.insert({{"origin_town_id", whole(town, "id")},
                  {"destination_town_id", whole(target, "id")},
                  {"started_at", visit.world.now()},
                  {"arrival_at", visit.world.now() + tradersTime(visit.world, visit.town(), target)}});
    sendTrade(visit.world, std::move(trade));
    return nullptr;
}

json::value callGoodsBack(const Visit& visit) {
    const Record* trade = visit.world.find("trades", whole(visit.params, "id"));
    Record* origin = trade ? townAt(visit.world, *trade, "origin") : nullptr;
    if (!origin || whole(*origin, "player_id") != visit.playerId() || !canBeCalledBack(visit.world, *trade))
        throw Refusal("These goods can no longer be called back.");
    checkRoom(visit.world, *origin, costIn(*trade));
    // Comes before endTrade(), which destroys the row that the pointer refers to and then tells
    // the origin town, by now with the goods in it. Goods called back are in stock at once, unlike
    // those that turn round.
    receive(visit.world, *origin, costIn(*trade));
    endTrade(visit.world, whole(*trade, "id"));
    return nullptr;
}

const Call<Visit> tradeCalls[] = {
    {"ApiTownInfo.getTrading", "target_id:int",
     "needed_market_level_to_trade_with_another_island:int, available_capacity:int, max_capacity:int, "
     "market_level:int, same_island:bool, duration:int, storage_volume:int, "
     "incoming_resources(wood:int, stone:int, iron:int), resources?(wood:int, stone:int, iron:int)",
     tradingData},
    {"ApiTownInfo.trade",
     "target_id:int, wood:int, iron:int, stone:int",
     "",
     sendGoods,
     {.confirmation = "The goods are on their way."}},
    {"ApiTrade.cancel", "id:int", "", callGoodsBack},
};

// The moment from which the goods can't be called back, if the traders haven't been told of it.
Seconds endOfRecall(const Record& trade) {
    const bool isNews = trade.contains("started_at") && !flag(trade, "is_final");
    return isNews ? whole(trade, "started_at") + cancelTime : Due::never;
}

void tellEndOfRecall(World& world, Id id) {
    Record& trade = world.table("trades").at(id);
    // The mark makes endOfRecall() answer never from now on, so that this due doesn't come up
    // again for the same trade.
    trade["is_final"] = true;
    tellTrade(world, trade);
}

const Due tradeDues[] = {{"trades", [](const Record& trade) { return whole(trade, "arrival_at"); }, deliverTrade},
                         {"trades", endOfRecall, tellEndOfRecall}};

}  // namespace

Record& sendTrade(World& world, Record wishes) {
    Record& trade = world.add("trades", std::move(wishes));
    tellTrade(world, trade);
    if (Record* carrier = carrierOf(world, trade)) tellTown(world, *carrier);
    return trade;
}

Record endTrade(World& world, Id id) {
    // The id must exist, as extract() gives an empty node for an unknown one. The record is moved
    // out, so earlier references to the row end here.
    Record trade = std::move(world.table("trades").extract(id).mapped());
    for (const Id player : tradersOf(world, trade)) world.gone(player, "Trade", id);
    if (Record* carrier = carrierOf(world, trade)) tellTown(world, *carrier);
    return trade;
}

void tellTradesOf(World& world, const Record& town) {
    for (const auto& [id, trade] : world.table("trades"))
        if (concernsTown(world, trade, town)) tellTrade(world, trade);
}

void handOverTrades(World& world, const Record& town, Id loser) {
    for (auto& [id, trade] : world.table("trades")) {
        if (!concernsTown(world, trade, town)) continue;
        const Record* const origin = townAt(world, trade, "origin");
        // The town already has its new owner, so an origin that still belongs to the loser is
        // another town, and this one is the goal. Goods that left the conquered town go on to
        // where they were sent.
        if (origin && whole(*origin, "player_id") == loser) turnBack(world, trade);
        tellChangedTrade(world, trade, loser);
    }
}

std::int64_t takeGoldUnderWay(World& world, Id player) {
    std::int64_t gold = 0;
    for (auto& [id, trade] : world.table("trades"))
        if (const Record* goal = townAt(world, trade, "destination"); goal && whole(*goal, "player_id") == player) {
            gold += whole(trade, "gold");
            // Erased so that deliverTrade() doesn't pay the gold out a second time; the row goes
            // on with its goods.
            trade.erase("gold");
        }
    return gold;
}

void leaveTrades(World& world, Id player) {
    for (auto& [id, trade] : world.table("trades")) {
        const std::set<Id> traders = tradersOf(world, trade);
        // Two different owners mean a town at each end, so the lookups below don't give null.
        // Trades among the leaver's own towns or with a village stay as they are.
        if (traders.size() < 2 || !traders.contains(player)) continue;
        const bool isFromLeaver = whole(*townAt(world, trade, "origin"), "player_id") == player;
        for (const std::string& end : tradeEnds) trade[end + "_town_name"] = text(*townAt(world, trade, end), "name");
        if (isFromLeaver) {
            // Without an origin the trade can't be called back or turned away by a siege.
            // carrierOf() now names the goal, so a "paid" of 0 has to take the place of the bulk
            // in freeTradeCapacity().
            trade.erase("origin_town_id");
            trade["paid"] = 0;  // as the traders aren't the receiver's
        } else if (trade.contains("started_at")) {
            turnBack(world, trade);
        }
        tellTrade(world, trade);
    }
}

double tradersHaste(World& world, const Record& town) {
    const Record* const owner = world.find("players", whole(town, "player_id"));
    const bool hasCaptain = owner && hasAdvisor(world, *owner, "captain");
    return (hasCaptain ? CAPTAINS_TRADERS : 1) * (1 + skillIn(world, whole(town, "id"), "helena") / 100);
}

Seconds tradersTime(World& world, const Record& from, const Record& to) {
    return wayTime(world, tilesBetween(world, from, to), tradersSpeed * tradersHaste(world, from));
}

std::int64_t tradeCapacityOf(const Record& town) {
    // Beyond its first level the office adds nothing: a market of level 10 carries 4000, or 6000
    // with an office of whatever level.
    return levelOf(town, "market") * (levelOf(town, "trade_office") > 0 ? capacityWithOffice : capacityPerLevel);
}

std::int64_t freeTradeCapacity(World& world, const Record& town) {
    double free = double(tradeCapacityOf(town));
    // Where "paid" is given, it counts instead of the bulk: 500 wood from a village for which 300
    // was paid take up 300 of the receiving town's capacity.
    for (const char* table : {"trades", "wonder_gifts"})
        for (const auto& [id, trade] : world.table(table))
            if (carrierOf(world, trade) == &town) free -= number(trade, "paid", bulkOf(trade));
    for (const auto& [id, offer] : world.table("offers"))
        if (whole(offer, "town_id") == whole(town, "id") && text(offer, "offer_type") != "gold")
            free -= number(offer, "offer");
    // More can be bound than the town can carry, for instance after its market has lost levels:
    // 2000 less 2500 gives 0 and not -500.
    return std::int64_t(std::max(0.0, free));
}

extern const Feature tradeFeature{.calls = tradeCalls, .dues = tradeDues, .initialData = tradesData};

}  // namespace korvadia::practice
