#pragma once

#include "core/SignalMap.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class HeartbeatSignal;
class MoreIsUnreadSignal;

// How many letters, reports and forum posts the player has not read yet.
struct ReportStatusData {
    int numberOfNewMessages = 0;
    bool hasNewMessages = false;
    int numberOfNewReports = 0;
    bool hasNewReports = false;
    int numberOfNewForumPosts = 0;
    bool hasNewForumPosts = false;
};

class BadgesSignalMap : public ASignalMap {
public:
    static constexpr EventId<const ReportStatusData&> ON_REPORT_STATUS_MODEL_INITIALIZED{
        "com.dravenholt.korvadia.signal.ON_REPORT_STATUS_MODEL_INITIALIZED"};
    static constexpr EventId<int> ON_MESSAGES_BADGE_UPDATE{"com.dravenholt.korvadia.signal.ON_MESSAGES_BADGE_UPDATE"};
    static constexpr EventId<int> ON_REPORTS_BADGE_UPDATE{"com.dravenholt.korvadia.signal.ON_REPORTS_BADGE_UPDATE"};
    static constexpr EventId<int> ON_ALLIANCE_FORUM_POSTS_BADGE_UPDATE{
        "com.dravenholt.korvadia.signal.ON_ALLIANCE_FORUM_BADGE_UPDATE"};
};

// Only the server counts. When the player reads something, the numbers here change only with the server's next record.
class ReportStatusModel : public BaseModel, public UpdatableModel {
public:
    void postConstruct();
    void initialize(Json initialData) override;
    void update(Json status) override;
    void deleteModel(Json) override {}
    void reset() override { _status = {}, _isMoreUnread = false; }

    const ReportStatusData& get_reportStatusData() const { return _status; }

private:
    void setReportStatus(Json status);

    Inject<BadgesSignalMap> _badges;
    Inject<HeartbeatSignal> _beat;
    Inject<MoreIsUnreadSignal> _moreIsUnread;
    ReportStatusData _status;
    bool _isMoreUnread = false;
};

}  // namespace korvadia
