#pragma once

#include "practice/World.h"

// The age of wonders, and the artifacts that are won at the end of worlds.
namespace korvadia::practice {

std::string nameOfWonder(std::string_view type);
void startAgeOfWonders(World& world);  // now; a file names the moment by the setting "age_of_wonder_started_at"

// A row of the table "artifacts": {"player_id", "artifact", "level"}.
void tellArtifact(World& world, const Record& artifact);

}  // namespace korvadia::practice
