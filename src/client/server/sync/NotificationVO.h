#pragma once

#include <string>

#include "core/JsonValue.h"
#include "core/Signal.h"

namespace korvadia {

// A message that the server attached to an answer: anything but the change of a model.
struct NotificationVO {
    static constexpr int MASS_NOTIFICATION_TYPE_WONDER = 1;
    static constexpr int MASS_NOTIFICATION_TYPE_CUSTOM = 2;
    static constexpr int MASS_NOTIFICATION_TYPE_COMMUNITY_GOAL_WON = 3;
    static constexpr int MASS_NOTIFICATION_TYPE_END_GAME = 4;

    std::string type;
    int id = 0;
    bool isDisplayed = true;
    std::string systemDescription;  // the kind of a system message
    int paramId = 0;                // the kind of a mass notification
    JsonValue params;
};

struct NotificationParser {
    static NotificationVO parseNotificationBackendObject(Json record);
};

class HandleSystemMessageSignal : public Signal<const NotificationVO&> {};
class MassNotificationSignal : public Signal<const NotificationVO&> {};
class SpecialNotificationSignal : public Signal<const NotificationVO&> {};

}  // namespace korvadia
