// The gold exchange. Each ocean has its own. The more the exchange has of a resource, the cheaper it sells that.

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/market/Market.h"
#include "practice/features/market/Trades.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// These names are also the keys of the exchange's stocks, of the parameters of its calls and of
// the trades that carry the goods, so a change here reaches all three.
constexpr const char* traded[] = {"wood", "stone", "iron"};
// The usual stock is what a new exchange starts with and also the goal of the daily drift in
// passMarketDay.
constexpr std::int64_t exchangeRoom = 10000, usualStock = 5000;
constexpr double basePrice = 0.05, elasticity = 0.04, stockModifier = 0, taxRate = 0.1;
constexpr std::int64_t dailyStock = 1000;
constexpr int dailyOffers = 8;
constexpr Seconds offerLasts = 300;

// A purchase or sale from the player's point of view. dealIn makes sure that the amount is
// positive in both directions, so isBuying alone tells which way the goods go.
struct Deal {
    bool isBuying = false;
    std::string resource = {};
    std::int64_t amount = 0;
};

// The price of one unit at a given stock. It falls in a straight line as the stock grows, which
// priceOf relies on.
double marginalPrice(double stock) { return basePrice - stock * elasticity / (double(exchangeRoom) + stockModifier); }

// The client estimates the price by the same formula.
std::int64_t priceOf(const Deal& deal, const Record& exchange) {
    // A sale counts as a negative amount, so that stock - amount is the stock after the deal in
    // both directions.
    const double stock = number(exchange, deal.resource), amount = double(deal.isBuying ? deal.amount : -deal.amount);
    // Because the price is linear, the mean of the prices before and after the deal, times the
    // amount, is the exact sum. At a stock of 5000, buying 500 gives (0.03 + 0.032) * 250 = 15.5,
    // and selling 500 gives (0.03 + 0.028) * -250 = -14.5.
    const double gold = (marginalPrice(stock) + marginalPrice(stock - amount)) * (amount / 2);
    // Rounding favors the exchange: the 15.5 become 17.05 with the tax and cost 18 gold, while a
    // sale worth 14.5 pays 14.
    return std::int64_t(deal.isBuying ? std::ceil(gold * (1 + taxRate)) : std::floor(-gold));
}

// A purchase is limited by the stock, a sale by the room that is left. This keeps a deal from
// taking the stock below 0 or above exchangeRoom.
std::int64_t mostOf(const Deal& deal, const Record& exchange) {
    const std::int64_t stock = whole(exchange, deal.resource);
    return deal.isBuying ? stock : exchangeRoom - stock;
}

// Reads a number of the call: confirmations send their numbers as texts.
std::int64_t figure(const Record& params, std::string_view key) {
    const std::string written = text(params, key);
    return written.empty() ? whole(params, key) : toInt(written);
}

// Exactly one resource must be named. A call that names two is refused, even if one of the amounts
// is 0.
Deal dealIn(const Record& params) {
    Deal deal{.isBuying = text(params, "type") == "buy"};
    int resources = 0;
    for (const char* resource : traded)
        if (params.contains(resource)) {
            deal.resource = resource;
            deal.amount = figure(params, resource);
            ++resources;
        }
    if (resources != 1 || deal.amount <= 0) throw Refusal("You have not chosen any resources.");
    return deal;
}

// Reads through exchangeOf, so an ocean without an exchange gets one with the usual stocks first.
Record exchangeRecord(World& world, const Record& town) {
    const Record& exchange = exchangeOf(world, town);
    Record told{{"sea_id", world.sea().island(whole(town, "island_id")).sea()}};
    for (const char* resource : traded)
        told[resource] = {{"capacity", exchangeRoom}, {"stock", whole(exchange, resource)}};
    return told;
}

// Both offerFor and confirmOffer run these checks, as gold, goods and traders may have changed
// between the two calls. Nothing is paid here.
void checkDeal(const Visit& visit, const Deal& deal, std::int64_t gold) {
    Record& town = visit.town();
    if (!mayTradeGold(visit, marketForExchange)) throw Refusal("Your marketplace is too small for the gold exchange.");
    checkSending(visit.world, town, 0);
    if (deal.amount > freeTradeCapacity(visit.world, town)) throw Refusal("Your traders cannot carry that much.");
    // Small sales reach this: 30 wood at a stock of 5000 are worth about 0.9 gold, which priceOf
    // rounds down to 0. A purchase costs at least 1, since its price is rounded up.
    if (gold <= 0) throw Refusal("The gold exchange pays nothing for so little.");
    if (deal.isBuying && gold > whole(visit.player, "gold")) throw Refusal("You do not have enough gold.");
    if (!deal.isBuying && double(deal.amount) > number(countResources(visit.world, town), deal.resource))
        throw Refusal("Not enough resources.");
}

