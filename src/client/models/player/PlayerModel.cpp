#include "models/player/PlayerModel.h"

namespace korvadia {

void PlayerModel::initialize(Json initialData) {
    const Json player = initialData["player"];
    id = player["id"].integer();
    playerGamePhase = player["player_game_phase"].integer();
    boughtGold = initialData["player_bought_gold"].integer();
}

}  // namespace korvadia
