/*
 * Plays the activities and recruitment pages against a practice world and compares what the player
 * sees with what the world holds. enter() starts a world from JSON, optionally with changes laid
 * over it, and play() runs scripted steps. inWorld() alters the server side alone, while happen()
 * also makes the client fetch the news, so a test can choose whether the client knows. Time moves
 * through pass(), and many expectations follow from the start times, end times and prices in the
 * JSON. Calls to the server are counted from the last time the record was emptied.
 */
#include "../units/UnitsFixture.h"
#include "messages/ViewStates.h"
#include "models/activities/CastPowersModel.h"
#include "models/olympus/OlympusSignals.h"
#include "models/player/PlayerModel.h"
#include "models/units/UnitOrderModel.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/market/Trades.h"
#include "server/sync/RemoteNotificationModel.h"
#include "ui/tabs/TabBar.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/orders/GroupedOrderList.h"

namespace korvadia {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class InEffect : public InABuilding {
protected:
    // Turns a position in the town list into the id that the server and the models use; a position
    // outside the list throws.
    int town(int place) { return get<TownModel>().get_townList().at(place)->id; }
    // Without the manual update the client would learn of the change only with its next regular
    // fetch. The tenth of a second lets the answer arrive.
    void happen(const std::function<void(practice::World&)>& change) {
        inWorld(change);
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        pass(0.1);
    }
    // Taps a text or a name at once, even if the page is about to change.
    void tapAtOnce(std::string_view wanted) {
        const Sight sight = script().player.look();
        for (auto& thing : sight.get_things())
            if (thing.view->get_name() == wanted || Sight::textOf(thing) == wanted)
                return script().player.touch({thing.inView().center()}, 0.05);
        FAIL() << wanted << " is not to be seen";
    }
    std::vector<Button*> buttonsNamed(const std::string& name) {
        // The page must have settled first, since the pointers collected next would not outlast
        // rows that are rebuilt.
        rest();
        auto buttons = all<Button>();
        std::erase_if(buttons, [&](Button* button) { return button->get_name() != name; });
        return buttons;
    }
    std::vector<std::string> spellsOn(int townId) {
        std::vector<std::string> spells;
        for (const auto& power : get<CastPowersModel>().getActivePowersForTown(townId))
            spells.push_back(power->powerType);
        return spells;
    }
};

// The window

TEST_F(InEffect, ATabThatThisWorldLacksLeadsToTheMovements) {
    // This world lacks all three tabs asked for, so each request has to fall back to the
    // movements, with three pages left.
    enter("classic");
    for (const char* tab : {"ActivitiesAllianceCommand", "command_overview", "ActivitiesBenefitsScreen"}) {
        get<NavigationSignal>().dispatch(NavigationVO::getNavVo(ViewStates::ACTIVITIES, tab));
        rest();
        EXPECT_EQ(find<BaseScreenHolder>()->get_activeScreenID(), "ActivitiesMovementScreen");
        EXPECT_EQ(find<PageIndicator>()->get_pageCount(), 3);
        back();
    }
}

TEST_F(InEffect, TemplesCuratorAndEffectsMakeEightTabs) {
    enter("empire");
    tap("#activities");
    rest();
    EXPECT_EQ(find<PageIndicator>()->get_pageCount(), 8);
    back();
    open("ActivitiesBenefitsScreen");
    seeAll({"Gaia's wealth", "Active until:", "+20% Wood production"});
}

// Trades

constexpr const char* TWO_MARKETS = R"({"towns": [
    {"name": "Sparta", "buildings": {"market": 10, "storage": 15}, "resources": {"wood": 1000, "stone": 1000, "iron": 1000}},
    {"name": "Korinth", "buildings": {"market": 10, "storage": 15}}],
    "records": {"trades": [
        {"origin_town": 0, "destination_town": 1, "started_in": 0, "arrival_in": 1200, "wood": 321, "stone": 123}]}})";

