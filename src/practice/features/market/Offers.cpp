/*
 * Runs the market on which players trade resources with one another. Goods leave their town when
 * an offer is made, so the offer itself holds them until somebody accepts it or withdrawOffer
 * gives back what is left. Others see an offer if partnerIn lets them accept it from their present
 * town, and acceptance asks partnerIn again. Accepting, in part or in full, sends two trades, one
 * in each direction. Settlers fill the market with offers of their own, and the gold exchange adds
 * its offers to the list.
 */
#include <algorithm>
#include <set>

#include "core/Number.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Sayings.h"
#include "practice/Settlers.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/market/Market.h"
#include "practice/features/market/Trades.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// The numbers come from the client and are stored with the offers, so the order must stay.
// createOffer takes the first and the last as the limits of the range.
enum Visibility { All, OwnAlliance, WithPacts, AllButEnemies };

// The hours are counted apart so that they can go beyond a day: 90000 seconds begin with 25.
std::string inHours(Seconds time) { return std::to_string(time / 3600) + inWords(time - gmtOffset, ":%M:%S"); }

// Writes a time as the client does: "2h", "30m".
std::string inShort(Seconds time) {
    const std::string hours = std::to_string(time / 3600) + "h", minutes = std::to_string(time / 60 % 60) + "m";
    // 1800 seconds give "30m", 5400 "1h 30m" and 7200 "2h". Seconds are dropped, so 7230 is "2h"
    // too.
    return time < 3600 ? minutes : time % 3600 < 60 ? hours : hours + " " + minutes;
}

// An owner without an alliance has neither allies nor enemies: the two narrow settings then show
// the offer to nobody, and AllButEnemies shows it to everybody.
bool maySee(World& world, const Record& player, const Record& owner, std::int64_t visibility) {
    const Id alliance = whole(owner, "alliance_id"), his = whole(player, "alliance_id");
    const bool isAllied = alliance && alliance == his;
    if (visibility == OwnAlliance) return isAllied;
    if (visibility == WithPacts) return isAllied || (alliance && std::ranges::count(partnersOf(world, alliance), his));
    if (visibility == AllButEnemies) return !alliance || !std::ranges::count(enemiesOf(world, alliance), his);
    return true;
}

// The owner of the offer, if the player may accept it from the present town; otherwise null.
const Record* partnerIn(const Visit& visit, const Record& offer) {
    const Record* const town = visit.world.find("towns", whole(offer, "town_id"));
    const Record* const owner = town ? visit.world.find("players", whole(*town, "player_id")) : nullptr;
    // Compares addresses and not ids, so visit.player must be the very row of the table and not a
    // copy.
    if (!owner || owner == &visit.player) return nullptr;
    if (isWithGold(offer) && !mayTradeGold(visit, marketForGold)) return nullptr;
    // The owner sets the longest time of delivery, so the same offer can be open to one of a
    // player's towns and closed to another.
    if (tradersTime(visit.world, *town, visit.town()) > whole(offer, "max_delivery_time")) return nullptr;
    return maySee(visit.world, visit.player, *owner, whole(offer, "visibility")) ? owner : nullptr;
}

// The ratio is what the taker gives for one unit, so a lower one is better for the taker: 900 for
// 300 is 0.33, and 300 for 900 is 3.
Record termsOf(const Record& offer) {
    Record terms{{"ratio", number(offer, "demand") / number(offer, "offer")},
                 {"max_distance", whole(offer, "max_delivery_time")}};
    for (const char* key : {"id", "offer", "offer_type", "demand", "demand_type"}) terms[key] = offer.at(key);
    return terms;
}

