/*
 * Plays whole stories of trading against a simulated server: a test enters a world, taps and types
 * as a player would, then compares the screen, the game's models and the server's records.
 * inWorld() changes those records behind the game's back; the practice::tell functions report such
 * a change to the game, and where a test leaves them out, the game goes on with old data on
 * purpose. Faults set through play() refuse, cut, lose or delay the answer to a named call, so
 * they must be set before the step that makes the call.
 */
#include "controls/ToggleButton.h"
#include "models/player/PlayerModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "models/trade/PhoenicianTraderModel.h"
#include "practice/Town.h"
#include "practice/features/market/Trades.h"
#include "practice/servers/Caller.h"
#include "screens/market/FilterButtonGroup.h"
#include "screens/market/OfferListHeader.h"
#include "screens/market/PremiumExchangeCard.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/choices/NumberField.h"
#include "ui/frames/Procession.h"
#include "ui/lists/PagedList.h"
#include "ui/navigation/KorvaTabBar.h"
#include "ui/notices/LoadingCircle.h"
#include "ui/scroll/ContentScrollContainer.h"
#include "ui/sliders/KorvaSlider.h"
#include "ui/text/Label.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/trade/MarketResource.h"

namespace korvadia {
namespace {

using practice::Record;
using practice::World;

class MarketStory : public GameTest {
protected:
    // The town is looked up on each call, so stock() and the tests follow the player when a script
    // moves to another town.
    TownVo& town() { return *get<TownModel>().get_activeTown(); }
    int stock(const char* resource) { return town().resources->getResourceAmount(resource); }
    int gold() { return get<PlayerLedgerModel>().get_gold(); }

    // The "#" makes the script look for a view's name, while tap("Apply") looks for a text. The
    // closing rest lets the screen settle before the next look.
    void tapName(const std::string& name) { play("tap #" + name + "\n rest"); }
    void openTab(const std::string& tab) {
        open("MarketTabScreen");
        tapName(tab);
    }
    // Position in the result is the place on the screen, which is why the tests can address
    // sliders and radios by number. The pointers are good only while their views exist, so tests
    // ask again after a page or list may have been replaced.
    template <class View>
    std::vector<View*> all() {  // from top to bottom
        std::vector<View*> found;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (auto* const view = thing.as<View>()) found.push_back(view);
        return found;
    }
    // Several views may bear the same name, such as a resource's buttons for both sides of a
    // trade; number picks one, counted from the top. A missing view throws, so the test ends with
    // its name instead of following a bad pointer.
    template <class View>
    View& named(const std::string& name, std::size_t number = 0) {
        auto found = all<View>();
        std::erase_if(found, [&](auto* view) { return view->get_name() != name; });
        if (number >= found.size()) throw std::runtime_error("there is no " + name);
        return *found[number];
    }
    bool isEnabled(const std::string& name) { return named<Control>(name).get_isEnabled(); }

    // Chooses a resource for a filter or an offer. Side 0 is what the player gets, side 1 the price.
    void choose(int side, const std::string& resource) {
        auto& button = named<ToggleButton>(resource, side);
        // A tap needs the button in view, so its page, if it has one, scrolls there and comes to
        // rest first. The check at the end catches a tap that hit something else.
        if (auto* const page = around<ScrollContainer>(&button)) page->scrollToChild(button);
        rest();
        tap(&button);
        rest();
        EXPECT_TRUE(button.get_isSelected()) << resource;
    }

