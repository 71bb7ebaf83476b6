#include "foundation/dates/Time.h"

#include <cstdint>
#include <limits>
#include <stdexcept>

namespace korvadia {

Time::Time(double seconds) {
    if (!(seconds <= std::numeric_limits<std::int32_t>::max()))
        throw std::out_of_range("Error: Specified duration out of range!");
    const auto whole = static_cast<std::int64_t>(seconds);
    _days = static_cast<int>(whole / 86400);
    _hours = static_cast<int>(whole % 86400 / 3600);
    _minutes = static_cast<int>(whole % 3600 / 60);
    _seconds = static_cast<int>(whole % 60);
}

}  // namespace korvadia
