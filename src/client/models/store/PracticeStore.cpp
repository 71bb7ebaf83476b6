#include "models/store/PracticeStore.h"

#include "core/Number.h"
#include "foundation/Config.h"

namespace korvadia {

void PracticeStore::openFor(const std::string& webDomain) {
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
    _paying.stop();
}

HttpRequest PracticeStore::wish(const char* what, const JsonValue& details) const {
    return {.url = _address + what, .method = "POST", .body = details.view().write()};
}

void PracticeStore::ask(const char* what, const JsonValue& details, Callable<Json> take) {
    std::erase_if(_asked, [](const auto& exchange) { return !exchange->isRunning(); });
    const auto read = [take](HttpResponse& response) {
        take(response.isWhole() && response.status == 200 ? JsonValue::parse(response.body) : JsonValue());
    };
    _asked.push_back(Http::current().send(wish(what, details), {this, read}));
}

void PracticeStore::requestProducts(const std::vector<std::string>& externalProductIds) {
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
    ask("products", JsonValue::object(), {this, take});
}

void PracticeStore::purchaseProduct(const std::string& externalProductId, const std::string& signature,
                                    const std::string& featureMainType, const std::string& featureSubType) {
    if (error || purchaseEnding != Ending::Consumed)
        return ScriptedPayment::purchaseProduct(externalProductId, signature, featureMainType, featureSubType);
    const auto take = [this](Json purchase) {
        _paid = purchaseFrom(purchase);
        if (_paid->token.empty())
            raise(PURCHASE_FAILED, PaymentError{"1", "The world does not know this purchase"}, _paid);
        else
            _paying.start(TIME_TO_PAY);
    };
    ask("purchase",
        JsonValue::object().set("player", _player).set("product", externalProductId).set("signature", signature),
        {this, take});
}

void PracticeStore::requestPendingPurchases(bool) {
    ask("open", JsonValue::object().set("player", _player), {this, &PracticeStore::onOpenPurchases});
}

// One that is settled waits only because its booking was lost, or is still on its way.
void PracticeStore::onOpenPurchases(Json purchases) {
    std::vector<Ref<Purchase>> open;
    for (const Json purchase : purchases.items())
        if (const auto one = purchaseFrom(purchase); _settled.contains(one->token))
            book(*one);
        else
            open.push_back(one);
    raise(PENDING_PURCHASES_REQUEST_SUCCESS, int(open.size()));
    for (const auto& purchase : open) settle(purchase);
}

// The world books last: what the player sees at once is not added to what it tells.
void PracticeStore::settle(Ref<Purchase> purchase) {
    _settled.insert(purchase->token);
    raise(CONSUME_SUCCESS, purchase);
    book(*purchase);
}

void PracticeStore::book(const Purchase& purchase) const {
    Http::current().post(wish("book", JsonValue::object().set("id", toInt(purchase.token))));
}

Ref<Purchase> PracticeStore::purchaseFrom(Json record) {
    auto purchase = make<Purchase>();
    purchase->token = record["id"].text();
    purchase->productId = purchase->productName = record["product"].text();
    return purchase;
}

}  // namespace korvadia
