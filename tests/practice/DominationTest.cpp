/*
 * Plays the late phase of a world as one member of an alliance: the era begins, a last stand is
 * started, and it ends in victory or in failure. Each test loads a stored world, moves the clock
 * with pass and reads what came of it through the player's own calls, while change edits the
 * world's tables directly. The replies are kept in state and answer, so status() and refusal()
 * speak of the latest reply stored there and not of the present moment.
 */
#include "practice/Practice.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class DominationPractice : public Practice {
protected:
    enum { OWN = 1, TROY = 965, HEKTOR = 945, PYLOS = 961 };

    // The changes go to load before the player enters, so the session starts in the altered world.
    // Without changes the goal is already reached and a last stand can be started at once.
    void begin(const Record& changes = {}) {
        load("domination.json", changes);
        enter();
    }
    // Finds the player by the field logged_in_at, so no test needs to know the id. The work gets
    // references into the world, so its edits stay.
    template <class Work>
    void change(Work work) {
        servers.visit("de1", [&](World& world) {
            for (auto& [id, player] : world.table("players"))
                if (player.contains("logged_in_at")) work(world, player);
        });
    }

    // Sends no request. Call era() or shares() first, since after a pass the stored state is out
    // of date.
    Record status() { return part(state, "status"); }
    std::string era() {
        state = given("ApiDominationStatus.read");
        return text(status(), "era");
    }
    // Alliances with a share of 0 are left out, and the others keep the order of the ranking.
    std::vector<double> shares() {
        state = given("ApiDominationStatus.read");
        std::vector<double> all;
        for (const json::value& row : list(state, "alliance_ranking"))
            if (const double share = number(row.as_object(), "domination_percentage")) all.push_back(share);
        return all;
    }
    // The local answer hides the member of the same name, so a later refusal() still speaks of the
    // last order.
    std::pair<Seconds, Seconds> lastStand() {
        const Record answer = player.ask("ApiAllianceStatusDominations.read");
        const Record& own = answer.at("result").at(0).as_object();
        return {whole(own, "last_stand_started_at_timestamp"), whole(own, "last_stand_finished_at_timestamp")};
    }
    std::string refusal() const { return text(answer, "error_message"); }
    std::vector<std::string> start() {
        answer = player.ask("ApiAllianceStatusDominations.startLastStandMode");
        return turns(answer);
    }
    Seconds now() const { return time / 1000; }

    Record state, answer;
};

TEST_F(DominationPractice, ItsEraBeginsOnTheHundredAndTwentiethDay) {
    // The world is 119 days old, so the one day that passes below makes it 120, just when the next
    // calculation is due.
    begin({{"started_in", -119 * day}, {"last_stands", Record()}});
    EXPECT_EQ(era(), "pre_domination");
    EXPECT_EQ(whole(status(), "next_calculation_timestamp"), now() + day);
    EXPECT_THAT(turns(news()), IsEmpty());
    pass(day);
    EXPECT_THAT(turns(news()), ElementsAre("domination_era_started", "domination_value_reached"));
    EXPECT_EQ(text(lastTurn, "alliance_name"), "League of Delos");
    EXPECT_EQ(era(), "domination");
    EXPECT_THAT(shares(), ElementsAre(62.5, 25));
    // Reaching the goal sets the dates by itself: the start is 3 days away and the stand takes 7,
    // so it ends on day 10.
    EXPECT_EQ(lastStand(), std::pair(now() + 3 * day, now() + 10 * day));
}

