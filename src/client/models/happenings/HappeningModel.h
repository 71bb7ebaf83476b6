#pragma once

#include "models/happenings/ILargeIconHappening.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class DataHappeningsFactory;
class HeartbeatModel;

// The timed events that the world has announced at the login: past, running and to come.
class HappeningModel : public BaseModel {
public:
    void initialize(Json initialData);
    void reset();
    bool announce();

    // the first running event that has started, or else the first running event
    Ref<ILargeIconHappening> get_activeHappening() const;
    // The running event of a type, or else the last one that has ended.
    Ref<ILargeIconHappening> getLatestHappening(std::string_view eventType) const;
    bool isEventRunning(double currentTimeMs, std::string_view eventType) const;
    bool isHappeningActive(double currentTimeMs) const;
    double getRemainingHappeningTime(double currentTimeMs) const;

    bool isSummerWheelActive() const;
    bool isChristmasWheelActive() const;
    bool isWheelHappeningActive() const { return isSummerWheelActive() || isChristmasWheelActive(); }
    bool isKorvathlonActive() const;
    bool isFullKorvathlonHappeningActive() const;

    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    Ref<ILargeIconHappening> parseHappening(Json entry) const;
    bool isRunningNow(std::string_view eventType) const;

    std::vector<Ref<ILargeIconHappening>> _activeHappenings;
    Signal<> _updateSignal;
    Inject<DataHappeningsFactory> _factory;
    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
