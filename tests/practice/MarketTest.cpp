/*
 * Trades with settlers, with another player, with the gold exchange and with the travelling
 * merchant, and follows goods, gold and trade capacity through each deal. The tests act by
 * requests but prepare and inspect the world directly through inWorld. Market sets up a town with
 * plenty of goods, and the fixtures for the exchange and the merchant build on it. Many expected
 * sums depend on earlier steps of the same test, because goods on the way and goods in open offers
 * both occupy capacity. Time moves on by pass(), often followed by a request for the news.
 */
#include "practice/Practice.h"
#include "practice/Town.h"
#include "practice/features/market/Trades.h"

namespace korvadia::practice {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// The levels and stocks set here are the basis of the numbers below: a marketplace of level 10
// gives a free capacity of 4000, and the 5000 of each resource cover what the tests spend.
class Market : public Practice {
protected:
    Market() {
        enter();
        home = player.town();
        inWorld([&](World& world) {
            Record& town = *world.find("towns", home);
            for (const auto& [building, level] : {std::pair("market", 10), {"storage", 30}})
                setLevel(town, building, level);
            town["resources"] = {{"wood", 5000}, {"stone", 5000}, {"iron", 5000}};
            me = whole(town, "player_id");
            // The settlers' town is taken from the first offer in the world, so the world must
            // begin with at least one.
            settlers = whole(world.table("offers").begin()->second, "town_id");
            partner = whole(*world.find("towns", settlers), "player_id");
        });
    }
    // Checked in the destructor, so it also holds for the derived fixtures, whose own parts are
    // destroyed first. The servers belong to the base class and are still alive here.
    ~Market() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }
    // Gives a copy, which stays valid after the visit but doesn't follow later changes. A missing
    // row gives an empty record, which is how the tests see that an offer is gone.
    Record row(const char* table, Id id) {
        Record copy;
        inWorld([&](World& world) {
            if (const Record* found = world.find(table, id)) copy = *found;
        });
        return copy;
    }
    // Asks countResources instead of reading the town's "resources" field. Town 0 stands for the
    // player's own town.
    std::int64_t stock(const char* resource, Id town = 0) {
        std::int64_t amount = 0;
        inWorld([&](World& world) {
            amount = whole(countResources(world, *world.find("towns", town ? town : home)), resource);
        });
        return amount;
    }
    std::int64_t freeCapacity() {
        std::int64_t free = 0;
        inWorld([&](World& world) { free = freeTradeCapacity(world, *world.find("towns", home)); });
        return free;
    }
    std::int64_t gold() { return whole(row("players", me), "gold"); }
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }

    // The defaults ask for everything up to the ratio 3; a delivery time of 0 sets no limit.
    // Entries of the filter replace the defaults.
    Record offersOfOthers(const Record& filter = {}) {
        Record params{{"offset", 0},         {"limit", 25},         {"max_ratio", 3}, {"max_delivery_time", 0},
                      {"offer_type", "all"}, {"demand_type", "all"}};
        for (const auto& [key, value] : filter) params[key] = value;
        return given("ApiBuildingMarket.getData", params, {.version = 3});
    }
    std::vector<Id> ids(const Record& page) {
        std::vector<Id> found;
        for (const json::value& offer : page.at("offers_array").as_array())
            found.push_back(whole(offer.as_object(), "id"));
        return found;
    }
    // Adds an offer of a settler.
    Id offer(int amount, const char* type, int demand, const char* demanded, Record more = {}) {
        // insert and emplace leave existing keys alone, so whatever the caller passes in "more"
        // wins over these values.
        more.insert({{"town_id", settlers},
                     {"offer", amount},
                     {"offer_type", type},
                     {"demand", demand},
                     {"demand_type", demanded}});
        more.emplace("max_delivery_time", 2 * day);
        Id id = 0;
        // The row goes straight into the world, past the checks of createOffer. So a test can set
        // up offers which that request would refuse, such as one with gold.
        inWorld([&](World& world) { id = whole(world.add("offers", std::move(more)), "id"); });
        return id;
    }
    // The amount counts what the player pays, in the demanded resource, not what he receives.
    Record accept(Id id, std::int64_t amount) {
        return player.ask("ApiBuildingMarket.acceptOffer", {{"offer_id", id}, {"amount", amount}}, {.version = 2});
    }
    Record create(int amount, const char* type, int demand, const char* demanded, int visibility = 0) {
        return player.ask("ApiBuildingMarket.createOffer",
                          {{"offer", amount},
                           {"offer_type", type},
                           {"demand", demand},
                           {"demand_type", demanded},
                           {"max_delivery_time", 2 * day},
                           {"visibility", visibility}},
                          {.version = 2});
    }
    Record ownOffers() {
        return given("ApiBuildingMarket.getOwnOffers", {{"offset", 0}, {"all_towns", true}, {"limit", 25}},
                     {.version = 2});
    }

    Id me = 0, home = 0, settlers = 0, partner = 0;
};

