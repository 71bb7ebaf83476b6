#pragma once

#include "models/gods/Power.h"
#include "models/units/Units.h"

namespace korvadia {

// What a quest brings: `if (const auto units = as<UnitReward>(reward)) …`
struct QuestReward : Counted {
    std::string type;  // one of DataQuests::REWARD_TYPE_…
};

// Resources, favor, gold, culture points or coins.
struct ResourceReward : QuestReward {
    Ref<ResourcesVo> resourceElement;
};

struct GodBoundFavorVo : ResourcesVo {
    std::string godName;
};
struct FavorReward : ResourceReward {};  // its element is a GodBoundFavorVo

struct PowerReward : QuestReward {
    Ref<Power> power;  // none: the reward names none
};

struct UnitReward : QuestReward {
    std::vector<Ref<AUnitVo>> units;  // `count` and `total` say how many
};

struct QuestRewardFactory {
    static Ref<QuestReward> getRewardForRawData(Json raw);  // none: a power that can't be built
};

}  // namespace korvadia
