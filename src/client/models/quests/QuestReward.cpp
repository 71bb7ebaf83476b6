/*
 * Turns a raw quest reward into the QuestReward type that fits its "type". The helpers each build
 * one kind, and the factory writes the type name into what they return. Null comes out only for a
 * power that the game doesn't know; a type that isn't handled gives a plain reward marked
 * REWARD_TYPE_UNKNOWN.
 */
#include "models/quests/QuestReward.h"

#include "models/gods/DataGods.h"
#include "models/gods/DataPowers.h"
#include "models/quests/DataQuests.h"
#include "models/units/UnitsCollection.h"

namespace korvadia {

namespace {

// Kinds whose reward is one number, each with the field that it fills. A row here is enough for
// the factory to handle a further one.
constexpr std::pair<std::string_view, int ResourcesVo::*> SINGLE_AMOUNTS[] = {
    {DataQuests::REWARD_TYPE_GOLD, &ResourcesVo::gold},
    {DataQuests::REWARD_TYPE_CULTURE, &ResourcesVo::culturePoints},
    {DataQuests::REWARD_TYPE_COINS_OF_WAR, &ResourcesVo::coinsOfWar},
    {DataQuests::REWARD_TYPE_COINS_OF_WISDOM, &ResourcesVo::coinsOfWisdom},
};

template <class Reward = ResourceReward>
Ref<QuestReward> resourceReward(Ref<ResourcesVo> resources) {
    auto reward = make<Reward>();
    reward->resourceElement = std::move(resources);
    return reward;
}

Ref<QuestReward> favorReward(Json data) {
    auto favor = make<GodBoundFavorVo>();
    favor->favor = data["favor"].integer();
    favor->god = DataGods::getById(data["god"].text());
    return resourceReward<FavorReward>(favor);
}

// The power's id is the key of the first member in "data". Without any member the reward stays
// valid but has no power, while an unknown id gives null.
Ref<QuestReward> powerReward(Json raw) {
    auto reward = make<PowerReward>();
    const auto named = raw["data"].members();
    if (named.empty()) return reward;
    reward->power = DataPowers::getNewInstance(named.front().key, raw);
    return reward->power ? reward : nullptr;
}

Ref<QuestReward> unitReward(Json counts) {
    UnitsCollection group;
    group.parseUnits(counts, true);
    // Makes `count` agree with `total`, so that either tells the size of the reward.
    for (const auto& unit : group.units) unit->count = unit->total;
    auto reward = make<UnitReward>();
    reward->units = std::move(group.units);
    return reward;
}

}  // namespace

Ref<QuestReward> QuestRewardFactory::getRewardForRawData(Json raw) {
    const std::string type = raw["type"].text();
    // Lets the null of powerReward through, which has no `type` to set.
    const auto named = [](Ref<QuestReward> reward, std::string_view name) {
        if (reward) reward->type = name;
        return reward;
    };
    if (type == DataQuests::REWARD_TYPE_RESOURCES) return named(resourceReward(ResourcesVo::parse(raw["data"])), type);
    if (type == DataQuests::REWARD_TYPE_FAVOR) return named(favorReward(raw["data"]), type);
    if (type == DataQuests::REWARD_TYPE_POWER) return named(powerReward(raw), type);
    if (type == DataQuests::REWARD_TYPE_UNITS) return named(unitReward(raw["data"]), type);
    // The amount stands under the type's own name: for REWARD_TYPE_GOLD, a 50 under that key in
    // "data" makes `gold` 50.
    for (const auto& [kind, amount] : SINGLE_AMOUNTS) {
        if (type != kind) continue;
        const auto resources = make<ResourcesVo>();
        (*resources).*amount = raw["data"][type].integer();
        return named(resourceReward(resources), type);
    }
    return named(make<QuestReward>(), DataQuests::REWARD_TYPE_UNKNOWN);
}

}  // namespace korvadia
