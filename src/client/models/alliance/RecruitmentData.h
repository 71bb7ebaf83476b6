#pragma once

#include <string>

#include "core/Json.h"

namespace korvadia {

// An alliance has invited a player, or a player has applied to an alliance.
struct RecruitmentData : Counted {
    using List = std::vector<Ref<RecruitmentData>>;  // the latest first

    static Ref<RecruitmentData> parseInvitation(Json raw);
    static Ref<RecruitmentData> parseApplication(Json raw);
    static List parse(Json answer);
    static void add(List& list, Ref<RecruitmentData> entry);
    static void remove(List& list, int id, bool isApplication);  // one of each kind may have the same id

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
