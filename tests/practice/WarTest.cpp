/*
 * Checks how battles are decided and what then becomes of troops, sieges, revolts, spies,
 * colonists and goods in a simulated game world. A table drives fight() directly, while the other
 * tests share the fixture War, whose enterWar() loads a small world and enters it. Such a test
 * then gives an order through the player's requests, or writes rows straight into the world's
 * tables where a request would refuse or take too long. Simulated time is moved on with pass() or
 * awaitArrival(), and the outcome is read from the tables, the reports and the news. Time has to
 * be moved before results are read, because arrivals happen only when their second has come.
 */
#include "Practice.h"
#include "practice/Settlers.h"
#include "practice/Town.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// The rows on land fit one rule: the loser dies out, and the winner loses the square of the
// strength ratio. 20 against 40 gives 0.5, squared 0.25, so 10 of 40 swords fall and 30 are left.
// With wall 20 at night the 20 defenders count as 80, so 40 attackers die and a quarter of the
// defenders falls, leaving 15. A tie goes to the defender. Ships are settled first: without a
// victory at sea, the troops aboard drown before they can fight.
TEST(Battle, IsDecidedByTheRules) {
    const struct {
        const char *what, *attackers, *defenders;
        // An empty {} leaves the odds at their defaults, which must be neutral, or 20 against 20
        // would not be a tie. Rows name just the fields they change.
        Odds odds;
        bool isWon;
        // What is left is compared as a whole record, so fight() has to drop a kind of unit that
        // has died out. An empty record is expected, not one with a count of 0.
        const char *attackersLeft, *defendersLeft;
    } battles[] = {
        {"twice as strong", R"({"sword":40})", R"({"sword":20})", {}, true, R"({"sword":30})", "{}"},
        {"a tie", R"({"sword":20})", R"({"sword":20})", {}, false, "{}", "{}"},
        {"an empty town", R"({"sword":1})", "{}", {}, true, R"({"sword":1})", "{}"},
        {"wall and night",
         R"({"sword":40})",
         R"({"sword":20})",
         {.wall = 20, .isNight = true},
         false,
         "{}",
         R"({"sword":15})"},
        {"morale", R"({"sword":20})", R"({"sword":20})", {.morale = 50}, false, "{}", R"({"sword":15})"},
        {"luck and boosts",
         R"({"sword":20})",
         R"({"sword":12})",
         {.luck = -20, .boosts = 5},
         true,
         R"({"sword":15})",
         "{}"},
        {"archers stand 20 against sharp and 12 against distance",
         R"({"sword":48,"slinger":32})",
         R"({"archer":30})",
         {},
         true,
         R"({"sword":36,"slinger":24})",
         "{}"},
        {"sunk with all aboard",
         R"({"sword":99,"atalanta":1,"big_transporter":5})",
         R"({"bireme":1,"sword":1})",
         {},
         false,
         "{}",
         R"({"bireme":1,"sword":1})"},
        {"won at sea, lost on land",
         R"({"sword":10,"attack_ship":10})",
         R"({"bireme":6,"sword":20})",
         {},
         false,
         R"({"attack_ship":8})",
         R"({"sword":15})"},
        {"fire ships burn",
         R"({"demolition_ship":2,"attack_ship":1,"big_transporter":1,"sword":5})",
         R"({"bireme":2,"sword":1})",
         {},
         true,
         R"({"sword":5,"attack_ship":1,"big_transporter":1})",
         "{}"},
        {"and take others along", R"({"demolition_ship":1})", R"({"bireme":4})", {}, false, "{}", R"({"bireme":3})"},
        {"ships fight only ships", R"({"sword":2})", R"({"bireme":9})", {}, true, R"({"sword":2})", R"({"bireme":9})"},
    };
    for (const auto& battle : battles) {
        const Outcome outcome = fight(recordFrom(battle.attackers), recordFrom(battle.defenders), battle.odds);
        // The expectations don't stop the loop, so the row's description is attached to tell which
        // battle failed.
        EXPECT_EQ(outcome.isWon, battle.isWon) << battle.what;
        EXPECT_EQ(outcome.attackers, recordFrom(battle.attackersLeft)) << battle.what;
        EXPECT_EQ(outcome.defenders, recordFrom(battle.defendersLeft)) << battle.what;
    }
}

// The player has one town. Troy and a ghost town are on the next island.
class War : public Practice {
protected:
    // Troy and the guarded town both belong to player 800, and the ghost town has no owner. The
    // guarded town is still under protection, so an attack on it is refused, but it can serve as a
    // home for guests and traders.
    static constexpr Id troy = 801, ghost = 802, guarded = 803;

    // Loads a fresh world and enters it, so a test may call this again in a loop to get rid of
    // earlier reports and movements. The settings are pasted in as raw JSON in front of "players",
    // so they must be complete members that end with a comma, such as "night_duration": 8, with
    // the comma included.
    void enterWar(const std::string& settings = "") {
        // The numbers here are what the tests count on: 100 swords and 5 transporters at home, 2
        // colony ships, 20 swords and no wall in Troy. Troy's stores are set far above what a raid
        // can carry, so the booty is limited by the troops and not by the town.
        servers.load(R"({"newcomer": {"records": {"heroes": [{"type": "atalanta", "home_town": 0}]}, "towns": [{
            "buildings": {"storage": 20, "farm": 30}, "researches": {"take_over": true},
            "units": {"sword": 100, "big_transporter": 5, "colonize_ship": 2}}]},
            "worlds": {"de1": {)" +
                     settings + R"("players": {"800": {"name": "Hektor"}}, "other_towns": {
            "801": {"name": "Troy", "player_id": 800, "points": 900, "island_id": 2, "place": 5, "hidden_iron": 1000,
                    "buildings": {"wall": 0, "storage": 10}, "units": {"sword": 20},
                    "resources": {"wood": 99999, "stone": 99999, "iron": 99999}},
            "802": {"name": "Helike", "points": 300, "island_id": 2, "place": 6, "units": {}},
            "803": {"player_id": 800, "points": 100, "island_id": 2, "place": 7, "protection_ends_in": 999}}}}})");
        enter();
    }
    // A complaint that the servers have gathered fails the test even when its own expectations
    // held.
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // Sends troops from the player's town by the ordinary request, so the game's checks apply, and
    // returns the answer, which holds either the news or an error message. A hero goes in as
    // "heroes" with the name as a string, not as a count.
    Record send(Id target, const char* units, const char* type = "attack", const char* spell = "") {
        return player.ask("ApiTownInfo.sendUnits", {{"params", recordFrom(units)},
                                                    {"sending_type", type},
                                                    {"power_id", spell},
                                                    {"attacking_strategies", json::array{"regular"}},
                                                    {"isTargetInSameAlliance", false},
                                                    {"target_id", target},
                                                    {"id", player.town()}});
    }
    // Writes a row past the checks of the requests and takes nothing from any garrison. So nine
    // attack ships can set out from a town that has none, and troops that come home this way are
    // added to those already there.
    void add(const char* table, const Record& row) {
        inWorld([&](World& world) { world.add(table, row); });
    }
    // The callers capture locals by reference and read them right afterwards, so this relies on
    // the work being done before visit() returns.
    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }
    // Returns copies, so changing a row here doesn't change the world; use inWorld() for that. The
    // tests address rows by position and count on them standing in the order in which they were
    // added.
    std::vector<Record> rows(const char* table) {
        std::vector<Record> all;
        inWorld([&](World& world) {
            for (const auto& [id, row] : world.table(table)) all.push_back(row);
        });
        return all;
    }
    // The clock of the fixture runs in milliseconds, while the tables hold whole seconds.
    Seconds now() const { return time / 1000; }
    // Marks the player as deleted and then logs in to the world again, which starts a new game
    // there. Ids of the old player or town that are needed later must be read before this call, as
    // both are looked up through player.town().
    void beginAnew() {
        inWorld([&](World& world) {
            (*world.find("players", ownerOf(world, player.town())))["refusal"] = {{"status", "player_deleted"}};
        });
        player.askMaster("ApiMasterGameBridge.loginToNewGameWorld",
                         {{"world_id", "de1"}, {"terminate_vacation_confirmed", false}});
    }
    // Waits for the first movement in the table, which need not be the next one to arrive, and
    // throws if there is none. After a battle the first row is often the survivors' way home, so a
    // second call waits for their return. Tests that send several waves use pass() instead or
    // clear the table first.
    Record awaitArrival() {
        pass(int(whole(rows("movements").at(0), "arrival_at") - now()));
        return news();
    }
    Troops troopsAt(Id town) {
        Troops troops;
        inWorld([&](World& world) { troops = troopsInTown(world, town); });
        return troops;
    }
    // Compares the owners at this moment, so it notices when a town has changed hands.
    bool isHis(Id town) {
        bool isHis = false;
        inWorld([&](World& world) { isHis = ownerOf(world, town) == ownerOf(world, player.town()); });
        return isHis;
    }
    // The player's reports, the oldest first.
    std::vector<std::string> reports() {
        // The list comes with the newest report first, so each one is put in front of those before
        // it. A report without a fight result keeps the space at its end, as in "support ".
        Record list = given("ApiReports.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}});
        std::vector<std::string> all;
        for (const json::value& report : list["reports"].as_array())
            all.insert(all.begin(),
                       text(report.as_object(), "type") + " " + text(report.as_object(), "fight_result_dot"));
        return all;
    }
};

