#pragma once

#include <cstdint>

namespace korvadia {

// The device's own calendar, summer time included. Moments are ms since 1970.
std::int64_t startOfDay(std::int64_t moment);
int offsetFromUtc(std::int64_t moment);  // seconds; east of Greenwich is positive

}  // namespace korvadia
