/*
 * Checks what spells, trades, spies and gifts do to towns and what the player is told of it. The
 * fixture looks up a few towns with different relations to the player, and the tests bring them
 * into the state they need by writing to the tables of the world. Then they act through the same
 * calls as a client, let time pass, and compare three things: the records in the answer, the
 * reports, and the rows left in the world. Refusals are tested together with what they must leave
 * untouched, such as favor, fury and goods.
 */
#include <cmath>

#include "practice/Powers.h"
#include "practice/Practice.h"
#include "practice/Settlers.h"
#include "practice/Town.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/market/Trades.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Gods.h"

namespace korvadia::practice {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// Keeps ids instead of pointers to rows, so each access looks its row up again inside a visit to
// the world.
class QuietMeans : public Practice {
protected:
    // Megara gives both home and the player's id, as the comma puts both assignments under the one
    // condition. The other towns are found from there: another town of the player, one on the same
    // island, and one on island 2.
    QuietMeans() {
        enter();
        inWorld([&](World& world) {
            for (const auto& [id, town] : world.table("towns"))
                if (text(town, "name") == "Megara") home = id, me = whole(town, "player_id");
            second = world.townsOf(me).back();
            neighbour = world.townsOn(whole(*world.find("towns", home), "island_id")).front();
            abroad = world.townsOn(2).front();
            setLevel(*world.find("towns", home), "farm", 20);
        });
    }
    // The servers belong to the base class and still exist while this body runs, so they can be
    // asked for complaints after each test.
    ~QuietMeans() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }
    // Returns a copy, so nothing refers to the table once the visit is over. The row must exist,
    // as the result of find is used unchecked.
    Record row(const char* table, Id id) {
        Record copy;
        inWorld([&](World& world) { copy = *world.find(table, id); });
        return copy;
    }
    // Writes past all rules of the game and adds the key if the row lacks it.
    void set(const char* table, Id id, const char* key, json::value value) {
        inWorld([&](World& world) { (*world.find(table, id))[key] = value; });
    }
    // Each match replaces the one before, so the last report in table order is kept. Without any
    // report the record stays empty, and some tests rely on that.
    Record lastReportOf(Id reader) {
        Record raw;
        inWorld([&](World& world) {
            for (auto& [id, report] : world.table("reports"))
                if (whole(report, "player_id") == reader) raw = part(report, "raw_report");
        });
        return raw;
    }

    // Casts the spell. First gives its god to the player's first town, with 400 favor.
    Record cast(const char* spell, Id town) {
        // The spell must have a rule, as the pointer is used unchecked. The god goes to home
        // whatever the target is, and the favor record is replaced as a whole, so favor for other
        // gods is lost with every cast.
        const char* god = powerRule(spell)->god;
        set("towns", home, "god", god);
        set("players", me, "favor", Record{{god, 400}});
        return player.ask("ApiTownInfo.cast", {{"target_id", town}, {"power_id", spell}});
    }
    Record trade(Id town, int wood, int stone = 0) {
        return player.ask("ApiTownInfo.trade", {{"target_id", town}, {"wood", wood}, {"stone", stone}, {"iron", 0}});
    }
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }
    // Reads the stock by default, or the hourly output if asked for "production".
    static std::int64_t wood(Record town, const char* of = "resources") { return whole(part(town, of), "wood"); }

    Id me = 0, home = 0, second = 0, neighbour = 0, abroad = 0;
};

TEST_F(QuietMeans, SpellsBringUnitsResourcesAndFury) {
    // The same two riders must appear in the town's units and in the report.
    EXPECT_EQ(whole(record(cast("divine_sign", home), "Units"), "rider"), 2);
    EXPECT_EQ(lastReportOf(me).at("new_units"), json::parse(R"({"rider": 2})"));

    // One full resource does not stop the wedding. It is refused only when nothing fits, as a
    // later test shows with all three full.
    inWorld([&](World& world) { part(*world.find("towns", second), "resources")["stone"] = 99999; });
    const Record wedding = cast("wedding", second);
    EXPECT_EQ(wood(record(wedding, "Town")), 800);
    // The wedding costs 30 of the 400 favor that cast has just given.
    EXPECT_EQ(record(wedding, "PlayerGods").at("production_overview").at("hera").at("current").to_number<int>(), 370);
    EXPECT_EQ(text(lastReportOf(me), "target_town_name"), "Nemea");

    set("players", me, "fury", 10);
    // The sacrifice adds 100 to the 10 fury set before. The army then takes 28 of it, which works
    // because cast resets favor but not fury.
    EXPECT_EQ(whole(record(cast("ares_sacrifice", home), "PlayerGods"), "fury"), 110);
    const Record army = cast("ares_army", home);
    EXPECT_EQ(whole(record(army, "Units"), "spartoi"), 1);
    EXPECT_EQ(whole(record(army, "PlayerGods"), "fury"), 110 - 28);
}