TEST_F(Market, ListsWhatOthersOfferByRatioAndGoldLast) {
    // The list comes in pages of 25, so the 46 offers fill one page and leave 21 for the second.
    const Record first = offersOfOthers(), second = offersOfOthers({{"offset", 25}});
    EXPECT_EQ(whole(first, "offers_total"), 46);
    EXPECT_EQ(ids(first).size() + ids(second).size(), 46U);
    json::array all = first.at("offers_array").as_array();
    for (const json::value& offer : second.at("offers_array").as_array()) all.push_back(offer);
    // Pairs compare their first part first, and false comes before true. One sorted check thus
    // proves both rules: offers with gold at the end, and rising ratios within each of the two
    // groups.
    std::vector<std::pair<bool, double>> order;
    for (const json::value& offer : all) {
        const Record& terms = offer.as_object();
        const bool isWithGold = text(terms, "offer_type") == "gold" || text(terms, "demand_type") == "gold";
        order.emplace_back(isWithGold, number(terms, "ratio"));
    }
    EXPECT_TRUE(std::ranges::is_sorted(order));
    EXPECT_DOUBLE_EQ(order.front().second, 1.0 / 3);
    EXPECT_EQ(std::ranges::count(order, true, &std::pair<bool, double>::first), 4 + 6);

    // Ten of the 46 offers have gold on one side, which leaves 36.
    inWorld([&](World& world) { setLevel(*world.find("towns", home), "market", 2); });
    EXPECT_EQ(whole(offersOfOthers(), "offers_total"), 36) << "no gold for a small marketplace";
}

TEST_F(Market, FindsOffersOfExactlyTheRatioThatIsAskedFor) {
    // The ratio is demand divided by offer: 300/900 is 0.333, 2300/1000 is 2.3 and 2310/1000 is
    // 2.31. The first must be found when 0.33 is asked for, although it is slightly more, but not
    // at 0.32; the last must not slip in at 2.3.
    const Id third = offer(900, "wood", 300, "iron"), odd = offer(1000, "wood", 2300, "iron"),
             worse = offer(1000, "wood", 2310, "iron"), late = offer(500, "wood", 500, "iron");
    Seconds way = 0;
    inWorld([&](World& world) {
        // The offer's own limit is one second shorter than the way to the player, so it stays
        // hidden even when he sets no limit himself.
        way = tradersTime(world, *world.find("towns", settlers), *world.find("towns", home));
        (*world.find("offers", late))["max_delivery_time"] = way - 1;
    });
    const auto found = [&](double ratio, Seconds time = 0) {
        return ids(offersOfOthers(
            {{"max_ratio", ratio}, {"offer_type", "wood"}, {"demand_type", "iron"}, {"max_delivery_time", time}}));
    };
    EXPECT_THAT(found(0.33), Contains(third));
    EXPECT_THAT(found(0.32), IsEmpty());
    EXPECT_THAT(found(2.3), Contains(odd));
    EXPECT_THAT(found(2.3), Not(Contains(worse)));
    EXPECT_THAT(found(3), Not(Contains(late)));
    // The limit includes its own value: a way of exactly that length is allowed, one second less
    // is not.
    EXPECT_THAT(found(3, way), Contains(third));
    EXPECT_THAT(found(3, way - 1), Not(Contains(third)));
}

