#pragma once

#include "practice/World.h"

// All invitations and applications begin and end in these two functions.
namespace korvadia::practice {

enum class Recruiting { Invitation, Application };
const char* tableOf(Recruiting kind);  // {"alliance_id", "player_id", "updated_at"}; an application has a "message"

Record& beginRecruiting(World& world, Recruiting kind, Record row);
void endRecruiting(World& world, Recruiting kind, Id id);  // accepted, refused, withdrawn or overtaken by another

// By mail, to the player and to all who may recruit for the alliance.
void tellOfRecruiting(World& world, Recruiting kind, const Record& row);

}  // namespace korvadia::practice
