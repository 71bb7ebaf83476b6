#pragma once

#include "models/alliance/MemberVO.h"
#include "models/wonders/Wonder.h"
#include "stage/Texture.h"

namespace korvadia {

// An alliance, and the terms on which it takes new members.
struct AllianceBaseVO : Counted {
    int allianceId = 0;
    std::string allianceName;
    int allianceRank = 0;
    int allianceMemberCount = 0, memberLimit = 0;
    int requiredPointsToJoin = 0;
    std::string recruitmentState;    // a RECRUITMENT_STATE_… of AllianceConstants
    std::string applicationMessage;  // what the alliance wants to know from applicants
};

// An alliance that the server proposes to the player.
struct AllianceFinderVO : Counted {
    static Ref<AllianceFinderVO> parse(Json raw, int playerPoints);
    bool isSameAs(const AllianceFinderVO& other) const {
        return allianceBaseVo->allianceId == other.allianceBaseVo->allianceId;
    }

    Ref<AllianceBaseVO> allianceBaseVo = make<AllianceBaseVO>();
    bool isEligibleForThisAlliance = false;
};

// An alliance that has a pact with the alliance of the profile.
struct PactInfoVO : Counted {
    static Ref<PactInfoVO> parse(Json raw);
    bool isSameAs(const PactInfoVO& other) const { return pactAllianceId == other.pactAllianceId; }

    int pactAllianceId = 0;
    std::string pactAllianceName;
};

// The public profile of an alliance.
struct AllianceProfileVO : AllianceBaseVO {
    AllianceProfileVO() = default;
    explicit AllianceProfileVO(Json answer);  // keeps all defaults if the answer has no "alliance"
    bool get_isFull() const { return std::ssize(members) >= memberLimit; }

    int alliancePoints = 0;
    std::string allianceProfileText;
    bool hasEmblem = false;
    Ref<Texture> emblemTexture;
    bool isPlayerAllianceMember = false;
    int playerPoints = 0;  // of the player who views the profile
    bool showMessageButtons = false;
    std::vector<Ref<MemberVO>> members;
    std::vector<Ref<PactInfoVO>> pacts;
    std::vector<Ref<Wonder>> wonders;
};

// A player's application to an alliance.
struct AllianceApplicationVO {
    int allianceId = 0;
    std::string message;
};

}  // namespace korvadia
