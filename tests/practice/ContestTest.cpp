/*
 * Plays the contest through the athlete's requests and checks points, scores, ranks and gold. Each
 * test starts from the same saved world, loaded in SetUp, then sends orders and moves the clock
 * with pass, after which news brings what has ended. State that a case needs at once, such as gold
 * or skill points, is written into the world with change. At the end the servers must have no
 * complaints.
 */
#include "practice/Practice.h"
#include "practice/Rankings.h"
#include "practice/Town.h"
#include "practice/Written.h"

namespace korvadia::practice {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

// The first world of contest.json. The athlete has 250 training points, and 180 hoplites train him for another hour.
class Contest : public Practice {
protected:
    void SetUp() override {
        servers.load(json::serialize(stateIn(KORVADIA_SOURCE "/src/practice/worlds/contest.json")));
        player.enter("Leonidas", "molon labe");
        player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    }
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    Record order(const std::string& method, const Record& params = {}) {
        return player.ask("ApiKorvathlonAthlete." + method, params);
    }
    Record train(const char* unit, int amount) {
        return order("startTraining", {{"unit_type", unit}, {"amount", amount}});
    }
    Record spend(const char* which) { return order("updateSkills", {{"skill", which + std::string("_skill_points")}}); }
    // An accepted order gives an empty text here, so comparing with "" checks for success.
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }
    static Record athlete(const Record& answer) { return record(answer, "KorvathlonAthlete"); }
    Record athlete() { return given("ApiKorvathlonAthlete.read"); }
    std::size_t trainings() { return order("getTrainingOrders").at("result").as_array().size(); }
    std::int64_t gold() { return whole(me(), "gold"); }

    // Returns a copy, so that the state from before an order can be compared with the one after
    // it.
    Record me() {
        Record copy;
        servers.visit("de1", [&](World& world) { copy = *world.find("players", 1001); });
        return copy;
    }
    void change(const std::function<void(World& world, Record& player)>& work) {
        servers.visit("de1", [&](World& world) { work(world, *world.find("players", 1001)); });
    }
    std::int64_t atHome(const char* unit) {
        std::int64_t count = 0;
        change(
            [&](World& world, Record&) { count = whole(garrison(world, *world.find("towns", player.town())), unit); });
        return count;
    }
};

TEST_F(Contest, TrainsWithUnitsThatDoNotComeBack) {
    const Record begun = train("sword", 50);
    EXPECT_THAT(told(begun), AllOf(Contains("Units"), Contains("TrainingOrder"), Contains("KorvathlonAthlete")));
    // Fifty swords at 30 seconds each take 1500 seconds, and at 2 points each they bring 100.
    EXPECT_EQ(whole(record(begun, "TrainingOrder"), "to_be_completed_at"), time / 1000 + 1500);
    EXPECT_EQ(atHome("sword"), 270);
    pass(1499);
    EXPECT_THAT(told(news()), IsEmpty());
    pass(1);
    const Record ended = news();
    EXPECT_THAT(told(ended), Contains("-TrainingOrder"));
    EXPECT_EQ(whole(athlete(ended), "training_points"), 350);

    // The boost adds a fifth, 120 points instead of 100, and runs out 5100 seconds after the start
    // of the test.
    EXPECT_EQ(whole(athlete(order("buyBonus")), "training_bonus_ends_at"), time / 1000 + 3600);
    train("sword", 50);
    pass(1500);
    EXPECT_EQ(whole(athlete(news()), "training_points"), 350 + 120);
    train("rider", 10);  // each rider counts as three people
    pass(900);
    // Ten riders as 30 people bring 30 * 2 * 1.2 = 72. The hoplites began before the boost but end
    // within it, so they bring 180 * 2 * 1.2 = 432 rather than 360.
    EXPECT_EQ(whole(athlete(news()), "training_points"), 470 + 72 + 432);  // with the hoplites' points
    EXPECT_EQ(atHome("sword"), 220);
    // Begun at 3900 seconds and ended at 5400, this training outlasts the boost and still gets it
    // in full.
    train("sword", 50);
    pass(1500);
    EXPECT_EQ(whole(athlete(news()), "training_points"), 974 + 120) << "the boost has ended before this training";
}

TEST_F(Contest, LetsNobodyTrainBeyondItsEnd) {
    // This leaves 1500 seconds. Fifty swords would end exactly with the contest, which is already
    // too late; 49 need 1470 and fit.
    pass(2332800 - 1500);
    EXPECT_EQ(refusal(train("sword", 50)), "The contest ends before this training.");
    EXPECT_EQ(atHome("sword"), 320);
    EXPECT_EQ(refusal(train("sword", 49)), "");
    EXPECT_EQ(refusal(order("buyBonus")), "The contest ends before this boost.");
    EXPECT_EQ(gold(), 1000);
}

TEST_F(Contest, SpendsSkillPointsAndTakesThemBackForGold) {
    EXPECT_THAT(refusal(order("resetSkills")), HasSubstr("not spent"));
    spend("first");
    const Record spent = athlete(spend("second"));
    // Two skill points cost 200 of the 250, and the 50 left do not pay for a third.
    EXPECT_EQ(whole(spent, "training_points"), 50);
    EXPECT_EQ(whole(spent, "current_level"), 2);
    EXPECT_THAT(refusal(spend("third")), HasSubstr("no skill points"));
    const Record back = athlete(order("resetSkills"));
    EXPECT_EQ(whole(back, "training_points"), 250);
    EXPECT_EQ(whole(back, "current_level") + whole(back, "first_skill_points"), 0);
    EXPECT_EQ(gold(), 950);
}