TEST_F(QuietMeans, BoltAndEarthquakeTakeALevelAndTheOwnerHearsOfIt) {
    inWorld([&](World& world) {
        Record& town = furnish(world, *world.find("towns", neighbour));
        // Replaces all buildings, so that the levels compared below are known exactly.
        town["buildings"] = {{"main", 3}, {"farm", 9}, {"storage", 4}, {"wall", 1}};
    });
    const std::int64_t points = pointsOf(row("towns", neighbour));
    cast("bolt", neighbour);
    const BuildingRule& farm = *buildingRule("farm");
    // The town loses just the points between level 9 and level 8 of the farm, measured against the
    // total taken before the cast.
    EXPECT_EQ(points - pointsOf(row("towns", neighbour)), pointsOf(farm, 9) - pointsOf(farm, 8));
    // This is the report of the town's owner, not of the caster, and it names both.
    const Record heard = lastReportOf(whole(row("towns", neighbour), "player_id"));
    EXPECT_EQ(text(heard, "building_name"), "farm");
    EXPECT_EQ(whole(heard, "new_building_level"), 8);
    EXPECT_EQ(whole(heard, "caster_id"), me);
    EXPECT_EQ(whole(heard, "target_player_id"), whole(row("towns", neighbour), "player_id"));

    // The first earthquake brings the wall from 1 to 0, so the second finds none. The farm stays
    // at 8, as the earthquake touches only the wall.
    cast("earthquake", neighbour);
    EXPECT_THAT(refusal(cast("earthquake", neighbour)), HasSubstr("no wall"));
    EXPECT_EQ(row("towns", neighbour).at("buildings"), json::parse(R"({"main":3, "farm":8, "storage":4, "wall":0})"));
}

TEST_F(QuietMeans, HappinessAndPestChangeProductionWhileTheyLast) {
    // A large storage, so that five hours of production are not cut off at its limit.
    inWorld([&](World& world) { setLevel(*world.find("towns", home), "storage", 30); });
    const Record happy = cast("happiness", home);
    EXPECT_EQ(whole(record(happy, "CastedPowers"), "extended"), 2);
    const std::int64_t plain = productionOf(6), raised = wood(record(happy, "Town"), "production");
    // Whole numbers, as in the game: the output is multiplied by 120 first and divided by 100
    // after, so the fraction is dropped only once.
    EXPECT_EQ(raised, plain * 120 / 100);
    EXPECT_THAT(refusal(cast("happiness", home)), HasSubstr("already"));

    pass(4 * 3600 - 1);
    EXPECT_THAT(told(news()), Not(Contains("-CastedPowers")));
    // No request is made at the moment the spell ends. The next one comes an hour later and has to
    // account for both stretches of time.
    pass(1 + 3600);
    const Record ended = news();
    EXPECT_THAT(told(ended), Contains("-CastedPowers"));
    EXPECT_EQ(wood(record(ended, "Town"), "production"), plain);

    inWorld([&](World& world) { usePower(world, *world.find("towns", home), {{"power_id", "pest"}}, 3600); });
    const Record plagued = news();
    // Four hours at the raised rate and one at the plain rate are added to the 1200 at the start.
    // A rate taken only at the end would give a different sum. The tolerance of 1 allows for
    // rounding.
    EXPECT_NEAR(wood(record(plagued, "Town")), 1200 + 4 * raised + plain, 1);
    EXPECT_EQ(wood(record(plagued, "Town"), "production"), plain * 80 / 100);
    EXPECT_EQ(whole(record(plagued, "CastedPowers"), "extended"), 0);
}

