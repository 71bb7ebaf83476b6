/*
 * Checks the contest's models against server replies written by hand, with no screens involved. A
 * test enters a world from JSON, lets a model send its requests, and feeds back each reply with
 * answer or refuse, while the clock moves by loop.advance. The expectations cover values derived
 * from that state, the calls that were sent, and what a model still reports once the world has
 * been left.
 */
#include "messages/LogErrorSignals.h"
#include "models/contest/KorvathlonAthleteModel.h"
#include "models/contest/KorvathlonModel.h"
#include "models/contest/KorvathlonOpenSignal.h"
#include "models/contest/KorvathlonSkinData.h"
#include "models/contest/KorvathlonTrainingOrders.h"
#include "models/happenings/HappeningModel.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;

struct ContestModels : ToldWorld {
    // The events began 10 seconds before NOW and last 1000, so they end 990 seconds after it.
    // Tests that advance the loop further than that outlive them.
    static std::string events(const std::vector<std::string>& params) {
        std::string all;
        for (const auto& event : params)
            all += (all.empty() ? "" : ",") + JsonValue::object()
                                                  .set("benefit_type", "largeicon")
                                                  .set("start", NOW - 10)
                                                  .set("duration", 1000)
                                                  .set("params", event)
                                                  .view()
                                                  .write();
        return R"({"events": [)" + all + "]}";
    }
};

TEST_F(ContestModels, AnAttemptIsFreeOrBoughtByTheMomentInWhichItIsSent) {
    enter(R"({"KorvathlonAthlete": {"next_free_participation_at": 1700000001, "has_free_attempt": false}})");
    auto& athlete = get<KorvathlonAthleteModel>();
    // The free attempt is due one second after NOW, so this one is bought. Once the 1000 ms below
    // have passed, the same call sends doAttempt, although has_free_attempt was told as false: the
    // time decides.
    athlete.participate();
    answer(R"({"score": 12.5, "rank": 3, "laurels": 1})");
    loop.advance(1000);
    athlete.participate();
    answer("{}");
    EXPECT_THAT(takeCalls(), ElementsAre("ApiKorvathlonAthlete.buyAttempt", "ApiKorvathlonAthlete.doAttempt"));

    // The reference stays in use after leaving, so the model must forget its state. Otherwise the
    // free time that has already passed would still count.
    leave();
    EXPECT_FALSE(athlete.hasFreeAttempt());
}

TEST_F(ContestModels, ThePoolOfPointsMakesSkillPointsAndABoostRunsOut) {
    enter(R"({"Korvathlon": {"id": 1, "extra_slot_costs": [100, 200]},
              "KorvathlonAthlete": {"training_points": 250, "training_points_per_skillpoint": 100,
                  "current_level": 3.7, "training_bonus_ends_at": 1700000600, "third_skill_points": 4,
                  "skill_data": [{"id": "A"}, {"id": "B"}, {"id": "Skill_Endurance"}, {"id": "D"}]}})");
    const auto& athlete = get<KorvathlonAthleteModel>();
    // 250 points at 100 each make 2 skill points, with 50 left towards the next. The level 3.7 is
    // cut down to 3, not rounded.
    EXPECT_EQ(athlete.getAvailableSkillPoints(), 2);
    EXPECT_EQ(athlete.getCurrentPoints(), 50);
    EXPECT_EQ(athlete.getCurrentLevel(), 3);
    // Four skills are sent and three are kept, so D drops out. The texture is the id in lower
    // case, and third_skill_points belongs to index 2.
    ASSERT_EQ(athlete.getSkills().size(), 3U);
    EXPECT_EQ(athlete.getSkills()[2].imageTextureId, "skill_endurance");
    EXPECT_EQ(athlete.getSkills()[2].amount, 4);
    // 600 of 3600 seconds are left, which is 16.67 percent. A length of 0 gives a full bar instead
    // of a division by zero.
    EXPECT_NEAR(athlete.getBonusProgress(3600), 100 / 6., 0.001);
    EXPECT_EQ(athlete.getBonusProgress(0), 100);
    // This lands exactly on the boost's end, and at that moment it no longer counts as active.
    loop.advance(600'000);
    EXPECT_FALSE(athlete.isBonusActive());

    const auto& contest = get<KorvathlonModel>();
    // An index past the end of the price list costs 0, and so does index 0 once leaving has
    // emptied the list.
    EXPECT_THAT(
        (std::array{contest.getCurrentSlotPrice(0), contest.getCurrentSlotPrice(1), contest.getCurrentSlotPrice(2)}),
        ElementsAre(100, 200, 0));
    leave();
    EXPECT_EQ(contest.getCurrentSlotPrice(0), 0);
    EXPECT_EQ(athlete.getAvailableSkillPoints(), 0);
}

