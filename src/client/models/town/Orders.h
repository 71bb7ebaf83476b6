#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "core/Signal.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/town/ResourcesVo.h"
#include "server/time/TimableController.h"

namespace korvadia {

struct BuildingData;

// Anything that runs in a town until a known moment. Times are seconds since 1970, by the server's clock.
class ITownActivity {
public:
    virtual ~ITownActivity() = default;
    virtual int get_completedAtUTC() const = 0;
};

// The first to end comes first.
template <class Activity>
void sortByCompletion(std::vector<Ref<Activity>>& activities) {
    std::stable_sort(activities.begin(), activities.end(),
                     [](auto& a, auto& b) { return a->get_completedAtUTC() < b->get_completedAtUTC(); });
}

// An order as the server knows it.
class ISimpleOrder : public ITownActivity {
public:
    virtual int get_id() const = 0;
    virtual int get_itemsLeft() const = 0;
    virtual std::string get_itemType() const = 0;
    virtual int get_createdAtUTC() const = 0;
};

// The construction or demolition of one level of a building.
struct BuildingOrder : Counted, ISimpleOrder, ITimable {
    static Ref<BuildingOrder> parse(Json raw);

    int get_id() const override { return id; }
    int get_itemsLeft() const override { return 1; }
    std::string get_itemType() const override { return itemType; }
    int get_createdAtUTC() const override { return createdAtUTC; }
    int get_completedAtUTC() const override { return completedAtUTC; }
    int get_completeOrderTimeInSeconds() const { return difference(completedAtUTC, createdAtUTC); }

    double get_timestampInMs() const override { return completedAtUTC * 1000.0; }
    int get_timableId() const override { return id; }
    std::string_view get_notificationType() const override { return "BuildingOrder"; }

    int id = 0;
    int townId = 0;
    std::string itemType;  // the building's id
    bool isTearDown = false;
    int createdAtUTC = 0;
    int completedAtUTC = 0;
    Ref<ResourcesVo> cancelRefund;
};

// Only the last of these orders can be cancelled, and the server isn't told which one is meant.
template <class Order>
bool isLast(int orderId, const std::vector<Ref<Order>>& orders) {
    return !orders.empty() && orders.back()->get_timableId() == orderId;
}

// The progress of an order at one moment. An order that waits for others shows its whole duration.
struct OrderTime {
    int secondsLeft = 0;
    int percent = 0;  // how much is done
    bool isWaiting = false;
    bool operator==(const OrderTime&) const = default;
};
OrderTime timeOf(int createdAtUTC, int completedAtUTC, double serverTimeMs);

// A row of an order queue, as the screens show it.
struct BaseOrderQueueItem : Counted, ITownActivity {
    int get_completedAtUTC() const override { return completedAtUTC; }
    virtual std::string get_textureId() const { return textureId; }
    bool get_cancelable() const { return _cancelable; }
    void set_cancelable(bool cancelable) {
        _cancelable = cancelable;
        onChange.dispatch();
    }
    bool isSameAs(const BaseOrderQueueItem& other) const { return orderId == other.orderId && townId == other.townId; }
    OrderTime timeAt(double serverTimeMs) const { return timeOf(createdAtUTC, completedAtUTC, serverTimeMs); }
    void setCurrentTime(double serverTimeMs) {
        secondsLeftFromCompleteOrderTime = difference(completedAtUTC, roundNearest(serverTimeMs * 0.001));
    }

    int orderId = 0;
    int townId = 0;
    std::string itemType;  // a translated name, or a unit's id in rows for units
    std::string textureId;
    int createdAtUTC = 0;
    int completedAtUTC = 0;
    int completeOrderTimeInSeconds = 0;
    int secondsLeftFromCompleteOrderTime = 0;  // at the moment when the row was made
    Ref<ResourcesVo> refunds;  // what the player gets back if he cancels; in rows for units, for one unit
    Ref<ResourcesVo> costs;
    bool isInstantbuyable = true;
    Signal<> onChange;

private:
    bool _cancelable = false;
};
using IOrder = BaseOrderQueueItem;

struct BuildingOrderQueueItem : BaseOrderQueueItem {
    BuildingOrderQueueItem(Ref<BuildingOrder> order, int currentBuildingLevel);
    BuildingOrderQueueItem(Ref<BuildingOrder> order, const BuildingData& buildData, int currentBuildingLevel,
                           double serverTimeMs);

    bool get_isTornDown() const { return order->isTearDown; }
    const std::string& get_buildingId() const { return order->itemType; }

    const Ref<BuildingOrder> order;
    const int levelFrom, levelTo;
    std::vector<BuildingDependency> missingDependencies;
    bool isFirstItemInQueue = false;
};

struct ResearchOrderQueueItem : BaseOrderQueueItem {};

// The training of some units of one kind.
struct UnitOrderQueueItem : BaseOrderQueueItem, ITimable {
    static constexpr std::string_view TYPE_ALL = "all";
    static Ref<UnitOrderQueueItem> parse(Json raw);

    double get_timestampInMs() const override { return completedAtUTC * 1000.0; }
    int get_timableId() const override { return orderId; }
    std::string_view get_notificationType() const override { return "UnitOrder"; }

    std::string get_textureId() const override;
    std::string get_translatedUnitName() const;
    int get_buildTimePerUnitInSeconds() const;
    int calculateUnitsLeft(double serverTimeMs) const;
    void countDown(double serverTimeMs);  // for the running order: sets `itemsLeft` by the time
    bool isAbleToSpeedUpOrder(int secondsLeft) const { return secondsLeft > double(speedupThreshold) * itemsLeft; }

    std::string unitType;  // "ground" or "naval"
    int unitsOrdered = 0;
    int itemsLeft = 0;
    int speedupThreshold = 0;  // halving the time for gold needs more seconds than this for each unit left
};

// The player wants to have an order finished at once.
struct InstantBuyOrderVo {
    int orderId = 0;
    int goldCosts = 0;
};
struct InstantBuyBuildingOrderVo : InstantBuyOrderVo {
    bool isDemolishOrder = false;
};
struct InstantHealOrderVo {
    std::string heroType;
    int goldCosts = 0;
};
}  // namespace korvadia
