#pragma once

#include "practice/features/war/Troops.h"

// Everything that marches, sails or sneaks is a row of the table "movements". A world's file or a test may write one
// from any town, with any units:
//     {"type": "attack", "origin_town_id": 2003, "target_town": 0, "arrival_in": 600, "units": {"sword": 40}}
//     "type"        "attack", "attack_takeover", "revolt", "support", "spy", "colonization", "illusion"; only on the
//                   way home "abort" and "colonization_failed"
//     "portal_id"   the temple through which it goes to Olympus
//     "returning"   true on the way home; the origin still is its home
//     "started_at"  without this it has started long ago
//     an attack     "strategies": […], "power_id"; on the way home "booty": {"wood", "stone", "iron"} and "report_id"
//                   "target_kind": "village", "camp" or "quest", with a "target_name". A battle takes place only if a
//                   village has its "village_id", and a quest its "quest_id", "island_id" and "place"
//                   "origin_name" instead of an origin, for enemies whom a quest has provoked
//     a spy         "iron"
//     a colony ship "island_id" and "place" instead of a target; "founded_at" after its landing
// A change of a row needs no call to tell the players: the next answer brings the town's commands.
namespace korvadia::practice {

constexpr Seconds cancelTime = 600;  // how long after the start troops and goods can be called back

constexpr int tradersSpeed = 15, spiesSpeed = 30;

MapPoint placeOf(World& world, const Record& town);  // of any record with an "island_id" and a "place"
double tilesBetween(World& world, const Record& town, const Record& other);
Seconds wayTime(const World& world, double tiles, double speed);
double speedOf(World& world, Id home, const UnitRule& unit);  // with what hastens troops from this town
// Considers the hero among the troops, and the effect of sirens.
Seconds travelTime(World& world, Id home, double tiles, const Troops& troops, const Record* hero = nullptr);
// The travel times for the screens of the bandits' camp and of island quests. There a hero doesn't make the others
// faster.
Record landTimes(World& world, const Record& town, const Record& goal);
Seconds foundingTime(World& world, Id player);

// Finds and furnishes the town that a call names; refuses if there is none.
Record& targetTown(World& world, Id town);
Record& battlefield(World& world, Id place);  // the same for a town or a temple
// Refuses if the town is besieged, or is its own target.
void checkSending(World& world, const Record& town, Id target);

constexpr const char* inEnemyHands = "Enemies hold this city. Only an attack can free it.";
// The reason why a siege, or those who hold a temple, don't let the movement in; null: they do.
const char* obstacleFor(World& world, const Record& movement);
// Refuses if the town is besieged, as goods and troops that are given to it would fall to the besiegers.
void checkGift(World& world, const Record& town);

// Starts the movement now. If it has no "arrival_at", that is calculated.
Record& startMovement(World& world, Record movement);
// The same with units from the town's garrison, or a colony ship. Refuses what the town doesn't have or may not send.
Record& sendTroops(World& world, Record& town, Record movement);
void sendHome(World& world, Record& guests, const Troops& leaving);  // from the town where the guests are
// Ends a movement, and starts its way home under a new id. The way home takes as long as the movement was on its way.
Record& turnRound(World& world, Id movement);
// The same before a closed place, with a report that tells why.
void sendBack(World& world, Id movement, const std::string& reason);
Record endMovement(World& world, Id movement);  // removes the movement without any effect
// Sends home the units that have survived an attack. A hero always goes home, as heroes can't die.
void leaveBattle(World& world, Id attack, const Troops& left, const Troops& fallen);

bool isAttack(const Record& movement);  // any type of attack that isn't on its way home
// whether the sender holds the target, as its owner or by a siege
bool isHeldBySender(World& world, const Record& movement);
Id senderOf(World& world, const Record& movement);               // the player who has sent it
bool concerns(World& world, const Record& movement, Id player);  // whether the player may know of it
// whether the player can still call it back: only for 10 minutes, and never the founding of a town or an illusion
bool isCancelable(World& world, const Record& movement, Id player);
std::vector<const Record*> movementsTo(World& world, Id town);  // all movements but spies, the earliest arrival first
std::int64_t incomingAttacks(World& world, Id town);
std::int64_t outgoingAttacks(World& world, Id town);

// A movement, or a row of "takeovers", as the player's lists of commands show it: an enemy's units are left out.
Record commandRecord(World& world, const Record& movement, Id player);
Record takeoverCommandRecord(World& world, const Record& takeover, Id player);
// the same, but "town" is the town from which it comes
Record arrivalRecord(World& world, const Record& movement, Id player);
json::array formatMovements(World& world, Id town, Id player);  // the arrivals at a besieged town
std::string commandShape();                                     // the shape of these three records

Record travellersRecord(World& world, const Record& movement);  // as a record of "Units" that are in no town
Record commandsOf(World& world, const Record& town);            // the town's "CommandsMenuBubble"
Record noCommands();

}  // namespace korvadia::practice
