/*
 * Finds the village that a call means, checks what the player may do with it, and carries out
 * claims and trades. The checks build on each other, from villageOf up to restedVillage, and the
 * Village they return refers to the stored relation, so changes made through it stay. Mood, trade
 * ratio and loot are stored as a value with a moment. Code that changes one must read its present
 * value first, then write value and moment together.
 */
#include "practice/features/villages/Village.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "practice/Kind.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/market/Trades.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

constexpr int contentment = 20;  // in per cent; if a looting leaves less mood, a revolt starts

bool isLoyalForever(World& world) { return flag(world.settings(), "forced_loyalty"); }

}  // namespace

// The village that the call names. Each kind of world has its own calls for that.
Village villageNamed(const Visit& visit) {
    const char* key = has(visit.world, "battlepoint_villages") ? "farm_town_id" : "target_id";
    if (!visit.params.contains(key)) throw Refusal("This world has other villages.");
    return villageOf(visit, whole(visit.params, key));
}

Village villageOf(const Visit& visit, Id id) {
    const std::vector<Island>& islands = visit.world.sea().islands();
    // An id is the island's number times ten plus the village's place there: 123 is place 3 on
    // island 12, and is refused if that island has just three villages, 0 to 2. The order matters,
    // as the island may be looked up only once its number is known to be in range.
    if (id < 10 || id / 10 > Id(islands.size()) || id % 10 >= visit.world.sea().island(id / 10).villages)
        throw Refusal("There is no such village.");
    return {id, visit.world.sea().island(id / 10), int(id % 10), relationWith(visit.world, visit.playerId(), id)};
}

Village ownVillage(const Visit& visit) {
    const Village village = villageNamed(visit);
    if (!statusOf(village.relation)) throw Refusal("This village is not yours.");
    return village;
}

Village villageNearby(const Visit& visit) {
    const Village village = villageNamed(visit);
    if (whole(visit.town(), "island_id") != village.island.id)
        throw Refusal("The village lies on another island than your city.");
    return village;
}

Village helpfulVillage(const Visit& visit) {
    // Called for its refusal alone. So a village that isn't the player's is reported first, then
    // one on another island, then a revolt.
    ownVillage(visit);
    const Village village = villageNearby(visit);
    if (statusOf(village.relation) == 2) throw Refusal("The village is in revolt.");
    return village;
}

Village restedVillage(const Visit& visit) {
    const Village village = helpfulVillage(visit);
    if (whole(village.relation, "lootable_at") > visit.world.now()) throw Refusal("The village is still resting.");
    return village;
}

std::int64_t villagesOf(World& world, Id player, Id without) {
    return std::ranges::count_if(relationsOf(world, player), [&](const auto& village) {
        return village.first != without && statusOf(village.second);
    });
}

std::vector<Offer> offersOf(const Visit& visit, const Village& village) {
    return (has(visit.world, "battlepoint_villages") ? battlePointOffers : classicOffers)(visit, village);
}

std::int64_t goodsPerDay(World& world, const Village& village) {
    // Classic villages give 1000 a day per level. The table for battle points starts at level 1,
    // so level 2 reads entry 1, which is 700, and gives 2100 at speed 3. Level 0 has no entry
    // there.
    double most = 1000 * double(village.level());
    if (has(world, "battlepoint_villages"))
        most = battlePointRules()
                   .at("data")
                   .at("max_resources_per_day")
                   .at(std::size_t(village.level() - 1))
                   .to_number<double>();
    return std::int64_t(roundNearest(most * world.speed()));
}

std::int64_t goodsLeft(World& world, const Village& village) {
    return goodsPerDay(world, village) - lootOf(world, village.relation);
}