TEST_F(ContestModels, WhoeverReadsTheContestHearsOnceWhetherAllHasCome) {
    enter("{}");
    struct Reader : Listener {
        void hear(bool isAllRead) { answers.push_back(isAllRead); }
        std::vector<bool> answers;
    } reader;
    const auto read = [&] { get<KorvathlonOpenSignal>().dispatch({&reader, &Reader::hear}); };
    read();
    // One dispatch waits for three replies. The first two must stay silent, and the third brings
    // the single call to the listener.
    answer("{}");
    answer("{}");
    EXPECT_THAT(reader.answers, ElementsAre());
    answer("[]");
    EXPECT_THAT(reader.answers, ElementsAre(true));
    read();
    answer("{}");
    // One success and two refusals still give one call, with false.
    refuse("There is no contest.");
    refuse("There is no contest.");
    EXPECT_THAT(reader.answers, ElementsAre(true, false));
}

TEST_F(ContestModels, AnAnswerThatNewsHasOvertakenIsAskedForAgain) {
    enter("{}");
    auto& athlete = get<KorvathlonAthleteModel>();
    athlete.read();
    // This news arrives while the read is under way. The reply with level 1 is therefore dropped
    // and the read sent again, which is why a second answer is needed before the slot count
    // appears.
    athlete.update(JsonValue::parse(R"({"id": 1, "current_level": 2})"));
    answer(R"({"current_level": 1})");
    EXPECT_EQ(athlete.getCurrentLevel(), 2);
    answer(R"({"current_level": 2, "extra_slot_count": 1})");
    EXPECT_EQ(athlete.getExtraSlotCount(), 1);
}

// The news of the training's end may arrive before an older answer that still lists it.
TEST_F(ContestModels, ATrainingThatTheServerNoLongerListsGoesWhenItsTimeIsOver) {
    enter(R"({"training_orders": [{"id": 7, "to_be_completed_at": 1700000100},
                                  {"id": 3, "to_be_completed_at": 1699999999}]})");
    auto& orders = get<KorvathlonTrainingOrders>();
    // Order 3 was listed second but comes first. It ended one second before NOW, so it is overdue;
    // the time is passed in milliseconds.
    EXPECT_EQ(orders.getTrainingOrdersVector()[0]->id, 3);
    EXPECT_TRUE(orders.isAnyOverdue(NOW * 1000.));
    orders.getTrainingOrders();
    // The reply lists only 9. Order 3 is over and goes, while 7 has 100 seconds left and stays
    // although it is not listed.
    answer(R"([{"id": 9, "to_be_completed_at": 1700000200}])");
    ASSERT_EQ(orders.getTrainingOrdersVector().size(), 2U);
    EXPECT_EQ(orders.getTrainingOrdersVector()[0]->id, 7);
    EXPECT_FALSE(orders.isAnyOverdue(NOW * 1000.));
}

TEST_F(ContestModels, TheSkinIsThatOfTheContestAndOneThatNobodyKnowsNeverStarts) {
    // The rota event comes first, so the skin must be picked by the event's type and not by its
    // position.
    enter(events({R"({"type": "rota", "skin": "rota"})", R"({"type": "korvathlon", "skin": "korvathlon_winter"})"}));
    EXPECT_EQ(get<KorvathlonSkinDataFactory>().get_skinData().id, "korvathlon_winter");
    loop.advance(1'000'000);
    EXPECT_EQ(get<KorvathlonSkinDataFactory>().get_skinData().id, "korvathlon_winter");
    leave();

    get<LogMessageSignal>().add(&ear, &Ear::hear);
    // The clock stands 1000 seconds past NOW, but events() dates the next event around NOW.
    // Setting the time back puts it inside its run.
    get<HeartbeatModel>().setServerTimeFromUnixTimestamp(NOW);
    enter(events({R"({"type": "korvathlon", "skin": "korvathlon_moon"})"}));
    // The unknown skin is logged once. The event still exists as the active one, but the player is
    // not eligible for it.
    EXPECT_EQ(ear.times, 1);
    EXPECT_FALSE(get<HappeningModel>().get_activeHappening()->isPlayerEligibleForHappening());
}

}  // namespace
}  // namespace korvadia
