#pragma once

#include "practice/World.h"

// The table "forums" has the sub-forums of all alliances, with their threads and posts in them:
//     {"name": "War council", "content": "Who fights whom", "hidden": true, "sort_order": 2, "threads": [
//         {"name": "Tonight", "important": true, "closed": true, "is_poll": true, "posts": [
//             {"player_id": 941, "text": "Who comes?", "created_in": -600, "edited_by": 941, "edited_in": -60}]}]}
// "shared_with" lists alliances, and "acknowledged_by" those of them that show it.
//
// A file writes them among a player's records. They are of his alliance, unless they name an "alliance_id", and other
// members have written what isn't marked "is_own". What it leaves out is filled in: "threads" and "posts" may be just
// their number, one may come several "times", and a post may have a "length". Of a thread the last "new_posts" are
// unread.
namespace korvadia::practice {

std::int64_t newPosts(World& world, const Record& player);  // in all that he may see
void fillForum(World& world, Record& forum);                // a written one
// A newcomer's alliance has it from the one before him.
bool hasForum(World& world, const Record& player, const Record& written);

}  // namespace korvadia::practice
