#pragma once

#include "practice/World.h"

// The table "reports" has {"player_id", "type", "subject", "created_at"}, and may have "status", "fight_result_dot",
// "public_id", "town_id", "target_town_id" (of the player's own attack) and the "raw_report". What else a player has
// not read are plain numbers in his record: "new_messages" and "new_posts".

namespace korvadia::practice {

Record& sendReport(World& world, Record report);  // a new one, of now
Record reportEntry(const Record& report);         // as lists show it
void tellUnread(World& world, const Record& player);

// A town with its owner and his alliance, as a raw report names them: "attacker_name", "attacker_town_id" and so on.
void nameParty(World& world, Record& raw, const std::string& role, const Record& town);
Record partiesOf(World& world, const Record& attacker, const Record& defender);  // both towns, so named
std::string subjectOf(const Record& town, std::string_view does, const Record& other);
void reportToBoth(World& world, const Record& town, const Record& other, Record report);  // once to each owner

}  // namespace korvadia::practice
