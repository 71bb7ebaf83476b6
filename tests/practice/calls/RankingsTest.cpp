/*
 * Edits and reads the player's profile, then asks for the rankings, first as whole lists and then
 * by search. Calls with the same parameters share a loop.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfProfilesAndRankings) {
    ask("ApiPlayer.getPlayerProfile", {{"player_id", me}});
    ask("ApiPlayerProfile.edit", {{"profile_text", "I sail."}});
    // Reads the text back, which proves that the edit was stored and not just answered.
    EXPECT_EQ(ask("ApiPlayerProfile.getExtendedData")["profile_text"].text(), "I sail.");
    ask("ApiTownReservation.getReservedTownIds", {{"player_id", me}});

    const Record first{{"offset", 0}, {"rank", 1}, {"sea_id", -1}};
    // The call's name goes into the message, since a failure at this line could belong to any of
    // the five.
    for (const char* call :
         {"getGlobalRank", "getSeaPlayerRank", "getAllianceRank", "getSeaAllianceRank", "getWonderAllianceRank"})
        EXPECT_FALSE(ask(std::string("ApiRanking.") + call, first)["ranklist"].items().empty()) << call;
    // These two also need a type, and their lists may be empty here.
    for (const char* call : {"getKillPlayerRank", "getKillAllianceRank"})
        ask(std::string("ApiRanking.") + call, {{"offset", 0}, {"rank", 1}, {"sea_id", -1}, {"type", "att"}});

    // Of the four searches only this one sends an offset and a rank.
    ask("ApiRanking.getSearchPlayerRank", {{"player_name", "a"}, {"sea_id", -1}, {"offset", 0}, {"rank", 1}});
    ask("ApiRanking.getSearchSeaPlayerRank", {{"player_name", "a"}, {"sea_id", 55}});
    ask("ApiRanking.getSearchAllianceRank", {{"alliance_name", "a"}, {"sea_id", -1}});
    ask("ApiRanking.getSeaSearchAllianceRank", {{"alliance_name", "a"}, {"sea_id", 55}});
    // Here the text is called "name" for players and alliances alike.
    for (const char* call : {"getSearchKillPlayerRank", "getSearchKillAllianceRank"})
        ask(std::string("ApiRanking.") + call, {{"name", "a"}, {"sea_id", -1}, {"type", "def"}});
}

}  // namespace
}  // namespace korvadia::practice
