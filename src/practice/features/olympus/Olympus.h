#pragma once

#include "practice/World.h"

// The temples, and who holds Olympus. The ids of temples and towns differ, so troops can fight for both alike:
// Troops.h.
//     "temples"          {"temple_size", "god", "name", "alliance_id", "protection_ends_at", "buff"}; Olympus also
//                        has "held_at", since when the present alliance holds it. The world adds the temples that its
//                        file doesn't write
//     "olympus_holders"  {"alliance_id", "seconds_held"}: alliances that held Olympus before
//     "temple_commands"  {"alliance_id", "temple_id", "count_attacks", "count_supports"}, and perhaps "arrival_at":
//                        troops of members in addition to the movements of the world
// The world is won if its settings have a "winning_alliance_id".
namespace korvadia::practice {

struct Visit;

// finds and furnishes the temple that a call names; refuses if there is none
Record& targetTemple(World& world, Id id);
// fills in island and name, and a garrison if no alliance holds the temple
Record& furnishTemple(World& world, Record& temple);
bool isTemple(const Record& place);  // false: a town
std::string nameOfTemple(const Record& temple);
void tellTemple(World& world, Record& temple);  // tells all players

// The bonus from the temples of the player's alliance. If it is only for one kind of unit, name that.
double templePercent(World& world, Id player, std::string_view power, std::string_view unit = {});

// the alliance whose troops are in the temple: the besiegers', if there is a siege
Id holderOf(World& world, const Record& temple);
// The reason why the movement can't go there; null: it can.
const char* obstacleTo(World& world, const Record& temple, const Record& movement);
void takeTemple(World& world, Record& temple, Id alliance);
void freeTemple(World& world, Record& temple);  // sends all troops there home, and puts guards in their place

Record* olympusOf(World& world);                              // null before Olympus has appeared
Seconds portalTime();                                         // the travel time from any portal to Olympus
bool isOpenPortal(const Visit& visit, const Record& temple);  // whether the portal is open for the player

inline constexpr const char* templeUnitsShape =
    "units(all_units{}:int, support_array[](id:int, home_town_name:text, units{}:int))";
// whether the movement goes to the temple, and the player may know of it
bool isSeenAtTemple(const Visit& visit, const Record& movement);
// the units in the temple "target_id"
json::value unitsInTemple(const Visit& visit);

}  // namespace korvadia::practice
