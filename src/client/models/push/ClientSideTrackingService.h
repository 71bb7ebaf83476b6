#pragma once

namespace korvadia {

struct PushNotificationData;

// Tells the collector that the player has opened a notification. Nobody waits for its answer.
struct ClientSideTrackingService {
    void trackPushNotificationOpen(const PushNotificationData& data);
};

}  // namespace korvadia
