#pragma once

#include <limits>

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Loop.h"

namespace korvadia {

class HeartbeatByMinuteSignal;
class HeartbeatSignal;
class LocalMidnightSignal;

// The server's clock, as far as the answers tell it, and its beat. The device's date may be set meanwhile.
class HeartbeatModel : public Listener {
public:
    void initialize(Json initialData);

    void startHeartbeat();
    void stopHeartbeat() { _timer.stop(); }
    void set_isResting(bool isResting);  // in the background nothing starts it
    bool get_isResting() const { return _isResting; }
    void manualBeat();  // at once; the next follows a second later

    // As an answer tells it. It sets the clock back only by what the clock was ahead when the call was sent.
    void setServerTimeFromUnixTimestamp(int unixTimestamp, int sentAt = std::numeric_limits<int>::max());
    void setLocalServerTimeOffset(int secondsFromUtc);

    double get_currentServertime() const;  // ms; not a number until an answer has told it
    // As it was when somebody last asked: the "now" of records that have no model at hand.
    static inline double currentServerTimeMs = std::numeric_limits<double>::quiet_NaN();
    int get_currentServertimeInSec() const;
    int getCurrentDay(double delayMillis = 0) const;  // of the last beat, in the server's time zone

    Inject<HeartbeatSignal> beatPerSecond;
    Inject<HeartbeatByMinuteSignal> beatPerMinute;
    Inject<LocalMidnightSignal> beatPerDay;

private:
    void onTick();

    Timer _timer{this, &HeartbeatModel::onTick};
    double _timeDiff = std::numeric_limits<double>::quiet_NaN();  // uptime minus server, ms
    double _lastBeat = std::numeric_limits<double>::quiet_NaN();
    double _serverOffsetMs = 0;  // of the server's time zone
    bool _isResting = false;
    int _previousMinute = -1;
    int _currentDay = -1;
};

}  // namespace korvadia