TEST_F(War, TheCapitalStaysTheFirstCityWhenTheWorldIsLoadedAgain) {
    enterWar();
    // Asks the world anew at each call, because loading replaces what was there before.
    // ElementsAre also checks the order, which is the point here: the capital has to come before
    // the town won later.
    const auto towns = [&] {
        std::vector<Id> all;
        inWorld([&](World& world) { all = world.townsOf(ownerOf(world, player.town())); });
        return all;
    };
    inWorld([&](World& world) { world.handOver(world.get("towns", ghost), ownerOf(world, player.town())); });
    EXPECT_THAT(towns(), ElementsAre(player.town(), ghost));
    servers.load(servers.save());
    EXPECT_THAT(towns(), ElementsAre(player.town(), ghost));
}

TEST_F(War, AnAdvisorsDrillDecidesBetweenEquals) {
    enterWar();
    inWorld([&](World& world) {
        // Both sides get the same advisor in the first round, so their bonuses cancel out and 20
        // against 20 stays a tie, which the attacker loses. The term of a day outlasts both
        // rounds.
        for (const Id side : {ownerOf(world, player.town()), Id(800)})
            (*world.find("players", side))["advisors"] = {{"commander", {{"ends_at", now() + day}}}};
    });
    for (const char* outcome : {"fight red", "fight yellow"}) {
        send(troy, R"({"sword": 20, "big_transporter": 1})");
        awaitArrival();
        EXPECT_EQ(reports().back(), outcome);
        inWorld([&](World& world) {
            // Prepares the second round: the defender loses the advisor and gets back 20 swords.
            // Now the attacker's advisor alone tips the same battle.
            world.find("players", 800)->erase("advisors");
            garrison(world, *world.find("towns", troy))["sword"] = 20;
        });
    }
}

// Four swords and a hero face the 20 swords of Troy, so the hero's level decides. Level 1 is too
// weak, level 20 wins even against a hero of level 1, and an equal level 20 in defense turns the
// result around again.
TEST_F(War, EachLevelOfAHeroCountsInAttackAndDefense) {
    const struct {
        int attacker, defender;
        const char* outcome;
    } battles[] = {{1, 0, "fight red"}, {20, 0, "fight yellow"}, {20, 1, "fight yellow"}, {20, 20, "fight red"}};
    for (const auto& [attacker, defender, outcome] : battles) {
        // A new world for each pair, since ElementsAre expects exactly one report and the hero
        // must be unhurt.
        enterWar();
        inWorld([&](World& world) { world.table("heroes").begin()->second["level"] = attacker; });
        // A defender of 0 stands for no hero at all, not for a hero of level 0.
        if (defender)
            add("heroes", {{"player_id", 800}, {"type", "odysseus"}, {"level", defender}, {"home_town_id", troy}});
        send(troy, R"({"sword": 4, "big_transporter": 1, "heroes": "atalanta"})");
        awaitArrival();
        EXPECT_THAT(reports(), ElementsAre(outcome)) << attacker << " against " << defender;
    }
}

// At speed 1 a way is a fixed 900 seconds plus a part that depends on the troops. Land troops
// aboard travel at the pace of the ships, so a catapult with a transporter takes 3900, the same as
// the transporter alone. 25 sirens divide the variable part by 1.5, from 3000 to 2000, and 99
// sirens only halve it, so their help has a limit.
TEST_F(War, AWayTakesAsLongAsItsSlowest) {
    const struct {
        int speed;
        const char* troops;
        Seconds time;
    } ways[] = {{1, R"({"sword":1,"rider":1})", 900 + 2700},
                {1, R"({"catapult":1,"big_transporter":1,"bireme":1})", 900 + 3000},
                {1, R"({"big_transporter":1,"siren":25})", 900 + 2000},
                {1, R"({"big_transporter":1,"siren":99})", 900 + 1500},
                {1, R"({"griffin":1,"leonidas":1})", 900 + 2250},
                {20, R"({"big_transporter":1})", 195},
                {20, R"({"big_transporter":1,"siren":25})", 60 + 90}};
    // At speed 20 the transporter's 3900 become 195. The sirens' row fits a fixed part of at least
    // 60 rather than 900 / 20 = 45: 195 - 60 = 135, and 135 / 1.5 = 90, which makes 150 in all.
    for (const auto& way : ways)
        inWorld([&](World& world) {
            world.settings()["speed"] = way.speed;
            EXPECT_EQ(travelTime(world, 0, 9, recordFrom(way.troops)), way.time) << way.troops;
        });
    inWorld([](World& world) {
        world.settings()["speed"] = 1;
        const Record atalanta{{"type", "atalanta"}, {"level", 10}};
        // The hero shortens the whole way, the fixed 900 included: the sword's 900 + 2700 = 3600
        // is divided by 1.2, which gives 3000.
        EXPECT_EQ(travelTime(world, 0, 9, {{"sword", 1}, {"atalanta", 1}}, &atalanta), 3600 / 1.2);
    });
}