TEST_F(Market, ShowsAnOfferToThoseWhomItIsFor) {
    const auto seen = [&] {
        std::vector<int> visibilities;
        for (const Id id : ids(offersOfOthers({{"max_ratio", 0.34}, {"offer_type", "iron"}, {"demand_type", "stone"}})))
            if (const Record offer = row("offers", id); offer.contains("visibility"))
                visibilities.push_back(int(whole(offer, "visibility")));
        return visibilities;
    };
    // 1000/3000 is just within the asked ratio of 0.34. The expectations below show the meaning: 0
    // is for everybody, 1 for the own alliance, 2 also for allies by pact, 3 for all but enemies.
    for (int visibility = 0; visibility < 4; ++visibility)
        offer(3000, "iron", 1000, "stone", {{"visibility", visibility}});
    const auto set = [&](Id player, Id alliance) {
        inWorld([&](World& world) { (*world.find("players", player))["alliance_id"] = alliance; });
    };
    set(partner, 1);
    EXPECT_THAT(seen(), ElementsAre(0, 3));
    set(me, 1);
    EXPECT_THAT(seen(), ElementsAre(0, 1, 2, 3));
    set(me, 2);
    inWorld([&](World& world) {
        // Pacts and enmities that the world already has could change the outcome, so both tables
        // are emptied before the one pact is added.
        world.table("pacts").clear();
        world.table("enmities").clear();
        world.add("pacts", {{"alliance_id", 2}, {"invitee_id", 1}});
    });
    EXPECT_THAT(seen(), ElementsAre(0, 2, 3));
    inWorld([&](World& world) {
        world.table("pacts").clear();
        // The pact was offered by the viewer's alliance, the enmity is declared by the other one.
        // Each counts although only one side is entered as its author.
        world.add("enmities", {{"alliance_id", 1}, {"enemy_id", 2}});
    });
    EXPECT_THAT(seen(), ElementsAre(0));
}

TEST_F(Market, APartThatIsTakenLeavesTheRestAtTheSameRatio) {
    const Id wood = offer(500, "wood", 1000, "stone");
    const std::int64_t had = stock("stone"), settlersStone = stock("stone", settlers);
    // 600 of the 1000 stone buy 300 of the 500 wood, which leaves 200 wood for 400 stone. The
    // player's traders carry the 600 stone, so his capacity falls by that number.
    const Record taken = accept(wood, 600);
    EXPECT_EQ(refusal(taken), "");
    EXPECT_THAT(told(taken), Contains("Trade"));
    EXPECT_EQ(had - stock("stone"), 600);
    EXPECT_EQ(freeCapacity(), 4000 - 600);
    const Record rest = row("offers", wood);
    EXPECT_EQ(std::pair(whole(rest, "offer"), whole(rest, "demand")), std::pair(200L, 400L));

    EXPECT_THAT(refusal(accept(wood, 600)), HasSubstr("taken")) << "so much is no longer there";
    EXPECT_THAT(refusal(accept(wood, 99)), HasSubstr("little"));
    // 202 stone buy 101 wood. The remaining 99 are below the smallest offer of 100, so the offer
    // ends instead of staying open.
    EXPECT_EQ(refusal(accept(wood, 202)), "");
    EXPECT_THAT(row("offers", wood), IsEmpty()) << "99 go back to the settler";

    const std::int64_t hadWood = stock("wood");
    pass(2 * int(day));
    news();
    // The two purchases bring 300 and 101 wood. Two days are enough for both transports to arrive,
    // which also frees the capacity again.
    EXPECT_GE(stock("wood"), hadWood + 401);
    EXPECT_GT(stock("stone", settlers), settlersStone);
    EXPECT_EQ(freeCapacity(), 4000);
}

