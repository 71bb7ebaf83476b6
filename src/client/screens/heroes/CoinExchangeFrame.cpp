/*
 * Shows the player's two coin balances side by side above one button, and turns a tap on that
 * button into a TRIGGERED event of the frame itself, so that the owner decides where the tap
 * leads.
 */
#include "screens/heroes/CoinExchangeFrame.h"

#include "screens/heroes/Coins.h"

namespace korvadia {

CoinExchangeFrame::CoinExchangeFrame() : LayoutGroup(column({.gap = scaled(14), .across = Align::center})) {
    auto* const amounts = add<LayoutGroup>(row({.gap = scaled(50), .across = Align::center}));
    _war = amounts->add<CoinAmount>(PlayerLedgerModel::COINS_OF_WAR);
    _wisdom = amounts->add<CoinAmount>(PlayerLedgerModel::COINS_OF_WISDOM);
    auto* const exchange = add<KorvaButton>(_gettext("Exchange"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    exchange->resize(scaled(KorvaButton::DEFAULT_WIDTH), scaled(64));
    exchange->set_name("exchange");
    exchange->on(TRIGGERED, this, [this] { raise(TRIGGERED, nullptr); });
}

// Both amounts read 0, the default of `CoinAmount`, until the first call.
void CoinExchangeFrame::set_coinValues(const CoinAmountData& coins) {
    _war->set_amount(coins.coinsOfWar);
    _wisdom->set_amount(coins.coinsOfWisdom);
}

}  // namespace korvadia
