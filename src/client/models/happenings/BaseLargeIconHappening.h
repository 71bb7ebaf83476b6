#pragma once

#include <limits>

#include "messages/NavigationObject.h"
#include "models/happenings/ILargeIconHappening.h"

namespace korvadia {

// An event as its type, its skin and its time. Without a kind of its own it never starts: it has no icon and greets
// nobody.
class BaseLargeIconHappening : public ILargeIconHappening {
public:
    void setHappeningTime(double startAtMs, double durationMs) override {
        _startsAtMs = startAtMs;
        _endsAtMs = startAtMs + durationMs;
    }
    void initialize() override {}
    void dispose() override {}

    bool isRunning(double timeMs) const override { return _startsAtMs <= timeMs && timeMs <= _endsAtMs; }
    double get_endsAtMs() const override { return _endsAtMs; }
    double getRemainingTime(double timeMs) const override { return _endsAtMs - timeMs; }

    bool isPlayerEligibleForHappening() const override { return false; }
    void start() override { _hasStarted = true; }
    void stop() override { _hasStopped = true; }
    bool hasBeenStarted() const override { return _hasStarted; }
    bool hasBeenStopped() const override { return _hasStopped; }

    bool hasIconTimer() const override { return true; }
    Ref<ISidebarIconDisplayable> get_iconTextureVo() const override { return nullptr; }
    Ref<INavigationObject> get_happeningNatigationTarget() const override { return nullptr; }
    std::vector<Callable<>> get_showInterstitialFunctions() const override { return {}; }

private:
    double _startsAtMs = std::numeric_limits<double>::quiet_NaN(), _endsAtMs = _startsAtMs;
    bool _hasStarted = false, _hasStopped = false;
};

}  // namespace korvadia
