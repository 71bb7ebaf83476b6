/*
 * Supplies shared text formats, so that equal looks use one object. The named getters pick a font,
 * a design size and a colour, and most go through `trajan` or `calibri`, which scale the size to
 * the device. All of them end in `getCachedTextFormat`, which builds a format at the first request
 * for its key and returns the same one from then on. The two copy methods start from sizes in
 * device pixels and so skip the scaling. Theme formats live in a map of their own, found by style
 * name and not by look.
 */
#include "ui/text/TextFormatPool.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

namespace {

using Pool = TextFormatPool;

// Keeps the fraction, as the pool cuts it off later: at a scale of 1.5, 21 gives 31.5 and the
// format gets 31.
double deviceSize(double baseSize) { return baseSize * KorvaDeviceCapabilities::totalScale; }

// Only the size is scaled here. A leading must already be in device pixels, as `tighter()` returns
// it.
PooledTextFormat trajan(double size, Color color, TextAlign align = TextAlign::left, bool bold = false,
                        double leading = 0) {
    return Pool::getCachedTextFormat(Pool::_fontNameDefault, deviceSize(size), color, bold, align, leading);
}

PooledTextFormat calibri(double size, Color color, TextAlign align = TextAlign::left, bool bold = false,
                         double leading = 0) {
    return Pool::getCachedTextFormat(Pool::_fontNameForContinuousText, deviceSize(size), color, bold, align, leading);
}

// Cuts towards zero: a scale of 1.5 gives -3, one of 0.75 gives -1, and below 0.5 nothing is taken
// off.
double tighter() { return std::trunc(deviceSize(-2)); }

// The map is built at the first call, so it is ready even if a static initializer elsewhere asks
// for it.
std::map<std::string, PooledTextFormat>& themeFormats() {
    static std::map<std::string, PooledTextFormat> formats;
    return formats;
}

}  // namespace

PooledTextFormat Pool::getHeadlineText(Align align, Color color) { return trajan(24, color, align); }
PooledTextFormat Pool::getButtonText(Align align, Color color) { return trajan(30, color, align); }
PooledTextFormat Pool::getDefaultText(Align align, Color color, double leading) {
    return trajan(21, color, align, false, leading);
}
PooledTextFormat Pool::getSmallerText(Align align, Color color) { return trajan(18, color, align); }
PooledTextFormat Pool::getCalibriHeadlineText(Align align, Color color) { return calibri(25, color, align); }
PooledTextFormat Pool::getHeaderResourceText(Align align, Color color) { return calibri(24, color, align); }
PooledTextFormat Pool::getBiggerCalibriText(Align align, Color color) { return calibri(26, color, align); }
PooledTextFormat Pool::getCalibriDefaultText(Align align, Color color) {
    return calibri(23, color, align, false, tighter());
}
PooledTextFormat Pool::getSmallerCalibriText(Align align, Color color) { return calibri(20, color, align); }
PooledTextFormat Pool::getCalibriBoldText(Align align, Color color) { return calibri(23, color, align, true); }
PooledTextFormat Pool::getBiggerCalibriBoldText(Align align, Color color) {
    return calibri(28, color, align, true, tighter());
}
PooledTextFormat Pool::getUnscaledSmallCalibriBoldText() {
    // The lower limit applies after scaling: at a scale of 0.5, 18 would become 9 and is raised to
    // 15.
    const double size = std::max<double>(deviceSize(18), MINIMUM_SCALED_TEXT_SIZE);
    return getCachedTextFormat(_fontNameForContinuousText, size, WHITE, true, Align::center);
}
PooledTextFormat Pool::get40ptYellowTextformat() { return trajan(40, YELLOW, Align::left, true); }
PooledTextFormat Pool::get80ptYellowTextformat() { return trajan(80, YELLOW, Align::center, true); }
PooledTextFormat Pool::get44ptBeigeCalibriTextformat() { return calibri(44, BEIGE); }
PooledTextFormat Pool::get38ptBeigeCalibriTextformat() { return calibri(38, BEIGE); }
PooledTextFormat Pool::get38ptWhiteCalibriTextformat() { return calibri(38, WHITE); }
PooledTextFormat Pool::get30ptYellowCalibriTextformat() { return calibri(30, YELLOW); }
PooledTextFormat Pool::getArialTextformat() {
    return getCachedTextFormat(_fontNameArial, deviceSize(16), YELLOW, true);
}
PooledTextFormat Pool::getToastText() { return calibri(22, BLACK, Align::center); }
PooledTextFormat Pool::getHeaderTextformat(double fontSize, Color color, Align textAlign) {
    return trajan(fontSize, color, textAlign, true);
}
PooledTextFormat Pool::getTabbarTextformat(Color color) { return trajan(24, color, Align::left, true); }
PooledTextFormat Pool::getMainMenuTextformat(Color color) { return trajan(14, color, Align::left, true); }
PooledTextFormat Pool::getNewTabBarTextformat() {
    // The lines move together by 8 pixels at most, however large the scale: a scaled 5 of 10 still
    // gives -8.
    return calibri(16, BEIGE, Align::center, true, -std::min(8, scaled(5)));
}
PooledTextFormat Pool::getNewTabBarDownTextformat() { return calibri(15, YELLOW, Align::center, true, -scaled(5)); }
PooledTextFormat Pool::getNewTabBarSelectedTextformat() {
    return calibri(16, BLACK, Align::center, true, -std::min(8, scaled(5)));
}
PooledTextFormat Pool::getCalendarTextformat() { return trajan(50, WHITE, Align::left, true); }

