#pragma once

#include <cstdint>

namespace korvadia {

// Milliseconds on a clock that nobody can set and that goes on while the machine sleeps. In a driven loop this is the
// loop's time.
std::int64_t uptime();

}  // namespace korvadia