TEST_F(InEffect, ATransportGoesOutOfOneTownAndIntoTheOtherUntilItIsCancelled) {
    enter(TWO_MARKETS);
    play("town 0\n open ActivitiesTradeScreen");
    seeExactly({"Korinth", "321", "123"});
    // Twenty minutes less the few seconds spent on the way here; the last digit is left open.
    see("00:19:5");
    // Seen from the receiving town, the same trade names its origin and offers no way to cancel
    // it.
    play("town 1");
    seeExactly({"Sparta", "321"});
    EXPECT_THAT(buttonsNamed("Trade.cancel"), IsEmpty());

    play("town 0\n rest");
    // Read after the goods have left, so that cancelling must add the 321 wood again. The
    // tolerance of 1 covers what the town produces meanwhile.
    const int wood = stocks().get_wood(), sparta = town(0);
    tap("#Trade.cancel");
    see("There are no trade activities at this time.");
    EXPECT_FALSE(isKeptWaiting());
    EXPECT_NEAR(stocks().get_wood(), wood + 321, 1);
    // Looks at the server's own reckoning: the 321 + 123 = 444 on the way no longer take up
    // capacity.
    inWorld([&](practice::World& world) { EXPECT_EQ(freeTradeCapacity(world, *world.find("towns", sparta)), 4000); });
}

TEST_F(InEffect, AfterTenMinutesATransportGoesOnAndArrives) {
    enter(TWO_MARKETS);
    play("town 0\n open ActivitiesTradeScreen");
    EXPECT_THAT(buttonsNamed("Trade.cancel"), testing::SizeIs(1));
    // 600 seconds for the ten minutes, and 61 more so that a regular fetch has surely come.
    pass(661);  // the client hears of it within a minute
    EXPECT_THAT(buttonsNamed("Trade.cancel"), IsEmpty());
    see("321");
    // 661 + 550 = 1211 seconds, just past the arrival at 1200.
    pass(550);
    see("There are no trade activities at this time.");
}

TEST_F(InEffect, ATapSparesTheTransportThatHasJustMovedUnderIt) {
    // The changes are laid over the first world entry by entry: the empty object keeps the first
    // trade as it is, and the second one is added.
    enter(TWO_MARKETS, R"({"records": {"trades": [{},
        {"origin_town": 0, "destination_town": 1, "started_in": 0, "arrival_in": 1300, "wood": 777}]}})");
    play("town 0\n open ActivitiesTradeScreen");
    // Ending the first trade lets the row of the second move up to where the first one was.
    happen([](practice::World& world) { endTrade(world, world.table("trades").begin()->first); });
    takeCalls();
    // This tap was meant for the row that has gone, so it must not cancel the other one. Once a
    // second has passed, an ordinary tap works again.
    tapAtOnce("Trade.cancel");
    pass(1);
    EXPECT_EQ(timesCalled("ApiTrade.cancel"), 0);
    tap("#Trade.cancel");
    seeNo("777");
}

TEST_F(InEffect, VillagesAndTheExchangeAreNamedAndTakeNothingBack) {
    // The first trade is turned into one with the exchange and the second goes to a village.
    // Neither is bound for a town, and neither can be cancelled.
    enter(TWO_MARKETS, R"({"records": {"trades": [
        {"destination_town": null, "destination_town_type": "premium_exchange", "gold": 25},
        {"origin_town": 0, "destination_town_type": "game_farm_town", "destination_town_id": 10, "started_in": 0, "arrival_in": 900}]}})");
    play("town 0\n open ActivitiesTradeScreen");
    seeAll({"Gold exchange", "(Farming", "25"});
    EXPECT_THAT(buttonsNamed("Trade.cancel"), IsEmpty());
}

TEST_F(InEffect, WithoutTheExchangeNoRowShowsGold) {
    // The trade carries gold in its record, but this world has no exchange, so only its goods are
    // shown.
    enter(TWO_MARKETS,
          R"({"worlds": {"de1": {"premium_exchange_active": false}}, "records": {"trades": [{"gold": 2525}]}})");
    play("town 0\n open ActivitiesTradeScreen");
    see("321");
    EXPECT_FALSE(shows("2525"));
}

// Spells

constexpr const char* HAPPY = R"({"gold": 500, "towns": [{}, {}], "records": {"casted_powers": [
    {"power_id": "happiness", "town": 0, "end_in": 600, "extended": 2}]}})";
constexpr const char* NO_SPELLS = "No spells are currently active on this city.";
constexpr const char* FETCH = "ApiNotifications.mobileDummyFetch";

