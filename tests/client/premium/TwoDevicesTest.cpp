/*
 * Plays on one device while a second caller, entered as the same player, changes the world behind
 * its back. The usual path is to open a page, act with atTheDesk, tap the order on the now
 * outdated page, and then compare what the player has paid or which calls the phone has sent. The
 * rule under test is that the phone carries out an order only on the terms it has shown, and
 * otherwise asks again or says that nothing was done. Other tests cut, delay or refuse the calls
 * by which the phone checks those terms, and make sure that the player isn't left blocked.
 */
#include "client/units/UnitsFixture.h"
#include "messages/ErrorSignals.h"
#include "messages/SelectedAdvisorNavigationTarget.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/player/PlayerModel.h"
#include "practice/Player.h"
#include "practice/servers/Caller.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "ui/choices/NumberField.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {
namespace {

using practice::Fault;
using testing::Contains, testing::Not;

// A player with two devices. The test plays on the phone, which doesn't know what happens on the desktop.
class OnTwoDevices : public InABuilding {
protected:
    // The phone asks for this before it extends the inventory, so a fault here strikes between the
    // tap and the order.
    static constexpr const char* NEWS = "ApiNotifications.mobileDummyFetch";

    // Calls the practice servers directly and leaves the phone's client alone, which is why the
    // phone's pages become outdated. A status other than "ok" fails the test under the name of the
    // call but doesn't stop it.
    void atTheDesk(const std::string& call, const practice::Record& parameters = {}) {
        practice::Caller desk(servers(), settings.language);
        desk.enterAs(get<PlayerModel>().playerId);
        EXPECT_EQ(practice::text(desk.ask(call, parameters), "status"), "ok") << call;
    }
    // Returns a copy taken from the world, so it holds the server's truth even when the phone's
    // models lag behind, and it can be used after inWorld has ended.
    practice::Record player() {
        practice::Record copy;
        const int id = get<PlayerModel>().playerId;
        inWorld([&](practice::World& world) { copy = *world.find("players", id); });
        return copy;
    }
    // Measures the gold in the world before and after the work: 500 before and 400 after give 100.
    // The rest lets orders under way arrive before the second reading. Gold spent at the desk
    // within the work would count too, so the desk has to act before this is called.
    std::int64_t paidFor(const std::function<void()>& work) {
        const auto before = practice::whole(player(), "gold");
        work();
        rest();
        return before - practice::whole(player(), "gold");
    }
    // The game asks for the old price, and then again for the new one.
    void expectAskedAgain(const char* button, const char* before, const char* now, int price) {
        rest(), tap(button);
        // The double tap on the old question must not confirm the new one with its second touch.
        // It costs nothing, and only the separate OK below pays the new price.
        EXPECT_EQ(paidFor([&] { see(before), rest(), play("twice \"OK\""), see(now); }), 0);
        EXPECT_EQ(paidFor([&] { tap("OK"), seeNo(now); }), price);
    }
    void turnTo(const char* advisor) {
        get<NavigationSignal>().dispatch(SelectedAdvisorNavigationTarget::chain(advisor));
        rest();
    }
    // Reads the setting on the server's side, while isTicked reads the phone's screen. Tests
    // compare the two to find a tick that lies.
    bool extendsItself(const char* advisor) {
        auto settings = player()["settings"].as_object();
        return practice::flag(settings["general_settings"].as_object(), "extend_premium_" + std::string(advisor));
    }
    // Rests first, because a tick may still change when the answer to the setting arrives.
    bool isTicked() {
        rest();
        const auto sight = script().player.look();
        return around<CheckboxWithDescription>(sight.texts("Extend automatically").at(0)->view)
            ->get_isCheckboxSelected();
    }
};

TEST_F(OnTwoDevices, ThePlayerPaysOnlyThePriceThatWasShown) {
    settings.poseAs("android");
    // The hint buy_inventory_slot belongs to a player who wants no question before an inventory
    // slot is bought: at the price on the screen, one tap pays.
    enter("contest", R"({"worlds": {"de1": {"benefits": {"2": null}, "players": {"1001": {
        "hints": {"korvathlon_tutorial_mobile": true, "buy_inventory_slot": true},
        "records": {"quests": [{"quest": "PremiumPriestQuest"}, {"quest": "PremiumTraderQuest"}]}}}}}})");
    tap("#HappeningIconUi"), see("your athlete is at level");
    play("rest\n throw 320,850 320,300\n rest");
    // The desk takes the slot for 100, so the next one costs 200 while the phone still offers it
    // for 100.
    atTheDesk("ApiKorvathlonAthlete.buySlot");
    expectAskedAgain("Unlock slot 100", "for 100 gold?", "for 200 gold?", 200);
    back();

    // Even players who want no questions are asked if the price is higher than the one on the screen.
    open("InventoryScreen"), rest();
    atTheDesk("ApiInventory.extend");
    // The button still says 50, but the desk's extension has raised the price to 100. The tap may
    // only lead to a question. Once the button says 100, the same kind of tap buys without one.
    EXPECT_EQ(paidFor([&] { tap("50"), see("for 100 gold?"); }), 0);
    EXPECT_EQ(paidFor([&] { tap("Cancel"); }), 0);
    EXPECT_EQ(paidFor([&] { tap("100"); }), 100);

    turnTo("priest");
    atTheDesk("ApiPremium.extendFeature", {{"feature_type", "priest"}, {"disable_auto_extension", false}});
    // The desk has used up the priest's trial, so the tap on "Free trial" must not become a silent
    // purchase: it asks for 100 gold, and Cancel leaves the gold alone.
    EXPECT_EQ(paidFor([&] { tap("Free trial"), see("Extend the advisor for 100 gold?"), rest(), tap("Cancel"); }), 0);
    tap("Collect reward"), rest();
    turnTo("trader");
    // The counterpart: nobody has touched the trader's trial, so it goes through and stays free.
    EXPECT_EQ(paidFor([&] { tap("Free trial"), tap("Collect reward"); }), 0);
    turnTo("trader");

    EXPECT_FALSE(isTicked());
    atTheDesk("ApiPremium.setAutoExtension", {{"feature_type", "trader"}});
    // The phone shows no tick although the desk has just set it. The tap has to mean "on"; merely
    // switching the server's value over would turn it off.
    tap("Extend automatically");
    EXPECT_TRUE(isTicked() && extendsItself("trader"));
    tap("Extend automatically");
    EXPECT_FALSE(isTicked() || extendsItself("trader"));
    atTheDesk("ApiPremium.setAutoExtension", {{"feature_type", "trader"}});
    back();
    turnTo("trader");
    EXPECT_TRUE(isTicked()) << "the page reads the setting when it opens";
}

