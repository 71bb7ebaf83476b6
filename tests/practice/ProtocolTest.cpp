/*
 * Talks to the practice servers as a client would and checks the agreed form of calls and answers,
 * the faults that can be ordered, the map files, and saving and loading. Tests change the world
 * directly through visit() and then read what the next call of the player tells. A fault is added
 * first and takes effect on a later call that fits it. The clock stands still unless a test moves
 * it, so a test decides what falls due between saving and loading. The last two tests do without
 * the fixture, because they end the servers while a caller still exists.
 */
#include <filesystem>
#include <thread>

#include "core/Gzip.h"
#include "core/Loop.h"
#include "practice/Player.h"
#include "practice/Practice.h"
#include "practice/Town.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

class Protocol : public Practice {
protected:
    Protocol() { enter(); }
};

TEST_F(Protocol, ComplainsOfEverythingThatWasNotAgreed) {
    const struct {
        const char* call;
        Record params;
        Manner manner;
        const char* complaint;
    } cases[] = {
        {"ApiTown.conquer", {}, {}, "ApiTown.conquer is unknown here (de1)"},
        {"ApiTown.setTownName", {}, {}, "town_name is missing"},
        {"ApiTown.setTownName", {{"town_name", 5}}, {}, "town_name must be text, is int"},
        {"ApiTown.setTownName", {{"town_name", "A"}, {"town", 5}}, {}, "town is surplus"},
        {"ApiTown.getBuildingLevelByType", {{"building_type", "farm"}}, {}, "building_type must not be farm"},
        {"ApiBuildingFarm.getData", {}, {.version = 2}, "X-API-VERSION must be 1, is \"2\""},
        {"ApiPlayerHints.read", {}, {}, "must come as GET"},
        {"ApiGameLogin.getInitialGameData", {}, {.version = 29}, "nl_skip must be true"},
    };
    for (const auto& one : cases) {
        // Complaints add up over the calls, so they are cleared to leave exactly one for this
        // case.
        servers.clearComplaints();
        EXPECT_EQ(text(player.ask(one.call, one.params, one.manner), "status"), "error");
        EXPECT_THAT(servers.complaints(), ElementsAre(HasSubstr(one.complaint)));
    }
}

TEST_F(Protocol, AnswersEveryCallInTheAgreedShape) {
    for (const char* call :
         {"ApiBuildingLumber.getDataWithMaxLevel", "ApiBuildingFarm.getData", "ApiBuildingStorage.read",
          "ApiBuildingHide.getData", "ApiBuildingWall.getData", "ApiOverviews.getTownListActivities"})
        EXPECT_THAT(given(call), testing::Not(IsEmpty())) << call;
    player.ask("ApiPlayerHints.read", {}, {.get = true});
    player.ask("ApiBuildingFarm.requestMilitiaAndReturnData");
    player.ask("ApiBuildingHide.storeIron", {{"iron_to_store", 100}});
    player.ask("ApiGameLogin.loginFinished", {{"log_startup_time", false}});
    player.askMaster("ApiPlayer.getPlayedWorlds", {}, {.version = 2, .quiet = true});
    player.askMaster("ApiEnvironment.getMarketList", {}, {});
    player.askMaster("ApiSentry.getMobileLoggingDsn", {}, {});
    EXPECT_THAT(told(player.ask("ApiCommandsMenuBubble.forceUpdate", {}, {.get = true})),
                testing::Contains("CommandsMenuBubble"));
    EXPECT_THAT(told(player.ask("ApiBuildingBuildData.forceUpdate")), ElementsAre("BuildingBuildData"));
    EXPECT_THAT(servers.complaints(), IsEmpty());
}

