/*
 * Tests ask a practice server for its rankings and compare the rows with points worked out by
 * hand. The fixture loads one world of 63 players and three alliances, and only then lets Nestor,
 * player 801, enter it. The ranking tests send requests through ask(), which fills in default
 * parameters, and several shorten the answer with first(); edit() or a visit to the world changes
 * records between requests. Two further tests use the same world for profile texts and town
 * reservations. A complaint left by the servers fails the test at its end.
 */
#include "practice/Practice.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

class Rankings : public Practice {
protected:
    // Nestor and Hektor have equal points, and Kirke lives in another ocean. Each of sixty others has a point less than
    // the one before.
    Rankings() {
        // Hektor and Kirke share alliance 2, so it has points in both oceans: his 200 + 100 and
        // her 900 make 1200. The settlers added below have no alliance.
        Record players{{"801", {{"name", "Nestor"}, {"alliance_id", 1}}},
                       {"802", {{"name", "Hektor"}, {"alliance_id", 2}}},
                       {"803", {{"name", "Kirke"}, {"alliance_id", 2}}}};
        Record towns{{"811", {{"player_id", 801}, {"points", 300}, {"name", "Pylos"}, {"island_id", 1}}},
                     {"812", {{"player_id", 802}, {"points", 200}, {"name", "Troy"}, {"island_id", 1}}},
                     {"813", {{"player_id", 802}, {"points", 100}, {"name", "Ida"}, {"island_id", 1}}},
                     {"814", {{"player_id", 803}, {"points", 900}, {"name", "Aiaia"}, {"island_id", elsewhere().id}}}};
        // Collects the islands in the ocean of the first island, where Nestor and Hektor are
        // expected to be ranked too.
        std::vector<Id> near;
        for (const Island& island : sea.islands())
            if (island.sea() == sea.islands().front().sea()) near.push_back(island.id);
        // Settler 0 has 100 points and settler 59 has 41, so they take ranks 4 to 63. Eight towns
        // fill places 0 to 7 of an island: settlers 0 to 7 go to near[1], and 56 to 59 to near[8].
        // The ocean must therefore have at least nine islands, with near[0] left to the named
        // towns.
        for (int i = 0; i < 60; ++i) {
            players[std::to_string(821 + i)] = {{"name", "Settler " + std::to_string(i)}};
            towns[std::to_string(901 + i)] = {
                {"player_id", 821 + i}, {"points", 100 - i}, {"island_id", near[1 + i / 8]}, {"place", i % 8}};
        }
        // No player belongs to alliance 3, which lets the tests see how an alliance without points
        // is ranked.
        const Record alliances{{"1", {{"name", "Delphi"}}}, {"2", {{"name", "Samos"}}}, {"3", {{"name", "Nobody"}}}};
        servers.load(json::serialize(
            Record{{"worlds", {{"de1", {{"players", players}, {"towns", towns}, {"alliances", alliances}}}}}}));
        nestor.enterAs(801);
    }
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // Finds the first island outside the ocean of the first one, so the archipelago must span at
    // least two oceans.
    const Island& elsewhere() const {
        const auto& islands = sea.islands();
        return *std::ranges::find_if(islands, [&](const Island& one) { return one.sea() != islands.front().sea(); });
    }
    Record ask(const std::string& method, Record params = {}) {
        // Name searches go out without rank and offset, except getSearchPlayerRank, which gets
        // both. Since emplace() leaves an existing key alone, the values a test passes win over
        // these zeros.
        if (!method.starts_with("getSearch") || method == "getSearchPlayerRank")
            for (const char* key : {"rank", "offset"}) params.emplace(key, 0);
        // With -1 no ocean is chosen, and getSeaPlayerRank is then expected to answer for Nestor's
        // own.
        params.emplace("sea_id", -1);
        return result(nestor.ask(std::string("ApiRanking.") + method, params));
    }
    // The first three rows as "rank. name points".
    static std::vector<std::string> first(Record answer) {
        // A page with fewer than three rows gives a shorter list, so an expected single row also
        // proves that no other came. Three expected rows say nothing about how many follow.
        std::vector<std::string> rows;
        for (const json::value& value : list(answer, "ranklist")) {
            const Record& row = value.as_object();
            if (rows.size() < 3)
                rows.push_back(std::to_string(whole(row, "rank")) + ". " + text(row, "name") + " " +
                               std::to_string(whole(row, "points")));
        }
        return rows;
    }
    // The record must already exist in the table, but the key may be new, as "battles" is for town
    // 811.
    void edit(const char* table, Id id, const char* key, json::value value) {
        servers.visit("de1", [&](World& world) { (*world.find(table, id))[key] = value; });
    }

    // Both members are ready before the constructor's body runs, which needs sea for elsewhere()
    // and nestor for entering.
    const Archipelago sea{1};
    Caller nestor{servers};
};

