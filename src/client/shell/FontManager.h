#pragma once

#include <span>
#include <string>

#include "shell/EmbeddedAssets.h"

namespace korvadia {

// The fonts that come with the game, under the names that texts use.
struct FontManager {
    static constexpr const char* TRAJAN_PRO_FONT_NAME = "Trajan";
    static constexpr const char* CALIBRI_FONT_NAME = "Calibri";
    static constexpr const char* ARIAL = "Arial";
    static constexpr const char* ARROW_FONT_NAME = ARIAL;

    static void registerFonts();
    static void registerFont(const std::string& fontID, std::span<const EmbeddedAssets::Font> files);
};

}  // namespace korvadia
