#pragma once

#include <functional>

#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

// The coins that heroes cost.
struct CoinAmountData {
    bool operator==(const CoinAmountData&) const = default;

    int coinsOfWar = 0;
    int coinsOfWisdom = 0;
};

// Tells which amounts have changed.
class PlayerLedgerUpdateData {
public:
    static constexpr unsigned FLAG_NOTHING_UPDATED = 0, FLAG_GOLD_UPDATED = 1, FLAG_COINS_UPDATED = 2,
                              FLAG_GOLD_UNBLOCKED_UPDATED = 4;

    explicit PlayerLedgerUpdateData(unsigned updatedProperties = FLAG_NOTHING_UPDATED)
        : _properties(updatedProperties) {}

    bool get_hasGoldUpdated() const { return _properties & FLAG_GOLD_UPDATED; }
    bool get_hasCoinsUpdated() const { return _properties & FLAG_COINS_UPDATED; }
    bool get_hasGoldUnblockedUpdated() const { return _properties & FLAG_GOLD_UNBLOCKED_UPDATED; }

private:
    unsigned _properties;
};

class PlayerLedgerUpdateSignal : public Signal<const PlayerLedgerUpdateData&> {};

struct PlayerLedger : Counted {
    static Ref<PlayerLedger> parse(Json raw);
    // returns the flags of the amounts that have changed; an amount that `raw` lacks stays
    unsigned parseData(Json raw);

    int gold = 0;
    int goldUnblocked = 0;  // the gold that the player may trade on the market
    CoinAmountData coins;
};

// The player's gold and coins. Without a ledger, all amounts are 0.
class PlayerLedgerModel : public BaseUpdatableModel<PlayerLedger> {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;

    Ref<PlayerLedger> get_playerLedger() const;
    int get_gold() const { return amounts().gold; }
    int get_goldUnblocked() const { return amounts().goldUnblocked; }
    CoinAmountData get_coins() const { return amounts().coins; }
    // A figure for `ApiRequest::provenBy` that proves an order with this price.
    std::function<double()> howOftenPaid(int gold) const;
    void set_gold(int gold);  // after a purchase, until the server reports the new amount

    static constexpr const char *COINS_OF_WAR = "coins_of_war", *COINS_OF_WISDOM = "coins_of_wisdom";
    // Exchanges `amount` coins of this kind for half as many of the other.
    void exchangeCoins(const std::string& currencyOfferType, int amount);

    PlayerLedgerUpdateSignal& get_updateSignal() { return *_ledgerUpdate; }

private:
    PlayerLedger amounts() const;

    Inject<PlayerLedgerUpdateSignal> _ledgerUpdate;
};

}  // namespace korvadia
