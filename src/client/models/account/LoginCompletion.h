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

// All of the world is there, and its first view is about to be asked for.
class WorldEnteredSignal : public Signal<> {};
// The first view of a world stands: the town or the map.
class InitialViewInitializedSignal : public Signal<> {};
// The login is over, and the world fits this version of the game.
class PostLoginCompleteSignal : public Signal<> {};

// Starts the game once everything of the world is there.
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

// Once for each login: tells the server, and whether a gift waits.
class InitialViewInitializedCommand : public Command {
public:
    void execute();

private:
    Inject<APIService> _apiService;
    Inject<DailyLoginBonusAvailableSignal> _giftAvailable;
    Inject<LoginBonusFacade> _gifts;
};

}  // namespace korvadia
