#pragma once

#include "practice/World.h"

// The temples, and who holds Olympus. Temples share their ids with towns, and are fought for alike: Troops.h.
//     "temples"          {"temple_size", "god", "name", "alliance_id", "protection_ends_at", "buff"}; that of Olympus
//                        also has "held_at", since when its alliance has held it. A file names some, and the world adds
//                        those that it lacks
//     "olympus_holders"  {"alliance_id", "seconds_held"}: who has held Olympus before
//     "temple_commands"  {"alliance_id", "temple_id", "count_attacks", "count_supports"}, and perhaps an "arrival_at":
//                        the members' troops beside those that are under way
// The world is won when its settings name a "winning_alliance_id".
namespace korvadia::practice {

struct Visit;

Record& targetTemple(World& world, Id id);            // that a call names, furnished. Refuses when there is none
Record& furnishTemple(World& world, Record& temple);  // gives it an island, a name, and guards while it is free
bool isTemple(const Record& place);                   // and no town
std::string nameOfTemple(const Record& temple);
void tellTemple(World& world, Record& temple);  // everybody

// What the temples of his alliance add to this; where only one kind of units gains, to that kind.
double templePercent(World& world, Id player, std::string_view power, std::string_view unit = {});

Id holderOf(World& world, const Record& temple);  // the alliance that has its troops there: the besiegers', if any
// Why this movement can't go there, if it can't.
const char* obstacleTo(World& world, const Record& temple, const Record& movement);
void takeTemple(World& world, Record& temple, Id alliance);
void freeTemple(World& world, Record& temple);  // all who stand there go home, and guards come

Record* olympusOf(World& world);                              // null before its time
Seconds portalTime();                                         // from any portal to Olympus
bool isOpenPortal(const Visit& visit, const Record& temple);  // for him

inline constexpr const char* templeUnitsShape =
    "units(all_units{}:int, support_array[](id:int, home_town_name:text, units{}:int))";
bool isSeenAtTemple(const Visit& visit, const Record& movement);  // it goes there, and he is told of it
json::value unitsInTemple(const Visit& visit);                    // the "target_id", as far as he may see them

}  // namespace korvadia::practice