// What the exchange offers at this moment: the whole deal, or as much of it as possible.
json::value offerFor(const Visit& visit, const Deal& asked) {
    const Record& exchange = exchangeOf(visit.world, visit.town());
    Deal deal = asked;
    // With a stock of 5000, a player who asks for 6000 is offered 5000, and the result below is
    // "rates_changed".
    deal.amount = std::min(asked.amount, mostOf(asked, exchange));
    if (deal.amount <= 0) throw Refusal("The gold exchange does not trade this resource at the moment.");
    const std::int64_t gold = priceOf(deal, exchange);
    checkDeal(visit, deal, gold);
    const std::string mac = Realm::secret();
    // Stored after the checks, so a refusal leaves an earlier offer as it was. There is one place
    // for an offer per player: a new one replaces the last, whose mac then no longer fits.
    visit.player["exchange_offer"] = {{"mac", mac}, {"ends_at", visit.world.now() + offerLasts}};
    const bool isAsAsked = deal.amount == asked.amount && gold == figure(visit.params, "gold");
    return {{"result", isAsAsked ? "success" : "rates_changed"},
            {"offer",
             {{"type", deal.isBuying ? "buy" : "sell"},
              {"resource_type", deal.resource},
              {"resource_amount", deal.amount},
              {"gold", gold}}},
            {"mac", mac},
            {"exchange", exchangeRecord(visit.world, visit.town())}};
}

json::value requestOffer(const Visit& visit) { return offerFor(visit, dealIn(visit.params)); }

json::value confirmOffer(const Visit& visit) {
    World& world = visit.world;
    Record& town = visit.town();
    Record& exchange = exchangeOf(world, town);
    const Deal deal = dealIn(visit.params);
    const Record& offer = part(visit.player, "exchange_offer");
    // A call without a matching mac, or one that comes too late, gets a new offer instead of a
    // refusal.
    const bool isInTime = text(offer, "mac") == text(visit.params, "mac") && whole(offer, "ends_at") > world.now();
    // The price is computed anew from the present stock. If somebody else has traded in between,
    // it may differ from the gold that the player agreed to, and the player is asked again.
    const std::int64_t gold = priceOf(deal, exchange);
    if (!isInTime || deal.amount > mostOf(deal, exchange) || gold != figure(visit.params, "gold"))
        return offerFor(visit, deal);

    checkDeal(visit, deal, gold);
    // An offer serves for one deal. This comes after the checks, so a refused confirmation can be
    // repeated until the offer ends.
    visit.player.erase("exchange_offer");
    // Sold goods leave the town now and the gold for them comes at once. Bought goods are not
    // added here: they arrive with the trade below.
    if (!deal.isBuying) pay(world, town, costIn({{deal.resource, deal.amount}}));
    addGold(world, visit.player, deal.isBuying ? -gold : gold);
    // The stock changes now and not when the traders arrive, so the next price already reflects
    // this deal.
    exchange[deal.resource] = whole(exchange, deal.resource) + (deal.isBuying ? -deal.amount : deal.amount);
    // The exchange has no town, so its end of the trade has a type in place of a town id.
    sendTrade(world, {{deal.isBuying ? "origin_town_type" : "destination_town_type", "premium_exchange"},
                      {deal.isBuying ? "destination_town_id" : "origin_town_id", whole(town, "id")},
                      {"arrival_at", world.now() + exchangeTime(world)},
                      {deal.resource, deal.amount}});
    return {{"result", "success"}, {"mac", ""}, {"exchange", exchangeRecord(world, town)}};
}

json::value exchangeData(const Visit& visit) { return exchangeRecord(visit.world, visit.town()); }

// Other players trade, too: each day the exchanges come closer to their usual stocks, and settlers renew some offers.
// Row 1 of the table "market_days" has the next day's moment.
void passMarketDay(World& world, Id id) {
    Record& days = world.table("market_days").at(id);
    // Counts from the planned moment and not from now, so a late run does not shift the days that
    // follow.
    days["next_at"] = whole(days, "next_at") + day;
    for (auto& [ocean, exchange] : world.table("exchanges"))
        for (const char* resource : traded) {
            const std::int64_t stock = whole(exchange, resource, usualStock);
            // Moves by at most dailyStock and does not overshoot: 7300 becomes 6300, while 5400
            // becomes 5000.
            exchange[resource] = stock + std::clamp(usualStock - stock, -dailyStock, dailyStock);
        }
    offerAsSettlers(world, dailyOffers);
}