TEST_F(Protocol, RepeatsNewsUntilTheyWereSeenButNothingFromBeforeTheLogin) {
    servers.visit("de1", [&](World& world) { tellTown(world, *world.find("towns", player.town())); });
    // This answer brings the waiting notice, and having been seen it isn't sent again. After a new
    // getInitialGameData there is nothing from before to tell either.
    EXPECT_THAT(told(player.ask("ApiGameLogin.loginFinished", {{"log_startup_time", false}})), ElementsAre("Town"));
    EXPECT_THAT(told(news()), IsEmpty());
    player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    EXPECT_THAT(told(news()), IsEmpty());
}

TEST_F(Protocol, LeadsAwayFromATownThatIsLost) {
    const Id lost = player.town();
    Id other = 0;
    servers.visit("de1", [&](World& world) {
        world.giveUp(lost);
        other = world.townsOf(1001).front();
    });
    const Record answer = news();
    EXPECT_EQ(text(answer, "status"), "invalid_town");
    // The error message is itself JSON, with the town to switch to as text.
    EXPECT_EQ(text(json::parse(text(answer, "error_message")).as_object(), "kdSwitchtown"), std::to_string(other));
}

class Faulty : public Protocol {
protected:
    // The fetch that follows is the call that meets the fault, unless the fault names another
    // call.
    Record after(Fault fault) {
        servers.add(std::move(fault));
        return news();
    }
};

TEST_F(Faulty, AnswersFailInEveryWay) {
    EXPECT_EQ(text(after({Fault::Refuse}), "status"), "error");
    EXPECT_EQ(text(after({Fault::Outdated}), "status"), "outdated_app_version");
    EXPECT_EQ(text(after({Fault::HardUpdate}), "update"), "hard");
    // An answer that can't be read reaches the test as an empty record.
    EXPECT_THAT(after({Fault::Html}), IsEmpty());
    EXPECT_THAT(after({Fault::Truncated}), IsEmpty());
    EXPECT_THAT(after({Fault::BadRequest}), IsEmpty());
    EXPECT_EQ(player.status(), 400);
    after({Fault::Redirect});
    EXPECT_EQ(player.status(), 307);
    EXPECT_EQ(text(news(), "status"), "ok") << "each fault strikes once";
    // This fault has to come last: the session stays lost after the fault has struck, so later
    // fetches would fail too.
    EXPECT_EQ(text(after({Fault::LostSession}), "status"), "invalid_session");
    EXPECT_EQ(text(news(), "status"), "invalid_session");
}

TEST_F(Faulty, CallIsCarriedOutThoughItsAnswerIsCutUnlessItWasLostItself) {
    // The order matters. Lose runs while the town still has its old name; after Cut it is called
    // Sparta, and a lost call could no longer be told from one that was carried out.
    for (const auto& [kind, isCarriedOut] : {std::pair{Fault::Lose, false}, {Fault::Cut, true}}) {
        servers.add({.kind = kind, .call = "ApiTown.setTownName"});
        EXPECT_EQ(text(news(), "status"), "ok") << "the fault waits for its call";
        EXPECT_THAT(player.ask("ApiTown.setTownName", {{"town_name", "Sparta"}}), IsEmpty());
        EXPECT_EQ(player.status(), 0);
        servers.visit("de1", [&](World& world) {
            EXPECT_EQ(text(*world.find("towns", player.town()), "name") == "Sparta", isCarriedOut);
        });
    }
}

TEST_F(Faulty, MaintenanceLastsForItsPolls) {
    // The two times are counted by the polls and not by the call that gets 503, hence the answers
    // 1, 1, 0.
    servers.add({.kind = Fault::Maintenance, .times = 2});
    news();
    EXPECT_EQ(player.status(), 503);
    std::vector<std::int64_t> running;
    for (int poll = 0; poll < 3; ++poll)
        running.push_back(whole(given("ApiUpdateDummy.read", {}, quietly), "running_updates"));
    EXPECT_THAT(running, ElementsAre(1, 1, 0));
    EXPECT_EQ(text(news(), "status"), "ok");
}

