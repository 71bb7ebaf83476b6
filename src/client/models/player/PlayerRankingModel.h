#pragma once

#include "core/SignalMap.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class PlayerModel;

class PlayerRankingSignalMap : public ASignalMap {
public:
    static constexpr EventId<> PLAYER_RANK_UPDATED{"playerRankUpdated"};
};

// Where the player stands among all players of his world.
class PlayerRankingModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override { update(initialData["rank"].integer()); }
    void update(Json ranking) override;  // of any player
    void update(int rank);
    void deleteModel(Json) override {}
    void reset() override {
        _playerRank = 0;
        deeplinkedRank = -1;
    }

    int get_playerRank() const { return _playerRank; }

    int deeplinkedRank = -1;  // at which the next list opens; -1: at the player's own

private:
    Inject<PlayerModel> _player;
    Inject<PlayerRankingSignalMap> _signals;
    int _playerRank = 0;
};

}  // namespace korvadia
