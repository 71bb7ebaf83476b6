#pragma once

#include <vector>

#include "core/Inject.h"
#include "core/Timer.h"
#include "device/PushExtension.h"
#include "models/push/PushNotificationData.h"

namespace korvadia {

class APIService;
class AppBroughtToForegroundFromPushNotificationSignal;
class CheckResponseForUpdateDataSignal;
struct ClientSideTrackingService;
struct DialogData;
class DoDummyFetchSignal;
class HeartbeatModel;
class PlayerModel;
class ShowDialogSignal;
class SwitchUserSignal;
class SwitchWorldSignal;
class WorldLoginModel;

// Registers the device for push notifications, and opens what a notification is about. While the player uses the game,
// it also asks the server for news itself, as not every change leads to a notification.
class PushNotificationsService : public Listener {
public:
    void setupFirebase();           // called at the start on Android
    void setupPushNotifications();  // called at the start on iOS
    void init();                    // called after a login into a world that fits this version of the game
    void followNews();              // called after each login into a world
    bool announce();                // shows what has happened in other worlds or accounts
    bool announceTapped() { return !_untold.empty() && _untold.front().isTapped && announce(); }
    void reset() { _untold.clear(); }

private:
    static constexpr int MOST_RETRIES = 5;
    static constexpr double RETRY_DELAY_MS = 1000;
    static constexpr double NEWS_PAUSE_MS = 60'000;  // since the last answer, as each answer brings news
    static constexpr double REST_MS = 3000;  // if no heartbeat comes for so long, the player wasn't looking at the game

    void onFirebaseStarted(bool isStarted);
    void logEvents();

    void checkStatus();
    void onAnswered();
    void onBeat(double now);
    void onRegisterSuccess(const std::string& token);

    void onNotification(const PushNotification& notification);
    void keep(const Ref<PushNotificationData>& event, bool isTapped);
    Ref<DialogData> offerToSwitch(const Ref<PushNotificationData>& data);

    bool _isSetUp = false;   // always false on a desktop
    bool _isWanted = false;  // a player has entered a world, perhaps before the setup has ended
    int _retries = 0;
    Timer _retry{this, &PushNotificationsService::setupFirebase};
    double _newsAt = 0, _beatAt = 0;  // in the server's ms
    struct Untold {
        Ref<PushNotificationData> event;
        bool isTapped;
    };
    std::vector<Untold> _untold;

    Inject<APIService> _apiService;
    Inject<CheckResponseForUpdateDataSignal> _answered;
    Inject<AppBroughtToForegroundFromPushNotificationSignal> _broughtToForeground;
    Inject<ClientSideTrackingService> _tracking;
    Inject<DoDummyFetchSignal> _fetch;
    Inject<HeartbeatModel> _heartbeat;
    Inject<PlayerModel> _player;
    Inject<ShowDialogSignal> _showDialog;
    Inject<SwitchUserSignal> _switchUser;
    Inject<SwitchWorldSignal> _switchWorld;
    Inject<WorldLoginModel> _login;
};

// The player has tapped a notification that is for him and for this world.
class AppBroughtToForegroundFromPushNotificationSignal : public Signal<Ref<PushNotificationData>> {};

}  // namespace korvadia
