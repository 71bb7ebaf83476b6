// Villages that players conquer in battle. A player who loots them too often causes a revolt.

#include <algorithm>

#include "core/Number.h"
#include "practice/Town.h"
#include "practice/features/market/Trades.h"
#include "practice/features/villages/Village.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// unitsInfo and claimUnits both use these values, so what the player is shown matches what a claim
// does.
constexpr int levelForUnits = 3, vexedByUnits = 5;
constexpr Seconds restAfterUnits = 4 * 3600;
// The order of the wares counts in sendGoodsToVillage: if the village needs less than was chosen,
// wood is taken first and iron last.
constexpr const char *helpers[] = {"sword", "slinger"}, *wares[] = {"wood", "stone", "iron"};

bool hasLearnt(const Visit& visit, const char* research) { return flag(part(visit.town(), "researches"), research); }

// Level and world speed multiply the option's goods, diplomacy adds 15 percent, and the result is
// rounded before the hymn's share is added with its fraction dropped. 20 goods at level 3 and
// speed 2 give 120, with diplomacy 138, and with a hymn of 10 they become 151.
std::int64_t goodsOf(const Visit& visit, const Village& village, const ClaimOption& option) {
    const double plain = option.goods * double(village.level()) * visit.world.speed();
    const auto given = std::int64_t(roundNearest(plain * (hasLearnt(visit, "diplomacy") ? 1.15 : 1)));
    return given + given * hymnPercent(visit.world, visit.town()) / 100;
}

// The data that the tabs for goods and for units share.
Record claimInfo(const Visit& visit, const Village& village) {
    const MapPoint place = village.place();
    const Seconds ready = whole(village.relation, "lootable_at");
    return {{"target_town", {{"id", village.id}, {"name", village.name()}}},
            {"farmtown_x_absolute", place.x},
            {"farmtown_y_absolute", place.y},
            {"mood", std::int64_t(moodOf(visit.world, village.relation))},
            {"lootable_at", ready > visit.world.now() ? json::value(ready) : json::value()},
            {"loot_cap", goodsPerDay(visit.world, village)},
            {"current_loot", lootOf(visit.world, village.relation)}};
}

// Loads and mood changes go into two objects that share their keys, "0", "1" and so on in the
// order of the offers.
json::value goodsInfo(const Visit& visit) {
    const Village village = ownVillage(visit);
    Record info = claimInfo(visit, village), loads, moods;
    for (const Offer& offer : classicOffers(visit, village)) {
        // The key has to be taken before the load is added, because the size is the number of the
        // next entry.
        const std::string key = std::to_string(loads.size());
        loads[key] = {{"time", offer.rest}, {"resources", offer.goods}};
        moods[key] = offer.mood;
    }
    info["loads_data"] = loads;
    info["satisfaction_reduction"] = moods;
    return info;
}

// Below level 3 the loads stay an empty object instead of causing a refusal. From then on each
// kind of helper comes in twice the village's level, so 6 at level 3.
json::value unitsInfo(const Visit& visit) {
    const Village village = ownVillage(visit);
    Record info = claimInfo(visit, village), loads;
    if (village.level() >= levelForUnits)
        for (const char* unit : helpers)
            loads[unit] = {
                {"time", restAfterUnits}, {"number", 2 * village.level()}, {"mood_modification", vexedByUnits}};
    info["loads_data"] = loads;
    info["expansion_stage"] = village.level();
    return info;
}

// The state of the village after a claim.
Record claimed(const Visit& visit, const Village& village) {
    return {{"satisfaction", std::int64_t(moodOf(visit.world, village.relation))},
            {"relation_status", statusOf(village.relation)}};
}

// The client names an offer by its waiting time and not by its place in the list. The offers are
// worked out again here, so a time that isn't among them is refused. If two offers had the same
// time, the first would be taken.
json::value claimGoods(const Visit& visit) {
    const Village village = restedVillage(visit);
    const std::vector<Offer> offers = classicOffers(visit, village);
    const auto offer = std::ranges::find(offers, whole(visit.params, "claim_time"), &Offer::rest);
    if (offer == offers.end()) throw Refusal("The village does not offer this.");
    collectGoods(visit, village, *offer, text(visit.params, "claim_type") == "double");
    return {{"farm_town_data", claimed(visit, village)}};
}

