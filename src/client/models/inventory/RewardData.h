#pragma once

#include <string>

#include "core/JsonValue.h"
#include "models/inventory/IStashable.h"

namespace korvadia {

// A won item that waits for the player's choice: to use it, store it or discard it.
class RewardData : public Counted {
public:
    explicit RewardData(Ref<IStashable> item, bool isIslandQuestReward = false, Ref<Counted> data = {})
        : item(std::move(item)), data(std::move(data)), _isIslandQuestReward(isIslandQuestReward) {}

    bool isIslandQuestReward() const { return _isIslandQuestReward; }
    JsonValue get_toParam() const {  // of its claim
        JsonValue parameters = JsonValue::object().set("reward_id", item->get_id());
        if (!eventId.empty()) parameters.set("event_id", eventId);
        return parameters;
    }

    const Ref<IStashable> item;
    const Ref<Counted> data;  // of an island quest's reward: the quest's side
    bool isStashable = true;
    bool isTrashable = true;
    std::string eventId;  // of the event that has given it, if it is one that claims name

private:
    bool _isIslandQuestReward;
};

}  // namespace korvadia
