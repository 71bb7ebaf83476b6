#pragma once

#include "core/Command.h"
#include "core/Inject.h"
#include "core/Timer.h"
#include "models/push/PushNotificationData.h"
#include "server/Credentials.h"

namespace korvadia {

class AError;
class APIService;
class AccountRestoredSignal;
class AutoLoginCredentialManager;
class CommandMap;
class DirectPlayCredentialManager;
class ErrorSignal;
class HeartbeatModel;
class JsonHttpService;
class LogErrorSignals;
class LoginManager;
class MarketModel;
class NavigationSignal;
class PreLogoutSignal;
class ResetManager;
struct Session;

// The part that all ways out of a world share. Each subclass then decides how the player goes on.
class BaseLogoutCommand : public Command {
protected:
    void leaveWorld(bool isSoftLogoutRequired = true);
    virtual void onBaseLogoutComplete() = 0;
    void showLogin(bool performAutologin = false, bool redirectToWorldSelection = false);

    Ref<Credentials> _credentials;  // of the player who leaves
    Inject<AutoLoginCredentialManager> _autoLoginCredentials;
    Inject<DirectPlayCredentialManager> _directPlayCredentials;
    Inject<LoginManager> _loginManager;

private:
    static constexpr double LONGEST_WAIT = 5000;  // ms for the server's answer, on which nothing depends

    void onWorldLeft();
    void onServerSilent();

    Timer _patience{this, &BaseLogoutCommand::onServerSilent};

    Inject<APIService> _apiService;
    Inject<CommandMap> _commands;
    Inject<HeartbeatModel> _heartbeat;
    Inject<JsonHttpService> _http;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<NavigationSignal> _navigate;
    Inject<PreLogoutSignal> _preLogout;
    Inject<ResetManager> _resetManager;
};

// Logs the player in again at once, into the world that he was in or about to enter.
class ReLoginCommand : public BaseLogoutCommand {
public:
    void execute() { leaveWorld(false); }

private:
    void onBaseLogoutComplete() override;
};

// Goes back to the list of worlds, or for a guest who has only one world to the start.
class WorldLogoutCommand : public BaseLogoutCommand {
public:
    void execute() { leaveWorld(); }

private:
    void onBaseLogoutComplete() override;
};

class SwitchWorldCommand : public BaseLogoutCommand {
public:
    void execute(const std::string& worldId);

private:
    void onBaseLogoutComplete() override;
    std::string _worldId;
};

// Changes to the player whom a push notification is for. Without a password, only the guest of this device can be
// logged in.
class SwitchUserCommand : public BaseLogoutCommand {
public:
    void execute(const Ref<PushNotificationData>& push);

private:
    void onBaseLogoutComplete() override;
    Ref<PushNotificationData> _push;
};

class RequestAccountRestoreCommand : public Command {
public:
    void execute();

private:
    void onRestored();
    void onFailed(AError& error);
    bool end(bool isRestored);  // false: the player has left the account meanwhile

    std::string _masterKey;

    Inject<APIService> _apiService;
    Inject<AccountRestoredSignal> _restored;
    Inject<ErrorSignal> _errorSignal;
    Inject<LoginManager> _loginManager;
    Inject<Session> _session;
};

class RequestMarketChangeCommand : public Command {
public:
    void execute(const std::string& marketId);

private:
    Inject<MarketModel> _market;
};

}  // namespace korvadia
