#pragma once

#include <string>
#include <string_view>

#include "stage/Markup.h"

namespace korvadia {

struct AllianceLogEntry;

// The words of the alliances: how one takes new members, what a member may do, and what their logs say.
struct AllianceConstants {
    static constexpr std::string_view RECRUITMENT_STATE_OPEN = "open", RECRUITMENT_STATE_APPLICATION = "application",
                                      RECRUITMENT_STATE_CLOSED = "closed";
    static std::string getAllianceStateText(std::string_view recruitmentState);

    static constexpr std::string_view RIGHT_TYPE_FOUNDER = "founder", RIGHT_TYPE_LEADER = "leader";
    // Every list of rights has this order.
    static constexpr std::string_view RIGHT_ORDER[] = {
        RIGHT_TYPE_FOUNDER, RIGHT_TYPE_LEADER,       "diplomacy",           "forum_mod", "invite", "mass_mail",
        "internal_forum",   "reservationtool_admin", "wonder_participation"};
    static std::string getStringForRightType(std::string_view rightType);
    static std::string getTextureIdForRightType(std::string_view rightType);

    static std::string getTranslatedLogEntryTitleByType(int sectionType);
    static Markup getStringForEventType(const AllianceLogEntry& entry);
};

}  // namespace korvadia