    // Loses the answer to the order that this tap gives, and has the player ask what has become of it.
    void loseAnswer(const std::string& call, const std::string& button) {
        // The fault has to be in place before the tap. The server carries out the order and just
        // its answer is missing, so Retry must find out the result and not order a second time.
        play("fault cut " + call);
        tap(button);
        see("Retry");
        tap("Retry");
        rest();
        EXPECT_FALSE(find<LoadingCircle>());
    }
};

TEST_F(MarketStory, APlayerFindsTakesPutsUpAndWithdrawsOffers) {
    enter("empire");
    play("town 0");
    inWorld([&](World& world) {  // stays below the warehouse's limit
        Record& own = *world.find("towns", town().id);
        own["resources"] = {{"wood", 5000}, {"stone", 5000}, {"iron", 5000}};
        practice::tellTown(world, own);
    });
    openTab("MarketOffersByOthers");
    see("No filter in use.");
    auto* list = find<PagedList>();
    EXPECT_EQ(list->get_dataProvider()->get_length(), 26);  // one of the rows is "More..."
    // Index 25 is the last of the 26 rows, the one that loads more.
    list->scrollToIndex(25, 0);
    tap("More...");
    rest();
    EXPECT_GT(list->get_dataProvider()->get_length(), 40);

    tapName("filters");
    choose(0, "wood");
    choose(1, "stone");
    // Position 10 stands for ten tenths above one, so the filter asks for 1:2.
    all<KorvaSlider>()[0]->set_currentValue(10);
    play("fault refuse ApiBuildingMarket.getData");
    tap("Apply");
    see("The gods are against it.");
    EXPECT_TRUE(shows("No filter in use.")) << "the list still shows the former offers";
    seeNo("The gods are against it.");
    // The first Apply was refused, yet nothing is chosen again here: the filter page has to keep
    // the player's choices, or the list below would not show 1:2.
    tapName("filters");
    tap("Apply");
    rest();
    see("1:2");
    EXPECT_TRUE(find<PagedList>());
    checkPicture();
    list = find<PagedList>();
    list->scrollToIndex(list->get_dataProvider()->get_length() - 1, 0);
    tap("1000");
    rest();
    see("Adjust the amount of goods with the slider.");
    find<KorvaSlider>()->set_currentValue(600);
    see("300");
    // Of the 1000 on offer 600 are taken, which leaves 400. The order must therefore count once,
    // although its answer was lost and the player tapped Retry.
    loseAnswer("ApiBuildingMarket.acceptOffer", "#trade");
    see("400");
    EXPECT_FALSE(shows("1000"));

    tap("400");
    // The game is not told that the offers are gone, so the open page still shows one and the
    // server's refusal has to explain it.
    inWorld([&](World& world) { world.table("offers").clear(); });
    tapName("trade");
    see("Somebody else has taken this offer.");
    see("No offers are available");

    const int silver = stock("iron"), capacity = town().availableTradeCapacity;
    tapName("MarketCreateOfferScreen");
    seeNo("Somebody else has taken this offer.");  // the toast would take the next tap
    choose(0, "wood");
    choose(1, "iron");
    // The lower slider is the iron given and the upper one the wood asked for. 3100 / 1000 = 3.1
    // breaks the limit of 3:1, while the 3000 set below meets it exactly.
    all<KorvaSlider>()[1]->set_currentValue(1000);
    all<KorvaSlider>()[0]->set_currentValue(3100);
    see("3.1 : 1");
    EXPECT_FALSE(isEnabled("create"));
    // The button takes the tap although it is disabled, and answers with the reason.
    tapName("create");
    see("Please choose a ratio between 3:1 and 1:3.");
    all<KorvaSlider>()[0]->set_currentValue(3000);
    // The fourth radio has index 3, the same number the server's record must later hold as
    // visibility.
    auto* const allButEnemies = all<Radio>().at(3);
    around<ScrollContainer>(allButEnemies)->scrollToChild(*allButEnemies);
    rest();
    tap(allButEnemies);
    // Leaves the form and returns before creating the offer, so resources, amounts and visibility
    // have to survive the change of tabs.
    tapName("MarketOwnOffers");
    tapName("MarketCreateOfferScreen");
    tapName("create");
    EXPECT_EQ(town().availableTradeCapacity, capacity - 1000);
    // The stock may grow while the story runs, hence the tolerance of 50.
    EXPECT_NEAR(stock("iron"), silver - 1000, 50);

    // Another player buys half of the offer.
    inWorld([&](World& world) {
        Record& offer = world.table("offers").begin()->second;
        EXPECT_EQ(practice::whole(offer, "visibility"), 3);
        EXPECT_EQ(practice::whole(offer, "max_delivery_time"), 48 * 3600);
        // Both sides are halved, so 1500 / 500 is still the 3:1 the row has to show. Withdrawing
        // then returns just the 500 left, and the stock ends 500 below its start.
        offer["offer"] = 500, offer["demand"] = 1500;
    });
    tapName("MarketOwnOffers");
    see("3:1");
    seeNo("Your offer is on the market.");
    tapName("offer");
    see("Visible to");
    tapName("trash");
    tap("OK");
    see("No offers are available");
    EXPECT_NEAR(stock("iron"), silver - 500, 50);

    // This town has no marketplace, and each tab must say so instead of showing an empty form or
    // list.
    play("town 2\n rest");
    for (const char* tab :
         {"MarketPremiumExchange", "MarketOffersByOthers", "MarketOwnOffers", "MarketCreateOfferScreen"}) {
        tapName(tab);
        see("This city does not have a marketplace.");
        EXPECT_FALSE(shows("Capacity"));
    }
    inWorld([&](World& world) {  // the marketplace is finished
        Record& own = *world.find("towns", town().id);
        practice::setLevel(own, "market", 1);
        practice::tellBuildings(world, own);
        practice::tellTown(world, own);
    });
    tapName("MarketOffersByOthers");
    see("Capacity: 400 / 400");
}

TEST_F(MarketStory, AnOfferToTheAllianceIsNotKeptForAPlayerWhoHasLeftIt) {
    enter("empire");
    play("town 0");
    openTab("MarketCreateOfferScreen");
    auto* const ownAlliance = all<Radio>().at(1);
    around<ScrollContainer>(ownAlliance)->scrollToChild(*ownAlliance);
    rest();
    tap(ownAlliance);
    // The change of tabs makes the form keep its choice, so the alliance is still chosen when the
    // player comes back without one.
    tapName("MarketOwnOffers");
    // A second client signs in as the same player and leaves the alliance, so the game under test
    // has no part in it.
    practice::Caller desk(servers(), settings.language);
    desk.enterAs(get<PlayerModel>().playerId);
    desk.ask("ApiAlliance.leaveAlliance");
    // Fetches the news at once, so that the game knows of the departure before the form is opened
    // again.
    game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
    tapName("MarketCreateOfferScreen");
    tapName("create");
    see("Your offer is on the market.");
}

TEST_F(MarketStory, AfterAnOfferOfAllTheWoodTheNextBeginsAtTheLeastAmount) {
    // The 50 iron lie below the least amount of 100 that can be offered. With the wood gone, stone
    // is the one resource left to offer, and the form must move to it by itself.
    enter("two-towns", R"({"towns": [{"resources": {"wood": 600, "stone": 900, "iron": 50}}]})");
    openTab("MarketCreateOfferScreen");
    choose(1, "wood");
    choose(0, "iron");
    all<KorvaSlider>()[1]->setToMaximum();
    all<KorvaSlider>()[0]->set_currentValue(600);
    // Read before the offer is created, because the slider starts anew afterwards. The amount may
    // exceed 600, as the stock can grow meanwhile.
    const double wood = all<KorvaSlider>()[1]->get_currentValue();
    EXPECT_GE(wood, 600);
    tapName("create");
    see("Your offer is on the market.");
    rest();
    EXPECT_TRUE(named<ToggleButton>("stone", 1).get_isSelected());
    EXPECT_EQ(all<KorvaSlider>()[1]->get_currentValue(), 100);
}

TEST_F(MarketStory, WithoutTradeCapacityAnOfferSaysSo) {
    enter("empire");
    play("town 0");
    openTab("MarketOffersByOthers");
    tapName("offer");
    see("Adjust the amount of goods with the slider.");
    inWorld([&](World& world) {  // another device offers as much as the marketplace can carry
        // An offer as large as the whole free capacity leaves nothing for the trade whose page is
        // already open.
        world.add("offers", {{"player_id", get<PlayerModel>().playerId},
                             {"town_id", town().id},
                             {"offer", town().availableTradeCapacity},
                             {"offer_type", "iron"},
                             {"demand", 1000},
                             {"demand_type", "wood"}});
        practice::tellTown(world, *world.find("towns", town().id));
    });
    // The player does nothing here: the open page has to learn of the lost capacity by itself
    // within 61 seconds.
    pass(61);
    see("Not enough trading capacity");
    EXPECT_FALSE(isEnabled("trade"));
}

TEST_F(MarketStory, TheLargestAmountsFitIntoTheRowsOfASmallPhone) {
    // Platform and window are set before enter(), so that the game starts as a small phone. Five
    // digits on both sides are the widest row, checked in its plain form and in edit mode.
    settings.platform = "android";
    settings.width = 320, settings.height = 480, settings.dpi = 160;
    enter(R"({"records": {"offers": [{"town": 0, "offer": 10000, "offer_type": "wood", "demand": 10000,
                                      "demand_type": "stone", "max_delivery_time": 7200}]},
              "towns": [{"buildings": {"market": 30}}]})");
    openTab("MarketOwnOffers");
    see("10000");
    checkPicture();
    tapName("edit");
    checkPicture();
}

