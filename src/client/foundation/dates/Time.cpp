#include "foundation/dates/Time.h"

#include <cstdint>
#include <limits>
#include <stdexcept>

#include "core/Number.h"

namespace korvadia {

Time::Time(double seconds) {
    if (seconds > std::numeric_limits<std::int32_t>::max())
        throw std::out_of_range("Error: Specified duration out of range!");
    const int whole = boundedInt(seconds);
    _days = whole / 86400;
    _hours = whole % 86400 / 3600;
    _minutes = whole % 3600 / 60;
    _seconds = whole % 60;
}

}  // namespace korvadia
