#include "foundation/dates/Time.h"

#include "core/Number.h"

namespace korvadia {

Time::Time(double seconds) {
    const int whole = boundedInt(seconds);
    _days = whole / 86400;
    _hours = whole % 86400 / 3600;
    _minutes = whole % 3600 / 60;
    _seconds = whole % 60;
}

}  // namespace korvadia
