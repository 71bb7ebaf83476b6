/*
 * Checks the recruiting, posting, teaching, healing and paying of heroes by sending orders as a
 * player's client would and reading the notices that come back. The fixture enters a world, notes
 * the player's id and two of their towns, and fills the purse with known sums, so that tests can
 * compare exact totals afterwards. Tests arrange state straight in the world's tables through
 * inWorld(), while the behaviour under test goes through order() and news(). They move the clock
 * with pass(), so limits can be checked to the second.
 */
#include "practice/features/heroes/Heroes.h"

#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

// Keeps ids instead of pointers to records. The helpers look the records up anew on each visit to
// the world.
class Heroes : public Practice {
protected:
    // The order matters: the town is asked for after entering, and me must be known before set(),
    // which finds the player's record by it. If the player has more than two towns, second ends up
    // as the last one that isn't home.
    Heroes() {
        enter();
        inWorld([&](World& world) {
            home = player.town();
            me = whole(*world.find("towns", home), "player_id");
            for (const Id town : world.townsOf(me))
                if (town != home) second = town;
        });
        set({{"gold", 1000}, {"coins_of_war", 60}, {"coins_of_wisdom", 60}});
    }
    ~Heroes() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }
    // Overwrites the named fields of the player's record and leaves the others alone. No order is
    // sent, so this costs nothing and checks nothing.
    void set(const Record& values) {
        inWorld([&](World& world) {
            for (const auto& [key, value] : values) (*world.find("players", me))[key] = value;
        });
    }
    // Gives the player a hero without an offer, a slot or a payment, which lets tests reach states
    // that buyHero would refuse.
    void has(const Record& hero) {
        inWorld([&](World& world) { world.add("heroes", hero)["player_id"] = me; });
    }
    // Returns a copy that outlives the visit. The record is empty if the player has no such hero.
    Record hero(std::string_view type) {
        Record copy;
        inWorld([&](World& world) {
            for (const Record* hero : heroesOf(world, me))
                if (text(*hero, "type") == type) copy = *hero;
        });
        return copy;
    }
    // The sums come in the order gold, coins of war, coins of wisdom, and the ElementsAre checks
    // rely on it.
    std::vector<std::int64_t> purse() {
        std::vector<std::int64_t> purse;
        inWorld([&](World& world) {
            for (const char* key : {"gold", "coins_of_war", "coins_of_wisdom"})
                purse.push_back(whole(*world.find("players", me), key));
        });
        return purse;
    }

    Record order(const std::string& call, const Record& params = {}) {
        return player.ask("ApiMobileHeroes." + call, params);
    }
    Record order(const char* call, const char* type) { return order(call, Record{{"type", type}}); }
    Record order(const char* call, const char* type, Id town) {
        return order(call, Record{{"type", type}, {"target_town_id", town}});
    }
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }
    // Names the hero of war first and the hero of wisdom second. An empty name means that there is
    // nobody on offer for that kind of coin.
    static std::vector<std::string> offer(const Record& answer) {
        Record news = record(answer, "HeroesRecruitment");
        const Record& data = part(news, "hero_recruitment_data");
        return {text(data, "hero_of_war"), text(data, "hero_of_wisdom")};
    }
    // The clock counts milliseconds, but the times in records are in seconds.
    Seconds now() const { return time / 1000; }

    Id me = 0, home = 0, second = 0;
};

