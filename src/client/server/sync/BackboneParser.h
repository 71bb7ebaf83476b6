#pragma once

#include <string>
#include <unordered_map>

#include "core/Inject.h"
#include "core/Json.h"

namespace korvadia {

class AppActivityLogModel;
class UpdatableModelHolder;
struct Session;

// Hands the server's changes to the models that follow them.
class BackboneParser {
public:
    static constexpr std::string_view NOTIFICATION_TYPE_BACKBONE = "backbone";
    static constexpr std::string_view DELETE_MODEL = "DeletedModelNotification";

    // A record older than the last one for the same thing is dropped.
    void parseNotificationBackendObject(Json record);

    // Forgets the times of what is long past, and those that lie ahead: the server's clock has been set back.
    void cleanTimestampCache(double serverTimeMs);
    void clearTimestampCache() { _notificationTimestampCache.clear(); }

private:
    bool isOutdated(Json record, Json payload);  // remembers its time, if it is not
    void handleDeleteModelNotification(Json deletion);

    Inject<AppActivityLogModel> _activityLog;
    Inject<UpdatableModelHolder> _models;
    Inject<Session> _session;

    std::unordered_map<std::string, double> _notificationTimestampCache;  // server seconds
};

}  // namespace korvadia