// Both have 300 points, so the lower id 801 takes rank 2 and 802 takes rank 3. Each answer that
// carries Hektor's rank has to agree on this, whether he or Nestor asks.
TEST_F(Rankings, EqualsStandInTheOrderOfTheirIdsEverywhere) {
    EXPECT_THAT(first(ask("getGlobalRank")), ElementsAre("1. Kirke 900", "2. Nestor 300", "3. Hektor 300"));
    Caller hektor(servers);
    hektor.enterAs(802);
    const Record start = result(hektor.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true}));
    EXPECT_EQ(whole(start, "rank"), 3);
    EXPECT_EQ(whole(result(hektor.ask("ApiPlayerProfile.getExtendedData")), "player_rank"), 3);
    Record profile = result(nestor.ask("ApiPlayer.getPlayerProfile", {{"player_id", 802}}, {.version = 3}));
    EXPECT_EQ(whole(part(profile, "player_rank"), "rank"), 3);
    EXPECT_EQ(whole(result(nestor.ask("ApiTownInfo.getInfo", {{"target_id", 812}}, {.version = 3})), "player_rank"), 3);

    edit("towns", 811, "points", 299);  // Hektor is told a new rank when others lose points
    EXPECT_EQ(whole(record(hektor.ask("ApiNotifications.mobileDummyFetch"), "PlayerRanking"), "rank"), 2);
    EXPECT_THAT(first(ask("getGlobalRank")), ElementsAre("1. Kirke 900", "2. Hektor 300", "3. Nestor 299"));
}

TEST_F(Rankings, PagesHoldARankAPlaceOrAName) {
    // Pages have 30 rows. A rank above 0 wins over the offset: rank 30 is on the page at 0 and
    // rank 31 on the page at 30. An offset is rounded down to its page, so 59 gives 30, and a
    // negative one gives 0. A rank past the end or a name not found gives offset 63, the number of
    // players, and no rows. Names match without regard to case or outer spaces, but "ettler" finds
    // nobody. Settler 40 has rank 44 and so opens the page at 30.
    const struct {
        const char* method;
        Record params;
        std::int64_t offset, rows;
    } pages[] = {{"getGlobalRank", {{"rank", 30}, {"offset", 60}}, 0, 30},
                 {"getGlobalRank", {{"rank", 31}}, 30, 30},
                 {"getGlobalRank", {{"offset", 60}}, 60, 3},
                 {"getGlobalRank", {{"offset", 59}}, 30, 30},
                 {"getGlobalRank", {{"rank", 64}}, 63, 0},
                 {"getGlobalRank", {{"rank", INT64_MAX}}, 63, 0},
                 {"getGlobalRank", {{"offset", INT64_MIN}}, 0, 30},
                 {"getSearchPlayerRank", {{"player_name", " SETTLER 5 "}}, 0, 30},
                 {"getSearchPlayerRank", {{"player_name", "settler 5"}, {"offset", 0}, {"rank", 1}}, 0, 30},
                 {"getSearchPlayerRank", {{"player_name", "Settler 40"}}, 30, 30},
                 {"getSearchPlayerRank", {{"player_name", "ettler"}}, 63, 0},
                 {"getSearchPlayerRank", {{"player_name", " "}}, 63, 0},
                 {"getSearchAllianceRank", {{"alliance_name", "sam"}}, 0, 3}};
    for (const auto& page : pages) {
        Record answer = ask(page.method, page.params);
        SCOPED_TRACE(json::serialize(page.params));
        EXPECT_EQ(whole(answer, "offset"), page.offset);
        EXPECT_EQ(std::int64_t(list(answer, "ranklist").size()), page.rows);
    }
}

TEST_F(Rankings, AnOceanHasAllWhoHaveATownThere) {
    Record own = ask("getSeaPlayerRank");
    EXPECT_THAT(first(own), ElementsAre("1. Nestor 300", "2. Hektor 300", "3. Settler 0 100"));
    // The same answer holds both ranks: Kirke is ahead of Nestor in the whole world but has no
    // town in his ocean.
    EXPECT_EQ(whole(own, "player_rank"), 2);
    EXPECT_EQ(whole(own, "sea_player_rank"), 1);
    // An alliance needs a member's town in the ocean to be listed, but counts with all its points:
    // Samos has 1200 here, although only Hektor's 300 lie in this ocean.
    EXPECT_THAT(first(ask("getSeaAllianceRank")), ElementsAre("1. Samos 1200", "2. Delphi 300"));

    const int other = elsewhere().sea();
    EXPECT_THAT(first(ask("getSeaPlayerRank", {{"sea_id", other}})), ElementsAre("1. Kirke 900"));
    EXPECT_THAT(first(ask("getAllianceRank", {{"sea_id", other}})), ElementsAre("1. Samos 1200"));
    EXPECT_THAT(first(ask("getSearchSeaPlayerRank", {{"player_name", "Nestor"}, {"sea_id", other}})), IsEmpty());
    // A player found by name brings up her own ocean when none is chosen, while the search above
    // stays in the ocean it names and finds nobody.
    EXPECT_THAT(first(ask("getSearchSeaPlayerRank", {{"player_name", "Kirke"}, {"sea_id", -1}})),
                testing::Contains("1. Kirke 900"));
}

