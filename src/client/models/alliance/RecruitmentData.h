#pragma once

#include <string>

#include "core/Json.h"

namespace korvadia {

// An alliance's invitation to a player, or a player's application to an alliance.
struct RecruitmentData : Counted {
    using List = std::vector<Ref<RecruitmentData>>;  // the latest first

    static Ref<RecruitmentData> parseInvitation(Json raw);
    static Ref<RecruitmentData> parseApplication(Json raw);
    static List parse(Json answer);
    static void add(List& list, Ref<RecruitmentData> entry);
    // an invitation and an application can have the same id
    static void remove(List& list, int id, bool isApplication);

    bool isSameAs(const RecruitmentData& other) const { return id == other.id && isApplication == other.isApplication; }

    int id = 0;
    bool isApplication = false;
    int updatedAtInSec = 0;
    int playerId = 0;
    std::string playerName;
    int allianceId = 0;
    std::string allianceName;
};

}  // namespace korvadia
