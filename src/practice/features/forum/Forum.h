#pragma once

#include "practice/World.h"

// The table "forums" has the sub-forums of all alliances, with their threads and posts:
//     {"name": "War council", "content": "Who fights whom", "hidden": true, "sort_order": 2, "threads": [
//         {"name": "Tonight", "important": true, "closed": true, "is_poll": true, "posts": [
//             {"player_id": 941, "text": "Who comes?", "created_in": -600, "edited_by": 941, "edited_in": -60}]}]}
// "shared_with" lists the alliances with which a forum is shared, and "acknowledged_by" those of them that show it.
// A file writes forums among a player's records. They belong to the player's alliance, unless they name an
// "alliance_id". Posts are by other members, unless they are marked "is_own". What the file leaves out is filled in:
// "threads" and "posts" may be just a number, "times" repeats a row, and a post is filled up to its "length". The last
// "new_posts" posts of a thread are unread.
namespace korvadia::practice {

std::int64_t newPosts(World& world, const Record& player);  // in all forums that the player may see
void fillForum(World& world, Record& forum);                // fills in what a file has left out
// Whether the alliance has this forum already, as each new player of an alliance brings the same records.
bool hasForum(World& world, const Record& player, const Record& written);

}  // namespace korvadia::practice
