#pragma once

#include <optional>
#include <string>

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class CrmIconModel;
class NotificationPollingService;
class PlayerLedgerModel;
class PlayerModel;
class PremiumFeaturesModel;
struct GoldProduct;

// Shows at once what a purchase has brought. The server may have booked it before the store answers: what has come
// since the order is not added again.
class PurchaseBooking : public Listener {
public:
    void remember(const GoldProduct& ordered);
    void forget() { _order.reset(); }
    void book(const GoldProduct& bought);  // without an order here, the news tell

    void reset() { forget(); }

private:
    struct Order {
        std::string productId;
        int gold, advisorEnd;  // before it
    };
    int advisorEndOf(const GoldProduct& product) const;
    void addGold(int amount);

    std::optional<Order> _order;
    Inject<CrmIconModel> _offers;
    Inject<NotificationPollingService> _polling;
    Inject<PlayerLedgerModel> _ledger;
    Inject<PlayerModel> _player;
    Inject<PremiumFeaturesModel> _advisors;
};

}  // namespace korvadia
