#include "models/player/PlayerRankingModel.h"

#include "core/Text.h"
#include "models/alliance/AllianceModel.h"
#include "models/player/PlayerModel.h"
#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

namespace {

// Who was searched: by his rank, by his name, or else by how it begins.
Ref<RankVO> findSought(const std::vector<Ref<RankVO>>& rows, int rank, const std::string& name) {
    Ref<RankVO> beginsSo;
    const std::string sought = lowerCase(name);
    for (const auto& row : rows) {
        if (rank > 0 && row->rank == rank) return row;
        if (sought.empty()) continue;
        const std::string found = lowerCase(row->get_name());
        if (found == sought) return row;
        if (!beginsSo && found.starts_with(sought)) beginsSo = row;
    }
    return beginsSo;
}

}  // namespace

void PlayerRankingModel::update(Json ranking) {
    if (ranking["player_id"].integer() == _player->playerId) update(ranking["rank"].integer());
}

void PlayerRankingModel::update(int rank) {
    _ownRanks[Ranking::all().front().ownRankKey] = _playerRank = rank;
    _signals->dispatch(PlayerRankingSignalMap::PLAYER_RANK_UPDATED);
}

void PlayerRankingModel::reset() {
    ReadingModel::reset();
    _playerRank = _seaId = 0;
    _ownRanks.clear();
    deeplinkedRank = -1;
}

void PlayerRankingModel::open(const Ranking& ranking) {
    _ranking = &ranking;
    _pageCall = ranking.pageCall;
    _oceanId = -1;
    const bool isOfAll = (ranking.kind == Ranking::PLAYERS || ranking.kind == Ranking::ALLIANCES) && !ranking.isOfOcean;
    int rank = 0;
    if (isOfAll && deeplinkedRank != -1)
        rank = std::exchange(deeplinkedRank, -1);
    else if (ranking.ownRankKey)
        rank = _ownRanks[ranking.ownRankKey];
    readPage(0, rank);
}

void PlayerRankingModel::readPage(int offset) { readPage(offset, 0); }

void PlayerRankingModel::readPage(int offset, int rank) {
    ApiRequest request("ApiRanking", _pageCall);
    request.with("offset", offset).with("rank", rank).with("sea_id", _oceanId);
    if (_ranking->isOfOcean && _ranking->kind == Ranking::ALLIANCES) request.with("use_between_in_query", false);
    ask(std::move(request), rank);
}

void PlayerRankingModel::search(const std::string& name, int rank, int oceanId) {
    _oceanId = oceanId;
    _pageCall = _ranking->pageCall;
    if (rank == 0 && _ranking->searchCall) {
        ApiRequest request("ApiRanking", _ranking->searchCall);
        request.with(_ranking->nameKey, name).with("sea_id", oceanId);
        if (_ranking->kind == Ranking::PLAYERS && !_ranking->isOfOcean) request.with("offset", 0).with("rank", 1);
        return ask(std::move(request), 0, name);
    }
    const bool isInNoOcean = _ranking->isOfOcean && oceanId == -1;
    if (isInNoOcean && _ranking->get_isOfPlayers()) _pageCall = Ranking::all().front().pageCall;
    readPage(0, rank);
}

void PlayerRankingModel::ask(ApiRequest request, int soughtRank, const std::string& soughtName) {
    if (_ranking->fights) request.with("type", _ranking->fights);
    ReadingModel::ask(std::move(request),
                      {this, [=, this](Json answer) {
                           const int offset = answer["offset"].integer();
                           std::vector<Ref<RankVO>> rows;
                           for (const Json row : answer["ranklist"].items()) {
                               const auto& entry = rows.emplace_back(make<RankVO>(
                                   row, _ranking->kind, boundedInt(double(offset) + double(rows.size()) + 1)));
                               if (_ranking->kind != Ranking::WONDERS)
                                   entry->selected = entry->playerId != 0
                                                         ? entry->playerId == _player->playerId
                                                         : entry->allianceId == _alliance->get_allianceId();
                           }
                           if (!rows.empty() && _ranking->ownRankKey) readOwnRanks(answer);
                           ListPage page(rows, offset, answer["elements_total"].integer());
                           page.sought = findSought(rows, soughtRank, soughtName);
                           _signals->dispatch(PlayerRankingSignalMap::ON_RANKING_DATA, *_ranking, page);
                       }});
}

void PlayerRankingModel::readOwnRanks(Json answer) {
    for (const Ranking& ranking : Ranking::all())
        if (ranking.ownRankKey) _ownRanks[ranking.ownRankKey] = answer[ranking.ownRankKey].integer();
    _seaId = answer["sea_id"].integer();
    update(answer["player_rank"].integer());
}

}  // namespace korvadia
