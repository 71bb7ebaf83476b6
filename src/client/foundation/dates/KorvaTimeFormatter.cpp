/*
 * Writes moments in the style of a locale through ICU, and as phrases relative to today. Each
 * formatter opens its three ICU formats once, for the date, the time and the time with seconds.
 * They run in UTC, and _difference is added to a moment beforehand, so the zone is a matter of
 * arithmetic alone. getColloquialDateTime compares day numbers, picks a phrase by day, clock and
 * server mark, and fills in the localized texts. A format that cannot be opened or applied yields
 * an empty text.
 */
#include "foundation/dates/KorvaTimeFormatter.h"

#include <unicode/udat.h>
#include <unicode/ustring.h>

#include <algorithm>
#include <cmath>

#include "foundation/texts/Sprintf.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {

struct CloseDateFormat {
    void operator()(UDateFormat* format) const { udat_close(format); }
};

class DateStyle {
public:
    DateStyle(const std::string& locale, UDateFormatStyle time, UDateFormatStyle date) {
        UErrorCode status = U_ZERO_ERROR;
        // UTC, because the callers have already added their offset; another zone would shift the
        // time twice. On failure the pointer stays null, which operator() tests for.
        _format.reset(udat_open(time, date, locale.c_str(), u"UTC", -1, nullptr, 0, &status));
    }

    std::string operator()(double ms) const {
        char16_t text[128];
        // A UTF-16 unit takes at most 3 bytes in UTF-8; one more is for the closing zero.
        char utf8[3 * 128 + 1] = "";
        UErrorCode status = U_ZERO_ERROR;
        if (!_format || std::isnan(ms)) return utf8;
        const int length = udat_format(_format.get(), ms, text, 128, nullptr, &status);
        // udat_format returns the length needed, which may exceed the buffer. min keeps the
        // replacement inside it, and the error in status then makes the result empty.
        std::replace(text, text + std::min(length, 128), u'\u202F', u'\u00A0');  // many fonts lack the narrow blank
        u_strToUTF8(utf8, sizeof utf8, nullptr, text, length, &status);
        return U_SUCCESS(status) ? utf8 : "";
    }

private:
    std::unique_ptr<UDateFormat, CloseDateFormat> _format;
};

namespace {

// Tells the clock from a formatted time: "2:05 PM" counts, "14:05" does not. A marker at the very
// start is not counted.
bool isTwelveHourClock(const std::string& time) {
    const auto isMarked = [&](const char* marker) {
        const auto at = time.rfind(marker);
        return at != time.npos && at > 0;
    };
    const char* const markers[] = {"AM", "PM", "π.μ.", "μ.μ.", "πμ", "μμ"};
    return std::any_of(std::begin(markers), std::end(markers), isMarked);
}

// for a 24-hour and a 12-hour clock, each without and with the mark of server time
using Phrase = std::string_view[2][2];
constexpr Phrase TODAY = {
    {_id("24h format|Today at %1s"), _id("24h format|Today at %1s (server time)")},
    {_id("12h format|Today at %1s"), _id("12h format|Today at %1s (server time)")},
};
constexpr Phrase TOMORROW = {
    {_id("24h format|Tomorrow at %1s"), _id("24h format|Tomorrow at %1s (server time)")},
    {_id("12h format|Tomorrow at %1s"), _id("12h format|Tomorrow at %1s (server time)")},
};
constexpr Phrase MISC_DATE = {
    {_id("24h format|On %1s at %2s"), _id("24h format|On %1s at %2s (server time)")},
    {_id("12h format|On %1s at %2s"), _id("12h format|On %1s at %2s (server time)")},
};

}  // namespace

struct KorvaTimeFormatter::Styles {
    explicit Styles(const std::string& locale)
        : date(locale, UDAT_NONE, UDAT_SHORT),
          time(locale, UDAT_SHORT, UDAT_NONE),
          timeWithSeconds(locale, UDAT_MEDIUM, UDAT_NONE) {}

    DateStyle date;
    DateStyle time;
    DateStyle timeWithSeconds;
};

KorvaTimeFormatter::KorvaTimeFormatter(const std::string& locale) : _styles(std::make_unique<Styles>(locale)) {}
// Defaulted here, where Styles is complete, as the unique_ptr needs for deleting it.
KorvaTimeFormatter::~KorvaTimeFormatter() = default;

std::string KorvaTimeFormatter::getLocalizedTime(Date date, bool withSeconds) const {
    return (withSeconds ? _styles->timeWithSeconds : _styles->time)(date.ms + _difference);
}

std::string KorvaTimeFormatter::getLocalizedDate(Date date) const { return _styles->date(date.ms + _difference); }

std::string KorvaTimeFormatter::getColloquialDateTime(Date date, Date today) const {
    // Days begin at midnight of the shown zone: with a difference of 3,600,000 ms, 23:30 UTC
    // already belongs to the next day.
    const auto dayOf = [&](Date moment) { return std::floor((moment.ms + _difference) / 86'400'000); };
    const double daysAhead = dayOf(date) - dayOf(today);
    const std::string time = getLocalizedTime(date, _shouldDisplaySeconds);
    const auto translated = [&](const Phrase& phrase) {
        // The two bools serve as indexes: a 24-hour clock with the server mark picks [0][1].
        return _gettext(phrase[isTwelveHourClock(time)][_shouldDisplayServerTime]);
    };
    if (daysAhead == 0) return Sprintf::sprintf(translated(TODAY), {time});
    if (daysAhead == 1) return Sprintf::sprintf(translated(TOMORROW), {time});
    // Yesterday lands here too, at -1 days ahead, and is written with its date.
    return Sprintf::sprintf(translated(MISC_DATE), {getLocalizedDate(date), time});
}

}  // namespace korvadia