// Carries over just the fields that the key knows. Others, such as kerning, bullet or tab stops,
// get the defaults of a new format.
PooledTextFormat Pool::getTextformatCopyWithAnOtherColor(const TextFormat& format, Color color) {
    return getCachedTextFormat(format.font, format.size, color, format.bold, format.align, format.leading,
                               format.letterSpacing, format.underline, format.italic);
}

PooledTextFormat Pool::getTextformatCopyWithAnOtherFontSize(const TextFormat& format, int fontSize) {
    return getCachedTextFormat(format.font, fontSize, format.color, format.bold, format.align, format.leading,
                               format.letterSpacing, format.underline, format.italic);
}

// Sizes are compared as whole numbers, so 31.2 and 31.9 share one format of size 31. Leading and
// letter spacing are compared exactly, so -2 and -2.5 make two entries. A new field of the look
// must go into the key as well as into the format, or different looks would share one object.
PooledTextFormat Pool::getCachedTextFormat(std::string_view font, double size, Color color, bool bold, Align align,
                                           double leading, double letterSpacing, bool underline, bool italic) {
    using Key = std::tuple<std::string, int, Color, bool, Align, double, double, bool, bool>;
    static std::map<Key, PooledTextFormat> pool;
    // A key that is not there yet gets an empty reference, which the block below fills.
    auto& pooled = pool[{std::string(font), static_cast<int>(size), color, bold, align, leading, letterSpacing,
                         underline, italic}];
    if (!pooled) {
        auto format = make<TextFormat>();
        format->font = font;
        format->size = std::trunc(size);
        format->color = color;
        format->bold = bold;
        format->align = align;
        format->leading = leading;
        format->letterSpacing = letterSpacing;
        format->underline = underline;
        format->italic = italic;
        pooled = format;
    }
    return pooled;
}

// Stores a copy, so later changes to the caller's format do not reach the theme. A second call
// with the same name replaces the entry, while texts that hold the old format keep it.
PooledTextFormat Pool::storeThemeFormat(const std::string& styleName, const TextFormat& textFormat) {
    return themeFormats()[styleName] = make<const TextFormat>(textFormat);
}

PooledTextFormat Pool::getThemeFormat(const std::string& styleName) {
    // Looks up with `find`, as `[]` would add an empty entry for each unknown name.
    const auto found = themeFormats().find(styleName);
    return found == themeFormats().end() ? nullptr : found->second;
}

}  // namespace korvadia
