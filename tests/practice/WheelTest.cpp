/*
 * Plays an event wheel with daily doors against a practice server and checks prices, prizes,
 * shards and refusals. The fixture loads a saved world before each test, logs a player in, sends
 * orders through his client and reads the wheel back with a separate request. Where an outcome
 * must be known beforehand, a test writes into the world's records first and then orders as a
 * client would. A won prize must be claimed before the same door takes another spin or refill, so
 * spins and claims alternate.
 */
#include "practice/Player.h"
#include "practice/Practice.h"
#include "practice/Written.h"

namespace korvadia::practice {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// The first world of wheel.json, on the event's fifth day. There are four shards, a modifier of 3, and a door in every
// state.
class Wheel : public Practice {
protected:
    void SetUp() override {
        servers.load(json::serialize(stateIn(KORVADIA_SOURCE "/src/practice/worlds/wheel.json")));
        player.enter("Leonidas", "molon labe");
        player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    }
    // A complaint of the servers fails a test even when its own expectations hold.
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    Record read() { return given("ApiMobileAdvent.read", {}, {.version = 2}); }
    // Doors count from 1 and the list from 0, so door 5 is entry 4. A door that is not in the list
    // makes at throw, which fails the test.
    Record door(int number) { return read().at("advent_spots").at(std::size_t(number) - 1).as_object(); }
    std::vector<std::string> states() {
        std::vector<std::string> states;
        const Record wheel = read();
        for (const json::value& door : wheel.at("advent_spots").as_array())
            states.push_back(text(door.as_object(), "state"));
        return states;
    }
    // The hero whom the bowl promises or has brought, as the client hears at the login; empty: the advisors.
    std::string promised() {
        // The reward is part of the data sent at the login, so each call logs in anew to see the
        // present one.
        player.enter("Leonidas", "molon labe");
        const Record data = given("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
        const json::value& reward = data.at("event_data").at("wheel_event").at("wheel_shard_reward");
        return text(reward.as_object(), "shard_reward_hero_type");
    }
    std::int64_t shards() { return whole(read().at("advent_tree").as_object(), "shards_collected"); }

    Record order(const char* method, int door, int price) {
        return player.ask("ApiAdventSpot." + std::string(method), {{"spot_number", door}, {"estimated_costs", price}});
    }
    // The wheel stops at the first slot that is left.
    Record spin(int door, int price) {
        // The lot is set before each order, so the outcome does not depend on what earlier spins
        // left there. A test of the chances has to call order instead.
        change([](World&, Record& player) { part(player, "wheel")["lot"] = 383; });
        return order("spin", door, price);
    }
    Record refill(int door, int price) { return order("refill", door, price); }
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }
    // Gives the position of the slot whose prize waits to be collected, or -1 when none does.
    static std::int64_t wonPosition(const Record& door) {
        for (const json::value& slot : door.at("spot_rewards").as_array())
            if (slot.at("collectable").as_bool()) return slot.at("position").as_int64();
        return -1;
    }
    Record claim(const char* how, int door) {
        // The id of the reward is found through the door, so that is read first. The position
        // serves as an index into the same list, which requires the slots to be listed by
        // position. With no prize waiting, -1 becomes a huge index and at throws before an order
        // is sent.
        const Record won = this->door(door);
        return player.ask("ApiRewardItem." + std::string(how),
                          {{"reward_id", won.at("spot_rewards").at(std::size_t(wonPosition(won))).at("reward_id")}});
    }

