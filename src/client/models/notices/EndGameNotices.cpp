#include <algorithm>
#include <deque>

#include "core/Command.h"
#include "core/Timer.h"
#include "foundation/Wiring.h"
#include "messages/Announcements.h"
#include "messages/ViewStates.h"
#include "models/notices/NoticeNavigationTargets.h"
#include "models/olympus/OlympusSignals.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/sync/NotificationVO.h"

namespace korvadia {

namespace {

constexpr std::pair<std::string_view, NavigationPath> NOTICES[]{
    {"world_wonders_start", ViewStates::WW_ERA_STARTED_SCREEN},
    {"world_wonder_completed", ViewStates::WW_COMPLETED_SCREEN},
    {"world_wonder_damaged", ViewStates::WW_STAGE_DESTROYED_SCREEN},
    {"world_wonder_upgraded", ViewStates::WW_STAGE_INCREASED_SCREEN},
    {"world_wonders_winner", ViewStates::WW_GAME_WON_SCREEN},
    {"world_wonders_all_built", ViewStates::WW_ALL_BUILD_SCREEN},
    {"world_wonders_end", ViewStates::WW_WORLD_ENDS_SCREEN},
    {"olympus_small_temple_stage_started", ViewStates::OLYMPUS_SMALL_TEMPLES_SPAWNED_SCREEN},
    {"olympus_large_temple_stage_started", ViewStates::OLYMPUS_LARGE_TEMPLES_SPAWNED_SCREEN},
    {"olympus_olympus_stage_started", ViewStates::OLYMPUS_MAIN_TEMPLE_SPAWNED_SCREEN},
    {"olympus_olympus_jumped", ViewStates::OLYMPUS_MAIN_TEMPLE_JUMPED_SCREEN},
    {"olympus_post_temple_stage_started", ViewStates::OLYMPUS_POST_TEMPLES_SPAWNED_SCREEN},
    {"olympus_olympus_conquered", ViewStates::OLYMPUS_MAIN_TEMPLE_CONQUERED},
    {"olympus_world_won", ViewStates::OLYMPUS_WORLD_WON},
    {"domination_era_started", ViewStates::DOMINATION_ERA_STARTED_SCREEN},
    {"domination_value_reached", ViewStates::DOMINATION_VALUE_REACHED_SCREEN},
    {"domination_last_stand_started", ViewStates::DOMINATION_LAST_STAND_STARTED_SCREEN},
    {"domination_last_stand_failed", ViewStates::DOMINATION_LAST_STAND_FAILED_SCREEN},
    {"domination_world_won", ViewStates::DOMINATION_WORLD_WON_SCREEN},
};

// Of the notices with the same topic only the latest is true; empty: each stays true.
std::string_view topicOf(std::string_view kind) {
    if (kind == "world_wonder_upgraded" || kind == "world_wonder_damaged") return "level of a wonder";
    return kind == "olympus_olympus_jumped" ? "place of Olympus" : "";
}

Ref<NavigationTarget> targetOf(std::string_view kind, Json params) {
    if (kind.starts_with("domination")) {
        const auto target = make<DominationInfoNavigationTarget>();
        target->allianceName = params["alliance_name"].text();
        target->allianceId = params["alliance_id"].integer();
        target->finalDominationValue = params["final_domination_value"].number(0);
        return target;
    }
    const auto target = make<MassNotificationNavigationTarget>();
    target->subject = params["subject"].text();
    target->message = params["text"].text();
    target->title = params["title"].text();
    target->subType = params["notification_sub_type"].text();
    return target;
}

}  // namespace

// Shows the notices of the end games to the player in the order in which they came, and then deletes them on the
// server. A notice that he hasn't seen stays there for the next login. Of the notices about the growth and damage of
// wonders, and of those about the jumps of Olympus, only the latest is shown.
class EndGameNotices : public Listener {
public:
    void add(const NotificationVO& notification) {
        const std::string kind = notification.type == "mass_notification"
                                     ? notification.params["notification_type"].text()
                                     : notification.type;
        const auto* const known = std::ranges::find(NOTICES, kind, &std::pair<std::string_view, NavigationPath>::first);
        if (known == std::end(NOTICES)) return;
        Notice notice{{notification.id},
                      make<NavigationChain>(known->second, targetOf(kind, notification.params)),
                      topicOf(kind)};
        const auto outdated =
            notice.topic.empty() ? _waiting.end() : std::ranges::find(_waiting, notice.topic, &Notice::topic);
        if (outdated != _waiting.end()) {
            notice.ids.insert(notice.ids.end(), outdated->ids.begin(), outdated->ids.end());
            _waiting.erase(outdated);
        }
        _waiting.push_back(std::move(notice));
        // during a login the status of Olympus is read anyway
        if (kind.starts_with("olympus") && _session->player) _afterNews.start(0);
    }

    bool announce() {
        if (_waiting.empty()) return false;
        Notice notice = std::move(_waiting.front());
        _waiting.pop_front();
        _navigate->dispatch(notice.way);
        remove(std::move(notice.ids));
        return true;
    }

    void reset() {
        _waiting.clear();
        _afterNews.stop();
    }

private:
    struct Notice {
        std::vector<int> ids;  // the notice's own id, and those of the notices that it replaces
        Ref<NavigationChain> way;
        std::string_view topic;
    };

    // Deletes one notification after the other. There may be a hundred, and the player's next order would have to wait
    // if all were sent at once.
    void remove(std::vector<int> ids) {
        if (ids.empty()) return;
        ApiRequest request("ApiNotifications", "delete");
        request.with("id", ids.back()).hideSuccessToast().inBackground();
        ids.pop_back();
        const auto next = [this, ids] { remove(ids); };
        _api->doApiCall(request.onSuccess(this, next).onFailure(this, next));
    }

    std::deque<Notice> _waiting;
    Timer _afterNews{this, [this] { _olympusChanged->dispatch(); }};  // once for all notices of an answer
    Inject<APIService> _api;
    Inject<NavigationSignal> _navigate;
    Inject<OlympusMassNotificationHandledSignal> _olympusChanged;
    Inject<Session> _session;
};

class KeepNoticeCommand : public Command {
public:
    void execute(const NotificationVO& notification) { _notices->add(notification); }

private:
    Inject<EndGameNotices> _notices;
};

void wireEndGameNotices(Wiring& wiring) {
    wiring.model<EndGameNotices>();
    wiring.command<MassNotificationSignal, KeepNoticeCommand>();
    wiring.command<SpecialNotificationSignal, KeepNoticeCommand>();
    wiring.entry<Announcements>([](Announcements& all) { all.add<EndGameNotices>(Announcements::NOTICES); });
}

}  // namespace korvadia