std::vector<Record> offersOfOthers(const Visit& visit) {
    // These come with the same fields as the offers below, so that filter, order and pages treat
    // both alike.
    std::vector<Record> offers = exchangeOffers(visit);
    for (const auto& [id, offer] : visit.world.table("offers"))
        if (const Record* owner = partnerIn(visit, offer)) {
            const Record& town = visit.world.get("towns", whole(offer, "town_id"));
            Record seen = termsOf(offer);
            seen["player_name"] = text(*owner, "name");
            // Stays in seconds here, because isWanted compares it as a number.
            seen["duration"] = tradersTime(visit.world, town, visit.town());
            seen["flag_type"] = "";
            offers.push_back(std::move(seen));
        }
    return offers;
}

// Besides a single type, the filter knows "all" and "all_but_gold".
bool isOfType(const std::string& type, const std::string& wanted) {
    return wanted == "all" || (wanted == "all_but_gold" ? type != "gold" : type == wanted);
}

bool isWanted(const Record& offer, const Record& filter) {
    // 0 means that there is no limit.
    const Seconds longest = whole(filter, "max_delivery_time");
    if (longest > 0 && whole(offer, "duration") > longest) return false;
    for (const char* type : {"offer_type", "demand_type"})
        if (!isOfType(text(offer, type), text(filter, type))) return false;
    // The client cuts ratios to two decimals: it sends 0.33 for 1/3.
    const std::int64_t hundredths = 100 * whole(offer, "demand") / whole(offer, "offer");
    // With 900 offered for 300, the division gives 33, and the filter's 0.33 gives 33 as well.
    // Uncut, 0.3333 would be more than 0.33 and the offer would vanish. Offers with gold pass at
    // whatever ratio, since gold and resources differ too much in value to compare.
    return isWithGold(offer) || double(hundredths) <= roundNearest(100 * number(filter, "max_ratio"));
}

Record pageOf(const Visit& visit, std::vector<Record> offers) {
    const auto total = std::int64_t(offers.size());
    // An offset beyond the end becomes the total and gives an empty page, and a negative limit
    // does the same. The start must be limited first, as it is the lower bound for the end.
    const std::int64_t from = std::clamp<std::int64_t>(whole(visit.params, "offset"), 0, total);
    const std::int64_t to = std::clamp(from + whole(visit.params, "limit"), from, total);
    return {{"max_capacity", tradeCapacityOf(visit.town())},
            {"offers_total", total},
            {"offers_array", json::array(offers.begin() + from, offers.begin() + to)}};
}

json::value othersData(const Visit& visit) {
    std::vector<Record> offers = offersOfOthers(visit);
    std::erase_if(offers, [&](const Record& offer) { return !isWanted(offer, visit.params); });
    // Offers without gold come first, and within each group the best ratio for the taker. Offers
    // with equal ratios keep their order.
    std::ranges::stable_sort(offers, {},
                             [](const Record& offer) { return std::pair(isWithGold(offer), number(offer, "ratio")); });
    // Must follow the filter, which needs the seconds.
    for (Record& offer : offers) offer["duration"] = inHours(whole(offer, "duration"));
    return pageOf(visit, std::move(offers));
}

json::value ownData(const Visit& visit) {
    std::vector<Record> offers;
    for (const json::value& row : recordsOf(visit.world, "offers", visit.playerId())) {
        const Record& offer = row.as_object();
        if (!flag(visit.params, "all_towns") && whole(offer, "town_id") != whole(visit.town(), "id")) continue;
        Record own = termsOf(offer);
        own.insert({{"town_id", whole(offer, "town_id")},
                    {"created_at", dateIn(visit.world, whole(offer, "created_at"))},
                    {"created_at_seconds", whole(offer, "created_at")},
                    {"visible_for", whole(offer, "visibility")},
                    {"max_delivery_time", inShort(whole(offer, "max_delivery_time"))}});
        offers.push_back(std::move(own));
    }
    // The newest come first. The order uses the seconds, as created_at is a text by now.
    std::ranges::stable_sort(offers, std::greater(),
                             [](const Record& offer) { return whole(offer, "created_at_seconds"); });
    return pageOf(visit, std::move(offers));
}

