#pragma once

#include "practice/World.h"

// What the map shows beside the towns. A world's file may give these tables:
//     "recent_attacks"      {"target_town_id", "report_id", "started_at", "finished_at"}
//     "domination_markers"  {"town_id"}
//     "wonders"             {"wonder_type", "expansion_stage", "alliance_id"}; without a type it is a site, and without
//                           an alliance a free one
// A town may have "protection_ends_at", a player his "city_skin".
namespace korvadia::practice {

inline constexpr const char* citySkins[] = {"default", "domination", "olympus", "ten_anniversary", "world_wonders"};

// Temples and wonders bring their own islet: one without an "island_id" takes the first free rock.
Id freeRock(World& world, Id after = 0);  // from the middle on
const Island& islandOfLandmark(World& world, Record& landmark);
Id blessedTownOf(World& world, const Record& player);  // his "blessed_town_id", else his first town
void tellAttack(World& world, const Record& attack);   // to everybody

}  // namespace korvadia::practice
