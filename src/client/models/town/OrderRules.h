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

    std::optional<int> price;  // of finishing it at once, 0 is free; none: this world doesn't offer that
    bool isBlocked = false;    // a construction waits for another, or an attack on recruits is imminent
    bool isBeingBought = false;
};

// What every bar and row shows of a construction, a research or a recruitment, and how it is finished at once.
class OrderRules : public Listener {
public:
    OrderState stateOf(const BaseOrderQueueItem& order) const;  // now
    static std::string_view getInstantBuyCategory(const BaseOrderQueueItem& order);

    // Through the model of its kind, which checks for a conquest and asks the player.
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
