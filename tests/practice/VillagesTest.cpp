
/*
 * Checks how a player wins, raises, loots, supplies and trades with villages, both in worlds with
 * battle points and in classic ones. A test loads a world with enterWith or enterClassic, sends
 * orders through the fixture's helpers and compares the answers, the later news and the stored
 * state. Time is moved on with pass, also from within arrive, so rests and arrivals can be checked
 * to the second. The helpers change, stocks and freeCapacity look into the world itself instead of
 * asking as a client would.
 */
#include "practice/Player.h"
#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/features/market/Trades.h"

namespace korvadia::practice {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

// The player has one town on the first island. Its villages have the ids 10 to 15, or up to 17 in a classic world.
class Villages : public Practice {
protected:
    // Both arguments are pasted into the JSON as members of an object. The newcomer's must not be
    // empty, because a comma follows it, while the settings may be. Some tests call this again to
    // go on in a freshly loaded world.
    void enterWith(const std::string& newcomer, const std::string& settings) {
        servers.load(R"({"newcomer": {)" + newcomer +
                     R"(, "towns": [{"buildings": {"storage": 20, "farm": 5, "market": 2},
            "resources": {"wood": 5000, "stone": 5000, "iron": 5000}, "units": {"sword": 60}}]},
            "worlds": {"de1": {)" +
                     settings + "}}}");
        enter();
    }
    // Takes village objects separated by commas, or an empty text for a player without villages.
    // Switching off battlepoint_villages is what makes the world classic.
    void enterClassic(const std::string& villages) {
        enterWith(R"("records": {"villages": [)" + villages + "]}", R"("battlepoint_villages": false)");
    }
    // Runs after each test of this fixture, so a complaint from the servers fails a test even when
    // its own expectations hold.
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // The town is looked up anew on each call, so the work gets the current record even after
    // enterWith has loaded another world.
    void change(const std::function<void(World& world, Record& town)>& work) {
        servers.visit("de1", [&](World& world) { work(world, *world.find("towns", player.town())); });
    }
    Cost stocks() {
        Cost cost;
        change([&](World& world, Record& town) { cost = costIn(countResources(world, town)); });
        return cost;
    }
    std::int64_t freeCapacity() {
        std::int64_t free = 0;
        change([&](World& world, Record& town) { free = freeTradeCapacity(world, town); });
        return free;
    }
    // Ten days outlast the tests that need the captain, so he does not leave halfway through one.
    void hireCaptain() {
        change([](World& world, Record& town) {
            hireAdvisor(world, *world.find("players", whole(town, "player_id")), "captain", 10 * day);
        });
    }
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }
    static Record relation(const Record& answer) { return record(answer, "FarmTownPlayerRelation"); }

    Record order(const std::string& what, Id village) {
        return player.ask("ApiFarmTownPlayerRelation." + what, {{"farm_town_id", village}});
    }
    // The option is the number of one of the village's loads, whereas demand names the length of
    // the rest in seconds.
    Record collect(Id village, int option, const char* type = "resources") {
        return player.ask("ApiFarmTownPlayerRelation.claim",
                          {{"farm_town_id", village}, {"type", type}, {"option", option}});
    }
    Record demand(Id village, int time, const char* type = "normal") {
        return player.ask("ApiMobileFarmTownInfo.claimLoad",
                          {{"target_id", village}, {"claim_time", time}, {"claim_type", type}}, {.version = 2});
    }
    Record about(const char* call, Id village) { return given(call, {{"target_id", village}}); }
    Record attack(Id village, int swords) {
        return player.ask("ApiFarmTownInfo.sendUnits",
                          {{"target_id", village}, {"params", Record{{"sword", swords}, {"slinger", 0}}}});
    }
    // Waits until the next movement has arrived.
    Record arrive() {
        // This reads the first movement in the table, so it suits a test with one under way and
        // needs at least one. The arrival is in seconds but time is in milliseconds, hence the
        // division. Troops on their way home are a movement too, so a second call after a won
        // attack waits for their return.
        Seconds arrival = 0;
        change([&](World& world, Record&) { arrival = whole(world.table("movements").begin()->second, "arrival_at"); });
        pass(int(arrival - time / 1000));
        return news();
    }
    Record send(int wood, int stone, int iron) {
        return player.ask("ApiFarmTownInfo.sendResources",
                          {{"target_id", 10}, {"wood", wood}, {"stone", stone}, {"iron", iron}});
    }
};

