#pragma once

#include "practice/features/war/Troops.h"

// Sieges and revolts are rows of the table "takeovers". A world's file may write them:
//     {"type": "attack_takeover", "origin_town_id": 2003, "target_town": 0, "started_in": -600, "finished_in": 13800,
//      "units": {"sword": 40, "colonize_ship": 1}}
// The client uses the siege's id as the id of its units. A published siege has a "public_id". A "revolt" has no units,
// and begins at its "started_at".
namespace korvadia::practice {

Record* siegeOf(World& world, Id town);
Id holderOfTown(World& world, Id town);               // the player who besieges the town, or else its owner
Troops besiegers(World& world, const Record& siege);  // with the supports that have joined the siege
// Whether the support may join those who come from the town `attacker` and have taken or besieged its target: it is
// theirs or their alliance's, and doesn't come from the target's owner.
bool joins(World& world, const Record& support, Id attacker);

// Call it when an attack has reached its target. Fights the battle, and carries out what follows from it.
void attackArrives(World& world, Id movement);
// The town's own ships or, if these are too weak, its land troops attack the besiegers, if that ends the siege.
void breakOut(World& world, Record& town);
// Ends the siege, and sends the besiegers and their supports home, also those on their way.
void liftSiege(World& world, Id siege);
// Ends all sieges and revolts in the town or temple, and sends home whoever comes from elsewhere.
void sendOthersHome(World& world, Id place);
// Call it before a player's towns vanish. All troops of others go home, also from the player's sieges, and those on
// their way keep the name of their goal. Goods on their way are settled, too.
void leaveTowns(World& world, Id player);
void makePeace(World& world);  // ends all sieges and revolts, and calls all attacks back
// Gives the town to the owner of the attacking town. Its orders and troops are lost, and the victors stay in it. Help
// for the old owner turns round, and so do goods from the old owner's other towns.
void conquer(World& world, Record& town, Id attacker, Troops victors);

// How many more towns the player can have: the culture level, less all towns and those that are about to be founded or
// conquered.
std::int64_t freeCitySlots(World& world, const Record& player);
// whether the movement has a colony ship to found or conquer a town
bool seeksTown(World& world, const Record& movement);

// Follows the world's settings "morale", "luck", "night_starts_at_hour" and "night_duration" (in hours).
Odds oddsNow(World& world);
// adds the effects of strategies, spells, fury and advisors
void addZeal(World& world, const Record& attack, Odds& odds);

}  // namespace korvadia::practice
