#pragma once

#include "models/trade/Trade.h"
#include "server/time/TimableModel.h"

namespace korvadia {

class TradesModel : public TimableModel<Trade> {
public:
    TradesModel() : TimableModel("trades") {}

    // Those from it and to it, the earliest first. Each is seen from this town until it is listed for another.
    std::vector<Ref<Trade>> getTradesForTown(int townId) const;
    void cancelTrade(const Trade& trade);
};

}  // namespace korvadia
