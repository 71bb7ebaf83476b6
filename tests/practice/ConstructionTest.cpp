/*
 * Places and ends building orders through the player's requests and checks the answers, the stock
 * and the news. A test orders, moves the clock with pass, and lets news report what fell due in
 * between. Where a case needs certain levels, gold, troops or settings, it writes them straight
 * into the world with servers.visit, so that no earlier orders or waiting are needed.
 */
#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Construction : public Practice {
protected:
    Construction() { enter(); }

    // A refused order comes back as a record with an error_message, so callers can check either
    // the refusal or the parts told.
    Record order(const char* building, bool isForGold = false) {
        return player.ask("ApiBuildingOrder.buildUp", {{"building_id", building}, {"build_for_gold", isForGold}});
    }
    static double wood(const Record& answer) {
        return number(record(answer, "Town").at("resources").as_object(), "wood");
    }
    static std::int64_t end(const Record& order) { return whole(order, "to_be_completed_at"); }
};

TEST_F(Construction, TakesItsCostAndItsTimeAndTellsOfIt) {
    const Record ordered = order("stoner");
    EXPECT_THAT(told(ordered), ElementsAre("BuildingOrder", "BuildingBuildData", "Town"));
    const Record job = record(ordered, "BuildingOrder");
    EXPECT_EQ(wood(ordered), 1200 - whole(job, "wood"));

    pass(int(whole(job, "building_time")) - 1);
    EXPECT_THAT(told(news()), IsEmpty());
    pass(1);
    const Record done = news();
    EXPECT_THAT(told(done),
                ElementsAre("BuildingBuildData", "Buildings", "Town", "-BuildingOrder", "building_finished"));
    EXPECT_EQ(whole(record(done, "Buildings"), "stoner"), 6);
    // Wood keeps coming in at 108 an hour while the work lasts: a building time of 600 seconds
    // would add 18.
    const double grown = 108.0 / 3600 * double(whole(job, "building_time"));
    EXPECT_NEAR(wood(done), wood(ordered) + grown, 1e-6);
}

TEST_F(Construction, ProducesByEachLevelForItsOwnTime) {
    const Record ordered = order("lumber");
    const int duration = int(whole(record(ordered, "BuildingOrder"), "building_time"));
    const auto production = [](const Record& answer) {
        return number(record(answer, "Town").at("production").as_object(), "wood") / 3600;
    };
    // One jump passes the end of the work, so the time before it has to be counted at the old rate
    // and the hour after it at the new one. With 600 seconds of work and rates of 108 and then 120
    // an hour, 18 + 120 wood would be due.
    pass(duration + 3600);
    const Record done = news();
    double now = 0;
    servers.visit(
        "de1", [&](World& world) { now = number(countResources(world, *world.find("towns", player.town())), "wood"); });
    EXPECT_NEAR(now - wood(ordered), production(ordered) * duration + production(done) * 3600, 1e-6);
}

TEST_F(Construction, WaitsInLineAndMovesUp) {
    const Record first = record(order("lumber"), "BuildingOrder");
    const Record second = record(order("lumber"), "BuildingOrder");
    // The second order starts where the first ends, and with two waiting the queue has no room for
    // a third.
    EXPECT_EQ(whole(second, "created_at"), end(first));
    EXPECT_EQ(text(order("farm"), "error_message"), "The construction queue is full.");

    const Record halved = player.ask("ApiBuildingMain.finishForGold", {{"order_id", first.at("id")}});
    EXPECT_THAT(told(halved), ElementsAre("PlayerLedger", "BuildingOrder", "BuildingOrder", "BuildingBuildData"));
    // Halving the first order pulls the second forward by the same time, which is why two
    // BuildingOrder records are told. The division drops a remainder: 601 seconds save 300.
    const std::int64_t saved = whole(first, "building_time") / 2;
    EXPECT_EQ(end(record(halved, "BuildingOrder")), end(second) - saved);
    EXPECT_EQ(whole(record(halved, "PlayerLedger"), "gold"), 480);

    const Record bought = player.ask("ApiBuildingOrder.buyInstant", {{"order_id", first.at("id")}, {"costs", 15}});
    EXPECT_EQ(whole(record(bought, "Buildings"), "lumber"), 7);
    // With the first order done at once, the second begins now instead of at its planned time.
    EXPECT_EQ(whole(record(bought, "BuildingOrder"), "created_at"), time / 1000);

    const Record cancelled = player.ask("ApiBuildingOrder.cancel", {{"target_town_id", player.town()}});
    EXPECT_THAT(told(cancelled), ElementsAre("-BuildingOrder", "Town", "BuildingBuildData"));
    // No time passes between the two answers, so the difference is the refund alone: nine tenths,
    // rounded down, such as 139 for a cost of 155.
    EXPECT_EQ(wood(cancelled) - wood(bought), whole(second, "wood") * 9 / 10);
}

