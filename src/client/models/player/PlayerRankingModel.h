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

// The player's own rank, and the pages of all rankings in his world.
class PlayerRankingModel : public ReadingModel, public UpdatableModel {
public:
    static constexpr int PAGE_COUNT = 30;

    void initialize(Json initialData) override { update(initialData["rank"].integer()); }
    void update(Json ranking) override;  // takes the record of any player, and ignores those of others
    void update(int rank);
    void deleteModel(Json) override {}
    void reset() override;

    int get_playerRank() const { return _playerRank; }
    int get_seaId() const { return _seaId; }  // the player's own ocean

    // Opens a ranking at the page with `rank`; -1: at the place of the player or his alliance. readPage() then reads
    // further pages of the list that was last requested.
    void open(const Ranking& ranking, int rank = -1);
    void readPage(int offset);
    // Searches by rank, or by name if `rank` is 0. `oceanId` is an ocean of the map, or -1 for all.
    void search(const std::string& name, int rank, int oceanId);
    std::function<void()> keepSource();  // returns a function that makes readPage() read the current list again

    int deeplinkedRank = -1;  // the rank at which the next list of players or alliances opens; -1: at the player's own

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
    // the ranks of the player and his alliance, by their keys in the answers
    std::map<std::string_view, int> _ownRanks;
    const Ranking* _ranking = nullptr;  // the current list
    const char* _pageCall = nullptr;
    int _oceanId = -1;
    bool _isAtOwnRank = false;  // whether the next page is requested for the player's own rank
};

}  // namespace korvadia
