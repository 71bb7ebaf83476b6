/*
 * Checks the last age of a world, in which alliances build wonders: founding, deliveries, building
 * stages, victory, the end of the world and the gains for members. Orders go through the player's
 * client and their refusals are compared word for word, while servers.visit reads or rewrites
 * records directly to reach states that would take long to play. Time moves only through pass, and
 * news then fetches what has happened since. A test must call begin before anything else, and
 * those with two cases call it again for a fresh world.
 */
#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/features/war/Troops.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class WondersPractice : public Practice {
protected:
    // These are ids in the wonders table of wonders.json and run on from 921, so STATUE is 922 and
    // NOBODYS_SITE 928. Their order must match that file.
    enum { COLOSSUS = 921, STATUE, LIGHTHOUSE, PYRAMID, TEMPLE, FREE_SITE, MAUSOLEUM, NOBODYS_SITE };

    // The changes are laid over the world's file, so that a test can shift its dates or settings
    // before the player enters.
    void begin(const Record& changes = {}) {
        load("wonders.json", changes);
        enter();
    }
    // As a template this takes work on a Record& as well as on a const Record&. The wonder must
    // exist, for the record is dereferenced at once.
    template <class Work>
    void change(Id wonder, Work work) {
        servers.visit("de1", [&](World& world) { work(*world.find("wonders", wonder)); });
    }
    // Returns a copy, which stays as it was when the server's record changes; call it again to see
    // the new state.
    Record site(Id wonder) {
        Record found;
        change(wonder, [&](const Record& record) { found = record; });
        return found;
    }
    // The text of the refusal; empty: the order was carried out.
    std::string order(const char* call, Id wonder, Record params = {}) {
        // The requests name an island and not a wonder, so the island is looked up from the site's
        // record for each order.
        params["island_id"] = whole(site(wonder), "island_id");
        answer = player.ask(std::string("ApiWonders.") + call, params);
        return text(answer, "error_message");
    }
    std::string found(Id site, const char* type) { return order("buildWonderOnIsland", site, {{"wonder_type", type}}); }
    // Stone and iron are sent as 0, so that wood alone decides whether the order is accepted.
    std::string send(Id wonder, int wood) {
        return order("sendResources", wonder, {{"wood", wood}, {"stone", 0}, {"iron", 0}});
    }

    static constexpr const char* leadersOnly = "Only founders and leaders may do this.";
    Record answer;
};

TEST_F(WondersPractice, AreFoundedAfterTheGracePeriodEachTypeOnce) {
    // A negative number lies in the past: the age began six days ago, which is still too early.
    // One more day makes seven, and founding is allowed.
    begin({{"age_of_wonder_started_in", -6 * day}});
    EXPECT_EQ(found(FREE_SITE, "mausoleum_of_halicarnassus"), "The time of the wonders has not come yet.");
    pass(day);
    // A type the alliance has already and a type that does not exist get the same refusal.
    EXPECT_EQ(found(FREE_SITE, "colossus_of_rhodes"), "Your alliance cannot build this wonder.");
    EXPECT_EQ(found(FREE_SITE, "tower"), "Your alliance cannot build this wonder.");
    EXPECT_EQ(found(MAUSOLEUM, "mausoleum_of_halicarnassus"), "This place does not belong to your alliance.");
    EXPECT_EQ(found(FREE_SITE, "mausoleum_of_halicarnassus"), "");
    // This refusal concerns the place and not the type, so the same gardens can be founded on the
    // next site.
    EXPECT_EQ(found(FREE_SITE, "hanging_gardens_of_babylon"), "A wonder stands here already.");

    const Record data = given("ApiWonders.getData", {{"id", site(NOBODYS_SITE)["island_id"]}}, {.version = 3});
    EXPECT_TRUE(flag(data, "alliance_controls_island"));
    EXPECT_EQ(found(NOBODYS_SITE, "hanging_gardens_of_babylon"), "");
    // Founding on a site without an owner gives it to the player's alliance.
    EXPECT_EQ(whole(site(NOBODYS_SITE), "alliance_id"), 1);
}

