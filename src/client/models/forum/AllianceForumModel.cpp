#include "models/forum/AllianceForumModel.h"

#include <algorithm>

#include "models/alliance/AllianceModel.h"
#include "models/player/PlayerModel.h"

namespace korvadia {

void AllianceForumModel::reset() {
    ReadingModel::reset();
    _allianceNames.clear();
}

// Reading

void AllianceForumModel::getOverview() {
    ask(ApiRequest("ApiMobileForum", "getOverview"), {this, &AllianceForumModel::onOverview});
}

void AllianceForumModel::onOverview(Json overview) {
    for (const Json alliance : overview["alliances"].items())
        _allianceNames[alliance["alliance_id"].integer()] = alliance["alliance_name"].text();
    std::vector<Ref<AllianceForumDetailData>> forums;
    for (const Json forum : overview["forums"].items()) forums.push_back(read(forum, true));
    for (const Json forum : overview["shared_forums"].items())
        if (forum["forum_acknowledged"].integer() == 1) forums.push_back(read(forum, false));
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

void AllianceForumModel::send(std::string_view apiClass, std::string_view method, const JsonValue& parameters,
                              Signal<>& success) {
    give(ApiRequest(apiClass, method).withParameters(parameters).onSuccess(this, [&success](Json) {
        success.dispatch();
    }));
}

void AllianceForumModel::createNewThread(const AllianceForumCreateThreadData& thread) {
    send("ApiMobileForumThread", "create", thread.toApiParams(), createThreadSuccessSignal);
}

void AllianceForumModel::replyToThread(const AllianceForumThreadReplyData& reply) {
    send("ApiMobileForumPost", "save", reply.toApiParams(), replySuccessSignal);
}

void AllianceForumModel::editPost(const AllianceForumPostEditData& post) {
    send("ApiMobileForumPost", "save", post.toApiParams(), editSuccessSignal);
}

void AllianceForumModel::deletePost(const Ref<AllianceForumPostDetailData>& post) {
    give(ApiRequest("ApiMobileForumPost", "delete")
             .withParameters(post->toDeletePostApiParams())
             .onSuccess(this, [this, post](Json) { deleteSuccessSignal.dispatch(post); }));
}

void AllianceForumModel::markAllThreadsAsRead(const AllianceForumBaseData& forum) {
    send("ApiMobileForumThreads", "markAllAsRead", forum.AllianceForumBaseData::toApiParams(),
         markAllThreadsAsReadSuccessSignal);
}

// After a lost answer

void AllianceForumModel::lookForThread(const AllianceForumCreateThreadData& thread, int since) {
    const auto page = thread.AllianceForumBaseData::toApiParams().set("page", 1);
    give(ApiRequest("ApiMobileForum", "get").withParameters(page).onSuccess(this, [this, since](Json answer) {
        const bool stands = std::ranges::any_of(answer["threads"].items(), [&](Json one) {
            return one["first_player_id"].integer() == _player->playerId &&
                   one["first_post_posted_at"].integer() >= since;
        });
        if (stands) createThreadSuccessSignal.dispatch();
    }));
}

void AllianceForumModel::lookOnPage(int page, const AllianceForumThreadReplyData& reply, int since) {
    const auto look = [this, reply, since, page](Json answer) {
        const Json pager = answer["pager"];
        const int lastPost = std::max(1, pager["total"].integer()) - 1;
        const int lastPage = lastPost / std::max(1, pager["page_size"].integer()) + 1;
        if (page < lastPage) return lookOnPage(lastPage, reply, since);
        const bool stands = std::ranges::any_of(answer["posts"].items(), [&](Json post) {
            return post["player_id"].integer() == _player->playerId && post["post_posted_at"].number() >= since;
        });
        if (stands) replySuccessSignal.dispatch();
    };
    give(ApiRequest("ApiMobileForumThread", "get")
             .withParameters(reply.AllianceForumThreadBaseData::toApiParams().set("page", page))
             .onSuccess(this, look));
}

}  // namespace korvadia