TEST_F(Villages, AreBuiltAndRaisedWithBattlePoints) {
    enterWith(R"("battle_points": 25)", R"("speed": 2)");
    const auto points = [&](const Record& answer) {
        return whole(record(answer, "PlayerKillpoints"), "spendable_points");
    };
    // The price rises with each village: 5 points for the first and 10 for the second. The third
    // is refused with 10 points left, so it costs more than that.
    EXPECT_EQ(points(order("unlock", 12)), 20);
    // the client repeats the order after a lost answer
    EXPECT_THAT(told(order("unlock", 12)), testing::ElementsAre("FarmTownPlayerRelation"));
    // Falling from 20 to 10 also shows that the repeated order for village 12 was not charged
    // again.
    EXPECT_EQ(points(order("unlock", 13)), 10);
    EXPECT_THAT(refusal(order("unlock", 14)), HasSubstr("enough battle points"));

    // This takes the last 10 points. The second upgrade is still refused for the one under way and
    // not for the lack of points, so that check comes first.
    const Record raised = order("upgrade", 12);
    EXPECT_EQ(points(raised), 0);
    EXPECT_EQ(whole(relation(raised), "expansion_at"), time / 1000 + 3600);
    EXPECT_THAT(refusal(order("upgrade", 12)), HasSubstr("already being upgraded"));
    pass(3600);
    EXPECT_EQ(whole(relation(news()), "expansion_stage"), 2);
    // A village's id is ten times its island's number plus its own number there, so 20 is the
    // first village on island 2.
    EXPECT_THAT(refusal(order("unlock", 20)), HasSubstr("another island"));

    // Gives the player a village that unlock would refuse. The list must count it along with 12
    // and 13, or the client would reckon too low a price for the next one.
    change([](World& world, Record& town) {
        world.add("villages", {{"player_id", whole(town, "player_id")}, {"village_id", 20}, {"level", 1}});
    });
    std::int64_t counted = 0;  // by the client, for the next one's price
    const Record answer = player.ask("ApiFarmTownPlayerRelations.read");
    for (const json::value& village : answer.at("result").as_array()) counted += village.at("relation_status") != 0;
    EXPECT_EQ(counted, 3) << "with one on an island where the player has no city";
}

TEST_F(Villages, AreToldEachTimeThatThePlayerWinsTheirIsland) {
    enterWith(R"("gold": 0)", R"("speed": 1)");
    // Hands the first town on island 2 to the player or to nobody, and returns the names of the
    // news that follow.
    const auto newsWhenOwnedBy = [&](bool isPlayer) {
        change([&](World& world, Record& town) {
            world.handOver(world.get("towns", world.townsOn(2).front()), isPlayer ? whole(town, "player_id") : 0);
        });
        return told(news());
    };
    // The second round wins and loses the island again, which shows that the notice is not used up
    // by the first time.
    for (const char* time : {"first", "second"}) {
        EXPECT_THAT(newsWhenOwnedBy(true), Contains("UpdatableFarmtowns")) << time;
        EXPECT_THAT(newsWhenOwnedBy(false), testing::Not(Contains("UpdatableFarmtowns"))) << time;
    }
}

