// The Phoenician merchant, who sails from one harbor of a player to the next.

#include <algorithm>

#include "core/Number.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/market/Market.h"
#include "practice/features/market/Trades.h"
#include "practice/features/war/Conquest.h"
#include "practice/rules/Prices.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

// Both are in seconds, and pass through world.lasting before use.
constexpr Seconds stay = 8 * 3600, voyage = 2 * 3600;
constexpr double dearer = 1.1;  // the factor by which each purchase of a resource raises its price

// A kind of goods as the merchant brings it. A player's merchant gets a copy of the values in
// JSON, so purchases do not change these tables.
struct Ware {
    const char* name;
    int amount;
    const char* resource;  // the resource that the merchant wants for it
    double price;          // the price of a single one
};
// One wood costs 1.5 iron here, so all 500 would cost 750 at the first price.
constexpr Ware resourceWares[] = {
    {"wood", 500, "iron", 1.5}, {"stone", 500, "wood", 1.25}, {"iron", 400, "stone", 1.75}};
constexpr Ware unitWares[] = {{"hoplite", 15, "iron", 220},
                              {"archer", 20, "wood", 190},
                              {"rider", 6, "iron", 700},
                              {"slinger", 25, "stone", 180}};

// Two of the goods. Each visit brings others.
json::array wares(std::span<const Ware> all, std::int64_t visit) {
    // The visit's number picks two neighbors in the table, and the remainder wraps around. Of
    // three resources, visit 0 brings wood and stone, visit 1 stone and iron, visit 2 iron and
    // wood. The two differ as long as a table has at least two rows.
    json::array chosen;
    for (const std::int64_t number : {visit, visit + 1}) {
        const Ware& ware = all[std::size_t(number) % all.size()];
        chosen.push_back({{"name", ware.name}, {"amount", ware.amount}, {"cost", {{ware.resource, ware.price}}}});
    }
    return chosen;
}

// Keeps the order of townsOf, which is the order of the merchant's round in nextHarbour.
std::vector<Id> harboursOf(World& world, const Record& merchant) {
    std::vector<Id> towns = world.townsOf(whole(merchant, "player_id"));
    std::erase_if(towns, [&](Id town) { return levelOf(world.get("towns", town), "docks") == 0; });
    return towns;
}

// The player's next town with a harbor after this one; 0: the player has no harbor.
Id nextHarbour(World& world, const Record& merchant, Id town) {
    const std::vector<Id> harbours = harboursOf(world, merchant);
    if (harbours.empty()) return 0;
    const auto here = std::ranges::find(harbours, town);
    // After the last harbor comes the first again. A town that is not in the list, such as 0 or
    // one that has lost its harbor, leads to the first as well. With a single harbor, the merchant
    // returns to where he was.
    return here == harbours.end() || here + 1 == harbours.end() ? harbours.front() : here[1];
}

// At sea the place is null and not 0.
Record placeRecord(const Record& merchant) {
    const Id town = whole(merchant, "town_id");
    return {{"current_town_id", town ? json::value(town) : json::value()}};
}

// The player's id also serves as the id of the record, as a player has one merchant.
void tellPlace(World& world, const Record& merchant) {
    const Id player = whole(merchant, "player_id");
    world.changed(player, "PhoenicianSalesman", player, placeRecord(merchant));
}

// Fills in the merchant's goods and departure, unless a world's file has written them.
void unload(World& world, Record& merchant) {
    if (merchant.contains("goods") && merchant.contains("departure_at")) return;
    const std::int64_t visit = whole(merchant, "visits");
    // Counting the visits makes wares choose other goods the next time.
    merchant["visits"] = visit + 1;
    // emplace keeps a field that is already there, so a world's file may give the departure or the
    // goods alone.
    merchant.emplace("departure_at", world.now() + world.lasting(stay));
    merchant.emplace("goods", Record{{"resources", wares(resourceWares, visit)}, {"units", wares(unitWares, visit)}});
}

void land(World& world, Record& merchant, Id town) {
    // unload fills in only what is missing. Without this, the merchant would keep the goods and
    // the departure of his last stay.
    for (const char* old : {"departure_at", "goods"}) merchant.erase(old);
    merchant["town_id"] = town;
    unload(world, merchant);
    tellPlace(world, merchant);
}

// Starts a voyage from a town, or from nowhere if the merchant was at sea. Without a harbor the
// next town is 0, and sailsOrLands then lets him wait. The old goods stay in the record until he
// lands, but cannot be bought, since merchantHere wants him in the town.
void setSail(World& world, Record& merchant) {
    const Id from = whole(merchant, "town_id");
    merchant["next_town_id"] = nextHarbour(world, merchant, from);
    merchant["town_id"] = 0;
    merchant["departure_at"] = world.now();
    merchant["arrival_at"] = world.now() + world.lasting(voyage);
    // A merchant who was already at sea has no place before or after, so there is nothing new to
    // tell.
    if (from) tellPlace(world, merchant);
}