TEST_F(War, ShipsFromALighthouseArriveWhenThePagesSay) {
    enterWar();
    const Record place{{"island_id", 9}, {"target_number_on_island", 7}};
    // Collects two promises, first for the colony ship and then for a transporter to Troy. The
    // voyages below must set out in the same order, because index 0 and 1 are compared with the
    // first and second movement.
    const auto promised = [&] {
        const Record founding = given("ApiUninhabitedPlaceInfo.getColonizationDataByIslandId", place);
        std::vector<Seconds> times{whole(founding, "duration")};
        const Record attack =
            given("ApiTownInfo.getDetailedAttackInfoWithResearches", {{"target_id", troy}}, {.version = 2});
        for (const json::value& unit : attack.at("units").as_array())
            if (unit.at("id") == "big_transporter") times.push_back(unit.at("duration_without_bonus").as_int64());
        return times;
    };
    const std::vector<Seconds> usual = promised();
    inWorld([&](World& world) { setLevel(*world.find("towns", player.town()), "lighthouse", 1); });
    const std::vector<Seconds> times = promised();
    // The lighthouse speeds up just the part beyond the fixed 900 seconds, so those are taken off
    // before the ratio is formed. The tolerance makes room for times rounded to whole seconds.
    for (std::size_t way : {0, 1})
        EXPECT_NEAR(double(times.at(way) - 900) / double(usual.at(way) - 900), 1 / 1.15, 0.01);

    Record voyage = place;
    voyage["params"] = {{"colonize_ship", 1}};
    player.ask("ApiUninhabitedPlaceInfo.sendColonizerByIslandId", voyage);
    send(troy, R"({"big_transporter": 1})");
    // This compares the arrival that is really stored with what the pages promised. No time passes
    // between sending and reading, so the difference to now() is the full duration.
    for (std::size_t way : {0, 1}) EXPECT_EQ(whole(rows("movements").at(way), "arrival_at") - now(), times.at(way));
}

TEST_F(War, ASpellOnAnAttackHelpsOrHarmsIt) {
    enterWar();
    // Returns how many of 1000 slingers survive against 200 swords under the given spell. The
    // movement is started directly because the player's town has no slingers to send by request.
    // The old movements are cleared and the garrison refilled, so each call meets the same battle
    // and row 0 is its own.
    const auto survivorsUnder = [&](const char* spell) {
        inWorld([&](World& world) {
            world.table("movements").clear();
            garrison(world, targetTown(world, troy))["sword"] = 200;
            startMovement(world, {{"type", "attack"},
                                  {"origin_town_id", player.town()},
                                  {"target_town_id", troy},
                                  {"units", {{"slinger", 1000}}},
                                  {"power_id", spell}});
        });
        awaitArrival();
        // After the battle the row holds the survivors on their way home, so its units are those
        // that are left.
        return whole(troopsIn(rows("movements").at(0), "units"), "slinger");
    };
    const auto plain = survivorsUnder("");
    EXPECT_GT(survivorsUnder("fair_wind"), plain);
    EXPECT_LT(survivorsUnder("transformation"), plain);
}

TEST_F(War, TroopsThatMayNotGoStayAtHome) {
    enterWar();
    const Troops before = troopsAt(player.town());
    // The parameter pack lets a call leave out the type and the spell, so the defaults of send()
    // still apply. The whole answer is turned into text, so the message is found wherever it
    // stands.
    const auto refusal = [&](auto... how) { return json::serialize(send(how...)); };
    EXPECT_THAT(refusal(troy, R"({"sword":0})"), HasSubstr("not chosen"));
    EXPECT_THAT(refusal(troy, R"({"sword":101})"), HasSubstr("not that many"));
    EXPECT_THAT(refusal(troy, R"({"sword":-1,"big_transporter":1})"), HasSubstr("not that many"));
    EXPECT_THAT(refusal(troy, R"({"heroes":"leonidas","big_transporter":1})"), HasSubstr("not that many"));
    // Two transporters carry 40 swords in the other tests, so 41 is the first number that doesn't
    // fit.
    EXPECT_THAT(refusal(troy, R"({"sword":41,"big_transporter":2})"), HasSubstr("not enough room"));
    EXPECT_THAT(refusal(player.town(), R"({"sword":1})"), HasSubstr("its own target"));
    EXPECT_THAT(refusal(guarded, R"({"big_transporter":1})"), HasSubstr("protection"));
    EXPECT_THAT(refusal(troy, R"({"big_transporter":1})", "revolt"), HasSubstr("kind of attack"));
    EXPECT_THAT(refusal(troy, R"({"sword":1,"big_transporter":1})", "attack_takeover"),
                HasSubstr("takes a colony ship"));
    EXPECT_THAT(refusal(troy, R"({"colonize_ship":1})"), HasSubstr("only with a Conquest"));
    const Record withHero{
        {"params", {{"atalanta", 1}, {"big_transporter", 1}}}, {"sending_type", "support"}, {"target_id", troy}};
    EXPECT_THAT(json::serialize(player.ask("ApiTownInfo.sendUnits", withHero)), HasSubstr("A hero stays"));
    // The refused orders must have cost nothing. This has to be checked before the next step,
    // which really sends a colony ship away.
    EXPECT_EQ(troopsAt(player.town()), before);

    send(ghost, R"({"colonize_ship":1})", "attack_takeover");
    // One colony ship is already bound for the ghost town, so a second conquest is refused for
    // lack of culture, although the town still has a ship for it.
    EXPECT_THAT(refusal(troy, R"({"colonize_ship":1})", "attack_takeover"), HasSubstr("culture level"));
    // The siege comes last because from here on even a harmless transporter may not leave. Troy's
    // units inside the besieged town can't be sent away either, since Troy is the besieger.
    add("takeovers", {{"origin_town_id", troy}, {"target_town_id", player.town()}, {"finished_at", now() + 60}});
    EXPECT_THAT(refusal(troy, R"({"big_transporter":1})"), HasSubstr("besieged"));
    add("units", {{"id", 7}, {"home_town_id", troy}, {"current_town_id", player.town()}, {"sword", 5}});
    EXPECT_THAT(json::serialize(player.ask("ApiBuildingPlace.sendBack", {{"support_id", 7}})), HasSubstr("besiegers"));
}

TEST_F(War, AHeroIsSentHomeWithSomeOfHisTroops) {
    enterWar();
    add("units",
        {{"id", 7}, {"home_town_id", player.town()}, {"current_town_id", troy}, {"sword", 5}, {"atalanta", 1}});
    // The id is fixed at 7 so that the request can name the group. The hero is given by name and
    // must arrive in the movement as a count of 1, together with 2 of the 5 swords.
    player.ask("ApiUnits.sendBackPart", {{"units_id", 7}, {"params", {{"sword", 2}, {"heroes", "atalanta"}}}});
    EXPECT_EQ(troopsIn(rows("movements").at(0), "units"), Troops({{"sword", 2}, {"atalanta", 1}}));
}