TEST_F(MarketStory, LongLabelsPushNoTabOutOfSight) {
    // German labels are longer and a notch takes room from the bar, so both are tried together.
    settings.language = "de";
    settings.poseAs("notch");
    enter("empire");
    open("MarketTabScreen");
    EXPECT_LT(find<KorvaTabBar>()->boundsIn(nullptr).right(), stage().get_stageWidth());
}

TEST_F(MarketStory, OwnOffersAreListedForAllTownsOrForOne) {
    enter("grown");
    play("town 0");
    openTab("MarketOwnOffers");
    // The list is looked up on each count, since changing the filter may replace it. After the
    // change 15 rows are left, fewer than the 25 that come at once, so no "More..." row is among
    // them.
    const auto count = [&] { return find<PagedList>()->get_dataProvider()->get_length(); };
    EXPECT_EQ(count(), 26);  // one of the rows is "More..."
    tapName("activeTown");
    EXPECT_EQ(count(), 15);
}

TEST_F(MarketStory, TheIconsStandOverTheColumnsOfOwnOffers) {
    enter("grown");
    play("town 0");
    openTab("MarketOwnOffers");
    const auto expectOneLine = [&] {
        auto icons = all<AssetLoadedImage>();
        // The rows have images too, so only those within the header are kept before the first is
        // compared with the first resource column.
        std::erase_if(icons, [](auto* icon) { return !around<OfferListHeader>(icon); });
        EXPECT_NEAR(icons.at(0)->boundsIn(nullptr).center().x,
                    all<MarketResource>().at(0)->boundsIn(nullptr).center().x, 2);
    };
    expectOneLine();
    // Edit mode changes the rows, and the header's icons have to move with the columns.
    tapName("edit");
    expectOneLine();
}

