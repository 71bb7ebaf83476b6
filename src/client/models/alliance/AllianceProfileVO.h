#pragma once

#include "models/alliance/MemberVO.h"
#include "models/wonders/Wonder.h"
#include "stage/Texture.h"

namespace korvadia {

// On which terms an alliance takes a player.
struct AllianceBaseVO : Counted {
    int allianceId = 0;
    std::string allianceName;
    int allianceRank = 0;
    int allianceMemberCount = 0, memberLimit = 0;
    int requiredPointsToJoin = 0;
    std::string recruitmentState;    // of AllianceConstants
    std::string applicationMessage;  // what the alliance would like to be told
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

// An alliance with which another one has a pact.
struct PactInfoVO : Counted {
    static Ref<PactInfoVO> parse(Json raw);
    bool isSameAs(const PactInfoVO& other) const { return pactAllianceId == other.pactAllianceId; }

    int pactAllianceId = 0;
    std::string pactAllianceName;
};

// What everybody may know of an alliance.
struct AllianceProfileVO : AllianceBaseVO {
    AllianceProfileVO() = default;
    explicit AllianceProfileVO(Json answer);  // all defaults without "alliance"
    bool get_isFull() const { return std::ssize(members) >= memberLimit; }

    int alliancePoints = 0;
    std::string allianceProfileText;
    bool hasEmblem = false;
    Ref<Texture> emblemTexture;
    bool isPlayerAllianceMember = false;
    int playerPoints = 0;  // the viewer's
    bool showMessageButtons = false;
    std::vector<Ref<MemberVO>> members;
    std::vector<Ref<PactInfoVO>> pacts;
    std::vector<Ref<Wonder>> wonders;
};

// What a player sends to an alliance that he would like to join.
struct AllianceApplicationVO {
    int allianceId = 0;
    std::string message;
};

}  // namespace korvadia