TEST_F(War, ARaidComesHomeWithItsBooty) {
    enterWar();
    const auto people = [&] { return whole(given("ApiBuildingFarm.getData"), "current_population"); };
    const std::int64_t before = people();
    const Record sent = send(troy, R"({"sword":40,"big_transporter":2})");
    EXPECT_EQ(whole(record(sent, "CommandsMenuBubble"), "attack_commands_count"), 1);
    // Troops on their way still count as inhabitants, so sending them frees no room. Only the 10
    // who fall in the battle do, as the later check shows.
    EXPECT_EQ(people(), before);

    const Seconds way = whole(rows("movements").at(0), "arrival_at") - now();
    // Stops one second before the arrival, to tell the news of the last moment from that of the
    // battle.
    pass(int(way - 1));
    EXPECT_THAT(told(news()), ElementsAre("CommandsMenuBubble")) << "the troops can't be called back any more";
    pass(1);
    EXPECT_THAT(told(news()), testing::IsSupersetOf({"CommandsMenuBubble", "MapExtraInfo", "PlayerKillpoints"}));
    EXPECT_EQ(people(), before - 10);
    EXPECT_THAT(reports(), ElementsAre("fight yellow"));
    EXPECT_EQ(given("ApiBuildingWall.getData").at("all_losses_and_kills").at("att_kills"),
              json::parse(R"({"sword":20})"));
    // Of 40 swords 30 survive, and their load of 300 is split evenly because Troy has plenty of
    // each resource.
    EXPECT_EQ(rows("movements").at(0).at("booty"), asRecord({100, 100, 100}));

    pass(int(way - 1));
    Record town;
    // The stock is measured one second before the booty arrives, so the town's own production adds
    // next to nothing and a tolerance of 1 is enough.
    inWorld([&](World& world) { town = townRecord(world, *world.find("towns", player.town())); });
    pass(1);
    EXPECT_NEAR(number(record(news(), "Town").at("resources").as_object(), "iron"),
                number(part(town, "resources"), "iron") + 100, 1);
    EXPECT_EQ(whole(troopsAt(player.town()), "sword"), 90);
}

TEST_F(War, OneAttackCanFulfilManyQuests) {
    enterWar();
    inWorld([&](World& world) {
        const Id me = ownerOf(world, player.town());
        (*world.find("towns", player.town()))["god"] = "zeus";
        // The spell has to be paid from the favor of the town's god, so both are set before the
        // attack is sent.
        part(*world.find("players", me), "favor")["zeus"] = 400;
        for (const char* quest : {"CastPowerQuest", "WinAttackQuest", "WinAttackOverseaQuest", "LootResourcesQuest"})
            world.add("quests", {{"player_id", me}, {"quest", quest}});
    });
    const auto fulfilled = [&] {
        return std::ranges::count(rows("quests"), "satisfied",
                                  [](const Record& quest) { return text(quest, "state"); });
    };
    send(troy, R"({"sword":40,"big_transporter":2})", "attack", "fair_wind");
    // Casting the spell counts when the order is given, while the three quests about victory and
    // loot are fulfilled together by the one arrival.
    EXPECT_EQ(fulfilled(), 1);
    awaitArrival();
    EXPECT_EQ(fulfilled(), 4);
}

TEST_F(War, GuestsShareTheLossesAndALosingHeroComesHomeWounded) {
    enterWar();
    // Troy is now held by 20 swords of its own and 40 of a guest. The guests and the garrison each
    // lose a quarter: 40 become 30 in the first group, 20 become 15 in the second.
    add("units", {{"home_town_id", guarded}, {"current_town_id", troy}, {"sword", 40}});
    send(troy, R"({"sword":19,"big_transporter":1,"heroes":"atalanta"})");
    awaitArrival();
    EXPECT_THAT(reports(), ElementsAre("fight red"));
    inWorld([](World& world) {
        EXPECT_EQ(whole(*groupsIn(world, troy).at(0), "sword"), 30);
        EXPECT_EQ(whole(*groupsIn(world, troy).at(1), "sword"), 15);
    });
    // The 19 swords are lost, but the hero is on a movement of his own way home, which the second
    // wait brings in. He is back in town and not yet cured.
    const Record hero = record(awaitArrival(), "PlayerHero");
    EXPECT_EQ(text(hero, "assignment_type"), "town");
    EXPECT_GT(whole(hero, "cured_at"), now());
}

TEST_F(War, ReportsThatAPlayerHasSwitchedOffAreNotWritten) {
    for (const bool wants : {true, false}) {
        // The settings belong to the player in this world, so they have to be saved after each
        // fresh start.
        enterWar();
        player.ask("ApiPlayer.saveSettingsForMobile",
                   {{"general_settings", {{"report_arriving_support", wants}, {"report_returning_support", wants}}},
                    {"filter_settings", {{"trade", wants}, {"animated_combat", true}}}},
                   {.version = 2});
        player.ask(
            "ApiTownInfo.sendUnits",
            {{"params", {{"sword", 5}, {"big_transporter", 1}}}, {"sending_type", "support"}, {"target_id", troy}});
        awaitArrival();
        // The trade is due at once, so its report falls between the support that has arrived and
        // the support that Hektor sends back.
        add("trades", {{"origin_town_id", troy}, {"destination_town_id", player.town()}, {"arrival_at", now()}});
        Caller hektor(servers);
        hektor.enterAs(800);
        Id support = 0;
        // Group 0 is Troy's own garrison and group 1 the support that has just come, whose id is
        // needed to send it back.
        inWorld([&](World& world) { support = whole(*groupsIn(world, troy).at(1), "id"); });
        hektor.ask("ApiBuildingPlace.sendBack", {{"support_id", support}});
        if (wants)
            EXPECT_THAT(reports(), ElementsAre("support ", "trade ", "send_support_units_back "));
        else
            EXPECT_THAT(reports(), IsEmpty());
    }
}

// Prepares things that belong to the old owner, namely a building order, troops abroad and an
// offer, and checks after the siege that none of them passes to the winner.
TEST_F(War, ASiegeWinsTheTownWithoutItsOrdersAndTroops) {
    enterWar();
    add("building_orders", {{"town_id", troy}, {"building_type", "farm"}, {"to_be_completed_at", now() + 9 * day}});
    add("units", {{"home_town_id", troy}, {"current_town_id", ghost}, {"sword", 3}});
    add("offers", {{"town_id", troy}, {"offer", 25}, {"offer_type", "gold"}, {"demand", 900}, {"demand_type", "wood"}});
    const Record sent = send(troy, R"({"sword":40,"big_transporter":2,"colonize_ship":1})", "attack_takeover");
    EXPECT_EQ(text(sent, "message"), "The attack is on its way.");
    EXPECT_THAT(told(awaitArrival()), Contains("Takeover"));
    // A siege lasts four hours from the arrival. The end is fixed here because the support sent
    // next lets time go by before it arrives.
    const Seconds end = now() + 4 * 3600;
    player.ask("ApiTownInfo.sendUnits",
               {{"params", {{"sword", 5}, {"big_transporter", 1}}}, {"sending_type", "support"}, {"target_id", troy}});
    awaitArrival();
    // 30 of 40 swords survived the battle against 20, and the 5 sent as support join the besiegers
    // rather than the town.
    EXPECT_EQ(given("ApiConquest.getData", {{"town_id", troy}}, {.version = 4}).at("conqueror_units").at("sword"), 35);

    // One day after the end, so that these movements and the trade are still under way when the
    // town changes hands.
    const Seconds later = end + day;
    for (const Id helper : {player.town(), guarded})
        add("movements", {{"type", "support"},
                          {"origin_town_id", helper},
                          {"target_town_id", troy},
                          {"arrival_at", later},
                          {"units", {{"sword", 8}}}});
    add("trades", {{"origin_town_id", guarded},
                   {"destination_town_id", troy},
                   {"started_at", now()},
                   {"arrival_at", later},
                   {"wood", 9}});

    // One second before the end the town must still be the enemy's, which pins the change to the
    // exact second.
    pass(int(end - now() - 1));
    EXPECT_FALSE(isHis(troy));
    pass(1);
    EXPECT_THAT(told(news()),
                testing::IsSupersetOf({"Town", "Buildings", "Researches", "Units", "conquestInfo", "-Takeover"}));
    EXPECT_TRUE(isHis(troy));
    // The besiegers become the garrison: 30 + 5 swords and 2 + 1 transporters. The colony ship is
    // used up by the conquest.
    EXPECT_EQ(troopsAt(troy), recordFrom(R"({"sword":35,"big_transporter":3})"));
    EXPECT_THAT(troopsAt(ghost), IsEmpty());
    EXPECT_THAT(rows("building_orders"), IsEmpty());
    for (const Record& offer : rows("offers")) EXPECT_NE(whole(offer, "town_id"), troy);
    // The 25 gold of the withdrawn offer go back to the player who made it, not to the new owner.
    inWorld([](World& world) { EXPECT_EQ(whole(*world.find("players", 800), "gold"), 25); });
    EXPECT_FALSE(flag(rows("movements").at(0), "returning")) << "help that the winner had sent";
    EXPECT_TRUE(flag(rows("movements").at(1), "returning")) << "help that the loser had sent";
    // Goods for the lost town turn round and head for the town that sent them.
    EXPECT_EQ(rows("trades").at(0).at("destination_town_id"), guarded);
    EXPECT_THAT(reports(), ElementsAre("fight yellow", "support ", "conquered_town "));
}

