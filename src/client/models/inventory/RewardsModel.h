#pragma once

#include "core/Event.h"
#include "models/inventory/RewardData.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class RewardsSignalMap;

// Claims rewards. RewardsSignalMap tells of each success.
class RewardsModel : public BaseModel {
public:
    void useReward(const RewardData& reward);
    void store(const RewardData& reward);
    void trash(const RewardData& reward);

    bool isInDoubt = false;  // whether the answer to the last claim was lost

private:
    void claim(const RewardData& reward, std::string_view method, EventId<> success);

    Inject<RewardsSignalMap> _rewards;
};

}  // namespace korvadia