// A hero costs 50 coins of one kind: 60 - 50 leaves the 10 coins of war seen below. The purchase
// also uses up the only free slot and empties that half of the offer.
TEST_F(Heroes, AreRecruitedWithASlotAndCoins) {
    const Record bought = order("buyHero", "atalanta");
    EXPECT_THAT(told(bought), IsSupersetOf({"PlayerHero", "Heroes", "HeroesRecruitment", "PlayerLedger"}));
    EXPECT_EQ(text(record(bought, "PlayerHero"), "assignment_type"), "unassigned");
    EXPECT_EQ(whole(record(bought, "PlayerHero"), "level"), 1);
    EXPECT_EQ(whole(record(bought, "Heroes"), "free_slots"), 0);
    EXPECT_EQ(whole(record(bought, "Heroes"), "culture_points_for_next_slot"), 3);
    EXPECT_THAT(offer(bought), ElementsAre("", "odysseus"));

    // the client repeats the order after a lost answer
    EXPECT_THAT(refusal(order("buyHero", "atalanta")), HasSubstr("not on offer"));
    EXPECT_THAT(refusal(order("buyHero", "leonidas")), HasSubstr("not on offer"));
    // There are 60 coins of wisdom, enough for the price, so the missing slot alone stands in the
    // way.
    EXPECT_THAT(refusal(order("buyHero", "odysseus")), HasSubstr("no free slot"));
    // Still only one payment, so neither the repeated order nor the other refusals have cost
    // anything.
    EXPECT_THAT(purse(), ElementsAre(1000, 10, 60));

    // This slot costs 100 gold, as the 900 left in the next look at the purse shows.
    EXPECT_EQ(whole(record(order("buyPremiumSlot"), "Heroes"), "free_slots"), 1);
    set({{"coins_of_wisdom", 49}});
    // 49 coins are one too few, and the 50 set next are just enough and leave 0.
    EXPECT_THAT(refusal(order("buyHero", "odysseus")), HasSubstr("enough coins"));
    set({{"coins_of_wisdom", 50}});
    order("buyHero", "odysseus");
    EXPECT_THAT(purse(), ElementsAre(900, 10, 0));
    inWorld([&](World& world) { EXPECT_EQ(heroesOf(world, me).size(), 2); });

    // One slot came with the world and one was bought above, so these are the third and fourth.
    for (int slot = 3; slot <= 4; ++slot) EXPECT_EQ(refusal(order("buyPremiumSlot")), "");
    EXPECT_THAT(refusal(order("buyPremiumSlot")), HasSubstr("every hero")) << "the fifth hero can't be recruited";
}

TEST_F(Heroes, HaveASlotForEachThirdLevelOfCultureAndStayBeyondThem) {
    for (const char* type : {"atalanta", "odysseus", "anysia"}) has({{"type", type}});
    // Three heroes in fewer slots give 0 free slots, not a negative number.
    EXPECT_EQ(whole(record(news(), "Heroes"), "free_slots"), 0);
    set({{"culture_points", 1000}});
    const Record more = record(news(), "Heroes");
    EXPECT_GT(whole(more, "available_slots"), 3);
    EXPECT_EQ(whole(more, "free_slots"), whole(more, "available_slots") - 3);
    // The line above has already fetched the change in slots, so a second look without further
    // changes must bring nothing.
    EXPECT_THAT(told(news()), IsEmpty());
    // Slots from culture count too: once there are enough for all heroes that can be recruited,
    // gold can't buy another, and the purse stays as it was.
    EXPECT_THAT(refusal(order("buyPremiumSlot")), HasSubstr("every hero"));
    EXPECT_THAT(purse(), ElementsAre(1000, 60, 60));
}

// A swap costs 20 gold, so the purse goes from 1000 to 980 and, after the second successful swap,
// to 960. The nightly change is free.
TEST_F(Heroes, OnOfferChangeAtMidnightOrForGold) {
    EXPECT_THAT(offer(order("swapOffer")), ElementsAre("leonidas", "anysia"));
    EXPECT_THAT(purse(), ElementsAre(980, 60, 60));
    order("buyHero", "anysia");
    // Stops one second before midnight, when the offer must still be the old one. The next second
    // brings the new one.
    pass(int(nextMidnight(now()) - now()) - 1);
    EXPECT_THAT(told(order("readHeroesRecruitmentModel")), IsEmpty());
    pass(1);
    const Record tomorrow = order("readHeroesRecruitmentModel");
    EXPECT_THAT(offer(tomorrow), ElementsAre("atalanta", "odysseus"));
    EXPECT_EQ(whole(record(tomorrow, "HeroesRecruitment"), "next_swap_time"), now() + day);

    // The last heroes stay on offer, and the player doesn't pay for a new offer.
    has({{"type", "atalanta"}});
    // Atalanta and Anysia are already recruited, so Leonidas is the only one left for coins of war
    // and Odysseus for coins of wisdom. Odysseus therefore stays although the offer was swapped.
    EXPECT_THAT(offer(order("swapOffer")), ElementsAre("leonidas", "odysseus"));
    EXPECT_THAT(refusal(order("swapOffer")), HasSubstr("No other"));
    for (const char* type : {"leonidas", "odysseus"}) has({{"type", type}});
    EXPECT_THAT(offer(news()), ElementsAre("", "")) << "Helena is exclusive";
    EXPECT_THAT(purse(), ElementsAre(960, 60, 10));
}

