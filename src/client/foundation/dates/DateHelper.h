#pragma once

#include <string>

#include "foundation/dates/Date.h"

namespace korvadia {

// ISO 8601 texts, in UTC.
struct DateHelper {
    static std::string formatExtendedDateTime(Date date);  // 2024-03-05T07:08:09Z
};

}  // namespace korvadia