TEST_F(DominationPractice, LeadersStartTheLastStandAndHoldItForAWeek) {
    begin();
    change([](World&, Record& me) { me["alliance_rights"] = json::array{"invite"}; });
    EXPECT_THAT(start(), IsEmpty());
    EXPECT_EQ(refusal(), "Only founders and leaders may do this.");
    change([](World&, Record& me) { me["alliance_rights"] = json::array{"leader"}; });
    EXPECT_THAT(start(), ElementsAre("domination_last_stand_started"));
    EXPECT_THAT(start(), IsEmpty());
    EXPECT_EQ(refusal(), "Your last stand has already begun.");
    EXPECT_EQ(lastStand(), std::pair(now(), now() + 7 * day));

    // Far beyond the 7 days of the stand, so the siege and both attacks are still open when the
    // world is won.
    const Seconds never = now() + 99 * day;
    change([&](World& world, Record&) {
        world.add("takeovers", {{"origin_town_id", TROY}, {"target_town_id", player.town()}, {"finished_at", never}});
        world.add("movements", {{"type", "attack"},
                                {"origin_town_id", player.town()},
                                {"target_town_id", TROY},
                                {"arrival_at", never},
                                {"units", {{"sword", 1}}}});
        world.add("movements", {{"type", "attack"},
                                {"origin_name", "Pirates"},
                                {"target_town_id", player.town()},
                                {"arrival_at", never},
                                {"units", {{"sword", 1}}}});
    });
    pass(7 * day - 1);
    EXPECT_EQ(era(), "domination");
    pass(1);
    EXPECT_THAT(turns(news()), ElementsAre("domination_world_won"));
    EXPECT_EQ(number(lastTurn, "final_domination_value"), 62.5);
    EXPECT_EQ(era(), "post_domination");
    change([](World& world, Record&) {
        EXPECT_THAT(world.table("takeovers"), IsEmpty());
        // The two flags must differ: the player's own attack turns back, and the one with an
        // origin_name doesn't.
        for (const auto& [id, movement] : world.table("movements"))
            EXPECT_NE(flag(movement, "returning"), movement.contains("origin_name"));
    });
    EXPECT_EQ(whole(status(), "winning_alliance_id"), OWN);
    EXPECT_EQ(whole(status(), "shutdown_timestamp"), now() + 14 * day);
    answer = player.ask("ApiTownInfo.sendUnits", {{"params", {{"sword", 9}}},
                                                  {"sending_type", "attack"},
                                                  {"attacking_strategies", json::array{"regular"}},
                                                  {"isTargetInSameAlliance", false},
                                                  {"target_id", TROY},
                                                  {"id", player.town()}});
    EXPECT_EQ(refusal(), "The world is at peace.");
    change([](World& world, Record& me) {
        std::map<Id, std::int64_t> levels;
        for (const auto& [id, artifact] : world.table("artifacts"))
            levels[whole(artifact, "player_id")] = whole(artifact, "level");
        EXPECT_EQ(levels[whole(me, "id")], 4);  // 3 levels for each member, and one more for the strongest
        EXPECT_EQ(levels[HEKTOR], 3);           // for the second alliance
    });
    pass(14 * day);
    answer = news();
    EXPECT_EQ(text(answer, "status"), "invalid_session");
    EXPECT_THAT(refusal(), testing::HasSubstr("closed its gates"));
}

TEST_F(DominationPractice, AVictoryIsToldToWhoeverComesAMonthLater) {
    begin();
    start();
    // The stand ended after 7 days, but the 14 days until the shutdown count from this late visit.
    // Counted from the victory, they would have been over on day 21.
    pass(30 * day);
    EXPECT_THAT(turns(news()), testing::Contains("domination_world_won"));
    // Called only to refresh state for the status() below.
    era();
    EXPECT_EQ(whole(status(), "shutdown_timestamp"), now() + 14 * day);
}

TEST_F(DominationPractice, ALastStandFailsBelowTheGoal) {
    begin();
    start();
    // This town is worth 12.5 points, which takes the share from 62.5 to 50 at the next
    // calculation.
    change([](World& world, Record&) { world.handOver(*world.find("towns", PYLOS), HEKTOR); });
    EXPECT_THAT(shares(), ElementsAre(62.5, 25));  // the shares only change with the next calculation
    pass(day);
    EXPECT_THAT(turns(news()), IsEmpty());  // with 50 % the goal is still reached
    change([](World& world, Record&) { world.handOver(*world.find("towns", 962), HEKTOR); });
    pass(day);
    EXPECT_THAT(turns(news()), ElementsAre("domination_value_reached", "domination_last_stand_failed"));
    // Two zeros mean that no last stand is running or planned.
    EXPECT_EQ(lastStand(), std::pair(Seconds(0), Seconds(0)));
    EXPECT_THAT(start(), IsEmpty());
    EXPECT_EQ(refusal(), "Your alliance has not reached the goal.");
}

}  // namespace
}  // namespace korvadia::practice
