#pragma once

#include "practice/Feature.h"
#include "practice/features/villages/VillageRules.h"
#include "practice/features/villages/Villages.h"

// What the villages of both kinds have in common.
namespace korvadia::practice {

// The one that a call names, and what it is to the player.
struct Village {
    std::string name() const { return Archipelago::villageName(id); }
    std::int64_t level() const { return whole(relation, "level"); }
    std::string good(const char* end) const { return text(villageRecord(island, number), end); }
    MapPoint place() const { return Archipelago::place(island, island.townPlaces + number); }

    Id id;
    const Island& island;
    int number;
    Record& relation;
};

Village villageOf(const Visit& visit, Id village);
Village villageNamed(const Visit& visit);
Village ownVillage(const Visit& visit);
Village villageNearby(const Visit& visit);   // on the island of his town
Village helpfulVillage(const Visit& visit);  // nearby, his own and not in revolt
Village restedVillage(const Visit& visit);   // and ready to be claimed from

json::array relationRecords(World& world, Id player);  // with the villages on the islands of his towns
std::int64_t villagesOf(World& world, Id player, Id without = 0);
std::int64_t upgradeCost(World& world, const Record& relation);
Seconds upgradeTime(World& world, const Record& relation);

// What a village gives to his town for one of the times that it may choose.
struct Offer {
    Seconds rest;
    std::int64_t goods;  // so much of each
    int mood = 0;
};
std::vector<Offer> offersOf(const Visit& visit, const Village& village);
std::vector<Offer> classicOffers(const Visit& visit, const Village& village);
std::vector<Offer> battlePointOffers(const Visit& visit, const Village& village);
std::int64_t goodsPerDay(World& world, const Village& village);
std::int64_t goodsLeft(World& world, const Village& village);  // of today

// As far as the day allows it. A looting takes twice as much, and may start a revolt.
void collectGoods(const Visit& visit, const Village& village, const Offer& offer, bool isLooting = false);
void vex(World& world, const Village& village, int mood);
void collectUnits(const Visit& visit, const std::string& unit, std::int64_t count);
void letRest(const Visit& visit, const Village& village, Seconds time);
std::int64_t hymnPercent(World& world, const Record& town);  // that the hymn to Aphrodite adds to all goods

// The ratio that the player was last told, without the trade office. His next trade goes by it.
double offerOf(const World& world, const Record& relation);
double renewOffer(const World& world, Record& relation);
double officeBonus(const Record& town);
Seconds tradeTime(const Visit& visit);
void tradeWith(const Visit& visit, const Village& village, std::int64_t pays, double gets);

}  // namespace korvadia::practice