TEST_F(MarketStory, WhatCouldNotBeReadIsReadAgain) {
    enter("empire");
    play("town 0\n fault refuse ApiPremiumExchange.read");
    open("MarketTabScreen");
    see("This page could not be loaded.");
    // Waits until the notice is gone, because it would catch the tap meant for Retry. The fault
    // refuses one call, so the second attempt succeeds.
    seeNo("The gods are against it.");
    tap("Retry");
    see("Buy resources");
    EXPECT_FALSE(shows("Retry"));
    play("fault refuse ApiPhoenicianSalesman.getData");
    open("PhoenicianTraderScreen");
    see("This page could not be loaded.");
    seeNo("The gods are against it.");
    tap("Retry");
    see("Greetings");
    EXPECT_FALSE(shows("Retry"));
    play("check");  // the merchant's words must be readable below the portrait
}

TEST_F(MarketStory, AMarketThatGrowsReadsItsOffersAnewAlsoWhereTheyCouldNotBeRead) {
    enter(R"({"towns": [{"buildings": {"market": 2}}]})");
    play("fault refuse ApiBuildingMarket.getData");
    open("MarketTabScreen");  // the tab with other players' offers
    see("This page could not be loaded.");
    inWorld([&](World& world) {
        Record& own = *world.find("towns", town().id);
        // The rise from level 2 to 20 is the only cause for another attempt: nobody taps Retry,
        // yet the offers must appear and the failure notice must go.
        practice::setLevel(own, "market", 20);
        practice::tellBuildings(world, own);
    });
    pass(61);
    see("No filter in use.");
    EXPECT_FALSE(shows("Retry"));
}

