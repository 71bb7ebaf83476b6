/*
 * Gives orders to a practice server while answers, news or whole calls get lost, and checks that
 * an order is carried out once and that the player hears of any doubt. The table of orders feeds
 * several parameterized suites: each row says how to reach a page, which taps give the order and
 * what shows its success. A test first enters the row's world and clears the log of calls, then
 * sets the faults, and only then taps. The last fixture follows a single order, the storing of
 * silver, through longer stories of cancelling, retrying and logging out.
 */
#include "client/units/UnitsFixture.h"
#include "ui/choices/NumberField.h"
#include "widgets/amounts/AmountSelection.h"

namespace korvadia {
namespace {

// Many rows share this world, so its numbers are tied to their texts: 650 iron gives the 325 of
// "325/1000", and 500 favor ends as "50/450" after the spell. Towns are named by their place in
// the list, so the 30 hoplites are the "Troops from Pylos" in Argos, and the 17 swords are those
// of which a part is sent home.
constexpr const char* BUSY_TOWN = R"({"newcomer": {"gold": 500, "culture_points": 3, "favor": {"zeus": 500},
    "advisors": {"curator": {"ends_in": 9000}},
    "towns": [{"name": "Argos", "god": "zeus", "researches": {"slinger": true}, "units": {"sword": 5},
               "buildings": {"academy": 5, "farm": 20, "hide": 1, "market": 5, "storage": 15, "temple": 3},
               "resources": {"wood": 2000, "stone": 2000, "iron": 650}},
              {"name": "Pylos"}],
    "records": {
        "units": [{"home_town": 1, "current_town": 0, "hoplite": 30}, {"home_town": 0, "current_town": 1, "sword": 17}],
        "trades": [{"origin_town": 0, "destination_town": 1, "started_in": 0, "arrival_in": 1200, "wood": 321}],
        "movements": [{"type": "attack", "origin_town": 0, "target_name": "Camp", "target_kind": "camp",
                       "started_in": -100, "arrival_in": 3000, "units": {"sword": 5}}]}},
    "worlds": {"de1": {"casual_world": true}}})";

// Rows are filled by position, so a row that needs another world but has nothing to show for its
// success must still give an empty manner. The name also becomes a part of the test's name and is
// looked up in UNPROVEN.
struct Order {
    const char *name, *call;
    const char* way;   // how to open the screen, which is then scrolled to its end
    const char* taps;  // the taps that give the order
    // A text left null isn't checked, so with an empty manner only the number of calls proves that
    // the order was carried out.
    struct {
        const char *comes = nullptr, *goes = nullptr;  // the texts that appear and vanish when the order is carried out
        // Set for the renaming alone, as giving a city the same name twice changes nothing more.
        // For such an order the tests expect no doubt after a lost call.
        bool isSafeToRepeat = false;
        bool closesPage = false;  // whether the page closes at once
    } manner;
    // The world is either the name of a prepared one, such as "grown", or a description in JSON
    // like BUSY_TOWN. The changes are applied to it when the player enters.
    const char *world = BUSY_TOWN, *changes = "";
};

// HALVED switches off instant buying, so the same taps on the gold button lead to a finishForGold
// call instead of buyInstant. HAPPY provides a spell that is still at work, without which there
// would be nothing to extend.
constexpr const char *TO_THE_ATTACK = "open ActivitiesMovementScreen\n tap \"Bandit camp\"",
                     *HALVED = R"({"worlds": {"de1": {"instant_buy": false}}})",
                     *HAPPY = R"({"gold": 500, "records": {"casted_powers": [
                         {"power_id": "happiness", "town": 0, "end_in": 600, "extended": 2}]}})";
// Both foreign cities lie on the player's own island, and the 40 swords at home are there to be
// sent against them or to their aid.
constexpr const char* NEAR_TROY = R"({
    "newcomer": {"towns": [{"island_id": 1, "place": 5, "buildings": {"farm": 20}, "units": {"sword": 40}}]},
    "worlds": {"de1": {"players": {"803": {"name": "Hektor"}},
                       "other_towns": {"811": {"name": "Abydos", "player_id": 803, "island_id": 1, "place": 7},
                                       "813": {"name": "Troy", "player_id": 803, "island_id": 1, "place": 6}}}}})";
