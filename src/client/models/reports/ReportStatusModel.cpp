#include "models/reports/ReportStatusModel.h"

#include <algorithm>
#include <utility>

#include "messages/MoreIsUnreadSignal.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

namespace {

// The kinds of unread things. A server's record is about those kinds whose flag it has.
constexpr struct UnreadKind {
    std::string_view flagKey, countKey;
    bool ReportStatusData::* flag;
    int ReportStatusData::* count;
    EventId<int> badge;
} UNREAD_KINDS[] = {
    {"has_new_messages", "count_new_messages", &ReportStatusData::hasNewMessages,
     &ReportStatusData::numberOfNewMessages, BadgesSignalMap::ON_MESSAGES_BADGE_UPDATE},
    {"has_new_reports", "count_new_reports", &ReportStatusData::hasNewReports, &ReportStatusData::numberOfNewReports,
     BadgesSignalMap::ON_REPORTS_BADGE_UPDATE},
    {"has_new_alliance_post", "count_new_alliance_post", &ReportStatusData::hasNewForumPosts,
     &ReportStatusData::numberOfNewForumPosts, BadgesSignalMap::ON_ALLIANCE_FORUM_POSTS_BADGE_UPDATE},
};

}  // namespace

// Waits for the next heartbeat, so that the signal is raised only once for all that the news of an answer bring.
void ReportStatusModel::postConstruct() {
    _beat->add(this, [this] {
        if (std::exchange(_isMoreUnread, false)) _moreIsUnread->dispatch();
    });
}

void ReportStatusModel::initialize(Json initialData) {
    if (!initialData.has("player_report_status")) return;
    setReportStatus(initialData["player_report_status"]);
    _badges->dispatch(BadgesSignalMap::ON_REPORT_STATUS_MODEL_INITIALIZED, _status);
}

void ReportStatusModel::update(Json status) {
    const ReportStatusData before = _status;
    setReportStatus(status);
    for (const UnreadKind& kind : UNREAD_KINDS)
        if (status.has(kind.flagKey)) _badges->dispatch(kind.badge, _status.*kind.count);
    _isMoreUnread |=
        std::ranges::any_of(UNREAD_KINDS, [&](auto& kind) { return _status.*kind.count > before.*kind.count; });
}

void ReportStatusModel::setReportStatus(Json status) {
    for (const UnreadKind& kind : UNREAD_KINDS) {
        if (!status.has(kind.flagKey)) continue;
        _status.*kind.flag = status[kind.flagKey].flag();
        _status.*kind.count = status[kind.countKey].integer();
    }
}

}  // namespace korvadia
