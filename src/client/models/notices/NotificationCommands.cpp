/*
 * Turns notifications from the server into screens. Two commands, one for the mass signal and one
 * for the special signal, choose a screen path from the notification's kind and pass it to open()
 * in their common base. The base navigates at once if the session has a player, and otherwise
 * waits for the login to complete. Only after the navigation does it ask the server to delete the
 * notification, so each early return leaves the notification on the server.
 */
#include "core/Command.h"
#include "foundation/Wiring.h"
#include "messages/LogoutSignals.h"
#include "messages/ViewStates.h"
#include "models/account/LoginCompletion.h"
#include "models/account/WorldLoginSequencer.h"
#include "models/notices/NoticeNavigationTargets.h"
#include "models/olympus/OlympusSignals.h"
#include "models/quests/QuestModel.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/sync/NotificationVO.h"

namespace korvadia {

namespace {

// Maps the "notification_type" of a mass notification to its screen. A kind that isn't listed is
// neither shown nor deleted. "domination_era_started" is absent because
// HandleSpecialNotificationCommand opens it.
constexpr std::pair<std::string_view, NavigationPath> MASS_NOTICES[]{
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
    {"domination_value_reached", ViewStates::DOMINATION_VALUE_REACHED_SCREEN},
    {"domination_last_stand_started", ViewStates::DOMINATION_LAST_STAND_STARTED_SCREEN},
    {"domination_last_stand_failed", ViewStates::DOMINATION_LAST_STAND_FAILED_SCREEN},
    {"domination_world_won", ViewStates::DOMINATION_WORLD_WON_SCREEN},
};

// The prefix of the kind decides the type of the target: "domination_world_won" gets the alliance
// and its final value, "world_wonder_damaged" the four texts. A screen has to expect the type that
// belongs to its kind.
Ref<NavigationTarget> noticeTargetOf(std::string_view kind, Json params) {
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

// Opens a notice and deletes it on the server. One that is not shown stays there, for the next login.
class NoticeCommand : public Command {
protected:
    void open(const NavigationPath& path, Ref<NavigationTarget> target, int notificationId) {
        // A path that the current screen table doesn't have ends here, before anything is stored
        // or deleted.
        if (!ScreenTable::current().find(path)) return;
        _chain = make<NavigationChain>(path, std::move(target));
        _notificationId = notificationId;
        if (_session->player) return show();
        // It has come with the world's data: the first view would close it.
        stay();
        // Login completion shows the notice; a logout before it only ends the stay, so nothing is
        // deleted.
        _loginComplete->addOnce(this, &NoticeCommand::show);
        _preLogout->addOnce(this, [this] { leave(); });
    }
    // Runs after the navigation was dispatched and before the delete request, and not at all if
    // the tutorial suppressed the notice.
    virtual void onShown() {}

private:
    void show() {
        // Ends the stay begun in open(). It also runs when open() calls show() directly, without a
        // stay.
        leave();
        // Checked when the notice is about to be shown, not when it arrives, because the
        // tutorial's state may differ after a delayed login.
        if (_quests->get_isTutorialGuidanceActive()) return;
        _navigate->dispatch(_chain);
        onShown();
        _apiService->doApiCall(ApiRequest("ApiNotifications", "delete").with("id", _notificationId).hideSuccessToast());
    }

    Ref<NavigationChain> _chain;
    int _notificationId = 0;

    Inject<APIService> _apiService;
    Inject<LoginCompleteSignal> _loginComplete;
    Inject<NavigationSignal> _navigate;
    Inject<PreLogoutSignal> _preLogout;
    Inject<QuestModel> _quests;
    Inject<Session> _session;
};

class HandleMassNotificationCommand : public NoticeCommand {
public:
    void execute(const NotificationVO& notification) {
        _kind = notification.params["notification_type"].text();
        // The kinds in the table are distinct, so at most one entry matches and open() runs at
        // most once.
        for (const auto& [kind, path] : MASS_NOTICES)
            if (kind == _kind) open(path, noticeTargetOf(kind, notification.params), notification.id);
    }

private:
    void onShown() override {
        // Covers all "olympus_" kinds of the table. The signal makes OlympusStatusModel read the
        // status again, since such a notice means that the stored stage or jump time may be
        // outdated.
        if (_kind.starts_with("olympus")) _olympusHandled->dispatch();
    }

    // Kept as a member because onShown() may run only after the login, when execute() has long
    // returned.
    std::string _kind;
    Inject<OlympusMassNotificationHandledSignal> _olympusHandled;
};

class HandleSpecialNotificationCommand : public NoticeCommand {
public:
    void execute(const NotificationVO& notification) {
        // Here the kind is the notification's own type, not a parameter as in mass notifications.
        // The screen gets an empty target.
        if (notification.type == "domination_era_started")
            open(ViewStates::DOMINATION_ERA_STARTED_SCREEN, {}, notification.id);
    }
};

void wireNotificationCommands(Wiring& wiring) {
    wiring.command<MassNotificationSignal, HandleMassNotificationCommand>();
    wiring.command<SpecialNotificationSignal, HandleSpecialNotificationCommand>();
}

}  // namespace korvadia
