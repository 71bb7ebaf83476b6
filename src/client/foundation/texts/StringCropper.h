#pragma once

#include <limits>

namespace korvadia {

class TextRenderer;

// Fits a text into its room: first by a smaller font, then by cutting its end.
struct StringCropper {
    static constexpr const char* APPENDIX = " ...";
    static constexpr int ANY = std::numeric_limits<int>::max();

    struct Limits {
        int minLettersToKeep = 0;      // ANY: never cut
        int maxFontSizeReduction = 4;  // steps; 0: only cut
        double minFontSize = 0;        // a design size
        bool ignoreHTML = false;       // tags are not measured, although the text shows them
    };
    static void crop(TextRenderer& text, double maxWidth, Limits limits);
    static void cropHeight(TextRenderer& text, double maxHeight, Limits limits);  // for a text that wraps
    static void crop(TextRenderer& text, double maxWidth) { crop(text, maxWidth, Limits()); }
    static void cropHeight(TextRenderer& text, double maxHeight) { cropHeight(text, maxHeight, Limits()); }
};

}  // namespace korvadia
