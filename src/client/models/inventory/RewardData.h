#pragma once

#include <string>

#include "core/JsonValue.h"
#include "models/inventory/IStashable.h"

namespace korvadia {

// A won item, while the player hasn't yet decided to use, store or discard it.
class RewardData : public Counted {
public:
    explicit RewardData(Ref<IStashable> item, bool isIslandQuestReward = false, Ref<Counted> data = {})
        : item(std::move(item)), data(std::move(data)), _isIslandQuestReward(isIslandQuestReward) {}

    bool isIslandQuestReward() const { return _isIslandQuestReward; }
    JsonValue get_toParam() const {  // the parameters that claim the reward
        JsonValue parameters = JsonValue::object().set("reward_id", item->get_id());
        if (!eventId.empty()) parameters.set("event_id", eventId);
        return parameters;
    }

    const Ref<IStashable> item;
    const Ref<Counted> data;  // for the reward of an island quest: the chosen side of the quest
    bool isStashable = true;
    bool isTrashable = true;
    std::string eventId;  // the event that has given the reward, if claims have to name it

private:
    bool _isIslandQuestReward;
};

}  // namespace korvadia