TEST_F(Construction, IsRefusedWithoutResourcesGoldOrTheRightBuildings) {
    EXPECT_EQ(text(order("theater"), "error_message"), "This building cannot be built now.");
    EXPECT_EQ(text(order("nonsense"), "error_message"), "There is no such building.");
    servers.visit("de1", [&](World& world) { world.find("players", 1001)->at("gold") = 5; });
    EXPECT_EQ(text(order("lumber", true), "error_message"), "You do not have enough gold.");
    servers.visit("de1", [&](World& world) { part(*world.find("towns", player.town()), "resources")["wood"] = 1; });
    // This order is not for gold, so the 5 gold left from the case above do not decide it.
    EXPECT_EQ(text(order("lumber"), "error_message"), "Not enough resources.");
    EXPECT_THAT(told(news()), IsEmpty());
}

TEST_F(Construction, CountsAnOrderedPrerequisiteButFinishesNothingBeforeIt) {
    servers.visit("de1", [&](World& world) { setLevel(*world.find("towns", player.town()), "lumber", 2); });
    EXPECT_EQ(text(order("ironer"), "error_message"), "This building cannot be built now.");
    // With lumber at 2 the ironer is refused. An order that will raise lumber to 3 is enough to
    // let the ironer into the queue, but finishing it at once needs that level to stand.
    order("lumber");
    const Record mine = record(order("ironer"), "BuildingOrder");
    const Record bought = player.ask("ApiBuildingOrder.buyInstant", {{"order_id", mine.at("id")}, {"costs", 5}});
    EXPECT_EQ(text(bought, "error_message"), "A building that this one needs is not finished yet.");
}

TEST_F(Construction, FinishesNoSpecialBuildingWhereAnotherStillStands) {
    servers.visit("de1", [&](World& world) {
        Record& town = *world.find("towns", player.town());
        // The first entry names std::pair because it fixes the element type of the list; the plain
        // braces after it could not be deduced alone.
        for (const auto& [id, level] : {std::pair("main", 25), {"theater", 1}, {"storage", 35}, {"farm", 45}})
            setLevel(town, id, level);
        town["resources"] = {{"wood", 9000}, {"stone", 9000}, {"iron", 9000}};
    });
    const auto finish = [&](const Record& ordered) {
        const json::value id = record(ordered, "BuildingOrder").at("id");
        return player.ask("ApiBuildingOrder.buyInstant", {{"order_id", id}, {"costs", 200}});
    };
    const Record demolition = player.ask("ApiBuildingOrder.tearDown", {{"building_id", "theater"}});
    // The library is accepted while the theater is still only due to go. Finishing it is another
    // matter: the same call fails at first and succeeds once the theater is at 0.
    const Record library = order("library");
    EXPECT_EQ(text(finish(library), "error_message"), "The old building on this site still has to be torn down.");
    EXPECT_EQ(whole(record(finish(demolition), "Buildings"), "theater"), 0);
    EXPECT_EQ(whole(record(finish(library), "Buildings"), "library"), 1);
}