TEST_F(OnTwoDevices, AnUpgradeForFewerResourcesIsPaidOnlyAtThePriceThatWasShown) {
    enter("two-towns", R"({"towns": [{"researches": {"architecture": true}}, {}]})");
    play("town 0\n open BuildingConstructionScreen\n rest\n tap #reducedUpgrade\n rest");
    // Takes the town's researches, architecture among them, away while the question is open, so
    // the terms it shows no longer hold. The first OK spends nothing, and asking anew leads to an
    // upgrade for 20 gold.
    inWorld([&](practice::World& world) {
        world.get("towns", get<TownModel>().get_activeTownId())["researches"] = practice::Record();
    });
    EXPECT_EQ(paidFor([&] { tap("OK"), see("No more gold has been spent."); }), 0);
    EXPECT_EQ(paidFor([&] { tap("#reducedUpgrade"), rest(), tap("OK"); }), 20);
}

TEST_F(OnTwoDevices, WithoutNewsNothingIsOrderedAndNothingTwice) {
    enter("two-towns", R"({"hints": {"buy_inventory_slot": true}})");
    open("InventoryScreen"), rest();
    servers().add({.kind = Fault::Cut, .call = NEWS});
    // Empties the list of calls, so that the check below sees only what the tap has caused.
    takeCalls();
    EXPECT_EQ(paidFor([&] { tap("50"), see("Would you like to try again?"), tap("Cancel"); }), 0);
    EXPECT_THAT(takeCalls(), Not(Contains("ApiInventory.extend")));

    servers().add({.kind = Fault::Cut, .call = NEWS});
    // The tap, the lost news and the retry together must buy one slot, for 50.
    EXPECT_EQ(paidFor([&] { tap("50"), tap("Retry"); }), 50);

    rest(), takeCalls();
    servers().add({.kind = Fault::Delay, .milliseconds = 3000, .call = NEWS});
    Finger finger(game());
    // The repeated taps fall into the 3 seconds in which the news are delayed, and the last wait
    // goes beyond them. All three touches together may send one order.
    tap("100"), pass(1), finger.repeat(), finger.repeat(), pass(5);
    EXPECT_EQ(timesCalled("ApiInventory.extend"), 1);
}

