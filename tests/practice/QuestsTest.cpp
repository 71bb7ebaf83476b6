/*
 * Checks that quests begin, are satisfied, pay and lead on to others. A quest is told as satisfied
 * once the world meets its condition; ApiProgressable.progressTo then closes it, pays the reward
 * and answers with the quests that begin. The tests of Quests shape the world by hand through
 * change() and read the notices of an answer with questsIn(). Newcomer instead plays from a
 * world's file by ordinary calls, to show that a player can go through the line with what they
 * have. Both fixtures expect at their end that the servers had nothing to complain of.
 */
#include "models/quests/DataQuests.h"
#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/Written.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/villages/Villages.h"
#include "practice/rules/Quests.h"

namespace korvadia::practice {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::UnorderedElementsAre;

class Quests : public Practice {
protected:
    // A guest whose first town was just founded.
    Quests() {
        player.enterAsGuest();
        // Has to come between entering and asking for the login data: the setting and the bare
        // town must be in place for the login data to tell the first quest.
        change([](World& world, Record& player, Record& town) {
            world.settings()["quests"] = true;
            world.giveUp(world.townsOf(whole(player, "id")).back());
            // These levels are the starting point of the deeds below: the farm goes from 1 to 2,
            // the storage from 6 to 7, and lumber and stoner do not exist yet.
            town["buildings"] = {{"main", 1}, {"farm", 1}, {"storage", 6}, {"place", 1}};
            town["god"] = nullptr;
        });
        player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    }
    ~Quests() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // Hands over the player's current town and its owner. The references are meant for this visit,
    // so a test copies out what it compares later.
    void change(const std::function<void(World& world, Record& player, Record& town)>& work) {
        servers.visit("de1", [&](World& world) {
            Record& town = *world.find("towns", player.town());
            work(world, *world.find("players", whole(town, "player_id")), town);
        });
    }
    void raise(const char* building, int level) {
        change([&](World&, Record&, Record& town) { setLevel(town, building, level); });
    }

