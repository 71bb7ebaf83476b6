#pragma once

#include "practice/World.h"

// The table "reports" has {"player_id", "type", "subject", "created_at"}, and may have "status", "fight_result_dot",
// "town_id", "target_town_id" (of the player's own attack) and the "raw_report". A published one has a "public_id" and
// "hidden", the options with which it was published. A world's file may name the towns in place of all that the raw
// report says of them, and how often the same came:
//     {"type": "support", "from_town": 0, "to_town_id": 2003, "raw_report": {"units": {"sword": 9}}, "times": 3}

namespace korvadia::practice {

Record& sendReport(World& world, Record report);  // a new one, of now
Record reportEntry(const Record& report);         // as lists show it
void tellUnread(World& world, const Record& player);

// A raw report of that type with both towns, their owners and alliances, unless it names them already:
// "attacker_name", "attacker_town_id" and so on.
Record rawReport(World& world, std::string_view type, const Record& town, const Record& other, Record raw = {});
void nameParties(World& world, Record& report);  // of a written report
std::string subjectOf(const Record& town, std::string_view does, const Record& other);
// Once to each owner. The first one may have switched such reports off by a choice in his settings.
void reportToBoth(World& world, const Record& town, const Record& other, Record report, std::string_view choice = {});

}  // namespace korvadia::practice
