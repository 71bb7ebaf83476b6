#include "models/player/PlayerRankingModel.h"

#include "models/player/PlayerModel.h"

namespace korvadia {

void PlayerRankingModel::update(Json ranking) {
    if (ranking["player_id"].integer() == _player->playerId) update(ranking["rank"].integer());
}

void PlayerRankingModel::update(int rank) {
    _playerRank = rank;
    _signals->dispatch(PlayerRankingSignalMap::PLAYER_RANK_UPDATED);
}

}  // namespace korvadia