// The phone still shows an order, a spell and an advisor that the player has already paid on the desktop.
TEST_F(OnTwoDevices, NothingIsPaidTwiceThoughThePhoneShowsItUnpaid) {
    constexpr const char* UNSPENT = "No more gold has been spent.";
    // Gathers the ids before anything is paid, so that the desk's calls don't change the table
    // while it is being walked through. Orders of other towns are left out, as the page shows the
    // active town.
    const auto ordersIn = [this](const char* table) {
        std::vector<std::int64_t> ids;
        inWorld([&](practice::World& world) {
            for (const auto& [id, order] : world.table(table))
                if (practice::whole(order, "town_id") == get<TownModel>().get_activeTownId()) ids.push_back(id);
        });
        return ids;
    };
    settings.height = 1800;  // high enough for whole pages
    enter("grown", R"({"worlds": {"de1": {"instant_buy": false}}, "gold": 1000, "towns": [{}], "records": {
        "casted_powers": [{"power_id": "happiness", "town": 0, "end_in": 600, "extended": 5}],
        "heroes": [{"type": "atalanta", "cured_in": 9000}]}})");
    play("open BarracksUnitsScreen\n tap #sword\n rest\n tap \"Train\"\n rest");
    const practice::Record onLand{{"unit_type", "ground"}};
    // One row for each kind of queue: the page on the phone, the desk's call, the table with the
    // orders and the parameters the call needs besides the order's id.
    for (const auto& [page, call, table, parameters] :
         {std::tuple{"BuildingOrderQueueOverlayScreen", "ApiBuildingMain.finishForGold", "building_orders",
                     practice::Record()},
          {"AcademyOrderQueueScreen", "ApiMobileAcademy.finishForGoldAndReturnOrders", "research_orders", {}},
          {"BarracksOrderQueueScreen", "ApiUnitOrders.finishForGoldAndReturnOrders", "unit_orders", onLand}}) {
        open(page), rest();
        // Pays for the town's orders at the desk while the phone's page is already open; opened
        // later, the page would know about it.
        for (const auto order : ordersIn(table)) {
            practice::Record all = parameters;
            all["order_id"] = order;
            atTheDesk(call, all);
        }
        EXPECT_EQ(paidFor([&] { tap("#OrderRow.gold"), rest(), tap("OK"), see(UNSPENT); }), 0) << page;
        // The order is still there after the desk's payment. With the page up to date, the same
        // taps pay, so the refusal above concerned the old terms and not the order as such.
        EXPECT_GT(paidFor([&] { tap("#OrderRow.gold"), rest(), tap("OK"); }), 0) << page;
    }
    open("ActivitiesCastPowersScreen"), rest();
    // From here to the heroes' offers the pattern stays the same: open the page, pay at the desk,
    // tap the phone's old button and expect to be told that no more gold has gone.
    atTheDesk("ApiPremium.extendPowerWithGold", {{"power_id", "happiness"}});
    EXPECT_EQ(paidFor([&] { tap("Extend"), rest(), tap("OK"), see(UNSPENT); }), 0);

    open("HeroOverviewScreen"), rest();
    atTheDesk("ApiMobileHeroes.buyPremiumSlot");
    EXPECT_EQ(paidFor([&] { tap("100"), rest(), tap("OK"), see(UNSPENT); }), 0);
    tap("#atalanta"), rest();
    atTheDesk("ApiMobileHeroes.halveCureTime", {{"type", "atalanta"}});
    EXPECT_EQ(paidFor([&] { tap("#halve"), rest(), tap("OK"), see(UNSPENT); }), 0);
    back(), tap("Recruiting"), rest();
    atTheDesk("ApiMobileHeroes.swapOffer");
    EXPECT_EQ(paidFor([&] { tap("#renew"), rest(), tap("OK"), see(UNSPENT); }), 0);

    // Waits until the last message has gone. Otherwise the next look for the same words could be
    // satisfied by the old message.
    seeNo(UNSPENT), open("PlayerSettingsVacationScreen"), rest();
    const auto buyTwoDays = [&] {
        tap(find<NumberField>());
        play("type 2\n key return\n tap #buy\n rest\n tap \"OK\"");
    };
    atTheDesk("ApiPlayer.buyVacationDays", {{"days", 2}});
    EXPECT_EQ(paidFor([&] { buyTwoDays(), see(UNSPENT); }), 0);
    see("16"), seeNo(UNSPENT);
    // The phone asks for the vacation terms before it orders. If they are refused, there is
    // nothing to order by, and the gold has to stay.
    servers().add({.kind = Fault::Refuse, .call = "ApiPlayer.getVacation"});
    EXPECT_EQ(paidFor([&] { buyTwoDays(), pass(5); }), 0);
    // If the terms are lost on the way, the player decides: Cancel pays nothing, Retry buys the
    // two days for 100.
    for (const auto& [choice, paid] : {std::pair("Cancel", 0), {"Retry", 100}}) {
        servers().add({.kind = Fault::Cut, .call = "ApiPlayer.getVacation"});
        EXPECT_EQ(paidFor([&] { buyTwoDays(), see("Would you like to try again?"), tap(choice); }), paid);
    }

    turnTo("captain");
    atTheDesk("ApiPremium.extendFeature", {{"feature_type", "captain"}, {"disable_auto_extension", false}});
    // The first OK meets an advisor whom the desk has already extended. The phone has to ask a
    // second time instead of paying, and Cancel then ends it without cost.
    EXPECT_EQ(paidFor([&] { tap("Extend"), rest(), tap("OK"), see("Extend the advisor"), rest(), tap("Cancel"); }), 0);

    inWorld([&](practice::World& world) {
        auto& player = *world.find("players", get<PlayerModel>().playerId);
        // Leaves 99 gold, one less than the advisor's price. The phone isn't told, so it still
        // offers the extension and finds the lack only when the order is confirmed.
        addGold(world, player, 99 - practice::whole(player, "gold"));
    });
    tap("Extend"), rest(), tap("OK"), see("Replenish gold supply");
}

