#pragma once

#include "practice/World.h"

// A row of the table "alliance_log" names the "log" that it stands in ("events", "conquests" or "pacts"), its "type",
// "event_at", and what it tells: "player_id" did it in "alliance_id", to "other_player_id" or "other_alliance_id". When
// it stands in the other alliance's log, that one is its "owner_id".
namespace korvadia::practice {

void logEvent(World& world, Id alliance, std::string_view type, Id actor, Id other = 0);
void logPact(World& world, Id alliance, std::string_view type, Id actor, Id otherAlliance);  // in both logs
void logDissolving(World& world, const Record& alliance, Id partner);                        // in its former partner's
void logConquest(World& world, Id town, Id winner, Id loser);                                // in both logs

}  // namespace korvadia::practice
