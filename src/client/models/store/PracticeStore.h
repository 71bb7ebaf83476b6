#pragma once

#include <set>

#include "core/JsonValue.h"
#include "core/Timer.h"
#include "device/Http.h"
#include "device/scripted/ScriptedPayment.h"

namespace korvadia {

// The store for a client that plays in a practice world. It sells the world's products for play money, through an
// address of the world. The world keeps each purchase until it is booked.
class PracticeStore : public ScriptedPayment {
public:
    // Gives the device this store if the servers at `webDomain` are for practice. Otherwise the device keeps its own
    // store, if it has one.
    static void openFor(const std::string& webDomain);

    void connectToService(PaymentExtensionConfig config, const std::string& marketId, const std::string& worldId,
                          const std::string& productToken, int playerId, const std::string& userAgent,
                          const std::string& reserved) override;
    void requestProducts(const std::vector<std::string>& externalProductIds) override;
    void purchaseProduct(const std::string& externalProductId, const std::string& signature,
                         const std::string& featureMainType, const std::string& featureSubType) override;
    void requestPendingPurchases(bool autoResolve) override;
    void disconnectFromService() override;

    // Every second purchase is booked by the world while the player is still paying, the others after he has seen the
    // result.
    bool isBookedFirst = false;

private:
    static constexpr double TIME_TO_PAY = 1000;  // ms

    HttpRequest wish(const char* what, const JsonValue& details) const;
    void ask(const char* what, const JsonValue& details, Callable<Json> take, Callable<> onLost);
    void askForOpen(Callable<Json> take, Callable<> onLost);
    void onOrdered(Json purchase);
    void lookFor(const std::string& product);
    void onOpenPurchases(Json purchases);
    void settle(Ref<Purchase> purchase);
    void book(const Purchase& purchase) const;
    static Ref<Purchase> purchaseFrom(Json record);

    std::string _address;
    int _player = 0;
    std::vector<Ref<HttpExchange>> _asked;
    Ref<Purchase> _paid;
    Timer _paying{this, [this] { settle(_paid); }};
    std::set<std::string> _settled;  // the tokens of the completed purchases
};

}  // namespace korvadia
