/*
 * Gives powers as gifts, stored items, offered rewards and daily gifts, and checks what the client
 * is then told of the town or the player, and what is refused. The fixture brings one town into a
 * known state and fetches the news once, so that the next fetch tells of the test's own changes.
 * Gifts go straight into the world through use(), whereas claims, stored items and daily gifts go
 * through calls of the player. Time stands still until a test passes it, which makes stocks exact
 * and lets the tests step over the end of a boost.
 */
#include "practice/Powers.h"

#include "practice/Practice.h"
#include "practice/Refusal.h"
#include "practice/Town.h"

namespace korvadia::practice {
namespace {

using testing::HasSubstr;

// Gives powers to a player in the first town, and checks what the client is told.
struct GivenPowers : Practice {
    GivenPowers() {
        enter();
        inWorld([&](World& world) {
            for (const auto& [id, town] : world.table("towns"))
                if (text(town, "name") == "Megara") home = id, me = whole(town, "player_id");
            Record& town = *world.find("towns", home);
            setLevel(town, "farm", 20);
            town["god"] = nullptr;
            town["resources"] = {{"wood", 500}, {"stone", 500}, {"iron", 500}};
            (*world.find("players", me))["gold"] = 0;
        });
        // Takes the notices of the login and of the changes above, which would otherwise turn up
        // in the first answer that a test reads.
        news();
    }
    // A refusal by the rules of the game is not a complaint: several tests here provoke refusals
    // through the player and still end without one.
    ~GivenPowers() override { EXPECT_THAT(servers.complaints(), testing::IsEmpty()); }

    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }

    // Errors of usePower come out of the visit, so a refused power throws Refusal here and the
    // news are not fetched.
    Record use(const char* power, const Record& values = {}) {
        inWorld([&](World& world) {
            usePower(world, *world.find("towns", home), {{"power_id", power}, {"configuration", values}});
        });
        return news();
    }
    std::string claim(const char* order, Id reward) {
        return text(player.ask("ApiRewardItem." + std::string(order), {{"reward_id", reward}}), "error_message");
    }

