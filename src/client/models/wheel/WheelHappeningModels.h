#pragma once

#include <optional>
#include <vector>

#include "models/wheel/CalendarSpotVo.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class NavigationSignal;

// An order for a wheel has ended, well or not, and nothing waits there.
class WheelHappeningErrorSignal : public Signal<> {};

// The doors of the calendar. Those of days to come have no record.
class WheelHappeningSpotsModel : public BaseUpdatableModel<CalendarSpotVo> {
public:
    static constexpr int NUM_OF_SPOTS = 24;

    void initialize(Json data) override;

    bool get_areKnown() const { return !(records().begin() == records().end()); }
    std::vector<Ref<CalendarSpotVo>> get_spots() const;  // all, in their order
    Ref<CalendarSpotVo> getSpot(int spotNumber) const;   // always one
    Ref<CalendarSpotVo> getCurrentDaySpot() const;       // none: he has spun today

    void spin(const CalendarSpotVo& spot);
    void refillWheel(const CalendarSpotVo& spot, int estimatedCosts);

private:
    Ref<CalendarSpotVo> parseData(Json record) override;
    void order(const char* method, int spotNumber, int costs, bool isWaitShown);
    void onOrderFailed(AError& error, int spotNumber);

    Inject<WheelHappeningErrorSignal> _errorSignal;
};

// The shards that he has gathered for the final reward.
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
    bool announce();  // the final reward, once the last shard is there; the wheel that has won it does so itself

    int get_shardsCollected() const { return _shards.value_or(0); }
    int get_refillBaseCost() const { return _refillBaseCost; }
    const std::vector<int>& get_shardPositions() const { return _shardPositions; }  // on each wheel
    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    std::optional<int> _shards;  // none: it has not been read
    int _refillBaseCost = 0;
    bool _isRewardUntold = false;
    std::vector<int> _shardPositions;
    Signal<> _updateSignal;
    Inject<NavigationSignal> _navigate;
};

// What a refill costs, beside its base price.
class WheelHappeningCostModifierModel : public Listener, public UpdatableModel {
public:
    void initialize(Json data) override;
    void update(Json modifier) override;
    void deleteModel(Json) override {}
    void reset() override { _refillCostModifier = 0, _isFreeRefillPowerActive = false; }

    int get_refillCostModifier() const { return _refillCostModifier; }
    bool get_isFreeRefillPowerActive() const { return _isFreeRefillPowerActive; }  // the first at each door is free
    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    void parseData(Json modifier);

    int _refillCostModifier = 0;
    bool _isFreeRefillPowerActive = false;
    Signal<> _updateSignal;
};

}  // namespace korvadia
