/*
 * Brings a player who has a master session into a world, in two steps. First the master server is
 * asked, and onBridge() either takes over the world's address and key or shows a dialog about what
 * stands in the way. Then finalizeWorldLogin() asks the world itself, and onFinalized() reports
 * success or offers a conquered player a new start. The dialogs lead back into these requests, to
 * transferConfirmedSignal or to fail(), which clears the world's session. _attemptedWorldId keeps
 * the wanted world meanwhile, so that it can be asked for again.
 */
#include "models/account/WorldLoginModel.h"

#include <utility>

#include "core/Number.h"
#include "foundation/CtraceHelper.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/device/PersistentIdHelper.h"
#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/api/EventTrackingModel.h"
#include "server/errors/Errors.h"
#include "server/time/HeartbeatModel.h"
#include "ui/dialogs/ExternalLinks.h"
#include "ui/dialogs/FlexibleDialogData.h"

namespace korvadia {

namespace {

std::string reasonOf(Json answer) {
    const std::string reason = answer["reason"].text();
    return reason.empty() ? "" : _gettext("Reason") + ": " + reason;
}

}  // namespace

// The flag is true only once the player has agreed to end his vacation, see terminateVacation().
// Without it, the server can answer with "confirm_terminate_vacation".
void WorldLoginModel::loginToWorld(const std::string& worldId, bool terminateVacationConfirmed) {
    askForWorld(worldId, ApiRequest("ApiMasterGameBridge", "loginToGameWorld")
                             .with("world_id", worldId)
                             .with("terminate_vacation_confirmed", terminateVacationConfirmed));
}

void WorldLoginModel::loginToNewWorld(const std::string& worldId, const std::string& originWorldId) {
    auto request = ApiRequest("ApiMasterGameBridge", "loginToNewGameWorld")
                       .with("world_id", worldId)
                       .with("terminate_vacation_confirmed", false);
    // Without an origin, the field is left out instead of being sent empty.
    if (!originWorldId.empty()) request.with("origin_world_id", originWorldId);
    askForWorld(worldId, request);
}

// The common start of both kinds of login. An empty id fails at once, without a request. Otherwise
// the id is remembered, as the dialogs and the log entry need it after the answer has come.
void WorldLoginModel::askForWorld(const std::string& worldId, ApiRequest request) {
    if (worldId.empty()) return loginFailSignal.dispatch();
    _attemptedWorldId = worldId;
    send(request.toMaster().hideFailureToast().onSuccess(this, &WorldLoginModel::onBridge));
}

// Every request of this class goes through here, so the callers set only the success handler, and
// each failure ends in onRequestFailed().
void WorldLoginModel::send(ApiRequest& request) {
    request.withoutNotifications().onFailure(this, &WorldLoginModel::onRequestFailed);
    _waiting.ask([&] { apiService->doApiCall(request); });
}

void WorldLoginModel::onBridge(Json result) {
    const std::string status = result["status"].text();
    if (status == "login") {
        // Must come before finalizeWorldLogin(), whose request goes to the world's own server and
        // needs this address and key.
        enter(result["world_url"].text(), result["session_id"].text());
        finalizeWorldLogin();
    } else if (status == "banned") {
        bannedFromMarket(result);
    } else if (status == "banned_world") {
        // Passed as a JsonValue, because the restart button keeps the answer and hands it on long
        // after this handler has returned.
        bannedFromWorld(JsonValue(result));
    } else if (status == "confirm_terminate_vacation") {
        confirmTerminateVacation(result);
    } else if (status == "player_deleted") {
        deletedPlayer();
    } else if (status == "show_reject_deletion_request") {
        rejectDeletionRequest(result);
    } else {
        // Any status not handled above, also an empty one, ends the attempt, so that the player
        // isn't left waiting. For this one he gets a toast, too.
        if (status == "select_new_world") _toast->dispatch(_gettext("Unable to login to world."), true);
        refuse(status);
    }
}

void WorldLoginModel::finalizeWorldLogin(bool isRandomDirectionRequired, bool isRestart) {
    auto request = ApiRequest("ApiGameLogin", "finalizeGameLogin")
                       .with("cid", PersistentIdHelper::get_installationId())
                       .with("restart", isRestart);
    // The flag must stand first. The other way round, || would skip the exchange if a random
    // direction is required anyway, and the flag would stay set for a later login.
    if (std::exchange(_needsNewDirection, false) || isRandomDirectionRequired) request.with("direction", "random");
    send(request.onSuccess(this, &WorldLoginModel::onFinalized));
}

void WorldLoginModel::onFinalized(Json result) {
    const std::string status = result["status"].text();
    // The status only has to contain the word, so these two are searched for and not compared. If
    // both were in it, the casual world would win, as it is tested first.
    if (status.find("choose_casual_world") != std::string::npos)
        return chooseCasualWorld(result["casual_world_id"].text());
    if (status.find("choose_direction") != std::string::npos) return chooseDirection(false);
    if (status != "success") return refuse(status);
    // Stored before the signal, so that its listeners find the town in the session.
    _session->initialTownId = result["initial_town_id"].integer();
    loginSuccessSignal.dispatch();
}

void WorldLoginModel::onRequestFailed(AError& error) {
    if (error.is<APIError>())
        _toast->dispatch(_gettext("Error logging in to world. Please try again."), true);
    else if (error.is<APIResultError>() || error.is<VersionOutdatedError>() || error.is<ServerMaintenanceError>())
        errorSignal->dispatch(&error);
    // Runs whether or not a message was shown, so that loginFailSignal follows each failed
    // request.
    fail();
}

void WorldLoginModel::refuse(const std::string& status) {
    // The entry has to be written before fail(), as logout() empties _attemptedWorldId.
    _activityLog->dispatch(CtraceHelper::addFailure("The world \"" + _attemptedWorldId + "\" can't be entered",
                                                    "The server has answered with the status \"" + status + '"'));
    fail();
}

// The player goes back to the list of worlds, as his session with the master server goes on.
void WorldLoginModel::fail() {
    // Before the signal, or it would wipe a new attempt that a listener starts at once.
    logout();
    loginFailSignal.dispatch();
}

// Takes off all slashes at the end, so "host//" becomes "host". logout() calls this with empty
// texts to clear the session; the loop then ends at once.
void WorldLoginModel::enter(std::string worldUrl, std::string sessionId, int initialTownId) {
    while (worldUrl.ends_with('/')) worldUrl.pop_back();
    _session->worldUrl = std::move(worldUrl);
    _session->worldKey = std::move(sessionId);
    _session->initialTownId = initialTownId;
    _session->forceSecureWorldUrl();  // before the session's key is sent there
}

void WorldLoginModel::logout() {
    _attemptedWorldId.clear();
    _waiting.end();
    enter({}, {});
}

void WorldLoginModel::show(Ref<DialogData> dialog) { _showDialog->dispatch(std::move(dialog)); }

void WorldLoginModel::bannedFromMarket(Json answer) {
    auto dialog = make<DialogData>(_gettext("Your account is banned"), reasonOf(answer));
    const std::string url = answer["support_url"].text();
    // Without an address for the appeal, Logout is the only choice left.
    dialog->isConfirmShown = !url.empty();
    dialog->confirmText = _gettext("Appeal");
    dialog->callback = Callable<>(this, &WorldLoginModel::supportAppeal, url);
    dialog->cancelText = _gettext("Logout");
    dialog->cancelCallback = Callable<>(this, &WorldLoginModel::fail);
    show(dialog);
}

// Takes the whole answer, because the dialog is built from it once more if the player turns back
// from the restart prompt.
void WorldLoginModel::bannedFromWorld(JsonValue answer) {
    std::string text;
    // Puts an empty line between two parts and passes over empty ones. If no reason is given, the
    // text starts with the next part, without a gap above it.
    const auto add = [&](const std::string& part) {
        if (!part.empty()) text += (text.empty() ? "" : "\n\n") + part;
    };
    add(reasonOf(answer));
    // A missing date counts as 0, and then no expiry is shown.
    if (const double end = answer["unban_date"].number(0); end > 0) {
        const int offset = answer["server_gmt_offset"].integer();
        add(_gettext("Expires") + ": " +
            DateUtils::getColloquialDateWithServerTime(DateUtils::createDateFromTimestamp(end), false,
                                                       offset ? DateUtils::Offset(offset) : std::nullopt));
    }
    const std::string ban = answer["ban"].text();
    if (ban == "attackable") add(_gettext("Your account can still be attacked even though it has been banned."));
    if (ban == "not_attackable") add(_gettext("The account can't be attacked."));

    auto dialog = make<FlexibleDialogData>(_gettext("Your account is banned"), text);
    const Callable<> leave(this, &WorldLoginModel::fail);
    const std::string url = answer["support_url"].text();
    dialog->buttonList.push_back({_gettext("Logout"), leave, {}});
    if (answer["allow_restart"].flag())
        dialog->buttonList.push_back(
            {_gettext("Restart"), {this, &WorldLoginModel::showRestartOnBanConfirmationPrompt, answer}, {}});
    if (!url.empty())
        dialog->buttonList.push_back({_gettext("Appeal"), {this, &WorldLoginModel::supportAppeal, url}, {}});
    // There are one to three buttons. Only if Logout, Restart and Appeal are all there does the
    // list become vertical.
    dialog->isButtonListVertical = dialog->buttonList.size() > 2;
    // Closing the dialog counts as Logout. Otherwise the attempt would stay open, and no signal
    // would tell that it is over.
    dialog->closeButtonAction = leave;
    show(dialog);
}

// The restart is requested only after this second question. The answer's "h" goes back to the
// server with it, and cancelling shows the ban dialog again.
void WorldLoginModel::showRestartOnBanConfirmationPrompt(JsonValue answer) {
    auto dialog =
        make<DialogData>(_gettext("Restart"), _gettext("Are you sure you would like to restart in the same world?"),
                         Callable<>(this, &WorldLoginModel::debanPlayer, answer["h"].text()));
    dialog->cancelCallback = Callable<>(this, &WorldLoginModel::bannedFromWorld, answer);
    show(dialog);
}

void WorldLoginModel::debanPlayer(std::string hash) {
    // Goes to the master server, as enter() hasn't been called for a banned world and there is no
    // session with it.
    send(ApiRequest("ApiBannedPlayer", "acceptPunishment")
             .with("world_id", _attemptedWorldId)
             .with("h", hash)
             .with("option", "restart")
             .toMaster()
             .onSuccess(this, &WorldLoginModel::onDebanned));
}

void WorldLoginModel::onDebanned(Json result) {
    if (!result.has("success")) return fail();
    // The login starts again from the master server, so the wish for a new direction can't be
    // passed on as an argument. It waits in this flag until finalizeWorldLogin() uses it up.
    _needsNewDirection = true;
    reenter();
}

// An appeal also ends the attempt: after the link has been opened, the player is back at the list
// of worlds.
void WorldLoginModel::supportAppeal(std::string url) {
    _openLink->dispatch(url);
    fail();
}

void WorldLoginModel::confirmTerminateVacation(Json answer) {
    const int now = _heartbeat->get_currentServertimeInSec();
    // In seconds of the server's time; 3600.0 makes it a double, so that large values don't
    // overflow an int. A vacation from 1000000 with at least 48 hours can end after 1172800. At
    // 1100000, the dialog shows the remaining 72800 seconds and offers only Logout.
    const double earliestEnd =
        answer["vacation_timeframe"]["start"].integer() + answer["min_vacation_hours"].integer() * 3600.0;
    auto dialog = make<DialogData>(_gettext("Vacation Mode"), "");
    if (now > earliestEnd) {
        dialog->copytext = _ngettext(
            "You're currently on vacation. You can't log into any world during your vacation. Would you like to cancel "
            "your vacation on all worlds so that you can play? You still have %s vacation day left.",
            "You're currently on vacation. You can't log into any world during your vacation. Would you like to cancel "
            "your vacation on all worlds so that you can play? You still have %s vacation days left.",
            answer["unused_vacation_days"].integer());
        dialog->confirmText = _gettext("Play now");
        dialog->callback = Callable<>(this, &WorldLoginModel::terminateVacation);
    } else {
        dialog->copytext = _gettext(
            "You're currently on vacation. You can't log into any world during your vacation. You can end your "
            "vacation in %1s",
            DateUtils::getDurationWithLabels(boundedInt(earliestEnd - now)));
        dialog->isConfirmShown = false;
    }
    dialog->cancelText = _gettext("Logout");
    dialog->cancelCallback = Callable<>(this, &WorldLoginModel::fail);
    show(dialog);
}

// Passes a copy, as do the two methods that restart or reenter. The parameter is a reference and
// would otherwise be the very member that askForWorld() writes to.
void WorldLoginModel::terminateVacation() { loginToWorld(std::string(_attemptedWorldId), true); }

void WorldLoginModel::deletedPlayer() {
    auto dialog = make<DialogData>(
        _gettext("Your account was deleted"),
        _gettext(
            "Either you've been inactive for more than 30 days or you've requested to have your account deleted.") +
            "\n\n" + _gettext("You can start a new account on this world or choose a new world."),
        Callable<>(this, &WorldLoginModel::restartOnWorld));
    dialog->confirmText = _gettext("Restart");
    dialog->cancelText = _gettext("New World");
    // Choosing a new world needs no step of its own, as fail() leads back to the list.
    dialog->cancelCallback = Callable<>(this, &WorldLoginModel::fail);
    show(dialog);
}

void WorldLoginModel::restartOnWorld() { loginToNewWorld(std::string(_attemptedWorldId)); }
// Asks the master server anew once an obstacle is gone. The answer may name another one, which
// then gets its own dialog.
void WorldLoginModel::reenter() { loginToWorld(std::string(_attemptedWorldId)); }

void WorldLoginModel::rejectDeletionRequest(Json answer) {
    const double time = answer["delete_time"].number(0);
    // The offset is asked for the time of the deletion and not for now, as summer time may begin
    // or end in between. The date and the time of day must use the same one.
    const int deviceZone = -DateUtils::getClientGMTOffset(time);  // no world has told its time zone yet
    auto dialog =
        make<DialogData>(_gettext("Account deletion"),
                         _gettext("You confirmed the deletion of this account and can no longer log in. You can cancel "
                                  "its deletion until %1s at %2s.",
                                  DateUtils::getLocalizedDate(time, deviceZone),
                                  DateUtils::getLocalizedTime(DateUtils::createDateFromTimestamp(time), deviceZone)),
                         Callable<>(this, &WorldLoginModel::cancelDeletion));
    dialog->confirmText = _gettext("Play now");
    dialog->cancelText = _gettext("Logout");
    dialog->cancelCallback = Callable<>(this, &WorldLoginModel::fail);
    show(dialog);
}

// If the server agrees, the login begins again by itself, without another click.
void WorldLoginModel::cancelDeletion() {
    send(ApiRequest("ApiMasterGameBridge", "rejectDeleteRequestFromMaster")
             .with("world_id", _attemptedWorldId)
             .toMaster()
             .onSuccess(this, &WorldLoginModel::reenter));
}

void WorldLoginModel::chooseCasualWorld(std::string casualWorldId) {
    auto dialog = make<CasualWorldDialogData>(
        _gettext("A second chance!"),
        _gettext(
            "Unfortunately your troops were not able to defend your city and one of your enemies was able to conquer "
            "it.") +
            "\n\n" + _gettext("The gods provided you with a second chance in greener pastures.") + "\n\n" +
            _gettext("Would you like to continue playing with your last city and all its' progress in a casual world?"),
        Callable<>(this, &WorldLoginModel::transfer, casualWorldId));
    dialog->additionalDescription = _gettext(
        "In casual worlds, one of your cities will be protected from conquest at all times. This way you will be "
        "able to enjoy Korvadia without worrying about having to restart from nothing.");
    dialog->confirmText = _gettext("Yes");
    dialog->cancelText = _gettext("No");
    dialog->cancelCallback = Callable<>(this, &WorldLoginModel::declineTransfer);
    show(dialog);
}

// Sends no login request. Whoever listens to transferConfirmedSignal gets the world's id and has
// to go on from there. The session with the old world stays in place until then.
void WorldLoginModel::transfer(std::string casualWorldId) {
    track("migrate");
    transferConfirmedSignal.dispatch(casualWorldId);
}

void WorldLoginModel::declineTransfer() {
    // With true, the later request tells the server that the player starts over instead of moving.
    // onFinalized() passes false, as no move was offered there.
    chooseDirection(true);
    track("restart");
}

void WorldLoginModel::track(const char* action) {
    JsonTrackingEvent event("defeated");
    event.data.set("action", action);
    event.notificationsSuppressed = true;
    _track->dispatch(event);
}

// The button keeps isRestart until the player decides, and refound() then passes it to the second
// login step.
void WorldLoginModel::chooseDirection(bool isRestart) {
    auto dialog = make<DialogData>(
        _gettext("Your empire was conquered"),
        _gettext("It looks like your empire has been conquered. But it's not too bad, and it's also the chance to take "
                 "revenge on your tormentors."),
        Callable<>(this, &WorldLoginModel::refound, isRestart));
    dialog->confirmText = _gettext("Refound");
    dialog->cancelText = _gettext("New world");
    dialog->cancelCallback = Callable<>(this, &WorldLoginModel::fail);
    show(dialog);
}

// The player isn't asked for a direction, so a random one is always requested. Without it, the
// server could answer with "choose_direction" again.
void WorldLoginModel::refound(bool isRestart) { finalizeWorldLogin(true, isRestart); }

}  // namespace korvadia