TEST_F(MarketStory, AChosenFilterIsLeftAloneUnlessGoldBecomesAllowedOrForbidden) {
    get<TownModel>();  // starts the game
    auto& group = *show<FilterButtonGroup>("market_receive");
    // The calls build on one another, each starting from the filter the former one left. Losing
    // gold turns "gold" into all but gold, and regaining it turns that into all. "group_resource"
    // stays in the next call because the permission does not change there, and "stone" outlasts
    // every change.
    const auto after = [&](const char* chosen, bool mayTradeGold) {
        if (*chosen) group.set_filteredResourceType(chosen);
        group.set_isMarketLevelSufficientForGoldTrading(mayTradeGold);
        return group.get_filteredResourceType();
    };
    group.set_isGoldTradingEnabled(true);
    EXPECT_EQ(after("gold", false), FilterData::ALL_BUT_GOLD);  // gold can't be chosen any more
    EXPECT_EQ(after("", true), FilterData::ALL);
    EXPECT_EQ(after("group_resource", true), FilterData::ALL_BUT_GOLD);
    EXPECT_EQ(after("stone", true), "stone");
    EXPECT_EQ(after("stone", false), "stone");
    EXPECT_EQ(after("", true), "stone");
    EXPECT_EQ(after("gold", false), FilterData::ALL_BUT_GOLD);
}

TEST_F(MarketStory, TheGoldExchangeSellsAtItsPresentRateAndOnlyOnce) {
    enter("empire");
    play("town 0");
    openTab("MarketPremiumExchange");
    EXPECT_FALSE(isEnabled("findBestRates"));
    tapName("buy-wood");
    type("500");
    see("Estimated buying price is 18");
    EXPECT_FALSE(isEnabled("buy-stone"));
    // Here the answer to the request for an offer is lost and the player cancels. Nothing was
    // ordered yet, so the 500 must stay in the field and no warning about a last order may appear.
    play("fault lose ApiPremiumExchange.requestOffer\n tap #findBestRates\n until \"Cancel\"\n tap \"Cancel\"\n rest");
    EXPECT_EQ(named<NumberField>("buy-wood").get_number(), 500);
    seeNo("Your last order may");
    // The game is not told of the smaller stock, so it still expects 18 gold while the server now
    // asks 20. That difference is what brings up the notice of changed rates.
    inWorld([&](World& world) { practice::exchangeOf(world, *world.find("towns", town().id))["wood"] = 4000; });
    const int goldBefore = gold(), wood = stock("wood");
    tapName("findBestRates");
    see("Rates changed");
    see("18");
    see("20");
    checkPicture();
    tap("Confirm order");
    see("Are you sure you want to spend 20 gold?");
    loseAnswer("ApiPremiumExchange.confirmOffer", "OK");
    // The 20 gold are gone once, even though the answer to the order was lost and the player asked
    // again.
    EXPECT_EQ(gold(), goldBefore - 20);
    EXPECT_EQ(named<NumberField>("buy-wood").get_number(), 0);
    EXPECT_FALSE(isEnabled("findBestRates"));
    pass(920);
    // The goods arrive only after some time, hence the long pass. The minimum allows for a
    // warehouse that is full before all 500 are in.
    EXPECT_GE(stock("wood"), std::min(wood + 500, town().storage));

    tapName("flip");
    tapName("sell-wood");
    type("5");
    EXPECT_FALSE(isEnabled("findBestRates")) << "the amount is too small to be paid for";
    // Adds to the 5 already typed, which makes 500.
    type("00");
    see("Estimated selling price is 17");
    // The amount belongs to the town it was typed in, so a change of town empties the field.
    play("town 1\n rest");
    EXPECT_EQ(named<NumberField>("sell-wood").get_number(), 0);
}