// Finds the player's merchant or adds one. A new one has neither a town nor a goal, and stays that
// way until followHarbours, summon or moveMerchant sets him going.
Record& merchantOf(World& world, Id player) {
    for (auto& [id, merchant] : world.table("merchants")) {
        if (whole(merchant, "player_id") != player) continue;
        // A merchant whom a world's file has put into a town may still lack goods and a departure.
        if (whole(merchant, "town_id")) unload(world, merchant);
        return merchant;
    }
    return world.add("merchants", {{"player_id", player}});
}

// The town decides which field counts: in a harbor the departure, at sea the arrival. Old values
// of the other field may remain in the record and have no effect.
Seconds sailsOrLands(const Record& merchant) {
    if (whole(merchant, "town_id")) return whole(merchant, "departure_at", Due::never);
    return whole(merchant, "next_town_id") ? whole(merchant, "arrival_at", Due::never) : Due::never;
}

void sailOrLand(World& world, Id id) {
    Record& merchant = world.get("merchants", id);
    const Id next = whole(merchant, "next_town_id");
    // Leaves the harbor, or starts another voyage if the harbor he was bound for is gone by now.
    // Otherwise he lands.
    if (whole(merchant, "town_id") || !std::ranges::count(harboursOf(world, merchant), next))
        setSail(world, merchant);
    else
        land(world, merchant, next);
}

// Makes the merchant leave a town whose harbor is gone, and come when the player has built the first harbor.
void followHarbours(const Visit& visit) {
    Record& merchant = merchantOf(visit.world, visit.playerId());
    const Id town = whole(merchant, "town_id"), place = town ? town : whole(merchant, "next_town_id");
    const std::vector<Id> harbours = harboursOf(visit.world, merchant);
    // If there is no harbor left, setSail sets both towns to 0. The second case then applies, and
    // the merchant is left in peace until a harbor exists.
    if (place ? !std::ranges::count(harbours, place) : !harbours.empty()) setSail(visit.world, merchant);
}

void merchantData(const Visit& visit, Record& data) {
    data["phoenician_salesman"] = placeRecord(merchantOf(visit.world, visit.playerId()));
}

json::value merchantInfo(const Visit& visit) {
    World& world = visit.world;
    Record& merchant = merchantOf(world, visit.playerId());
    const Id here = whole(merchant, "town_id");
    // In a harbor the next town is worked out afresh, because next_town_id still holds the goal of
    // the last voyage.
    const Id next = here ? nextHarbour(world, merchant, here) : whole(merchant, "next_town_id");
    const auto nameOf = [&](Id id) {
        const Record* town = world.find("towns", id);
        return town ? text(*town, "name") : "";
    };
    Record offers;
    // The goods show only in the town where the merchant is. Elsewhere both lists are there but
    // empty.
    for (const char* kind : {"resources", "units"})
        offers[kind] = here == whole(visit.town(), "id") ? list(part(merchant, "goods"), kind) : json::array();
    return {{"_data",
             {{"state", here   ? 1
                        : next ? 2
                               : 0},
              {"active_town_harbor_level", levelOf(visit.town(), "docks")},
              {"departure_at", whole(merchant, "departure_at")},
              {"arrival_at",
               here ? whole(merchant, "departure_at") + world.lasting(voyage) : whole(merchant, "arrival_at")},
              {"current_town_id", here},
              {"player_name", text(visit.player, "name")},
              {"description", next ? "" : "The Phoenician merchant only visits cities that have a harbor."},
              {"current_town_name", nameOf(here)},
              {"next_town_name", nameOf(next)},
              {"goods", offers}}}};
}

void checkHarbour(const Visit& visit) {
    if (siegeOf(visit.world, whole(visit.town(), "id"))) throw Refusal("The merchant avoids a besieged city.");
}

// The gate to trading and sending on: both need the merchant in the present town, and no siege
// there.
Record& merchantHere(const Visit& visit) {
    checkHarbour(visit);
    Record& merchant = merchantOf(visit.world, visit.playerId());
    if (whole(merchant, "town_id") != whole(visit.town(), "id")) throw Refusal("The merchant is no longer here.");
    return merchant;
}

json::value summon(const Visit& visit) {
    checkHarbour(visit);
    Record& merchant = merchantOf(visit.world, visit.playerId());
    if (levelOf(visit.town(), "docks") == 0) throw Refusal("This city has no harbor.");
    if (whole(merchant, "town_id") == whole(visit.town(), "id")) throw Refusal("The merchant is already here.");
    // The gold is spent after the checks, so that those refusals cost nothing.
    spendGold(visit.world, visit.player, goldFor("immediate_call_phoenician_salesman"));
    // He lands at once, from sea or from another harbor, and with new goods, since land drops the
    // old ones.
    land(visit.world, merchant, whole(visit.town(), "id"));
    return merchantInfo(visit);
}