    // Returns the whole answer, since the callers read either its notices or its error message.
    Record close(const std::string& quest) {
        return player.ask("ApiProgressable.progressTo", {{"progressable_id", quest}, {"state", "closed"}});
    }
    // The quests in an answer, as "BuildFarmQuest running".
    static std::vector<std::string> questsIn(const Record& answer) {
        std::vector<std::string> quests;
        for (const json::value& notice : notices(answer)) {
            if (text(notice.as_object(), "subject") != "TutorialQuest") continue;
            const json::value payload = json::parse(text(notice.as_object(), "param_str"));
            const Record& quest = payload.at("TutorialQuest").as_object();
            quests.push_back(text(quest, "progressable_id") + " " + text(quest, "state"));
        }
        return quests;
    }
};

TEST_F(Quests, LeadOneByOneToAllGivers) {
    const std::map<std::string, std::function<void(World&, Record&, Record&)>> deeds{
        {"StartTutorialQuest", [](World&, Record&, Record& town) { setLevel(town, "lumber", 1); }},
        {"BuildStonerQuest", [](World&, Record&, Record& town) { setLevel(town, "stoner", 1); }},
        {"BuildFarmQuest", [](World&, Record&, Record& town) { setLevel(town, "farm", 2); }},
        {"FirstAttackSpotQuest", [](World&, Record& player, Record&) { part(player, "camp")["level"] = 1; }},
        {"BuildFarmingVillage1Quest",
         [](World& world, Record& player, Record& town) {
             const Id village = Archipelago::village(world.sea().island(whole(town, "island_id")), 0);
             relationWith(world, whole(player, "id"), village)["level"] = 1;
         }},
        {"DemandResourcesBPVQuest",
         [](World& world, Record&, Record&) { world.table("villages").begin()->second["lootable_at"] = 1; }},
        {"BuildLumberMinorQuest", [](World&, Record&, Record& town) { setLevel(town, "lumber", 2); }},
        {"BuildStorageQuest", [](World&, Record&, Record& town) { setLevel(town, "storage", 7); }},
    };
    std::vector<std::string> begun{"StartTutorialQuest running"};
    // Runs as long as closing a quest begins exactly one other. From "StartTutorialQuest closed"
    // and "BuildStonerQuest running" the first entry is removed, and the one that is left is the
    // next round's quest. Closing BuildStorageQuest begins six at once and ends the loop.
    while (begun.size() == 1) {
        const std::string quest = begun.front().substr(0, begun.front().find(' '));
        ASSERT_TRUE(deeds.contains(quest)) << quest;
        change(deeds.at(quest));
        EXPECT_THAT(questsIn(news()), ElementsAre(quest + " satisfied"));
        begun = questsIn(close(quest));
        ASSERT_FALSE(begun.empty()) << quest;
        EXPECT_EQ(begun.front(), quest + " closed");
        begun.erase(begun.begin());
    }
    EXPECT_EQ(begun.front(), "SetPlayernameAsGuestQuest running");
    std::vector<std::string> givers;
    // Cuts off the state, as in "BuildFarmQuest running", and looks up the giver in the client's
    // own quest data.
    for (const std::string& quest : begun)
        givers.push_back(DataQuests::getQuestByQuestKey(quest.substr(0, quest.find(' ')))->questType);
    EXPECT_THAT(givers, UnorderedElementsAre("helen", "helen", "blue", "yellow", "red", "green"));

    raise("main", 2);
    raise("temple", 1);  // without a temple the player can't choose a god
    raise("farm", 3);    // done before its quest: the player is told the quest, and its end
    EXPECT_THAT(
        questsIn(close("ImproveBuildTimeQuest")),
        IsSupersetOf({"ChooseGodQuest running", "BuildFarmMinorQuest running", "BuildFarmMinorQuest satisfied"}));
}

TEST_F(Quests, PayOnce) {
    EXPECT_EQ(text(close("StartTutorialQuest"), "error_message"), "This quest is not fulfilled.");
    raise("lumber", 1);
    EXPECT_THAT(questsIn(news()), ElementsAre("StartTutorialQuest satisfied"));
    const auto wood = [](const Record& answer) {
        return number(record(answer, "Town").at("resources").as_object(), "wood");
    };
    const Record closed = close("StartTutorialQuest");
    EXPECT_EQ(wood(closed), 1300);
    EXPECT_THAT(questsIn(closed), ElementsAre("StartTutorialQuest closed", "BuildStonerQuest running"));
    // A closed quest is refused with the same words as an unfulfilled one, so asking twice doesn't
    // pay twice.
    EXPECT_EQ(text(close("StartTutorialQuest"), "error_message"), "This quest is not fulfilled.");
}

TEST_F(Quests, PayInEveryCoin) {
    // The favor needs a god to go to, and the riders need room.
    change([](World&, Record&, Record& town) {
        town["god"] = "hera";
        setLevel(town, "farm", 20);
    });
    const struct {
        Record reward;
        std::function<std::int64_t(World&, Record&, Record&)> held;
    } rewards[] = {
        {{{"type", "resources"}, {"amount", 30}},
         [](World&, Record&, Record& town) { return whole(part(town, "resources"), "iron"); }},
        {{{"type", "units"}, {"of", "rider"}, {"amount", 30}},
         [](World& world, Record&, Record& town) { return whole(garrison(world, town), "rider"); }},
        {{{"type", "favor"}, {"amount", 30}},
         [](World& world, Record& player, Record&) { return std::int64_t(favorOf(world, player, "hera")); }},
        {{{"type", "culture"}, {"amount", 30}},
         [](World&, Record& player, Record&) { return whole(player, "culture_points"); }},
        {{{"type", "gold"}, {"amount", 30}}, [](World&, Record& player, Record&) { return whole(player, "gold"); }},
        {{{"type", "coins_of_war"}, {"amount", 30}},
         [](World&, Record& player, Record&) { return whole(player, "coins_of_war"); }},
        {{{"type", "coins_of_wisdom"}, {"amount", 30}},
         [](World&, Record& player, Record&) { return whole(player, "coins_of_wisdom"); }},
        {{{"type", "power"}, {"of", "resource_boost"}, {"amount", 1}},
         [](World& world, Record&, Record& town) {
             // Counts a power as 30, because its reward has the amount 1 and the check below
             // expects a gain of 30 from each reward.
             return std::int64_t(30 * powersOn(world, whole(town, "id")).size());
         }},
    };
    // BuildIronerQuest merely carries the reward, which its record sets itself. Time stands still
    // meanwhile, so production adds nothing and the difference is the reward alone.
    for (const auto& [reward, held] : rewards) {
        std::int64_t before = 0, after = 0;
        change([&](World& world, Record& player, Record& town) {
            before = held(world, player, town);
            world.add("quests", {{"player_id", whole(player, "id")},
                                 {"quest", "BuildIronerQuest"},
                                 {"state", "satisfied"},
                                 {"reward", reward}});
        });
        close("BuildIronerQuest");
        change([&](World& world, Record& player, Record& town) { after = held(world, player, town); });
        EXPECT_EQ(after - before, 30) << reward;
    }
}

TEST_F(Quests, KeepTheirFavorUntilThereIsAGod) {
    change([](World& world, Record& player, Record&) {
        world.add("quests", {{"player_id", whole(player, "id")}, {"quest", "ChooseGodQuest"}, {"state", "satisfied"}});
    });
    // The refusal leaves the quest satisfied, so it can be closed once the town has a god.
    EXPECT_EQ(text(close("ChooseGodQuest"), "error_message"), "This city worships no god.");
    change([](World&, Record&, Record& town) { town["god"] = "hera"; });
    EXPECT_THAT(questsIn(close("ChooseGodQuest")), Contains("ChooseGodQuest closed"));
}

TEST_F(Quests, AllHaveTheirGermanAndCanBePaid) {
    // The fixture's servers don't set speaksGerman, so the test starts its own. The fixture's
    // destructor doesn't see their complaints, hence the check at the end.
    Servers german{{.state = KORVADIA_SOURCE "/src/practice/worlds/two-towns.json", .towns = 0, .speaksGerman = true}};
    Caller reader{german};
    reader.enterAsGuest();
    german.visit("de1", [&](World& world) {
        // Makes room for units that quests pay; without room the closing of such a quest is
        // refused.
        setLevel(*world.find("towns", reader.town()), "farm", 45);
        // Adds the quests as satisfied for the first player in the table, who must be the guest
        // for the calls below to find them.
        for (const QuestRule& quest : questRules())
            world.add(
                "quests",
                {{"player_id", world.table("players").begin()->first}, {"quest", quest.id}, {"state", "satisfied"}});
    });
    for (const QuestRule& quest : questRules()) {
        const Record closed =
            reader.ask("ApiProgressable.progressTo", {{"progressable_id", quest.id}, {"state", "closed"}});
        EXPECT_THAT(questsIn(closed), Contains(std::string(quest.id) + " closed")) << closed;
        EXPECT_TRUE(DataQuests::getQuestByQuestKey(quest.id)) << quest.id;
    }
    EXPECT_THAT(german.complaints(), IsEmpty());
}

TEST_F(Quests, MakeAGuestAPlayer) {
    change([](World& world, Record& guest, Record&) {
        world.table("quests").clear();
        // With the guide's quests closed and the table empty, the next login begins what follows
        // them, among it SetPlayernameAsGuestQuest.
        for (const QuestRule& quest : questRules())
            if (quest.line == QuestLine::Guide) list(guest, "closed_quests").emplace_back(quest.id);
    });
    player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    EXPECT_THAT(questsIn(player.ask("ApiPlayerGuest.setName", {{"name", "Penelope"}})),
                ElementsAre("SetPlayernameAsGuestQuest satisfied"));
    EXPECT_THAT(questsIn(close("SetPlayernameAsGuestQuest")), Contains("RegisterAsGuestQuest running"));
    const Record wish{{"email", "penelope@ithaca.example"}, {"password", "twenty years"}};
    EXPECT_THAT(questsIn(player.ask("ApiPlayerGuest.setEmailAndPassword", wish)),
                ElementsAre("RegisterAsGuestQuest satisfied"));
    EXPECT_THAT(questsIn(close("RegisterAsGuestQuest")), ElementsAre("RegisterAsGuestQuest closed"));
}

TEST_F(Quests, PointAtAVillageForEachTown) {
    json::array own, ruined;
    const auto placeOf = [](const Island& island, int village) {
        // The places of an island number the towns first and then the villages: with 20 town
        // places, village 1 is place 21.
        const MapPoint place = Archipelago::place(island, island.townPlaces + village);
        return json::array{place.x, place.y};
    };
    change([&](World& world, Record& player, Record& town) {
        const Island& island = world.sea().island(whole(town, "island_id"));
        // Village 0 becomes the player's own and village 1 stays a ruin. One quest must point at
        // an own village, the other at one that is still to be won.
        relationWith(world, whole(player, "id"), Archipelago::village(island, 0))["level"] = 1;
        own = placeOf(island, 0);
        ruined = placeOf(island, 1);
    });
    for (const auto& [quest, place] :
         {std::pair("DemandResourcesBPVQuest", &own), {"BuildFarmingVillage1Quest", &ruined}}) {
        change([&](World& world, Record& player, Record&) {
            world.add("quests", {{"player_id", whole(player, "id")}, {"quest", quest}});
        });
        const Record told = record(news(), "TutorialQuest").at("configuration").as_object();
        const Record& found = told.at("farm_town_coords").at(std::to_string(player.town())).as_object();
        // The extra parentheses keep the macro from taking the comma in the braces as the end of
        // its argument.
        EXPECT_EQ((json::array{found.at("abs_x"), found.at("abs_y")}), *place) << quest;
    }
}

// Before their quests begin, the silver is spent and the reports are deleted.
TEST_F(Quests, CountWhatWasDoneBefore) {
    change([](World&, Record&, Record& town) { town["hidden_iron"] = 500; });
    // Lets the server notice the 500 while they are still there; the next change takes them away
    // before it adds the quests.
    news();
    change([](World& world, Record& player, Record& town) {
        town["hidden_iron"] = 0;
        for (const char* quest : {"StoreIronQuest", "StoreIronMinorQuest"})
            world.add("quests", {{"player_id", whole(player, "id")}, {"quest", quest}});
    });
    // 500 are enough for the first of the two quests and not for the second.
    EXPECT_THAT(questsIn(news()), ElementsAre("StoreIronQuest satisfied", "StoreIronMinorQuest running"));
}

// Whoever clears the inbox doesn't have to win the fights again.
TEST_F(Quests, CountFightsWithoutTheirReportsAndSpellsWithoutAny) {
    // Adds reports of fights by the player; `where` names the flag that tells what kind of town
    // was attacked.
    const auto fight = [&](int times, const char* where) {
        change([&](World& world, Record& player, Record&) {
            while (times-- > 0)
                world.add("reports", {{"player_id", whole(player, "id")},
                                      {"type", "fight"},
                                      {"raw_report", {{"attacker_id", whole(player, "id")}, {where, true}}}});
        });
    };
    change([](World& world, Record& player, Record& town) {
        for (const char* quest : {"Win10AttackSpotFightsQuest", "WinAttackQuest", "CastPowerQuest"})
            world.add("quests", {{"player_id", whole(player, "id")}, {"quest", quest}});
        // Without reports of the player's own spells, CastPowerQuest has to be counted from the
        // cast itself.
        part(part(player, "settings"), "general_settings")["report_spells_from_myself"] = false;
        town["god"] = "hera";
        part(player, "favor")["hera"] = 400;
    });
    fight(6, "defender_town_is_attack_spot");
    fight(1, "recipient_town_is_quest");
    // Has to come before the reports are cleared, so that the first six fights are counted.
    news();
    change([](World& world, Record&, Record&) { world.table("reports").clear(); });
    fight(3, "defender_town_is_attack_spot");
    // 6 + 3 = 9 fights at attack spots, one short of ten. Had the fight in the quest town been
    // counted too, there would be ten already.
    EXPECT_THAT(questsIn(news()), IsEmpty());
    fight(1, "defender_town_is_attack_spot");
    EXPECT_THAT(questsIn(news()), ElementsAre("Win10AttackSpotFightsQuest satisfied"));
    EXPECT_THAT(
        questsIn(player.ask("ApiTownInfo.cast", {{"target_id", player.town()}, {"power_id", "fertility_improvement"}})),
        ElementsAre("CastPowerQuest satisfied"));
}

TEST_F(Quests, CountAColonyShipThatHasBecomeACity) {
    change([](World& world, Record& player, Record&) {
        // The report is the only trace of the ship, as the test founds no second town.
        world.add("reports", {{"player_id", whole(player, "id")},
                              {"type", "colonization"},
                              {"raw_report", {{"attacker_id", whole(player, "id")}, {"type", "founded"}}}});
        world.add("quests", {{"player_id", whole(player, "id")}, {"quest", "ColonizeShipQuest"}});
    });
    EXPECT_THAT(questsIn(news()), ElementsAre("ColonizeShipQuest satisfied"));
}

TEST_F(Quests, AskForNoHigherBuildingThanThereIs) {
    change([](World& world, Record& player, Record& town) {
        setLevel(town, "storage", 35);
        // Asks for level 36 with the storage at 35. It is satisfied nonetheless, because the
        // demand goes no higher than the highest level of the building.
        world.add("quests", {{"player_id", whole(player, "id")}, {"quest", "BuildStorageQuest"}, {"amounts", {36}}});
        world.add("quests", {{"player_id", whole(player, "id")}, {"quest", "BuildStorageQuest"}});
    });
    EXPECT_THAT(questsIn(news()), ElementsAre("BuildStorageQuest satisfied", "BuildStorageQuest satisfied"));
}

TEST_F(Quests, BringSoldiersWhenThereIsRoomButTheGuidesAtOnce) {
    change([](World& world, Record& player, Record& town) {
        // Fills the town beyond its room. The guide's quest is closed all the same, while
        // RecruitSwordsmanQuest is refused, stays satisfied and can be closed when the farm gives
        // room.
        garrison(world, town)["sword"] = 1000;
        for (const char* quest : {"BuildFarmQuest", "RecruitSwordsmanQuest"})
            world.add("quests", {{"player_id", whole(player, "id")}, {"quest", quest}, {"state", "satisfied"}});
    });
    EXPECT_THAT(questsIn(close("BuildFarmQuest")), Contains("BuildFarmQuest closed"));
    EXPECT_EQ(text(close("RecruitSwordsmanQuest"), "error_message"), "There is no room for these units.");
    raise("farm", 45);
    EXPECT_THAT(questsIn(close("RecruitSwordsmanQuest")), Contains("RecruitSwordsmanQuest closed"));
}

TEST_F(Quests, TickTheirTasksOneByOne) {
    change([](World& world, Record& player, Record&) {
        world.add("quests",
                  {{"player_id", whole(player, "id")}, {"quest", "BuildResourcesMinorQuest"}, {"state", "running"}});
    });
    news();
    const auto ticksAt = [&](const char* building) {
        raise(building, 4);
        return record(news(), "TutorialQuest").at("progress_new").at("state");
    };
    // The array has one entry for each of the three tasks. Level 4 of stoner ticks the second,
    // ironer adds the third, and the first stays open.
    EXPECT_EQ(ticksAt("stoner"), (json::array{0, 1, 0}));
    EXPECT_EQ(ticksAt("ironer"), (json::array{0, 1, 1}));
}

TEST_F(Quests, ComeBackToAWorldThatWasSavedWithoutItsSetting) {
    // In de1 `quests` is the empty table of that name and not the setting, which comes from
    // any_world. The table must not hide it.
    servers.load(R"({"any_world": {"quests": true}, "worlds": {"de1": {"quests": {}}}})");
    player.enterAsGuest();
    const Record data = given("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    EXPECT_EQ(data.at("progressables").at(0).at("progressable_id"), "StartTutorialQuest");
}

// A world's file and the quests that its line brings, in their order.
struct GuidedLine {
    const char* world;
    std::vector<std::string> quests;
};

// A new player's resources and rewards must suffice for each next quest.
class Newcomer : public Practice, public testing::WithParamInterface<GuidedLine> {
protected:
    Newcomer() {
        servers.load(json::serialize(stateIn(KORVADIA_SOURCE "/src/practice/worlds/" + std::string(GetParam().world))));
        player.enterAsGuest();
    }
    ~Newcomer() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // Asks for the login data anew, so it gives the state after whatever was done last. at(0)
    // throws if no quest is listed.
    Record firstQuest() {
        const Record data = given("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
        return data.at("progressables").as_array().at(0).as_object();
    }
    // The village at which the quest points.
    Id village() {
        const Record places = firstQuest().at("configuration").at("farm_town_coords").as_object();
        const Record& told = places.at(std::to_string(player.town())).as_object();
        // Stays 0 if no village of the island lies at the told coordinates.
        Id found = 0;
        servers.visit("de1", [&](World& world) {
            const Island& island = world.sea().island(whole(*world.find("towns", player.town()), "island_id"));
            for (int number = 0; number < island.villages; ++number) {
                const MapPoint place = Archipelago::place(island, island.townPlaces + number);
                if (place.x == whole(told, "abs_x") && place.y == whole(told, "abs_y"))
                    found = Archipelago::village(island, number);
            }
        });
        return found;
    }
    void reopenTheGame() {
        Id account = 0;
        // The account has to be read before the load, which replaces the world and ends the
        // session.
        servers.visit("de1", [&](World& world) { account = whole(world.get("towns", player.town()), "player_id"); });
        servers.load(servers.save());
        player.enterAs(account);
    }
    void build(const char* building) {
        player.ask("ApiBuildingOrder.buildUp", {{"building_id", building}, {"build_for_gold", false}});
        // The building must be unfinished after 9 seconds and done after 10, as the test then
        // expects its quest to be satisfied.
        pass(9);
        EXPECT_EQ(text(firstQuest(), "state"), "running")
            << "The player would not see that the order can be finished for nothing";
        pass(1);
    }

    // What a player does for each quest, with ordinary calls and waiting. Nothing is changed in
    // the world by hand, so a lack of resources or soldiers shows in a quest that isn't satisfied.
    const std::map<std::string, std::function<void()>> deeds{
        {"StartTutorialQuest", [this] { build("lumber"); }},
        {"BuildStonerQuest", [this] { build("stoner"); }},
        {"BuildFarmQuest", [this] { build("farm"); }},
        {"FirstAttackSpotQuest",
         [this] {
             player.ask("ApiPlayerAttackSpot.attack", {{"slinger", 20}});
             pass(60);
             player.ask("ApiPlayerAttackSpot.useReward");
         }},
        {"BuildFarmingVillage1Quest",
         [this] { player.ask("ApiFarmTownPlayerRelation.unlock", {{"farm_town_id", village()}}); }},
        {"DemandResourcesBPVQuest",
         [this] {
             player.ask("ApiFarmTownPlayerRelation.claim",
                        {{"farm_town_id", village()}, {"type", "resources"}, {"option", 1}});
         }},
        {"ClaimLoadQuest",
         [this] {
             const Record claim{{"target_id", village()}, {"claim_time", 300}, {"claim_type", "normal"}};
             player.ask("ApiMobileFarmTownInfo.claimLoad", claim, {.version = 2});
         }},
        {"ConquerFarmQuest",
         [this] {
             // The 30 swordsmen must already be in the town, from the start or from rewards, and
             // 60 seconds must do for their way and the fight.
             player.ask("ApiFarmTownInfo.sendUnits", {{"target_id", village()}, {"params", Record{{"sword", 30}}}});
             pass(60);
         }},
        {"BuildLumberMinorQuest", [this] { build("lumber"); }},
        {"BuildStorageQuest", [this] { build("storage"); }},
    };
};

TEST_P(Newcomer, IsLedIntoNoDeadEnd) {
    std::vector<std::string> quests;
    // Ends at the first quest that has no deed. The comparison at the end therefore also finds a
    // line that stops too early or goes another way.
    for (Record quest = firstQuest(); deeds.contains(text(quest, "progressable_id")); quest = firstQuest()) {
        quests.push_back(text(quest, "progressable_id"));
        deeds.at(quests.back())();
        ASSERT_EQ(text(firstQuest(), "state"), "satisfied") << quests.back();
        player.ask("ApiProgressable.progressTo", {{"progressable_id", quests.back()}, {"state", "closed"}});
        // Saves, loads and enters again after each quest, so the line must go on from the saved
        // state.
        reopenTheGame();
    }
    EXPECT_EQ(quests, GetParam().quests);
}

INSTANTIATE_TEST_SUITE_P(
    Quests, Newcomer,
    testing::Values(GuidedLine{"quick.json",
                               {"StartTutorialQuest", "BuildStonerQuest", "BuildFarmQuest", "FirstAttackSpotQuest",
                                "BuildFarmingVillage1Quest", "DemandResourcesBPVQuest", "BuildLumberMinorQuest",
                                "BuildStorageQuest"}},
                    GuidedLine{"novice.json",
                               {"StartTutorialQuest", "BuildStonerQuest", "BuildFarmQuest", "ClaimLoadQuest",
                                "ConquerFarmQuest", "BuildLumberMinorQuest", "BuildStorageQuest"}}),
    [](const auto& line) { return std::string(line.param.world).substr(0, std::strlen(line.param.world) - 5); });

}  // namespace
}  // namespace korvadia::practice
