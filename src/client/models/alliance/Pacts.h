#pragma once

#include <string>

#include "core/Json.h"

namespace korvadia {

// A pact between two alliances: `allianceId` has invited `inviteeId`.
struct Pact : Counted {
    static Ref<Pact> parse(Json raw);

    // These name the other alliance of the pact.
    int partnerIdOf(int allianceId) const { return allianceId == this->allianceId ? inviteeId : this->allianceId; }
    const std::string& partnerNameOf(int allianceId) const {
        return allianceId == this->allianceId ? inviteeName : allianceName;
    }

    int id = 0;
    int inviteeId = 0, allianceId = 0;
    std::string inviteeName, allianceName;
    int creationDate = 0;
};

// An invitation to a pact that nobody has answered yet.
struct PendingPact : Counted {
    static Ref<PendingPact> parse(Json raw);

    int id = 0;
    int inviteeId = 0, inviterId = 0;
    std::string inviteeName, inviterName;
    int creationDate = 0;
};

struct PactEnemy : Counted {
    static Ref<PactEnemy> parse(Json raw);

    int id = 0;  // the id of the enmity, not of the alliance
    int enemyId = 0;
    std::string enemyName;
    int isMarkedAsEnemySinceTimeInSec = 0;
};

// The diplomacy of the player's alliance.
struct PactsCollection {
    PactsCollection() = default;
    PactsCollection(Json answer, int ownAllianceId);

    std::vector<Ref<Pact>> existingPacts;
    std::vector<Ref<PactEnemy>> enemyList;
    std::vector<Ref<PendingPact>> inviteeList;  // invitations that were sent
    std::vector<Ref<PendingPact>> requestList;  // invitations that were received
};

}  // namespace korvadia
