/*
 * Keeps the player's gold and coins and tells listeners which of them changed. initialize()
 * replaces the ledger, update() merges a record into it, and set_gold() changes the gold locally.
 * The getters read through amounts(), which supplies zeros while there is no ledger.
 */
#include "models/premium/PlayerLedgerModel.h"

#include "server/api/ApiRequest.h"

namespace korvadia {

Ref<PlayerLedger> PlayerLedger::parse(Json raw) {
    auto ledger = make<PlayerLedger>();
    ledger->parseData(raw);
    return ledger;
}

unsigned PlayerLedger::parseData(Json raw) {
    const auto take = [&](int& amount, std::string_view key, unsigned bit) {
        // The present amount is the fallback for a missing key, so such an amount stays and sets
        // no flag.
        const int before = std::exchange(amount, raw[key].integer(amount));
        return amount == before ? 0 : bit;
    };
    // The single | matters: || would stop at the first change and leave the other amounts unread.
    // Both kinds of coins share one flag.
    return take(gold, "gold", PlayerLedgerUpdateData::FLAG_GOLD_UPDATED) |
           take(goldUnblocked, "unblocked_gold", PlayerLedgerUpdateData::FLAG_GOLD_UNBLOCKED_UPDATED) |
           take(coins.coinsOfWar, "coins_of_war", PlayerLedgerUpdateData::FLAG_COINS_UPDATED) |
           take(coins.coinsOfWisdom, "coins_of_wisdom", PlayerLedgerUpdateData::FLAG_COINS_UPDATED);
}

void PlayerLedgerModel::initialize(Json initialData) {
    reset();
    store(initialData["player_ledger"]);
    _ledgerUpdate->dispatch(
        PlayerLedgerUpdateData(PlayerLedgerUpdateData::FLAG_GOLD_UPDATED | PlayerLedgerUpdateData::FLAG_COINS_UPDATED));
}

void PlayerLedgerModel::update(Json record) {
    const auto ledger = get_playerLedger();
    // Without a ledger or an "id" the record is ignored. Otherwise the signal is sent even if no
    // amount changed, and then carries no flags.
    if (ledger && record.has("id")) _ledgerUpdate->dispatch(PlayerLedgerUpdateData(ledger->parseData(record)));
}

Ref<PlayerLedger> PlayerLedgerModel::get_playerLedger() const { return _data.empty() ? nullptr : &*records().begin(); }

PlayerLedger PlayerLedgerModel::amounts() const {
    const auto ledger = get_playerLedger();
    return ledger ? *ledger : PlayerLedger();
}

std::function<double()> PlayerLedgerModel::howOftenPaid(int gold) const {
    // Reads the gold at each call, so the figure rises by 1 with a payment: at a price of 50, 200
    // gold gives -4 and 150 gives -3. The price must not be 0, and the model must outlive the
    // function.
    return [=, this] { return -double(get_gold()) / gold; };
}

void PlayerLedgerModel::set_gold(int gold) {
    const auto ledger = get_playerLedger();
    if (!ledger) return;
    ledger->gold = gold;
    _ledgerUpdate->dispatch(PlayerLedgerUpdateData(PlayerLedgerUpdateData::FLAG_GOLD_UPDATED));
}

void PlayerLedgerModel::exchangeCoins(const std::string& currencyOfferType, int amount) {
    give(ApiRequest("ApiMobileHeroes", "exchangeCoins").with("type", currencyOfferType).with("amount", amount));
}

}  // namespace korvadia