TEST_F(Villages, GiveUntilTheDayEndsAndRestByAnyWorldsClock) {
    enterWith(R"("records": {"villages": [{"town": 0, "number": 0, "level": 1, "loot": 1490}]})", R"("speed": 3)");
    // The empty stock lets the claimed goods be compared exactly. A warehouse of level 5 is too
    // small for the load of option 3 but holds that of option 1.
    change([](World&, Record& town) {
        town["buildings"] = {{"storage", 5}, {"farm", 1}};
        town["resources"] = Record();
    });
    EXPECT_THAT(refusal(collect(10, 3)), HasSubstr("too small"));
    const Record claimed = collect(10, 1);  // 30 goods, of which the day still allows 10
    EXPECT_EQ(stocks(), (Cost{10, 10, 10}));
    // 1490 + 10 reaches the day's limit of 1500. That is why the claim after the rest finds
    // nothing left, although the village is ready again.
    EXPECT_EQ(whole(relation(claimed), "loot"), 1500);
    EXPECT_EQ(whole(relation(claimed), "lootable_at"), time / 1000 + 600);
    EXPECT_THAT(refusal(collect(10, 1, "units")), HasSubstr("resting"));
    pass(600);
    EXPECT_THAT(refusal(collect(10, 2)), HasSubstr("nothing left"));
    const auto setSwords = [&](int count) {
        change([&](World& world, Record& town) { garrison(world, town)["sword"] = count; });
    };
    // Units do not depend on the goods left for the day, but they need room in the town. With a
    // farm of level 1 there is none beside 79 swords, while beside 60 the village's two still fit.
    setSwords(79);
    EXPECT_THAT(refusal(collect(10, 1, "units")), HasSubstr("no room"));
    setSwords(60);
    EXPECT_EQ(whole(record(collect(10, 1, "units"), "Units"), "sword"), 62);
    // A new day clears the loot, so the amount below comes from this one claim: 3 * 30 = 90, and a
    // fifth more makes 108. Without the reset it would be added to the 1500.
    pass(day);
    change([](World& world, Record& town) {
        part(town, "researches")["booty"] = true;
        world.add("casted_powers", {{"power_id", "hymn_to_aphrodite"}, {"town_id", town["id"]}});
    });
    const Record richer = collect(10, 2);
    EXPECT_EQ(whole(relation(richer), "loot"), 3 * 30 * 120 / 100);
    EXPECT_EQ(whole(relation(richer), "lootable_at"), time / 1000 + 2700);
}

TEST_F(Villages, TradeAtTheRatioThatWasTold) {
    // Both calls order the same trade, but they name the village and the amount differently.
    const auto trade = [&](const char* call, const char* village, const char* amount) {
        return player.ask(call, {{village, 10}, {amount, 150}});
    };
    const std::string own = R"("records": {"villages": [{"town": 0, "number": 0, "level": 1}]})";
    enterWith(own, R"("battlepoint_villages": true)");
    const Record sent = trade("ApiFarmTownPlayerRelation.trade", "farm_town_id", "amount");
    // 150 stone at a ratio of 1.25 are worth 187.5 wood, of which 187 are sent. The 1.2 in the
    // same answer is already the ratio for the next trade; at that one, 150 would bring 180.
    EXPECT_EQ(whole(record(sent, "Trade"), "wood"), 187);
    EXPECT_EQ(whole(record(sent, "Trade"), "arrival_at"), time / 1000 + 900);
    EXPECT_EQ(number(relation(sent), "trade_ratio"), 1.2);
    // Goods on their way occupy 150 of the 800 until they arrive. The stone is gone at once, while
    // the wood is added on arrival.
    EXPECT_EQ(freeCapacity(), 800 - 150);
    EXPECT_EQ(stocks().stone, 5000 - 150);
    pass(900);
    news();
    EXPECT_EQ(freeCapacity(), 800);
    EXPECT_NEAR(double(stocks().wood), 5000 + 187, 2);

    change([](World& world, Record& town) {
        setLevel(town, "trade_office", 1);
        world.add("casted_powers", {{"power_id", "hymn_to_aphrodite"}, {"town_id", town["id"]}});
    });
    EXPECT_EQ(freeCapacity(), 1200);
    hireCaptain();
    const Record better = trade("ApiFarmTownPlayerRelation.trade", "farm_town_id", "amount");
    // 150 * 1.3 = 195, and a fifth of that, 39, comes on top. The way takes 900 / 1.3 = 692.3
    // seconds, cut to 692.
    EXPECT_EQ(whole(record(better, "Trade"), "wood"), 195 + 39);  // at a ratio of 1.3
    EXPECT_EQ(whole(record(better, "Trade"), "arrival_at"), time / 1000 + 692) << "1.3 times as fast";

    enterWith(own, R"("battlepoint_villages": false)");
    EXPECT_EQ(number(about("ApiFarmTownInfo.getTrading", 10), "trade_ratio"), 1.25);
    const Record classic = trade("ApiFarmTownInfo.trade", "target_id", "trade_input");
    // The same 187.5 are rounded up here, unlike in the world with battle points above, where they
    // gave 187.
    EXPECT_EQ(whole(record(classic, "Trade"), "wood"), 188);
    pass(1800);
    EXPECT_EQ(number(about("ApiFarmTownInfo.getTrading", 10), "trade_ratio"), 1.21);
}

