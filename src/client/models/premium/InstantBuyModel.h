#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "server/sync/BaseModel.h"

namespace korvadia {

class LogErrorSignals;

// The price for work that has at most so many seconds left.
struct InstantBuyPriceVo {
    int secondsThreshold = 0;
    int goldCost = 0;
};

// The prices for finishing work at once. The server accepts an order only with exactly this price.
class InstantBuyModel : public BaseModel {
public:
    static constexpr std::string_view BUILDING_CONSTRUCTION = "InstantBuy_Building_Construction";
    static constexpr std::string_view HERO_HEALING = "InstantBuy_Hero_Healing";
    static constexpr std::string_view RESEARCH = "InstantBuy_Research";
    static constexpr std::string_view UNIT_RECRUITMENT = "InstantBuy_Unit_Recruitment";

    void initialize(Json initialData);
    void reset() { _instantBuyPriceTables.clear(); }

    // Call this first: without prices, getGoldCost() returns 0 although the work isn't free.
    bool hasPrices(std::string_view instantBuyCategory) const;
    int getGoldCost(int seconds, std::string_view instantBuyCategory) const;

private:
    void parsePrices(Json priceTable, std::string_view instantBuyCategory);

    Inject<LogErrorSignals> _logErrorSignals;
    std::map<std::string_view, std::vector<InstantBuyPriceVo>> _instantBuyPriceTables;  // the shortest time comes first
};

}  // namespace korvadia
