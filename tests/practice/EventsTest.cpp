/*
 * Tries out events that run for a limited time: items found with unit orders, a daily gift, and
 * missions that send troops through a gate. TimedEvents enters the world and looks up the town
 * Megara and its owner, and the other fixtures build on it. An event is switched on by writing a
 * row with its start and end into the world, after which pass moves the clock and the player's
 * calls show the effect. Some checks read the world itself instead, such as the troops at home or
 * the town's resources.
 */
#include "practice/Powers.h"
#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A player with two towns. The first one has 40 swordsmen and 25 slingers.
struct TimedEvents : Practice {
    TimedEvents() {
        enter();
        inWorld([&](World& world) {
            // The ids are looked up by the town's name, so the tests don't depend on how the world
            // numbers its towns. Both would stay 0 if there were no Megara.
            for (const auto& [id, town] : world.table("towns"))
                if (text(town, "name") == "Megara") home = id, me = whole(town, "player_id");
        });
        // The answer is dropped on purpose: it takes up what entering the world has to report, so
        // that later answers show what the test itself has caused.
        news();
    }
    ~TimedEvents() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }
    void hold(const char* type, Seconds lasting = 10 * day) {
        inWorld([&](World& world) {
            world.add("events", {{"type", type}, {"starts_at", world.now()}, {"ends_at", world.now() + lasting}});
        });
    }
    // Built straight from the world and not by a request of the player, so looking at the town
    // uses up none of the news.
    Record town() {
        Record town;
        inWorld([&](World& world) { town = townRecord(world, *world.find("towns", home)); });
        return town;
    }
    // Empty when the call was carried out, so a test can compare with "" to check for success.
    std::string refused(const char* call, const Record& params = {}) {
        return text(player.ask(call, params), "error_message");
    }

    Id me = 0, home = 0;
};

struct Finds : TimedEvents {
    void collect(const char* type) {
        inWorld([&](World& world) {
            // Clearing the table first leaves one event at a time, so the finds of the previous
            // one can't mix with those of the next.
            world.table("benefits").clear();
            world.add("benefits", {{"benefit_type", "largeicon"},
                                   {"starts_at", world.now()},
                                   {"ends_at", world.now() + 1000},
                                   {"params", {{"type", type}, {"skin", type}}}});
        });
    }
    // The items that an order brings, as "grid 2".
    std::vector<std::string> recruit() {
        std::vector<std::string> all;
        for (const json::value& notice : notices(
                 player.ask("ApiUnitOrders.build", {{"unit_type", "ground"}, {"unit_id", "sword"}, {"amount", 1}}))) {
            // The param_str of a notice is itself JSON in a string, so it has to be parsed a
            // second time.
            Record told = json::parse(text(notice.as_object(), "param_str")).as_object();
            if (const json::value* item = told.if_contains("CollectedItem"))
                all.push_back(text(item->as_object(), "item_id") + " " +
                              std::to_string(whole(item->as_object(), "delta")));
            // Ingredients come in another shape than the other items: one record of kinds and
            // counts, which may give several entries.
            if (const json::value* item = told.if_contains("EasterDroppedIngredient"))
                for (const auto& [kind, count] : item->at("ingredients").as_object())
                    all.push_back(std::string(kind) + " " + json::serialize(count));
        }
        return all;
    }
};

TEST_F(Finds, ComeWithEachOrderWhileTheirEventRuns) {
    collect("hercules2014");
    EXPECT_THAT(recruit(), IsEmpty());
    collect("easter");
    EXPECT_THAT(recruit(), ElementsAre("ingredient1 1"));
    inWorld([&](World& world) {
        // The same order brought 1 ingredient before this power was used and brings 3 afterwards.
        usePower(world, *world.find("towns", home), {{"power_id", "crafting_ingredients_boost"}});
    });
    EXPECT_THAT(recruit(), ElementsAre("ingredient2 3"));
    collect("missions");
    // One order brings all six kinds. ElementsAre also checks their sequence, which starts at 3
    // and goes on with 1 after 6.
    EXPECT_THAT(recruit(), ElementsAre("mission_unit_3 4", "mission_unit_4 2", "mission_unit_5 3", "mission_unit_6 4",
                                       "mission_unit_1 2", "mission_unit_2 3"));
    collect("rota");
    EXPECT_THAT(recruit(), ElementsAre("rota_tyche_coins 2"));
    // Exactly as long as collect lets an event run, so the end itself no longer counts as part of
    // the event.
    pass(1000);
    EXPECT_THAT(recruit(), IsEmpty());

    collect("gridevent");
    EXPECT_THAT(recruit(), ElementsAre("grid 3"));
    inWorld([&](World& world) {
        // Lowered in each of the player's towns, so the result can't hang on a senate elsewhere.
        for (const Id town : world.townsOf(me)) setLevel(*world.find("towns", town), "main", 2);
    });
    EXPECT_THAT(recruit(), IsEmpty()) << "the senate's level is too low";
}

