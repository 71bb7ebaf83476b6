/*
 * Writes moments as ISO 8601 texts in UTC and reads them back. A moment is split into a day
 * number, by flooring its milliseconds to whole days, and the time left within that day; the two
 * parts are formatted or replaced separately. Parsing strips the separators first, so that both
 * forms are read at fixed digit positions. It reports no errors: a field that is absent or has no
 * digits counts as 0.
 */
#include "foundation/dates/DateHelper.h"
#include "core/Number.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <cstdio>

namespace korvadia {

namespace {

constexpr double dayMs = 86'400'000;

std::string isoDate(Date date, const char* format) {
    // Flooring puts -1 ms on day -1, which is 1969-12-31. The limit of 1e7 days, about 27,379
    // years either way, keeps the year within what std::chrono::year can hold.
    const std::chrono::sys_days day(std::chrono::days(toInt(std::clamp(std::floor(date.ms / dayMs), -1e7, 1e7))));
    const std::chrono::year_month_day parts(day);
    char text[32];
    std::snprintf(text, sizeof text, format, static_cast<int>(parts.year()), static_cast<unsigned>(parts.month()),
                  static_cast<unsigned>(parts.day()));
    return text;
}

std::string isoTime(Date date, const char* format) {
    // For -1000 ms this leaves 86,399 s of day -1, so 23:59:59 and not a negative time.
    const int seconds = toInt((date.ms - std::floor(date.ms / dayMs) * dayMs) / 1000);
    char text[32];
    std::snprintf(text, sizeof text, format, seconds / 3600, seconds / 60 % 60, seconds % 60);
    return text;
}

int field(std::string_view text, std::size_t at, std::size_t length) {
    int value = 0;
    // substr throws when it starts beyond the end, so a text cut short yields 0 here instead.
    if (at >= text.size()) return value;
    text = text.substr(at, length);
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

}  // namespace

std::string DateHelper::formatExtendedDate(Date date) { return isoDate(date, "%04d-%02u-%02u"); }
std::string DateHelper::formatBasicDate(Date date) { return isoDate(date, "%04d%02u%02u"); }
std::string DateHelper::formatExtendedTime(Date date) { return isoTime(date, "%02d:%02d:%02d"); }
std::string DateHelper::formatBasicTime(Date date) { return isoTime(date, "%02d%02d%02d"); }

std::string DateHelper::formatExtendedDateTime(Date date) {
    return formatExtendedDate(date) + "T" + formatExtendedTime(date) + "Z";
}

std::string DateHelper::formatBasicDateTime(Date date) {
    return formatBasicDate(date) + "T" + formatBasicTime(date) + "Z";
}

Date DateHelper::parseDateTimeString(std::string_view text) {
    std::string digits(text);
    // "2024-03-05T07:08:09Z" shrinks to "20240305070809": eight digits of date, then the time.
    std::erase_if(digits, [](char letter) { return std::string_view("-:TZ").find(letter) != std::string_view::npos; });
    const auto time = digits.size() > 8 ? std::string_view(digits).substr(8) : std::string_view();
    return parseBasicTime(time, parseBasicDate(digits, {}));
}

Date DateHelper::parseBasicDate(std::string_view text, Date date) {
    const int month = field(text, 4, 2) - 1;  // a month or day beyond its range counts on into the next or previous one
    const std::chrono::year_month first = std::chrono::year(field(text, 0, 4)) / 1 + std::chrono::months(month);
    // 30 February 2024 is 1 February plus 29 days, so 1 March.
    const std::chrono::sys_days day = std::chrono::sys_days(first / 1) + std::chrono::days(field(text, 6, 2) - 1);
    const double timeOfDay = date.ms - std::floor(date.ms / dayMs) * dayMs;
    return {static_cast<double>(day.time_since_epoch().count()) * dayMs + timeOfDay};
}

Date DateHelper::parseBasicTime(std::string_view text, Date date) {
    const double seconds = field(text, 0, 2) * 3600. + field(text, 2, 2) * 60. + field(text, 4, 2);
    // An hour of 24 gives 86,400 s, the midnight that ends the day.
    return {std::floor(date.ms / dayMs) * dayMs + seconds * 1000};
}

}  // namespace korvadia