// Takes goods from the town, but gold from the town's owner, since gold belongs to the player and
// not to a town.
void take(World& world, Record& town, const std::string& type, std::int64_t amount) {
    if (type == "gold")
        spendGold(world, world.get("players", whole(town, "player_id")), int(amount));
    else
        pay(world, town, costIn({{type, amount}}));
}

json::value createOffer(const Visit& visit) {
    Record& town = visit.town();
    const std::int64_t offers = whole(visit.params, "offer"), demands = whole(visit.params, "demand");
    const std::int64_t visibility = whole(visit.params, "visibility");
    checkSending(visit.world, town, 0);
    if (std::min(offers, demands) < leastOffer || std::max(offers, demands) > largestOffer)
        throw Refusal("An offer needs 100 to 10000 on either side.");
    // Multiplying avoids fractions: 900 for 300 is just allowed, as 900 is not more than 3 * 300,
    // while 901 is refused.
    if (offers > worstOffer * demands || demands > worstOffer * offers)
        throw Refusal("The ratio must be between 3:1 and 1:3.");
    if (text(visit.params, "offer_type") == text(visit.params, "demand_type"))
        throw Refusal("An offer needs two different resources.");
    // Without an alliance, the settings for allies and pacts would hide the offer from everybody.
    if (visibility < All || visibility > AllButEnemies ||
        (!whole(visit.player, "alliance_id") && (visibility == OwnAlliance || visibility == WithPacts)))
        throw Refusal("Nobody would see this offer.");
    if (offers > freeTradeCapacity(visit.world, town)) throw Refusal("Your traders cannot carry that much.");
    // The last step that can refuse for want of goods, and the first that changes something. From
    // here on the goods belong to the offer.
    take(visit.world, town, text(visit.params, "offer_type"), offers);
    // The parameters become the row, so their names in the call are also the names of the fields
    // that the rest of this file reads.
    Record offer = visit.params;
    offer.insert({{"town_id", whole(town, "id")}, {"created_at", visit.world.now()}});
    visit.world.add("offers", std::move(offer));
    tellTown(visit.world, town);
    return nullptr;
}

// Only sends what has been taken before. It does not charge the town that sends.
void carry(World& world, const Record& from, const Record& to, const std::string& type, std::int64_t amount) {
    sendTrade(world, {{"origin_town_id", whole(from, "id")},
                      {"destination_town_id", whole(to, "id")},
                      {"arrival_at", world.now() + tradersTime(world, from, to)},
                      {type, amount}});
}

json::value acceptOffer(const Visit& visit) {
    World& world = visit.world;
    Record* const offer = world.find("offers", whole(visit.params, "offer_id"));
    const std::int64_t pays = whole(visit.params, "amount");
    const Record* const owner = offer ? partnerIn(visit, *offer) : nullptr;
    // The amount may exceed the demand if somebody else has taken a part meanwhile.
    if (!owner || pays > whole(*offer, "demand")) throw Refusal("Somebody else has taken this offer.");
    const std::int64_t offered = whole(*offer, "offer"), demanded = whole(*offer, "demand");
    const std::string offerType = text(*offer, "offer_type"), demandType = text(*offer, "demand_type");
    // Offers with gold are taken whole, others in parts of at least 100. The full demand is fine
    // even below 100, so a small rest can still be bought. Amounts of 0 or less are refused here
    // too, as the demand is at least 1.
    if (pays < demanded && (isWithGold(*offer) || pays < leastOffer))
        throw Refusal("So little of this offer cannot be taken.");
    // Gold needs no traders.
    if (demandType != "gold" && pays > freeTradeCapacity(world, visit.town()))
        throw Refusal("Your traders cannot carry that much.");
    checkSending(world, visit.town(), 0);
    take(world, visit.town(), demandType, pays);

    // For an offer of 300 for 900 the ratio is 3. Paying 300 gets 100, and 200 for 600 stay on the
    // market.
    const double ratio = double(demanded) / double(offered);
    const auto gets = std::int64_t(roundNearest(double(pays) / ratio)), left = offered - gets;
    (*offer)["offer"] = left;
    (*offer)["demand"] = std::max<std::int64_t>(1, roundNearest(double(left) * ratio));
    Record& partner = targetTown(world, whole(*offer, "town_id"));
    // a small rest goes back to its owner, or stays on the market until a player has room for it
    const bool goesBack = isSettler(*owner) || hasRoom(world, partner, costIn({{offerType, left}}));
    // Also ends an offer that was taken whole, with 0 left. withdrawOffer removes the row, so
    // offer must not be used after it. The lines below work with copies made above.
    if (left < leastOffer && goesBack) withdrawOffer(world, whole(*offer, "id"));
    // Both trades start now. The owner's goods were set aside when the offer was made, and the
    // taker's were taken above.
    carry(world, partner, visit.town(), offerType, gets);
    carry(world, visit.town(), partner, demandType, pays);
    return nullptr;
}