TEST_F(OnTwoDevices, APageShowsWhatThePlayerHasDoneAtTheDesk) {
    settings.poseAs("notch");
    enter("events", R"({"newcomer": {"towns": [{"units": {"sword": 40}}],
                                     "records": {"inventory_items": [{"power_id": "happiness", "count": 3}]}},
                        "worlds": {"de1": {"benefits": null, "events": {"1": null}}}})");
    std::int64_t item = 0;
    inWorld([&](practice::World& world) { item = world.table("inventory_items").begin()->first; });
    atTheDesk("ApiInventoryItem.utilize", {{"inventory_item_id", item}});
    // Of the three items the desk has used one, so a page opened afterwards has to show two.
    open("InventoryScreen"), see("×2");
    atTheDesk("ApiSpawnMissions.startMission", {{"mission_id", 1}});
    open("SpawnOverlayScreen"), see("stands open in your city"), back();
    see("Your troops are in the underworld");
}

TEST_F(OnTwoDevices, OnlyTheWheelThatIsShownIsRefilled) {
    settings.poseAs("notch");
    enter("wheel");
    see("The kingfisher broods"), rest(), tap("Calendar"), rest();
    atTheDesk("ApiAdventSpot.refill", {{"spot_number", 1}, {"estimated_costs", 150}});
    tap("#door.1"), see("29%"), rest(), back();
    tap("#door.3"), see("43%"), rest();
    // The phone has the third wheel open when the desk refills it, spins it and stashes the
    // reward. The price on the phone is still 150, so comparing prices alone wouldn't reveal the
    // change; the refill must be stopped because the wheel is another one.
    atTheDesk("ApiAdventSpot.refill", {{"spot_number", 3}, {"estimated_costs", 150}});
    atTheDesk("ApiAdventSpot.spin", {{"spot_number", 3}, {"estimated_costs", 50}});
    atTheDesk("ApiRewardItem.stash", {{"reward_id", 1030}});
    EXPECT_EQ(paidFor([&] { tap("#refill"), see("for 150 gold?"), rest(), tap("OK"), see("No more gold"); }), 0);
}

