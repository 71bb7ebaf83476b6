/*
 * Two progress bars that follow the server's clock, which reaches them in milliseconds and is cut
 * to whole seconds. The first only notes the time and marks itself invalid, then computes its
 * value in refreshData and tells its events in draw. The second does everything at once in
 * onHeartbeat.
 */
#include "ui/bars/CountdownBars.h"

#include <algorithm>
#include <cmath>

#include "foundation/dates/DateUtils.h"
#include "ui/Kit.h"
#include "ui/times/HeartbeatMediators.h"

namespace korvadia {

ProgressBarWithHeartbeat::ProgressBarWithHeartbeat(std::string styleName)
    : ProgressBarWithText(false, std::move(styleName)) {
    set_maximum(100);
    set_value(100);
}

void ProgressBarWithHeartbeat::set_isAscending(bool showsElapsedShare) {
    // Read before the change, which overwrites the direction. A fresh bar at 100 jumps to 0 when
    // it becomes ascending; one at 40 keeps its value until the next refresh.
    const bool isAtItsStart = get_value() == (_isAscending ? 0 : 100);
    if (change(_isAscending, showsElapsedShare) && isAtItsStart) set_value(_isAscending ? 0 : 100);
}

void ProgressBarWithHeartbeat::onHeartbeat(double serverTimeMs) {
    _currentTime = std::floor(serverTimeMs / 1000);
    if (isTicking()) invalidate(DATA);
}

void ProgressBarWithHeartbeat::refreshData() {
    if (!isTicking()) return;
    const double left = std::max(0.0, remainingSeconds());
    // With 50 of 200 seconds left the share is 25: a descending bar shows 25, an ascending one 75.
    // The 1 prevents a division by zero.
    const double share = left * 100 / std::max(1, _totalDuration);
    set_value(_totalDuration > 0 ? std::trunc(_isAscending ? 100 - share : share) : 0);
    if (_isTextShown) set_text(DateUtils::convertSecondsToFormattedString(left));
}

// Tells the events last, as a listener may take the bar apart.
void ProgressBarWithHeartbeat::draw() {
    ProgressBarWithText::draw();
    if (!isInvalid(DATA) || !isTicking()) return;
    // With 0 seconds left the bar isn't over yet, only below 0. Both answers are taken before the
    // fields are cleared.
    const bool isBelowThreshold = std::max(0.0, remainingSeconds()) < _threshold, isOver = remainingSeconds() < 0;
    if (isBelowThreshold) _threshold = NONE;
    if (isOver) _finishTime = NONE;
    if (isBelowThreshold) bubble(REMAINING_SECONDS_THRESHOLD);
    if (isOver) bubble(PROGRESS_BAR_FINISHED);
}

ProgressBarWithDuration::ProgressBarWithDuration(std::string styleName)
    : ProgressBarWithText(false, std::move(styleName)) {
    set_maximum(100);
}

void ProgressBarWithDuration::onHeartbeat(double serverTimeMs) {
    const double left = _toBecompletedAt - std::floor(serverTimeMs / 1000);
    // A new end time that has already passed doesn't start the bar, so no completion is told for
    // it.
    if (std::exchange(_timeUpdated, false)) _isRunning = left > 0;
    if (!_isRunning) return;
    if (left > 0) {
        set_value(_duration > 0 ? (_duration - left) * 100 / _duration : 0);
        return set_text(_gettext("Ends in %1s", DateUtils::convertSecondsToFormattedString(left)));
    }
    // Cleared before the event, so that completion is told once.
    _isRunning = false;
    set_text(_gettext("progress completed|Completed"));
    bubble(ON_PROGRESS_COMPLETE, onCompleteParam);
}

void wireCountdownBars(Wiring& wiring) {
    wiring.mediator<ProgressBarWithHeartbeat, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.mediator<ProgressBarWithDuration, HeartbeatTimeLabelMediator, IHeartbeatClient>();
}

}  // namespace korvadia