TEST_F(Villages, RevoltAgainstTooMuchLooting) {
    enterClassic(
        R"({"town": 0, "number": 0, "level": 2, "mood": 23}, {"town": 0, "number": 1, "level": 2, "mood": 20})");
    change([](World&, Record& town) { town["researches"] = {{"booty", true}, {"diplomacy", true}}; });
    const Record info = about("ApiMobileFarmTownInfo.getInfo", 10);
    EXPECT_EQ(info.at("loads_data").as_object().size(), 8);
    EXPECT_EQ(info.at("loads_data").at("4"), json::parse(R"({"time": 600, "resources": 81})"));

    demand(11, 300);
    EXPECT_EQ(whole(about("ApiMobileFarmTownInfo.getInfo", 11), "mood"), 19);  // and the village no longer revolts
    // A normal claim lowers the mood by 1 and a double one by 2. Village 10 therefore goes from 23
    // to 21 and stays calm, and the next double claim takes it to 19, where it revolts.
    const Record calm = demand(10, 300, "double");
    EXPECT_EQ(calm.at("result").at("farm_town_data"), json::parse(R"({"satisfaction": 21, "relation_status": 1})"));
    EXPECT_EQ(text(calm, "message"), "");
    // At level 2 a double claim for 300 seconds is worth 2 * 20 * 2 = 80, and 15 percent on top
    // make 92.
    EXPECT_EQ(whole(relation(calm), "loot"), 92);
    pass(300);
    const Record revolt = demand(10, 300, "double");
    EXPECT_EQ(revolt.at("result").at("farm_town_data"), json::parse(R"({"satisfaction": 19, "relation_status": 2})"));
    EXPECT_EQ(text(revolt, "message"), "The village is in revolt.");
    // The rest from the last claim is over after this, so what refuses the next one is the revolt.
    pass(300);
    EXPECT_THAT(refusal(demand(10, 300)), HasSubstr("in revolt"));

    // Beating a village in revolt wins it back: its status is 1 again and its mood 50, while it
    // keeps the stage 2 that it had.
    attack(10, 60);
    EXPECT_EQ(whole(relation(arrive()), "relation_status"), 1);
    EXPECT_EQ(whole(about("ApiFarmTownInfo.getInfo", 10), "mood"), 50);
    EXPECT_EQ(whole(about("ApiFarmTownInfo.getInfo", 10), "expansion_stage"), 2);
}

TEST_F(Villages, AreConqueredAndDefendTheNextOneBetter) {
    enterClassic(R"({"town": 0, "number": 0, "level": 1})");
    const Record first = about("ApiFarmTownInfo.getAttackWithTownUnits", 11);
    EXPECT_EQ(whole(first, "sum_unit_strength_on_island"), 60);
    EXPECT_THAT(refusal(attack(10, 30)), HasSubstr("already"));
    attack(11, 30);
    const Record won = arrive();
    EXPECT_THAT(told(won), AllOf(Contains("farmConquered"), Contains("PlayerReportStatus")));
    EXPECT_EQ(whole(relation(won), "expansion_stage"), 1);
    // This second call waits for the troops to come home. 30 swords had stayed in town and 17
    // return, so 13 of the attackers fell.
    EXPECT_EQ(whole(record(arrive(), "Units"), "sword"), 30 + 17);

    const Record next = about("ApiFarmTownInfo.getAttackWithTownUnits", 12);
    EXPECT_EQ(next.at("farm_town_resistance"), json::parse(R"([{"id": "sword", "sum": 30}])"));
    EXPECT_EQ(next.at("resistance_buildings").at("wall"), 1);
    // As many swords as took village 11 fail here, because the next village has stronger defenders
    // and a wall once the player owns two.
    attack(12, 30);
    arrive();
    EXPECT_EQ(whole(about("ApiFarmTownInfo.getAttackWithTownUnits", 12), "relation_status"), 0);
}