TEST_F(OnTwoDevices, ATickTellsTheTruthWhicheverAnswerIsLost) {
    enter("two-towns");
    // The page's own question is answered after 9 seconds, later than the tap. The wait of 10
    // seconds lets this old answer arrive, and it must not take the tick away.
    servers().add({.kind = Fault::Delay, .milliseconds = 9000, .call = "ApiPlayer.getSettingsForMobile"});
    turnTo("captain");
    tap("Extend automatically"), pass(10);
    EXPECT_TRUE(isTicked() && extendsItself("captain")) << "the page's own question is older";
    // Four cases, each lost call with each choice. The expected value is taken from the server
    // instead of being fixed, because a call whose answer is lost may still have been carried out.
    for (const char* lost : {"ApiPlayer.getSettingsForMobile", "ApiPremium.setAutoExtension"})
        for (const char* choice : {"Cancel", "Retry"}) {
            servers().add({.kind = Fault::Cut, .call = lost});
            tap("Extend automatically"), see("Would you like to try again?"), rest(), tap(choice), pass(3);
            EXPECT_EQ(isTicked(), extendsItself("captain")) << lost << ", " << choice;
            EXPECT_FALSE(isKeptWaiting());
        }
}

// An order whose call doesn't name what it is about. Meanwhile the desktop changes exactly that.
struct OutdatedOrder {
    // The name becomes part of the test's name; the call is the one counted on the phone.
    const char *name, *call;
    const char *way, *taps;  // to the page on the phone, and to the order there
    // The parameters are parsed as a JSON object, so a call without any needs "{}".
    const char *callAtTheDesk, *parameters;
    const char* truth;  // what the page then shows
    // Either the name of a prepared world or JSON that describes changes to one; enter takes both.
    const char* world = "two-towns";
    // False where the desk's action leaves nothing for the phone to repeat. The second round of
    // taps is then skipped.
    bool isStillPossible = true;
};

// clang-format off
constexpr const char* VILLAGES = R"({"battle_points": 90,
    "towns": [{"buildings": {"market": 30, "storage": 30}, "resources": {"stone": 15000}}, {}],
    "records": {"villages": [{"town": 0, "number": 0, "level": 1}, {"town": 0, "number": 1, "level": 2}]}})";
// The merchant starts at 1.5 iron for one wood. After the desk has bought 100 wood, the page has
// to show 1:1.65, a tenth more.
constexpr const char* MERCHANT = R"({"towns": [{"buildings": {"docks": 1, "storage": 15}, "resources": {"iron": 900}}],
    "records": {"merchants": [{"town": 0, "goods": {"resources": [{"name": "wood", "amount": 500, "cost": {"iron": 1.5}}], "units": []}}]}})";
