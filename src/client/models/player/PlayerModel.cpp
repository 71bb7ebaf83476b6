/*
 * Fills the player's ids and flags from server records: initialize() takes the outer record and
 * hands its player part to update(), and reset() runs both on an empty record.
 */
#include "models/player/PlayerModel.h"

namespace korvadia {

void PlayerModel::initialize(Json initialData) {
    const Json player = initialData["player"];
    playerId = player["id"].integer();
    playerGamePhase = player["player_game_phase"].integer();
    hasSuccessfullyPurchasedGold = initialData["player_bought_gold"].flag();
    update(player);
}

void PlayerModel::update(Json player) {
    dominationArtifactUnlocked = player["domination_artifact_unlocked"].flag();
    olympusArtifactUnlocked = player["olympus_artifact_unlocked"].flag();
}

void PlayerModel::reset() {
    initialize({});
    // Must follow initialize(), which overwrites both fields.
    playerId = playerGamePhase = -1;
    set_playerCredentials(nullptr);
}

}  // namespace korvadia