constexpr const char *CONSTRUCT = "open BuildingConstructionScreen",
                     *CONSTRUCTED = "open BuildingOrderQueueOverlayScreen", *TRAINED = "open BarracksOrderQueueScreen",
                     *RESEARCHED = "open AcademyOrderQueueScreen";
// Both buttons ask for a confirmation, hence the second tap.
constexpr const char *GOLD = "tap #OrderRow.gold\n tap \"OK\"", *CANCEL = "tap #OrderRow.cancel\n tap \"OK\"";

// clang-format off
constexpr Order ORDERS[] = {
    {"Silver", "ApiBuildingHide.storeIron", "open HideScreen", "tap #store", {"325/1000"}},
    {"Militia", "ApiBuildingFarm.requestMilitiaAndReturnData", "open BuildingFarmScreen", "tap \"Enlist\"\n tap \"OK\"",
     {"Support of the militia:"}},
    {"God", "ApiBuildingTemple.changeGod", "open TempleScreen\n tap #ares", "tap #worship\n rest\n tap \"OK\"",
     {"Worshiped in this city"}},
    {"Spell", "ApiTownInfo.cast", "tap #GodHeaderButton", "tap \"Cast\"", {"50/450"}},
    {"Research", "ApiMobileAcademy.researchAndReturnData", "open AcademyScreen\n tap #archer", "tap \"Research\""},
    {"Reset", "ApiMobileAcademy.revertResearch", "open AcademyScreen\n tap #slinger", "tap \"Reset\"\n tap \"OK\"",
     {nullptr, "Reset"}},
    {"Games", "ApiBuildingPlace.startCelebrationExpressive", "open AgoraCultureScreen",
     "wheel 320,600 2\n rest\n tap #organize.games\n tap \"OK\"", {"5h 59m"}},
    {"Blessing", "ApiCasualWorldsBlessedTown.setBlessedTown", "open AgoraCultureScreen\n tap \"Blessing\"\n town 1",
     "tap \"Change blessed city\"", {nullptr, "Change blessed city"}},
    {"Guests", "ApiBuildingPlace.sendBack", "open AgoraDefenseScreen", "tap \"Send home\"",
     {"Own troops", "Troops from Pylos"}},
    {"PartOfASupport", "ApiUnits.sendBackPart", 
     "open AgoraOutsideScreen\n tap #sendHome\n tap \"0\"\n key control+a\n type 4\n key return",
     "tap \"Send home\""},
    {"Transport", "ApiTrade.cancel", "open ActivitiesTradeScreen", "tap #Trade.cancel",
     {"There are no trade activities"}},
    {"SpellOnAnAttack", "ApiCommands.cast", TO_THE_ATTACK, "tap #Cast.fair_wind", {"Fair Wind", "Available spells"}},
    {"RecallFromTheDetail", "ApiCommands.cancelCommand", TO_THE_ATTACK,
     "wheel 320,600 30\n rest\n tap #Command.cancel",
     {.comes = "Return", .goes = "Arrival", .closesPage = true}},
    {"RecallFromTheOverview", "ApiCommands.cancelCommand", "open CommandOverviewScreen", "tap #Movement.cancel",
     {"Return"}},
    {"VacationDays", "ApiPlayer.buyVacationDays", "open PlayerSettingsVacationScreen",
     "tap \"5\"\n tap #buy\n tap \"OK\"", {"You can buy more on"}},
    {"Name", "ApiTown.setTownName", "open RenameTownScreen\n tap \"Enter here\"\n type Delos", "tap #rename",
     {.comes = "Delos", .goes = "Rename city", .isSafeToRepeat = true}},
    {"Reward", "ApiRewardItem.stash", "open ClaimRewardScreen", "tap \"Store\"", {.closesPage = true}, "empire"},
    {"Construction", "ApiBuildingOrder.buildUp", CONSTRUCT, "tap \"Upgrade\"", {}, "two-towns"},
    {"CheaperConstruction", "ApiBuildingOrder.buildUp", CONSTRUCT, "tap #reducedUpgrade\n tap \"OK\"", {}, "two-towns"},
    {"Demolition", "ApiBuildingOrder.tearDown", CONSTRUCT, "tap \"Demolish\"", {}, "two-towns"},
    {"CancelledConstruction", "ApiBuildingOrder.cancel", CONSTRUCTED, "tap #OrderRow.cancel\n tap \"Yes\"", {}, "grown"},
    {"BoughtConstruction", "ApiBuildingOrder.buyInstant", CONSTRUCTED, GOLD, {}, "grown"},
    {"HalvedConstruction", "ApiBuildingMain.finishForGold", CONSTRUCTED, GOLD, {}, "grown", HALVED},
    {"Training", "ApiUnitOrders.build", "open BarracksUnitsScreen\n tap #sword", "tap \"Train\"",
     {.closesPage = true}, "grown"},
    {"CancelledTraining", "ApiUnitOrders.cancelAndReturnOrders", TRAINED, CANCEL, {}, "grown"},
    {"BoughtTraining", "ApiUnitOrder.buyInstant", TRAINED, GOLD, {}, "grown"},
    {"HalvedTraining", "ApiUnitOrders.finishForGoldAndReturnOrders", TRAINED, GOLD, {}, "grown", HALVED},
    {"CancelledResearch", "ApiMobileAcademy.cancelAndReturnOrders", RESEARCHED, CANCEL, {}, "grown"},
    {"BoughtResearch", "ApiResearchOrder.buyInstant", RESEARCHED, GOLD, {}, "grown"},
    {"HalvedResearch", "ApiMobileAcademy.finishForGoldAndReturnOrders", RESEARCHED, GOLD, {}, "grown", HALVED},
    {"ExtendedSpell", "ApiPremium.extendPowerWithGold", "open ActivitiesCastPowersScreen",
     "tap \"Extend\"\n tap \"OK\"", {}, HAPPY},
    {"Attack", "ApiTownInfo.sendUnits", "open AttackScreen.chosen", "tap #action", {}, NEAR_TROY},
    {"Support", "ApiTownInfo.sendUnits", "open SupportScreen.chosen", "tap #action", {}, NEAR_TROY},
    {"Spy", "ApiTownInfo.spy", "open SpyScreen.rich", "tap \"Spy\"", {.closesPage = true}, "grown"},
    {"Goods", "ApiTownInfo.trade", "open CitySendResourcesScreen.choosing\n tap 550,865", "tap #action", {}, "grown"},
    {"ColonyShip", "ApiUninhabitedPlaceInfo.sendColonizerByIslandId", "open FoundCityScreen",
     "tap #found\n rest\n tap \"OK\"", {}, "war"},
    {"Village", "ApiFarmTownPlayerRelation.claim", "open BattlepointTabScreen", "tap #option1\n tap \"Yes\"", {}, "empire"},
    {"Bandits", "ApiPlayerAttackSpot.attack",
     "open BanditsCampAttackableScreen\n tap \"0\"\n key control+a\n type 50\n key return", "tap \"Attack\"", {},
     "two-towns", R"({"camp": {"level": 1}, "towns": [{"units": {"sword": 50}}, {}]})"},
    {"IslandQuest", "ApiIslandQuests.decide", "open IslandQuestScreen", "tap #decide", {}, "empire"},
    {"Wheel", "ApiAdventSpot.refill", "rest\n tap \"Calendar\"\n rest\n tap #door.1\n rest", "tap #refill\n tap \"OK\"",
     {}, "wheel"},
    {"Contest", "ApiKorvathlonAthlete.updateSkills", "open KorvathlonSkillsScreen", "tap #spend.0", {}, "contest",
     R"({"worlds": {"de1": {"players": {"1001": {"hints": {"korvathlon_tutorial_mobile": true}}}}}})"},
    {"Publication", "ApiConquest.publish", "tap #ConquestIconUI", "tap #Conquest.share", {}, "war"},
};
// Orders whose result isn't in any news.
constexpr std::string_view UNPROVEN[] = {
    "Silver", "Militia", "God", "Reset", "Blessing", "Guests", "PartOfASupport", "RecallFromTheDetail",
    "RecallFromTheOverview", "Reward", "Spy", "Publication"};
