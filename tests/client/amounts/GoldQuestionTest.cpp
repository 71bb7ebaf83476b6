/*
 * Checks the question that stands before gold is spent, with a purchase of 5 gold that finishes a
 * building order at once. The order helper shows a button that dispatches the question; confirming
 * it runs the purchase and cancelling it raises a counter. When the player also chooses not to be
 * asked again, that choice goes to the server first and the purchase waits for its outcome. The
 * tests disturb that call with faults and then compare the gold, the calls sent and the running
 * order.
 */
#include "messages/LogoutSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/dialogs/PremiumDialogData.h"

namespace korvadia {
namespace {

using testing::ElementsAre;

class GoldQuestion : public GameTest {
protected:
    static constexpr const char* QUESTION = "Finish it now?";
    static constexpr const char* NEVER_AGAIN = "Do not show this window anymore";

    // Builds the next level of the timber camp, which takes long enough to cost 5 gold.
    void order(std::string key = GoldSpending::INSTANT_BUY_BUILDINGS) {
        // A building order that still runs is kept, so a test can call this again just to ask with
        // another key.
        if (!running()) get<BuildingOrderModel>().build("lumber", true);
        pass(1);
        auto* const screen = show<LayoutGroup>(column({.along = Align::center, .across = Align::center}));
        screen->add<KorvaButton>("Hurry", KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON)
            ->on(TRIGGERED, this, [this, key] {
                // The running order is looked up when the purchase happens, not when the question
                // is made, so an order must still be running then.
                const Callable<> buy(this,
                                     [this] { get<BuildingOrderModel>().instantBuyBuildingOrder(running()->id, 5); });
                const auto question = make<PremiumDialogData>(key, "Gold", QUESTION, buy);
                question->goldAmount = 5;
                question->cancelCallback = {this, [this] { ++cancelled; }};
                get<ShowDialogSignal>().dispatch(question);
            });
        // Drops the calls made so far, so that the next takeCalls lists what the test itself has
        // caused.
        takeCalls();
    }
    // Null when nothing is being built.
    Ref<BuildingOrder> running() {
        return get<BuildingOrderModel>().getActiveOrderForTown(get<TownModel>().get_activeTownId());
    }
    int gold() {
        // Gives a purchase that is under way a second to reach the ledger.
        pass(1);
        return get<PlayerLedgerModel>().get_gold();
    }
    // Leaves the game at the Retry prompt, with the choice sent but not answered and nothing
    // bought.
    void confirmForGoodButLoseTheHint() {
        servers().add({.kind = practice::Fault::Cut, .call = "ApiPlayerHint.setHidden"});
        tap("Hurry");
        tap(NEVER_AGAIN);
        tap("OK");
        see("Retry");
    }