// Repeats the conditions of unitsInfo, as the client may ask for a unit that it was never shown.
// The answer is built after the mood and the rest have changed.
json::value claimUnits(const Visit& visit) {
    const Village village = restedVillage(visit);
    const std::string unit = text(visit.params, "unit_type");
    if (village.level() < levelForUnits || !std::ranges::count(helpers, unit))
        throw Refusal("The village does not offer this.");
    collectUnits(visit, unit, 2 * village.level());
    vex(visit.world, village, vexedByUnits);
    letRest(visit, village, restAfterUnits);
    Record told = claimed(visit, village);
    told["time"] = restAfterUnits;
    return {{"farm_town_data", told}};
}

// The resources that the next level takes; 0 after the last level.
std::int64_t goodsForLevel(const Village& village) {
    return village.level() < classicLevels ? 1000 * village.level() : 0;
}

// A stock above the need gives 0, so no caller has to deal with a negative amount.
std::int64_t missingGoods(const Village& village) {
    return std::max<std::int64_t>(0, goodsForLevel(village) - whole(village.relation, "resources"));
}

// The lowest of three limits holds: 300 for each level, the town's stock, and what the village
// lacks. A level 2 village with 1700 of its 2000 lacks 300, so 300 is the most although the level
// would allow 600.
std::int64_t mostAtOnce(const Visit& visit, const Village& village, const char* good) {
    const std::int64_t stock = whole(countResources(visit.world, visit.town()), good);
    return std::min({300 * village.level(), stock, missingGoods(village)});
}

Record stateOf(const Visit& visit, const Village& village) {
    return {{"mood", std::int64_t(moodOf(visit.world, village.relation))},
            {"expansion_stage", village.level()},
            {"relation_status", statusOf(village.relation)}};
}

json::value growthInfo(const Visit& visit) {
    const Village village = ownVillage(visit);
    Record info = stateOf(visit, village);
    info["target_town"] = {{"name", village.name()},
                           {"resources", whole(village.relation, "resources")},
                           {"resource_demand", village.good("resource_demand")},
                           {"resource_offer", village.good("resource_offer")}};
    info["resources_for_next_stage"] = goodsForLevel(village);
    // Each maximum is for that resource alone. The three together may exceed what the village
    // lacks, and sendGoodsToVillage cuts the surplus.
    for (const std::string good : wares) info["max_" + good + "_sum"] = mostAtOnce(visit, village, good.c_str());
    info["trade_ratio"] = tradeRatioOf(visit.world, village.relation);
    return info;
}

// Sends the resources to the village. If it needs less than the sum of the three, the rest stays in the town.
json::value sendGoodsToVillage(const Visit& visit) {
    const Village village = helpfulVillage(visit);
    Record& relation = village.relation;
    checkSending(visit.world, visit.town(), 0);
    std::int64_t missing = missingGoods(village);
    Record sent;
    for (const char* good : wares) {
        const std::int64_t wanted = whole(visit.params, good);
        // The stored resources don't change during the loop, so each amount is measured against
        // the need at the start and not against what earlier wares left over.
        if (wanted < 0 || wanted > mostAtOnce(visit, village, good))
            throw Refusal("You cannot send that much at once.");
        sent[good] = std::min(wanted, missing);
        missing -= std::min(wanted, missing);
    }
    // An unchanged need means that nothing would be sent. This also catches the last level, where
    // the need is 0 from the start, so the step that raises the level can't be reached there.
    if (missing == missingGoods(village)) throw Refusal("You have not chosen any resources.");
    pay(visit.world, visit.town(), costIn(sent));
    tellTown(visit.world, visit.town());
    // The need belongs to the present level, so this has to come before the level is raised. A
    // full village then starts the next level from 0.
    relation["resources"] = goodsForLevel(village) - missing;
    if (missing == 0) {
        relation["level"] = village.level() + 1;
        relation["resources"] = 0;
    }
    tellRelation(visit.world, relation);
    return {{"expansion_stage", village.level()}};
}

// The ratio shown and the ratio used for the trade both pass through here, so they are rounded
// alike. An offer of 1.234 with a bonus of 0.1 becomes 1.33.
double ratioFor(const Visit& visit, double offer) {
    return roundNearest((offer + officeBonus(visit.town())) * 100) / 100;
}

