#pragma once

#include <span>
#include <vector>

#include "practice/World.h"

// The age of wonders, and the artifacts that are won at the end of worlds. A row of the table "wonders" (Map.h) that
// has been founded may also have the goods of its stage ("wood", "stone", "iron"), "stage_started_at" and
// "stage_completed_at" while it grows, "grown_at" since its last stage, and the "favor_gifts" of this one. Goods
// on their way are rows of "wonder_gifts": {"wonder_id", "origin_town_id", "arrival_at", "wood", "stone", "iron"}.
namespace korvadia::practice {

std::vector<std::string> wonderTypes();
std::string nameOfWonder(std::string_view type);   // empty: there is none
void abandonWonder(World& world, Id wonder);       // only the site stays
std::vector<Id> alliancesByWonders(World& world);  // the winner first, then by all stages

// It begins by itself, and ends the world after 90 days. A file names another moment by the setting
// "age_of_wonder_started_at".
void startAgeOfWonders(World& world);
Seconds announcedAgeOfWonders(World& world);
bool canFoundWonders(World& world);  // the grace period is over

// What a member wins of the world's artifact: by his alliance's final rank, and his own place in it.
std::int64_t artifactLevelsFor(std::size_t rank, std::size_t place);

// The world is won: everybody gets his prizes, and it closes two weeks later.
void endWorld(World& world, std::span<const Id> alliancesByRank);

// A row of the table "artifacts": {"player_id", "artifact", "level"}.
void tellArtifact(World& world, const Record& artifact);
std::int64_t levelOfArtifact(World& world, Id player, std::string_view artifact);  // 0: he lacks it

// What an artifact of his gives him, and a finished wonder of his alliance; 0 without it.
double artifactPercent(World& world, Id player, std::string_view artifact);
double wonderPercent(World& world, Id player, std::string_view type);

}  // namespace korvadia::practice
