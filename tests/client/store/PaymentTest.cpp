/*
 * These tests run the client's purchase flow against a scripted store, with the game server's
 * answers written into the test. The fixture enters a world, hands the service a fake store that
 * knows two products, and answers the product request, so a test starts with a ready shop. A
 * purchase then goes from the service to the store and on to the gold and premium models, while
 * dialogs and signals are caught by listeners. Work is queued on an event loop, so a result shows
 * once the loop has settled or advanced.
 */
#include "device/scripted/ScriptedPayment.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/LogErrorSignals.h"
#include "models/player/PlayerModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/store/CrmIconModel.h"
#include "models/store/PaymentService.h"
#include "models/store/PaymentSignals.h"
#include "models/store/ProductsModel.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;

// The game sells three products, of which the store knows two.
class Payment : public ToldWorld {
protected:
    Payment() {
        // The factory must be set before payment.init(), because the lines below fill store
        // directly afterwards. It also keeps the created object in the static member, so that a
        // test can script the very store the service talks to.
        PaymentExtension::create = []() -> Ref<PaymentExtension> { return store = make<ScriptedPayment>(); };
        // The sums in the tests start here: 10 gold, no captain, and a running offer of 50 percent
        // on top.
        enter(R"({"player_ledger": {"id": 1, "gold": 10}, "premium": {"captain": 0},
                  "crm_icons": [{"id": 1, "ends_at": 1700000060, "bonus": 50}]})");
        get<Session>().player = make<Credentials>();
        payment.init();
        for (const char* id : {"small", "captain"}) store->products.push_back(known(id));
        loop.settle();
        // Two of the five records can become products. "large" has no counterpart in the store,
        // "hat" is no known type, and the last one has "_id" in place of "id".
        answer(R"([{"id": 1, "product_type": "gold", "product_amount": 105, "external_product_id": "small"},
                   {"id": 2, "product_type": "advisor", "external_product_id": "captain",
                    "data": {"feature": "captain", "duration": 14}},
                   {"id": 3, "product_type": "gold", "product_amount": 999, "external_product_id": "large"},
                   {"id": 4, "product_type": "hat"}, {"_id": 5, "product_type": "gold"}])");
        loop.settle();
    }
    ~Payment() override {
        // Both are static and would outlive the fixture, so the next test would otherwise start
        // with this test's store and factory.
        PaymentExtension::create = nullptr;
        store = nullptr;
    }
    static Ref<Product> known(const char* id) {
        auto product = make<Product>();
        product->productIdentifier = product->localizedTitle = product->localizedPrice = id;
        return product;
    }
    // Use this with "small" or "captain": the result of the lookup is dereferenced without a
    // check. Settling here means that the purchase has run to its end when buy() returns.
    void buy(const char* id) {
        payment.requestPurchase(*products.getProductForExternalId(id));
        loop.settle();
    }

    // Static, because the factory lambda captures nothing and still has to write to it.
    static inline Ref<ScriptedPayment> store;
    PaymentService& payment = get<PaymentService>();
    ProductsModel& products = get<ProductsModel>();
};

// No ledger record arrives before the sums are checked, so the client adds the goods itself. The
// first purchase gives 10 + 105 + 53 = 168, where 53 is half of 105 rounded up, and the second
// gives 168 + 105 = 273.
TEST_F(Payment, BringsAtOnceWhatWasBought) {
    ASSERT_EQ(products.get_goldProducts().size(), 1u) << "the store has no price for the other product";
    EXPECT_EQ(products.getProductForAdvisor("captain")->duration, 14);
    buy("small");
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 10 + 105 + 53);
    buy("small");
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 168 + 105) << "the offer is for the first purchase";
    buy("captain");
    EXPECT_EQ(get<PremiumFeaturesModel>().getEndTimeFor("captain"), NOW + 14 * 86400);
    // A record from the server replaces the client's own sum: 273 becomes 300, not 573.
    change("PlayerLedger", R"({"id": 1, "gold": 300})");
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 300);
}

TEST_F(Payment, AddsOnlyWhatTheServerHasNotBookedYet) {
    // requestPurchase() is called without settling, so that the server's record comes in before
    // the purchase ends. The 168 already contains goods and bonus, and adding them again would
    // give 326.
    payment.requestPurchase(*products.getProductForExternalId("small"));
    change("PlayerLedger", R"({"id": 1, "gold": 168})");
    loop.settle();
    EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), 168);
    payment.requestPurchase(*products.getProductForExternalId("captain"));
    const double end = NOW + 14 * 86400;
    change("PremiumFeatures", JsonValue::object().set("captain", end).view().write());
    loop.settle();
    EXPECT_EQ(get<PremiumFeaturesModel>().getEndTimeFor("captain"), end);
}

