#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "practice/World.h"

// The age of wonders, and the artifacts that players win at the end of a world. When a wonder has been founded, its row
// of the table "wonders" (Map.h) may also have the goods given for the present stage ("wood", "stone", "iron"),
// "stage_started_at" and "stage_completed_at" while a stage is built, "grown_at" (the end of the last stage), and the
// "favor_gifts" for the present one. Goods on their way are rows of "wonder_gifts": {"wonder_id", "origin_town_id",
// "arrival_at", "wood", "stone", "iron"}.
namespace korvadia::practice {

std::vector<std::string> wonderTypes();
std::string nameOfWonder(std::string_view type);   // empty: unknown type
void abandonWonder(World& world, Id wonder);       // only the site stays
std::vector<Id> alliancesByWonders(World& world);  // the winner first, the others by the sum of their stages

// The age of wonders begins by itself, and 90 days later the world ends. A file can set another beginning by the
// setting "age_of_wonder_started_at".
void startAgeOfWonders(World& world);
Seconds announcedAgeOfWonders(World& world);
bool canFoundWonders(World& world);  // whether the time without new wonders is over
bool isAgeOfWondersOver(World& world);

// How many levels of the world's artifact a member wins, by the alliance's final rank and the member's place in it.
std::int64_t artifactLevelsFor(std::size_t rank, std::size_t place);

// Hands out the prizes by the alliances' ranks. Two weeks later the world closes.
void endWorld(World& world, std::span<const Id> alliancesByRank);

// `artifact` is a row of the table "artifacts": {"player_id", "artifact", "level"}.
void tellArtifact(World& world, const Record& artifact);
std::int64_t levelOfArtifact(World& world, Id player, std::string_view artifact);  // 0: the player doesn't have it
// Artifacts are for ever: the player brings them into a new world, or a new start.
using ArtifactLevels = std::map<std::string, std::int64_t>;
ArtifactLevels artifactsOf(World& world, Id player);
void bringArtifacts(const ArtifactLevels& won, World& world, Record& player);  // raises levels, never lowers them

// The bonus from an artifact of the player, and from a finished wonder of the player's alliance; 0: none.
double artifactPercent(World& world, Id player, std::string_view artifact);
double wonderPercent(World& world, Id player, std::string_view type);

}  // namespace korvadia::practice
