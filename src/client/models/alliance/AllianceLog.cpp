/*
 * Builds the sections of an alliance's log. Section::parse() goes through the server's entries,
 * and parseEntry() reads each one by the field names of its section, then has AllianceConstants
 * make its text. The announcement isn't a list on the server, so ofAnnouncement() wraps it as a
 * section of its own.
 */
#include "models/alliance/AllianceLog.h"

#include "core/Text.h"
#include "models/alliance/AllianceConstants.h"

namespace korvadia {

namespace {

using Section = AllianceOverviewLogEntryCollection;

// A name that is missing stays an empty optional rather than an empty string, as
// getStringForEventType() chooses its text by the names that exist.
AllianceLogEntry::Name name(Json value) {
    return value ? AllianceLogEntry::Name(inOneLine(value.text())) : std::nullopt;
}

Ref<AllianceLogEntry> parseEntry(Section::Type type, Json raw) {
    auto entry = make<AllianceLogEntry>();
    entry->id = raw["id"].integer();
    entry->logType = raw["type"].text();
    entry->eventAt = raw["event_at"].integer();
    entry->allianceId = raw["alliance_id"].integer();
    entry->allianceName = name(raw["alliance_name"]);
    entry->townId = raw["town_id"].integer();
    entry->townName = name(raw["town_name"]);
    entry->actorId = raw["player_id"].integer();
    // Only the section of events calls this field "actor_name", while the id is "player_id" in all
    // of them.
    entry->actorName = name(raw[type == Section::TYPE_EVENTS ? "actor_name" : "player_name"]);
    if (type == Section::TYPE_PACT_EVENTS) {
        entry->otherAllianceId = raw["other_alliance_id"].integer();
        entry->otherAllianceName = name(raw["other_alliance_name"]);
    } else {
        // Conquests name the other player in fields of their own. Pact events have another
        // alliance instead, so their otherId stays 0.
        const bool isConquest = type == Section::TYPE_CONQUESTS;
        entry->otherId = raw[isConquest ? "other_player_id" : "other_id"].integer();
        entry->otherName = name(raw[isConquest ? "other_player_name" : "other_name"]);
    }
    // Has to come last, as the text is made from the type, the names and the time set above.
    entry->text = AllianceConstants::getStringForEventType(*entry);
    return entry;
}

}  // namespace

Ref<Section> Section::parse(Type type, Json section) {
    auto log = make<Section>();
    log->type = type;
    log->elementsTotal = section["elements_total"].integer();
    for (const Json entry : section["log_entries"].items()) log->entries.push_back(parseEntry(type, entry));
    return log;
}

Ref<Section> Section::ofAnnouncement(const std::optional<std::string>& announcement) {
    auto log = make<Section>();
    log->type = TYPE_INTERNAL_ANNOUNCEMENTS;
    // Without an announcement the section has no entries and a total of 0. An announcement that is
    // an empty string still makes an entry.
    if (!announcement) return log;
    log->entries.push_back(make<AllianceLogEntry>());
    log->entries.front()->text = *announcement;
    log->elementsTotal = 1;
    return log;
}

}  // namespace korvadia