TEST_F(War, WhoBeginsAnewSendsTheTroopsOfOthersHome) {
    enterWar();
    const Id home = player.town(), later = now() + day;
    // Two sieges with the leaving player on either side, so that both ways of losing one are
    // covered: the town is besieged itself and also besieges another.
    add("takeovers",
        {{"origin_town_id", troy}, {"target_town_id", home}, {"finished_at", later}, {"units", {{"sword", 7}}}});
    add("takeovers",
        {{"origin_town_id", home}, {"target_town_id", ghost}, {"finished_at", later}, {"units", {{"sword", 1}}}});
    for (const Id place : {home, ghost})
        add("units", {{"home_town_id", guarded}, {"current_town_id", place}, {"sword", 3}});
    beginAnew();

    // Adds up the returning swords by home town. The player's own single sword must not appear,
    // and the guests of both places make 3 + 3. The map is sorted by id, so Troy (801) comes
    // before the guarded town (803).
    std::map<Id, std::int64_t> returning;
    for (const Record& movement : rows("movements"))
        if (flag(movement, "returning"))
            returning[whole(movement, "origin_town_id")] += whole(troopsIn(movement, "units"), "sword");
    ASSERT_THAT(returning, ElementsAre(testing::Pair(troy, 7), testing::Pair(guarded, 3 + 3)));
    inWorld([&](World& world) {
        // The command is built as player 800 sees it, and it must still show the name of the town
        // that was given up.
        const Record command = commandRecord(world, world.table("movements").begin()->second, 800);
        EXPECT_EQ(text(command, "origin_town_name"), "New City");
    });
    pass(day);
    EXPECT_EQ(whole(troopsAt(troy), "sword"), 20 + 7);
}

TEST_F(War, WhoBeginsAnewTakesNoGoodsOfOthersAlong) {
    enterWar();
    // All the transports arrive after 600 seconds unless a call says otherwise; the goods are
    // passed by value because the route is added to them.
    const auto carry = [&](Id from, Id to, Record goods) {
        goods.insert({{"origin_town_id", from}, {"destination_town_id", to}, {"arrival_at", now() + 600}});
        add("trades", goods);
    };
    carry(player.town(), guarded, {{"wood", 100}});
    carry(guarded, player.town(), {{"stone", 200}});                        // the price of the wood
    carry(guarded, player.town(), {{"iron", 400}, {"started_at", now()}});  // a gift
    carry(guarded, player.town(), {{"gold", 30}});
    Id leaver = 0;
    inWorld([&](World& world) {
        // Emptied stores leave just the town's own production and the returning goods to be
        // measured. The owner is read here because player.town() may name a new town after the
        // restart.
        targetTown(world, guarded)["resources"] = asRecord({});
        leaver = ownerOf(world, player.town());
    });
    beginAnew();
    inWorld([&](World& world) {
        // Gold goes to the player and not to a town, so it is credited although the town is given
        // up.
        EXPECT_EQ(whole(*world.find("players", leaver), "gold"), 30) << "what was still under way";
    });
    Caller receiver{servers};
    receiver.enterAs(800);
    const Record data = result(receiver.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true}));
    EXPECT_EQ(data.at("trades").at(0).at("origin_town_name"), "New City");

    pass(600);
    inWorld([&](World& world) {
        // Stone serves as the measure of the town's own production. The wood arrives and the gift
        // of iron returns, which gives differences of 100 and 400. If the 200 stone came back too,
        // they would be -100 and 200. The tolerance covers uneven production.
        const Cost stock = costIn(countResources(world, *world.find("towns", guarded)));
        EXPECT_NEAR(double(stock.wood - stock.stone), 100, 9);
        EXPECT_NEAR(double(stock.iron - stock.stone), 400, 9);
    });
}

TEST_F(War, OnlyFriendsOfTheBesiegersJoinThem) {
    enterWar(R"("alliances": {"1": {"name": "Delos"}},)");
    const auto support = [&] {
        return text(
            player.ask("ApiTownInfo.sendUnits",
                       {{"params", {{"big_transporter", 1}}}, {"sending_type", "support"}, {"target_id", ghost}}),
            "error_message");
    };
    // The ghost town has no owner, so the flag can only speak of the besiegers who hold it.
    const auto isAllied = [&] {
        return flag(given("ApiTownInfo.getDetailedAttackInfoWithResearches", {{"target_id", ghost}}, {.version = 2}),
                    "same_alliance");
    };
    add("takeovers", {{"origin_town_id", troy}, {"target_town_id", ghost}, {"finished_at", now() + day}});
    EXPECT_THAT(support(), HasSubstr("Only an attack"));
    EXPECT_FALSE(isAllied());

    inWorld([&](World& world) {
        for (const Id member : {ownerOf(world, player.town()), Id(800)})
            (*world.find("players", member))["alliance_id"] = 1;
    });
    EXPECT_EQ(support(), "");
    EXPECT_TRUE(isAllied());

    // Now the player owns the besieged city while his allies besiege it. New support is refused,
    // and the transporter sent a moment ago has to turn back when it arrives.
    inWorld([&](World& world) { world.handOver(*world.find("towns", ghost), ownerOf(world, player.town())); });
    EXPECT_THAT(support(), HasSubstr("Only an attack"));
    awaitArrival();
    EXPECT_THAT(troopsAt(ghost), IsEmpty());
    EXPECT_TRUE(flag(rows("movements").at(0), "returning"));
    EXPECT_THAT(text(rows("reports").back(), "subject"), HasSubstr("turn back at Helike. Enemies hold this city."));
}

