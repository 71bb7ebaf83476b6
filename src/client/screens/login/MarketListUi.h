#pragma once

#include "models/account/MarketModel.h"
#include "ui/lists/BaseList.h"

namespace korvadia {

class MarketListUi : public BaseList {
public:
    static constexpr EventId<const Market&> MARKET_SELECTED{"MARKET_SELECTED"};  // bubbles

    MarketListUi();

    void set_markets(const std::vector<Market>& markets);
    void set_selectedMarket(const Market& market);  // highlights one of the markets and scrolls to it

protected:
    void draw() override;

private:
    bool _isSelectionNew = false;
    std::vector<Market> _markets;
};

}  // namespace korvadia