TEST_F(InEffect, APlayerExtendsHappinessTwiceAndSeesItEnd) {
    enter(HAPPY);
    play("town 0\n open ActivitiesCastPowersScreen");
    // The spell starts with ten minutes left and each extension adds four hours: 00:10 becomes
    // 04:10 and then 08:10, read a few seconds later.
    for (const char* timeLeft : {"04:09:", "08:09:"}) {
        servers().add({.kind = practice::Fault::Repeat});  // what stays as it was doesn't outdate the question
        EXPECT_TRUE(isEnabled("Extend"));
        tap("Extend");
        see("Extend the spell for 20 gold?");
        tap("OK");
        see(timeLeft);
    }
    // Two extensions at 20 gold each: 500 - 40 = 460.
    EXPECT_EQ(gold(), 460);
    EXPECT_FALSE(isEnabled("Extend"));

    // The button is disabled by now, so the model is asked directly; the refusal must reach the
    // player and cost nothing.
    get<CastPowersModel>().extendPower(get<CastPowersModel>().getActivePowersForTown(town(0)).at(0));
    tap("OK");
    see("cannot be extended");
    EXPECT_EQ(gold(), 460);

    // Eight hours from the extensions and the ten minutes from the start.
    pass(8 * 3600 + 600);
    see(NO_SPELLS);
    EXPECT_FALSE(isKeptWaiting());
}

TEST_F(InEffect, AnExtensionIsPaidOnceThoughItsAnswerIsLostOrLate) {
    enter(HAPPY, R"({"records": {"casted_powers": [{"extended": 5}]}})");
    // The answer to the first request is lost, and the player has to send it again.
    play("town 0\n open ActivitiesCastPowersScreen\n fault cut ApiPremium.extendPowerWithGold");
    play("tap \"Extend\"\n tap \"OK\"\n until \"Retry\"\n tap \"Retry\"");
    EXPECT_FALSE(isKeptWaiting());
    see("04:09:");
    // 500 - 20 = 480, although the request went out twice.
    EXPECT_EQ(gold(), 480);

    // One call and another 20 gold, so 460 is left; a second payment would leave 440.
    EXPECT_EQ(callsOfTwo("ApiPremium.extendPowerWithGold", "tap \"Extend\"\n wait 1\n tap \"OK\""), 1);
    EXPECT_EQ(gold(), 460);
    EXPECT_FALSE(isKeptWaiting());
}

TEST_F(InEffect, ATapSparesTheSpellThatHasJustMovedUnderIt) {
    enter(HAPPY, R"({"records": {"casted_powers": [{},
        {"power_id": "town_protection", "town": 0, "end_in": 900, "extended": 2}]}})");
    play("town 0\n open ActivitiesCastPowersScreen");
    // The protection spell moves up into the place of happiness, and the tap that follows at once
    // must not open a question about it.
    happen([](practice::World& world) { endPower(world, world.table("casted_powers").begin()->first); });
    tapAtOnce("Extend");
    pass(1);
    EXPECT_FALSE(shows("Extend the spell"));
}

TEST_F(InEffect, ASpellThatTheServerKeepsIsAskedForEverLessOften) {
    enter(HAPPY);
    play("town 0\n open ActivitiesCastPowersScreen");
    // Only the server knows of the extra minute. The client still counts down to the old end and
    // finds the spell alive when it gets there.
    inWorld([](practice::World& world) {
        auto& spell = world.table("casted_powers").begin()->second;
        spell["end_at"] = practice::whole(spell, "end_at") + 60;
    });
    pass(588);
    get<DoDummyFetchSignal>().dispatch(), pass(2);  // otherwise the next news would come a minute later
    // Empties the record of calls, so that just the fetches around the end of the countdown are
    // counted.
    takeCalls();
    see("00h 00m 00s");
    for (int second = 0; second < 55; ++second) {
        pass(1);
        // Asked in every second, because the repeated fetches must not lock the page even for a
        // moment. ASSERT stops at the first failure and tells the second.
        ASSERT_FALSE(script().player.isKeptWaiting()) << second;
    }
    see(NO_SPELLS);
    pass(5);
    // Asking once a second would give about sixty calls in this time; six or seven show that the
    // pauses grow.
    EXPECT_THAT(timesCalled(FETCH), testing::AllOf(testing::Ge(6), testing::Le(7)));
}

