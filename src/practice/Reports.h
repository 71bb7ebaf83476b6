#pragma once

#include "practice/World.h"

// The table "reports" has {"player_id", "type", "subject", "created_at"}, and may have "status", "fight_result_dot",
// "public_id" and "town_id". What else a player has not read are plain numbers in his record: "new_messages" and
// "new_posts".

namespace korvadia::practice {

Record& sendReport(World& world, Record report);  // a new one, of now
void tellUnread(World& world, const Record& player);

}  // namespace korvadia::practice
