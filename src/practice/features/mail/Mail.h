#pragma once

#include "practice/World.h"

// The table "conversations". Each is between two players, or comes from the game if the "partner_id" is 0:
//     {"partner_id": 945, "subject": "Silver", "status": "answered", "partner_status": "new", "posts": [
//         {"text": "How much do you need?", "created_in": -600}, {"text": "All.", "is_own": true, "created_in": -60}]}
// A post with "is_own" is by the player of "player_id", any other by the partner. What a world's file leaves out is
// filled in, and "posts" may be just a number. A letter from the game may end with the "quote" of a player and with a
// "panel" to answer an invitation or an application, such as "own_invitation", with its "panel_id".
namespace korvadia::practice {

void sendMail(World& world, Id player, std::string_view subject, Record post);  // sends a letter from the game
std::int64_t newMails(World& world, Id player);
void fillIn(World& world, Record& conversation);  // fills in what a file has left out

}  // namespace korvadia::practice
