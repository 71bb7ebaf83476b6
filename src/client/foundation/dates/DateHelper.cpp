#include "foundation/dates/DateHelper.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>

#include "core/Number.h"

namespace korvadia {

std::string DateHelper::formatExtendedDateTime(Date date) {
    constexpr double dayMs = 86'400'000;
    const double day = std::floor(date.ms / dayMs);
    const std::chrono::year_month_day parts(
        std::chrono::sys_days(std::chrono::days(toInt(std::clamp(day, -1e7, 1e7)))));
    const int seconds = toInt((date.ms - day * dayMs) / 1000);
    char text[48];
    std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02dZ", static_cast<int>(parts.year()),
                  static_cast<unsigned>(parts.month()), static_cast<unsigned>(parts.day()), seconds / 3600,
                  seconds / 60 % 60, seconds % 60);
    return text;
}

}  // namespace korvadia
