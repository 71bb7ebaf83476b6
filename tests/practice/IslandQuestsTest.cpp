/*
 * Plays island quests through the client's calls, from the decision between the good and the evil
 * side to the reward. Each test loads a small world of its own with enterWith(), acts through
 * helpers such as decide(), start(), send(), bring() and claim(), and moves the clock with pass()
 * or arrive(). Results are read back as the client would see them at login, through sides() and
 * state(), or straight from the world through change(). A side goes from viable to running or
 * aborted, then to satisfied, and the quest is gone once its reward is claimed. The last test
 * plays all quests on a server of its own.
 */
#include "practice/features/quests/IslandQuests.h"

#include "models/quests/DataIslandQuest.h"
#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/IslandQuests.h"

namespace korvadia::practice {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class IslandQuests : public Practice {
protected:
    // Refusals are ordinary answers and don't count as complaints, so even tests full of refused
    // orders must end without any.
    ~IslandQuests() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // Gives the player this quest on the island of the first town. The second town is on another island.
    void enterWith(const std::string& quest, const std::string& settings = "") {
        // The quest text is pasted into a JSON list, so it may be empty or hold several quests
        // separated by commas. Its "town" counts the towns listed here from 0. The settings are
        // pasted into the world's object in the same way.
        servers.load(R"({"newcomer": {"gold": 50, "records": {"island_quests": [)" + quest + R"(]}, "towns": [
            {"god": "hera", "buildings": {"storage": 20, "farm": 30, "barracks": 5},
             "units": {"sword": 60, "slinger": 60, "catapult": 1, "bireme": 1},
             "resources": {"wood": 900, "stone": 900, "iron": 900}},
            {"island_id": 9, "place": 7, "units": {"sword": 9}}]}, "worlds": {"de1": {)" +
                     settings + "}}}");
        enter();
        home = player.town();
    }
    // Hands the work the records of the player and of the town in home. That town must exist, so
    // home has to be set first and changed if the town is given up.
    void change(const std::function<void(World& world, Record& player, Record& home)>& work) {
        servers.visit("de1", [&](World& world) {
            Record& town = *world.find("towns", home);
            work(world, *world.find("players", whole(town, "player_id")), town);
        });
    }
    // Relies on townsOf() listing the first town before the other one.
    Id otherTown() {
        Id other = 0;
        change([&](World& world, Record& player, Record&) { other = world.townsOf(whole(player, "id")).back(); });
        return other;
    }

    // The quests' sides that the client gets when it enters the world.
    std::map<std::string, Record> sides() {
        // Asks for the whole login data each time, so a test sees what a client entering now would
        // get, not what earlier notices said.
        std::map<std::string, Record> all;
        const Record data = given("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
        for (const json::value& one : data.at("progressables").as_array())
            if (flag(one.as_object(), "is_island_quest"))
                all[text(one.as_object(), "progressable_id")] = one.as_object();
        return all;
    }
    // A side that doesn't exist yields an empty record, which state() reports as "gone".
    Record side(const std::string& name) { return sides()[name + "IslandQuest"]; }
    std::string state(const std::string& name) { return text(side(name), "state", "gone"); }

    // The text of a refusal; empty: none. Sides have names such as "CrusadeGood".
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }
    std::string decide(const std::string& name, Id town = 0) {
        // The decision follows from the end of the name. A town of 0 stands for the home town.
        return refusal(player.ask("ApiIslandQuests.decide", {{"progressable_name", name + "IslandQuest"},
                                                             {"decision", name.ends_with("Good") ? "good" : "evil"},
                                                             {"town_id", town ? town : home}}));
    }
    std::string start(const std::string& name) {
        const Record answer = player.ask("ApiIslandQuests.challenge",
                                         {{"challenge", json::array()}, {"progressable_name", name + "IslandQuest"}});
        // Joins the refusal and the message, so one comparison covers both outcomes. An empty
        // result means that the order was accepted without a word.
        return refusal(answer) + text(answer, "message");
    }
    std::string send(const Record& units, const char* type) {
        // Sends the troops from the town the player is in, to the first quest in the world. Tests
        // with several quests can't choose another one this way.
        const Record answer = player.ask("ApiIslandQuests.sendUnits",
                                         {{"target_id", quest()}, {"params", units}, {"sending_type", type}});
        return refusal(answer) + text(answer, "message");
    }
    std::string bring(const std::string& name, int wood, int stone, int iron) {
        return refusal(player.ask("ApiIslandQuests.challengeResources",
                                  {{"progressable_name", name + "IslandQuest"},
                                   {"challenge", {{"wood", wood}, {"stone", stone}, {"iron", iron}}}}));
    }
    Record claim(const std::string& name, const char* action) {
        return player.ask("ApiIslandQuests.claimReward",
                          {{"progressable_id", name + "IslandQuest"}, {"reward_action", action}, {"state", "closed"}});
    }

