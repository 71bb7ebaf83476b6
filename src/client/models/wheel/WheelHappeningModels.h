#pragma once

#include <optional>
#include <vector>

#include "models/wheel/CalendarSpotVo.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class NavigationSignal;

// An order for a wheel has ended, perhaps without success, and there is nothing to take.
class WheelHappeningErrorSignal : public Signal<> {};

// The doors of the calendar. Doors for future days have no record.
class WheelHappeningSpotsModel : public BaseUpdatableModel<CalendarSpotVo> {
public:
    static constexpr int NUM_OF_SPOTS = 24;

    void initialize(Json data) override;

    bool get_areKnown() const { return !(records().begin() == records().end()); }
    std::vector<Ref<CalendarSpotVo>> get_spots() const;  // all doors, in their order
    Ref<CalendarSpotVo> getSpot(int spotNumber) const;   // never null
    Ref<CalendarSpotVo> getCurrentDaySpot() const;       // null if the player has already spun today

    void spin(const CalendarSpotVo& spot);
    void refillWheel(const CalendarSpotVo& spot, int estimatedCosts);

private:
    Ref<CalendarSpotVo> parseData(Json record) override;
    void order(const char* method, int spotNumber, int costs, bool isWaitShown);
    void onOrderFailed(AError& error, int spotNumber);

    Inject<WheelHappeningErrorSignal> _errorSignal;
};

// The shards that the player has collected for the final reward.
class WheelCollectionModel : public Listener, public UpdatableModel {
public:
    static constexpr int MAX_SHARDS = 5;

    void initialize(Json data) override;
    void update(Json tree) override;
    void deleteModel(Json) override {}
    void reset() override {
        _shards.reset();
        _refillBaseCost = 0;
        _isRewardUntold = false;
        _shardPositions.clear();
    }
    // shows the final reward when the last shard has come, unless the wheel that has brought it does so
    bool announce();

    int get_shardsCollected() const { return _shards.value_or(0); }
    int get_refillBaseCost() const { return _refillBaseCost; }
    // the slots with shards, which are the same on each wheel
    const std::vector<int>& get_shardPositions() const { return _shardPositions; }
    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    std::optional<int> _shards;  // empty until the number was read
    int _refillBaseCost = 0;
    bool _isRewardUntold = false;
    std::vector<int> _shardPositions;
    Signal<> _updateSignal;
    Inject<NavigationSignal> _navigate;
};

// The changes to the base price of a refill.
class WheelHappeningCostModifierModel : public Listener, public UpdatableModel {
public:
    void initialize(Json data) override;
    void update(Json modifier) override;
    void deleteModel(Json) override {}
    void reset() override { _refillCostModifier = 0, _isFreeRefillPowerActive = false; }

    int get_refillCostModifier() const { return _refillCostModifier; }
    // whether the first refill at each door is free
    bool get_isFreeRefillPowerActive() const { return _isFreeRefillPowerActive; }
    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    void parseData(Json modifier);

    int _refillCostModifier = 0;
    bool _isFreeRefillPowerActive = false;
    Signal<> _updateSignal;
};

}  // namespace korvadia