// Exchanging 50 coins of war at the desk yields 25 coins of wisdom, so the page has to show 925
// instead of 900. Ten coins of war remain, enough for another exchange on the phone.
constexpr const char* HEROINE = R"({"coins_of_war": 60, "coins_of_wisdom": 900, "records": {"heroes": [{"type": "anysia"}]}})";
// The last two fields may be left out: the world is then "two-towns" and the order can be
// repeated. The truth has to be something that the page shows only after the desk's action, such
// as level 8 after an upgrade and level 6 after a demolition of the same building.
constexpr OutdatedOrder OUTDATED[] = {
    {"Coins", "ApiMobileHeroes.exchangeCoins", "open CoinExchangeScreen", "tap #more\n tap #action\n tap \"OK\"",
     "ApiMobileHeroes.exchangeCoins", R"({"type": "coins_of_war", "amount": 50})", "925", HEROINE},
    {"HeroTraining", "ApiMobileHeroes.levelUpHero", "open HeroOverviewScreen\n tap #anysia", "wheel 320,600 -60\n rest\n tap #levelUp\n tap \"OK\"",
     "ApiMobileHeroes.levelUpHero", R"({"type": "anysia", "amount": 10})", "10 / ", HEROINE},
    {"CancelledConstruction", "ApiBuildingOrder.cancel", "open BuildingOrderQueueOverlayScreen", "tap #OrderRow.cancel\n tap \"Yes\"",
     "ApiBuildingOrder.buildUp", R"({"building_id": "farm", "build_for_gold": false})", "orders (3)", "grown"},
    {"CancelledTraining", "ApiUnitOrders.cancelAndReturnOrders", "open BarracksOrderQueueScreen", "tap #OrderRow.cancel\n tap \"OK\"",
     "ApiUnitOrders.cancelAndReturnOrders", R"({"unit_type": "ground"})", "Swordsman", "grown"},
    {"CancelledResearch", "ApiMobileAcademy.cancelAndReturnOrders", "open AcademyOrderQueueScreen", "tap #OrderRow.cancel\n tap \"OK\"",
     "ApiMobileAcademy.cancelAndReturnOrders", "{}", "Hoplite", "grown"},
    {"Upgrade", "ApiBuildingOrder.buildUp", "open BuildingConstructionScreen", "tap \"Upgrade\"",
     "ApiBuildingOrder.buildUp", R"({"building_id": "lumber", "build_for_gold": false})", "level 8"},
    {"Demolition", "ApiBuildingOrder.tearDown", "open BuildingConstructionScreen", "tap \"Demolish\"",
     "ApiBuildingOrder.tearDown", R"({"building_id": "lumber"})", "level 6"},
    {"Merchant", "ApiPhoenicianSalesman.tradeResources", "open PhoenicianTraderDetailScreen\n tap #get\n rest\n tap \"500\"\n key control+a\n type 100\n key return\n tap 550,865", "tap #action",
     "ApiPhoenicianSalesman.tradeResources", R"({"resource_name": "wood", "resource_amount": 100})", "1:1.65", MERCHANT},
    {"NewVillage", "ApiFarmTownPlayerRelation.unlock", "open BattlepointTabScreen.locked", "tap \"Build\"",
     "ApiFarmTownPlayerRelation.unlock", R"({"farm_town_id": 13})", "40 / 70", VILLAGES},
    {"VillageUpgrade", "ApiFarmTownPlayerRelation.upgrade", "open BattlepointVillageUpgradeScreen", "tap #upgrade",
     "ApiFarmTownPlayerRelation.upgrade", R"({"farm_town_id": 11})", "Upgrading", VILLAGES, false},
    {"VillageTrade", "ApiFarmTownPlayerRelation.trade", "open BattlepointVillageTradeScreen", "tap #trade",
     "ApiFarmTownPlayerRelation.trade", R"({"farm_town_id": 10, "amount": 150})", "1 : 1.2", VILLAGES},
    {"ClassicVillageTrade", "ApiFarmTownInfo.trade", "open TradeScreen\n tap #pay\n rest\n tap 550,865", "tap #action",
     "ApiFarmTownInfo.trade", R"({"target_id": 10, "trade_input": 150})", "1 :1.2", "classic"},
};
// clang-format on

