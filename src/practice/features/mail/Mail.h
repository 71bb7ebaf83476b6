#pragma once

#include "practice/World.h"

// The table "conversations". One is between two players, or comes from the game if the "partner_id" is 0:
//     {"partner_id": 945, "subject": "Silver", "status": "answered", "partner_status": "new", "posts": [
//         {"text": "How much do you need?", "created_in": -600}, {"text": "All.", "is_own": true, "created_in": -60}]}
// Own posts are those of "player_id", not of the partner. What a world's file leaves out is filled in; "posts" may be
// just their number. Posts of the game may end with the "quote" of a player and a "panel" to answer an invitation or an
// application, "own_invitation" for example, with its "panel_id".
namespace korvadia::practice {

void sendMail(World& world, Id player, std::string_view subject, Record post);  // of the game
std::int64_t newMails(World& world, Id player);
void fillIn(World& world, Record& conversation);  // a written one

}  // namespace korvadia::practice