TEST_F(War, OnlyAttacksOnTheirWayOutAreOfferedSpellsAndTheEnemysNoHelp) {
    enterWar();
    inWorld([&](World& world) { (*world.find("towns", player.town()))["god"] = "zeus"; });
    // Starts a movement of the given kind and lists the spells offered for it. Of the two spells
    // fair_wind helps an attack and transformation harms it, so an enemy's attack is offered the
    // second alone.
    const auto offered = [&](Id origin, Id target, const char* type, bool isReturning = false) {
        Id id = 0;
        inWorld([&](World& world) {
            id = whole(startMovement(world, {{"type", type},
                                             {"origin_town_id", origin},
                                             {"target_town_id", target},
                                             {"returning", isReturning}}),
                       "id");
        });
        std::vector<std::string> spells;
        const Record answer = given("ApiCommands.god", {{"command_id", std::to_string(id)}});
        for (const auto& [spell, cost] : answer.at("powers_of_gods").as_object()) spells.emplace_back(spell);
        return spells;
    };
    EXPECT_THAT(offered(player.town(), troy, "attack"), ElementsAre("fair_wind", "transformation"));
    EXPECT_THAT(offered(troy, player.town(), "attack"), ElementsAre("transformation"));
    EXPECT_THAT(offered(player.town(), troy, "support"), IsEmpty());
    EXPECT_THAT(offered(player.town(), troy, "attack", true), IsEmpty());
}

TEST_F(War, NoPlayerFightsTheOwnBesiegers) {
    enterWar();
    const Record besiegers = recordFrom(R"({"sword":20,"colonize_ship":1})");
    add("takeovers", {{"origin_town_id", player.town()},
                      {"target_town_id", troy},
                      {"finished_at", now() + day},
                      {"units", besiegers}});
    EXPECT_THAT(json::serialize(send(troy, R"({"sword":40,"big_transporter":2})")), HasSubstr("own troops"));
    // The request above was refused, so this attack is written into the table as if it had been on
    // its way before the siege began. It must turn back without a battle, a report or any loss to
    // the besiegers.
    add("movements", {{"type", "attack"},
                      {"origin_town_id", player.town()},
                      {"target_town_id", troy},
                      {"arrival_at", now() + 60},
                      {"units", {{"attack_ship", 9}}}});
    awaitArrival();
    EXPECT_THAT(reports(), IsEmpty());
    EXPECT_EQ(rows("takeovers").at(0).at("units"), besiegers);
    EXPECT_TRUE(flag(rows("movements").at(0), "returning"));

    // Help that comes too late doesn't defend the enemy's city.
    player.ask("ApiTownInfo.sendUnits",
               {{"params", {{"sword", 40}, {"big_transporter", 2}}}, {"sending_type", "support"}, {"target_id", troy}});
    add("movements", {{"type", "attack"},
                      {"origin_town_id", ghost},
                      {"target_town_id", troy},
                      {"arrival_at", now() + 1},
                      {"units", {{"sword", 999}}}});
    // The stronger attack ends the siege after this one second, and the support is told to turn
    // back at once, while it is still far from Troy.
    pass(1);
    EXPECT_THAT(rows("takeovers"), IsEmpty());
    EXPECT_THAT(text(rows("reports").back(), "subject"), HasSubstr("turn back at Troy. The siege is over."));
    pass(day);
    // The 40 swords are home again. The 20 besiegers were written directly into the siege and so
    // were never missing from the 100.
    EXPECT_EQ(whole(troopsAt(player.town()), "sword"), 100);
}

TEST_F(War, ASiegeEndsWithItsColonyShipAndTheBesiegedHearOfEachBattle) {
    enterWar();
    add("takeovers", {{"origin_town_id", troy},
                      {"target_town_id", player.town()},
                      {"finished_at", now() + day},
                      {"units", {{"sword", 50}, {"colonize_ship", 1}}}});
    add("units", {{"home_town_id", guarded}, {"current_town_id", player.town()}, {"archer", 5}});
    // The first attacker loses on land and changes nothing. The second loses there too, but its
    // nine attack ships sink the colony ship, and without it the siege can't go on.
    for (const char* units : {R"({"sword":1})", R"({"sword":1,"attack_ship":9})"}) {
        EXPECT_EQ(rows("takeovers").size(), 1u);
        add("movements", {{"type", "attack"},
                          {"origin_town_id", ghost},
                          {"target_town_id", player.town()},
                          {"arrival_at", now() + 60},
                          {"units", recordFrom(units)}});
        awaitArrival();
    }
    EXPECT_THAT(rows("takeovers"), IsEmpty());
    EXPECT_THAT(reports(), ElementsAre("fight red", "fight green"));
    // In a battle for a besieged town the besieger is the one who defends.
    EXPECT_EQ(rows("reports").back().at("raw_report").at("defender_name"), "Hektor");
    EXPECT_FALSE(troopsAt(player.town()).contains("archer"));
    pass(day);
    // The 5 archers who were guests in the besieged town have gone home and join the 1 that the
    // guarded town has of its own. Troy likewise gets its 50 besiegers back: 20 + 50.
    EXPECT_EQ(whole(troopsAt(guarded), "archer"), 1 + 5);
    EXPECT_EQ(whole(troopsAt(troy), "sword"), 70);
}

// The 60 swords at home and the 50 who return make 110. Against 100 they attack together and 35
// are left; against 130 they would lose, so they slip in unharmed. Nine attack ships can end the
// siege alone by sinking the colony ship, and then the swords stay out of it. One ship against
// nine biremes stays in port, and the swords free the city.
TEST_F(War, WhoComesHomeFreesTheCityTogetherWithThoseWhoAreThereOrSlipsIn) {
    const struct {
        int besiegers, theirShips, ships;
        bool areFree;
        int left;  // of the swordsmen
    } returns[] = {{100, 0, 0, true, 35}, {130, 0, 0, false, 110}, {130, 0, 9, true, 110}, {100, 9, 1, true, 35}};
    for (const auto& [besiegers, theirShips, ships, areFree, left] : returns) {
        enterWar();
        inWorld([&](World& world) { garrison(world, *world.find("towns", player.town()))["sword"] = 60; });
        add("takeovers", {{"type", "attack_takeover"},
                          {"origin_town_id", troy},
                          {"target_town_id", player.town()},
                          {"finished_at", now() + day},
                          {"units", {{"sword", besiegers}, {"bireme", theirShips}, {"colonize_ship", 1}}}});
        add("movements", {{"type", "attack"},
                          {"returning", true},
                          {"origin_town_id", player.town()},
                          {"target_town_id", ghost},
                          {"arrival_at", now() + 60},
                          {"booty", {{"wood", 700}}},
                          {"units", {{"sword", 50}, {"attack_ship", ships}, {"big_transporter", 2}}}});
        awaitArrival();
        pass(1);
        news();
        EXPECT_EQ(rows("takeovers").empty(), areFree);
        // The flag counts as 0 or 1 here: a battle leaves one report, and slipping in leaves none.
        EXPECT_EQ(reports().size(), areFree);
        const Troops there = troopsAt(player.town());
        EXPECT_EQ(whole(there, "sword"), left);
        EXPECT_EQ(whole(there, "attack_ship"), ships) << "nobody attacks in vain";
        EXPECT_EQ(whole(there, "big_transporter"), 5 + 2) << "these don't fight";
        // These are the player's own two colony ships; the besiegers' ship is not taken over.
        EXPECT_EQ(whole(there, "colonize_ship"), 2);
    }
}

