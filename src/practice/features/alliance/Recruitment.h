#pragma once

#include "practice/World.h"

// Invitations and applications begin and end only in beginRecruiting and endRecruiting.
namespace korvadia::practice {

enum class Recruiting { Invitation, Application };
// rows have {"alliance_id", "player_id", "updated_at"}, an application also a "message"
const char* tableOf(Recruiting kind);

Record& beginRecruiting(World& world, Recruiting kind, Record row);
void endRecruiting(World& world, Recruiting kind, Id id);  // call it however the matter has ended

// Writes letters to the player and to all members who may recruit.
void tellOfRecruiting(World& world, Recruiting kind, const Record& row);
// Writes to a player how settlers have answered. The "*" in the text stands for the other side, a "player" or "ally".
void tellAnswer(World& world, Id reader, const char* answer, const char* kind, const Record& other);

}  // namespace korvadia::practice
