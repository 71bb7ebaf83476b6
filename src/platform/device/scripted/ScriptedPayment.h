#pragma once

#include <optional>

#include "device/PaymentExtension.h"
#include "device/scripted/LaterEvents.h"

namespace korvadia {

// A store without money, for tests. Each call is answered as by the real store, and `play` raises any event.
class ScriptedPayment : public PaymentExtension {
public:
    enum class Ending { Consumed, ConsumingFailed, Failed, Cancelled };

    std::vector<Ref<Product>> products;  // what the store knows
    Ending purchaseEnding = Ending::Consumed;
    std::vector<Ref<Purchase>> openPurchases;  // paid for, but never consumed
    std::optional<PaymentError> error;         // if set, each call fails with it
    std::vector<std::string> calls;            // with their arguments

    template <class... Values, class... Given>
    void play(EventId<Values...> id, Given... values) {
        _events.raise(id, std::move(values)...);
    }

    void initializeService() override;
    bool isConnectedToService() const override { return _isConnected; }
    void connectToService(PaymentExtensionConfig config, const std::string& marketId, const std::string& worldId,
                          const std::string& productToken, int playerId, const std::string& userAgent,
                          const std::string& reserved) override;
    std::string createPaymentSessionTrackingId() override;
    void requestProducts(const std::vector<std::string>& externalProductIds) override;
    void purchaseProduct(const std::string& externalProductId, const std::string& signature,
                         const std::string& featureMainType, const std::string& featureSubType) override;
    void requestPendingPurchases(bool autoResolve) override;
    void continuePendingPurchases() override;
    void disconnectFromService() override;

private:
    bool fails(EventId<const PaymentError&> failure);

    bool _isConnected = false;
    int _sessions = 0;
    LaterEvents _events{*this};
};

}  // namespace korvadia