    Id me = 0, home = 0;
};

TEST_F(GivenPowers, GiveAtOnceWhatTheySay) {
    // The town held 500 of each resource, and an amount of 50 at level 3 adds 50 * 3 = 150.
    const Record supplied = record(use("instant_resources", {{"amount", 50}, {"level", 3}}), "Town");
    EXPECT_EQ(supplied.at("resources").at("wood").to_number<int>(), 650);
    EXPECT_EQ(whole(record(use("instant_gold", {{"amount", 70}}), "PlayerLedger"), "gold"), 70);
    EXPECT_EQ(whole(record(use("instant_currency"), "PlayerLedger"), "coins_of_wisdom"), 10);
    EXPECT_EQ(whole(record(use("instant_unit_package", {{"type", "archer"}}), "Units"), "archer"), 5);

    EXPECT_THROW(use("instant_unit_package", {{"amount", 5000}}), Refusal);
    EXPECT_THROW(use("instant_favor"), Refusal) << "without a god";
    EXPECT_THROW(use("korvathlon_championship_3"), Refusal) << "the world has no contest";
    inWorld([&](World& world) { (*world.find("towns", home))["god"] = "hera"; });
    const Record gods = record(use("instant_favor", {{"amount", 900}}), "PlayerGods");
    EXPECT_EQ(gods.at("production_overview").at("hera").at("current").to_number<int>(), 500) << "the rest is lost";
}

TEST_F(GivenPowers, CountWhileTheyLast) {
    const auto production = [&](const Record& town) { return town.at("production").at("wood").to_number<double>(); };
    const auto room = [&](const Record& town) { return town.at("population").at("max").to_number<int>(); };
    inWorld([&](World& world) {
        setLevel(*world.find("towns", home), "lumber", 20);
        (*world.find("towns", home))["god"] = "hera";
    });
    // It doesn't matter which gift this is. It makes the server tell the town, whose production
    // and room are the values before the boosts.
    const Record plain = record(use("instant_resources"), "Town");

    use("resource_boost");
    const Record boosted = record(use("population_boost", {{"amount", 70}}), "Town");
    EXPECT_NEAR(production(boosted), 1.3 * production(plain), 1);
    EXPECT_EQ(room(boosted), room(plain) + 70);
    const Record gods = record(use("favor_boost", {{"percent", 100}}), "PlayerGods");
    EXPECT_EQ(gods.at("production_overview").at("hera").at("production").to_number<int>(), 24);

    use("resource_boost");  // a second time, which doubles the duration
    // The first 12 hours are over by one second. The population boost was used once and has ended,
    // while the resource boost was used twice and lasts 24 hours, so it ends with the next 12.
    pass(12 * 3600 + 1);
    const Record later = record(news(), "Town");
    EXPECT_NEAR(production(later), 1.3 * production(plain), 1);
    EXPECT_EQ(room(later), room(plain));
    pass(12 * 3600);
    EXPECT_EQ(production(record(news(), "Town")), production(plain));
}

TEST_F(GivenPowers, LeaveRoomForWhoeverNeedsIt) {
    const auto fillUntilFree = [&](int people) {
        inWorld([&](World& world) {
            const Record& town = *world.find("towns", home);
            Record& troops = garrison(world, town);
            // A swordsman takes the room of one person here. With 200 free and 69 wanted, 131 are
            // added; with 69 free and 70 wanted, the difference is -1 and one leaves.
            troops["sword"] = whole(troops, "sword") + populationOf(world, town).free() - people;
        });
    };
    use("population_boost", {{"amount", 70}});
    fillUntilFree(69);
    pass(REWARD_DURATION);
    // The boost gave 70 people and just 69 are free, so its end would leave one without room. It
    // therefore runs for another full duration, counted from now.
    EXPECT_EQ(whole(record(news(), "CastedPowers"), "end_at"), time / 1000 + REWARD_DURATION);
    fillUntilFree(70);
    pass(REWARD_DURATION);
    const Record people = record(news(), "Town").at("population").as_object();
    // Now 70 are free, the boost ends, and the town is exactly full.
    EXPECT_EQ(people.at("max"), people.at("blocked"));
}

TEST_F(GivenPowers, AreNotUsedUpForNothing) {
    const auto useStored = [&](const char* power) {
        Id item = 0;
        inWorld([&](World& world) {
            storePower(world, me, {{"power_id", power}});
            // The table is ordered by id, so its last item is the one just stored.
            item = world.table("inventory_items").rbegin()->first;
        });
        return text(player.ask("ApiInventoryItem.utilize", {{"inventory_item_id", item}}), "error_message");
    };
    EXPECT_THAT(useStored("favor_boost"), HasSubstr("worships a god"));
    EXPECT_EQ(useStored("population_boost"), "");
    EXPECT_EQ(useStored("population_boost"), "") << "nobody lives there yet, and the room stays longer";
    inWorld([&](World& world) {
        Record& town = *world.find("towns", home);
        garrison(world, town)["sword"] = populationOf(world, town).free();
        town["god"] = "hera";
    });
    EXPECT_THAT(useStored("population_boost"), HasSubstr("still need their room"));
    EXPECT_EQ(useStored("favor_boost"), "");
    inWorld([&](World& world) { EXPECT_EQ(world.table("inventory_items").size(), 2) << "both that were refused"; });
    use("population_boost");  // a gift that can't wait is taken all the same
}

TEST_F(GivenPowers, WaitUntilTheyAreClaimed) {
    const auto offer = [&](Id id) {
        inWorld([&](World& world) { offerPower(world, me, {{"reward_id", id}, {"power_id", "instant_gold"}}); });
    };
    offer(1);
    inWorld([&](World& world) {
        // Eight items fill the inventory, so reward 1 can be used at once but not stashed.
        for (int slot = 0; slot < 8; ++slot) storePower(world, me, {{"power_id", "happiness"}});
    });
    EXPECT_THAT(claim("stash", 1), HasSubstr("full"));
    EXPECT_EQ(claim("execute", 1), "");
    EXPECT_THAT(claim("execute", 1), HasSubstr("already"));

    // Pays for two extensions, from 8 slots to 10, and not for a third.
    inWorld([&](World& world) { (*world.find("players", me))["gold"] = 150; });
    player.ask("ApiInventory.extend");
    offer(2);
    EXPECT_EQ(claim("stash", 2), "");
    const Record extended = record(player.ask("ApiInventory.extend"), "Inventory");
    EXPECT_EQ(whole(extended, "accessible_slots"), 10);
    EXPECT_THAT(text(player.ask("ApiInventory.extend"), "error_message"), HasSubstr("gold"));
}

TEST_F(GivenPowers, ComeEveryDay) {
    const auto accept = [&](int option) {
        Record today;
        inWorld([&](World& world) { today = part(*world.find("players", me), "gift"); });
        return player.ask("ApiGifts.accept", {{"gift_id", whole(today, "id")}, {"option", option}});
    };
    const auto nextDay = [&] {
        pass(86400);
        return given("ApiDailyLoginGift.read");
    };
    EXPECT_THAT(text(accept(1), "error_message"), HasSubstr("no god"));
    EXPECT_EQ(record(accept(0), "Town").at("resources").at("wood").to_number<int>(), 600);
    EXPECT_THAT(text(accept(0), "error_message"), HasSubstr("already"));
    EXPECT_EQ(given("ApiDailyLoginGift.read"), Record());

    nextDay();
    nextDay();
    EXPECT_EQ(nextDay().at("rewards").at(1), json::parse(R"({"gold": 5})"));
    EXPECT_EQ(whole(record(accept(1), "PlayerLedger"), "gold"), 5);
    // Gifts that aren't accepted don't stop the count: days 2 and 3 were passed over, and the
    // level still reaches 8 on the eighth day.
    for (int day = 5; day < 8; ++day) nextDay();
    EXPECT_EQ(whole(nextDay(), "level"), 8);
    EXPECT_THAT(told(accept(0)), testing::Contains("PremiumInventoryItem"));
}

}  // namespace
}  // namespace korvadia::practice
