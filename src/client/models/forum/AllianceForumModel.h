#pragma once

#include <map>

#include "models/forum/AllianceForumData.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class AllianceModel;
class PlayerModel;

// The alliance's sub-forums, and then those that others share with it, each in their order.
class AllianceForumOverviewSignal : public Signal<const std::vector<Ref<AllianceForumDetailData>>&> {};

// What the player reads of the forum at once, and what he writes there. Its lists come by `AllianceForumPageLoader`.
class AllianceForumModel : public ReadingModel {
public:
    void reset();

    void getOverview();

    void createNewThread(const AllianceForumCreateThreadData& thread);
    void replyToThread(const AllianceForumThreadReplyData& reply);
    void editPost(const AllianceForumPostEditData& post);
    void deletePost(const Ref<AllianceForumPostDetailData>& post);
    void markAllThreadsAsRead(const AllianceForumBaseData& forum);

    Signal<> createThreadSuccessSignal, replySuccessSignal, editSuccessSignal, markAllThreadsAsReadSuccessSignal;
    Signal<Ref<AllianceForumPostDetailData>> deleteSuccessSignal;

private:
    void onOverview(Json overview);
    Ref<AllianceForumDetailData> read(Json forum, bool isOwnAlliance) const;
    std::string nameOf(int allianceId) const;
    bool isOwnSince(Json playerId, Json writtenAt, int moment) const;
    void send(ApiRequest order, Signal<>& success);

    Inject<AllianceForumOverviewSignal> _overview;
    Inject<AllianceModel> _alliance;
    Inject<PlayerModel> _player;

    std::map<int, std::string> _allianceNames;  // that the world has told so far
};

}  // namespace korvadia
