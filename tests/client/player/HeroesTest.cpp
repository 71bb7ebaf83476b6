/*
 * Checks the rules for heroes: their values by level, their states by the clock, their lists and
 * the slots of the overview. The fixture enters one world with three kinds of heroes and a single
 * owned hero, and the tests then send records for that hero or for new ones. Times in records are
 * seconds, while the questions about a hero's state take milliseconds.
 */
#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

class Heroes : public ToldWorld {
protected:
    Heroes() {
        // The null among the player's heroes must not stop the reading of the rest.
        enter(R"({"feature_flags":{"heroes_enabled":true},"data_heroes":{
            "a":{"name":"Zeno","description":"%1 and %1","description_args":{"1":{"value":0.1,"level_mod":0.01}}},
            "b":{"name":"ajax","description":"%1"},"c":{"name":"Helena","exclusive":true}},
            "player_heroes":[{"id":1,"type":"a","home_town_id":5,"cured_at":1000,"town_arrival_at":2000},null],
            "heroes_model":{"available_slots":3,"culture_points_for_next_slot":8,
                            "experience_limits":{"2":100,"3":250,"4":500}}})");
    }
    // Both models are bound before the constructor's body enters the world, so they must stay the
    // same objects when the records arrive.
    PlayerHeroesModel& heroes = get<PlayerHeroesModel>();
    StaticHeroesModel& kinds = get<StaticHeroesModel>();
};

TEST_F(Heroes, HaveValuesByTheirLevelAndStatesByTheClock) {
    // The value is 0.1 + 5 * 0.01 = 0.15, shown as 15 in both places. Hero "b" has a placeholder
    // but no arguments, which gives 0.
    EXPECT_EQ(kinds.getAvailableHeroByType("a")->getDescriptionForLevel(5), "15 and 15");
    EXPECT_EQ(kinds.getAvailableHeroByType("b")->getDescriptionForLevel(5), "0");
    EXPECT_EQ(StaticHeroData::calculateAttributeForLevel(33, 7), 56);

    const auto meta = get<HeroesMetaModel>().get_heroesMetaModelData();
    // Levels without a limit need 0 points. Level 4 has the highest limit and is the top level,
    // while level 5 beyond it is not counted as one.
    for (const auto& [level, points] : {std::pair{1, 0}, {2, 100}, {4, 500}, {5, 0}}) {
        EXPECT_EQ(meta->getRequiredExperienceForLevel(level), points);
        EXPECT_EQ(meta->isMaxLevel(level), level == 4);
    }

    const auto hero = heroes.getPlayerHeroForTown(5);
    // The second of the cure still counts as injured, one millisecond later does not. An attack
    // also has to wait for the arrival at 2000 seconds, and that moment itself is enough.
    EXPECT_TRUE(hero->isInjured(1'000'000));
    EXPECT_FALSE(hero->isInjured(1'000'001));
    EXPECT_FALSE(hero->isAbleToAttack(1'999'999));
    EXPECT_TRUE(hero->isAbleToAttack(2'000'000));
    // News is due right after the cure, but no longer 700 seconds later. Once the arrival at 2000
    // seconds has passed as well, it is due again.
    for (const auto& [ms, isDue] :
         {std::pair{1'000'000, false}, {1'000'001, true}, {1'700'000, false}, {9'000'000, true}})
        EXPECT_EQ(hero->isNewsDue(ms), isDue) << ms;
}

// Some servers keep the time of an old cure, and tell it in every answer.
TEST_F(Heroes, OnlyACureThatIsStillToEndIsAwaited) {
    get<Session>().activeTownId = 5;
    get<HeartbeatModel>().startHeartbeat();
    // The clock runs on between the rounds: the first ends at NOW + 10 and the second at NOW + 20,
    // so the cure at NOW + 15 falls into the second.
    for (const int end : {NOW - 3600, NOW + 15}) {
        change("PlayerHero", R"({"id":1,"cured_at":)" + std::to_string(end) + "}");
        // Drops earlier calls, so that what is left below was sent by the heartbeat.
        takeCalls();
        loop.advance(10'000);
        EXPECT_EQ(takeCalls().empty(), end < NOW);
    }
}

TEST_F(Heroes, ComeAndGoAndAreListedByName) {
    std::vector<int> told;
    heroes.get_updateSignal().add(&ear, [&](const BaseUpdateData& change) { told.push_back(change.elementId); });
    change("PlayerHero", R"({"id":3,"type":"c"})");
    EXPECT_FALSE(heroes.hasRecruitedAllHeroes());
    change("PlayerHero", R"({"id":2,"type":"b"})");
    // A hero of an unknown kind is still taken in and listed.
    change("PlayerHero", R"({"id":4,"type":"stranger"})");
    EXPECT_TRUE(heroes.hasRecruitedAllHeroes());

    std::string order;
    for (const auto& hero : heroes.getPlayerHeroesAsVector()) order += hero->heroType + " ";
    for (const auto& kind : kinds.get_allHeroesAsVector()) order += kind->name + " ";
    // The player's heroes are listed by name without regard to case: ajax, Helena, stranger, Zeno.
    // Among the kinds the lower-case ajax comes last.
    EXPECT_EQ(order, "b c stranger a Helena Zeno ajax ");

    remove("PlayerHero", 9);
    remove("PlayerHero", 1);
    // Removing the unknown id 9 tells nothing.
    EXPECT_THAT(told, testing::ElementsAre(3, 2, 4, 1));
    EXPECT_FALSE(heroes.getPlayerHeroByType("a"));
}

TEST_F(Heroes, TheOverviewHasTakenAndFreeSlotsAndOneToUnlock) {
    // Passes as many copies of hero 1 as are owned and writes each slot as the first letter of its
    // state and the culture level it needs.
    const auto slots = [&](std::size_t owned, int inTheWorld) {
        std::string letters;
        for (const auto& slot :
             get<HeroesMetaModel>().getHeroesForOverview({owned, heroes.getPlayerHeroById(1)}, inTheWorld))
            letters += slot->state[0] + std::to_string(slot->requiredCultureLevelToUnlock);
        return letters;
    };
    // Three slots are open: two are taken, one is free, and one more can be unlocked at culture
    // level 8.
    EXPECT_EQ(slots(2, 10), "c0c0u0l8");
    // More heroes than open slots are still all shown, with no free slot between them and the
    // locked one.
    EXPECT_EQ(slots(4, 10), "c0c0c0c0l8");
    // A world with two heroes has no use for more than two slots, so the locked one is left out.
    EXPECT_EQ(slots(1, 2), "c0u0");
}

}  // namespace

}  // namespace korvadia
