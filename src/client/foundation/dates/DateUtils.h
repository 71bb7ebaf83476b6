#pragma once

#include <optional>
#include <string>

#include "foundation/dates/Date.h"

namespace korvadia {

// Writes durations and moments as people read them. Without an offset from UTC, the server's counts.
struct DateUtils {
    using Offset = std::optional<int>;  // seconds, east of UTC positive

    static inline double diffServerTime = 0;        // device clock minus server clock, ms
    static inline double diffLocalServerToUTC = 0;  // server's time zone minus UTC, ms

    // The language in which dates and times are written.
    static void setLocale(const std::string& locale);

    // From seconds; 90061 s give:
    static std::string convertSecondsToFormattedString(double seconds);  // 1:01:01:01
    static std::string getDurationWithLabels(double seconds);            // 1d 01h 01m 01s
    static std::string getDecimalDurationWithLabels(int seconds);        // 1d; 129600 s: 1.5d
    static std::string getRoughDurationWithLabels(int seconds);          // 1d
    static std::string getHumanReadableDuration(double seconds);         // 1 day, 1 hour, 1 minute, 1 second
    static std::string getRoughElapsedTime(int seconds);                 // 1 day ago
    static std::string getRemainingDays(int seconds);                    // 1 day left; below a day 1:02:05
    static std::string getRemainingDaysOrLessThenOneDayText(int seconds);
    static std::string getPositiveDurationWithLabels(int currentTimeInSeconds, int finishTimeInSeconds);

    static std::string getHoursAndMinutesDurationWithLabels(int minutes, bool alwaysDisplayMinutes = false,
                                                            bool isShowingLeadingZeroMinutes = true);  // "2h 05m "
    static std::string getDuration(double milliseconds);                                               // 25:01:01
    static std::string getDurationWithoutSeconds(double milliseconds);                                 // 25h 01m
    static std::string convertDurationIntoDurationWithLabels(const std::string& buildTime);  // "1:2:3": "01h 02m 03s "

    static double secondsBetweenDates(Date a, Date b) { return (b.ms - a.ms) / 1000; }
    static double secondsBetweenTimestamps(double millisA, double millisB) { return (millisB - millisA) / 1000; }
    static double secondsToMilliseconds(double seconds) { return seconds * 1000; }
    static double millisecondsToSeconds(double milliseconds) { return milliseconds / 1000; }
    static double secondsToHours(double seconds) { return seconds / 3600; }
    static Date createDateFromTimestamp(double seconds) { return {seconds * 1000}; }
    static double dateToTimestamp(Date date) { return date.ms / 1000; }

    // UTC minus the device's time, in seconds, at this moment (0: now). Negated, it is the offset that the other
    // functions take.
    static int getClientGMTOffset(double timestamp = 0);

    static std::string getLocalizedTime(Date date, Offset offset = {}, bool withSeconds = true);
    static std::string getLocalizedDate(double timeInSeconds, Offset offset = {});
    // "Today at 14:05"
    static std::string getColloquialDate(double timeInSeconds, bool showSeconds = false, Offset offset = {});
    // "Today at 14:05 (server time)"
    static std::string getColloquialDateWithServerTime(Date date, bool showSeconds = false, Offset offset = {});
    static std::string getColloquialDateTime(Date date, bool showSeconds, double timeDifferenceToUTCMilliseconds,
                                             bool showStringServerTime = false, std::optional<Date> today = {});
};

}  // namespace korvadia