// Each spell is tested by the figure its text promises to change, read the way a client or the
// world would give it.
TEST_F(QuietMeans, ALastingSpellDoesWhatItsTextSays) {
    // Follows a JSON pointer into the offer of units, such as the build time of the first one.
    const auto offer = [&](const char* kind, const char* figure) {
        const json::value list = given("ApiUnitOrders.getData", {{"unit_type", kind}});
        return list.at_pointer(figure).to_number<double>();
    };
    const auto hourly = [&](const char* resource) {
        Record told;
        inWorld([&](World& world) { told = townRecord(world, *world.find("towns", home)); });
        return number(part(told, "production"), resource);
    };
    const auto party = [&] {
        const json::value culture = given("ApiBuildingPlace.getCulture");
        return culture.at_pointer("/celebrations/party/needed_resources/wood").to_number<double>();
    };
    // Spell, expected factor, and the function that reads the figure. A spell that makes building
    // 1.5 times as fast divides the time, hence 1 / 1.5.
    const std::tuple<const char*, double, std::function<double()>> cases[]{
        {"natures_gift", 1.5, [&] { return hourly("wood"); }},
        {"underworld_treasures", 1.5, [&] { return hourly("iron"); }},
        {"fertility_improvement", 1 / 1.5, [&] { return offer("ground", "/units/0/build_time"); }},
        {"call_of_the_ocean", 1 / 1.5, [&] { return offer("naval", "/units/0/build_time"); }},
        {"spartan_training", 0.9, [&] { return offer("ground", "/units/0/resources/wood"); }},
        {"charitable_festival", 0.9, party}};
    for (const auto& [spell, factor, figure] : cases) {
        // Measured anew for every case, since the spells cast before still lie on the town and are
        // part of the starting value.
        const double before = figure();
        cast(spell, home);
        EXPECT_NEAR(figure(), before * factor, 1) << spell;
    }
    // No case touches stone, so its output must still be the plain one.
    EXPECT_EQ(hourly("stone"), productionOf(5));

    const std::int64_t stock = wood(row("towns", home));
    player.ask("ApiUnitOrders.build", {{"unit_type", "ground"}, {"unit_id", "sword"}, {"amount", 10}});
    // Ten swords at 45 wood each, the price while spartan_training lies on the town.
    EXPECT_EQ(stock - wood(row("towns", home)), 450);
    player.ask("ApiUnitOrders.cancelAndReturnOrders", {{"unit_type", "ground"}});
    // Half of 45 is 22.5. Rounding that for each of ten units can move the sum by 5, which the
    // tolerance covers.
    EXPECT_NEAR(stock - wood(row("towns", home)), 225, 5) << "half of what was paid comes back";
    // An order put straight into the table, with 7 favor noted as its refund. It is due in 99
    // seconds, so it is still open when it is cancelled.
    inWorld([&](World& world) {
        world.add("unit_orders", {{"town_id", home},
                                  {"kind", "ground"},
                                  {"unit_type", "harpy"},
                                  {"units_left", 1},
                                  {"to_be_completed_at", world.now() + 99},
                                  {"refund_for_single_unit", Record{{"favor", 7}}}});
    });
    // Read for hera, to whom the refund goes, and not for the god the town has at the moment.
    const auto favor = [&] { return number(row("players", me).at("favor").as_object(), "hera"); };
    const double before = favor();
    player.ask("ApiUnitOrders.cancelAndReturnOrders", {{"unit_type", "ground"}});
    EXPECT_NEAR(favor() - before, 7, 0.1) << "also if the town has changed its god meanwhile";

    EXPECT_THAT(refusal(cast("bolt", home)), HasSubstr("your own city"));
    inWorld([&](World& world) {
        usePower(world, furnish(world, *world.find("towns", neighbour)), {{"power_id", "town_protection"}}, 3600);
    });
    // The protection was laid on the neighbour directly, so that only the bolt itself is put to
    // the test.
    EXPECT_THAT(refusal(cast("bolt", neighbour)), HasSubstr("shields"));
}