// clang-format on

class GivenOrder : public InABuilding {
protected:
    static constexpr const char* DOUBT = "Your last order may have been carried out.";

    // The page is scrolled down because some buttons lie below the first view. The calls made on
    // the way are taken out of the log, so that later counts begin with the order.
    void goTo(const Order& order) {
        enter(order.world, order.changes);
        play(std::string("town 0\n") + order.way);
        scrollDown();
        takeCalls();
    }
};

struct OrderTappedTwice : GivenOrder, testing::WithParamInterface<Order> {};

TEST_P(OrderTappedTwice, IsGivenOnce) {
    const Order& order = GetParam();
    goTo(order);
    // Both rounds of taps together may cause one call.
    EXPECT_EQ(callsOfTwo(order.call, order.taps), 1);
    EXPECT_FALSE(isKeptWaiting());
}

// GoogleTest builds the test names from these, so they must be unique and consist of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Orders, OrderTappedTwice, testing::ValuesIn(ORDERS), [](auto& row) { return row.param.name; });

struct FailedOrder : GivenOrder, testing::WithParamInterface<Order> {
    // Counts what the server has done, not what the client has heard: an order whose answer was
    // cut counts, a lost one doesn't. Counting empties the log, so a second count covers only what
    // came after the first.
    long timesCarriedOut() {
        return std::ranges::count_if(servers().takeCalls(),
                                     [](auto& call) { return call.name == GetParam().call && call.status == "ok"; });
    }
    // The fault has to be in place before the taps, because the order goes out with them. The
    // retry must not leave the page waiting, whatever the client decides to do about the order.
    void giveAndRetry(practice::Fault::Kind fault) {
        servers().add({.kind = fault, .call = GetParam().call});
        play(GetParam().taps);
        see("Retry");
        tap("Retry");
        EXPECT_FALSE(isKeptWaiting());
    }
    void seeItCarriedOut() {
        // The names are bound by position and must follow the order of the fields in manner.
        const auto& [comes, goes, isSafeToRepeat, closesPage] = GetParam().manner;
        EXPECT_EQ(timesCarriedOut(), 1);
        // Gives the page time to show the result before its texts are compared.
        pass(2);
        EXPECT_TRUE(!comes || shows(comes)) << testing::PrintToString(texts());
        EXPECT_FALSE(goes && shows(goes));
    }
};

