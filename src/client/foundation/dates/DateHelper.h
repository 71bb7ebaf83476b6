#pragma once

#include <string>
#include <string_view>

#include "foundation/dates/Date.h"

namespace korvadia {

// ISO 8601 texts, in UTC.
struct DateHelper {
    static std::string formatExtendedDateTime(Date date);  // 2024-03-05T07:08:09Z
    static std::string formatBasicDateTime(Date date);     // 20240305T070809Z
    static std::string formatExtendedDate(Date date);
    static std::string formatBasicDate(Date date);
    static std::string formatExtendedTime(Date date);
    static std::string formatBasicTime(Date date);

    // Either form; what follows the seconds is ignored.
    static Date parseDateTimeString(std::string_view text);
    // Change the day or the time alone.
    static Date parseBasicDate(std::string_view text, Date date = Date::now());
    static Date parseBasicTime(std::string_view text, Date date = Date::now());
};

}  // namespace korvadia
