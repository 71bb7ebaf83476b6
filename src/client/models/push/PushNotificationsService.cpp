/*
 * Connects the device's push notifications with the game. Two things must have happened before the
 * device registers: the setup, which on Android first waits for Firebase, and a login that calls
 * init; whichever comes second triggers checkStatus. The token that the device then reports is
 * sent to the server. Incoming notifications lead to a fetch if they concern the current world,
 * and otherwise wait in _untold until announce offers a switch. Apart from that, the heartbeat
 * asks for news when the server has been silent for a while.
 */
#include "models/push/PushNotificationsService.h"

#include <algorithm>
#include <optional>

#include "core/JsonValue.h"
#include "core/Text.h"
#include "device/DeviceProfile.h"
#include "foundation/CtraceHelper.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/device/UserAgentHelper.h"
#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/LogoutSignals.h"
#include "messages/ShowDialogSignal.h"
#include "models/account/WorldLoginModel.h"
#include "models/player/PlayerModel.h"
#include "models/push/ClientSideTrackingService.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/api/ApiRequest.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

namespace {

// Renaming this key would lose the stored id, and the device would register under whatever id it
// has then.
constexpr std::string_view ANDROID_UUID_KEY = "android_uuid";
constexpr std::size_t LOGGED_CHARACTERS = 500;

// These become the Android channels. All ids but "new_message" are also keys of the fallback texts
// in PushNotificationData.cpp, so a change of one of them concerns both tables.
constexpr struct {
    std::string_view id, name, sound;
} CHANNELS[] = {
    {"incoming_attack", _id("Incoming attack channel"), "incoming_attack.mp3"},
    {"building_all_completed", _id("Building all completed channel"), "building_all_completed.mp3"},
    {"building_completed", _id("Building completed channel"), "building_completed.mp3"},
    {"island_quest_emerged", _id("Island quest emerged channel"), "island_quest_emerged.mp3"},
    {"reminder", _id("Reminder channel"), "reminder.mp3"},
    {"research_completed", _id("Research completed channel"), "research_completed.mp3"},
    {"unit_completed", _id("Unit completed channel"), "unit_completed.mp3"},
    {"new_message", _id("New message channel"), "reminder.mp3"},
};

PushService getPushNotificationService() {
    // Only Android's service has channels, so the iOS service goes out with an empty list.
    if (PushExtension::current().implementation() == "iOS") return {PushService::APNS, {}};
    PushService service{PushService::FCM, {}};
    for (const auto& [id, name, sound] : CHANNELS)
        service.channels.push_back({std::string(id), _gettext(name), true, std::string(sound)});
    return service;
}

// Returns nothing if the payload is no JSON object.
std::optional<JsonValue> parsed(const std::string& payload) {
    // Broken text throws, while valid JSON of another kind, such as "[1]", only fails the check
    // for an object. Both end at the trace below.
    try {
        if (auto data = JsonValue::parse(payload); data.view().isObject()) return data;
    } catch (const JsonError&) {
    }
    CtraceHelper::addTrace("A notification without data was dropped");
    return {};
}

std::string forLog(const std::string& payload) {
    const auto data = parsed(payload);
    return data ? data->view().writeForLog(LOGGED_CHARACTERS) : "";
}

// A template because PushAction and PushGroup are both described here, and each has a state and a
// startup flag.
template <class Told>
std::string described(const Told& event) {
    return " state=" + event.state + " startup=" + (event.startup ? "true" : "false");
}

// On Android, the id of the first registration is kept forever.
std::string get_deviceId() {
    const std::string id = DeviceProfile::current().deviceId;
    if (!KorvaDeviceCapabilities::isAndroid) return id;
    if (const auto stored = EncryptedLocalStoreService::getProperty(ANDROID_UUID_KEY)) return *stored;
    // An empty id isn't stored, as it would then be returned forever. The next call tries again.
    if (!id.empty()) EncryptedLocalStoreService::setProperty(ANDROID_UUID_KEY, id);
    return id;
}

}  // namespace

// The start

void PushNotificationsService::setupFirebase() {
    auto& push = PushExtension::current();
    if (push.isFirebaseSupported()) push.initialiseFirebase({this, &PushNotificationsService::onFirebaseStarted});
}

void PushNotificationsService::onFirebaseStarted(bool isStarted) {
    if (isStarted) {
        setupPushNotifications();
        // the options contain keys, so they aren't logged
        const bool isConfigured = !PushExtension::current().firebaseOptions().empty();
        CtraceHelper::addTrace(isConfigured ? "Firebase is configured" : "APPLICATION NOT CONFIGURED");
    } else if (_retries++ < MOST_RETRIES) {
        // The timer calls setupFirebase again. _retries is 0 to 4 at the first five failures, so
        // there are at most six attempts, a second apart; the sixth failure finds 5 < 5 false and
        // gives up.
        _retry.start(RETRY_DELAY_MS);
    } else {
        CtraceHelper::addTrace("there is problem with firebase configuration");
    }
}