// Skips offers that another player has accepted meanwhile. The others end all, or none if their goods have no room.
json::value deleteOffers(const Visit& visit) {
    World& world = visit.world;
    std::set<Id> offers;
    std::map<Id, Record> goods;  // by town
    for (const json::value& id : visit.params.at("offer_ids").as_array()) {
        const Record* const offer = world.find("offers", id.to_number<Id>());
        const Record* const town = offer ? world.find("towns", whole(*offer, "town_id")) : nullptr;
        if (!town || whole(*town, "player_id") != visit.playerId()) continue;
        // An id that is sent twice must count once. Otherwise its goods would need room twice, and
        // withdrawOffer would be called for a row that is gone.
        if (!offers.insert(whole(*offer, "id")).second) continue;
        // The goods of a town are added up because they must fit in together: two offers of 600
        // wood need room for 1200.
        Record& sum = goods[whole(*town, "id")];
        const std::string type = text(*offer, "offer_type");
        sum[type] = whole(sum, type) + whole(*offer, "offer");
    }
    // The check covers the goods of each town before the first offer ends, as a refusal halfway
    // would leave some offers ended.
    for (const auto& [town, sum] : goods) checkRoom(world, world.get("towns", town), costIn(sum));
    for (const Id id : offers) withdrawOffer(world, id);
    return nullptr;
}

// Ends inside an open list. Both shapes below add their own fields and close it.
const std::string termsShape =
    "max_capacity:int, offers_total:int, offers_array[](id:int, offer:int, offer_type:text, demand:int, "
    "demand_type:text, ratio:number, max_distance:number, ";
const std::string othersShape = termsShape + "player_name:text, duration:text, flag_type:text)";
const std::string ownShape = termsShape +
                             "town_id:int, created_at:text, created_at_seconds:int, visible_for:int, "
                             "max_delivery_time:text)";

const Call<Visit> offerCalls[] = {
    {"ApiBuildingMarket.getData",
     "offset:int, limit:int, max_ratio:number, max_delivery_time:int, "
     "offer_type:text=wood|stone|iron|gold|all|all_but_gold, demand_type:text=wood|stone|iron|gold|all|all_but_gold",
     othersShape.c_str(),
     othersData,
     {.version = 3}},
    {"ApiBuildingMarket.getOwnOffers",
     "offset:int, all_towns:bool, limit:int",
     ownShape.c_str(),
     ownData,
     {.version = 2}},
    {"ApiBuildingMarket.createOffer",
     "offer:int, offer_type:text=wood|stone|iron, demand:int, demand_type:text=wood|stone|iron, "
     "max_delivery_time:number, visibility:int",
     "",
     createOffer,
     {.version = 2, .confirmation = "Your offer is on the market."}},
    {"ApiBuildingMarket.acceptOffer",
     "offer_id:int, amount:int",
     "",
     acceptOffer,
     {.version = 2, .confirmation = "The goods are on their way."}},
    {"ApiBuildingMarket.deleteOffers", "offer_ids[]:int", "", deleteOffers},
};

