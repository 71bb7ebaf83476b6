#pragma once

#include <span>

#include "ui/lists/ListItems.h"

namespace korvadia {

// One of the lists that tell where everybody stands.
struct Ranking {
    enum Kind { PLAYERS, FIGHTERS, ALLIANCES, ALLIANCE_FIGHTERS, WONDERS };

    static std::span<const Ranking> all();  // in the order of their tabs
    bool get_isOfPlayers() const { return kind == PLAYERS || kind == FIGHTERS; }

    std::string_view screenId;
    std::string_view title;
    Kind kind;
    const char* pageCall;
    const char* searchCall = nullptr;  // by name; none: it is searched by rank alone
    const char* nameKey = nullptr;     // of that call
    const char* ownRankKey = nullptr;  // of every answer; none: it opens at its top
    const char* fights = nullptr;      // whose points count
    bool isOfOcean = false;
};

struct WorldWonderVO {
    std::string worldWonderName;
    int oceanId = 0;
    int level = 0;
};

// A player or an alliance in a ranking.
struct RankVO : AbstractItemRendererVO {
    RankVO(Json row, Ranking::Kind kind, int place);

    bool isSameAs(const RankVO& other) const {
        return playerId == other.playerId && (playerId != 0 || allianceId == other.allianceId);
    }
    const std::string& get_name() const { return playerId != 0 ? playerName : allianceName; }
    const WorldWonderVO* get_highestWonder() const;  // none: it has none

    int rank;
    int playerId = 0;  // 0: it is an alliance
    std::string playerName;
    int allianceId = -1;
    std::string allianceName;
    int points = -1;
    int villages = 0;
    int averagePoints = -1;  // of a town, rounded up
    int playerCount = -1;
    std::vector<WorldWonderVO> worldWonderList;
};

}  // namespace korvadia