TEST_F(TimedEvents, TheMermaidGivesOnceADay) {
    hold("mermaid", 3 * day);
    const Record first = record(news(), "Mermaid");
    EXPECT_TRUE(flag(first, "visible"));
    const Record gift = first.at("reward").as_object();
    // Kept for both claims below: the first succeeds, and the second must fail because the same
    // gift is gone.
    const Record claim{{"reward_id", whole(gift, "id")}, {"event_id", "mermaid"}};
    pass(day);
    EXPECT_THAT(told(news()), testing::Not(testing::Contains("Mermaid"))) << "the mermaid still has the same gift";

    EXPECT_FALSE(flag(record(player.ask("ApiRewardItem.execute", claim), "Mermaid"), "visible"));
    EXPECT_THAT(refused("ApiRewardItem.execute", claim), HasSubstr("already"));
    // Stops one second before midnight. With 5000 seconds left it passes 4999, and the pass(1)
    // further down then reaches the new day, which brings the next gift.
    inWorld([&](World& world) { pass(int(nextMidnight(world.now()) - world.now()) - 1); });
    EXPECT_EQ(record(news(), "Mermaid"), Record());
    pass(1);
    const Record second = record(news(), "Mermaid");
    EXPECT_TRUE(flag(second, "visible"));
    EXPECT_NE(second.at("reward").at("power_id"), gift.at("power_id"));

    // The event was held for 3 days and more than one has gone by, so it is over now. The second
    // gift was never claimed, yet it is refused with the same word as a claimed one.
    pass(3 * day);
    EXPECT_FALSE(flag(record(news(), "Mermaid"), "visible"));
    EXPECT_THAT(refused("ApiRewardItem.execute", {{"reward_id", whole(second.at("reward").as_object(), "id")}}),
                HasSubstr("already"));
}

struct GateOfStones : TimedEvents {
    GateOfStones() {
        hold("gate");
        EXPECT_FALSE(flag(record(news(), "Spawn"), "event_finished"));
    }
    // Needs 20 swordsmen at home and a free gate. The record is read before the claim, because
    // claiming resets the mission, and without the claim the next run couldn't start.
    Record run() {  // the record after the mission
        player.ask("ApiSpawnMissions.startMission", {{"mission_id", 1}});
        pass(1800);
        const Record over = record(news(), "SpawnMission");
        player.ask("ApiSpawnMissions.claimMissionReward", {{"mission_id", 1}});
        return over;
    }
    void give(const Record& luck) {
        // Replaces the whole record instead of adding to it: chances and stones that aren't named
        // are forgotten. A mission that is under way or waits for its claim isn't touched by this.
        inWorld([&](World& world) { part(*world.find("players", me), "gate") = luck; });
    }
    // Counts only the garrison at home, so troops behind the gate are missing from it.
    std::int64_t swordsmen() {
        std::int64_t count = 0;
        inWorld([&](World& world) { count = whole(garrison(world, *world.find("towns", home)), "sword"); });
        return count;
    }
};

TEST_F(GateOfStones, TakesTroopsForATimeAndGivesARewardForThem) {
    const Record before = town();
    const auto start = [&](int mission) { return refused("ApiSpawnMissions.startMission", {{"mission_id", mission}}); };
    EXPECT_THAT(start(0), HasSubstr("no such mission"));
    EXPECT_THAT(start(3), HasSubstr("these troops"));
    EXPECT_EQ(start(1), "");
    // The mission takes 20 of the 40 swordsmen.
    EXPECT_EQ(swordsmen(), 20);
    EXPECT_EQ(town().at("population"), before.at("population")) << "troops behind the gate still need their population";
    EXPECT_THAT(start(1), HasSubstr("behind the gate"));
    EXPECT_THAT(refused("ApiSpawnMissions.claimMissionReward", {{"mission_id", 1}}), HasSubstr("No reward"));

    pass(1800);
    const Record over = record(news(), "SpawnMission");
    EXPECT_TRUE(flag(over, "is_finished"));
    EXPECT_EQ(over.at("returned_units"), json::value({{"sword", 20}}));
    EXPECT_EQ(swordsmen(), 40);
    // The troops are back, but the gate stays taken until the reward is claimed.
    EXPECT_THAT(start(1), HasSubstr("waits"));
    const Record claimed = player.ask("ApiSpawnMissions.claimMissionReward", {{"mission_id", 1}});
    // At least 500 more and not exactly, which leaves room for what the town itself has produced
    // since the start.
    EXPECT_GE(record(claimed, "Town").at("resources").at("wood").to_number<double>(),
              before.at("resources").at("wood").to_number<double>() + 500);
    EXPECT_EQ(whole(record(claimed, "SpawnMission"), "end_at"), 0);
    EXPECT_THAT(refused("ApiSpawnMissions.claimMissionReward", {{"mission_id", 1}}), HasSubstr("No reward"));
}