struct Terms {
    const char* offerType;
    int offer;
    const char* demandType;
    int demand;
};

constexpr std::pair<const char*, const char*> barters[] = {{"wood", "stone"}, {"stone", "iron"}, {"iron", "wood"},
                                                           {"stone", "wood"}, {"iron", "stone"}, {"wood", "iron"}};
// Pairs of offer and demand. The seven rates times the six barters give 42 combinations, of which
// offerAsSettlers uses the first 40. More offers there need more rows here.
constexpr std::pair<int, int> rates[] = {{900, 300},  {800, 400}, {500, 500}, {400, 600},
                                         {500, 1000}, {300, 900}, {600, 500}};
// In worlds with the gold exchange, these take the places of the first four barters.
constexpr Terms goldTerms[] = {
    {"wood", 500, "gold", 17}, {"gold", 15, "stone", 500}, {"iron", 1000, "gold", 40}, {"gold", 25, "wood", 900}};

}  // namespace

bool isWithGold(const Record& offer) {
    return text(offer, "offer_type") == "gold" || text(offer, "demand_type") == "gold";
}

void withdrawOffer(World& world, Id id) {
    // The row must exist, since extract yields an empty handle for an unknown id, which has no
    // value to move from. Taking it out first means that the goods exist once: no longer in the
    // offer, and not yet in the town.
    const Record offer = std::move(world.table("offers").extract(id).mapped());
    Record& town = world.get("towns", whole(offer, "town_id"));
    const std::int64_t left = whole(offer, "offer");
    // Room in the warehouse is not checked here. deleteOffers does so beforehand for its goods,
    // and acceptOffer for those of players.
    if (text(offer, "offer_type") == "gold")
        addGold(world, world.get("players", whole(town, "player_id")), left);
    else
        receive(world, town, costIn({{text(offer, "offer_type"), left}}));
    tellTown(world, town);
}

// Fills 40 fixed places on the market, adding at most the given number of offers per call. An
// offer that nobody has taken keeps its place, so only free places get new ones.
void offerAsSettlers(World& world, int most) {
    constexpr std::size_t offers = 40, towns = 20;
    std::vector<Id> near;
    for (const auto& [id, town] : world.table("towns"))
        if (const Record* owner = world.find("players", whole(town, "player_id"));
            owner && isSettler(*owner) && town.contains("points") && near.size() < towns)
            near.push_back(id);
    // Without a town, the remainder below would divide by 0.
    if (near.empty()) return;
    const std::size_t withGold = has(world, "premium_exchange_active") ? std::size(goldTerms) : 0;
    for (std::size_t i = 0; i < offers; ++i) {
        // For i = 7 this gives the second rate and the second barter: 800 stone for 400 iron, with
        // the id 108.
        const auto& [offer, demand] = rates[i / std::size(barters)];
        const auto& [offerType, demandType] = barters[i % std::size(barters)];
        const Terms terms = i < withGold ? goldTerms[i] : Terms{offerType, offer, demandType, demand};
        const Id id = 101 + Id(i);
        // A place that is taken is skipped before the countdown, so it does not use up one of the
        // new offers.
        if (world.find("offers", id) || --most < 0) continue;
        // The creation times are spread ten minutes apart, so the offers do not look as if they
        // were made at the same moment. No goods are taken from the settlers' towns.
        world.add("offers", {{"id", id},
                             {"town_id", near[i % near.size()]},
                             {"offer", terms.offer},
                             {"offer_type", terms.offerType},
                             {"demand", terms.demand},
                             {"demand_type", terms.demandType},
                             {"max_delivery_time", 2 * day},
                             {"created_at", world.now() - id * 600}});
    }
}

extern const Feature offerFeature{.calls = offerCalls};

}  // namespace korvadia::practice
