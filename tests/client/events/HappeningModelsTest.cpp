/*
 * Checks the models of the mermaid and the gate without a screen, by entering with a JSON world
 * and then telling single records. A change updates the same model or mission object that the test
 * already holds, so references stay valid through later changes. Fields that a record leaves out
 * keep their former value, which is why the tests tell partial records after a full start. Time
 * only moves when the loop is advanced.
 */
#include "models/happenings/MermaidModel.h"
#include "models/happenings/SpawnHappeningModels.h"
#include "models/town/ResourcesVo.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

TEST_F(ToldWorld, TheMermaidKeepsHerGiftUntilAnotherIsTold) {
    enter(R"({"feature_flags": {}, "data_powers": {"shell": {"id": "shell"}}, "event_data": {"mermaid": {
        "start_date": 1699999000, "end_date": 1700000100, "visible": true,
        "reward": {"id": 31, "type": "power", "power_id": "shell", "configuration": {"amount": 750}}}}})");
    auto& mermaid = get<MermaidModel>();
    mermaid.get_updateSignal().add(&ear, &Ear::hear);
    // The end belongs to the event: the last second is still active and the next one is not.
    EXPECT_TRUE(mermaid.isHappeningActive(1700000100));
    EXPECT_FALSE(mermaid.isHappeningActive(1700000101));

    // Only the visibility is told, so the end and the reward from the start must survive.
    change("Mermaid", R"({"visible": false})");
    EXPECT_EQ(ear.times, 1);
    EXPECT_FALSE(mermaid.get_isVisible());
    // The end is told in seconds and handed out in milliseconds, hence the three added zeros.
    EXPECT_EQ(mermaid.get_endsAtMs(), 1700000100000);
    EXPECT_EQ(mermaid.get_reward()->get_id(), 31);
    // A new reward replaces the old one even if its power is unknown: "lost" is not in
    // data_powers, so no reward is left.
    change("Mermaid", R"({"visible": true, "reward": {"power_id": "lost", "configuration": {}}})");
    EXPECT_FALSE(mermaid.get_reward());

    leave();
    // This time lies within the former event, so the model must have forgotten its dates as well.
    EXPECT_FALSE(mermaid.get_isVisible() || mermaid.isHappeningActive(1700000000));
}

struct GateModels : ToldWorld {
    void tell(int stones, bool isFinished, int end = 1700000100) {
        // The two equal end rewards are read as one type with the amount 2.
        change("Spawn", R"({"start_date": 1700000000, "end_date": )" + std::to_string(end) + R"(, "stones": )" +
                            std::to_string(stones) + R"(, "event_finished": )" + (isFinished ? "true" : "false") +
                            R"(, "end_rewards": [{"power_id": "happiness"}, {"power_id": "happiness"}]})");
    }
    static std::string mission(int id, const char* more) {
        // The extra text must be complete key and value pairs, since it is put in before the
        // closing brace.
        return R"({"mission_id": )" + std::to_string(id) +
               R"(, "needed_units": {"sword": 20}, "resources_amount": 900, "favor": 50, )" + more + "}";
    }
};

TEST_F(GateModels, TheGateIsOpenInItsTimeUntilThePlayerHasClosedIt) {
    enter(R"({"event_data": {"spawn": {"spawn_skin": "hydra", "general": {"stones": 2}, "missions": []}}})");
    auto& gate = get<SpawnHappeningGeneralModel>();
    EXPECT_FALSE(gate.get_isHappeningActive());
    // The dates come only now. The skin isn't told again and must still be the one from the start.
    tell(3, false);
    EXPECT_TRUE(gate.get_isHappeningActive());
    EXPECT_EQ(gate.get_skin(), "hydra");
    EXPECT_EQ(gate.get_rewardType(), "happiness");
    EXPECT_EQ(gate.get_rewardAmount(), 2);
    tell(6, true);
    EXPECT_FALSE(gate.get_isHappeningActive());
    // An end equal to NOW already closes the gate, though event_finished is false.
    tell(6, false, NOW);
    EXPECT_FALSE(gate.get_isHappeningActive());
}

TEST_F(GateModels, AMissionThatIsOverIsAskedForEverMoreRarely) {
    // Mission 1 ends at second 10. Mission 2 has the end 0, which means that no troops are away,
    // and must cause no calls.
    enter(R"({"event_data": {"spawn": {"missions": [)" + mission(1, R"("end_at": 1700000010)") + "," +
          mission(2, R"("end_at": 0)") + "]}}}");
    auto& missions = get<SpawnHappeningMissionsModel>();
    const auto running = missions.get_missions()[0];
    const auto pass = [&](int seconds) {
        for (int second = 0; second < seconds; ++second) {
            // Goes second by second and answers each open request before the next one, so that a
            // request left open can't hold up later ones.
            loop.advance(1000);
            while (!http.open.empty()) answer("true");
        }
        return takeCalls().size();
    };
    get<HeartbeatModel>().startHeartbeat();
    EXPECT_EQ(pass(9), 0U);
    // The first 9 seconds lie before the end. In the 60 after it a call each second would make
    // about 60; only 6 are allowed.
    EXPECT_EQ(pass(60), 6U);

    change("SpawnMission", mission(1, R"("end_at": 1700000010, "is_finished": true)"));
    // Mission 9 isn't among those the world began with. It is overdue and not finished, yet it
    // must not start the asking again.
    change("SpawnMission", mission(9, R"("end_at": 1700000010)"));
    EXPECT_TRUE(running->isFinished);
    EXPECT_EQ(pass(60), 0U);

    const auto reward = missions.getMissionReward(1);
    // resources_amount holds for each of the three resources: 3 * 900 = 2700.
    EXPECT_EQ(reward->get_wood() + reward->get_stone() + reward->get_iron(), 3 * 900);
    EXPECT_EQ(reward->favor, 50);
    // An unknown mission gives an empty reward and not null.
    EXPECT_EQ(missions.getMissionReward(9)->get_wood(), 0);
}

}  // namespace
}  // namespace korvadia