TEST_F(QuietMeans, VanityAndBloodlustEachTurnACloseBattle) {
    // Fights one battle from a fresh start: no protection, no wall, 95 swords against 100 and no
    // other defenders. The attack counts as won if the defender has no swords left.
    const auto wins = [&] {
        bool isEmptied = false;
        inWorld([&](World& world) {
            Record& town = furnish(world, *world.find("towns", neighbour));
            town.erase("protection_ends_at");
            setLevel(town, "wall", 0);
            for (const auto& [unit, count] : troopsAmong(garrison(world, town))) garrison(world, town)[unit] = 0;
            garrison(world, town)["sword"] = 100;
            garrison(world, *world.find("towns", home))["sword"] = 95;
            // The new movement is returned by reference, and its arrival is moved to the next
            // second, so a pass of two seconds is enough for any distance.
            sendTroops(
                world, *world.find("towns", home),
                {{"type", "attack"}, {"target_town_id", neighbour}, {"units", Record{{"sword", 95}}}})["arrival_at"] =
                world.now() + 1;
        });
        pass(2);
        news();
        inWorld([&](World& world) { isEmptied = !whole(garrison(world, *world.find("towns", neighbour)), "sword"); });
        return isEmptied;
    };
    set("players", me, "fury", 2000);
    // Fury alone does not help: with 95 against 100 the attack fails until the town also has ares
    // as its god.
    EXPECT_FALSE(wins());
    set("towns", home, "god", "ares");
    EXPECT_TRUE(wins());
    // Besides laying the spell, cast replaces the ares set for the second battle with the god of
    // this spell.
    cast("narcissism", neighbour);
    EXPECT_TRUE(wins());
}

TEST_F(QuietMeans, ReportsOfSpellsOnOwnTownsCanBeSwitchedOff) {
    set("players", me, "settings", json::parse(R"({"general_settings": {"report_spells_from_myself": false}})"));
    cast("wedding", second);
    // The record is empty only if the player has no report at all, so this must come before the
    // pest, which does send one.
    EXPECT_THAT(lastReportOf(me), IsEmpty());
    cast("pest", neighbour);
    EXPECT_EQ(text(lastReportOf(me), "power_id"), "pest");
}

