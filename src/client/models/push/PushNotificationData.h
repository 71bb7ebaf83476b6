#pragma once

#include <string>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

struct Credentials;

// A push notification: the player it is for, and its texts.
struct PushNotificationData : Counted {
    static constexpr std::string_view NOTIFICATION_CATEGORY_CRM = "crm";
    static constexpr std::string_view NOTIFICATION_CATEGORY_SUPPORT_TOOL = "support_ticket_response";

    // Reads the data that the device hands over.
    static Ref<PushNotificationData> fromPushNotificationParamObject(Json params);

    bool isSamePlayerLike(const Credentials& credentials) const;
    bool isSamePlayerAndWorldLike(const Credentials& credentials) const;
    bool get_isSupportToolNotification() const {
        return notificationCategory == NOTIFICATION_CATEGORY_SUPPORT_TOOL ||
               channelId == NOTIFICATION_CATEGORY_SUPPORT_TOOL;
    }
    bool get_isCrmNotification() const { return notificationCategory == NOTIFICATION_CATEGORY_CRM; }

    std::string world;
    std::string market;
    int playerId = 0;
    std::string notificationId;
    std::string notificationCategory;
    std::string channelId;
    std::string alert;  // the main text
    std::string title;
    std::string info;
    int supportTicketId = 0;  // the ticket to which support has replied

private:
    void parseDHdata(Json params);
    void readTexts(Json params, Json notification);
};

int ticketIn(std::string_view link);  // the number of the support ticket in a link; 0 if there is none

}  // namespace korvadia
