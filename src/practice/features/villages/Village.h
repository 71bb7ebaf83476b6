#pragma once

#include "practice/Feature.h"
#include "practice/features/villages/VillageRules.h"
#include "practice/features/villages/Villages.h"

// Functions for the villages of both kinds of world.
namespace korvadia::practice {

// A village, with the player's relation to it.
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
Village villageNearby(const Visit& visit);   // refuses a village on another island than the player's town
Village helpfulVillage(const Visit& visit);  // also refuses a village that isn't the player's, or revolts
Village restedVillage(const Visit& visit);   // also refuses a village that still rests

json::array relationRecords(World& world, Id player);  // for all villages on the islands of the player's towns
std::int64_t villagesOf(World& world, Id player, Id without = 0);
std::int64_t upgradeCost(World& world, const Record& relation);
Seconds upgradeTime(World& world, const Record& relation);

// What a village gives to the town if it then rests that long.
struct Offer {
    Seconds rest;
    std::int64_t goods;  // the amount of each resource
    int mood = 0;
};
std::vector<Offer> offersOf(const Visit& visit, const Village& village);
std::vector<Offer> classicOffers(const Visit& visit, const Village& village);
std::vector<Offer> battlePointOffers(const Visit& visit, const Village& village);
std::int64_t goodsPerDay(World& world, const Village& village);
std::int64_t goodsLeft(World& world, const Village& village);  // what the village still gives today

// Gives the goods to the town, as far as the daily maximum allows that. Looting takes twice as much, and may start a
// revolt.
void collectGoods(const Visit& visit, const Village& village, const Offer& offer, bool isLooting = false);
void vex(World& world, const Village& village, int mood);
void collectUnits(const Visit& visit, const std::string& unit, std::int64_t count);
void letRest(const Visit& visit, const Village& village, Seconds time);
std::int64_t hymnPercent(World& world, const Record& town);  // how much the hymn to Aphrodite adds to all goods

// The ratio that was last told to the player, without the trade office's bonus. The next trade uses this ratio.
double offerOf(const World& world, const Record& relation);
double renewOffer(const World& world, Record& relation);
double officeBonus(const Record& town);
Seconds tradeTime(const Visit& visit);
void tradeWith(const Visit& visit, const Village& village, std::int64_t pays, double gets);

}  // namespace korvadia::practice