TEST_F(MarketStory, TheExchangeTakesNoMoreThanThereIsAndSaysWhy) {
    get<TownModel>();  // starts the game
    // One amount typed into a card with its limits: stock is what the exchange holds out of 1000,
    // storage and wood describe the warehouse, and left is what the field must hold afterwards.
    // The notice has to contain why, or must not appear if it is null.
    struct Case {
        bool isBuying;
        int stock, storage, wood, capacity, typed, left;
        const char* why;
    };
    // The smallest limit wins. In the third case 900 in stock, 700 of room and a capacity of 600
    // turn 800 into 600. A sale is bound by the exchange's free space, as in the fourth case with
    // 1000 - 600 = 400. The last case types exactly the capacity of 300, which needs no
    // adjustment.
    const Case cases[]{{true, 500, 500, 0, 900, 800, 500, "exchange stock"},
                       {true, 900, 700, 0, 800, 800, 700, "your warehouse can hold"},
                       {true, 900, 700, 0, 600, 800, 600, "trading capacity"},
                       {false, 600, 0, 700, 800, 700, 400, "exchange capacity"},
                       {false, 500, 0, 300, 800, 700, 300, "available resources"},
                       {false, 500, 0, 700, 200, 700, 200, "trading capacity"},
                       {false, 500, 0, 700, 300, 300, 300, nullptr}};
    for (const Case& one : cases) {
        auto& card = *show<PremiumExchangeCard>(one.isBuying);
        // The card does not work out prices itself here: the test answers each input with a price
        // of 9, which the 9 gold given below just cover.
        card.on(PremiumExchangeCard::USER_INPUT_UPDATED, this, [&](auto&) { card.set_estimatedPrice(9); });
        TownVo town;
        town.storage = one.storage;
        town.resources = make<ResourcesVo>(one.wood, 0, 0);
        town.availableTradeCapacity = one.capacity;
        card.set_playerGold(one.isBuying ? 9 : 0);
        card.showMeans(town);
        card.showGoods({{"wood", one.stock, 1000}, {"stone", one.stock, 1000}, {"iron", one.stock, 1000}});
        rest();
        const std::string field = one.isBuying ? "buy-wood" : "sell-wood";
        tap("#" + field);
        type(std::to_string(one.typed));
        EXPECT_EQ(named<NumberField>(field).get_number(), one.left);
        if (one.why)
            see(one.why);
        else
            EXPECT_FALSE(shows("Amount adjusted"));
        EXPECT_TRUE(isEnabled("findBestRates"));
        // One gold less than the price. A buyer is offered more gold, while a seller does not need
        // any.
        card.set_playerGold(8);
        EXPECT_EQ(shows("Buy gold"), one.isBuying);
        town.availableTradeCapacity = 0;
        // The card is shown the town again after the change. With no capacity at all it has to
        // explain that and lock the field, rather than ask for an amount.
        card.showMeans(town);
        see("There is not enough available trade capacity");
        EXPECT_FALSE(shows("Enter the desired amount"));
        EXPECT_FALSE(isEnabled(field));
    }
}

TEST_F(MarketStory, TheExchangeOfAnotherOceanIsNeverTakenForThisOne) {
    enter("grown");
    play("town 0");
    inWorld([&](World& world) {
        // The odd stock of 1234 marks the exchange of the other town's ocean, so its numbers
        // cannot be confused with the 5000 of the first.
        practice::exchangeOf(world, *world.find("towns", get<TownModel>().get_townList().at(3)->id))["wood"] = 1234;
    });
    open("MarketTabScreen");
    see("Ocean 54 exchange");
    // While the answer is delayed, the heading already names the new ocean, but no goods of the
    // old one may stand beneath it.
    play("fault delay 3000 ApiPremiumExchange.read\n town 3");
    see("Ocean 55 exchange");
    EXPECT_FALSE(shows("Buy resources"));
    play("town 0");
    // The player is back in the first town when the delayed answer comes in, and it must not be
    // shown as the exchange of ocean 54.
    pass(5);
    see("5000 / 10000");
    EXPECT_FALSE(shows("1234 / 10000"));
    play("town 3");
    see("1234 / 10000");
}

