#include "models/trade/TradesModel.h"

#include <algorithm>

#include "server/api/ApiRequest.h"

namespace korvadia {

std::vector<Ref<Trade>> TradesModel::getTradesForTown(int townId) const {
    std::vector<Ref<Trade>> trades;
    for (Trade& trade : records()) {
        if (trade.originTownID != townId && trade.destinationTownID != townId) continue;
        trade.currentTownId = townId;
        trades.push_back(&trade);
    }
    std::ranges::stable_sort(trades, Trade::sortByArrivalTimeAscending);
    return trades;
}

void TradesModel::cancelTrade(const Trade& trade) {
    give(ApiRequest("ApiTrade", "cancel").with("id", trade.id).provenBy(howSoonOver(trade.id)));
}

}  // namespace korvadia
