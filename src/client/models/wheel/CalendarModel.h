#pragma once

#include "server/sync/ReadingModel.h"

namespace korvadia {

class HappeningModel;
class LocalMidnightSignal;
class ReadAgainSignal;
class WheelCollectionModel;
class WheelHappeningCostModifierModel;
class WheelHappeningSpotsModel;

// The reward for five shards. A reward of an unknown type has neither picture nor text.
struct ShardReward {
    static constexpr std::string_view REWARD_TYPE_ADVISORS = "advisors", REWARD_TYPE_HERO = "hero";

    bool isHeroRewardEnabled() const { return rewardType == REWARD_TYPE_HERO; }
    bool isAdvisorsRewardEnabled() const { return rewardType == REWARD_TYPE_ADVISORS; }

    std::string rewardType;
    std::string heroType;  // only for a hero
};

// The event of the wheel in this world. The model reads doors, shards and prices when the event starts, at midnight,
// and after an order that has failed.
class CalendarModel : public ReadingModel {
public:
    void postConstruct();
    void initialize(Json initialData);
    void reset();
    void loadData();

    const ShardReward& get_shardReward() const { return _shardReward; }

private:
    void onAdventDataLoaded(Json data);

    ShardReward _shardReward;
    Inject<HappeningModel> _happenings;
    Inject<LocalMidnightSignal> _midnight;
    Inject<ReadAgainSignal> _readAgain;
    Inject<WheelCollectionModel> _collection;
    Inject<WheelHappeningCostModifierModel> _costs;
    Inject<WheelHappeningSpotsModel> _spots;
};

}  // namespace korvadia
