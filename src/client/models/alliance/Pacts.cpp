/*
 * Turns the server's answer about an alliance's diplomacy into shared records. PactsCollection's
 * constructor builds the pacts and the enemies straight from their lists, then splits the open
 * invitations into sent and received ones by the player's own alliance.
 */
#include "models/alliance/Pacts.h"

namespace korvadia {

Ref<Pact> Pact::parse(Json raw) {
    auto pact = make<Pact>();
    pact->id = raw["id"].integer();
    pact->inviteeId = raw["invitee_id"].integer();
    pact->inviteeName = raw["invitee_name"].text();
    pact->allianceId = raw["alliance_id"].integer();
    pact->allianceName = raw["alliance_name"].text();
    pact->creationDate = raw["creation_date"].integer();
    return pact;
}

Ref<PendingPact> PendingPact::parse(Json raw) {
    auto pact = make<PendingPact>();
    pact->id = raw["id"].integer();
    pact->inviteeId = raw["invitee_id"].integer();
    pact->inviteeName = raw["invitee_name"].text();
    pact->inviterId = raw["inviter_id"].integer();
    pact->inviterName = raw["inviter_name"].text();
    pact->creationDate = raw["creation_date"].integer();
    return pact;
}

Ref<PactEnemy> PactEnemy::parse(Json raw) {
    auto enemy = make<PactEnemy>();
    enemy->id = raw["id"].integer();
    enemy->enemyId = raw["enemy_id"].integer();
    enemy->enemyName = raw["enemy_name"].text();
    enemy->isMarkedAsEnemySinceTimeInSec = raw["since"].integer();
    return enemy;
}

PactsCollection::PactsCollection(Json answer, int ownAllianceId)
    : existingPacts(answer["pacts"].listOf<Pact>()), enemyList(answer["enemies"].listOf<PactEnemy>()) {
    // With ownAllianceId 7, an invitation from 3 to 7 goes to requestList, and one from 7 to 3 to
    // inviteeList. Only the invitee is compared, so whatever isn't addressed to the own alliance
    // counts as sent.
    for (const auto& pact : answer["invitations"].listOf<PendingPact>())
        (pact->inviteeId == ownAllianceId ? requestList : inviteeList).push_back(pact);
}

}  // namespace korvadia