    // There must be at least one quest, since the first entry is read without a check.
    Id quest() {
        Id id = 0;
        change([&](World& world, Record&, Record&) { id = world.table("island_quests").begin()->first; });
        return id;
    }
    // Waits until the earliest movement has arrived, and returns how long that took.
    Seconds arrive() {
        Seconds left = 0;
        change([&](World& world, Record&, Record&) {
            // A left of 0 means that no movement has been looked at yet, so the first one is taken
            // whatever its way. Without any movement the result stays 0.
            for (const auto& [id, movement] : world.table("movements"))
                if (const Seconds way = whole(movement, "arrival_at") - time / 1000; !left || way < left) left = way;
        });
        pass(int(left));
        // Asking for news makes the world deal with what has arrived, so the checks that follow
        // see the outcome.
        news();
        return left;
    }
    Record atHome() {
        Troops troops;
        change([&](World& world, Record&, Record& town) { troops = troopsAmong(garrison(world, town)); });
        return troops;
    }
    // Each name is followed by a space, which is why the expected texts end with one.
    std::string powers() {
        std::string all;
        change([&](World& world, Record&, Record&) {
            for (const Record* power : powersOn(world, home)) all += text(*power, "power_id") + " ";
        });
        return all;
    }

    Id home = 0;
};

// A decision needs one of the player's own towns on the quest's island, and it is final: the
// chosen side runs, the other is aborted, and neither can be chosen again.
TEST_F(IslandQuests, AreDecidedOnceAndOnTheirIsland) {
    enterWith(R"({"quest": "Crusade", "town": 0})");
    EXPECT_THAT(decide("CrusadeGood", otherTown()), HasSubstr("another island"));
    EXPECT_THAT(decide("CrusadeGood", 2003), HasSubstr("no such city"));
    // Before the decision no challenge is open, so there is nothing to bring goods to.
    EXPECT_THAT(bring("CrusadeGood", 1, 0, 0), HasSubstr("nothing like that"));
    EXPECT_EQ(decide("CrusadeGood"), "");
    EXPECT_EQ(state("CrusadeGood") + state("CrusadeEvil"), "runningaborted");
    for (const char* side : {"CrusadeGood", "CrusadeEvil"}) EXPECT_THAT(decide(side), HasSubstr("already"));
    // Exchanging is for undecided quests only.
    EXPECT_THAT(refusal(player.ask("ApiIslandQuests.exchange", {{"island_quest_id", side("CrusadeGood").at("id")}})),
                HasSubstr("already"));
    EXPECT_THAT(refusal(claim("CrusadeGood", "use")), HasSubstr("not fulfilled"));
}

TEST_F(IslandQuests, CurseATownForAsLongAsTheyLast) {
    enterWith(R"({"quest": "TheLonePilgrim", "town": 0})", R"("speed": 10)");
    decide("TheLonePilgrimEvil");
    EXPECT_EQ(side("TheLonePilgrimEvil").at("configuration").at("time_to_wait"), 180);
    // The progress stays empty until the player starts the wait. Only then does wait_till appear,
    // 180 seconds ahead.
    EXPECT_EQ(side("TheLonePilgrimEvil").at("progress"), Record());
    EXPECT_EQ(start("TheLonePilgrimEvil"), "");
    EXPECT_THAT(start("TheLonePilgrimEvil"), HasSubstr("already"));
    EXPECT_EQ(side("TheLonePilgrimEvil").at("progress").at("wait_till"), time / 1000 + 180);
    // One second before the end the side is still running and the curse still lies on the town.
    // The last second ends both together.
    pass(179);
    EXPECT_EQ(state("TheLonePilgrimEvil") + " " + powers(), "running pest ");
    pass(1);
    EXPECT_EQ(state("TheLonePilgrimEvil") + " " + powers(), "satisfied ");

    const Record claimed = claim("TheLonePilgrimEvil", "use");
    EXPECT_THAT(told(claimed), AllOf(Contains("CastedPowers"), Contains("IslandQuest"), Contains("-IslandQuest")));
    EXPECT_EQ(powers(), "unit_training_boost ");
    // Claiming removes both sides, the aborted one too, so the second claim finds nothing and is
    // refused.
    EXPECT_THAT(sides(), IsEmpty());
    EXPECT_NE(refusal(claim("TheLonePilgrimEvil", "use")), "");
}

