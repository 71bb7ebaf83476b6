#pragma once

#include "practice/World.h"

// The table "reports" has {"player_id", "type", "subject", "created_at"}, and may have "status", "fight_result_dot",
// "town_id", "target_town_id" (for an attack by the player) and the "raw_report". A published report also has a
// "public_id" and "hidden", the options with which it was published. In a world's file it is enough to name the towns,
// as the raw report is filled in from them, and "times" repeats a report:
//     {"type": "support", "from_town": 0, "to_town_id": 2003, "raw_report": {"units": {"sword": 9}}, "times": 3}

namespace korvadia::practice {

Record& sendReport(World& world, Record report);  // the report gets the present time
Record reportEntry(const Record& report);         // as the lists show it
void tellUnread(World& world, const Record& player);

// Makes a raw report of this type. Adds both towns, their owners and alliances ("attacker_name", "attacker_town_id" and
// so on), unless `raw` has them already.
Record rawReport(World& world, std::string_view type, const Record& town, const Record& other, Record raw = {});
void nameParties(World& world, Record& report);  // fills in the names in a report from a file
std::string subjectOf(const Record& town, std::string_view does, const Record& other);
// Sends the report to both owners, but only once if that is the same player. `choice` is the setting by which the first
// one may have switched such reports off.
void reportToBoth(World& world, const Record& town, const Record& other, Record report, std::string_view choice = {});

}  // namespace korvadia::practice