TEST_F(GateOfStones, AddsChancesUpUntilTheyComeTrue) {
    std::vector<bool> stones;
    // The result is the same each time, as the chances are summed and not rolled. The fifth run
    // brings the stone and the sum starts again, so the sixth brings none.
    for (int count = 0; count < 6; ++count) stones.push_back(flag(run(), "got_stone"));
    EXPECT_THAT(stones, ElementsAre(false, false, false, false, true, false));
    // So close to certain that the next mission loses its troops: 20 of the 40 go and none return.
    give({{"chance_die", 95}});
    EXPECT_EQ(run().at("returned_units"), json::value(json::object()));
    EXPECT_EQ(swordsmen(), 20);
    // The chance would be enough for a stone, as another test shows, but nobody gets a seventh.
    give({{"stones", 6}, {"chance_stone", 99}});
    EXPECT_FALSE(flag(run(), "got_stone"));
}

TEST_F(GateOfStones, KeepsARewardForWhoeverComesLate) {
    inWorld([](World& world) {
        // The event ends after 600 seconds, in the middle of a mission of 1800.
        for (auto& [id, event] : world.table("events")) event["ends_at"] = world.now() + 600;
    });
    player.ask("ApiSpawnMissions.startMission", {{"mission_id", 1}});
    pass(1800);
    EXPECT_TRUE(flag(record(news(), "SpawnMission"), "is_finished"));
    EXPECT_THAT(refused("ApiSpawnMissions.startMission", {{"mission_id", 1}}), HasSubstr("closed"));
    EXPECT_EQ(refused("ApiSpawnMissions.claimMissionReward", {{"mission_id", 1}}), "");
    EXPECT_THAT(refused("ApiSpawn.claimEndReward"), HasSubstr("six stones"));
    give({{"stones", 6}});
    EXPECT_TRUE(flag(record(player.ask("ApiSpawn.claimEndReward"), "Spawn"), "event_finished"));
}

TEST_F(GateOfStones, SendsNoTroopsToATownThatThePlayerHasLost) {
    player.ask("ApiSpawnMissions.startMission", {{"mission_id", 1}});
    const auto giveTownTo = [&](Id owner) {
        inWorld([&](World& world) { (*world.find("towns", home))["player_id"] = owner; });
    };
    giveTownTo(0);
    pass(1800);
    // Fetched while the town has no owner, so the return of the troops is settled before the
    // player gets it back. The 20 that were sent stay lost.
    news();
    giveTownTo(me);
    EXPECT_EQ(swordsmen(), 20);
}

TEST_F(GateOfStones, PaysWhatStillWaitsWhenItIsClosed) {
    const auto favor = [&] {
        double favor = 0;
        inWorld([&](World& world) { favor = favorOf(world, *world.find("players", me), "hera"); });
        return favor;
    };
    inWorld([&](World& world) {
        // Without a god of its own the town can't decide which favor is paid. Hera has the least,
        // 100 against 200 and 500, so she must receive it.
        world.find("towns", home)->erase("god");
        for (const char* god : {"zeus", "hera", "athena"}) foundTown(world, me, {{"god", god}});
        (*world.find("players", me))["favor"] = {{"zeus", 500}, {"hera", 100}, {"athena", 200}};
    });
    player.ask("ApiSpawnMissions.startMission", {{"mission_id", 1}});
    pass(1800);
    news();
    EXPECT_THAT(refused("ApiSpawnMissions.claimMissionReward", {{"mission_id", 2}}), HasSubstr("No reward"));
    give({{"stones", 6}});
    // No time passes between these values and the claim, so the favor can be compared exactly.
    const double before = favor(), wood = town().at("resources").at("wood").to_number<double>();
    player.ask("ApiSpawn.claimEndReward");
    EXPECT_GE(town().at("resources").at("wood").to_number<double>(), wood + 500);
    EXPECT_EQ(favor(), before + 20) << "of the god who has least, as this town has none";
}

TEST_F(GateOfStones, IsClosedBySixStonesForGood) {
    // The next run brings the sixth stone.
    give({{"stones", 5}, {"chance_stone", 99}});
    EXPECT_THAT(refused("ApiSpawn.claimEndReward"), HasSubstr("six stones"));
    run();
    // Sent out before the gate is closed, to see what becomes of troops that are still under way.
    player.ask("ApiSpawnMissions.startMission", {{"mission_id", 1}});
    const Record closed = player.ask("ApiSpawn.claimEndReward");
    EXPECT_TRUE(flag(record(closed, "Spawn"), "event_finished"));
    EXPECT_EQ(std::ranges::count(told(closed), "PremiumInventoryItem"), 3);
    EXPECT_THAT(refused("ApiSpawn.claimEndReward"), HasSubstr("closed"));

    const double wood = town().at("resources").at("wood").to_number<double>();
    pass(1800);
    // After the closing no finished mission is reported, so there is nothing left to claim. The
    // troops and the booty arrive by themselves.
    EXPECT_FALSE(flag(record(news(), "SpawnMission"), "is_finished"));
    EXPECT_EQ(swordsmen(), 40) << "troops that were behind the gate come home";
    EXPECT_GE(town().at("resources").at("wood").to_number<double>(), wood + 500) << "with their booty";
    EXPECT_THAT(refused("ApiSpawnMissions.startMission", {{"mission_id", 1}}), HasSubstr("closed"));
}

}  // namespace
}  // namespace korvadia::practice
