#pragma once

#include <map>

#include "models/forum/AllianceForumData.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class AllianceModel;
class PlayerModel;

// Carries the alliance's own sub-forums, and then those that other alliances share with it, each group in its order.
class AllianceForumOverviewSignal : public Signal<const std::vector<Ref<AllianceForumDetailData>>&> {};

// Reads the forum's overview, and sends what the player writes. `AllianceForumPageLoader` loads the lists of threads
// and posts.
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

    std::map<int, std::string> _allianceNames;  // the names that the server has told so far
};

}  // namespace korvadia
