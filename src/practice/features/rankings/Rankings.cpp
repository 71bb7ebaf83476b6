/*
 * Answers the ranking calls with pages of players, alliances or wonder builders. A call's type and
 * sea choose a Ranking, pageOf finds where the wanted page begins, and page turns the standings on
 * it into rows through a function that the caller hands over. The player and alliance lists then
 * pass through withOwnRanks, which adds the visitor's own places; the wonder list doesn't.
 */
#include "practice/Rankings.h"

#include <algorithm>

#include "core/Text.h"
#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/map/Map.h"

namespace korvadia::practice {

namespace {

constexpr std::int64_t pageLength = 30;
constexpr int noSea = 100;

int ownSea(const Visit& visit) { return visit.world.sea().island(whole(visit.town(), "island_id")).sea(); }

// A missing or unknown type falls back to points, which serves the calls that declare no type.
Merit meritOf(const Visit& visit) {
    const std::string type = text(visit.params, "type");
    return type == "att"   ? Merit::Attacks
           : type == "def" ? Merit::Defence
           : type == "all" ? Merit::Fights
                           : Merit::Points;
}

// The place of the player or alliance with this name, or else of the first whose name begins so; -1: none.
std::int64_t placeOfName(World& world, const char* table, const Ranking& ranking, std::string_view typed) {
    // Both sides are in lower case, so case doesn't matter, nor do spaces around the typed name.
    const std::string wanted = lowerCase(trimmed(typed));
    std::int64_t first = -1;
    // An empty name would be the beginning of every name, so the loop doesn't run and -1 stays.
    for (std::size_t place = 0; place < ranking.size() && !wanted.empty(); ++place) {
        const std::string name = lowerCase(text(world.get(table, ranking[place].id), "name"));
        // An exact name wins over an earlier beginning: with Alpha at place 0 and Al at place 4,
        // "al" gives 4 and "alp" gives 0.
        if (name == wanted) return std::int64_t(place);
        if (first < 0 && name.starts_with(wanted)) first = std::int64_t(place);
    }
    return first;
}

// Where the page begins that the call wants; after the end if nothing is found.
std::int64_t pageOf(const Visit& visit, const char* table, const Ranking& ranking) {
    std::int64_t place = std::max<std::int64_t>(0, whole(visit.params, "offset"));
    // Ranks count from 1 and places from 0. A rank above 0 overrides the offset, and a name in the
    // call overrides both, even if it isn't found.
    if (const std::int64_t rank = whole(visit.params, "rank"); rank > 0) place = rank - 1;
    for (const char* name : {"player_name", "alliance_name", "name"})
        if (visit.params.contains(name)) place = placeOfName(visit.world, table, ranking, text(visit.params, name));
    const auto all = std::int64_t(ranking.size());
    // Rounds down to the start of a page: place 47 gives 47 / 30 * 30 = 30. The test for -1 must
    // come first, since -1 / 30 * 30 is 0 and would show the first page.
    return place < 0 || place >= all ? all : place / pageLength * pageLength;
}

// row makes a record from a standing and its rank, which counts from 1. With 47 entries and first
// at 30 the loop covers places 30 to 46 and hands over ranks 31 to 47.
template <class Row>
Record page(const Visit& visit, const char* table, const Ranking& ranking, const Row& row) {
    const std::int64_t all = std::int64_t(ranking.size()), first = pageOf(visit, table, ranking);
    json::array rows;
    for (std::int64_t place = first; place < std::min(all, first + pageLength); ++place)
        rows.push_back(row(ranking[std::size_t(place)], place + 1));
    return {{"ranklist", rows}, {"elements_total", all}, {"offset", first}};
}

// The sea ranks belong to the sea of the visitor's town, not to the sea that the call names, and
// the fight ranks take no sea. sea_id says which sea was used.
json::value withOwnRanks(const Visit& visit, Record answer) {
    World& world = visit.world;
    const Id player = visit.playerId(), alliance = whole(visit.player, "alliance_id");
    const int sea = ownSea(visit);
    answer["sea_id"] = sea;
    answer["player_rank"] = rankOf(world, player);
    answer["alliance_rank"] = rankOfAlliance(world, alliance);
    answer["sea_player_rank"] = rankIn(playersByMerit(world, Merit::Points, sea), player);
    answer["sea_alliance_rank"] = rankIn(alliancesByMerit(world, Merit::Points, sea), alliance);
    for (const auto& [type, merit] :
         {std::pair{"att", Merit::Attacks}, {"def", Merit::Defence}, {"all", Merit::Fights}}) {
        answer[std::string("kill_player_rank_") + type] = rankIn(playersByMerit(world, merit), player);
        answer[std::string("kill_alliance_rank_") + type] = rankIn(alliancesByMerit(world, merit), alliance);
    }
    return answer;
}

// The ocean that the call names, or all.
int seaCalled(const Visit& visit) {
    // Clamping comes before the cast, so a huge number can't wrap around to another sea: 5000
    // becomes 100.
    return int(std::clamp<std::int64_t>(whole(visit.params, "sea_id"), allSeas, noSea));
}
int seaOrOwn(const Visit& visit) { return seaCalled(visit) == allSeas ? ownSea(visit) : seaCalled(visit); }

// The sea rule is a template argument, so each variant is a plain function that fits the table of
// calls.
template <int (*seaOf)(const Visit&)>
json::value players(const Visit& visit) {
    World& world = visit.world;
    const auto row = [&](const Standing& one, std::int64_t rank) {
        const Record& player = world.get("players", one.id);
        const Record* alliance = allianceOf(world, player);
        return Record{{"rank", rank},
                      {"id", one.id},
                      {"name", text(player, "name")},
                      {"alliance_id", alliance ? whole(*alliance, "id") : 0},
                      {"alliance_name", alliance ? text(*alliance, "name") : ""},
                      {"points", one.points},
                      {"villages", world.townsOf(one.id).size()}};
    };
    return withOwnRanks(visit, page(visit, "players", playersByMerit(world, meritOf(visit), seaOf(visit)), row));
}

template <int (*seaOf)(const Visit&)>
json::value alliances(const Visit& visit) {
    World& world = visit.world;
    // Towns and members come from rankings of their own, since the points of a standing follow the
    // type of the call.
    const auto row = [&](const Standing& one, std::int64_t rank) {
        return Record{{"rank", rank},
                      {"id", one.id},
                      {"name", text(world.get("alliances", one.id), "name")},
                      {"points", one.points},
                      {"villages", pointsIn(alliancesByMerit(world, Merit::Towns), one.id)},
                      {"player_count", pointsIn(alliancesByMerit(world, Merit::Members), one.id)}};
    };
    return withOwnRanks(visit, page(visit, "alliances", alliancesByMerit(world, meritOf(visit), seaOf(visit)), row));
}

json::value wonderBuilders(const Visit& visit) {
    World& world = visit.world;
    std::map<Id, std::int64_t> levels;
    std::map<Id, json::array> wonders;
    for (auto& [id, wonder] : world.table("wonders")) {
        // Records without a type don't count as wonders.
        if (!wonder.contains("wonder_type")) continue;
        const Id alliance = whole(wonder, "alliance_id");
        levels[alliance] += whole(wonder, "expansion_stage");
        wonders[alliance].push_back(Record{{"wonder_type", text(wonder, "wonder_type")},
                                           {"expansion_stage", whole(wonder, "expansion_stage")},
                                           {"sea_id", islandOfLandmark(world, wonder).sea()}});
    }
    Ranking ranking = alliancesByMerit(world);  // with equal wonders the points decide
    // The index gives 0 for an alliance without wonders, so it stays in the list.
    for (Standing& one : ranking) one.points = levels[one.id];
    // The sort must be stable to keep the former order among equals: A, B and C with levels 3, 5
    // and 3 become B, A, C.
    std::ranges::stable_sort(ranking, std::greater(), &Standing::points);
    return page(visit, "alliances", ranking, [&](const Standing& one, std::int64_t) {
        const Record& alliance = world.get("alliances", one.id);
        // one.points holds the levels by now, so the real points are looked up again.
        return Record{{"alliance",
                       {{"alliance_id", one.id},
                        {"name", text(alliance, "name")},
                        {"points", pointsIn(alliancesByMerit(world), one.id)}}},
                      {"wonders", wonders[one.id]}};
    });
}

std::string rankingAnswer(const std::string& columns) {
    return "ranklist[](rank:int, id:int, name:text, points:int, villages:int, " + columns +
           "), elements_total:int, offset:int, player_rank:int, alliance_rank:int, sea_player_rank:int, "
           "sea_alliance_rank:int, sea_id:int, kill_player_rank_att:int, kill_player_rank_def:int, "
           "kill_player_rank_all:int, kill_alliance_rank_att:int, kill_alliance_rank_def:int, "
           "kill_alliance_rank_all:int";
}
// The table of calls keeps pointers into these strings, so they must live as long as it and be
// defined above it.
const std::string playersAnswer = rankingAnswer("alliance_id:int, alliance_name:text"),
                  alliancesAnswer = rankingAnswer("player_count:int");

constexpr const char *place = "rank:int, offset:int, sea_id:int",
                     *kindAndPlace = "rank:int, offset:int, type:text=att|def|all, sea_id:int",
                     *kindAndName = "type:text=att|def|all, name:text, sea_id:int";

// Searches share the functions of the plain lists, as pageOf goes by the parameters that are
// present.
const Call<Visit> rankingCalls[] = {
    {"ApiRanking.getGlobalRank", place, playersAnswer.c_str(), players<seaCalled>},
    {"ApiRanking.getSeaPlayerRank", place, playersAnswer.c_str(), players<seaOrOwn>},
    {"ApiRanking.getKillPlayerRank", kindAndPlace, playersAnswer.c_str(), players<seaCalled>},
    {"ApiRanking.getSearchPlayerRank", "player_name:text, sea_id:int, offset:int, rank:int", playersAnswer.c_str(),
     players<seaCalled>},
    {"ApiRanking.getSearchSeaPlayerRank", "player_name:text, sea_id:int", playersAnswer.c_str(), players<seaCalled>},
    {"ApiRanking.getSearchKillPlayerRank", kindAndName, playersAnswer.c_str(), players<seaCalled>},

    {"ApiRanking.getAllianceRank", place, alliancesAnswer.c_str(), alliances<seaCalled>},
    {"ApiRanking.getSeaAllianceRank", "rank:int, offset:int, sea_id:int, use_between_in_query?:bool",
     alliancesAnswer.c_str(), alliances<seaOrOwn>},
    {"ApiRanking.getKillAllianceRank", kindAndPlace, alliancesAnswer.c_str(), alliances<seaCalled>},
    {"ApiRanking.getSearchAllianceRank", "alliance_name:text, sea_id:int", alliancesAnswer.c_str(),
     alliances<seaCalled>},
    {"ApiRanking.getSeaSearchAllianceRank", "alliance_name:text, sea_id:int", alliancesAnswer.c_str(),
     alliances<seaOrOwn>},
    {"ApiRanking.getSearchKillAllianceRank", kindAndName, alliancesAnswer.c_str(), alliances<seaCalled>},

    {"ApiRanking.getWonderAllianceRank", place,
     "ranklist[](alliance(alliance_id:int, name:text, points:int), wonders[](wonder_type:text, expansion_stage:int, "
     "sea_id:int)), elements_total:int, offset:int",
     wonderBuilders},
};

}  // namespace

extern const Feature rankingsFeature{.calls = rankingCalls};

}  // namespace korvadia::practice
