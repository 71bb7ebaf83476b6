/*
 * Tests the premium advisors: what they cost, how long they stay and what they improve. Each test
 * enters de1, sets the gold directly in the world, orders through the player's calls and lets time
 * go by with pass(). The days left are read from the answers, while the gold is read from the
 * world itself. In these tests 14 days cost 100 gold.
 */
#include "practice/Practice.h"

namespace korvadia::practice {
namespace {

using testing::IsSupersetOf;

class Advisors : public Practice {
protected:
    Advisors() {
        enter();
        // The player's own id is not known beforehand, so it is taken from the owner of the town.
        inWorld([&](World& world) { me = whole(*world.find("towns", player.town()), "player_id"); });
    }
    // Runs after each test, so a complaint of the servers fails even a test whose own checks have
    // passed.
    ~Advisors() override { EXPECT_THAT(servers.complaints(), testing::IsEmpty()); }

    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }
    void set(const char* key, const json::value& value) {
        inWorld([&](World& world) { (*world.find("players", me))[key] = value; });
    }
    Record order(const char* call, const char* advisor) {
        Record params{{"feature_type", advisor}};
        // Only this call gets the parameter; the other orders name just the advisor.
        if (std::string_view(call) == "extendFeature") params["disable_auto_extension"] = false;
        return player.ask(std::string("ApiPremium.") + call, params);
    }
    std::int64_t gold() {
        std::int64_t gold = 0;
        inWorld([&](World& world) { gold = whole(*world.find("players", me), "gold"); });
        return gold;
    }
    // As the latest news say.
    Seconds daysLeft(const Record& answer, const char* advisor) const {
        // The time of the test is in milliseconds and the end of the advisor in seconds. The
        // division drops a day that has begun.
        return (whole(record(answer, "PremiumFeatures"), advisor) - time / 1000) / day;
    }

    Id me = 0;
};

TEST_F(Advisors, AddTheirDaysAndStayAsLongAsTheGoldLasts) {
    set("gold", 450);
    EXPECT_THAT(told(order("extendFeature", "commander")), IsSupersetOf({"PremiumFeatures", "PlayerLedger"}));
    // The second order adds to the first: 14 and 14 days make 28, and 450 gold less twice 100
    // leaves 250.
    EXPECT_EQ(daysLeft(order("extendFeature", "commander"), "commander"), 28);
    EXPECT_EQ(gold(), 250);

    inWorld([&](World& world) { world.add("quests", {{"player_id", me}, {"quest", "PremiumPriestQuest"}}); });
    news();
    const Record tried = order("extendFeature", "priest");
    // The quest gives 3 days, and the order takes no gold for them.
    EXPECT_EQ(daysLeft(tried, "priest"), 3);
    EXPECT_EQ(gold(), 250) << "a quest has offered the priest for nothing";
    EXPECT_EQ(text(record(tried, "TutorialQuest"), "state"), "satisfied");

    order("setAutoExtension", "commander");
    // The 28 paid days run out here, and the extension buys 14 more: 250 becomes 150.
    pass(14 * day);
    pass(14 * day);
    EXPECT_EQ(daysLeft(news(), "commander"), 14);
    EXPECT_EQ(gold(), 150);
    set("gold", 99);
    pass(14 * day);
    // 99 gold are one too few for another extension, so the commander leaves and the gold stays
    // untouched.
    EXPECT_EQ(whole(record(news(), "PremiumFeatures"), "commander"), 0);
    EXPECT_EQ(gold(), 99);
}

TEST_F(Advisors, StayForTheFreeDaysOfTheirQuestBeforeTheyTakeGoldAgain) {
    set("gold", 300);
    order("extendFeature", "commander");
    order("setAutoExtension", "commander");
    inWorld([&](World& world) { world.add("quests", {{"player_id", me}, {"quest", "PremiumCommanderQuest"}}); });
    news();
    // The 14 paid days and the 3 of the quest last 17 days, so on day 16 only the first 100 gold
    // are gone. The extension on day 17 reaches to day 31, which leaves 13 days on day 18.
    pass(16 * day);
    EXPECT_EQ(gold(), 200);
    pass(2 * day);
    const Record later = news();
    EXPECT_EQ(daysLeft(later, "commander"), 13);
    EXPECT_EQ(gold(), 100);
    EXPECT_EQ(text(record(later, "TutorialQuest"), "state"), "satisfied");
}

TEST_F(Advisors, StayUntilTheWorldClosesForTheirShareOfTheGold) {
    set("gold", 300);
    order("extendFeature", "priest");
    order("setAutoExtension", "priest");
    // The extension is due on day 14, when the world has 7 days left. That is half of the usual 14
    // days and costs 50, so 300 gold less 100 and 50 leaves 150.
    inWorld([](World& world) { world.settings()["shutdown_at"] = world.now() + 21 * day; });
    pass(15 * day);
    EXPECT_EQ(daysLeft(news(), "priest"), 6);
    pass(30 * day);
    EXPECT_EQ(gold(), 150);
}

TEST_F(Advisors, BringWhatTheyPromise) {
    const auto favorAnHour = [&](const Record& answer) {
        return number(record(answer, "PlayerGods").at("production_overview").at("zeus").as_object(), "production");
    };
    const auto tradersTime = [&] {
        Id far = 0;
        inWorld([&](World& world) { far = world.townsOn(2).front(); });
        return number(given("ApiTownInfo.getTrading", {{"target_id", far}}), "duration");
    };
    // The town needs a god first, as the favor is read from the entry of Zeus.
    inWorld([&](World& world) { (*world.find("towns", player.town()))["god"] = "zeus"; });
    set("gold", 500);
    // With the priest it is half as much again as the usual 12. No extension was ordered, so the
    // 14 days end it.
    EXPECT_EQ(favorAnHour(order("extendFeature", "priest")), 18);
    pass(14 * day);
    EXPECT_EQ(favorAnHour(news()), 12);

    // Measured to the same town before and after, so that only the captain can make the
    // difference.
    const double before = tradersTime();
    order("extendFeature", "captain");
    EXPECT_LT(tradersTime(), before);
}

}  // namespace
}  // namespace korvadia::practice