TEST_F(Villages, FallToAsManySwordsmenAsTheyNameButNotToOneFewer) {
    // Village 17 is the last of the eight on a classic island, which leaves the lower numbers free
    // for the villages already owned.
    const auto about17 = [&](const char* key) {
        return whole(about("ApiFarmTownInfo.getAttackWithTownUnits", 17), key);
    };
    struct Case {
        int others;
        bool hasCommander;
        int swordsmen;
    };
    // The number asked for grows with the villages owned, from 11 with none to 88 with six. A
    // commander brings the 88 down to 73.
    for (const auto& [others, hasCommander, swordsmen] : {Case{0, false, 11}, {6, false, 88}, {6, true, 73}}) {
        std::string villages;
        // The numbers 0 to 5 become the villages 10 to 15, so 17 always remains to be fought for.
        for (int number = 0; number < others; ++number)
            villages += (number ? ", " : "") + (R"({"town": 0, "level": 1, "number": )" + std::to_string(number) + "}");
        enterClassic(villages);
        change([&](World& world, Record& town) {
            // Both attacks draw on this garrison. They need at most 87 + 88 = 175 swords, so 200
            // suffice even if the whole first force is lost.
            garrison(world, town)["sword"] = 200;
            if (hasCommander)
                hireAdvisor(world, *world.find("players", whole(town, "player_id")), "commander", 10 * day);
        });
        EXPECT_EQ(about17("unit_strength_for_next_step"), swordsmen);
        // The attack that is one man short must come first, as a village that is already conquered
        // cannot be attacked again. In the first case this sends 10 men and then 11, and the
        // status is 0 and then 1.
        for (const bool areEnough : {false, true}) {
            attack(17, swordsmen - !areEnough);
            arrive();
            EXPECT_EQ(about17("relation_status"), areEnough) << swordsmen;
        }
    }
}

TEST_F(Villages, GrowWithWhatTheyAreSent) {
    enterClassic(R"({"town": 0, "number": 0, "level": 1})");
    // The village accepts up to 300 of a kind at a time, so 301 is the smallest amount to be
    // refused, and the refusal must cost nothing.
    EXPECT_THAT(refusal(send(301, 0, 0)), HasSubstr("at once"));
    EXPECT_EQ(stocks(), (Cost{5000, 5000, 5000}));
    send(300, 300, 300);
    EXPECT_EQ(whole(about("ApiFarmTownInfo.getInfo", 10), "max_iron_sum"), 100);
    // Stage 2 takes 1000 goods of all kinds together, and 900 are there. Of the 300 offered, only
    // the missing 100 are taken, all of them wood, which leaves 4600 wood beside 4700 stone and
    // iron.
    EXPECT_EQ(send(100, 100, 100).at("result").at("expansion_stage"), 2);  // the village only takes what it needs
    EXPECT_EQ(stocks(), (Cost{4600, 4700, 4700}));
    const Record grown = about("ApiFarmTownInfo.getInfo", 10);
    // The count for the next stage starts at zero, as nothing beyond the need was taken.
    EXPECT_EQ(whole(grown, "resources_for_next_stage"), 2000);
    EXPECT_EQ(grown.at("target_town").at("resources"), 0);
}

TEST_F(Villages, GiveTheCaptainWhatEachHas) {
    // Of these villages 10, 14 and 15 can give. Village 11 is still resting, 12 is in revolt, and
    // 16 has used up the 1000 that level 1 allows for a day.
    enterClassic(R"({"town": 0, "number": 0, "level": 2}, {"town": 0, "number": 1, "level": 1, "lootable_in": 600},
        {"town": 0, "number": 2, "level": 1, "revolt": true}, {"town": 0, "number": 4, "level": 6, "mood": 21},
        {"town": 0, "number": 5, "level": 3, "loot": 2960}, {"town": 0, "number": 6, "level": 1, "loot": 1000})");
    const auto claim = [&](const char* factor, json::array villages) {
        return player.ask("ApiFarmTownOverviews.claimLoadsMobile", {{"town_id", player.town()},
                                                                    {"farm_town_ids", std::move(villages)},
                                                                    {"claim_factor", factor},
                                                                    {"time_option", 300}});
    };
    // 13 does not belong to the player, 20 lies on another island and -1 does not exist. Once the
    // captain is there, such ids are passed over and do not spoil the claim for the rest.
    const json::array all{10, 11, 12, 13, 14, 15, 20, -1};
    EXPECT_THAT(refusal(claim("normal", all)), HasSubstr("need the captain"));
    hireCaptain();
    const Record islands = given("ApiFarmTownOverviews.getDataForIslands").at("islands").as_object();
    EXPECT_EQ(islands.begin()->value().at("conquered_farm_town_count"), 6);
    EXPECT_EQ(islands.begin()->value().at("lootable_farmtowns"), 3);  // another village has nothing left for today

    const Cost before = stocks();
    const Record first = result(claim("double", {10, 14, 11}));
    // The 8 is the sum of the levels of villages 10 and 14, 2 + 6. Each level gives 20 for 300
    // seconds, and the double claim makes it 320. Village 11 is left out, as it still rests.
    EXPECT_EQ(stocks().wood, before.wood + 2 * 20 * 8);
    EXPECT_EQ(first.at("handled_farms").as_object().size(), 2);
    // a mood of 19 % is too low, so the village revolts
    EXPECT_EQ(first.at("handled_farms").at("14").at("relation_status"), 2);
    EXPECT_EQ(first.at("handled_farms").at("10").at("lootable_at"), time / 1000 + 300);
    EXPECT_EQ(first.at("resources").at("wood"), before.wood + 320);

    // the client repeats the order after a lost answer
    EXPECT_EQ(result(claim("double", {10, 14, 11})).at("handled_farms"), Record());
    // Village 10 now rests and 14 is in revolt, so only 15 gives. At level 3 it has 3000 - 2960 =
    // 40 left, less than its usual 3 * 20 = 60.
    EXPECT_EQ(result(claim("normal", all)).at("handled_farms").as_object().size(), 1);
    EXPECT_EQ(stocks().wood, before.wood + 320 + 40);  // everything that the villages had left for today
    // Lets village 15 finish its rest, so that the refusal is about the goods of the day.
    pass(300);
    EXPECT_THAT(refusal(claim("normal", {15})), HasSubstr("nothing left"));
}