TEST_F(Payment, TellsWhatIsPaidButHangsAndAsksForItAgain) {
    store->purchaseEnding = ScriptedPayment::Ending::ConsumingFailed;
    buy("small");
    ASSERT_TRUE(ear.dialog);
    EXPECT_EQ(ear.dialog->headline, "Your purchase is on its way");
    EXPECT_FALSE(payment.get_isPurchaseInProgress());
    // The retries now meet an error, so the paid purchase must stay open until the error is
    // cleared below.
    store->error = PaymentError{"7", "Nobody is there"};
    loop.advance(1500);
    EXPECT_EQ(store->openPurchases.size(), 1u);
    store->error.reset();
    loop.advance(2500);
    EXPECT_TRUE(store->openPurchases.empty());
    EXPECT_TRUE(payment.announce());
    EXPECT_EQ(ear.dialog->headline, "Pending purchases restored");
    // The restored purchase is announced once, so a second call has nothing left to tell.
    EXPECT_FALSE(payment.announce());
    store->calls.clear();
    loop.advance(60'000);
    EXPECT_THAT(store->calls, testing::IsEmpty()) << "nothing is open";
}

TEST_F(Payment, LooksForWhatIsOpenUntilTheStoreAnswersButNotInTheBackground) {
    get<TrackJsonEventSignal>().add(&ear, &Ear::hear);
    // Returns how often the store was called within ten minutes and empties the list, so that the
    // next count starts at zero.
    const auto looks = [&] {
        loop.advance(600'000);
        return std::exchange(store->calls, {}).size();
    };
    store->error = PaymentError{"7", "Nobody is there"};
    payment.requestPendingPurchases();
    EXPECT_GT(looks(), 15u);
    EXPECT_EQ(ear.times, 1) << "the error is tracked once";
    get<HeartbeatModel>().set_isResting(true);
    EXPECT_EQ(looks(), 0u);
    get<HeartbeatModel>().set_isResting(false);
    payment.requestPendingPurchases();
    EXPECT_GT(looks(), 15u);
    store->error.reset();
    // The first look that gets an answer ends the series, hence one call where the failing store
    // had more than 15.
    EXPECT_EQ(looks(), 1u);
}

TEST_F(Payment, TellsTheScreensWhenTheModelsKnow) {
    std::vector<std::string> heard;
    Ear screen;
    // Adds two entries for one signal, the state and the gold. The 168 proves that the ledger was
    // updated before the signal, and "running" that the purchase ends after it.
    get<PurchaseSuccessSignal>().add(&screen, [&] {
        heard.push_back(payment.get_isPurchaseInProgress() ? "bought, running" : "bought");
        heard.push_back(std::to_string(get<PlayerLedgerModel>().get_gold()));
    });
    payment.purchasesInProgressChangedSignal.add(
        &screen, [&] { heard.push_back(payment.get_isPurchaseInProgress() ? "begins" : "ends"); });
    buy("small");
    EXPECT_THAT(heard, ElementsAre("begins", "bought, running", "168", "ends"));
}

TEST_F(Payment, RunsOnePurchaseAtATimeAndNoneBeyondALogout) {
    payment.requestPurchase(*products.getProductForExternalId("small"));
    // The loop has not run since the first request, so that purchase is still open.
    EXPECT_THROW(payment.requestPurchase(*products.getProductForExternalId("small")), std::logic_error);
    // Keeps the store of the world being left, to let it report a failure after the logout.
    const auto old = store;
    leave();
    EXPECT_FALSE(payment.get_isPurchaseInProgress());
    old->play(PaymentExtension::PURCHASE_FAILED, PaymentError{"1", ""}, Ref<Purchase>());
    loop.settle();
    EXPECT_FALSE(ear.dialog);
}

TEST_F(Payment, SaysNothingOfWhatTheStoreWillFinishByItself) {
    // The same code is silent on one platform and shown on the other, so both are tried in both
    // places.
    const struct {
        bool isIOS;
        const char* code;
        bool isSilent;
    } cases[]{{true, "221", true}, {false, "122", true}, {true, "122", false}, {false, "221", false}};
    store->purchaseEnding = ScriptedPayment::Ending::Failed;
    for (const auto& [isIOS, code, isSilent] : cases) {
        KorvaDeviceCapabilities::isIOS = isIOS;
        KorvaDeviceCapabilities::isAndroid = !isIOS;
        // Without this, a dialog from an earlier case would make a silent one look loud.
        ear.dialog = nullptr;
        store->error = PaymentError{code, ""};
        buy("small");
        EXPECT_EQ(!ear.dialog, isSilent) << isIOS << code;
        EXPECT_FALSE(payment.get_isPurchaseInProgress());
    }
    // The flags are static, so later tests would see the last platform tried.
    KorvaDeviceCapabilities::isIOS = KorvaDeviceCapabilities::isAndroid = false;
}

TEST_F(Payment, AnOfferEndsWithTheMinuteAndALaterOneCounts) {
    auto& offers = get<CrmIconModel>();
    offers.get_updateSignal().add(&ear, &Ear::hear);
    get<HeartbeatModel>().startHeartbeat();
    change("OneTimeBonus", R"({"id": 2, "ends_at": 1700000600, "bonus": 20})");
    ASSERT_TRUE(offers.getBonus());
    EXPECT_EQ(offers.getBonus()->bonus, 50);
    // The 130 seconds pass the end of the first offer but not that of the second, which lies 540
    // seconds later. Until then the earlier offer, 50, was the one that counted.
    loop.advance(130'000);
    EXPECT_EQ(ear.times, 2);
    EXPECT_EQ(offers.getBonus()->bonus, 20);
    remove("OneTimeBonus", 2);
    EXPECT_FALSE(offers.getBonus());
    change("OneTimeBonus", R"({"id": 3, "ends_at": 1700000600, "bonus": 30})");
    EXPECT_EQ(offers.getBonus()->bonus, 30);
}

}  // namespace
}  // namespace korvadia
