#pragma once

#include "models/forum/AllianceForumData.h"
#include "ui/lists/PageLoader.h"

namespace korvadia {

class Injector;

// A page of threads, or of posts. Pages count from 1.
struct AllianceForumPage : OffsetPage {
    // The server's names.
    static constexpr std::string_view THREADS = "threads", POSTS = "posts", PAGER = "pager", PAGE = "page",
                                      PAGE_SIZE = "page_size", TOTAL = "total";

    AllianceForumPage(Json answer, std::string_view rows, const AllianceForumBaseData& paged);
    std::string nameOf(Json playerId) const;  // empty if the name isn't known

    int number, forumId;
    Json playerInfos;
    bool isAdminOrModerator;  // the player's role in this sub-forum
};

struct AllianceForumThreadPage : AllianceForumPage {
    AllianceForumThreadPage(Json answer, const AllianceForumThreadBaseData& thread);

    int threadId, ownPlayerId;
    bool isThreadClosed;
};

// These load the threads of a sub-forum, or the posts of a thread. The items are the detail data of threads and posts.
// The loader also writes their number into the given record.
Ref<PageLoader> createAllianceForumPageLoader(Injector& injector, const Ref<AllianceForumDetailData>& forum,
                                              int knownThreads);
Ref<PageLoader> createAllianceForumThreadPageLoader(Injector& injector,
                                                    const Ref<AllianceForumThreadDetailData>& thread);

}  // namespace korvadia