TEST_F(Construction, SoundsForWhoeverWantsToHearOfIt) {
    // The round with false expects no sound and the one with true exactly one, as isWanted is
    // compared as 0 or 1. The second round also proves that an hour is enough for the work to end.
    for (const bool isWanted : {false, true}) {
        servers.visit("de1", [&](World& world) {
            Record& settings = part(*world.find("players", 1001), "settings");
            part(settings, "general_settings")["notification_on_build_finished"] = isWanted;
        });
        order("lumber");
        pass(3600);
        EXPECT_EQ(std::ranges::count(told(news()), "building_finished"), isWanted);
    }
}

TEST_F(Construction, LeavesTheLastLevelOfSenateFarmAndWarehouse) {
    const auto tearDown = [&](const char* id) {
        servers.visit("de1", [&](World& world) { setLevel(*world.find("towns", player.town()), id, 1); });
        return player.ask("ApiBuildingOrder.tearDown", {{"building_id", id}});
    };
    for (const char* id : {"main", "farm", "storage"})
        EXPECT_EQ(text(tearDown(id), "error_message"), "This building cannot be torn down now.") << id;
    EXPECT_THAT(told(tearDown("wall")), ElementsAre("BuildingOrder", "BuildingBuildData", "Town"));
}

TEST_F(Construction, TearsDownALevelInHalfItsTime) {
    servers.visit("de1", [&](World& world) {
        Record& town = *world.find("towns", player.town());
        for (const auto& [id, level] : {std::pair("main", 20), {"farm", 30}, {"storage", 30}})
            setLevel(town, id, level);
        town["resources"] = {{"wood", 9000}, {"stone", 9000}, {"iron", 9000}};
    });
    const auto timeOf = [&](const Record& answer) { return whole(record(answer, "BuildingOrder"), "building_time"); };
    const Seconds built = timeOf(order("theater"));
    // The theater has to stand before it can be torn down. Half its time is rounded down: 201
    // seconds give 100.
    pass(int(built));
    EXPECT_EQ(timeOf(player.ask("ApiBuildingOrder.tearDown", {{"building_id", "theater"}})), built / 2);
}

// For each building the test finds how many people its top level makes room for. With one place
// fewer than that free, the level has to stay; with exactly that many, it may go.
TEST_F(Construction, TearsDownNoRoomThatPeopleNeed) {
    for (const char* building : {"farm", "thermal"}) {
        const auto inTown = [&](const std::function<int(World&, Record & town)>& work) {
            int result = 0;
            servers.visit("de1", [&](World& world) { result = work(world, *world.find("towns", player.town())); });
            return result;
        };
        const auto free = [](World& world, Record& town) { return populationOf(world, town).free(); };
        // Brings the free room to the given number by changing the swords, each taking one person,
        // and asks whether tearing down is offered. With 100 free and 30 wanted, 70 swords join;
        // with 29 free and 30 wanted, one leaves.
        const auto isOfferedWith = [&](int people) {
            inTown([&](World& world, Record& town) {
                Record& troops = garrison(world, town);
                troops["sword"] = whole(troops, "sword") + free(world, town) - people;
                return 0;
            });
            const Record data = record(player.ask("ApiBuildingBuildData.forceUpdate"), "BuildingBuildData");
            return data.at("building_data").at(building).at("can_tear_down").as_bool();
        };
        const int needed = inTown([&](World& world, Record& town) {
            for (const auto& [id, level] : {std::pair("main", 25), {"farm", 20}, {"thermal", 1}})
                setLevel(town, id, level);
            const int before = free(world, town), level = levelOf(town, building);
            // The level is lowered just to measure the room and put back at once, so the
            // demolition below still has it to remove.
            setLevel(town, building, level - 1);
            const int after = free(world, town);
            setLevel(town, building, level);
            return before - after;
        });
        const auto tearDown = [&] { return player.ask("ApiBuildingOrder.tearDown", {{"building_id", building}}); };

        EXPECT_FALSE(isOfferedWith(needed - 1)) << building;
        EXPECT_EQ(text(tearDown(), "error_message"), "This building cannot be torn down now.");
        EXPECT_TRUE(isOfferedWith(needed)) << building;
        const Record people = record(tearDown(), "Town").at("population").as_object();
        EXPECT_EQ(people.at("max"), people.at("blocked")) << "nobody moves in while the work lasts";
        pass(day);
        // Exactly the needed room was free, so after the demolition none is left and none is
        // missing.
        EXPECT_EQ(inTown(free), 0) << building;
    }
}