TEST_P(FailedOrder, IsNotRepeatedWhenOnlyTheAnswerWasLost) {
    goTo(GetParam());
    // The news would tell the client what became of the order, so their first fetch fails too. The
    // order's answer and the news can thus each bring up a dialog, and the second tap on "Retry"
    // lets the news through.
    servers().add({.kind = practice::Fault::Cut, .call = "ApiNotifications.mobileDummyFetch"});
    giveAndRetry(practice::Fault::Cut);
    if (shows("Retry")) tap("Retry");  // otherwise the page has already looked for the news by itself
    EXPECT_FALSE(isKeptWaiting());
    // The count is compared with a bool, so a name may stand in UNPROVEN only once. "Silver" gives
    // 1 and must show the doubt; "Spell" gives 0 and must not, because the news prove it.
    EXPECT_EQ(shows(DOUBT), std::ranges::count(UNPROVEN, GetParam().name));
    seeItCarriedOut();
}

TEST_P(FailedOrder, GoesOutOnceMoreIfItHasSurelyNotArrivedAndElseThePlayerDecides) {
    const Order& order = GetParam();
    goTo(order);
    if (!order.manner.isSafeToRepeat) {
        // Here the server never got the order, yet the client can't tell this from a lost answer.
        // It must therefore warn the player instead of sending the order again, and the server's
        // count stays 0.
        giveAndRetry(practice::Fault::Lose);
        EXPECT_TRUE(shows(DOUBT));
        // Waits until the warning has gone, so that it can't be mistaken for one from the next
        // attempt.
        seeNo(DOUBT);
        EXPECT_EQ(timesCarriedOut(), 0);
        // The taps of the second attempt need the page, which has closed although the order
        // failed.
        if (order.manner.closesPage) play(order.way);
    }
    // A bad request is a clear sign that nothing was done, so the retry may send the order again
    // and the server carries it out once.
    giveAndRetry(practice::Fault::BadRequest);
    seeItCarriedOut();
}

