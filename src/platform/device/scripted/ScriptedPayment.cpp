/*
 * Plays a payment service from a script: the public fields decide how a call ends, and `calls`
 * lets a test check what was asked. Results go through `_events`, so they arrive in later turns
 * and in the order in which they were queued. Purchases whose consumption failed wait in
 * `openPurchases` until a pending-purchase call consumes them.
 */
#include "device/scripted/ScriptedPayment.h"

#include <algorithm>

namespace korvadia {

namespace {

std::string callText(std::string name, std::initializer_list<std::string> arguments) {
    for (const auto& argument : arguments) name += " " + argument;
    return name;
}

}  // namespace

// Queues the failure event with a copy of the scripted error and returns true, so the caller must
// then queue no success. The error stays set for later calls.
bool ScriptedPayment::fails(EventId<const PaymentError&> failure) {
    if (error) play(failure, *error);
    return error.has_value();
}

void ScriptedPayment::initializeService() {
    calls.push_back("initializeService");
    if (!fails(INITIALIZATION_OF_SERVICE_FAILED)) play(INITIALIZATION_OF_SERVICE);
}

void ScriptedPayment::connectToService(PaymentExtensionConfig, const std::string& marketId, const std::string& worldId,
                                       const std::string& productToken, int playerId, const std::string& userAgent,
                                       const std::string& reserved) {
    calls.push_back(
        callText("connectToService", {marketId, worldId, productToken, std::to_string(playerId), userAgent, reserved}));
    if (fails(CONNECT_TO_SERVICE_FAILED)) return;
    // The flag changes in the same later turn as the event, just before it. Straight after the
    // call, `isConnectedToService()` still gives the old answer.
    _events.run([this] {
        _isConnected = true;
        raise(CONNECTED_TO_SERVICE);
    });
}

std::string ScriptedPayment::createPaymentSessionTrackingId() { return "session-" + std::to_string(++_sessions); }

void ScriptedPayment::requestProducts(const std::vector<std::string>& externalProductIds) {
    calls.push_back("requestProducts");
    if (fails(PRODUCTS_REQUEST_FAILED)) return;
    std::vector<Ref<Product>> known;
    // Goes through the store's list, so the answer keeps the store's order, leaves out unknown ids
    // and does not repeat a product whose id was asked for twice.
    for (const auto& product : products)
        if (std::ranges::count(externalProductIds, product->productIdentifier)) known.push_back(product);
    play(PRODUCTS_REQUEST_SUCCESS, known);
}

void ScriptedPayment::purchaseProduct(const std::string& externalProductId, const std::string& signature,
                                      const std::string& featureMainType, const std::string& featureSubType) {
    calls.push_back(callText("purchaseProduct", {externalProductId, signature, featureMainType, featureSubType}));
    const auto purchase = make<Purchase>();
    purchase->productId = purchase->productName = externalProductId;
    // Belongs to the last tracking id that was handed out, or is "session-0" if there was none.
    // The token takes the length of `calls` with this call included: the third entry gives
    // "token-3".
    purchase->sessionId = "session-" + std::to_string(_sessions);
    purchase->token = "token-" + std::to_string(calls.size());
    const PaymentError why = error.value_or(PaymentError{"1", "The script says so"});
    // A set `error` overrules `purchaseEnding`.
    switch (error ? Ending::Failed : purchaseEnding) {
        case Ending::Consumed:
            return play(CONSUME_SUCCESS, purchase);
        case Ending::ConsumingFailed:
            openPurchases.push_back(purchase);
            return play(CONSUME_FAILED, why);
        case Ending::Failed:
            return play(PURCHASE_FAILED, why, purchase);
        case Ending::Cancelled:
            return play(PURCHASE_CANCELLED);
    }
}

void ScriptedPayment::requestPendingPurchases(bool autoResolve) {
    calls.push_back(callText("requestPendingPurchases", {autoResolve ? "true" : "false"}));
    if (fails(PENDING_PURCHASES_REQUEST_FAILED)) return;
    // The number is taken before the list is emptied: with two open purchases the event carries 2,
    // and two consumptions follow if `autoResolve` is set.
    play(PENDING_PURCHASES_REQUEST_SUCCESS, static_cast<int>(openPurchases.size()));
    if (!autoResolve) return;
    for (const auto& purchase : std::exchange(openPurchases, {})) play(CONSUME_SUCCESS, purchase);
}

void ScriptedPayment::continuePendingPurchases() {
    calls.push_back("continuePendingPurchases");
    // The exchange empties the list, so a second call consumes nothing again. The finishing event
    // is queued after the consumptions.
    for (const auto& purchase : std::exchange(openPurchases, {})) play(CONSUME_SUCCESS, purchase);
    play(CONTINUE_PENDING_PURCHASES_FINISHED);
}

void ScriptedPayment::disconnectFromService() {
    calls.push_back("disconnectFromService");
    _isConnected = false;
}

}  // namespace korvadia