void collectGoods(const Visit& visit, const Village& village, const Offer& offer, bool isLooting) {
    const int times = isLooting ? 2 : 1;
    // Cuts the goods to what is left today: looting an offer of 100 with 150 left gives 150, not
    // 200. The mood below still falls by the full double amount.
    const std::int64_t given = std::min(times * offer.goods, goodsLeft(visit.world, village));
    if (given <= 0) throw Refusal("The village has nothing left for today.");
    // Must come before loot_at is set: lootOf needs the old moment to see whether the stored loot
    // is from today. Otherwise yesterday's loot would count again.
    village.relation["loot"] = lootOf(visit.world, village.relation) + given;
    village.relation["loot_at"] = visit.world.now();
    receive(visit.world, visit.town(), {given, given, given});
    tellTown(visit.world, visit.town());
    vex(visit.world, village, times * offer.mood);
    // Looks at the mood after vex. With an offer that costs 8, looting takes 16: a mood of 35
    // falls to 19 and starts a revolt, while 36 falls to 20 and doesn't.
    if (isLooting && !isLoyalForever(visit.world) && moodOf(visit.world, village.relation) < contentment) {
        village.relation["revolt"] = true;
        visit.session.message = "The village is in revolt.";
    }
    // Comes last because it also sends the relation to the client, with the new loot and a
    // possible revolt.
    letRest(visit, village, offer.rest);
}

void vex(World& world, const Village& village, int mood) {
    if (isLoyalForever(world)) return;
    village.relation["mood"] = std::int64_t(std::max(0.0, moodOf(world, village.relation) - mood));
    village.relation["mood_at"] = world.now();
}

void collectUnits(const Visit& visit, const std::string& unit, std::int64_t count) {
    usePower(visit.world, visit.town(),
             {{"power_id", "instant_unit_package"}, {"configuration", {{"type", unit}, {"amount", count}}}});
}

void letRest(const Visit& visit, const Village& village, Seconds time) {
    village.relation["lootable_at"] = visit.world.now() + time;
    tellRelation(visit.world, village.relation);
}

std::int64_t hymnPercent(World& world, const Record& town) {
    Record* hymn = powerOn(world, whole(town, "id"), "hymn_to_aphrodite");
    return hymn ? whole(configurationOf("hymn_to_aphrodite", part(*hymn, "configuration")), "claim_percent") : 0;
}

double offerOf(const World& world, const Record& relation) {
    return number(relation, "offer", tradeRatioOf(world, relation));
}

double renewOffer(const World& world, Record& relation) {
    const double ratio = tradeRatioOf(world, relation);
    // Freezes the present ratio as the offer: offerOf keeps giving it while the real ratio
    // recovers.
    relation["offer"] = ratio;
    return ratio;
}

double officeBonus(const Record& town) { return levelOf(town, "trade_office") > 0 ? 0.1 : 0; }

Seconds tradeTime(const Visit& visit) {
    return std::llround(double(visit.world.lasting(900)) / tradersHaste(visit.world, visit.town()));
}

void tradeWith(const Visit& visit, const Village& village, std::int64_t pays, double gets) {
    Record& town = visit.town();
    checkSending(visit.world, town, 0);
    if (pays < leastTrade) throw Refusal("The village does not trade that little.");
    if (pays > freeTradeCapacity(visit.world, town)) throw Refusal("Your traders cannot carry that much.");
    pay(visit.world, town, costIn({{village.good("resource_demand"), pays}}));

    Record& relation = village.relation;
    // A trade lowers the recovered ratio by 0.05, but not below 0.5: 1.25 becomes 1.2, and 0.52
    // becomes 0.5.
    relation["trade_ratio"] =
        std::max(worstRatio, roundNearest((tradeRatioOf(visit.world, relation) - ratioPerTrade) * 100) / 100);
    relation["ratio_at"] = visit.world.now();
    renewOffer(visit.world, relation);
    // The amount in gets is the caller's figure and doesn't follow the ratio that has just fallen.
    // Its fraction is dropped, so 119.9 arrives as 119.
    sendTrade(visit.world, {{"origin_town_type", "game_farm_town"},
                            {"origin_town_id", village.id},
                            {"destination_town_id", whole(town, "id")},
                            {"started_at", visit.world.now()},
                            {"arrival_at", visit.world.now() + tradeTime(visit)},
                            {"paid", pays},
                            {village.good("resource_offer"), std::int64_t(gets)}});
    tellRelation(visit.world, relation);
}

}  // namespace korvadia::practice
