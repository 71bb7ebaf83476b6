#pragma once

#include "practice/features/war/Troops.h"

// Sieges and revolts are the rows of the table "takeovers". A world's file may write them:
//     {"type": "attack_takeover", "origin_town_id": 2003, "target_town": 0, "started_in": -600, "finished_in": 13800,
//      "units": {"sword": 40, "colonize_ship": 1}}
// A siege's id is that of its units for the client, and a published one has a "public_id". A "revolt" has no units; it
// arises until its "started_at".
namespace korvadia::practice {

Record* siegeOf(World& world, Id town);
Id holderOfTown(World& world, Id town);               // the player who besieges it, or else its owner
Troops besiegers(World& world, const Record& siege);  // with the supports that have joined them

// An attack has reached its target: the battle, and all that follows from it.
void attackArrives(World& world, Id movement);
void liftSiege(World& world, Id siege);  // whoever is left of the besiegers and their supports goes home
// It becomes the town of the attacker's owner, without its orders and troops. The victors stay there.
void conquer(World& world, Record& town, Id attacker, Troops victors);

// His culture level less his towns, and those that he is about to found or win. He needs one for each.
std::int64_t freeCitySlots(World& world, const Record& player);
bool seeksTown(World& world, const Record& movement);  // its colony ship is to found or win one

// By the settings "morale", "luck", "night_starts_at_hour" and "night_duration" (in hours).
Odds oddsNow(World& world);
void addZeal(World& world, const Record& attack, Odds& odds);  // from strategies, spells, fury and advisors

}  // namespace korvadia::practice
