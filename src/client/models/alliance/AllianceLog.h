#pragma once

#include <optional>
#include <string>

#include "core/Json.h"
#include "stage/Markup.h"

namespace korvadia {

// One line of an alliance's log.
struct AllianceLogEntry : Counted {
    using Name = std::optional<std::string>;  // empty if the server doesn't know the name

    int id = 0;
    std::string logType;
    int eventAt = 0;
    int allianceId = 0, actorId = 0, otherId = 0, otherAllianceId = 0, townId = 0;
    Name allianceName, actorName, otherName, otherAllianceName, townName;
    Markup text;
};

// A part of the log, with its newest entries.
struct AllianceOverviewLogEntryCollection : Counted {
    enum Type { TYPE_EVENTS, TYPE_CONQUESTS, TYPE_PACT_EVENTS, TYPE_INTERNAL_ANNOUNCEMENTS };

    static Ref<AllianceOverviewLogEntryCollection> parse(Type type, Json section);
    static Ref<AllianceOverviewLogEntryCollection> ofAnnouncement(const std::optional<std::string>& announcement);
    bool isSameAs(const AllianceOverviewLogEntryCollection& other) const { return type == other.type; }

    Type type = TYPE_EVENTS;
    std::vector<Ref<AllianceLogEntry>> entries;
    int elementsTotal = 0;  // how many entries the server has
};

}  // namespace korvadia
