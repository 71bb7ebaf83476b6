#pragma once

#include "models/inventory/StashablePower.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class HeartbeatModel;
class NavigationSignal;
class PersistentStorageEventHelper;
class RewardsSignalMap;
class TimableController;

// The mermaid, who visits the town with a gift. The times are the server's, in seconds.
class MermaidModel : public BaseModel, public UpdatableModel {
public:
    void postConstruct();
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override { _state = {}; }
    bool announce();

    bool isHappeningActive(double timeInSeconds) const {  // including the first and the last moment
        return _state.startsAtInSeconds <= timeInSeconds && timeInSeconds <= _state.endsAtInSeconds;
    }
    bool get_isVisible() const { return _state.isVisible; }
    double get_endsAtMs() const { return _state.endsAtInSeconds * 1000; }
    Ref<StashablePower> get_reward() const { return _state.reward; }  // null if the game doesn't know the power

    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    void read(Json record);

    struct {
        double startsAtInSeconds = std::numeric_limits<double>::quiet_NaN(), endsAtInSeconds = startsAtInSeconds;
        bool isVisible = false;
        Ref<StashablePower> reward;
    } _state;
    Signal<> _updateSignal;
    Inject<HeartbeatModel> _heartbeat;
    Inject<NavigationSignal> _navigate;
    Inject<PersistentStorageEventHelper> _seen;
    Inject<RewardsSignalMap> _rewards;
    Inject<TimableController> _timables;
};

}  // namespace korvadia