void PushNotificationsService::setupPushNotifications() {
    auto& push = PushExtension::current();
    // Closes the loop with checkStatus: once the player has answered the request for permission,
    // the change leads back there and the device can register.
    push.on(PushExtension::AUTHORISATION_CHANGED, this, &PushNotificationsService::checkStatus);
    if (push.isSupported()) {
        push.on(PushExtension::REGISTER_SUCCESS, this, &PushNotificationsService::onRegisterSuccess);
        push.on(PushExtension::NOTIFICATION, this, &PushNotificationsService::onNotification);
        push.on(PushExtension::NOTIFICATION_SELECTED, this, &PushNotificationsService::onNotification);
        logEvents();
        // Comes after all listeners are added, so that nothing reported during the setup is
        // missed.
        push.setup(getPushNotificationService());
    }
    _isSetUp = true;
    // Catches up on an init that came before the setup had ended.
    if (_isWanted) checkStatus();
}

// Logs the device's reports. A changed token isn't sent at once, but with the next login.
void PushNotificationsService::logEvents() {
    auto& push = PushExtension::current();
    // without the queries of links, as these may log the player in
    const auto trace = [](const std::string& line) { CtraceHelper::addTrace(withoutQueries(line)); };
    push.on(PushExtension::REGISTERING, this, [trace] { trace("Registration started"); });
    push.on(PushExtension::REGISTRATION_CHANGED, this, [trace] { trace("Registration changed"); });
    push.on(PushExtension::REGISTER_FAILED, this, [trace] { trace("Registration failed"); });
    push.on(PushExtension::ERROR, this, [trace](const std::string& error) { trace("Registration error: " + error); });
    push.on(PushExtension::ACTION, this, [trace](const PushAction& action) {
        trace("Action: [" + action.type + "] identifier=" + action.identifier + described(action));
        trace(forLog(action.payload));
    });
    push.on(PushExtension::GROUP_SELECTED, this, [trace](const PushGroup& group) {
        trace("Group Selected: [" + group.type + "] groupKey=" + group.groupKey + described(group));
        for (const auto& payload : group.payloads) trace("PAYLOAD: " + forLog(payload));
    });
}

// The device

void PushNotificationsService::init() {
    _isWanted = true;
    if (_isSetUp) checkStatus();
}

void PushNotificationsService::followNews() {
    // Without this, the first beat would be compared with 0 and look like the end of a long rest.
    _beatAt = _heartbeat->get_currentServertime();
    _answered->add(this, &PushNotificationsService::onAnswered);
    _heartbeat->beatPerSecond->add(this, &PushNotificationsService::onBeat);
}

// Any answer counts, so a player whose actions keep reaching the server causes no additional
// fetches.
void PushNotificationsService::onAnswered() { _newsAt = _heartbeat->get_currentServertime(); }

void PushNotificationsService::onBeat(double now) {
    // Stores the new beat on each call, even if nothing is fetched. Beats at 10000 and 11000 are
    // 1000 ms apart, which is normal; if the next comes at 20000, the gap of 9000 exceeds REST_MS
    // and the news is fetched at once, however recent the last answer is.
    const bool hasRested = now - std::exchange(_beatAt, now) > REST_MS;
    if (!hasRested && now - _newsAt < NEWS_PAUSE_MS) return;
    // Set when asking, not when the answer comes. Otherwise the next beat would ask again while
    // the request is still on its way.
    _newsAt = now;
    _fetch->dispatch();
}

void PushNotificationsService::checkStatus() {
    using enum PushExtension::Authorisation;
    auto& push = PushExtension::current();
    // Read once, so at most one of the three steps below is taken per call, even if a step changes
    // the status.
    const auto status = push.authorisationStatus();
    if (status == Authorised) push.registerDevice();
    if (status == Denied && push.canOpenDeviceSettings()) push.openDeviceSettings();
    if (status == NotDetermined) push.requestAuthorisation();
}

