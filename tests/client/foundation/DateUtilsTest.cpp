/*
 * Pins the texts that DateUtils makes of durations and moments, and the ISO strings that
 * DateHelper reads and writes. The durations need only a locale, while the tests of moments drive
 * a Loop to a fixed time and set two static offsets, from which "today" and the shown hour follow.
 * Locale and offsets outlive a test, so a test sets what it depends on before it asks for a text.
 */
#include "foundation/dates/DateUtils.h"

#include <gtest/gtest.h>

#include <cmath>

#include "core/Loop.h"
#include "foundation/dates/DateHelper.h"

namespace korvadia {
namespace {

using Utils = DateUtils;

TEST(DateUtils, WritesDurations) {
    Utils::setLocale("en_US");
    // The units differ: getDuration and getDurationWithoutSeconds take milliseconds,
    // getHoursAndMinutesDurationWithLabels takes minutes. Started units are cut, not rounded up,
    // so 7199 s is 1h. NAN counts as zero, and 1e300 is held at 2147483647 s, which is 24855 days
    // and 11647 s, or 03:14:07. A text of two parts such as "30:00" gives an empty result.
    const struct {
        std::string text;
        const char* expected;
    } cases[] = {
        {Utils::convertSecondsToFormattedString(3725), "01:02:05"},
        {Utils::convertSecondsToFormattedString(86399), "23:59:59"},
        {Utils::convertSecondsToFormattedString(90061), "1:01:01:01"},
        {Utils::convertSecondsToFormattedString(1e300), "24855:03:14:07"},
        {Utils::getDurationWithLabels(59.9), "00h 00m 59s"},
        {Utils::getDurationWithLabels(86400), "1d 00h 00m 00s"},
        {Utils::getPositiveDurationWithLabels(100, 3825), "01:02:05"},
        {Utils::getPositiveDurationWithLabels(100, 100), "00h 00m 00s"},
        {Utils::getDecimalDurationWithLabels(90061), "1d"},
        {Utils::getDecimalDurationWithLabels(5400), "1.5h"},
        {Utils::getDecimalDurationWithLabels(0), "1m"},
        {Utils::getRoughDurationWithLabels(7199), "1h"},
        {Utils::getRoughElapsedTime(364 * 86400), "364 days ago"},
        {Utils::getRoughElapsedTime(365 * 86400), "1 year ago"},
        {Utils::getRoughElapsedTime(0), "0 seconds ago"},
        {Utils::getHumanReadableDuration(90061), "1 day, 1 hour, 1 minute, 1 second"},
        {Utils::getHumanReadableDuration(86405), "1 day, 5 seconds"},
        {Utils::getHumanReadableDuration(0), ""},
        {Utils::getDurationWithLabels(NAN), "00h 00m 00s"},
        {Utils::getDuration(NAN), "0:00:00"},
        {Utils::getDurationWithoutSeconds(NAN), "00h 00m"},
        {Utils::getRemainingDays(259200), "3 days left"},
        {Utils::getRemainingDays(3725), "1:02:05"},
        {Utils::getRemainingDaysOrLessThenOneDayText(3725), "< 1 day"},
        {Utils::getHoursAndMinutesDurationWithLabels(125), "2h 05m "},
        {Utils::getHoursAndMinutesDurationWithLabels(60), "1h "},
        {Utils::getHoursAndMinutesDurationWithLabels(0, true), "00m "},
        {Utils::getHoursAndMinutesDurationWithLabels(5, false, false), "5m "},
        {Utils::getDuration(90061000), "25:01:01"},
        {Utils::getDurationWithoutSeconds(3725000), "01h 02m"},
        {Utils::convertDurationIntoDurationWithLabels("1:2:30"), "01h 02m 30s "},
        {Utils::convertDurationIntoDurationWithLabels("30:00"), ""},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

// The same moment on the clocks of several time zones.
class Moments : public testing::Test {
protected:
    static constexpr double evening = 1'709'681'400;  // 5 March 2024, 23:30 UTC
    void SetUp() override {
        _loop.drive(static_cast<std::int64_t>(evening) * 1000);
        setenv("TZ", "UTC", 1);
        tzset();
        DateUtils::diffServerTime = 0;
        // One hour ahead of UTC puts the server at 00:30 on 6 March while UTC still has 5 March,
        // so a wrong zone shows in the day as well as in the hour.
        DateUtils::diffLocalServerToUTC = 3600'000;
    }
    void TearDown() override { DateUtils::diffLocalServerToUTC = 0; }
    Loop _loop;
};

TEST_F(Moments, AreShownInTheTimeZoneThatIsAskedFor) {
    Utils::setLocale("de_DE");
    EXPECT_EQ(Utils::getColloquialDate(evening), "Today at 00:30");
    // An hour earlier is 23:30 on 5 March for the server. That is yesterday there, so the date is
    // written out.
    EXPECT_EQ(Utils::getColloquialDate(evening - 3600), "On 05.03.24 at 23:30");
    EXPECT_EQ(Utils::getColloquialDate(evening + 86400, true), "Tomorrow at 00:30:00");
    EXPECT_EQ(Utils::getColloquialDate(evening, false, 0), "Today at 23:30");  // on a device in UTC
    EXPECT_EQ(Utils::getLocalizedDate(evening), "06.03.24");
    // A Date holds milliseconds, unlike the plain seconds above. With TZ at UTC the client's
    // offset is 0, which leaves 23:30.
    EXPECT_EQ(Utils::getLocalizedTime({evening * 1000}, -Utils::getClientGMTOffset()), "23:30:00");

    DateUtils::diffServerTime = 2 * 86'400'000;  // the device's clock is two days ahead of the server's
    // The server's now is the device's time less diffServerTime, so the moment two days back is
    // the one that counts as today.
    EXPECT_EQ(Utils::getColloquialDate(evening - 2 * 86400), "Today at 00:30");
    EXPECT_EQ(Utils::getColloquialDateWithServerTime({evening * 1000}), "On 06.03.24 at 00:30 (server time)");
    EXPECT_EQ(Utils::getColloquialDateWithServerTime({(evening - 2 * 86400) * 1000}), "Today at 00:30 (server time)");
}

TEST_F(Moments, FollowTheLanguagesClock) {
    Utils::setLocale("en_US");
    EXPECT_EQ(Utils::getColloquialDate(evening), "Today at 12:30\u00A0AM");
    Utils::setLocale("el_GR");
    EXPECT_EQ(Utils::getColloquialDate(evening), "Today at 12:30\u00A0π.μ.");
    Utils::setLocale("en_DK");  // English as it is used all over Europe
    EXPECT_EQ(Utils::getColloquialDate(evening - 3600), "On 05/03/2024 at 23:30");
    EXPECT_EQ(Utils::getDecimalDurationWithLabels(5400), "1.5h");
}

TEST(DateHelper, ReadsWhatItWrites) {
    const Date moment{1'709'622'489'000};
    EXPECT_EQ(DateHelper::formatExtendedDateTime(moment), "2024-03-05T07:08:09Z");
    // The four spellings give one moment. The digits count as UTC even where +02:00 follows, and a
    // day past the end of the month runs on: February 2024 has 29 days, so its day 34 is 5 March.
    for (const char* text :
         {"2024-03-05T07:08:09Z", "20240305T070809Z", "2024-03-05T07:08:09+02:00", "2024-02-34T07:08:09"})
        EXPECT_EQ(DateHelper::parseDateTimeString(text), moment) << text;
    // Month 13 of 2023 runs on into January 2024, and a text without a time means midnight.
    EXPECT_EQ(DateHelper::formatBasicDateTime(DateHelper::parseDateTimeString("2023-13-01")), "20240101T000000Z");
}

}  // namespace
}  // namespace korvadia
