/*
 * Follows one thread through the alliance's forum: it is created, answered, corrected, and its
 * answer deleted. The ids of the forum, the thread and the post each come from an earlier answer,
 * so the order of the calls is fixed.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheForum) {
    // Membership comes first, since the overview must show at least one forum for at(0).
    change([](World&, Record& player) { player["alliance_id"] = 1; });
    const int forum = ask("ApiMobileForum.getOverview")["forums"].at(0)["forum_id"].integer();
    ask("ApiMobileForumThread.create", {{"forum_id", forum},
                                        {"post_text", "Who comes?"},
                                        {"thread_name", "Tonight"},
                                        {"thread_important", true},
                                        {"poll_options", false}});
    const int thread =
        ask("ApiMobileForum.get", {{"forum_id", forum}, {"page", 1}})["threads"].at(0)["thread_id"].integer();
    ask("ApiMobileForumPost.save", {{"forum_id", forum}, {"thread_id", thread}, {"post_text", "I do."}});
    // Post 0 is the text the thread was created with, so the reply is post 1.
    const int post = ask("ApiMobileForumThread.get", {{"forum_id", forum}, {"thread_id", thread}, {"page", 1}})["posts"]
                         .at(1)["post_id"]
                         .integer();
    // With a post_id the same call changes that post instead of adding one.
    ask("ApiMobileForumPost.save",
        {{"forum_id", forum}, {"thread_id", thread}, {"post_text", "Not me."}, {"post_id", post}});
    ask("ApiMobileForumThread.get", {{"forum_id", forum}, {"thread_id", thread}, {"page", 1}});
    ask("ApiMobileForumPost.delete", {{"forum_id", forum}, {"thread_id", thread}, {"post_id", post}});
    ask("ApiMobileForumThreads.markAllAsRead", {{"forum_id", forum}});
}

}  // namespace
}  // namespace korvadia::practice