// The ghost town is on Troy's island, so its troops walk and Troy's 20 ships can't touch them: 20
// against 100 is a fifth, squared 0.04, so 4 fall and 96 are left. The player's troops come by sea
// without warships and drown with their transporters.
TEST_F(War, WhoComesByLandDoesNotDrown) {
    enterWar();
    add("units", {{"home_town_id", troy}, {"current_town_id", troy}, {"attack_ship", 20}});
    for (const auto& [origin, left] : {std::pair{ghost, 96}, {player.town(), 0}}) {
        add("movements", {{"type", "attack"},
                          {"origin_town_id", origin},
                          {"target_town_id", troy},
                          {"arrival_at", now() + 1},
                          {"units", {{"sword", 100}, {"big_transporter", 2}}}});
        // awaitArrival() would look at the first row, which in the second round may be the first
        // wave's way home, so the one second is passed directly.
        pass(1);
        news();
        EXPECT_EQ(rows("reports").back().at("raw_report").at("result").at("att_units").at("1").at("sword"), left);
    }
}

TEST_F(War, NightWallAndStrategyCountInABattle) {
    // The battles are placed relative to the current local hour, so the test works at any time of
    // day. Night lasts 8 hours: a dusk 3 hours ahead means day, and a dusk at hour + 23 began an
    // hour ago, so it is night. At 22 o'clock these are 1 and 21 after the wrap by 24.
    const Seconds hour = (now() + gmtOffset) % day / 3600;
    const struct {
        Seconds dusk;
        const char* strategy;
        // The wall is 0 unless a row says otherwise. Night doubles the 20 defenders, which makes a
        // tie and costs all 40 attackers; the strategy lowers the loss from 10 to 8, and a wall of
        // level 10 raises it to 22.
        int slain, wall = 0;
    } battles[] = {{hour + 3, "regular", 10},
                   {hour + 23, "regular", 40},
                   {hour + 3, "land_battle_strategy_rare", 8},
                   {hour + 3, "regular", 22, 10}};
    enterWar(R"("night_duration": 8,)");
    for (const auto& battle : battles) {
        inWorld([&](World& world) {
            world.settings()["night_starts_at_hour"] = battle.dusk % 24;
            // The survivors of the last round would otherwise be the first movement, and
            // awaitArrival() would wait for them instead of the new attack.
            world.table("movements").clear();
            garrison(world, targetTown(world, troy))["sword"] = 20;
            setLevel(targetTown(world, troy), "wall", battle.wall);
        });
        add("movements", {{"type", "attack"},
                          {"origin_town_id", player.town()},
                          {"target_town_id", troy},
                          {"arrival_at", now() + 1},
                          {"strategies", json::array{battle.strategy}},
                          {"units", {{"sword", 40}}}});
        awaitArrival();
        EXPECT_EQ(rows("reports").back().at("raw_report").at("result").at("att_units").at("1").at("sword"),
                  40 - battle.slain);
    }
}

TEST_F(War, CatapultsThatAreLeftBringTheWallDown) {
    enterWar();
    inWorld([](World& world) { setLevel(targetTown(world, troy), "wall", 3); });
    // The second attack starts from what the first has left: 11 catapults bring the wall from 3 to
    // 1, and 90 bring it to 0 and no further.
    for (const auto& [catapults, wall] : {std::pair{11, 1}, {90, 0}}) {
        add("movements", {{"type", "attack"},
                          {"origin_town_id", player.town()},
                          {"target_town_id", troy},
                          {"arrival_at", now() + 1},
                          {"units", {{"sword", 900}, {"catapult", catapults}}}});
        pass(1);
        news();
        EXPECT_EQ(rows("reports").back().at("raw_report").at("result").at("wall_new"), wall);
        inWorld([&](World& world) { EXPECT_EQ(levelOf(targetTown(world, troy), "wall"), wall); });
    }
}

TEST_F(War, BootyLeavesTheProtectedTenthAndTheFullerStoresMakeUpForIt) {
    enterWar();
    const int kept = storageOf(10) / 10;
    inWorld([&](World& world) {
        // The three stores are just below, slightly above and far above the protected tenth. The
        // 30 surviving swords carry 300, a share of 100 each: wood gives 0, stone just 40, and
        // iron fills the remaining 260.
        part(targetTown(world, troy), "resources") = asRecord({kept - 50, kept + 40, kept + 900});
    });
    add("movements", {{"type", "attack"},
                      {"origin_town_id", player.town()},
                      {"target_town_id", troy},
                      {"arrival_at", now() + 1},
                      {"units", {{"sword", 40}}}});
    awaitArrival();
    EXPECT_EQ(rows("movements").at(0).at("booty"), asRecord({0, 40, 260}));
}

TEST_F(War, ABlessedTownIsNotBesieged) {
    enterWar(R"("casual_world": true,)");
    send(troy, R"({"sword":40,"big_transporter":2,"colonize_ship":1})", "attack_takeover");
    awaitArrival();
    EXPECT_THAT(rows("takeovers"), IsEmpty());
    EXPECT_EQ(rows("reports").at(0).at("raw_report").at("no_conquest_blessed_town"), true);
    // The second arrival is the fleet's return, with the colony ship unused, so the town has both
    // again.
    awaitArrival();
    EXPECT_EQ(whole(troopsAt(player.town()), "colonize_ship"), 2);

    // The blessing doesn't come to a town that is about to fall.
    for (const auto& [type, why] : {std::pair{"revolt", "in revolt"}, {"attack_takeover", "besieged"}}) {
        inWorld([](World& world) { world.table("takeovers").clear(); });
        // The start lies a minute ahead, so a revolt that is merely arising is already enough to
        // refuse the blessing.
        add("takeovers", {{"type", type},
                          {"origin_town_id", troy},
                          {"target_town_id", player.town()},
                          {"started_at", now() + 60},
                          {"finished_at", now() + day}});
        const Record answer = player.ask("ApiCasualWorldsBlessedTown.setBlessedTown", {{"town_id", player.town()}});
        EXPECT_THAT(text(answer, "error_message"), HasSubstr(why));
    }
}