TEST_F(QuietMeans, CleansingEndsSpellsButNoBoost) {
    // A boost is laid without a duration, and it is later told with a null end.
    inWorld([&](World& world) { layPower(world, *world.find("towns", home), {{"power_id", "resource_boost"}}); });
    cast("pest", home);
    cast("hymn_to_aphrodite", home);
    cast("natures_gift", second);
    // The pest no longer lowers the output, while the boost still adds 30 percent. The fraction is
    // cut off, as everywhere in production.
    EXPECT_EQ(wood(record(cast("cleanse", home), "Town"), "production"), std::trunc(productionOf(6) * 1.3));

    // An hour later the boost and the spell on the other town are both still there, so the
    // cleansing has reached only the town it was cast on.
    pass(3600);
    const Record data = given("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    const json::array& left = data.at("casted_powers").as_array();
    // Must stop the test if it fails, as the lines below index both entries.
    ASSERT_EQ(left.size(), 2);
    EXPECT_EQ(left[0].at("power_id"), "resource_boost");
    EXPECT_TRUE(left[0].at("end_at").is_null());
    EXPECT_EQ(left[1].at("power_id"), "natures_gift");
}

TEST_F(QuietMeans, ASpellGoesWithItsTownToTheConqueror) {
    // The caster is not told of a spell on a foreign town as a power of his own. Once the town is
    // his, the same spell arrives with its record.
    EXPECT_THAT(told(cast("pest", neighbour)), Not(Contains("CastedPowers")));
    inWorld([&](World& world) { conquer(world, *world.find("towns", neighbour), home, {}); });
    EXPECT_EQ(whole(record(news(), "CastedPowers"), "town_id"), neighbour);
}

TEST_F(QuietMeans, ARefusedSpellCostsNothing) {
    inWorld([&](World& world) {
        Record& town = *world.find("towns", second);
        // So many swords leave no room for the units of patroness, and the full stores leave no
        // room for the wedding's goods.
        garrison(world, town)["sword"] = 500;
        part(town, "resources") = asRecord({99999, 99999, 99999});
    });
    set("players", me, "fury", 1000);
    // One case for each reason to refuse. The fury of 1000 set above is what keeps the sacrifice
    // from adding more.
    const std::tuple<const char*, Id, const char*> cases[]{{"wedding", neighbour, "own cities"},
                                                           {"patroness", second, "no room"},
                                                           {"wedding", second, "full"},
                                                           {"cleanse", home, "No spell lies"},
                                                           {"ares_sacrifice", home, "cannot grow"},
                                                           {"fair_wind", home, "can do nothing"},
                                                           {"bloodlust", home, "can do nothing"}};
    for (const auto& [spell, town, why] : cases) {
        EXPECT_THAT(refusal(cast(spell, town)), HasSubstr(why));
        // As cast sets the favor to 400 just before asking, any other number here would be a price
        // paid for nothing.
        EXPECT_EQ(whole(row("players", me).at("favor").as_object(), powerRule(spell)->god), 400) << spell;
    }
    // Asks without the preparation done by cast, which would overwrite the favor chosen below.
    const auto ask = [&](const char* spell) {
        return refusal(player.ask("ApiTownInfo.cast", {{"target_id", home}, {"power_id", spell}}));
    };
    set("players", me, "favor", Record{{"ares", 59}, {"zeus", 500}});
    // The last cast has left ares with the town, so 59 favor is the only obstacle. For zeus there
    // is plenty, but no town of the player worships him.
    EXPECT_THAT(ask("ares_sacrifice"), HasSubstr("enough favor"));
    EXPECT_THAT(ask("divine_sign"), HasSubstr("None of your gods"));
    EXPECT_EQ(whole(row("players", me), "fury"), 1000);
    EXPECT_THAT(lastReportOf(me), IsEmpty());
}

TEST_F(QuietMeans, GoodsBlockTheirCapacityUntilTheyArrive) {
    // The travel time comes from the server, so the test does not depend on the distance between
    // the towns.
    const int way = int(whole(given("ApiTownInfo.getTrading", {{"target_id", neighbour}}), "duration"));
    // 1000 of the 1600 the market can carry are under way.
    EXPECT_EQ(whole(record(trade(neighbour, 1000), "Town"), "available_trade_capacity"), 600);

    // All five trades are tried while the list is built. The limits follow from the first one: 601
    // is one more than the 600 left to carry, and 300 wood is more than the 200 left of 1200.
    const std::pair<Record, const char*> refused[]{{trade(second, 0, 601), "cannot carry"},
                                                   {trade(second, 300), "Not enough"},
                                                   {trade(second, 0), "not chosen"},
                                                   {trade(second, -5, 10), "not chosen"},
                                                   {trade(abroad, 10), "other islands"}};
    for (const auto& [answer, why] : refused) EXPECT_THAT(refusal(answer), HasSubstr(why));
    EXPECT_NE(refusal(trade(home, 10)), "");

    pass(way - 1);
    EXPECT_THAT(told(news()), Not(Contains("-Trade")));
    pass(1);
    const Record arrived = news();
    EXPECT_THAT(told(arrived), Contains("-Trade"));
    // The full 1600 are back, so the refused trades have not blocked any capacity either.
    EXPECT_EQ(whole(record(arrived, "Town"), "available_trade_capacity"), 1600);

    // The same trade to another island was refused above. The higher market is all that has
    // changed.
    inWorld([&](World& world) { setLevel(*world.find("towns", home), "market", 5); });
    EXPECT_EQ(refusal(trade(abroad, 10)), "");
}

TEST_F(QuietMeans, TheNewsTellWhenGoodsTroopsAndSpiesCanNoLongerBeCalledBack) {
    set("towns", home, "hidden_iron", 1000);
    // Support, goods and a spy set out at the same moment, so their time for calling back runs out
    // together.
    inWorld([&](World& world) {
        Record& town = *world.find("towns", home);
        garrison(world, town)["sword"] = 5;
        sendTroops(world, town, {{"type", "support"}, {"target_town_id", neighbour}, {"units", {{"sword", 5}}}});
    });
    trade(neighbour, 100);
    const Record sent = player.ask("ApiTownInfo.spy", {{"target_id", neighbour}, {"espionage_iron", 1}});
    // Reads the marks of the first troop movement and the first spy. Both must be in the record,
    // or the lookup throws.
    const auto marks = [](const Record& answer) {
        const json::value commands = record(answer, "CommandsMenuBubble");
        return std::pair(commands.at_pointer("/unit_movements/0/cancelable").as_bool(),
                         commands.at_pointer("/spy_movements/0/cancelable").as_bool());
    };
    EXPECT_EQ(marks(sent), std::pair(true, true));

    // Nothing happens in the world at this moment except that the limit passes, so the news must
    // come from the clock alone. All journeys must last longer than that, or an arrival would mix
    // in.
    pass(cancelTime - 1);
    EXPECT_THAT(told(news()), IsEmpty());
    pass(1);
    const Record late = news();
    EXPECT_EQ(marks(late), std::pair(false, false));
    EXPECT_FALSE(record(late, "Trade").at("cancelable").as_bool());
    pass(1);
    // The change is told once and not repeated with each request.
    EXPECT_THAT(told(news()), IsEmpty());
}

TEST_F(QuietMeans, NoGiftFallsToTheBesiegersOfACity) {
    // This trade leaves before the siege begins. Its travel time is kept for the end of the test.
    const int way = int(whole(record(trade(second, 100), "Trade"), "arrival_at") - time / 1000);
    inWorld([&](World& world) {
        // The siege is written into the world directly. It lasts a day, longer than the trips
        // below.
        world.add("takeovers",
                  {{"origin_town_id", neighbour}, {"target_town_id", second}, {"finished_at", world.now() + day}});
        offerPower(world, me, {{"reward_id", 1}, {"power_id", "instant_resources"}});
        world.add("quests", {{"player_id", me},
                             {"quest", "BuildMarketLevel10"},
                             {"state", "satisfied"},
                             {"reward", {{"type", "resources"}, {"amount", 90}}}});
    });
    const auto claim = [&] { return refusal(player.ask("ApiRewardItem.execute", {{"reward_id", 1}})); };
    const auto endQuest = [&] {
        return refusal(
            player.ask("ApiProgressable.progressTo", {{"progressable_id", "BuildMarketLevel10"}, {"state", "closed"}}));
    };
    // Taken after the first trade has left, so its wood is not counted as a loss.
    const Record before = row("towns", home);
    // Prizes and rewards go to the town the player is in, so both are asked for from inside the
    // besieged one.
    player.goTo(second);
    const std::string prize = claim(), reward = endQuest();
    player.goTo(home);
    // Five ways to bring something into the city, all refused with the same words.
    for (const std::string& why : {prize, reward, refusal(trade(second, 100)), refusal(cast("wedding", second)),
                                   refusal(cast("divine_sign", second))})
        EXPECT_EQ(why, inEnemyHands);
    // Must come before the claims below, which do change the stores of home.
    EXPECT_EQ(row("towns", home).at("resources"), before.at("resources"));
    EXPECT_EQ(whole(row("players", me).at("favor").as_object(), "zeus"), 400);
    EXPECT_EQ(claim() + endQuest(), "") << "both have waited";

    pass(way);
    // The goods reach the besieged city, are not unloaded and turn back. The way home takes as
    // long again, after which the trade is gone.
    EXPECT_EQ(whole(record(news(), "Trade"), "destination_town_id"), home) << "sent before the siege";
    pass(way);
    EXPECT_THAT(told(news()), Contains("-Trade"));
}

TEST_F(QuietMeans, GoodsOnTheirWayGoWithAConqueredTown) {
    inWorld([&](World& world) {
        // The goods come from a foreign town and are due in ten minutes. No time passes here, so
        // what the player is told comes from the conquests alone.
        sendTrade(world, {{"origin_town_id", abroad},
                          {"destination_town_id", neighbour},
                          {"arrival_at", world.now() + 600},
                          {"wood", 70}});
        conquer(world, furnish(world, *world.find("towns", neighbour)), home, {});
    });
    EXPECT_EQ(whole(record(news(), "Trade"), "wood"), 70);

    // When the town is lost again, the trade vanishes from the player's view although the goods
    // have not arrived.
    inWorld([&](World& world) { conquer(world, *world.find("towns", neighbour), abroad, {}); });
    EXPECT_THAT(told(news()), Contains("-Trade"));
}

TEST_F(QuietMeans, ASpyTakesHisSilverFromTheHide) {
    const auto spy = [&](Id town, int silver) {
        return refusal(player.ask("ApiTownInfo.spy", {{"target_id", town}, {"espionage_iron", silver}}));
    };
    set("towns", home, "hidden_iron", 1000);
    // More than is hidden, a negative sum and the own town are refused. None of these may take
    // silver, which the 999 below confirm.
    EXPECT_NE(spy(neighbour, 1001), "");
    EXPECT_NE(spy(neighbour, -1), "");
    EXPECT_NE(spy(home, 1), "");
    EXPECT_EQ(spy(neighbour, 1), "");
    EXPECT_NE(spy(neighbour, 1), "") << "999 are too few";

    const Record data = given("ApiTownInfo.getEspionage", {{"target_id", neighbour}});
    EXPECT_EQ(whole(data, "stored_iron"), 999);
    // The spy needs the whole duration given by the server. One second earlier no report is there.
    pass(int(whole(data, "duration")) - 1);
    EXPECT_THAT(told(news()), Not(Contains("PlayerReportStatus")));
    pass(1);
    EXPECT_THAT(told(news()), Contains("PlayerReportStatus"));
}

}  // namespace
}  // namespace korvadia::practice