TEST_F(Villages, GiveEachTownForTheTimeThatItMayChoose) {
    enterWith(
        R"("records": {"villages": [{"town": 0, "number": 0, "level": 3}, {"town": 0, "number": 1, "level": 1}]})",
        R"("speed": 1)");
    hireCaptain();
    Id colony = 0;
    // Founds a second town on island 9 with a village of its own, 90. The research goes to the
    // colony alone, so the two towns choose from different times.
    change([&](World& world, Record& town) {
        const Record& other =
            world.settle({{"name", "Pylos"}, {"buildings", {{"storage", 1}}}, {"island_id", 9}, {"place", 7}},
                         whole(town, "player_id"));
        colony = whole(other, "id");
        part(*world.find("towns", colony), "researches")["booty"] = true;
        world.add("villages", {{"player_id", town["player_id"]}, {"village_id", 90}, {"level", 2}});
    });
    const Record towns{{"town_ids", {player.town(), colony}}};
    const Record loads = given("ApiFarmTownOverviews.getFarmTownsFromMultipleTowns", towns);
    const auto loadOf = [&](Id town) { return loads.at(std::to_string(town)).at("loads_data").as_object(); };
    EXPECT_EQ(loadOf(player.town()).size(), 4);
    // The 75 are what villages 10 and 11, with their levels 3 and 1, give together.
    EXPECT_EQ(loadOf(player.town()).at("1"), json::parse(R"({"time": 1800, "resources": 75})"));
    // the town's warehouse is small
    EXPECT_EQ(loadOf(colony), json::parse(R"({"0": {"time": 900, "resources": 18}})"));

    const auto collectAll = [&](int base, int booty) {
        return given("ApiFarmTownOverviews.claimLoadsMultipleMobile", {{"towns", towns.at("town_ids")},
                                                                       {"claim_factor", "normal"},
                                                                       {"time_option_base", base},
                                                                       {"time_option_booty", booty}})
            .at("handled_farms")
            .as_object();
    };
    const Cost before = stocks();
    const Record handled = collectAll(1800, 2700);
    // These are 10 and 11. The colony has no load for 2700 seconds, so village 90 gives nothing
    // and does not start to rest either.
    EXPECT_EQ(handled.size(), 2);
    EXPECT_EQ(stocks().wood, before.wood + 75);
    EXPECT_EQ(handled.at("10").at("lootable_at"), time / 1000 + 1800);
    // 10 and 11 rest for 1800 seconds, so the one handled now is 90, for the 900 seconds that its
    // town may choose. Its goods go to the colony, which is why the first town's stock stays as it
    // was.
    EXPECT_EQ(collectAll(600, 900).size(), 1);
    EXPECT_EQ(stocks().wood, before.wood + 75);
}

