#pragma once

#include "server/time/HeartbeatSignal.h"
#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

// Empties as the server's clock nears an end, or fills up if it is ascending. It starts when the end and the whole
// duration are set. Its events bubble after the bar has been drawn.
class ProgressBarWithHeartbeat : public ProgressBarWithText, public IHeartbeatClient {
public:
    static constexpr EventId<> PROGRESS_BAR_FINISHED{"progress_bar_with_heartbeat_finished"};
    static constexpr EventId<> REMAINING_SECONDS_THRESHOLD{"remaining_seconds_threshold"};
    static constexpr int NONE = -1;

    explicit ProgressBarWithHeartbeat(std::string styleName = {});

    void set_finishTime(int serverSeconds) { change(_finishTime, serverSeconds); }
    void set_totalDuration(int seconds) { change(_totalDuration, seconds); }
    // REMAINING_SECONDS_THRESHOLD is told once, when less is left
    void set_remainingSecondsEventThreshold(int seconds) { _threshold = seconds; }
    void set_isAscending(bool showsElapsedShare);
    void set_isTextShown(bool isShown) { change(_isTextShown, isShown); }
    void set_enableTick(bool isTicking) { change(_enableTick, isTicking); }

    void onHeartbeat(double serverTimeMs) override;

protected:
    void draw() override;
    void refreshData() override;

private:
    bool isTicking() const { return _enableTick && _currentTime && _finishTime != NONE && _totalDuration != NONE; }
    double remainingSeconds() const { return _finishTime - *_currentTime; }

    int _finishTime = NONE, _totalDuration = NONE, _threshold = NONE;
    std::optional<double> _currentTime;
    bool _isAscending = false, _isTextShown = true, _enableTick = true;
};

// Tells how long something still takes, and then that it has ended. A new end shows at the next tick.
class ProgressBarWithDuration : public ProgressBarWithText, public IHeartbeatClient {
public:
    static constexpr EventId<std::string> ON_PROGRESS_COMPLETE{
        "com.dravenholt.korvadia.mvcs.view.general.progressbar.ON_PROGRESS_COMPLETE"};

    explicit ProgressBarWithDuration(std::string styleName = {});

    void set_toBecompletedAt(int serverSeconds) { _toBecompletedAt = serverSeconds, _timeUpdated = true; }
    void set_duration(int seconds) {
        if (seconds > 0) _duration = seconds;
    }

    void onHeartbeat(double serverTimeMs) override;

    std::string onCompleteParam;

private:
    int _toBecompletedAt = 0, _duration = 0;
    bool _timeUpdated = false, _isRunning = false;
};

}  // namespace korvadia