TEST_F(War, OnlyARunningRevoltOpensTheGates) {
    enterWar(R"("is_revolt_world": true,)");
    const Record sent = send(troy, R"({"big_transporter":1,"colonize_ship":1})", "revolt");
    EXPECT_EQ(text(sent, "message"), "The attack is on its way.");
    // A day is enough for the way out and back. The fleet has no fighters, so it can't beat Troy's
    // garrison and rouses no revolt.
    pass(day);
    EXPECT_EQ(rows("reports").at(0).at("raw_report").at("aroused_revolt"), false);

    // With one bireme in port, nine fire ships win at sea but none comes through to start a
    // revolt. The bireme is gone afterwards, so the next landing meets no ships.
    inWorld([&](World& world) { garrison(world, targetTown(world, ghost))["bireme"] = 1; });
    add("movements", {{"type", "revolt"},
                      {"origin_town_id", player.town()},
                      {"target_town_id", ghost},
                      {"arrival_at", now() + 1},
                      {"units", {{"demolition_ship", 9}}}});
    awaitArrival();
    EXPECT_THAT(rows("takeovers"), IsEmpty()) << "all fire ships have burnt";

    send(ghost, R"({"sword":10,"big_transporter":1})", "revolt");
    const Record commands = record(awaitArrival(), "CommandsMenuBubble");
    EXPECT_EQ(commands.at("revolts").at("beyond").at("arising").at(0).at("started_at"), now() + 2 * 3600);

    // A rival's revolt in the same town, which has to end when the player takes the town. Player
    // 800 is told so by the last report.
    add("takeovers",
        {{"type", "revolt"}, {"origin_town_id", troy}, {"target_town_id", ghost}, {"finished_at", now() + day}});
    // A revolt arises for two hours before it runs. No time has passed since the landing, so this
    // is the same moment as the started_at checked above.
    const Seconds start = now() + 2 * 3600;
    // The same attack comes once a second too early and once a second after the start. The check
    // at the top of the second round shows that the early one didn't win the town.
    for (const Seconds arrival : {start - 1, start + 1}) {
        EXPECT_FALSE(isHis(ghost));
        add("movements", {{"type", "attack"},
                          {"origin_town_id", player.town()},
                          {"target_town_id", ghost},
                          {"arrival_at", arrival},
                          {"units", {{"sword", 9}, {"colonize_ship", 1}}}});
        pass(int(arrival - now()));
    }
    EXPECT_TRUE(isHis(ghost));
    EXPECT_EQ(text(rows("reports").back(), "type"), "terminated_revolt");
    EXPECT_EQ(whole(rows("reports").back(), "player_id"), 800);
    EXPECT_THAT(rows("takeovers"), IsEmpty());
}

TEST_F(War, OnlyTheOracleHearsOfASpyWhoIsNotCaught) {
    enterWar();
    inWorld([&](World& world) { (*world.find("towns", player.town()))["hidden_iron"] = 1000; });
    // A spy must bring more silver than the town has hidden: 1001 against 1000 gets through, an
    // equal 1000 is caught. The check at the top of the second round proves that the player heard
    // nothing of the first.
    for (const int silver : {1001, 1000}) {
        EXPECT_THAT(reports(), IsEmpty());
        add("movements", {{"type", "spy"},
                          {"origin_town_id", troy},
                          {"target_town_id", player.town()},
                          {"iron", silver},
                          {"arrival_at", now() + 60}});
        EXPECT_THAT(told(news()), Not(Contains("CommandsMenuBubble")));
        awaitArrival();
    }
    EXPECT_THAT(reports(), ElementsAre("espionage green"));
    // Both spies have reported to their sender. The first lists the 100 swords of the garrison,
    // while the one who was caught brings no units.
    EXPECT_EQ(rows("reports").at(0).at("raw_report").at("units").at("sword"), 100);
    EXPECT_FALSE(rows("reports").at(1).at("raw_report").as_object().contains("units"));

    // The same 1001 silver still succeeds, but now the oracle tells the player of it.
    inWorld([&](World& world) { setLevel(*world.find("towns", player.town()), "oracle", 1); });
    add("movements", {{"type", "spy"},
                      {"origin_town_id", troy},
                      {"target_town_id", player.town()},
                      {"iron", 1001},
                      {"arrival_at", now() + 60}});
    awaitArrival();
    EXPECT_THAT(reports(), ElementsAre("espionage green", "espionage red"));
}

TEST_F(War, OfTwoColonyShipsForOnePlaceTheLaterSailsHome) {
    enterWar();
    // The ships come ten seconds apart for the same place. The first begins to found the colony,
    // so the second finds the place taken and its movement becomes a failed one.
    for (const int delay : {60, 70})
        add("movements", {{"type", "colonization"},
                          {"origin_town_id", player.town()},
                          {"island_id", 9},
                          {"place", 7},
                          {"arrival_at", now() + delay},
                          {"units", {{"bireme", 2}, {"colonize_ship", 1}}}});
    // Long enough for both the later arrival and the two hours of founding, which end at 60 + 7200
    // seconds.
    pass(70 + 2 * 3600);
    const auto subjects = told(news());
    EXPECT_LT(std::ranges::find(subjects, "uninhabitedPlaceColonized"), std::ranges::find(subjects, "Town"));
    EXPECT_EQ(text(rows("movements").at(0), "type"), "colonization_failed");
    EXPECT_THAT(reports(), ElementsAre("colonization ", "colonization ", "colonization ", " "));
    const Record colony = rows("towns").back();
    // The colony ship is used up by the founding, and the two escorts stay as troops without
    // taking up room among the colony's inhabitants.
    EXPECT_EQ(troopsAt(whole(colony, "id")), recordFrom(R"({"bireme":2})"));
    inWorld([&](World& world) { EXPECT_EQ(populationOf(world, colony).free(), 79) << "the escort lives at home"; });
}

TEST_F(War, APlayersSecondColonyShipSailsToAnotherPlace) {
    enterWar();
    // Enough culture for more towns, so that a refusal below can come only from the place itself.
    // The town's two colony ships are just enough for the two orders that are accepted.
    inWorld([&](World& world) { (*world.find("players", ownerOf(world, player.town())))["culture_points"] = 99; });
    const auto sendTo = [&](int place) {
        return text(
            player.ask("ApiUninhabitedPlaceInfo.sendColonizerByIslandId",
                       {{"island_id", 9}, {"target_number_on_island", place}, {"params", {{"colonize_ship", 1}}}}),
            "error_message");
    };
    EXPECT_EQ(sendTo(7), "");
    EXPECT_THAT(sendTo(7), HasSubstr("already on its way"));
    add("movements", {{"type", "colonization"},
                      {"origin_town_id", troy},
                      {"island_id", 9},
                      {"place", 6},
                      {"arrival_at", now() + day},
                      {"units", {{"colonize_ship", 1}}}});
    EXPECT_EQ(sendTo(6), "") << "others are rivals";
}

TEST_F(War, ALostCityLeavesItsNumberToNoOther) {
    enterWar();
    inWorld([&](World& world) {
        const Id owner = ownerOf(world, player.town());
        // The return type is spelled out because a lambda would otherwise return a copy, and
        // handing over a copy would leave the town in the table unchanged. The reference is used
        // after another founding, so rows must keep their place while the table grows.
        const auto found = [&](int place) -> Record& {
            return foundTown(world, owner, {{"island_id", 9}, {"place", place}});
        };
        Record& second = found(5);
        EXPECT_EQ(text(found(6), "name"), "New City 3");
        world.handOver(second, 800);
        // The player has two towns again after handing one over, so simply counting them would
        // give "New City 3" a second time.
        EXPECT_EQ(text(found(7), "name"), "New City 4");
    });
}

TEST_F(War, ASettlersTownIsFurnishedOnceAndKeepsItsPoints) {
    enterWar();
    inWorld([](World& world) {
        Record& town = *world.find("towns", guarded);
        town["points"] = 5000;
        EXPECT_THAT(groupsIn(world, guarded), IsEmpty());
        EXPECT_GT(levelOf(furnish(world, town), "wall"), 0);
        EXPECT_EQ(pointsOf(town), 5000);
        // Taking 99 of the swords leaves 1. If furnish() filled the town again on its second call,
        // the garrison would be back at its full number.
        withdraw(world, garrison(world, town), {{"sword", 99}});
        EXPECT_EQ(whole(garrison(world, furnish(world, town)), "sword"), 1);
    });
}

}  // namespace
}  // namespace korvadia::practice