TEST_F(IslandQuests, AreFoughtUntilNobodyIsLeft) {
    enterWith(R"({"quest": "Crusade", "town": 0, "good": "aborted", "evil": "running"})");
    change([&](World& world, Record& player, Record&) {
        world.add("heroes", {{"player_id", player["id"]}, {"type", "atalanta"}, {"home_town_id", home}});
    });
    // The travel time of each unit and hero, asked for beforehand and compared with the real
    // journeys below.
    const Record ways = given("ApiMobileIslandQuests.unitRuntimes", {{"island_quest_town_id", quest()}});
    EXPECT_THAT(send({{"sword", 5}}, "support"), HasSubstr("nothing like that"));
    EXPECT_THAT(send({{"sword", 5}, {"catapult", 1}}, "attack"), HasSubstr("catapults"));
    EXPECT_THAT(send({{"sword", 5}, {"bireme", 1}}, "attack"), HasSubstr("ships"));
    // A hero can't go alone: with 0 swords beside him no troops count as chosen.
    EXPECT_THAT(send({{"sword", 0}, {"heroes", "atalanta"}}, "attack"), HasSubstr("not chosen"));
    // The town has 60 swords, so 61 is one too many.
    EXPECT_THAT(send({{"sword", 61}}, "attack"), HasSubstr("not that many"));
    player.goTo(otherTown());
    EXPECT_THAT(send({{"sword", 5}}, "attack"), HasSubstr("another island"));
    player.goTo(home);

    // Three slingers are too few. The quest goes on after their defeat and can be attacked again.
    EXPECT_EQ(send({{"slinger", 3}}, "attack"), "The attack is on its way.");
    EXPECT_EQ(arrive(), whole(ways, "slinger"));
    EXPECT_EQ(state("CrusadeEvil"), "running");
    EXPECT_EQ(send({{"sword", 50}, {"slinger", 20}, {"heroes", "atalanta"}}, "attack"), "The attack is on its way.");
    // A mixed army is as slow as its slowest member, the hero included.
    EXPECT_EQ(arrive(), std::max({whole(ways, "sword"), whole(ways, "slinger"), whole(ways, "atalanta")}));
    EXPECT_EQ(state("CrusadeEvil"), "satisfied");
    // 50 of the 60 swords were sent, so at most 10 are at home while the survivors are still
    // walking back.
    EXPECT_LT(whole(atHome(), "sword"), 11);
    arrive();
    // More than 40 means that over 30 of the 50 swords came back to join the 10 at home.
    EXPECT_GT(whole(atHome(), "sword"), 40);
    change([&](World& world, Record&, Record&) { EXPECT_TRUE(heroAtHome(world, home)); });
    const Record reports = given("ApiReports.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}});
    // One report for each of the two attacks, the lost one as well.
    EXPECT_EQ(reports.at("elements_total"), 2);

    // With no slot in the inventory the stash is refused, but the reward isn't lost: the same
    // claim succeeds once there is a slot.
    change([](World&, Record& player, Record&) { player["inventory_slots"] = 0; });
    EXPECT_THAT(refusal(claim("CrusadeEvil", "stash")), HasSubstr("full"));
    change([](World&, Record& player, Record&) { player["inventory_slots"] = 1; });
    EXPECT_THAT(told(claim("CrusadeEvil", "stash")), Contains("InventoryItem"));
    // A stashed reward is kept as an item and doesn't take effect on the town.
    EXPECT_EQ(powers(), "");
}

// This side needs 15 units. They count while they stand on the island, whatever their kind, and
// everyone goes home once there are enough.
TEST_F(IslandQuests, GatherTroopsAndSendThemHome) {
    enterWith(R"({"quest": "HeroOfThePopulace", "town": 0, "good": "running", "evil": "aborted"})");
    const auto gathered = [&] {
        return whole(side("HeroOfThePopulaceGood").at("progress").as_object(), "count_units");
    };
    EXPECT_THAT(send({{"bireme", 1}}, "support"), HasSubstr("land units"));
    EXPECT_EQ(send({{"sword", 3}}, "support"), "The support is on its way.");
    const Seconds way = arrive();
    EXPECT_EQ(gathered(), 3);
    const Record away = given("ApiBuildingPlace.getUnitsBeyond", {}, {.version = 2});
    const Record& group = away.at("beyond_array").at(0).as_object();
    // The troops stand at a quest and not in a town, but the client still needs a name to show for
    // the place.
    EXPECT_NE(text(group, "current_town_name"), "");

    EXPECT_EQ(
        refusal(player.ask("ApiUnits.sendBackPart", {{"units_id", group.at("units_id")}, {"params", {{"sword", 1}}}})),
        "");
    // The withdrawn sword stops counting as soon as it leaves, not when it gets home.
    EXPECT_EQ(gathered(), 2);
    EXPECT_EQ(arrive(), way);
    // 60 - 3 sent + 1 returned = 58.
    EXPECT_EQ(whole(atHome(), "sword"), 58);

    send({{"slinger", 12}}, "support");
    // Sets the two groups of slingers one second apart, so that arrive() meets them one after the
    // other.
    pass(1);
    send({{"slinger", 9}}, "support");
    arrive();
    // The 2 swords still there and the first 12 slingers make 14, one short of the goal.
    EXPECT_EQ(gathered(), 14);
    arrive();
    EXPECT_EQ(state("HeroOfThePopulaceGood"), "satisfied");
    // The second group makes it 2 + 12 + 9 = 23, but the count stops at the 15 needed.
    EXPECT_EQ(gathered(), 15);
    arrive();
    // All 60 swords and 60 slingers are back, the surplus ones included: gathering costs no
    // troops.
    EXPECT_EQ(whole(atHome(), "sword") + whole(atHome(), "slinger"), 120);
}

TEST_F(IslandQuests, AreReachedByNobodyWhoseTownIsGone) {
    enterWith(R"({"quest": "Crusade", "town": 0, "good": "aborted", "evil": "running"})");
    EXPECT_EQ(send({{"sword", 50}}, "attack"), "The attack is on its way.");
    const Id other = otherTown();
    // The town is given up while its attack is under way. The 50 swords that would have won must
    // then have no effect.
    change([&](World& world, Record&, Record&) { world.giveUp(home); });
    player.goTo(other);
    // change() looks up the town in home, and arrive() calls it, so home must name a living town
    // before that.
    home = other;
    arrive();
    EXPECT_EQ(state("CrusadeEvil"), "running");
}

// Here the enemies come to the player. The side is fulfilled when their attack has been fought,
// not when it is provoked.
TEST_F(IslandQuests, ProvokeAnAttackOnTheActiveTown) {
    enterWith(R"({"quest": "TheDesperateVillage", "town": 0, "good": "aborted", "evil": "running"})");
    EXPECT_EQ(start("TheDesperateVillageEvil"), "They are on their way.");
    EXPECT_THAT(start("TheDesperateVillageEvil"), HasSubstr("already"));
    change([&](World& world, Record&, Record&) { EXPECT_EQ(incomingAttacks(world, home), 1); });
    EXPECT_EQ(state("TheDesperateVillageEvil"), "running");
    arrive();
    EXPECT_EQ(state("TheDesperateVillageEvil"), "satisfied");
    // The defenders suffer losses, and no movement is left over, so the attackers don't march
    // back.
    EXPECT_LT(whole(atHome(), "sword"), 60);
    change([&](World& world, Record&, Record&) { EXPECT_THAT(world.table("movements"), IsEmpty()); });
}

TEST_F(IslandQuests, TakeNoMoreGoodsThanTheyLack) {
    // The side still lacks 250 wood and 20 iron, but no stone.
    enterWith(
        R"({"quest": "Crusade", "town": 0, "good": "running", "evil": "aborted", "missing": {"wood": 250, "iron": 20}})");
    const auto stocks = [&] {
        Cost stocks;
        change([&](World& world, Record&, Record& town) { stocks = costIn(countResources(world, town)); });
        return stocks;
    };
    const Cost before = stocks();
    // Only stone is offered, of which nothing is missing, so the order is refused.
    EXPECT_THAT(bring("CrusadeGood", 0, 100, 0), HasSubstr("no resources"));
    // Of the 30 iron just 20 are taken, and 250 - 100 = 150 wood remains missing.
    EXPECT_EQ(bring("CrusadeGood", 100, 0, 30), "");
    EXPECT_EQ(side("CrusadeGood").at("progress").at("resources"),
              json::parse(R"({"wood": 150, "stone": 0, "iron": 0})"));
    EXPECT_EQ(bring("CrusadeGood", 500, 500, 500), "");
    EXPECT_EQ(state("CrusadeGood"), "satisfied");
    const Cost after = stocks();
    // Over both deliveries the town pays exactly what was missing: 250 wood, no stone and 20 iron,
    // although 600 wood and 530 iron were offered.
    EXPECT_EQ(after, (Cost{before.wood - 250, before.stone, before.iron - 20}));
}

TEST_F(IslandQuests, AreExchangedForGold) {
    // The second quest belongs to the town on the other island. It matters twice: it is skipped as
    // a replacement, and its town is given up at the end.
    enterWith(R"({"quest": "ThreatFromOutside", "town": 0}, {"quest": "AllJustAnExploit", "town": 1})");
    const auto exchange = [&](const json::value& id) {
        return refusal(player.ask("ApiIslandQuests.exchange", {{"island_quest_id", id}}));
    };
    const Record old = side("ThreatFromOutsideEvil");
    EXPECT_EQ(exchange(old.at("id")), "");
    // The old quest has gone with the first exchange, so repeating the order is refused.
    EXPECT_NE(exchange(old.at("id")), "");
    const Record next = side("CampOfTheDesperateGood");  // the player already has the quest AllJustAnExploit
    // The replacement takes over the dynamic data of the quest it replaces.
    EXPECT_EQ(next.at("dynamic_data"), old.at("dynamic_data"));
    EXPECT_EQ(state("ThreatFromOutsideEvil"), "gone");
    EXPECT_EQ(exchange(next.at("id")), "");
    // The 50 gold of the newcomer pay for two exchanges but not for a third, and the refused one
    // leaves the quest as it was.
    EXPECT_THAT(exchange(side("CaravanWithoutProtectionGood").at("id")), HasSubstr("gold"));
    EXPECT_EQ(state("CaravanWithoutProtectionGood"), "viable");

    change([&](World& world, Record& player, Record&) {
        player["gold"] = 20;
        // Gives up the second town, after which the player has no city on the island of the
        // remaining quest.
        world.giveUp(world.townsOf(whole(player, "id")).back());
    });
    EXPECT_THAT(exchange(side("AllJustAnExploitGood").at("id")), HasSubstr("no city"));
}

TEST_F(IslandQuests, ComeOneAfterAnotherWhenTheGuideIsDone) {
    // Island quests wait for the guide: a newcomer with none of its quests closed gets none.
    enterWith("", R"("quests": true, "speed": 100)");
    EXPECT_THAT(sides(), IsEmpty());
    change([](World&, Record& player, Record&) {
        for (const char* quest :
             {"StartTutorialQuest", "BuildStonerQuest", "BuildFarmQuest", "FirstAttackSpotQuest",
              "BuildFarmingVillage1Quest", "DemandResourcesBPVQuest", "BuildLumberMinorQuest", "BuildStorageQuest"})
            list(player, "closed_quests").push_back(quest);
    });
    EXPECT_THAT(told(news()), Contains("IslandQuest"));
    // One quest shows up as two sides, good and evil.
    EXPECT_EQ(sides().size(), 2);
    // Marks the side as fulfilled directly, which skips the decision and the challenge.
    change([](World& world, Record&, Record&) { world.table("island_quests").begin()->second["good"] = "satisfied"; });
    change([](World& world, Record& player, Record&) {
        world.add("quests", {{"player_id", player["id"]}, {"quest", "FinishIslandQuestWithoutHero"}});
    });
    EXPECT_EQ(text(record(news(), "TutorialQuest"), "state"), "running");
    // Even a reward thrown away counts as a finished quest for the guide, while no power is cast
    // on the town.
    EXPECT_EQ(text(record(claim("AllJustAnExploitGood", "trash"), "TutorialQuest"), "state"), "satisfied");
    EXPECT_EQ(powers(), "");
    // At speed 100 the next quest comes 36 seconds after the claim: 35 must bring nothing, and one
    // more brings it.
    pass(35);
    EXPECT_THAT(told(news()), Not(Contains("IslandQuest")));
    pass(1);
    news();
    EXPECT_EQ(state("CampOfTheDesperateGood"), "viable");
}

// Plays every side to its end. The servers complain of each text without a German translation.
TEST_F(IslandQuests, HaveAStoryWithTwoWaysOut) {
    // A second set of servers that speaks German. It shares the fixture's clock, so pass() moves
    // its time as well.
    Servers german{{.state = KORVADIA_SOURCE "/src/practice/worlds/two-towns.json",
                    .towns = 0,
                    .speaksGerman = true,
                    .clock = [this] { return time.load(); }}};
    Caller reader{german};
    reader.enterAsGuest();
    // The fixture's home stays 0 here because enterWith() isn't called, so helpers that go through
    // change() can't be used in this test.
    const Id town = reader.town();
    std::set<std::string> challenges;
    for (const IslandQuestRule& rule : islandQuestRules()) {
        EXPECT_NE(DataIslandQuest::getDescriptionById(rule.id), "") << rule.id;
        EXPECT_STRNE(rule.sides[0].challenge, rule.sides[1].challenge) << rule.id;
        for (const bool isEvil : {false, true}) {
            Id id = 0;
            german.visit("de1", [&](World& world) {
                Record& home = *world.find("towns", town);
                // Filled up anew for each side, because the sides before it have used up goods and
                // troops.
                setLevel(home, "storage", 20);
                receive(world, home, {5000, 5000, 5000});
                garrison(world, home)["sword"] = 200;
                Record& quest = world.add("island_quests",
                                          {{"player_id", home["player_id"]}, {"quest", rule.id}, {"town_id", town}});
                id = whole(quest, "id");
                tellIslandQuest(world, quest);
            });
            const std::string name = std::string(rule.id) + (isEvil ? "Evil" : "Good") + "IslandQuest";
            // The flag serves as the index: false is 0, the good side, and true is 1, the evil
            // one.
            const std::string challenge = rule.sides[isEvil].challenge;
            // A set, so each kind of challenge counts once however many sides use it.
            challenges.insert(challenge);
            // The answers to this and the next order aren't checked. If one of them is refused,
            // the claim at the end fails and names the side.
            reader.ask("ApiIslandQuests.decide",
                       {{"progressable_name", name}, {"decision", isEvil ? "evil" : "good"}, {"town_id", town}});
            if (challenge == "spend_resources")
                reader.ask(
                    "ApiIslandQuests.challengeResources",
                    {{"progressable_name", name}, {"challenge", {{"wood", 999}, {"stone", 999}, {"iron", 999}}}});
            else if (challenge == "attack_npc" || challenge == "collect_units")
                reader.ask("ApiIslandQuests.sendUnits",
                           {{"target_id", id},
                            {"params", {{"sword", 150}}},
                            {"sending_type", challenge == "attack_npc" ? "attack" : "support"}});
            else
                reader.ask("ApiIslandQuests.challenge", {{"challenge", json::array()}, {"progressable_name", name}});
            // Two hours have to cover the longest wait or journey of all the sides, or the claim
            // below is refused.
            pass(2 * 3600);
            EXPECT_EQ(refusal(reader.ask("ApiIslandQuests.claimReward",
                                         {{"progressable_id", name}, {"reward_action", "use"}, {"state", "closed"}})),
                      "")
                << name;
        }
    }
    EXPECT_EQ(islandQuestRules().size(), 21);
    // Three kinds have branches of their own above and the other three are started by the plain
    // challenge call. A new kind fails here, a reminder to see whether that call suits it.
    EXPECT_EQ(challenges.size(), 6);
    EXPECT_THAT(german.complaints(), IsEmpty());
}

}  // namespace
}  // namespace korvadia::practice
