/*
 * Lays out the two sides of a trade with the ratio between them, for the detail screens of foreign
 * and own offers. The caller decides which goods are received and which are paid, and passes them
 * to showGoods; showRatio is separate because the ratio stays the same while the chosen amounts
 * change.
 */
#pragma once

#include "models/trade/MarketOfferData.h"
#include "models/trade/MarketPlaceHelper.h"
#include "ui/Kit.h"
#include "widgets/trade/MarketResource.h"
#include "widgets/trade/TradeRatioDisplay.h"

namespace korvadia {

// What the player gets and pays in a trade, and the ratio between them.
class OfferTerms : public LayoutGroup {
public:
    OfferTerms() : LayoutGroup(row({.gap = scaled(12), .across = Align::end})) {
        _get = addSide("market_receive");
        _ratio = add<TradeRatioDisplay>();
        // The ratio's 28 percent and the 36 of each side add up to 100, so a change to one width
        // calls for a change to the others.
        _ratio->anchor().percentWidth(28);
        _pay = addSide("market_give");
    }

    void showRatio(const MarketOfferData& offer) {
        // A ratio that is not a number has no left and right part to show, so it is treated like a
        // gold trade.
        if (offer.get_isGoldTrade() || std::isnan(offer.tradeRatio)) return _ratio->setTradeRatioNotAvailable();
        _ratio->setTradeRatio(MarketPlaceHelper::getLeftRatioNumber(offer.tradeRatio),
                              MarketPlaceHelper::getRightRatioNumber(offer.tradeRatio));
    }
    void showGoods(const std::string& got, int gotAmount, const std::string& paid, int paidAmount) {
        _get->show(got, gotAmount);
        _pay->show(paid, paidAmount);
    }

private:
    MarketResource* addSide(const char* icon) {
        auto* const side = add<LayoutGroup>(column({.gap = scaled(6), .across = Align::stretch}));
        side->anchor().percentWidth(36);
        side->add<LayoutGroup>(row({.along = Align::center}))->add<AssetLoadedImage>(icon);
        return side->add<MarketResource>();
    }

    MarketResource *_get, *_pay;
    TradeRatioDisplay* _ratio;
};

}  // namespace korvadia
