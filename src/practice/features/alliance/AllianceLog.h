#pragma once

#include "practice/World.h"

// A row of the table "alliance_log" has its "log" ("events", "conquests" or "pacts"), its "type" and "event_at", and
// says who did what: "player_id" of "alliance_id" to "other_player_id" or "other_alliance_id". If it belongs to the log
// of the other alliance, that is its "owner_id".
namespace korvadia::practice {

void logEvent(World& world, Id alliance, std::string_view type, Id actor, Id other = 0);
// in the logs of both alliances
void logPact(World& world, Id alliance, std::string_view type, Id actor, Id otherAlliance);
void logDissolving(World& world, const Record& alliance, Id partner);  // in the log of the former partner
void logConquest(World& world, Id town, Id winner, Id loser);          // in the logs of both alliances

}  // namespace korvadia::practice
