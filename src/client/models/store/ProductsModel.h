#pragma once

#include "device/PaymentExtension.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class PaymentService;
class ToastNotificationSignal;

// Something that is sold for real money. The game's server tells what it contains, and the device's store what it
// costs.
struct GoldProduct : Counted {
    static constexpr std::string_view TYPE_GOLD = "gold", TYPE_ADVISOR = "advisor";

    static Ref<GoldProduct> parse(Json raw);  // a FeatureProduct for an advisor; null for an unknown type
    void addPaymentInformationFromProduct(const Product& details);

    const std::string& get_featureSubType() const { return externalProductId; }
    bool get_hasValidPaymentInformation() const {
        return priceInCents > -1 && !localizedPrice.empty() && !localizedTitle.empty();
    }

    int id = 0;
    int productAmount = 0;  // the amount of gold
    std::string externalProductId;
    std::string productType;
    std::string signature;
    std::string featureMainType;

    int priceInCents = -1;  // -1 until the store has told the price and the following values
    std::string localizedPrice;
    std::string localizedTitle;
    std::string description;
    std::string currencyCode;
};

struct FeatureProduct : GoldProduct {
    std::string feature;  // the advisor's type
    int duration = 0;     // days
};

class ProductsModel : public BaseUpdatableModel<GoldProduct> {
public:
    void postConstruct();
    void loadData();

    std::vector<Ref<GoldProduct>> get_goldProducts() const;  // only products with a price; the smallest comes first
    Ref<GoldProduct> getProductForExternalId(std::string_view externalProductId) const;
    Ref<FeatureProduct> getProductForAdvisor(std::string_view advisorType) const;

    Signal<> productsLoaded, productsLoadFailed;

private:
    void onBackendDataLoaded(Json products);
    void onProductsReceived(const std::vector<Ref<Product>>& details);
    void onLoadProductListFailed();

    Inject<LogErrorSignals> _logErrorSignals;
    Inject<PaymentService> _payment;
    Inject<ToastNotificationSignal> _toast;
};

}  // namespace korvadia