    int cancelled = 0;
};

TEST_F(GoldQuestion, IsAskedUntilThePlayerSaysNotToBe) {
    enter("two-towns", R"({"towns": [{"resources": {"wood": 3000, "stone": 3000, "iron": 3000}}]})");
    order();
    tap("Hurry");
    tap(NEVER_AGAIN);
    // A choice made in a question that is then cancelled is dropped: no call goes out, and the
    // next tap on Hurry asks again.
    tap("Cancel");
    EXPECT_EQ(gold(), 500);
    EXPECT_EQ(cancelled, 1);
    EXPECT_THAT(takeCalls(), ElementsAre());

    confirmForGoodButLoseTheHint();
    // The purchase has not been sent yet, because the choice before it has no answer.
    EXPECT_EQ(gold(), 500);
    EXPECT_FALSE(script().player.isKeptWaiting());
    EXPECT_THAT(takeCalls(), ElementsAre("ApiPlayerHint.setHidden")) << "only the player sends a call again";
    tap("Retry");
    EXPECT_EQ(gold(), 495);
    auto calls = takeCalls();
    // This update is no part of the order under test: first the choice, then the purchase.
    std::erase(calls, "ApiBuildingBuildData.forceUpdate");
    EXPECT_THAT(calls, ElementsAre("ApiPlayerHint.setHidden", "ApiNotifications.mobileDummyFetch",
                                   "ApiBuildingOrder.buyInstant"));

    // The question is hidden from here on, so one tap on Hurry spends 5 gold, and it stays hidden
    // after a restart.
    order();
    tap("Hurry");
    EXPECT_EQ(gold(), 490);
    game().restart();
    enter();
    order();
    tap("Hurry");
    EXPECT_EQ(gold(), 485);
}

TEST_F(GoldQuestion, AChoiceThatIsRefusedOrTakenBackStillSpendsOnce) {
    enter("two-towns", R"({"towns": [{"resources": {"wood": 3000, "stone": 3000, "iron": 3000}}]})");
    order();
    // Choosing twice takes the choice back. The call is still sent, the purchase happens once, and
    // the question appears again for the next order.
    for (const char* text : {"Hurry", NEVER_AGAIN, NEVER_AGAIN, "OK"}) tap(text);
    EXPECT_EQ(gold(), 495);
    EXPECT_THAT(takeCalls(), testing::Contains("ApiPlayerHint.setHidden"));

    order();
    // Unlike a cut connection, a refusal does not hold up the purchase: 495 becomes 490 without a
    // Retry.
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiPlayerHint.setHidden"});
    for (const char* text : {"Hurry", NEVER_AGAIN, "OK"}) tap(text);
    EXPECT_EQ(gold(), 490);
    EXPECT_FALSE(script().player.isKeptWaiting());
}

TEST_F(GoldQuestion, TooLittleGoldLeadsToTheShop) {
    // 4 gold do not cover the price of 5, and with the question already hidden the offer of the
    // shop must still appear.
    enter("two-towns", R"({"gold": 4, "hints": {"instant_buy_buildings": true}})");
    order();
    tap("Hurry");
    see("Replenish gold supply");
    // Cancelling the offer runs the cancel callback of the question.
    tap("Cancel");
    EXPECT_EQ(cancelled, 1);
    tap("Hurry");
    std::string goal;
    get<NavigationSignal>().add(this, [&](Ref<INavigationObject> request) { goal = request->get_viewstateId(); });
    tap("Buy gold now!");
    EXPECT_EQ(goal, ViewStates::BUY_GOLD_VIEW);
    // Going to the shop buys nothing, so the order is still being built.
    EXPECT_TRUE(running());
}

TEST_F(GoldQuestion, TheShopLeadsBackToThePageThatHasAsked) {
    enter("two-towns", R"({"gold": 4})");
    open("InventoryScreen"), rest();
    tap("50"), tap("Buy gold now!"), see("Best seller"), rest();
    back(), see("Your items");
}

TEST_F(GoldQuestion, AKeyThatNobodyKnowsIsAsked) {
    enter("two-towns", R"({"gold": 5})");
    for (const std::string key : {"something_new", ""}) {
        order(key);
        tap("Hurry");
        see(QUESTION);
        // The choice not to be asked again needs a key to be stored under, so it is offered just
        // for a key that is not empty.
        EXPECT_EQ(shows(NEVER_AGAIN), !key.empty());
        // Leaves the question without spending, so the 5 gold are still there for the purchase
        // below.
        back();
    }
    tap("Hurry");
    tap("OK");
    EXPECT_EQ(gold(), 0) << "just enough is enough";
}

TEST_F(GoldQuestion, NothingIsSpentAfterALogout) {
    enter("two-towns");
    order();
    // The answer takes 3 seconds, so the logout falls between the confirmation and the purchase
    // that waits for it.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 3000, .call = "ApiPlayerHint.setHidden"});
    tap("Hurry");
    tap(NEVER_AGAIN);
    tap("OK");
    get<ReLoginSignal>().dispatch();
    // Long enough for the late answer to arrive, which must no longer start the purchase.
    pass(10);
    EXPECT_EQ(gold(), 500);
    EXPECT_TRUE(running());
    EXPECT_FALSE(script().player.isKeptWaiting());
}

}  // namespace
}  // namespace korvadia
