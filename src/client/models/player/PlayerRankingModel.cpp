/*
 * Requests pages of the rankings and turns the answers into rows for the lists. open(), search()
 * and readPage() go through ask() to showPage(), which reads the rows and the own ranks, asks once
 * more if the own rank was outdated, and dispatches the page. The ranking, page call and ocean are
 * kept between requests, so readPage() goes on in the same list. `_ranking` is null at first, so
 * open() must come before reading or searching.
 */
#include "models/player/PlayerRankingModel.h"

#include <algorithm>

#include "core/Text.h"
#include "models/alliance/AllianceModel.h"
#include "models/player/PlayerModel.h"
#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

namespace {

// Finds the row that was searched for: by rank, by name, or else the first whose name begins like that.
Ref<RankVO> findSought(const std::vector<Ref<RankVO>>& rows, int rank, const std::string& name) {
    // A name that merely begins like the sought one is kept in reserve, as an exact match may
    // follow: for "ann" and the rows "Annika" and "Ann", the second is returned.
    Ref<RankVO> beginsSo;
    const std::string sought = lowerCase(name);
    for (const auto& row : rows) {
        if (rank > 0 && row->rank == rank) return row;
        // Every name starts with an empty text, so without this a search by rank alone would
        // return the first row.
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
    // The first ranking's entry is kept equal to `_playerRank`, so opening that ranking asks for
    // the latest known rank.
    _ownRanks[Ranking::all().front().ownRankKey] = _playerRank = rank;
    _signals->dispatch(PlayerRankingSignalMap::PLAYER_RANK_UPDATED);
}

void PlayerRankingModel::reset() {
    ReadingModel::reset();
    _playerRank = _seaId = 0;
    _ownRanks.clear();
    deeplinkedRank = -1;
}

void PlayerRankingModel::open(const Ranking& ranking, int rank) {
    // Only the address is kept, so the ranking must outlive its use here.
    _ranking = &ranking;
    _pageCall = ranking.pageCall;
    _oceanId = -1;
    _isAtOwnRank = rank == -1 && ranking.ownRankKey;
    // An own rank not known yet is requested as 0, and showPage() corrects it from the answer. A
    // rank of -1 in a ranking without an own rank becomes 0 as well.
    readPage(0, _isAtOwnRank ? _ownRanks[ranking.ownRankKey] : std::max(0, rank));
}

std::function<void()> PlayerRankingModel::keepSource() {
    // The list is captured by value, so later calls of open() or search() don't change what is
    // restored. The function uses this model and must not outlive it.
    return [this, ranking = _ranking, pageCall = _pageCall, oceanId = _oceanId] {
        _ranking = ranking;
        _pageCall = pageCall;
        _oceanId = oceanId;
        _isAtOwnRank = false;
    };
}

void PlayerRankingModel::readPage(int offset) { readPage(offset, 0); }

ApiRequest PlayerRankingModel::pageRequest(int offset, int rank) const {
    return ApiRequest("ApiRanking", _pageCall).with("offset", offset).with("rank", rank).with("sea_id", _oceanId);
}

void PlayerRankingModel::readPage(int offset, int rank) {
    auto request = pageRequest(offset, rank);
    if (_ranking->isOfOcean && _ranking->kind == Ranking::ALLIANCES) request.with("use_between_in_query", false);
    ask(std::move(request), rank);
}

void PlayerRankingModel::search(const std::string& name, int rank, int oceanId) {
    const bool isInNoOcean = _ranking->isOfOcean && oceanId == -1;
    _oceanId = oceanId;
    // A player ranking of one ocean, searched without an ocean, uses the page call of the first
    // ranking instead. It is stored, so further pages come from the same list as the result.
    _pageCall = isInNoOcean && _ranking->get_isOfPlayers() ? Ranking::all().front().pageCall : _ranking->pageCall;
    _isAtOwnRank = false;
    if (rank == 0 && _ranking->searchCall) {
        ApiRequest request("ApiRanking", _ranking->searchCall);
        request.with(_ranking->nameKey, name).with("sea_id", oceanId);
        if (_ranking->kind == Ranking::PLAYERS && !_ranking->isOfOcean) request.with("offset", 0).with("rank", 1);
        return ask(std::move(request), 0, name);
    }
    ask(pageRequest(0, rank), rank);
}

void PlayerRankingModel::ask(ApiRequest request, int soughtRank, const std::string& soughtName) {
    if (_ranking->fights) request.with("type", _ranking->fights);
    ReadingModel::ask(std::move(request), {this, [=, this](Json answer) { showPage(answer, soughtRank, soughtName); }});
}

void PlayerRankingModel::showPage(Json answer, int soughtRank, const std::string& soughtName) {
    const int offset = answer["offset"].integer();
    const auto rows = readRows(answer, offset);
    // The flag holds for one answer. As it is cleared here, a repeated request counts as an
    // ordinary one, which rules out an endless loop and lets findSought() find the row by its
    // rank.
    const bool isAtOwnRank = std::exchange(_isAtOwnRank, false);
    // An empty page that wasn't requested for the own rank leaves the known ranks as they are.
    if (_ranking->ownRankKey && (isAtOwnRank || !rows.empty())) readOwnRanks(answer);
    if (isAtOwnRank && std::ranges::none_of(rows, [](auto& row) { return row->selected; })) {
        // the known rank was outdated, for instance because another town is active in another ocean
        const int rank = _ownRanks[_ranking->ownRankKey];
        // If rank 40 was requested and the answer gives 55, the page with 55 is requested. If it
        // gives 40 again, the page is shown without a selected row.
        if (rank != soughtRank) return readPage(0, rank);
    }
    ListPage page(rows, offset, answer["elements_total"].integer());
    if (!isAtOwnRank) page.sought = findSought(rows, soughtRank, soughtName);
    _signals->dispatch(PlayerRankingSignalMap::ON_RANKING_DATA, *_ranking, page);
}

std::vector<Ref<RankVO>> PlayerRankingModel::readRows(Json answer, int offset) const {
    std::vector<Ref<RankVO>> rows;
    for (const Json row : answer["ranklist"].items()) {
        // The place counts on from the page's offset: with offset 30 the first row gets 31. The
        // sum is made in doubles, as an int could overflow with a huge offset.
        const int place = boundedInt(double(offset) + double(rows.size()) + 1);
        const auto& entry = rows.emplace_back(make<RankVO>(row, _ranking->kind, place));
        // A row with a player is compared by player, any other by alliance. Rows of wonders are
        // not marked here.
        if (_ranking->kind != Ranking::WONDERS)
            entry->selected = entry->playerId != 0 ? entry->playerId == _player->playerId
                                                   : entry->allianceId == _alliance->get_allianceId();
    }
    return rows;
}

void PlayerRankingModel::readOwnRanks(Json answer) {
    for (const Ranking& ranking : Ranking::all())
        if (ranking.ownRankKey) _ownRanks[ranking.ownRankKey] = answer[ranking.ownRankKey].integer();
    _seaId = answer["sea_id"].integer();
    // Comes last because it dispatches the signal: by then the ocean and the other ranks are up to
    // date for listeners.
    update(answer["player_rank"].integer());
}

}  // namespace korvadia
