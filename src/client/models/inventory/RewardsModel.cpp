/*
 * Claims a reward through one of three API methods. The public methods differ only in the method
 * name and success event that they hand to claim, which builds the request and handles both
 * outcomes.
 */
#include "models/inventory/RewardsModel.h"

#include "models/quests/QuestSignals.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"

namespace korvadia {

void RewardsModel::useReward(const RewardData& reward) {
    claim(reward, "execute", RewardsSignalMap::ON_USE_REWARD_SUCCESS);
}

void RewardsModel::store(const RewardData& reward) {
    claim(reward, "stash", RewardsSignalMap::ON_STASH_REWARD_SUCCESS);
}

void RewardsModel::trash(const RewardData& reward) {
    claim(reward, "trash", RewardsSignalMap::ON_TRASH_REWARD_SUCCESS);
}

void RewardsModel::claim(const RewardData& reward, std::string_view method, EventId<> success) {
    // Keeps the item by its Ref, since the reward itself is only borrowed for the call and may be
    // gone when the answer arrives.
    const auto onSuccess = [this, success, item = reward.item] {
        item->isTaken = true;
        _rewards->dispatch(success);
    };
    const auto onFailure = [this](AError& error) {
        // Only an APIResultError counts as a definite answer; other errors leave the claim in
        // doubt.
        isInDoubt = !error.is<APIResultError>();
        onApiRequestFail(error);
    };
    give(ApiRequest("ApiRewardItem", method)
             .withParameters(reward.get_toParam())
             .onSuccess(this, onSuccess)
             .onFailure(this, onFailure));
}

}  // namespace korvadia