TEST_F(Faulty, MaintenanceOfOneServerLeavesTheOthersAlone) {
    servers.add({.kind = Fault::Maintenance, .server = "de2"});
    EXPECT_EQ(text(news(), "status"), "ok");
    EXPECT_EQ(whole(given("ApiUpdateDummy.read", {}, quietly), "running_updates"), 0);
    servers.add({.kind = Fault::Maintenance, .server = "de1"});
    news();
    EXPECT_EQ(player.status(), 503);
}

TEST_F(Faulty, NewsComeTwiceOrBroken) {
    servers.visit("de1", [&](World& world) { tellTown(world, *world.find("towns", player.town())); });
    EXPECT_THAT(told(news()), ElementsAre("Town"));
    // Nothing new has happened since the last fetch, so this Town is the earlier notice once more.
    EXPECT_THAT(told(after({Fault::Double})), ElementsAre("Town"));
    EXPECT_THAT(told(after({Fault::Wrong})), SizeIs(brokenNotices().size()));
}

TEST_F(Faulty, NewsLackWhatIsWithheldButInAnswersThatMayTellIt) {
    servers.add({.kind = Fault::Withhold, .call = "ApiBuildingWall.getData", .record = "Town"});
    servers.visit("de1", [&](World& world) {
        Record& town = *world.find("towns", player.town());
        tellTown(world, town);
        addGold(world, *world.find("players", whole(town, "player_id")), 1);
        // The town is told on both sides of the gold, which shows that withheld notices don't hold
        // up the one between them. The wall's answer later brings the town once.
        tellTown(world, town);
    });
    EXPECT_THAT(told(news()), ElementsAre("PlayerLedger"));
    EXPECT_THAT(told(player.ask("ApiBuildingWall.getData")), ElementsAre("Town"));
}

TEST_F(Faulty, LeanAnswersLackOnlyWhatTellsNothing) {
    servers.add({Fault::Lean});
    EXPECT_THAT(given("ApiUpdateDummy.read", {}, quietly), SizeIs(1)) << "that no update is running";
    servers.visit("de1", [&](World& world) {
        Record& town = *world.find("towns", player.town());
        town["god"] = nullptr;
        tellTown(world, town);
        Record& owner = *world.find("players", whole(town, "player_id"));
        // Takes the gold down to exactly 0. A zero is information and stays in a lean answer,
        // while the god, being null, is dropped.
        addGold(world, owner, -whole(owner, "gold"));
    });
    const Record answer = news();
    EXPECT_FALSE(record(answer, "Town").contains("god"));
    EXPECT_TRUE(record(answer, "PlayerLedger").contains("gold"));
}

TEST_F(Protocol, ServesTheMapThatTheTownsStandOn) {
    Archipelago sea(1);
    const std::string tiles = unpack(sea.tilesFile()), islands = unpack(sea.islandsFile());
    ASSERT_EQ(tiles.size(), 6u * Archipelago::side * Archipelago::side);
    // Reads four bytes, the highest first. The cast to an unsigned byte keeps a byte above 127
    // from filling the upper bits with ones.
    const auto word = [](const std::string& bytes, std::size_t at) {
        std::uint32_t value = 0;
        for (std::size_t i = 0; i < 4; ++i) value = value << 8 | std::uint8_t(bytes[at + i]);
        return value;
    };
    std::map<std::uint32_t, std::uint32_t> known;
    // An entry has eight bytes: the island's id, and then its type, column and row packed into one
    // word.
    for (std::size_t at = 0; at < islands.size(); at += 8) known[word(islands, at)] = word(islands, at + 4);
    for (const Island& island : sea.islands()) {
        if (!island.inhabited) continue;
        // Type 3 at column 5 and row 7 gives 50331648 + 81920 + 112 = 50413680.
        EXPECT_EQ(known.at(std::uint32_t(island.id)), std::uint32_t(island.type) << 24 |
                                                          std::uint32_t(island.column) << 14 |
                                                          std::uint32_t(island.row) << 4);
        for (int number = 0; number < Archipelago::places; ++number) {
            const MapPoint place = Archipelago::place(island, number);
            // On islands in odd columns the tiles stand 64 lower, half of a tile's 128, which has
            // to be taken off before dividing. With an island at column 3, a place at x 640 and y
            // 320 lies in column 5 and row (320 - 64) / 128 = 2.
            const int lower = island.column % 2 ? 64 : 0;
            const std::size_t tile = std::size_t((place.y - lower) / 128 * Archipelago::side + place.x / 128);
            ASSERT_EQ(word(tiles, 6 * tile) & 63, std::uint32_t(island.type)) << island.id << " " << number;
        }
    }
}

