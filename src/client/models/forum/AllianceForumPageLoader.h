#pragma once

#include "models/forum/AllianceForumData.h"
#include "ui/lists/PageLoader.h"

namespace korvadia {

class Injector;

// A page of threads, or of posts. Pages count from 1.
struct AllianceForumPage : OffsetPage {
    // As the server names them.
    static constexpr std::string_view THREADS = "threads", POSTS = "posts", PAGER = "pager", PAGE = "page",
                                      PAGE_SIZE = "page_size", TOTAL = "total";

    AllianceForumPage(Json answer, std::string_view rows, const AllianceForumBaseData& paged);
    std::string nameOf(Json playerId) const;  // empty: nobody knows

    int number, forumId;
    Json playerInfos;
    bool isAdminOrModerator;  // the player
};

struct AllianceForumThreadPage : AllianceForumPage {
    AllianceForumThreadPage(Json answer, const AllianceForumThreadBaseData& thread);

    int threadId, ownPlayerId;
    bool isThreadClosed;
};

// The threads of a sub-forum, or the posts of a thread. The items are their detail data; the record learns their
// number.
Ref<PageLoader> createAllianceForumPageLoader(Injector& injector, const Ref<AllianceForumDetailData>& forum,
                                              int knownThreads);
Ref<PageLoader> createAllianceForumThreadPageLoader(Injector& injector,
                                                    const Ref<AllianceForumThreadDetailData>& thread);

}  // namespace korvadia
