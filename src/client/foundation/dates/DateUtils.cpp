/*
 * Turns durations and moments into texts for the player. Durations are split into days, hours,
 * minutes and seconds, or divided directly, and most get translated labels. Moments go to one
 * KorvaTimeFormatter, which is created on first use, shared between calls and dropped when the
 * locale is set. Because it keeps its settings from call to call, the offset is set anew before it
 * formats. diffServerTime and diffLocalServerToUTC supply the server's clock and zone where the
 * caller names none.
 */
#include "foundation/dates/DateUtils.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "core/Calendar.h"
#include "core/Loop.h"
#include "core/Number.h"
#include "foundation/dates/KorvaTimeFormatter.h"
#include "foundation/dates/Time.h"
#include "foundation/texts/StringUtils.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

constexpr const char* EUROPES_ENGLISH = "en_150";
std::string dateLocale = EUROPES_ENGLISH;
std::unique_ptr<KorvaTimeFormatter> dateFormatter;

KorvaTimeFormatter& formatterAt(DateUtils::Offset offset) {
    if (!dateFormatter) dateFormatter = std::make_unique<KorvaTimeFormatter>(dateLocale);
    // Set on each call, since the formatter may still hold the last caller's offset. Offsets come
    // in seconds and the formatter takes milliseconds: 3600 becomes 3,600,000.
    dateFormatter->set_timeDifferenceToUTCMilliseconds(offset ? *offset * 1000. : DateUtils::diffLocalServerToUTC);
    return *dateFormatter;
}

// Negative numbers get no zero, as it would land before the minus sign.
std::string padded(int number) { return (number >= 0 && number < 10 ? "0" : "") + std::to_string(number); }

std::string days() { return _gettext("days|d"); }
std::string hours() { return _gettext("hours|h"); }
std::string minutes() { return _gettext("minutes|m"); }
std::string seconds() { return _gettext("seconds|s"); }

// With at most one decimal.
std::string rounded(double value) { return StringUtils::toRoundedString(roundNearest(value * 10) / 10, 1); }

}  // namespace

Date Date::now() { return {static_cast<double>(Loop::current().wallTime())}; }

// The international English is filed under Denmark, which writes 14.05 for a time.
void DateUtils::setLocale(const std::string& locale) {
    dateLocale = locale == "en_DK" ? EUROPES_ENGLISH : locale;
    // The formatter is bound to the locale it was made with, so the next use must build another.
    dateFormatter.reset();
}

std::string DateUtils::convertSecondsToFormattedString(double seconds) {
    const Time time(seconds);
    // The days appear only from one day on: 3661 s give 01:01:01.
    return (time.get_days() > 0 ? std::to_string(time.get_days()) + ":" : "") + padded(time.get_hours()) + ":" +
           padded(time.get_minutes()) + ":" + padded(time.get_seconds());
}

std::string DateUtils::getDurationWithLabels(double duration) {
    const Time time(duration);
    return (time.get_days() > 0 ? std::to_string(time.get_days()) + days() + " " : "") + padded(time.get_hours()) +
           hours() + " " + padded(time.get_minutes()) + minutes() + " " + padded(time.get_seconds()) + seconds();
}

std::string DateUtils::getPositiveDurationWithLabels(int currentTimeInSeconds, int finishTimeInSeconds) {
    if (finishTimeInSeconds <= currentTimeInSeconds) return "00h 00m 00s";
    // Subtracting as double avoids an int overflow when the two times lie far apart.
    return convertSecondsToFormattedString(static_cast<double>(finishTimeInSeconds) - currentTimeInSeconds);
}

std::string DateUtils::getDecimalDurationWithLabels(int duration) {
    const Time time(duration);
    if (time.get_days() > 0) return rounded(duration / 86400.) + days();
    // The unit is chosen before rounding, so 86,399 s, which have no full day, are 23.9997 hours
    // and become 24h.
    if (time.get_hours() > 0) return rounded(duration / 3600.) + hours();
    // At least 1, so that 20 s are shown as 1m and not as 0m.
    return std::to_string(std::max(1, time.get_minutes())) + minutes();
}

std::string DateUtils::getRoughDurationWithLabels(int duration) {
    const Time time(duration);
    // Cuts off instead of rounding: 129,600 s, a day and a half, give 1d.
    if (time.get_days() > 0) return std::to_string(time.get_days()) + days();
    if (time.get_hours() > 0) return std::to_string(time.get_hours()) + hours();
    return std::to_string(std::max(1, time.get_minutes())) + minutes();
}

std::string DateUtils::getRoughElapsedTime(int duration) {
    const Time time(duration);
    // A year counts as 365 days, so 364 days are still told in days and 730 make 2 years.
    if (time.get_days() > 364) return _ngettext("%s year ago", "%s years ago", time.get_days() / 365);
    if (time.get_days() > 0) return _ngettext("%s day ago", "%s days ago", time.get_days());
    if (time.get_hours() > 0) return _ngettext("%s hour ago", "%s hours ago", time.get_hours());
    if (time.get_minutes() > 0) return _ngettext("%s minute ago", "%s minutes ago", time.get_minutes());
    return _ngettext("%s second ago", "%s seconds ago", time.get_seconds());
}