// With resources a part could be taken; with gold, 19 of 20 is already too little. The price
// leaves the player's purse at once, and the test looks for the 30 gold he earns after two days.
TEST_F(Market, GoldOffersGoWhole) {
    const Id wood = offer(600, "wood", 20, "gold"), money = offer(30, "gold", 900, "iron");
    const std::int64_t had = gold();
    EXPECT_THAT(refusal(accept(wood, 19)), HasSubstr("little"));
    EXPECT_EQ(refusal(accept(wood, 20)), "");
    EXPECT_EQ(gold(), had - 20);
    EXPECT_EQ(refusal(accept(money, 900)), "");
    pass(2 * int(day));
    news();
    EXPECT_EQ(gold(), had - 20 + 30);
    EXPECT_EQ(whole(row("players", partner), "gold"), 20);
}

TEST_F(Market, AnOwnOfferBlocksGoodsAndCapacityUntilItIsTakenOrWithdrawn) {
    // Each row breaks one rule: a ratio of 3.1, fewer than 100 pieces, the same resource on both
    // sides, one more than the capacity of 4000, and an offer for an alliance by a player who has
    // none.
    const std::tuple<Record, const char*> refused[]{{create(1000, "iron", 3100, "wood"), "ratio"},
                                                    {create(99, "iron", 100, "wood"), "on either side"},
                                                    {create(500, "iron", 500, "iron"), "different"},
                                                    {create(4001, "iron", 4001, "wood"), "carry"},
                                                    {create(500, "iron", 500, "wood", 1), "Nobody"}};
    for (const auto& [answer, why] : refused) EXPECT_THAT(refusal(answer), HasSubstr(why));
    const std::int64_t had = stock("iron");
    // 3000/1000 is exactly the highest ratio and still allowed. The goods leave the stock when the
    // offer is made, not when somebody takes it.
    EXPECT_EQ(whole(record(create(1000, "iron", 3000, "wood"), "Town"), "available_trade_capacity"), 3000);
    EXPECT_EQ(had - stock("iron"), 1000);
    const Id mine = ids(ownOffers()).at(0);
    EXPECT_THAT(ids(offersOfOthers({{"offer_type", "iron"}, {"demand_type", "wood"}})), Not(Contains(mine)));
    EXPECT_NE(refusal(accept(mine, 3000)), "") << "the player's own offer";

    Caller other{servers};
    other.enterAs(partner);
    // The partner needs traders and wood of his own, or his purchases would fail for reasons that
    // this test is not about.
    inWorld([&](World& world) {
        Record& town = *world.find("towns", other.town());
        setLevel(town, "market", 10);
        setLevel(town, "storage", 30);
        town["resources"] = {{"wood", 9000}};
    });
    const auto trade = [&](Id id, int amount) {
        return refusal(
            other.ask("ApiBuildingMarket.acceptOffer", {{"offer_id", id}, {"amount", amount}}, {.version = 2}));
    };
    // 1500 of the 3000 wood take half of the iron. 500 are then on the way and 500 still offered,
    // so together they block the same 1000 as before.
    EXPECT_EQ(trade(mine, 1500), "");
    EXPECT_EQ(freeCapacity(), 3000) << "the traders are on their way with the other half";
    EXPECT_EQ(whole(ownOffers().at("offers_array").as_array()[0].as_object(), "offer"), 500);

    EXPECT_THAT(refusal(other.ask("ApiBuildingMarket.deleteOffers", {{"offer_ids", {mine}}})), IsEmpty());
    EXPECT_EQ(whole(ownOffers(), "offers_total"), 1) << "a stranger cannot withdraw the offer";
    // An unknown id in the list doesn't stop the withdrawal of the other. The 500 iron still on
    // offer come back, while the 500 under way go on blocking capacity, hence 3500.
    player.ask("ApiBuildingMarket.deleteOffers", {{"offer_ids", {mine, 99999}}});
    EXPECT_EQ(whole(ownOffers(), "offers_total"), 0);
    EXPECT_EQ(had - stock("iron"), 500);
    EXPECT_EQ(freeCapacity(), 3500);

    create(300, "iron", 300, "wood");
    const Id small = ids(ownOffers()).at(0);
    inWorld([&](World& world) {
        Record& town = *world.find("towns", home);
        // Fills the warehouse to the brim. A rest below 100 normally goes back to its owner, but
        // here it has no place to go.
        town["resources"] = {{"iron", storedIn(world, town)}};
    });
    EXPECT_EQ(trade(small, 250), "");
    EXPECT_EQ(whole(row("offers", small), "offer"), 50) << "the warehouse has no room for so small a rest";
    // 50 is below the usual minimum, yet it is the whole rest and may therefore be taken;
    // otherwise such an offer could never end.
    EXPECT_EQ(trade(small, 50), "");
    EXPECT_THAT(row("offers", small), IsEmpty());
}

