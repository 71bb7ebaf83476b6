/*
 * Derives the server's time from the device's uptime and sends beats by it. `_timeDiff` is uptime
 * minus server time; while it is NaN, the server's time is unknown and so is every value derived
 * from it. `onTick` sends the beat of the second, and those of the minute and day when they have
 * changed.
 */
#include "server/time/HeartbeatModel.h"

#include <algorithm>
#include <cmath>

#include "core/Calendar.h"
#include "core/Number.h"
#include "device/Uptime.h"
#include "foundation/dates/DateUtils.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

namespace {

constexpr double SECOND = 1000;
constexpr double MILLISECONDS_PER_DAY = 86'400'000;
constexpr double MIDNIGHT_UPDATE_DELAY = 60 * SECOND;

// The minute of the hour, in the device's time zone.
int minuteOf(double moment) {
    // The offset is added in seconds. For example, 5,430 local seconds are 90 whole minutes, which
    // gives minute 30.
    const auto local = static_cast<std::int64_t>(moment) / 1000 + offsetFromUtc(static_cast<std::int64_t>(moment));
    return static_cast<int>(local / 60 % 60);
}

}  // namespace

void HeartbeatModel::initialize(Json initialData) {
    if (const Json offset = initialData["server_gmt_offset"]) setLocalServerTimeOffset(offset.integer());
}

void HeartbeatModel::startHeartbeat() {
    if (!_isResting && !_timer.isRunning()) _timer.repeat(SECOND);
}

void HeartbeatModel::set_isResting(bool isResting) {
    _isResting = isResting;
    if (isResting) stopHeartbeat();
}

void HeartbeatModel::manualBeat() {
    // `startHeartbeat` leaves a running timer alone, so it is stopped first; the next tick then
    // comes a full second after this beat. While resting, the beat is sent but the timer stays
    // off.
    _timer.stop();
    startHeartbeat();  // before the beat, as a listener may throw an error or stop the timer
    beatPerSecond->dispatch(get_currentServertime());
}

void HeartbeatModel::setServerTimeFromUnixTimestamp(int unixTimestamp, int sentAt) {
    const double told = unixTimestamp * SECOND, ahead = std::max(0.0, sentAt * SECOND - told);
    // The clock goes back only by what it was ahead at `sentAt`, not by the answer's travel time.
    // With 100 s told, 103 s at `sentAt` and 104 s now, it is set to 101 s. `told` must be the
    // first argument: `std::max` returns the first if the other is NaN, as it is before any time
    // is known.
    _timeDiff = static_cast<double>(uptime()) - std::max(told, get_currentServertime() - ahead);
}

void HeartbeatModel::setLocalServerTimeOffset(int secondsFromUtc) {
    _serverOffsetMs = secondsFromUtc * SECOND;
    DateUtils::diffLocalServerToUTC = _serverOffsetMs;
}

double HeartbeatModel::get_currentServertime() const {
    currentServerTimeMs = static_cast<double>(uptime()) - _timeDiff;
    if (!std::isnan(_timeDiff)) DateUtils::diffServerTime = Date::now().ms - currentServerTimeMs;
    return currentServerTimeMs;
}

int HeartbeatModel::get_currentServertimeInSec() const { return toInt(roundNearest(get_currentServertime() * 0.001)); }

int HeartbeatModel::getCurrentDay(double delayMillis) const {
    // Counts from the last tick, not from the present moment, so the day can't change between two
    // ticks.
    return toInt((_lastBeat + _serverOffsetMs - delayMillis) / MILLISECONDS_PER_DAY);
}

void HeartbeatModel::onTick() {
    const double now = _lastBeat = get_currentServertime();
    beatPerSecond->dispatch(now);
    // Without a known time only the beat of the second goes out, as converting NaN to an integer
    // is undefined.
    if (std::isnan(now)) return;

    if (const int minute = minuteOf(now); minute != _previousMinute) {
        beatPerMinute->dispatch(now);
        _previousMinute = minute;
    }
    const int day = getCurrentDay(MIDNIGHT_UPDATE_DELAY);
    // A negative `_currentDay` means that no day has been noted yet, so the first one isn't
    // announced as new.
    const bool isNewDay = _currentDay >= 0 && _currentDay != day;
    _currentDay = day;
    if (isNewDay) beatPerDay->dispatch();
}

}  // namespace korvadia