INSTANTIATE_TEST_SUITE_P(Orders, FailedOrder, testing::ValuesIn(ORDERS), [](auto& row) { return row.param.name; });

// Whoever must log in again after an update hears no answer.
struct OnANewServer : FailedOrder {
    // The call named here is the one that meets the update: the order itself or the fetch of news.
    // The fetch is triggered by hand so that the client runs into the update without waiting for
    // its next poll. In both cases the server has done the order once, and the doubt must outlive
    // the new login.
    void giveWhileUpdated(const char* call) {
        servers().add({.kind = practice::Fault::HardUpdate, .call = call});
        play(GetParam().taps);
        game().inTurn([&] { get<DoDummyFetchSignal>().dispatch(); });
        see("Log in again");
        tap("Log in again");
        see(DOUBT);
        EXPECT_EQ(timesCarriedOut(), 1);
    }
};

TEST_P(OnANewServer, AnOrderIsCarriedOutAndToldOf) {
    goTo(GetParam());
    giveWhileUpdated(GetParam().call);
}

TEST_P(OnANewServer, AnOrderIsToldOfWhoseAnswerTheLoginOvertakes) {
    goTo(GetParam());
    // Holds back the answer to the order, so that the fetch meets the update first and the player
    // logs in again while the answer is still on its way.
    delay(GetParam().call);
    giveWhileUpdated("ApiNotifications.mobileDummyFetch");
}

// The name must stand in ORDERS, because the result of the search is dereferenced without a check.
// It is compared by its characters, as the name sought is a string_view.
Order orderNamed(std::string_view name) { return *std::ranges::find(ORDERS, name, &Order::name); }

// The news could prove the attack but not the other two, yet after a new login the player is told
// of the doubt for each of the three.
INSTANTIATE_TEST_SUITE_P(Orders, OnANewServer,
                         testing::Values(orderNamed("Silver"), orderNamed("Attack"), orderNamed("Spy")),
                         [](auto& row) { return row.param.name; });

struct InATunnel : GivenOrder, testing::WithParamInterface<Order> {};

// The answer to the order is lost, and so are the news, so the page looks as if nothing had happened.
TEST_P(InATunnel, ASecondTryOnlyFindsOutWhatHasComeOfTheFirst) {
    const Order& order = GetParam();
    goTo(order);
    for (const char* call : {order.call, "ApiNotifications.mobileDummyFetch"})
        servers().add({.kind = practice::Fault::Cut, .call = call});
    play(order.taps);
    // The first "Cancel" closes the question about the order, the second the one about the news.
    play("tap \"Cancel\"\n rest\n tap \"Cancel\"\n rest");
    play(order.taps);
    EXPECT_EQ(shows(DOUBT), std::ranges::count(UNPROVEN, order.name));
    EXPECT_FALSE(isKeptWaiting());
    // Covers both rounds of taps: the second has only fetched the news and sent no order.
    EXPECT_EQ(timesCalled(order.call), 1);
    play(order.taps);  // the player now sees the result, and gives the order again
    EXPECT_EQ(timesCalled(order.call), 1);
}

// Picked by position: "Silver", which the news can't prove, and "Spell", which they can. A new row
// before these would change which orders are tested.
INSTANTIATE_TEST_SUITE_P(Orders, InATunnel, testing::Values(ORDERS[0], ORDERS[3]),
                         [](auto& row) { return row.param.name; });

// For pages on which the player has typed or set something before giving the order. This must
// still be there when the order fails, or he would have to enter it again.
struct ChosenOrder : GivenOrder, testing::WithParamInterface<Order> {
    // Collects the texts of the input fields and then the amounts, so that two lists can be
    // compared place by place.
    std::vector<std::string> choices() {
        std::vector<std::string> choices;
        for (const auto* field : all<TextInput>()) choices.push_back(field->get_text());
        for (const auto* amount : all<AmountSelection>()) choices.push_back(std::to_string(amount->get_value()));
        return choices;
    }
};