TEST_F(Market, GoodsComeBackTogetherAndOnlyIfTheyHaveRoom) {
    create(1000, "iron", 1000, "wood");
    create(1000, "iron", 1000, "stone");
    Id second = 0;
    // The player must own a second town, since the transport goes from one of his towns to
    // another.
    inWorld([&](World& world) { second = world.townsOf(me).back(); });
    player.ask("ApiTownInfo.trade", {{"target_id", second}, {"wood", 0}, {"stone", 0}, {"iron", 700}});
    const std::vector<Id> mine = ids(ownOffers());
    Id transport = 0;
    inWorld([&](World& world) {
        // Ids grow, so the last row of the table is the transport that was just sent.
        transport = world.table("trades").rbegin()->first;
        Record& town = *world.find("towns", home);
        // Leaves room for 1600 iron: enough for one offer of 1000, too little for both together.
        town["resources"] = {{"iron", storedIn(world, town) - 1600}};
    });
    const auto withdraw = [&](json::array offers) {
        return refusal(player.ask("ApiBuildingMarket.deleteOffers", {{"offer_ids", std::move(offers)}}));
    };
    const auto callBack = [&] { return refusal(player.ask("ApiTrade.cancel", {{"id", transport}})); };
    // The room is checked for the sum of the offers. If it is missing, none is withdrawn, not even
    // the one that would fit.
    EXPECT_THAT(withdraw({mine[0], mine[1]}), HasSubstr("no room"));
    EXPECT_EQ(whole(ownOffers(), "offers_total"), 2);
    const std::int64_t had = stock("iron");
    // The same id twice counts once: 1000 iron come back, not 2000. That leaves room for 600, so
    // the 700 of the transport cannot return and it has to stay as it is.
    EXPECT_EQ(withdraw({mine[0], mine[0]}), "");
    EXPECT_EQ(stock("iron"), had + 1000);
    EXPECT_THAT(callBack(), HasSubstr("no room"));
    EXPECT_EQ(whole(row("trades", transport), "iron"), 700);
    inWorld([&](World& world) { (*world.find("towns", home))["resources"] = {{"iron", 0}}; });
    EXPECT_EQ(callBack(), "");
    EXPECT_EQ(stock("iron"), 700);
}

