#pragma once

#include <span>

#include "ui/lists/ListItems.h"

namespace korvadia {

// One of the ranking lists.
struct Ranking {
    enum Kind { PLAYERS, FIGHTERS, ALLIANCES, ALLIANCE_FIGHTERS, WONDERS };

    static std::span<const Ranking> all();  // in the order of their tabs
    bool get_isOfPlayers() const { return kind == PLAYERS || kind == FIGHTERS; }

    std::string_view screenId;
    std::string_view title;
    Kind kind;
    const char* pageCall;
    const char* searchCall = nullptr;  // the call that searches by name; null: the list can only be searched by rank
    const char* nameKey = nullptr;     // the parameter for the name in that call
    // the key of the player's rank, or of his alliance's, in the answers; null: the list opens at its top
    const char* ownRankKey = nullptr;
    const char* fights = nullptr;  // which fights give points for this list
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
    const WorldWonderVO* get_highestWonder() const;  // null if the alliance has no wonder

    int rank;
    int playerId = 0;  // 0 if the row is an alliance
    std::string playerName;
    int allianceId = -1;
    std::string allianceName;
    int points = -1;
    int villages = 0;
    int averagePoints = -1;  // the average points of a town, rounded up
    int playerCount = -1;
    std::vector<WorldWonderVO> worldWonderList;
};

}  // namespace korvadia
