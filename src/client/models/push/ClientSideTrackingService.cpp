/*
 * Builds a JSON event saying that a notification was opened, and posts it to the tracking host
 * below the configured web domain.
 */
#include "models/push/ClientSideTrackingService.h"

#include "core/JsonValue.h"
#include "core/Text.h"
#include "device/DeviceProfile.h"
#include "device/Http.h"
#include "foundation/Config.h"
#include "foundation/dates/DateHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/device/UserAgentHelper.h"
#include "models/push/PushNotificationData.h"

namespace korvadia {

void ClientSideTrackingService::trackPushNotificationOpen(const PushNotificationData& data) {
    const auto& device = DeviceProfile::current();
    auto event = JsonValue::object();
    // A key in braces is a path, so {"context", "user_agent"} ends up as user_agent inside the
    // nested object "context". Fields without a value are still set, so the event has the same
    // shape on each device. An empty market is replaced by an empty JsonValue instead of an empty
    // text.
    event.set("schema_version", "20161028095228")
        .set("event_id", "###UUID###")  // the statistics' server puts an id here
        .set("system_type", "tools")
        .set("system_name", "push-frontend")
        .set("game", "korva")
        .set("market", data.market.empty() ? JsonValue() : JsonValue(data.market))
        .set("player_id", data.playerId)
        .set("event_type", "push")
        .set("event_name", "push-notification-open")
        .set("event_scope", "system")
        .set("created_at", DateHelper::formatExtendedDateTime(Date::now()))
        .set("received_at", nullptr)
        .set("hostname", "korva-app")
        .set({"context", "user_agent"}, UserAgentHelper::getUserAgentString())
        .set({"context", "device_name"}, nullptr)
        .set({"context", "os_version"}, device.system)
        .set({"context", "game_version"}, device.versionLabel.value_or(""))
        .set({"context", "os_type"}, KorvaDeviceCapabilities::isAndroid ? "android" : "ios")
        .set({"context", "user_ip"}, "###USER_IP###")
        .set({"data", "push_notification_event_id"}, data.notificationId);

    HttpRequest request{"https://tracking." + Config::webDomain + "/events", "POST"};
    request.headers = {{"Content-Type", "application/json"}, {"ContentType", "application/json"}};
    // The body is the base64 form of the JSON text, not the JSON itself, so the receiver has to
    // decode it before parsing.
    request.body = toBase64(event.view().write());
    Http::current().post(std::move(request));
}

}  // namespace korvadia