// A journey takes 1800 seconds. The hero belongs to the target town from the moment of the order,
// which is why the town is already taken for others while he is still on his way.
TEST_F(Heroes, TravelToATownWithoutAHeroAndAreCalledBack) {
    has({{"type", "atalanta"}});
    has({{"type", "odysseus"}});
    const Record sent = record(order("assignToTown", "atalanta", home), "PlayerHero");
    EXPECT_EQ(text(sent, "assignment_type"), "town");
    EXPECT_EQ(whole(sent, "home_town_id"), home);
    EXPECT_EQ(whole(sent, "town_arrival_at"), now() + 1800);
    EXPECT_THAT(refusal(order("assignToTown", "atalanta", second)), HasSubstr("city already"));
    EXPECT_THAT(refusal(order("assignToTown", "odysseus", home)), HasSubstr("Another hero"));
    // Town 2003 exists in this world but belongs to someone else.
    EXPECT_THAT(refusal(order("assignToTown", "odysseus", 2003)), HasSubstr("not your city"));
    EXPECT_THAT(refusal(order("assignToTown", "leonidas", second)), HasSubstr("do not have"));

    EXPECT_EQ(text(record(order("cancelTownTravel", "atalanta", home), "PlayerHero"), "assignment_type"), "unassigned");
    order("assignToTown", "atalanta", second);
    // One second before the arrival there is no news. The arrival itself is told as a
    // town_arrival_at of 0.
    pass(1799);
    EXPECT_THAT(told(news()), IsEmpty());
    pass(1);
    // The 9 stands in for a missing field, so a notice that lacks town_arrival_at fails here
    // instead of passing for 0.
    EXPECT_EQ(whole(record(news(), "PlayerHero"), "town_arrival_at", 9), 0);
    EXPECT_THAT(refusal(order("cancelTownTravel", "atalanta", second)), HasSubstr("arrived"));
    // the order comes too late
    EXPECT_THAT(refusal(order("unassignFromTown", "atalanta", home)), HasSubstr("not live"));

    // A target town marks the hero as marching with troops. He can't be dismissed from his town
    // until the mark is gone.
    inWorld([&](World& world) { (*heroesOf(world, me).front())["target_town_id"] = 2003; });
    EXPECT_THAT(refusal(order("unassignFromTown", "atalanta", second)), HasSubstr("marches"));
    inWorld([&](World& world) { heroesOf(world, me).front()->erase("target_town_id"); });
    order("unassignFromTown", "atalanta", second);
    EXPECT_EQ(whole(hero("atalanta"), "home_town_id"), 0);
    // A hero without a town has 0 as his home, so an order that names town 0 must not be taken for
    // a match.
    EXPECT_THAT(refusal(order("unassignFromTown", "atalanta", 0)), HasSubstr("not live"));
}

// One hero lives in the renamed town and the other is marching to it, so the new name has to show
// up once as the origin and once as the target.
TEST_F(Heroes, AndGoodsUnderWayFollowTheirCitysNewName) {
    has({{"type", "atalanta"}, {"home_town_id", home}});
    has({{"type", "odysseus"}, {"home_town_id", second}, {"target_town_id", home}});
    inWorld([&](World& world) {
        world.add("trades", {{"origin_town_id", second}, {"destination_town_id", home}, {"arrival_at", now() + day}});
    });
    const Record renamed = player.ask("ApiTown.setTownName", {{"town_name", "Sparta"}});
    EXPECT_EQ(text(record(renamed, "Trade"), "destination_town_name"), "Sparta");
    std::vector<std::string> heroes;
    // Two notices share the subject PlayerHero, so the loop gathers them all. Their contents are
    // serialized JSON and are searched as text.
    for (const json::value& notice : notices(renamed))
        if (text(notice.as_object(), "subject") == "PlayerHero")
            heroes.push_back(text(notice.as_object(), "param_str"));
    EXPECT_THAT(heroes,
                ElementsAre(HasSubstr(R"("origin_town_name":"Sparta")"), HasSubstr(R"("target_town_name":"Sparta")")));
}