// A deal takes two steps: request() gets an offer with a "mac", and confirm() sends both back. A
// confirmation that is no longer right is answered with a fresh offer, which can be confirmed in
// turn.
class Exchange : public Market {
protected:
    Record request(const char* type, int gold, const char* resource, int amount) {
        return player.ask("ApiPremiumExchange.requestOffer",
                          {{"type", type}, {"gold", gold}, {resource, amount}, {"offer_source", "main"}});
    }
    // Repeats the offer unchanged but gives gold and amount as strings. It works on a copy of the
    // answer, so a test can send the same confirmation twice.
    Record confirm(Record offered) {
        Record& offer = part(offered, "offer");
        return player.ask("ApiPremiumExchange.confirmOffer",
                          {{"type", text(offer, "type")},
                           {"gold", std::to_string(whole(offer, "gold"))},
                           {"mac", text(offered, "mac")},
                           {"offer_source", "main"},
                           {text(offer, "resource_type"), std::to_string(whole(offer, "resource_amount"))}});
    }
    static std::int64_t price(Record offered) { return whole(part(offered, "offer"), "gold"); }
    // Sets the stock of the exchange, not that of the town.
    void set(const char* resource, int amount) {
        inWorld([&](World& world) { exchangeOf(world, *world.find("towns", home))[resource] = amount; });
    }
};

TEST_F(Exchange, SellsAtThePriceThatTheClientEstimates) {
    const Record offered = result(request("buy", 18, "wood", 500));
    // The less the exchange has, the dearer it sells: 500 wood cost 18 gold at first, 20 at a
    // stock of 4000 and 21 at 3500.
    EXPECT_EQ(text(offered, "result"), "success");
    set("wood", 4000);  // another player has bought meanwhile
    const Record changed = result(confirm(offered));
    EXPECT_EQ(text(changed, "result"), "rates_changed");
    EXPECT_EQ(price(changed), 20);

    const std::int64_t had = gold(), wood = stock("wood");
    const Record done = result(confirm(changed));
    // An answer without "offer" means that the deal is done; with one, nothing has been traded
    // yet.
    EXPECT_FALSE(done.contains("offer"));
    EXPECT_EQ(done.at("exchange").at("wood").at("stock").as_int64(), 3500);
    EXPECT_EQ(price(result(confirm(changed))), 21) << "the same confirmation again buys nothing";
    EXPECT_EQ(gold(), had - 20);
    EXPECT_EQ(freeCapacity(), 3500);
    // The purchase arrives after exactly 900 seconds. One second before that, the stock must still
    // lack the 500 wood.
    pass(899);
    news();
    EXPECT_LT(stock("wood"), wood + 500);
    pass(1);
    EXPECT_THAT(told(news()), Contains("-Trade"));
    EXPECT_GE(stock("wood"), wood + 500);

    const Record sold = result(request("sell", 17, "wood", 500));
    EXPECT_EQ(text(sold, "result"), "success");
    confirm(sold);
    EXPECT_EQ(gold(), had - 20 + 17);
    // The capacity is 3500 again and not 3000: the bought wood has arrived, and only the sold 500
    // are on the way. The gold for them is paid at once.
    EXPECT_EQ(freeCapacity(), 3500);
}

TEST_F(Exchange, ALateConfirmationIsAnsweredWithAnOffer) {
    const Record offered = result(request("sell", 14, "stone", 500));
    pass(300);
    // After 300 seconds the confirmation no longer counts, even though the price is still 14. The
    // new offer says "success" and not "rates_changed", and confirming it closes the deal.
    const Record again = result(confirm(offered));
    EXPECT_EQ(price(again), 14);
    EXPECT_EQ(text(again, "result"), "success");
    EXPECT_FALSE(result(confirm(again)).contains("offer"));
}

