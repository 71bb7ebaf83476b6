#pragma once

namespace korvadia {

struct PushNotificationData;

// Tells the statistics' server that the player has opened a notification. The answer is ignored.
struct ClientSideTrackingService {
    void trackPushNotificationOpen(const PushNotificationData& data);
};

}  // namespace korvadia