TEST_F(MarketStory, GoldBuysNothingWithoutRoomUnaskedAndAnOfferOfTheExchangeIsOrderedThere) {
    enter("empire");
    play("town 0");
    inWorld([&](World& world) {
        Record& own = *world.find("towns", town().id);
        // Fills the warehouse far beyond need, so every purchase of wood below must first ask
        // about waste.
        practice::receive(world, own, {9000000, 0, 0});
        practice::tellTown(world, own);
    });
    open("MarketTabScreen");
    see("Ocean 54 exchange");
    tapName("MarketOffersByOthers");
    tapName("filters");
    choose(0, "wood");
    choose(1, "gold");
    tap("Apply");
    rest();
    const int before = gold();
    tap("17");
    see("The amount cannot be changed for gold offers.");
    // "No" has to lead back to the offer without ordering, so that "trade" can be tapped again;
    // "Yes" goes on to the question about the gold.
    for (const char* answer : {"No", "Yes"}) {
        tapName("trade");
        see("Waste resources?");
        tap(answer);
    }
    see("Are you sure you want to spend 17 gold to accept this offer?");
    tap("OK");
    rest();
    EXPECT_EQ(gold(), before - 17);

    // This row belongs to the exchange and not to another player, so after the same question about
    // waste it continues with the exchange's own order confirmation.
    tap("18");
    see("Waste resources?");
    tap("Yes");
    see("Order confirmation");
    rest();
    EXPECT_FALSE(find<LoadingCircle>());
    tap("Confirm order");
    see("You are about to buy 500 wood.");
    tap("OK");
    rest();
    EXPECT_EQ(gold(), before - 17 - 18);
    see("19");  // the price has risen

    // The two halves of the filter are removed one by one, and the notice that none is in use may
    // come only after the second.
    tapName("filter-get");
    EXPECT_FALSE(find<LoadingCircle>());
    rest();
    tapName("filter-pay");
    see("No filter in use.");

    tapName("MarketPremiumExchange");
    tapName("flip");
    tapName("sell-wood");
    type("500");
    tapName("findBestRates");
    see("Order confirmation");  // a sale needs no room
}

TEST_F(MarketStory, TheShopLeadsBackToTheExchange) {
    // Without any gold the card offers the way to the shop, which this story needs.
    enter("empire", R"({"gold": 0})");
    play("town 0");
    openTab("MarketPremiumExchange");
    tapName("buy-wood");
    type("500");
    tapName("buyGold");
    rest();
    EXPECT_FALSE(find<PremiumExchangeCard>());
    back();
    // The card was gone while the shop was open, so the typed 500 must have been kept elsewhere;
    // the estimate of 18 shows that it came back.
    EXPECT_TRUE(find<PremiumExchangeCard>());
    see("Estimated buying price is 18");

    tapName("flip");
    tapName("sell-stone");
    type("400");
    // A change of tabs must keep the direction and the amount as well, unlike a change of town.
    tapName("MarketOffersByOthers");
    tapName("MarketPremiumExchange");
    see("Estimated selling price");
    EXPECT_EQ(named<NumberField>("sell-stone").get_number(), 400);
}

