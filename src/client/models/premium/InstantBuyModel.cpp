/*
 * Turns the server's prices into one sorted table per category and looks up what finishing some
 * work costs. initialize() replaces all tables, and hasPrices() tells whether a category can be
 * priced at all.
 */
#include "models/premium/InstantBuyModel.h"

#include <algorithm>

#include "core/Number.h"
#include "foundation/CtraceHelper.h"
#include "messages/LogErrorSignals.h"

namespace korvadia {

void InstantBuyModel::initialize(Json initialData) {
    // The old tables go first, so if the new data has no prices, no outdated ones remain.
    reset();
    const Json prices = initialData["data_instant_buy"]["prices"];
    if (!prices) return;
    parsePrices(prices["building"], BUILDING_CONSTRUCTION);
    parsePrices(prices["hero"], HERO_HEALING);
    parsePrices(prices["research"], RESEARCH);
    parsePrices(prices["unit"], UNIT_RECRUITMENT);
}

void InstantBuyModel::parsePrices(Json priceTable, std::string_view instantBuyCategory) {
    auto& steps = _instantBuyPriceTables[instantBuyCategory];
    for (const auto& [seconds, gold] : priceTable.members()) steps.push_back({toInt(seconds), gold.integer()});
    // The lookup in getGoldCost() is a binary search and needs ascending thresholds. They are
    // sorted as numbers, since as text "1200" would come before "300".
    std::ranges::sort(steps, {}, &InstantBuyPriceVo::secondsThreshold);
}

bool InstantBuyModel::hasPrices(std::string_view instantBuyCategory) const {
    const auto table = _instantBuyPriceTables.find(instantBuyCategory);
    return table != _instantBuyPriceTables.end() && !table->second.empty();
}

int InstantBuyModel::getGoldCost(int seconds, std::string_view instantBuyCategory) const {
    const auto table = _instantBuyPriceTables.find(instantBuyCategory);
    if (table == _instantBuyPriceTables.end()) {
        CtraceHelper::addTrace("Error! Accessing an unknown instantBuy category: " + std::string(instantBuyCategory));
        return 0;
    }
    const auto& steps = table->second;
    if (steps.empty()) {
        _logErrorSignals->logMessage("Attempted access of instantBuyPrices index that is not existing!");
        return 0;
    }
    // Finds the first threshold that isn't below the time left. With steps at 300 and 600 seconds,
    // 300 costs the first price, 301 the second, and 900, beyond the last step, also the second.
    const auto step = std::ranges::lower_bound(steps, seconds, {}, &InstantBuyPriceVo::secondsThreshold);
    return (step == steps.end() ? steps.back() : *step).goldCost;
}

}  // namespace korvadia
