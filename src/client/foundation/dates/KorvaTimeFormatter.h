#pragma once

#include <memory>
#include <string>

#include "foundation/dates/Date.h"

namespace korvadia {

// Writes moments as the clocks at some offset from UTC show them, in a language's own style.
class KorvaTimeFormatter {
public:
    explicit KorvaTimeFormatter(const std::string& locale);
    ~KorvaTimeFormatter();

    void set_timeDifferenceToUTCMilliseconds(double difference) { _difference = difference; }
    void set_shouldDisplaySeconds(bool should) { _shouldDisplaySeconds = should; }
    void set_shouldDisplayServerTime(bool should) { _shouldDisplayServerTime = should; }

    // "Today at 14:05", "Tomorrow at 9:30 AM" or "On 05/03/2024 at 14:05", seen from `today`.
    std::string getColloquialDateTime(Date date, Date today) const;
    std::string getLocalizedTime(Date date, bool withSeconds = true) const;
    std::string getLocalizedDate(Date date) const;

private:
    struct Styles;
    std::unique_ptr<Styles> _styles;
    double _difference = 0;
    bool _shouldDisplaySeconds = false;
    bool _shouldDisplayServerTime = false;
};

}  // namespace korvadia
