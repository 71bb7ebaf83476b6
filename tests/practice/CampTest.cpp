/*
 * Plays attacks on the bandits' camp against practice servers and holds the results against fixed
 * numbers and the game's own simulator. The fixture loads a world whose player has two towns,
 * enters it and remembers the first town as home. A test then sends calls as the player, edits the
 * world's records directly through change(), and lets the clock run with arrive() or pass(),
 * reading what changed from the news that follows. After each test the servers must have no
 * complaints.
 */
#include "practice/Player.h"
#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/features/war/Conquest.h"

namespace korvadia::practice {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// The bandits' camp is on the island of the player's first town.
class Camp : public Practice {
protected:
    void SetUp() override { enterWith("{}"); }
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // Both strings are pasted into the JSON as they stand: camp is a complete object, while
    // settings holds bare members such as "speed": 10 that land inside the braces of de1. A test
    // may call this again to begin with a fresh world, which also sets home anew.
    void enterWith(const std::string& camp, const std::string& settings = "") {
        servers.load(R"({"newcomer": {"camp": )" + camp + R"(, "towns": [
            {"god": "hera", "buildings": {"storage": 20, "farm": 20}, "units": {"slinger": 25, "catapult": 1, "bireme": 1},
             "resources": {}},
            {"island_id": 9, "place": 7, "units": {"slinger": 9}}]}, "worlds": {"de1": {)" +
                     settings + "}}}");
        enter();
        home = player.town();
    }
    // The player is found as the owner of the home town at that moment. Once someone else holds
    // that town, work receives that owner's record, so the tests then use only the world.
    void change(const std::function<void(World& world, Record& player)>& work) {
        servers.visit("de1", [&](World& world) {
            work(world, *world.find("players", whole(*world.find("towns", home), "player_id")));
        });
    }
    // Reads the camp anew at each call, so the result shows the units left after the last fight.
    Record camp() {
        return given("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true})
            .at("attack_spot")
            .as_object();
    }
    Record attack(const Record& units) { return player.ask("ApiPlayerAttackSpot.attack", units); }
    Record take(const char* how) { return player.ask(std::string("ApiPlayerAttackSpot.") + how + "Reward"); }
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }
    // Waits until the first movement has arrived.
    Record arrive() {
        Seconds arrival = 0;
        // Takes the first row of the table, so a movement must be under way. An attack's way home
        // is a movement of its own, and a further arrive() waits for it.
        change([&](World& world, Record&) { arrival = whole(world.table("movements").begin()->second, "arrival_at"); });
        pass(int(arrival - time / 1000));
        return news();
    }
    // The points are a running total, and an answer that does not carry them gives 0.
    static std::int64_t points(const Record& answer) {
        return whole(record(answer, "PlayerKillpoints"), "spendable_points");
    }
    std::int64_t stock(const char* good) {
        std::int64_t stock = 0;
        change([&](World& world, Record&) { stock = whole(countResources(world, *world.find("towns", home)), good); });
        return stock;
    }
    Record troopsAtHome() {
        Troops troops;
        change([&](World& world, Record&) { troops = troopsInTown(world, home); });
        return troops;
    }

    Id home = 0;
};

