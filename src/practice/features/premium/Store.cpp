/*
 * Sells gold and advisors for play money and runs the offers for a first purchase. A purchase
 * takes two steps: purchase() checks the wish and adds a row, then book() hands over the goods and
 * erases the row, so that a purchase left open can be found and booked later. Offers live beside
 * this: a due tells them to the player and later ends them, and booking gold ends them early. The
 * page answerStore() leads to the steps, while the game's own call only lists the products.
 */
#include "practice/features/premium/Store.h"

#include <algorithm>
#include <cmath>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/rules/Prices.h"

// The store, where everything is paid with play money. A purchase that isn't booked yet is a row of the table
// "purchases", with the "bonus" in per cent of the offer under which it was paid. An offer for a player's first
// purchase is a row of "gold_offers": {"bonus": 20, "ends_in": 5400}.
namespace korvadia::practice {

namespace {

// An advisor product has an `advisor` and 0 gold; for a gold product `advisor` is null. Code below
// tells the two apart by that pointer alone.
constexpr struct StoreProduct {
    const char* id;
    const char* title;
    int cents;
    int gold;
    const char* advisor = nullptr;
} storeProducts[] = {
    {"korva.gold.100", "100 gold (practice)", 499, 100},
    {"korva.gold.250", "250 gold (practice)", 999, 250},
    {"korva.gold.600", "600 gold (practice)", 1999, 600},
    {"korva.gold.1500", "1500 gold (practice)", 3999, 1500},
    {"korva.advisor.curator", "Administrator (practice)", 499, 0, "curator"},
    {"korva.advisor.trader", "Merchant (practice)", 499, 0, "trader"},
    {"korva.advisor.priest", "High Priestess (practice)", 499, 0, "priest"},
    {"korva.advisor.commander", "Commander (practice)", 499, 0, "commander"},
    {"korva.advisor.captain", "Captain (practice)", 499, 0, "captain"},
};

// Null for an unknown id. The ids are compared by their characters, because a string_view is on
// one side.
const StoreProduct* soldAs(std::string_view id) {
    const auto found = std::ranges::find(storeProducts, id, &StoreProduct::id);
    return found == std::end(storeProducts) ? nullptr : &*found;
}

// Must give the same text whenever it is called for the same player and product: productList()
// hands it out and purchase() builds it again to compare. Player 1001 gets "1001:korva.gold.100".
std::string signatureFor(Id player, std::string_view product) {
    return std::to_string(player) + ":" + std::string(product);
}

json::value productList(const Visit& visit) {
    json::array list;
    for (const StoreProduct& product : storeProducts) {
        // "_id" is the place in storeProducts counted from 1, so the first gold product has 1 and
        // the first advisor 5. A product put in between shifts the numbers after it.
        Record record{{"id", product.id},
                      {"_id", &product - storeProducts + 1},
                      {"product_type", product.advisor ? "advisor" : "gold"},
                      {"product_amount", product.gold},
                      {"external_product_id", product.id},
                      {"signature", signatureFor(visit.playerId(), product.id)},
                      {"feature_main_type", "mobile"}};
        if (product.advisor) record["data"] = {{"feature", product.advisor}, {"duration", advisorDays}};
        list.push_back(std::move(record));
    }
    return list;
}

// Offers

Record offerRecord(const Record& offer) {
    return {{"id", whole(offer, "id")}, {"ends_at", whole(offer, "ends_at")}, {"bonus", whole(offer, "bonus")}};
}

// Gives ids instead of rows, so that a caller can erase the offers while it goes through the list.
std::vector<Id> offersOf(World& world, Id player) {
    std::vector<Id> ids;
    for (const auto& [id, offer] : world.table("gold_offers"))
        if (whole(offer, "player_id") == player) ids.push_back(id);
    return ids;
}

void offerData(const Visit& visit, Record& data) {
    json::array& icons = list(data, "crm_icons");
    for (const Id id : offersOf(visit.world, visit.playerId()))
        icons.push_back(offerRecord(visit.world.get("gold_offers", id)));
}

void endOffer(World& world, Id id) {
    // The owner is read first, because the row is gone when he is told.
    const Id player = whole(world.get("gold_offers", id), "player_id");
    world.table("gold_offers").erase(id);
    world.gone(player, "OneTimeBonus", id);
}

// A new offer is due at once, to be told; after that its end is due.
Seconds nextOfOffer(const Record& offer) { return flag(offer, "is_told") ? whole(offer, "ends_at") : 0; }

// Handles both moments of an offer. The first time "is_told" is missing, so the offer is told and
// nextOfOffer() moves on to "ends_at"; the second time the flag is set and the offer ends.
void tellOffer(World& world, Id id) {
    Record& offer = world.get("gold_offers", id);
    if (flag(offer, "is_told")) return endOffer(world, id);
    // Without this flag the offer would stay due at 0 and never reach its end.
    offer["is_told"] = true;
    world.changed(whole(offer, "player_id"), "OneTimeBonus", id, offerRecord(offer));
}

constexpr Due offerDues[] = {{"gold_offers", nextOfOffer, tellOffer}};

// The store's page, which is asked by a JSON object and answers with JSON

// What the player's offer adds now. It is for the first purchase.
std::int64_t bonusFor(World& world, Id id) {
    const Record* const player = world.find("players", id);
    const std::vector<Id> offers = offersOf(world, id);
    // 0 means no bonus: for an unknown player, after gold has been bought, or without an offer.
    if (!player || flag(*player, "has_bought_gold") || offers.empty()) return 0;
    // Of several offers only the first in the table counts; their bonuses aren't added up.
    return whole(world.get("gold_offers", offers.front()), "bonus");
}

// Uses the bonus that was stored with the purchase, not the offer of this moment, which may have
// ended since. 600 gold with a bonus of 20 give 600 + 120 = 720.
void bookGold(World& world, Record& player, int gold, std::int64_t bonus) {
    for (const Id id : offersOf(world, whole(player, "id"))) endOffer(world, id);
    player["has_bought_gold"] = true;
    addGold(world, player, gold + std::llround(gold * 0.01 * double(bonus)));
}

json::value sold(World& world, bool isGerman) {
    const auto spoken = [&](const std::string& english) {
        return isGerman ? putIntoGerman(english, world.complaints()) : english;
    };
    json::array products;
    for (const StoreProduct& product : storeProducts) {
        const std::string price = std::to_string(product.cents / 100) + "." + std::to_string(product.cents % 100);
        products.push_back({{"id", product.id},
                            {"cents", product.cents},
                            {"price", spoken(price + " play money")},
                            {"title", spoken(product.title)}});
    }
    return products;
}

// The rows go out whole, so the client also gets the "id" that book() asks for.
json::value openPurchases(World& world, const Record& wish) {
    json::array open;
    for (const auto& [id, purchase] : world.table("purchases"))
        if (whole(purchase, "player_id") == whole(wish, "player")) open.push_back(purchase);
    return open;
}

// Null if the signature isn't the one that this player got for the product.
json::value purchase(World& world, const Record& wish) {
    const Id player = whole(wish, "player");
    const std::string product = text(wish, "product");
    if (!soldAs(product) || text(wish, "signature") != signatureFor(player, product)) return nullptr;
    // The bonus is fixed here, when the player pays.
    return world.add("purchases", {{"player_id", player}, {"product", product}, {"bonus", bonusFor(world, player)}});
}

json::value book(World& world, const Record& wish) {
    // Booking the same id again finds no row and so gives nothing a second time. The client gets
    // null either way.
    const Record* const open = world.find("purchases", whole(wish, "id"));
    Record* const player = open ? world.find("players", whole(*open, "player_id")) : nullptr;
    if (!player) return nullptr;  // the purchase was booked before
    // Relies on purchase(), which stores only products that soldAs() finds. A product therefore
    // has to stay in storeProducts as long as purchases of it are open.
    const StoreProduct& product = *soldAs(text(*open, "product"));
    // The stored bonus is only used for gold; an advisor serves for the same number of days with
    // or without it.
    if (product.advisor)
        hireAdvisor(world, *player, product.advisor, advisorDays * day);
    else
        bookGold(world, *player, product.gold, whole(*open, "bonus"));
    // Erased last, because `open` points to this row and is still read above.
    world.table("purchases").erase(whole(wish, "id"));
    return nullptr;
}

const Call<Visit> storeCalls[] = {
    {"ApiMobileProducts.getProductList", "platform:text=apple|google",
     "[](id:text, _id:int, product_type:text=gold|advisor, product_amount:int, external_product_id:text, "
     "signature:text, feature_main_type:text, data?(feature:text, duration:int))",
     productList},
};

}  // namespace

Page answerStore(Realm& realm, const PageRequest& request) {
    World& world = realm.world(request.host);
    const Record wish = recordFrom(request.body);
    // The last part of the path chooses the step: a path ending in "/book" gives "book". Without a
    // slash, rfind() gives npos, and adding 1 makes it 0, so the whole path is taken.
    const std::string what = request.path.substr(request.path.rfind('/') + 1);
    // An unknown step is answered with null, not with an error.
    const json::value answer = what == "products"   ? sold(world, realm.speaksGerman(request.host))
                               : what == "purchase" ? purchase(world, wish)
                               : what == "open"     ? openPurchases(world, wish)
                               : what == "book"     ? book(world, wish)
                                                    : nullptr;
    return {.body = json::serialize(answer), .type = "application/json"};
}

void movePurchases(World& from, World& to, Id player) {
    // The two worlds must be different ones, because rows are added to one table while the other
    // is being walked.
    std::erase_if(from.table("purchases"), [&](const auto& row) {
        if (whole(row.second, "player_id") != player) return false;
        Record purchase = row.second;
        // The row gets a new id in the other world, where the old one may be taken. Player,
        // product and bonus stay as they are.
        purchase.erase("id");
        to.add("purchases", std::move(purchase));
        return true;
    });
}

extern const Feature storeFeature{.calls = storeCalls, .dues = offerDues, .initialData = offerData};

}  // namespace korvadia::practice
