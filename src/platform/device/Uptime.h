#pragma once

#include <cstdint>

namespace korvadia {

// Milliseconds on a clock that nobody can set and that counts sleep. A driven loop's time, where there is one.
std::int64_t uptime();

}  // namespace korvadia
