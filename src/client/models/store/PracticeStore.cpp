/*
 * Plays the device's store against an address of the world: each question, order and booking is a
 * POST request, and the answers become the events that the scripted store raises. A purchase runs
 * from purchaseProduct through onOrdered and the timer to settle, which reports it as completed
 * and has it booked. An order whose answer is lost goes to lookFor, which searches the open
 * purchases and rejoins the path at onOrdered. The tokens in _settled tell completed purchases
 * from those still waiting. connectToService has to come first, because it sets the address and
 * the player that the requests use.
 */
#include "models/store/PracticeStore.h"

#include "core/Number.h"
#include "foundation/Config.h"
#include "models/store/PaymentService.h"

namespace korvadia {

static const PaymentError NO_ANSWER{"2", "The world has not answered"};

void PracticeStore::openFor(const std::string& webDomain) {
    // The colon belongs to the prefix, so "practice.localhost:8080" matches but the bare host name
    // doesn't.
    if (webDomain.starts_with("practice.localhost:"))
        PaymentExtension::create = []() -> Ref<PaymentExtension> { return make<PracticeStore>(); };
}

void PracticeStore::connectToService(PaymentExtensionConfig config, const std::string& marketId,
                                     const std::string& worldId, const std::string& productToken, int playerId,
                                     const std::string& userAgent, const std::string& reserved) {
    _address = "https://" + worldId + "." + Config::webDomain + "/store/";
    _player = playerId;
    ScriptedPayment::connectToService(config, marketId, worldId, productToken, playerId, userAgent, reserved);
}

void PracticeStore::disconnectFromService() {
    ScriptedPayment::disconnectFromService();
    _asked.clear();
    // The purchase being paid isn't in _settled yet, so this object still takes it as open if the
    // world lists it later.
    _paying.stop();
}

HttpRequest PracticeStore::wish(const char* what, const JsonValue& details) const {
    return {.url = _address + what, .method = "POST", .body = details.view().write()};
}

void PracticeStore::ask(const char* what, const JsonValue& details, Callable<Json> take, Callable<> onLost) {
    // Finished exchanges are dropped only when the next request is sent, so the list may hold some
    // that have ended.
    std::erase_if(_asked, [](const auto& exchange) { return !exchange->isRunning(); });
    const auto read = [take, onLost](HttpResponse& response) {
        // A truncated answer or any status but 200 counts as lost, so one of the two callbacks
        // runs for each answer.
        response.isWhole() && response.status == 200 ? take(JsonValue::parse(response.body)) : onLost();
    };
    _asked.push_back(Http::current().send(wish(what, details), {this, read}));
}

void PracticeStore::requestProducts(const std::vector<std::string>& externalProductIds) {
    // The ids are copied, because the answer comes after the caller's list may be gone. The old
    // products stay until then, and a lost answer leaves them as they are.
    const auto take = [this, externalProductIds](Json sold) {
        products.clear();
        for (const Json one : sold.items()) {
            const auto& product = products.emplace_back(make<Product>());
            product->productIdentifier = one["id"].text();
            product->priceInCents = one["cents"].integer();
            product->localizedPrice = one["price"].text();
            product->localizedTitle = one["title"].text();
        }
        ScriptedPayment::requestProducts(externalProductIds);
    };
    ask("products", JsonValue::object(), {this, take}, {this, [this] { raise(PRODUCTS_REQUEST_FAILED, NO_ANSWER); }});
}

void PracticeStore::purchaseProduct(const std::string& externalProductId, const std::string& signature,
                                    const std::string& featureMainType, const std::string& featureSubType) {
    // These endings are played without the world, so they leave no open purchase there.
    // ConsumingFailed isn't among them: it needs a real order first and is handled in onOrdered.
    if (error || purchaseEnding == Ending::Failed || purchaseEnding == Ending::Cancelled)
        return ScriptedPayment::purchaseProduct(externalProductId, signature, featureMainType, featureSubType);
    ask("purchase",
        JsonValue::object().set("player", _player).set("product", externalProductId).set("signature", signature),
        {this, &PracticeStore::onOrdered}, {this, &PracticeStore::lookFor, externalProductId});
}

void PracticeStore::onOrdered(Json purchase) {
    _paid = purchaseFrom(purchase);
    if (_paid->token.empty())
        return raise(PURCHASE_FAILED, PaymentError{"1", "The world does not know this purchase"}, _paid);
    // The order now exists in the world but is neither booked nor in _settled, so the next
    // question about pending purchases finds it open.
    if (purchaseEnding == Ending::ConsumingFailed) return raise(CONSUME_FAILED, NO_ANSWER);
    // The flag starts as false: the first purchase is booked only by settle(), the second already
    // here, before the timer starts. settle() sends the booking in both cases.
    if (isBookedFirst) book(*_paid);
    isBookedFirst = !isBookedFirst;
    _paying.start(TIME_TO_PAY);
}

// For an order whose answer was lost: it has succeeded if the world has such a purchase waiting.
void PracticeStore::lookFor(const std::string& product) {
    // Takes the first match only. Completed purchases are passed over, since the world lists them
    // until their booking arrives.
    const auto take = [this, product](Json open) {
        for (const Json purchase : open.items())
            if (purchase["product"].text() == product && !_settled.contains(purchase["id"].text()))
                return onOrdered(purchase);
        // The world answered and has no such purchase, so nothing was ordered and a plain
        // cancellation is enough.
        raise(PURCHASE_CANCELLED);
    };
    const auto onLost = [this] {
        // Here it stays unknown whether the order went through, hence the code for a pending
        // purchase and no purchase to name.
        const std::string code(PaymentService::ANDROID_PAYMENT_PROVIDER_PENDING_PURCHASE);
        raise(PURCHASE_FAILED, PaymentError{code, NO_ANSWER.message}, nullptr);
    };
    askForOpen({this, take}, {this, onLost});
}

void PracticeStore::askForOpen(Callable<Json> take, Callable<> onLost) {
    ask("open", JsonValue::object().set("player", _player), std::move(take), std::move(onLost));
}

void PracticeStore::requestPendingPurchases(bool) {
    askForOpen({this, &PracticeStore::onOpenPurchases},
               {this, [this] { raise(PENDING_PURCHASES_REQUEST_FAILED, NO_ANSWER); }});
}

// A purchase that was already completed only waits because its booking was lost or is still on its way.
void PracticeStore::onOpenPurchases(Json purchases) {
    std::vector<Ref<Purchase>> open;
    for (const Json purchase : purchases.items())
        if (const auto one = purchaseFrom(purchase); _settled.contains(one->token))
            book(*one);
        else
            open.push_back(one);
    // The number has to be known before the first completion is raised, so the open ones are
    // collected first. With three records, one of them settled, that one is booked again, 2 is
    // raised, and two completions follow.
    raise(PENDING_PURCHASES_REQUEST_SUCCESS, int(open.size()));
    for (const auto& purchase : open) settle(purchase);
}

// The world books the purchase last, so that the amount which the player sees at once isn't added to what the world
// reports.
void PracticeStore::settle(Ref<Purchase> purchase) {
    // Marked before the event and the booking, so a lost booking is sent again by onOpenPurchases
    // instead of completing the purchase twice.
    _settled.insert(purchase->token);
    raise(CONSUME_SUCCESS, purchase);
    book(*purchase);
}

void PracticeStore::book(const Purchase& purchase) const {
    // Nobody waits for the answer. The token is the world's id as text and goes back as a number.
    Http::current().post(wish("book", JsonValue::object().set("id", toInt(purchase.token))));
}

Ref<Purchase> PracticeStore::purchaseFrom(Json record) {
    auto purchase = make<Purchase>();
    purchase->token = record["id"].text();
    purchase->productId = purchase->productName = record["product"].text();
    return purchase;
}

}  // namespace korvadia