class OnAnOldPage : public OnTwoDevices, public testing::WithParamInterface<OutdatedOrder> {};

TEST_P(OnAnOldPage, AnOrderDoesWhatThePageSaysOrNothing) {
    const OutdatedOrder& order = GetParam();
    enter(order.world);
    // The page has to be open before the desk acts, or it would load the new state and have
    // nothing outdated to show.
    play(std::string("town 0\n") + order.way + "\n rest");
    atTheDesk(order.callAtTheDesk, practice::json::parse(order.parameters).as_object());
    takeCalls();
    play(order.taps);
    see("This has changed in the meantime. Nothing has been done.");
    EXPECT_EQ(timesCalled(order.call), 0);
    see(order.truth);
    EXPECT_FALSE(isKeptWaiting());
    if (!order.isStillPossible) return;
    // The page now shows the truth, so the very same taps are an informed order and must send
    // exactly one call.
    play(order.taps);
    rest();
    EXPECT_EQ(timesCalled(order.call), 1);
}

// GoogleTest accepts only unique names of letters, digits and underscores here, which binds the
// name field of each row.
INSTANTIATE_TEST_SUITE_P(Orders, OnAnOldPage, testing::ValuesIn(OUTDATED), [](auto& row) { return row.param.name; });

TEST_F(OnTwoDevices, TheLastOrderIsCancelledAlthoughAnotherHasEnded) {
    enter("grown");
    play("town 0\n open BuildingOrderQueueOverlayScreen\n rest");
    // Remembers the running order now, since the desk is about to finish it.
    const auto running = get<BuildingOrderModel>().getActiveOrderForTown(get<TownModel>().get_activeTownId());
    atTheDesk("ApiBuildingOrder.buyInstant", {{"order_id", running->id}, {"costs", 15}});
    takeCalls();
    // Unlike a new order at the end of the queue, the finished one doesn't touch the order that is
    // to be cancelled. So the phone must not object: one call goes out and the queue is empty.
    play("tap #OrderRow.cancel\n tap \"Yes\""), see("No construction orders");
    EXPECT_EQ(timesCalled("ApiBuildingOrder.cancel"), 1);
}

TEST_F(OnTwoDevices, ABetterRatioStopsNoTrade) {
    enter(R"({"any_world": {"battlepoint_villages": false}, "towns": [{"buildings": {"market": 3, "storage": 5}}],
              "records": {"villages": [{"town": 0, "number": 0, "level": 1, "trade_ratio": 0.9, "ratio_in": 0}]}})");
    play("open TradeScreen\n tap #pay\n rest\n tap 550,865\n rest");
    // In these 40 minutes the ratio rises from 0.9 while the page stays open. A change in the
    // player's favour must not stop the order.
    pass(2400);  // the ratio recovers
    takeCalls();
    tap("#action"), see("0.86");
    EXPECT_EQ(timesCalled("ApiFarmTownInfo.trade"), 1);
}