TEST_F(WondersPractice, MembersSendGoodsAndLeadersBuild) {
    begin();
    // Without their rights all players are plain members, who may send goods but neither build nor
    // found.
    servers.visit("de1", [](World& world) {
        for (auto& [id, member] : world.table("players")) member.erase("alliance_rights");
    });
    // The site holds 31'000 wood, so this would make 80'001. The next amount would fit the wonder
    // but exceeds what the traders can carry.
    EXPECT_EQ(send(COLOSSUS, 49'001), "The wonder does not need that much.");
    EXPECT_EQ(send(COLOSSUS, 14'000), "Your traders cannot carry that much.");
    EXPECT_EQ(send(COLOSSUS, 1'000), "");
    EXPECT_EQ(whole(site(COLOSSUS), "wood"), 31'000);
    // With 31'000 there and 1'000 under way, 48'001 more would again make 80'001. The stock itself
    // grows when the traders arrive, within the hour.
    EXPECT_EQ(send(COLOSSUS, 48'001), "The wonder does not need that much.");  // the goods on their way count, too
    pass(3600);
    EXPECT_EQ(whole(site(COLOSSUS), "wood"), 32'000);
    EXPECT_EQ(order("startNextBuildingPhase", STATUE), leadersOnly);
    EXPECT_EQ(found(FREE_SITE, "mausoleum_of_halicarnassus"), leadersOnly);

    servers.visit("de1", [](World& world) {
        for (auto& [id, member] : world.table("players")) member["alliance_rights"] = json::array{"founder"};
    });
    EXPECT_EQ(order("startNextBuildingPhase", COLOSSUS), "The wonder still lacks resources.");
    EXPECT_EQ(order("decreaseBuildTimeWithFavor", STATUE), "Nobody works on this wonder now.");
    EXPECT_EQ(order("startNextBuildingPhase", STATUE), "");
    EXPECT_EQ(order("startNextBuildingPhase", STATUE), "This wonder cannot grow now.");
    // Sets the count of gifts directly instead of sending five orders; at 5 a further gift is
    // refused.
    change(STATUE, [](Record& wonder) { wonder["favor_gifts"] = 5; });
    EXPECT_EQ(order("decreaseBuildTimeWithFavor", STATUE), "The gods have done enough for this stage.");
    pass(3 * 3600);
    // the lighthouse was upgraded, too
    EXPECT_THAT(turns(news()), ElementsAre("world_wonder_upgraded", "world_wonder_upgraded"));
    EXPECT_EQ(text(lastTurn, "title"), "Statue of Zeus at Olympia");
    EXPECT_EQ(whole(site(STATUE), "expansion_stage"), 3);
}

TEST_F(WondersPractice, TheirAgeEndsTheWorld) {
    // The world is 60 seconds short of its 180th day and has no age of wonders yet, so that the
    // start falls exactly after pass(60).
    begin({{"started_in", -180 * day + 60}, {"age_of_wonder_started_in", nullptr}});
    EXPECT_THAT(turns(news()), IsEmpty());
    pass(60);
    EXPECT_THAT(turns(news()), ElementsAre("world_wonders_start"));

    // First three wonders of the player's alliance are finished, and then the last of the seven.
    const auto finish = [&](std::initializer_list<Id> wonders) {
        for (const Id id : wonders)
            change(id, [&](Record& wonder) {
                // Stage 9 with its completion due at this moment lets the next news finish the
                // last stage, so a wonder is completed without goods or waiting.
                wonder["expansion_stage"] = 9;
                wonder["stage_completed_at"] = time / 1000;
            });
        return turns(news());
    };
    EXPECT_THAT(finish({STATUE, LIGHTHOUSE, PYRAMID}), ElementsAre("world_wonder_completed", "world_wonder_completed",
                                                                   "world_wonder_completed", "world_wonders_winner"));
    EXPECT_THAT(text(lastTurn, "text"), testing::HasSubstr("League of Delos"));
    // The free site gets its type in the record, without an order. Six wonders are finished
    // through the helper in this test; the temple is not among them.
    change(FREE_SITE, [](Record& wonder) { wonder["wonder_type"] = "hanging_gardens_of_babylon"; });
    EXPECT_THAT(finish({COLOSSUS, FREE_SITE, MAUSOLEUM}),
                ElementsAre("world_wonder_completed", "world_wonder_completed", "world_wonder_completed",
                            "world_wonders_all_built"));
    Id another = 0;
    servers.visit("de1", [&](World& world) {
        // A second colossus, of another alliance, is reported as completed but brings neither a
        // new winner nor another message that all are built.
        another = whole(world.add("wonders", {{"wonder_type", "colossus_of_rhodes"}, {"alliance_id", 2}}), "id");
    });
    EXPECT_THAT(finish({another}), ElementsAre("world_wonder_completed"));
    // The age lasts 90 days from its start, and no time has passed since then. The shutdown is
    // counted from its end, 14 days on.
    pass(90 * day);
    EXPECT_THAT(turns(news()), ElementsAre("world_wonders_end"));
    servers.visit("de1", [](World& world) {
        EXPECT_EQ(whole(world.settings(), "shutdown_at"), world.now() + 14 * day);
        EXPECT_FALSE(world.table("artifacts").empty());
    });
}

TEST_F(WondersPractice, AfterTheirAgeNobodyWinsByTheFourth) {
    for (const bool isLate : {false, true}) {
        // The age has 600 seconds left. A wonder completed after 599 still wins, but one completed
        // after exactly 600 comes too late; the world is shut down either way.
        begin({{"age_of_wonder_started_in", -90 * day + 600}});
        for (const Id id : {STATUE, LIGHTHOUSE, PYRAMID})
            change(id, [&](Record& wonder) {
                wonder["expansion_stage"] = 9;
                wonder["stage_completed_at"] = time / 1000 + (isLate ? 600 : 599);
            });
        // The whole day passes before the news is fetched, so the moment of completion must decide
        // and not the moment it is noticed.
        pass(day);
        news();
        servers.visit("de1", [&](World& world) {
            EXPECT_EQ(whole(world.settings(), "winning_alliance_id"), isLate ? 0 : 1);
            EXPECT_TRUE(world.settings().contains("shutdown_at"));
        });
    }
}

TEST_F(WondersPractice, ZeusGivesTheWinnersASpark) {
    for (const bool hasLevels : {false, true}) {
        begin({{"artifact_levels", hasLevels}, {"winning_alliance_id", 1}});
        servers.visit("de1", [&](World& world) {
            Record& me = *world.find("players", ownerOf(world, player.town()));
            EXPECT_EQ(whole(godsRecord(world, me), "max_favor"), 500);
            Record& second = *world.find("players", 942);
            // Alliance 2 is in the list handed to endWorld but is not the winner, so its member
            // must get no spark.
            second["alliance_id"] = 2;
            endWorld(world, std::vector<Id>{1, 2});
            // The limit of 500 rises by 50 without artifact levels, and by 12 with them.
            EXPECT_EQ(whole(godsRecord(world, me), "max_favor"), hasLevels ? 512 : 550);
            EXPECT_FALSE(flag(second, "zeus_spark"));
        });
    }
}

TEST_F(WondersPractice, FinishedOnesAndArtifactsGiveTheMembersWhatTheyPromise) {
    using Gains = std::map<std::string, double>;
    begin();
    // Collects the eight values in one visit, so they belong to the same moment and can be
    // compared before and after.
    const auto gains = [&] {
        Gains now;
        servers.visit("de1", [&](World& world) {
            const Id town = player.town(), me = ownerOf(world, town);
            const Record& delos = *world.find("towns", town);
            Record gods = godsRecord(world, *world.find("players", me));
            Odds odds;
            addZeal(world, {{"origin_town_id", town}}, odds);
            now = {{"stone", productionPercent(world, town, "stoner")},
                   {"people", populationOf(world, delos).max},
                   {"favor", number(part(part(gods, "production_overview"), "zeus"), "production")},
                   {"zeal", odds.bloodlust},
                   {"ships", speedOf(world, town, *unitRule("bireme"))},
                   {"walkers", speedOf(world, town, *unitRule("sword"))},
                   {"founding", double(foundingTime(world, me))},
                   {"storage", double(storedIn(world, delos))}};
        });
        return now;
    };
    const Gains before = gains();
    servers.visit("de1", [&](World& world) {
        for (auto& [id, wonder] : world.table("wonders")) wonder["alliance_id"] = 1;
        (*world.find("wonders", FREE_SITE))["wonder_type"] = "hanging_gardens_of_babylon";
        // Stage 10 counts as finished here, so the wonders take effect without being built.
        for (auto& [id, wonder] : world.table("wonders")) wonder["expansion_stage"] = 10;
        for (const char* artifact : {"athenas_cornucopia", "palladion"})
            world.add("artifacts",
                      {{"player_id", ownerOf(world, player.town())}, {"artifact", artifact}, {"level", 5}});
    });
    const Gains after = gains();
    // Rounds the ratio to three digits, so that a tiny error in the division does not matter:
    // 1.09996 becomes 1.1 and equals the literal.
    const auto grown = [&](const char* what) { return std::round(1000 * after.at(what) / before.at(what)) / 1000; };
    EXPECT_EQ(grown("stone"), 1.1);
    EXPECT_EQ(grown("people"), 1.1);
    EXPECT_EQ(grown("favor"), 1.1);
    // Zeal is compared as an amount and not as a ratio.
    EXPECT_EQ(after.at("zeal"), 10);
    EXPECT_EQ(grown("ships"), 1.1);
    // Only ships gain speed; the sword's stays as it was. Founding is a time, so there a ratio
    // below 1 is the gain.
    EXPECT_EQ(grown("walkers"), 1);
    EXPECT_EQ(grown("founding"), 0.93);
    EXPECT_EQ(grown("storage"), 1.06);
}

TEST_F(WondersPractice, AmbrosiaGivesMoreWoodOnSmallIslands) {
    begin();
    servers.visit("de1", [&](World& world) {
        const Id me = ownerOf(world, player.town());
        const auto settle = [&](Id island) {
            return whole(world.settle({{"island_id", island}, {"buildings", {{"lumber", 10}, {"stoner", 10}}}}, me),
                         "id");
        };
        // The small island is the first one without villages, and the world must have one, for the
        // result of find is dereferenced. Both towns get equal buildings.
        const Id large = settle(1), small = settle(std::ranges::find(world.sea().islands(), 0, &Island::villages)->id);
        const auto made = [&](Id town) {
            const Record record = townRecord(world, *world.find("towns", town));
            const Record& production = record.at("production").as_object();
            return std::pair(number(production, "wood"), number(production, "stone"));
        };
        const auto [wood, stone] = made(small);
        world.add("artifacts", {{"player_id", me}, {"artifact", "ambrosia"}, {"level", 5}});
        // At level 5 wood grows by 30 percent and is cut to a whole number: 47 would give 61.1 and
        // so 61. Stone does not change.
        EXPECT_EQ(made(small), std::pair(std::trunc(1.3 * wood), stone));
        // Compares the large island with what the small one made before the artifact, which works
        // because both towns produced the same then.
        EXPECT_EQ(made(large), std::pair(wood, stone));
    });
}

}  // namespace
}  // namespace korvadia::practice
