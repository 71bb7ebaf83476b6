#pragma once

#include <limits>

#include "core/Inject.h"
#include "core/Signal.h"
#include "foundation/ScreenTable.h"
#include "messages/NavigationObject.h"
#include "models/happenings/ILargeIconHappening.h"

namespace korvadia {

class HappeningModel;
class HeartbeatByMinuteSignal;
class HeartbeatModel;
class LoginCompleteSignal;
class PersistentStorageEventHelper;
class ToggleEventIconSignal;

// Base of the events. Once a minute the event checks whether it has to start or to stop, and it has the player greeted
// once. An event of a type for which there is no subclass never starts.
class BaseLargeIconHappening : public Listener, public ILargeIconHappening {
public:
    void setHappeningTime(double startAtMs, double durationMs) override {
        _startsAtMs = startAtMs;
        _endsAtMs = startAtMs + durationMs;
    }
    void initialize() override;
    void dispose() override;

    bool isRunning(double timeMs) const override { return _startsAtMs <= timeMs && timeMs <= _endsAtMs; }
    double get_endsAtMs() const override { return _endsAtMs; }
    double getRemainingTime(double timeMs) const override { return _endsAtMs - timeMs; }

    bool isPlayerEligibleForHappening() const override { return false; }
    void start() override;
    void stop() override;
    bool hasBeenStarted() const override { return _hasStarted; }
    bool hasBeenStopped() const override { return _hasStopped; }

    bool hasIconTimer() const override { return true; }
    Ref<ISidebarIconDisplayable> get_iconTextureVo() const override { return nullptr; }
    Ref<INavigationObject> get_happeningNatigationTarget() const override;
    bool announce() override;
    void rememberWelcome() override;

protected:
    // The screen that greets the player, and the key under which the device stores the end of the event that has
    // greeted him last. If there is no such screen, nobody is greeted.
    virtual ScreenRow::Key getWelcomeScreenId() const { return {ScreenRow::POP_UP_SCREEN, ""}; }
    virtual std::string_view getWelcomeKey() const { return {}; }
    virtual void dispatchToggleEventIconSignal(bool isShown);

    Inject<HeartbeatModel> _heartbeat;
    Inject<NavigationSignal> _navigate;
    Inject<PersistentStorageEventHelper> _seen;

private:
    void onWorldLoginComplete();
    void onHeartbeat(double serverTimeMs);

    double _startsAtMs = std::numeric_limits<double>::quiet_NaN(), _endsAtMs = _startsAtMs;
    bool _hasStarted = false, _hasStopped = false;
    Inject<HappeningModel> _happenings;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<LoginCompleteSignal> _loginComplete;
    Inject<ToggleEventIconSignal> _toggleEventIcon;
};

}  // namespace korvadia
