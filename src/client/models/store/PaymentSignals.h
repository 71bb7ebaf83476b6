#pragma once

#include <string>

#include "core/Signal.h"
#include "device/PaymentExtension.h"
#include "server/api/EventTrackingModel.h"

namespace korvadia {

// The store is connected, and its products can be read.
class LoadPaymentProductsSignal : public Signal<> {};
// A purchase was paid for and completed. Carries the store's id of the product. The models react to this before the
// screens.
class PurchaseSuccessSignal : public Signal<const std::string&> {};
// Carries the purchase, or null if the store doesn't tell which one has failed.
class FailedPurchaseSignal : public Signal<Ref<Purchase>> {};

struct ShopOpenEvent : JsonTrackingEvent {
    static constexpr std::string_view GOLD_SCREEN_INFO = "gold_screen", ADVISOR_SCREEN_INFO = "advisor_screen";

    ShopOpenEvent(const std::string& paymentSessionId, std::string_view screenInfo) : JsonTrackingEvent("shop-open") {
        data.set("payment_session_id", paymentSessionId).set("screen_info", screenInfo);
    }
};

struct ShopErrorEvent : JsonTrackingEvent {
    ShopErrorEvent(const std::string& paymentSessionId, const PaymentError& error) : JsonTrackingEvent("shop-error") {
        data.set("payment_session_id", paymentSessionId)
            .set("type", "error")
            .set("error_code", error.errorCode)
            .set("message", error.message);
    }
};

}  // namespace korvadia
