/*
 * Loads the forum's lists page by page, with one template for the threads of a sub-forum and the
 * posts of a thread. A list asks for an index, loadPageForIndex() turns it into a page number, and
 * the answer becomes a page object that is dispatched to the list. The page size comes from the
 * answers, so the first request can't depend on it. The two functions at the end choose the types
 * of item and record.
 */
#include "models/forum/AllianceForumPageLoader.h"

#include "core/Injector.h"
#include "core/Number.h"
#include "core/Text.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

namespace {

int firstIndexOf(Json pager) {
    using Page = AllianceForumPage;
    // The 1.0 makes this a calculation in double, so large values from the server don't overflow
    // an int before boundedInt() converts the result. Page 3 with 20 rows a page starts at index
    // 40.
    return boundedInt((pager[Page::PAGE].integer() - 1.0) * pager[Page::PAGE_SIZE].integer());
}

template <class Paged>
class AllianceForumPageLoader : public BasePageLoadingService {
public:
    Ref<Paged> forumBaseData;

    void loadPageForIndex(int index) override {
        // With 20 rows a page, index 45 gives 45 / 20 + 1 = 3. Until an answer has told the page
        // size, page 1 is requested whatever the index.
        apiService->doApiCall(ApiRequest(CALLS, "get")
                                  .withParameters(forumBaseData->toApiParams())
                                  .with("page", _pageSize > 0 ? index / _pageSize + 1 : 1)
                                  .onSuccess(this, &AllianceForumPageLoader::onPageLoaded)
                                  .onFailure(this, &AllianceForumPageLoader::onApiRequestFail));
    }

private:
    using Page = AllianceForumPage;
    static constexpr bool IS_THREAD = std::is_base_of_v<AllianceForumThreadBaseData, Paged>;
    static constexpr const char* CALLS = IS_THREAD ? "ApiMobileForumThread" : "ApiMobileForum";

    void onPageLoaded(Json answer) {
        _pageSize = answer[Page::PAGER][Page::PAGE_SIZE].integer();
        // Must be decided at compile time, as a sub-forum's record can't be passed to the
        // constructor of AllianceForumThreadPage.
        if constexpr (IS_THREAD)
            take(AllianceForumThreadPage(answer, *forumBaseData));
        else
            take(AllianceForumPage(answer, Page::THREADS, *forumBaseData));
    }
    // The count is written before the dispatch, so listeners already see the new one in the
    // record. The page is a temporary object: a listener must not keep a reference to it.
    void take(const IPage& page) {
        forumBaseData->elementCount = page.maxTotalSize;
        onPageLoadedSignal.dispatch(page);
    }

    int _pageSize = 0;  // known from the first answer on
};

template <class Item, class Paged>
Ref<PageLoader> loaderOf(Injector& injector, const Ref<Paged>& paged, int initialSize) {
    const auto pages = injector.make<AllianceForumPageLoader<Paged>>();
    // Must be set before the first page is requested, since loadPageForIndex() reads the record
    // without a check.
    pages->forumBaseData = paged;
    return make<PageLoader>(pages, ILoadingDataFactory::of<Item>(), initialSize);
}

}  // namespace

AllianceForumPage::AllianceForumPage(Json answer, std::string_view rows, const AllianceForumBaseData& paged)
    : OffsetPage(firstIndexOf(answer[PAGER]), answer[rows], answer[PAGER][TOTAL].integer()),
      number(answer[PAGER][PAGE].integer(1)),
      forumId(paged.forumId),
      playerInfos(answer["player_infos"]),
      isAdminOrModerator(answer["is_admin_or_moderator"].flag()) {}

// The server keys the players by their ID as text, hence the conversion.
std::string AllianceForumPage::nameOf(Json playerId) const {
    return inOneLine(playerInfos[std::to_string(playerId.integer())]["name"].text());
}

AllianceForumThreadPage::AllianceForumThreadPage(Json answer, const AllianceForumThreadBaseData& thread)
    : AllianceForumPage(answer, POSTS, thread),
      threadId(thread.threadId),
      ownPlayerId(answer["own_player_id"].integer()),
      isThreadClosed(answer["thread_closed"].flag()) {}

Ref<PageLoader> createAllianceForumPageLoader(Injector& injector, const Ref<AllianceForumDetailData>& forum,
                                              int knownThreads) {
    return loaderOf<AllianceForumThreadDetailData>(injector, forum, knownThreads);
}

// Takes the initial size from the record's own count, while the loader for sub-forums is told it
// by the caller.
Ref<PageLoader> createAllianceForumThreadPageLoader(Injector& injector,
                                                    const Ref<AllianceForumThreadDetailData>& thread) {
    return loaderOf<AllianceForumPostDetailData>(injector, thread, thread->elementCount);
}

}  // namespace korvadia
