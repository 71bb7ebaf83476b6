#include "practice/Feature.h"

namespace korvadia::practice {

extern const Feature marketRules{.fixedData = R"json({
"constants": {
    "market": {"max_exchange_ratio": 3, "max_resources_for_trade": 10000, "min_trading_sum": 100,
               "premium_exchange_trade_duration": 900, "needed_market_level_for_premium_exchange": 5,
               "premium_exchange": {"tax_rate": 0.1, "resource_base_price": 0.01, "stock_size_modifier": 1.0,
                                    "resource_price_elasticity": 0.5},
               "trade_capacity_per_market_level": 400, "trade_capacity_per_market_level_with_office": 600}
}
})json"};

}  // namespace korvadia::practice
