#pragma once

#include "practice/World.h"

// What the map shows beside the towns. A world's file may have these tables:
//     "recent_attacks"      {"target_town_id", "report_id", "started_at", "finished_at"}
//     "domination_markers"  {"town_id"}
//     "wonders"             {"wonder_type", "expansion_stage", "alliance_id"}; without a type it is just a site, and
//                           without an alliance a free one
// A town may have "protection_ends_at", a player a "city_skin".
namespace korvadia::practice {

inline constexpr const char* citySkins[] = {"default", "domination", "olympus", "ten_anniversary", "world_wonders"};

// Temples and wonders stand on islets of their own. One without an "island_id" gets the first free rock.
Id freeRock(World& world, Id after = 0);  // the free rock nearest to the middle, or the next one after `after`
const Island& islandOfLandmark(World& world, Record& landmark);
Id blessedTownOf(World& world, const Record& player);  // the player's "blessed_town_id", or else the first town
void tellAttack(World& world, const Record& attack);   // tells all players

}  // namespace korvadia::practice
