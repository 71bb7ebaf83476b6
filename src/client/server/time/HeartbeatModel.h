#pragma once

#include <limits>

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Loop.h"

namespace korvadia {

class HeartbeatByMinuteSignal;
class HeartbeatSignal;
class LocalMidnightSignal;

// The server's clock, which is set by the answers, and a beat each second. The clock goes on evenly even if somebody
// changes the device's date.
class HeartbeatModel : public Listener {
public:
    void initialize(Json initialData);

    void startHeartbeat();
    void stopHeartbeat() { _timer.stop(); }
    void set_isResting(bool isResting);  // while the app is in the background, nothing starts the heartbeat
    bool get_isResting() const { return _isResting; }
    void manualBeat();  // beats at once, and then a second later

    // Sets the clock by an answer. The clock goes back only by as much as it was ahead when the call was sent.
    void setServerTimeFromUnixTimestamp(int unixTimestamp, int sentAt = std::numeric_limits<int>::max());
    void setLocalServerTimeOffset(int secondsFromUtc);

    double get_currentServertime() const;  // in ms; not a number until an answer has told the time
    // The time that get_currentServertime() last returned, for records, which can't ask this model.
    static inline double currentServerTimeMs = std::numeric_limits<double>::quiet_NaN();
    int get_currentServertimeInSec() const;
    int getCurrentDay(double delayMillis = 0) const;  // the day of the last beat, in the server's time zone

    Inject<HeartbeatSignal> beatPerSecond;
    Inject<HeartbeatByMinuteSignal> beatPerMinute;
    Inject<LocalMidnightSignal> beatPerDay;

private:
    void onTick();

    Timer _timer{this, &HeartbeatModel::onTick};
    double _timeDiff = std::numeric_limits<double>::quiet_NaN();  // uptime minus server, ms
    double _lastBeat = std::numeric_limits<double>::quiet_NaN();
    double _serverOffsetMs = 0;  // the difference between the server's time zone and UTC
    bool _isResting = false;
    int _previousMinute = -1;
    int _currentDay = -1;
};

}  // namespace korvadia