TEST_F(MarketStory, TheMerchantSellsRaisesHisPriceAndComesForGold) {
    enter(
        R"({"gold": 100, "records": {"merchants": [{"town": 0, "goods": {"resources": [{"name": "wood", "amount": 500, "cost": {"iron": 1.5}}], "units": []}}]},
              "towns": [{"buildings": {"docks": 1, "storage": 15}, "resources": {"iron": 700}}, {}]})");
    play("town 0");
    open("PhoenicianTraderScreen");
    tapName("offer");
    tapName("get");
    // 500 wood at 1.5 iron cost 750, more than the 700 in stock. The 400 typed below cost 600,
    // which leaves the 100 expected after the trade.
    see("750");
    see("Insufficient resources for this trade!");
    EXPECT_FALSE(isEnabled("action"));
    tap(find<NumberField>());
    type("400");
    see("600");
    const auto confirm = [&] { tap(find<AmountFooter>()->get_confirmButtonGuidanceRectangle().center()), rest(); };
    confirm();
    tapName("get"), rest();
    const double panel = find<AmountFooter>()->childAt(0)->boundsIn(nullptr).y;
    EXPECT_LE(find<Procession>()->boundsIn(nullptr).bottom(), panel) << "the merchant's ship stands above the panel";
    confirm();
    // A hasty double tap must trade once. The price then rises by a tenth, from 1.5 to 1.65.
    play("twice \"Trade\"\n rest");
    EXPECT_NEAR(stock("iron"), 100, 20);
    see("1:1.65");
    EXPECT_FALSE(shows("Insufficient resources for this trade!"));
    back();

    // The button lies further down the page and must be scrolled into view before it can be
    // tapped.
    find<ContentScrollContainer>()->scrollToChild(named<Control>("dismiss"));
    rest();
    tap("Dismiss merchant");
    see("The Phoenician merchant is currently on his way to");
    EXPECT_FALSE(get<PhoenicianTraderModel>().isInTown(town().id));
    tap("Summon the merchant");
    see("Summon the Phoenician merchant to the current city for 30 gold?");
    tap("OK");
    see("Greetings");
    EXPECT_EQ(gold(), 70);

    tapName("offer");
    see("Offer from Zozivuvi");
    // The place of the button is noted while the offer is open, because the tap below goes to that
    // spot after the merchant has left.
    const Point trade = script().player.placeOfName("action");
    // Stops a minute short of the merchant's eight hours, and the wait that follows catches the
    // moment of his departure.
    pass(8 * 3600 - 60);
    ASSERT_TRUE(script().player.await([this] { return shows("The Phoenician merchant has left."); }, 120));
    pass(0.6);  // until the card has turned
    // The player taps where the trade button used to be. On the turned card this must not bring up
    // the question about summoning him for 30 gold.
    script().player.touch({trade}, 0.05);
    see("The Phoenician merchant is currently on his way to");
    EXPECT_FALSE(shows("for 30 gold?"));
    pass(2 * 3600);
    see("Greetings");
    back();
    // Moves the merchant while his page is closed, so the notice that he has left would be out of
    // place on the next visit.
    inWorld([](World& world) { practice::moveMerchant(world, *world.find("players", 1001), 0); });
    open("PhoenicianTraderScreen");
    EXPECT_FALSE(shows("has left")) << "the merchant was not trading with the player";
    play("town 1\n rest");
    see("The merchant can't be summoned to this city because it doesn't have a harbor.");
}

TEST_F(MarketStory, AnOfferIsSoldOutEvenIfTheAnswerWasLost) {
    enter(
        R"({"records": {"merchants": [{"town": 0, "goods": {"resources": [{"name": "wood", "amount": 500, "cost": {"iron": 1}}], "units": []}}]},
              "towns": [{"buildings": {"docks": 1, "storage": 15}, "resources": {"iron": 700}}]})");
    open("PhoenicianTraderScreen");
    tapName("offer");
    tapName("get");
    back();
    // The server completes the trade and only the answer is cut. The player cancels instead of
    // asking again, yet the offer must show that everything is bought.
    play("fault cut ApiPhoenicianSalesman.tradeResources");
    tapName("action");
    tap("Cancel");
    see("All goods in this offer have already been bought.");
    EXPECT_FALSE(isEnabled("action"));
}

TEST_F(MarketStory, TheMerchantIsNotPaidForGoodsThatWouldBeLostNorDuringAConquest) {
    enter(
        R"({"records": {"merchants": [{"town": 0, "goods": {"resources": [{"name": "wood", "amount": 500, "cost": {"iron": 1}}], "units": []}}]},
              "towns": [{"buildings": {"docks": 1, "storage": 10}, "resources": {"wood": 90000, "iron": 700}}]})");
    const int silver = stock("iron");
    open("PhoenicianTraderScreen");
    tapName("offer");
    const auto buyAll = [&] {
        tapName("get");
        back();  // closes the choice of the amount
        tapName("action");
    };
    buyAll();
    see("Waste resources?");
    // Closes the question without agreeing, so the first attempt costs nothing.
    back();
    // Set directly in the game's own model, not on the server, so the refusal comes from what the
    // game knows about the town.
    town().isBeingConquered = true;
    buyAll();
    see("Your city is currently being conquered:");
    // A single payment would take up to 500 iron. The tolerance of 5 covers just a little growth,
    // so neither attempt can have been paid for.
    EXPECT_NEAR(stock("iron"), silver, 5);
}

}  // namespace
}  // namespace korvadia
