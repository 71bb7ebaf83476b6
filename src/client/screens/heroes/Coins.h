#pragma once

#include "models/heroes/StaticHeroData.h"
#include "models/premium/PlayerLedgerModel.h"
#include "ui/WidgetTools.h"
#include "ui/captions/IconWithText.h"

namespace korvadia {

// The kind of coins that a hero costs: its picture, and its name for the server.
inline const char* coinsOf(const StaticHeroData& hero) {
    return hero.get_isWarHero() ? PlayerLedgerModel::COINS_OF_WAR : PlayerLedgerModel::COINS_OF_WISDOM;
}
inline int amountFor(const StaticHeroData& hero, const CoinAmountData& coins) {
    return hero.get_isWarHero() ? coins.coinsOfWar : coins.coinsOfWisdom;
}

struct CoinAmount : IconWithText {
    explicit CoinAmount(const char* coins, int amount = 0) {
        set_iconTextureName(coins);
        set_iconSize(scaled(50));
        set_textColor(TextFormatPool::YELLOW);
        set_amount(amount);
    }
    void set_amount(int amount) { set_text(std::to_string(amount)); }
};

}  // namespace korvadia
