#pragma once

#include "models/gods/God.h"
#include "models/gods/Power.h"
#include "models/units/Units.h"

namespace korvadia {

// The reward of a quest: `if (const auto units = as<UnitReward>(reward)) …`
struct QuestReward : Counted {
    virtual Ref<ResourcesVo> get_resources() const { return nullptr; }  // what the town may have no room for

    std::string type;  // one of DataQuests::REWARD_TYPE_…
};

// Resources, favor, gold, culture points or coins.
struct ResourceReward : QuestReward {
    Ref<ResourcesVo> get_resources() const override { return resourceElement; }

    Ref<ResourcesVo> resourceElement;
};

struct GodBoundFavorVo : ResourcesVo {
    Ref<God> god;  // null if this world doesn't have the god
};
struct FavorReward : ResourceReward {};  // `resourceElement` is a GodBoundFavorVo

struct PowerReward : QuestReward {
    Ref<ResourcesVo> get_resources() const override { return power ? power->get_resources() : nullptr; }

    Ref<Power> power;  // null if the reward names no power
};

struct UnitReward : QuestReward {
    std::vector<Ref<AUnitVo>> units;  // `count` and `total` tell how many
};

struct QuestRewardFactory {
    static Ref<QuestReward> getRewardForRawData(Json raw);  // null if the game doesn't know the reward's power
};

}  // namespace korvadia