TEST_F(Villages, KeepTheirGoodsWhileNoWarehouseHasRoom) {
    enterWith(R"("records": {"villages": [{"town": 0, "number": 0, "level": 3}]})", "");
    hireCaptain();
    const auto collectAll = [&] {
        return player.ask("ApiFarmTownOverviews.claimLoadsMultipleMobile", {{"towns", json::array{player.town()}},
                                                                            {"claim_factor", "normal"},
                                                                            {"time_option_base", 600},
                                                                            {"time_option_booty", 600}});
    };
    const auto fill = [&] {
        change([](World& world, Record& town) { receive(world, town, {1'000'000, 1'000'000, 1'000'000}); });
    };
    fill();
    EXPECT_EQ(refusal(collectAll()), "Your warehouses are full.");
    // Room for a single kind of good is enough for the claim to go ahead, so paying some iron will
    // do.
    change([](World& world, Record& town) { pay(world, town, {0, 0, 1000}); });
    EXPECT_EQ(result(collectAll()).at("handled_farms").as_object().size(), 1);
    fill();
    // The warehouses are full again, but the only village is resting since the claim. That must be
    // noticed before the lack of room, or the repeated order would look like a failure.
    EXPECT_EQ(refusal(collectAll()), "") << "the client repeats the order after a lost answer";
}

TEST_F(Villages, TakeThePlacesOfBanditsWhereThereAreNone) {
    for (const bool hasBandits : {true, false}) {
        enterWith(R"("battle_points": 0)", hasBandits ? "" : R"("battlepoint_villages": false)");
        const Record island = given("ApiIslandInfo.getInfo", {{"island_id", 1}}, {.version = 2});
        EXPECT_EQ(island.at("farm_town_list").as_array().size(), hasBandits ? 6 : 8);
        // Free places and towns add up to all places for towns on the island, however many are
        // settled already. The classic island has one fewer, and two villages more.
        EXPECT_EQ(whole(island, "uninhabited_place_count") + std::int64_t(island.at("town_list").as_array().size()),
                  hasBandits ? 8 : 7);
        servers.visit("de1", [&](World& world) {
            const Record& last = world.settle({{"island_id", 1}, {"place", 7}}, 1001);
            // Where villages have taken the place 7, the new town must be given another one.
            EXPECT_EQ(whole(last, "place") == 7, hasBandits);
        });
    }
}

// Whatever a client sends, the worst result is a refusal.
TEST_F(Villages, SurviveAnyParameter) {
    // Nothing is expected in the test itself: it fails through TearDown if the servers complain.
    // The village of level 3 and the captain let the calls for village 10 get past the checks for
    // ownership and for the advisor.
    const std::string owned = R"("battle_points": 99, "records": {"villages": [{"town": 0, "number": 0, "level": 3}]})";
    // The second round is a classic world, where 17 is a real village too.
    for (const char* kind : {"true", "false"}) {
        enterWith(owned, std::string(R"("battlepoint_villages": )") + kind);
        hireCaptain();
        for (const std::int64_t number : {INT64_MIN, std::int64_t(-1), std::int64_t(0), std::int64_t(10), INT64_MAX})
            for (const Id village : {INT64_MIN, Id(-10), Id(0), Id(9), Id(10), Id(17), Id(99999), INT64_MAX}) {
                const Record named{{"farm_town_id", village}}, target{{"target_id", village}};
                for (const char* what : {"unlock", "upgrade", "getTownSpecificData"}) order(what, village);
                // Narrowed to int, INT64_MIN turns into 0 and INT64_MAX into -1. The calls that
                // pass the number itself send all 64 bits.
                collect(village, int(number));
                collect(village, int(number), "units");
                player.ask("ApiFarmTownPlayerRelation.trade", {{"farm_town_id", village}, {"amount", number}});
                player.ask("ApiFarmTownInfo.trade", {{"target_id", village}, {"trade_input", number}});
                player.ask("ApiFarmTownInfo.sendResources",
                           {{"target_id", village}, {"wood", number}, {"stone", number}, {"iron", number}});
                player.ask("ApiFarmTownInfo.sendUnits",
                           {{"target_id", village}, {"params", Record{{"sword", number}, {"nobody", number}}}});
                demand(village, int(number));
                player.ask("ApiFarmTownOverviews.claimLoadsMobile", {{"town_id", player.town()},
                                                                     {"farm_town_ids", {village}},
                                                                     {"claim_factor", "double"},
                                                                     {"time_option", number}});
                player.ask("ApiFarmTownOverviews.getFarmTownsFromMultipleTowns", {{"town_ids", {village}}});
            }
    }
}

}  // namespace
}  // namespace korvadia::practice
