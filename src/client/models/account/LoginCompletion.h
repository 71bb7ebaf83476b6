#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class APIService;
class DailyLoginBonusAvailableSignal;
class GameWorldModel;
class HeartbeatModel;
class LoginBonusFacade;
class LoginManager;
class NavigationSignal;
class PaymentService;
class PlayerSettingsModel;
class PushNotificationsService;
class QuestModel;
class ShowDialogSignal;

// The world's data and map are loaded, and its first view is about to open.
class WorldEnteredSignal : public Signal<> {};
// The first view of a world is ready: the town or the map.
class InitialViewInitializedSignal : public Signal<> {};
// The login is over, and the world fits this version of the game.
class PostLoginCompleteSignal : public Signal<> {};

// Starts the game once all of the world is loaded.
class LoginCompleteCommand : public Command {
public:
    void execute();

private:
    void showIncompatibilityDialog();

    Inject<GameWorldModel> _gameWorld;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LoginManager> _loginManager;
    Inject<NavigationSignal> _navigate;
    Inject<PaymentService> _payment;
    Inject<PlayerSettingsModel> _settings;
    Inject<PostLoginCompleteSignal> _postLoginComplete;
    Inject<PushNotificationsService> _push;
    Inject<QuestModel> _quests;
    Inject<ShowDialogSignal> _showDialog;
    Inject<WorldEnteredSignal> _worldEntered;
};

// Runs once for each login: tells the server, and finds out whether a gift waits.
class InitialViewInitializedCommand : public Command {
public:
    void execute();

private:
    Inject<APIService> _apiService;
    Inject<DailyLoginBonusAvailableSignal> _giftAvailable;
    Inject<LoginBonusFacade> _gifts;
};

}  // namespace korvadia
