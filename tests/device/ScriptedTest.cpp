/*
 * Takes one visitor through a ScriptedPayment: connecting, asking for products, four purchases
 * with different endings, and the purchases still pending. The visitor turns the store's events
 * into texts, and take() runs the loop and hands over those gathered since the last call. The
 * steps share one store and depend on their order, as the last ones deal with a purchase that an
 * earlier one left open.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "device/scripted/ScriptedPayment.h"

namespace korvadia {

using testing::ElementsAre;

namespace {

struct StoreVisitor : testing::Test, Listener {
    Loop loop;
    ScriptedPayment store;
    std::vector<std::string> heard;

    void onConnected() { heard.push_back("connected"); }
    void onProducts(const std::vector<Ref<Product>>& products) {
        for (const auto& product : products) heard.push_back("product " + product->productIdentifier);
    }
    void onConsumed(Ref<Purchase> purchase) { heard.push_back("consumed " + purchase->productId); }
    void onConsumingFailed(const PaymentError& error) { heard.push_back("not consumed " + error.errorCode); }
    void onFailed(const PaymentError& error, Ref<Purchase>) { heard.push_back("failed " + error.errorCode); }
    void onCancelled() { heard.push_back("cancelled"); }
    void onPending(int open) { heard.push_back("pending " + std::to_string(open)); }

    // Belongs after each call to the store. The list must still be empty before the loop runs, and
    // the exchange empties it again, so the next take() sees only its own events.
    std::vector<std::string> take() {
        EXPECT_THAT(heard, ElementsAre());  // the answer never comes during the call
        loop.settle();
        return std::exchange(heard, {});
    }
};

}  // namespace

TEST_F(StoreVisitor, AScriptedStoreEndsEachPurchaseOnceInALaterTurn) {
    using Ending = ScriptedPayment::Ending;
    // The events carry different arguments, and each method takes those of its own event. All are
    // registered before the first call, so no answer goes unheard.
    store.on(PaymentExtension::CONNECTED_TO_SERVICE, this, &StoreVisitor::onConnected);
    store.on(PaymentExtension::PRODUCTS_REQUEST_SUCCESS, this, &StoreVisitor::onProducts);
    store.on(PaymentExtension::CONSUME_SUCCESS, this, &StoreVisitor::onConsumed);
    store.on(PaymentExtension::CONSUME_FAILED, this, &StoreVisitor::onConsumingFailed);
    store.on(PaymentExtension::PURCHASE_FAILED, this, &StoreVisitor::onFailed);
    store.on(PaymentExtension::PURCHASE_CANCELLED, this, &StoreVisitor::onCancelled);
    store.on(PaymentExtension::PENDING_PURCHASES_REQUEST_SUCCESS, this, &StoreVisitor::onPending);

    store.connectToService(PaymentExtensionConfig::PRODUCTION, "de", "de1", "korva", 7, "agent", "");
    // The call only asks for the connection. The state changes in the same later turn as the
    // event, not before it.
    EXPECT_FALSE(store.isConnectedToService());
    EXPECT_THAT(take(), ElementsAre("connected"));
    EXPECT_TRUE(store.isConnectedToService());

    store.products = {make<Product>(), make<Product>()};
    store.products[0]->productIdentifier = "gold.100";
    store.products[1]->productIdentifier = "gold.500";
    // The answer holds what is both asked for and on offer: "unknown" is left out without an
    // error, and gold.100 is missing because nobody asked for it.
    store.requestProducts({"gold.500", "unknown"});
    EXPECT_THAT(take(), ElementsAre("product gold.500"));

    // Exactly one of these four purchases stays open, which the request for pending ones below
    // relies on.
    const std::pair<Ending, const char*> endings[]{{Ending::Consumed, "consumed gold.100"},
                                                   {Ending::Failed, "failed 1"},
                                                   {Ending::Cancelled, "cancelled"},
                                                   {Ending::ConsumingFailed, "not consumed 1"}};
    for (const auto& [ending, expected] : endings) {
        store.purchaseEnding = ending;
        store.purchaseProduct("gold.100", "signature", "gold", "");
        // One text per purchase shows that it ends once, with no second event such as a failure
        // after a cancellation.
        EXPECT_THAT(take(), ElementsAre(expected));
    }
    // The number of open purchases comes first, then their consumption. purchaseEnding still says
    // ConsumingFailed here, but that does not keep the open purchase from being consumed.
    store.requestPendingPurchases(true);
    EXPECT_THAT(take(), ElementsAre("pending 1", "consumed gold.100"));
    // The purchase is not delivered a second time. With nothing open, the request still succeeds
    // and reports 0.
    store.requestPendingPurchases(true);
    EXPECT_THAT(take(), ElementsAre("pending 0"));
}

}  // namespace korvadia