// One coin gives one point of experience. From 190 points, 109 coins lead to 299 and still level
// 3, and one more reaches 300 and level 4. An order may pass several levels, as the 450 coins do.
TEST_F(Heroes, LearnACoinAtATime) {
    has({{"type", "atalanta"}, {"level", 3}, {"experience_points", 190}});
    set({{"coins_of_war", 1000}});
    const auto levelAfter = [&](int coins) {
        return whole(record(order("levelUpHero", Record{{"type", "atalanta"}, {"amount", coins}}), "PlayerHero"),
                     "level");
    };
    EXPECT_EQ(levelAfter(109), 3);
    EXPECT_EQ(levelAfter(1), 4);
    EXPECT_EQ(levelAfter(450), 6);
    // 1000 - 109 - 1 - 450 = 440, so the 441 coins ordered next are one more than there are.
    EXPECT_THAT(purse(), ElementsAre(1000, 440, 60));
    EXPECT_THAT(refusal(order("levelUpHero", Record{{"type", "atalanta"}, {"amount", 441}})), HasSubstr("coins"));
    EXPECT_THAT(refusal(order("levelUpHero", Record{{"type", "atalanta"}, {"amount", -5}})), HasSubstr("learn"));
    // Level 20 is the highest, so even a single coin is refused and stays in the purse.
    has({{"type", "odysseus"}, {"level", 20}});
    EXPECT_THAT(refusal(order("levelUpHero", Record{{"type", "odysseus"}, {"amount", 1}})), HasSubstr("learn"));
    EXPECT_THAT(purse(), ElementsAre(1000, 440, 60));
}

TEST_F(Heroes, AreHealedForGold) {
    has({{"type", "atalanta"}, {"cured_at", now() + 7000}});
    // The client sends the price it has shown, and the order is refused if that differs from the
    // price the server reckons.
    const auto heal = [&](int costs) { return order("healInstant", Record{{"type", "atalanta"}, {"costs", costs}}); };
    EXPECT_EQ(whole(record(order("halveCureTime", "atalanta"), "PlayerHero"), "cured_at"), now() + 3500);
    EXPECT_THAT(refusal(heal(5)), HasSubstr("price"));
    inWorld([&](World& world) {
        // An attack blocks instant purchases in this town for 60 seconds. Healing works again at
        // the very second the block ends.
        world.add("feature_blocks", {{"town_id", home}, {"feature_type", "instant_buy"}, {"ends_at", now() + 60}});
    });
    EXPECT_THAT(refusal(heal(15)), HasSubstr("attack"));
    pass(60);
    EXPECT_EQ(whole(record(heal(15), "PlayerHero"), "cured_at", 9), 0);
    EXPECT_THAT(refusal(heal(15)), HasSubstr("good health"));
    // Halving the time cost 20 gold and healing 15, together 35. The refused orders were free.
    EXPECT_THAT(purse(), ElementsAre(965, 60, 60));

    // With less than ten minutes left, here 599 seconds, the time can't be halved any more.
    has({{"type", "odysseus"}, {"cured_at", now() + 599}});
    EXPECT_THAT(refusal(order("halveCureTime", "odysseus")), HasSubstr("nearly"));
    inWorld([&](World& world) { world.settings()["instant_buy"] = false; });
    EXPECT_THAT(refusal(order("healInstant", Record{{"type", "odysseus"}, {"costs", 5}})), HasSubstr("at once"));
    pass(599);
    EXPECT_EQ(whole(record(news(), "PlayerHero"), "cured_at", 9), 0);
}

// Two coins of one kind buy one of the other: 50 of war become 25 of wisdom (60 + 25 = 85), then 4
// of wisdom become 2 of war (10 + 2 = 12).
TEST_F(Heroes, ArePaidInTwoKindsOfCoins) {
    const auto exchange = [&](const char* type, int amount) {
        return order("exchangeCoins", Record{{"type", type}, {"amount", amount}});
    };
    EXPECT_EQ(whole(record(exchange("coins_of_war", 50), "PlayerLedger"), "coins_of_wisdom"), 85);
    exchange("coins_of_wisdom", 4);
    EXPECT_THAT(purse(), ElementsAre(1000, 12, 81));
    // 14 is more than the 12 coins left, 3 is odd, and 0 and -2 are no amounts to exchange.
    for (const int amount : {14, 3, 0, -2}) EXPECT_THAT(refusal(exchange("coins_of_war", amount)), Not(IsEmpty()));
    EXPECT_THAT(purse(), ElementsAre(1000, 12, 81));
}