TEST_F(InEffect, NoFetchOvertakesALateOneAndNoneOutlastsThePage) {
    enter(HAPPY, R"({"records": {"casted_powers": [{"end_in": 30}]}})");
    play("town 0\n open ActivitiesCastPowersScreen");
    // The client was told of 30 seconds, but the server now keeps the spell for 900, so the
    // countdown ends with the spell still there.
    inWorld([](practice::World& world) { world.table("casted_powers").begin()->second["end_at"] = world.now() + 900; });
    see("00h 00m 00s");
    pass(0.5);
    takeCalls();
    // With the answer held back, no further fetch may start, however long the 8 seconds are for
    // one.
    delay(FETCH);
    pass(8);
    EXPECT_EQ(timesCalled(FETCH), 1);
    back();
    seeNo("Happiness");
    pass(20);
    // The reading before has already taken its call off the record, so zero means that nothing was
    // sent after the page was left.
    EXPECT_EQ(timesCalled(FETCH), 0);
}

TEST_F(InEffect, EndlessAndCappedSpellsAskForNothing) {
    // Neither spell has an end. The first has a progress record and shows 740 of its 2000; the
    // second has none and starts at 0.
    enter(R"({"towns": [{}, {}], "records": {
        "casted_powers": [{"power_id": "land_battle_strategy_rare", "town": 0}, {"power_id": "naval_battle_strategy_epic", "town": 0}],
        "capped_powers_progresses": [{"casted_power_id": "land_battle_strategy_rare", "progress": 740, "limit": 2000}]}})");
    play("town 1\n open ActivitiesCastPowersScreen\n town 0\n rest");
    takeCalls();
    seeAll({"740 of 2000", "0 of 5000"});
    pass(10);
    EXPECT_FALSE(shows("00:") || shows("00h") || shows("00H") || shows("Extend"));
    // No end means nothing to wait for: ten seconds pass without a single call of any kind.
    EXPECT_THAT(takeCalls(), IsEmpty());
    play("town 1");
    see(NO_SPELLS);
}

TEST_F(InEffect, SpellsAreFiledByTownAndEndUntilTheLogout) {
    enter(HAPPY);
    auto& spells = get<CastPowersModel>();
    // Five records, three spells: the one with an unknown power and the one without a
    // configuration are left out.
    spells.initialize(JsonValue::parse(R"({"casted_powers": [
        {"id": 1, "town_id": 7, "power_id": "hymn_to_aphrodite", "configuration": {}, "end_at": null},
        {"id": 2, "town_id": 7, "power_id": "no_such_power", "configuration": {}, "end_at": 10},
        {"id": 3, "town_id": 7, "power_id": "pest", "end_at": 10},
        {"id": 4, "town_id": 7, "power_id": "happiness", "configuration": {}, "end_at": 30},
        {"id": 5, "town_id": 7, "power_id": "hymn_to_aphrodite", "configuration": {}, "end_at": 20}]})"));
    // The latest end comes first, and a spell without an end comes before all others: ids 1, 4 and
    // 5. This also decides which of the two hymns the next line gets.
    EXPECT_THAT(spellsOn(7), ElementsAre("hymn_to_aphrodite", "happiness", "hymn_to_aphrodite"));
    EXPECT_EQ(spells.getHymnToAphroditePowerForTown(7)->id, 1);

    // The id is known already, so the spell moves from town 7 to town 8 instead of being added
    // there a second time.
    spells.update(
        JsonValue::parse(R"({"id": 4, "town_id": 8, "power_id": "happiness", "configuration": {}, "end_at": 30})"));
    spells.deleteModel(JsonValue::parse(R"({"deleted_id": 1})"));
    // Of the two hymns the one with id 5 is left, as the deletion goes by id and not by power.
    EXPECT_THAT(spellsOn(7), ElementsAre("hymn_to_aphrodite"));
    EXPECT_THAT(spellsOn(8), ElementsAre("happiness"));

    play("logout\n rest");
    EXPECT_THAT(spellsOn(8), IsEmpty());
}

// Temples

TEST_F(InEffect, TheAllianceHasThePowersOfItsTemplesBySize) {
    // The size is added to this name to choose the inner tab, so both sizes can be opened
    // directly.
    const std::string tab = "ActivitiesCastAlliancePowersScreen.ActivitiesCastAlliancePowersScreen";
    enter("empire");
    open(tab + "small");
    seeAll({"Shared Harvest", "2% more resources"});
    tap("Large temples");
    see(NO_SPELLS);
    // Leaves the page before the alliance changes, so that the next opening builds it from the new
    // powers.
    open("TownOverview");

    const int player = get<PlayerModel>().playerId;
    // The new alliance is the reverse of the old one: it has powers of large temples and none of
    // small ones.
    happen([&](practice::World& world) { changeAlliance(world, *world.find("players", player), 3); });
    open(tab + "large");
    see("Sacred Roads");
    tap("Small temples");
    see(NO_SPELLS);
}

