/*
 * Keeps trades from sending to delivery, and records where a player's merchant stands. sendTrade
 * stores a trade and tells the players at both ends; once arrival_at is reached, deliverTrade
 * removes it, credits the destination and tells the same players that it is gone. The ends may be
 * players' towns or farm towns, and townAt keeps them apart for the other functions.
 */
#include "practice/Trades.h"

#include <set>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"

namespace korvadia::practice {
namespace {

// These are prefixes of keys: "origin" leads to "origin_town_id" and "origin_town_type".
const std::string tradeEnds[] = {"origin", "destination"};

// A trade that names no type for an end means a player's town there.
std::string typeAt(const Record& trade, const std::string& end) { return text(trade, end + "_town_type", "game_town"); }

Record* townAt(World& world, const Record& trade, const std::string& end) {
    // Null for a farm town as well as for a town that does not exist. The type must be checked
    // first, as a farm town's id could otherwise be looked up among the towns.
    return typeAt(trade, end) == "game_town" ? world.find("towns", whole(trade, end + "_town_id")) : nullptr;
}

std::set<Id> tradersOf(World& world, const Record& trade) {
    // A set, so that a player who trades between two of his own towns is told once.
    std::set<Id> players;
    for (const std::string& end : tradeEnds)
        if (const Record* town = townAt(world, trade, end)) players.insert(whole(*town, "player_id"));
    return players;
}

Record tradeRecord(World& world, const Record& trade) {
    Record record;
    for (const char* key : {"id", "arrival_at", "wood", "stone", "iron", "gold"}) record[key] = whole(trade, key);
    for (const std::string& end : tradeEnds) {
        const Id id = whole(trade, end + "_town_id");
        const Record* town = townAt(world, trade, end);
        record[end + "_town_id"] = id;
        record[end + "_town_type"] = typeAt(trade, end);
        record[end + "_town_name"] = town ? text(*town, "name") : "";
        record[end + "_farm_town_name"] = typeAt(trade, end) == "game_farm_town" ? Archipelago::villageName(id) : "";
    }
    record["cancelable"] = flag(trade, "cancelable");
    return record;
}

Record merchantRecord(const Record& player) {
    const Id town = whole(player, "merchant_town_id");
    // No merchant town is stored as 0 but sent to the client as null.
    return {{"current_town_id", town ? json::value(town) : json::value()}};
}

void tradesData(const Visit& visit, Record& data) {
    json::array trades;
    for (const auto& [id, trade] : visit.world.table("trades"))
        if (tradersOf(visit.world, trade).contains(visit.playerId())) trades.push_back(tradeRecord(visit.world, trade));
    data["trades"] = std::move(trades);
    data["phoenician_salesman"] = merchantRecord(visit.player);
}

void deliverTrade(World& world, Id id) {
    // The trade leaves the table before anything is paid out. The local record keeps it readable
    // for the messages at the end.
    const Record trade = std::move(world.table("trades").extract(id).mapped());
    // If the destination is a farm town or gone, nothing is credited, but the trade still ends.
    if (Record* town = townAt(world, trade, "destination")) {
        receive(world, *town, {int(whole(trade, "wood")), int(whole(trade, "stone")), int(whole(trade, "iron"))});
        tellTown(world, *town);
        // Gold belongs to the player, not the town. It is credited as negative spending: a trade
        // with 50 gold spends -50.
        if (Record* owner = world.find("players", whole(*town, "player_id")))
            spendGold(world, *owner, -int(whole(trade, "gold")));
    }
    for (const Id player : tradersOf(world, trade)) world.gone(player, "Trade", id);
}

const Due tradeDues[] = {{"trades", [](const Record& trade) { return whole(trade, "arrival_at"); }, deliverTrade}};

}  // namespace

Record& sendTrade(World& world, Record wishes) {
    Record& trade = world.add("trades", std::move(wishes));
    // Runs on the stored record and after add, because the message needs the trade's id.
    for (const Id player : tradersOf(world, trade))
        world.changed(player, "Trade", whole(trade, "id"), tradeRecord(world, trade));
    return trade;
}

void moveMerchant(World& world, Record& player, Id town) {
    // A town of 0 means that he is nowhere.
    player["merchant_town_id"] = town;
    world.changed(whole(player, "id"), "PhoenicianSalesman", whole(player, "id"), merchantRecord(player));
}

extern const Feature tradeFeature{.dues = tradeDues, .initialData = tradesData};

}  // namespace korvadia::practice