// The picture of a temple is up to four tiles wide, so there must be no rocks near it.
TEST_F(Protocol, ScattersRocksAtSeaButNoneUnderATemple) {
    constexpr int side = Archipelago::side;
    Archipelago sea(1);
    const std::string tiles = unpack(sea.tilesFile());
    // The type is in the lowest six bits of a tile's first word, whose lowest byte comes fourth.
    const auto typeAt = [&](int column, int row) { return tiles[6u * std::size_t(row * side + column) + 3] & 63; };
    const auto isRock = [](int type) { return type > 16 && type < 37; };
    // Counts areas of 12 by 8 tiles; on average there must be more than two rocks in each.
    int rocks = 0, cells = (side / 12) * (side / 8);
    for (int row = 0; row < side; ++row)
        for (int column = 0; column < side; ++column) rocks += isRock(typeAt(column, row));
    EXPECT_GT(rocks, 2 * cells);
    // Goes through the 4 by 4 tiles from the island's corner: tile 6 is 2 columns and 1 row
    // further. The island's own isRock chooses the islands, while the lambda of that name judges
    // the type of a tile.
    for (const Island& island : sea.islands())
        for (int tile = 0; island.isRock && tile < 16; ++tile)
            ASSERT_FALSE(isRock(typeAt(island.column + tile % 4, island.row + tile / 4))) << island.id;
}

TEST_F(Protocol, GoesOnFromASavedState) {
    player.ask("ApiBuildingOrder.buildUp", {{"building_id", "farm"}, {"build_for_gold", false}});
    const std::string saved = servers.save();
    pass(100000);
    servers.load(saved);
    // Loading ends the session. The order was saved unfinished, and it is carried out once the
    // world is opened at the later time.
    EXPECT_EQ(text(news(), "status"), "invalid_session");
    servers.visit("de1", [&](World& world) { EXPECT_EQ(levelOf(*world.find("towns", player.town()), "farm"), 9); });

    const std::string before = servers.save();
    EXPECT_THROW(servers.load("{\"worlds\":{\"de1\":{\"towns\":{\"first\":{}}}}}"), std::runtime_error);
    EXPECT_EQ(servers.save(), before) << "what cannot be read changes nothing";
}

TEST_F(Protocol, KeepsEveryWorldsSettingsAndHowManyTownsItHas) {
    for (const auto& file : std::filesystem::directory_iterator(KORVADIA_SOURCE "/src/practice/worlds")) {
        SCOPED_TRACE(file.path().filename());
        load(file.path().filename());
        enter();  // fills the tables, of which one has the name of this setting
        servers.visit("de1", [](World& world) { world.settings()["quests"] = true; });
        const std::string saved = servers.save();
        // Holds copies from before the load, because the load replaces the worlds that they are
        // compared with.
        std::map<std::string, std::pair<Record, std::size_t>> worlds;
        for (const json::value state = json::parse(saved); const auto& [id, world] : state.at("worlds").as_object())
            servers.visit(id, [&](World& open) { worlds[id] = {open.settings(), open.table("towns").size()}; });
        servers.load(saved);
        for (const auto& [id, before] : worlds)
            servers.visit(id, [&](World& open) {
                // Goes through the settings from before, so one that the load adds would not fail
                // the test.
                for (const auto& [name, value] : before.first)
                    EXPECT_EQ(open.settings()[name], value) << id << " " << name;
                EXPECT_EQ(open.table("towns").size(), before.second) << id;
            });
    }
}