TEST_F(InEffect, ATempleIsListedUntilTheLastTroopsHaveArrived) {
    enter("empire",
          R"({"worlds": {"de1": {"temple_commands": {"911": {"arrival_in": 60}, "912": {"arrival_in": 120}}}}})");
    open("ActivitiesAllianceCommands");
    seeExactly({"Temple of Zeus", "3", "Large temple of Poseidon", "7"});
    pass(60);
    // Changes nothing in the world; it is here for the fetch, which tells the client what the
    // passed minute has ended.
    happen([](practice::World&) {});
    seeNo("temple of Poseidon");

    std::pair<int, bool> asked;
    get<OlympusTempleInfoOpenSignal>().add(this,
                                           [&](int temple, bool isFromOlympus) { asked = {temple, isFromOlympus}; });
    tap("Temple of Zeus");
    // The page must hand over the id of the temple and say that the request did not come from
    // Olympus.
    EXPECT_EQ(asked, std::pair(901, false));
    // The second minute brings the time to 120 seconds, when the later of the two commands
    // arrives.
    pass(60);
    open("ActivitiesAllianceCommands");
    happen([](practice::World&) {});
    see("No alliance commands");
}

// Recruits

std::string orderOf(int town, const char* unit, const char* kind, int count, int from, int to) {
    // The amounts are for one unit. units_left below starts equal to the count, so no order has
    // delivered anything yet.
    const practice::Record refund{{"wood", 10}, {"stone", 10}, {"iron", 10}, {"favor", 0}, {"pop", 1}};
    return serialize(practice::Record{{"town", town},
                                      {"unit_type", unit},
                                      {"kind", kind},
                                      {"count", count},
                                      {"units_left", count},
                                      {"created_in", from},
                                      {"to_be_completed_in", to},
                                      {"refund_for_single_unit", refund}});
}