// Adds the row that starts the cycle, and leaves an existing one alone, so that a player who loads
// the game does not put off the next market day.
void beginMarketDays(const Visit& visit, Record&) {
    if (!visit.world.find("market_days", 1))
        visit.world.add("market_days", {{"id", 1}, {"next_at", visit.world.now() + day}});
}

const Due exchangeDues[] = {{"market_days", [](const Record& days) { return whole(days, "next_at"); }, passMarketDay}};

// The table of calls keeps pointers into these strings. They must live as long as the table and
// stand above it, because the variables of a file are initialized from top to bottom.
const std::string stateShape =
    "sea_id:int, wood(capacity:int, stock:int), stone(capacity:int, stock:int), iron(capacity:int, stock:int)";
const std::string offerShape =
    "result:text, offer?(type:text, resource_type:text, resource_amount:number, gold:number), mac:text, exchange(" +
    stateShape + ")";

const Call<Visit> exchangeCalls[] = {
    {"ApiPremiumExchange.read", "", stateShape.c_str(), exchangeData},
    {"ApiPremiumExchange.requestOffer",
     "type:text=buy|sell, gold:int, wood?:int, stone?:int, iron?:int, offer_source:text=main|preset",
     offerShape.c_str(), requestOffer},
    {"ApiPremiumExchange.confirmOffer",
     "type:text=buy|sell, gold:text, mac:text, offer_source:text=main|preset, wood?:text, stone?:text, iron?:text",
     offerShape.c_str(), confirmOffer},
};

}  // namespace

// emplace leaves existing stocks alone, so the usual stock goes only to resources that the row
// does not have yet.
Record& exchangeOf(World& world, const Record& town) {
    const Id id = 1 + world.sea().island(whole(town, "island_id")).sea();  // oceans count from 0, and ids from 1
    Record& exchange = world.table("exchanges")[id];
    for (const char* resource : traded) exchange.emplace(resource, usualStock);
    return exchange;
}

Seconds exchangeTime(const World& world) { return world.lasting(900); }

// The client gets the very constants that priceOf uses. If the formula changes, its estimate no
// longer fits.
Record exchangeRules() {
    return {{"tax_rate", taxRate},
            {"resource_base_price", basePrice},
            {"stock_size_modifier", stockModifier},
            {"resource_price_elasticity", elasticity}};
}

// Shows the exchange as up to six offers of 500 units: three purchases and three sales, at the
// present prices.
std::vector<Record> exchangeOffers(const Visit& visit) {
    std::vector<Record> offers;
    if (!mayTradeGold(visit, marketForExchange)) return offers;
    const Record& exchange = exchangeOf(visit.world, visit.town());
    Id id = 0;
    for (const bool isBuying : {true, false})
        for (const char* resource : traded) {
            const Deal deal{isBuying, resource, 500};
            const std::int64_t gold = priceOf(deal, exchange), offer = isBuying ? deal.amount : gold,
                               demand = isBuying ? gold : deal.amount;
            // Counted before the check below, so a skipped offer does not shift the ids of the
            // others: 1 to 3 are purchases and 4 to 6 sales. The check also keeps the ratio's
            // divisor above 0, as even the cheapest sale, at a stock of 9500, pays 5 gold.
            ++id;
            if (deal.amount > mostOf(deal, exchange)) continue;
            offers.push_back({{"id", id},
                              {"offer", offer},
                              {"offer_type", isBuying ? resource : "gold"},
                              {"demand", demand},
                              {"demand_type", isBuying ? "gold" : resource},
                              {"ratio", double(demand) / double(offer)},
                              {"max_distance", 0},
                              {"player_name", ""},
                              {"duration", exchangeTime(visit.world)},
                              {"flag_type", "premium_exchange"}});
        }
    return offers;
}

// A const at namespace scope is private to its file unless it is declared extern. The same holds
// for the features of the other files.
extern const Feature exchangeFeature{.calls = exchangeCalls, .dues = exchangeDues, .initialData = beginMarketDays};

}  // namespace korvadia::practice
