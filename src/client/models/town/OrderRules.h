#pragma once

#include <optional>

#include "core/Inject.h"
#include "models/town/Orders.h"

namespace korvadia {

class ActivitiesRecruitmentModel;
class BuildingAcademyModel;
class BuildingOrderModel;
class BuildingsModel;
class FeatureBlockedModel;
class FeatureModel;
class HeartbeatModel;
class InstantBuyModel;

struct OrderState : OrderTime {
    bool canBeBought() const { return price && secondsLeft > 0 && !isBlocked && !isBeingBought; }
    bool operator==(const OrderState&) const = default;

    // the price for finishing the order at once, 0 if it is free; without a value this world doesn't offer it
    std::optional<int> price;
    // a construction has to wait for another, or the town is about to be attacked while it recruits
    bool isBlocked = false;
    bool isBeingBought = false;
};

// The state of constructions, researches and recruitments, as all bars and rows show it. Also finishes them at once.
class OrderRules : public Listener {
public:
    OrderState stateOf(const BaseOrderQueueItem& order) const;  // now
    static std::string_view getInstantBuyCategory(const BaseOrderQueueItem& order);

    // Hands the order to the model for its kind, which looks for a conquest and asks the player.
    void instantBuy(const BaseOrderQueueItem& order, int goldCosts);

private:
    bool hasUnmetDependencies(const BuildingOrderQueueItem& order) const;

    Inject<ActivitiesRecruitmentModel> _recruitment;
    Inject<BuildingAcademyModel> _academy;
    Inject<BuildingOrderModel> _construction;
    Inject<BuildingsModel> _buildings;
    Inject<FeatureBlockedModel> _blocks;
    Inject<FeatureModel> _features;
    Inject<HeartbeatModel> _heartbeat;
    Inject<InstantBuyModel> _prices;
};

}  // namespace korvadia
