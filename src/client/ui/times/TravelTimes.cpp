/*
 * Stacks three labels and passes each input to those that need it: the duration to the travel time
 * and the arrival, the beat to the arrival and the clock.
 */
#include "ui/times/TravelTimes.h"

#include "ui/WidgetTools.h"
#include "ui/times/ArrivalTimeLabel.h"

namespace korvadia {

TravelTimes::TravelTimes(bool hasClock)
    : LayoutGroup(column({.gap = scaled(12), .across = Align::stretch})),
      _duration(add<DurationLabel>(_gettext("Travel time"))),
      _arrival(add<ArrivalTimeLabel>(_gettext("Arrival"))),
      _clock(add<ServertimeLabel>()) {
    for (DurationLabel* label : std::initializer_list<DurationLabel*>{_duration, _arrival, _clock})
        label->set_lineVisibility(true);
    // The clock is built even if it stays hidden, so onHeartbeat() needs no check.
    setShown(*_clock, hasClock);
}

void TravelTimes::set_duration(int seconds) {
    _duration->set_duration(seconds);
    _arrival->set_duration(seconds);
}

void TravelTimes::onHeartbeat(double serverTimeMs) {
    _arrival->onHeartbeat(serverTimeMs);
    _clock->onHeartbeat(serverTimeMs);
}

}  // namespace korvadia