// The offer is renewed when the player looks at the terms, and tradeWithClassic then uses the
// stored offer without renewing it.
json::value tradeInfo(const Visit& visit) {
    const Village village = ownVillage(visit);
    Record& town = visit.town();
    const std::int64_t stock = whole(countResources(visit.world, town), village.good("resource_demand"));
    const std::int64_t free = freeTradeCapacity(visit.world, town);
    Record info = stateOf(visit, village);
    info["farm_town_name"] = village.name();
    info["available_capacity"] = free;
    info["max_capacity"] = tradeCapacityOf(town);
    info["duration"] = tradeTime(visit);
    info["min_trading_sum"] = leastTrade;
    // The upper limit doesn't fall below the least trade, even for an empty town, so that the
    // client gets a range that isn't upside down.
    info["max_trading_sum"] = std::max<std::int64_t>(leastTrade, std::min(stock, free));
    for (const char* end : {"resource_demand", "resource_offer"}) info[end] = village.good(end);
    info["trade_ratio"] = ratioFor(visit, renewOffer(visit.world, village.relation));
    return info;
}

// Paying 200 at a ratio of 1.25 gets 250. The amount from the client goes to tradeWith as it came.
json::value tradeWithClassic(const Visit& visit) {
    const Village village = helpfulVillage(visit);
    const std::int64_t pays = whole(visit.params, "trade_input");
    tradeWith(visit, village, pays,
              roundNearest(double(pays) * ratioFor(visit, offerOf(visit.world, village.relation))));
    return nullptr;
}

// These strings must stay above classicCalls. The table keeps pointers into them, and objects of
// one source unit are initialised in the order of their definition. They must not change or go
// away while the table is in use.
const std::string claimAnswer =
    "target_town(id:int, name:text), farmtown_x_absolute:int, farmtown_y_absolute:int, mood:int, "
    "lootable_at:int|null, loot_cap:int, current_loot:number, ";
const std::string goodsAnswer = claimAnswer + "loads_data{}(time:int, resources:int), satisfaction_reduction{}:int";
const std::string unitsAnswer =
    claimAnswer + "expansion_stage:int, loads_data{}(time:int, number:int, mood_modification:int)";

const Call<Visit> classicCalls[] = {
    {"ApiMobileFarmTownInfo.getInfo", "target_id:int", goodsAnswer.c_str(), goodsInfo},
    {"ApiMobileFarmTownInfo.getUnitsInfo", "target_id:int", unitsAnswer.c_str(), unitsInfo},
    {"ApiMobileFarmTownInfo.claimLoad",
     "target_id:int, claim_time:int, claim_type:text=normal|double",
     "farm_town_data?(satisfaction:number, relation_status:int)",
     claimGoods,
     {.version = 2}},
    {"ApiMobileFarmTownInfo.claimUnits", "target_id:int, unit_type:text",
     "farm_town_data?(satisfaction:number, relation_status:int, time:int)", claimUnits},
    {"ApiFarmTownInfo.getInfo", "target_id:int",
     "target_town(name:text, resources:int, resource_demand:text, resource_offer:text), resources_for_next_stage:int, "
     "max_wood_sum:int, max_stone_sum:int, max_iron_sum:int, mood:int, expansion_stage:int, relation_status:int, "
     "trade_ratio:number",
     growthInfo},
    {"ApiFarmTownInfo.sendResources", "target_id:int, wood:int, stone:int, iron:int", "expansion_stage:int",
     sendGoodsToVillage},
    {"ApiFarmTownInfo.getTrading", "target_id:int",
     "farm_town_name:text, available_capacity:int, max_capacity:int, duration:int, min_trading_sum:int, "
     "max_trading_sum:int, mood:int, expansion_stage:int, relation_status:int, resource_demand:text, "
     "resource_offer:text, trade_ratio:number",
     tradeInfo},
    {"ApiFarmTownInfo.trade",
     "target_id:int, trade_input:int",
     "",
     tradeWithClassic,
     {.confirmation = "The goods are on their way."}},
};

}  // namespace

// The research booty selects the set of options, and their order is kept because goodsInfo numbers
// its loads by it. Unlike the villages for battle points, each offer carries a change of mood.
std::vector<Offer> classicOffers(const Visit& visit, const Village& village) {
    std::vector<Offer> offers;
    for (const ClaimOption& option : claimOptions(hasLearnt(visit, "booty")))
        offers.push_back({option.rest, goodsOf(visit, village, option), option.mood});
    return offers;
}

extern const Feature classicFeature{.calls = classicCalls};

}  // namespace korvadia::practice
