#pragma once

#include "models/premium/PlayerLedgerModel.h"
#include "ui/Kit.h"

namespace korvadia {

struct CoinAmount;

// The player's coins, and a button to their exchange, which raises TRIGGERED.
class CoinExchangeFrame : public LayoutGroup {
public:
    CoinExchangeFrame();

    void set_coinValues(const CoinAmountData& coins);

private:
    CoinAmount *_war, *_wisdom;
};

}  // namespace korvadia
