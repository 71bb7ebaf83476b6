/*
 * Asks for the forum's overview and dispatches it as sorted records, and sends new threads,
 * replies, edits and deletions. Those four orders carry a proof: a request that reads a page, and
 * a function that looks there for the order's effect. New threads and replies are recognised by
 * author and time, edits and deletions by the post's ID. On success each order dispatches its own
 * signal.
 */
#include "models/forum/AllianceForumModel.h"

#include <algorithm>

#include "models/alliance/AllianceModel.h"
#include "models/forum/AllianceForumPageLoader.h"
#include "models/player/PlayerModel.h"

namespace korvadia {

using Page = AllianceForumPage;

void AllianceForumModel::reset() {
    ReadingModel::reset();
    _allianceNames.clear();
}

// Reading

void AllianceForumModel::getOverview() {
    ask(ApiRequest("ApiMobileForum", "getOverview"), {this, &AllianceForumModel::onOverview});
}

void AllianceForumModel::onOverview(Json overview) {
    // The names must be stored before the sub-forums are read, because read() looks them up at
    // once. Names from earlier overviews stay until reset().
    for (const Json alliance : overview["alliances"].items())
        _allianceNames[alliance["alliance_id"].integer()] = alliance["alliance_name"].text();
    std::vector<Ref<AllianceForumDetailData>> forums;
    for (const Json forum : overview["forums"].items()) forums.push_back(read(forum, true));
    // A sub-forum shared by another alliance is listed only once it has been acknowledged.
    for (const Json forum : overview["shared_forums"].items())
        if (forum["forum_acknowledged"].integer() == 1) forums.push_back(read(forum, false));
    // Since false sorts before true, the alliance's own sub-forums come first: an own one with
    // index 5 has the key (false, 5) and precedes a shared one with (true, 1). Equal keys keep the
    // server's order.
    std::ranges::stable_sort(forums, {},
                             [](auto& forum) { return std::pair(!forum->isOwnAlliance, forum->sortIndex); });
    _overview->dispatch(forums);
}

Ref<AllianceForumDetailData> AllianceForumModel::read(Json forum, bool isOwnAlliance) const {
    auto data = make<AllianceForumDetailData>();
    data->forumId = forum["forum_id"].integer();
    data->title = forum["forum_name"].text();
    data->forumDescription = forum["forum_content"].text();
    data->isHidden = forum["forum_hidden"].flag();
    data->isRead = forum["forum_read"].flag();
    data->ownerAllianceName = nameOf(forum["forum_owner_alliance_id"].integer());
    for (const Json id : forum["forum_shared_alliance_ids"].items())
        if (id.integer() != _alliance->get_allianceId()) data->sharedAllianceNames.push_back(nameOf(id.integer()));
    data->sortIndex = forum["forum_sort_order"].integer();
    data->isOwnAlliance = isOwnAlliance;
    return data;
}

std::string AllianceForumModel::nameOf(int allianceId) const {
    const auto known = _allianceNames.find(allianceId);
    return known == _allianceNames.end() ? "" : known->second;
}

// Writing

static ApiRequest askForPage(const AllianceForumThreadBaseData& thread, int page) {
    // The qualified call skips the override, so a reply or an edit passed in here adds just
    // forum_id and thread_id, not its text.
    return ApiRequest("ApiMobileForumThread", "get")
        .withParameters(thread.AllianceForumThreadBaseData::toApiParams())
        .with("page", page);
}

// Gives an empty Json if no post on the page has this ID, which deletePost() takes as its proof.
static Json postWith(int id, Json page) {
    for (const Json post : page[Page::POSTS].items())
        if (post["post_id"].integer() == id) return post;
    return {};
}

// The comparison includes the moment itself, so a text written in the same second as the order
// still counts.
bool AllianceForumModel::isOwnSince(Json playerId, Json writtenAt, int moment) const {
    return playerId.integer() == _player->playerId && writtenAt.number() >= moment;
}

// The signal is captured by reference and used when the answer arrives, so it must live as long as
// this model. Pass one of the model's own members, not a local signal.
void AllianceForumModel::send(ApiRequest order, Signal<>& success) {
    give(order.onSuccess(this, [&success](Json) { success.dispatch(); }));
}

void AllianceForumModel::createNewThread(const AllianceForumCreateThreadData& thread) {
    const auto find = [this](Json page, int sentAt) {
        return std::ranges::any_of(page[Page::THREADS].items(), [&](Json one) {
            return isOwnSince(one["first_player_id"], one["first_post_posted_at"], sentAt);
        });
    };
    // The proof needs just the sub-forum and the page, so the new thread's text and title are left
    // out by calling the base version.
    const auto firstPage = thread.AllianceForumBaseData::toApiParams().set("page", 1);
    send(ApiRequest("ApiMobileForumThread", "create")
             .withParameters(thread.toApiParams())
             .provenBy(ApiRequest("ApiMobileForum", "get").withParameters(firstPage), find),
         createThreadSuccessSignal);
}

void AllianceForumModel::replyToThread(const AllianceForumThreadReplyData& reply) {
    // Captures a copy of the reply, as the function runs after replyToThread() has returned and
    // may still need the thread's IDs for a second request.
    const auto find = [this, reply](Json page, int sentAt) -> Finding {
        const Json pager = page[Page::PAGER];
        // Counts the last post from 0, so that a full page doesn't open another one: with 10 posts
        // a page, 20 posts give 19 / 10 + 1 = 2 and 21 give 20 / 10 + 1 = 3. Both lower bounds of
        // 1 matter: an empty thread still has page 1, and a page size of 0 doesn't divide by zero.
        const int lastPost = std::max(1, pager[Page::TOTAL].integer()) - 1;
        const int lastPage = lastPost / std::max(1, pager[Page::PAGE_SIZE].integer()) + 1;
        // The first request reads page 1, which tells how long the thread is; if there are more
        // pages, the search goes on at the last. An answer that doesn't name its page counts as
        // the last one, so it can't cause yet another request.
        if (page && pager[Page::PAGE].integer(lastPage) < lastPage) return askForPage(reply, lastPage);
        return std::ranges::any_of(page[Page::POSTS].items(), [&](Json post) {
            return isOwnSince(post["player_id"], post["post_posted_at"], sentAt);
        });
    };
    send(ApiRequest("ApiMobileForumPost", "save")
             .withParameters(reply.toApiParams())
             .provenBy(askForPage(reply, 1), find),
         replySuccessSignal);
}

void AllianceForumModel::editPost(const AllianceForumPostEditData& post) {
    // Copies the ID alone, because the post is a reference that may be gone when the answer comes.
    const auto find = [id = post.postId](Json page, int sentAt) {
        return postWith(id, page)["last_edit_time"].number() >= sentAt;
    };
    send(ApiRequest("ApiMobileForumPost", "save")
             .withParameters(post.toApiParams())
             .provenBy(askForPage(post, post.page), find),
         editSuccessSignal);
}

// Doesn't use send(), as its signal carries the deleted post. The captured Ref keeps that record
// alive until then.
void AllianceForumModel::deletePost(const Ref<AllianceForumPostDetailData>& post) {
    give(ApiRequest("ApiMobileForumPost", "delete")
             .withParameters(post->toDeletePostApiParams())
             .provenBy(askForPage(*post, post->page),
                       [id = post->postId](Json page, int) { return !postWith(id, page); })
             .onSuccess(this, [this, post](Json) { deleteSuccessSignal.dispatch(post); }));
}

void AllianceForumModel::markAllThreadsAsRead(const AllianceForumBaseData& forum) {
    send(
        ApiRequest("ApiMobileForumThreads", "markAllAsRead").withParameters(forum.AllianceForumBaseData::toApiParams()),
        markAllThreadsAsReadSuccessSignal);
}

}  // namespace korvadia