TEST_F(Camp, IsBeatenInTwoAttacksAsTheSimulatorSays) {
    // The defenders are read from the camp at each call, so simulated(5) meets 8 swords and 4
    // archers, and simulated(20) after the first fight only 4 and 2.
    const auto simulated = [&](int slingers) {
        return given("ApiSimulator.simulate",
                     {{"attack_strategy", "regular"},
                      {"mods", {{"att", {{"luck", 30}}}}},
                      {"units", {{"att", {{"slinger", slingers}, {"sword", 0}}}, {"def", camp().at("units")}}}});
    };
    EXPECT_EQ(camp().at("units"), json::parse(R"({"sword": 8, "archer": 4})"));
    EXPECT_EQ(simulated(5).at("att_survives"), Record());
    EXPECT_EQ(simulated(5).at("def_survives"), json::parse(R"({"sword": 4, "archer": 2})"));
    attack({{"slinger", 5}, {"sword", 0}});
    const Record lost = arrive();
    EXPECT_EQ(points(lost), 6);
    EXPECT_EQ(record(lost, "PlayerAttackSpot").at("units"), json::parse(R"({"sword": 4, "archer": 2})"));

    EXPECT_EQ(simulated(20).at("att_losses"), Record());
    attack({{"slinger", 20}});
    const Record won = arrive(), told = record(won, "PlayerAttackSpot");
    // The first fight killed 4 swords and 2 archers for 6 points, and this one the same number
    // again. The last 2 points come on top of those for the dead.
    EXPECT_EQ(points(won), 6 + 6 + 2);
    EXPECT_EQ(whole(told, "level"), 1);
    EXPECT_TRUE(flag(told, "reward_available"));
    EXPECT_EQ(whole(told, "cooldown_at"), time / 1000 + 3600);
    // This waits for the army's way home, which the next line needs. No answer has the key, so
    // whole() gives 0.
    EXPECT_EQ(whole(arrive(), "nothing"), 0);
    EXPECT_EQ(whole(troopsAtHome(), "slinger"), 20);

    const Record reports = given("ApiReports.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}});
    const json::value& latest = reports.at("reports").at(0);
    EXPECT_EQ(latest.at("fight_result_dot"), "green");
    const Record raw =
        given("ApiReports.get", {{"report_id", latest.at("id")}, {"option_report_as_array", true}}, {.version = 3})
            .at("raw_report")
            .as_object();
    EXPECT_TRUE(flag(raw, "defender_town_is_attack_spot"));
    EXPECT_EQ(text(raw, "defender_town_name"), "Bandit camp");
    EXPECT_EQ(raw.at("result").at("def_units").at("1"), json::parse(R"({"sword": 0, "archer": 0})"));
}

// Two slingers and a hero meet the 12 defenders of a fresh camp. The hero at level 1 leaves 6
// people, the advisor brings that to 5, and level 5 without the advisor leaves 3.
TEST_F(Camp, AnAdvisorsDrillAndAHerosLevelCountThereAsInTheSimulator) {
    const struct {
        int level;
        bool isDrilled;
        std::int64_t left;
    } attacks[] = {{1, false, 6}, {1, true, 5}, {5, false, 3}};
    for (const auto& [level, isDrilled, left] : attacks) {
        // A new world for each case takes away the previous hero and advisor and fills the camp
        // again.
        enterWith("{}");
        change([&](World& world, Record& me) {
            world.add("heroes",
                      {{"player_id", me["id"]}, {"type", "helena"}, {"level", level}, {"home_town_id", home}});
            if (isDrilled) hireAdvisor(world, me, "commander", day);
        });
        const Record units{{"slinger", 2}, {"heroes", "helena"}};
        const Record simulated =
            given("ApiSimulator.simulate", {{"attack_strategy", "regular"},
                                            {"mods", {{"att", {{"luck", 30}}}}},
                                            {"units", {{"att", units}, {"def", camp().at("units")}}}});
        attack(units);
        const Troops defenders = troopsIn(record(arrive(), "PlayerAttackSpot"), "units");
        // The fixed number catches an error that the fight and the simulator share, which the
        // comparison below would miss.
        EXPECT_EQ(peopleOf(defenders), left);
        EXPECT_EQ(defenders, simulated.at("def_survives"));
    }
}

TEST_F(Camp, RefusesWhoCannotAttackIt) {
    EXPECT_THAT(refusal(attack({{"slinger", 0}})), HasSubstr("not chosen"));
    EXPECT_THAT(refusal(attack({{"slinger", 26}})), HasSubstr("not that many"));
    EXPECT_THAT(refusal(attack({{"slinger", 5}, {"catapult", 1}})), HasSubstr("catapults"));
    EXPECT_THAT(refusal(attack({{"slinger", 5}, {"bireme", 1}})), HasSubstr("ships"));
    // The lambda's player hides the fixture's, hence this->player.
    change([&](World& world, Record& player) { this->player.goTo(world.townsOf(whole(player, "id")).back()); });
    EXPECT_THAT(refusal(attack({{"slinger", 5}})), HasSubstr("another island"));
    player.goTo(home);
    // The rest ends one second from now: the attack is refused at first and accepted after
    // pass(1), so the camp is open from cooldown_at itself.
    change([](World& world, Record& player) { part(player, "camp")["cooldown_at"] = world.now() + 1; });
    EXPECT_THAT(refusal(attack({{"slinger", 5}})), HasSubstr("deserted"));
    pass(1);
    EXPECT_EQ(refusal(attack({{"slinger", 5}})), "");
}

TEST_F(Camp, SendsHomeWhoComesTooLate) {
    attack({{"slinger", 20}});
    pass(10);
    attack({{"slinger", 5}});
    arrive();
    EXPECT_EQ(points(arrive()), 0);  // the camp was beaten already, so there is no fight
    for (int way = 0; way < 2; ++way) arrive();
    // All 25 slingers had left, 20 and then 5. Only the 20 fought, so the 2 that are missing fell
    // in that fight.
    EXPECT_EQ(whole(troopsAtHome(), "slinger"), 23);
    EXPECT_EQ(whole(camp(), "level"), 1);
}

TEST_F(Camp, GivesAPrizeOnce) {
    const auto prizeOfLevel = [&](int level) {
        enterWith(R"({"level": )" + std::to_string(level) + "}");
        const Record told = camp();
        EXPECT_FALSE(flag(told, "reward_available"));
        change([&](World& world, Record&) { garrison(world, *world.find("towns", home))["rider"] = 50; });
        attack({{"rider", 50}});
        EXPECT_EQ(record(arrive(), "PlayerAttackSpot").at("reward"), told.at("reward"));
        return told.at("reward").as_object();
    };
    EXPECT_EQ(prizeOfLevel(0).at("configuration").at("amount"), 200);
    const std::int64_t wood = stock("wood");
    const Record used = take("use");
    EXPECT_EQ(stock("wood"), wood + 200);
    EXPECT_FALSE(flag(record(used, "PlayerAttackSpot"), "reward_available"));
    for (const char* how : {"use", "stash", "trash"}) EXPECT_THAT(refusal(take(how)), HasSubstr("already"));

    EXPECT_TRUE(flag(prizeOfLevel(1), "stashable"));
    // Without a free slot the prize stays in the camp and can still be stashed once there is one.
    change([](World&, Record& player) { player["inventory_slots"] = 0; });
    EXPECT_THAT(refusal(take("stash")), HasSubstr("full"));
    EXPECT_TRUE(flag(camp(), "reward_available"));
    change([](World&, Record& player) { player["inventory_slots"] = 1; });
    EXPECT_THAT(told(take("stash")), AllOf(Contains("InventoryItem"), Contains("PlayerAttackSpot")));

    EXPECT_FALSE(flag(prizeOfLevel(2), "stashable"));
    EXPECT_THAT(refusal(take("stash")), HasSubstr("Troops"));
    // Counted after the fight, in which only riders took part, so the 6 further slingers are the
    // prize.
    const std::int64_t slingers = whole(troopsAtHome(), "slinger");
    take("use");
    EXPECT_EQ(whole(troopsAtHome(), "slinger"), slingers + 6);
}

TEST_F(Camp, KeepsItsLastLevelAndRestsByTheWorldsSpeed) {
    enterWith(R"({"level": 9})", R"("speed": 10)");
    EXPECT_EQ(camp().at("units").as_object().size(), 6);
    change([&](World& world, Record&) { garrison(world, *world.find("towns", home))["rider"] = 400; });
    attack({{"rider", 400}});
    const Record told = record(arrive(), "PlayerAttackSpot");
    // Level 9 is the last: a victory leaves it at 9, where level 0 rises to 1.
    EXPECT_EQ(whole(told, "level"), 9);
    // At speed 10 the hour of 3600 seconds becomes 360.
    EXPECT_EQ(whole(told, "cooldown_at"), time / 1000 + 360);
}

TEST_F(Camp, IsNoPlaceForAHeroToDie) {
    change([&](World& world, Record& player) {
        world.add("heroes", {{"player_id", player["id"]}, {"type", "atalanta"}, {"home_town_id", home}});
        part(player, "camp")["level"] = 1;
    });
    const Record ways = given("ApiPlayerAttackSpot.getUnitRuntimes", {});
    const Record sent = attack({{"slinger", 1}, {"heroes", "atalanta"}});
    EXPECT_EQ(text(record(sent, "PlayerHero"), "assignment_type"), "command");
    EXPECT_EQ(text(record(sent, "PlayerHero"), "target_town_name"), "Bandit camp");
    change([&](World& world, Record&) {
        EXPECT_EQ(whole(world.table("movements").begin()->second, "arrival_at") - world.now(),
                  std::max(whole(ways, "slinger"), whole(ways, "atalanta")));
    });
    // The hero alone would count as units chosen, but is already on the way.
    EXPECT_THAT(refusal(attack({{"slinger", 0}, {"heroes", "atalanta"}})), HasSubstr("not that many"));
    arrive();
    const Record back = record(arrive(), "PlayerHero");
    EXPECT_EQ(text(back, "assignment_type"), "town");
    EXPECT_GT(whole(back, "cured_at"), time / 1000);
}

TEST_F(Camp, MovesWhenTheFirstCityFallsAndItsHeroIsFree) {
    Id second = 0;
    change([&](World& world, Record& player) {
        world.add("heroes", {{"player_id", player["id"]}, {"type", "atalanta"}, {"home_town_id", home}});
        second = world.townsOf(whole(player, "id")).back();
    });
    attack({{"slinger", 1}, {"heroes", "atalanta"}});
    const Id from = camp().at("island_id").as_int64();
    change([&](World& world, Record&) {
        conquer(world, world.get("towns", home), world.townsOn(2).front(), {{"sword", 1}});
    });
    player.goTo(second);
    const Record fallen = news();
    // The fallback is the old island, so news without an island_id fails here too.
    EXPECT_NE(whole(record(fallen, "PlayerAttackSpot"), "island_id", from), from);
    EXPECT_EQ(text(record(fallen, "PlayerHero"), "assignment_type"), "unassigned");
    // An attack on a camp on another island would be refused, so the camp now lies on the second
    // town's island.
    EXPECT_EQ(refusal(attack({{"slinger", 1}})), "");

    change([&](World& world, Record&) {
        world.settings()["battlepoint_villages"] = false;
        conquer(world, world.get("towns", home), second, {{"sword", 1}});
    });
    EXPECT_THAT(told(news()), AllOf(Contains("Town"), Not(Contains("PlayerAttackSpot")))) << "there are no bandits";
}

TEST_F(Camp, BeginsAnewWithThePlayerButKeepsThePrize) {
    enterWith(R"({"level": 9, "units": {"sword": 208}, "reward": {"power_id": "happiness"}})");
    change([](World& world, Record& player) {
        for (const Id town : world.townsOf(whole(player, "id"))) world.giveUp(town);
    });
    // The player has no town left, and this login gives a new one. home still names the old town,
    // so change() would no longer find the player from here on.
    player.goTo(whole(
        given("ApiGameLogin.finalizeGameLogin", {{"cid", "1"}, {"restart", false}, {"direction", "random"}}, quietly),
        "initial_town_id"));
    // The units are those of a fresh camp at level 0, not the 208 swords loaded above.
    EXPECT_EQ(camp().at("units"), json::parse(R"({"sword": 8, "archer": 4})"));
    EXPECT_EQ(camp().at("reward").at("power_id"), "happiness");
}

}  // namespace
}  // namespace korvadia::practice
