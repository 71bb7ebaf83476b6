/*
 * Checks what the client keeps about gold, prices and advisors when records come from a scripted
 * server. Each test enters a world with its own JSON, sends changes or answers, and compares both
 * the values of the models and the signals they gave. The order of the steps matters, because a
 * change is told relative to the record before it.
 */
#include "messages/LogErrorSignals.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/InstantBuyModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/premium/PremiumRequestSignals.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

class Gold : public ToldWorld {
protected:
    std::vector<std::string> heard;
};

TEST_F(Gold, TheLedgerTellsWhichAmountsHaveChanged) {
    auto& ledger = get<PlayerLedgerModel>();
    // Each update becomes one string of letters, g for gold, c for coins and u for unblocked gold.
    // An update that changed nothing is heard as an empty string.
    ledger.get_updateSignal().add(&ear, [&](const PlayerLedgerUpdateData& change) {
        heard.push_back(std::string(change.get_hasGoldUpdated() ? "g" : "") +
                        (change.get_hasCoinsUpdated() ? "c" : "") + (change.get_hasGoldUnblockedUpdated() ? "u" : ""));
    });
    // Before a world is entered, neither a record nor a set amount may touch the ledger, and
    // nothing is told.
    change("PlayerLedger", R"({"id":1,"gold":9})");
    ledger.set_gold(9);
    EXPECT_EQ(ledger.get_gold(), 0);

    enter(R"({"player_ledger":{"id":1,"gold":50,"unblocked_gold":20,"coins_of_war":3,"coins_of_wisdom":4}})");
    change("PlayerLedger", R"({"id":1,"gold":50,"unblocked_gold":20})");
    change("PlayerLedger", R"({"id":2,"gold":45,"unblocked_gold":15})");
    change("PlayerLedger", R"({"id":1,"coins_of_wisdom":5})");
    // A record without an id is dropped: the gold stays at 45, so the next line makes it 145 and
    // not 101.
    change("PlayerLedger", R"({"gold":1})");
    ledger.set_gold(ledger.get_gold() + 100);
    // In order: entering, the equal record, the one with 45 gold, the coins, and set_gold. A field
    // that a record leaves out keeps its value, so the coins end as 3 and 5.
    EXPECT_THAT(heard, ElementsAre("gc", "", "gu", "c", "g"));
    EXPECT_EQ(ledger.get_gold(), 145);
    EXPECT_EQ(ledger.get_goldUnblocked(), 15);
    EXPECT_EQ(ledger.get_coins(), (CoinAmountData{3, 5}));
}

TEST_F(Gold, APriceIsThatOfTheShortestStepWhichHoldsTheTime) {
    enter(R"({"data_instant_buy":{"prices":{"building":{"900":20,"60":5,"300":10}}}})");
    const auto& prices = get<InstantBuyModel>();
    // The steps are listed out of order in the record. 60 seconds still fit the first step and 61
    // need the next; a negative time costs the first step, and a time past the last step costs
    // that one.
    for (const auto& [seconds, gold] : {std::pair{-5, 5}, {60, 5}, {61, 10}, {300, 10}, {301, 20}, {99999, 20}})
        EXPECT_EQ(prices.getGoldCost(seconds, InstantBuyModel::BUILDING_CONSTRUCTION), gold) << seconds;
    EXPECT_TRUE(prices.hasPrices(InstantBuyModel::BUILDING_CONSTRUCTION));

    get<LogMessageSignal>().add(&ear, &Ear::hear);
    EXPECT_FALSE(prices.hasPrices(InstantBuyModel::HERO_HEALING));
    EXPECT_EQ(prices.getGoldCost(60, InstantBuyModel::HERO_HEALING), 0);
    // Asking whether there are prices is silent; asking for a missing one costs 0 and is logged.
    EXPECT_EQ(ear.times, 1);
}

TEST_F(Gold, TheAdvisorWhoGotMoreTimeIsNamedAndTheCuratorFirst) {
    enter(R"({"premium":{"priest":1700000001,"trader":1700000000}})");
    auto& advisors = get<PremiumFeaturesModel>();
    advisors.get_updateSignal().add(&ear, [&](const std::string& type) { heard.push_back(type); });
    // One millisecond before the priest's end he still serves. The trader's end is the very second
    // the world began, so he does not.
    loop.advance(999);
    EXPECT_TRUE(advisors.isAdvisorCurrentlyActive("priest"));
    EXPECT_FALSE(advisors.isAdvisorCurrentlyActive("trader"));

    change("PremiumFeatures", R"({"captain":1700000500,"trader":1700000000})");
    // An advisor whom the new record leaves out loses his time.
    EXPECT_EQ(advisors.getEndTimeFor("priest"), 0);
    change("PremiumFeatures", R"({"captain":1700000400})");
    change("PremiumFeatures", R"({"captain":1700000600,"curator":5,"trader":5})");
    advisors.extendAdvisorUnsynchronized("captain", 14);
    advisors.extendAdvisorUnsynchronized("priest", 1);
    // The captain gains time, then loses 100 seconds, which names nobody. Next he gains 200, but
    // the curator's gain from 0 to 5 is named instead, even though that time is long past. The
    // last two come from the extensions.
    EXPECT_THAT(heard, ElementsAre("captain", "none", "curator", "captain", "priest"));
    EXPECT_EQ(advisors.getEndTimeFor("captain"), NOW + 600 + 14 * 86400);
    // The priest had no time left, so his day counts from now, while the captain's 14 days are
    // added to his end.
    EXPECT_EQ(advisors.getEndTimeFor("priest"), NOW + 86400);
}

// The server still reports the quest as running. A second order for the trial would cost gold.
TEST_F(Gold, ATrialIsOrderedOnceUnlessItIsRefused) {
    enter("{}");
    // Forgets the calls made while entering, so that the count below covers the trials alone.
    takeCalls();
    auto& advisors = get<PremiumFeaturesModel>();
    advisors.startTrial("priest");
    refuse("No");
    EXPECT_FALSE(advisors.isTrialStarted("priest"));
    advisors.startTrial("priest");
    answer("null");
    // The trial has been accepted, so this third attempt sends nothing and two calls remain.
    advisors.startTrial("priest");
    EXPECT_THAT(takeCalls(), testing::SizeIs(2));
    EXPECT_TRUE(advisors.isTrialStarted("priest"));
}

TEST_F(Gold, AnAdvisorListsTheBonusesOfThisClientInTheirOrder) {
    enter(R"({"feature_flags":{},"data_premium_features":{
        "curator":{"bonus":{"a":{"type":"curator_overview","amt":"+9","desc_popup_short":"Views"},
                            "b":{"type":"curator_queue","amt":"+5","desc_popup_short":"Queue"}}},
        "captain":{"bonus":[{"type":"captain_farm_town","amt":"3"},{"type":"captain_attack_planer","amt":"2"},
                            {"type":"captain_trade_speed","amt":"1"},{"type":"new","amt":"0"}]}}})");
    for (const char* type : {"curator", "captain", "priest"})
        for (const auto& feature : DataAdvisor::getByType(type)->features)
            heard.push_back(feature.get_bannerDescription());
    // The queue comes before the overview, which shows +2 whatever the server's amount is. The
    // attack planer is left out, the unknown type comes first, and the priest, who has no record,
    // adds nothing. A missing text leaves just the space after the amount.
    EXPECT_THAT(heard, ElementsAre("+5 Queue", "+2 Views", "0 ", "1 ", "3 "));
}

}  // namespace

}  // namespace korvadia
