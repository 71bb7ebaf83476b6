#pragma once

#include <functional>
#include <map>

#include "core/SignalMap.h"
#include "models/player/Ranking.h"
#include "server/sync/ReadingModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class AllianceModel;
class PlayerModel;
struct ListPage;

class PlayerRankingSignalMap : public ASignalMap {
public:
    static constexpr EventId<> PLAYER_RANK_UPDATED{"playerRankUpdated"};
    static constexpr EventId<const Ranking&, const ListPage&> ON_RANKING_DATA{
        "com.dravenholt.korvadia.signal.ON_PLAYER_RANKING_DATA"};
};

// Where the player stands among all of his world, and the pages of its rankings.
class PlayerRankingModel : public ReadingModel, public UpdatableModel {
public:
    static constexpr int PAGE_COUNT = 30;

    void initialize(Json initialData) override { update(initialData["rank"].integer()); }
    void update(Json ranking) override;  // of any player
    void update(int rank);
    void deleteModel(Json) override {}
    void reset() override;

    int get_playerRank() const { return _playerRank; }
    int get_seaId() const { return _seaId; }  // the player's own ocean

    // The page with this rank; -1: with the player's place, or his alliance's. What follows goes on from what was asked
    // for last.
    void open(const Ranking& ranking, int rank = -1);
    void readPage(int offset);
    // By a rank unless it is 0, else by a name. An ocean is one of the map's, or -1.
    void search(const std::string& name, int rank, int oceanId);
    std::function<void()> keepSource();  // what it gives has the pages come again from where they come now

    int deeplinkedRank = -1;  // at which the next list of all players or alliances opens; -1: at the player's own

private:
    ApiRequest pageRequest(int offset, int rank) const;
    void readPage(int offset, int rank);
    void ask(ApiRequest request, int soughtRank, const std::string& soughtName = {});
    void showPage(Json answer, int soughtRank, const std::string& soughtName);
    std::vector<Ref<RankVO>> readRows(Json answer, int offset) const;
    void readOwnRanks(Json answer);

    Inject<AllianceModel> _alliance;
    Inject<PlayerModel> _player;
    Inject<PlayerRankingSignalMap> _signals;

    int _playerRank = 0, _seaId = 0;
    std::map<std::string_view, int> _ownRanks;  // by their keys in the answers
    const Ranking* _ranking = nullptr;          // the list that is read
    const char* _pageCall = nullptr;
    int _oceanId = -1;
    bool _isAtOwnRank = false;  // the page that comes next
};

}  // namespace korvadia
