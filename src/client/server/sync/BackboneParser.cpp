/*
 * Unpacks the server's changes, drops those that come too early or out of order, and passes the
 * rest to the activity log or to `_models`. Deletions branch off before these checks and have
 * their own handler. The times that `isOutdated` compares stay in `_notificationTimestampCache`
 * until one of the two cleaning methods removes them.
 */
#include "server/sync/BackboneParser.h"

#include <algorithm>
#include <boost/json/value.hpp>

#include "core/JsonValue.h"
#include "foundation/CtraceHelper.h"
#include "server/Session.h"
#include "server/errors/AppActivityLogModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

// Changes of these subjects are taken even before the world has named a town.
static bool isOlderSubject(std::string_view subject) {
    constexpr std::string_view older[] = {
        "CommandsMenuBubble", "Player", "PlayerRanking", "SentryConfig", "Temple", "TempleCommand", "TutorialQuest"};
    return std::ranges::find(older, subject) != std::end(older);
}

void BackboneParser::parseNotificationBackendObject(Json record) {
    const Json text = record["param_str"];  // long, so it isn't copied
    if (!text.isText()) throw JsonMissingError("A change without its record");
    const auto payload = JsonValue::parse(text.raw()->get_string());
    // A deletion is neither compared with the known times nor leaves one behind.
    if (payload.view().has(DELETE_MODEL)) return handleDeleteModelNotification(payload[DELETE_MODEL]);
    const std::string subject = record["subject"].text();
    // `isOutdated` runs first and notes the time even if the change is then dropped for want of a
    // town.
    if (isOutdated(record, payload) || (_session->initialTownId == 0 && !isOlderSubject(subject))) return;
    if (subject == "SentryConfig")
        _activityLog->set_logSize(payload[subject]["configuration"]["sentry_log_size"].integer());
    else
        _models->update(subject, payload[subject]);
}

bool BackboneParser::isOutdated(Json record, Json payload) {
    if (!record.has("param_id") || !record.has("time")) return false;
    const auto members = payload.members();
    const std::string key = members.empty() ? "null" : members.front().key;
    const double time = record["time"].number();
    // `try_emplace` leaves a known time as it is, and a new entry starts with this change's own
    // time, so the first change passes. Of changes with the times 100, 90 and 100 only the second
    // is outdated.
    auto& known =
        _notificationTimestampCache.try_emplace(record["subject"].text() + key + record["param_id"].text(), time)
            .first->second;
    if (time < known) return true;
    known = time;
    return false;
}

void BackboneParser::handleDeleteModelNotification(Json deletion) {
    if (!deletion.has("deleted_class_type")) return;
    const std::string subject = deletion["deleted_class_type"].text();
    if (_session->initialTownId == 0 || _models->deleteModel(subject, deletion)) return;
    if (!UpdatableModelHolder::isKnownUnimplemented(subject))
        CtraceHelper::addTrace("Found delete notification for unknown class: " + subject);
}

void BackboneParser::cleanTimestampCache(double serverTimeMs) {
    constexpr double LIFETIME = 1800, LEEWAY = 60;
    const double now = serverTimeMs / 1000;
    // If `now` is 10000, times from 8200 to 10060 stay.
    std::erase_if(_notificationTimestampCache,
                  [&](auto& entry) { return entry.second < now - LIFETIME || entry.second > now + LEEWAY; });
}

}  // namespace korvadia
