/*
 * Finds local midnight and the offset from UTC through the C library.
 */
#include "core/Calendar.h"

#include <ctime>

namespace korvadia {

namespace {

std::tm localTime(std::int64_t moment) {
    // Rounds down before 1970 too: -1 ms falls in second -1.
    const std::time_t seconds = moment / 1000 - (moment % 1000 < 0);
    std::tm local{};
    localtime_r(&seconds, &local);
    return local;
}

}  // namespace

std::int64_t startOfDay(std::int64_t moment) {
    std::tm day = localTime(moment);
    day.tm_hour = day.tm_min = day.tm_sec = 0;
    // Lets mktime decide about summer time, which may change between midnight and the moment.
    day.tm_isdst = -1;
    return std::int64_t{1000} * std::mktime(&day);
}

int offsetFromUtc(std::int64_t moment) { return static_cast<int>(localTime(moment).tm_gmtoff); }

}  // namespace korvadia
