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

// Adds purchased gold or advisor's time at once, before the server reports it. If the server was faster, the part that
// it has already reported since the order isn't added again.
class PurchaseBooking : public Listener {
public:
    void remember(const GoldProduct& ordered);
    void forget() { _order.reset(); }
    void book(const GoldProduct& bought);  // does nothing if no order was remembered; then the news bring the change

    void reset() { forget(); }

private:
    struct Order {
        std::string productId;
        int gold, advisorEnd;  // the values before the order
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
