#pragma once

#include <string>

#include "core/JsonValue.h"
#include "server/Session.h"
#include "server/api/Waiting.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class AppActivityLogSignal;
class ApiRequest;
class HeartbeatModel;
class OpenExternalLinkFromDravenholtSignal;
class ShowDialogSignal;
class ToastNotificationSignal;
class TrackJsonEventSignal;
struct DialogData;

// Enters a world, and keeps the session with its server while the player is there. If his account there is banned, on
// vacation, deleted or conquered, the player first decides what to do.
class WorldLoginModel : public BaseModel {
public:
    void loginToWorld(const std::string& worldId, bool terminateVacationConfirmed = false);
    // `originWorldId`: the world from which the player's last town moves here.
    void loginToNewWorld(const std::string& worldId, const std::string& originWorldId = {});
    // for a session that was already opened
    void enter(std::string worldUrl, std::string sessionId, int initialTownId = 0);
    void logout();

    const std::string& get_sessionId() const { return _session->worldKey; }
    bool get_isAuthenticated() const { return _session->get_isInWorld(); }
    const std::string& get_worldUrl() const { return _session->worldUrl; }

    // The town to open first; 0 outside a world.
    int get_initialTownId() const { return _session->initialTownId; }
    void set_initialTownId(int townId) { _session->initialTownId = townId; }

    Signal<> loginSuccessSignal;
    Signal<> loginFailSignal;
    Signal<const std::string&> transferConfirmedSignal;  // the id of the casual world to which the town moves

private:
    void askForWorld(const std::string& worldId, ApiRequest request);
    void send(ApiRequest& request);
    void onBridge(Json result);
    void finalizeWorldLogin(bool isRandomDirectionRequired = false, bool isRestart = false);
    void onFinalized(Json result);
    void onRequestFailed(AError& error);
    void refuse(const std::string& status);
    void fail();

    void show(Ref<DialogData> dialog);
    void bannedFromMarket(Json answer);
    void bannedFromWorld(JsonValue answer);
    void showRestartOnBanConfirmationPrompt(JsonValue answer);
    void debanPlayer(std::string hash);
    void onDebanned(Json result);
    void supportAppeal(std::string url);
    void confirmTerminateVacation(Json answer);
    void terminateVacation();
    void deletedPlayer();
    void restartOnWorld();
    void rejectDeletionRequest(Json answer);
    void cancelDeletion();
    void reenter();
    void chooseCasualWorld(std::string casualWorldId);
    void transfer(std::string casualWorldId);
    void declineTransfer();
    void chooseDirection(bool isRestart);
    void refound(bool isRestart);
    void track(const char* action);

    std::string _attemptedWorldId;
    bool _needsNewDirection = false;  // the player starts anew after a ban
    Waiting _waiting;

    Inject<AppActivityLogSignal> _activityLog;
    Inject<HeartbeatModel> _heartbeat;
    Inject<OpenExternalLinkFromDravenholtSignal> _openLink;
    Inject<Session> _session;
    Inject<ShowDialogSignal> _showDialog;
    Inject<ToastNotificationSignal> _toast;
    Inject<TrackJsonEventSignal> _track;
};

}  // namespace korvadia
