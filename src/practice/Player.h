#pragma once

#include "practice/Orders.h"

// What every feature does with a player's record.
namespace korvadia::practice {

Record* playerNamed(World& world, std::string_view name);  // upper and lower case are the same
void tellPlayer(World& world, Record& player);             // his artifacts and his alliance
std::int64_t pointsOfPlayer(World& world, Id player);      // of all his towns
std::int64_t rankOf(World& world, Id player);              // as in Rankings.h
std::int64_t cultureLevelOf(const Record& player);
std::int64_t culturePointsFor(std::int64_t level);
bool wants(Record& player, std::string_view choice);  // a report or a notification, by its key in his settings
void grantAward(World& world, Record& player, std::string_view award);

Record ledgerRecord(const Record& player);
void spendGold(World& world, Record& player, int gold);  // refuses when there is not enough
void addGold(World& world, Record& player, std::int64_t gold);

struct Coins {
    std::int64_t war = 0, wisdom = 0;
};
// Or takes them, when negative; refuses when there are not enough.
void addCoins(World& world, Record& player, const Coins& coins);

// Pays to finish at once what takes so long yet. The player has confirmed a price; refuses when it takes more by now,
// and when the town is blocked.
void payInstant(World& world, Record& player, Id town, Seconds left, std::int64_t confirmed);

// Halves the time that is left of one of his orders.
void halveForGold(World& world, Record& player, const OrderKind& kind, Id order, int gold);

// His record says `"advisors": {"curator": {"ends_at": …}}`.
constexpr double MERCHANTS_YIELD = 1.3, PRIESTESS_FAVOR = 1.5, CAPTAINS_TRADERS = 1.3;
Seconds advisorEnd(const Record& player, std::string_view advisor);
bool hasAdvisor(const World& world, const Record& player, std::string_view advisor);
double servedSince(const World& world, const Record& player, std::string_view advisor, Seconds since);  // in seconds
// What they and a temple's power make of his troops, in more fighters.
Record drillOf(World& world, Id player, const Record& troops, std::string_view templePower);
void hireAdvisor(World& world, Record& player, std::string_view advisor, Seconds time);  // after what is left to him

}  // namespace korvadia::practice
