/*
 * Reads the driven loop's time, rounded down, or else a system clock that cannot be set.
 */
#include "device/Uptime.h"

#include <cmath>
#include <ctime>

#include "core/Loop.h"

namespace korvadia {

std::int64_t uptime() {
    if (const Loop& loop = Loop::current(); loop.isDriven())
        return static_cast<std::int64_t>(std::floor(loop.processTime()));
#ifdef CLOCK_BOOTTIME
    constexpr clockid_t clock = CLOCK_BOOTTIME;
#else
    constexpr clockid_t clock = CLOCK_MONOTONIC;
#endif
    timespec now{};
    clock_gettime(clock, &now);
    // Widened before multiplying, so a 32-bit `tv_sec` cannot overflow; 12 s and 345,678,901 ns
    // give 12345.
    return std::int64_t{now.tv_sec} * 1000 + now.tv_nsec / 1'000'000;
}

}  // namespace korvadia
