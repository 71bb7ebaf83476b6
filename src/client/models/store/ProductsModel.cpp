/*
 * Joins two sources into one list: the game's server tells what is sold, the device's store what
 * it costs. loadData asks the server, onBackendDataLoaded fills the records and hands their ids to
 * PaymentService, and onProductsReceived writes the store's answer into the matching records.
 * productsLoaded or productsLoadFailed tells the outcome. postConstruct must have run before,
 * because it subscribes to the store's answers.
 */
#include "models/store/ProductsModel.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "messages/LogErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "models/store/PaymentService.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

Ref<GoldProduct> GoldProduct::parse(Json raw) {
    const std::string type = raw["product_type"].text();
    if (type != TYPE_GOLD && type != TYPE_ADVISOR) return nullptr;
    auto product = make<GoldProduct>();
    // The object itself is replaced by a FeatureProduct, because other code tells advisors apart
    // by dynamic_cast. The common fields are filled afterwards, so both kinds get them.
    if (type == TYPE_ADVISOR) {
        const auto advisor = make<FeatureProduct>();
        advisor->feature = raw["data"]["feature"].text();
        advisor->duration = raw["data"]["duration"].integer();
        product = advisor;
    }
    product->id = raw["_id"].integer();
    product->productAmount = raw["product_amount"].integer();
    product->externalProductId = raw["external_product_id"].text();
    product->productType = type;
    product->signature = raw["signature"].text();
    product->featureMainType = raw["feature_main_type"].text();
    return product;
}

void GoldProduct::addPaymentInformationFromProduct(const Product& details) {
    // Replaces the initial -1. The product still counts as priced only if the localized price and
    // title aren't empty either.
    priceInCents = details.priceInCents;
    localizedPrice = details.localizedPrice;
    localizedTitle = details.localizedTitle;
    description = details.description;
    currencyCode = details.currencyCode;
}

void ProductsModel::postConstruct() {
    _payment->productsReceivedSignal.add(this, &ProductsModel::onProductsReceived);
    // The store's failure ends in the same handler as the server's, so the player sees the same
    // message for both.
    _payment->productsRequestFailedSignal.add(this, &ProductsModel::onLoadProductListFailed);
}

void ProductsModel::loadData() {
    apiService->doApiCall(ApiRequest("ApiMobileProducts", "getProductList")
                              .with("platform", KorvaDeviceCapabilities::isIOS ? "apple" : "google")
                              .onSuccess(this, &ProductsModel::onBackendDataLoaded)
                              .onFailure(this, &ProductsModel::onLoadProductListFailed));
}

void ProductsModel::onBackendDataLoaded(Json products) {
    initialize(products);
    std::vector<std::string> externalProductIds;
    for (const GoldProduct& product : records()) externalProductIds.push_back(product.externalProductId);
    // With no ids there is nothing to ask the store, so an empty list is logged and treated as a
    // failed load.
    if (!externalProductIds.empty()) return _payment->requestProducts(externalProductIds);
    _logErrorSignals->logError(std::runtime_error("Product list from backend is empty"));
    onLoadProductListFailed();
}

void ProductsModel::onProductsReceived(const std::vector<Ref<Product>>& details) {
    // Store entries without a record are skipped. A record that the store leaves out keeps its old
    // payment data, at first a price of -1, which hides it from get_goldProducts. The signal is
    // raised even if nothing matched.
    for (const auto& known : details)
        if (const auto product = getProductForExternalId(known->productIdentifier))
            product->addPaymentInformationFromProduct(*known);
    productsLoaded.dispatch();
}

void ProductsModel::onLoadProductListFailed() {
    _toast->dispatch(_gettext("Products could not be loaded."), true);
    productsLoadFailed.dispatch();
}

std::vector<Ref<GoldProduct>> ProductsModel::get_goldProducts() const {
    std::vector<Ref<GoldProduct>> products;
    for (GoldProduct& product : records())
        if (product.productType == GoldProduct::TYPE_GOLD && product.get_hasValidPaymentInformation())
            products.push_back(&product);
    // Equal amounts keep the order of the records: 500, 100, 100 becomes 100, 100, 500 with the
    // two hundreds unswapped.
    std::ranges::stable_sort(products, {}, &GoldProduct::productAmount);
    return products;
}

Ref<GoldProduct> ProductsModel::getProductForExternalId(std::string_view externalProductId) const {
    for (GoldProduct& product : records())
        if (product.externalProductId == externalProductId) return &product;
    return nullptr;
}

// The first advisor of this type wins, even without a price, so callers that show one have to
// check get_hasValidPaymentInformation themselves.
Ref<FeatureProduct> ProductsModel::getProductForAdvisor(std::string_view advisorType) const {
    for (GoldProduct& product : records())
        if (auto* const advisor = dynamic_cast<FeatureProduct*>(&product); advisor && advisor->feature == advisorType)
            return advisor;
    return nullptr;
}

}  // namespace korvadia