TEST_F(Exchange, FillsUpAgainDayByDayLikeTheMarket) {
    const auto offers = [&] {
        std::size_t count = 0;
        inWorld([&](World& world) { count = world.table("offers").size(); });
        return count;
    };
    const std::size_t usual = offers();
    set("iron", 0);
    set("stone", 10000);
    inWorld([&](World& world) {
        Table& all = world.table("offers");
        // The town of the first offer becomes the player's and must be looked up before the table
        // is emptied. From then on no offers may be made in its name, which the last line of the
        // test checks.
        world.handOver(*world.find("towns", whole(all.begin()->second, "town_id")), me);  // no settler's any more
        all.clear();
    });
    pass(86400);
    const Record offered = result(request("buy", 1, "iron", 4000));
    // In one day the stocks move by 1000 towards the middle: iron from 0 to 1000, stone from 10000
    // to 9000. Of the 4000 wanted, the exchange can therefore offer just 1000.
    EXPECT_EQ(whole(offered.at("offer").as_object(), "resource_amount"), 1000);
    EXPECT_EQ(offered.at("exchange").at("stone").at("stock"), 9000);
    EXPECT_THAT(offers(), testing::AllOf(testing::Gt(0u), testing::Lt(usual)));
    pass(30 * 86400);
    // Thirty more days would bring far more than 4000, so this shows that the filling stops at
    // 5000. The settlers' offers likewise return to their usual number and not beyond it.
    EXPECT_EQ(given("ApiPremiumExchange.read").at("iron").at("stock"), 5000);
    EXPECT_EQ(offers(), usual);
    EXPECT_EQ(whole(ownOffers(), "offers_total"), 0);
}

TEST_F(Exchange, GivesAsMuchAsItHasAndRefusesImpossibleTrades) {
    set("iron", 300);
    // A stock that is too small lowers the amount instead of refusing the request. It is refused
    // when there is nothing to buy, or when a stock of 10000 leaves no room for a sale.
    Record offered = result(request("buy", 99, "iron", 500));
    EXPECT_EQ(whole(part(offered, "offer"), "resource_amount"), 300);
    set("iron", 0);
    set("stone", 10000);
    EXPECT_THAT(refusal(request("buy", 1, "iron", 500)), HasSubstr("at the moment"));
    EXPECT_THAT(refusal(request("sell", 1, "stone", 500)), HasSubstr("at the moment"));
    EXPECT_THAT(refusal(request("sell", 0, "wood", 1)), HasSubstr("so little"));
    // One more than the 4000 that the traders can carry. The purse of 17 gold below is likewise
    // just one short of the price of 18.
    EXPECT_THAT(refusal(request("buy", 1, "wood", 4001)), HasSubstr("carry"));
    EXPECT_THAT(refusal(request("buy", 1, "wood", -5)), HasSubstr("not chosen"));
    inWorld([&](World& world) { (*world.find("players", me))["gold"] = 17; });
    EXPECT_THAT(refusal(request("buy", 18, "wood", 500)), HasSubstr("enough gold"));
    inWorld([&](World& world) { setLevel(*world.find("towns", home), "market", 4); });
    EXPECT_THAT(refusal(request("sell", 14, "wood", 500)), HasSubstr("too small"));
}

// The merchant is placed in the player's town before each test. The high farm leaves population
// for hired units, so that a test can take it away again on purpose.
class Merchant : public Market {
protected:
    Merchant() {
        inWorld([&](World& world) {
            moveMerchant(world, *world.find("players", me), home);
            setLevel(*world.find("towns", home), "farm", 30);
        });
        news();
    }
    // Unwraps the "_data" of the answer. An empty record means that the merchant had nothing to
    // do, which is different from a refusal.
    Record call(const std::string& method) {
        const Record told = given("ApiPhoenicianSalesman." + method, {}, {.version = 2});
        return told.empty() ? Record() : told.at("_data").as_object();
    }
    Record buy(const char* resource, int amount) {
        return player.ask("ApiPhoenicianSalesman.tradeResources",
                          {{"resource_name", resource}, {"resource_amount", amount}});
    }
    Record hire(const char* unit, int amount) {
        return player.ask("ApiPhoenicianSalesman.tradeUnits", {{"unit_name", unit}, {"unit_amount", amount}});
    }
};

