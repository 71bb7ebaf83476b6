/*
 * Checks the market's rules without a running game: how ratios are written, how slider positions
 * become filters, and which limits outlast a new configuration.
 */
#include <gmock/gmock.h>

#include "core/JsonValue.h"
#include "models/trade/DataMarket.h"
#include "models/trade/FilterData.h"
#include "models/trade/MarketOfferData.h"
#include "models/trade/MarketPlaceHelper.h"
#include "ui/sliders/SliderValues.h"

namespace korvadia {
namespace {

TEST(MarketRules, ARatioHasAOneOnOneSideAndGoldHasNone) {
    const auto shown = [](double ratio, const char* demand = "wood") {
        MarketOfferData offer;
        offer.demandType = demand;
        offer.tradeRatio = ratio;
        return MarketPlaceHelper::createVisibleRatioStringByOffer(offer);
    };
    // A ratio below one is turned round, 1 / 0.25 = 4 on the left, while 1.5 keeps its one on the
    // left.
    EXPECT_EQ(shown(0.25), "4:1");
    EXPECT_EQ(shown(1.5), "1:1.5");
    EXPECT_EQ(shown(1.5, "gold"), "- : -");
    EXPECT_EQ(MarketPlaceHelper::getLeftRatioNumber(0.5), 2);
    EXPECT_EQ(MarketPlaceHelper::getRightRatioNumber(0.5), 1);
    // The values sit on both sides of each border: 200 still has step 10 and 201 already 50.
    for (const auto& [maximum, step] : std::map<int, int>{{200, 10}, {201, 50}, {1000, 50}, {1001, 100}})
        EXPECT_EQ(MarketPlaceHelper::getSliderStepByMaximum(maximum), step) << maximum;
}

TEST(MarketRules, AFilterFindsOffersOfExactlyItsRatio) {
    const auto told = [](double position) {
        const auto filter = FilterData::forRatio(MarketRatioFormatter::calculateInternalRatioByRawRatio(position));
        return std::pair(filter->get_ratio(), filter->get_formattedText());
    };
    // Thirteen tenths above one make 2.3. On the other side, 20 tenths make 3:1, kept as 0.33.
    EXPECT_EQ(told(13), std::pair(2.3, std::string("1:2.3")));
    EXPECT_EQ(told(0), std::pair(1.0, std::string("1:1")));
    EXPECT_EQ(told(-20), std::pair(0.33, std::string("3:1")));
}

TEST(MarketRules, StayWhenTheNextWorldTellsNone) {
    DataMarket market;
    market.initialize(JsonValue::parse(R"({"constants": {"market": {"max_exchange_ratio": 2.5, "min_trading_sum": 100,
        "premium_exchange": {"tax_rate": 0.1}}}})"));
    // The second world brings no constants, so the first values must stay, with 2.5 held as 2.
    market.initialize(JsonValue::parse("{}"));
    EXPECT_EQ(market.maxTradeRatio, 2);
    EXPECT_EQ(market.minResourcesTradeAmount, 100);
    EXPECT_EQ(market.premiumExchange.taxRate, 0.1);
}

}  // namespace
}  // namespace korvadia
