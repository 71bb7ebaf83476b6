#pragma once

#include <set>

#include "core/JsonValue.h"
#include "core/Timer.h"
#include "device/Http.h"
#include "device/scripted/ScriptedPayment.h"

namespace korvadia {

// The store of a client that plays against a practice world: it sells that world's products for play money, at an
// address of the world. Until the world has booked a purchase, it waits there.
class PracticeStore : public ScriptedPayment {
public:
    // The device gets this store if these servers are for practice; else it keeps its own, if it has one.
    static void openFor(const std::string& webDomain);

    void connectToService(PaymentExtensionConfig config, const std::string& marketId, const std::string& worldId,
                          const std::string& productToken, int playerId, const std::string& userAgent,
                          const std::string& reserved) override;
    void requestProducts(const std::vector<std::string>& externalProductIds) override;
    void purchaseProduct(const std::string& externalProductId, const std::string& signature,
                         const std::string& featureMainType, const std::string& featureSubType) override;
    void requestPendingPurchases(bool autoResolve) override;
    void disconnectFromService() override;

    // The world books some purchases while the player still pays, and others after he has seen them: in turn.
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
    std::set<std::string> _settled;  // by their tokens
};

}  // namespace korvadia