TEST_F(Protocol, WhatFellDueWhileTheWorldWasClosedHappenedInItsTime) {
    const auto stock = [&](World& world) {
        Record& town = *world.find("towns", player.town());
        return std::pair(number(countResources(world, town), "wood"), storedIn(world, town));
    };
    player.ask("ApiBuildingOrder.buildUp", {{"building_id", "storage"}, {"build_for_gold", false}});
    const std::string saved = servers.save();
    pass(10 * day);
    servers.load(saved);
    servers.visit("de1", [&](World& world) {
        const auto [wood, room] = stock(world);
        // The wood equals the room of the raised warehouse. Had the building been finished just
        // now instead of during the ten days, the wood would have stopped at the old limit.
        EXPECT_EQ(wood, room) << "the mines have filled the new warehouse";
        EXPECT_EQ(world.now(), time / 1000);
    });
}

TEST_F(Protocol, ReadsAStateThatAPersonHasWritten) {
    // The text has a comment and a trailing comma, which strict JSON forbids, and it names neither
    // the main building nor a storage.
    servers.load(R"({"accounts": {"7": {"name": "Helena", "password": "troy"}},
                     "worlds": {"de1": {"players": {"7": {  // as little as it takes
                         "gold": 70, "towns": [{"buildings": {"docks": 1}, "resources": {"iron": 3000}},]}}}}})");
    player.enter("Helena", "troy");
    servers.visit("de1", [&](World& world) {
        Record& town = *world.find("towns", player.town());
        EXPECT_EQ(number(countResources(world, town), "iron"), 3000) << "the warehouse is large enough for the stock";
        EXPECT_EQ(levelOf(town, "docks"), 1);
        EXPECT_EQ(levelOf(town, "main"), 1);
    });
    try {
        // The colon after "de1" is missing, which is in the third line.
        servers.load("{\n\"worlds\": {\n\"de1\" {}");
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_THAT(error.what(), testing::StartsWith("line 3: "));
    }
}

TEST(Servers, AnswerLateByTheClientsTime) {
    Loop loop;
    loop.drive(1700000000000);
    auto servers = std::make_unique<Servers>(Options{.loop = &loop});
    Caller player(*servers);
    std::string heard;
    // Declared after the loop, the servers and the player, so it is destroyed before them and
    // joins its thread while they still exist.
    std::jthread exchange;
    const auto ask = [&] {
        servers->add({.kind = Fault::Delay, .milliseconds = 60000});
        // The call waits for its answer, so it runs on a thread of its own. The second assignment
        // joins the thread of the first.
        exchange = std::jthread([&, work = Loop::Work(loop)] {
            player.askMaster("ApiEnvironment.getMarketList", {}, {});
            loop.post([&] { heard += "late "; });
        });
    };
    ask();
    loop.advance(59999);
    EXPECT_EQ(heard, "");
    loop.advance(1);
    EXPECT_EQ(heard, "late ");

    ask();
    loop.advance(1);  // the answer is now being held back
    // Ending the servers releases the answer that is held back, so the thread ends without the 60
    // seconds passing.
    servers.reset();
    loop.settle();
    EXPECT_EQ(heard, "late late ");
}

TEST(Servers, EndThoughAPlayerIsStillConnected) {
    auto servers = std::make_unique<Servers>();
    Caller player(*servers);
    const auto markets = [&] { return player.askMaster("ApiEnvironment.getMarketList", {}, {}); };
    EXPECT_EQ(text(markets(), "status"), "ok");
    servers.reset();
    EXPECT_THAT(markets(), IsEmpty());
}

}  // namespace
}  // namespace korvadia::practice