// The answer to each order must carry the new building times along, without a further request. The
// hero helps from the moment he is sent, even before he arrives.
TEST_F(Heroes, AreNoticedByTheSenateAtOnce) {
    has({{"type", "odysseus"}});
    const auto timeTold = [](const Record& answer) {
        return text(record(answer, "BuildingBuildData").at("building_data").at("farm").as_object(), "building_time");
    };
    const std::string alone = timeTold(player.ask("ApiBuildingBuildData.forceUpdate"));
    const std::string helped = timeTold(order("assignToTown", "odysseus", home));
    // These are formatted times compared as text, character by character, which orders them
    // rightly as long as both have the same width.
    EXPECT_LT(helped, alone);
    EXPECT_LT(timeTold(order("levelUpHero", Record{{"type", "odysseus"}, {"amount", 60}})), helped);
    EXPECT_EQ(timeTold(order("cancelTownTravel", "odysseus", home)), alone);
}

// The skill gives a tenth, and another hundredth for each level.
TEST_F(Heroes, ServeTheirTownWithTheirSkill) {
    Id abroad = 0;
    inWorld([&](World& world) {
        abroad = world.townsOn(2).front();
        Record& town = *world.find("towns", home);
        for (const char* building : {"main", "storage", "farm", "temple", "barracks"}) setLevel(town, building, 20);
        town["resources"] = {{"wood", 90000}, {"stone", 90000}, {"iron", 90000}};
    });
    const auto tradersWay = [&] {
        // 900 seconds of the journey are the same with or without the skill, so they are taken off
        // before the two ways are compared.
        return number(given("ApiTownInfo.getTrading", {{"target_id", abroad}}), "duration") - 900;
    };
    const auto buildingTime = [&] {
        player.ask("ApiBuildingOrder.buildUp", {{"building_id", "farm"}, {"build_for_gold", false}});
        double time = 0;
        inWorld([&](World& world) {
            time = number(world.table("building_orders").begin()->second, "building_time");
            // Clearing the queue lets the second measurement start from the same farm level and an
            // empty queue.
            world.table("building_orders").clear();
        });
        return time;
    };
    const auto favorForMinotaur = [&] {
        set({{"favor", Record{{"zeus", 400}}}});
        player.ask("ApiUnitOrders.build", {{"unit_type", "ground"}, {"unit_id", "minotaur"}, {"amount", 1}});
        double left = 0;
        inWorld([&](World& world) { left = number(part(*world.find("players", me), "favor"), "zeus"); });
        return 400 - left;
    };
    const auto fallenDefenders = [&] {
        inWorld([&](World& world) {
            // Both battles start from the same 10000 defenders, and the attack arrives at once, so
            // news() is enough to have it fought.
            garrison(world, *world.find("towns", home))["sword"] = 10000;
            startMovement(world, {{"type", "attack"},
                                  {"origin_town_id", 2003},
                                  {"target_town_id", home},
                                  {"arrival_at", now()},
                                  {"units", {{"sword", 5000}}}});
        });
        news();
        double left = 0;
        inWorld([&](World& world) { left = number(garrison(world, *world.find("towns", home)), "sword"); });
        return 10000 - left;
    };

    const struct {
        const char* hero;
        std::function<double()> measured;
        // The expected ratio of the measurement with the hero to the one without. At level 10 the
        // skill is 0.1 + 10 * 0.01 = 0.2: a speed of 1.2 divides times by 1.2, a discount leaves
        // 0.8, and losses shrink by 1.2 twice over, which is 1.44.
        double share;
    } skills[] = {{"helena", tradersWay, 1 / 1.2},
                  {"odysseus", buildingTime, 1 / 1.2},
                  {"anysia", favorForMinotaur, 0.8},
                  {"leonidas", fallenDefenders, 1 / 1.44}};
    for (const auto& skill : skills) {
        const double before = skill.measured();
        // The hero is wounded for a whole day, and his skill must work all the same.
        has({{"type", skill.hero}, {"level", 10}, {"home_town_id", home}, {"cured_at", now() + day}});
        EXPECT_NEAR(skill.measured() / before, skill.share, 0.01) << skill.hero;
        // Without this the next skill would be measured with the last hero still in town.
        inWorld([](World& world) { world.table("heroes").clear(); });
    }
}

}  // namespace
}  // namespace korvadia::practice
