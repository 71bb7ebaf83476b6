#pragma once

#include <string>
#include <string_view>

#include "stage/Color.h"
#include "stage/TextFormat.h"

namespace korvadia {

// A format that many texts share and nobody changes: there is one for each look.
using PooledTextFormat = Ref<const TextFormat>;

// The text styles of the game. Their sizes are design sizes, scaled to the device.
struct TextFormatPool {
    static constexpr Color YELLOW = 0xFFCC64, BEIGE = 0xFFE4AC, WHITE = 0xFFFFFF, BLACK = 0x000000;
    static constexpr Color RED = 0xFF5959, DARK_RED = 0x981A10;  // on glaze, and on paper
    static constexpr Color INK = 0x1E1512;                       // black letters on paper
    static constexpr Color SHADE = INK;                          // no letters: dark grounds, bars and shades
    static constexpr std::string_view _fontNameDefault = "Trajan";
    static constexpr std::string_view _fontNameForContinuousText = "Calibri";
    static constexpr std::string_view _fontNameArial = "Arial";  // text fields
    static constexpr int MINIMUM_SCALED_TEXT_SIZE = 15;
    using Align = TextAlign;

    static PooledTextFormat getHeadlineText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getButtonText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getDefaultText(Align align = Align::left, Color color = YELLOW, double leading = 0);
    static PooledTextFormat getSmallerText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getCalibriHeadlineText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getHeaderResourceText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getBiggerCalibriText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getCalibriDefaultText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getSmallerCalibriText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getCalibriBoldText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getBiggerCalibriBoldText(Align align = Align::left, Color color = YELLOW);
    static PooledTextFormat getUnscaledSmallCalibriBoldText();  // never too small to read
    static PooledTextFormat getUnscaledSmallerCalibriBoldText() { return getUnscaledSmallCalibriBoldText(); }
    static PooledTextFormat get40ptYellowTextformat();
    static PooledTextFormat get80ptYellowTextformat();
    static PooledTextFormat get44ptBeigeCalibriTextformat();
    static PooledTextFormat get38ptBeigeCalibriTextformat();
    static PooledTextFormat get38ptWhiteCalibriTextformat();
    static PooledTextFormat get30ptYellowCalibriTextformat();
    static PooledTextFormat getArialTextformat();
    static PooledTextFormat getToastText();
    static PooledTextFormat getHeaderTextformat(double fontSize = 20, Color color = YELLOW,
                                                Align textAlign = Align::center);
    static PooledTextFormat getTabbarTextformat(Color color = YELLOW);
    static PooledTextFormat getMainMenuTextformat(Color color = YELLOW);
    static PooledTextFormat getNewTabBarTextformat();
    static PooledTextFormat getNewTabBarDownTextformat();
    static PooledTextFormat getNewTabBarSelectedTextformat();
    static PooledTextFormat getCalendarTextformat();

    static PooledTextFormat getTextformatCopyWithAnOtherColor(const TextFormat& format, Color color);
    // `fontSize` is in pixels of the device, and not scaled again.
    static PooledTextFormat getTextformatCopyWithAnOtherFontSize(const TextFormat& format, int fontSize);
    // `size` is in pixels of the device, and cut to a whole number.
    static PooledTextFormat getCachedTextFormat(std::string_view font, double size, Color color, bool bold = false,
                                                Align align = Align::left, double leading = 0, double letterSpacing = 0,
                                                bool underline = false, bool italic = false);

    // Stores a format for a theme under a style's name.
    static PooledTextFormat storeThemeFormat(const std::string& styleName, const TextFormat& textFormat);
    static PooledTextFormat getThemeFormat(const std::string& styleName);  // none: nothing was stored
    static bool hasThemeFormat(const std::string& styleName) { return getThemeFormat(styleName) != nullptr; }
};

}  // namespace korvadia
