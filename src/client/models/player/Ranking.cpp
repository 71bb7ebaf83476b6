/*
 * Describes the game's rankings in one constant table and turns rows of the server's answers into
 * RankVO objects. The kind of a ranking decides under which keys the constructor looks for player
 * and alliance, as the rows differ in form. Wonders in a row are collected with their names, and
 * get_highestWonder() picks from that list.
 */
#include "models/player/Ranking.h"

#include <algorithm>

#include "core/Number.h"
#include "core/Text.h"
#include "foundation/texts/Underscore.h"
#include "models/world/DataWonders.h"

namespace korvadia {

namespace {

constexpr const char *PLAYER = "player_name", *ALLIANCE = "alliance_name", *FIGHTER = "name";
constexpr const char *KILLERS = "getKillPlayerRank", *SEARCH_KILLERS = "getSearchKillPlayerRank";
constexpr const char *KILLING = "getKillAllianceRank", *SEARCH_KILLING = "getSearchKillAllianceRank";
using enum Ranking::Kind;

// Rankings of fighters share their requests and differ in the rank's key and in "att", "def" or
// "all". Only the two ocean rankings end in true, with nullptr in the place of that word. The
// wonders' entry stops after its first request, and the rest keeps its defaults.
constexpr Ranking RANKINGS[] = {
    {"PlayerRankingScreen", _id("Players"), PLAYERS, "getGlobalRank", "getSearchPlayerRank", PLAYER, "player_rank"},
    {"PlayersOceanScreen", _id("Players: ocean"), PLAYERS, "getSeaPlayerRank", "getSearchSeaPlayerRank", PLAYER,
     "sea_player_rank", nullptr, true},
    {"AttackersRankingScreen", _id("Attackers"), FIGHTERS, KILLERS, SEARCH_KILLERS, FIGHTER, "kill_player_rank_att",
     "att"},
    {"DefendersRankingScreen", _id("Defenders"), FIGHTERS, KILLERS, SEARCH_KILLERS, FIGHTER, "kill_player_rank_def",
     "def"},
    {"FightersRankingScreen", _id("Fighters"), FIGHTERS, KILLERS, SEARCH_KILLERS, FIGHTER, "kill_player_rank_all",
     "all"},
    {"AlliancesRankingScreen", _id("Alliances"), ALLIANCES, "getAllianceRank", "getSearchAllianceRank", ALLIANCE,
     "alliance_rank"},
    {"OceanAlliancesRankingScreen", _id("Alliances: ocean"), ALLIANCES, "getSeaAllianceRank",
     "getSeaSearchAllianceRank", ALLIANCE, "sea_alliance_rank", nullptr, true},
    {"AllianceAttackersRankingScreen", _id("Alliances: attack"), ALLIANCE_FIGHTERS, KILLING, SEARCH_KILLING, FIGHTER,
     "kill_alliance_rank_att", "att"},
    {"AllianceDefendersRankingScreen", _id("Alliances: defense"), ALLIANCE_FIGHTERS, KILLING, SEARCH_KILLING, FIGHTER,
     "kill_alliance_rank_def", "def"},
    {"AllianceFightersRankingScreen", _id("Alliances: fights"), ALLIANCE_FIGHTERS, KILLING, SEARCH_KILLING, FIGHTER,
     "kill_alliance_rank_all", "all"},
    {"WorldWondersRankingScreen", _id("World Wonders"), WONDERS, "getWonderAllianceRank"}};

// A wonder that DataWonders doesn't know is shown by its id.
std::string wonderName(const std::string& id) {
    const auto wonder = DataWonders::getById(id);
    return wonder ? wonder->name : id;
}

}  // namespace

// The table is static, so the span stays valid as long as the program runs.
std::span<const Ranking> Ranking::all() { return RANKINGS; }

RankVO::RankVO(Json row, Ranking::Kind kind, int place) : rank(row["rank"].integer(place)) {
    const bool isPlayer = kind == PLAYERS || kind == FIGHTERS;
    // Rows of wonders hold the alliance in an object of its own; in the others its data is in the
    // row itself.
    const Json alliance = kind == WONDERS ? row["alliance"] : row;
    if (isPlayer) playerId = row["id"].integer(), playerName = inOneLine(row["name"].text());
    // Rows of players have "alliance_id" and "alliance_name", rows of alliances "id" and "name",
    // and the nested object of wonders "alliance_id" and "name". This is why the two conditions
    // differ.
    allianceId = alliance[isPlayer || kind == WONDERS ? "alliance_id" : "id"].integer();
    allianceName = inOneLine(alliance[isPlayer ? "alliance_name" : "name"].text());
    points = alliance["points"].integer();
    villages = row["villages"].integer();
    // Without villages there is nothing to divide by, and the average keeps its default.
    if (villages != 0) averagePoints = divideUp(points, villages);
    if (const int members = row["player_count"].integer()) playerCount = members;
    for (const Json wonder : row["wonders"].items())
        worldWonderList.push_back({wonderName(wonder["wonder_type"].text()), wonder["sea_id"].integer(),
                                   wonder["expansion_stage"].integer()});
}

// Of equal levels the first wins: 4, 7, 7 gives the second wonder. An empty list gives null. The
// pointer leads into this object's list, so it must not outlive the object or a change of the
// list.
const WorldWonderVO* RankVO::get_highestWonder() const {
    const auto highest = std::ranges::max_element(worldWonderList, {}, &WorldWonderVO::level);
    return highest == worldWonderList.end() ? nullptr : &*highest;
}

}  // namespace korvadia