TEST_F(OnTwoDevices, AnOrderWaitsForTheTermsAndNeverLeavesThePlayerBlocked) {
    const char* const terms = "ApiFarmTownPlayerRelation.getTownSpecificData";
    // Runs one trade whose question about the terms meets the given fault, lets the test act while
    // it is pending, and returns how many trades were sent. It first waits for the last round's
    // message to go, so that a round can't pass on an old one.
    const auto timesTraded = [&](Fault::Kind fault, const std::function<void()>& then) {
        play("gone \"Nothing has been done.\"\n open BattlepointVillageTradeScreen\n rest");
        servers().add({.kind = fault, .milliseconds = 3000, .call = terms});
        takeCalls();
        tap("#trade"), then();
        EXPECT_FALSE(isKeptWaiting());
        return timesCalled("ApiFarmTownPlayerRelation.trade");
    };
    enter(VILLAGES);
    EXPECT_EQ(timesTraded(Fault::Refuse, [&] { pass(5); }), 0);
    for (const auto& [choice, times] : {std::pair("Cancel", 0), {"Retry", 1}})
        EXPECT_EQ(timesTraded(Fault::Cut, [&] { tap(choice); }), times);
    Finger finger(game());
    EXPECT_EQ(timesTraded(Fault::Delay,
                          [&] {
                              // The repeated taps come 1 second into the delay of 3 seconds. They
                              // must neither ask for the terms again nor order a second trade.
                              pass(1), finger.repeat(), finger.repeat();
                              EXPECT_EQ(timesCalled(terms), 1);
                              pass(10);
                          }),
              1);
    // The answer comes after the player has logged out and must not send the trade in the next
    // session.
    EXPECT_EQ(timesTraded(Fault::Delay, [&] { play("logout\n wait 10\n enter"); }), 0);
    const auto closePage = [&] {
        get<NavigationSignal>().dispatch(make<NavigationVO>(ViewStates::CLOSE_ALL_OVERLAYS));
    };
    EXPECT_EQ(timesTraded(Fault::Delay, [&] { pass(1), closePage(), see("Nothing has been done."); }), 0);
    auto& towns = get<TownModel>();
    // Takes the town from the phone's model only; the practice world keeps it. An answer for a
    // town that the phone no longer has must not lead to a trade.
    const auto loseTown = [&] { towns.deleteModel(JsonValue::object().set("deleted_id", towns.get_activeTownId())); };
    EXPECT_EQ(timesTraded(Fault::Delay, [&] { pass(1), loseTown(), see("Nothing has been done."); }), 0);
}

TEST_F(OnTwoDevices, AProfilesTextIsReadAgainBeforeItIsEdited) {
    const auto text = [this] { return rest(), find<FormStageText>()->get_text(); };
    enter("two-towns");
    open("PlayerOwnProfileHolder"), rest();
    atTheDesk("ApiPlayerProfile.edit", {{"profile_text", "From the desk"}});
    // Without the current text the form must not open, or the player would edit the old one and
    // overwrite what was written at the desk.
    servers().add({.kind = Fault::Cut, .call = "ApiPlayerProfile.getExtendedData"});
    tap("#editBar.1"), tap("Cancel"), rest();
    EXPECT_FALSE(find<FormStageText>()) << "the text isn't known";
    tap("#editBar.1");
    EXPECT_EQ(text(), "From the desk");
    find<FormStageText>()->set_text("From the phone");
    // Reading again while the form is open must not replace what the player has typed.
    get<ReadAgainSignal>().dispatch();
    EXPECT_EQ(text(), "From the phone");
    back();
    atTheDesk("ApiPlayerProfile.edit", {{"profile_text", "From the desk again"}});
    open("PlayerOwnProfileHolder"), rest();
    tap("#editBar.1");
    EXPECT_EQ(text(), "From the phone") << "an unsaved text comes back";
}

TEST_F(OnTwoDevices, AnArmyFromTheDeskIsNotTakenForThePhones) {
    enter("two-towns");
    play("town 0\n open BanditsCampAttackableScreen\n tap \"0\"\n key control+a\n type 10\n key return\n rest");
    play("fault lose ApiPlayerAttackSpot.attack\n tap \"Attack\"\n until \"Retry\"");
    // The desk's army leaves the same town while the fate of the phone's attack is unknown.
    // Support of 12 slingers proves nothing about the attack with 10 units, so the phone may only
    // say that the order may have been carried out.
    atTheDesk("ApiTownInfo.sendUnits", {{"target_id", get<TownModel>().get_townList().back()->id},
                                        {"sending_type", "support"},
                                        {"params", practice::Record{{"slinger", 12}}}});
    tap("Retry");
    see("Your last order may have been carried out.");
}

}  // namespace
}  // namespace korvadia
