#pragma once

#include <string>
#include <string_view>

#include "stage/Markup.h"

namespace korvadia {

struct AllianceLogEntry;

// The terms of alliances: how they recruit, which rights members have, and the texts of their logs.
struct AllianceConstants {
    static constexpr std::string_view RECRUITMENT_STATE_OPEN = "open", RECRUITMENT_STATE_APPLICATION = "application",
                                      RECRUITMENT_STATE_CLOSED = "closed";
    static std::string getAllianceStateText(std::string_view recruitmentState);

    static constexpr std::string_view RIGHT_TYPE_FOUNDER = "founder", RIGHT_TYPE_LEADER = "leader";
    // All lists of rights are in this order.
    static constexpr std::string_view RIGHT_ORDER[] = {
        RIGHT_TYPE_FOUNDER, RIGHT_TYPE_LEADER,       "diplomacy",           "forum_mod", "invite", "mass_mail",
        "internal_forum",   "reservationtool_admin", "wonder_participation"};
    static std::string getStringForRightType(std::string_view rightType);
    static std::string getTextureIdForRightType(std::string_view rightType);

    static std::string getTranslatedLogEntryTitleByType(int sectionType);
    static Markup getStringForEventType(const AllianceLogEntry& entry);
};

}  // namespace korvadia