TEST_P(ChosenOrder, StandsWhenItWasRefusedOrIsInDoubt) {
    const Order& order = GetParam();
    goTo(order);
    const auto chosen = choices();
    refuse(order.call);
    play(order.taps);
    pass(2);
    EXPECT_FALSE(isKeptWaiting());
    // A refusal also makes the client fetch the news, since its picture of the game may be out of
    // date.
    EXPECT_THAT(takeCalls(), testing::IsSupersetOf({order.call, "ApiNotifications.mobileDummyFetch"}));
    EXPECT_EQ(choices(), chosen);
    // Whether the player gives up or tries again, he gets the same warning, because neither answer
    // tells what became of the order.
    for (const char* answer : {"Cancel", "Retry"}) {
        servers().add({.kind = practice::Fault::Lose, .call = order.call});
        play(order.taps);
        see(answer);
        tap(answer);
        see(DOUBT);
        EXPECT_FALSE(isKeptWaiting());
        EXPECT_EQ(choices(), chosen) << answer;
        seeNo(DOUBT);
        if (order.manner.closesPage) play(order.way);
    }
    // Drops the calls of the failed attempts, so that the count below is of the last order alone.
    takeCalls();
    play(order.taps);
    EXPECT_EQ(timesCalled(order.call), 1);
}

// clang-format off
INSTANTIATE_TEST_SUITE_P(Orders, ChosenOrder, testing::ValuesIn(std::initializer_list<Order>{
    {"Silver", "ApiBuildingHide.storeIron", "open HideScreen\n tap \"325\"\n key control+a\n type 10\n key return", "tap #store"},
    {"Attack", "ApiTownInfo.sendUnits", "open AttackScreen.chosen", "tap #action", {}, NEAR_TROY},
    {"Goods", "ApiTownInfo.trade", "open CitySendResourcesScreen.choosing\n tap 550,865", "tap #action", {}, "grown"},
    {"Merchant", "ApiPhoenicianSalesman.tradeResources", "open PhoenicianTraderDetailScreen\n tap #get\n rest\n tap 550,865", "tap #action", {}, "empire"},
    {"Reward", "ApiRewardItem.stash", "open ClaimRewardScreen", "tap \"Store\"", {.closesPage = true}, "empire"}}),
    [](auto& row) { return row.param.name; });
// clang-format on

class AfterALostAnswer : public InABuilding {
protected:
    static constexpr const char *STORE = "ApiBuildingHide.storeIron", *FETCH = "ApiNotifications.mobileDummyFetch";

    void cut(const char* call) { servers().add({.kind = practice::Fault::Cut, .call = call}); }
    // The old amount is selected first, so that the new one replaces it instead of being added to
    // its digits.
    void store(int amount) {
        tap(find<NumberField>());
        play("key control+a\n type " + std::to_string(amount) + "\n key return\n tap #store\n rest");
    }
    // Afterwards the server holds the silver while the client knows nothing of it. The calls are
    // cleared before the order, so a later count of STORE includes this one.
    void storeUnheard(int amount) {  // stores silver; neither the answer nor the news arrive
        enter(BUSY_TOWN);
        play("town 0\n open HideScreen");
        scrollDown();
        takeCalls();
        cut(STORE), cut(FETCH);
        store(amount);
        play("tap \"Cancel\"\n rest\n tap \"Cancel\"\n rest");
    }
};