json::value sendOn(const Visit& visit) {
    setSail(visit.world, merchantHere(visit));
    return merchantInfo(visit);
}

// Pays for the goods, and takes them off the merchant's list.
void buy(const Visit& visit, json::array& all, const std::string& name, std::int64_t amount) {
    const auto ware = std::ranges::find(all, name, [](json::value& one) { return text(one.as_object(), "name"); });
    const std::int64_t left = ware == all.end() ? 0 : whole(ware->as_object(), "amount");
    // Goods that are not on the list count as 0 left, so whatever amount is asked for is refused.
    // Past this line, ware points to a real entry.
    if (amount <= 0 || amount > left) throw Refusal("The merchant does not have that many.");
    // A copy, as the loop turns the price of one into the price of the whole purchase, while the
    // list must keep the price of one.
    Record cost = part(ware->as_object(), "cost");
    // The total is rounded, not the single price: 7 stone at 1.25 wood are 8.75 and cost 9.
    for (auto& [resource, price] : cost) price = roundNearest(number(cost, resource) * double(amount));
    pay(visit.world, visit.town(), costIn(cost));
    visit.player["bought_from_merchant"] = whole(visit.player, "bought_from_merchant") + amount;
    ware->as_object()["amount"] = left - amount;
    // Goods that are sold out leave the list, so buyResources finds no price to raise for them.
    if (amount == left) all.erase(ware);
}

json::value buyResources(const Visit& visit) {
    const std::string name = text(visit.params, "resource_name");
    const std::int64_t amount = whole(visit.params, "resource_amount");
    // A reference into the merchant's record. The lower amounts and higher prices therefore last
    // for the rest of his stay.
    json::array& offers = list(part(merchantHere(visit), "goods"), "resources");
    buy(visit, offers, name, amount);
    // The price rises once per purchase, however large it was, and is kept to two decimals: after
    // one purchase, wood costs 1.65 iron instead of 1.5. The prices of units do not rise.
    for (json::value& offer : offers)
        if (text(offer.as_object(), "name") == name)
            for (auto& [resource, price] : part(offer.as_object(), "cost"))
                price = roundNearest(price.to_number<double>() * dearer * 100) / 100;
    receive(visit.world, visit.town(), costIn({{name, amount}}));
    tellTown(visit.world, visit.town());
    return {{"goods", {{"resources", offers}}}};
}

json::value buyUnits(const Visit& visit) {
    const std::string name = text(visit.params, "unit_name");
    const std::int64_t amount = whole(visit.params, "unit_amount");
    json::array& offers = list(part(merchantHere(visit), "goods"), "units");
    const UnitRule* const unit = unitRule(name);
    if (!unit) throw Refusal("The merchant does not have that many.");
    // Checked before buy, which pays, so that a refusal here costs nothing.
    if (amount * unit->population > populationOf(visit.world, visit.town()).free())
        throw Refusal("Not enough free population.");
    buy(visit, offers, name, amount);
    const Id town = whole(visit.town(), "id");
    station(visit.world, town, town, {{name, amount}});
    tellTown(visit.world, visit.town());
    return nullptr;
}

// These strings stand above the table of calls because it takes pointers into them when it is
// initialized.
const std::string resourcesShape = "resources[](name:text, amount:int, cost{}:number)";
const std::string merchantShape =
    "_data(state:int, active_town_harbor_level:int, departure_at:int, arrival_at:int, current_town_id:int, "
    "player_name:text, description:prose, current_town_name:text, next_town_name:text, goods(" +
    resourcesShape + ", units[](name:text, amount:int, cost{}:number)))";
const std::string boughtShape = "goods(" + resourcesShape + ")";

const Call<Visit> merchantCalls[] = {
    {"ApiPhoenicianSalesman.getData", "", merchantShape.c_str(), merchantInfo, {.version = 2}},
    {"ApiPhoenicianSalesman.callForGoldAndReturnData", "", merchantShape.c_str(), summon, {.version = 2}},
    {"ApiPhoenicianSalesman.moveOnAndReturnData", "", merchantShape.c_str(), sendOn, {.version = 2}},
    {"ApiPhoenicianSalesman.tradeResources", "resource_name:text=wood|stone|iron, resource_amount:int",
     boughtShape.c_str(), buyResources},
    {"ApiPhoenicianSalesman.tradeUnits", "unit_name:text, unit_amount:int", "", buyUnits},
};

const Due merchantDues[] = {{"merchants", sailsOrLands, sailOrLand}};

}  // namespace

// With a town, the merchant lands there at once. With 0, he sets out for the next harbor.
void moveMerchant(World& world, const Record& player, Id town) {
    Record& merchant = merchantOf(world, whole(player, "id"));
    if (town)
        land(world, merchant, town);
    else
        setSail(world, merchant);
}

extern const Feature merchantFeature{
    .calls = merchantCalls, .dues = merchantDues, .initialData = merchantData, .keepUp = followHarbours};

}  // namespace korvadia::practice
