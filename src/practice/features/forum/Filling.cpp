// Fills forums with conversations, where a world's file doesn't write them.

#include <algorithm>

#include "practice/Codes.h"
#include "practice/Sayings.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/forum/Forum.h"

namespace korvadia::practice {

namespace {

constexpr const char* talks[] = {"Who guards the harbor?", "Silver for the walls", "A spy among us?",
                                 "The feast of Dionysos",  "Ships for sale",       "Strange lights at sea",
                                 "Who knows this player?", "Our next city",        "Grain for the winter",
                                 "The oracle has spoken",  "Slingers or archers?", "Greetings from a new member",
                                 "Wind and weather",       "Away for a week"};

constexpr const char* remarks[] = {  // "*" is a town of the author
    "I can send two hundred hoplites from * tonight.",
    "Count me in.",
    "Not before the next full moon. My docks in * are still growing.",
    "Has anybody asked the oracle?",
    "The walls of * have held three attacks this week.\nThey will hold the fourth.",
    "I agree with all that was said, and with half of what was meant.",
    "Silver I have. Stone I need.",
    "My scouts saw forty biremes on their way to the east.",
    "Let us decide this tomorrow, when everybody has slept.",
    "* is open to whoever needs shelter.",
    "First the farms, then the barracks. It has always worked for me, and it will work for you. Whoever does it the "
    "other "
    "way round feeds his soldiers with stones.",
    "Good idea!"};

// The distances in time between the posts of a thread and between the threads of a forum, for
// posts that have no time of their own.
constexpr Seconds betweenPosts = 1500, betweenThreads = 7000;

// Repeats each row as often as its "times" says. A number gives that many empty rows.
json::array wished(const json::value& written) {
    if (written.is_number()) return json::array(written.to_number<std::size_t>(), Record());
    json::array all;
    if (written.is_array())
        for (json::value row : written.get_array()) {
            const std::int64_t times = whole(row.as_object(), "times", 1);
            // Erased before the copying, so that no copy carries "times" into the stored forum. A
            // row without it counts once, and 0 drops the row.
            row.get_object().erase("times");
            all.insert(all.end(), std::size_t(times), row);
        }
    // What is neither a number nor an array, such as null, gives no rows.
    return all;
}

std::string remark(World& world, std::size_t number, Id author) {
    // The same number gives the same remark again, and after the last one the list starts over.
    std::string text = saidIn(world, remarks[number % std::size(remarks)]);
    const std::vector<Id> towns = world.townsOf(author);
    // The star is sought in what saidIn returned, not in the English above. Only the first one is
    // replaced, by a link to the author's first town or by a fixed name if he has none.
    if (const std::size_t place = text.find('*'); place != text.npos)
        text.replace(place, 1, towns.empty() ? "Zakynthos" : linkTo("town", world.get("towns", towns.front())));
    return text;
}

struct Writers {
    Id newcomer;
    std::vector<Id> others;

    // Picks the author by number, so 7 with three others gives others[1]. The newcomer writes what
    // is marked "is_own", and everything if he is alone. The mark is removed, as it is no part of
    // a stored post.
    Id choose(Record& post, std::size_t number) const {
        const bool isOwn = flag(post, "is_own") || others.empty();
        post.erase("is_own");
        return isOwn ? newcomer : others[number % others.size()];
    }
};

void fillPost(World& world, Record& post, const Writers& writers, std::size_t number) {
    post["id"] = world.newId();
    // The argument is evaluated even if the post names its player already, so "is_own" disappears
    // in either case, while emplace keeps the written author.
    post.emplace("player_id", writers.choose(post, number));
    const Id author = whole(post, "player_id");
    std::string words = post.contains("text") ? withIds(world, text(post, "text")) : remark(world, number, author);
    // Adds whole remarks, so the last one may go beyond the length. What counts is the size of the
    // text that asTyped returns, not that of the stored form.
    for (auto missing = whole(post, "length"); missing > 0;) {
        const std::string more = "\n" + remark(world, ++number, author);
        missing -= std::int64_t(asTyped(world, more).size());
        words += more;
    }
    post["text"] = words;
    post.erase("length");
}

void fillThread(World& world, Record& thread, const Writers& writers, std::size_t number) {
    thread["id"] = world.newId();
    thread.emplace("name", saidIn(world, talks[number % std::size(talks)]));
    // Threads without "posts" get one to four: thread 0 has one, thread 3 has four, thread 4 one
    // again. They start as empty rows, which fillPost completes.
    json::array posts = wished(thread.contains("posts") ? thread["posts"] : json::value(1 + number % 4));
    // With five posts and "new_posts": 2, the first three are read, so indexes 0 to 2 become
    // "is_old" and 3 and 4 stay unread.
    const std::size_t count = posts.size(), read = count - std::size_t(whole(thread, "new_posts"));
    for (std::size_t i = 0; i < count; ++i) {
        Record& post = posts[i].as_object();
        // Steps of five keep the numbers of neighboring threads apart when they have the usual
        // four posts at most: thread 1 begins at 5, thread 2 at 10.
        fillPost(world, post, writers, number * 5 + i);
        // Posts run from old to new. With two posts in thread 0, the first is 7000 + 2 * 1500 =
        // 10000 seconds old and the second 8500. A time that is there already stays.
        post.emplace("created_at",
                     world.now() - Seconds(number + 1) * betweenThreads - Seconds(count - i) * betweenPosts);
        post["is_old"] = i < read;
    }
    thread.erase("new_posts");
    thread["posts"] = std::move(posts);
}

// An "alliance_id" in the written forum goes before the player's own. hasForum and fillForum share
// this rule, so both look at the same alliance.
Id ownerOf(const Record& player, const Record& written) {
    return whole(written, "alliance_id", whole(player, "alliance_id"));
}

}  // namespace

bool hasForum(World& world, const Record& player, const Record& written) {
    return std::ranges::any_of(world.table("forums"), [&](const auto& row) {
        return whole(row.second, "alliance_id") == ownerOf(player, written) &&
               text(row.second, "name") == text(written, "name");
    });
}

void fillForum(World& world, Record& forum) {
    // The caller must have put the player's id into the forum. It is read before the erasing,
    // since the stored forum belongs to an alliance and not to a player.
    const Id newcomer = whole(forum, "player_id");
    forum.erase("player_id");
    forum["alliance_id"] = ownerOf(world.get("players", newcomer), forum);
    Writers writers{newcomer, membersOf(world, whole(forum, "alliance_id"))};
    // Taken out so that choose gives him only the posts marked as his own, unless there is nobody
    // else.
    std::erase(writers.others, newcomer);
    // If "threads" is missing, operator[] inserts a null, for which wished gives no rows, and the
    // forum ends up with an empty array.
    json::array threads = wished(forum["threads"]);
    for (std::size_t i = 0; i < threads.size(); ++i) fillThread(world, threads[i].as_object(), writers, i);
    forum["threads"] = std::move(threads);
}

}  // namespace korvadia::practice