// Measures each promise without and then with its building or research and compares the ratio.
// What earlier rounds added stays in the town, which does not disturb the ratio because before is
// measured anew each time.
TEST_F(Construction, AndResearchBringWhatTheirTextsPromise) {
    const auto inTown = [&](const std::function<double(World&, Record & town)>& measure) {
        double measured = 0;
        servers.visit("de1", [&](World& world) { measured = measure(world, *world.find("towns", player.town())); });
        return measured;
    };
    inTown([](World&, Record& town) {
        for (const char* building : {"farm", "storage"}) setLevel(town, building, 20);
        town["resources"] = {{"wood", 9000}, {"stone", 9000}, {"iron", 9000}};
        return 0;
    });
    const auto ordered = [&](const char* value) {
        EXPECT_EQ(text(order("lumber"), "error_message"), "");
        return inTown([&](World& world, Record&) {
            const double ordered = number(world.table("building_orders").begin()->second, value);
            // Dropping the order unfinished keeps the lumber level and the queue as they were for
            // the next measurement. Its cost is not given back, so the 9000 set above have to last
            // for all the orders.
            world.table("building_orders").clear();
            return ordered;
        });
    };
    const auto fallenDefenders = [&] {
        inTown([&](World& world, Record& town) {
            // Refilled before each battle, so that the losses with and without the tower start
            // from the same 10000.
            garrison(world, town)["sword"] = 10000;
            startMovement(world, {{"type", "attack"},
                                  {"origin_town_id", 2003},
                                  {"target_town_id", whole(town, "id")},
                                  {"arrival_at", world.now()},
                                  {"units", {{"sword", 5000}}}});
            return 0;
        });
        news();
        return inTown([](World& world, Record& town) { return 10000 - number(garrison(world, town), "sword"); });
    };
    const auto people = [](World& world, Record& town) { return populationOf(world, town).max; };
    const auto speed = [](World& world, Record& town) {
        return speedOf(world, whole(town, "id"), *unitRule("bireme"));
    };

    const struct {
        const char* what;
        std::function<double()> measured;
        double share;
    } promises[] = {{"architecture", [&] { return ordered("wood"); }, 0.9},
                    {"building_crane", [&] { return ordered("building_time"); }, 1 / 1.1},
                    {"diplomacy", [&] { return number(given("ApiBuildingFarm.getData"), "fill_militia"); }, 1.5},
                    {"thermal", [&] { return inTown(people); }, 1.1},
                    {"lighthouse", [&] { return inTown(speed); }, 1.15},
                    {"tower", fallenDefenders, 1 / 1.21}};
    for (const auto& promise : promises) {
        const double before = promise.measured();
        inTown([&](World&, Record& town) {
            if (buildingRule(promise.what))
                setLevel(town, promise.what, 1);
            else
                part(town, "researches")[promise.what] = true;
            return 0;
        });
        EXPECT_NEAR(promise.measured() / before, promise.share, 0.01) << promise.what;
    }
}

TEST_F(Construction, OfAStatueBringsMoreFavorFromThenOn) {
    const auto favor = [&] {
        double favor = 0;
        servers.visit("de1", [&](World& world) { favor = favorOf(world, *world.find("players", 1001), "zeus"); });
        return favor;
    };
    const double before = favor();
    // The order is written straight into the world, without cost or prerequisites, so that the
    // statue is finished after exactly one of the two hours.
    servers.visit("de1", [&](World& world) {
        world.add(
            "building_orders",
            {{"town_id", player.town()}, {"building_type", "statue"}, {"to_be_completed_at", world.now() + 3600}});
    });
    pass(7200);
    EXPECT_THAT(told(news()), testing::Contains("PlayerGods"));
    // The first hour brings 12 at the old rate, the second 18 with the statue. Counting both hours
    // at one rate would give 24 or 36 instead of 30.
    EXPECT_NEAR(favor() - before, 12 + 18, 1e-6);
}

}  // namespace
}  // namespace korvadia::practice