TEST_F(AfterALostAnswer, NeitherCancelNorARefusedFetchNorALogoutLeavesThePlayerWaitingOrBlocked) {
    enter(BUSY_TOWN);
    int amount = 10;
    // Each round opens with the check that the one before has left nobody waiting, and its single
    // STORE call shows that new orders still go out.
    const auto loseAnAnswer = [&] {
        EXPECT_FALSE(isKeptWaiting());
        play("town 0\n open HideScreen");
        scrollDown();
        cut(STORE);
        tap(find<NumberField>());
        // The amount grows from 10 to 13 over the four rounds, so that no order looks like a
        // repetition of the one before.
        play("type " + std::to_string(amount++) + "\n key return\n tap #store\n until \"Retry\"");
        EXPECT_EQ(timesCalled(STORE), 1);
    };
    loseAnAnswer();
    play("fault cut\n tap \"Retry\"\n rest\n until \"Retry\"\n tap \"Cancel\"");
    loseAnAnswer();
    refuse(FETCH);
    play("tap \"Retry\"\n wait 10");
    loseAnAnswer();
    delay(FETCH);
    // The player logs out while the news are still on their way, so the warning has to come up
    // without them.
    play("tap \"Retry\"\n logout\n until \"Your last order may\"\n wait 20");
    EXPECT_FALSE(isKeptWaiting());
    enter();
    loseAnAnswer();
}

// Storing another amount is a new order, but it may not overtake the question of what became of
// the first. As long as the news fail it stays with the client, so the server has seen one STORE
// call.
TEST_F(AfterALostAnswer, AnotherOrderWaitsForTheNewsSoThatEachIsGivenOnce) {
    storeUnheard(10);
    cut(FETCH);
    store(20);
    play("tap \"Cancel\"\n rest");
    EXPECT_EQ(timesCalled(STORE), 1);
    cut(FETCH);
    store(20);
    EXPECT_FALSE(isKeptWaiting());  // the game asks the player, so there is no waiting
    play("tap \"Retry\"\n rest");   // the player wants to repeat the first order
    // The server had already stored the first 10, and the waiting 20 follow once the news arrive.
    // Had the first order gone out again, this would be 40.
    see("30/1000");
    seeNo("Your last order may");
    store(20);  // this time it is a new order with the same amount
    // The doubt is settled by now, so the same 20 count as a new order: 30 and 20 make 50.
    see("50/1000");
}

TEST_F(AfterALostAnswer, AnOrderThatWaitsIsForTheTownThatItWasGivenIn) {
    storeUnheard(10);
    // The delayed news keep the second order waiting long enough for the town to be taken away in
    // between.
    delay(FETCH);
    store(20);
    EXPECT_TRUE(isKeptWaiting());
    auto& towns = get<TownModel>();
    const int id = towns.get_activeTownId();
    towns.deleteModel(JsonValue::object().set("deleted_id", id));  // the news would report the loss of this town
    pass(20);
    // The client no longer has this town, so the amount is read from the server's world: 10 from
    // the first order and 20 from the one that waited.
    inWorld(
        [&](practice::World& world) { EXPECT_EQ(world.table("towns").at(id).at("hidden_iron").to_number<int>(), 30); });
}

TEST_F(AfterALostAnswer, TheWarningCanBeReadWhileThePlayerGoesOn) {
    storeUnheard(10);
    // The same amount as before counts as a repetition, so the client warns instead of sending it.
    store(10);
    see("Your last order may");
    // Neither the time nor the tap and the typed key may close the warning, which must still go
    // away by itself soon after.
    pass(2.5);
    tap(find<NumberField>());
    type("2");
    EXPECT_TRUE(shows("Your last order may"));
    pass(2);
    EXPECT_FALSE(shows("Your last order may"));
}

// Before a purchase the client looks for news. If nobody waits for these any more, their failure isn't shown.
TEST_F(AfterALostAnswer, NewsThatNobodyNeedsAnyMoreFailWithoutAWord) {
    enter("grown");
    play(std::string("town 0\n") + CONSTRUCTED);
    cut("ApiBuildingOrder.buyInstant");
    play(GOLD);
    see("Retry");
    cut(FETCH);
    play("tap \"Cancel\"\n rest\n tap \"Cancel\"\n rest");
    // Some fetches fail and others get through, so the page can learn of the purchase and show an
    // empty queue. A fetch that fails after that must not raise a dialog.
    servers().add({.kind = practice::Fault::Cut, .call = FETCH, .every = 2});
    play(GOLD);
    see("No construction orders at this time.");
    rest();
    EXPECT_FALSE(shows("Retry"));
}

}  // namespace
}  // namespace korvadia
