#pragma once

#include "models/trade/Trade.h"
#include "server/time/TimableModel.h"

namespace korvadia {

struct TownVo;

class TradesModel : public TimableModel<Trade> {
public:
    TradesModel() : TimableModel("trades") {}

    // The trades from and to a town, the first to arrive first. Each Trade describes the view of the town for which it
    // was last listed.
    std::vector<Ref<Trade>> getTradesForTown(int townId) const;
    Ref<ResourcesVo> getExpectedStock(const TownVo& town) const;  // with all goods that are on their way to the town
    void cancelTrade(const Trade& trade);
};

}  // namespace korvadia
