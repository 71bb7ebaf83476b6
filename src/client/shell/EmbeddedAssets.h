#pragma once

#include <string_view>

#include "core/Ref.h"

namespace korvadia {

class Texture;

struct EmbeddedFont {
    std::string_view file;
    bool hasOnlyCapitals = false;  // shows Greek and Cyrillic in capitals, as the family's Latin letters are
};

// Fonts and pictures that are needed before the atlases.
struct EmbeddedAssets {
    using Font = EmbeddedFont;
    static constexpr Font TRAJAN_BOLD[]{{"Cinzel-Bold.ttf"}, {"LinLibertine-Bold.otf", true}};
    static constexpr Font CALIBRI[]{{"Carlito-Regular.ttf"}, {"Carlito-Bold.ttf"}, {"Carlito-Italic.ttf"}};
    static constexpr Font ARROW_FONT[]{{"Carlito-Regular.ttf"}, {"DejaVuSans.ttf"}};

    // The logo for the device's density class; an empty texture if there is none.
    static Ref<Texture> getLogoBitmap();
};

}  // namespace korvadia