TEST_F(Merchant, SellsTheStockAndTheRestForMore) {
    // Looks at the first resource of the list, whatever it is. Once the wood is sold out, its
    // entry is gone and stone moves up.
    const auto wood = [&] {
        const json::value data = call("getData");
        return data.at_pointer("/goods/resources/0").as_object();
    };
    const std::int64_t silver = stock("iron"), had = stock("wood");
    EXPECT_EQ(refusal(buy("wood", 400)), "");
    // 400 wood cost 600 iron, so 1.5 each. The remaining 100 then cost 1.65, a tenth more, and an
    // order beyond that rest is refused whole.
    EXPECT_EQ(silver - stock("iron"), 600);
    EXPECT_EQ(stock("wood") - had, 400);
    EXPECT_EQ(wood(), json::parse(R"({"name": "wood", "amount": 100, "cost": {"iron": 1.65}})"));
    EXPECT_THAT(refusal(buy("wood", 400)), HasSubstr("that many")) << "the same order again";
    EXPECT_EQ(refusal(buy("wood", 100)), "");
    EXPECT_EQ(text(wood(), "name"), "stone");

    EXPECT_THAT(refusal(hire("hoplite", 0)), HasSubstr("that many"));
    const Record hired = hire("hoplite", 5);
    EXPECT_EQ(whole(record(hired, "Units"), "hoplite"), 5);
    EXPECT_THAT(told(hired), Contains("Town"));
    // The units already hired stay, but a farm of level 1 has no population for five more.
    inWorld([&](World& world) { setLevel(*world.find("towns", home), "farm", 1); });
    EXPECT_THAT(refusal(hire("hoplite", 5)), HasSubstr("population"));
}

TEST_F(Merchant, SailsFromHarbourToHarbour) {
    Id second = 0;
    inWorld([&](World& world) {
        second = world.townsOf(me).back();
        // The merchant calls at towns with docks, so the second town needs them to be his next
        // goal.
        setLevel(*world.find("towns", second), "docks", 1);
    });
    // He stays for exactly eight hours: state 1 until the last second, then he is at sea, has no
    // current town and sells nothing. Two hours later he reaches the other town.
    pass(8 * 3600 - 1);
    EXPECT_EQ(whole(call("getData"), "state"), 1);
    pass(1);
    const Record gone = news();
    EXPECT_TRUE(record(gone, "PhoenicianSalesman").at("current_town_id").is_null());
    EXPECT_THAT(refusal(buy("wood", 1)), HasSubstr("no longer here"));
    EXPECT_EQ(text(call("getData"), "next_town_name"), "Nemea");
    pass(2 * 3600);
    EXPECT_EQ(whole(record(news(), "PhoenicianSalesman"), "current_town_id"), second);

    const std::int64_t had = gold();
    // For 30 gold he comes at once, without the journey. A second call while he is here gives
    // nothing and must not cost gold again.
    EXPECT_EQ(whole(call("callForGoldAndReturnData"), "current_town_id"), home);
    EXPECT_THAT(call("callForGoldAndReturnData"), IsEmpty()) << "the merchant is here already";
    EXPECT_EQ(gold(), had - 30);
    EXPECT_EQ(whole(call("moveOnAndReturnData"), "state"), 2);
    // He has already left, so sending him on again has no effect.
    EXPECT_THAT(call("moveOnAndReturnData"), IsEmpty());

    inWorld([&](World& world) {
        // Without docks in either town he has nowhere to go and rests in state 0. Calling him then
        // does nothing and the gold stays untouched.
        for (const Id town : {home, second}) setLevel(*world.find("towns", town), "docks", 0);
    });
    news();
    const Record idle = call("getData");
    EXPECT_EQ(whole(idle, "state"), 0);
    EXPECT_THAT(text(idle, "description"), HasSubstr("harbor"));
    EXPECT_THAT(call("callForGoldAndReturnData"), IsEmpty());
    EXPECT_EQ(gold(), had - 30);
}

}  // namespace
}  // namespace korvadia::practice
