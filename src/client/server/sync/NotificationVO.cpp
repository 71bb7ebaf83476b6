/*
 * Turns one notification record into a `NotificationVO`. Types other than system and mass messages
 * get just their type and id, and stay displayed.
 */
#include "server/sync/NotificationVO.h"

namespace korvadia {

NotificationVO NotificationParser::parseNotificationBackendObject(Json record) {
    NotificationVO notification;
    notification.type = record["type"].text();
    notification.id = record["id"].integer();
    const std::string parameters = record["param_str"].text();
    if (notification.type == "systemmessage") {
        notification.isDisplayed = false;
        notification.systemDescription = record["subject"].text();
        // An empty text is no valid JSON, so a system message without parameters stores the
        // record's own value instead of parsing it.
        notification.params = parameters.empty() ? JsonValue(record["param_str"]) : JsonValue::parse(parameters);
    } else if (notification.type == "mass_notification") {
        notification.paramId = record["param_id"].integer();
        notification.params = JsonValue::parse(parameters);
    }
    return notification;
}

}  // namespace korvadia
