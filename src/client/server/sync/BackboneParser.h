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

    // Hands on one change. A change that is older than the last one of the same record is dropped.
    void parseNotificationBackendObject(Json record);

    // Forgets the times of old changes. Times that lie ahead go, too: they show that the server's clock was set back.
    void cleanTimestampCache(double serverTimeMs);
    void clearTimestampCache() { _notificationTimestampCache.clear(); }

private:
    bool isOutdated(Json record, Json payload);  // if the change isn't outdated, remembers its time
    void handleDeleteModelNotification(Json deletion);

    Inject<AppActivityLogModel> _activityLog;
    Inject<UpdatableModelHolder> _models;
    Inject<Session> _session;

    // when each record was last changed, in the server's seconds
    std::unordered_map<std::string, double> _notificationTimestampCache;
};

}  // namespace korvadia
