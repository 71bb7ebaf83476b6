/*
 * Applies the notifications that come with the server's answers. `dispatchNotificationData` raises
 * the last id, skips what it has applied before, gives model changes to the `BackboneParser` and
 * messages to signals, and then triggers a beat and the sounds. The requests at the end serve to
 * get such an answer sooner; they differ in what they do when they fail and in what they call
 * afterwards.
 */
#include "server/sync/RemoteNotificationModel.h"

#include <algorithm>

#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "messages/SoundSignal.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"
#include "server/sync/BackboneParser.h"
#include "server/sync/NotificationVO.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

namespace {

constexpr std::string_view SYSTEM_MESSAGE = "systemmessage";

}  // namespace

ApiRequest askForNews() { return {"ApiNotifications", "mobileDummyFetch"}; }

void RemoteNotificationModel::reset() {
    _lastNotificationId = 0;
    _applied.clear();
    _isFirstReception = true;
    _backboneParser->clearTimestampCache();
}

void RemoteNotificationModel::dispatchNotificationData(Json notifications) {
    const auto records = notifications.items();
    if (records.empty()) return;
    _isNewMessageReceived = false;
    _backboneParser->cleanTimestampCache(_heartbeat->get_currentServertime());
    // First all ids count as known: a change may lead to a call at once, and the server would send the rest again.
    for (const Json record : records) _lastNotificationId = std::max(_lastNotificationId, record["id"].integer());
    for (const Json record : records) {
        // `isKnown` also remembers the record, before it is applied. So a record with an id that
        // fails in `apply` is not tried again if it comes a second time.
        if (isKnown(record)) continue;
        try {
            apply(record);
        } catch (const std::exception& error) {
            _logErrorSignals->logError(error, JsonValue::object().set("notification", JsonValue(record["subject"])));
        }
    }
    // Comes after the loop, so that listeners to the beat find all changes of this answer in the
    // models, and needn't wait for the next second.
    _heartbeat->manualBeat();
    if (_isNewMessageReceived) dispatchSounds(notifications);
}

// Two changes with the same id are different if their subject or time differs. A system message is told only once.
bool RemoteNotificationModel::isKnown(Json notification) {
    const int id = notification["id"].integer();
    // Records without an id can't be told apart, so they are never remembered and are applied each
    // time they come.
    if (id == 0) return false;
    const std::string type = notification["type"].text();
    // For a system message, subject and time are read from an empty `Json`, so that only id and
    // type count. If id 7 comes with two different times, a system message is applied once, but a
    // model change twice.
    const Json change = type == SYSTEM_MESSAGE ? Json() : notification;
    return !_applied.emplace(id, type, change["subject"].text(), change["time"].text()).second;
}

void RemoteNotificationModel::apply(Json notification) {
    if (notification["type"].text() == BackboneParser::NOTIFICATION_TYPE_BACKBONE)
        _backboneParser->parseNotificationBackendObject(notification);
    else
        parseNonBackboneNotification(notification);
}

void RemoteNotificationModel::parseNonBackboneNotification(Json record) {
    const auto notification = NotificationParser::parseNotificationBackendObject(record);
    // The parser clears `isDisplayed` only for system messages. An answer with nothing but those
    // and model changes therefore makes no sound. If parsing throws, no signal is sent, and the
    // loop in `dispatchNotificationData` logs the error.
    _isNewMessageReceived |= notification.isDisplayed;
    if (notification.type == SYSTEM_MESSAGE) _systemMessage->dispatch(notification);
    if (notification.type == "domination_era_started") _specialNotification->dispatch(notification);
    if (notification.type == "mass_notification" &&
        notification.paramId == NotificationVO::MASS_NOTIFICATION_TYPE_END_GAME)
        _massNotification->dispatch(notification);
}

void RemoteNotificationModel::dispatchSounds(Json notifications) {
    // This is reached only with a displayed message, so an answer that brings just model changes
    // doesn't use up the silent first time.
    if (std::exchange(_isFirstReception, false)) return;
    // The flags gather what the whole answer brings, so each sound is played once at most. Two
    // buildings with "new_level" 1 and one with 4 give one sound for completion and one for
    // expansion; demolished buildings give none.
    bool isConstructed = false;
    bool isUpgraded = false;
    bool isMessageReceived = false;
    for (const Json record : notifications.items()) {
        const std::string type = record["type"].text();
        isMessageReceived |= type == "newmessage" || type == "awmessage";
        if (type != "building_finished") continue;
        try {
            const auto building = JsonValue::parse(record["param_str"].text());
            if (building["tear_down"].flag()) continue;
            (building["new_level"].integer() == 1 ? isConstructed : isUpgraded) = true;
        } catch (const JsonError& error) {
            _logErrorSignals->logError(error);
        }
    }
    if (isConstructed) _sound->dispatch({SoundNames::NOTIFICATION_BUILDING_COMPLETED});
    if (isUpgraded) _sound->dispatch({SoundNames::NOTIFICATION_BUILDING_EXPANDED});
    if (isMessageReceived) _sound->dispatch({SoundNames::NOTIFICATION_MESSAGE_RECEIVED});
}

void RemoteNotificationModel::triggerManualNotificationDataUpdate() {
    apiService->doApiCall(askForNews().onFailure(this, &RemoteNotificationModel::onApiRequestFail));
}

void RemoteNotificationModel::fetchInBackground(Callable<> onEnd) {
    // `onEnd` has to run after a failure too: `EndWatch` counts as asking until it is called, and
    // would not ask again before a reset.
    const auto fail = [this, onEnd](AError& error) {
        if (error.is<SwitchTownError>()) errorSignal->dispatch(&error);
        onEnd();
    };
    apiService->doApiCall(askForNews().inBackground().onSuccess(this, [onEnd] { onEnd(); }).onFailure(this, fail));
}

void RemoteNotificationModel::fetchAhead(Callable<> order) {
    apiService->doApiCall(askForNews()
                              .ahead()
                              .onSuccess(this, [order] { order(); })
                              .onFailure(this, &RemoteNotificationModel::onApiRequestFail));
}

}  // namespace korvadia
