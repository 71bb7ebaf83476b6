#pragma once

#include "practice/Orders.h"

// Functions on a player's record that every feature needs.
namespace korvadia::practice {

Record* playerNamed(World& world, std::string_view name);  // upper and lower case don't matter
void tellPlayer(World& world, Record& player);             // the player's artifacts and alliance
std::int64_t pointsOfPlayer(World& world, Id player);      // of all the player's towns
std::int64_t rankOf(World& world, Id player);              // as in Rankings.h
std::int64_t cultureLevelOf(const Record& player);         // points that the player has spent count, too
std::int64_t culturePointsFor(const Record& player, std::int64_t level);
// whether the player wants this kind of report or notification; `choice` is its key in the settings
bool wants(Record& player, std::string_view choice);
// A number from 0 to 999, for what happens by chance. It moves on by a fixed step: all are equally frequent, and tests
// see the same ones each time. The record keeps it as its "lot".
std::int64_t drawLot(Record& record);
void grantAward(World& world, Record& player, std::string_view award);

Record ledgerRecord(const Record& player);
void spendGold(World& world, Record& player, int gold);  // refuses if the player hasn't enough
void addGold(World& world, Record& player, std::int64_t gold);

struct Coins {
    std::int64_t war = 0, wisdom = 0;
};
// Negative numbers take coins away; refuses if the player hasn't enough.
void addCoins(World& world, Record& player, const Coins& coins);

// Pays the present price for finishing at once what would take `left` more seconds. Refuses if that is more than the
// player has confirmed, or if the town is blocked.
void payInstant(World& world, Record& player, Id town, Seconds left, std::int64_t confirmed);

// Halves the time that is left of an order of the player.
void halveForGold(World& world, Record& player, const OrderKind& kind, Id order, int gold);

// A player's record has the advisors as `"advisors": {"curator": {"ends_at": …}}`.
constexpr double MERCHANTS_YIELD = 1.3, PRIESTESS_FAVOR = 1.5, CAPTAINS_TRADERS = 1.3;
Seconds advisorEnd(const Record& player, std::string_view advisor);
bool hasAdvisor(const World& world, const Record& player, std::string_view advisor);
double servedSince(const World& world, const Record& player, std::string_view advisor, Seconds since);  // in seconds
// How many additional units of each kind the troops count for in a battle, because of advisors, temples and the level
// of their hero.
Record drillOf(World& world, Id player, const Record& troops, std::string_view templePower);
// the new time begins when the present one ends
void hireAdvisor(World& world, Record& player, std::string_view advisor, Seconds time);
// Moves the time that was left when the old world closed.
void bringAdvisors(World& closed, Record& before, World& world, Record& player);

}  // namespace korvadia::practice