TEST_F(Contest, HasOneFreeAttemptAnHour) {
    spend("first");
    spend("second");
    const Record free = order("doAttempt");
    EXPECT_EQ(whole(result(free), "score"), 145);  // 130, and some luck
    EXPECT_EQ(whole(result(free), "laurels"), 14);
    EXPECT_EQ(number(record(free, "KorvathlonRanking"), "score"), 250.5);
    EXPECT_FALSE(flag(athlete(free), "has_free_attempt"));
    EXPECT_THAT(refusal(order("doAttempt")), HasSubstr("has to wait"));
    // A bought attempt costs 50 gold and does not move the wait, which still counts from the free
    // attempt above.
    EXPECT_EQ(whole(given("ApiKorvathlonAthlete.buyAttempt"), "score"), 135);
    EXPECT_EQ(gold(), 950);
    pass(3599);
    EXPECT_THAT(refusal(order("doAttempt")), HasSubstr("has to wait"));
    pass(1);
    EXPECT_EQ(whole(result(order("doAttempt")), "score"), 152);
    EXPECT_EQ(gold(), 950);
}

TEST_F(Contest, RanksByTheBestScoreAmongSettlersWithATenthOfTheirPoints) {
    std::int64_t strongest = 0;
    change([&](World& world, Record&) { strongest = playersByMerit(world).front().points; });
    const auto rankWith = [&](double score) {
        // The best score is written directly, and the attempt is bought to have the ranking told.
        // If the strongest settler had 5000 points he would count as 500, so 500.1 ranks first and
        // 499.9 second.
        change([&](World&, Record& player) { part(player, "athlete")["best_score"] = score; });
        return whole(record(order("buyAttempt"), "KorvathlonRanking"), "position");
    };
    EXPECT_EQ(rankWith(double(strongest) / 10 + 0.1), 1);
    EXPECT_EQ(rankWith(double(strongest) / 10 - 0.1), 2);
}

TEST_F(Contest, CountsTheSkillThatSuitsTheDisciplineTwice) {
    // With skills of 1, 2 and 4, a score without luck is 100 plus 10 for each point, the suited
    // skill counted again: 100 + 10 * (7 + 1) for strength, (7 + 2) for speed and (7 + 4) for
    // endurance.
    constexpr int strength = 180, speed = 190, endurance = 210;
    const struct {
        const char* kind;
        std::vector<int> scores;
    } contests[] = {{"korvathlon_summer", {speed, strength, endurance, strength}},
                    {"korvathlon_winter", {speed, endurance, speed, strength}},
                    {"korvathlon_worldcup", {strength, strength, endurance, speed}}};
    for (const auto& [kind, scores] : contests) {
        // Each round plays the contest to its end, so the world is loaded again to have a running
        // one for the next kind.
        SetUp();
        change([&](World& world, Record& player) {
            part(world.table("benefits").begin()->second, "params")["skin"] = kind;
            player["gold"] = 1000;
            player["athlete"] = {{"first_skill_points", 1}, {"second_skill_points", 2}, {"third_skill_points", 4}};
        });
        for (const int score : scores) {
            change([](World&, Record& player) { part(player, "athlete")["lot"] = 383; });  // no luck
            const Record now = athlete();
            EXPECT_EQ(whole(given("ApiKorvathlonAthlete.buyAttempt"), "score"), score)
                << kind << ' ' << text(now, "discipline");
            // Jumps to the moment the discipline ends, so the next attempt meets the next
            // discipline; after the fourth the contest is over.
            pass(int(whole(now, "discipline_start") + whole(now, "discipline_duration") - time / 1000));
        }
    }
    EXPECT_THAT(refusal(order("read")), HasSubstr("no contest"));
    EXPECT_THAT(refusal(order("buyAttempt")), HasSubstr("no contest"));
    EXPECT_EQ(gold(), 800);
}

TEST_F(Contest, RefusesWithoutTakingAnything) {
    const std::int64_t swords = atHome("sword");
    EXPECT_THAT(refusal(train("sword", int(swords) + 1)), HasSubstr("not that many"));
    EXPECT_THAT(refusal(train("sword", 0)), HasSubstr("not chosen"));
    EXPECT_THAT(refusal(train("sword", -5)), HasSubstr("not chosen"));
    for (const char* unit : {"catapult", "bireme", "militia", "nobody"})
        EXPECT_THAT(refusal(train(unit, 1)), HasSubstr("cannot train")) << unit;
    EXPECT_EQ(refusal(train("sword", 1)), "");
    // The hoplites hold one place and the sword just sent holds the other, so a third training
    // needs a bought slot.
    EXPECT_THAT(refusal(train("sword", 1)), HasSubstr("taken"));
    EXPECT_EQ(atHome("sword"), swords - 1);

    EXPECT_EQ(whole(athlete(order("buySlot")), "extra_slot_count"), 1);
    EXPECT_EQ(refusal(train("sword", 1)), "");
    EXPECT_EQ(whole(athlete(order("buySlot")), "extra_slot_count"), 2);
    EXPECT_EQ(gold(), 700);
    EXPECT_THAT(refusal(order("buySlot")), HasSubstr("open"));
    EXPECT_EQ(refusal(order("buyBonus")), "");
    EXPECT_THAT(refusal(order("buyBonus")), HasSubstr("already"));
    // A point has to be spent first, or resetSkills would be refused for that and not for the
    // gold. Both orders below cost 50, one more than is left.
    spend("first");
    change([](World&, Record& player) { player["gold"] = 49; });
    const Record before = me();
    for (const char* dear : {"buyAttempt", "resetSkills"}) EXPECT_THAT(refusal(order(dear)), HasSubstr("gold")) << dear;
    EXPECT_EQ(me().at("athlete"), before.at("athlete"));
    EXPECT_EQ(gold(), 49);
    EXPECT_EQ(trainings(), 3);
}

}  // namespace
}  // namespace korvadia::practice
