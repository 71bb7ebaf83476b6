#pragma once

namespace korvadia {

// A moment: milliseconds since 1970, UTC.
struct Date {
    double ms = 0;

    static Date now();
    auto operator<=>(const Date&) const = default;
};

}  // namespace korvadia
