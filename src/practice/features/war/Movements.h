#pragma once

#include "practice/features/war/Troops.h"

// All that marches, sails or sneaks is a row of the table "movements". A world's file or a test may write one from any
// town, with any units:
//     {"type": "attack", "origin_town_id": 2003, "target_town": 0, "arrival_in": 600, "units": {"sword": 40}}
//
//     "type"        "attack", "attack_takeover", "revolt", "support", "spy", "colonization", "illusion"; only on the
//                   way home "abort" and "colonization_failed"
//     "portal_id"   the temple through which it goes to Olympus
//     "returning"   it is on its way home. The origin is always its home
//     "started_at"  without it, it has set out long ago
//     an attack     "strategies": […], "power_id"; on the way home "booty": {"wood", "stone", "iron"} and "report_id"
//                   "target_kind": "village", "camp" or "quest", with a "target_name": there is no battle at a village
//                   without a "village_id", nor at a quest without a "quest_id", the "island_id" and "place"
//                   "origin_name" instead of an origin: enemies whom a quest has provoked
//     a spy         "iron"
//     a colony ship "island_id" and "place" instead of a target; "founded_at" once it has landed
//
// Whoever changes a row need not tell anybody: the next answer brings the town's commands.
namespace korvadia::practice {

constexpr Seconds cancelTime = 600;  // after its start, in which troops and goods can be called back

constexpr int tradersSpeed = 15, spiesSpeed = 30;

MapPoint placeOf(World& world, const Record& town);  // of anything with an "island_id" and a "place"
double tilesBetween(World& world, const Record& town, const Record& other);
Seconds wayTime(const World& world, double tiles, double speed);
double speedOf(World& world, Id player, const UnitRule& unit);  // with what his alliance adds
// With what sirens do to it, and the hero among them.
Seconds travelTime(World& world, Id player, double tiles, const Troops& troops, const Record* hero = nullptr);
// The ways that the screens of a camp and of island quests tell. No hero hastens his companions there.
Record landTimes(World& world, const Record& town, const Record& goal);
Seconds foundingTime(World& world, Id player);

// The town that a call names, furnished. Refuses when there is none.
Record& targetTown(World& world, Id town);
Record& battlefield(World& world, Id place);  // the same for a town or a temple
// Refuses whatever a besieged town would send, and what a town would send to itself.
void checkSending(World& world, const Record& town, Id target);

// Puts it on its way as it is, from now on; reckons its "arrival_at" unless it has one.
Record& startMovement(World& world, Record movement);
// The same for troops from the town's garrison, a colony ship too. Refuses what cannot or may not go.
Record& sendTroops(World& world, Record& town, Record movement);
void sendHome(World& world, Record& guests, const Troops& leaving);  // from the town where they stand
// Ends a movement, and starts its way home under a new id. That takes as long as it has travelled.
Record& turnRound(World& world, Id movement);
Record endMovement(World& world, Id movement);  // and nothing comes of it
// Those who are left of an attack go home, if any. A hero never stays, and never falls.
void leaveBattle(World& world, Id attack, const Troops& left, const Troops& fallen);

bool isAttack(const Record& movement);                               // of any type, and on its way out
bool isHeldBySender(World& world, const Record& movement);           // its target, as a town or a siege of his
Id senderOf(World& world, const Record& movement);                   // the player
bool concerns(World& world, const Record& movement, Id player);      // he may know of it
bool isCancelable(World& world, const Record& movement, Id player);  // his, on its way out, in its first 10 minutes
std::vector<const Record*> movementsTo(World& world, Id town);       // all but spies, the earliest first
std::int64_t incomingAttacks(World& world, Id town);
std::int64_t outgoingAttacks(World& world, Id town);

// A movement, or a row of "takeovers", as the lists of commands show it to a player: without an enemy's units.
Record commandRecord(World& world, const Record& movement, Id player);
Record takeoverCommandRecord(World& world, const Record& takeover, Id player);
Record arrivalRecord(World& world, const Record& movement, Id player);  // the same; its "town" is where it comes from
json::array formatMovements(World& world, Id town, Id player);          // to a besieged town, as arrivals
std::string commandShape();                                             // of all three

Record travellersRecord(World& world, const Record& movement);  // as "Units" that stand nowhere
Record commandsOf(World& world, const Record& town);            // its "CommandsMenuBubble"
Record noCommands();

}  // namespace korvadia::practice
