#pragma once

#include <string>
#include <vector>

#include "core/Event.h"
#include "core/Ref.h"

namespace korvadia {

// What the store tells of a product.
struct Product : Counted {
    std::string productIdentifier;
    int priceInCents = 0;
    std::string localizedPrice;
    std::string localizedTitle;
    std::string description;
    std::string currencyCode;
};

struct Purchase : Counted {
    std::string productId;
    std::string productName;
    std::string sessionId;
    std::string token;
};

struct PaymentError {
    std::string errorCode;
    std::string message;
};

enum class PaymentExtensionConfig { PRODUCTION };

// The device's store. Its answers come as events between frames, never during a call.
class PaymentExtension : public EventSource, public Counted {
public:
    static constexpr EventId<> INITIALIZATION_OF_SERVICE{"INITIALIZATION_OF_SERVICE"};
    static constexpr EventId<const PaymentError&> INITIALIZATION_OF_SERVICE_FAILED{"INITIALIZATION_OF_SERVICE_FAILED"};
    static constexpr EventId<> CONNECTED_TO_SERVICE{"CONNECTED_TO_SERVICE"};
    static constexpr EventId<const PaymentError&> CONNECT_TO_SERVICE_FAILED{"CONNECT_TO_SERVICE_FAILED"};
    static constexpr EventId<const std::vector<Ref<Product>>&> PRODUCTS_REQUEST_SUCCESS{"PRODUCTS_REQUEST_SUCCESS"};
    static constexpr EventId<const PaymentError&> PRODUCTS_REQUEST_FAILED{"PRODUCTS_REQUEST_FAILED"};
    static constexpr EventId<Ref<Purchase>> CONSUME_SUCCESS{"CONSUME_SUCCESS"};
    static constexpr EventId<const PaymentError&> CONSUME_FAILED{"CONSUME_FAILED"};
    // the purchase may be null
    static constexpr EventId<const PaymentError&, Ref<Purchase>> PURCHASE_FAILED{"PURCHASE_FAILED"};
    static constexpr EventId<> PURCHASE_CANCELLED{"PURCHASE_CANCELLED"};
    // carries how many purchases are open
    static constexpr EventId<int> PENDING_PURCHASES_REQUEST_SUCCESS{"PENDING_PURCHASES_REQUEST_SUCCESS"};
    static constexpr EventId<const PaymentError&> PENDING_PURCHASES_REQUEST_FAILED{"PENDING_PURCHASES_REQUEST_FAILED"};
    static constexpr EventId<> CONTINUE_PENDING_PURCHASES_FINISHED{"CONTINUE_PENDING_PURCHASES_FINISHED"};
    static constexpr EventId<const std::string&> LOG_ERROR{"LOG_ERROR"};

    // Makes the device's store; null if the device has none.
    inline static Ref<PaymentExtension> (*create)() = nullptr;

    virtual void initializeService() = 0;
    virtual bool isConnectedToService() const = 0;
    virtual void connectToService(PaymentExtensionConfig config, const std::string& marketId,
                                  const std::string& worldId, const std::string& productToken, int playerId,
                                  const std::string& userAgent, const std::string& reserved) = 0;
    virtual std::string createPaymentSessionTrackingId() = 0;
    virtual void requestProducts(const std::vector<std::string>& externalProductIds) = 0;
    // Ends with one of PURCHASE_CANCELLED, PURCHASE_FAILED, CONSUME_SUCCESS and CONSUME_FAILED.
    virtual void purchaseProduct(const std::string& externalProductId, const std::string& signature,
                                 const std::string& featureMainType, const std::string& featureSubType) = 0;
    // With `autoResolve` the store finishes open purchases and reports each as consumed.
    virtual void requestPendingPurchases(bool autoResolve) = 0;
    virtual void continuePendingPurchases() = 0;
    virtual void disconnectFromService() = 0;
};

}  // namespace korvadia
