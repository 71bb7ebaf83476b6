/*
 * Lists the trades of a town, adds up what it will own once they arrive, and cancels trades.
 */
#include "models/trade/TradesModel.h"

#include <algorithm>

#include "models/town/TownVo.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

std::vector<Ref<Trade>> TradesModel::getTradesForTown(int townId) const {
    std::vector<Ref<Trade>> trades;
    for (Trade& trade : records()) {
        if (trade.originTownID != townId && trade.destinationTownID != townId) continue;
        // Written into the shared record, so listing another town also changes the trades in lists
        // returned earlier.
        trade.currentTownId = townId;
        trades.push_back(&trade);
    }
    // Stable, so trades that arrive in the same second keep the order of the records.
    std::ranges::stable_sort(trades, Trade::sortByArrivalTimeAscending);
    return trades;
}

Ref<ResourcesVo> TradesModel::getExpectedStock(const TownVo& town) const {
    // A clone, as adding to town.resources would change the town's real stock.
    auto stock = town.resources->clone();
    for (const Trade& trade : records()) {
        if (trade.destinationTownID != town.id) continue;
        stock->addWood(trade.resources->get_wood());
        stock->addStone(trade.resources->get_stone());
        stock->addIron(trade.resources->get_iron());
    }
    return stock;
}

void TradesModel::cancelTrade(const Trade& trade) {
    give(ApiRequest("ApiTrade", "cancel").with("id", trade.id).provenBy(howSoonOver(trade.id)));
}

}  // namespace korvadia