    void change(const std::function<void(World& world, Record& player)>& work) {
        // The work runs on the server's own records, so the next request sees what it wrote.
        // Player 1001 must exist in the loaded world, for the result of find is dereferenced at
        // once.
        servers.visit("de1", [&](World& world) { work(world, *world.find("players", 1001)); });
    }
    std::int64_t gold() {
        std::int64_t gold = 0;
        change([&](World&, Record& player) { gold = whole(player, "gold"); });
        return gold;
    }
};

TEST_F(Wheel, OpensADoorEachMidnight) {
    EXPECT_THAT(states(), ElementsAre("no_more_spins", "collect_reward", "buy_spin", "buy_spin", "current_day"));
    const Record today = door(5);
    EXPECT_EQ(whole(today, "price_for_spin"), 0);
    // The door's end is in seconds and time in milliseconds, hence the division. This stops one
    // second short of the end, with five doors still; the next second opens the sixth.
    pass(int(whole(today, "end") - time / 1000 - 1));
    EXPECT_EQ(read().at("advent_spots").as_array().size(), 5);
    pass(1);
    EXPECT_EQ(text(door(6), "state"), "current_day");
    EXPECT_EQ(text(door(5), "state"), "buy_spin");  // the player has missed the free spin
    EXPECT_THAT(refusal(spin(5, 0)), HasSubstr("price"));
}

TEST_F(Wheel, WinsByChanceAndBringsTheFifthShardWithItsHero) {
    const Record first = spin(5, 0);
    EXPECT_EQ(wonPosition(record(first, "AdventSpot")), 0);
    EXPECT_EQ(gold(), 1000);
    // An unclaimed prize blocks both a spin and a refill.
    EXPECT_THAT(refusal(spin(5, 50)), HasSubstr("won first"));
    EXPECT_THAT(refusal(refill(5, 150)), HasSubstr("won first"));
    EXPECT_THAT(told(claim("stash", 5)), AllOf(Contains("InventoryItem"), Contains("AdventSpot")));
    EXPECT_EQ(text(door(5), "state"), "buy_spin");

    // The free spin left the gold at 1000, and this one costs 50, which makes 950. It also brings
    // the fifth shard and with it the hero.
    const Record second = spin(5, 50);
    EXPECT_EQ(wonPosition(record(second, "AdventSpot")), 1);
    EXPECT_EQ(gold(), 950);
    EXPECT_EQ(whole(record(second, "AdventTree"), "shards_collected"), 5);
    EXPECT_EQ(text(record(second, "PlayerHero"), "type"), "atalanta");
    EXPECT_EQ(whole(record(second, "Heroes"), "free_slots"), 1) << "the hero brings a slot along";
    claim("trash", 5);

    // The shards are complete, so the four slots left do not touch the tree. Each prize is claimed
    // at once, or the next spin would be refused.
    for (int position = 2; position < 6; ++position) {
        const Record won = spin(5, 50);
        EXPECT_EQ(wonPosition(record(won, "AdventSpot")), position);
        EXPECT_THAT(told(won), Not(Contains("AdventTree")));
        EXPECT_EQ(refusal(claim("execute", 5)), "");
    }
    EXPECT_EQ(text(door(5), "state"), "no_more_spins");
    EXPECT_THAT(refusal(spin(5, 50)), HasSubstr("empty"));
    EXPECT_EQ(shards(), 5);
    servers.load(servers.save());
    EXPECT_EQ(promised(), "atalanta");
    change([](World&, Record& player) { part(player, "wheel").erase("final_hero"); });
    EXPECT_EQ(promised(), "atalanta") << "a world's file may leave the hero out";
}

TEST_F(Wheel, StopsAtEachSlotAsOftenAsItsChanceSays) {
    std::vector<int> stops(6);
    for (int turn = 0; turn < 100; ++turn) {
        // Clearing the doors makes door 5 free and full again, and clearing the rewards removes
        // the unclaimed prize, so each turn starts under the same conditions.
        change([](World& world, Record& player) {
            part(player, "wheel")["doors"] = Record();
            world.table("rewards").clear();
        });
        ++stops.at(std::size_t(wonPosition(record(order("spin", 5, 0), "AdventSpot"))));
    }
    // The chances add up to 100, the number of turns, so stops and chances compare directly: 28 to
    // 30 stops pass for the first slot.
    const int chances[] = {29, 25, 20, 14, 7, 5};
    for (std::size_t slot = 0; slot < stops.size(); ++slot) EXPECT_NEAR(stops[slot], chances[slot], 1) << slot;
}

TEST_F(Wheel, RefillsAllSlotsButNoShards) {
    change([](World&, Record& player) { part(player, "wheel")["shards"] = 0; });
    EXPECT_THAT(refusal(refill(4, 150)), HasSubstr("full"));
    EXPECT_THAT(refusal(refill(1, 50)), HasSubstr("price"));
    const Record full = record(refill(1, 150), "AdventSpot");
    EXPECT_EQ(gold(), 850);
    EXPECT_EQ(text(full, "state"), "buy_spin");
    for (const json::value& slot : full.at("spot_rewards").as_array()) {
        EXPECT_FALSE(slot.at("collected").as_bool());
        EXPECT_EQ(slot.at("refill_count"), 1);
    }
    // On door 5 the second spin brought a shard; on a refilled door two spins leave the count at
    // 0.
    for (int spins = 0; spins < 2; ++spins) {
        spin(1, 50);
        claim("trash", 1);
    }
    EXPECT_EQ(shards(), 0);

    change([](World&, Record& player) { part(player, "wheel")["free_refill"] = true; });
    EXPECT_EQ(refusal(refill(1, 0)), "");
    EXPECT_TRUE(flag(door(1), "free_refill_already_used"));
    // A slot must be used up again first, or the next refill would be refused because the door is
    // full and not because of its price.
    spin(1, 50);
    claim("trash", 1);
    EXPECT_THAT(refusal(refill(1, 0)), HasSubstr("price"));
    // The free refill is counted for each door: door 1 has used its own, door 3 has not.
    EXPECT_EQ(refusal(refill(3, 0)), "");
}

TEST_F(Wheel, RefusesWithoutTakingAnything) {
    for (const int closed : {0, 6, 25, -1}) EXPECT_THAT(refusal(spin(closed, 0)), HasSubstr("closed")) << closed;
    // One gold less than a spin costs. The snapshot comes after this change, so it can be compared
    // with the wheel after the refusals.
    change([](World&, Record& player) { player["gold"] = 49; });
    const Record before = read();
    EXPECT_THAT(refusal(spin(3, 50)), HasSubstr("gold"));
    EXPECT_THAT(refusal(refill(3, 150)), HasSubstr("gold"));
    EXPECT_THAT(refusal(spin(3, 0)), HasSubstr("price"));
    EXPECT_EQ(read(), before);
    EXPECT_EQ(gold(), 49);
}

TEST_F(Wheel, BringsAdvisorsWhereNoHeroIsPromisedOrThePlayerHasHim) {
    for (const bool hasHero : {false, true}) {
        // Each case needs an unspoilt world, so the fixture is set up again inside the test.
        SetUp();
        change([&](World& world, Record&) {
            if (hasHero)
                world.add("heroes", {{"player_id", 1001}, {"type", "atalanta"}});
            else
                world.table("benefits").begin()->second.erase("hero");
        });
        EXPECT_EQ(promised(), "");
        spin(5, 0);
        claim("trash", 5);
        spin(5, 50);
        change([&](World& world, Record& player) {
            for (const char* advisor : {"curator", "trader", "priest", "commander", "captain"})
                EXPECT_EQ(advisorEnd(player, advisor), world.now() + 7 * day) << advisor;
            // The count is 0 or 1: the fifth shard adds no hero in either case.
            EXPECT_EQ(world.table("heroes").size(), hasHero);
        });
        servers.load(servers.save());
        EXPECT_EQ(promised(), "");
    }
}

TEST_F(Wheel, EndsWithItsEventButLeavesWhatWasWonAndStoresItAnHourLater) {
    spin(5, 0);
    pass(20 * day);
    EXPECT_THAT(refusal(spin(5, 50)), HasSubstr("not here"));
    // The reward is named by its id, because claim would look it up through the wheel, and the
    // event is over.
    EXPECT_EQ(refusal(player.ask("ApiRewardItem.trash", {{"reward_id", 1021}})), "");
    pass(3600);
    EXPECT_THAT(told(news()), Contains("PremiumInventoryItem").Times(1));
    change([](World& world, Record& player) {
        EXPECT_THAT(world.table("rewards"), IsEmpty());
        const Record old{{"player_id", whole(player, "id")}, {"giver", "wheel"}, {"power_id", "natures_gift"}};
        world.add("rewards", old);  // as earlier versions saved it, without the moment
    });
    EXPECT_THAT(told(news()), Contains("PremiumInventoryItem"));
}

}  // namespace
}  // namespace korvadia::practice