void PushNotificationsService::onRegisterSuccess(const std::string& token) {
    CtraceHelper::addTrace("Registration succeeded");
    const auto id = get_deviceId();
    // The token isn't kept if it can't be sent. After a login, init has the device register again.
    if (id.empty() || !_login->get_isAuthenticated()) return;
    const bool isAndroid = KorvaDeviceCapabilities::isAndroid;
    auto device = JsonValue::object()
                      .set("id", lowerCase(id))
                      .set("token", token)
                      .set("service", isAndroid ? "fcm" : "apns")
                      .set("user_agent", UserAgentHelper::getUserAgentString());
    if (!isAndroid) {
        // Only a to z and 0 to 9 stay, so a token written as "<ab12 cd34>" is sent as "ab12cd34".
        // It replaces the token set above.
        std::string plain = token;
        std::erase_if(plain, [](char sign) { return !(sign >= 'a' && sign <= 'z') && !(sign >= '0' && sign <= '9'); });
        device.set("token", plain);
        if (const auto& hardware = DeviceProfile::current().hardware) device.set("device_model", hardware->model);
    }
    _apiService->doApiCall(ApiRequest("ApiPushNotificationsFCM", "registerDevice")
                               .withParameters(device)
                               .hideSuccessToast()
                               .inBackground()
                               .onSuccess(this, [](Json result) {
                                   CtraceHelper::addTrace("Registered: " + result.writeForLog(LOGGED_CHARACTERS));
                               }));
}

// Notifications

void PushNotificationsService::onNotification(const PushNotification& notification) {
    // Both the arrival and the selection of a notification end up here, so the code below has to
    // tell them apart.
    const auto payload = parsed(notification.payload);
    if (!payload) return;
    const auto data = PushNotificationData::fromPushNotificationParamObject(*payload);
    // On Android the type of the event shows a tap: anything but a plain arrival counts. On iOS it
    // is the state that matters: the notification was delivered while the game wasn't in the
    // foreground, or it started the game.
    const bool isTapped = KorvaDeviceCapabilities::isAndroid
                              ? notification.type != PushExtension::NOTIFICATION.name
                              : notification.state != "foreground" || notification.startup;
    // Done before the player is looked up, so that a tap is also counted outside of a world.
    if (isTapped && !data->notificationId.empty()) _tracking->trackPushNotificationOpen(*data);

    const auto player = _player->get_playerCredentials();
    if (!player) return CtraceHelper::addTrace("A notification outside of a world was dropped");
    const bool isHere = data->isSamePlayerAndWorldLike(*player);
    // Without a world there would be nothing to switch to, so such a notification only triggers a
    // fetch and isn't kept. As it doesn't count as being for this world, a tap on it isn't
    // signalled below either.
    if (isHere || data->world.empty())
        _fetch->dispatch();
    else
        keep(data, isTapped);
    if (isTapped && isHere) _broughtToForeground->dispatch(data);
}

// Keeps only the latest notification for each world and player. If the player has tapped one of them, it comes first.
void PushNotificationsService::keep(const Ref<PushNotificationData>& event, bool isTapped) {
    const auto isBefore = [&](const Untold& other) {
        return other.event->world == event->world && other.event->market == event->market &&
               other.event->playerId == event->playerId;
    };
    if (const auto before = std::ranges::find_if(_untold, isBefore); before != _untold.end()) {
        // A tap on the replaced notification is passed on to the newer one, which thus moves to
        // the front even if it wasn't tapped itself. It must be read before the entry is erased.
        isTapped |= before->isTapped;
        _untold.erase(before);
    }
    // The latest tapped entry goes to the front, the others to the end: with A and B waiting, a
    // tapped C gives C, A, B. announceTapped relies on this and looks at the first entry only.
    _untold.insert(isTapped ? _untold.begin() : _untold.end(), {event, isTapped});
}

// Shows one dialog per call and returns whether there was one, so the remaining entries need
// further calls.
bool PushNotificationsService::announce() {
    if (_untold.empty()) return false;
    _showDialog->dispatch(offerToSwitch(_untold.front().event));
    // The dialog's callback holds its own reference to the notification, so the entry can go
    // before the player has answered.
    _untold.erase(_untold.begin());
    return true;
}

Ref<DialogData> PushNotificationsService::offerToSwitch(const Ref<PushNotificationData>& data) {
    // Needs a player who is in a world, as the credentials are used without a check. For the same
    // player the name of the world is enough to switch; for another one the whole notification is
    // passed on, since it also tells the player and the market.
    if (data->isSamePlayerLike(*_player->get_playerCredentials()))
        return make<DialogData>(
            _gettext("Event on another world"),
            _gettext("The following event has occurred on world %1s: %2s. Would you like to switch to this world?",
                     data->world, data->alert),
            Callable<>(this, [this, data] { _switchWorld->dispatch(data->world); }));
    return make<DialogData>(
        _gettext("Event for another player"),
        _gettext("The following event has occurred for another player who was logged in on this device: %1s. Would "
                 "you like to switch to this player?",
                 data->alert),
        Callable<>(this, [this, data] { _switchUser->dispatch(data); }));
}

}  // namespace korvadia
