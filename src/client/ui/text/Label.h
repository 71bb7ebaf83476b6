#pragma once

#include "ui/text/GlowTextFieldTextRenderer.h"

namespace korvadia {

// A text whose look is put together from tokens: `add<Label>(text, "CALIBRI BOLD NO_GLOW")`.
//     lines    SINGLELINE MULTILINE               align   ALIGN_LEFT ALIGN_CENTER ALIGN_RIGHT
//     font     TRAJAN CALIBRI                     weight  BOLD UNDERLINE
//     size     BADGE_TEXT SMALL_TEXT SIZE_20_TEXT MEDIUM_TEXT LARGE_TEXT HEADER_TEXT XL_TEXT XXL_TEXT
//     colour   YELLOW_TEXT BLACK_TEXT DARK_GRAY_TEXT BEIGE_TEXT BROWN_TEXT RED_TEXT WHITE_TEXT DARK_GREEN_TEXT
//              GREE_TEXT BlUE_TEXT LIGHT_RED_TEXT leading LEADING_SMALL_NEGATIVE
//     glow     NO_GLOW SMALL_GLOW MEDIUM_GLOW LARGE_GLOW, YELLOW_GLOW BLACK_GLOW BEIGE_GLOW
class Label : public GlowTextFieldTextRenderer {
public:
    static constexpr const char* GREEN_TEXT = "GREE_TEXT";
    static constexpr const char* BLUE_TEXT = "BlUE_TEXT";

    static constexpr const char* INTERSTITIAL_TEXT_STYLE = "CALIBRI MULTILINE NO_GLOW";
    static constexpr const char* TITLE_TEXT_STYLE =
        "TRAJAN SINGLELINE LARGE_GLOW ALIGN_CENTER WHITE_TEXT HEADER_TEXT BOLD";
    static constexpr const char* CONGRATULATIONS_TITLE_STYLE =
        "ALIGN_CENTER YELLOW_TEXT BLACK_GLOW LARGE_GLOW BOLD HEADER_TEXT";
    static constexpr const char* WHEEL_EVENT_STYLE = "BOLD WHITE_TEXT SMALL_TEXT BLACK_GLOW ALIGN_CENTER LARGE_GLOW";
    static constexpr const char* MULTILINE_CENTERED_STYLE = "ALIGN_CENTER MULTILINE";
    static constexpr const char* BOLD_CENTERED_STYLE = "ALIGN_CENTER BOLD";
    static constexpr const char* MULTILINE_BOLD_CENTERED_STYLE = "ALIGN_CENTER BOLD MULTILINE";

    using GlowTextFieldTextRenderer::GlowTextFieldTextRenderer;
};
using KorvaTextFieldTextRenderer = Label;

}  // namespace korvadia
