/*
 * Answers the forum calls on the table "forums", where a forum holds its threads and a thread its
 * posts. A call that names a forum passes the access check in calledForum first, then finds thread
 * and post by id and works on references into the table, so changes take effect at once. What is
 * unread is derived from the posts themselves: readThread and markAllAsRead add the player to
 * "read_by", and the lists and countNewPosts count what is left. Both paged answers go through
 * pageOf and collect the players' names on the way.
 */
#include "practice/features/forum/Forum.h"

#include <algorithm>
#include <set>

#include "core/Pattern.h"
#include "core/Text.h"
#include "practice/Codes.h"
#include "practice/Feature.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/reports/Reports.h"

namespace korvadia::practice {

namespace {

bool holds(Record& record, std::string_view ids, Id id) { return std::ranges::count(list(record, ids), id) > 0; }

// Being listed in "shared_with" isn't enough: the alliance must still be a partner of the owner.
// So a partnership that ends closes the forum to the other side without any change to the forum's
// record.
bool isSharedWith(World& world, Record& forum, Id alliance) {
    const std::vector<Id> partners = partnersOf(world, whole(forum, "alliance_id"));
    return holds(forum, "shared_with", alliance) && std::ranges::count(partners, alliance);
}

// The first test keeps players without an alliance out, as their 0 would otherwise equal the 0 of
// a forum without an owner.
bool isOwn(const Record& forum, const Record& player) {
    return whole(player, "alliance_id") && whole(forum, "alliance_id") == whole(player, "alliance_id");
}

// The right to see hidden forums is asked of members and partners alike, before it matters whose
// forum it is.
bool isForHim(World& world, Record& forum, const Record& player) {
    if (flag(forum, "hidden") && !hasRight(player, "internal_forum")) return false;
    return isOwn(forum, player) || isSharedWith(world, forum, whole(player, "alliance_id"));
}

// Stricter than isForHim: members of a partner alliance may open a shared forum only after their
// alliance has acknowledged it. The overview uses the looser test, so it lists such a forum before
// it can be opened.
bool maySee(World& world, Record& forum, const Record& player) {
    return isForHim(world, forum, player) &&
           (isOwn(forum, player) || holds(forum, "acknowledged_by", whole(player, "alliance_id")));
}

// Rank and rights count only in the player's own alliance. The leader of a partner alliance is an
// ordinary writer here.
bool moderates(const Record& player, const Record& forum) {
    return isOwn(forum, player) && (isLeading(player) || hasRight(player, "forum_mod"));
}

// A post is read if it was old from the start, if the player wrote it himself, or if his id is in
// "read_by".
bool isNewTo(Id player, Record& post) {
    return !flag(post, "is_old") && whole(post, "player_id") != player && !holds(post, "read_by", player);
}

void read(Id player, Record& post) {
    // The test keeps "read_by" free of duplicates, and free of authors and of posts that are old
    // anyway.
    if (isNewTo(player, post)) list(post, "read_by").push_back(player);
}

std::int64_t newPostsOf(Id player, Record& thread) {
    return std::ranges::count_if(list(thread, "posts"),
                                 [&](json::value& post) { return isNewTo(player, post.get_object()); });
}

std::int64_t newPostsIn(Id player, Record& forum) {
    std::int64_t count = 0;
    for (json::value& thread : list(forum, "threads")) count += newPostsOf(player, thread.get_object());
    return count;
}

void refuseBlank(const Visit& visit, std::string_view param, const char* refusal) {
    // Trims only for the test. The callers take the parameter anew and decide themselves whether
    // to store it trimmed.
    if (trimmed(text(visit.params, param)).empty()) throw Refusal(refusal);
}
constexpr const char* noText = "Your post needs a text.";

Record& calledForum(const Visit& visit) {
    Record* forum = visit.world.find("forums", whole(visit.params, "forum_id"));
    // A forum that doesn't exist and one that is closed to the player get the same refusal, so the
    // answer doesn't reveal which it is.
    if (!forum || !maySee(visit.world, *forum, visit.player)) throw Refusal("You have no access to this sub-forum.");
    return *forum;
}

// The row whose id the call's parameter names; refuses if it is gone.
Record& called(const Visit& visit, json::array& rows, std::string_view param, const char* gone) {
    const auto row = std::ranges::find_if(rows, [id = whole(visit.params, param)](const json::value& value) {
        return whole(value.get_object(), "id") == id;
    });
    if (row == rows.end()) throw Refusal(gone);
    // The reference points into the array itself, so it holds only until rows are added or erased.
    return row->get_object();
}

Record& calledThread(const Visit& visit, Record& forum) {
    return called(visit, list(forum, "threads"), "thread_id", "This thread no longer exists.");
}

// The post that the call names; refuses if the player may not change it.
Record& calledPost(const Visit& visit, Record& forum, Record& thread) {
    Record& post = called(visit, list(thread, "posts"), "post_id", "This post no longer exists.");
    // Moderators skip both tests below, so they may change the posts of others, and also those in
    // closed threads.
    if (moderates(visit.player, forum)) return post;
    if (whole(post, "player_id") != visit.playerId()) throw Refusal("You may only change your own posts.");
    if (flag(thread, "closed")) throw Refusal("This thread is closed.");
    return post;
}

// The page of the rows that the call asks for. The function makes the record of each row.
template <class Tell>
json::array pageOf(const Visit& visit, const std::vector<Record*>& rows, std::size_t size, Record& answer, Tell tell) {
    // The added one keeps the upper bound at 1 when there are no rows, as clamp needs a range that
    // isn't reversed. With 45 rows of 20 a page, a call for page 9 gets page 3, which has the
    // indexes 40 to 44.
    const std::size_t last = rows.size() / size + 1;
    const std::size_t page = std::size_t(std::clamp<std::int64_t>(whole(visit.params, "page"), 1, std::int64_t(last)));
    answer["pager"] = {{"page", page}, {"page_size", size}, {"total", rows.size()}};
    json::array told;
    for (std::size_t at = (page - 1) * size; at < std::min(page * size, rows.size()); ++at)
        told.push_back(tell(*rows[at]));
    return told;
}

// Gives pointers into the stored array, so the caller can sort them without changing the stored
// order. They become invalid as soon as the array grows or shrinks.
std::vector<Record*> rowsOf(Record& record, std::string_view key) {
    std::vector<Record*> rows;
    for (json::value& row : list(record, key)) rows.push_back(&row.get_object());
    return rows;
}

// Both functions need a thread with at least one post. createThread stores no thread without one,
// and deletePost removes a thread along with its last post.
Record& firstPost(Record& thread) { return list(thread, "posts").front().get_object(); }
Record& lastPost(Record& thread) { return list(thread, "posts").back().get_object(); }

void name(World& world, Record& names, Id player) {
    // A player who no longer exists gets no entry. The ids are keys, so a player who occurs
    // several times is still named once.
    if (const Record* record = world.find("players", player))
        names[std::to_string(player)] = {{"name", text(*record, "name")}};
}

json::value overview(const Visit& visit) {
    World& world = visit.world;
    const Id own = whole(visit.player, "alliance_id");
    if (!own) throw Refusal("You are not a member of an alliance.");
    const bool hasOne =
        std::ranges::any_of(world.table("forums"), [&](const auto& row) { return isOwn(row.second, visit.player); });
    // An alliance without any forum gets its first one when a member opens the overview. This
    // happens before the loop, so the new forum is in the same answer. Its name is stored in the
    // language that `spoken` gives at this moment.
    if (!hasOne) world.add("forums", {{"alliance_id", own}, {"name", visit.realm.spoken(world.id(), "General")}});

    json::array ownForums, shared, alliances;
    // A set, because one alliance may own or share several forums but must be told only once.
    std::set<Id> named;
    for (auto& [id, forum] : world.table("forums")) {
        if (!isForHim(world, forum, visit.player)) continue;
        const Id owner = whole(forum, "alliance_id");
        Record record{{"forum_id", id},
                      {"forum_name", text(forum, "name")},
                      {"forum_content", text(forum, "content")},
                      {"forum_hidden", flag(forum, "hidden")},
                      {"forum_read", newPostsIn(visit.playerId(), forum) == 0},
                      {"forum_owner_alliance_id", owner},
                      {"forum_shared_alliance_ids", list(forum, "shared_with")},
                      {"forum_sort_order", whole(forum, "sort_order")}};
        named.insert(owner);
        for (const json::value& other : list(forum, "shared_with")) named.insert(other.as_int64());
        // Only forums of other alliances have this field, which is why the description of the
        // answer has it under "shared_forums" alone. It is 0 while the player's alliance hasn't
        // acknowledged the forum.
        if (owner != own) record["forum_acknowledged"] = int(holds(forum, "acknowledged_by", own));
        (owner == own ? ownForums : shared).push_back(std::move(record));
    }
    // Ids of alliances that are gone may still be in "shared_with". They are left out here.
    for (const Id id : named)
        if (const Record* alliance = world.find("alliances", id))
            alliances.push_back({{"alliance_id", id}, {"alliance_name", text(*alliance, "name")}});
    return {{"alliances", alliances}, {"forums", ownForums}, {"shared_forums", shared}};
}

json::value listThreads(const Visit& visit) {
    constexpr std::size_t pageSize = 20;
    Record& forum = calledForum(visit);
    std::vector<Record*> threads = rowsOf(forum, "threads");
    // Compares pairs from high to low: important threads come first, and within each group the one
    // with the latest post. An important thread from last week therefore stands above an ordinary
    // one from today. Equal threads keep their stored order.
    std::ranges::stable_sort(threads, std::greater(), [](Record* thread) {
        return std::pair(flag(*thread, "important"), whole(lastPost(*thread), "created_at"));
    });
    Record answer{{"is_admin_or_moderator", moderates(visit.player, forum)}}, names;
    // The right side of an assignment is evaluated first, so pageOf can add "pager" to the same
    // record before the reference to "threads" is taken.
    answer["threads"] = pageOf(visit, threads, pageSize, answer, [&](Record& thread) {
        const Record &first = firstPost(thread), &last = lastPost(thread);
        for (const Record* post : {&first, &last}) name(visit.world, names, whole(*post, "player_id"));
        return Record{{"thread_id", whole(thread, "id")},
                      {"thread_name", text(thread, "name")},
                      {"is_read", newPostsOf(visit.playerId(), thread) == 0},
                      {"first_player_id", whole(first, "player_id")},
                      {"first_post_posted_at", whole(first, "created_at")},
                      {"last_player_id", whole(last, "player_id")},
                      {"last_post_posted_at", whole(last, "created_at")},
                      {"thread_closed", flag(thread, "closed")},
                      {"thread_important", flag(thread, "important")},
                      {"is_poll", flag(thread, "is_poll")},
                      {"thread_post_count", list(thread, "posts").size()}};
    });
    // Must come after pageOf, whose function fills the names while it goes through the rows of the
    // page.
    answer["player_infos"] = std::move(names);
    return answer;
}

// A link to a published report or conquest.
std::string publishedLink(const Visit& visit, const std::string& kind, std::string_view publicId) {
    World& world = visit.world;
    const auto spoken = [&](const std::string& english) { return visit.realm.spoken(world.id(), english); };
    const bool isReport = kind == "report";
    for (const auto& [id, row] : world.table(isReport ? "reports" : "takeovers")) {
        // Unpublished rows have no "public_id" and are passed over before the comparison.
        if (!row.contains("public_id") || text(row, "public_id") != publicId) continue;
        const Record* town = world.find("towns", whole(row, "target_town_id"));
        // The finished sentence goes to `spoken`, whose German table has a row with "*" in place
        // of the name. A siege whose town is gone shows "?" instead.
        const std::string conquest = "Conquest of " + (town ? text(*town, "name") : "?");
        return anchor(kind + "_overlay", publicId, spoken(isReport ? text(row, "subject") : conquest));
    }
    // Reached when no row has this id. The reader then gets plain text where the link would have
    // been.
    return spoken(isReport ? "(This report is no longer shown.)" : "(This siege is no longer shown.)");
}

std::string markupOf(const Visit& visit, std::string_view sent) {
    // Static, so that the patterns are built once and not for each post. The \1 demands that the
    // closing tag repeat the opening one: "[report]x1[/conquest]" stays as it is.
    static const Pattern carriageReturns("\r\n?"), published(R"(\[(report|conquest)\]([\w-]{1,100})\[/\1\])");
    // Runs before the links are put in, so that asMarkup works on the player's text only and
    // doesn't touch the finished anchors.
    const std::string markup = asMarkup(visit.world, carriageReturns.replace(sent, "\n"));
    std::string linked;
    // Marks the start of what hasn't been copied yet. For "a [report]x1[/report] b" the loop
    // appends "a " and the link, and the return appends " b". The matches point into `markup`,
    // which therefore must not change in the meantime.
    const char* rest = markup.data();
    for (const Pattern::Match& match : published.matches(markup)) {
        linked.append(rest, match[0].data());
        linked += publishedLink(visit, std::string(match[1]), match[2]);
        rest = match[0].data() + match[0].size();
    }
    return linked.append(rest, markup.data() + markup.size());
}

json::value readThread(const Visit& visit) {
    constexpr std::size_t pageSize = 10;
    Record& forum = calledForum(visit);
    Record& thread = calledThread(visit, forum);
    Record answer{{"own_player_id", visit.playerId()},
                  {"thread_closed", flag(thread, "closed")},
                  {"is_admin_or_moderator", moderates(visit.player, forum)}},
        names;
    answer["posts"] = pageOf(visit, rowsOf(thread, "posts"), pageSize, answer, [&](Record& post) {
        // Only the posts on the page that is told become read. Those on other pages stay new until
        // they are opened or marked by markAllAsRead.
        read(visit.playerId(), post);
        name(visit.world, names, whole(post, "player_id"));
        Record told{{"post_id", whole(post, "id")},
                    {"player_id", whole(post, "player_id")},
                    {"post_posted_at", whole(post, "created_at")},
                    {"post_text", asTyped(visit.world, text(post, "text"))},
                    {"post_text_parsed", markupOf(visit, text(post, "text"))}};
        // The fields about editing are optional in the answer and are sent only for posts that
        // savePost or the world's file has marked as edited.
        if (!post.contains("edited_by")) return told;
        name(visit.world, names, whole(post, "edited_by"));
        told["last_edit_player_id"] = whole(post, "edited_by");
        told["last_edit_time"] = whole(post, "edited_at");
        return told;
    });
    answer["player_infos"] = std::move(names);
    return answer;
}

// Makes the post for new threads and for replies, so both refuse a blank text in the same way. It
// throws before it takes an id.
Record newPost(const Visit& visit) {
    refuseBlank(visit, "post_text", noText);
    return {{"id", visit.world.newId()},
            {"player_id", visit.playerId()},
            {"created_at", visit.world.now()},
            {"text", withIds(visit.world, text(visit.params, "post_text"))}};
}

json::value createThread(const Visit& visit) {
    Record& forum = calledForum(visit);
    refuseBlank(visit, "thread_name", "Your thread needs a title.");
    // newPost may refuse here. The thread is added to the forum only at the end, so a refused call
    // leaves nothing behind.
    Record thread{{"name", trimmed(text(visit.params, "thread_name"))},
                  {"important", flag(visit.params, "thread_important")},
                  {"posts", json::array{newPost(visit)}}};
    thread["id"] = visit.world.newId();
    list(forum, "threads").push_back(std::move(thread));
    return nullptr;
}

json::value savePost(const Visit& visit) {
    Record& forum = calledForum(visit);
    Record& thread = calledThread(visit, forum);
    // With a "post_id" the call changes that post, without one it adds a post. An edit keeps
    // "created_at" and "read_by", so it doesn't make the post unread again.
    if (visit.params.contains("post_id")) {
        Record& post = calledPost(visit, forum, thread);
        refuseBlank(visit, "post_text", noText);
        post["text"] = withIds(visit.world, text(visit.params, "post_text"));
        post["edited_by"] = visit.playerId();
        post["edited_at"] = visit.world.now();
        return nullptr;
    }
    // The edit above has its own test for closed threads in calledPost. This one is for replies,
    // and moderators may still write them.
    if (flag(thread, "closed") && !moderates(visit.player, forum)) throw Refusal("This thread is closed.");
    list(thread, "posts").push_back(newPost(visit));
    return nullptr;
}

void erase(json::array& rows, const Record& row) {
    // Finds the row by its address and not by its id, so it must be a reference into this very
    // array. A copy would not be found.
    rows.erase(std::ranges::find_if(rows, [&](const json::value& value) { return &value.get_object() == &row; }));
}

json::value deletePost(const Visit& visit) {
    Record& forum = calledForum(visit);
    Record& thread = calledThread(visit, forum);
    erase(list(thread, "posts"), calledPost(visit, forum, thread));
    // An empty thread would break firstPost and lastPost, so it goes with its last post. After
    // this, `thread` refers to nothing and must not be used.
    if (list(thread, "posts").empty()) erase(list(forum, "threads"), thread);
    return nullptr;
}

json::value markAllAsRead(const Visit& visit) {
    for (Record* thread : rowsOf(calledForum(visit), "threads"))
        for (Record* post : rowsOf(*thread, "posts")) read(visit.playerId(), *post);
    return nullptr;
}

// Tells the player when the number of unread posts has changed: others may write and delete, and change which forums
// the player sees.
void countNewPosts(const Visit& visit) {
    const std::int64_t count = newPosts(visit.world, visit.player);
    // The number told last is kept with the player, so upkeep sends something only when the count
    // differs.
    if (count == whole(visit.player, "told_posts")) return;
    visit.player["told_posts"] = count;
    tellUnread(visit.world, visit.player);
}

constexpr const char* pager = "pager(page:int, page_size:int, total:int), player_infos{}.name:text, ";
// Has no closing parenthesis on purpose: overviewAnswer closes it at once for the own forums, and
// after one more field for the shared ones.
const std::string forumRecord =
    "(forum_id:int, forum_name:text, forum_content:text, forum_hidden:bool, forum_read:bool, "
    "forum_owner_alliance_id:int, forum_shared_alliance_ids[]:int, forum_sort_order:int";
const std::string overviewAnswer = "alliances[](alliance_id:int, alliance_name:text), forums[]" + forumRecord +
                                   "), shared_forums[]" + forumRecord + ", forum_acknowledged:int)";
const std::string threadsAnswer = std::string(pager) +
                                  "threads[](thread_id:int, thread_name:text, is_read:bool, first_player_id:int, "
                                  "first_post_posted_at:int, last_player_id:int, last_post_posted_at:int, "
                                  "thread_closed:bool, thread_important:bool, is_poll:bool, thread_post_count:int), "
                                  "is_admin_or_moderator:bool";
const std::string postsAnswer = std::string(pager) +
                                "posts[](post_id:int, player_id:int, post_posted_at:number, post_text:text, "
                                "post_text_parsed:text, last_edit_player_id?:int|null, last_edit_time?:number), "
                                "own_player_id:int, thread_closed:bool, is_admin_or_moderator:bool";

// The calls keep pointers into the strings above. These must therefore be defined earlier in the
// file and live as long as the table does.
const Call<Visit> forumCalls[] = {
    {"ApiMobileForum.getOverview", "", overviewAnswer.c_str(), overview},
    {"ApiMobileForum.get", "forum_id:int, page:int", threadsAnswer.c_str(), listThreads},
    {"ApiMobileForumThread.get", "forum_id:int, thread_id:int, page:int", postsAnswer.c_str(), readThread},
    {"ApiMobileForumThread.create",
     "forum_id:int, post_text:text, thread_name:text, thread_important:bool, poll_options:bool=false", "",
     createThread},
    {"ApiMobileForumPost.save", "forum_id:int, thread_id:int, post_text:text, post_id?:int", "", savePost},
    {"ApiMobileForumPost.delete", "forum_id:int, thread_id:int, post_id:int", "", deletePost},
    {"ApiMobileForumThreads.markAllAsRead", "forum_id:int", "", markAllAsRead},
};

}  // namespace

std::int64_t newPosts(World& world, const Record& player) {
    std::int64_t count = 0;
    for (auto& [id, forum] : world.table("forums"))
        if (maySee(world, forum, player)) count += newPostsIn(whole(player, "id"), forum);
    return count;
}

extern const Feature forumFeature{.calls = forumCalls, .keepUp = countNewPosts};

}  // namespace korvadia::practice