TEST_F(Rankings, FightersStandByThePeopleWhomTheyHaveKilled) {
    // Kills add to a base that the expected numbers put at a third of the points for attack and a
    // fifth for defence. Nestor thus has 100 + 500 = 600 and 60 + 30 = 90, as each of the ten
    // riders counts for three people.
    edit("towns", 811, "battles", {{"att_kills", {{"sword", 500}}}, {"def_kills", {{"rider", 10}}}});
    EXPECT_THAT(first(ask("getKillPlayerRank", {{"type", "att"}})),
                ElementsAre("1. Nestor 600", "2. Kirke 300", "3. Hektor 100"));
    EXPECT_THAT(first(ask("getKillPlayerRank", {{"type", "def"}})),
                ElementsAre("1. Kirke 180", "2. Nestor 90", "3. Hektor 60"));
    EXPECT_THAT(first(ask("getKillAllianceRank", {{"type", "all"}})),
                ElementsAre("1. Delphi 690", "2. Samos 640", "3. Nobody 0"));
    EXPECT_EQ(whole(ask("getGlobalRank"), "kill_player_rank_def"), 2);
}

TEST_F(Rankings, WonderBuildersStandByTheSumOfLevels) {
    servers.visit("de1", [](World& world) {
        // Levels 2 and 3 add up to 5 and beat the single 4 of alliance 3, which would lead if only
        // the highest level counted.
        for (const int level : {2, 3})
            world.add("wonders",
                      {{"wonder_type", "lighthouse_of_alexandria"}, {"expansion_stage", level}, {"alliance_id", 1}});
        world.add("wonders", {{"wonder_type", "colossus_of_rhodes"}, {"expansion_stage", 4}, {"alliance_id", 3}});
        // This record has neither type nor level, so Samos must come last and list no wonder.
        world.add("wonders", {{"alliance_id", 2}});
    });
    Record answer = ask("getWonderAllianceRank");
    std::vector<std::string> rows;
    for (json::value& row : list(answer, "ranklist"))
        rows.push_back(text(part(row.as_object(), "alliance"), "name") + " " +
                       std::to_string(list(row.as_object(), "wonders").size()));
    EXPECT_THAT(rows, ElementsAre("Delphi 2", "Nobody 1", "Samos 0"));
}

TEST_F(Rankings, AProfileTextIsKeptUnlessItIsTooLong) {
    const auto write = [&](const std::string& words) {
        return text(nestor.ask("ApiPlayerProfile.edit", {{"profile_text", words}}), "error_message");
    };
    std::string longest;
    // In UTF-8 this letter takes two bytes, so the accepted text is 1000 characters but 2000 bytes
    // long, which shows that the limit counts characters.
    for (int i = 0; i < 1000; ++i) longest += "ä";
    EXPECT_EQ(write(longest), "");
    EXPECT_THAT(write(longest + "!"), StartsWith("Your text is too long."));
    // The refused text of 1001 characters must not have replaced the one kept before.
    EXPECT_EQ(text(result(nestor.ask("ApiPlayerProfile.getExtendedData")), "profile_text"), longest);
}

TEST_F(Rankings, OnlyTownsThatTheOwnAllianceHasReservedAreTold) {
    servers.visit("de1", [](World& world) {
        // The pact with alliance 3 must not reveal its reservation of town 813. The reservation of
        // 814 names no player, and that town is expected to be left out although Nestor's own
        // alliance holds it.
        world.table("pacts")[1] = {{"alliance_id", 1}, {"invitee_id", 3}};
        world.table("reservations") = {{1, {{"town_id", 812}, {"alliance_id", 1}, {"player_id", 801}}},
                                       {2, {{"town_id", 813}, {"alliance_id", 3}, {"player_id", 821}}},
                                       {3, {{"town_id", 814}, {"alliance_id", 1}}}};
    });
    const auto reserved = [&](Id player) {
        // Comparing serialized text tells an empty list, "[]", from a null result.
        return json::serialize(
            nestor.ask("ApiTownReservation.getReservedTownIds", {{"player_id", player}}).at("result"));
    };
    EXPECT_EQ(reserved(802), "[812]");
    EXPECT_EQ(reserved(803), "[]");
}

}  // namespace
}  // namespace korvadia::practice