// In the first town three land orders follow one another without a gap, 0 to 3000, 3000 to 4500
// and 4500 to 6000, while the ships are built alongside. The second town has one long order and
// the third has none.
const std::string FOUR_ORDERS =
    R"({"gold": 500, "towns": [
    {"buildings": {"barracks": 4, "docks": 1, "storage": 15, "farm": 20}}, {"buildings": {"barracks": 1, "farm": 9}}, {}],
    "records": {"unit_orders": [)" +
    orderOf(0, "sword", "ground", 10, 0, 3000) + "," + orderOf(0, "slinger", "ground", 5, 3000, 4500) + "," +
    orderOf(0, "archer", "ground", 4, 4500, 6000) + "," + orderOf(0, "bireme", "naval", 2, 0, 8000) + "," +
    orderOf(1, "hoplite", "ground", 9, 0, 90000) + "]}}";

class Recruits : public InEffect {
protected:
    void openQueue(const std::string& changes = {}) {
        // Must be set before enter(), which starts the client with these settings.
        settings.height = 1800;  // high enough for all rows
        enter(FOUR_ORDERS, changes);
        play("town 0\n open TownOverview\n tap #recruitment");
        see("Recruiting (4)");
    }
};

TEST_F(Recruits, TheRunningOrderCountsDownAndTheLastOfEachKindCanBeCancelled) {
    openQueue();
    seeAll({"Land units", "Naval units", " x10", " x5", " x4", " x2"});
    // Ten swords in 3000 seconds make 300 for each, so after 905 seconds three are done and seven
    // are left. The slingers wait for their turn and stay at five.
    pass(905);
    seeAll({" x7", " x5"});

    // Four orders but two buttons: only the last land order and the last naval order can be
    // cancelled.
    ASSERT_EQ(buttonsNamed("OrderRow.cancel").size(), 2u);
    tap("#OrderRow.cancel");
    tap("OK");
    see("Recruiting (3)");
    // Exactly one of the two must be gone. Which of the buttons was tapped depends on their order
    // and doesn't matter here.
    EXPECT_NE(shows(" x4"), shows(" x2"));
    EXPECT_FALSE(isKeptWaiting());

    play("town 1");
    seeAll({"Recruiting (1)", " x9"});
    EXPECT_FALSE(shows("Naval units"));
    play("town 2");
    seeExactly({"Recruiting", "No recruitment in progress"});
}

TEST_F(Recruits, EachGroupLeadsToItsBuilding) {
    openQueue();
    tap("To the harbor");
    see("Harbor");
    back();
    tap("#recruitment");
    tap("To the barracks");
    see("Barracks");
}

TEST_F(Recruits, ANewQueueStaysScrolledAsItWas) {
    enter(FOUR_ORDERS);
    play("town 0\n open TroopsRecruitmentQueueOverlayScreen");
    auto* const list = find<GroupedOrderList>();
    // Set directly on the list, so the position to be kept is known exactly.
    list->set_verticalScrollPosition(150);
    rest();
    // Announces an update although no order has changed, which makes the list take its rows in
    // again.
    get<UnitOrderModel>().get_updateSignal().dispatch();
    rest();
    EXPECT_EQ(list->get_verticalScrollPosition(), 150);
}

TEST_F(Recruits, BesideTheTabsOfASmallPhoneAnOrderCanBeCancelled) {
    settings.height = 960;
    enter(FOUR_ORDERS);
    play("town 1\n open TroopsRecruitmentQueueOverlayScreen.TabAttacks\n tap #OrderRow.cancel");
    see("Cancel recruitment?");
    // The queue is still shown behind the question, so asking has not cancelled anything yet.
    EXPECT_TRUE(shows("Recruiting (1)"));
    tap("OK");
    seeExactly({"Recruiting", "No recruitment in progress"});
}

TEST_F(Recruits, WhoeverCancelsCreaturesLearnsWhatTheirGodCannotTakeBack) {
    // The harpies belong to Hera while the town honors Zeus. Two units at 90 favor each give back
    // 180, and that goes to Hera's account, which starts at 400.
    enter(R"({"favor": {"hera": 400}, "towns": [{"god": "zeus", "buildings": {"storage": 15}}],
        "records": {"unit_orders": [{"town": 0, "unit_type": "harpy", "kind": "ground", "count": 2, "units_left": 2,
        "created_in": 0, "to_be_completed_in": 9000,
        "refund_for_single_unit": {"wood": 1, "stone": 1, "iron": 1, "favor": 90, "pop": 1}}]}})");
    for (const int favor : {400, 300}) {
        happen([&](practice::World& world) {
            practice::Record& player = *world.find("players", get<PlayerModel>().playerId);
            // Spends nothing in the first round and 100 in the second, which leaves 400 and then
            // 300.
            practice::spendFavor(world, player, "hera", 400 - favor);
        });
        for (const std::string page : {"TroopsRecruitmentQueueOverlayScreen", "BarracksOrderQueueScreen"}) {
            play("open " + page + "\n tap #OrderRow.cancel");
            see("Cancel recruitment?");
            // The barracks page asks the same question without naming the amount of favor.
            EXPECT_EQ(shows("180"), page != "BarracksOrderQueueScreen");
            // 400 + 180 = 580 passes the limit of 500 and must bring the warning; 300 + 180 = 480
            // fits below it.
            EXPECT_EQ(shows("Favor above 500 is lost."), favor == 400) << page;
            // Leaves the question unanswered, so the order is still there for the next page and
            // the next round.
            back();
        }
    }
}

TEST_F(Recruits, GoldFinishesAnOrder) {
    openQueue();
    EXPECT_FALSE(shows("Halve"));
    // The button is found by its price, and 500 - 15 = 485 is checked below.
    tap("15");
    tap("OK");
    see("Recruiting (3)");
    EXPECT_EQ(gold(), 485);
}

TEST_F(Recruits, GoldHalvesAnOrdersTime) {
    // Without instant completion the same place offers halving, which costs 20: 500 - 20 = 480.
    openQueue(R"({"worlds": {"de1": {"instant_buy": false}}})");
    see("Halve");
    tap("20");
    tap("OK");
    EXPECT_FALSE(isKeptWaiting());
    EXPECT_EQ(gold(), 480);
}

TEST_F(Recruits, GoldBuysNothingInAWorldWithoutHalving) {
    // With both ways turned off, no button for gold may be left in any row.
    openQueue(R"({"worlds": {"de1": {"instant_buy": false, "unit_build_time_reduction_enabled": false}}})");
    rest();
    EXPECT_FALSE(shows("Halve") || shows("Complete instantly"));
}

}  // namespace

}  // namespace korvadia