std::string DateUtils::getHumanReadableDuration(double duration) {
    const Time time(duration);
    std::string text;
    const auto append = [&](int count, const std::string& phrase) {
        // Units of zero are left out: 3605 s give "1 hour, 5 seconds", and a duration of 0 gives
        // an empty text.
        if (count > 0) text += (text.empty() ? "" : ", ") + phrase;
    };
    append(time.get_days(), _ngettext("%s day", "%s days", time.get_days()));
    append(time.get_hours(), _ngettext("%s hour", "%s hours", time.get_hours()));
    append(time.get_minutes(), _ngettext("%s minute", "%s minutes", time.get_minutes()));
    append(time.get_seconds(), _ngettext("%s second", "%s seconds", time.get_seconds()));
    return text;
}

std::string DateUtils::getRemainingDays(int duration) {
    const int left = Time(duration).get_days();
    // getDuration takes milliseconds. The factor is a double so that the product cannot overflow
    // an int.
    if (left <= 0) return getDuration(duration * 1000.);
    return _ngettext("%s day", "%s days", left) + " " + _gettext("remaining|left");
}

std::string DateUtils::getRemainingDaysOrLessThenOneDayText(int duration) {
    const int left = Time(duration).get_days();
    return left > 0 ? _ngettext("%s day", "%s days", left) : _gettext("less than 1 day remains|< 1 day");
}

std::string DateUtils::getHoursAndMinutesDurationWithLabels(int duration, bool alwaysDisplayMinutes,
                                                            bool isShowingLeadingZeroMinutes) {
    const Time time(duration * 60.);
    // Days are folded into the hours: 1565 minutes are 1 day, 2 hours and 5 minutes, which gives
    // "26h 05m ".
    const int allHours = time.get_days() * 24 + time.get_hours();
    const int rest = time.get_minutes();
    std::string text;
    if (allHours > 0) text += std::to_string(allHours) + hours() + " ";
    // By default full hours stand alone, as in "2h ", and a duration of 0 gives an empty text.
    if (rest > 0 || alwaysDisplayMinutes)
        text += (isShowingLeadingZeroMinutes ? padded(rest) : std::to_string(rest)) + minutes() + " ";
    return text;
}

std::string DateUtils::getDuration(double milliseconds) {
    const int whole = boundedInt(milliseconds / 1000);
    // There is no field for days, so the hours run on past 24; they are not padded.
    return std::to_string(whole / 3600) + ":" + padded(whole % 3600 / 60) + ":" + padded(whole % 60);
}

std::string DateUtils::getDurationWithoutSeconds(double milliseconds) {
    const int whole = boundedInt(milliseconds / 60'000);
    return padded(whole / 60) + hours() + " " + padded(whole % 60) + minutes();
}

std::string DateUtils::convertDurationIntoDurationWithLabels(const std::string& buildTime) {
    // Starts with one empty part, so that each colon opens the next: two colons make the three
    // parts required below.
    std::vector<std::string> parts(1);
    for (const char letter : buildTime)
        if (letter == ':')
            parts.emplace_back();
        else
            parts.back() += letter;
    if (parts.size() != 3) return {};
    const std::string labels[] = {hours(), minutes(), seconds()};
    std::string text;
    // Works on the text alone, without checking for digits, and pads parts of one character:
    // "1:20:3" gives "01h 20m 03s ".
    for (int i = 0; i < 3; ++i) text += (parts[i].size() == 1 ? "0" : "") + parts[i] + labels[i] + " ";
    return text;
}

int DateUtils::getClientGMTOffset(double timestamp) {
    // The factor has 64 bits because present-day seconds times 1000 exceed an int. On a device one
    // hour ahead of UTC the result is -3600.
    return -offsetFromUtc(timestamp == 0 ? Loop::current().wallTime() : boundedInt(timestamp) * std::int64_t{1000});
}

std::string DateUtils::getLocalizedTime(Date date, Offset offset, bool withSeconds) {
    return formatterAt(offset).getLocalizedTime(date, withSeconds);
}

std::string DateUtils::getLocalizedDate(double timeInSeconds, Offset offset) {
    return formatterAt(offset).getLocalizedDate(createDateFromTimestamp(timeInSeconds));
}

std::string DateUtils::getColloquialDate(double timeInSeconds, bool showSeconds, Offset offset) {
    return getColloquialDateTime(createDateFromTimestamp(timeInSeconds), showSeconds,
                                 offset ? *offset * 1000. : diffLocalServerToUTC);
}

std::string DateUtils::getColloquialDateWithServerTime(Date date, bool showSeconds, Offset offset) {
    return getColloquialDateTime(date, showSeconds, offset ? *offset * 1000. : diffLocalServerToUTC, true);
}

std::string DateUtils::getColloquialDateTime(Date date, bool showSeconds, double timeDifferenceToUTCMilliseconds,
                                             bool showStringServerTime, std::optional<Date> today) {
    auto& formatter = formatterAt({});
    // Both switches stay in the shared formatter, so they are set on each call, even to false.
    formatter.set_shouldDisplaySeconds(showSeconds);
    formatter.set_shouldDisplayServerTime(showStringServerTime);
    // Replaces the server's offset, which formatterAt has just set.
    formatter.set_timeDifferenceToUTCMilliseconds(timeDifferenceToUTCMilliseconds);
    // Device time minus diffServerTime is the server's present: a device 5000 ms ahead is set back
    // by 5 s. Around midnight, "Today" thus follows the server's clock.
    return formatter.getColloquialDateTime(date, today.value_or(Date{Date::now().ms - diffServerTime}));
}

}  // namespace korvadia
